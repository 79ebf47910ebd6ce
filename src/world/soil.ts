import type { Ctx } from '../core/core.types'
import { MANIFEST } from '../data'
import type { Game } from '../game'
import { TileBlocks } from './tile-blocks'

const COLS = 8
const ROWS = 4
const blocks = new TileBlocks<number>(COLS, ROWS)
/** The sheet's size of numbers: one more for every sheet shown, so that a new one is a new look. */
let sheet: unknown
let sheets = 0

/** Beds, joined to the beds beside them. */
export function drawSoil(G: Game, ctx: Ctx, view: Record<'tx0' | 'ty0' | 'tx1' | 'ty1', number>): void {
  const pic = G.assets.img[MANIFEST.soil]
  if (!pic) return
  if (pic !== sheet) {
    sheet = pic
    sheets++
  }
  const { soil } = G.S.farm
  const look = (tx: number, ty: number): number | undefined => {
    const bed = soil[`${tx},${ty}`]
    if (!bed) return undefined
    const joined =
      (soil[`${tx},${ty - 1}`] ? 1 : 0) +
      (soil[`${tx + 1},${ty}`] ? 2 : 0) +
      (soil[`${tx},${ty + 1}`] ? 4 : 0) +
      (soil[`${tx - 1},${ty}`] ? 8 : 0)
    return sheets * 32 + (bed.wet ? 16 : 0) + joined
  }
  for (let by = Math.floor(view.ty0 / ROWS); by * ROWS <= view.ty1; by++)
    for (let bx = Math.floor(view.tx0 / COLS); bx * COLS <= view.tx1; bx++)
      blocks.draw(ctx, bx, by, look, (on, code, x, y) =>
        on.drawImage(pic, (code % 16) * 32, code & 16 ? 32 : 0, 32, 32, x, y, 32, 32),
      )
}
