import type { Ctx } from '../../core/core.types'
import { DATA } from '../../data'
import { G } from '../../game'
import { fromPixels, surface } from '../../world/ground/surfaces'
import { latticeHash, valueNoise } from '../../world/ground/noise'
import { once } from '../light/glow'
import { pave } from './clouds'

const SEASONS = [1.15, 0.7, 1.4, 0.9]
const WEATHER = { rain: 0.28, snow: 0.12, cloud: 0.05, sun: 0 }
const SUMMER = 1

/** How thick the fog lies, 0 to 0.72: thickest an hour after sunrise. */
export function fogAmount(): number {
  const { S, world } = G
  const { rise, set } = G.time.sunTimes()
  const h = S.minutes / 60
  const bell = (middle: number, width: number): number => Math.max(0, 1 - Math.abs(h - middle) / width)
  const term = DATA.weather.termFog[G.time.solarTerm().name] ?? 0
  const morning = bell(rise + 1, 3.4) * (0.22 + 1.5 * term) * SEASONS[S.season]!
  const all = morning + WEATHER[S.weather] + 0.05 * bell(set + 0.2, 1.2)
  return Math.min(0.72, all * (world.map?.high ? 0.75 : 1))
}

const ease = (f: number): number => f * f * (3 - 2 * f)
const OCTAVES = [
  { cells: 4, weight: 0.55 },
  { cells: 8, weight: 0.3 },
  { cells: 16, weight: 0.15 },
] as const
/** Steps in place of a ramp: fog in flat shapes, as the ground is painted. */
const STEPS = 9

/** Patches of fog that tile without a seam. */
function fogTile(n: number, threshold: number, seed: number): HTMLCanvasElement {
  const sums = new Float32Array(n * n)
  OCTAVES.forEach(({ cells, weight }, octave) => {
    const at = Float32Array.from({ length: cells * cells }, (_, i) =>
      latticeHash(i % cells, Math.floor(i / cells), octave + 1 + seed),
    )
    for (let y = 0; y < n; y++)
      for (let x = 0; x < n; x++) {
        const gx = (x / n) * cells
        const gy = (y / n) * cells
        const x0 = Math.floor(gx)
        const y0 = Math.floor(gy) * cells
        const x1 = (x0 + 1) % cells
        const y1 = (y0 + cells) % (cells * cells)
        const u = ease(gx - x0)
        const v = ease(gy - Math.floor(gy))
        const top = at[y0 + x0]! * (1 - u) + at[y0 + x1]! * u
        const low = at[y1 + x0]! * (1 - u) + at[y1 + x1]! * u
        sums[y * n + x]! += weight * (top * (1 - v) + low * v)
      }
  })
  const least = sums.reduce((a, b) => Math.min(a, b))
  const range = sums.reduce((a, b) => Math.max(a, b)) - least
  const data = new Uint8ClampedArray(4 * n * n)
  sums.forEach((sum, i) => {
    const f = Math.min(1, Math.max(0, ((sum - least) / range - threshold) / 0.42))
    data.set([236, 241, 238, (255 * Math.round(STEPS * ease(f))) / STEPS], 4 * i)
  })
  return fromPixels(data, n, n)
}

const LAYERS = [
  { pic: once(() => fogTile(320, 0.3, 3)), near: 0.45, drift: [5, 1.4], alpha: 0.56 },
  { pic: once(() => fogTile(218, 0.34, 17)), near: 0.8, drift: [-3.6, 2.4], alpha: 0.42 },
] as const

const haze = once(() => surface(1, 1))
/** Where and when the layers were last laid together. */
const held = { tick: -1, x: 0, y: 0, layers: 0 }
/** So far the fog reaches beyond the view. */
const REACH = 16

/** Laid together small and ten times a second, the layers cost a frame one drawing; between, they move as one. */
function drawLayers(
  ctx: Ctx,
  amount: number,
  layers: number,
  vw: number,
  vh: number,
  cx: number,
  cy: number,
): void {
  const [cv, small] = haze()
  const w = Math.ceil(vw / 2) + REACH
  const h = Math.ceil(vh / 2) + REACH
  const t = G.world.time
  // Half a beat after the lamps, so that one frame seldom bears both.
  const tick = Math.floor(10 * t + 0.5)
  const gone = Math.max(Math.abs(cx - held.x), Math.abs(cy - held.y))
  if (tick !== held.tick || gone > REACH || layers !== held.layers || cv.width !== w || cv.height !== h) {
    Object.assign(held, { tick, x: cx, y: cy, layers })
    if (cv.width !== w || cv.height !== h) Object.assign(cv, { width: w, height: h })
    small.clearRect(0, 0, w, h)
    LAYERS.slice(0, layers).forEach(({ pic, near, drift, alpha }, i) => {
      small.globalAlpha = amount * alpha * (0.85 + 0.15 * Math.sin(0.13 * t + 2 * i))
      const x = (t * drift[0] + cx * near - REACH) / 2
      pave(small, pic(), x, (t * drift[1] + cy * near - REACH) / 2, w, h)
    })
  }
  const between = (then: number, now: number): number => Math.round(0.6 * (then - now)) - REACH
  ctx.drawImage(cv, between(held.x, cx), between(held.y, cy), 2 * w, 2 * h)
}

/** A wisp twice as tall as a tile: rows of flat ones would lie on a stream like the rungs of a ladder. */
const wisp = once(() => {
  const [cv, ctx] = surface(128, 72)
  for (let y = 0; y < 72; y += 2)
    for (let x = 0; x < 128; x += 2) {
      const far = Math.hypot((x - 63) / 64, (y - 35) / 36)
      const a = Math.max(0, 1 - far) ** 1.2 * (0.25 + 1.1 * valueNoise(x, 2.6 * y, 30, 6))
      ctx.fillStyle = `rgba(237,243,240,${Math.round(a * 10) / 16})`
      ctx.fillRect(x, y, 2, 2)
    }
  return cv
})

function drawMist(
  ctx: Ctx,
  amount: number,
  least: number,
  vw: number,
  vh: number,
  cx: number,
  cy: number,
): void {
  const { water, time: t } = G.world
  for (let ty = Math.max(0, Math.floor(cy / 32) - 1); ty <= (cy + vh) / 32 + 1; ty++) {
    const row = water[ty]
    if (!row) continue
    for (let tx = Math.max(0, Math.floor(cx / 32) - 1); tx <= (cx + vw) / 32 + 1; tx++) {
      if (!row[tx]) continue
      const hv = latticeHash(tx, ty, 9)
      if (hv < least) continue
      ctx.globalAlpha = Math.min(amount, 0.7) * (0.7 + 0.3 * Math.sin(0.4 * t + 11 * hv))
      const x = Math.round(32 * tx - cx - 32 + 10 * Math.sin(0.25 * t + 20 * hv))
      ctx.drawImage(wisp(), x, Math.round(32 * ty - cy - 20 + (hv - 0.5) * 24))
    }
  }
}

/** Before the light is laid over the picture, so that it takes the light's colour. */
export function drawFog(ctx: Ctx, vw: number, vh: number, cx: number, cy: number): void {
  const { fx, S, time, world } = G
  const level = fx.level()
  if (!world.map!.outdoor || level === 'low') return
  const amount = fogAmount()
  if (amount >= 0.03) drawLayers(ctx, amount, level === 'high' && amount > 0.14 ? 2 : 1, vw, vh, cx, cy)
  // By day a breath of mist always hangs over open water.
  const always = world.frozen || time.daylight() <= 0.3 ? 0 : S.season === SUMMER ? 0.16 : 0.26
  const mist = Math.max(0.9 * amount, always)
  if (mist > 0.06) drawMist(ctx, mist, level === 'high' ? 0.2 : 0.5, vw, vh, cx, cy)
  ctx.globalAlpha = 1
}
