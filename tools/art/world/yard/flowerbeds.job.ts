/*
 * Paints sixteen tiles of a flower bed, one for each mix of sides on which the bed goes on. The
 * mask decides which sides get a border, where the rows of flowers stand and how they vary. Each
 * tile is built from back to front: soil, rear hoops, side posts, flowers row by row, front hoops.
 * That order must stay, since later parts cover earlier ones.
 */
import { job } from '../../kit/job'
import { hash, lap } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'

const [UP, RIGHT, DOWN, LEFT] = [1, 2, 4, 8]
const W = 32
/** The tile begins here; flowers may reach above it, the front hoops below. */
const TOP = 6

/** Daisies, pinks, marigolds, bellflowers, poppies: a full bloom and a bud. */
const RAMPS: readonly RampName[] = ['rice', 'blossom', 'gold', 'blue', 'red']
const BLOOM = '.54./5**4/5**3/.43.'
const BUD = '54/43'
const plant = (p: Picture, x: number, y: number, kind: number, tall: number) => {
  const ramp = RAMPS[kind]!,
    up = ramp === 'rice' || ramp === 'blossom' ? 0 : -1
  for (const d of [-4, 4, -3, 3, -1, 1, 2, -2, 0]) {
    // Odd columns stand a pixel taller, so the tuft of leaves gets a jagged top.
    const h = 6.5 - Math.abs(d) * 0.7 + (d & 1)
    for (let k = 0; k < h; k++)
      p.put(x + d, y - k, tone('leaf', 1 + (k / h) * 3.4 - d * 0.15 + (d & 1 ? 0.4 : 0)))
  }
  for (let k = 0; k < tall; k++) p.put(x, y - k, tone('bamboo', 2.4))
  const key = {
    3: tone(ramp, 3 + up),
    4: tone(ramp, 4 + up),
    5: tone(ramp, 5 + up),
    '*': tone(ramp === 'gold' ? 'orange' : 'gold', 3),
  }
  stamp(p, x - 1, y - tall - 3, BLOOM, key)
  // The bud sits right of the stem for an odd height, left for an even one.
  stamp(p, x + (tall & 1 ? 2 : -3), y - tall + 2, BUD, key)
}
/** Low hoops of split bamboo. */
const hoops = (p: Picture, y: number, back: boolean) => {
  for (let x = 0; x < W; x++) {
    // Four hoops of 8 pixels fill the width, so they join across tiles. Each rises from 2 at its
    // ends to 5 in the middle.
    const u = ((x % 8) + 0.5) / 4 - 1,
      rise = Math.round(Math.sqrt(1 - u * u) * 5)
    p.put(x, y - rise, tone('bamboo', back ? 3 : 4.6))
    if (!back) p.put(x, y - rise + 1, tone('bamboo', 2.4))
  }
  for (let x = 0; x < W; x += 8)
    for (let k = 0; k < (back ? 3 : 5); k++) {
      p.put(x, y - k, tone('bamboo', back ? 2.6 : 4))
      p.put((x + 7) % W, y - k, tone('bamboo', 1.6))
    }
}
/** One tile of a bed; `m` names the sides where it goes on. */
const bed = (m: number) => {
  // Of the 40 rows the tile takes 6 to 37; the front hoops stand on 38 and their shadow fills 39.
  const p = new Picture(W, 40),
    low = TOP + 31
  for (let y = TOP; y <= low; y++)
    for (let x = 0; x < W; x++) {
      const edge = Math.min(
        m & UP ? 99 : y - TOP,
        m & DOWN ? 99 : low - y,
        m & LEFT ? 99 : x,
        m & RIGHT ? 99 : W - 1 - x,
      )
      p.put(x, y, tone('soil', 1.9 + (lap(x, y, 5, 681) - 0.5) * 2.2 - (edge < 2 ? 1 : 0)))
    }
  if (!(m & UP)) hoops(p, TOP + 3, true)
  for (const [side, x] of [
    [LEFT, 0],
    [RIGHT, W - 3],
  ] as const)
    if (!(m & side))
      for (let y = TOP - 2; y <= low; y++)
        for (let k = 0; k < 3; k++)
          p.put(x + k, y, tone('bamboo', [4.6, 3.6, 1.6][k]! + (y % 8 === 7 ? 1 : y % 8 === 0 ? -1 : 0)))
  // Rows lie 8 apart and run on downward: after 35 comes 43, which is row 11 of the tile below. A
  // closed upper side starts lower, to leave room for the hoops.
  for (const [r, y] of (m & UP ? [11, 19, 27, 35] : [17, 26, 34]).entries())
    for (let k = 0; k < (r & 1 ? 3 : 4); k++)
      plant(
        p,
        Math.round((r & 1 ? 8 : 4.4) + k * 7.8),
        y + Math.round((hash(k, r + m, 683) - 0.5) * 3),
        // each kind in drifts, not one by one
        Math.floor((hash(k >> 1, m, 684) + r * 0.2) * RAMPS.length) % RAMPS.length,
        5 + Math.floor(hash(r, k + m, 685) * 4),
      )
  if (!(m & DOWN)) {
    hoops(p, low + 1, false)
    for (let x = 0; x < W; x++) p.put(x, low + 2, tone('bamboo', 0))
  }
  return p
}

export default job('flowerbeds', () =>
  Object.fromEntries(
    Array.from({ length: 16 }, (_, m) => [`v206/flowerbed_${String(m).padStart(2, '0')}.webp`, bed(m)]),
  ),
)
