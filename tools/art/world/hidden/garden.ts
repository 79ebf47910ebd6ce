/** The walled garden: its ground, what hides the cat, and what makes a noise when it falls. */
import { letters, LOOT, ROWS, VEG } from '../../../../src/data/outskirts/places/garden'
import { paintGround } from '../../kit/ground/ground'
import { board, boards, disc, roof, thatch } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import { grounded, pool } from '../../kit/light'
import { hash, noise } from '../../kit/noise'
import { Picture, pic, tone } from '../../kit/picture'
import { frames } from '../../kit/sheet'
import type { Layers } from '../../kit/sprite'
import { basket, logEnd, pole } from '../../kit/vessels'
import { scarecrow } from '../yard/pieces.job'
import { VEGETABLES, vegetable } from './vegetables'

/**
 * With y growing downward, minus a quarter turn points up. T is the number of pixels per unit of
 * ROWS and VEG.
 */
const UP = -Math.PI / 2,
  T = 32

/** Each row of plants stands on its own raised ridge, or the beds would be brown holes. */
function ridges(p: Picture) {
  for (const [x0, y0, x1, y1] of ROWS)
    for (let y = y0 + 0.6; y < y1; y += 2)
      for (let x = (x0 - 0.3) * T; x < (x1 + 0.3) * T; x++) {
        // A ridge overhangs its row by 0.3 of a unit and tapers over its last 12 pixels: 6 pixels
        // from an end, end is 0.5, so k from -6 to 6 is painted.
        const end = Math.min(x - (x0 - 0.3) * T, (x1 + 0.3) * T - x, 12) / 12,
          bend = Math.round((noise(x, y * 40, 16, 8) - 0.5) * 4)
        for (let k = -13; k < 13; k++) {
          if (Math.abs(k) > 13 * end) continue
          // From the top down: faint light to k = -11, brightest to -3, fading to 3, bare soil at
          // 4 and 5, then dark from 6 and darkest from 10.
          const lit = k < -10 ? 0.1 : k < -2 ? 0.2 : k < 4 ? 0.07 : 0,
            dark = k > 9 ? 0.42 : k > 5 ? 0.2 : 0,
            Y = Math.round(y * T) - 3 + k + bend
          if (lit) p.blend(x, Y, [214, 158, 104], lit)
          if (dark) p.blend(x, Y, [30, 16, 34], dark)
        }
      }
}
/**
 * Soil first, ridges over it, then shadows and plants; in another order the ridge shading would
 * tint the leaves.
 */
export function ground(): Picture {
  const p = paintGround([...letters])
  ridges(p)
  // These steps must match those in ridges, or the plants would stand beside their ridges.
  for (const [x0, y0, x1, y1] of ROWS)
    for (let y = y0 + 0.6; y < y1; y += 2)
      for (let x = x0 + 0.5; x < x1; x++) {
        const [px, py] = [Math.round(x * T), Math.round(y * T)]
        // The shadow comes before the test below, so a place kept free for a VEG entry still has
        // one.
        pool(p, px + 2, py - 3, 8, 3, 0.3)
        // A place within 0.8 of a VEG entry on both axes gets no plant in the map; one a whole
        // unit away from it is not affected.
        if (VEG.some(([a, b]) => Math.abs(a - x) < 0.8 && Math.abs(b - y) < 0.8)) continue
        // At x 2.5, y 3.6 the sum is 32.7, so 32 % 4 = 0; the next plants give 3, 2 and 1, thus
        // kinds 0, 5, 2, 1. A negative sum could give a negative index, so coordinates must not
        // fall below zero.
        const kind = VEGETABLES[[0, 1, 2, 5][Math.floor(3 * x + 7 * y) % 4]!]!
        p.blit(vegetable(kind), px - 12, py - 22)
      }
  return p
}

/** Grass taller than a cat. The back half is drawn behind whoever crouches in it, the front half over them. */
const tallGrass = (half: 'back' | 'front', seed = 3) =>
  pic(
    92,
    58,
    (p) => {
      // Both halves share canvas, seed and formula, so they fit together when laid over each
      // other. Later rows stand 3 pixels lower and cover the earlier ones.
      for (const row of half === 'back' ? [0, 1] : [2, 3])
        for (let k = 0; k < 21; k++) {
          // One blade per slot of 1/21, shifted by the hash to avoid even spacing. Front blades
          // are shortened, most of all in the middle: with a hash of 0.5 the length at u = 0 is 46
          // behind but 46 * 0.42 = 19.3 in front, which leaves a dip.
          const u = (k + hash(k, row, seed)) / 21 - 0.5,
            edge = 1 - (u * 2) ** 2,
            low = row > 1 ? (Math.abs(u) < 0.26 ? 0.42 : 0.62) : 1
          leaf(p, {
            ...{ x: 46 + u * 70, y: 45 + row * 3 - Math.abs(u) * 3, half: 1.7, droop: 0.24 },
            len: (20 + edge * 22 + hash(k, row, seed + 1) * 8) * low,
            angle: UP + u * 0.9 + (hash(k, row, seed + 2) - 0.5) * 0.5,
            ramp: hash(k, row, seed + 3) > 0.86 ? 'straw' : 'tea',
            s: 1.7 + row * 0.62 + hash(k, row, seed + 4) * 0.8 - u,
          })
        }
      if (half === 'back')
        for (let k = 0; k < 6; k++) {
          // seed heads nod over the top
          const x = 18 + k * 11 + hash(k, 1, seed) * 5,
            y = 5 + Math.abs(k - 2.5) * 3 + hash(k, 2, seed) * 4
          for (let j = 0; j < 9; j++)
            p.put(Math.round(x + j * 0.3), Math.round(y + j), tone('straw', 4.4 - (j & 1) * 1.2))
          for (let j = 1; j < 7; j += 2)
            p.put(Math.round(x + j * 0.3) + 1, Math.round(y + j), tone('straw', 2.6))
        }
    },
    0.62,
    0.88,
  )

/** Two posts and a roof of leaves, with golden melons hanging from it. */
function trellis(): Layers {
  // Both layers use the same canvas, so positions agree when top is laid over body.
  const w = 108,
    h = 92
  const body = pic(w, h, (p) => {
    for (const x of [12, 92]) pole(p, x, 20, x, 88, 4, 'bamboo', 3.4)
    pole(p, 8, 30, 99, 30, 2, 'bamboo', 2.6)
  })
  const top = pic(
    w,
    h,
    (p) => {
      for (let y = 6; y < 30; y += 8) pole(p, 3, y, 104, y, 2, 'bamboo', 3.4)
      // Later leaves are lighter, s rising from 1.6 to nearly 4, and cover the dark ones, which
      // gives depth. One leaf in nine hangs 8 pixels lower and breaks the straight edge.
      for (let k = 0; k < 120; k++) {
        const x = 4 + hash(k, 1, 5) * 100,
          y = 6 + hash(k, 2, 5) * 26 + (k % 9 ? 0 : 8)
        leaf(p, {
          x,
          y,
          len: 8 + hash(k, 3, 5) * 5,
          angle: hash(k, 4, 5) * 6.28,
          half: 3.4,
          ramp: 'leaf',
          s: 1.6 + (k / 120) * 2.4,
          rib: k > 80,
        })
      }
      for (const [x, y] of [
        [22, 38],
        [50, 42],
        [80, 37],
      ] as const) {
        pole(p, x, y - 10, x, y - 5, 1, 'bamboo', 4)
        // The remainder of u draws the melon's stripes: u = 0.55 leaves 0.05 and turns dark, 0.3
        // stays golden.
        disc(p, x, y, 6, 6.6, 'gold', (u, v) => (Math.abs(u % 0.5) < 0.08 ? 1.6 : 3.8 - u * 0.8 - v * 0.8))
      }
    },
    0.6,
    0.88,
  )
  return { body: grounded(body, 54, 87, 44, 4, 0.3), top }
}
/** On its side, as it was painted upright. */
function felled(s: Picture): Picture {
  // A quarter turn clockwise: width and height swap, and (x, y) goes to (s.h - 1 - y, x), so the
  // top row becomes the right-hand column.
  const out = new Picture(s.h, s.w)
  for (let y = 0; y < s.h; y++)
    for (let x = 0; x < s.w; x++) if (s.has(x, y)) out.put(s.h - 1 - y, x, s.get(x, y))
  return out
}
const scare = (k: number) => {
  const straw = scarecrow(false),
    p = new Picture(68, 66)
  // Frame 0 stands, frame 1 lies; both use the same 68 by 66 cell.
  if (!k) return grounded(p.blit(straw, 10, 2), 36, 62, 12, 3)
  return grounded(p.blit(felled(straw), 2, 18), 34, 60, 28, 5)
}
const pannier = (k: number) =>
  grounded(
    pic(44, 34, (p) => {
      if (!k) return basket(p, 21, 12, 12, 12)
      for (let y = 10; y < 30; y++)
        for (let x = 12; x < 36; x++) {
          const u = (y - 20) / 10
          // The half-width shrinks from 0.92 at the mouth, x = 12, to about 0.78 at x = 35, so the
          // tipped basket narrows toward its bottom.
          if (Math.abs(u) < 0.92 - (x - 12) * 0.006)
            p.put(x, y, tone('straw', 3.2 - u * 1.4 + (((x >> 1) + (y >> 1)) & 1 ? 0.6 : -0.4)))
        }
      disc(p, 12, 20, 4.6, 9.6, 'straw', () => 4)
      disc(p, 12, 20, 3, 8, 'dark', () => 0)
      for (const [x, y] of [
        [5, 28],
        [2, 25],
        [8, 31],
      ] as const)
        disc(p, x, y, 2, 1.8, 'sprout', () => 4)
    }),
    24,
    29,
    15,
    4,
  )
const stash = () =>
  grounded(
    pic(40, 34, (p) => {
      basket(p, 19, 13, 15, 12, {
        ramp: 'wood',
        fill: (x, y) => {
          for (const [dx, ramp] of [
            [-7, 'cream'],
            [0, 'plum'],
            [6, 'cream'],
          ] as const)
            disc(p, x + dx, y - 2, 4.4, 3.6, ramp, (u, v) => (u + v < -0.3 ? 5 : 3.4))
          for (const dx of [-8, -5, 5, 8])
            leaf(p, { x: x + dx, y: y - 4, len: 7, angle: UP + dx * 0.1, half: 1.4, ramp: 'leaf', s: 3.4 })
        },
      })
    }),
    22,
    29,
    17,
    4,
  )
const kennel = () =>
  grounded(
    pic(76, 66, (p) => {
      boards(p, 10, 28, 54, 34, 'wood', 3, 9, 4)
      for (let y = 0; y < 26; y++)
        for (let x = -11; x < 12; x++)
          if (y > 10 - Math.sqrt(Math.max(0, 121 - x * x)) * 0.9) p.put(37 + x, 36 + y, [30, 20, 30])
      thatch(p, { cx: 37, ridge: 9, eave: 30, top: 18, bottom: 34, seed: 4 })
      board(p, 27, 30, 21, 7, 'wood', 4.6, 2)
      disc(p, 70, 60, 5, 2.6, 'glaze', (u) => 4 - u)
      disc(p, 70, 59.4, 3.4, 1.4, 'water', () => 3)
    }),
    40,
    62,
    34,
    4,
  )
/** An arbour where the Sus drink tea in summer. */
function arbour(): Layers {
  // One canvas size serves both layers, so the roof in top lines up with the posts in body.
  const w = 176,
    h = 156
  const body = pic(w, h, (p) => {
    board(p, 12, 140, 152, 12, 'stone', 3.2, 2)
    board(p, 16, 132, 144, 8, 'stone', 4, 3)
    for (const x of [20, 62, 108, 150]) board(p, x, 58, 7, 78, 'red', 2.6, x)
    for (const [x, wide] of [
      [27, 35],
      [115, 35],
    ] as const) {
      board(p, x, 104, wide, 4, 'wood', 3.6, x)
      for (let k = 3; k < wide; k += 6) board(p, x + k, 108, 2, 22, 'wood', 3, k)
    }
    disc(p, 88, 112, 17, 6, 'stone', (u, v) => 4.4 - u * 0.6 - v * 0.4)
    board(p, 84, 116, 9, 16, 'stone', 2.6, 4)
    disc(p, 84, 109, 4, 3, 'blue', (u) => 4 - u)
  })
  const top = pic(w, h, (p) => {
    roof(p, { cx: 88, ridge: 16, eave: 62, top: 52, bottom: 84, lift: 10, seed: 9 })
    for (const x of [30, 146]) disc(p, x, 70, 4, 5, 'red', (u) => 4 - u)
  })
  return { body: grounded(body, 92, 150, 80, 5, 0.3), top }
}
const wood = (k: number) =>
  grounded(
    pic(72, 50, (p) => {
      // Frame 1 is the tumbled pile with a box in it. Frame 0 stacks log ends in rows of 5, 4 and
      // 3: a row starts half a log's spacing farther right and 10 higher, so row 2 begins at x 24,
      // y 20 and rests in the gaps below.
      if (k) {
        boards(p, 22, 24, 30, 18, 'wood', 2.4, 6, 3, false)
        board(p, 20, 22, 34, 3, 'dark', 3, 1)
        p.rect(35, 32, 4, 3, tone('iron', 4))
        for (const [x0, y0, x1, y1] of [
          [2, 40, 18, 30],
          [54, 44, 70, 38],
          [8, 22, 20, 16],
          [50, 20, 66, 24],
          [24, 46, 44, 47],
        ] as const) {
          // Logs come after the box so that they lie over it. The sawn end sits 3 pixels down,
          // half the pole's thickness.
          pole(p, x0, y0, x1, y1, 6, 'bark', 3)
          logEnd(p, x0, y0 + 3, 3)
        }
      } else
        for (const [row, n] of [5, 4, 3].entries())
          for (let q = 0; q < n; q++) logEnd(p, 12 + row * 6 + q * 12, 40 - row * 10, 6.4)
    }),
    36,
    45,
    32,
    4,
  )
const stake = () =>
  grounded(
    pic(14, 30, (p) => {
      pole(p, 6, 3, 6, 27, 3, 'bamboo', 3.4)
      for (let k = 0; k < 6; k++)
        leaf(p, {
          x: 7,
          y: 24 - k * 4,
          len: 6,
          angle: k & 1 ? -0.4 : Math.PI + 0.4,
          half: 1.6,
          ramp: 'leaf',
          s: 2.6 + (k % 3) * 0.6,
        })
    }),
    8,
    27,
    5,
    2,
  )
/** What the cat carries across, seen from the side and from before. */
const mouthful = (sort: number) =>
  pic(22, 12, (p) => {
    // There are ramps for sorts 0 to 2; a higher one would be undefined, so LOOT.length + 1 must
    // not exceed 3.
    const ramp = (['cream', 'plum', 'gold'] as const)[sort]!
    if (sort === 2)
      return disc(p, 11, 6, 6.4, 4.8, 'gold', (u, v) => (Math.abs(u % 0.5) < 0.08 ? 1.6 : 4 - u - v))
    disc(p, 8, 6, 5.6, 3.2, ramp, (u, v) => (v < -0.2 ? 5 : v > 0.5 ? 2.6 : 4))
    p.rect(1, 6, 3, 1, tone(ramp, 3))
    for (const a of [-0.5, 0, 0.5])
      leaf(p, { x: 13, y: 6, len: 8, angle: a, half: 1.5, ramp: sort ? 'plum' : 'leaf', s: 3.6 })
  })

/**
 * The pictures are painted anew at each call. A count given to frames must match the cases that
 * its painter handles.
 */
export const garden = (): Record<string, Picture | Layers> => ({
  G31: frames(VEGETABLES.length, (k) => vegetable(VEGETABLES[k]!)),
  G32: trellis(),
  G34a: tallGrass('back'),
  G34b: tallGrass('front'),
  G35: frames(2, scare),
  G36: frames(2, pannier),
  G37: stash(),
  G38: kennel(),
  G39: arbour(),
  G42: frames(2, wood),
  G61: stake(),
  mouthful: frames(LOOT.length + 1, mouthful),
})
