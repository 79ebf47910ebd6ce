/*
 * Joins the farm's parts into the shared game object `G`, keeps the yard up each night and hands
 * out the messages the night left. The `sleep` wrapper stores the ending day's weather in `prevWx`
 * before the inner sleep runs. Later the `upkeep` night layer calls `G.hooks.nightly`, which reads
 * that weather to decide on silt and then works through water, yard and market. Whatever waits in
 * `G.ui.toastLater` comes out through `update`, one message at a time.
 */
import { BETWEEN } from '../calendar/later'
import { itemUses, nightLayer, things } from '../core/declare'
import { guard } from '../core/guard'
import { join } from '../core/join'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import * as canals from './water-works/canals'
import { farmDefaults } from './farm.state'
import type { FarmLayer } from './farm.types'
import { type Gates, refreshGates } from './water-works/gates'
import { cropCol, type Growth } from './growth'
import { drawFarmGround } from './ground.draw'
import { fertBand, fertilize, type Fertility } from './harvest'
import { THINGS } from './things'
import { ITEM_USES } from './item-use'
import * as objects from './objects'
import { tileKey } from './tiles'
import * as wells from './water-works/wells'

/** The upkeep of a night: what lies in canals, tired soil, silt and water, then the slow work of the yard. */
function upkeep(): void {
  const F = G.S.farm
  const { start, fallowCap, fallowDay } = DATA.v110.fert
  F.debris = F.debris.filter((d) => !F.canal[`${d.tx},${d.ty}`])
  for (const soil of Object.values(F.soil)) {
    soil.fert ??= start
    // The check against the cap matters as much as the `min`: soil at 61 with a cap of 60 stays at
    // 61, while `min` alone would pull it down to 60.
    if (!soil.crop && soil.fert < fallowCap) soil.fert = Math.min(fallowCap, soil.fert + fallowDay)
  }
  // `prevWx` is the weather of the day that was slept off; `G.S.weather` may already belong to the
  // new day.
  if (G.hooks.prevWx === 'rain') canals.siltUp()
  G.canals.flow()
  G.canals.irrigate()
  guard("the yard's objects", objects.objectsNight)
  guard('market', () => G.market.marketMorning())
  guard("the merchant's order", () => G.market.ensureOrder())
  guard('tax', () => G.market.taxMorning())
}

/** As long as a message stays, with its way out. */
const READ_MS = 3700
/** What the night left to say waits until the player can read it: one message after the other. */
function reader(): () => void {
  // Minus infinity lets the very first message through without a wait.
  let read = Number.NEGATIVE_INFINITY
  return () => {
    const { toastLater } = G.ui
    if (!toastLater || clock.tick() < read || G.ui.blocking() || G.transition.busy) return
    const [message, ...more] = toastLater.split(BETWEEN)
    // With two messages waiting, the first is shown and the second stays; after that the empty
    // rest becomes null, which stops the check above.
    G.ui.toastLater = more.join(BETWEEN) || null
    G.ui.toast(message!, 4)
    read = clock.tick() + READ_MS
  }
}

/**
 * `reader()` runs once per `hooks()` call, so the time it keeps in its closure lasts from one
 * update to the next.
 */
const hooks = (tellNext = reader()): FarmLayer => ({
  migrate: (S) => farmDefaults(S, DATA.v110.fert.start),
  label: () => null,
  act: () => false,
  preview: () => null,
  useItem: () => false,
  onLoad: (world) => {
    if (world.id === 'farm') objects.loadFarm(world)
    else if (world.id === 'yunxi') G.errands.loadVillage(world)
  },
  update: () => {
    wells.turnWells()
    tellNext()
  },
  drawGround: drawFarmGround,

  // Year 1, season 0, day 25 gives 1025. Keys can be compared for the same day, but their
  // difference is no count of days across a season's end.
  dayKey: () => G.S.year * 1000 + G.S.season * 100 + G.S.day,
  prevWx: null,
  nightly: () => upkeep(),
})
const fields: Fertility & Growth = {
  fertBand,
  // The result of `fertBand` is the index here, so it must be 0, 1 or 2.
  fertName: (fert) => ['瘦', '常', '肥'][fertBand(fert)]!,
  fertilize,
  harvest: (tx, ty) => G.farm.harvest(tx, ty),
  cropCol,
}
const waterWorks = (): canals.Canals & Gates & wells.Wells => ({
  canalAt: (tx, ty) => (G.world.id === 'farm' ? (G.S.farm.canal[tileKey(tx, ty)] ?? null) : null),
  canalMask: canals.canalMask,
  digReason: canals.digReason,
  dig: canals.dig,
  fill: canals.fill,
  clearSilt: canals.clearSilt,
  canalChanged: canals.canalChanged,
  flow: canals.flow,
  irrigate: canals.irrigate,
  nearWell: wells.nearWell,
  activeWells: wells.activeWells,
  wellSpot: wells.wellSpot,
  flowN: 0,
  flowBudget: 0,
  flowCap: 0,
  refreshGates,
})
const yardObjects: objects.YardObjects = {
  refreshGranary: objects.refreshGranary,
  refreshMud: objects.refreshMud,
  refreshBurn: objects.refreshBurn,
  flatAt: objects.flatAt,
  pit: objects.pit,
  pitState: objects.pitState,
  pitLabel: objects.pitLabel,
  pitAct: objects.pitAct,
  burnAct: objects.burnAct,
}

export const installers = [
  installer('v110', (u) => {
    join('hooks', hooks())
    join('fields', fields)
    join('canals', waterWorks())
    join('yardObjects', yardObjects)
    join('granary', {
      granaryCount: () => Object.values(G.S.farm.granary).reduce((sum, n) => sum + n, 0),
    })
    things(u, THINGS)
    itemUses(u, ITEM_USES)
    // Looks `nightly` up at the moment of the call, so a function put in its place later, as the
    // tests do, is the one that runs.
    nightLayer(u, 'upkeep', { morning: () => G.hooks.nightly() })
    u.extend('day', 'sleep', (prev) => (passedOut) => {
      G.hooks.prevWx = G.S.weather
      prev(passedOut)
    })
  }),
]
