/** Tiny painter for icons. Shapes are laid back to front; each `on(...)` starts a new part.
 *  The painter shades round shapes from the upper left, bevels flat ones, drops a seam where one part
 *  covers another and draws one coloured outline outside the silhouette. An icon only states its shapes. */
import { fillShape } from './shape'
import { RAMPS, type RampName, type RGB } from './palette'
import { Picture } from './picture'

export type Pt = readonly [x: number, y: number]
export type Triple = readonly [number, number, number]
/** Points written as '5,3 8,2', or worked out. */
type Pts<P = Pt> = string | readonly P[]
export const points = <P = Pt>(pts: Pts<P>): readonly P[] =>
  typeof pts === 'string' ? pts.split(' ').map((pt) => pt.split(',').map(Number) as unknown as P) : pts
interface Dab {
  ramp: RampName
  tone: number
  part: number
  flat: boolean
}
const INK: RGB = [30, 26, 38]
const L = [-0.5, -0.68, 0.54] as const

export class Icon {
  private dabs: (Dab | undefined)[]
  private ramp: RampName = 'stone'
  private base = 3
  private part = 0
  constructor(
    readonly w = 24,
    readonly h = w,
  ) {
    this.dabs = new Array(w * h)
  }

  /** Choose the colour of the next shapes (`tone` = index of the mid tone in its ramp) and start a new part. */
  on(ramp: RampName, tone = 3) {
    this.ramp = ramp
    this.base = tone
    this.part++
    return this
  }
  private put(x: number, y: number, tone: number, flat: boolean) {
    if (x >= 0 && y >= 0 && x < this.w && y < this.h)
      this.dabs[y * this.w + x] = { ramp: this.ramp, tone, part: this.part, flat }
  }
  /** Round lump. */
  blob(cx: number, cy: number, rx: number, ry = rx, turn = 0) {
    const R = Math.max(rx, ry) + 1,
      co = Math.cos(turn),
      si = Math.sin(turn)
    for (let y = Math.floor(cy - R); y <= cy + R; y++)
      for (let x = Math.floor(cx - R); x <= cx + R; x++) {
        const px = x + 0.5 - cx,
          py = y + 0.5 - cy,
          u = (px * co + py * si) / rx,
          v = (-px * si + py * co) / ry,
          q = u * u + v * v
        if (q > 1) continue
        const nx = u * co - v * si,
          ny = u * si + v * co,
          lit = nx * L[0] + ny * L[1] + Math.sqrt(1 - q) * L[2]
        this.put(
          x,
          y,
          this.base + (lit < 0 ? -2 : lit < 0.38 ? -1 : lit < 0.8 ? 0 : lit < 0.95 ? 1 : 2),
          false,
        )
      }
    return this
  }
  /** Tube through points [x, y, radius]; `r` is used where a point has none. */
  tube(path: Pts<readonly number[]>, r = 1) {
    const pts = points(path)
    for (let i = 0; i + 1 < pts.length; i++) {
      const [ax, ay, ar = r] = pts[i] as number[],
        [bx, by, br = r] = pts[i + 1] as number[]
      const n = Math.ceil(Math.hypot(bx! - ax!, by! - ay!) * 3) || 1
      const len = Math.hypot(bx! - ax!, by! - ay!) || 1,
        nx = -(by! - ay!) / len,
        ny = (bx! - ax!) / len
      for (let s = 0; s <= n; s++) {
        const t = s / n,
          cx = ax! + (bx! - ax!) * t,
          cy = ay! + (by! - ay!) * t,
          rr = ar + (br - ar) * t
        for (let y = Math.floor(cy - rr); y <= cy + rr; y++)
          for (let x = Math.floor(cx - rr); x <= cx + rr; x++) {
            const dx = x + 0.5 - cx,
              dy = y + 0.5 - cy
            if (dx * dx + dy * dy > rr * rr + 0.1) continue
            const across = (dx * nx + dy * ny) / Math.max(rr, 0.8),
              lit = across * (nx * L[0] + ny * L[1])
            this.put(x, y, this.base + (lit > 0.3 ? 1 : lit < -0.3 ? -1 : 0), false)
          }
      }
    }
    return this
  }
  /** One-pixel line (curved through all points). */
  line(path: Pts, tone = this.base) {
    const pts = points(path)
    for (let i = 0; i + 1 < pts.length; i++) {
      const [ax, ay] = pts[i]!,
        [bx, by] = pts[i + 1]!,
        n = Math.max(Math.abs(bx - ax), Math.abs(by - ay)) || 1
      for (let s = 0; s <= n; s++)
        this.put(Math.round(ax + ((bx - ax) * s) / n), Math.round(ay + ((by - ay) * s) / n), tone, false)
    }
    return this
  }
  /** Flat patch, bevelled by the renderer. Corners are pixel edges. */
  poly(corners: Pts, lift = 0) {
    const pts = points(corners)
    fillShape(pts, (x, y) => this.put(x, y, this.base + lift, true))
    return this
  }
  box(x: number, y: number, w: number, h: number, lift = 0) {
    return this.poly(
      [
        [x, y],
        [x + w, y],
        [x + w, y + h],
        [x, y + h],
      ],
      lift,
    )
  }
  /** Leaf from stem to tip, `wide` pixels at its widest, with a lit vein. */
  leaf(ax: number, ay: number, bx: number, by: number, wide: number) {
    const mx = (ax + bx) / 2,
      my = (ay + by) / 2,
      len = Math.hypot(bx - ax, by - ay)
    this.blob(
      mx + (bx - ax) * 0.08,
      my + (by - ay) * 0.08,
      len * 0.52,
      wide / 2,
      Math.atan2(by - ay, bx - ax),
    )
    return this.line(
      [
        [Math.round(ax - 0.5), Math.round(ay - 0.5)],
        [Math.round(mx - 0.5), Math.round(my - 0.5)],
      ],
      this.base + 2,
    )
  }
  /** Single pixels in the current ramp. */
  dot(tone: number, ...spots: (string | Pt)[]) {
    for (const [x, y] of spots.flatMap((spot) => (typeof spot === 'string' ? points(spot) : [spot])))
      this.put(x, y, tone, false)
    return this
  }
  erase(...pts: Pt[]) {
    for (const [x, y] of pts) this.dabs[y * this.w + x] = undefined
    return this
  }
  /** Run a drawing made of helpers. */
  use(draw: (i: Icon) => void) {
    draw(this)
    return this
  }

  render(outline = true): Picture {
    const { w, h } = this,
      px = new Uint8ClampedArray(w * h * 4)
    const at = (x: number, y: number) =>
      x < 0 || y < 0 || x >= w || y >= h ? undefined : this.dabs[y * w + x]
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        const d = at(x, y)
        let c: RGB | undefined
        if (d) {
          let t = d.tone
          const up = at(x, y - 1),
            left = at(x - 1, y),
            down = at(x, y + 1),
            right = at(x + 1, y)
          if (d.flat) {
            if (!up || up.part < d.part || !left || left.part < d.part) t++
            else if (!down || !right || down.part < d.part || right.part < d.part) t--
          }
          if ((up && up.part > d.part) || (left && left.part > d.part)) t--
          const steps = RAMPS[d.ramp]
          c = steps[Math.max(0, Math.min(steps.length - 1, t))]
        } else if (outline) {
          const n = at(x, y - 1) ?? at(x - 1, y) ?? at(x, y + 1) ?? at(x + 1, y)
          if (n) {
            const k = at(x, y - 1) || at(x - 1, y) ? 0.62 : 0.35,
              o = RAMPS[n.ramp][0]!
            c = [0, 1, 2].map((i) => o[i]! * (1 - k) + INK[i]! * k) as unknown as RGB
          }
        }
        if (c) px.set([c[0], c[1], c[2], 255], (y * w + x) * 4)
      }
    return new Picture(w, h, px)
  }
}
export function drawIcon(draw: (icon: Icon) => unknown, size = 24): Picture {
  const icon = new Icon(size)
  draw(icon)
  return icon.render()
}
