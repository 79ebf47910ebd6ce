import type { Ctx } from '../../core/core.types'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import { valueNoise } from './noise'
import { free, surface } from './surfaces'
import { thingsWhere } from '../things'
import type { Entity, World } from '../world.types'

/**
 * The ground while no light module paints it: picture, meadow and the shade under standing things, held in square
 * pieces, so that a frame costs a handful of copies.
 */
const SIZE = 256
const MOST = 48
const SHADE = '#222c54'

interface Piece {
  cv: HTMLCanvasElement
  /** What throws shade here, and the index and number of all things when that was last looked up. */
  things: string
  index: unknown
  count: number
  /** Number of the frame that last asked for it. */
  frame: number
}
const pieces = new Map<string, Piece>()
/** Pieces of the map before and those left far behind: painted over sooner than made anew. */
const spare: HTMLCanvasElement[] = []
let layers: unknown[] = []

/** The shade below a crown: one leafy pool with flecks of light, made once a width. */
const pools = new Map<number, HTMLCanvasElement>()
function crownPool(width: number): HTMLCanvasElement {
  const known = pools.get(width)
  if (known) return known
  const a = Math.round(width * 0.46)
  const b = Math.round(width * 0.17)
  const [cv, ctx] = surface(2 * a, 2 * b)
  ctx.fillStyle = SHADE
  for (let y = -b; y < b; y++)
    for (let x = -a; x < a; x++) {
      const q = (x / a) ** 2 + (y / b) ** 2 + (valueNoise(x, y * 1.6, 9, 5) - 0.5) * 0.5
      if (q < 0.86 && !(q > 0.25 && valueNoise(x, y * 1.7, 6, 6) > 0.8)) ctx.fillRect(x + a, y + b, 1, 1)
    }
  pools.set(width, cv)
  return cv
}

/** An ellipse of whole pixels: a smooth edge would look blurred among pixel art. */
function oval(ctx: Ctx, cx: number, cy: number, rx: number, ry: number): void {
  for (let y = -ry; y <= ry; y++) {
    const half = Math.round(rx * Math.sqrt(1 - (y / (ry + 0.5)) ** 2))
    ctx.fillRect(cx - half, cy + y, 2 * half, 1)
  }
}

/** A box of whole pixels without its sharpest corners. */
function slab(ctx: Ctx, x: number, y: number, w: number, h: number): void {
  ctx.fillRect(x, y + 2, w, h - 4)
  ctx.fillRect(x + 2, y, w - 4, h)
}

const isPlant = (e: Entity): boolean => /tree_|bamboo|willow/.test(e.t)
const WIDE = 60
/** Walls and fences that run away from us stand in sections; their shade is one strip. */
const runsAway = ([l, t, r, b]: readonly number[]): boolean => b! - t! > 2 * (r! - l!)

const shading = thingsWhere((e) => !e.flat && !e.hidden && !e.nb && !e.critter)
const casters = (x0: number, y0: number, w: number, h: number): Entity[] =>
  shading().filter((e) => e.sx < x0 + w + 60 && e.sx + e.s.w > x0 - 60 && e.sy < y0 + h + 60 && e.y > y0 - 60)
/** A thing's box as whole pixels; what lies on the ground covers most of its own shade. */
function base(e: Entity): [l: number, t: number, r: number, b: number] | null {
  if (!e.rect) return null
  const [l, t, r, b] = e.rect
  return [Math.round(l), Math.round(t), Math.round(r), Math.round(b) - (e.kind === 'debris' ? 3 : 0)]
}
const named = (things: readonly Entity[]): string => things.map((e) => `${e.t}@${e.x},${e.y}`).join()

function shade(ctx: Ctx, near: readonly Entity[], x0: number, y0: number, w: number, h: number): void {
  if (!near.length) return
  // Each kind of shade is gathered in one mask, so that overlapping shadows don't darken twice.
  const [mask, m] = surface(w, h)
  const lay = (alpha: number, paint: (e: Entity) => void): void => {
    m.setTransform(1, 0, 0, 1, 0, 0)
    m.clearRect(0, 0, w, h)
    m.translate(-x0, -y0)
    m.fillStyle = SHADE
    near.forEach(paint)
    ctx.globalAlpha = alpha
    ctx.drawImage(mask, 0, 0)
    ctx.globalAlpha = 1
  }
  lay(0.22, (e) => {
    if (isPlant(e)) {
      const pool = crownPool(e.s.w)
      m.drawImage(pool, Math.round(e.x + e.s.w * 0.1 - pool.width / 2), Math.round(e.y + 2 - pool.height / 2))
      return
    }
    const box = base(e)
    if (box) {
      const [l, t, r, b] = box
      if (runsAway(box)) m.fillRect(l, t, r - l + 7, b - t)
      else if (r - l > WIDE) slab(m, l, b - 4, r - l + 8, 10)
      else oval(m, Math.round((l + r) / 2) + 5, b, Math.round((r - l) / 2) + 5, 5)
    }
  })
  lay(0.24, (e) => {
    const box = base(e)
    if (!box) return
    const [l, t, r, b] = box
    if (runsAway(box)) m.fillRect(l, t, r - l + 3, b - t)
    else if (r - l > WIDE) slab(m, l - 2, b - 4, r - l + 5, 7)
    else oval(m, Math.round((l + r) / 2) + 1, b - 1, Math.round((r - l) / 2) + 2, 3)
  })
  free(mask)
}

/** Paints a piece, unless the one that is there still holds. */
function renew(W: World, tx: number, ty: number, old?: Piece): Piece {
  const x0 = tx * SIZE
  const y0 = ty * SIZE
  const w = Math.min(SIZE, W.map!.w * 32 - x0)
  const h = Math.min(SIZE, W.map!.h * 32 - y0)
  const near = casters(x0, y0, w, h)
  const things = named(near)
  if (old?.things === things) return old
  const cv = old?.cv ?? spare.pop() ?? surface(SIZE, SIZE)[0]
  const ctx = cv.getContext('2d')!
  ctx.clearRect(0, 0, SIZE, SIZE)
  for (const layer of [W.img, W.meadow]) if (layer) ctx.drawImage(layer, x0, y0, w, h, 0, 0, w, h)
  shade(ctx, near, x0, y0, w, h)
  return { cv, things, index: null, count: 0, frame: old?.frame ?? 0 }
}

export function drawPlainGround(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  const W = G.world
  const now = [W.map, W.img, W.meadow]
  const { frameNo } = G
  if (now.some((v, i) => v !== layers[i])) {
    for (const { cv } of pieces.values()) spare.push(cv)
    pieces.clear()
    layers = now
  }
  const cols = Math.ceil((W.map!.w * 32) / SIZE)
  const rows = Math.ceil((W.map!.h * 32) / SIZE)
  const x0 = Math.floor(cx / SIZE)
  const y0 = Math.floor(cy / SIZE)
  const x1 = Math.floor((cx + vw) / SIZE)
  const y1 = Math.floor((cy + vh) / SIZE)
  // One piece beyond the view is made ahead a frame, so that walking seldom meets a missing one.
  let ahead = 1
  for (let ty = Math.max(0, y0 - 1); ty <= Math.min(rows - 1, y1 + 1); ty++)
    for (let tx = Math.max(0, x0 - 1); tx <= Math.min(cols - 1, x1 + 1); tx++) {
      const inView = tx >= x0 && tx <= x1 && ty >= y0 && ty <= y1
      const key = tileKey(tx, ty)
      let piece = pieces.get(key)
      // `rebuild` makes the index anew; cleared debris only leaves the list of entities.
      const index = W.buckets
      const count = W.ents.length
      if (!piece || piece.index !== index || piece.count !== count) {
        if (!inView && ahead-- <= 0) continue
        piece = renew(W, tx, ty, piece)
        pieces.set(key, piece)
        piece.index = index
        piece.count = count
      }
      if (frameNo - piece.frame > 1) {
        pieces.delete(key)
        pieces.set(key, piece) // the one used longest ago stays first
      }
      piece.frame = frameNo
      if (inView) ctx.drawImage(piece.cv, tx * SIZE, ty * SIZE)
    }
  for (const [key, { cv, frame }] of pieces) {
    if (pieces.size <= MOST) break
    if (frame === frameNo) continue
    spare.push(cv)
    pieces.delete(key)
  }
}
