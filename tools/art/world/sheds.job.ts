/*
 * Paints the sheds, stalls and huts and sorts them into three sprite folders under their keys.
 */
import { job, spriteOutputs } from '../kit/job'
import * as s from './sheds'

export default job('sheds', () => {
  // `stall` is taken out of the group because it goes to `tiles/building`; the others are painted
  // in one loop for `tiles/v110`.
  const forge = s.forge(),
    woodrack = s.woodrack(),
    { stall, ...market } = s.stalls
  return {
    ...spriteOutputs('tiles/building', {
      stall: stall(),
      forge,
      forge_site: s.whole(forge),
      woodrack,
      woodrack_site: s.whole(woodrack),
      tea_corner: s.teaCorner(),
      tea_corner_site: s.teaCorner(),
      tea_hut: s.teaHut(),
    }),
    ...spriteOutputs('tiles/village', {
      v_shed: s.shed(),
      v_shed_s: s.shedSmall(),
      v_granary: s.granary(),
      v_shrine: s.shrine(),
    }),
    ...spriteOutputs('tiles/v110', {
      v_fair_shed: s.fairShed(),
      f_ferry_shed: s.ferryShed(),
      ...Object.fromEntries(Object.entries(market).map(([key, paint]) => [key, paint()])),
    }),
  }
})
