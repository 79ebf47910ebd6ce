/*
 * Paints the cabin as two layers of equal size, `body` for the front with its door, windows and
 * plants, and `top` for chimney, roof and ridge cat. Within each layer later calls cover earlier
 * ones, so walls come before posts, and posts before what hangs on them. Both layers get their rim
 * only when finished, and the upper one then its eave shade.
 */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, bricks, eaveShade, growth, plaster, plinth, roof } from '../../kit/joinery'
import { hash } from '../../kit/noise'
import { Picture, stamp, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'
import { doors, couplet, hanging, windowAt, steps, ridgeCat } from '../../kit/building-parts'

/** The cat's cabin: timber walls on a stone foot, grey tiles, a stove pipe. */
function cabin(): Layers {
  const w = 192,
    h = 176,
    p = new Picture(w, h),
    L = 12,
    R = 180,
    y0 = 84,
    y1 = 162
  boards(p, L, y0, R - L, y1 - y0, 'wood', 3.5, 9, 11, false)
  plaster(p, 70, y0, 54, y1 - y0, 3)
  for (const x of [L - 2, 62, 123, R - 6]) board(p, x, y0, 8, y1 - y0 + 2, 'dark', 3.3, x)
  board(p, L - 2, 102, R - L + 4, 6, 'dark', 3.4, 77)
  plinth(p, L - 4, y1 - 2, R - L + 8, 9)
  doors(p, 96, 116, 32, 46)
  couplet(p, 70, 118, 36)
  couplet(p, 117, 118, 36)
  windowAt(p, 43, 125, 36, 30)
  windowAt(p, 152, 125, 36, 30)
  hanging(p, 21, 112, 9, 'red')
  hanging(p, 172, 112, 8, 'orange')
  // flower boxes on the sills
  for (const x of [27, 136]) {
    // Leaves grow up from row 141 to uneven heights: a hash of 0.5 gives five, ending at row 137.
    // Blossoms and then the box follow.
    for (let i = 0; i < 32; i++)
      for (let k = 0; k < 3 + hash(i, x) * 4; k++) p.put(x + i, 141 - k, tone('leaf', 2 + k * 0.6))
    for (let i = 2; i < 31; i += 4)
      stamp(p, x + i, 136 + ((hash(i, x, 2) * 4) | 0), '.5/545/.4', {
        5: tone('blossom', 6),
        4: tone(i % 8 < 4 ? 'blossom' : 'orange', 3),
      })
    board(p, x, 142, 32, 6, 'wood', 3.8, x)
  }
  steps(p, 96, 162, 46)
  growth(p, 12, 68, 171, 8)
  growth(p, 124, 182, 171, 9)
  const top = new Picture(w, h)
  // stove pipe behind the ridge
  bricks(top, 138, 2, 13, 24, 'stone', 2.8, 6, 4, 3)
  board(top, 136, 0, 17, 4, 'stone', 4.2, 8)
  // Comes after the chimney, whose lowest rows reach below the ridge at 20 and must be covered.
  roof(top, { cx: 96, ridge: 20, eave: 103, top: 84, bottom: 95, lift: 9, seed: 4 })
  ridgeCat(top, 50, 7)
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.6, 0.9), L - 2, 98, R - L + 4, 10, 4) }
}

export default job('cabin', () => spriteOutputs('tiles/building', { house: cabin() }))
