/*
 * Paints the strays from sprite sheets that are recoloured once per cat and then kept by id.
 * drawStray picks a row from the state and facing and a frame from the cat's own clock, and
 * drawFrame cuts that cell out of the sheet which sheetOf supplies. Until its sheet exists a cat
 * isn't drawn, while drawCatShadow needs no sheet.
 */
import type { Ctx } from '../../core/core.types'
import { WILD_CAT } from '../../data/outskirts/people/pictures'
import type { WildCat } from '../../data/types'
import { G } from '../../game'
import { fromPixels, readPixels } from '../../world/ground/surfaces'
import { recolour } from './coat'
import type { Stray } from './wild-cat'

const CELL = { w: 40, h: 48, x: 20, y: 46 }
/** Its place on the sheet and how many frames it has. */
const ROWS = {
  idleD: [0, 6],
  idleR: [1, 6],
  idleU: [2, 6],
  walkD: [3, 8],
  walkR: [4, 8],
  walkU: [5, 8],
  sitD: [6, 4],
  sitR: [7, 4],
  sleep: [8, 4],
  eat: [9, 4],
  arch: [10, 4],
  lick: [11, 6],
  rub: [12, 4],
} as const
type CatRow = keyof typeof ROWS

const sheets = new Map<string, HTMLCanvasElement>()
let painted = -1
/** A cat's own sheet: one is made a frame, and none before its marks are there. */
function sheetOf(d: WildCat): HTMLCanvasElement | undefined {
  const known = sheets.get(d.id)
  if (known || painted === G.frameNo) return known
  const base = G.assets.img[WILD_CAT.base]
  const pattern = d.pat && G.assets.img[WILD_CAT.marks(d.pat)]
  // Waits until the pictures it needs are loaded, since a sheet made without its marks would be
  // kept that way.
  if (!base || (d.pat && !pattern)) return undefined
  painted = G.frameNo
  const { width, height } = base
  const pixels = readPixels(base)
  recolour(pixels, d, pattern ? readPixels(pattern) : undefined)
  const cv = fromPixels(pixels, width, height)
  sheets.set(d.id, cv)
  return cv
}

function drawFrame(
  ctx: Ctx,
  d: WildCat,
  row: CatRow,
  frame: number,
  x: number,
  y: number,
  flip: boolean,
): void {
  const sheet = sheetOf(d)
  if (!sheet) return
  const { w, h } = CELL
  ctx.save()
  ctx.translate(Math.round(x), Math.round(y))
  // Rows ending in D or U are never mirrored, whatever flip says.
  if (flip && !/[DU]$/.test(row)) ctx.scale(-1, 1)
  ctx.drawImage(sheet, frame * w, ROWS[row][0] * h, w, h, -CELL.x, -CELL.y, w, h)
  ctx.restore()
}
export function drawCatShadow(ctx: Ctx, { x, y }: { x: number; y: number }): void {
  ctx.fillStyle = 'rgba(0,0,0,0.25)'
  ctx.beginPath()
  ctx.ellipse(Math.round(x), Math.round(y) - 1, 11, 3, 0, 0, 2 * Math.PI)
  ctx.fill()
}

function rowOf({ st, face }: Stray): CatRow {
  if (st === 'walk' || st === 'flee' || st === 'home') return `walk${face}`
  // There is no sitting row for facing U, so that falls back to sitD.
  if (st === 'sit' || st === 'wait') return face === 'R' ? 'sitR' : 'sitD'
  return st === 'idle' ? `idle${face}` : st
}
/** A cat that sits or sleeps only breathes. */
const RESTING = 2
export function drawStray(ctx: Ctx, cat: Stray): void {
  const row = rowOf(cat)
  // A walk at anim 1.3 gives floor(1.3 * 9) = 11, and 11 % 8 is frame 3. The pattern catches sitD,
  // sitR and sleep.
  const fps = row.startsWith('walk') ? (cat.st === 'flee' ? 16 : 9) : /^s/.test(row) ? RESTING : 6
  drawFrame(ctx, cat.d, row, Math.floor(cat.anim * fps) % ROWS[row][1], cat.x, cat.y, cat.flip)
}
