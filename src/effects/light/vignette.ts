import type { Ctx } from '../../core/core.types'
import { surface } from '../../world/ground/surfaces'
import { onceASize } from './glow'

const STRENGTH = 0.18

/**
 * Darkens softly from the middle to the corners. The same shape by day and by night, and no bands along the edges:
 * nothing shows when one takes over from the other.
 */
export const darkCorners = onceASize((w, h) => {
  const [cv, ctx] = surface(w, h)
  const g = ctx.createRadialGradient(w / 2, 0.45 * h, 0.24 * h, w / 2, 0.45 * h, 0.78 * Math.max(w, h))
  for (let at = 0; at <= 1; at += 0.125)
    g.addColorStop(at, `rgba(6,12,20,${STRENGTH * at * at * (3 - 2 * at)})`)
  ctx.fillStyle = g
  ctx.fillRect(0, 0, w, h)
  return cv
})

export const edgeVignette = (ctx: Ctx, vw: number, vh: number): void =>
  ctx.drawImage(darkCorners(vw, vh), 0, 0)
