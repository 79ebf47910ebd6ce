/*
 * Binds painters from the neighbouring modules to sprite names and output folders, grouped into a
 * list of four jobs. Painting happens inside the callbacks handed to job(), not while the list is
 * built. Painters with states are called once per state, with a sprite name for each result.
 */
import { job, spriteOutputs } from '../kit/job'
import * as farm from './farmstead'
import * as home from './furniture'
import * as signs from './signs'
import * as water from './waterworks'
import { bellows, smithyFire, trade } from './trade'

export default [
  job('trade', () => {
    // These three go to their own folder; what remains in trade is painted under its own key, so
    // an entry added there turns up in tiles/v110 without a change here, provided it can be called
    // without arguments. The two names set after the spread, v_smithy_fire and s_bellows, would
    // win over an equal key from trade.
    const { counter, ship_box, board, ...rest } = trade
    return {
      ...spriteOutputs('tiles/building', { counter: counter(), ship_box: ship_box(), board: board() }),
      ...spriteOutputs('tiles/v110', {
        ...Object.fromEntries(Object.entries(rest).map(([key, paint]) => [key, paint()])),
        v_smithy_fire: smithyFire(),
        s_bellows: bellows(),
      }),
    }
  }),
  job('signs', () => ({
    ...spriteOutputs('tiles/building', { signpost: signs.signpost() }),
    ...spriteOutputs('v118/spr', {
      ...Object.fromEntries(signs.SIGNS.map((kind) => [`v18_sign_${kind}`, signs.shopSign(kind)])),
      v18_post_one: signs.postOne(),
      v18_post_fork: signs.postFork(),
    }),
  })),
  job('farmstead', () => ({
    ...spriteOutputs('tiles/building', { well: water.well() }),
    ...spriteOutputs('tiles/village', { v_wheel: water.millWheel() }),
    ...spriteOutputs('tiles/v110', {
      ...Object.fromEntries([0, 1, 2].map((fill) => [`f_granary${fill}`, farm.grainBin(fill)])),
      ...Object.fromEntries([0, 1, 2, 3].map((state) => [`f_compost${state}`, farm.compostPit(state)])),
      f_burnpile0: farm.burnPile(false),
      f_burnpile1: farm.burnPile(true),
      n_mudbank0: farm.mudBank(false),
      n_mudbank1: farm.mudBank(true),
      f_jiegao: water.sweepWell(),
      g_gate_h: water.sluice('h'),
      g_gate_v: water.sluice('v'),
    }),
    ...spriteOutputs('tiles/v182', { f_jiegao_apron: water.wellApron() }),
    ...spriteOutputs(
      'v118/spr',
      Object.fromEntries(
        (['cold', 'f0', 'f1', 'f2', 'f3', 'done', 'used'] as const).map((state) => [
          `v18_stove_${state}`,
          farm.stove(state),
        ]),
      ),
    ),
  })),
  job('furniture', () => ({
    ...spriteOutputs('tiles/building', { lantern: home.lantern(), mailbox: home.mailbox() }),
    ...spriteOutputs('tiles/furniture', {
      cat_bed: home.catBed(),
      low_table: home.lowTable(),
      chest: home.chest(),
      cabinet: home.cabinet(),
      lamp: home.lamp(),
      rug: home.rug(),
    }),
  })),
]
