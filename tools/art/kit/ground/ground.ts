/*
 * Turns a map of letters, each a tile of T pixels, into a ground picture. The letters become a
 * per-pixel material array, whose borders are reshaped in place before distances are measured on
 * it. A base pass gives every pixel an ink and a step, and the detail painters then work on those
 * through the shared Ground record. Colours come last, and hills go onto the coloured picture.
 */
import { clamp, fbm, hash, noise, smooth } from '../noise'
import { INK, Inked } from './inks'
import { MAT, T, bank, distance, field, materials } from './shape'
import { bridges, flagstones, scatter } from './details'
import { Picture } from '../picture'
import { hills } from './hills'
import { clods, ridges } from './tilth'

/** What the detail painters need to know about the finished shapes. */
export interface Ground {
  grid: string[]
  w: number
  h: number
  mat: Uint8Array
  pic: Inked
  toGrass: Float32Array
  toWater: Float32Array
  toLand: Float32Array
  toRoad: Float32Array
  wood: (x: number, y: number) => number
}

export function paintGround(grid: string[]): Picture {
  const w = grid[0]!.length * T,
    h = grid.length * T,
    mat = materials(grid)
  bank(grid, mat, w, h)
  // Must run before the distance maps: it rewrites mat in place, and earlier distances would
  // measure to the old turf edge.
  blades(mat, w, h)
  const dist = (ms: number[], cap?: number) => distance(mat, w, h, (m) => ms.includes(m), cap)
  const g: Ground = {
    grid,
    w,
    h,
    mat,
    pic: new Inked(w, h),
    wood: field(grid, 'F'),
    toGrass: dist([MAT.grass]),
    toWater: dist([MAT.water]),
    toLand: dist([MAT.grass, MAT.earth, MAT.bank, MAT.bed]),
    toRoad: dist([MAT.earth, MAT.bed], 24),
  }
  base(g)
  // i runs through the joined rows, so all rows need the width of the first: with 20 columns, i =
  // 45 is column 5 of row 2.
  for (const [i, letter] of [...grid.join('')].entries()) {
    if (letter !== 'T') continue
    clods(
      (i % grid[0]!.length) * T - 2,
      Math.floor(i / grid[0]!.length) * T - 2,
      T + 4,
      T + 4,
      i,
      (x, y, by) => {
        // The area reaches 2 px past the tile, so inside() must come first: x = -1 would read the
        // end of the row above.
        if (g.pic.inside(x, y) && mat[y * w + x] === MAT.bed) g.pic.shift(x, y, by)
      },
    )
  }
  flagstones(g)
  scatter(g)
  bridges(g)
  const picture = new Picture(w, h, g.pic.pixels()),
    far = grid.findIndex((row) => row[0] !== 'M')
  // far is 0 without leading M rows and -1 when every row starts with M; both leave the hills out.
  if (far > 0) {
    const stream = grid[far]!.indexOf('W')
    hills(picture, far * T, stream < 0 ? undefined : [stream * T + 60, 30])
  }
  return picture
}

/** Turf hangs over its border: single grass blades reach 1-3 px onto the neighbouring ground. */
function blades(mat: Uint8Array, w: number, h: number) {
  // Each loop runs against the growth of its blades, so a new blade lands on rows already passed
  // and cannot sprout again. The 3 px margin keeps the longest blade inside the array.
  for (let y = 3; y < h - 3; y++)
    for (let x = 0; x < w; x++) {
      const i = y * w + x
      if (mat[i] !== MAT.grass) continue
      if (mat[i - w] !== MAT.grass && mat[i - w] !== MAT.water && hash(x, y, 5) < 0.34) {
        const n = 1 + ((hash(x, y, 6) * 2.6) | 0)
        for (let k = 1; k <= n; k++) mat[i - k * w] = MAT.grass
        x++
      }
    }
  for (let y = h - 4; y > 3; y--)
    for (let x = 0; x < w; x++) {
      const i = y * w + x
      if (mat[i] === MAT.grass && mat[i + w] !== MAT.grass && hash(x, y, 7) < 0.3) {
        const n = 1 + ((hash(x, y, 8) * 2.2) | 0)
        for (let k = 1; k <= n; k++) mat[i + k * w] = MAT.grass
        x++
      }
    }
}

/** The first j of 1..n for which the pixel j rows above is of another kind than water / than bare ground. */
function below(g: Ground, i: number, n: number, high: (m: number) => boolean) {
  for (let j = 1; j <= n; j++) if (i - j * g.w >= 0 && high(g.mat[i - j * g.w]!)) return j
  return 0
}

function base(g: Ground) {
  const { w, h, mat, pic } = g,
    packed = field(g.grid, 'P'),
    isGrass = (m: number) => m === MAT.grass,
    isLand = (m: number) => m !== MAT.water
  for (let y = 0, i = 0; y < h; y++)
    for (let x = 0; x < w; x++, i++) {
      const m = mat[i]!
      let ink = 0,
        s = 0
      if (m === MAT.grass) {
        // three scales: drifts of 200 px, blotches of 44 px, and the tufts stamped later
        const drift = fbm(x, y, 210, 21),
          blot = fbm(x, y * 1.3, 44, 22)
        // blade: 1-px columns 3-5 px tall; it only decides near a step of the ramp, so blotches end in grass tips
        const col = hash(x, 0, 27),
          blade = hash(x, Math.floor((y + col * 9) / (3 + col * 2)), 28) - 0.5
        // Only the whole part of s picks a colour. Around 7.5 the ±0.4 of a blade stays within
        // step 7, but around 7.9 it gives 7 or 8.
        s = 7.5 + (drift - 0.5) * 3 + (blot - 0.5) * 4 + blade * 0.8
        const wood = clamp(g.wood(x, y) * 1.25 + (fbm(x, y, 58, 32) - 0.55) * (g.wood(x, y) > 0.02 ? 0.9 : 0))
        if (wood > 0.04) s -= Math.floor((wood + blade * 0.25) * 4.4 + 0.3) * 0.75
        // paintMeadow picks its ramp from the same noise, size 260 and seed 23; changing one alone
        // would part the tufts' colour from the turf's.
        ink = clamp(Math.floor((fbm(x, y, 260, 23) + blade * 0.1 - 0.3) * 8), 0, 3)
        const road = g.toRoad[i]!,
          wet = g.toWater[i]!
        if (road < 12 && fbm(x, y, 18, 25) * 14 + blade * 3 > road) {
          ink = Math.min(3, ink + 1)
          s += 0.5
        }
        if (wet < 40 && fbm(x, y, 30, 26) * 62 + blade * 8 - 8 > wet) {
          ink = 0
          s -= 0.5
        }
        if (y < h - 1 && mat[i + w] !== MAT.grass)
          s -= 3 // the lip of the turf
        else if (y < h - 2 && mat[i + 2 * w] !== MAT.grass) s -= 1.4
        else if (y > 0 && mat[i - w] !== MAT.grass) s += 1
      } else if (m === MAT.earth || m === MAT.bed) {
        ink = INK.earth
        const d = g.toGrass[i]!,
          p = packed(x, y)
        s = 8 + (fbm(x, y * 1.4, 70, 41) - 0.5) * 3 + (fbm(x, y * 1.8, 19, 42) > 0.62 ? 0.8 : 0) + p * 0.9
        if (d < 9 && noise(x, y, 8, 43) * 9 > d) s -= 1
        if (d > 14 && noise(x, y * 2.2, 30, 44) > 0.55) s += 0.8
        // wheels have worn two tracks into every wide road; courtyards are swept
        const track = d + (noise(x, y, 40, 47) - 0.5) * 7 - 35
        // With the noise at 0.5 the track centres 35 px from grass: d = 33 darkens by 1.1, d = 37
        // lightens by 0.9.
        if (p < 0.1 && Math.abs(track) < 3.4 && noise(x, y, 33, 48) > 0.34) s += track > 1.6 ? 0.9 : -1.1
        const j = below(g, i, 4, isGrass)
        // j indexes the table, so it needs one entry more than the reach given to below(): grass 2
        // rows up takes off 2 steps.
        if (j) s -= [0, 3, 2, 1.2, 0.6][j]!
        // A bed assigns s anew, so none of the road shading above reaches it.
        if (m === MAT.bed) {
          ink = INK.soil
          s = 6 + ridges(x, y) * 1.15 + (fbm(x, y, 60, 45) - 0.5) * 1.6
          const rim = below(g, i, 3, (k) => k !== MAT.bed)
          if (rim) s -= [0, 3, 2, 1][rim]!
        }
      } else if (m === MAT.bank) {
        ink = INK.sand
        const up = g.toGrass[i]!,
          dn = g.toWater[i]!,
          t = up / (up + dn + 0.01)
        s = 5.2 + t * 4 + (fbm(x, y, 16, 51) - 0.5) * 2.6
        if (dn < 6 + noise(x, y, 12, 52) * 5) s -= 2.6 // wet sand
        const j = below(g, i, 6, isGrass)
        if (j) s -= [0, 3.6, 3, 2.4, 1.6, 1, 0.5][j]!
      } else {
        ink = INK.water
        const d = g.toLand[i]! + (fbm(x, y, 34, 61) - 0.5) * 18
        s = 8.2 - smooth(d, 0, 12) * 2.2 - smooth(d, 12, 32) * 1.7 - smooth(d, 30, 58) * 0.8
        s += (fbm(x * 0.4, y * 1.9, 24, 62) - 0.5) * 1.5
        const j = below(g, i, 9, isLand)
        if (j) s -= j < 3 ? 3 : j < 6 ? 2 : 1
        // The plain distance, since the wobble in d would pull the light line off the shore.
        const e = g.toLand[i]!
        if (!j && e < 2 && noise(x, y, 11, 63) > 0.42) s = 10.6
        else if (e >= 5 && e < 6.2 && noise(x, y, 15, 64) > 0.62) s += 2
      }
      // s may lie outside the ramp here; pixels() clamps it after all later shifts.
      pic.ink[i] = ink
      pic.step[i] = s
    }
}
