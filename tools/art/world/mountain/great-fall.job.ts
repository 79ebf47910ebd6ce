/**
 * The great fall: the mountain steps forward on both sides of it, and it comes down between in two leaps. All is painted
 * in one scene, which begins at 1840, 1100 on the map, and each piece is cut out of it.
 */
import { points } from '../../kit/icon'
import { job, spriteOutputs } from '../../kit/job'
import { clamp, hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { frames } from '../../kit/sheet'
import { rock } from '../nature/litter'
import { curtain, foam } from './falling-water'
import { along, lip, mossAt, mossStep, rockAt } from './rock-face'

/** Points from left to right, as in "94,28 106,20". */
type Outline = string

const SHADE = [0x22, 0x2c, 0x54] as const
/** Between these columns the water falls; the rock beside it is wet and dark. */
const water = {
  left: (y: number) => 147 + Math.sin(y / 15) * 2,
  right: (y: number) => 213 + Math.sin(y / 12) * 2,
}

/** Where spray keeps the rock wet, moss grows in place of turf. */
function cushion(p: Picture, x: number, y: number, long: number, seed: number) {
  const deep = (2 + noise(x, 1, 11, seed) * 7 + hash(x, 2, seed) * 2) * long
  for (let k = 0; k < deep; k++)
    p.put(x, y + k, tone('leaf', clamp(3.3 - (k / deep) * 2.4 + (hash(x, k, seed) > 0.75 ? 0.7 : 0), 0, 3.4)))
  p.mul(x, y + Math.ceil(deep), 0.72)
}

interface Block {
  own: number
  /** Its place in the scene. */
  cut: readonly [x: number, y: number, w: number, h: number]
  /** Its edge against what lies behind: flat where it broke off, and there something grows. */
  top: Outline
  foot: Outline
  turf?: number
  /** Fallen pieces at its foot: the column of each, and its size. */
  rubble?: readonly (readonly [x: number, size: number])[]
  /** Up to this column it stands in the pool. */
  pool?: number
}
function block({ own, cut: [x0, y0, w, h], top, foot, turf, rubble = [], pool = 0 }: Block): Picture {
  const p = new Picture(w, h),
    [rim, low] = [points(top), points(foot)],
    ends = rim.map(([x]) => x - x0),
    base = (x: number) => along(low, x),
    edge = (x: number) => along(rim, x + x0) - y0 + noise(x, own, 7, 650) * 3,
    left = (y: number) => ends[0]! + noise(y, own, 13, 651) * 5 + Math.max(0, h - 24 - y) * 0.05,
    right = (y: number) => ends.at(-1)! - noise(y, own, 12, 652) * 5 - Math.max(0, h - 24 - y) * 0.05
  for (let x = 0; x < w; x++) {
    const t = edge(x),
      b = base(x + x0) - y0 - noise(x, own, 9, 653) * 4
    for (let y = Math.round(t); y < b; y++) {
      if (x < left(y)) continue
      if (x >= right(y)) {
        if (y > t + 6 && y < b - 4 && x < right(y) + 4 + noise(y, own, 9, 654) * 6) p.put(x, y, SHADE, 110)
        continue
      }
      const v = (y - t) / (b - t),
        wet = Math.max(0, 1 - Math.max(water.left(y) - x - x0, x + x0 - water.right(y)) / 15)
      let s = rockAt(x + x0 - 180 + own * 13, y + y0 + own * 17, own) + 0.75 - v * 1.2 - wet * 1.5
      if (x - left(y) < 3) s += 0.9
      if (right(y) - x < 8) s -= right(y) - x < 3 ? 2 : 1.1
      if (y < t + 3) s += 0.8
      const moss = mossAt(x + x0, y + y0, 655 + own, 0.69 - wet * 0.14)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', clamp(moss ? mossStep(s) : s, 0, 5)))
    }
  }
  // what grows on a ledge thins out toward its ends
  const flat = (x: number) => Math.abs(edge(x + 2) - edge(x - 2)) < 3.8 && p.has(x, Math.round(edge(x)) + 2)
  for (let x = 0; x < w; x++) {
    let room = 0
    while (room < 8 && flat(x - room) && flat(x + room)) room++
    const long = Math.sqrt(room / 8)
    if (room < 2) continue
    if (turf) lip(p, x, x + 1, edge, 660 + own, turf * long)
    else cushion(p, x, Math.round(edge(x)), long, 660 + own)
  }
  for (const [x, size] of rubble)
    p.blit(
      rock(size, Math.round(size * 0.74), 670 + own * 7 + size, 0.4),
      x - x0,
      Math.round(base(x) - y0 - size * 0.6),
    )
  // the water licks at its foot
  for (let x = 0; x < pool - x0; x++) {
    let y = h - 2
    while (y > 0 && !p.has(x, y)) y--
    if (y && hash(x >> 1, own, 656) > 0.3) p.put(x, y + 1, tone('water', 4 + hash(x >> 2, own, 657) * 2))
  }
  return p
}

const rocks = (): Record<string, Picture> => ({
  // behind the water, between the faces to its left and right
  cliff_fall: block({
    own: 21,
    cut: [92, 0, 216, 122],
    top: '94,28 106,20 118,13 132,11 143,16 147,30 212,30 215,19 228,13 244,15 262,22 292,27',
    foot: '94,119 292,119',
    turf: 8,
  }),
  cliff_fall_a: block({
    own: 22,
    cut: [10, 56, 152, 104],
    top: '17,132 23,117 36,112 60,113 64,100 74,85 86,78 104,71 128,70 162,76',
    foot: '17,147 40,152 162,152',
    turf: 9,
    rubble: [
      [14, 17],
      [33, 11],
      [58, 13],
    ],
  }),
  cliff_fall_b: block({
    own: 23,
    cut: [198, 56, 152, 104],
    top: '198,98 222,93 236,95 241,80 254,72 276,74 290,80 294,100 306,109 328,113 340,130',
    foot: '198,152 310,152 340,146',
    turf: 9,
    rubble: [
      [286, 12],
      [306, 20],
      [329, 12],
    ],
  }),
  cliff_fall_c: block({
    own: 26,
    cut: [76, 110, 84, 104],
    top: '83,166 92,152 96,137 107,128 124,125 138,130 160,141',
    foot: '83,184 94,192 118,197 160,203',
    rubble: [
      [78, 18],
      [98, 15],
      [124, 10],
    ],
    pool: 160,
  }),
  cliff_fall_d: block({
    own: 25,
    cut: [200, 110, 110, 104],
    top: '200,140 222,133 242,136 248,150 270,156 290,160 300,174',
    foot: '200,204 236,200 268,192 300,184',
    rubble: [
      [222, 13],
      [258, 22],
      [286, 15],
    ],
    pool: 284,
  }),
})

/** The stream bends over the edge, strikes a shelf halfway down, and leaps on into the pool. */
function fall(cell: number): Picture {
  const w = 154,
    h = 226,
    [x0, y0] = [105, 16],
    p = new Picture(w, h),
    [upper, lower] = [new Picture(w, h), new Picture(w, h)],
    // both the edge and the shelf are worn down most where the water runs deepest
    worn = (x: number) => Math.sin(clamp((x + x0 - 146) / 68) * Math.PI),
    edge = (x: number) => 24 - y0 + worn(x) * 4 + noise(x, 2, 9, 605) * 2,
    shelf = (x: number) => 114 - y0 + worn(x) * 6 + noise(x, 3, 8, 606) * 5,
    left = (y: number) => water.left(y + y0) - x0,
    right = (y: number) => water.right(y + y0) - x0
  curtain(
    upper,
    cell,
    112,
    (y) => left(y) + y * 0.04,
    (y) => right(y) - y * 0.06,
  )
  curtain(
    lower,
    (cell + 2) % 4,
    204,
    (y) => left(y) + 4 - (y - 100) * 0.09,
    (y) => right(y) - 5 + (y - 100) * 0.1,
  )
  for (let x = 0; x < w; x++) {
    const [top, mid] = [Math.round(edge(x)), Math.round(shelf(x))]
    for (let y = top; y < 204; y++)
      if (y >= mid) {
        if (lower.has(x, y)) p.put(x, y, lower.get(x, y))
      } else if (upper.has(x, y))
        p.put(x, y, y < top + 5 ? tone('water', y < top + 2 ? 4 : 5) : upper.get(x, y))
    if (!upper.has(x, mid)) continue
    // it boils up on the shelf in round heads, and drops leap off
    const tall = 3 + noise(x + cell * 6, cell, 5, 611) * 6
    for (let k = 0; k < tall + 3; k++)
      p.put(x, Math.round(mid + 3 - tall + k), k < 2 ? tone('rice', 5) : tone('water', k < tall ? 6 : 5))
    if (hash(x >> 1, cell, 612) > 0.8) {
      const up = Math.round(shelf(x & ~1) - 8 - hash(x >> 1, cell, 616) * 7)
      for (const y of [up, up + 1]) p.put(x, y, tone('water', 6))
    }
  }
  foam(p, cell, 75, 196, 38)
  // spray hangs over the pool
  for (let k = 0; k < 26; k++) {
    const t = (hash(k, 1, 614) + cell / 4) % 1,
      x = 75 + (hash(k, 2, 614) * 2 - 1) * (44 + t * 10),
      y = 196 - t * 30 * (0.4 + hash(k, 3, 614)),
      r = 3 + t * 5
    for (let j = -r * 0.6; j <= r * 0.6; j++)
      for (let i = -r; i <= r; i++)
        if ((i / r) ** 2 + (j / r / 0.6) ** 2 <= 1)
          p.blend(Math.round(x + i), Math.round(y + j), tone('rice', 5), 0.16 * (1 - t))
  }
  return p
}

export default job('great fall', () =>
  spriteOutputs('v116/spr', { ...rocks(), set_waterfall: frames(4, fall) }),
)
