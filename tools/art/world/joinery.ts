import { clamp, fbm, hash, noise } from '../kit/noise'
import type { RampName } from '../kit/palette'
import { type Picture, tone } from '../kit/picture'

/** A plank or beam: light upper/left edge, dark lower/right edge, long grain between. s is the ramp step of its face. */
export function board(
  p: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  ramp: RampName,
  s: number,
  seed = 0,
) {
  const long = w >= h
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      const grain = noise(long ? i : i * 7, long ? j * 7 : j, 12, seed) - 0.5
      let t = s + grain * 1.3
      if (j === 0 || i === 0) t += 0.9
      if (j === h - 1 || i === w - 1) t -= 1.3
      p.put(x + i, y + j, tone(ramp, clamp(t, 0, 9)))
    }
}
/** Boards side by side with uneven tones. */
export function boards(
  p: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  ramp: RampName,
  s: number,
  size: number,
  seed = 0,
  upright = true,
) {
  const n = Math.max(1, Math.round((upright ? w : h) / size))
  for (let k = 0; k < n; k++) {
    const a = Math.round(((upright ? w : h) * k) / n),
      b = Math.round(((upright ? w : h) * (k + 1)) / n),
      t = s + (hash(k, seed, 9) - 0.5) * 0.8
    if (upright) board(p, x + a, y, b - a, h, ramp, t, seed + k)
    else board(p, x, y + a, w, b - a, ramp, t, seed + k)
  }
}
/** Limewashed wall: nearly flat, a few large stains, damp at the foot. */
export function plaster(p: Picture, x: number, y: number, w: number, h: number, seed = 0) {
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      const damp = clamp((j - h * 0.72) / (h * 0.3)),
        s = 4.45 - damp * 0.9 + (fbm(x + i, (y + j) * 0.7, 22, seed) - 0.5) * 1.5 - (i > w * 0.8 ? 0.3 : 0)
      p.put(x + i, y + j, tone('plaster', s))
    }
}
/** Shade thrown by an eave: two hard bands, no gradient. It belongs to the roof layer, so it fades together with the roof. */
export function eaveShade(top: Picture, x: number, y: number, w: number, a = 6, b = 4) {
  for (let j = 0; j < a + b; j++)
    for (let i = 0; i < w; i++)
      if (!top.has(x + i, y + j)) top.put(x + i, y + j, [24, 22, 52], j < a ? 104 : 52)
  return top
}

export interface Roof {
  cx: number
  ridge: number
  eave: number
  top: number
  bottom: number
  lift: number
  ramp?: RampName
  seed?: number
  gap?: number
  ridgeTall?: number
}
/** The one roof rule of the village: the front slope seen from above, cover tiles in columns, ends swept up. */
export function roof(p: Picture, r: Roof) {
  const ramp = r.ramp ?? 'tile',
    gap = r.gap ?? 8,
    seed = r.seed ?? 0,
    tall = r.ridgeTall ?? 6
  const sweep = (x: number) => r.lift * Math.abs(x / r.bottom) ** 3.2
  for (let x = -r.bottom; x < r.bottom; x++) {
    const y0 = r.ridge - sweep(x) * 0.8,
      y1 = r.eave - sweep(x)
    for (let y = Math.floor(y0) - 2; y <= y1 + 3; y++) {
      const v = clamp((y - y0) / (y1 - y0)),
        half = r.top + (r.bottom - r.top) * v
      if (x + 0.5 < -half || x + 0.5 > half) continue
      const u = ((x + 0.5) / half) * r.bottom + 4096 * gap,
        col = Math.floor(u / gap),
        f = u / gap - col
      const len = 7,
        yy = y - y0 + hash(col, 0, seed) * 2,
        row = Math.floor(yy / len),
        g = yy - row * len
      let s = f < 0.14 ? 3 : f < 0.36 ? 3.8 : f < 0.6 ? 3.3 : f < 0.76 ? 2.5 : 1.4 // round cover tile, then the channel
      s +=
        (hash(col, row, seed + 1) - 0.5) * 0.7 +
        (g < 1 ? 0.5 : g >= len - 1.2 ? -0.8 : 0) -
        (x / r.bottom) * 0.35 +
        0.25 -
        v * 0.2
      if (fbm(r.cx + x, y, 34, seed + 2) > 0.72) s -= 0.4
      if (y > y1 - 1) s = f < 0.76 ? (y > y1 + 1 ? 1.4 : 4.3) : y > y1 + 1 ? -1 : 0.4 // the round end tiles
      if (s > -1 || y <= y1) p.put(r.cx + x, y, tone(ramp, clamp(s, 0, 6)))
    }
  }
  for (let x = -r.top - 3; x < r.top + 3; x++) {
    // ridge, thicker and higher at its ends
    const y0 = Math.round(r.ridge - r.lift * 0.9 * Math.abs(x / (r.top + 3)) ** 4) - tall + 1
    for (let k = 0; k < tall; k++)
      p.put(
        r.cx + x,
        y0 + k,
        tone(ramp, k === 0 ? 5 : k === 1 ? 4 : k === tall - 1 ? 0.5 : (x & 7) < 1 ? 1.5 : 2.8),
      )
  }
  return p
}
/** Paper window behind a lattice; its warm paper is what the night light blooms from. */
export function lattice(
  p: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  step = 6,
  frame: RampName = 'dark',
) {
  board(p, x - 3, y - 3, w + 6, h + 6, frame, 2.8, x)
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      const bar = i % step === step - 1 || j % step === step - 1 || i === 0 || j === 0
      p.put(
        x + i,
        y + j,
        bar ? tone(frame, j === 0 ? 0.5 : 1.6) : tone('straw', j < 4 ? 3.2 : 4.4 - (i + j > w ? 0.5 : 0)),
      )
    }
  board(p, x - 5, y + h + 2, w + 10, 3, frame, 3.8, y)
}
/** A round standing thing seen from above: wall of height h under an ellipse rim. f gives the step from the angle (-1 left .. 1 right) and the height share. */
export function drum(
  p: Picture,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  h: number,
  ramp: RampName,
  f: (u: number, v: number) => number,
) {
  for (let x = Math.ceil(cx - rx); x < cx + rx; x++) {
    const u = (x + 0.5 - cx) / rx,
      dip = Math.sqrt(Math.max(0, 1 - u * u)) * ry
    for (let y = 0; y < h; y++) p.put(x, Math.round(cy + dip + y), tone(ramp, f(u, y / h)))
  }
}
export function disc(
  p: Picture,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  ramp: RampName,
  f: (u: number, v: number) => number,
) {
  for (let y = Math.floor(cy - ry); y <= cy + ry; y++)
    for (let x = Math.floor(cx - rx); x <= cx + rx; x++) {
      const u = (x + 0.5 - cx) / rx,
        v = (y + 0.5 - cy) / ry
      if (u * u + v * v <= 1) p.put(x, y, tone(ramp, f(u, v)))
    }
}
/** The foot of a wall: one course of cut stone. */
export function plinth(p: Picture, x: number, y: number, w: number, h: number) {
  for (let i = 0, k = 0; i < w; k++) {
    const n = 9 + Math.floor(hash(k, x, 5) * 9),
      t = hash(k, y, 6)
    for (let a = 0; a < n && i + a < w; a++)
      for (let j = 0; j < h; j++)
        p.put(
          x + i + a,
          y + j,
          tone('stone', a === n - 1 || j === h - 1 ? 1.2 : 2.9 + t * 0.9 + (j === 0 ? 1 : 0)),
        )
    i += n
  }
}
