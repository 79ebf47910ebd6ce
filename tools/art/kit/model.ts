import { hash } from './noise'
import { RAMPS, type RampName } from './palette'
import { Picture } from './picture'

/**
 * Things with wheels, seen from any side: solids in a space of their own (forward, to the right, up), looked at from
 * above at the angle of the game's ground, lit from the upper left and snapped to the steps of their ramps.
 */
type V = readonly [forward: number, right: number, up: number]
interface Hit {
  t: number
  n: V
}
/** Where a ray enters a solid and leaves it; both normals point out. */
type Span = readonly [enter: Hit, leave: Hit]
export type Shape = (from: V, along: V) => Span | null
export interface Paint {
  ramp: RampName
  /** Shifts the shade, in steps of the ramp. */
  bias?: number
  /** The same at a point of the thing: boards, bands, rivets. */
  marks?: (at: V, n: V) => number
}
interface Part {
  shape: Shape
  hole?: Shape
  paint: Paint
  name?: string
  /** Thin and high: its shadow would be a line of its own on the ground. */
  thin?: true
}

/** The ground is seen from this height: a square tile of it is drawn this much lower than wide. */
const [DEEP, HIGH] = [0.58, 0.815]
const LIGHT: V = [-0.42, 0.12, 0.85]

const dot = (a: V, b: V): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2]
const less = (a: V, b: V): V => [a[0] - b[0], a[1] - b[1], a[2] - b[2]]
const plus = (a: V, b: V, k = 1): V => [a[0] + b[0] * k, a[1] + b[1] * k, a[2] + b[2] * k]
const unit = (a: V): V => {
  const l = Math.hypot(...a) || 1
  return [a[0] / l, a[1] / l, a[2] / l]
}

/** What lies behind all these planes, each given by its outward normal and a point on it. */
export const hull =
  (...planes: readonly (readonly [n: V, on: V])[]): Shape =>
  (from, along) => {
    let enter: Hit = { t: -1e9, n: [0, 0, 1] }
    let leave: Hit = { t: 1e9, n: [0, 0, 1] }
    for (const [n, on] of planes) {
      const speed = dot(along, n)
      const ahead = dot(less(on, from), n)
      if (Math.abs(speed) < 1e-9) {
        if (ahead < 0) return null
        continue
      }
      const t = ahead / speed
      if (speed < 0) enter = t > enter.t ? { t, n } : enter
      else leave = t < leave.t ? { t, n } : leave
    }
    return enter.t < leave.t ? [enter, leave] : null
  }
export const box = (f0: number, f1: number, r0: number, r1: number, u0: number, u1: number): Shape =>
  hull(
    [
      [-1, 0, 0],
      [f0, r0, u0],
    ],
    [
      [1, 0, 0],
      [f1, r1, u1],
    ],
    [
      [0, -1, 0],
      [f0, r0, u0],
    ],
    [
      [0, 1, 0],
      [f1, r1, u1],
    ],
    [
      [0, 0, -1],
      [f0, r0, u0],
    ],
    [
      [0, 0, 1],
      [f1, r1, u1],
    ],
  )
export const ball = (at: V, size: V): Shape => {
  const into = (v: V): V => [v[0] / size[0], v[1] / size[1], v[2] / size[2]]
  return (from, along) => {
    const [o, d] = [into(less(from, at)), into(along)]
    const [a, b, c] = [dot(d, d), dot(o, d), dot(o, o) - 1]
    const q = b * b - a * c
    if (q <= 0) return null
    const end = (t: number): Hit => ({ t, n: unit(into(plus(o, d, t))) })
    return [end((-b - Math.sqrt(q)) / a), end((-b + Math.sqrt(q)) / a)]
  }
}
/** A round bar from a to b, cut straight at both ends. */
export const bar = (a: V, b: V, radius: number): Shape => {
  const axis = unit(less(b, a))
  const flat = (v: V): V => plus(v, axis, -dot(v, axis))
  const ends = hull([plus([0, 0, 0], axis, -1), a], [axis, b])
  return (from, along) => {
    const cut = ends(from, along)
    if (!cut) return null
    const [o, d] = [flat(less(from, a)), flat(along)]
    const [aa, bb, cc] = [dot(d, d), dot(o, d), dot(o, o) - radius * radius]
    if (aa < 1e-9) return cc < 0 ? cut : null
    const q = bb * bb - aa * cc
    if (q <= 0) return null
    const side = (t: number): Hit => ({ t, n: unit(plus(o, d, t)) })
    const enter = side((-bb - Math.sqrt(q)) / aa)
    const leave = side((-bb + Math.sqrt(q)) / aa)
    const span: Span = [enter.t > cut[0].t ? enter : cut[0], leave.t < cut[1].t ? leave : cut[1]]
    return span[0].t < span[1].t ? span : null
  }
}

interface Seen {
  depth: number
  n: V
  at: V
  /** How far down the ground it stands, from the middle of the thing. */
  near: number
  part: Part
}
export interface Look {
  w: number
  h: number
  /** Where the middle of the thing touches the ground. */
  foot: readonly [number, number]
  /** Which way it is headed, in degrees: 0 to the right, 90 to the viewer, −90 away. */
  heading: number
  scale?: number
  /** Only what this says of a pixel stays. */
  keep?: (seen: Pick<Seen, 'near' | 'at'> & { name?: string }) => boolean
}

export class Model {
  private readonly parts: Part[] = []
  add(shape: Shape, paint: Paint, own: Omit<Part, 'shape' | 'paint'> = {}): this {
    this.parts.push({ shape, paint, ...own })
    return this
  }
  /** A spoked wheel across the way; `turn` in radians. */
  wheel([f, r, u]: V, radius: number, turn: number, rim: Paint, spoke: Paint, spokes = 4): this {
    const wide = 1.5
    const disc = (size: number, half: number): Shape => bar([f, r - half, u], [f, r + half, u], size)
    this.add(disc(radius, wide), rim, { hole: disc(radius - 2.2, wide + 1) })
    for (let i = 0; i < spokes; i++) {
      const a = turn + (i * 2 * Math.PI) / spokes
      const end: V = [f + Math.cos(a) * (radius - 2), r, u - Math.sin(a) * (radius - 2)]
      this.add(bar([f, r, u], end, 0.9), spoke)
    }
    return this.add(disc(2.3, wide + 0.6), rim)
  }

  private ray(from: V, along: V, parts = this.parts): Seen | null {
    let best: Seen | null = null
    for (const part of parts) {
      const span = part.shape(from, along)
      if (!span) continue
      let [first] = span
      const gone = part.hole?.(from, along)
      if (gone && gone[0].t <= first.t && gone[1].t > first.t) {
        if (gone[1].t >= span[1].t) continue
        first = { t: gone[1].t, n: plus([0, 0, 0], gone[1].n, -1) }
      }
      if (best && first.t >= best.depth) continue
      best = { depth: first.t, n: first.n, at: plus(from, along, first.t), near: 0, part }
    }
    return best
  }

  picture({ w, h, foot, heading, scale = 1, keep }: Look): Picture {
    const a = (heading * Math.PI) / 180
    const [cos, sin] = [Math.cos(a), Math.sin(a)]
    const own = (x: number, y: number, u: number): V => [x * cos + y * sin, y * cos - x * sin, u]
    const away = own(0, -HIGH, -DEEP)
    const light = unit(own(...LIGHT))
    const cells: (Seen | null)[] = []
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        const [sx, sy] = [(x + 0.5 - foot[0]) / scale, (y + 0.5 - foot[1]) / scale]
        const seen = this.ray(plus(own(sx, sy * DEEP, -sy * HIGH), away, -300), away)
        if (seen) seen.near = seen.at[0] * sin + seen.at[1] * cos
        cells.push(seen)
      }
    const at = (x: number, y: number) => (x < 0 || y < 0 || x >= w || y >= h ? null : cells[y * w + x])
    const out = new Picture(w, h)
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        const seen = at(x, y)
        if (!seen) continue
        const { ramp, bias = 0, marks } = seen.part.paint
        const steps = RAMPS[ramp]
        let s = (0.4 + 0.6 * Math.max(0, dot(seen.n, light))) * (steps.length - 0.7) + bias
        s += (marks?.(seen.at, seen.n) ?? 0) + (hash(x, y) - 0.5) * 0.25
        const sides = [at(x + 1, y), at(x - 1, y), at(x, y - 1), at(x, y + 1)]
        if (sides.some((o) => o && o.part !== seen.part && o.depth < seen.depth - 1.6)) s -= 1.2
        // the outline: weak toward the light, dark away from it
        if (!sides[0] || !sides[3]) s = Math.min(s - 1.8, 1)
        else if (!sides[1] || !sides[2]) s = Math.min(s - 1, 2.4)
        if (keep && !keep({ near: seen.near, at: seen.at, name: seen.part.name })) continue
        out.put(x, y, steps[Math.max(0, Math.min(steps.length - 1, Math.floor(s)))]!)
      }
    return out
  }

  /** What it covers of the ground, under a high sun. */
  shadow({ w, h, foot, heading }: Look): Picture {
    const a = (heading * Math.PI) / 180
    const [cos, sin] = [Math.cos(a), Math.sin(a)]
    const own = (x: number, y: number, u: number): V => [x * cos + y * sin, y * cos - x * sin, u]
    const solid = this.parts.filter((part) => !part.thin)
    return new Picture(w, h).each((x, y) =>
      this.ray(own(x + 0.5 - foot[0], (y + 0.5 - foot[1]) / DEEP, 0), [0, 0, 1], solid)
        ? [[40, 46, 70], 0.3]
        : undefined,
    )
  }
}
