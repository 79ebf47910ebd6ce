/**
 * Noise for baked grounds, hashed from coordinates: the same place always gives the same number. All results lie
 * in [0, 1).
 */
import { hash3 } from '../../core/random'

export type Noise = (x: number, y: number) => number

const smooth = (f: number): number => f * f * (3 - 2 * f)

export const waveHash = (a: number, b: number, seed: number): number => {
  const v = Math.sin(127.1 * a + 311.7 * b + 74.7 * seed) * 43758.5453
  return v - Math.floor(v)
}

const EDGE = 64
const SIDE = 256
/** Noise of one seed. Its corners are remembered while it is held, since a bake asks for each thousands of times. */
export function waveNoise(seed: number): Noise {
  const known = new Float64Array(SIDE * SIDE).fill(-1)
  const corner = (a: number, b: number): number => {
    if (a < -EDGE || b < -EDGE || a >= SIDE - EDGE || b >= SIDE - EDGE) return waveHash(a, b, seed)
    const at = (b + EDGE) * SIDE + a + EDGE
    const v = known[at]!
    return v >= 0 ? v : (known[at] = waveHash(a, b, seed))
  }
  return (x, y) => {
    const ix = Math.floor(x)
    const iy = Math.floor(y)
    const u = smooth(x - ix)
    const top = corner(ix, iy) * (1 - u) + corner(ix + 1, iy) * u
    const low = corner(ix, iy + 1) * (1 - u) + corner(ix + 1, iy + 1) * u
    const v = smooth(y - iy)
    return top * (1 - v) + low * v
  }
}
/** Three sizes of noise in one. */
export function fractalNoise(seed: number): Noise {
  const [a, b, c] = [waveNoise(seed), waveNoise(seed + 9), waveNoise(seed + 17)] as const
  return (x, y) => 0.57 * a(x, y) + 0.29 * b(2.1 * x, 2.1 * y) + 0.14 * c(4.3 * x, 4.3 * y)
}

/** A stable share of 1 for two whole numbers; another seed gives others. */
export const latticeHash = (x: number, y: number, seed: number): number => hash3(x, y, seed) / 4294967296
/** Noise of world pixels with bends about `size` pixels long. */
export function valueNoise(px: number, py: number, size: number, seed: number): number {
  const x = px / size
  const y = py / size
  const ix = Math.floor(x)
  const iy = Math.floor(y)
  const u = smooth(x - ix)
  const v = smooth(y - iy)
  const top = latticeHash(ix, iy, seed) * (1 - u) + latticeHash(ix + 1, iy, seed) * u
  const low = latticeHash(ix, iy + 1, seed) * (1 - u) + latticeHash(ix + 1, iy + 1, seed) * u
  return top * (1 - v) + low * v
}
