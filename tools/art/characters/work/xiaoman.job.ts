/*
 * One job of six frames and two of four are put together here: a hen driven off, a hop over
 * squares, and a kite on its string. The hop also passes `rise`, a list with one entry for each
 * pose. Hen and kite are painted in front and the squares behind, all in picture coordinates that
 * don't follow the poses by themselves.
 */
import { Picture, tone } from '../../kit/picture'
import { pole } from '../../kit/vessels'
import { hen } from '../../world/village/animals.job'
import { thing } from '../held'
import { work, type WorkPose } from './sheet'

const shoo = (up: number, right: number, left: number): WorkPose => ({
  hands: [
    [10, up],
    [-7, up + 1],
  ],
  footRight: [right, 0],
  footLeft: [left, 0],
  bend: 2,
})
/** It runs from the girl, its feet in the air at every other step. */
const flee = (p: Picture, frame: number) => {
  const up = frame & 1 ? 4 : 0
  // The hen is first copied onto a picture of 16 by 14, which cuts off whatever would reach beyond
  // it. Its x repeats 73, 74, 75.
  p.blit(new Picture(16, 14).blit(hen(false), 0, 0), 73 + (frame % 3), 54 - up)
  if (up) for (const x of [72, 76]) thing(p, x, 66, 'h')
}
const hop = (arms: number, feet: number): WorkPose => ({
  hands: [
    [8, arms],
    [-7, arms],
  ],
  footRight: [feet ? -3 : -1, feet],
  footLeft: [1, 0],
})
/** Squares scratched into the ground. */
function squares(p: Picture) {
  const ink = tone('cream', 4)
  // The short lines lean by 3, so the upper long line starts at 33 and the lower at 30. Every
  // eleventh pixel is left out of the long lines to make them look scratched.
  for (const x of [30, 47, 64, 81]) pole(p, x + 3, 61, x, 70, 1, 'cream', 3)
  for (const y of [61, 70])
    for (let x = 0; x < 52; x++) if ((x * 7) % 11) p.put(x + (y === 61 ? 33 : 30), y, ink)
}
const fly = (up: number, more: WorkPose = {}): WorkPose => ({
  hands: [
    [2, 10, 7],
    [4, up, 8],
  ],
  ...more,
})
const KITE = [
  [70, 4],
  [72, 6],
  [71, 8],
  [69, 6],
] as const

export default work('xiaoman', [
  {
    poses: [
      shoo(16, -4, 4),
      shoo(10, 0, 1),
      shoo(16, 4, -4),
      shoo(10, 1, 0),
      shoo(16, -4, 4),
      shoo(10, 0, 1),
    ],
    over: flee,
  },
  { poses: [hop(10, 0), hop(15, 4), hop(17, 5), hop(13, 3)], rise: [0, 5, 8, 3], behind: squares },
  {
    front: true,
    poses: [fly(18), fly(19), fly(17, { eyes: 'shut' }), fly(18)],
    over: (p, frame) => {
      // These heights repeat the ones given to `fly` below the painter's head, so the string
      // starts at the hand. Change both together.
      const [x, y] = KITE[frame]!,
        up = [18, 19, 17, 18][frame]!
      // The string goes from the hand to 8, 8 inside the kite and sags by up to 4. In frame 0 it
      // runs from 57, 48 to 78, 12, with its middle near 67, 34. The kite is drawn afterwards and
      // covers the end.
      for (let k = 0; k <= 30; k++) {
        const t = k / 30
        p.put(
          57 + (x + 8 - 57) * t,
          66 - up + (y + 8 - 66 + up) * t + Math.sin(t * 3.14) * 4,
          tone('rice', 4),
        )
      }
      thing(
        p,
        x,
        y,
        'k.....kk.....k/kk...kyyk...kk/.krr.krrk.rrk./..krrrrrrrrk../....krrrrk..../.....kyyk...../....kk..kk..../...kk....kk...',
      )
    },
  },
])
