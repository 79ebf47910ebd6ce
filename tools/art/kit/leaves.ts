import type { RampName } from './palette'
import { type Picture, tone } from './picture'

export interface Leaf {
  /** Where it grows from, and where its tip would be if it stood straight. */
  x: number
  y: number
  len: number
  /** 0 to the right, -PI / 2 up. */
  angle: number
  /** Widest half of it, px. */
  half: number
  ramp: RampName
  s: number
  /** How far the tip hangs, as a share of the length. */
  droop?: number
  /** Where it is widest: 0 at the stalk, 1 at the tip. */
  belly?: number
  /** Light line down the middle. */
  rib?: boolean
}
/** One leaf or blade: its lit side, its shaded side, and a dark edge below that parts it from the next. */
export function leaf(p: Picture, l: Leaf) {
  const { len, half, ramp, s, droop = 0.3, belly = 0.4 } = l,
    at = (t: number) => {
      const d = droop * len * t * t
      return [l.x + Math.cos(l.angle) * len * t, l.y + Math.sin(l.angle) * len * t + d] as const
    },
    wide = (t: number) =>
      half *
      (t < belly
        ? 0.45 + 0.55 * Math.sin(((t / belly) * Math.PI) / 2)
        : Math.cos((((t - belly) / (1 - belly)) * Math.PI) / 2) ** 0.8)
  const n = Math.ceil(len * 2.5)
  for (const pass of [0, 1])
    for (let i = 0; i <= n; i++) {
      const t = i / n,
        [x, y] = at(t),
        [x2, y2] = at(t + 0.02),
        h = wide(t),
        d = Math.hypot(x2 - x, y2 - y) || 1,
        nx = -(y2 - y) / d,
        ny = (x2 - x) / d
      for (let q = -h; q <= h + 0.01; q += 0.5) {
        const X = Math.round(x + nx * q),
          Y = Math.round(y + ny * q)
        if (!pass) {
          if (h > 0.7) p.put(X, Y + 1, tone(ramp, s - 2))
          continue
        }
        const up = ny * q * 0.8 + nx * q * 0.5 // above and left of the rib
        let k = s + t * 0.5 + (up < -0.25 ? 0.7 : up > 0.6 ? -0.7 : 0)
        if (l.rib && Math.abs(q) < 0.4 && t < 0.85 && t > 0.08) k = s + 1.4
        p.put(X, Y, tone(ramp, k))
      }
    }
}
/** A shaggy dark foot where many stalks come out of the ground. */
export function tuftFoot(p: Picture, cx: number, y: number, half: number, ramp: RampName, tall = 4) {
  for (let x = -half; x <= half; x++) {
    const h = Math.round(tall * Math.sqrt(1 - (x / (half + 0.5)) ** 2)) + ((x * 7 + half) & 1)
    for (let k = 0; k < h; k++) p.put(cx + x, y - k, tone(ramp, k < 1 ? 0 : 1))
  }
}
/** Cut the lower edge into a shallow bow, as everything that spreads over the ground shows. */
export function bowFoot(p: Picture, cx: number, y: number, half: number, rise: number) {
  for (let x = 0; x < p.w; x++) {
    const u = Math.min(1, Math.abs(x + 0.5 - cx) / half),
      low = y - rise * (1 - Math.sqrt(1 - u * u)) - ((x * 5) % 3 === 0 ? 1 : 0)
    for (let k = Math.floor(low) + 1; k < p.h; k++) p.clear(x, k)
  }
}
