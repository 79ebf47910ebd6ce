/*
 * Paints a beast's frame, its shadow and the mark of a coming attack. Place and motion come from
 * the beast's position and its clock `t`; the beast itself is not changed.
 */
import type { Ctx } from '../../core/core.types'
import type { PoseSheet } from '../../data/types'
import { G } from '../../game'
import type { Beast } from './beast'

/** One frame of a row of its sheet. */
export function drawBeast(
  ctx: Ctx,
  { sheet, fw, fh, foot, rows, n }: PoseSheet,
  { x, y, t }: Beast,
  [name, fps]: readonly [row: string, fps: number],
  { mirrored = false, upended = false, lift = 0 } = {},
): void {
  const picture = G.assets.img[sheet]
  if (!picture) return
  const row = rows[name]!
  // At 8 frames a second and a row of 4, `t` = 0.6 gives 4, which wraps to frame 0.
  const frame = Math.floor(t * fps) % n[row]!
  ctx.save()
  ctx.translate(Math.round(x), Math.round(y) - lift)
  if (mirrored) ctx.scale(-1, 1)
  if (upended) {
    // Flips around half a frame's height above the ground: a point at y lands at −fh − y, so the
    // beast stays in its place.
    ctx.translate(0, -fh / 2)
    ctx.scale(1, -1)
    ctx.translate(0, fh / 2)
  }
  ctx.drawImage(picture, frame * fw, row * fh, fw, fh, -foot[0], -foot[1], fw, fh)
  ctx.restore()
}

export function drawBeastShadow(ctx: Ctx, { x, y }: Beast, r: number, colour = 'rgba(52,64,84,0.28)'): void {
  ctx.fillStyle = colour
  ctx.beginPath()
  ctx.ellipse(Math.round(x), Math.round(y) - 1, r, 0.3 * r, 0, 0, 2 * Math.PI)
  ctx.fill()
}

/** A red "!" over whoever is about to attack: above the trees, and readable on any ground. */
export function drawWarning(ctx: Ctx, beast: Pick<Beast, 'x' | 'y' | 't'>, up = 62): void {
  const x = Math.round(beast.x)
  const y = Math.round(beast.y) - up - Math.round(2 * Math.abs(Math.sin(9 * beast.t)))
  // The pale shape is one pixel larger on each side and must come first, so that it shows as a rim
  // around the red.
  for (const [colour, rim] of [
    ['#fbf3df', 1],
    ['#c8321e', 0],
  ] as const) {
    ctx.fillStyle = colour
    ctx.fillRect(x - 2 - rim, y - rim, 4 + 2 * rim, 10 + 2 * rim)
    ctx.fillRect(x - 2 - rim, y + 12 - rim, 4 + 2 * rim, 4 + 2 * rim)
  }
}
