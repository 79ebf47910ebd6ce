import { installer } from '../core/units'
import { DATA } from '../data'
import type { Carrying } from '../cat/cat.types'
import type { Game } from '../game'
import type { FarmLayer } from './farm.types'
import { farmDefaults } from './farm.state'

const nothing = (): void => {}

/** The module as it stands before any feature joins: every hook passes, nothing is carried, no water runs. */
export const makeLayer = (G: Game): Omit<FarmLayer, keyof Carrying> => ({
  migrate: (S) => farmDefaults(S, DATA.v110.fert.start),
  label: () => null,
  act: () => false,
  preview: () => null,
  useItem: () => false,
  onLoad: nothing,
  update: nothing,
  drawGround: nothing,

  dayKey: () => G.S.year * 1000 + G.S.season * 100 + G.S.day,
  prevWx: null,
  fertBand: (fert) => (fert < DATA.v110.fert.poor ? 0 : fert < DATA.v110.fert.rich ? 1 : 2),
  fertName: (fert) => ['瘦', '常', '肥'][G.v110.fertBand(fert)]!,
  fertilize: () => false,
  harvest: () => false,
  cropCol: (crop) => (crop.dead ? 5 : crop.stage),

  canalAt: (tx, ty) => (G.world.id === 'farm' ? (G.S.farm.canal[`${tx},${ty}`] ?? null) : null),
  canalMask: () => 0,
  digReason: () => '',
  dig: nothing,
  fill: nothing,
  clearSilt: nothing,
  canalChanged: nothing,
  flow: () => 0,
  irrigate: () => 0,
  nearWell: () => false,
  activeWells: () => 0,
  wellSpot: () => [0, 0],
  flowN: 0,
  flowBudget: 0,
  flowCap: 0,
  refreshGates: nothing,
  nightly: nothing,

  refreshGranary: nothing,
  refreshMud: nothing,
  refreshBurn: nothing,
  pit: (key) => (G.S.farm.pits[key] ??= { n: 0, sealed: null, ripe: false }),
  pitState: () => 0,
  pitLabel: () => '',
  pitAct: nothing,
  burnAct: nothing,

  knows: (recipe) => G.S.recipes.includes(recipe),

  granaryCount: () => Object.values(G.S.farm.granary).reduce((sum, n) => sum + n, 0),
})

export const installers = [
  installer('v110', (u) => {
    // the cat's belongings add the carrying share in the same unit
    u.G.v110 = makeLayer(u.G) as FarmLayer
  }),
]
