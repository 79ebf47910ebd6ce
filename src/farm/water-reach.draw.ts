/*
 * Draws two water effects on the farm after the earlier drawMore has run: ripples on newly wetted
 * tiles, and a preview of what a canal at the target tile would water. The ripples live in
 * G.v192.wetFx and are aged here, by drawing itself, while the preview is worked out anew on each
 * draw.
 */
import { installer } from '../core/units'
import { G } from '../game'
import type { Ctx } from '../core/core.types'
import type { World } from '../world/world.types'

const FRAME = 0.016
/** Seconds by which each further step from the canal starts later. */
const STEP = 0.08

function drawRipples(ctx: Ctx): void {
  const ripples = G.v192.wetFx
  if (!ripples.length) return
  for (const ripple of ripples) ripple.t += G.dtFrame || FRAME
  // Two steps from the canal, a ring starts at 0.16 s, has faded at 1.46 s and is dropped at 1.56
  // s.
  G.v192.wetFx = ripples.filter(({ t, d }) => t < 1.4 + STEP * d)
  ctx.lineWidth = 1.5
  for (const { tx, ty, t, d } of G.v192.wetFx) {
    const k = Math.max(0, t - STEP * d) / 1.3
    if (k <= 0 || k >= 1) continue
    ctx.strokeStyle = `rgba(150, 205, 235, ${0.7 * (1 - k)})`
    ctx.beginPath()
    ctx.ellipse(tx * 32 + 16, ty * 32 + 18, 4 + 12 * k, 2 + 6 * k, 0, 0, Math.PI * 2)
    ctx.stroke()
  }
  // The outlines of the coverage are stroked next and rely on a width of one.
  ctx.lineWidth = 1
}

/** With the spade in hand: which soil a canal dug here would water. */
function drawCoverage(ctx: Ctx, world: World): void {
  const P = G.player
  if ((P.state !== 'move' && P.state !== 'action') || G.inv.sel()?.id !== 'iron_spade') return
  const [tx, ty] = P.targetTile()
  // A reason that is not empty counts as a refusal, so nothing is previewed there.
  if (G.v110.canalAt(tx, ty) || G.v110.digReason(tx, ty)) return
  const { tiles, soil } = G.v192.coverage(tx, ty)
  const pulse = 0.5 + 0.5 * Math.sin(5 * world.time)
  for (const [x, y, tilled] of tiles) {
    if (world.tileSolid(x, y) || world.isWater(x, y)) continue
    ctx.fillStyle = tilled ? `rgba(70, 150, 225, ${0.26 + 0.14 * pulse})` : 'rgba(110, 175, 225, 0.10)'
    ctx.fillRect(x * 32, y * 32, 32, 32)
    if (!tilled) continue
    ctx.strokeStyle = `rgba(210, 238, 255, ${0.5 + 0.3 * pulse})`
    ctx.strokeRect(x * 32 + 3.5, y * 32 + 3.5, 25, 25)
  }
  const text = soil ? `能润 ${soil} 块田` : '这里润不到田'
  ctx.font = 'bold 11px sans-serif'
  ctx.textAlign = 'center'
  // The dark copy lies one pixel right and down, as a shadow for the light text.
  ctx.fillStyle = 'rgba(20, 40, 60, 0.8)'
  ctx.fillText(text, tx * 32 + 17, ty * 32 - 8)
  ctx.fillStyle = 'rgba(235, 248, 255, 0.98)'
  ctx.fillText(text, tx * 32 + 16, ty * 32 - 9)
  ctx.textAlign = 'start'
}

export const installers = [
  installer('v192_water', (u) => {
    u.extend('v192', 'drawMore', (prev) => (ctx, world, ...tiles) => {
      prev(ctx, world, ...tiles)
      if (world.id !== 'farm') return
      drawRipples(ctx)
      drawCoverage(ctx, world)
    })
  }),
]
