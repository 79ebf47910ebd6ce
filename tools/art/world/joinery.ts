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

interface Roof {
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

/** Bricks or cut stones in courses, each a little different; the joint is the dark of the same ramp. */
export function bricks(
  p: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  ramp: RampName,
  s: number,
  long = 8,
  tall = 4,
  seed = 0,
) {
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      const row = Math.floor(j / tall),
        a = i + (row & 1) * (long >> 1),
        joint = j % tall === tall - 1 || a % long === long - 1
      p.put(
        x + i,
        y + j,
        tone(
          ramp,
          joint
            ? s - 1.4
            : s + (hash(Math.floor(a / long), row, seed) - 0.5) * 1.5 + (j % tall === 0 ? 0.5 : 0),
        ),
      )
    }
}
/** Field stones laid in clay: rounded, every one its own size. */
export function rubble(
  p: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  seed = 0,
  ramp: RampName = 'stone',
  s = 2.6,
) {
  const points: [number, number, number][] = []
  for (let gy = -1; gy * 7 < h + 7; gy++)
    for (let gx = -1; gx * 10 < w + 10; gx++)
      points.push([
        (gx + (gy & 1) * 0.5 + hash(gx, gy, seed) * 0.55) * 10,
        (gy + 0.3 + hash(gx, gy, seed + 1) * 0.4) * 7,
        hash(gx, gy, seed + 2),
      ])
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      let a = 1e9,
        b = 1e9,
        c = points[0]!
      for (const q of points) {
        const d = Math.hypot((i - q[0]) * 0.72, j - q[1])
        if (d < a) {
          b = a
          a = d
          c = q
        } else if (d < b) b = d
      }
      const gap = b - a < 1.1,
        lit = -(i - c[0]) * 0.09 - (j - c[1]) * 0.26
      p.put(x + i, y + j, tone(ramp, gap ? 0.9 : s + c[2] * 1.1 + Math.round(lit)))
    }
}
/** Tamped earth with straw in it, layer on layer. */
export function adobe(p: Picture, x: number, y: number, w: number, h: number, seed = 0) {
  for (let j = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      let s = 4.5 + (fbm(x + i, (y + j) * 1.6, 18, seed) - 0.5) * 1.7 - clamp((j - h * 0.7) / (h * 0.3)) * 0.8
      if (j % 14 === 13 && noise(i, j, 7, seed) > 0.3) s -= 0.9
      if (hash(i >> 1, j, seed + 4) > 0.985) s += 1
      p.put(x + i, y + j, tone('earth', s))
    }
}
/** Straw laid in thick layers, a bound ridge, and a shaggy edge with its own dark underside. */
export function thatch(p: Picture, r: Pick<Roof, 'cx' | 'ridge' | 'eave' | 'top' | 'bottom' | 'seed'>) {
  const seed = r.seed ?? 0
  for (let x = -r.bottom; x < r.bottom; x++) {
    const u = Math.abs(x + 0.5) / r.bottom,
      shag = Math.floor(hash(x, seed, 3) * 3 + noise(r.cx + x, 0, 6, seed) * 3),
      end = r.eave + shag - u ** 6 * 5
    for (let y = r.ridge; y < end + 4; y++) {
      const v = clamp((y - r.ridge) / (r.eave - r.ridge)),
        half = r.top + (r.bottom - r.top) * Math.sin((v * Math.PI) / 2) ** 0.85
      if (Math.abs(x + 0.5) > half) continue
      const layer = (y - r.ridge + hash(x >> 1, 5, seed) * 4 + noise(r.cx + x, 9, 9, seed) * 3) / 13,
        g = layer % 1
      let s =
        3.7 -
        (x / r.bottom) * 0.55 +
        (noise((r.cx + x) * 2.2, y * 0.35, 5, seed) - 0.5) * 1.9 +
        (g < 0.16 ? 0.6 : g > 0.84 ? -1.1 : 0)
      if (y > end) s = y > end + 2 ? 0 : 1
      else if (y > end - 2) s += 0.5
      if (fbm(r.cx + x, y, 26, seed + 5) > 0.7) s -= 0.7
      p.put(r.cx + x, y, tone('straw', clamp(s, 0, 5)))
    }
  }
  for (let x = -r.top - 2; x < r.top + 2; x++)
    for (let y = -4; y < 5; y++) {
      const wrap = (x + 4096) % 12 < 3,
        end = Math.abs(x) > r.top - 1 && (y < -2 || y > 3)
      if (!end)
        p.put(
          r.cx + x,
          r.ridge + y,
          tone(wrap ? 'wood' : 'straw', (wrap ? 3 : 4.3) - (y + 4) * 0.4 + ((x + y) & 3 ? 0 : -0.5)),
        )
    }
  return p
}
/** A cloth roof over a counter: stripes, a light top edge, scallops below. */
export function awning(
  p: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  a: RampName,
  b: RampName,
  stripe = 8,
) {
  for (let i = 0; i < w; i++) {
    const k = Math.floor(i / stripe),
      f = (i % stripe) - (stripe - 1) / 2,
      low = h - Math.round((f / (stripe / 2)) ** 2 * 3),
      ramp = k & 1 ? b : a
    for (let j = 0; j < low; j++) {
      const v = j / h,
        hem = j >= h - 6
      p.put(
        x + i,
        y + j,
        tone(
          ramp,
          (k & 1 ? 4.3 : 3.4) +
            (j === 0 ? 0.8 : 0) -
            v * 0.5 -
            (hem ? 0.9 : 0) +
            (j === h - 6 ? -0.7 : 0) -
            (i / w) * 0.4,
        ),
      )
    }
  }
}
/** Grass that grew up along a foot of stone or wood. */
export function growth(p: Picture, x0: number, x1: number, y: number, seed = 0, much = 0.5) {
  for (let x = x0; x < x1; x++)
    if (noise(x, 1, 5, seed) > 1 - much) {
      const n = 2 + hash(x, 3, seed) * 6
      for (let k = 0; k < n; k++) p.put(x, y - k, tone('leaf', 1.5 + (k / n) * 3))
    }
}
