import type { Granary } from '../cat/bag/stores'
import { itemUses, nightLayer, things } from '../core/declare'
import { guard } from '../core/guard'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import * as canals from './water-works/canals'
import { farmDefaults } from './farm.state'
import type { FarmLayer } from './farm.types'
import { type Gates, refreshGates } from './water-works/gates'
import { cropCol, type Growth } from './growth'
import { drawFarmGround } from './ground.draw'
import { fertBand, fertilize, type Fertility, harvest } from './harvest'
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
    if (!soil.crop && soil.fert < fallowCap) soil.fert = Math.min(fallowCap, soil.fert + fallowDay)
  }
  if (G.v110.prevWx === 'rain') canals.siltUp()
  G.v110.flow()
  G.v110.irrigate()
  guard("the yard's objects", objects.objectsNight)
  guard('market', () => G.v110.marketMorning())
  guard("the merchant's order", () => G.v110.ensureOrder())
  guard('tax', () => G.v110.taxMorning())
}

type Share = FarmLayer &
  Fertility &
  Growth &
  canals.Canals &
  Gates &
  wells.Wells &
  objects.YardObjects &
  Pick<Granary, 'granaryCount'>
const makeLayer = (): Share => ({
  migrate: (S) => farmDefaults(S, DATA.v110.fert.start),
  label: () => null,
  act: () => false,
  preview: () => null,
  useItem: () => false,
  onLoad: (world) => {
    if (world.id === 'farm') objects.loadFarm(world)
    else if (world.id === 'yunxi') G.v110.loadVillage?.(world)
  },
  update: () => {
    wells.turnWells()
    // what the night left to say waits until the player can read it
    const { toastLater } = G.ui
    if (!toastLater || G.ui.blocking() || G.transition.busy) return
    G.ui.toastLater = null
    G.ui.toast(toastLater, 4)
  },
  drawGround: drawFarmGround,

  dayKey: () => G.S.year * 1000 + G.S.season * 100 + G.S.day,
  prevWx: null,
  fertBand,
  fertName: (fert) => ['瘦', '常', '肥'][fertBand(fert)]!,
  fertilize,
  harvest,
  cropCol,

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
  nightly: () => upkeep(),

  refreshGranary: objects.refreshGranary,
  refreshMud: objects.refreshMud,
  refreshBurn: objects.refreshBurn,
  pit: objects.pit,
  pitState: objects.pitState,
  pitLabel: objects.pitLabel,
  pitAct: objects.pitAct,
  burnAct: objects.burnAct,

  granaryCount: () => Object.values(G.S.farm.granary).reduce((sum, n) => sum + n, 0),
})

export const installers = [
  installer('v110', (u) => {
    join('v110', makeLayer())
    things(u, THINGS)
    itemUses(u, ITEM_USES)
    nightLayer(u, 'upkeep', { morning: () => G.v110.nightly() })
    u.extend('day', 'sleep', (prev) => (passedOut) => {
      G.v110.prevWx = G.S.weather
      prev(passedOut)
    })
  }),
]
