import type { Ctx } from '../../core/core.types'
import { installer } from '../../core/units'
import { AUTUMN, SPRING } from '../../data/seasons'
import { G } from '../../game'
import { onceASize } from '../../effects/light/glow'
import { valueNoise } from '../../world/ground/noise'
import { fromPixels } from '../../world/ground/surfaces'
import { onMountain } from '../module'

/** How thick the morning mist hangs, 0 to 0.9. */
function mistNow(): number {
  const { minutes, season, weather } = G.S
  const h = minutes / 60
  if (season === AUTUMN) return h < 8 ? 0.45 : 0
  if (season !== SPRING) return 0
  if (weather === 'rain') return 0.85
  return h < 10 ? G.util.clamp((10 - h) / 3, 0.3, 0.9) : 0
}

type Tint = readonly [r: number, g: number, b: number]
/** A cover that is clear in its middle, in flat shapes like the ground; `thick` tells its opacity by the distance. */
function veil(w: number, h: number, colour: Tint, thick: (away: number) => number): HTMLCanvasElement {
  const data = new Uint8ClampedArray(4 * w * h)
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++) {
      const ragged = (valueNoise(x, y, 38, 3) - 0.5) * 70 + (valueNoise(x, y, 11, 4) - 0.5) * 18
      const away = Math.hypot(x - w / 2, y - h / 2) * Q + ragged
      data.set([...colour, Math.round(thick(away) * STEPS) * (255 / STEPS)], 4 * (y * w + x))
    }
  return fromPixels(data, w, h)
}
/** Side of one of its pixels, and steps of opacity in place of a ramp. */
const Q = 2
const STEPS = 24

const ramp = (v: number, from: number, to: number): number => G.util.clamp((v - from) / (to - from), 0, 1)
const CLEAR = 70

const mist = onceASize((vw, vh) => {
  const outer = 0.62 * Math.max(vw, vh)
  const middle = CLEAR + 0.45 * (outer - CLEAR)
  // the cat may stand in any corner of the view
  return veil(vw, vh, [226, 232, 234], (d) => 0.35 * ramp(d, CLEAR, middle) + 0.57 * ramp(d, middle, outer))
})
const blur = onceASize((vw, vh) =>
  veil(Math.ceil(vw / Q), Math.ceil(vh / Q), [58, 20, 14], (d) => 0.55 * ramp(d, 0.2 * vh, 0.7 * vh)),
)

function drawMist(ctx: Ctx, vw: number, vh: number, cx: number, cy: number): void {
  const m = mistNow()
  if (!m) return
  const cv = mist(vw, vh)
  const [x, y] = [Math.round(G.player.x) - cx - vw, Math.round(G.player.y) - 20 - cy - vh]
  ctx.globalAlpha = m
  ctx.drawImage(cv, x, y, vw * Q, vh * Q)
  ctx.globalAlpha = 1
}
/** A stung eye; it clears in the last seconds. */
function drawBlur(ctx: Ctx, vw: number, vh: number): void {
  const left = G.mountain.swollenEye
  if (left <= 0) return
  ctx.globalAlpha = Math.min(1, left / 6)
  ctx.drawImage(blur(vw, vh), 0, 0, vw, vh)
  ctx.globalAlpha = 1
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      // under the light of the hour, or it would glow before sunrise
      u.extend('world', 'drawWeather', (prev) => (ctx, vw, vh, cx, cy) => {
        prev(ctx, vw, vh, cx, cy)
        if (onMountain()) drawMist(ctx, vw, vh, cx, cy)
      })
      u.extend('world', 'drawLight', (prev) => (ctx, vw, vh, cx, cy) => {
        prev(ctx, vw, vh, cx, cy)
        if (onMountain()) drawBlur(ctx, vw, vh)
      })
    },
    8,
  ),
]
