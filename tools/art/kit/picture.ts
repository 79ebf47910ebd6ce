import { createCanvas } from '@napi-rs/canvas'
import { RAMPS, type RampName, type RGB } from './palette'

/** An RGBA picture with the few drawing acts that pixel art needs. Every painter of the kit ends in one. */
export class Picture {
  readonly px: Uint8ClampedArray
  constructor(
    readonly w: number,
    readonly h: number,
    px?: Uint8ClampedArray,
  ) {
    this.px = px ?? new Uint8ClampedArray(w * h * 4)
  }
  has(x: number, y: number) {
    return x >= 0 && y >= 0 && x < this.w && y < this.h && this.px[(y * this.w + x) * 4 + 3]! > 0
  }
  put(x: number, y: number, c: RGB, a = 255) {
    x |= 0
    y |= 0
    if (x < 0 || y < 0 || x >= this.w || y >= this.h) return
    const i = (y * this.w + x) * 4
    this.px[i] = c[0]
    this.px[i + 1] = c[1]
    this.px[i + 2] = c[2]
    this.px[i + 3] = a
  }
  /** Lay a colour over what is there; `a` runs from 0 to 1. */
  blend(x: number, y: number, c: RGB, a = 1) {
    x |= 0
    y |= 0
    if (x < 0 || y < 0 || x >= this.w || y >= this.h || a <= 0) return
    const i = (y * this.w + x) * 4,
      p = this.px,
      ba = p[i + 3]! / 255,
      o = a + ba * (1 - a)
    for (let k = 0; k < 3; k++) p[i + k] = (c[k]! * a + p[i + k]! * ba * (1 - a)) / o
    p[i + 3] = o * 255
  }
  /** Ask every pixel for its colour and cover. */
  each(f: (x: number, y: number) => readonly [RGB, number] | undefined) {
    for (let y = 0; y < this.h; y++)
      for (let x = 0; x < this.w; x++) {
        const r = f(x, y)
        if (r) this.blend(x, y, r[0], r[1])
      }
    return this
  }
  clear(x: number, y: number) {
    if (x >= 0 && y >= 0 && x < this.w && y < this.h) this.px[(y * this.w + x) * 4 + 3] = 0
  }
  get(x: number, y: number): RGB {
    const i = (y * this.w + x) * 4
    return [this.px[i]!, this.px[i + 1]!, this.px[i + 2]!]
  }
  rect(x: number, y: number, w: number, h: number, c: RGB) {
    for (let j = 0; j < h; j++) for (let i = 0; i < w; i++) this.put(x + i, y + j, c)
    return this
  }
  /** Draw another picture over this one. */
  blit(s: Picture, x0: number, y0: number, flip = false) {
    for (let y = 0; y < s.h; y++)
      for (let x = 0; x < s.w; x++) {
        const i = (y * s.w + (flip ? s.w - 1 - x : x)) * 4,
          a = s.px[i + 3]! / 255,
          X = x0 + x,
          Y = y0 + y
        if (!a || X < 0 || Y < 0 || X >= this.w || Y >= this.h) continue
        const j = (Y * this.w + X) * 4,
          b = this.px[j + 3]! / 255,
          o = a + b * (1 - a)
        for (let k = 0; k < 3; k++) this.px[j + k] = (s.px[i + k]! * a + this.px[j + k]! * b * (1 - a)) / o
        this.px[j + 3] = o * 255
      }
    return this
  }
  /** Multiply the colour of one pixel (shadows inside a sprite). */
  mul(x: number, y: number, k: number) {
    if (!this.has(x, y)) return
    const i = (y * this.w + x) * 4
    this.px[i]! *= k
    this.px[i + 1]! *= k * 0.8 + 0.2 * Math.sqrt(k)
    this.px[i + 2]! *= k * 0.4 + 0.6 * Math.sqrt(k)
  }
  /** Outline in each pixel's own colour, darkened: strong below and right, weak toward the light. */
  rim(strong = 0.58, weak = 0.78) {
    const edge: [number, number, number][] = []
    for (let y = 0; y < this.h; y++)
      for (let x = 0; x < this.w; x++)
        if (this.has(x, y)) {
          if (!this.has(x, y + 1) || !this.has(x + 1, y)) edge.push([x, y, strong])
          else if (!this.has(x, y - 1) || !this.has(x - 1, y)) edge.push([x, y, weak])
        }
    for (const [x, y, k] of edge) this.mul(x, y, k)
    return this
  }
  canvas() {
    const c = createCanvas(this.w, this.h),
      g = c.getContext('2d'),
      d = g.createImageData(this.w, this.h)
    d.data.set(this.px)
    g.putImageData(d, 0, 0)
    return c
  }
}
/** Text picture: each letter names a colour; dots and blanks are clear. */
export function stamp(p: Picture, x0: number, y0: number, rows: string, key: Record<string, RGB>) {
  rows.split('/').forEach((r, y) => {
    ;[...r].forEach((ch, x) => {
      const c = key[ch]
      if (c) p.put(x0 + x, y0 + y, c)
    })
  })
}
/** Step s of a ramp, clamped. */
export const tone = (r: RampName, s: number): RGB => {
  const q: RGB[] = RAMPS[r]
  return q[Math.max(0, Math.min(q.length - 1, Math.floor(s)))]!
}
