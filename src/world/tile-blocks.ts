import type { Ctx } from '../core/core.types'
import { tileChanges, tileKey } from '../farm/tiles'
import { G } from '../game'
import { free, surface } from './ground/surfaces'

/** What a tile looks like; nothing for an empty one. */
type Look<T> = (tx: number, ty: number) => T | undefined
type Now<T> = (look: T, tx: number) => T
type Paint<T> = (ctx: Ctx, look: T, x: number, y: number) => void
/** Both ends included. */
export type Tiles = readonly [tx0: number, ty0: number, tx1: number, ty1: number]

interface Block<T> {
  looks: (T | undefined)[]
  empty: boolean
  /** Some look has changed since the block was last painted. */
  changed: boolean
  /** Number of the frame that last asked for it. */
  frame: number
  /** The number of `tileChanges` and of the frame when all of it was last read. */
  changes: number
  read: number
}
/** A change that nobody told of (`tilesChanged`) shows after so many frames at most. */
const EVERY = 30
/** How many tiles round the cat count as near it. */
const NEAR = 2
/** Blocks so many tiles beyond the view are painted ahead, one a frame among all sets. */
const AHEAD = 4
let paintedAhead = 0
/** How many tiles a set keeps, and for how many frames it keeps a block out of view all the same. */
const MOST_TILES = 2400
const KEPT = 300
const sets: TileLooks<never>[] = []
/** Forgets every set's tiles and frees their pictures, when the yard is left. */
export const forgetBlocks = (): void => {
  for (const set of sets) set.clear()
}

/**
 * What tiles look like, kept by blocks, since reading all of a sown yard on every frame costs more than drawing it.
 * A new mark on tiles belongs here (or into `TileBlocks`), never into a loop of its own over the view.
 */
export class TileLooks<T, B extends Block<T> = Block<T>> {
  protected readonly blocks = new Map<string, B>()

  constructor(
    readonly cols: number,
    readonly rows: number,
    /** Looks depend on where the cat stands: those near it are read on every frame. */
    private readonly byCat = false,
  ) {
    sets.push(this as unknown as TileLooks<never>)
  }

  /** Calls `draw` for each tile of the view that isn't empty. */
  each([tx0, ty0, tx1, ty1]: Tiles, look: Look<T>, draw: (look: T, tx: number, ty: number) => void): void {
    const { cols, rows } = this
    for (let by = Math.floor(ty0 / rows); by * rows <= ty1; by++)
      for (let bx = Math.floor(tx0 / cols); bx * cols <= tx1; bx++) {
        const { empty, looks } = this.read(bx, by, look)
        if (empty) continue
        for (let i = 0; i < looks.length; i++) {
          const one = looks[i]
          const tx = bx * cols + (i % cols)
          const ty = by * rows + Math.floor(i / cols)
          if (one !== undefined && tx >= tx0 && tx <= tx1 && ty >= ty0 && ty <= ty1) draw(one, tx, ty)
        }
      }
  }

  clear(): void {
    for (const [key, block] of this.blocks) this.drop(key, block)
  }

  protected read(bx: number, by: number, look: Look<T>): B {
    const { cols, rows, blocks } = this
    const { frameNo, player } = G
    const changes = tileChanges()
    const key = tileKey(bx, by)
    let block = blocks.get(key)
    const stale = !block || block.changes !== changes || frameNo - block.frame > 1
    if (stale) {
      if (!block) {
        if (blocks.size * cols * rows >= MOST_TILES) this.dropOldest()
        blocks.set(key, (block = this.make()))
      }
    }
    block!.frame = frameNo
    const [x0, y0] = [bx * cols, by * rows]
    if (stale || (block!.read !== frameNo && (frameNo + bx + 3 * by) % EVERY === 0)) {
      block!.changes = changes
      block!.read = frameNo
      block!.empty = true
      this.readTiles(block!, look, x0, y0, x0, y0, x0 + cols - 1, y0 + rows - 1)
    } else if (this.byCat) {
      const [cx, cy] = [Math.floor(player.x / 32), Math.floor(player.y / 32)]
      this.readTiles(block!, look, x0, y0, cx - NEAR, cy - NEAR - 1, cx + NEAR, cy + NEAR)
    }
    return block!
  }

  /** Those of the given tiles that lie in the block, whose first tile is x0, y0. */
  private readTiles(
    block: B,
    look: Look<T>,
    x0: number,
    y0: number,
    left: number,
    top: number,
    right: number,
    bottom: number,
  ): void {
    const { cols, rows } = this
    for (let ty = Math.max(y0, top); ty <= Math.min(y0 + rows - 1, bottom); ty++)
      for (let tx = Math.max(x0, left); tx <= Math.min(x0 + cols - 1, right); tx++) {
        const one = look(tx, ty)
        const i = (ty - y0) * cols + tx - x0
        if (one !== undefined) block.empty = false
        if (one === block.looks[i]) continue
        block.looks[i] = one
        block.changed = true
      }
  }

  protected make(): B {
    const looks = Array<T | undefined>(this.cols * this.rows).fill(undefined)
    return { looks, empty: true, changed: false, frame: 0, changes: 0, read: 0 } as Block<T> as B
  }
  protected free(_: B): void {}

  private dropOldest(): void {
    let oldest: [string, B] | undefined
    for (const entry of this.blocks)
      if (entry[1].frame < (oldest?.[1].frame ?? G.frameNo - KEPT)) oldest = entry
    if (oldest) this.drop(...oldest)
  }
  private drop(key: string, block: B): void {
    this.free(block)
    this.blocks.delete(key)
  }
}

/** At most half a tile to either side, and one tile up and down together. */
interface Margin {
  x?: number
  top?: number
  bottom?: number
  byCat?: boolean
}
interface Painted<T> extends Block<T> {
  picture?: HTMLCanvasElement
  ctx?: Ctx
  /** The looks in the picture. */
  shown: (T | undefined)[]
}
/** Above so many changed tiles, the whole block is painted again. */
const MANY = 4

/**
 * Small pictures on many tiles, drawn a block of tiles at a time: a planted yard would otherwise cost hundreds of
 * pictures a frame. A tile is painted again only when its look changes.
 */
export class TileBlocks<T> extends TileLooks<T, Painted<T>> {
  /** `margin`: how far a tile's picture may reach beyond its tile. */
  constructor(
    cols: number,
    rows: number,
    private readonly margin: Margin = {},
  ) {
    super(cols, rows, margin.byCat)
  }

  /** Draws all blocks of the view, and looks ahead. */
  drawAll(to: Ctx, tiles: Tiles, look: Look<T>, paint: Paint<T>): void {
    const { cols, rows } = this
    const [tx0, ty0, tx1, ty1] = tiles
    for (let by = Math.floor(ty0 / rows); by * rows <= ty1; by++)
      for (let bx = Math.floor(tx0 / cols); bx * cols <= tx1; bx++) this.draw(to, bx, by, look, paint)
    this.ahead(tiles, look, paint)
  }

  /** Paints one block that the next steps may bring into view, so that they never need several at once. */
  ahead([tx0, ty0, tx1, ty1]: Tiles, look: Look<T>, paint: Paint<T>, now?: Now<T>): void {
    const { cols, rows } = this
    if (paintedAhead === G.frameNo) return
    for (let by = Math.floor((ty0 - AHEAD) / rows); by * rows <= ty1 + AHEAD; by++)
      for (let bx = Math.floor((tx0 - AHEAD) / cols); bx * cols <= tx1 + AHEAD; bx++) {
        if (bx < 0 || by < 0 || this.blocks.has(tileKey(bx, by))) continue
        const block = this.read(bx, by, look)
        if (block.empty) continue
        this.refresh(block, bx, paint, now)
        paintedAhead = G.frameNo
        return
      }
  }

  /** `look` answers a value that changes whenever the picture does; `now` moves it on between two readings. */
  draw(to: Ctx, bx: number, by: number, look: Look<T>, paint: Paint<T>, now?: Now<T>): void {
    const block = this.read(bx, by, look)
    if (block.empty) return
    this.refresh(block, bx, paint, now)
    const { x: side = 0, top = 0 } = this.margin
    to.drawImage(block.picture!, bx * this.cols * 32 - side, by * this.rows * 32 - top)
  }

  protected override make(): Painted<T> {
    return { ...super.make(), shown: [] }
  }
  protected override free({ picture }: Painted<T>): void {
    if (picture) free(picture)
  }

  /** Paints what has changed. */
  private refresh(block: Painted<T>, bx: number, paint: Paint<T>, now?: Now<T>): void {
    if (block.empty || !(block.changed || now)) return
    block.changed = false
    const { cols, rows } = this
    const { x: side = 0, top = 0, bottom = 0 } = this.margin
    if (!block.picture) {
      ;[block.picture, block.ctx] = surface(cols * 32 + 2 * side, rows * 32 + top + bottom)
      block.ctx.translate(side, top)
    }
    const { looks, shown, picture } = block
    const changed: number[] = []
    for (let i = 0; i < looks.length; i++) {
      let one = looks[i]
      if (now && one !== undefined) one = now(one, bx * cols + (i % cols))
      if (one === shown[i]) continue
      shown[i] = one
      changed.push(i)
    }
    if (changed.length > MANY)
      this.paint(block, paint, 0, 0, cols - 1, rows - 1, [-side, -top, picture.width, picture.height])
    else for (const i of changed) this.renew(block, paint, i % cols, Math.floor(i / cols))
  }

  /** Paints a tile again, and what its neighbours show of themselves in its place. */
  private renew(block: Painted<T>, paint: Paint<T>, x: number, y: number): void {
    const { x: side = 0, top = 0, bottom = 0 } = this.margin
    const [dx, dy] = [side ? 1 : 0, top + bottom ? 1 : 0]
    const place = [x * 32 - side, y * 32 - top, 32 + 2 * side, 32 + top + bottom] as const
    this.paint(block, paint, x - dx, y - dy, x + dx, y + dy, place)
  }

  /** Paints the given tiles, as far as they lie in the block, inside one place of the picture. */
  private paint(
    { ctx, shown }: Painted<T>,
    paint: Paint<T>,
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    place: readonly [x: number, y: number, w: number, h: number],
  ): void {
    const { cols, rows } = this
    ctx!.save()
    ctx!.beginPath()
    ctx!.rect(...place)
    ctx!.clip()
    ctx!.clearRect(...place)
    for (let y = Math.max(0, y0); y <= Math.min(rows - 1, y1); y++)
      for (let x = Math.max(0, x0); x <= Math.min(cols - 1, x1); x++) {
        const one = shown[y * cols + x]
        if (one !== undefined) paint(ctx!, one, x * 32, y * 32)
      }
    ctx!.restore()
  }
}
