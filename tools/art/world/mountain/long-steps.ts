/** The long steps up the cliff, between two rows of kerbstones: painted whole, then cut into the pieces that lie side by side. */
import { clamp, hash, noise, rng } from '../../kit/noise'
import { tones } from '../../kit/palette'
import { Picture, tone } from '../../kit/picture'
import { mossAt, mossStep } from './rock-face'

const [W, H] = [160, 160]
/** How high the steps are, from the uppermost down: no two alike, as the rock allowed it. */
const RISES = [13, 10, 9, 11, 10, 11, 10, 12, 10, 11, 12, 11, 12]
const TOP = 8
const FOOT = TOP + RISES.reduce((sum, rise) => sum + rise)
/** Rows of a step that face us: the light edge above the riser, the riser and its dark foot. */
const FRONT = 6
/** The treads are as wide as the gap in the cliff, and a little narrower where they are far away. */
const inset = (y: number) => Math.round(3 * (1 - y / H))
const left = (y: number) => 16 + inset(y)
const right = (y: number) => 144 - inset(y)
const KERB = 12
/** The cliff's foot: from here down the flight stands free in the meadow. */
const FREE = 111
const SHADE = [0x22, 0x2c, 0x54] as const
const DUST = tone('earth', 4)
const SNOW = tones('8698b8 abbcd4 cad7e6 e2eaf2 f6f9fc')
/** None, a first fall, deep snow with a trodden track, or drifts that nobody has crossed. */
export type Snow = 0 | 1 | 2 | 3

/** So many rows of a step lie under snow: it gathers below the riser behind, and hangs over the edge. */
function covered(snow: Snow, x: number, y: number, nose: number, rise: number, mid: number): number {
  const patch = noise(x, y * 3, 17, 780) * 0.7 + noise(x, y, 5, 781) * 0.3
  if (snow === 1) return nose * clamp((patch - 0.28 - mid * 0.34) * 3.2, 0, 1)
  if (snow === 2) return nose + 0.5 + patch * 2.4 - (mid > 0.72 ? 1 : 0)
  if (snow === 3)
    return (
      nose +
      1.5 +
      clamp((noise(x, y * 1.6, 31, 782) * 1.3 + patch * 0.5 - mid * 0.1 - 0.45) * 2.2, 0, 1) * (rise - nose)
    )
  return 0
}

/** How far the shade of the rock reaches from the left: it breaks at every step. */
function shade(x: number, y: number, front: boolean): number {
  const over =
    x -
    left(y) -
    4 -
    8 * Math.sin(clamp(y / 118) * Math.PI) ** 0.7 -
    noise(y, 2, 23, 703) * 3 +
    (front ? 3 : 0)
  return over < 0 ? 0.72 : over < 3 ? 0.87 : 1
}

/** The wind has laid ridges across the steps, which show as soft folds between them. */
function drift(x: number, y: number, fold: number, edge: number): number {
  const ridge = (X: number, Y: number) =>
      noise(X + Y * 0.9, Y * 1.5 - X * 0.25, 34, 787) + noise(X, Y * 2, 13, 788) * 0.25,
    slope = (ridge(x + 3, y + 3) - ridge(x - 3, y - 3)) * 3.6,
    step = fold < 0.1 || fold > 0.94 ? -2.2 : fold > 0.6 ? -1.2 : fold > 0.42 ? 0.8 : 0
  return edge < 1.5 ? 4.4 : 3.2 + slope + step * clamp(1.7 - ridge(x, y) * 1.2, 0.45, 1)
}

function treads(p: Picture, snow: Snow): void {
  let y0 = TOP
  for (const [row, rise] of RISES.entries()) {
    // slabs of uneven length, never joint over joint
    const ends: number[] = []
    for (let x = 10 - hash(row, 1, 700) * 26, k = 0; x < W; k++) {
      x += 21 + hash(row, k, 701) * 24
      ends.push(Math.round(x))
    }
    for (let x = left(y0) - 3; x < right(y0) + 3; x++) {
      const slab = ends.findIndex((end) => x < end),
        from = x - (ends[slab - 1] ?? -99),
        to = ends[slab]! - x,
        mid = 1 - Math.abs(x - W / 2) / 64,
        light = (hash(slab, row, 705) - 0.5) * 1.1,
        // hollowed out where everybody walks
        worn = mid > 0.4 + noise(row * 9, 3, 11, 702) * 0.3 ? 1 : 0,
        sunk = hash(slab, row, 707) > 0.7 ? 1 : 0,
        nose = rise - FRONT + worn * (row % 3 ? 1 : 0) + sunk - (from < 1 || to < 2 ? 1 : 0)
      // the highest slabs reach up the path unevenly, earth trodden over their backs
      const bare = row ? 0 : 1 + hash(slab, 8, 722) * 3.4 + noise(x, 2, 4, 722) * 2
      const white = covered(snow, x, y0, nose, rise, mid)
      for (let j = snow > 1 ? 0 : Math.floor(bare); j < rise; j++) {
        const y = y0 + j,
          grain = noise(x, y * 2.2, 8, 704) - 0.5
        let s =
          j === 0 && row
            ? 2.6
            : j < nose
              ? 4 + light + grain * 0.9 + mid * 0.4
              : j === nose
                ? 5 + mid * 0.5 + light * 0.5 + grain * 0.8
                : j < rise - 1
                  ? 2.5 + light * 0.5 + grain * 0.8 - (j - nose) * 0.32
                  : 0.6
        if (from === 0) s = j < nose ? 2.2 : 0.9
        else if (from === 1 && j > nose) s += 0.7
        if (j < Math.round(white)) {
          const edge = white - j
          let t = j === 0 && row ? 1.4 : j < 2 ? 2.6 : 3.2 + grain
          if (edge < 2 && j >= nose - 1) t = 4.4
          if (snow === 3) t = drift(x, y, (j + noise(x, row * 5, 19, 786) * 5 - 2.5) / rise, edge)
          if (snow === 2 && mid > 0.6 && noise(x, y * 1.5, 6, 783) > 0.52) t -= 1.2
          if (shade(x, y, j > nose) < 1) t = Math.min(t - 0.8, 2.4)
          p.put(x, y, SNOW[Math.round(clamp(t, 0, 4))]!)
          continue
        }
        // snow throws light on what it leaves bare
        if (snow > 1) s = s * 0.8 + 0.9
        if (white && j > nose && j < white + 1.5) s -= 0.9
        const side = Math.min(x - left(y), right(y) - 1 - x)
        // moss keeps to the corners
        if (mossAt(x, y, 706, 0.7 + Math.min(0.2, side * 0.012) - (j === 0 || j > nose + 1 ? 0.05 : 0)))
          p.put(x, y, tone('leaf', mossStep(s)))
        else p.put(x, y, tone('stone', clamp(s, 0, 5.4)))
        // feet carry the path's earth up and down
        const dust = Math.max(0, 0.8 - (y - TOP) / 26, 1 - (FOOT - y) / 30) * (0.35 + mid * 0.65)
        if (j > 0 && j < nose && noise(x * 0.6, y * 1.7, 7, 708) < dust * 0.8) p.blend(x, y, DUST, 0.55)
        p.mul(x, y, shade(x, y, j > nose))
      }
    }
    y0 += rise
  }
}

/** The lowest riser stands in its own shade, among chips. */
function joinPath(p: Picture, snow: Snow): void {
  for (let x = left(H) - 2; x < right(H) + 2; x++) {
    const deep = 2 + noise(x, 3, 9, 723) * 2.4
    for (let k = 0; k < deep; k++) p.put(x, FOOT + k, SHADE, k ? 74 : 110)
  }
  if (snow > 1) {
    for (let x = left(H); x < right(H); x++) {
      const deep = snow === 3 ? 2 + noise(x, 4, 15, 728) * 6 : noise(x, 4, 11, 728) * 4 - 1
      for (let k = -1; k < deep; k++) p.put(x, FOOT + k, SNOW[deep - k < 2 ? 1 : k < 1 ? 2 : 3]!)
    }
    return
  }
  const R = rng(724)
  for (let k = 0; k < 15; k++) {
    const x = 18 + Math.floor(R() * 122),
      y = FOOT + Math.floor(R() * R() * 7) - 1,
      w = 2 + Math.floor(R() * 3)
    for (let i = 0; i < w; i++) {
      p.put(x + i, y, tone('stone', 4.3 - i * 0.3))
      p.put(x + i, y + 1, tone('stone', 2))
    }
  }
}
/** Dark and damp it is between the kerb and the rock that leans on it. */
function cleft(p: Picture): void {
  for (let y = TOP + 17; y < FREE; y++)
    for (let k = 0; k < 9; k++)
      for (const x of [left(y) - KERB + 2 - k, right(y) + KERB - 3 + k])
        if (!p.has(x, y))
          p.put(
            x,
            y,
            mossAt(x, y, 725, 0.5)
              ? tone('leaf', 0.6 + noise(x, y, 4, 726))
              : tone('stone', noise(x, y, 5, 727) * 1.9),
          )
}

/** Rough blocks go down with the flight and lean on the rock. */
function kerb(p: Picture, side: 'left' | 'right', snow: Snow): void {
  const seed = side === 'left' ? 730 : 740
  for (let y = TOP + 3, k = 0; y < 128; k++) {
    const long = 14 + Math.round(hash(k, 1, seed) * 9),
      wide = KERB + Math.round(hash(k, 2, seed) * 3),
      x = side === 'left' ? left(y) - wide + 1 : right(y) - 1,
      light = (hash(k, 5, seed) - 0.5) * 1.1
    block(p, { at: [x, y], w: wide, h: long, front: 6, light, seed: seed + k }, snow)
    y += long - 2
  }
}
/** A stone seen from above and in front: its top, and `front` rows that face us. */
interface Stone {
  at: readonly [x: number, y: number]
  w: number
  h: number
  front: number
  light: number
  seed: number
}
function block(p: Picture, { at: [l, t], w, h, front, light, seed }: Stone, snow: Snow): void {
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      const near = Math.min(i, w - 1 - i),
        [x, y] = [l + i, t + j],
        brow = h - front + (near < 2 ? -1 : 0) + (noise(x, seed, 5, seed + 3) > 0.62 ? 1 : 0),
        top = j < brow,
        g = noise(x, y * 1.3, 5, seed + 1) - 0.5
      if (near + Math.min(j, h - 1 - j) < 2) continue
      let s = top ? 3.6 + light + g * 1.3 : 2.7 + light * 0.5 + g * 1.2 - ((j - brow) / front) * 1.5
      if (i < 2) s += 0.7
      if (w - 1 - i < 2) s -= 1.2
      if (top && j < 2) s += 0.5
      if (j === brow - 1) s += 0.9
      if (j === h - 1) s = 0.4
      // its cap bulges over the brow
      const cap =
        snow === 1
          ? noise(x, y, 7, 784) * brow * 1.5 - 2
          : snow && brow + noise(x, seed, 4, 785) * 2 + (snow === 3 ? 1 + noise(seed * 7, x, 9, 789) * 7 : 0)
      if (j < cap) {
        const shady = w - 1 - i < 2 && (snow < 3 || noise(x, y, 9, 791) < 0.45),
          lit = cap - j < 2 || j < 2 || i < 2,
          t = noise(x, y, 6, 790) > 0.6 ? 2 : 3
        p.put(x, y, SNOW[shady ? 1 : j === h - 1 ? 2 : lit ? 4 : t]!)
        continue
      }
      if (cap && j < cap + 1) s -= 1
      const moss = mossAt(x, y, seed + 2, top ? 0.68 : 0.7)
      p.put(x, y, tone(moss ? 'leaf' : 'stone', moss ? mossStep(s) : s))
    }
}

/** Turf keeps the stone from ending in a line. */
function tufts(p: Picture, x0: number, x1: number, y: number, seed: number, much = 0.5): void {
  for (let x = x0; x < x1; x++) {
    if (noise(x, y, 4, seed) < 1 - much) continue
    const tall = 2 + hash(x, y, seed) * 5
    for (let k = 0; k < tall; k++) p.put(x, y - k, tone('grass', 1 + (k / tall) * 3))
  }
}

export function longSteps(snow: Snow = 0): Record<'left' | 'middle' | 'right', Picture> {
  const p = new Picture(W, H)
  treads(p, snow)
  kerb(p, 'left', snow)
  kerb(p, 'right', snow)
  cleft(p)
  joinPath(p, snow)
  const post = { w: 18, h: 30, front: 20 }
  block(p, { ...post, at: [1, 126], light: 0.3, seed: 750 }, snow)
  block(p, { ...post, at: [141, 126], light: 0, seed: 760 }, snow)
  for (const x of [0, 139]) {
    for (let i = 1; i < 20; i++) if (!p.has(x + i, 156)) p.put(x + i, 156, SHADE, 90)
    if (!snow) tufts(p, x, x + 21, 157, 751 + x, 0.45)
  }
  // turf grows up to the kerbs where they stand free
  for (let y = FREE + 3; y < 128 && !snow; y += 5) {
    tufts(p, 0, 4, y, 770, 0.6)
    tufts(p, 156, W, y, 771, 0.6)
  }
  const cut = (x: number, w: number) => {
    const part = new Picture(w, H)
    for (let y = 0; y < H; y++)
      for (let i = 0; i < w; i++) {
        const at = (y * W + x + i) * 4
        part.px.set(p.px.subarray(at, at + 4), (y * w + i) * 4)
      }
    return part
  }
  return { left: cut(0, 48), middle: cut(48, 85), right: cut(133, 27) }
}
