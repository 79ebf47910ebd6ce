/** Seamless squares of ground for maps that are put together from materials: each side runs on into the opposite one. */
import { job } from '../../kit/job'
import { clamp, hash, rng } from '../../kit/noise'
import { Picture } from '../../kit/picture'
import { INK, INKS } from '../../kit/ground/inks'
import { GRASS } from '../../kit/ground/meadow'

/**
 * Builds seamless ground tiles on two planes, an ink number and a fractional step for each pixel,
 * and turns them into colours only at the end. A painter fills a `Square` from a function of x and
 * y; where it needs details it strews them on top, in an order that counts: `put` replaces what
 * lies there, while `shift` adds to the step alone. `picture()` comes last. Coordinates and noise
 * lattices both wrap at `SIZE`, and that is what makes opposite sides meet.
 */
const SIZE = 256
/**
 * The second `%` is needed because a remainder keeps its sign: -1 becomes 255, not -1.
 */
const wrap = (v: number) => ((v % SIZE) + SIZE) % SIZE

/** Smooth noise that closes on itself; `f` is rounded so that it fits. */
function noise(x: number, y: number, f: number, seed: number, tall = f) {
  // A whole number of cells must fit the side, or the last cell would break off at the seam. For
  // `f` 42 that gives 6 cells of about 42.7 px. The floor of 1 keeps `% n` from dividing by zero
  // when `f` is larger than twice the square.
  const n = Math.max(1, Math.round(SIZE / f)),
    m = Math.max(1, Math.round(SIZE / tall)),
    u = (wrap(x) / SIZE) * n,
    v = (wrap(y) / SIZE) * m,
    i = Math.floor(u),
    j = Math.floor(v),
    s = (t: number) => t * t * (3 - 2 * t),
    at = (a: number, b: number) => hash((i + a) % n, (j + b) % m, seed),
    p = s(u - i),
    q = s(v - j)
  // Blends the four corners of the cell. Since `at` takes corners modulo `n` and `m`, the last
  // cell runs toward the first column and row again.
  return (at(0, 0) * (1 - p) + at(1, 0) * p) * (1 - q) + (at(0, 1) * (1 - p) + at(1, 1) * p) * q
}
/**
 * The weights add up to 1, so the sum keeps the range of a single `noise`, and thresholds can be
 * compared between the two.
 */
const fbm = (x: number, y: number, f: number, seed: number) =>
  noise(x, y, f, seed) * 0.62 + noise(x, y, f * 0.43, seed + 17) * 0.38

/** A square in ink and step, as the big grounds are painted; whatever runs over an edge comes in at the other. */
class Square {
  /**
   * Index into `INKS`, so it must name an existing ramp; `picture()` looks it up unchecked.
   */
  private readonly ink = new Uint8Array(SIZE * SIZE)
  /**
   * Kept as fractions and unclamped, so that several small shifts add up before `picture()` rounds
   * them.
   */
  private readonly step = new Float32Array(SIZE * SIZE)
  constructor(base: (x: number, y: number) => readonly [ink: number, step: number]) {
    for (let y = 0; y < SIZE; y++) for (let x = 0; x < SIZE; x++) this.put(x, y, ...base(x, y))
  }
  /**
   * Overwrites the step as well, so shifts made earlier at this pixel are lost.
   */
  put(x: number, y: number, ink: number, step: number) {
    const i = wrap(Math.floor(y)) * SIZE + wrap(Math.floor(x))
    this.ink[i] = ink
    this.step[i] = step
    return this
  }
  shift(x: number, y: number, by: number) {
    this.step[wrap(Math.floor(y)) * SIZE + wrap(Math.floor(x))]! += by
    return this
  }
  /** One spot in each cell of so many px, so that nothing lines up or piles up. */
  strew(cell: number, chance: number, seed: number, put: (x: number, y: number, r: () => number) => void) {
    // Rounded so that whole cells fill the square: 11 asks for 23 cells of about 11.1 px.
    const n = Math.round(SIZE / cell)
    for (let j = 0; j < n; j++)
      for (let i = 0; i < n; i++) {
        // Each cell has its own generator, so a callback may draw as many numbers as it likes
        // without moving the spots in other cells. Within a cell the order is fixed: chance, x, y,
        // then whatever the callback draws.
        const r = rng(Math.floor(hash(i, j, seed) * 1e9))
        if (r() < chance) put(Math.floor(((i + r()) * SIZE) / n), Math.floor(((j + r()) * SIZE) / n), r)
      }
    return this
  }
  stone(x: number, y: number, r: number, step = 8) {
    const ry = r * 0.72
    // Runs one row past the stone, because the shade is the same ellipse moved down by one: pixels
    // in the moved ellipse but outside the stone get darker. On the stone, the step rises to the
    // left and top; with `step` 8 the left tip has 9.4 and the bottom 5.4.
    for (let j = -Math.ceil(ry); j <= ry + 1; j++)
      for (let i = -Math.ceil(r); i <= r; i++) {
        if ((i / r) ** 2 + (j / ry) ** 2 <= 1)
          this.put(x + i, y + j, INK.stone, step - (i / r) * 1.4 - (j / ry) * 2.6)
        else if ((i / r) ** 2 + ((j - 1) / ry) ** 2 <= 1) this.shift(x + i, y + j, -2.4)
      }
  }
  tuft(x: number, y: number, rows: string, ink: number, base: number) {
    rows.split('/').forEach((row, j) => {
      ;[...row].forEach((c, i) => {
        // Letters run from darkest to lightest around `base`: with 7, `a` gives 4 and `e` gives
        // 11. Other characters leave the ground as it is.
        const k = 'abcde'.indexOf(c)
        if (k >= 0) this.put(x + i, y + j, ink, base + [-3, -1.6, 0.4, 2.2, 4][k]!)
      })
    })
  }
  picture(): Picture {
    const p = new Picture(SIZE, SIZE)
    for (let i = 0; i < this.ink.length; i++) {
      const ramp = INKS[this.ink[i]!]!
      // Steps beyond either end of the ramp take its last colour there, so painters may overshoot
      // freely.
      p.put(i % SIZE, Math.floor(i / SIZE), ramp[clamp(Math.floor(this.step[i]!), 0, ramp.length - 1)]!)
    }
    return p
  }
}
/** One-pixel columns a few pixels tall: they break the border between two tones into blades. */
function blade(x: number, y: number, seed: number) {
  // Both heights divide 256, so no blade is cut off at the seam.
  const tall = [4, 8][Math.floor(hash(x, 0, seed) * 2)]!
  return hash(x, Math.floor(y / tall), seed + 1) - 0.5
}

const turf = (x: number, y: number, dark: number): readonly [number, number] => {
  const b = blade(x, y, 800)
  // Picks one of the inks 0 to 3 and then a step. With noise at 0.5 and `b` at 0 the ink is
  // floor(0.18 * 7) = 1, and the step is 7.4 less `dark`.
  return [
    clamp(Math.floor((fbm(x, y, 128, 802) + b * 0.1 - 0.32) * 7), 0, 3),
    7.4 - dark + (fbm(x, y, 128, 803) - 0.5) * 2 + (fbm(x, y, 42, 804) - 0.5) * 4 + b * 0.8,
  ]
}
const tuftOf = (r: () => number) => GRASS[Math.floor(r() * GRASS.length)]!

const grass = () => {
  const q = new Square((x, y) => turf(x, y, 1.5))
  q.strew(11, 0.45, 810, (x, y, r) => {
    // three blades that catch the light
    q.shift(x, y, 1.8)
      .shift(x, y + 1, 1.2)
      .shift(x + 2, y, 1.4)
      .shift(x + 1, y + 2, -1.3)
    if (r() < 0.5) q.shift(x - 1, y + 1, 1.2)
  })
  q.strew(30, 0.5, 811, (x, y, r) => {
    // `tuftOf` draws before the ink does; swapping them would change every tuft.
    q.tuft(x, y, tuftOf(r), Math.floor(r() * 3), 7)
  })
  return q.picture()
}

const path = () => {
  const q = new Square((x, y) => [
    INK.earth,
    8.4 +
      (fbm(x, y, 64, 820) - 0.5) * 3.4 +
      (noise(x, y, 21, 821, 10) > 0.6 ? 0.9 : 0) -
      (noise(x, y, 32, 822, 14) > 0.66 ? 0.9 : 0),
  ])
  q.strew(13, 0.4, 823, (x, y, r) => {
    const by = r() < 0.6 ? -1.2 : 1.1
    for (let i = 0, n = 2 + r() * 4; i < n; i++) q.shift(x + i, y, by)
  })
  q.strew(25, 0.4, 824, (x, y, r) => {
    q.stone(x, y, 1.7 + r() * 1.3)
  })
  return q.picture()
}

/** Needles, leaves of many years, roots and moss under old trees. */
const forest = () => {
  const q = new Square((x, y) =>
    fbm(x, y, 50, 830) + (noise(x, y, 5, 838) - 0.5) * 0.16 + blade(x, y, 832) * 0.1 > 0.57
      ? [INK.turf, 2.6 + (fbm(x, y, 20, 831) - 0.5) * 4 + blade(x, y, 832) * 0.9]
      : [INK.soil, 6 + (fbm(x, y, 36, 833) - 0.5) * 4 + (noise(x, y, 4, 834) - 0.5) * 2],
  )
  q.strew(7, 0.62, 835, (x, y, r) => {
    // a fallen leaf: two or three pixels and its shade
    const tone = 4 + Math.floor(r() * 4)
    // The shade lies in the row below even when the second pixel is lifted by one, which makes the
    // leaf look curled off the ground.
    q.shift(x, y + 1, -2).shift(x + 1, y + 1, -2)
    q.put(x, y, INK.dots, tone).put(x + 1, y - (r() < 0.4 ? 1 : 0), INK.dots, tone)
  })
  q.strew(43, 0.6, 836, (x, y, r) => {
    // Stays within 0.6 either way, so the root moves less than a row per column and never tears
    // apart.
    const lean = (r() - 0.5) * 1.2
    for (let i = 0, n = 7 + r() * 8; i < n; i++) {
      q.put(x + i, y + i * lean, INK.plank, 5.6 - (i % 4 === 3 ? 1.4 : 0))
      q.shift(x + i, y + i * lean + 1, -2.2)
    }
  })
  q.strew(37, 0.7, 837, (x, y, r) => {
    q.tuft(x, y, tuftOf(r), 0, 4.6)
  })
  return q.picture()
}

/** Broken rock: large pieces lie among small ones on grit. */
const scree = () => {
  const q = new Square((x, y) => [
    fbm(x, y, 42, 840) > 0.58 ? INK.sand : INK.stone,
    5 + (fbm(x, y, 32, 841) - 0.5) * 3 + (hash(x, y, 842) - 0.5) * 1.6 + (noise(x, y, 4, 843) - 0.5) * 2.4,
  ])
  // Runs from small to large, so that big pieces cover small ones and not the reverse.
  for (const [cell, chance, least, more] of [
    [6, 0.5, 1.4, 0.8],
    [11, 0.55, 2.2, 1.6],
    [24, 0.6, 4, 3],
  ] as const)
    q.strew(cell, chance, 844 + cell, (x, y, r) => {
      const size = least + r() * more
      q.stone(x, y, size, 7.4 + r() * 1.6)
      // a broken edge, so that no piece is an egg
      if (size > 3.4)
        for (let i = 0; i < size * 0.8; i++)
          q.shift(x + i * 0.7, y - size * 0.3 + i * 0.6, -1.8).shift(
            x - 1 + i * 0.7,
            y - size * 0.3 + i * 0.6,
            0.9,
          )
    })
  q.strew(43, 0.4, 847, (x, y, r) => {
    q.tuft(x, y, tuftOf(r), 3, 5)
  })
  return q.picture()
}

export const water = () => {
  const q = new Square((x, y) => [
    INK.water,
    4.3 +
      (noise(x, y, 64, 850, 28) - 0.5) * 2.2 +
      (noise(x, y, 32, 853, 12) - 0.5) * 1.6 +
      (noise(x, y, 43, 851, 14) > 0.72 ? 0.8 : 0),
  ])
  q.strew(23, 0.6, 852, (x, y, r) => {
    // The second glint is shorter and lies two rows lower: for `n` 9 the first covers x to x + 8,
    // the second x + 4 to x + 7. Below 6 there is no second one.
    const n = Math.floor(4 + r() * 9)
    for (let i = 0; i < n; i++) q.shift(x + i, y, 1.7)
    for (let i = 2; i < n - 3; i++) q.shift(x + i + 2, y + 2, 1)
  })
  return q.picture()
}

/** Broken slabs as the mountain gives them, fitted together by hand, with earth and moss in the joints. */
const stone = () => {
  const [across, down] = [10, 15],
    [cw, ch] = [SIZE / across, SIZE / down]
  const slab = (i: number, j: number) => {
    // Only the random values use wrapped indexes; the position keeps the raw `i` and `j`. Slab -1
    // is therefore slab 9 moved left by a full square, and the joints close across the seam.
    const [u, v] = [(i + across) % across, (j + down) % down]
    return {
      x: (i + 0.5 + (v % 2) * 0.5 + (hash(u, v, 862) - 0.5) * 0.62) * cw,
      y: (j + 0.5 + (hash(u, v, 863) - 0.5) * 0.5) * ch,
      tone: hash(u, v, 864) * 2.2,
    }
  }
  return new Square((x, y) => {
    // a crooked hand cuts no straight edge
    const px = x + (noise(x, y, 9, 867) - 0.5) * 4,
      py = y + (noise(x, y, 9, 868) - 0.5) * 3,
      [i, j] = [Math.floor(px / cw), Math.floor(py / ch)],
      near = []
    for (let b = j - 2; b <= j + 2; b++)
      for (let a = i - 2; a <= i + 2; a++) {
        const at = slab(a, b)
        // Vertical distance counts more, so slabs come out wider than tall.
        near.push({ ...at, d: Math.hypot(px - at.x, (py - at.y) * 1.35) })
      }
    near.sort((a, b) => a.d - b.d)
    const [mine, next] = near as [(typeof near)[0], (typeof near)[0]],
      edge = next.d - mine.d
    if (edge < 3.4)
      return noise(x, y, 21, 860) > 0.46
        ? [INK.turf, 4.4 + (noise(x, y, 4, 861) - 0.5) * 4]
        : [INK.earth, 3.6 + (noise(x, y, 4, 861) - 0.5) * 3]
    // Points from this slab to its neighbour. A neighbour to the left gives -1 and a bright rim,
    // one to the right gives 1 and a dark rim.
    const lit = (next.x - mine.x + (next.y - mine.y) * 1.6) / Math.hypot(next.x - mine.x, next.y - mine.y),
      rim = edge < 6.4 ? (lit < 0 ? 1.5 : -2.2) : 0
    return [INK.stone, 7.2 + mine.tone + rim + (fbm(x, y, 13, 866) - 0.5) * 2.4]
  }).picture()
}

const terrainTextures = () => ({
  grass_path_upper: grass(),
  grass_path_lower: path(),
  grass_forest_lower: forest(),
  grass_scree_lower: scree(),
  grass_water_lower: water(),
  grass_stone_lower: stone(),
})

export default job('terrain textures', () =>
  Object.fromEntries(
    Object.entries(terrainTextures()).map(([name, picture]) => [`v116/terrain/${name}.webp`, picture]),
  ),
)
