import type { Ctx } from '../../core/core.types'
import { valueNoise } from '../../world/ground/noise'
import { fromPixels } from '../../world/ground/surfaces'
import type { Entity } from '../../world/world.types'
import { scratch } from './scratch'

const SHADE = '#222c54'
const SHADE_PIXEL = [0x22, 0x2c, 0x54, 255]

/** The shade below a crown: one leafy pool with flecks of light, made once a width. */
const pools = new Map<number, HTMLCanvasElement>()
function crownPool(width: number): HTMLCanvasElement {
  const known = pools.get(width)
  if (known) return known
  const a = Math.round(width * 0.46)
  const b = Math.round(width * 0.17)
  const pixels = new Uint8ClampedArray(16 * a * b)
  for (let y = -b, i = 0; y < b; y++)
    for (let x = -a; x < a; x++, i += 4) {
      const q = (x / a) ** 2 + (y / b) ** 2 + (valueNoise(x, y * 1.6, 9, 5) - 0.5) * 0.5
      if (q < 0.86 && !(q > 0.25 && valueNoise(x, y * 1.7, 6, 6) > 0.8)) pixels.set(SHADE_PIXEL, i)
    }
  const cv = fromPixels(pixels, 2 * a, 2 * b)
  pools.set(width, cv)
  return cv
}

/** An ellipse of whole pixels: a smooth edge would look blurred among pixel art. */
export function oval(ctx: Ctx, cx: number, cy: number, rx: number, ry: number): void {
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

export const isPlant = (e: Entity): boolean => /tree_|bamboo|willow|^n_(pine|oak|chestnut)/.test(e.t)
const WIDE = 60
/** Walls and buildings throw a straight shade, a hedge a round one. */
const straight = (e: Entity, l: number, r: number): boolean => r - l > WIDE && !e.t.startsWith('set_thicket')
/** Walls and fences that run away from us stand in sections; their shade is one strip. */
const THIN = 16
export const runsAway = ([l, t, r, b]: readonly number[]): boolean =>
  r! - l! < THIN && b! - t! > 2 * (r! - l!)

type Base = [l: number, t: number, r: number, b: number]
/** What is left of the thicket on either side of the way cut through it. */
const BUSH = 42

/**
 * Where a thing stands, in whole pixels; what lies on the ground covers most of its own shade. What the cat has set up
 * keeps whole tiles, often more than its picture takes.
 */
function bases(e: Entity): Base[] {
  if (!e.rect) return []
  let [l, t, r, b] = e.rect.map(Math.round) as Base
  if (e.fixed226 || e.pref) {
    l = Math.max(l, Math.round(e.sx))
    r = Math.min(r, Math.round(e.sx) + e.s.w)
  }
  if (e.t === 'set_thicket_2')
    return [
      [l, t, l + BUSH, b],
      [r - BUSH, t, r, b],
    ]
  return [[l, t, r, b - (e.kind === 'debris' ? 3 : 0)]]
}
/** A wide bush is deep too. */
const depth = (l: number, r: number): number => Math.max(0, Math.round((r - l - WIDE) / 14))

/** `sunny`: crowns throw their shadows away from the sun, and only a dark foot is left below them. */
export function shade(
  ctx: Ctx,
  near: readonly Entity[],
  x0: number,
  y0: number,
  w: number,
  h: number,
  sunny: boolean,
): void {
  if (!near.length) return
  // Each kind of shade is gathered in one mask, so that overlapping shadows don't darken twice.
  const m = scratch(0, w, h)
  const lay = (alpha: number, paint: (e: Entity) => void): void => {
    m.setTransform(1, 0, 0, 1, 0, 0)
    m.clearRect(0, 0, w, h)
    m.translate(-x0, -y0)
    m.fillStyle = SHADE
    near.forEach(paint)
    ctx.globalAlpha = alpha
    ctx.drawImage(m.canvas, x0, y0)
    ctx.globalAlpha = 1
  }
  lay(0.22, (e) => {
    if (isPlant(e)) {
      if (sunny) return oval(m, Math.round(e.x) + 1, Math.round(e.y) - 1, Math.round(0.11 * e.s.w) + 2, 3)
      const pool = crownPool(e.s.w)
      m.drawImage(pool, Math.round(e.x + e.s.w * 0.1 - pool.width / 2), Math.round(e.y + 2 - pool.height / 2))
      return
    }
    for (const box of bases(e)) {
      const [l, t, r, b] = box
      if (runsAway(box)) m.fillRect(l, t, r - l + 7, b - t)
      else if (straight(e, l, r)) slab(m, l, b - 4, r - l + 8, 10)
      else oval(m, Math.round((l + r) / 2) + 5, b, Math.round((r - l) / 2) + 5, 5 + depth(l, r))
    }
  })
  lay(0.24, (e) => {
    for (const box of bases(e)) {
      const [l, t, r, b] = box
      if (runsAway(box)) m.fillRect(l, t, r - l + 3, b - t)
      else if (straight(e, l, r)) slab(m, l - 2, b - 4, r - l + 5, 7)
      else oval(m, Math.round((l + r) / 2) + 1, b - 1, Math.round((r - l) / 2) + 2, 3 + depth(l, r))
    }
  })
}
