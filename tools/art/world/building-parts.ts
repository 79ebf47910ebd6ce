/*
 * Paints the pieces a house front is put together from straight into the picture passed in, and
 * returns nothing: the caller's picture is the result. Colours come from a ramp name and a step
 * through `tone`, and larger planks, lattices and plaster are handed on to the joinery. Within a
 * piece the broad shapes go down first and seams, handles and shadows after them, so the order of
 * the calls is part of the drawing.
 */
import { board, boards, lattice, plaster } from './joinery'
import type { RampName } from '../kit/palette'
import { type Picture, stamp, tone } from '../kit/picture'

export function doors(p: Picture, cx: number, y: number, w: number, h: number, ramp: RampName = 'wood') {
  board(p, cx - w / 2 - 4, y - 5, w + 8, h + 5, 'dark', 2.2, 3)
  for (const s of [0, 1]) {
    const x = cx - w / 2 + (s * w) / 2
    boards(p, x, y, w / 2, h, ramp, 2.9, 6, 30 + s)
    board(p, x, y + 4, w / 2, 3, ramp, 3.4, 7)
    board(p, x, y + h - 9, w / 2, 3, ramp, 3.4, 8)
    p.rect(cx - 4 + s * 6, y + (h >> 1), 2, 3, tone('straw', 4))
    p.put(cx - 4 + s * 6, y + (h >> 1) + 3, tone('dark', 0))
  }
  // The seam lies on the first column of the right leaf, so it has to follow both leaves or the
  // boards would cover it.
  for (let j = 0; j < h; j++) p.put(cx, y + j, tone('dark', 0))
}
/** Half lattice, half panel: the doors of a hall. */
export function hallDoors(p: Picture, x: number, y: number, n: number, w: number, h: number) {
  board(p, x - 3, y - 3, n * w + 6, h + 3, 'dark', 2.4, 5)
  for (let k = 0; k < n; k++) {
    const a = x + k * w
    board(p, a, y, w, h, 'red', 1.9, k)
    // With h = 48 the lattice fills rows 3 to 27. The straw behind it is a step darker above row
    // 7, as if shaded from above.
    for (let j = 3; j < h * 0.58; j++)
      for (let i = 2; i < w - 2; i++)
        p.put(
          a + i,
          y + j,
          (i & 1 && j % 4 === 0) || i % 4 === 1 ? tone('red', 1) : tone('straw', j < 7 ? 3 : 4),
        )
    board(p, a + 2, y + Math.round(h * 0.64), w - 4, Math.round(h * 0.28), 'red', 2.6, k)
  }
}
export function couplet(p: Picture, x: number, y: number, h: number) {
  p.rect(x, y, 6, h, tone('red', 3))
  for (let j = 0; j < h; j++) {
    p.put(x, y + j, tone('red', 4))
    p.put(x + 5, y + j, tone('red', 2))
  }
  // Marks are 3 px tall and 6 apart, and stop short of the end: h = 36 gives rows 4, 10, 16, 22
  // and 28.
  for (let j = 4; j < h - 4; j += 6) {
    p.rect(x + 2, y + j, 2, 3, tone('straw', 4))
    p.put(x + 1, y + j + 1, tone('red', 1))
  }
}
/** Strings of chillies or maize under the eave. */
export function hanging(p: Picture, x: number, y: number, n: number, kind: 'red' | 'orange') {
  for (let j = 0; j < n; j++)
    for (const d of [-2, 0, 2])
      p.rect(x + d + (j & 1), y + j * 2, 2, 2, tone(kind, 3 + (d < 0 ? 1 : d > 0 ? -1 : 0)))
  p.put(x, y - 1, tone('straw', 3))
  p.put(x, y - 2, tone('straw', 2))
}
/** A window whose frame fills exactly this rectangle, around its centre. */
export function windowAt(
  p: Picture,
  cx: number,
  cy: number,
  w: number,
  h: number,
  step = 6,
  frame: RampName = 'dark',
) {
  // The lattice gets the rectangle less 3 px on each side, which leaves room for the frame: cx =
  // 43 and w = 36 give 28 as its left edge and 30 as its width.
  lattice(p, cx - (w >> 1) + 3, cy - (h >> 1) + 3, w - 6, h - 6, step, frame)
}
export function steps(p: Picture, cx: number, y: number, w: number) {
  board(p, cx - w / 2, y, w, 5, 'stone', 4.2, y)
  board(p, cx - w / 2 - 4, y + 5, w + 8, 5, 'stone', 3.8, y + 5)
}
/** The clay cat that sits on a ridge and keeps bad luck away. */
export function ridgeCat(p: Picture, x: number, y: number) {
  stamp(
    p,
    x,
    y,
    'a...a......d/ab.ab.....dc/abbbb......c/aebeb.....cc/abbbbbbb..c/.abbbbbbbcc/..abbbbbbc/..abbcbbbc/..ab.c.bbc',
    {
      a: tone('orange', 4),
      b: tone('orange', 3),
      c: tone('orange', 1),
      d: tone('orange', 2),
      e: tone('dark', 0),
    },
  )
}
export const TALL = 176,
  FOOT = 169
/** Gable walls that rise above the roof in steps, each with its own tiled cap. */
export function steppedGables(top: Picture, L: number, R: number, y0: number, step: number) {
  for (const side of [0, 1])
    for (let k = 0; k < 3; k++) {
      const x = side ? R - 12 : L,
        y = y0 + k * step,
        deep = k === 2 ? step + 8 : step + 4
      plaster(top, x, y, 12, deep, 20 + k + side)
      for (let j = 0; j < deep; j++) top.mul(x + 11, y + j, side ? 0.8 : 0.72)
      // The cap is 18 px wide on a 12 px wall. Its top row drops the two outermost pixels, and the
      // last two columns on either side sit one pixel higher, which turns the ends up.
      for (let j = 0; j < 6; j++)
        for (let i = -3; i < 15; i++)
          if (j > 0 || (i > -3 && i < 14))
            top.put(
              x + i,
              y - 3 + j + (i < -1 || i > 12 ? -1 : 0),
              tone('tile', j === 0 ? 5 : j === 1 ? 4 : j < 4 ? (i & 3 ? 3 : 1) : 0.6),
            )
      for (let i = 0; i < 12; i++) {
        top.mul(x + i, y + 3, 0.72)
        top.mul(x + i, y + 4, 0.84)
      }
    }
}
