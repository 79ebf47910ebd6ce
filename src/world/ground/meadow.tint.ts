import { groundKind } from './ground-warp'
import { type Letters, steps } from './letters'
import { type Noise, fractalNoise, waveNoise } from './noise'

/** The grass is tinted in squares of this many pixels. */
export const BLOCK = 4
const DITHER = [
  [0.1, 0.6],
  [0.85, 0.35],
] as const

const LUSH = [46, 88, 46] as const
const DRY = [196, 184, 104] as const
const CLOVER = [70, 110, 60] as const
const DAMP = [52, 92, 72] as const
const SHADY = [28, 58, 40] as const
const WORN = [150, 150, 96] as const

/** Lays tints over one another as glass, starting from nothing. */
class Glass {
  private r = 0
  private g = 0
  private b = 0
  private a = 0
  lay([r, g, b]: readonly [number, number, number], alpha: number): void {
    if (alpha <= 0) return
    this.a += alpha * (1 - this.a)
    const share = alpha / this.a
    this.r += (r - this.r) * share
    this.g += (g - this.g) * share
    this.b += (b - this.b) * share
  }
  /** Writes the mix and starts anew. */
  put(out: Uint8ClampedArray, i: number): void {
    out.set([this.r, this.g, this.b, Math.round(255 * this.a)], 4 * i)
    this.r = this.g = this.b = this.a = 0
  }
}
/** The drifts that colour the grass, by a point of the map. */
function drifts(): Record<'lush' | 'dry' | 'clover', Noise> {
  const [lush, dry, clover] = [fractalNoise(3), fractalNoise(7), fractalNoise(13)] as const
  return {
    lush: (x, y) => lush(x / 230, y / 230),
    dry: (x, y) => dry(x / 260 + 40, y / 260 + 11),
    clover: (x, y) => clover(x / 90 + 7, y / 90 + 3),
  }
}
const ramp = (v: number, a: number, b: number): number => Math.min(1, Math.max(0, (v - a) / (b - a)))
const threshold = (bx: number, by: number): number => DITHER[by & 1]![bx & 1]!

/**
 * Tints by what the painted ground shows; `ground` holds one pixel a block. Everything fades out softly: dithered
 * edges would show as a chequered band along the banks.
 */
export function tintByGround(
  ground: Uint8ClampedArray,
  w: number,
  h: number,
  letters: Letters,
): Uint8ClampedArray<ArrayBuffer> {
  const WATER = 3
  const kind = new Uint8Array(w * h)
  for (let i = 0; i < kind.length; i++) {
    const [r, g, b] = [ground[4 * i]!, ground[4 * i + 1]!, ground[4 * i + 2]!]
    const k = groundKind(r, g, b)
    kind[i] = k !== 1 && b > r + 6 ? WATER : k
  }
  const toDirt = steps(w, h, (x, y) => kind[y * w + x] === 2)
  const toWater = steps(w, h, (x, y) => kind[y * w + x] === WATER)
  const toForest = steps(w, h, (x, y) => letters.at(x * BLOCK, y * BLOCK) === 'F')
  const out = new Uint8ClampedArray(4 * w * h)
  const glass = new Glass()
  const drift = drifts()
  const trodden = waveNoise(21)
  for (let by = 0; by < h; by++)
    for (let bx = 0; bx < w; bx++) {
      const i = by * w + bx
      if (kind[i] !== 1) continue
      const px = bx * BLOCK + 2
      const py = by * BLOCK + 2
      // Turned against the tiles, so that no drift runs along them.
      const qx = 0.8 * px + 0.6 * py
      const qy = 0.8 * py - 0.6 * px
      glass.lay(LUSH, ramp(drift.lush(qx, qy), 0.5, 0.66) * 0.28)
      glass.lay(DRY, ramp(drift.dry(qx, qy), 0.55, 0.7) * 0.26)
      glass.lay(CLOVER, ramp(drift.clover(qx, qy), 0.64, 0.74) * 0.18)
      const damp = 1 - (toWater[i]! * BLOCK) / 32 / 2.6
      if (damp > 0) glass.lay(DAMP, 0.3 * damp)
      const shady = 1 - (toForest[i]! * BLOCK) / 32 / 2.2
      if (shady > 0) glass.lay(SHADY, 0.3 * shady)
      const worn = 1 - toDirt[i]! / 7
      if (worn > 0)
        glass.lay(WORN, 0.13 * worn * ramp(worn * (0.6 + 0.8 * trodden(px / 20, py / 20)), 0.1, 0.8))
      glass.put(out, i)
    }
  return out
}

/** A coarser tint by the terrain letters alone, for a ground whose pixels can't be read. */
export function tintByLetters(w: number, h: number, letters: Letters): Uint8ClampedArray<ArrayBuffer> {
  const toWater = letters.distance('KW')
  const toForest = letters.distance('F')
  const toRoad = letters.distance('DPST')
  const out = new Uint8ClampedArray(4 * w * h)
  const glass = new Glass()
  const drift = drifts()
  for (let by = 0; by < h; by++)
    for (let bx = 0; bx < w; bx++) {
      const x = bx * BLOCK + 2
      const y = by * BLOCK + 2
      if (letters.at(x, y) !== 'G') continue
      const th = threshold(bx, by)
      const lush = drift.lush(x, y)
      const dry = drift.dry(x, y)
      if (lush > 0.56 + 0.06 * th) glass.lay(LUSH, lush > 0.63 ? 0.3 : 0.18)
      if (dry > 0.6 + 0.06 * th) glass.lay(DRY, dry > 0.66 ? 0.3 : 0.17)
      if (drift.clover(x, y) > 0.68 + 0.05 * th) glass.lay(CLOVER, 0.2)
      const damp = 1 - toWater(x, y) / 2.6
      if (damp > 0 && damp > 0.6 * th) glass.lay(DAMP, 0.3 * damp)
      const shady = 1 - toForest(x, y) / 2.2
      if (shady > 0 && shady > 0.5 * th) glass.lay(SHADY, 0.3 * shady)
      if (toRoad(x, y) < 1.2 && th < 0.5) glass.lay(WORN, 0.12)
      glass.put(out, by * w + bx)
    }
  return out
}
