import { fine, hex, mix, type RGB, tones } from '../palette'

/** The ground is painted as (ink, step) pairs and turned into colours at the very end, so every effect
 *  (shadow, tuft, worn edge) is a change of step and no colour outside the ramps can appear. */
const STEPS = 14
const lush = fine('3c5c40 4e7446 5f8a4b 73a053 88b25d 9fc36b b9d37f', STEPS),
  dry = fine('465c3f 5b7547 748c4d 8ba156 a0b362 b6c574 ced78c', STEPS)
export const INKS: RGB[][] = [
  lush,
  lush.map((c, i) => mix(c, dry[i]!, 0.33)),
  lush.map((c, i) => mix(c, dry[i]!, 0.66)),
  dry,
  fine('54403c 73574a 8f6f55 a98863 bd9d72 ccae82 dbc298 ead8b4', STEPS), // earth
  fine('4d443e 6b5c4b 8a7859 a8946c c2ae82 d6c59b e8dcb8', STEPS), // sand
  fine('2c5766 386a78 467d87 568f94 6da3a2 89b8af a9cdbe cfe4d4 eef6ea', STEPS), // water
  fine('3f454d 575e64 70777a 8a908e a1a59f b7b9b0 cccbbf e0ddcf', STEPS), // stone
  fine('3b2b31 56403b 745646 917054 ab8964 c3a47a d8bf94', STEPS), // planks
  ['f6f0e0', 'ecd27c', 'e7b3c0', 'b9c3ea', 'd98a5a', 'b8653f', 'a08a4a', 'd9b65c'].map(hex), // petals and fallen leaves
  fine('3b2f30 4d3d38 634f43 7a6350 927a60 ab9475', STEPS), // hoed soil
]
export const INK = { turf: 0, earth: 4, sand: 5, water: 6, stone: 7, plank: 8, dots: 9, soil: 10 } as const

/** The picture in progress. */
export class Inked {
  readonly ink: Uint8Array
  readonly step: Float32Array
  constructor(
    readonly w: number,
    readonly h: number,
  ) {
    this.ink = new Uint8Array(w * h)
    this.step = new Float32Array(w * h)
  }
  inside(x: number, y: number) {
    return x >= 0 && y >= 0 && x < this.w && y < this.h
  }
  put(x: number, y: number, ink: number, step: number) {
    if (this.inside(x, y)) {
      const i = y * this.w + x
      this.ink[i] = ink
      this.step[i] = step
    }
  }
  /** Lighten or darken what is there. */
  shift(x: number, y: number, d: number) {
    if (this.inside(x, y)) this.step[y * this.w + x]! += d
  }
  pixels(): Uint8ClampedArray {
    const out = new Uint8ClampedArray(this.w * this.h * 4),
      flat = INKS.map((r) => r.flat())
    for (let i = 0, j = 0; i < this.ink.length; i++, j += 4) {
      const r = flat[this.ink[i]!]!,
        n = r.length / 3,
        s = this.step[i]!,
        k = (s < 0 ? 0 : s >= n ? n - 1 : s | 0) * 3
      out[j] = r[k]!
      out[j + 1] = r[k + 1]!
      out[j + 2] = r[k + 2]!
      out[j + 3] = 255
    }
    return out
  }
}

/** Shallow water over mud: greener and duller than the stream. */
export const PADDY_WATER = tones('3d5350 4a665f 58796f 6a8f82 86aa98 b3cdb6 dfead2')
