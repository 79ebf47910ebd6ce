import { installer } from '../core/units'
import { util } from '../core/util'
import { MANIFEST } from '../data'
import { G } from '../game'
import type { Ctx, Picture } from '../core/core.types'
import type { CanalCell } from '../core/saves/state'
import { TileBlocks, TileLooks } from '../world/tile-blocks'
import type { World } from '../world/world.types'
import type { FarmLayer } from './farm.types'
import { frozen } from '../world/ice'
import { SIDES } from './water-works/canals'
import { tileKey } from './tiles'

declare module '../calendar/calendar.types' {
  interface Calendar {
    /** The canal sheet under ice. */
    iceCanal: () => Picture | undefined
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
 * A canal tile as a number: the sides it joins, its row of the sheet, and two bits for each side on which wet and
 * empty stretches meet. At a shut gate the water ends under the board (the empty row + 1), elsewhere it trickles a
 * little way on (2).
 */
function canalLook(cell: CanalCell, tx: number, ty: number): number {
  let meets = 0
  for (const [i, [dx, dy]] of SIDES.entries()) {
    const next = G.canals.canalAt(tx + dx, ty + dy)
    if (!next || Boolean(next.wet) === Boolean(cell.wet)) continue
    if (cell.wet ? cell.gate === 'shut' : next.gate !== 'shut')
      meets |= (cell.wet ? rowOf(next) + 1 : WET_ROW + 1) << (2 * i)
  }
  return (meets << 6) | (rowOf(cell) << 4) | G.canals.canalMask(tx, ty)
}
function paintCanal(ctx: Ctx, sheet: Picture, look: number, x0: number, y0: number): void {
  const mask = look & 15
  const row = (look >> 4) & 3
  const copy = (from: number, x: number, y: number, w: number, h: number): void =>
    ctx.drawImage(sheet, mask * 32 + x, from * 32 + y, w, h, x0 + x, y0 + y, w, h)
  copy(row, 0, 0, 32, 32)
  for (const [i, [dx, dy]] of SIDES.entries()) {
    const from = ((look >> (6 + 2 * i)) & 3) - 1
    if (from < 0) continue
    if (row === WET_ROW) {
      if (dx) copy(from, dx > 0 ? 16 : 0, 0, 16, 32)
      else copy(from, 0, dy > 0 ? 16 : 0, 32, 16)
      continue
    }
    for (const [k, far] of CREEP.entries())
      if (dx) copy(from, dx > 0 ? 32 - far : 0, k * STRIP, far, STRIP)
      else copy(from, k * STRIP, dy > 0 ? 32 - far : 0, STRIP, far)
  }
}

function drawGlint(ctx: Ctx, time: number, tx: number, ty: number): void {
  const k = Math.floor(time * 2 + tx * 0.7 + ty * 1.3) % 6
  ctx.fillStyle = GLINT
  ctx.fillRect(tx * 32 + 11 + 2 * k, ty * 32 + 13 + 3 * (k % 3), 3, 1)
}

/** Looks of soil lie above those of canals. */
const SOIL = 1 << 14
const ICE = 1 << 15
const blocks = new TileBlocks<number>(16, 4)
const cells = new TileLooks<CanalCell>(16, 8)
const cellAt = (tx: number, ty: number): CanalCell | undefined => G.S.farm.canal[tileKey(tx, ty)]

/** Canals, their mouths and glints, and the tint of tired or rich soil. */
export const drawFarmGround: FarmLayer['drawGround'] = (ctx, world, tx0, ty0, tx1, ty1) => {
  if (world.id !== 'farm') return
  const { canal, soil } = G.S.farm
  const { farm } = MANIFEST
  const ice = frozen()
  const water = ice ? G.calendar.iceCanal() : G.assets.img[farm.canal.sheet]
  const poor = G.assets.img[farm.poor.sheet]
  const rich = G.assets.img[farm.rich.sheet]
  if (!water || !poor || !rich) return
  const look = (tx: number, ty: number): number | undefined => {
    const key = tileKey(tx, ty)
    const cell = canal[key]
    if (cell) return canalLook(cell, tx, ty) + (ice ? ICE : 0)
    if (ice) return undefined
    const fert = soil[key]?.fert
    const band = fert === undefined ? 1 : G.fields.fertBand(fert)
    return band === 1 ? undefined : SOIL + band * 4 + Math.min(3, Math.floor(util.hash1(tx, ty) * 4))
  }
  const paint = (on: Ctx, looks: number, x: number, y: number): void => {
    if (looks < SOIL || looks >= ICE) paintCanal(on, water, looks, x, y)
    else on.drawImage(looks & 8 ? rich : poor, (looks & 3) * 32, 0, 32, 32, x, y, 32, 32)
  }
  blocks.drawAll(ctx, [tx0, ty0, tx1, ty1], look, paint)

  if (ice) return
  const mouth = G.assets.img[farm.canalMouth.sheet]
  cells.each([tx0, ty0, tx1, ty1], cellAt, (cell, tx, ty) => {
    if (mouth) drawMouths(ctx, mouth, world, tx, ty)
    if (cell.wet && cell.gate !== 'shut') drawGlint(ctx, world.time, tx, ty)
  })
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
  const sheet = frozen() ? G.calendar.iceCanal() : G.assets.img[MANIFEST.farm.canal.sheet]
  if (world.id !== 'farm' || !sheet) return
  cells.each([tx0, ty0, tx1, ty1], cellAt, (cell, tx, ty) => {
    for (const [dx, dy] of CORNERS) {
      if (!canal[tileKey(tx + dx, ty)] || !canal[tileKey(tx, ty + dy)] || !canal[tileKey(tx + dx, ty + dy)])
        continue
      const x = tx * 32 + (dx < 0 ? 0 : 23)
      const y = ty * 32 + (dy < 0 ? 0 : 23)
      ctx.drawImage(sheet, 15 * 32 + 11, rowOf(cell) * 32 + 11, 9, 9, x, y, 9, 9)
    }
  })
}

export const installers = [
  installer('v182_farm', (u) => {
    u.extend('hooks', 'drawGround', (prev) => (...view) => {
      prev(...view)
      drawCorners(...view)
    })
  }),
]
