import type { Ctx, Picture } from '../core/core.types'
import { DATA, MANIFEST } from '../data'
import { tileKey } from '../farm/tiles'
import { G } from '../game'
import { TileBlocks, type Tiles } from './tile-blocks'

/** Crops of one row stand on one line, so that a stretch of them sorts as one thing. */
export const STRETCH = 16
const RIPE = 3
/** A crop's picture; a ripe one sways a pixel to either side and so has three. */
interface Plant {
  readonly pic: Picture
  readonly sx: number
  readonly sy: number
  readonly sway: number
  readonly ways?: readonly Plant[]
}
/** Kept by picture and cell, so that an unchanged crop is an unchanged look. */
const plants = new WeakMap<Picture, Plant[]>()
function plantOf(pic: Picture, col: number, row: number, ripe: boolean): Plant {
  let known = plants.get(pic)
  if (!known) plants.set(pic, (known = []))
  const make = (sway: number): Plant => ({ pic, sx: col * 32, sy: row * 40, sway })
  return (known[row * 8 + col] ??= ripe ? { ...make(0), ways: [-1, 0, 1].map(make) } : make(0))
}
/** A crop is taller than its tile. */
const rows = new TileBlocks<Plant>(STRETCH, 1, { x: 1, top: 8 })

function look(tx: number, ty: number): Plant | undefined {
  const sheet = G.assets.img[MANIFEST.crops.sheet]
  const crop = G.S.farm.soil[tileKey(tx, ty)]?.crop
  const row = crop && DATA.crops[crop.id]?.row
  if (!sheet || !crop || row === undefined || row === null) return undefined
  const col = G.v110.cropCol(crop)
  const own = G.cropVisual225?.get(sheet, crop, col, row)
  return own ? plantOf(own, 0, 0, col === RIPE) : plantOf(sheet, col, row, col === RIPE)
}
const paint = (on: Ctx, { pic, sx, sy, sway }: Plant, x: number, y: number): void =>
  on.drawImage(pic, sx, sy, 32, 40, x + sway, y - 8, 32, 40)

const glints: number[] = []
/** A ripe crop sways, and glints now and then. */
function now(plant: Plant, tx: number): Plant {
  if (!plant.ways) return plant
  const { time } = G.world
  if (Math.floor(2 * time + tx) % 6 === 0) glints.push(tx)
  return plant.ways[1 + Math.round(0.6 * Math.sin(2 * time + tx))]!
}

/** Paints a stretch that comes into view next. */
export const cropsAhead = (tiles: Tiles): void => rows.ahead(tiles, look, paint, now)

/** Draws the crops of row `ty` from tile `bx` × `STRETCH` on. */
export function drawCrops(ctx: Ctx, bx: number, ty: number): void {
  glints.length = 0
  rows.draw(ctx, bx, ty, look, paint, now)
  ctx.fillStyle = 'rgba(250,246,230,0.9)'
  for (const tx of glints) ctx.fillRect(32 * tx + 24, 32 * ty - 4, 1, 1)
}
