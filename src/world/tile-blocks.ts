import type { Ctx } from '../core/core.types'
import { free, surface } from './ground/surfaces'

interface Block<T> {
  picture: HTMLCanvasElement
  ctx: Ctx
  looks: (T | undefined)[]
}
interface Margin {
  x?: number
  top?: number
  bottom?: number
}
/** How many tiles' pictures one set keeps: more than any view shows; those used longest ago go first. */
const MOST_TILES = 1600
const sets: TileBlocks<never>[] = []
/** Frees every set's pictures, when the yard is left. */
export const forgetBlocks = (): void => {
  for (const set of sets) set.clear()
}

/**
 * Small pictures on many tiles, drawn a block of tiles at a time: a planted yard would otherwise cost hundreds of
 * pictures a frame. A block is painted again only when the look of one of its tiles changes.
 */
export class TileBlocks<T> {
  private readonly blocks = new Map<string, Block<T>>()
  private readonly wanted: (T | undefined)[]

  /** `margin`: how far a tile's picture may reach beyond the block. */
  constructor(
    readonly cols: number,
    readonly rows: number,
    private readonly margin: Margin = {},
  ) {
    this.wanted = Array<T | undefined>(cols * rows)
    sets.push(this as unknown as TileBlocks<never>)
  }

  /** `look` answers nothing for an empty tile, else a value that changes whenever the picture does. */
  draw(
    to: Ctx,
    bx: number,
    by: number,
    look: (tx: number, ty: number) => T | undefined,
    paint: (ctx: Ctx, look: T, x: number, y: number) => void,
  ): void {
    const { cols, rows, wanted } = this
    const { x: side = 0, top = 0, bottom = 0 } = this.margin
    let any = false
    for (let i = 0; i < wanted.length; i++) {
      wanted[i] = look(bx * cols + (i % cols), by * rows + Math.floor(i / cols))
      any ||= wanted[i] !== undefined
    }
    if (!any) return
    const key = `${bx},${by}`
    let block = this.blocks.get(key)
    if (!block) {
      const [picture, ctx] = surface(cols * 32 + 2 * side, rows * 32 + top + bottom)
      ctx.translate(side, top)
      block = { picture, ctx, looks: [] }
    }
    this.blocks.delete(key)
    this.blocks.set(key, block)
    const { ctx, looks, picture } = block
    if (wanted.some((one, i) => one !== looks[i])) {
      ctx.clearRect(-side, -top, picture.width, picture.height)
      for (const [i, one] of wanted.entries()) {
        looks[i] = one
        if (one !== undefined) paint(ctx, one, (i % cols) * 32, Math.floor(i / cols) * 32)
      }
    }
    to.drawImage(picture, bx * cols * 32 - side, by * rows * 32 - top)
    if (this.blocks.size * wanted.length > MOST_TILES) this.drop()
  }

  clear(): void {
    while (this.blocks.size) this.drop()
  }

  private drop(): void {
    const [key, block] = this.blocks.entries().next().value!
    free(block.picture)
    this.blocks.delete(key)
  }
}
