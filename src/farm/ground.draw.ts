import { installer } from '../core/units'
import { util } from '../core/util'
import { MANIFEST } from '../data'
import { G } from '../game'
import type { Ctx, Picture } from '../core/core.types'
import type { CanalCell } from '../core/state'
import type { World } from '../world/world.types'
import type { FarmLayer } from './farm.types'
import { frozen, SIDES } from './canals'
import { tileKey } from './tiles'

declare module '../calendar/calendar.types' {
  interface Calendar114 {
    /** The canal sheet under ice. */
    iceCanal?: Picture | null
  }
}

const rowOf = (cell: CanalCell): number => (cell.silt ? 2 : cell.wet ? 1 : 0)
const WET_ROW = 1
const GLINT = 'rgba(214, 232, 228, 0.55)'

/** Lets a canal run out into the stream beside it. */
function drawMouths(ctx: Ctx, sheet: Picture, world: World, tx: number, ty: number): void {
  for (const [i, [dx, dy]] of SIDES.entries())
    if (world.isWater(tx + dx, ty + dy))
      ctx.drawImage(sheet, i * 32, 0, 32, 32, (tx + dx) * 32, (ty + dy) * 32, 32, 32)
}

/** How far water creeps along a bed that it doesn't fill, in strips across it. */
const CREEP = [3, 6, 5, 8, 4, 6, 2, 4]
const STRIP = 32 / CREEP.length
/**
 * Wet and empty stretches of a canal don't meet in a straight line: at a shut gate the water ends under its board,
 * elsewhere it trickles a little way on.
 */
function drawWaterline(
  ctx: Ctx,
  sheet: Picture,
  cell: CanalCell,
  mask: number,
  tx: number,
  ty: number,
): void {
  const copy = (row: number, x: number, y: number, w: number, h: number): void =>
    ctx.drawImage(sheet, mask * 32 + x, row * 32 + y, w, h, tx * 32 + x, ty * 32 + y, w, h)
  for (const [dx, dy] of SIDES) {
    const next = G.v110.canalAt(tx + dx, ty + dy)
    if (!next || Boolean(next.wet) === Boolean(cell.wet)) continue
    if (cell.wet) {
      if (cell.gate !== 'shut') continue
      if (dx) copy(rowOf(next), dx > 0 ? 16 : 0, 0, 16, 32)
      else copy(rowOf(next), 0, dy > 0 ? 16 : 0, 32, 16)
    } else if (next.gate !== 'shut')
      for (const [i, far] of CREEP.entries())
        if (dx) copy(WET_ROW, dx > 0 ? 32 - far : 0, i * STRIP, far, STRIP)
        else copy(WET_ROW, i * STRIP, dy > 0 ? 32 - far : 0, STRIP, far)
  }
}

function drawGlint(ctx: Ctx, time: number, tx: number, ty: number): void {
  const k = Math.floor(time * 2 + tx * 0.7 + ty * 1.3) % 6
  ctx.fillStyle = GLINT
  ctx.fillRect(tx * 32 + 11 + 2 * k, ty * 32 + 13 + 3 * (k % 3), 3, 1)
}

/** Canals, their mouths and glints, and the tint of tired or rich soil. */
export const drawFarmGround: FarmLayer['drawGround'] = (ctx, world, tx0, ty0, tx1, ty1) => {
  if (world.id !== 'farm') return
  const { canal, soil } = G.S.farm
  const { farm } = MANIFEST
  const water = G.assets.img[farm.canal.sheet]
  const mouth = frozen() ? undefined : G.assets.img[farm.canalMouth.sheet]
  const poor = G.assets.img[farm.poor.sheet]
  const rich = G.assets.img[farm.rich.sheet]
  for (let ty = ty0; ty <= ty1; ty++)
    for (let tx = tx0; tx <= tx1; tx++) {
      const key = tileKey(tx, ty)
      const cell = canal[key]
      if (cell && water) {
        const mask = G.v110.canalMask(tx, ty)
        ctx.drawImage(water, mask * 32, rowOf(cell) * 32, 32, 32, tx * 32, ty * 32, 32, 32)
        if (mouth) drawMouths(ctx, mouth, world, tx, ty)
        drawWaterline(ctx, water, cell, mask, tx, ty)
        if (cell.wet && cell.gate !== 'shut') drawGlint(ctx, world.time, tx, ty)
        continue
      }
      const fert = soil[key]?.fert
      if (fert === undefined) continue
      const band = G.v110.fertBand(fert)
      const tint = band === 0 ? poor : band === 2 ? rich : undefined
      if (tint) {
        const v = Math.min(3, Math.floor(util.hash(tx, ty) * 4))
        ctx.drawImage(tint, v * 32, 0, 32, 32, tx * 32, ty * 32, 32, 32)
      }
    }
}

const CORNERS = [
  [-1, -1],
  [1, -1],
  [-1, 1],
  [1, 1],
] as const
/** The middle of the all-sides piece covers the patch of bank left between four canal tiles. */
const drawCorners: FarmLayer['drawGround'] = (ctx, world, tx0, ty0, tx1, ty1) => {
  const { canal } = G.S.farm
  const sheet = (frozen() && G.v114.iceCanal) || G.assets.img[MANIFEST.farm.canal.sheet]
  if (world.id !== 'farm' || !sheet) return
  for (let ty = ty0; ty <= ty1; ty++)
    for (let tx = tx0; tx <= tx1; tx++) {
      const cell = canal[tileKey(tx, ty)]
      if (!cell) continue
      for (const [dx, dy] of CORNERS) {
        if (!canal[tileKey(tx + dx, ty)] || !canal[tileKey(tx, ty + dy)] || !canal[tileKey(tx + dx, ty + dy)])
          continue
        const x = tx * 32 + (dx < 0 ? 0 : 23)
        const y = ty * 32 + (dy < 0 ? 0 : 23)
        ctx.drawImage(sheet, 15 * 32 + 11, rowOf(cell) * 32 + 11, 9, 9, x, y, 9, 9)
      }
    }
}

export const installers = [
  installer('v182_farm', (u) => {
    u.extend('v110', 'drawGround', (prev) => (...view) => {
      prev(...view)
      drawCorners(...view)
    })
  }),
]
