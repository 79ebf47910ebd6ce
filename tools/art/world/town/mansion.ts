/** The great house of the town: its gate, its walls and what stands in its garden. */
import { lantern } from '../../kit/building-parts'
import { board, boards, bricks, disc, eaveShade, growth, plaster, plinth } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'
import { cap, signBoard } from './house'
/** Black doors between white walls, two lions, and a lintel that says who lives here. */
export function mansionGate(): Layers {
  // F is the ground line; most heights are counted up from it, but the main roof's ridge is a
  // fixed row. Walls and doors go into p, roofs and sign into top.
  const w = 224,
    h = 164,
    p = new Picture(w, h),
    top = new Picture(w, h),
    F = 157,
    cx = 112
  // The wings mirror each other about cx: 8 to 62 on the left gives 162 to 216 on the right, since
  // 224 - 62 = 162.
  for (const [a, b] of [
    [8, 62],
    [162, 216],
  ] as const) {
    plaster(p, a, F - 58, b - a, 54, a)
    for (let y = 0; y < 26; y++)
      for (let x = 0; x < 26; x++) {
        // Adding up the two distances gives a diamond. At (0, 12) d is 13, so the pixel belongs to
        // the rim; at (12, 12) d is 1 and the pixel falls on a groove. The + 60 keeps x - y
        // positive, because a negative remainder would pass the < 1 test and fill half the
        // diamond.
        const d = Math.abs(x - 12.5) + Math.abs(y - 12.5)
        if (d < 14)
          p.put(
            (a + b) / 2 - 13 + x,
            F - 49 + y,
            tone('stone', d > 11.5 ? 2.4 : (x + y) % 6 < 1 || (x - y + 60) % 6 < 1 ? 3 : 4.6),
          )
      }
  }
  bricks(p, 56, F - 82, 112, 78, 'stone', 3.5, 12, 5, 41)
  // The dark opening is wider than the two leaves, 68 px against 62, so a 3 px gap shows on either
  // side of them.
  p.rect(cx - 34, F - 64, 68, 60, tone('ink', 1))
  for (const s of [0, 1]) {
    boards(p, cx - 31 + s * 31, F - 60, 31, 55, 'ink', 1.4, 10, s)
    // Five rows of four studs on each leaf; the dark pixel under a stud is its shadow.
    for (let y = F - 54; y < F - 10; y += 9)
      for (let i = 5; i < 29; i += 7) {
        const x = cx - 31 + s * 31 + i
        p.rect(x, y, 2, 2, tone('gold', 4))
        p.put(x + 1, y + 2, tone('gold', 1))
      }
  }
  for (const x of [cx - 8, cx + 7]) {
    disc(p, x, F - 32, 4, 4, 'gold', (u, v) => (Math.hypot(u, v) < 0.45 ? 1 : 3.6 - u))
    p.rect(x - 1, F - 28, 2, 5, tone('red', 4))
  }
  for (const x of [cx - 40, cx + 34]) board(p, x, F - 82, 7, 78, 'red', 2.4, x)
  plinth(p, 5, F - 7, 214, 8)
  board(p, cx - 44, F - 6, 88, 5, 'stone', 4.8, 3)
  board(p, cx - 50, F - 1, 100, 6, 'stone', 4.2, 4)
  for (const s of [-1, 1]) lion(p, cx + s * 58, F + 2, s)
  // The small roofs reach in to x = 69 and the main roof starts at 38, so the main one is painted
  // last and wins wherever they meet.
  cap(top, { cx: 35, ridge: F - 74, eave: F - 54, half: 34, lift: 2, slope: 3, seed: 42, tall: 4 })
  cap(top, { cx: 189, ridge: F - 74, eave: F - 54, half: 34, lift: 2, slope: 3, seed: 43, tall: 4 })
  cap(top, { cx, ridge: 36, eave: F - 76, half: 74, lift: 13, slope: 18, seed: 44, tall: 8 })
  signBoard(top, cx, F - 82, '苏府')
  // The lanterns are hung after the rim pass, which therefore leaves them as they are.
  p.rim(0.6, 0.86)
  for (const x of [cx - 47, cx + 47]) lantern(p, x, F - 72)
  // The shade starts on the row of the main roof's eave, F - 76; the two numbers have to move
  // together.
  return { body: p, top: eaveShade(top, 58, F - 76, 108, 8, 4) }
}
/**
 * s is the side of the gate. It shifts head, eyes and mouth towards the door, while the light
 * stays on the left for both lions, as the paws show.
 */
function lion(p: Picture, cx: number, foot: number, s: number) {
  board(p, cx - 9, foot - 12, 18, 13, 'stone', 3.8, cx)
  disc(p, cx, foot - 18, 7, 8, 'stone', (u, v) => 4.3 - u * 0.9 - v * 0.6)
  disc(
    p,
    cx - s * 2,
    foot - 29,
    7.4,
    6.8,
    'stone',
    (u, v) => 4.9 - u - v * 0.9 - (hash(u * 9, v * 9, 3) > 0.7 ? 0.9 : 0),
  )
  for (const i of [-3, 2]) p.rect(cx - s * 3 + i, foot - 30, 2, 2, tone('ink', 0))
  p.rect(cx - s * 3 - 2, foot - 26, 5, 1, tone('ink', 1))
  p.rect(cx - 5, foot - 14, 3, 3, tone('stone', 5))
  p.rect(cx + 2, foot - 14, 3, 3, tone('stone', 4))
}
/**
 * Seventeen rows of roof tiles, w px wide. The pattern counts from the strip's own left end, so a
 * strip joins its neighbour only if w is a multiple of the 16 px ridge joint, as 64 is.
 */
const coping = (p: Picture, w: number, y0 = 0, x0 = 0) => {
  for (let x = 0; x < w; x++)
    for (let y = 0; y < 17; y++) {
      // f is the place across one 8 px tile: columns 0 and 1 get 3, 2 and 3 get 4.1, 4 and 5 get
      // 3.2, 6 gets 2.2, and column 7 is the groove at 0.9.
      const f = (x & 7) / 8
      let s = f < 0.13 ? 3 : f < 0.4 ? 4.1 : f < 0.65 ? 3.2 : f < 0.8 ? 2.2 : 0.9
      // Rows 0 to 4 are the ridge with its joints, row 11 is the line where tiles overlap, and
      // rows 15 and 16 are the lower lip.
      if (y < 5) s = y === 0 ? 5.2 : y === 1 ? 4.2 : y === 4 ? 0.6 : (x & 15) === 15 ? 1.6 : 3
      else if (y === 11) s -= 1
      else if (y > 14) s = f < 0.8 ? (y === 16 ? 1 : 4.6) : 0.2
      p.put(x0 + x, y0 + y, tone('tile', s))
    }
}
/** A stretch of garden wall, 64 px, that joins on both sides; `hole` is where bricks are missing and cats go through. */
export function gardenWall(hole = false): Layers {
  const p = new Picture(64, 56),
    top = new Picture(64, 56)
  // Plaster begins at row 10, though the coping reaches down to row 16, so no gap can open beneath
  // the tiles.
  for (let y = 10; y < 48; y++)
    for (let x = 0; x < 64; x++) {
      // The noise is mirrored about the middle: columns 0 and 63 both read m = 0, so two stretches
      // meet without a seam.
      const m = x < 32 ? x : 63 - x
      p.put(
        x,
        y,
        tone(
          'plaster',
          4.4 + (noise(m, y * 0.6, 10, 3) - 0.5) * 1.2 - (y > 42 ? 0.9 : 0) - (y < 21 ? 1.4 : 0),
        ),
      )
    }
  for (let y = 47; y < 56; y++)
    for (let x = 0; x < 64; x++)
      p.put(
        x,
        y,
        tone(
          'stone',
          (x + (y > 51 ? 8 : 0)) % 16 === 15 || y === 55 || y === 51 ? 1.2 : y === 47 || y === 52 ? 4 : 3.1,
        ),
      )
  if (!hole)
    for (let y = 0; y < 17; y++)
      for (let x = 0; x < 22; x++) {
        // The smallest of eight edge distances makes an oblong with cut corners. On the top row x
        // = 2 gives 2 / 1.4 - 2 = -0.57 and is left out, while x = 3 gives 0 and is frame.
        const e = Math.min(
          x,
          21 - x,
          y,
          16 - y,
          (x + y) / 1.4 - 2,
          (21 - x + y) / 1.4 - 2,
          (x + 16 - y) / 1.4 - 2,
          (37 - x - y) / 1.4 - 2,
        )
        if (e >= -0.2)
          p.put(
            21 + x,
            25 + y,
            e < 1
              ? tone('stone', y > 9 ? 4.4 : 2.2)
              : Math.abs(Math.hypot((x % 7) - 3, (y % 7) - 3) - 3) < 0.8
                ? tone('tile', 4.4)
                : tone('leaf', 0.6),
          )
      }
  else {
    for (let y = 26; y < 56; y++)
      for (let x = 12; x < 54; x++) {
        // q grows outward from the foot of the hole, and the noise frays its edge. Without noise,
        // (33, 42) gives 0.5 and is open, (33, 36) gives 0.75 and is bare brick; from 0.98 on the
        // plaster stays.
        const q = Math.hypot((x - 33) / 17, (y - 54) / 24) + (noise(x, y, 5, 9) - 0.5) * 0.35,
          row = y >> 2
        if (q < 0.62) p.put(x, y, y > 52 ? tone('leaf', 1.6) : tone('ink', q < 0.45 ? 0 : 0.8))
        else if (q < 0.98)
          p.put(
            x,
            y,
            tone(
              'stone',
              y % 4 === 3 || (x + (row & 1) * 5) % 10 === 9
                ? 1.4
                : 3 + hash((x + (row & 1) * 5) / 10, row, 4),
            ),
          )
      }
    growth(p, 14, 27, 55, 3, 0.8)
    growth(p, 43, 56, 55, 4, 0.8)
    for (const [x, y] of [
      [18, 53],
      [50, 52],
      [45, 54],
    ] as const) {
      p.rect(x, y, 6, 3, tone('stone', 3.6))
      p.rect(x, y, 6, 1, tone('stone', 5))
    }
  }
  coping(top, 64)
  return { body: p, top }
}
/** The wall where it runs away from us: only its tiled ridge shows. */
export function sideWall(): Picture {
  const p = new Picture(24, 112)
  for (let y = 0; y < 112; y++)
    for (let x = 3; x < 21; x++) {
      // The tiles repeat down the strip every 8 px, and 112 is a multiple of 8, so strips can be
      // stacked. The right slope lies in shade, 1.1 darker.
      const f = (y & 7) / 8
      let s = (f < 0.13 ? 4.6 : f < 0.5 ? 3.9 : f < 0.75 ? 3 : f < 0.88 ? 2 : 0.8) - (x < 12 ? 0 : 1.1)
      if (x > 9 && x < 14) s = x === 10 ? 5.2 : x === 13 ? 1.2 : 3.4
      p.put(x, y, tone('tile', x === 3 || x === 20 ? 1 : s))
    }
  return p
}
/** The small gate of the kitchen garden. */
export function cornerGate(open: boolean): Layers {
  const w = 96,
    h = 96,
    p = new Picture(w, h),
    top = new Picture(w, h),
    F = 91
  plaster(p, 2, F - 46, 92, 42, 5)
  plinth(p, 0, F - 7, 96, 9)
  if (open) {
    p.rect(34, F - 42, 28, 40, tone('ink', 0))
    for (let k = 0; k < 9; k++) growth(p, 36, 60, F - 3 - k, k, 0.5)
    // The open leaf is seen nearly edge on. The post painted later covers its columns 30 to 33, so
    // just 34 to 36 stay in sight.
    boards(p, 30, F - 42, 7, 40, 'wood', 3, 6, 1)
  } else {
    boards(p, 34, F - 42, 28, 40, 'wood', 2.9, 7, 1)
    for (const y of [F - 36, F - 12]) board(p, 34, y, 28, 3, 'wood', 4, y)
    p.rect(54, F - 24, 3, 4, tone('iron', 4))
  }
  for (const x of [29, 62]) board(p, x, F - 48, 5, 46, 'dark', 2.8, x)
  // Each coping ends at the outer side of a post; the little roof follows and covers the inner
  // ends.
  for (const x of [0, 68]) coping(top, 28, F - 52, x)
  cap(top, { cx: 48, ridge: 18, eave: F - 44, half: 34, lift: 7, slope: 9, seed: 51, tall: 5 })
  p.rim(0.6, 0.88)
  return { body: p, top }
}
/** An open pavilion by the water. */
export function pavilion(): Layers {
  const w = 128,
    h = 136,
    p = new Picture(w, h),
    top = new Picture(w, h),
    F = 129
  for (let y = F - 34; y < F - 6; y++)
    for (let x = 12; x < 116; x++)
      p.put(
        x,
        y,
        tone('paving', 4.2 - ((x - 12) % 17 === 0 || (y - F) % 9 === 0 ? 0.9 : 0) - (y < F - 24 ? 0.8 : 0)),
      )
  plinth(p, 9, F - 7, 110, 9)
  // The rear posts belong to the body and the front ones to top, so whatever is drawn between the
  // two layers stands inside the pavilion.
  for (const x of [20, 102]) board(p, x, 60, 5, F - 92, 'red', 2.2, x)
  board(p, 18, F - 44, 92, 4, 'red', 3.2, 2)
  for (let x = 24; x < 104; x += 6) p.rect(x, F - 40, 2, 7, tone('red', 2))
  for (const x of [13, 109]) board(top, x, 58, 6, F - 68, 'red', 3, x)
  board(top, 12, 60, 104, 6, 'glaze', 2.8, 3)
  // The rim pass runs while top holds just the front posts and the beam; the roof painted next is
  // not touched by it.
  top.rim(0.64, 0.9)
  cap(top, { cx: 64, ridge: 26, eave: 66, half: 63, lift: 14, slope: 40, ramp: 'glaze', seed: 61, tall: 4 })
  disc(top, 64, 19, 4.4, 5, 'gold', (u, v) => 3.8 - u - v)
  return { body: p.rim(0.6, 0.86), top }
}
