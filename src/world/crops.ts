import type { Ctx, Picture } from '../core/core.types'
import { DATA, MANIFEST } from '../data'
import { G } from '../game'
import { TileBlocks } from './tile-blocks'

/** Crops of one row stand on one line, so that a stretch of them sorts as one thing. */
export const STRETCH = 8
const RIPE = 3
/** A tinted crop in each of its three positions; kept, so that an unchanged crop is an unchanged look. */
type Swaying = { readonly pic: Picture; readonly sway: number }
const tints = new WeakMap<Picture, Swaying[]>()
function tinted(pic: Picture, sway: number): Swaying {
  let known = tints.get(pic)
  if (!known) tints.set(pic, (known = [-1, 0, 1].map((way) => ({ pic, sway: way }))))
  return known[sway + 1]!
}
/** A crop is taller than its tile, and a ripe one sways a pixel to either side. */
const rows = new TileBlocks<Swaying | number>(STRETCH, 1, { x: 1, top: 8 })
let sheet: unknown
let sheets = 0

/** Draws the crops of row `ty` from tile `bx` × 8 on. */
export function drawCrops(ctx: Ctx, bx: number, ty: number): void {
  const pic = G.assets.img[MANIFEST.crops.sheet]
  if (!pic) return
  if (pic !== sheet) {
    sheet = pic
    sheets++
  }
  const { soil } = G.S.farm
  const { time } = G.world
  const glints: number[] = []
  const look = (tx: number): Swaying | number | undefined => {
    const crop = soil[`${tx},${ty}`]?.crop
    const row = crop && DATA.crops[crop.id]?.row
    if (!crop || row === undefined || row === null) return undefined
    const col = G.v110.cropCol(crop)
    if (col === RIPE && !crop.dead && Math.floor(2 * time + tx) % 6 === 0) glints.push(tx)
    const sway = col === RIPE ? Math.round(0.6 * Math.sin(2 * time + tx)) : 0
    const own = G.cropVisual225?.get(pic, crop, col, row)
    if (own) return tinted(own, sway)
    return ((sheets * 256 + row) * 8 + col) * 3 + sway + 1
  }
  rows.draw(ctx, bx, ty, look, (on, one, x, y) => {
    if (typeof one !== 'number') return on.drawImage(one.pic, x + one.sway, y - 8)
    const cell = Math.floor(one / 3)
    const [col, row] = [cell % 8, Math.floor(cell / 8) % 256]
    on.drawImage(pic, col * 32, row * 40, 32, 40, x + (one % 3) - 1, y - 8, 32, 40)
  })
  ctx.fillStyle = 'rgba(250,246,230,0.9)'
  for (const tx of glints) ctx.fillRect(32 * tx + 24, 32 * ty - 4, 1, 1)
}
