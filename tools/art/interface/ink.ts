/** Brush and ink: strokes under headings, seals, the paintings in panel corners. */
import { clamp, clouds, hash, stretched } from '../kit/noise'
import { hex, mix, type RGB } from '../kit/palette'
import { Picture } from '../kit/picture'

export const INK = hex('2f2a2b')
// brush strokes: full start (left 60), dry end (right 100); the middle stretches, so any length keeps its ends
export const stroke = (ink: RGB, wild = 1) =>
  new Picture(480, 96).each((x, y) => {
    const v = (y - 48) / 48,
      body = 0.86 + (stretched(x / 26, v > 0 ? 3 : 9, 4) - 0.5) * 0.1,
      hair = stretched(x / 90, y / 2.4, 5) * 0.6 + stretched(x / 40, y / 1.5, 6) * 0.4
    const end = 480 - x,
      dry = clamp((100 - end) / 100) * wild,
      head = clamp((x - 3 - stretched(3, y / 5, 3) * 9 - v ** 4 * 8) / 2),
      tail = clamp((end - hair * 60 * wild - 3 - v * v * 12) / 3)
    return [
      mix(ink, hex('000000'), (stretched(x / 70, y / 3, 9) - 0.5) * 0.16 + 0.04),
      clamp((body - Math.abs(v)) * 22) * head * tail * clamp(1 - (dry * 1.1 - hair) * 4),
    ]
  })
const chip = (x: number, y: number) =>
  clouds(x / 7, y / 7, 12) < 0.3 || hash(x >> 1, y >> 1, 5) > 0.985 ? 0.62 : 1
/** Mask: a chipped square of cinnabar. */
export const seal = () =>
  new Picture(128, 128).each((x, y) => {
    const dx = Math.abs(x - 63.5),
      dy = Math.abs(y - 63.5),
      r = 16,
      q = 59 - (stretched(x / 8, y / 8, 3) - 0.3) * 4,
      d = Math.hypot(Math.max(0, dx - q + r), Math.max(0, dy - q + r)) - r
    return [[255, 255, 255], clamp(-d + 0.5) * chip(x, y)]
  })
/** Mask: a round seal or button face. */
export const disc = () =>
  new Picture(160, 160).each((x, y) => {
    const a = Math.atan2(y - 80, x - 80),
      r = Math.hypot(x - 79.5, y - 79.5)
    return [[255, 255, 255], clamp(76 - r + Math.sin(a * 3) * 0.9 + Math.sin(a * 7 + 1) * 0.6)]
  })
/** Mask: a brushed ring. */
export const ring = () =>
  new Picture(240, 240).each((x, y) => {
    const a = Math.atan2(y - 120, x - 120),
      t = ((a + 2.2) / 6.2832 + 1) % 1,
      r = Math.hypot(x - 119.5, y - 119.5),
      mid = 106 - t * 3 + Math.sin(a * 2) * 1.2,
      w = 4.6 + 4 * Math.sin(t * 3.1) ** 2
    const hair = stretched(t * 14, (r - mid) / 1.3 + 40, 8),
      dry = clamp((t - 0.72) / 0.28)
    return [
      [255, 255, 255],
      clamp(w - Math.abs(r - mid) + 0.5) * clamp(1 - (dry - hair * 0.95) * 3) * clamp((1 - t) * 60),
    ]
  })
// ink paintings for panel corners: brush marks as overlapping dabs
class Wash extends Picture {
  dab(x: number, y: number, r: number, a: number, c = INK) {
    for (let j = Math.floor(y - r); j <= y + r; j++)
      for (let i = Math.floor(x - r); i <= x + r; i++) {
        const d = Math.hypot(i - x, j - y)
        if (d < r) this.blend(i, j, c, a * clamp(r - d) * (0.65 + 0.35 * stretched(i / 3, j / 3, 2)))
      }
  }
  sweep(x0: number, y0: number, x1: number, y1: number, w: number, a: number, bow = 0) {
    const n = Math.hypot(x1 - x0, y1 - y0),
      nx = -(y1 - y0) / n,
      ny = (x1 - x0) / n
    for (let i = 0; i < n; i++) {
      const t = i / n,
        b = Math.sin(t * 3.14) * bow
      this.dab(
        x0 + (x1 - x0) * t + nx * b,
        y0 + (y1 - y0) * t + ny * b,
        0.6 + w * Math.sin(Math.min(1, t * 1.15) ** 0.7 * 3.05),
        a * (1 - t * 0.45),
      )
    }
  }
}
/** A branch hanging in from the upper right corner. */
export function bamboo() {
  const bam = new Wash(440, 200)
  bam.sweep(440, 18, 300, 44, 3.4, 0.5, -6)
  bam.sweep(318, 40, 150, 62, 2.4, 0.45, -8)
  bam.sweep(350, 34, 262, 96, 1.8, 0.4, 6)
  for (const [x, y, a, l, k] of [
    [400, 26, 1.9, 92, 0.5],
    [372, 32, 2.4, 84, 0.34],
    [372, 34, 1.45, 96, 0.55],
    [322, 42, 2.05, 104, 0.6],
    [318, 42, 2.65, 78, 0.36],
    [290, 66, 1.5, 92, 0.5],
    [266, 92, 2.2, 84, 0.6],
    [262, 94, 1.6, 80, 0.34],
    [232, 54, 2.3, 82, 0.5],
    [226, 54, 2.85, 92, 0.36],
    [184, 60, 2.0, 76, 0.6],
    [156, 62, 2.55, 96, 0.5],
    [152, 62, 3.05, 84, 0.36],
  ] as const)
    bam.sweep(x, y, x + Math.cos(a) * l, y + Math.sin(a) * l, 6.2, k, 5)
  return bam
}
export function hills() {
  const hills = new Wash(900, 260) // a nearer hill covers the ones behind it
  for (const [cx, h, w, a] of [
    [250, 130, 190, 0.2],
    [560, 180, 230, 0.26],
    [780, 120, 190, 0.38],
    [70, 80, 190, 0.32],
    [430, 50, 170, 0.34],
  ] as const)
    for (let x = Math.max(0, cx - w); x < Math.min(900, cx + w); x++) {
      const u = (x - cx) / w,
        top = 262 - h * (1 - Math.abs(u) ** 1.5) - clouds(x / 30, 2, cx) * 26 * (1 - Math.abs(u)),
        rim = clamp((1 - Math.abs(u)) * 5)
      for (let y = Math.floor(top); y < 260; y++) {
        const t = (y - top) / h,
          i = (y * 900 + x) * 4 + 3,
          v =
            a * clamp(1 - t * 1.3) * (0.5 + clouds(x / 9 + t * 4, y / 26, cx, 3)) +
            clamp(1 - (y - top) / 5) * 0.2
        hills.px[i] = hills.px[i]! * (1 - clamp((y - top) / 3) * rim)
        hills.blend(x, y, INK, v * rim * clamp((258 - y) / 26))
      }
    }
  return hills
}
