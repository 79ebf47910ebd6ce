import { clamp, hash, noise, rng } from './noise'
import { RAMPS, type RampName } from './palette'
import { type Picture, tone } from './picture'
import { lightOn } from './solid'

/** One rounded mass of leaves: centre, radii, and how far it stands toward the viewer. */
export interface Lobe {
  x: number
  y: number
  rx: number
  ry: number
  z: number
}
interface Leafy {
  ramp: RampName
  seed: number
  /** leaf shapes, as rows of 0 (own step), + (one lighter), - (one darker) */
  leaves?: string[]
  /** px between leaves */
  gap?: number
  /** how much the single mass, against the whole crown, decides the light */
  mass?: number
  bias?: number
  /** px by which noise frays the masses */
  rag?: number
  /** share of the leaf places that are filled */
  cover?: number
}
const ROUND = ['.+0./+000/.00-', '+0./000/.0-', '.+0/+00/00-', '+00./.00-']

/** Leaves are stamped dark to light over a lumpy height field: big light forms first, leaf edges only as a fringe. */
export function crown(p: Picture, lobes: Lobe[], o: Leafy) {
  const steps = RAMPS[o.ramp].length,
    gap = o.gap ?? 3,
    leaves = o.leaves ?? ROUND,
    mass = o.mass ?? 0.58
  const x0 = Math.min(...lobes.map((l) => l.x - l.rx)),
    x1 = Math.max(...lobes.map((l) => l.x + l.rx)),
    y0 = Math.min(...lobes.map((l) => l.y - l.ry)),
    y1 = Math.max(...lobes.map((l) => l.y + l.ry))
  const cx = (x0 + x1) / 2,
    cy = (y0 + y1) / 2,
    R = (x1 - x0) / 2,
    S = (y1 - y0) / 2
  const rag = o.rag ?? 7,
    top = (px: number, py: number) => {
      const x =
          px +
          (noise(px, py, 8, o.seed + 6) - 0.5) * rag +
          (noise(px, py, 3.5, o.seed + 8) - 0.5) * rag * 0.5,
        y = py + (noise(px, py, 8, o.seed + 7) - 0.5) * rag // twigs, not balls
      let z = -1e9,
        n: [number, number, number] | undefined,
        edge = 0
      for (const l of lobes) {
        const u = (x - l.x) / l.rx,
          v = (y - l.y) / l.ry,
          q = 1 - u * u - v * v
        if (q <= 0) continue
        const k = Math.sqrt(q),
          h = l.z + k * l.rx * 0.7
        if (h > z) {
          z = h
          n = [u, v, k]
          edge = k
        }
      }
      return n && { z, n, edge }
    }
  /** The light on one point of the crown, in steps of the ramp. */
  const lit = (x: number, y: number): number | undefined => {
    const t = top(x, y)
    if (!t) return
    const u = (x - cx) / R,
      v = (y - cy) / S,
      whole = lightOn([u, v, Math.sqrt(Math.max(0.05, 1 - u * u - v * v))]),
      before = top(x - 4, y - 5)
    const s = (0.23 + 0.8 * (mass * lightOn(t.n) + (1 - mass) * whole)) * (steps - 0.8) + (o.bias ?? 0)
    return before && before.z > t.z + 5 ? s - 1.1 : s // another mass stands between this one and the light
  }
  for (let y = Math.floor(y0); y <= y1; y++)
    for (let x = Math.floor(x0); x <= x1; x++) {
      // the depth between the leaves: one step darker, never a hole
      const t = top(x, y)
      if (t && t.edge > 0.3) p.put(x, y, tone(o.ramp, Math.max(0.4, lit(x, y)! - 0.75)))
    }
  const list: { x: number; y: number; s: number; k: number }[] = []
  for (let gy = Math.floor(y0 / gap); gy <= y1 / gap; gy++)
    for (let gx = Math.floor(x0 / gap); gx <= x1 / gap; gx++) {
      const x = (gx + hash(gx, gy, o.seed)) * gap,
        y = (gy + hash(gx, gy, o.seed + 1)) * gap,
        s = lit(x, y)
      if (s === undefined || hash(gx, gy, o.seed + 4) > (o.cover ?? 0.6)) continue
      list.push({
        x,
        y,
        s: s + (hash(gx, gy, o.seed + 2) - 0.5) * 0.5,
        k: Math.floor(hash(gx, gy, o.seed + 3) * leaves.length),
      })
    }
  list.sort((a, b) => a.s - b.s)
  for (const l of list)
    leaves[l.k]!.split('/').forEach((r, j) => {
      ;[...r].forEach((c, i) => {
        if (c !== '.')
          p.put(
            Math.round(l.x) + i - 2,
            Math.round(l.y) + j - 1,
            tone(o.ramp, clamp(l.s + (c === '+' ? 0.7 : c === '-' ? -1 : 0), 0, steps - 1)),
          )
      })
    })
  holes(p)
  return p.rim(0.62, 0.86)
}
/** Close single clear pixels inside, drop single loose ones outside. */
function holes(p: Picture) {
  for (let y = 1; y < p.h - 1; y++)
    for (let x = 1; x < p.w - 1; x++) {
      const n = +p.has(x + 1, y) + +p.has(x - 1, y) + +p.has(x, y + 1) + +p.has(x, y - 1)
      if (!p.has(x, y) && n >= 3) p.put(x, y, p.get(p.has(x, y + 1) ? x : x + 1, p.has(x, y + 1) ? y + 1 : y))
      else if (p.has(x, y) && n === 0) p.clear(x, y)
    }
}
/** Masses spread over an egg-shaped crown: a ring of outer ones behind, big ones in front. */
export function masses(
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  r: number,
  n: number,
  seed: number,
): Lobe[] {
  const out: Lobe[] = [{ x: cx, y: cy, rx: rx * 0.74, ry: ry * 0.74, z: -r }],
    R = rng(seed)
  for (let i = 0; i < n; i++) {
    const a = (i / n) * 6.283 + R() * 0.5,
      k = 0.82 + R() * 0.22,
      q = r * (0.72 + R() * 0.4)
    out.push({
      x: cx + Math.cos(a) * (rx - q) * k,
      y: cy + Math.sin(a) * (ry - q * 0.85) * k,
      rx: q,
      ry: q * 0.84,
      z: Math.sin(a) * 4,
    })
  }
  for (let i = 0; i < n * 0.6; i++) {
    const a = (i / (n * 0.6)) * 6.283 + 0.6 + R() * 0.6,
      k = 0.36 + R() * 0.22,
      q = r * (0.8 + R() * 0.35)
    out.push({
      x: cx + Math.cos(a) * rx * k,
      y: cy + Math.sin(a) * ry * k,
      rx: q,
      ry: q * 0.82,
      z: 8 + Math.sin(a) * 7,
    })
  }
  for (const l of out.slice(1))
    for (let i = 0; i < 3; i++) {
      // clumps on the lit side of every mass
      const a = 2.2 + R() * 3.4,
        q = l.rx * (0.34 + R() * 0.2)
      out.push({
        x: l.x + Math.cos(a) * l.rx * 0.6,
        y: l.y + Math.sin(a) * l.ry * 0.55,
        rx: q,
        ry: q * 0.78,
        z: l.z + l.rx * 0.42,
      })
    }
  return out
}
/** Blossoms or fruit: small dots of another ramp, thicker where the light falls. */
export function dots(p: Picture, ramp: RampName, seed: number, share: number, shape = '32/21') {
  for (let y = 3; y < p.h - 4; y += 4)
    for (let x = 3; x < p.w - 4; x += 4) {
      const X = x + Math.floor(hash(x, y, seed) * 4),
        Y = y + Math.floor(hash(x, y, seed + 1) * 4)
      if (
        !p.has(X - 2, Y - 2) ||
        !p.has(X + 3, Y + 3) ||
        hash(x, y, seed + 2) > share * (0.3 + noise(x, y, 22, seed) * 1.4)
      )
        continue
      const dark = p.get(X, Y)[1] < 95 ? -1 : 0
      shape.split('/').forEach((r, j) => {
        ;[...r].forEach((c, i) => {
          if (c !== '.') p.put(X + i, Y + j, tone(ramp, +c + dark + 1))
        })
      })
    }
}

/** How a trunk or branch looks, for `Solid`. */
export const bark = (seed: number, ramp: RampName = 'bark') => ({
  ramp,
  bias: 0.1,
  texture: (x: number, y: number) =>
    noise(x * 4.2, y, 11, seed) > 0.6 ? -1 : noise(x * 4.2, y, 9, seed + 1) > 0.7 ? 0.8 : 0,
})

/** The light under a crown: the upper trunk lies in its shade. */
export function shadeUnder(p: Picture, y0: number, y1: number) {
  for (let y = 0; y < y1; y++)
    for (let x = 0; x < p.w; x++) if (y < y0 || noise(x, y, 9, 4) * (y1 - y0) > y - y0) p.mul(x, y, 0.66)
}
