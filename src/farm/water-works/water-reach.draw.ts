/*
 * Shows where canal water reaches, in two passes. Over the yard it draws ripples on soil just
 * wetted and tints the tiles a canal dug ahead would water; in the player's overhead pass it
 * writes how many of them are tilled. Both passes ask canalAhead, so tint and text appear under
 * the same conditions. The ripples come from irrigate through G.wetGround.wetFx and age only while
 * they are drawn here.
 */
import { thingAhead } from '../../cat/ahead'
import { installer } from '../../core/units'
import { G } from '../../game'
import type { Ctx } from '../../core/core.types'
import { pixelWriter } from '../../interface/kernel/pixel-text'
import type { World } from '../../world/world.types'

const FRAME = 0.016
/** Seconds by which each further step from the canal starts later. */
const STEP = 0.08
const inWater = pixelWriter('#ebf8ff', '#14283c')

function drawRipples(ctx: Ctx): void {
  const ripples = G.wetGround.wetFx
  if (!ripples.length) return
  // A frame time of zero or none falls back to a fixed step, so ripples still run out.
  for (const ripple of ripples) ripple.t += G.dtFrame || FRAME
  G.wetGround.wetFx = ripples.filter(({ t, d }) => t < 1.4 + STEP * d)
  ctx.lineWidth = 1.5
  for (const { tx, ty, t, d } of G.wetGround.wetFx) {
    // The ring's progress stays at 0 until its delay is over: at distance 1 and t 0.73 it is 0.5,
    // half grown and half faded.
    const k = Math.max(0, t - STEP * d) / 1.3
    if (k <= 0 || k >= 1) continue
    ctx.strokeStyle = `rgba(150, 205, 235, ${0.7 * (1 - k)})`
    ctx.beginPath()
    ctx.ellipse(tx * 32 + 16, ty * 32 + 18, 4 + 12 * k, 2 + 6 * k, 0, 0, Math.PI * 2)
    ctx.stroke()
  }
  ctx.lineWidth = 1
}

/** The tile ahead, when the spade in hand could dig a canal there. */
function canalAhead(): [tx: number, ty: number] | null {
  const P = G.player
  if (G.world.id !== 'farm' || (P.state !== 'move' && P.state !== 'action')) return null
  if (G.inv.sel()?.id !== 'iron_spade' || G.vehicles.mounted() || thingAhead()) return null
  const [tx, ty] = P.targetTile()
  // digReason is empty for an existing canal too, so canalAt has to rule that out separately.
  return G.canals.canalAt(tx, ty) || G.canals.digReason(tx, ty) ? null : [tx, ty]
}

/** Which soil a canal dug here would water. */
function drawCoverage(ctx: Ctx, world: World): void {
  const ahead = canalAhead()
  if (!ahead) return
  const pulse = 0.5 + 0.5 * Math.sin(5 * world.time)
  for (const [x, y, tilled] of G.wetGround.coverage(...ahead).tiles) {
    // Reach is counted in plain steps, so it may include walls and open water, which are not
    // tinted.
    if (world.tileSolid(x, y) || world.isWater(x, y)) continue
    ctx.fillStyle = tilled ? `rgba(70, 150, 225, ${0.26 + 0.14 * pulse})` : 'rgba(110, 175, 225, 0.10)'
    ctx.fillRect(x * 32, y * 32, 32, 32)
    if (!tilled) continue
    ctx.strokeStyle = `rgba(210, 238, 255, ${0.5 + 0.3 * pulse})`
    ctx.strokeRect(x * 32 + 3.5, y * 32 + 3.5, 25, 25)
  }
}

/** Over everything that stands, and below the tile unless the cat stands there: it never lies across its face. */
function tellCoverage(ctx: Ctx): void {
  const ahead = canalAhead()
  if (!ahead) return
  const [tx, ty] = ahead
  const { soil } = G.wetGround.coverage(tx, ty)
  const text = soil ? `能润 ${soil} 块田` : '这里润不到田'
  const pic = inWater(text)
  // Facing up, the cat stands below the tile, so the text goes above it; otherwise it starts one
  // pixel under the tile's lower edge.
  const y = ty * 32 + (G.player.dir === 'up' ? -19 : 33)
  // Halving by shift keeps the picture on whole pixels: a width of 45 moves it 22 to the left.
  ctx.drawImage(pic, tx * 32 + 16 - (pic.width >> 1), y)
}

export const installers = [
  installer('v192_water', (u) => {
    u.extend('yard', 'drawMore', (prev) => (ctx, world, ...tiles) => {
      prev(ctx, world, ...tiles)
      if (world.id !== 'farm') return
      drawRipples(ctx)
      drawCoverage(ctx, world)
    })
    u.extend('player', 'drawOverhead', (prev) => (ctx) => {
      prev(ctx)
      tellCoverage(ctx)
    })
  }),
]
