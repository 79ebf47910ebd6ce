/*
 * Draws each vegetable in a cell of its own. A shared tuft of leaves comes first, and some kinds
 * then get a disc over the roots as head or bulb, so that order has to stay.
 */
import { disc } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import type { RampName } from '../../kit/palette'
import { pic, tone } from '../../kit/picture'

const UP = -Math.PI / 2
/** Cells of 24, in the order of their sheet: the fourth and the fifth are worth stealing. */
export const VEGETABLES = ['cabbage', 'leek', 'bean', 'baiyu', 'zijie', 'sprout'] as const
export const vegetable = (kind: (typeof VEGETABLES)[number]) =>
  pic(24, 24, (p) => {
    const tuft = (ramp: RampName, n: number, len: number, half: number, s: number, y = 19, spread = 2.1) => {
      for (const back of [1, 0])
        for (let k = 0; k < n; k++) {
          // `u` runs from -0.5 to 0.5 across the tuft and sets root, angle and shade. A single
          // leaf gets 0, which avoids dividing by zero. The back row is drawn first, longer,
          // darker and wider spread, so that it shows behind the front one.
          const u = n === 1 ? 0 : k / (n - 1) - 0.5
          leaf(p, {
            ...{ x: 12 + u * 3, y: y - back, len: len * (back ? 1.25 : 0.9), half, ramp, droop: 0.3 },
            angle: UP + u * spread * (back ? 1 : 0.7),
            s: s + (back ? -0.6 : 0.7) - u,
            rib: half > 2,
          })
        }
    }
    if (kind === 'cabbage') {
      tuft('sprout', 5, 11, 3.6, 1.8)
      disc(p, 12, 15, 4.6, 4, 'sprout', (u, v) =>
        u + v < -0.4 ? 4.6 : u + v > 0.6 ? 2.2 : Math.abs(u - 0.2) < 0.14 ? 4.4 : 3.3,
      )
    }
    if (kind === 'leek') tuft('osm', 6, 15, 1.1, 3)
    if (kind === 'bean') tuft('tea', 4, 11, 2.3, 2.8)
    if (kind === 'sprout') tuft('leaf', 5, 8, 1.8, 3.2)
    if (kind === 'baiyu') {
      tuft('leaf', 5, 14, 2.2, 3, 14)
      disc(p, 12, 17, 5.4, 4.4, 'cream', (u, v) => (u + v < -0.4 ? 5 : u + v > 0.7 ? 2.4 : 4))
      for (const x of [9, 10, 13]) p.put(x, 13, tone('sprout', 4))
    }
    if (kind === 'zijie') {
      tuft('plum', 7, 13, 3, 2.4)
      disc(p, 12, 17, 3.4, 2.4, 'plum', (u) => 4 - u)
    }
  })
