/** Where the town keeps its goods. */
import { doors } from '../../kit/building-parts'
import { board, boards, bricks, disc, eaveShade, plaster, plinth } from '../../kit/joinery'
import { hash } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'
import { sack } from '../../kit/vessels'
import { cap, signBoard } from './house'
/** The great store by the landing: open to the yard, with a raised roof that lets the dust out. */
export function warehouse(): Layers {
  const w = 320,
    h = 184,
    p = new Picture(w, h),
    top = new Picture(w, h),
    F = 177,
    L = 12,
    R = 308,
    y0 = F - 68
  boards(p, L, y0, R - L, 62, 'wood', 2.4, 9, 5)
  // Five bays of 59.2 px. Positions are rounded one by one, so the error does not add up: bay 2
  // starts at 135 and its door lands on 160, the middle of the picture.
  const n = 5,
    step = (R - L) / n
  for (let k = 0; k < n; k++) {
    const x = Math.round(L + k * step) + 5,
      ww = Math.round(step) - 8
    if (k === 2) {
      doors(p, x + (ww >> 1), F - 52, 48, 46, 'wood')
      continue
    }
    // The bay is filled with dark first, a little lighter from row 49 down as its floor, and the
    // goods are stacked over it.
    for (let j = 8; j < 62; j++)
      for (let i = 0; i < ww; i++) p.put(x + i, y0 + j, tone('dark', j > 48 ? 1.4 : 0.4))
    const R0 = (q: number) => hash(k, q, 31)
    // Bays 1 and 3 hold sacks in rows of four, three and two; bays 0 and 4 hold crates, three
    // below and two above. Each row is shifted by about half a piece so that it rests on the
    // joints below.
    if (k & 1)
      for (let row = 0; row < 3; row++)
        for (let i = 0; i < 4 - row; i++)
          sack(
            p,
            x + 9 + i * 13 + row * 6,
            F - 22 - row * 12,
            14,
            16,
            R0(i + row * 4) > 0.3 ? 'cream' : 'straw',
            undefined,
            i,
          )
    else
      for (let row = 0; row < 2; row++)
        for (let i = 0; i < 3 - row; i++) {
          const a = x + 2 + i * 17 + row * 7,
            b = F - 23 - row * 17
          boards(p, a, b, 16, 16, 'wood', 3.8, 5, i)
          board(p, a, b, 16, 3, 'wood', 5, 1)
          board(p, a, b + 13, 16, 3, 'wood', 3, 2)
        }
  }
  // A post covers the 7 px just before its bay begins. The last one is pulled in by 5 instead of
  // 2, which makes the outer posts mirror each other at 10 and 303.
  for (let k = 0; k <= n; k++)
    board(p, Math.round(L + k * step) - (k === n ? 5 : 2), y0, 7, 64, 'wood', 2.7, k)
  board(p, L - 4, y0 + 2, R - L + 8, 6, 'wood', 3.2, 4)
  plinth(p, L - 3, F - 6, R - L + 6, 8)
  cap(top, {
    cx: 160,
    ridge: 56,
    eave: F - 61,
    half: 159,
    lift: 6,
    slope: 20,
    ramp: 'dark',
    seed: 8,
    tall: 4,
  })
  // The raised part stands on the lower ridge at row 56. It has to come after the lower roof and
  // before the upper one, whose eave at row 44 closes over its dark top rows.
  for (let i = 0; i < 176; i++)
    for (let j = 0; j < 16; j++)
      top.put(
        72 + i,
        40 + j,
        j < 4 || i % 11 === 0 ? tone('dark', 0.6) : tone('wood', i % 11 < 3 ? 3.4 : 2.2),
      )
  cap(top, { cx: 160, ridge: 14, eave: 44, half: 100, lift: 5, slope: 10, ramp: 'dark', seed: 9, tall: 5 })
  signBoard(top, 160, F - 83, '货栈')
  p.rim(0.6, 0.86)
  return { body: p, top: eaveShade(top, L - 2, F - 61, R - L + 4, 9, 4) }
}
/** The town's own granary: brick, raised off the damp, a door that takes two men. */
export function granary(open: boolean): Layers {
  const w = 256,
    h = 192,
    p = new Picture(w, h),
    top = new Picture(w, h),
    F = 185,
    L = 14,
    R = 242,
    y0 = F - 76,
    cx = 128
  plaster(p, L, y0, R - L, 70, 12)
  bricks(p, L, F - 30, R - L, 24, 'stone', 3.2, 12, 6, 13)
  // The round windows mirror about cx: 42 and 80 on the left, 176 and 214 on the right. Rim and
  // crossbars are wood, the rest is dark.
  for (const x of [L + 28, L + 66, R - 66, R - 28]) {
    disc(p, x, y0 + 24, 9, 9, 'wood', (u, v) =>
      Math.hypot(u, v) > 0.76 ? 3.4 - u : Math.abs(u) < 0.12 || Math.abs(v) < 0.12 ? 3 : 0,
    )
  }
  board(p, cx - 30, F - 62, 60, 62, 'dark', 2.4, 3)
  for (const s of [0, 1]) boards(p, cx - 26 + s * 26, F - 57, 26, 52, 'red', 1.9, 7, s)
  for (const y of [F - 50, F - 20]) board(p, cx - 26, y, 52, 4, 'iron', 1.6, y)
  if (open) {
    // The gap is painted over the finished right leaf and its iron bands, leaving 5 px of them at
    // the jamb.
    p.rect(cx - 1, F - 57, 22, 52, tone('ink', 0))
    // Grain lies in the gap as ten rows, from 20 px wide at the floor to 11 at the top, each a bit
    // darker.
    for (let j = 0; j < 10; j++) p.rect(cx - 1, F - 6 - j, 20 - j, 1, tone('gold', 2.4 - j * 0.1))
  } else {
    p.rect(cx - 5, F - 34, 10, 8, tone('gold', 2.6))
    p.rect(cx - 5, F - 34, 10, 2, tone('gold', 4))
    p.rect(cx - 1, F - 31, 2, 3, tone('dark', 0))
  }
  for (const x of [L - 2, L + 46, R - 52, R - 5]) board(p, x, y0, 7, 72, 'dark', 2.8, x)
  board(p, L - 3, y0 + 3, R - L + 6, 6, 'dark', 3, 5)
  plinth(p, L - 4, F - 8, R - L + 8, 10)
  board(p, cx - 34, F - 5, 68, 6, 'stone', 4.4, 6)
  cap(top, { cx, ridge: 30, eave: F - 69, half: 127, lift: 9, slope: 20, seed: 12, tall: 7 })
  signBoard(top, cx, F - 85, '米')
  p.rim(0.6, 0.86)
  return { body: p, top: eaveShade(top, L - 2, F - 69, R - L + 4, 8, 4) }
}
