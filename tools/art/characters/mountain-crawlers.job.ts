/** What bites and stings on the mountain. */
import type { Icon, Pt } from '../kit/icon'
import { job } from '../kit/job'
import { stamp, tone } from '../kit/picture'
import { sheetOf, at, type Paint } from './animal-rig'

/** A brown body with dark saddles, thick in the middle. */
function coils(i: Icon, path: readonly Pt[], thick = 2.3) {
  // The path must run from tail to head and have at least two points, since the thickness is
  // worked out from k / n. With 20 points and thick 2.3 the radius starts at the floor of 0.6, is
  // about 1.1 at k 4 and stays at 2.3 from k 9 on.
  const n = path.length - 1
  i.on('straw', 2).tube(path.map(([x, y], k) => [x, y, Math.max(0.6, thick * Math.min(1, k / (n * 0.45)))]))
  i.on('bark', 1)
  for (let k = 2; k < n; k += 3) i.blob(path[k]![0], path[k]![1] - 0.5, Math.min(1.7, thick * 0.75), 1.1)
}
const snakeHead = (i: Icon, x: number, y: number, dir: 1 | 0, tongue: boolean) => {
  i.on('straw', 3).blob(x, y, dir ? 3.4 : 2.9, dir ? 2.5 : 3.2)
  i.on('ink', 0)
  if (dir) i.dot(0, at(x + 0.5, y - 1))
  else i.dot(0, at(x - 2, y), at(x + 1, y))
  if (tongue)
    i.on('berry', 3).line(
      dir ? [at(x + 3, y), at(x + 6, y - 0.4)] : [at(x - 0.5, y + 3), at(x - 0.5, y + 5)],
      3,
    )
}
/**
 * Stacked from the wide lowest loop to the small top one. The angle covers 6.4, a little more than
 * a full turn, and begins at the back, so the thick end overlaps the thin start.
 */
const ring = (i: Icon) => {
  for (const [cy, rx, ry] of [
    [25.6, 11, 3.6],
    [22.6, 8.4, 3],
    [20, 5.6, 2.2],
  ] as const)
    coils(
      i,
      Array.from(
        { length: 27 },
        (_, k) =>
          [23 + Math.cos((k / 26) * 6.4 - 1.6) * rx, cy + Math.sin((k / 26) * 6.4 - 1.6) * ry] as const,
      ),
      2.5,
    )
}
const snake = () =>
  sheetOf(48, 32, 6, [
    [
      4,
      (i, turn, frame) => {
        ring(i)
        const y = 11 + Math.sin(turn)
        coils(
          i,
          [
            [21, 19],
            [20, 16],
            [22, 13],
            [24, y + 1],
            [27, y],
          ],
          2.1,
        )
        snakeHead(i, 28.6, y, 1, frame === 2)
      },
    ],
    [
      6,
      (i, turn, frame) => {
        // The last factor calms the wave towards the head: up to k 15 it swings by 3.2, at k 19 by
        // 3/7 of that, about 1.4. The head takes its y from the last point, so neck and head stay
        // joined.
        const path = Array.from(
          { length: 20 },
          (_, k) => [5 + k * 1.8, 25 + Math.sin(k * 0.68 - turn) * 3.2 * Math.min(1, (22 - k) / 7)] as const,
        )
        coils(i, path)
        snakeHead(i, 41, path.at(-1)![1], 1, frame % 3 === 0)
      },
    ],
    [
      6,
      (i, turn, frame) => {
        const path = Array.from(
          { length: 18 },
          (_, k) => [24 + Math.sin(k * 0.74 - turn) * 5 * Math.min(1, (20 - k) / 7), 3 + k * 1.25] as const,
        )
        coils(i, path)
        snakeHead(i, path.at(-1)![0], 26, 0, frame % 3 === 0)
      },
    ],
    [
      4,
      (i, _, frame) => {
        ring(i)
        // One head position for each of the row's four frames, farthest out in the third; a longer
        // row needs more entries here. The third neck point lies halfway between 20 and x, so the
        // neck stretches along.
        const x = [17, 33, 41, 30][frame]!,
          y = [11, 14, 17, 13][frame]!
        coils(
          i,
          [
            [21, 19],
            [20, 15],
            [(20 + x) / 2, y - 2],
            [x - 3, y],
          ],
          2.2,
        )
        snakeHead(i, x, y, 1, false)
        if (frame === 1 || frame === 2)
          i.on('berry', 2)
            .poly([at(x + 1, y), at(x + 5, y - 3), at(x + 5, y + 3)])
            .on('rice', 5)
            .dot(5, at(x + 4, y - 2), at(x + 4, y + 1))
      },
    ],
  ])

const centipede = () => {
  const along =
    (down: boolean): Paint =>
    (i, turn) => {
      const path = Array.from({ length: 11 }, (_, k) => {
        const t = down ? 2.5 + k * 1.7 : 4 + k * 2.3,
          s = Math.sin(k * 0.62 - turn) * 1.7
        return (down ? [16 + s, t] : [t, 16 + s]) as Pt
      })
      for (const [k, [x, y]] of path.entries()) {
        // Rounds to -1, 0 or 1. Multiplying by d below sends the two legs of a pair opposite ways,
        // and turn * 2 gives two steps a turn.
        const step = Math.round(Math.sin(k * 1.5 - turn * 2) * 1.2)
        i.on('orange', 3)
        for (const d of [-1, 1])
          i.line(
            down ? [at(x, y), at(x + d * 4, y + step * d)] : [at(x, y), at(x + step * d, y + d * 4)],
            d < 0 ? 4 : 3,
          )
      }
      // A loop of its own, so the body covers the leg roots. 10 is the last of the 11 points and
      // becomes the head; change it with the path's length.
      for (const [k, [x, y]] of path.entries())
        i.on(k === 10 ? 'berry' : 'red', k & 1 ? 1 : 2).blob(x, y, k === 10 ? 2.4 : 2, k === 10 ? 2.2 : 1.9)
      const [x, y] = path.at(-1)!
      i.on('orange', 4)
      for (const d of [-1, 1])
        i.line(down ? [at(x + d, y + 1), at(x + d * 3, y + 3)] : [at(x + 1, y + d), at(x + 4, y + d * 3)], 4)
    }
  return sheetOf(32, 24, 4, [
    [4, along(false)],
    [4, along(true)],
  ])
}
/** Seven that never keep still. */
const hornets = () =>
  sheetOf(48, 48, 6, [
    [
      6,
      () => {},
      (p, frame) => {
        const ink = {
          y: tone('gold', 4),
          Y: tone('orange', 4),
          k: tone('dark', 0),
          w: tone('rice', 5),
          v: tone('rice', 3),
        }
        for (let n = 0; n < 7; n++) {
          // Odd hornets circle one way and even ones the other. Dividing by the row's 6 frames
          // makes one whole turn, and the factors 1 and 2 below are whole numbers, so the loop
          // closes.
          const turn = (frame / 6) * 6.283 * (n & 1 ? 1 : -1) + n * 2.1,
            x = 19 + Math.cos(n * 0.9) * 12 + Math.cos(turn) * 4,
            y = 17 + Math.sin(n * 0.9) * 12 + Math.sin(turn * (n % 3 ? 1 : 2)) * 3.4,
            up = (frame + n) & 1
          // The empty first row in the second shape keeps both five rows high, so only the wings
          // change and the body stays level.
          stamp(
            p,
            Math.round(x),
            Math.round(y),
            up ? '..w.w/...ww/.kYkyk/kykYkkk/..k.k' : '/.vwwv/.kYkyk/kykYkkk/..k.k',
            ink,
          )
        }
      },
    ],
  ])

export default job('mountain crawlers', () => ({
  'v116/anim/a_snake.webp': snake(),
  'v116/anim/a_centipede.webp': centipede(),
  'v116/anim/a_hornets.webp': hornets(),
}))
