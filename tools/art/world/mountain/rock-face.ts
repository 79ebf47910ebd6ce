/** Standing rock: cracked planes that catch the light from the upper left, and run on from one face to the next. */
import { clamp, hash, noise } from '../../kit/noise'
import { type Picture, tone } from '../../kit/picture'

/** Cliff faces stand this far apart, and look alike where they meet. */
export const PERIOD = 107
/** So high stand all faces where they meet. */
export const RISE = 93
interface Grain {
  wide: number
  tall: number
  seed: number
}
/** Points from one end to the other, with a value at each. */
export type Line = readonly (readonly [at: number, value: number])[]
/** The value between two points of a line; its ends hold on beyond them. */
export function along(line: Line, x: number): number {
  let [px, pv] = line[0]!
  if (x <= px) return pv
  for (const [qx, qv] of line) {
    if (x < qx) return pv + ((qv - pv) * (x - px)) / (qx - px)
    ;[px, pv] = [qx, qv]
  }
  return pv
}
const turn = (v: number, n: number) => ((v % n) + n) % n

/** The plane under a point: its tone, how far its border is, and whether that border looks into the light. */
function plane(u: number, y: number, { wide, tall, seed }: Grain, own: number) {
  const n = Math.round(PERIOD / wide),
    w = PERIOD / n,
    [gx, gy] = [Math.floor(u / w), Math.floor(y / tall)]
  let [first, second] = [1e9, 1e9],
    [ax, ay, bx, by, t] = [0, 0, 0, 0, 0]
  for (let j = gy - 2; j <= gy + 2; j++)
    for (let i = gx - 2; i <= gx + 2; i++) {
      const k = turn(i, n),
        // near its sides every face has the same planes
        s = seed + (k >= n * 0.18 && k < n * 0.8 ? own * 31 : 0),
        x = (i + (j & 1) * 0.5 + 0.1 + hash(k, j, s) * 0.6) * w,
        Y = (j + 0.1 + hash(k, j, s + 1) * 0.7) * tall,
        d = Math.hypot((u - x) / wide, (y - Y) / tall)
      if (d < first) {
        ;[second, bx, by] = [first, ax, ay]
        ;[first, ax, ay, t] = [d, x, Y, hash(k, j, s + 2)]
      } else if (d < second) [second, bx, by] = [d, x, Y]
    }
  return { t, edge: ((second - first) * wide) / 2, lit: (ax - bx) / wide + ((ay - by) / tall) * 1.3 > 0 }
}
/** The step of the stone ramp at a point; `u` runs from the face's middle. */
export function rockAt(u: number, y: number, own = 0): number {
  // columns lean a little and step back where they broke off
  const x = u + PERIOD / 2 + y * 0.16 + Math.sin(y / 11) * 1.6,
    inner = Math.abs(u) < PERIOD / 2 ? Math.cos((u / PERIOD) * Math.PI) ** 2 : 0
  // in its middle every face breaks at a height of its own
  y += inner * (hash(own, 4, 505) - 0.5) * 62
  const big = plane(x, y, { wide: 21, tall: 58, seed: 500 }, own),
    small = plane(x, y, { wide: 9, tall: 30, seed: 510 }, own)
  let s = 1.7 + big.t * 1.9 + (small.t - 0.5) * 1.3
  if (small.edge < 0.8) s += small.lit ? 0.7 : -0.6
  if (big.edge < 1.5) s += big.lit ? 1.2 : -1.9
  else if (big.edge < 4 && !big.lit) s -= 0.9
  return clamp(s, 0, 5)
}
/** Broad flanks turn toward the light or away from it, so that a wall of many faces is no fence. */
export const relief = (u: number, y: number, own: number) => {
  const fold = noise(u + y * 0.3, own * 9, 34, 526)
  return fold > 0.56 ? 0.7 : fold < 0.42 ? -0.9 : 0
}
/** Turf that hangs over an edge, blade by blade; `at` tells the edge's height. */
export function lip(p: Picture, x0: number, x1: number, at: (x: number) => number, seed: number, deep = 7) {
  for (let x = x0; x < x1; x++) {
    const y = Math.round(at(x)),
      u = turn(x - p.w / 2, PERIOD),
      long = Math.round(
        deep * 0.5 + hash(Math.floor(u), 1, seed) * deep * 0.8 + noise(u, 0, 9, seed) * deep * 0.5,
      )
    for (let k = 0; k < long; k++)
      p.put(
        x,
        y + k,
        tone('grass', k > long - 2 ? 1.2 : 4.2 - (k / long) * 2.2 + (hash(x, k >> 1, seed) > 0.7 ? 0.6 : 0)),
      )
    for (let k = 0; k < 3; k++) p.mul(x, y + long + k, 0.72)
  }
}

/** Moss grows in ragged cushions that fray at their edges: the smaller `bare`, the more there is. It stays darker than turf. */
export const mossAt = (x: number, y: number, seed: number, bare: number): boolean => {
  const u = x + Math.sin(y / 4.3 + seed) * 2.4
  return (
    noise(u, y * 1.3, 11, seed) * 0.6 +
      noise(u * 1.3, y * 1.5, 4, seed + 5) * 0.26 +
      hash(x, y >> 1, seed + 6) * 0.14 >
    bare
  )
}
export const mossStep = (s: number): number => clamp(s * 0.46 + 0.2, 0, 2.6)
