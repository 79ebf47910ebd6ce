import { fillShape } from './shape'
import { hash } from './noise'
import { Picture } from './picture'
import { RAMPS, type RampName, type RGB } from './palette'

interface Paint {
  ramp: RampName
  /** shifts the shade along the ramp, in steps */
  bias?: number
  /** strength of the pixel grain, in steps */
  grain?: number
  /** per-pixel shade offset in steps, from the point on the picture */
  texture?: (x: number, y: number) => number
}
interface Cell {
  z: number
  n: [number, number, number]
  paint: Paint
  part: number
}
const LIGHT = norm([-0.5, -0.72, 0.62])
function norm(v: [number, number, number]): [number, number, number] {
  const l = Math.hypot(...v) || 1
  return [v[0] / l, v[1] / l, v[2] / l]
}
export const lightOn = (n: [number, number, number]) => {
  const m = norm(n)
  return Math.max(0, m[0] * LIGHT[0] + m[1] * LIGHT[1] + m[2] * LIGHT[2])
}

/** A picture built from little solids (x right, y down, z toward the viewer): the solids are depth-tested,
 *  lit from the upper left, and every pixel is snapped to a step of its colour ramp. */
export class Solid {
  private cells: (Cell | undefined)[]
  private over: (RGB | null | undefined)[]
  private part = 0
  constructor(
    readonly w: number,
    readonly h: number,
  ) {
    this.cells = new Array(w * h)
    this.over = new Array(w * h)
  }
  /** The next shapes belong to a new part; a dark seam is drawn where parts overlap. */
  nextPart() {
    this.part++
    return this
  }
  set(x: number, y: number, z: number, n: [number, number, number], paint: Paint) {
    if (x < 0 || y < 0 || x >= this.w || y >= this.h) return
    const i = y * this.w + x,
      c = this.cells[i]
    if (!c || z >= c.z) this.cells[i] = { z, n, paint, part: this.part }
  }
  ellipsoid(cx: number, cy: number, cz: number, rx: number, ry: number, rz: number, paint: Paint, turn = 0) {
    const R = Math.max(rx, ry),
      co = Math.cos(turn),
      si = Math.sin(turn)
    for (let y = Math.floor(cy - R); y <= cy + R; y++)
      for (let x = Math.floor(cx - R); x <= cx + R; x++) {
        const px = x + 0.5 - cx,
          py = y + 0.5 - cy
        const u = (px * co + py * si) / rx,
          v = (-px * si + py * co) / ry,
          q = 1 - u * u - v * v
        if (q <= 0) continue
        const k = Math.sqrt(q),
          nx = u / rx,
          ny = v / ry
        this.set(x, y, cz + rz * k, norm([nx * co - ny * si, nx * si + ny * co, k / rz]), paint)
      }
    return this
  }
  /** A tapering limb from a to b. */
  limb(a: [number, number, number], b: [number, number, number], ra: number, rb: number, paint: Paint) {
    const n = Math.max(2, Math.ceil(Math.hypot(b[0] - a[0], b[1] - a[1], b[2] - a[2]) * 1.5))
    for (let i = 0; i <= n; i++) {
      const t = i / n,
        r = ra + (rb - ra) * t
      this.ellipsoid(
        a[0] + (b[0] - a[0]) * t,
        a[1] + (b[1] - a[1]) * t,
        a[2] + (b[2] - a[2]) * t,
        r,
        r,
        r,
        paint,
      )
    }
    return this
  }
  /** A flat polygon with one normal. */
  poly(pts: [number, number][], z: number, n: [number, number, number], paint: Paint) {
    const normal = norm(n)
    fillShape(pts, (x, y) => this.set(x, y, z, normal, paint))
    return this
  }
  rect(x: number, y: number, w: number, h: number, z: number, n: [number, number, number], paint: Paint) {
    return this.poly(
      [
        [x, y],
        [x + w, y],
        [x + w, y + h],
        [x, y + h],
      ],
      z,
      n,
      paint,
    )
  }
  /** A single finished pixel on top of everything (eyes, whiskers, glints); null erases. */
  dot(x: number, y: number, c: RGB | null) {
    if (x >= 0 && y >= 0 && x < this.w && y < this.h) this.over[y * this.w + x] = c
    return this
  }
  /** Light, seams and outline: RGBA pixels. */
  render({ outline = true, seam = 1.6, ambient = 0.32 } = {}): Picture {
    const { w, h } = this,
      out = new Uint8ClampedArray(w * h * 4),
      at = (x: number, y: number) => (x < 0 || y < 0 || x >= w || y >= h ? undefined : this.cells[y * w + x])
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        const i = y * w + x,
          c = this.cells[i]
        let rgb: RGB | undefined
        if (c) {
          const steps = RAMPS[c.paint.ramp],
            dot = c.n[0] * LIGHT[0] + c.n[1] * LIGHT[1] + c.n[2] * LIGHT[2]
          let s = (ambient + (1 - ambient) * Math.max(0, dot)) * (steps.length - 0.6)
          s +=
            (c.paint.bias ?? 0) + (c.paint.texture?.(x, y) ?? 0) + (hash(x, y) - 0.5) * (c.paint.grain ?? 0)
          for (const [dx, dy] of [
            [1, 0],
            [-1, 0],
            [0, -1],
            [0, 1],
          ] as const) {
            const o = at(x + dx, y + dy)
            if (o && o.z > c.z + seam) {
              s -= o.part === c.part ? 0.7 : 1.5
              break
            }
          }
          if (outline && (!at(x + 1, y) || !at(x, y + 1) || !at(x - 1, y) || !at(x, y - 1)))
            s = at(x + 1, y) && at(x, y + 1) ? s - 0.9 : Math.min(s - 1.7, 1.9) // weak toward the light, dark away from it
          rgb = steps[Math.max(0, Math.min(steps.length - 1, Math.floor(s)))]
        }
        const o = this.over[i]
        if (o !== undefined) rgb = o ?? undefined
        if (rgb) out.set([...rgb, 255], i * 4)
      }
    return new Picture(w, h, out)
  }
}
