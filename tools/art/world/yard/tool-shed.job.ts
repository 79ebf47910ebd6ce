import { job, spriteOutputs } from '../../kit/job'
import { hash } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'
import { board, boards, growth, plinth, roof } from '../../kit/joinery'

/** A plank shed with an open front: hoe, rake and spade on the back wall, a shelf of pots beside them. */
function toolShed(): Layers {
  const p = new Picture(80, 72),
    L = 8,
    R = 72,
    y0 = 30,
    y1 = 70
  boards(p, L, y0, R - L, y1 - y0, 'wood', 2.9, 7, 41)
  plinth(p, L - 1, y1 - 4, R - L + 2, 5)
  // the open front
  p.rect(15, 36, 34, 30, tone('dark', 0))
  boards(p, 15, 36, 34, 22, 'dark', 0.9, 6, 43)
  for (let y = 58; y < 66; y++)
    for (let x = 15; x < 49; x++) p.put(x, y, tone('soil', 1.9 + hash(x >> 1, y, 44) * 0.6))
  for (const [x, n] of [
    [21, 20],
    [30, 22],
    [39, 19],
  ] as const) {
    p.rect(x, 39, 2, n, tone('wood', 4.2))
    p.rect(x, 39, 1, n, tone('wood', 5))
  }
  p.rect(18, 57, 6, 4, tone('iron', 3)).rect(18, 57, 6, 1, tone('iron', 5)) // hoe
  for (const x of [27, 30, 33]) p.rect(x, 58, 1, 4, tone('iron', 4)) // rake
  p.rect(27, 58, 8, 1, tone('iron', 4))
  p.rect(37, 55, 6, 7, tone('iron', 3)).rect(37, 55, 1, 7, tone('iron', 5)) // spade
  for (const x of [11, 49]) board(p, x, y0, 5, y1 - y0 - 2, 'dark', 3, x)
  board(p, 10, 33, 45, 4, 'dark', 3.2, 9)
  // the closed side: a hatch and a shelf
  board(p, 57, 41, 12, 14, 'wood', 3.9, 12)
  board(p, 57, 47, 12, 2, 'dark', 3.2, 13)
  p.rect(66, 50, 2, 2, tone('straw', 4))
  growth(p, 54, 76, 71, 27, 0.35)
  growth(p, 4, 14, 71, 28, 0.4)
  roof(p, { cx: 40, ridge: 9, eave: 34, top: 31, bottom: 39, lift: 3, seed: 45, ridgeTall: 4, ramp: 'tile' })
  for (let x = 12; x < 70; x++) for (const y of [38, 39]) if (y > 37) p.mul(x, y, 0.72)
  p.rim(0.6, 0.85)
  // its roof alone, on which snow can lie
  const top = new Picture(p.w, p.h)
  const eave = 40 * 4 * p.w
  top.px.set(p.px.subarray(0, eave))
  p.px.fill(0, 0, eave)
  return { body: p, top }
}
export default job('tool-shed', () => spriteOutputs('v193', { tool_shed: toolShed() }))
