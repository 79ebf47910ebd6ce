/*
 * Hands the wall, fence and railing pictures painted in `./walls` to three output folders. The gap
 * pieces are named in step with their walls: kind 0 gives `wall_h_gapL`, kind 1 gives
 * `wall_h2_gapL`.
 */
import { job, spriteOutputs } from '../kit/job'
import { fenceH, fenceV, gate, lowWall, railing, wallGap, wallH, wallV } from './walls'

export default job('walls', () => ({
  ...spriteOutputs('tiles/village', {
    wall_h: wallH(0),
    wall_h2: wallH(1),
    wall_h3: wallH(2),
    wall_v: wallV(),
    gate: gate(),
    swall: lowWall(),
  }),
  ...spriteOutputs(
    'tiles/v116',
    Object.fromEntries(
      ([0, 1, 2] as const).flatMap((kind) =>
        (['L', 'R'] as const).map((side) => [
          `wall_h${kind ? kind + 1 : ''}_gap${side}`,
          wallGap(kind, side),
        ]),
      ),
    ),
  ),
  ...spriteOutputs('tiles/building', {
    fence_h: fenceH(),
    fence_v: fenceV(),
    rail3: railing(3),
    rail5: railing(5),
    rail7: railing(7),
  }),
}))
