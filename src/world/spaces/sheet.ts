import type { Ctx } from '../../core/core.types'
import { G } from '../../game'

/** A picture of equal cells. */
export interface Sheet {
  picture: string
  w: number
  h: number
}
/** Draws one cell with the middle of its lower edge at a point, mirrored for whoever looks to the left. */
export function sheetDraw(
  ctx: Ctx,
  { picture, w, h }: Sheet,
  column: number,
  row: number,
  px: number,
  py: number,
  flip = false,
): void {
  const image = G.assets.img[picture]
  if (!image) return
  const [x, y] = [Math.round(px), Math.round(py)]
  if (flip) {
    ctx.save()
    ctx.translate(2 * x, 0)
    ctx.scale(-1, 1)
  }
  ctx.drawImage(image, column * w, row * h, w, h, x - w / 2, y - h, w, h)
  if (flip) ctx.restore()
}
/** The hard shadow under a creature. */
export function pool(
  ctx: Ctx,
  x: number,
  y: number,
  rx: number,
  ry: number,
  colour = 'rgba(24,18,40,0.34)',
): void {
  ctx.fillStyle = colour
  ctx.beginPath()
  ctx.ellipse(Math.round(x), Math.round(y), Math.max(0, rx), Math.max(0, ry), 0, 0, 2 * Math.PI)
  ctx.fill()
}
