/** Coordinate noise: every picture is the same on every run. All results lie in [0, 1). */
export function hash(x: number, y: number, seed = 0): number {
  let h = (Math.imul(x | 0, 374761393) + Math.imul(y | 0, 668265263) + Math.imul(seed | 0, 974634777)) | 0
  h = Math.imul(h ^ (h >>> 13), 1274126177)
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296
}
/** Smooth noise of one feature size f (px). */
export function noise(x: number, y: number, f: number, seed = 0): number {
  const px = x / f,
    py = y / f,
    ix = Math.floor(px),
    iy = Math.floor(py)
  let u = px - ix,
    v = py - iy
  u = u * u * (3 - 2 * u)
  v = v * v * (3 - 2 * v)
  const a = hash(ix, iy, seed),
    b = hash(ix + 1, iy, seed),
    c = hash(ix, iy + 1, seed),
    d = hash(ix + 1, iy + 1, seed)
  return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v
}
/** Two octaves, turned against each other so that the lattice never shows. */
export function fbm(x: number, y: number, f: number, seed = 0): number {
  return noise(0.8 * x + 0.6 * y, 0.8 * y - 0.6 * x, f, seed) * 0.66 + noise(x, y, f * 0.43, seed + 17) * 0.34
}
export const clamp = (v: number, a = 0, b = 1) => (v < a ? a : v > b ? b : v)
export const smooth = (v: number, a: number, b: number) => {
  const t = clamp((v - a) / (b - a))
  return t * t * (3 - 2 * t)
}
/** A small seeded generator for placing things in order. */
export function rng(seed: number): () => number {
  let i = 0
  return () => hash(++i, seed, 77)
}
/** Noise for marks that are longer one way: divide x and y yourself, e.g. `stretched(x / 40, y / 3)`. */
export const stretched = (x: number, y: number, seed = 0) => noise(x, y, 1, seed)
/** Several octaves of it: clouds, washes, rock faces. */
export function clouds(x: number, y: number, seed = 0, octaves = 4): number {
  let sum = 0,
    all = 0
  for (let i = 0, a = 0.5; i < octaves; i++, a /= 2, x *= 2, y *= 2) {
    sum += a * stretched(x, y, seed + i)
    all += a
  }
  return sum / all
}
const BAYER = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5]
/** -0.5 to 0.5, an ordered threshold: turns a smooth value into a few tones with a drawn-looking edge. */
export const bayer = (x: number, y: number) => (BAYER[(y & 3) * 4 + (x & 3)]! + 0.5) / 16 - 0.5

/** How far a point is from the nearest crack of dried mud, in px; \`wrap\` lets the pattern repeat after so many px. */
export function rift(x: number, y: number, size: number, seed: number, wrap = size << 16): number {
  const n = Math.round(wrap / size),
    round = (v: number) => ((v % n) + n) % n,
    [cx, cy] = [Math.floor(x / size), Math.floor(y / size)]
  let [first, second] = [99, 99]
  for (let j = -1; j <= 1; j++)
    for (let i = -1; i <= 1; i++) {
      const [kx, ky] = [round(cx + i), round(cy + j)],
        d = Math.hypot(
          x - (cx + i + 0.15 + hash(kx, ky, seed) * 0.7) * size,
          (y - (cy + j + 0.15 + hash(kx, ky, seed + 1) * 0.7) * size) * 1.15,
        )
      if (d < first) [first, second] = [d, first]
      else if (d < second) second = d
    }
  return (second - first) / 2
}
