import type { Ctx, Picture } from '../core/core.types'
import { MANIFEST } from '../data'
import type { Game } from '../game'
import { valueNoise } from './noise'
import { surface } from './surfaces'

/** Tiles along the side of a block. */
const SIDE = 8
const SIDES = [
  [0, -1, 1],
  [1, 0, 2],
  [0, 1, 4],
  [-1, 0, 8],
] as const
/** The middle of a cell, whose clods no border needs: any column's fits any tile. */
const INNER = 8
/** How far water creeps into a dry neighbour. */
const SOAK = 7

/** Tilled soil in blocks: a planted yard would otherwise cost hundreds of pictures a frame. */
interface Block {
  picture: HTMLCanvasElement
  ctx: Ctx
  sheet: Picture
  /** What the picture shows, a number a tile: 0 nothing, else 1 + neighbours + 16 when wet + 32 × wet neighbours. */
  shown: Uint16Array
}
const blocks = new Map<string, Block>()
const wanted = new Uint16Array(SIDE * SIDE)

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
    let code = 1 + (bed.wet ? 16 : 0)
    for (const [dx, dy, bit] of SIDES) {
      const next = soil[`${tx + dx},${ty + dy}`]
      if (next) code += bit + (next.wet ? 32 * bit : 0)
    }
    wanted[i] = code
  }
  return any
}

function paint({ ctx, sheet, shown }: Block, bx: number, by: number): void {
  ctx.clearRect(0, 0, SIDE * 32, SIDE * 32)
  for (const [i, code] of shown.entries()) {
    if (!code) continue
    const x = (i % SIDE) * 32
    const y = Math.floor(i / SIDE) * 32
    const wx = bx * SIDE * 32 + x
    const wy = by * SIDE * 32 + y
    const wet = ((code - 1) >> 4) & 1
    const copy = (column: number, row: number, left: number, top: number, w: number, h: number): void =>
      ctx.drawImage(sheet, column * 32 + left, row * 32 + top, w, h, x + left, y + top, w, h)
    const column = (code - 1) & 15
    copy(column, wet, 0, 0, 32, 32)
    const size = 32 - 2 * INNER
    copy(Math.floor(valueNoise(wx, wy, 1, 7) * 16), wet, INNER, INNER, size, size)
    if (wet) continue
    for (const [dx, dy, bit] of SIDES) {
      if (!(((code - 1) >> 5) & bit)) continue
      for (let k = 0; k < 32; k += 2) {
        const deep = Math.floor(valueNoise(wx + (dx ? 0 : k), wy + (dx ? k : 0), 5, bit) * SOAK)
        if (!deep) continue
        if (dx) copy(column, 1, dx > 0 ? 32 - deep : 0, k, deep, 2)
        else copy(column, 1, k, dy > 0 ? 32 - deep : 0, 2, deep)
      }
    }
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
        blocks.set(key, (block = { picture, ctx: on, sheet, shown: new Uint16Array(SIDE * SIDE) }))
      }
      const { shown } = block
      if (block.sheet !== sheet || wanted.some((code, i) => code !== shown[i])) {
        block.sheet = sheet
        shown.set(wanted)
        paint(block, bx, by)
      }
      ctx.drawImage(block.picture, bx * SIDE * 32, by * SIDE * 32)
    }
}
