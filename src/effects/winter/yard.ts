/*
 * Draws what winter lays on the ground: an iced canal sheet handed to the calendar, snow on tilled
 * farm beds, and holes in the ice. The drawGround hook runs the earlier drawing first, then snow,
 * then holes, so each lies over the last. For beds, one number per tile carries both snow depth
 * and a random seed from the hook to the painter.
 */
import type { Ctx, Picture } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import { valueNoise } from '../../world/ground/noise'
import { surface } from '../../world/ground/surfaces'
import { TileBlocks } from '../../world/tile-blocks'
import { oval } from '../ground/shade'
import { snowDepth } from './snow'

let ice: { of: Picture; pic: Picture } | undefined
/** The canal sheet without its colours, its wet row pale under ice. */
function iceCanal(): Picture | undefined {
  const sheet = G.assets.img[MANIFEST.farm.canal.sheet]
  // The copy is kept for as long as the sheet is the same object; before the sheet has a width
  // nothing is stored, so a later call tries again.
  if (!sheet?.width || ice?.of === sheet) return sheet && ice?.pic
  const [cv, ctx] = surface(sheet.width, sheet.height)
  ctx.drawImage(sheet, 0, 0)
  ctx.globalCompositeOperation = 'saturation'
  ctx.globalAlpha = 0.7
  ctx.fillStyle = 'rgb(128,128,128)'
  ctx.fillRect(0, 0, cv.width, cv.height)
  ctx.globalCompositeOperation = 'screen'
  ctx.globalAlpha = 0.35
  ctx.fillStyle = 'rgb(190,215,230)'
  ctx.fillRect(0, 32, cv.width, 32)
  // The fills also coloured the empty pixels; this cuts the copy back to the sheet's own shape.
  ctx.globalCompositeOperation = 'destination-in'
  ctx.globalAlpha = 1
  ctx.drawImage(sheet, 0, 0)
  ice = { of: sheet, pic: cv }
  return cv
}

/** Snow lies in the furrows of a bed: two ragged strips a tile, white where it lies and gone where it is thin. */
const beds = new TileBlocks<number>(16, 4)
const STRIPS = [
  { x: 2, y: 3, w: 28, h: 6, shift: 5 },
  { x: 4, y: 18, w: 24, h: 5, shift: 7 },
] as const
function paintBed(ctx: Ctx, look: number, x0: number, y0: number): void {
  const seed = look % 16
  const deep = Math.floor(look / 16)
  ctx.fillStyle = '#e4ebf3'
  for (const { x, y, w, h, shift } of STRIPS) {
    const top = y0 + y + ((shift * seed) >> 4)
    for (let i = 0; i < w; i += 2) {
      // The outer three columns at either end thin out by 3, 2 and 1.
      const end = Math.max(0, 3 - Math.min(i, w - 2 - i) / 2)
      // At depth 1 with noise 0.5, an end column gets 2+3+2-1 = 6, a gap in a strip 6 high; a
      // middle one gets 3 and keeps three rows.
      const thin = Math.floor(valueNoise(i, 40 * seed + shift, 6, 3) * 5) + end + 2 - deep
      if (thin < h) ctx.fillRect(x0 + x + i, top + (thin >> 1), 2, Math.min(h, h - thin))
    }
  }
}

function drawHoles(ctx: Ctx, tx0: number, ty0: number, tx1: number, ty1: number): void {
  const W = G.world
  for (const { m, tx, ty } of G.S.v114.holes) {
    if (m !== W.id || tx < tx0 - 1 || tx > tx1 + 1 || ty < ty0 - 1 || ty > ty1 + 1) continue
    const [x, y] = [32 * tx + 16, 32 * ty + 17]
    ctx.fillStyle = 'rgba(236,244,248,.9)'
    oval(ctx, x, y, 12, 7)
    ctx.fillStyle = '#2f4a57'
    oval(ctx, x, y, 9, 5)
    ctx.fillStyle = 'rgba(160,196,210,.55)'
    ctx.fillRect(x - 5 + Math.round(2 * Math.sin(2 * W.time)), y - 1, 4, 1)
  }
}

export const installers = [
  installer('v114', (u) => {
    join('calendar', { iceCanal })
    u.extend('hooks', 'drawGround', (prev) => (ctx, world, tx0, ty0, tx1, ty1) => {
      prev(ctx, world, tx0, ty0, tx1, ty1)
      const snow = snowDepth()
      if (world.id === 'farm' && snow > 0.2) {
        const { soil } = G.S.farm
        const depth = 16 * Math.min(3, Math.floor(4 * snow))
        // Snow 0.6 gives 32, and a hash of 0.45 adds 7: 39 splits again into depth 2 and seed 7.
        // The factor 15.99 keeps the seed below 16, out of the depth.
        const look = (tx: number, ty: number): number | undefined =>
          soil[tileKey(tx, ty)] && depth + Math.floor(15.99 * G.util.hash1(tx, ty))
        beds.drawAll(ctx, [tx0, ty0, tx1, ty1], look, paintBed)
      }
      if (world.frozen) drawHoles(ctx, tx0, ty0, tx1, ty1)
    })
  }),
]
