import type { Ctx } from '../core/core.types'
import { clock } from '../core/time/now'
import { CAT_SHEET } from '../data/cat/sheet'
import type { Dir, Point } from '../data/types'
import { VEHICLES, type VehicleKey } from '../data/vehicles/vehicles'
import {
  CART_VIEW,
  type CartView,
  picture,
  RIDE_VIEWS,
  type Sector,
  WHEEL_FRAMES,
} from '../data/vehicles/views'
import { G } from '../game'
import type { Parked } from './vehicles.state'

/** The paths of all pictures, made once: they are asked for on every frame. */
const paths = new Map<string, string>()
function drawAt(ctx: Ctx, name: string, [ax, ay]: Point, x: number, y: number): boolean {
  let path = paths.get(name)
  if (!path) paths.set(name, (path = picture(name)))
  const image = G.assets.img[path]
  if (image) ctx.drawImage(image, x - ax, y - ay)
  return !!image
}
/** Seen from the west a vehicle is its eastern picture, mirrored about its middle. */
function mirrored(ctx: Ctx, x: number, flip: boolean, draw: () => void): void {
  if (!flip) return draw()
  ctx.save()
  ctx.translate(2 * x, 0)
  ctx.scale(-1, 1)
  draw()
  ctx.restore()
}
const wheels = (key: VehicleKey, dist: number): number => {
  const step = Math.floor(dist / VEHICLES[key].wheelStep) % WHEEL_FRAMES
  return (step + WHEEL_FRAMES) % WHEEL_FRAMES
}

const PUFF = 24
/** A smoking chimney, the mouth of which is so far from the anchor. */
function drawSteam(ctx: Ctx, [dx, dy]: Point, x: number, y: number): void {
  const strip = G.assets.img[picture('steam')]
  if (!strip) return
  const cell = Math.floor(clock.tick() / 140) % 6
  ctx.globalAlpha = 0.75
  ctx.drawImage(strip, cell * PUFF, 0, PUFF, PUFF, x + dx - PUFF / 2, y + dy - PUFF + 2, PUFF, PUFF)
  ctx.globalAlpha = 1
}

export interface RideLook {
  key: 'trike' | 'mech'
  x: number
  y: number
  sector: Sector
  flip: boolean
  dist: number
}
/** A vehicle to sit in, with whoever sits there; false while its pictures are on their way. */
export function drawRide(
  ctx: Ctx,
  { key, x: px, y: py, sector, flip, dist }: RideLook,
  driver?: (x: number, y: number) => void,
): boolean {
  const [x, y] = [Math.round(px), Math.round(py)]
  const { anchor, raise, steam } = RIDE_VIEWS[key]
  const name = `${key}_${sector}_${wheels(key, dist)}`
  let there = false
  mirrored(ctx, x, flip, () => {
    there = drawAt(ctx, name, anchor[sector], x, y)
  })
  if (!there) return false
  if (driver) {
    driver(x, y - raise)
    mirrored(ctx, x, flip, () => void drawAt(ctx, `${name}_fr`, anchor[sector], x, y))
  }
  const mouth = steam?.[sector]
  if (mouth) mirrored(ctx, x, flip, () => drawSteam(ctx, mouth, x, y))
  return true
}
export const rideShadow = (ctx: Ctx, { key, x, y, sector, flip }: Omit<RideLook, 'dist'>): void =>
  mirrored(
    ctx,
    Math.round(x),
    flip,
    () =>
      void drawAt(ctx, `${key}_${sector}_sh`, RIDE_VIEWS[key].anchor[sector], Math.round(x), Math.round(y)),
  )

const viewOf = (dir: Dir): CartView => (dir === 'down' ? 'S' : dir === 'up' ? 'N' : 'E')
interface CartLook {
  /** Where the cat stands behind it. */
  x: number
  y: number
  dir: Dir
}
function cartPicture(ctx: Ctx, { x: px, y: py, dir }: CartLook, part: string): boolean {
  const [x, y] = [Math.round(px), Math.round(py)]
  const view = viewOf(dir)
  const { anchor, cat } = CART_VIEW[view]
  let there = false
  mirrored(ctx, x, dir === 'left', () => {
    there = drawAt(ctx, `cart_${view}_${part}`, [anchor[0] + cat[0], anchor[1] + cat[1]], x, y)
  })
  return there
}
export function drawCart(ctx: Ctx, at: CartLook, dist: number): void {
  if (!cartPicture(ctx, at, String(wheels('cart', dist)))) return
  const load = G.vehicles.cargoLook()
  if (load) cartPicture(ctx, at, `${load.kind}_${load.lv}`)
}
export const cartShadow = (ctx: Ctx, at: CartLook): void => void cartPicture(ctx, at, 'sh')

const rideOf = (key: 'trike' | 'mech', { x, y, dir, sec, flip }: Parked): Omit<RideLook, 'dist'> => ({
  ...{ key, x, y },
  sector: sec || viewOf(dir),
  flip: !!flip || dir === 'left',
})
/** Draws what stands at a point, and on an arched bridge as high as the cat beside it. */
function onDeck(ctx: Ctx, { x, y }: Parked, draw: () => void): void {
  const up = Math.round(G.outskirts.liftPx(x / 32, y / 32))
  ctx.translate(0, -up)
  draw()
  ctx.translate(0, up)
}
export const drawParked = (ctx: Ctx, key: VehicleKey, at: Parked): void =>
  onDeck(ctx, at, () => {
    const dist = G.vehicles.state().dist ?? 0
    if (key === 'cart') drawCart(ctx, at, dist)
    else drawRide(ctx, { ...rideOf(key, at), dist })
  })
export const shadowParked = (ctx: Ctx, key: VehicleKey, at: Parked): void =>
  onDeck(ctx, at, () => {
    if (key === 'cart') cartShadow(ctx, at)
    else rideShadow(ctx, rideOf(key, at))
  })

/** One cell of the cat's sheet, its foot at a point. */
export function drawCatCell(ctx: Ctx, cell: number, x: number, y: number): void {
  const sheet = G.assets.img[CAT_SHEET.picture]
  const { frameW: w, frameH: h, foot, frames } = CAT_SHEET
  if (sheet) ctx.drawImage(sheet, ...frames[cell]!, w, h, x - foot[0], y - foot[1], w, h)
}
