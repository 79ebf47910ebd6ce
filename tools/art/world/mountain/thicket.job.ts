/** Brambles that close the old mountain road, in the three states of being cut, and the boundary stone behind them. */
import { glyph } from '../../kit/glyphs'
import { type Lobe, crown, dots } from '../../kit/foliage'
import { job, spriteOutputs } from '../../kit/job'
import { disc, growth } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import { hash, noise, rng } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'

/**
 * Paints the thicket in its three states, the road beneath it and the boundary stone. For a
 * thicket, `wall` works out a list of round masses, the state may drop or move some of them, and
 * `clump` turns the rest into leaves laid over the picture. Whatever is drawn before `clump` ends
 * up behind the leaves, and canes drawn after it lie in front. `growth` closes the foot last.
 * Fixed seeds make each drawing repeatable.
 */
type Arc = readonly [x0: number, y0: number, x1: number, y1: number, rise: number]

/** A thorny cane that springs up and bends over, with leaves in threes. */
function cane(p: Picture, [x0, y0, x1, y1, rise]: Arc, s: number, seed: number) {
  // A rough length of the arc, used as the number of steps so that the dots stay close together.
  // The arc 60, 40 to 88, 14 with rise 14 gives about 58.
  const n = Math.hypot(x1 - x0, y1 - y0) + rise * 1.4
  // The factor 0.92 stops the sine short of zero, so the tip ends about a quarter of `rise` above
  // `y1` and the cane seems to hang, not land.
  const at = (t: number) =>
    [x0 + (x1 - x0) * t, y0 + (y1 - y0) * t - Math.sin(t * Math.PI * 0.92) * rise] as const
  for (let k = 0; k <= n; k++) {
    const [x, y] = at(k / n).map(Math.round) as [number, number]
    p.put(x, y + 1, tone('autumn', 0))
    p.put(x, y, tone('autumn', s + (k % 9 < 4 ? 0.6 : 0)))
    // One thorn every eight steps, on alternate sides: step 3 to the right, step 11 to the left.
    if (k % 8 === 3) p.put(x + (k % 16 === 3 ? 1 : -1), y - 1, tone('straw', 3))
  }
  const R = rng(seed)
  // Leaves the lowest fifth bare, then sets a pair of leaves about every nine steps; a cane of 58
  // steps gets six pairs.
  for (let t = 0.2; t < 1; t += 9 / n) {
    const [x, y] = at(t)
    for (const turn of [-0.5, 0.5])
      leaf(p, {
        ...{ x, y, len: 5 + R() * 2, half: 1.7, ramp: 'leaf', s: s + 1.4 + R() },
        angle: -Math.PI / 2 + turn * 2.4 + R() * 0.6,
      })
  }
}
type Mass = readonly [x: number, y: number, r: number, z: number]
function clump(under: Picture, lobes: readonly Mass[], seed: number, berries = 0) {
  // Works on an empty picture of the same size, so that `crown` and `dots` deal with this growth
  // alone and not with canes already on `under`.
  const p = crown(
    new Picture(under.w, under.h),
    lobes.map(([x, y, r, z]): Lobe => ({ x, y, rx: r, ry: r * 0.86, z })),
    {
      ...{ ramp: 'osm', seed, gap: 2.6, rag: 9, mass: 0.62 },
      leaves: ['.+./+00/.0-', '+0/00/.-', '.+0/00-', '+./00/0-'],
    },
  )
  dots(p, 'rice', seed + 1, 0.12, '.4./454/.4.')
  if (berries) dots(p, 'berry', seed + 2, berries, '32/21')
  under.blit(p, 0, 0)
}
/** Uneven old slabs with moss between them, seen from above. */
function slabs(p: Picture, x0: number, x1: number, y0: number, y1: number, seed: number) {
  for (let y = y0, row = 0; y < y1; row++) {
    // Rows are 9 to 12 px high, of which the last is left open as a joint. The loop header does
    // not advance `y`; the `y += h` at the end does.
    const h = 9 + Math.floor(hash(row, 1, seed) * 4),
      off = Math.round((hash(row, 2, seed) - 0.5) * 7),
      cut = Math.round(x0 + (x1 - x0) * (0.35 + hash(row, 3, seed) * 0.3))
    for (const [a, b] of [
      [x0 + off, cut - 1],
      [cut + 1, x1 + off],
    ] as const)
      for (let j = 0; j < h - 1 && y + j < y1; j++)
        for (let x = a; x < b; x++) {
          // Leaves out three pixels at each corner, which rounds the slab.
          const corner = Math.min(x - a, b - 1 - x) + Math.min(j, h - 2 - j)
          if (corner < 2) continue
          const moss = noise(x, y + j, 7, seed + 5) > 0.66
          p.put(
            x,
            y + j,
            tone(
              moss ? 'leaf' : 'stone',
              (moss ? 2.6 : 3.1 + hash(row, a, seed)) +
                (j === 0 || x === a ? 0.8 : j === h - 2 || x === b - 1 ? -1.6 : 0) +
                (noise(x, y + j, 5, seed) > 0.7 ? -0.5 : 0),
            ),
          )
        }
    y += h
  }
}
/** Pale cut ends where canes stood. */
function stubs(p: Picture, x0: number, x1: number, y: number, n: number, seed: number) {
  const R = rng(seed)
  for (let k = 0; k < n; k++) {
    // Each stub keeps to its own share of the width, so they are spread out however the numbers
    // fall.
    const x = Math.round(x0 + ((x1 - x0) * (k + R() * 0.8)) / n),
      Y = Math.round(y - R() * 8),
      h = 3 + Math.floor(R() * 4)
    p.rect(x, Y - h, 3, h, tone('red', 1)).rect(x, Y - h, 1, h, tone('red', 2))
    // Drawn after the stem, because the pale cap covers its top row.
    p.rect(x, Y - h - 1, 3, 2, tone('straw', 4)).put(x + 2, Y - h, tone('straw', 2))
  }
}
/** A curtain of growth from one side to the other, deeper toward its ends. */
const wall = (w: number, from: number, to: number, tall: (x: number) => number, seed: number) => {
  const out: Mass[] = [],
    R = rng(seed)
  // Each row sits at a share of the height from `tall`, and lower rows get a larger `z`. With a
  // height of 92 the first row has its centres near y 26, the last near 93.
  for (const [share, r, z] of [
    [1, 15, -8],
    [0.66, 17, 0],
    [0.34, 15, 8],
    [0.06, 11, 14],
  ] as const)
    for (let x = from; x <= to; x += r * 0.95) {
      // Keeps masses inside the picture; the extra 3 px make room for a radius that may grow to
      // 1.14 times `r`.
      const X = Math.min(w - r - 3, Math.max(r + 3, x + R() * 6 - 3))
      out.push([
        X,
        106 - r * 0.8 - (tall(x) - r * 1.6) * share + R() * 4,
        r * (0.86 + R() * 0.28),
        z + R() * 4,
      ])
    }
  return out
}

function closed() {
  const p = new Picture(135, 112)
  // These canes come before the curtain, so only the parts that rise clear of it are seen.
  for (const arc of [
    [20, 60, 2, 34, 26],
    [100, 50, 131, 30, 24],
    [60, 40, 88, 14, 14],
  ] as Arc[])
    cane(p, arc, 1.4, arc[0])
  clump(
    p,
    wall(135, 16, 120, (x) => 92 + Math.sin(x / 11) * 9, 4),
    401,
    0.16,
  )
  for (const [i, arc] of (
    [
      [30, 104, 78, 70, 44],
      [112, 106, 62, 82, 50],
      [8, 100, 44, 52, 34],
      [126, 92, 92, 44, 30],
      [66, 104, 112, 74, 30],
      [52, 62, 92, 46, 22],
    ] as Arc[]
  ).entries())
    cane(p, arc, 2.2, 40 + i)
  growth(p, 6, 130, 110, 404, 0.6)
  return p
}
function halfCut() {
  const p = new Picture(136, 110)
  // Shade and slabs go in first; the gap left in the curtain then shows them.
  disc(p, 68, 62, 28, 16, 'osm', (u, v) => (hash(u * 14, v * 8) > 0.7 ? 1 : 0))
  slabs(p, 46, 92, 70, 108, 411)
  clump(
    p,
    wall(136, 14, 122, (x) => 90 - Math.max(0, 1 - Math.abs(x - 68) / 34) * 8, 8).filter(
      ([x, y]) => Math.abs(x - 68) > 32 || y < 56,
    ),
    412,
  )
  stubs(p, 44, 92, 82, 7, 414)
  for (const [i, arc] of (
    [
      [10, 100, 46, 56, 34],
      [126, 98, 88, 58, 34],
      [30, 70, 80, 56, 22],
      [104, 66, 62, 62, 26],
    ] as Arc[]
  ).entries())
    cane(p, arc, 2.2, 50 + i)
  growth(p, 4, 42, 108, 415, 0.6)
  growth(p, 94, 132, 108, 416, 0.6)
  return p
}
/** The way itself stays clear: whoever walks through is behind this picture's foot. */
function open() {
  const p = new Picture(136, 111)
  clump(
    p,
    wall(136, 14, 122, () => 92, 12).flatMap(([x, y, r, z]): Mass[] => {
      // Drops the middle masses and pushes the others outward until their inner edge clears the
      // way. The sine makes that edge ragged by up to 8 px on each side, which leaves at least 26
      // px between the two.
      const inward = 8 * Math.sin(y / 9)
      if (Math.abs(x - 68) < 26) return []
      return [[x < 68 ? Math.min(x, 47 + inward - r) : Math.max(x, 89 - inward + r), y, r, z]]
    }),
    422,
  )
  stubs(p, 38, 50, 106, 3, 424)
  stubs(p, 88, 100, 104, 3, 425)
  for (const [i, arc] of (
    [
      [8, 100, 40, 46, 30],
      [128, 98, 98, 50, 30],
      [22, 50, 58, 34, 16],
    ] as Arc[]
  ).entries())
    cane(p, arc, 2.2, 60 + i)
  growth(p, 4, 40, 109, 426, 0.6)
  growth(p, 96, 132, 109, 427, 0.6)
  return p
}

/** The old road, flat under the feet. */
function road() {
  const p = new Picture(56, 96)
  // The margin at the sides is needed, since `slabs` moves whole rows by about 3 px.
  slabs(p, 5, 51, 1, 95, 421)
  return p
}
/** It has sunk to one side; the rain has washed its letters pale. */
function stele() {
  const p = new Picture(37, 50)
  for (let y = 2; y < 46; y++)
    for (let x = 0; x < 27; x++) {
      // Shifts the top rows right by 4 px and the foot by 0, which gives the lean.
      const tilt = Math.round((46 - y) / 11),
        [top, end] = [Math.abs(x - 11) > 9 ? 4 : Math.abs(x - 11) > 7 ? 3 : 2, x > 22],
        side = x > 22 ? x - 22 : 0
      if (y < top + side || (end && y > 46 - side * 0.5)) continue
      // The limit grows with the square of the height: about 0.2 halfway down and 0.8 at the foot,
      // so moss climbs from below. The second part adds a little on the crown.
      const moss = noise(x, y, 8, 431) < (y / 46) ** 2 * 0.86 || (y < 9 && noise(x, y, 6, 432) > 0.68)
      let s = side ? 1.3 : 3.6 + (noise(x, y, 10, 433) - 0.5) * 1.5
      if (!side && (x === 0 || y === top)) s += 1
      if (x === 22) s -= 0.6
      p.put(x + 4 + tilt, y, tone(moss ? 'leaf' : 'stone', moss ? s - 0.7 : s))
    }
  for (const [name, x, y] of [
    ['后', 12, 9],
    ['山', 11, 21],
  ] as const) {
    // The light copy, one pixel down and right, must come first; the dark one over it then looks
    // carved.
    glyph(p, name, x + 1, y + 1, tone('stone', 5))
    glyph(p, name, x, y, tone('stone', 1))
  }
  p.rim(0.55, 0.85)
  growth(p, 2, 33, 49, 434, 0.75)
  return p
}

export default job('thicket', () =>
  spriteOutputs('v116/spr', {
    set_thicket_0: closed(),
    set_thicket_1: halfCut(),
    set_thicket_2: open(),
    set_thicket_road: road(),
    set_old_stele: stele(),
  }),
)
