/*
 * Builds the record that a new game starts from and offers it as `G.newState`. Base values come
 * from the config and the farm's map, then the migration chain adds the features' parts. `mend`
 * draws its replacement values from such a record too, so a change here also changes what damaged
 * saves are given.
 */
import { DATA, MAPS } from '../../data'
import type { BagSlot, State } from './state'
import { installer } from '../units'
import { G } from '../../game'

/**
 * The bag's list keeps this length: with four things to start with, slots 4 to 23 hold null.
 */
const BAG_SIZE = 24

function startingBag(): (BagSlot | null)[] {
  const tool = (id: string): BagSlot => ({ id, n: 1, dur: DATA.items[id]!.maxDur })
  const things = [tool('hoe'), { id: 'can', n: 1 }, tool('rod'), { id: 'seed_radish', n: 5 }]
  return Array.from({ length: BAG_SIZE }, (_, i) => things[i] ?? null)
}

/** The record of a game that nobody has played yet, before features add their parts to it. */
function freshRecord(): State {
  const { cfg } = DATA
  // These lists belong to the map and outlast a game, so soil is built anew and each piece of
  // debris copied. A tilled tile `[14, 27]` becomes the key `14,27`.
  const { spawn, preTilled, debris } = MAPS.farm!
  return {
    v: 1,
    day: 1,
    season: 0,
    year: 1,
    minutes: cfg.dayStart,
    weather: 'sun',
    tomorrow: 'sun',
    copper: cfg.startCopper,
    energy: cfg.maxEnergy,
    maxEnergy: cfg.maxEnergy,
    water: cfg.canCapacity,
    inv: startingBag(),
    sel: 0,
    map: 'farm',
    x: spawn.x,
    y: spawn.y,
    dir: 'down',
    farm: {
      level: 0,
      soil: Object.fromEntries(preTilled.map(([x, y]) => [`${x},${y}`, { wet: false, crop: null }])),
      debris: debris.map((d) => ({ ...d })),
      forge: false,
      storage: false,
      tea: false,
      teaDay: -1,
      placed: [],
      granaryBuilt: false,
      sitePositions: {},
    },
    shipped: [],
    quests: {},
    vq: {},
    vrel: {},
    vflags: {},
    stats: { cleared: 0, fish: 0, earned: 0 },
    flags: { deedReceived: false, deedSigned: false },
    rel: { afu: { pts: 0, talked: -1, gift: -1 } },
    settings: { music: 0.5, sfx: 0.8, lowPerf: false, fps: 60, stickR: 56, lazyMode: false },
    cat: { name: '小橘', coat: 'orange', pattern: '', eye: 0 },
  } as unknown as State // what features add, their steps of the migration chain supply
}

export const installers = [
  installer('systems', () => {
    // The chain is looked up at each call, so steps added after this installer count as well.
    G.newState = () => G.hooks.migrate(freshRecord())
  }),
]
