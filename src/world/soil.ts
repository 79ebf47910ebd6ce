import type { Ctx, Picture } from '../core/core.types'
import { MANIFEST } from '../data'
import type { Game } from '../game'
import { surface } from './surfaces'

/** Tiles along the side of a block. */
const SIDE = 8
/** Tilled soil in blocks: a planted yard would otherwise cost hundreds of pictures a frame. */
interface Block {
  picture: HTMLCanvasElement
  ctx: Ctx
  sheet: Picture
  /** What the picture shows, a number a tile: 0 nothing, else 1 + neighbours + 16 when wet. */
  shown: Uint8Array
}
const blocks = new Map<string, Block>()
const wanted = new Uint8Array(SIDE * SIDE)

/** Reads the block's tiles into `wanted`; false when none is tilled. */
function read(soil: Record<string, { wet: boolean }>, bx: number, by: number): boolean {
  let any = false
  for (let i = 0; i < wanted.length; i++) {
    const tx = bx * SIDE + (i % SIDE)
    const ty = by * SIDE + Math.floor(i / SIDE)
    const bed = soil[`${tx},${ty}`]
    wanted[i] = 0
    if (!bed) continue
    any = true
    wanted[i] =
      1 +
      (soil[`${tx},${ty - 1}`] ? 1 : 0) +
      (soil[`${tx + 1},${ty}`] ? 2 : 0) +
      (soil[`${tx},${ty + 1}`] ? 4 : 0) +
      (soil[`${tx - 1},${ty}`] ? 8 : 0) +
      (bed.wet ? 16 : 0)
  }
  return any
}

function paint({ ctx, sheet, shown }: Block): void {
  ctx.clearRect(0, 0, SIDE * 32, SIDE * 32)
  for (const [i, code] of shown.entries()) {
    if (!code) continue
    const x = (i % SIDE) * 32
    const y = Math.floor(i / SIDE) * 32
    ctx.drawImage(sheet, ((code - 1) % 16) * 32, code > 16 ? 32 : 0, 32, 32, x, y, 32, 32)
  }
}

export function drawSoil(G: Game, ctx: Ctx, view: Record<'tx0' | 'ty0' | 'tx1' | 'ty1', number>): void {
  const sheet = G.assets.img[MANIFEST.soil]
  if (!sheet) return
  const at = (tile: number): number => Math.floor(tile / SIDE)
  for (let by = at(view.ty0); by <= at(view.ty1); by++)
    for (let bx = at(view.tx0); bx <= at(view.tx1); bx++) {
      if (!read(G.S.farm.soil, bx, by)) continue
      const key = `${bx},${by}`
      let block = blocks.get(key)
      if (!block) {
        const [picture, on] = surface(SIDE * 32, SIDE * 32)
        blocks.set(key, (block = { picture, ctx: on, sheet, shown: new Uint8Array(SIDE * SIDE) }))
      }
      const { shown } = block
      if (block.sheet !== sheet || wanted.some((code, i) => code !== shown[i])) {
        block.sheet = sheet
        shown.set(wanted)
        paint(block)
      }
      ctx.drawImage(block.picture, bx * SIDE * 32, by * SIDE * 32)
    }
}
