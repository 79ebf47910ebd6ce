/*
 * Turns a grid of tile letters into a material for each pixel and measures distances and letter
 * density over the result. The map is a flat array, row by row, in which materials settles the
 * borders and bank then rewrites grass near water in place, so bank needs a finished map. Both
 * rest on the same smooth weighting of neighbouring tiles, bent or widened by noise.
 */
import { noise } from '../kit/noise'

export const T = 32
/**
 * These numbers are also indices: materials keeps five scores and distance tests five values, so a
 * sixth material means extending both.
 */
export const MAT = { grass: 0, earth: 1, bank: 2, water: 3, bed: 4 } as const
/**
 * A bridge counts as water, so the river continues under the deck. K starts as grass; bank lays
 * the bare strip later.
 */
const CODE: Record<string, number> = { G: 0, F: 0, M: 0, D: 1, P: 1, S: 1, K: 0, W: 3, B: 3, T: 4 }

/** How much of a letter is around a point: quadratic B-spline over 3 x 3 tiles. 0.5 on a straight border; corners come out round. */
function spread(px: number, py: number, w: number, h: number, visit: (tile: number, weight: number) => void) {
  // Subtracting 0.5 puts whole numbers at tile centres. At px = 48, a is 0 and the weights are
  // 0.125, 0.75, 0.125; at the border px = 64 they are 0.5, 0.5, 0.
  const u = px / T - 0.5,
    v = py / T - 0.5,
    ix = Math.round(u),
    iy = Math.round(v),
    a = u - ix,
    b = v - iy
  const wx = [0.5 * (0.5 - a) ** 2, 0.75 - a * a, 0.5 * (0.5 + a) ** 2],
    wy = [0.5 * (0.5 - b) ** 2, 0.75 - b * b, 0.5 * (0.5 + b) ** 2]
  for (let j = 0; j < 3; j++)
    for (let i = 0; i < 3; i++) {
      // Outside the map the edge tile is repeated, so the weights still add up to 1.
      const tx = Math.min(w - 1, Math.max(0, ix + i - 1)),
        ty = Math.min(h - 1, Math.max(0, iy + j - 1))
      visit(ty * w + tx, wx[i]! * wy[j]!)
    }
}

/** The material of every pixel. Borders are bent by noise at three scales, so no tile edge survives. */
export function materials(grid: string[]): Uint8Array {
  const w = grid[0]!.length,
    h = grid.length,
    W = w * T,
    H = h * T,
    out = new Uint8Array(W * H)
  const code = Uint8Array.from(grid.join(''), (c) => CODE[c] ?? 0),
    score = new Float64Array(5)
  for (let ty = 0; ty < h; ty++)
    for (let tx = 0; tx < w; tx++) {
      const own = code[ty * w + tx]!
      let plain = true
      // Noise between 0 and 1 moves a sample by at most 25.5 pixels, less than a tile, and spread
      // looks one tile further. If everything within two tiles is equal, the result is certain and
      // the rows can be filled directly.
      for (let j = -2; j <= 2 && plain; j++)
        for (let i = -2; i <= 2; i++) {
          const x = Math.min(w - 1, Math.max(0, tx + i)),
            y = Math.min(h - 1, Math.max(0, ty + j))
          if (code[y * w + x] !== own) {
            plain = false
            break
          }
        }
      for (let y = ty * T; y < ty * T + T; y++) {
        if (plain) {
          out.fill(own, y * W + tx * T, y * W + tx * T + T)
          continue
        }
        for (let x = tx * T; x < tx * T + T; x++) {
          const dx =
            (noise(x, y, 84, 1) - 0.5) * 34 + (noise(x, y, 24, 2) - 0.5) * 13 + (noise(x, y, 6, 3) - 0.5) * 4
          const dy =
            (noise(x, y, 84, 4) - 0.5) * 24 + (noise(x, y, 24, 5) - 0.5) * 13 + (noise(x, y, 6, 6) - 0.5) * 4
          score.fill(0)
          spread(x + dx, y + dy, w, h, (t, k) => {
            score[code[t]!]! += k
          })
          let best = 0
          // On a tie the lower number stays, so grass wins over earth.
          for (let m = 1; m < 5; m++) if (score[m]! > score[best]!) best = m
          out[y * W + x] = best
        }
      }
    }
  return out
}

/** The bare bank is a strip along the water: wide where the letter K stands, thin elsewhere, so it never ends in a square. */
export function bank(grid: string[], mat: Uint8Array, w: number, h: number) {
  const d = distance(mat, w, h, (m) => m === MAT.water, 44),
    k = field(grid, 'K')
  for (let y = 0, i = 0; y < h; y++)
    for (let x = 0; x < w; x++, i++) {
      // Distances are capped at 44, so that value means the water is too far away to matter.
      if (mat[i] !== MAT.grass || d[i]! >= 44) continue
      const near =
        (k(x, Math.max(0, y - 26)) +
          k(x, Math.min(h - 1, y + 26)) +
          k(x, y) +
          k(Math.min(w - 1, x + 16), y) +
          k(Math.max(0, x - 16), y)) /
        2.6
      // Far from any K the limit is 3 plus or minus up to 9, so the strip comes and goes; with
      // near at 1 it averages 20 pixels.
      if (d[i]! < 3 + near * 17 + (noise(x, y, 38, 8) - 0.5) * 13 + (noise(x, y, 9, 9) - 0.5) * 5)
        mat[i] = MAT.bank
    }
}

/** A soft 0..1 field of one letter, on a grid of 4-px blocks. */
export function field(grid: string[], letters: string): (x: number, y: number) => number {
  const w = grid[0]!.length,
    h = grid.length,
    all = grid.join(''),
    on = Uint8Array.from(all, (c) => (letters.includes(c) ? 1 : 0)),
    bw = w * 8
  const f = new Float32Array(bw * h * 8)
  for (let y = 0; y < h * 8; y++)
    for (let x = 0; x < bw; x++) {
      let s = 0
      spread(x * 4 + 2, y * 4 + 2, w, h, (t, k) => {
        s += on[t]! * k
      })
      f[y * bw + x] = s
    }
  // Coordinates must lie inside the map: an x past the right edge would read the next row of
  // blocks. That is why bank clamps its samples.
  return (x, y) => f[(y >> 2) * bw + (x >> 2)]!
}

/** Steps (px, capped) from every pixel to the nearest one that passes; diagonal steps count 1.4. */
export function distance(
  mat: Uint8Array,
  w: number,
  h: number,
  pass: (m: number) => boolean,
  cap = 60,
): Float32Array {
  const ok = [0, 1, 2, 3, 4].map(pass),
    d = new Float32Array(w * h)
  for (let i = 0; i < d.length; i++) d[i] = ok[mat[i]!] ? 0 : cap
  const D = 1.4
  // This pass carries distances from the left and above, the next one from the right and below;
  // both are needed. Three steps across and two down cost 2 * 1.4 + 1 = 3.8.
  for (let y = 0; y < h; y++)
    for (let x = 0, i = y * w; x < w; x++, i++) {
      let v = d[i]!
      if (!v) continue
      if (x) v = Math.min(v, d[i - 1]! + 1)
      if (y) {
        v = Math.min(v, d[i - w]! + 1)
        if (x) v = Math.min(v, d[i - w - 1]! + D)
        if (x < w - 1) v = Math.min(v, d[i - w + 1]! + D)
      }
      d[i] = v
    }
  for (let y = h - 1; y >= 0; y--)
    for (let x = w - 1, i = y * w + x; x >= 0; x--, i--) {
      let v = d[i]!
      if (!v) continue
      if (x < w - 1) v = Math.min(v, d[i + 1]! + 1)
      if (y < h - 1) {
        v = Math.min(v, d[i + w]! + 1)
        if (x) v = Math.min(v, d[i + w - 1]! + D)
        if (x < w - 1) v = Math.min(v, d[i + w + 1]! + D)
      }
      d[i] = v
    }
  return d
}
