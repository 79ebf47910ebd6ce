import type { Ctx } from '../core/core.types'
import type { Game } from '../game'
import { valueNoise } from './noise'
import { free, surface } from './surfaces'
import type { Entity, World } from './world.types'

/**
 * The ground while no light module paints it: picture, meadow and the shade under standing things, held in square
 * pieces, so that a frame costs a handful of copies.
 */
const SIZE = 256
const MOST = 48
const SHADE = '#222c54'

let pieces = new Map<string, HTMLCanvasElement>()
let made: unknown[] = []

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

const isPlant = (e: Entity): boolean => /^(tree_|bamboo|willow)/.test(e.t)

function shade(ctx: Ctx, W: World, x0: number, y0: number, w: number, h: number): void {
  const near = W.ents.filter(
    (e) =>
      !e.flat &&
      !e.hidden &&
      !e.nb &&
      !e.critter &&
      e.sx < x0 + w + 60 &&
      e.sx + e.s.w > x0 - 60 &&
      e.sy < y0 + h + 60 &&
      e.y > y0 - 60,
  )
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
    } else if (e.rect) {
      const [l, , r, b] = e.rect.map(Math.round) as [number, number, number, number]
      if (r - l > 60) m.fillRect(l, b - 4, r - l + 8, 10)
      else oval(m, Math.round((l + r) / 2) + 5, b, Math.round((r - l) / 2) + 5, 5)
    }
  })
  lay(0.24, (e) => {
    if (!e.rect) return
    const [l, , r, b] = e.rect.map(Math.round) as [number, number, number, number]
    if (r - l > 60) m.fillRect(l - 2, b - 4, r - l + 5, 7)
    else oval(m, Math.round((l + r) / 2) + 1, b - 1, Math.round((r - l) / 2) + 2, 3)
  })
  free(mask)
}

function make(W: World, tx: number, ty: number): HTMLCanvasElement {
  const x0 = tx * SIZE
  const y0 = ty * SIZE
  const w = Math.min(SIZE, W.map!.w * 32 - x0)
  const h = Math.min(SIZE, W.map!.h * 32 - y0)
  const [cv, ctx] = surface(w, h)
  for (const layer of [W.img, W.meadow]) if (layer) ctx.drawImage(layer, x0, y0, w, h, 0, 0, w, h)
  shade(ctx, W, x0, y0, w, h)
  return cv
}

export function drawPlainGround(G: Game, ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  const W = G.world
  // `rebuild` makes the index anew; cleared debris only leaves the list of entities.
  const now = [W.map, W.img, W.meadow, W.buckets, W.ents.length]
  if (now.some((v, i) => v !== made[i])) {
    pieces.forEach(free)
    pieces = new Map()
    made = now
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
      const key = `${tx},${ty}`
      let piece = pieces.get(key)
      if (!piece && (inView || ahead-- > 0)) piece = make(W, tx, ty)
      if (!piece) continue
      pieces.delete(key)
      pieces.set(key, piece) // the one used longest ago stays first
      if (inView) ctx.drawImage(piece, tx * SIZE, ty * SIZE)
    }
  for (const [key, piece] of pieces) {
    if (pieces.size <= MOST) break
    free(piece)
    pieces.delete(key)
  }
}
