/**
 * Noise for baked grounds, hashed from coordinates: the same place always gives the same number. All results lie
 * in [0, 1).
 */
export type Noise = (x: number, y: number, seed: number) => number

const smooth = (f: number): number => f * f * (3 - 2 * f)

/** Blends the hashes at the corners of the unit cell round (x, y). */
const blend =
  (hash: Noise): Noise =>
  (x, y, s) => {
    const ix = Math.floor(x)
    const iy = Math.floor(y)
    const u = smooth(x - ix)
    const v = smooth(y - iy)
    const top = hash(ix, iy, s) * (1 - u) + hash(ix + 1, iy, s) * u
    const low = hash(ix, iy + 1, s) * (1 - u) + hash(ix + 1, iy + 1, s) * u
    return top * (1 - v) + low * v
  }

export const waveHash: Noise = (a, b, s) => {
  const v = Math.sin(127.1 * a + 311.7 * b + 74.7 * s) * 43758.5453
  return v - Math.floor(v)
}

/** Remembers the hashes near the origin: a bake asks for each corner thousands of times. */
const EDGE = 64
const SIDE = 256
const remembered = new Map<number, Float64Array>()
const waveCorner: Noise = (a, b, s) => {
  const i = a + EDGE
  const j = b + EDGE
  if (i < 0 || j < 0 || i >= SIDE || j >= SIDE || !Number.isInteger(s) || s > 99) return waveHash(a, b, s)
  let table = remembered.get(s)
  if (!table) remembered.set(s, (table = new Float64Array(SIDE * SIDE).fill(-1)))
  const at = j * SIDE + i
  const known = table[at]!
  return known >= 0 ? known : (table[at] = waveHash(a, b, s))
}
export const waveNoise = blend(waveCorner)
/** Frees what the noise remembered, once a bake is done. */
export const forgetNoise = (): void => remembered.clear()

export const fractalNoise: Noise = (x, y, s) =>
  0.57 * waveNoise(x, y, s) +
  0.29 * waveNoise(2.1 * x, 2.1 * y, s + 9) +
  0.14 * waveNoise(4.3 * x, 4.3 * y, s + 17)

/** Whole numbers only; the products wrap as 32-bit integers. */
export const latticeHash: Noise = (x, y, s) => {
  let h = (Math.imul(x, 374761393) + Math.imul(y, 668265263) + Math.imul(s, 1442695041)) | 0
  h = Math.imul(h ^ (h >>> 13), 1274126177)
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296
}
const latticeNoise = blend(latticeHash)
/** Noise of world pixels with bends about `size` pixels long. */
export const valueNoise = (x: number, y: number, size: number, seed: number): number =>
  latticeNoise(x / size, y / size, seed)
