import { clamp } from '../kit/noise'
import type { RampName } from '../kit/palette'
import { Picture, stamp, tone } from '../kit/picture'

/** One leaf along a bent line: widest at `belly`, its light half toward the upper left, its own dark edge against the leaf behind. */
export function leaf(
  p: Picture,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  wide: number,
  ramp: RampName,
  s: number,
  droop = 0,
  belly = 0.6,
) {
  if (wide > 2.5 && s > -5) leaf(p, x0, y0, x1, y1, wide + 1.8, ramp, -9, droop, belly)
  const flat = s < -5,
    n = Math.ceil(Math.hypot(x1 - x0, y1 - y0) * 2),
    dx = (x1 - x0) / n,
    dy = (y1 - y0) / n,
    L = Math.hypot(dx, dy),
    nx = -dy / L,
    ny = dx / L
  for (let k = 0; k <= n; k++) {
    const u = k / n,
      half = (wide * Math.sin(Math.PI * u ** (Math.log(0.5) / Math.log(belly))) ** 0.8) / 2 + 0.35,
      cx = x0 + dx * k,
      cy = y0 + dy * k + droop * u * u
    for (let q = -half; q <= half; q += 0.5) {
      const lit = -(nx * q) - ny * q * 1.2 // > 0 on the side toward the light
      p.put(
        Math.floor(cx + nx * q),
        Math.floor(cy + ny * q),
        flat
          ? tone(ramp, ramp === 'cream' ? 1.5 : 1)
          : tone(
              ramp,
              clamp(s + (Math.abs(q) < 0.4 && wide > 3 ? 0.9 : lit > 0 ? 0.55 : -0.65) + u * 0.6, 0, 6),
            ),
      )
    }
  }
}
const BASE = 33 // where a plant meets the soil in its 32 x 40 cell
type Grow = (p: Picture, x: number, stage: number) => void
const sprout: Grow = (p, x) =>
  [
    [-9, 2],
    [0, 5],
    [8, 1],
  ].forEach(([d, up]) => {
    stamp(p, x + d! - 3, BASE - up! - 4, 'ab..ab/.abab./..cc../..c...', {
      a: tone('bamboo', 5),
      b: tone('bamboo', 4),
      c: tone('bamboo', 2),
    })
  })
const radish: Grow = (p, x, st) => {
  if (st === 3)
    for (let y = -9; y <= 1; y++)
      for (let i = -6; i < 6; i++)
        if (((i + 0.5) / 6) ** 2 + ((y + 3) / 5.4) ** 2 < 1)
          p.put(
            x + i,
            BASE + y,
            y > 0 ? tone('soil', 2) : tone(y < -3 ? 'blossom' : 'cream', (y < -3 ? 3.6 : 4.4) - i * 0.22),
          ) // the shoulder of the root, half in the soil
  const k = [0, 7, 11, 14][st]!,
    y = BASE - (st === 3 ? 7 : 1)
  for (const [a, s] of [
    [-1.05, 2.2],
    [1.05, 1.8],
    [-0.7, 3],
    [0.75, 2.4],
    [-0.3, 3.4],
    [0.32, 2.9],
  ] as const)
    leaf(p, x, y, x + Math.sin(a) * k, y - Math.cos(a) * k * 1.15, st + 2.6, 'leaf', s + 0.5, st * 0.8)
}
const bokchoy: Grow = (p, x, st) => {
  const k = [0, 6, 9, 12][st]!
  for (const [a, s] of [
    [-1.2, 2.2],
    [1.2, 1.8],
    [-0.5, 2.6],
    [0.55, 2.3],
    [-0.85, 3.2],
    [0.85, 2.7],
    [0, 3.4],
  ] as const) {
    const tx = x + Math.sin(a) * k * 0.95,
      ty = BASE - Math.cos(a) * k * 0.9 - k * 0.35
    leaf(
      p,
      x + Math.sin(a) * 2,
      BASE,
      x + Math.sin(a) * k * 0.5,
      BASE - k * 0.62,
      2 + st,
      'cream',
      3.6 + s * 0.25,
    )
    leaf(p, x + Math.sin(a) * k * 0.42, BASE - k * 0.5, tx, ty - 2, 3.2 + st * 1.8, 'tea', s + 0.4, 0, 0.55)
  }
}
const scallion: Grow = (p, x, st) => {
  const tall = [0, 9, 16, 23][st]!
  for (const [d, a, s] of [
    [-7, -0.1, 2.2],
    [6, 0.12, 1.8],
    [-3, -0.05, 3],
    [3, 0.06, 2.5],
    [0, 0, 3.4],
  ] as const)
    for (const f of [-0.18, 0.16]) {
      const n = tall * (f < 0 ? 1 : 0.84)
      for (let k = 0; k < n; k++) {
        const u = k / n,
          X = Math.round(x + d + (a + f) * k * (0.5 + u * 0.7))
        p.put(X, BASE - k, tone(u < 0.16 ? 'cream' : 'osm', u < 0.16 ? 4.4 : s + 1.3 + u))
        if (u < 0.85) p.put(X + 1, BASE - k, tone(u < 0.16 ? 'cream' : 'osm', u < 0.16 ? 3 : s - 0.2))
      }
    }
}
const strawberry: Grow = (p, x, st) => {
  const k = [0, 5, 7, 8.5][st]!
  for (const [a, s] of [
    [-1.35, 2],
    [1.35, 1.7],
    [-0.8, 2.8],
    [0.8, 2.3],
    [-0.2, 3.2],
    [0.3, 2.8],
  ] as const) {
    const X = x + Math.sin(a) * k,
      Y = BASE - 3 - Math.cos(a) * k * 0.8
    leaf(p, x, BASE, X, Y, 1, 'tea', 2)
    for (const t of [-1, 0, 1])
      leaf(p, X, Y + 1, X + t * (2.4 + st * 0.5), Y - 4 + Math.abs(t) * 3, 3.2 + st * 0.3, 'tea', s + 0.7)
  }
  if (st === 2)
    for (const [i, j] of [
      [-6, 6],
      [3, 9],
      [8, 4],
    ] as const) {
      p.rect(x + i - 1, BASE - j, 3, 1, tone('cream', 5))
      p.rect(x + i, BASE - j - 1, 1, 3, tone('cream', 5))
      p.put(x + i, BASE - j, tone('straw', 4))
    }
  if (st === 3)
    for (const [i, j] of [
      [-8, 3],
      [-1, 1],
      [7, 2],
      [4, 8],
    ] as const) {
      '.ggg./rrrrd/rsrrd/.rsd./..d..'.split('/').forEach((r, b) => {
        ;[...r].forEach((c, q) => {
          if (c !== '.')
            p.put(
              x + i + q - 2,
              BASE - j + b - 2,
              c === 'g'
                ? tone('bamboo', 4)
                : tone(c === 's' ? 'straw' : 'red', c === 'r' ? 3.4 : c === 'd' ? 2 : 4),
            )
        })
      })
    }
}
/** Rows: radish, bokchoy, scallion, strawberry; columns: stages 0-3. */
export function cropSheet(): Picture {
  const out = new Picture(128, 160)
  ;[radish, bokchoy, scallion, strawberry].forEach((grow, row) => {
    for (let st = 0; st < 4; st++) {
      const p = new Picture(32, 40)
      ;(st ? grow : sprout)(p, 16, st)
      out.blit(p.rim(0.58, 0.85), st * 32, row * 40)
    }
  })
  return out
}
