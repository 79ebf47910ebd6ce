import { job, spriteOutputs } from '../../kit/job'
import { finish, lantern } from '../../kit/building-parts'
import { board, boards, growth, plinth, roof } from '../../kit/joinery'
import { Picture, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'

/** A timber shed with one wide gate, its doors folded back; a wheel over it says what it is for. */
function garage(): Layers {
  const body = new Picture(128, 128)
  const top = new Picture(128, 128)
  const [L, R, y0, y1] = [14, 114, 66, 126]
  const [door, half] = [64, 26]
  boards(body, L, y0, R - L, y1 - y0, 'wood', 3, 8, 61)
  plinth(body, L - 1, y1 - 6, R - L + 2, 6)
  for (const x of [L, 33, 89, R - 6]) board(body, x, y0, 6, y1 - y0 - 2, 'dark', 3, x)
  // inside it is dim: the back wall, and a floor that catches some day
  boards(body, door - half, 76, 2 * half, 34, 'dark', 0.5, 7, 64)
  for (let y = 108; y < 126; y++)
    for (let x = door - half; x < door + half; x++) body.put(x, y, tone('soil', 0.6 + (y - 108) * 0.12))
  for (const x of [door - 9, door + 8])
    for (let y = 112; y < 126; y++) body.put(x - Math.sign(x - door) * ((126 - y) >> 2), y, tone('soil', 0))
  board(body, door - half - 4, 72, 2 * half + 8, 6, 'dark', 3.6, 9)
  for (const x of [door - half - 4, door + half]) board(body, x, 74, 4, 52, 'dark', 3.4, x)
  // the gate's wings, folded back against the wall
  for (const x of [20, 94]) {
    boards(body, x, 78, 14, 44, 'glaze', 2.9, 5, x)
    for (const y of [82, 112]) board(body, x, y, 14, 3, 'glaze', 3.8, y)
    body.rect(x === 20 ? 31 : 95, 98, 2, 4, tone('gold', 3))
  }
  growth(body, 12, 34, 127, 31, 0.5)
  growth(body, 94, 118, 127, 32, 0.5)
  roof(top, { cx: 64, ridge: 22, eave: 70, top: 44, bottom: 60, lift: 5, seed: 63, ramp: 'tile' })
  lantern(top, 30, 72)
  // the sign: a wheel under the eave
  for (let a = 0; a < 6.28; a += 0.03)
    for (const r of [7, 8, 9])
      top.put(
        Math.round(64 + Math.cos(a) * r),
        Math.round(77 + Math.sin(a) * r),
        tone('straw', r === 8 ? 4 : 2.4),
      )
  for (let k = -7; k < 8; k++) {
    top.put(64 + k, 77, tone('straw', 3))
    top.put(64, 77 + k, tone('straw', 3))
  }
  top.rect(62, 75, 4, 4, tone('red', 3))
  return finish(body, top, [L, 71, R - L])
}
export default job('garage', () => spriteOutputs('v220', { garage220: garage() }))
