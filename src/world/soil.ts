import type { Ctx, Picture } from '../core/core.types'
import { MANIFEST } from '../data'
import { recolour } from '../effects/winter/recolour'
import { isWinter } from '../effects/winter/snow'
import { tileKey } from '../farm/tiles'
import { SIDES } from '../farm/water-works/canals'
import { G } from '../game'
import { valueNoise } from './ground/noise'
import { TileBlocks, type Tiles } from './tile-blocks'

const blocks = new TileBlocks<number>(16, 4)
/** The sheet's size of numbers: one more for every sheet shown, so that a new one is a new look. */
let sheet: unknown
let sheets = 0

/** The middle of a cell, whose clods no border needs: any column's fits any tile. */
const INNER = 8
/** How far water creeps into a dry neighbour. */
const SOAK = 7

/** `look`: 4 bits of joined sides, 1 for wet, 4 of wet sides, 4 for the clods in the middle. */
function paint(ctx: Ctx, pic: Picture, look: number, x: number, y: number): void {
  const copy = (column: number, wet: number, left: number, top: number, w: number, h: number): void =>
    ctx.drawImage(pic, column * 32 + left, wet * 32 + top, w, h, x + left, y + top, w, h)
  const joined = look & 15
  const wet = (look >> 4) & 1
  const clods = (look >> 9) & 15
  copy(joined, wet, 0, 0, 32, 32)
  copy(clods, wet, INNER, INNER, 32 - 2 * INNER, 32 - 2 * INNER)
  const wetSides = (look >> 5) & 15
  if (wet || !wetSides) return
  // One copy of the wet cell through a ragged window along those sides.
  ctx.save()
  ctx.beginPath()
  for (const [dx, dy, side] of SIDES) {
    if (!(wetSides & side)) continue
    for (let k = 0; k < 32; k += 2) {
      const deep = Math.floor(valueNoise(k, 32 * clods, 5, side) * SOAK)
      if (dx) ctx.rect(x + (dx > 0 ? 32 - deep : 0), y + k, deep, 2)
      else ctx.rect(x + k, y + (dy > 0 ? 32 - deep : 0), 2, deep)
    }
  }
  ctx.clip()
  copy(joined, 1, 0, 0, 32, 32)
  ctx.restore()
}

/** In winter no green blades hang over the edge of a bed. */
let bare: { of: Picture; pic: Picture } | undefined
export function soilSheet(): Picture | undefined {
  const pic = G.assets.img[MANIFEST.soil]
  if (!pic?.width || !isWinter()) return pic
  if (bare?.of !== pic) bare = { of: pic, pic: recolour(pic, 'shed', false, false) }
  return bare.pic
}

/** Beds, joined to the beds beside them. */
export function drawSoil(ctx: Ctx, tiles: Tiles): void {
  const pic = soilSheet()
  if (!pic) return
  if (pic !== sheet) {
    sheet = pic
    sheets++
  }
  const { soil } = G.S.farm
  const look = (tx: number, ty: number): number | undefined => {
    const bed = soil[tileKey(tx, ty)]
    if (!bed) return undefined
    let looks = (sheets * 16 + Math.floor(G.util.hash1(tx, ty) * 16)) * 512 + (bed.wet ? 16 : 0)
    for (const [dx, dy, side] of SIDES) {
      const next = soil[tileKey(tx + dx, ty + dy)]
      if (next) looks += side + (next.wet && !bed.wet ? 32 * side : 0)
    }
    return looks
  }
  blocks.drawAll(ctx, tiles, look, (on, looks, x, y) => paint(on, pic, looks, x, y))
}
