import type { Ctx, Picture } from '../core/core.types'
import { DATA, MANIFEST } from '../data'
import { tileKey } from '../farm/tiles'
import { G } from '../game'
import { type Painted, TileBlocks, type Tiles } from './tile-blocks'

/** Crops of one row stand on one line, so that a stretch of them sorts as one thing. */
const STRETCH = 16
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
function look(tx: number, ty: number): Plant | undefined {
  const sheet = G.assets.img[MANIFEST.crops.sheet]
  const crop = G.S.farm.soil[tileKey(tx, ty)]?.crop
  const row = crop && DATA.crops[crop.id]?.row
  if (!sheet || !crop || row === undefined || row === null) return undefined
  const col = G.fields.cropCol(crop)
  const own = G.cropLook.get(sheet, crop, col, row)
  return own ? plantOf(own, 0, 0, col === RIPE) : plantOf(sheet, col, row, col === RIPE)
}
const paint = (on: Ctx, { pic, sx, sy, sway }: Plant, x: number, y: number): void =>
  on.drawImage(pic, sx, sy, 32, 40, x + sway, y - 8, 32, 40)

/** A breath of wind runs along each row, and each row has a moment of its own. */
const WAVE = [0, 1, 0, -1]
const STEPS_A_SECOND = 1.4

/** A crop is taller than its tile. */
const rows = new TileBlocks<Plant>(
  STRETCH,
  1,
  { x: 1, top: 8 },
  {
    moves: (plant) => !!plant.ways,
    step: (by) => Math.floor(G.world.time * STEPS_A_SECOND + 1.382 * by) % WAVE.length,
    at: (plant, tx, step) => plant.ways?.[1 + WAVE[(tx + step) % WAVE.length]!] ?? plant,
  },
)
/** The crops of a stretch of one row. */
export type CropRow = Painted<Plant>

/** What is sown in the given tiles; also paints a stretch that comes into view next. */
export function cropRows(tiles: Tiles): readonly CropRow[] {
  const shown = rows.inView(tiles, look)
  rows.ahead(tiles, look, paint)
  return shown
}

export function drawCrops(ctx: Ctx, row: CropRow): void {
  rows.draw(ctx, row, paint)
  if (!row.moving) return
  // A ripe crop glints now and then: every sixth column at a time.
  ctx.fillStyle = 'rgba(250,246,230,0.9)'
  const x0 = row.bx * STRETCH
  const first = (600_000 - x0 - (Math.floor(2 * G.world.time) % 6)) % 6
  for (let i = first; i < STRETCH; i += 6)
    if (row.looks[i]?.ways) ctx.fillRect(32 * (x0 + i) + 24, 32 * row.by - 4, 1, 1)
}
