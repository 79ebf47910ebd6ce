/** The cave snake. */
import type { Icon, Pt } from '../../kit/icon'
import type { RGB } from '../../kit/palette'
import type { Picture } from '../../kit/picture'
import { at, type Paint, sheetOf } from '../../characters/animal-rig'
import { mark } from './inks'

/**
 * Draws the cave snake as a sheet of 44 by 44 cells with four frames a row: toward the viewer,
 * left, right, away, then coiled. Each painter builds a path from tail to head, hands it to body
 * for the tapered tube and bands, and adds head and tongue on top. The eyes are marked separately
 * in SNAKE, so headEyes and the coiled row's callback must repeat the head's motion exactly.
 */
const SNAKE: RGB = [255, 108, 86]
/** Pale, banded with slate: nothing else down here is that light. */
const body = (i: Icon, path: readonly Pt[], thick = 2.7) => {
  // Point 0 is the tail: the radius starts at 0.7 and is full 40% of the way along. Bands need
  // more than five points, so the short raised neck of coiled stays plain.
  const n = path.length - 1
  i.on('cream', 2).tube(path.map(([x, y], k) => [x, y, Math.max(0.7, thick * Math.min(1, k / (n * 0.4)))]))
  for (let k = 3; k < n - 1; k += 4)
    i.on('blue', 2).blob(path[k]![0], path[k]![1] - 0.4, Math.min(2, thick * 0.8), 1.2)
}
const along = (n: number, f: (k: number) => Pt): readonly Pt[] => Array.from({ length: n }, (_, k) => f(k))
const sideways =
  (s: 1 | -1): Paint =>
  (i, turn, frame) => {
    // The sway is full up to k 17, then shrinks to 3/7 at the head, k 21.
    const path = along(22, (k) => [
      22 + s * (-19 + k * 1.6),
      34 + Math.sin(k * 0.62 - turn) * 3.4 * Math.min(1, (24 - k) / 7),
    ])
    body(i, path)
    const [x, y] = [22 + s * 17, path.at(-1)![1] - 1]
    i.on('cream', 3).blob(x, y, 4, 3)
    if (!frame) i.on('berry', 3).line([at(x + s * 4, y), at(x + s * 7, y - 1)], 3)
  }
const lengthways =
  (away: boolean): Paint =>
  (i, turn, frame) => {
    const path = along(20, (k) => {
      const y = away ? 39 - k * 1.35 : 11 + k * 1.35
      return [22 + Math.sin(k * 0.66 - turn) * 5.4 * Math.min(1, (22 - k) / 7), y]
    })
    body(i, path)
    const [x, y] = path.at(-1)!
    i.on('cream', 3).blob(x, y, 3.3, 3.9)
    if (!frame && !away) i.on('berry', 3).line([at(x - 0.5, y + 4), at(x - 0.5, y + 6)], 3)
  }
/** Drawn together, head high: it is about to bite. */
const coiled: Paint = (i, turn, frame) => {
  // Widest coil first, so each smaller one lies on it. The angle 6.4 slightly exceeds a full turn,
  // closing the loop at the back.
  for (const [cy, rx, ry] of [
    [35, 13, 4.4],
    [31, 10, 3.6],
    [27.6, 6.6, 2.6],
  ] as const)
    body(
      i,
      along(28, (k) => [21 + Math.cos((k / 27) * 6.4 - 1.6) * rx, cy + Math.sin((k / 27) * 6.4 - 1.6) * ry]),
      3,
    )
  const x = 27 + Math.sin(turn) * 1.6
  body(
    i,
    [
      [19, 27],
      [17, 22],
      [18, 17],
      [22, 14],
      [x - 2, 13],
    ],
    2.8,
  )
  i.on('cream', 3).blob(x, 13, 4.4, 3.4)
  if (frame & 1) i.on('berry', 3).line([at(x + 4, 13), at(x + 7, 12), at(x + 9, 13)], 3)
  i.on('blue', 2).line([at(x - 3, 16), at(x, 17)], 3)
}
export const snake = () =>
  sheetOf(44, 44, 4, [
    [4, lengthways(false), (p, k) => headEyes(p, 'down', k)],
    [4, sideways(-1), (p, k) => headEyes(p, 'left', k)],
    [4, sideways(1), (p, k) => headEyes(p, 'right', k)],
    [4, lengthways(true)],
    [
      4,
      coiled,
      (p, k) =>
        mark(
          p,
          SNAKE,
          [28 + Math.round(Math.sin((k / 4) * 6.283) * 1.6), 12],
          [28 + Math.round(Math.sin((k / 4) * 6.283) * 1.6), 11],
        ),
    ],
  ])
/** Where the head is, told by the same wave as the body. */
const headEyes = (p: Picture, to: 'down' | 'left' | 'right', frame: number) => {
  const turn = (frame / 4) * Math.PI * 2
  if (to === 'down') {
    // These numbers mirror lengthways: 19 is its last point and 3/7 is (22 - 19) / 7. In frame 1 x
    // is 20, with eyes at 18 and 21. Change both together.
    const x = Math.round(22 + Math.sin(19 * 0.66 - turn) * 5.4 * (3 / 7))
    mark(p, SNAKE, [x - 2, 37], [x + 1, 37])
  } else {
    const y = Math.round(33 + Math.sin(21 * 0.62 - turn) * 3.4 * (3 / 7))
    mark(p, SNAKE, [to === 'right' ? 40 : 3, y - 1])
  }
}
