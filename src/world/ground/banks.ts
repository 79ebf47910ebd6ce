/*
 * Paints the banks of all water straight into the pixels of a ground. Two distance maps, to water
 * and to land, are made first from `water` alone, so painting can't disturb them. Each column is
 * then coloured from the top down, and stones are strewn last, over the finished banks.
 */
import { latticeHash, valueNoise } from './noise'

type Ink = readonly [r: number, g: number, b: number]
const FACE: readonly Ink[] = [
  [134, 108, 78],
  [106, 82, 64],
  [80, 62, 58],
  [56, 52, 62],
]
const STONES: readonly Ink[] = [
  [58, 64, 82],
  [92, 98, 110],
  [126, 132, 136],
  [166, 170, 166],
  [202, 203, 192],
]
const GRAVEL: readonly Ink[] = [
  [112, 92, 70],
  [136, 114, 84],
  [158, 138, 104],
]
const SHALLOWS: Ink = [122, 182, 176]
const FOAM: Ink = [214, 234, 228]
const REACH = 16

/** Steps from every pixel to the nearest one that is (not) water, up to `REACH`. */
function steps(water: (i: number) => boolean, W: number, H: number): Uint8Array {
  // The sweep forwards carries distances from the left and above, the one backwards from the right
  // and below. `near` only ever lowers a value, so what has nothing close by stays at `REACH`.
  const far = new Uint8Array(W * H)
  for (let i = 0; i < far.length; i++) far[i] = water(i) ? 0 : REACH
  const near = (i: number, j: number): void => {
    if (far[j]! + 1 < far[i]!) far[i] = far[j]! + 1
  }
  for (let i = W; i < far.length; i++) {
    near(i, i - 1)
    near(i, i - W)
  }
  for (let i = far.length - W - 1; i >= 0; i--) {
    near(i, i + 1)
    near(i, i + W)
  }
  return far
}

/**
 * Gives water its banks: a face of earth where the land stands above it, gravel where it runs out flat, shallows, a
 * thin line of foam, and stones that lie half in the wet.
 */
export function layBanks(out: Uint8ClampedArray, water: (i: number) => boolean, W: number, H: number): void {
  const toWater = steps(water, W, H)
  const toLand = steps((i) => !water(i), W, H)
  const put = (i: number, [r, g, b]: Ink, share = 1): void => {
    out[4 * i] = out[4 * i]! + (r - out[4 * i]!) * share
    out[4 * i + 1] = out[4 * i + 1]! + (g - out[4 * i + 1]!) * share
    out[4 * i + 2] = out[4 * i + 2]! + (b - out[4 * i + 2]!) * share
  }
  // `under` counts the water pixels since the last land above. It starts at `REACH`, so water at
  // the top edge isn't taken for the foot of a bank.
  for (let x = 0; x < W; x++)
    for (let y = 0, under = REACH; y < H; y++) {
      const i = y * W + x
      if (!water(i)) {
        under = 0
        const d = toWater[i]!
        if (d >= REACH) continue
        // With both noises at 0.5 this is 4.5: gravel for d = 1 to 4, a greenish tint for 5 and 6.
        // At 1 or less there is no gravel.
        const flat = 9 * valueNoise(x, y, 34, 41) - 1.5 + 3 * valueNoise(x, y, 5, 42)
        if (d < flat) put(i, GRAVEL[Math.floor(latticeHash(x >> 1, y, 43) * 3)]!, d < 3 ? 0.95 : 0.8)
        else if (d < flat + 2) put(i, [70, 92, 58], 0.5)
        continue
      }
      under++
      const d = toLand[i]!
      // The noise is read at a fixed y, so the height of a face changes only along x and holds for
      // all its pixels in a column.
      const tall = 3 + 5 * valueNoise(x, 7, 15, 44)
      if (under <= tall) {
        const s = (3.6 * under) / tall + 1.2 * (valueNoise(x, y, 4, 45) - 0.5)
        put(i, FACE[Math.max(0, Math.min(3, Math.floor(s)))]!)
      } else if (under < tall + 1.6) put(i, latticeHash(x >> 2, y, 46) < 0.55 ? FOAM : [52, 82, 100], 0.85)
      else if (d === 1 && under > 3) put(i, FOAM, latticeHash(x >> 1, y >> 1, 47) < 0.6 ? 0.8 : 0.25)
      else if (d < REACH) {
        const shallow = 1 - (d + 5 * valueNoise(x, y, 11, 48)) / REACH
        if (shallow > 0) put(i, SHALLOWS, shallow > 0.5 ? 0.5 : shallow > 0.22 ? 0.3 : 0.14)
      }
    }
  const CELL = 11
  // Leaving out the outer cells keeps stones off the edges, which matters as `put` checks no
  // bounds.
  for (let cy = 1; cy < H / CELL - 2; cy++)
    for (let cx = 1; cx < W / CELL - 2; cx++) {
      const x = Math.floor((cx + latticeHash(cx, cy, 51)) * CELL)
      const y = Math.floor((cy + latticeHash(cx, cy, 52)) * CELL)
      const i = y * W + x
      const wet = water(i)
      const off = wet ? toLand[i]! : toWater[i]!
      const much = valueNoise(x, y, 60, 53)
      if (off > (wet ? 6 : 5) || latticeHash(cx, cy, 54) > 0.15 + 0.75 * much) continue
      // Squaring the hash makes small stones commoner than big ones.
      stone(put, W, x, y, 2.4 + 5 * latticeHash(cx, cy, 55) ** 2 + 1.5 * much, wet)
    }
}

function stone(
  put: (i: number, ink: Ink, share?: number) => void,
  W: number,
  x: number,
  y: number,
  r: number,
  wet: boolean,
): void {
  const tall = 0.72 * r
  for (let v = -Math.ceil(tall); v <= tall + 2; v++)
    for (let u = -Math.ceil(r) - 1; u <= r + 1; u++) {
      const i = (y + v) * W + x + u
      const q = (u / r) ** 2 + (v / tall) ** 2
      if (q <= 1) {
        // Light falls from the upper left: the middle starts at 2.4, the top at 4.3 and the bottom
        // at 0.5, before the grain is added. Wet stones stop short of the palest ink.
        const light = 2.4 - (1.1 * u) / r - (1.9 * v) / tall + (latticeHash(x + u, y + v, 56) - 0.5) * 0.8
        put(i, STONES[Math.max(0, Math.min(wet ? 3 : 4, Math.floor(light)))]!)
      } else if ((u / (r + 1)) ** 2 + ((v - 1.5) / (tall + 0.6)) ** 2 <= 1)
        put(i, wet ? FOAM : [44, 54, 62], wet ? 0.75 : 0.45)
    }
}
