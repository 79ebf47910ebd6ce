/*
 * Paints boats, the deck of a landing stage and the piles under its front edge. A boat is built on
 * one outline, which gives half the hull's width at each row; planks, benches and the water along
 * the sides all follow it. Roof or load is added by kind, and `rocking` joins four ripples of one
 * boat into a sheet.
 */
import { board, disc } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import { basket, heap, pole, sack } from '../../kit/vessels'

/** A boat seen from above, bow up. The planks follow the hull; a woven roof or a load lies amidships. */
export function boat(kind: 'ferry' | 'roofed' | 'cargo', ripple = 0): Picture {
  const w = 64,
    h = 144,
    p = new Picture(w, h)
  // Half the width at row `y`, 0 outside rows 7 to 135 and 21 px at the widest. The bow tapers
  // slowly and the stern is blunt: at row 7 it is about 2 px, at row 135 still about 6.
  const half = (y: number) => {
    const u = (y - 6) / 130
    return u <= 0 || u >= 1 ? 0 : 21 * Math.min(1, (u / 0.3) ** 0.62, ((1 - u) / 0.13) ** 0.42 * 0.98)
  }
  for (let y = 6; y < 136; y++) {
    const a = half(y)
    for (let x = Math.ceil(-a); x < a; x++) {
      // Distance inward from the side; the half pixel makes both sides mirror each other around x
      // 32.
      const e = a - Math.abs(x + 0.5),
        left = x < 0
      let s: number
      if (e < 3)
        s = left ? 5 : 3.2 // gunwale
      else if (e < 6)
        s = left ? 1.2 : 2.4 // the inside of the hull
      else
        s =
          3.2 +
          (noise(x * 3, y * 0.3, 9, 2) - 0.5) * 1.3 -
          ((x + 60) % 7 === 0 ? 1.1 : 0) -
          (left && e < 10 ? 0.8 : 0)
      p.put(32 + x, y, tone(kind === 'roofed' ? 'dark' : 'wood', s))
    }
  }
  for (const y of kind === 'ferry' ? [34, 62, 104] : [30, 112]) {
    // Two pixels short of the hull on each side, so that the benches end within the gunwale.
    const a = Math.floor(half(y)) - 2
    board(p, 32 - a, y, a * 2, 6, kind === 'roofed' ? 'dark' : 'wood', 4.8, y)
    for (let i = -a; i < a; i++) p.mul(32 + i, y + 6, 0.66)
  }
  if (kind === 'roofed')
    for (let y = 40; y < 104; y++)
      for (let x = -22; x < 22; x++) {
        const u = (x + 0.5) / 22,
          hoop = (y - 40) % 16
        // Bends each row of the roof into an arch: the middle moves up 2 px and the edges down 2
        // px.
        p.put(
          32 + x,
          y - Math.round(Math.sqrt(1 - u * u) * 5) + 3,
          tone(
            'straw',
            hoop < 2
              ? 1
              : 2.9 -
                  u * 1.5 +
                  ((x + (y >> 1)) & 3 ? 0 : -0.7) +
                  (u < -0.3 && u > -0.6 ? 0.8 : 0) -
                  (y > 101 ? 1.2 : 0),
          ),
        )
      }
  // Painted in list order, so later pieces overlap earlier ones; indexes 2 and 5 are baskets, the
  // rest sacks.
  if (kind === 'cargo')
    for (const [i, [x, y]] of (
      [
        [23, 40],
        [40, 42],
        [24, 62],
        [41, 64],
        [32, 50],
        [24, 84],
        [40, 84],
      ] as const
    ).entries())
      if (i % 3 === 2)
        basket(p, x, y + 4, 8, 7, { fill: (cx, cy, r) => heap(p, cx, cy, r, 3, 'sprout', 2.4, i) })
      else sack(p, x, y, 16, 18, i & 1 ? 'cream' : 'straw', undefined, i)
  if (kind === 'ferry') {
    pole(p, 51, 22, 46, 118, 2, 'bamboo', 3.8)
    disc(p, 32, 118, 6, 4, 'straw', (u, v) => (Math.hypot(u, v) > 0.5 ? 3.8 - u : 1))
  }
  // Comes before the water, which would otherwise count as part of the boat's outline.
  p.rim(0.56, 0.8)
  // water that folds along the hull
  for (let y = 14; y < 138; y++)
    for (const s of [-1, 1]) {
      // The line steps 1 px in and out every 10 rows. A ripple shifts that by 5 rows, so four
      // frames make the full 20 and the stepping closes its loop.
      const x = 32 + s * (half(y) + 2 + ((y + ripple * 5) % 20 < 10 ? 1 : 0))
      // Past the stern `half` is 0, and no water is drawn there.
      if (half(y) && noise(y + ripple * 7, s, 7, 4) > 0.5)
        p.put(Math.round(x - (s < 0 ? 1 : 0)), y, tone('water', 5), 190)
    }
  return p
}
/** A landing stage, laid on the ground: the rail at the back, then the deck people walk on. */
/** Under the front edge of a landing stage: posts in dark water, from `from` on to the right. */
export function piles(w: number, from: number): Picture {
  const p = new Picture(w, 32),
    shade = tone('water', 0)
  for (let y = 0; y < 17; y++)
    for (let x = from; x < w; x++) {
      // The shade fades in three strengths towards a ragged edge: with `edge` 14, rows 0 to 5 get
      // 190, 6 to 10 get 130 and 11 to 13 get 70.
      const edge = 12 + Math.round(noise(x, 3, 9, 7) * 5)
      if (y < edge) p.put(x, y, shade, y < 6 ? 190 : y < edge - 3 ? 130 : 70)
    }
  for (let x = from + 4, n = 0; x < w - 4; x += 29, n++) {
    // Depths of 21, 22 and 23 take turns. The reflection reaches 6 rows below that, to row 29 at
    // most, within the 32 of the picture.
    const deep = 21 + (n % 3)
    for (let y = 0; y < deep; y++)
      for (let i = 0; i < 6; i++)
        p.put(
          x + i,
          y,
          tone('dark', (i < 2 ? 3.4 : i < 4 ? 2.4 : 1) - (y < 5 ? 1.2 : 0) - (y > deep - 6 ? 0.6 : 0)),
        )
    p.rect(x, deep - 7, 6, 1, tone('moss', 1))
    // the water closes round it
    for (let i = -3; i < 9; i++) p.put(x + i, deep - (i < 0 || i > 5 ? 1 : 0), tone('water', 5), 210)
    for (let y = deep + 2; y < deep + 7; y++) p.rect(x + 1 + (y & 1), y, 4, 1, shade)
  }
  return p
}
export function landing(w: number): Picture {
  const p = new Picture(w, 128)
  for (let y = 46; y < 126; y++)
    for (let x = 2; x < w - 2; x++) {
      // Boards are 9 px deep and 74 long; sliding each row by 37, half a board, staggers the
      // joints.
      const row = Math.floor((y - 46) / 9),
        split = (x + row * 37) % 74 === 0,
        s =
          3.7 +
          (hash(row, Math.floor((x + row * 37) / 74), 5) - 0.5) * 0.9 +
          (noise(x * 0.4, y * 5, 9, 6) - 0.5) * 1.1
      p.put(x, y, tone('wood', (y - 46) % 9 === 8 || split ? 1 : s + ((y - 46) % 9 === 0 ? 0.8 : 0)))
    }
  for (let x = 14; x < w - 8; x += 48) for (let y = 50; y < 124; y += 9) p.rect(x, y, 2, 1, tone('dark', 1))
  board(p, 0, 121, w, 5, 'wood', 2.6, 3)
  board(p, 0, 32, w, 4, 'wood', 4.4, 4)
  // The spacing is stretched so that the last post starts at w - 7: for `w` 128 there are three
  // gaps of 39.3 px, from x 3 to 121.
  for (let x = 3; x < w; x += (w - 10) / Math.round(w / 40)) {
    board(p, Math.round(x), 26, 5, 24, 'dark', 3.4, x)
    p.rect(Math.round(x), 25, 5, 2, tone('wood', 5))
  }
  for (const x of [8, w - 16]) {
    // bollards with a turn of rope
    board(p, x, 104, 8, 14, 'dark', 3, x)
    p.rect(x - 1, 109, 10, 3, tone('straw', 3.6))
    p.rect(x - 1, 112, 10, 1, tone('straw', 1.4))
  }
  disc(p, w - 34, 72, 9, 6, 'straw', (u, v) =>
    Math.hypot(u, v) < 0.4 ? 0.6 : Math.floor(Math.hypot(u, v) * 6) & 1 ? 3.8 : 2.4,
  )
  return p.rim(0.6, 0.9)
}
/**
 * `ripple` reaches only the water lines, so the hull is the same in all four frames.
 */
export const rocking = (kind: 'roofed' | 'cargo') =>
  sheet(
    [0, 1, 2, 3].map((f) => boat(kind, f)),
    4,
  )
