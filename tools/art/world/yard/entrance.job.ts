/** The stone lantern and the mailbox. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { Picture, stamp, tone } from '../../kit/picture'

function lantern(): Picture {
  // The parts are centred on x 14 and built from the base upward, y counting down from the top.
  // Keep that middle when changing a width.
  const p = new Picture(28, 56)
  board(p, 5, 47, 18, 7, 'stone', 3.2, 1)
  board(p, 7, 43, 14, 4, 'stone', 4, 2)
  board(p, 10, 34, 8, 9, 'stone', 3.6, 3)
  board(p, 6, 30, 16, 5, 'stone', 4, 4)
  board(p, 7, 18, 14, 12, 'stone', 3.4, 5)
  p.rect(10, 20, 8, 8, tone('straw', 4))
  p.rect(11, 22, 5, 5, tone('orange', 5))
  p.rect(12, 23, 3, 3, tone('orange', 6))
  // The bar must follow the three lit rectangles, since it divides the window they fill.
  for (let j = 20; j < 28; j++) p.put(14, j, tone('stone', 1))
  for (let y = 0; y < 9; y++)
    for (let x = 0; x < 28; x++) {
      // The roof widens from 6 pixels at the top to the full 28 in its last row, where the half
      // width is 3 + 10 + 1. That row is dark and forms the underside of the eaves.
      const half = 3 + y * 1.25 + (y > 6 ? 1 : 0)
      if (Math.abs(x + 0.5 - 14) < half)
        p.put(x, y + 10, tone('stone', y > 7 ? 1.4 : 4.8 - (x - 8) * 0.11 - (y > 5 ? 0.5 : 0)))
    }
  board(p, 12, 5, 4, 6, 'stone', 4.4, 6)
  for (let x = 5; x < 13; x++) p.put(x, 53 - ((hash(x, 1) * 3) | 0), tone('leaf', 3))
  return p.rim(0.58, 0.85)
}
/** A lacquered letter box; whoever made it for a cat gave it ears and a paw. */
function mailbox(): Picture {
  const p = new Picture(48, 56)
  board(p, 21, 36, 7, 18, 'wood', 3, 1)
  board(p, 14, 35, 21, 4, 'wood', 2.4, 2)
  // The ears are mirrored by d around the middle of the box, 23.5. Each row up is one pixel
  // narrower, from 8 to 2.
  for (const [x, d] of [
    [11, 1],
    [36, -1],
  ] as const)
    for (let k = 0; k < 7; k++)
      for (let q = 0; q < 8 - k; q++)
        p.put(x + d * (q + (k >> 2)), 7 - k, tone('wood', q === 0 ? 5.5 : 4.2 - (d < 0 ? 1 : 0)))
  boards(p, 9, 12, 30, 24, 'red', 3.1, 8, 3, false)
  for (let y = 0; y < 7; y++)
    for (let x = 6; x < 42; x++)
      if (x >= 9 - y * 0.5 && x < 39 + y * 0.5)
        p.put(x, 7 + y, tone('wood', y === 6 ? 1.2 : 5.2 - y * 0.3 - (x > 34 ? 0.7 : 0)))
  // Darkens the row right under the roof, as its shadow.
  for (let x = 9; x < 39; x++) p.mul(x, 14, 0.72)
  p.rect(14, 19, 20, 3, tone('dark', 0))
  p.rect(14, 22, 20, 1, tone('red', 5))
  // a letter looks out
  p.rect(18, 15, 12, 6, tone('rice', 5))
  p.rect(18, 15, 12, 1, tone('rice', 3))
  p.rect(23, 17, 2, 2, tone('red', 3))
  stamp(p, 20, 25, '.c.cc.c/cc.cc.cc/c......c/..cccc/.cccccc/.cccccc/..c..c', { c: tone('straw', 5) })
  for (let x = 14; x < 35; x++) {
    // Where n is 0 the loop does not run, so k / n never divides by zero.
    const n = noise(x, 1, 5, 4) > 0.35 ? 2 + hash(x, 3) * 6 : 0
    for (let k = 0; k < n; k++) p.put(x, 54 - k, tone('leaf', 1.5 + (k / n) * 3))
  }
  return p.rim(0.58, 0.85)
}

export default job('entrance', () =>
  spriteOutputs('tiles/building', { lantern: lantern(), mailbox: mailbox() }),
)
