/*
 * Lays soft, drifting cloud shadows over an outdoor map. Each layer has a tile that is painted
 * small, enlarged and kept; every frame it is paved over the view, shifted by the camera and the
 * world's time. Rain, snow, weak daylight and the level "low" leave the shadows out; "mid" draws
 * one layer, "high" both.
 */
import type { Ctx, Picture } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { free, surface } from '../../world/ground/surfaces'
import { disc, once } from '../light/glow'
import { wrap } from './noise'

const TILE = 160

/** Enlarged once and for all; with its neighbours round it, or the rim of a tile would show as a seam. */
function enlarge(tile: HTMLCanvasElement, size: number): HTMLCanvasElement {
  const n = tile.width
  const [wide, w] = surface(n + 2, n + 2)
  // With n = 160 the copies start at -159, 1 and 161: the tile fills 1 to 160, and a rim of one
  // pixel on each side comes from its opposite edge.
  for (const dx of [1 - n, 1, 1 + n]) for (const dy of [1 - n, 1, 1 + n]) w.drawImage(tile, dx, dy)
  const [cv, ctx] = surface(size, size)
  const k = size / n
  ctx.imageSmoothingQuality = 'high'
  ctx.drawImage(wide, -k, -k, (n + 2) * k, (n + 2) * k)
  free(wide)
  // The tile handed in is used up here; the caller must go on with the enlarged one.
  free(tile)
  return cv
}

function cloudTile(size: number, seed: number): HTMLCanvasElement {
  const [small, ctx] = surface(TILE, TILE)
  let state = seed
  // A generator of its own, so the same seed gives the same clouds and the game's chance isn't
  // touched. A seed of 0 would stay 0 for ever.
  const draw = (): number => (state = (state * 16807) % 2147483647) / 2147483647
  const blob = disc(128, [
    [0, 'rgba(28,40,48,.55)'],
    [0.6, 'rgba(28,40,48,.3)'],
    [1, 'rgba(28,40,48,0)'],
  ])
  for (let i = 0; i < 16; i++) {
    const x = TILE * draw()
    const y = TILE * draw()
    const r = 16 + 30 * draw()
    // Nine copies, so that a blob cut by one edge comes in again at the opposite one.
    for (const dx of [-TILE, 0, TILE])
      for (const dy of [-TILE, 0, TILE]) ctx.drawImage(blob, x + dx - r, y + dy - r, 2 * r, 2 * r)
  }
  return enlarge(small, size)
}

const LAYERS = [
  { pic: once(() => cloudTile(960, 11)), drift: [7, 3], alpha: 0.11 },
  { pic: once(() => cloudTile(672, 29)), drift: [12, -2], alpha: 0.07 },
] as const

/** Tiles the surface with a picture, shifted by (ox, oy). */
export function pave(ctx: Ctx, pic: Picture, ox: number, oy: number, w: number, h: number): void {
  for (let y = -Math.round(wrap(oy, pic.height)); y < h; y += pic.height)
    for (let x = -Math.round(wrap(ox, pic.width)); x < w; x += pic.width) ctx.drawImage(pic, x, y)
}

export const installers = [
  installer('fx', () => {
    join('world', {
      drawCloudShadows: (ctx, vw, vh, cx, cy) => {
        const day = G.time.daylight()
        const { weather } = G.S
        const level = G.fx.level()
        if (!G.world.map!.outdoor || weather === 'rain' || weather === 'snow' || day < 0.2 || level === 'low')
          return
        const { time } = G.world
        for (const { pic, drift, alpha } of LAYERS.slice(0, level === 'high' ? 2 : 1)) {
          // Fades in from nothing at daylight 0.2 to full at 0.7.
          ctx.globalAlpha = alpha * (weather === 'cloud' ? 1.9 : 1) * Math.min(1, (day - 0.2) * 2)
          // Adding the camera's place keeps the shadows on the ground while the view moves.
          pave(ctx, pic(), time * drift[0] + cx, time * drift[1] + cy, vw, vh)
        }
        ctx.globalAlpha = 1
      },
    })
  }),
]
