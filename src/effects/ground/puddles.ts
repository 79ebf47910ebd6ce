/*
 * Finds the puddles in view and paints each from a stored picture, with a drop's ring drawn over
 * it anew at each call. `G.fx.puddles` is first cut down coarsely by `pointsNear`, then to the
 * view itself. The pictures hang on the puddle objects in a WeakMap, so a rebuilt list gets new
 * ones and the old can go with their puddles.
 */
import type { Ctx } from '../../core/core.types'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import { pointsNear } from './near'
import type { Puddle } from './scatter'
import { oval } from './shade'

/** A puddle of whole pixels: dark lip, wet face, a strip of sky. */
const pictures = new WeakMap<Puddle, HTMLCanvasElement>()
function picture(p: Puddle): HTMLCanvasElement {
  const known = pictures.get(p)
  if (known) return known
  const [a, b] = [Math.round(p.rx), Math.round(p.ry)]
  const [cv, ctx] = surface(2 * a + 4, 2 * b + 5)
  // Painted from the lip inward, each oval over the last. The height changes by the sign of `grow`
  // alone: rx 10 and ry 3 give 11 by 4, 10 by 3 and 8 by 2.
  for (const [dy, grow, style] of [
    [1, 1, 'rgba(48,44,46,.4)'],
    [2, 0, 'rgb(128,146,158)'],
    [2, -2, 'rgb(158,176,186)'],
  ] as const) {
    ctx.fillStyle = style
    oval(ctx, a + 2, b + dy, a + grow, Math.max(1, b + Math.sign(grow)))
  }
  ctx.fillStyle = 'rgba(210,224,228,.7)'
  ctx.fillRect(Math.round(a + 2 - 0.5 * p.rx), Math.round(b + 2 - 0.4 * p.ry), Math.round(0.6 * p.rx), 1)
  pictures.set(p, cv)
  return cv
}

const near = pointsNear<Puddle>()
/**
 * These margins must stay below `REACH`: a held list may reach no farther than that beyond the
 * view.
 */
export const puddlesIn = (cx: number, cy: number, vw: number, vh: number): Puddle[] =>
  near(G.fx.puddles, cx, cy, vw, vh).filter(
    ({ x, y }) => x >= cx - 20 && x <= cx + vw + 20 && y >= cy - 10 && y <= cy + vh + 10,
  )

/** Each with the ring of a drop that widens and fades. */
export function drawPuddles(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  const t = G.world.time
  ctx.fillStyle = 'rgb(226,236,238)'
  for (const p of puddlesIn(cx, cy, vw, vh)) {
    const [x, y] = [Math.round(p.x), Math.round(p.y)]
    const pic = picture(p)
    ctx.globalAlpha = 0.75
    ctx.drawImage(pic, x - (pic.width >> 1), y - (pic.height >> 1))
    // Runs from 0 up to 1 and starts over; the share of `p.x` puts neighbours out of step.
    const k = (0.9 * t + 0.013 * p.x) % 1
    const at = Math.round(x + Math.sin(p.x) * p.rx * 0.4)
    const a = Math.round(1 + 0.5 * k * p.rx)
    const b = Math.max(1, Math.round(0.5 + 0.5 * k * p.ry))
    ctx.globalAlpha = 0.6 * (1 - k)
    ctx.fillRect(at - a + 1, y - b, 2 * a - 1, 1)
    ctx.fillRect(at - a + 1, y + b, 2 * a - 1, 1)
    ctx.fillRect(at - a, y - b + 1, 1, 2 * b - 1)
    ctx.fillRect(at + a, y - b + 1, 1, 2 * b - 1)
  }
  ctx.globalAlpha = 1
}
