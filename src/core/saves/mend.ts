import { MAPS } from '../../data'
import { G } from '../../game'
import { isMap } from '../is-map'
import type { State } from './state'

type Values = Record<string, unknown>

/** Wrong ones have an answer of their own: a cat without a place wakes up at home; without bag or yard no game opens. */
const LEFT = new Set(['map', 'x', 'y', 'inv', 'farm'])
const among =
  (...all: unknown[]) =>
  (value: unknown): boolean =>
    all.includes(value)
const RIGHT: Partial<Record<keyof State, (value: unknown) => boolean>> = {
  dir: among('up', 'down', 'left', 'right'),
  season: among(0, 1, 2, 3),
  day: (day) => Number(day) >= 1 && Number(day) <= 28,
  minutes: (minutes) => Number(minutes) >= 0,
  year: (year) => Number(year) >= 1,
}

const kind = (value: unknown): string => (Array.isArray(value) ? 'list' : isMap(value) ? 'map' : typeof value)
/** Older games wrote 1 for yes. */
const alike = (value: unknown, good: unknown): boolean =>
  kind(value) === kind(good) || (typeof good === 'boolean' && typeof value === 'number')

/** Only what is there: what is missing gets its value when the game is opened. */
function compare(values: Values, fresh: Values, left?: Set<string>): void {
  for (const key in values) {
    const good = fresh[key] ?? null
    if (good === null) continue
    if (!alike(values[key], good)) {
      if (!left?.has(key)) values[key] = structuredClone(good)
    } else if (isMap(good)) compare(values[key] as Values, good as Values)
  }
}

/** What a thing can't do without: where one is missing or wrong, the thing is none. */
const NUMBER = Number.NaN
const TEXT = ''
/** What it can do without: a wrong one is left out. Every other number below takes a wrong one's place. */
const MAYBE = Infinity

const PLACE = { x: NUMBER, y: NUMBER }
const TILE = { tx: NUMBER, ty: NUMBER }
const GOODS = { id: TEXT, n: 1 }
const COUNTS = { '*': 0 }
const TILES = [0]
const SLOT = { ...GOODS }
/** A store beside others of its kind: each is known by its place in their list. */
const BIN = [GOODS]
const CROP = { id: TEXT, days: 0, stage: 0, ls: MAYBE, sn: 0 }
const ORDER = { day: NUMBER, n: 1 }
/** What can stand in their place. */
const INSTEAD = new Map<unknown, unknown>([
  [SLOT, null],
  [BIN, null],
  [CROP, null],
  [ORDER, 'done'],
])

const FLOORS = {
  '*': {
    ...{ dug: TILES, fell: TILES, piles: TILES, rubbles: TILES, relics: TILES, chests: TILES, gone: TILES },
    ...{ props: [[]], left: COUNTS },
  },
}
/** Where goods lie whose place was lost. */
const door = MAPS.farm!.spawn
const camp = MAPS.houshan!.spawn

/**
 * What a new game lacks or has empty: `*` stands for every key of a table, the first entry for all of a list. One of
 * another kind would stop whoever goes through it, or forget by the next save what is put into it.
 */
const GROWN = {
  inv: [SLOT],
  shipped: [GOODS],
  stats: COUNTS,
  flags: { gdSkip: {} },
  vq: { '*': { step: 0, n: 0, got: TILES } },
  vrel: { '*': { pts: 0, talked: -1 } },
  market: { sold: COUNTS, afu: COUNTS },
  farm: {
    soil: { '*': { crop: CROP, fert: 50 } },
    ...{ debris: [{ t: TEXT, ...TILE }], placed: [{ t: TEXT, ...TILE }], canal: { '*': { silt: 0 } } },
    ...{ pits: { '*': { n: 0 } }, granary: COUNTS, shed: COUNTS, mud: COUNTS, piles: [{ items: COUNTS }] },
    ...{
      rocks: { gone: [TEXT], hits: COUNTS },
      sitePositions: { '*': PLACE },
      granarySite: PLACE,
      wells: [PLACE],
    },
  },
  rewards0180: COUNTS,
  feedback225: { hearth: { wood: 0 }, shoots: { '*': { plots: [PLACE] } } },
  v114: { fc: { '*': TEXT }, holes: [{ m: TEXT, ...TILE }], orders: { '*': {} } },
  v115: {
    ...{ hz: { '*': { cold: NUMBER, frost: NUMBER } }, afu: { n: COUNTS } },
    ...{ letters: { '*': {} }, log: { '*': COUNTS } },
  },
  v116: {
    fog: { '*': TEXT },
    maps: { houshan: { taken: COUNTS, nests: COUNTS, drops: [{ x: camp.x, y: camp.y, items: [GOODS] }] } },
  },
  v117: { rest: { '*': {} }, fl: FLOORS, rf: FLOORS, stash: COUNTS, album: COUNTS, order: { '*': ORDER } },
  v117v: {
    buffs: { '*': { left: NUMBER, pct: NUMBER } },
    taken: [PLACE],
    shrine: COUNTS,
    helped: COUNTS,
    asked: COUNTS,
  },
  v1179: { tour: { index: NUMBER, route: [[]], ...PLACE }, bowl: {} },
  v118a: { transactions: [TEXT] },
  v119: { home: {}, pos181: { '*': PLACE } },
  v180: { menu: {}, orch: COUNTS, people: COUNTS, cook: {}, pool: [[]] },
  v181: { chest: [SLOT], gone: {}, trees: [{ k: TEXT, ...TILE, d: 0 }] },
  v182: {},
  v190: {
    jw: { chen: {} },
    veh: { store: { '*': COUNTS }, cargo: COUNTS },
    sp: { granary: { pat: MAYBE, day: MAYBE } },
  },
  v191: { home: { grove: { '*': { fd: NUMBER } }, pity: 0 } },
  v192: {
    ...{
      paths: { '*': TEXT },
      pcp: {},
      pieces: [{ id: TEXT, tx: (door.x >> 5) + 2, ty: door.y >> 5, inv: COUNTS }],
    },
    ...{ shed: [GOODS], shedBins: [BIN] },
  },
}

/** Whether a thing has its shape, once its own parts were mended. */
function fits(thing: unknown, shape: unknown): boolean {
  if (thing === INSTEAD.get(shape)) return true
  if (kind(thing) !== kind(shape)) return false
  if (Array.isArray(thing)) {
    const [one] = shape as unknown[]
    const whole = thing.flatMap((entry) =>
      one === undefined || fits(entry, one) ? [entry] : INSTEAD.get(one) === null ? [null] : [],
    )
    thing.splice(0, Infinity, ...whole)
    return true
  }
  if (!isMap(thing)) return true
  const [parts, shapes] = [thing as Values, shape as Values]
  for (const key in parts) {
    const good = shapes[key] ?? shapes['*']
    if (good === undefined || fits(parts[key], good)) continue
    if (key in shapes && Number.isFinite(good)) parts[key] = good
    else delete parts[key]
  }
  return Object.keys(shapes).every(
    (key) => key in parts || key === '*' || !(shapes[key] === TEXT || Number.isNaN(shapes[key])),
  )
}

let fresh: State | undefined

/** Puts a fresh record's value where a stored one holds what no game can have written: the rest of it is still good. */
export function mend(S: State): void {
  fresh ??= G.newState()
  const [values, good] = [S as unknown as Values, fresh as unknown as Values]
  for (const key in RIGHT)
    if (key in values && !RIGHT[key as keyof State]!(values[key])) values[key] = good[key]
  compare(values, good, LEFT)
  for (const [key, shape] of Object.entries(GROWN))
    if (key in values && !fits(values[key], shape)) {
      if (LEFT.has(key)) values[key] = null
      else delete values[key]
    }
}
