/*
 * Strews small detail over a ground picture whose materials are already settled: tufts, flowers,
 * pebbles, reeds, lily pads, glints, paving and plank decks. Nothing is returned; the picture in
 * g.pic is changed in place, while g.mat, the letter grid and the distance fields decide what may
 * stand where. Chance comes from noise and from generators seeded by position, so one detail
 * doesn't depend on how many others were drawn elsewhere. Some strokes replace a pixel and others
 * shift the tone already there, so a different drawing order gives a different picture.
 */
import type { Ground } from './ground'
import { INK } from './ground-inks'
import { MAT, T } from './ground-shape'
import { clamp, fbm, hash, noise, rng } from '../kit/noise'

/** Tuft marks as step changes against the grass below: 1-4 lighter, a-d darker. */
const MARKS = [
  '.1./1a1/.a.',
  '1.2/.1a',
  '.2.1/1.1./.a..',
  '1./a1',
  'a.a/.a.',
  '..1/1.1/.1a',
  '1..1/.11./..a.',
]
/**
 * Larger stamps in the same notation: a slash starts the next row and a dot leaves its pixel
 * alone. Bright tips stand over a dark foot, which makes the tuft look rooted.
 */
const TUFTS = [
  '..3....2/.3..3.2./.33.322./a2323.2a/.a232a../..abba..',
  '.3..2../.33.2.3/..3223./a.232a./.abba..',
  '.2.3./.323./a232a/.aba.',
  '3...2/.3.3./.232./a.2.a',
  '...3..../3..3..2./.3.33.2./.232322a/a.2323a./.abbba..',
]
/**
 * Characters without an entry, such as the dot, look up as undefined and are skipped by mark.
 */
const STEP: Record<string, number> = { 1: 1.1, 2: 1.9, 3: 2.9, 4: 4, a: -1.1, b: -2, c: -3, d: -4 }
/**
 * Stamps rows with the top left corner at x, y, which must be whole numbers because they index
 * g.mat. When only is given, pixels of another material stay untouched, so a tuft at a road edge
 * is trimmed there and doesn't hang over the earth.
 */
function mark(g: Ground, x: number, y: number, rows: string, only?: number) {
  rows.split('/').forEach((r, j) => {
    ;[...r].forEach((c, i) => {
      const k = STEP[c],
        X = x + i,
        Y = y + j
      // The bounds test has to come before the material lookup: an X past the right edge would
      // otherwise read the start of the next row.
      if (k && g.pic.inside(X, Y) && (only === undefined || g.mat[Y * g.w + X] === only)) g.pic.shift(X, Y, k)
    })
  })
}
/**
 * Despite its name, seed is a tone offset: it is multiplied by 1.5 and added to the stone's
 * brightness. Chips under radius 1.7 ignore it.
 */
function pebble(g: Ground, x: number, y: number, r: number, seed: number) {
  if (r < 1.7) {
    // too small for a disc (it would be a plus sign): a 2-3 px chip with its shade
    const n = r < 1.35 ? 2 : 3
    // A radius of 1.2 gives n = 2: one row of two pixels with tones 10 and 9, shaded at y + 1. A
    // radius of 1.5 gives n = 3: a second, darker row is added and the shade moves to y + 2.
    for (let i = 0; i < n; i++) {
      g.pic.put(x + i, y, INK.stone, 10 - i)
      if (n > 2) g.pic.put(x + i, y + 1, INK.stone, 7.4 - i)
      g.pic.shift(x + i, y + n - 1, -2.4)
    }
    return
  }
  const ry = r * 0.72
  // One row more than the stone needs, to leave room for the shadow under it.
  for (let j = -Math.ceil(ry); j <= Math.ceil(ry) + 1; j++)
    for (let i = -Math.ceil(r); i <= Math.ceil(r); i++) {
      const q = (i / r) ** 2 + (j / ry) ** 2
      // Tone falls toward the right and the bottom, so the stone looks lit from the upper left.
      // Pixels outside it but inside the same ellipse moved down by one form the shadow.
      if (q <= 1) g.pic.put(x + i, y + j, INK.stone, 8 - (i / r) * 1.6 - (j / ry) * 2.6 + seed * 1.5)
      else if ((i / r) ** 2 + ((j - 1) / ry) ** 2 <= 1) g.pic.shift(x + i, y + j, -2.4)
    }
}

/** Everything strewn over the base: one jittered point per cell, so nothing lines up and nothing piles up. */
export function scatter(g: Ground) {
  const { w, h, mat, pic } = g
  // Calls f at one random point in each cell of a size-pixel grid. With size 9, column 4 and a
  // draw of 0.5, x is floor(4.5 * 9) = 40.
  const cells = (
    size: number,
    seed: number,
    f: (x: number, y: number, i: number, r: () => number) => void,
  ) => {
    for (let cy = 0; cy < h / size; cy++)
      for (let cx = 0; cx < w / size; cx++) {
        // Each cell has its own generator, so extra draws in one cell can't move anything in
        // another. Within a cell the order of draws matters: adding one changes what the later
        // ones decide.
        const r = rng(Math.floor(hash(cx, cy, seed) * 1e9)),
          x = Math.floor((cx + r()) * size),
          y = Math.floor((cy + r()) * size)
        // Points within two pixels of the border are dropped, which lets small marks touch their
        // neighbours without bounds tests.
        if (x > 1 && y > 1 && x < w - 2 && y < h - 2) f(x, y, y * w + x, r)
      }
  }
  cells(9, 101, (x, y, i, r) => {
    // quiet blade marks, in drifts
    if (mat[i] === MAT.grass && r() < clamp((fbm(x, y, 60, 102) - 0.34) * 2.4))
      mark(g, x, y, MARKS[(r() * MARKS.length) | 0]!, MAT.grass)
  })
  cells(30, 103, (x, y, i, r) => {
    // The lower bound of 0.03 lets a stray tuft grow outside the drifts. At a noise value of 0.6
    // the chance is 0.4.
    if (mat[i] === MAT.grass && r() < clamp((fbm(x, y, 110, 104) - 0.5) * 4, 0.03))
      mark(g, x, y, TUFTS[(r() * TUFTS.length) | 0]!, MAT.grass)
  })
  cells(84, 112, (x, y, i, r) => {
    // clumps: a few tufts and a flower or two that grow together, with wide rests between
    if (mat[i] !== MAT.grass || r() > 0.5) return
    // One flower colour serves the whole clump. Since n is a fraction between 4 and 9, the loop
    // tries four to nine tufts.
    const c = (r() * 4) | 0,
      n = 4 + r() * 5,
      bloom = r() < 0.55
    for (let k = 0; k < n; k++) {
      // The sum of two draws gathers tufts near the middle of the clump, where a single draw would
      // spread them evenly.
      const X = Math.round(x + (r() + r() - 1) * 22),
        Y = Math.round(y + (r() + r() - 1) * 13)
      // Both the top left corner and a point near the foot must be grass. The bounds come first so
      // that the lookup six rows down stays inside the array and in its own row.
      if (
        !pic.inside(X + 6, Y + 7) ||
        X < 0 ||
        Y < 3 ||
        mat[Y * w + X] !== MAT.grass ||
        mat[(Y + 6) * w + X + 3] !== MAT.grass
      )
        continue
      mark(g, X, Y, TUFTS[(r() * TUFTS.length) | 0]!, MAT.grass)
      if (bloom && r() < 0.7) {
        pic.put(X + 3, Y - 1, INK.dots, c)
        pic.put(X + 2, Y, INK.dots, c)
        pic.put(X + 4, Y, INK.dots, c)
        pic.put(X + 3, Y + 1, INK.dots, c)
        // The heart normally uses colour 1; petals that already have colour 1 get 4 instead, or
        // the heart would disappear among them.
        pic.put(X + 3, Y, INK.dots, c === 1 ? 4 : 1)
        pic.shift(X + 3, Y + 2, -3)
        pic.shift(X + 3, Y + 3, -2)
      }
    }
  })
  cells(16, 105, (x, y, i, r) => {
    // small flowers, only inside a few drifts
    if (mat[i] !== MAT.grass || g.wood(x, y) > 0.3 || fbm(x, y, 130, 106) < 0.66 || r() > 0.24) return
    // The colour comes from very broad noise and not from a draw, so neighbouring flowers mostly
    // match. A value of 0.6 gives colour 2.
    const c = Math.floor(noise(x, y, 240, 107) * 4)
    pic.put(x, y, INK.dots, c)
    pic.put(x + 1, y, INK.dots, c)
    if (r() < 0.5) pic.put(x, y - 1, INK.dots, c)
    pic.shift(x, y + 1, -2)
    pic.shift(x + 1, y + 1, -2)
  })
  cells(11, 108, (x, y, i, r) => {
    // leaf litter under the trees
    if (mat[i] === MAT.grass && r() < g.wood(x, y) * 0.55) {
      const c = 4 + ((r() * 4) | 0)
      pic.put(x, y, INK.dots, c)
      if (r() < 0.6) pic.put(x + 1, y + (r() < 0.5 ? 0 : 1), INK.dots, c)
    }
  })
  cells(13, 109, (x, y, i, r) => {
    // roads: pebbles gather at the edge, short scuffs in the middle
    if (mat[i] !== MAT.earth) return
    const d = g.toGrass[i]!
    // Edge cells that miss the pebble draw fall through to the scuff branch and get a second
    // chance there.
    if (d < 12 && d > 2 && r() < 0.34) pebble(g, x, y, 1 + r() * 1.7, r())
    else if (r() < 0.34) {
      const n = 2 + r() * 4,
        k = r() < 0.6 ? -1.2 : 1.1
      for (let q = 0; q < n; q++) pic.shift(x + q, y, k)
    }
  })
  cells(12, 110, (x, y, i, r) => {
    // banks: shingle, bigger toward the water
    const d = g.toWater[i]!
    // Within 9 steps of the water the radius can reach 4.4, farther up the bank 2.6.
    if (mat[i] === MAT.bank && r() < 0.4) pebble(g, x, y, 1 + r() * (d < 9 ? 3.4 : 1.6), r())
  })
  cells(34, 113, (x, y, i, r) => {
    // reeds stand in groups where land meets water
    const d = g.toWater[i]!
    if (d < 1 || d > 12 || mat[i] === MAT.earth || fbm(x, y, 90, 114) < 0.44) return
    for (let k = 0, n = 10 + r() * 9; k < n; k++) {
      const X = Math.round(x + (r() - 0.5) * 20),
        Y = Math.round(y + (r() - 0.5) * 8),
        tall = 11 + r() * 11,
        lean = (r() - 0.5) * 6,
        t = r() * 2.5
      // Grows the reed from its foot upward. Squaring u keeps the lower part straight and bends
      // the tip: with a lean of 3, the offset is 0.75 halfway up and nearly 3 at the top.
      for (let q = 0; q < tall; q++) {
        const u = q / tall,
          px = Math.round(X + lean * u * u)
        pic.put(px, Y - q, 0, 4.6 + u * 4 + t)
        pic.put(px + 1, Y - q, 0, 1.8 + u * 3)
      }
      // The draw that brightens a reed also decides its brown head, so about a third of the reeds,
      // the lightest ones, carry one.
      if (t > 1.7)
        for (let q = 0; q < 4; q++) {
          pic.put(Math.round(X + lean), Y - Math.round(tall) - q, INK.plank, 5)
          pic.put(Math.round(X + lean) + 1, Y - Math.round(tall) - q, INK.plank, 3)
        }
      pic.shift(X - 1, Y + 1, -2)
      pic.shift(X, Y + 1, -2)
      pic.shift(X + 1, Y + 1, -2)
      pic.shift(X + 2, Y + 1, -1.4)
    }
  })
  cells(58, 115, (x, y, i, r) => {
    // lily pads in the quiet water near the shore
    const d = g.toLand[i]!
    if (mat[i] !== MAT.water || d < 12 || d > 34 || r() > 0.4) return
    for (let k = 0, n = 3 + r() * 4; k < n; k++) {
      const X = Math.round(x + (r() - 0.5) * 30),
        Y = Math.round(y + (r() - 0.5) * 18),
        a = 3.4 + r() * 2.6,
        b = a * 0.62,
        cut = r() * 6.28
      for (let v = -Math.ceil(b); v <= b + 1; v++)
        for (let u = -Math.ceil(a); u <= a; u++) {
          if (!pic.inside(X + u, Y + v) || mat[(Y + v) * w + X + u] !== MAT.water) continue
          // Values of q up to 1 lie on the pad. The notch is a wedge reaching 0.35 radians to each
          // side of the angle cut - 3.14, so a cut of 3.14 opens it to the right; q > 0.1 keeps
          // the centre whole.
          const q = (u / a) ** 2 + (v / b) ** 2,
            notch = Math.abs(Math.atan2(v, u) - cut + 3.14) < 0.35 && q > 0.1
          if (q <= 1 && !notch)
            pic.put(X + u, Y + v, 0, 7.6 - (u / a) * 0.8 - (v / b) * 1.4 + (q > 0.7 && v < 0 ? 1.6 : 0))
          else if ((u / a) ** 2 + ((v - 1) / b) ** 2 <= 1) pic.shift(X + u, Y + v, -1.6)
        }
      // Tied to the second pad, so a group has one blossom at most.
      if (k === 1 && r() < 0.5) {
        pic.put(X, Y - 2, INK.dots, 2)
        pic.put(X - 1, Y - 1, INK.dots, 2)
        pic.put(X, Y - 1, INK.dots, 0)
        pic.put(X + 1, Y - 1, INK.dots, 2)
        pic.put(X, Y, INK.dots, 1)
      }
    }
  })
  cells(26, 111, (x, y, i, r) => {
    // water: lone stones at the shore, glints farther out
    if (mat[i] !== MAT.water) return
    const d = g.toLand[i]!
    if (d > 2 && d < 10 && r() < 0.34) {
      const s = 2 + r() * 3
      pebble(g, x, y, s, r() - 0.6)
      // A broken light line curves around the stone's foot. For s = 3.4, q runs from -3 to 3; the
      // inner pixels lie at y + 4 and the two ends at y + 3.
      for (let q = -s | 0; q <= s; q++)
        if (r() < 0.7)
          pic.put(x + q, y + Math.ceil(s * 0.72) + (Math.abs(q) > s * 0.6 ? 0 : 1), INK.water, 9.4)
    } else if (d > 12 && r() < 0.5) {
      const n = (4 + r() * 9) | 0
      for (let q = 0; q < n; q++) pic.shift(x + q, y, 1.5)
      // A fainter, shorter glint two rows below. With n = 9 it covers x + 4 to x + 7; with n of 5
      // or less it vanishes.
      for (let q = 2; q < n - 3; q++) pic.shift(x + q + 2, y + 2, 1)
    }
  })
}

/** Laid slabs: courses of uneven height, each slab kept only when it lies well inside the paved tiles. */
export function flagstones(g: Ground) {
  // Points outside the grid count as unpaved, because the optional lookups give undefined.
  const paved = (x: number, y: number) => g.grid[Math.floor(y / T)]?.[Math.floor(x / T)] === 'S'
  for (let y = 0, row = 0; y < g.h; row++) {
    const rh = 13 + Math.floor(hash(row, 1, 201) * 5)
    // Each course starts up to 19 pixels left of the picture, so the joints of neighbouring
    // courses seldom line up.
    for (let x = -Math.floor(hash(row, 2, 201) * 20), n = 0; x < g.w; n++) {
      const rw = 16 + Math.floor(hash(row, n, 202) * 15),
        cx = x + rw / 2,
        cy = y + rh / 2
      if (
        paved(cx, cy) &&
        paved(x + 5, cy) &&
        paved(x + rw - 6, cy) &&
        g.mat[Math.floor(cy) * g.w + Math.floor(cx)] !== MAT.grass
      )
        slab(g, x, y, rw - 2, rh - 2, hash(row, n, 203))
      x += rw
    }
    y += rh
  }
}
function slab(g: Ground, x0: number, y0: number, w: number, h: number, t: number) {
  // Corner cuts of 1 to 3 pixels, in the order top left, top right, bottom left, bottom right.
  const cut = [0, 1, 2, 3].map((k) => 1 + Math.floor(hash(x0, y0, 210 + k) * 3))
  const dx = Math.floor(hash(x0, y0, 215) * 3) - 1,
    dy = Math.floor(hash(x0, y0, 216) * 3) - 1
  for (let y = -1; y <= h + 1; y++)
    for (let x = -1; x <= w; x++) {
      // The loops run past the slab's edges to paint its joint too. l, r, u and d are the
      // distances to the four sides, negative in the joint.
      const X = x0 + x + dx,
        Y = y0 + y + dy,
        l = x,
        r = w - 1 - x,
        u = y,
        d = h - 1 - y
      const inside =
        l >= 0 &&
        r >= 0 &&
        u >= 0 &&
        d >= 0 &&
        l + u >= cut[0]! &&
        r + u >= cut[1]! &&
        l + d >= cut[2]! &&
        r + d >= cut[3]!
      const turf = g.pic.inside(X, Y) && g.mat[Y * g.w + X] === MAT.grass
      if (!inside) {
        if (turf) continue
        // moss in the joints, here and there
        if (g.pic.inside(X, Y) && noise(X, Y, 26, 218) > 0.6 && hash(X >> 1, Y, 219) < 0.7)
          g.pic.put(X, Y, INK.turf, 4 + hash(X, Y, 220) * 2)
        else g.pic.shift(X, Y, -2)
        continue
      }
      // where the paving runs out, turf has crept over the stones
      if (turf && noise(X, Y, 5, 221) > 0.3 + Math.min(l, r, u, d) * 0.09) continue
      let s = 8.3 + t * 1.8 + (fbm(X, Y, 12, 217) - 0.5) * 1.6
      if (u === 0 || l === 0 || l + u === cut[0]) s += 1.4
      if (d === 0 || r === 0 || r + d === cut[3]) s -= 2.2
      g.pic.put(X, Y, INK.stone, s)
    }
}

/** Plank bridges: planks lie across the way people walk; beams along both sides; a shadow falls on the water. */
export function bridges(g: Ground) {
  g.grid.forEach((row, ty) => {
    for (const m of row.matchAll(/B+/g)) {
      // A run with bridge above it belongs to a deck already drawn from its top row. Height is
      // followed down the run's left column and width is taken from the top row, so a bridge is
      // expected to be a rectangle.
      if (g.grid[ty - 1]?.[m.index] === 'B') continue
      let n = 1
      while (g.grid[ty + n]?.[m.index] === 'B') n++
      // The deck reaches 12 pixels past the tiles on both sides to rest on the banks: two tiles
      // from column 5 give x = 148 and a width of 88.
      deck(g, m.index * T - 12, ty * T, m[0].length * T + 24, n * T)
    }
  })
}
function deck(g: Ground, x0: number, y0: number, w: number, h: number) {
  // The shadow goes first, on water alone, so that the side beam painted at the end covers its
  // upper rows.
  for (let y = 0; y < 13; y++)
    for (let x = 0; x < w; x++) {
      const X = x0 + x + 3,
        Y = y0 + h + y
      if (g.mat[Y * g.w + X] === MAT.water) g.pic.shift(X, Y, y < 9 ? -2.6 : -1.2)
    }
  for (let x = 0, n = 0; x < w; n++) {
    const pw = 7 + Math.floor(hash(n, x0, 301) * 4),
      t = hash(n, y0, 302) * 2.2,
      top = Math.floor(hash(n, 1, 303) * 3) - 1,
      end = Math.floor(hash(n, 2, 303) * 3)
    // The second condition trims the last plank at the deck's right end.
    for (let i = 0; i < pw && x + i < w; i++)
      for (let y = top; y < h + end; y++) {
        let s = 7.6 + t + (noise((x + i) * 5, y, 13, 304) - 0.5) * 2.4
        if (i === 0) s += 1.2
        if (i === pw - 1) s -= 4.4
        if (y > h + end - 3) s -= 3
        if ((y === 7 || y === h - 8) && i === pw >> 1) s -= 4
        g.pic.put(x0 + x + i, y0 + y, INK.plank, s)
      }
    x += pw
  }
  for (const [y, t] of [
    [2, 5],
    [h - 7, 5],
  ] as const)
    for (let k = 0; k < t + 1; k++)
      for (let x = 2; x < w - 2; x++)
        g.pic.put(
          x0 + x,
          y0 + y + k,
          INK.plank,
          k === t ? 3 : k === 0 ? 10.5 : 8.4 - k * 0.5 + (noise(x, k * 9, 17, 305) - 0.5) * 2,
        )
  for (let x = 0; x < w; x++)
    for (let k = 0; k < 5; k++) g.pic.put(x0 + x, y0 + h + k, INK.plank, 4 - k * 0.7) // the side beam, seen from the front
}
