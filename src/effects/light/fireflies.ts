/*
 * Draws drifting, pulsing fireflies on dark, dry nights outside winter, each a faint square round
 * a bright pixel.
 */
import type { Ctx } from '../../core/core.types'
import { WINTER } from '../../data/seasons'
import { G } from '../../game'

export function drawFireflies(ctx: Ctx, vw: number, vh: number, cx: number, cy: number, night: number): void {
  const { S, world, dtFrame } = G
  if (night <= 0.4 || S.weather === 'rain' || S.season === WINTER) return
  // Fades them in between a night of 0.4 and 0.65.
  const shown = Math.min(1, (night - 0.4) * 4)
  ctx.fillStyle = 'rgb(214,236,150)'
  for (const f of world.fireflies) {
    // Advanced before the view test, so that those out of sight keep drifting.
    f.p += dtFrame || 0.016
    const x = Math.round(f.x + 20 * Math.sin(0.7 * f.p) - cx)
    const y = Math.round(f.y + 14 * Math.cos(0.5 * f.p) - cy)
    if (x < 0 || y < 0 || x >= vw || y >= vh) continue
    const a = (0.5 * Math.sin(2.2 * f.p) + 0.5) * shown
    ctx.globalAlpha = 0.25 * a
    ctx.fillRect(x - 1, y - 1, 3, 3)
    ctx.globalAlpha = 0.9 * a
    ctx.fillRect(x, y, 1, 1)
  }
  ctx.globalAlpha = 1
}
