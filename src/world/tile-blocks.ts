import type { Ctx } from '../core/core.types'
import { tileChanges } from '../farm/tiles'
import { G } from '../game'
import { freeSoon, surface } from './ground/surfaces'

/** What a tile looks like; nothing for an empty one. */
type Look<T> = (tx: number, ty: number) => T | undefined
type Paint<T> = (ctx: Ctx, look: T, x: number, y: number) => void
/** Both ends included. */
export type Tiles = readonly [tx0: number, ty0: number, tx1: number, ty1: number]

export interface Block<T> {
  readonly bx: number
  readonly by: number
  looks: (T | undefined)[]
  empty: boolean
  /** Counts the times that its looks were found changed. */
  version: number
  /** Number of the frame that last asked for it. */
  frame: number
  /** The number of `tileChanges` when all of it was last read, and the frame that reads it again. */
  changes: number
  next: number
}
/** A change that nobody told of (`tilesChanged`) shows after so many frames at most. */
const EVERY = 60
/** Whoever wasn't asked for so many frames is read again at once. Behind a panel only every sixth draws. */
const AWAY = 8
/** How many tiles round the cat count as near it. */
const NEAR = 4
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

/** Blocks and stretches of them as numbers: on every frame, dozens of them are looked up. */
const SIDE = 256
const keyOf = (bx: number, by: number): number => by * SIDE + bx
const NOWHERE = Number.NaN

/**
 * What tiles look like, kept by blocks, since reading all of a sown yard on every frame costs more than drawing it.
 * A new mark on tiles belongs here (or into `TileBlocks`), never into a loop of its own over the view.
 */
export class TileLooks<T, B extends Block<T> = Block<T>> {
  protected readonly blocks = new Map<number, B>()
  /** The blocks last asked for, and their first and last one. */
  private view: B[] = []
  private from = NOWHERE
  private to = NOWHERE
  private catWas = NOWHERE

  constructor(
    readonly cols: number,
    readonly rows: number,
    /** For looks that depend on where the cat stands: whenever this number changes, those near it are read. */
    private readonly byCat?: () => number,
  ) {
    sets.push(this as unknown as TileLooks<never>)
  }

  /** Calls `draw` for each tile of the view that isn't empty. */
  each(tiles: Tiles, look: Look<T>, draw: (look: T, tx: number, ty: number) => void): void {
    const [tx0, ty0, tx1, ty1] = tiles
    const { cols, rows } = this
    for (const { empty, looks, bx, by } of this.inView(tiles, look)) {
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
    this.from = NOWHERE
  }

  /** The blocks that hold the given tiles, row by row and up to date. */
  inView([tx0, ty0, tx1, ty1]: Tiles, look: Look<T>): readonly B[] {
    const { cols, rows, byCat } = this
    const [x0, y0] = [Math.floor(tx0 / cols), Math.floor(ty0 / rows)]
    const [x1, y1] = [Math.floor(tx1 / cols), Math.floor(ty1 / rows)]
    const [from, to] = [keyOf(x0, y0), keyOf(x1, y1)]
    if (from !== this.from || to !== this.to) {
      const before = this.view
      this.view = []
      for (let by = y0; by <= y1; by++)
        for (let bx = x0; bx <= x1; bx++) {
          const block = this.find(bx, by)
          // Seen from now on: the next one to be found must not push it out.
          if (G.frameNo - block.frame > AWAY) block.next = 0
          block.frame = G.frameNo
          this.view.push(block)
        }
      // a scene that is painted strip by strip shows them all in a moment
      if (!G.world.plain) for (const block of before) if (!this.view.includes(block)) this.left(block)
      this.from = from
      this.to = to
    }
    const cat = byCat?.()
    const moved = cat !== undefined && cat !== this.catWas
    if (moved) this.catWas = cat
    const { frameNo } = G
    const changes = tileChanges()
    for (const block of this.view) {
      const due = frameNo >= block.next || changes !== block.changes || frameNo - block.frame > AWAY
      block.frame = frameNo
      if (due) this.read(block, look)
      else if (moved) this.readNear(block, look)
    }
    return this.view
  }

  protected find(bx: number, by: number): B {
    const { blocks, cols, rows } = this
    const key = keyOf(bx, by)
    let block = blocks.get(key)
    if (!block) {
      if (blocks.size * cols * rows >= MOST_TILES) this.dropOldest()
      blocks.set(key, (block = this.make(bx, by)))
    }
    return block
  }

  protected read(block: B, look: Look<T>): void {
    const { cols, rows } = this
    const { frameNo } = G
    const [x0, y0] = [block.bx * cols, block.by * rows]
    block.changes = tileChanges()
    // each at a time of its own
    block.next = frameNo + EVERY - ((frameNo + block.bx + 3 * block.by) % EVERY)
    block.empty = true
    this.readTiles(block, look, x0, y0, x0 + cols - 1, y0 + rows - 1)
  }

  private readNear(block: B, look: Look<T>): void {
    const { x, y } = G.player
    const [cx, cy] = [Math.floor(x / 32), Math.floor(y / 32)]
    this.readTiles(block, look, cx - NEAR, cy - NEAR - 1, cx + NEAR, cy + NEAR)
  }

  /** Those of the given tiles that lie in the block. */
  private readTiles(block: B, look: Look<T>, left: number, top: number, right: number, bottom: number): void {
    const { cols, rows } = this
    const [x0, y0] = [block.bx * cols, block.by * rows]
    let changed = false
    for (let ty = Math.max(y0, top); ty <= Math.min(y0 + rows - 1, bottom); ty++)
      for (let tx = Math.max(x0, left); tx <= Math.min(x0 + cols - 1, right); tx++) {
        const one = look(tx, ty)
        const i = (ty - y0) * cols + tx - x0
        if (one !== undefined) block.empty = false
        if (one === block.looks[i]) continue
        block.looks[i] = one
        changed = true
      }
    if (changed) block.version++
  }

  protected make(bx: number, by: number): B {
    const looks = Array<T | undefined>(this.cols * this.rows).fill(undefined)
    const times = { frame: G.frameNo, changes: 0, next: 0 }
    return { bx, by, looks, empty: true, version: 0, ...times } as Block<T> as B
  }
  protected free(_: B): void {}
  /** The block has gone out of view. */
  protected left(_: B): void {}

  private dropOldest(): void {
    let oldest: [number, B] | undefined
    for (const entry of this.blocks)
      if (entry[1].frame < (oldest?.[1].frame ?? G.frameNo - KEPT)) oldest = entry
    if (oldest) this.drop(...oldest)
  }
  private drop(key: number, block: B): void {
    this.free(block)
    this.blocks.delete(key)
  }
}

/** At most half a tile to either side, and one tile up and down together. */
interface Margin {
  x?: number
  top?: number
  bottom?: number
  byCat?: () => number
}
/** One painted state of a block. */
interface Face<T> {
  readonly picture: HTMLCanvasElement
  readonly ctx: Ctx
  /** The looks in the picture, and the block's version that it shows. */
  readonly shown: (T | undefined)[]
  version: number
}
export interface Painted<T> extends Block<T> {
  /** One, or as many as the motion has steps. */
  faces: (Face<T> | undefined)[]
  /** Some of its looks move: so it was in the version `known`. */
  moving: boolean
  known: number
  /** The step of its motion that was last drawn. */
  step: number
}
/** How looks move by themselves: in a few steps that come round again, so that each is painted only once. */
export interface Motion<T> {
  moves: (look: T) => boolean
  /** The present step of this row of blocks. */
  step: (by: number) => number
  at: (look: T, tx: number, step: number) => T
}
const MOST_SPARE = 48
/** Above so many changed tiles, the whole block is painted again. */
const MANY = 4

/**
 * Small pictures on many tiles, drawn a block of tiles at a time: a planted yard would otherwise cost hundreds of
 * pictures a frame. A tile is painted again only when its look changes.
 */
export class TileBlocks<T> extends TileLooks<T, Painted<T>> {
  private aheadFrom = NOWHERE
  private aheadTo = NOWHERE
  /** Pictures that no block needs just now: making one costs more than painting it. */
  private readonly spare: Face<T>[] = []

  /** `margin`: how far a tile's picture may reach beyond its tile. */
  constructor(
    cols: number,
    rows: number,
    private readonly margin: Margin = {},
    private readonly motion?: Motion<T>,
  ) {
    super(cols, rows, margin.byCat)
  }

  override clear(): void {
    super.clear()
    for (const { picture } of this.spare.splice(0)) freeSoon(picture)
    this.aheadFrom = NOWHERE
  }

  /**
   * Draws all blocks of the view, and looks ahead. `look` answers a value that changes whenever the picture does.
   */
  drawAll(to: Ctx, tiles: Tiles, look: Look<T>, paint: Paint<T>): void {
    for (const block of this.inView(tiles, look)) if (!block.empty) this.draw(to, block, paint)
    this.ahead(tiles, look, paint)
  }

  /** Paints one block that the next steps may bring into view, so that they never need several at once. */
  ahead([tx0, ty0, tx1, ty1]: Tiles, look: Look<T>, paint: Paint<T>): void {
    const { cols, rows } = this
    if (paintedAhead === G.frameNo) return
    const [x0, y0] = [Math.floor((tx0 - AHEAD) / cols), Math.floor((ty0 - AHEAD) / rows)]
    const [x1, y1] = [Math.floor((tx1 + AHEAD) / cols), Math.floor((ty1 + AHEAD) / rows)]
    const [from, to] = [keyOf(x0, y0), keyOf(x1, y1)]
    if (from === this.aheadFrom && to === this.aheadTo) return
    for (let by = Math.max(0, y0); by <= y1; by++)
      for (let bx = Math.max(0, x0); bx <= x1; bx++) {
        if (this.blocks.has(keyOf(bx, by))) continue
        const block = this.find(bx, by)
        this.read(block, look)
        if (block.empty) continue
        this.refresh(block, paint)
        paintedAhead = G.frameNo
        return
      }
    this.aheadFrom = from
    this.aheadTo = to
  }

  draw(to: Ctx, block: Painted<T>, paint: Paint<T>): void {
    const { picture } = this.refresh(block, paint)
    const { x: side = 0, top = 0 } = this.margin
    to.drawImage(picture, block.bx * this.cols * 32 - side, block.by * this.rows * 32 - top)
  }

  protected override make(bx: number, by: number): Painted<T> {
    return { ...super.make(bx, by), faces: [], moving: false, known: -1, step: 0 }
  }
  protected override free(block: Painted<T>): void {
    for (const face of block.faces) if (face) freeSoon(face.picture)
    block.faces = []
  }
  /** Only what is in view needs every step of its motion. */
  protected override left(block: Painted<T>): void {
    for (let step = 1; step < block.faces.length; step++) {
      const face = block.faces[step]
      if (face && this.spare.length < MOST_SPARE) this.spare.push(face)
      else if (face) freeSoon(face.picture)
    }
    block.faces.length = Math.min(1, block.faces.length)
  }

  /** Paints what has changed. */
  private refresh(block: Painted<T>, paint: Paint<T>): Face<T> {
    const { motion } = this
    const { looks, version, faces } = block
    if (block.known !== version) {
      block.known = version
      block.moving = Boolean(motion && looks.some((one) => one !== undefined && motion.moves(one)))
      if (!block.moving) this.left(block)
    }
    const step = block.moving ? motion!.step(block.by) : 0
    const ready = faces[step]
    if (ready?.version === version) {
      block.step = step
      return ready
    }
    const before = faces[block.step]
    if (before?.version === version) {
      // Only its motion asks for a new picture, which may wait for a frame that paints no other one.
      if (paintedAhead === G.frameNo) return before
      paintedAhead = G.frameNo
    }
    block.step = step
    const face = (faces[step] ??= this.face())
    face.version = version
    const { cols, rows } = this
    const { x: side = 0, top = 0 } = this.margin
    const { picture, shown } = face
    const changed: number[] = []
    for (let i = 0; i < looks.length; i++) {
      let one = looks[i]
      if (block.moving && one !== undefined) one = motion!.at(one, block.bx * cols + (i % cols), step)
      if (one === shown[i]) continue
      shown[i] = one
      changed.push(i)
    }
    if (changed.length > MANY)
      this.paint(face, paint, 0, 0, cols - 1, rows - 1, [-side, -top, picture.width, picture.height])
    else for (const i of changed) this.renew(face, paint, i % cols, Math.floor(i / cols))
    return face
  }

  private face(): Face<T> {
    const used = this.spare.pop()
    if (used) {
      const { picture, ctx, shown } = used
      ctx.clearRect(-picture.width, -picture.height, 2 * picture.width, 2 * picture.height)
      shown.length = 0
      used.version = -1
      return used
    }
    const { x: side = 0, top = 0, bottom = 0 } = this.margin
    const [picture, ctx] = surface(this.cols * 32 + 2 * side, this.rows * 32 + top + bottom)
    ctx.translate(side, top)
    return { picture, ctx, shown: [], version: -1 }
  }

  /** Paints a tile again, and what its neighbours show of themselves in its place. */
  private renew(face: Face<T>, paint: Paint<T>, x: number, y: number): void {
    const { x: side = 0, top = 0, bottom = 0 } = this.margin
    const [dx, dy] = [side ? 1 : 0, top + bottom ? 1 : 0]
    const place = [x * 32 - side, y * 32 - top, 32 + 2 * side, 32 + top + bottom] as const
    this.paint(face, paint, x - dx, y - dy, x + dx, y + dy, place)
  }

  /** Paints the given tiles, as far as they lie in the block, inside one place of the picture. */
  private paint(
    { ctx, shown }: Face<T>,
    paint: Paint<T>,
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    place: readonly [x: number, y: number, w: number, h: number],
  ): void {
    const { cols, rows } = this
    ctx.save()
    ctx.beginPath()
    ctx.rect(...place)
    ctx.clip()
    ctx.clearRect(...place)
    for (let y = Math.max(0, y0); y <= Math.min(rows - 1, y1); y++)
      for (let x = Math.max(0, x0); x <= Math.min(cols - 1, x1); x++) {
        const one = shown[y * cols + x]
        if (one !== undefined) paint(ctx!, one, x * 32, y * 32)
      }
    ctx.restore()
  }
}
