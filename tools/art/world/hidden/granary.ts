/** The granary: dark timber, golden heaps, and the light that falls between them. */
import { H, LAMPS, LOFT, MAT, PILES, W, WALL } from '../../../../src/data/outskirts/places/granary'
import { flames } from '../../kit/flames'
import { board, boards, disc } from '../../kit/joinery'
import { grounded } from '../../kit/light'
import { clamp, fbm, hash, noise, smooth } from '../../kit/noise'
import { fine, mix, type RGB } from '../../kit/palette'
import { Picture, pic, tone } from '../../kit/picture'
import { frames } from '../../kit/sheet'
import { basket, jar, pole, sack } from '../../kit/vessels'

/**
 * Both ramps run from dark to light in 14 steps, so an index must be held within 0 to 13.
 */
const FLOOR = fine('241a28 35272f 4b3938 644d44 7f6450 9c7f62', 14),
  GRAIN = fine('6b4526 8e5f2c b5822f d4a53f e8c35c f5dc88 fff2bd', 14),
  SUN: RGB = [255, 228, 158],
  SHADE: RGB = [22, 12, 36]

/** Wide worn boards; husks lie in the joints. */
function planks(p: Picture, [x0, y0, x1, y1]: readonly number[], dark = 0) {
  for (let y = y0!; y < y1!; y++)
    for (let x = x0!; x < x1!; x++) {
      // Board rows are 16 pixels high, planks 118 long, and shift staggers the joints from row to
      // row. With shift 50, x = 200 gives 250: plank 2, end 14. The grid hangs on the picture's
      // coordinates, not on the rectangle, so the loft's joints match the floor's.
      const row = Math.floor(y / 16),
        g = y % 16,
        shift = Math.floor(hash(row, 1, 3) * 120),
        plank = Math.floor((x + shift) / 118),
        end = (x + shift) % 118
      let s =
        6.4 +
        (hash(plank, row, 4) - 0.5) * 2 +
        (noise(x, y * 7, 30, 5 + row) - 0.5) * 2.2 +
        (fbm(x, y, 90, 6) - 0.5) * 2.4 -
        dark
      if (g === 0) s += 1
      if (g === 15 || end === 0) s -= 3.6
      // Nail heads near the start of a plank, two pixels wide.
      if (end > 3 && end < 6 && (g === 4 || g === 11)) s -= 2.4
      p.put(x, y, FLOOR[clamp(Math.floor(s), 0, 13)]!)
      if (hash(x >> 1, y, 8) > 0.9985) p.put(x, y, GRAIN[9]!)
    }
}
/** Loose grain round a heap: thick at its foot, single corns farther out. */
function spill(p: Picture, cx: number, cy: number, rx: number, ry: number, seed: number) {
  for (let y = Math.floor(cy - ry); y < cy + ry; y++)
    for (let x = Math.floor(cx - rx); x < cx + rx; x++) {
      const d = Math.hypot((x - cx) / rx, (y - cy) / ry) + (noise(x, y, 14, seed) - 0.5) * 0.3
      // Up to d = 0.45 the threshold is -0.02 and the boards are fully covered; toward d = 1 it
      // rises to 1.08, so the corns thin out to none.
      if (d < 1 && hash(x, y, seed) > smooth(d, 0.45, 1) * 1.1 - 0.02)
        p.put(x, y, GRAIN[clamp(Math.floor(6.5 - d * 3 + (hash(x, y, seed + 1) - 0.5) * 4), 0, 13)]!)
    }
}
/** Lamplight on the boards: amber and wide, its steps frayed so that no rings show. */
function glow(p: Picture, cx: number, cy: number) {
  for (let y = -150; y < 150; y++)
    for (let x = -230; x < 230; x++) {
      const near = clamp(1 - Math.hypot(x / 230, y / 150))
      // Seven steps, with the hash fraying their borders: near = 0.5 gives 3.5, so a hash under
      // 0.625 yields 3/7 and a higher one 4/7. At near = 0 the result is 0 and nothing is blended.
      const k = Math.floor(near * 7 + 0.8 * hash(x >> 1, y, 9)) / 7
      if (k) p.blend(cx + x, cy + y, [255, 158, 84], k * 0.36)
    }
}
/**
 * Order matters: spills and lamplight go onto the lower floor first, then the loft's planks cover
 * them, and its shade, the mat and the daylight come last.
 */
export function floor(): Picture {
  const p = new Picture(W * 32, H * 32)
  planks(p, [0, 0, p.w, p.h])
  // A spill is centred on the pile's box and reaches 0.9 of a unit past either side: a box from 4
  // to 8 gives centre 192 and radius 2.9 * 32 = 92.8.
  for (const [k, [, , , [x0, , x1, y1]]] of PILES.entries())
    spill(p, (x0 + x1) * 16, (y1 - 0.3) * 32, ((x1 - x0) / 2 + 0.9) * 32, 27, 20 + k)
  for (const [x, y] of LAMPS) glow(p, x * 32, y * 32)
  // Rounded because planks counts pixels from these values; fractions would give fractional
  // coordinates.
  const [l, t, r, b] = LOFT.map((v) => Math.round(v * 32)) as [number, number, number, number]
  planks(p, [l, t, r, b], 1.6)
  // below the loft lies its shade
  for (let x = l; x < r; x++)
    for (let y = b; y < b + 74; y++) p.blend(x, y, SHADE, y < b + 40 ? 0.5 : 0.5 - (y - b - 40) * 0.015)
  for (let x = 0; x < p.w; x++)
    for (let k = 0; k < 18; k++) p.blend(x, WALL * 32 + k, SHADE, k < 8 ? 0.5 : 0.24)
  // a straw mat where everybody wipes their feet
  for (let y = MAT[1] * 32; y < MAT[3] * 32; y++)
    for (let x = MAT[0] * 32; x < MAT[2] * 32; x++) {
      const edge = x < MAT[0] * 32 + 4 || x >= MAT[2] * 32 - 4,
        weave = ((x >> 1) + (y >> 2)) & 1
      p.put(x, y, tone(edge ? 'red' : 'straw', edge ? 1.8 : 2.5 + weave * 0.8 - (y % 16 < 1 ? 1 : 0)))
    }
  // daylight from the open door
  for (let y = -80; y < 0; y++)
    for (let x = -60 - y * 0.3; x < 60 + y * 0.3; x++) {
      // The patch reaches 36 pixels to either side at its far end and nearly 60 at the door. x may
      // start on a fraction, hence the rounding. Halfway, at y = -40, the strength is 0.3 * 0.5 **
      // 0.7, about 0.18.
      const X = Math.round(20 * 32 + x + y * 0.2)
      p.blend(X, p.h + y, SUN, 0.3 * (1 + y / 80) ** 0.7)
    }
  return p
}

/** A hill of loose grain: one soft cone with runnels, a crest in the light and a skirt of single corns. */
function heap(w: number, h: number, seed: number): Picture {
  const p = new Picture(w + 30, h + 18),
    cx = p.w / 2,
    top = (x: number) => {
      // u is 0 under the crest and 1 at the rim. For h = 66, the surface at u = 0.5 lies about
      // 25.5 below the crest. Past the rim 1e9 makes the column loop empty.
      const u = Math.abs(x - cx) / (w / 2)
      return u >= 1 ? 1e9 : h * (1 - (1 - u ** 1.5) ** 1.12) + (noise(x, 1, 9, seed) - 0.5) * 2.4 + 2
    }
  for (let x = 0; x < p.w; x++) {
    const t = top(x),
      u = (x - cx) / (w / 2),
      foot = h + 6 * Math.sqrt(Math.max(0, 1 - u * u))
    for (let y = Math.ceil(t); y < foot; y++) {
      // Near the rim one sample may be 1e9, so the slope is clamped before use. A fall to the
      // right is positive and darkens, one to the left lightens. The division makes the runnels
      // fan out downhill, and 200 keeps that coordinate positive for heaps up to 140 wide.
      const slope = (top(x + 5) - top(x - 5)) / 10,
        v = (y - t) / (foot - t + 1),
        run = noise((x - cx) / (0.35 + v * 0.65) + 200, y * 0.18, 5, seed + 1)
      let s =
        8.2 - clamp(slope, -1.4, 1.4) * 2.6 - v * 1.6 + (run - 0.5) * 2.4 + (hash(x, y, seed) - 0.5) * 1.5
      if (y - t < 2) s += 1.8
      if (y > foot - 2.4) s -= 3
      p.put(x, y, GRAIN[clamp(Math.floor(s), 0, 13)]!)
    }
  }
  return grounded(p, cx + 4, h + 3, w / 2 + 8, 9)
}
const sacks = (k: number) => grounded(sackful(k), 32, 45, 32, 6)
const sackful = (k: number) =>
  pic(64, 52, (p) => {
    // The back sack is painted first, as the two in front overlap it; the other frames keep the
    // same order.
    if (k === 0) {
      sack(p, 44, 5, 24, 27, 'cream', undefined, 3)
      sack(p, 16, 15, 28, 29, 'cream', 'straw', 1)
      sack(p, 46, 17, 28, 28, 'straw', undefined, 2)
    } else if (k === 1) {
      sack(p, 18, 4, 25, 28, 'straw', undefined, 5)
      sack(p, 15, 18, 28, 27, 'cream', undefined, 6)
      sack(p, 47, 15, 29, 30, 'cream', undefined, 4)
    } else {
      sack(p, 33, 3, 26, 27, 'cream', undefined, 7)
      sack(p, 17, 17, 29, 28, 'straw', undefined, 8)
      sack(p, 47, 18, 28, 27, 'cream', 'gold', 9)
    }
  })
/** A woven bin as tall as a man, full to the brim. */
const bin = () =>
  pic(66, 78, (p) => {
    for (let x = 2; x < 64; x++) {
      const u = (x - 32.5) / 31,
        dip = Math.sqrt(Math.max(0, 1 - u * u)) * 11
      for (let y = 0; y < 50; y++) {
        // asin narrows the weave toward the sides, as on a cylinder, and the 40 keeps the sum
        // positive. Hoops start at y 0, 17 and 34.
        const weave = (Math.floor(Math.asin(clamp(u, -1, 1)) * 14 + 40) + Math.floor(y / 3)) & 1,
          hoop = y % 17 < 3
        p.put(
          x,
          Math.round(13 + dip + y),
          tone(hoop ? 'bamboo' : 'straw', (hoop ? 2.6 : 2.2) + weave * 0.7 - u * 1.4),
        )
      }
    }
    disc(p, 32.5, 14, 31, 11, 'straw', (u, v) => 3.8 - u * 0.8 - v * 0.4)
    disc(p, 32.5, 13, 28, 9, 'gold', (u, v) => 2.4 - u * 1 - v * 0.3 + hash(u * 90, v * 60, 3) * 1.2)
    disc(p, 30, 10, 19, 6, 'gold', (u, v) => 3.1 - u - v * 0.5 + hash(u * 70, v * 50, 4) * 1.1)
  })
const pillar = () =>
  pic(30, 170, (p) => {
    board(p, 6, 0, 18, 164, 'wood', 2.7, 7)
    board(p, 3, 159, 24, 10, 'stone', 2.8, 3)
  })
const lamp = (k: number) =>
  pic(20, 76, (p) => {
    pole(p, 1, 14, 12, 14, 2, 'iron', 2)
    for (let y = 15; y < 21; y++) p.put(12, y, tone('iron', 3))
    disc(p, 12, 26, 6, 3.6, 'red', (u, v) => 3.4 - u - v)
    flames(p, 9, 23, 6, 9, k * 2)
  })
/** It ends in splintered rails: whoever wants up must leap. */
const ladder = () =>
  pic(44, 132, (p) => {
    for (const [x, low] of [
      [8, 102],
      [31, 94],
    ] as const) {
      board(p, x, 0, 5, low, 'wood', 3.6, x)
      // Splinters: the widths go 3, 3, 2, 2, 1, 1, 0, and odd rows are pushed 2 pixels right for a
      // jagged break.
      for (let k = 0; k < 7; k++) p.rect(x + (k & 1) * 2, low + k, 3 - (k >> 1), 1, tone('wood', 4.6))
    }
    for (let y = 8; y < 92; y += 15) board(p, 6, y, 32, 4, 'wood', 4.4, y)
    // two rungs lie on the floor
    pole(p, 4, 124, 24, 128, 3, 'wood', 4)
    pole(p, 20, 121, 39, 118, 3, 'wood', 3.4)
  })
const rail = () =>
  pic(64, 72, (p) => {
    // Posts are 32 apart and nails 16, both dividing the width of 64, so pieces set side by side
    // carry the pattern on.
    for (const x of [2, 34]) board(p, x, 8, 5, 30, 'wood', 3.2, x)
    board(p, 0, 11, 64, 5, 'wood', 4, 1)
    board(p, 0, 24, 64, 4, 'wood', 3.2, 2)
    board(p, 0, 35, 64, 11, 'wood', 3.5, 3)
    for (let x = 5; x < 64; x += 16) p.rect(x, 39, 2, 2, tone('iron', 3))
    // The shade fades downward from 235 to 60, with streaks 40 weaker; at its lowest it is 20,
    // still above zero.
    for (let y = 46; y < 72; y++)
      for (let x = 0; x < 64; x++) p.put(x, y, SHADE, Math.round(235 - (y - 46) * 7 - (x % 16 < 2 ? 40 : 0)))
  })
const treasure = () =>
  pic(92, 58, (p) => {
    board(p, 18, 12, 50, 12, 'wood', 3.9, 5)
    boards(p, 18, 24, 50, 30, 'wood', 3, 10, 2, false)
    for (const x of [22, 60]) board(p, x, 12, 4, 42, 'iron', 2.6, x)
    p.rect(39, 22, 8, 8, tone('gold', 3))
    p.rect(40, 23, 6, 2, tone('gold', 5))
    p.rect(42, 25, 2, 3, tone('dark', 0))
    // its wood has seen better days
    for (const [x, y] of [
      [30, 40],
      [50, 47],
      [34, 17],
    ] as const)
      p.rect(x, y, 5, 1, tone('wood', 0))
    jar(p, 78, 32, 9, 20, 'glaze', 3)
    disc(p, 78, 33, 4, 1.8, 'gold', () => 4)
    basket(p, 9, 46, 9, 5, { ramp: 'straw', fill: (x, y) => disc(p, x, y, 6, 2.2, 'blue', (u) => 3 - u) })
  })
const hole = (k: number) =>
  pic(32, 22, (p) => {
    if (k === 2) {
      disc(p, 16, 12, 11, 7, 'wood', (u, v) => 4 - u - v)
      disc(p, 16, 12.5, 9, 5.4, 'dark', () => 0)
    } else
      for (let y = 0; y < 20; y++)
        for (let x = 0; x < 32; x++) {
          // q grows from 0 at the bottom centre: below 0.72 is dark, from there to 1 frayed wood.
          // In the middle column, with noise at 0.5, the dark begins at y = 8.
          const q = ((x - 16) / 9) ** 2 + ((y - 20) / 15) ** 2 + (noise(x, y, 4, 3 + k) - 0.5) * 0.3
          if (q < 0.72) p.put(x, y, [18, 10, 22])
          else if (q < 1) p.put(x, y, tone('wood', 4.4 - q * 2 + (hash(x, y) > 0.6 ? 1 : 0)))
        }
    for (let n = 0; n < 7; n++) p.put(Math.round(4 + hash(n, k) * 24), 18 + (n % 3), GRAIN[8 + (n % 4)]!)
  })
const cage = () =>
  pic(34, 30, (p) => {
    board(p, 3, 24, 28, 5, 'wood', 3.4, 1)
    for (let x = 4; x < 31; x += 4) pole(p, x, 8, x, 24, 1, 'bamboo', 4)
    board(p, 2, 5, 30, 4, 'wood', 4.2, 2)
    pole(p, 14, 1, 20, 1, 2, 'iron', 3)
    pole(p, 13, 2, 13, 5, 1, 'iron', 3)
    pole(p, 21, 2, 21, 5, 1, 'iron', 3)
    disc(p, 17, 22, 4, 1.6, 'gold', () => 4)
  })
/**
 * Not the leaf from kit/leaves that garden.ts uses: this one is made of boards with iron bands.
 */
const leaf = () =>
  pic(40, 78, (p) => {
    boards(p, 12, 4, 20, 72, 'wood', 3.3, 7, 4)
    for (const y of [14, 58]) board(p, 12, y, 20, 5, 'iron', 2.4, y)
    board(p, 32, 0, 6, 78, 'wood', 2.6, 9)
    disc(p, 15, 40, 2.4, 2.4, 'gold', (u) => 4 - u)
  })
/** Planks between posts; the third has an opening under its lintel. */
const wall = (k: number) =>
  pic(
    64,
    96,
    (p) => {
      for (let x = 0; x < 64; x++)
        for (let y = 0; y < 96; y++) {
          // Boards are 13 wide with a lit left edge and a dark right one. The k & 1 gives frames 0
          // and 2 the same board tints.
          const g = x % 13,
            s =
              2.6 +
              (hash(Math.floor(x / 13), 2 + (k & 1), 21) - 0.5) +
              (noise(x * 6, y, 20, 22 + k) - 0.5) * 1.6 +
              (g === 0 ? 0.8 : g === 12 ? -1.8 : 0)
          p.put(x, y, tone('dark', clamp(s, 0, 5)))
        }
      if (k === 2) {
        for (let j = 0; j < 30; j++)
          for (let i = 0; i < 46; i++)
            p.put(9 + i, 26 + j, i % 9 < 2 ? [92, 62, 50] : mix([255, 250, 214], [255, 216, 130], j / 34))
        board(p, 5, 22, 54, 4, 'wood', 3.6, 1)
        board(p, 5, 56, 54, 4, 'wood', 4.4, 2)
      }
      if (k === 0) board(p, 27, 0, 10, 96, 'wood', 2.2, 3)
      // The beams come last, so they cross the post of frame 0.
      board(p, 0, 74, 64, 6, 'wood', 2.4, 5)
      board(p, 0, 0, 64, 7, 'wood', 2.8, 6)
    },
    1,
    1,
  )
/** A wall that runs away from us shows its upper beam. */
const side = () =>
  pic(
    24,
    96,
    (p) => {
      board(p, 0, 0, 24, 96, 'dark', 2.4, 2)
      for (let y = 0; y < 96; y += 32) board(p, 2, y + 2, 20, 28, 'wood', 2.3, y)
    },
    1,
    1,
  )
/** Strongest where it enters, soft at its sides and gone where it lands. */
function beam(): Picture {
  const p = new Picture(176, 236),
    lean = 64
  for (let y = 0; y < p.h; y++) {
    // The middle moves from x = 24 to nearly 88 while the half-width grows from 22 to nearly 40,
    // which stays inside the canvas width of 176.
    const v = y / p.h,
      half = 22 * (1 + v * 0.8),
      mid = 88 - lean + lean * v
    for (let x = Math.floor(mid - half); x < mid + half; x++) {
      // Beyond u = 0.86 the light drops to 0.45, and from v = 0.3 it falls toward 0.14. Streaks
      // widen by the same factor as the beam. At the top centre, with noise 0.5, alpha is 0.34 *
      // 0.97 * 255 = 84.
      const u = Math.abs(x + 0.5 - mid) / half,
        streak = 0.72 + noise((x - mid) / (1 + v * 0.8) + 60, 0, 7, 40) * 0.5,
        a = 0.34 * (u > 0.86 ? 0.45 : 1) * streak * (1 - smooth(v, 0.3, 1) * 0.86)
      p.put(x, y, SUN, Math.round(a * 255))
    }
  }
  for (let k = 0; k < 60; k++) {
    const y = Math.floor(hash(k, 2, 12) * 200),
      x = Math.round(88 - lean + (lean * y) / p.h + (hash(k, 1, 12) - 0.5) * 40)
    p.put(x, y, [255, 250, 216], 130 + Math.floor(hash(k, 3) * 120))
  }
  return p
}
const bars = () => {
  const p = new Picture(104, 48)
  // Five strips of light 12 wide with gaps of 3, slanting 16 pixels over their height, so the
  // farthest x is 96 of 104.
  for (let j = 0; j < 42; j++)
    for (let i = 0; i < 78; i++)
      if (i % 15 > 2)
        p.put(
          6 + i + Math.round(j * 0.4),
          3 + j,
          [255, 214, 130],
          Math.round((j < 2 || j > 39 ? 70 : 126) * (i < 2 || i > 75 ? 0.5 : 1)),
        )
  return p
}

/**
 * heap and sacks bring their own shadow; others that need one get it here. The job spreads the
 * rats after these keys, so a shared key would replace the picture here.
 */
export const granary = () => ({
  G10a: heap(136, 66, 3),
  G10b: heap(96, 44, 5),
  G10c: heap(56, 26, 8),
  G11: frames(3, sacks),
  G12: grounded(bin(), 35, 68, 31, 9),
  G13: grounded(pillar(), 17, 167, 13, 4),
  G14: ladder(),
  G15: rail(),
  G16: grounded(treasure(), 48, 53, 44, 5),
  G17: frames(3, hole),
  G18: grounded(cage(), 18, 27, 16, 4),
  G19: frames(3, lamp),
  G20: leaf(),
  G21: beam(),
  G21_floor: bars(),
  G22a: frames(3, wall),
  G22b: side(),
})
