import type { Ctx } from '../../core/core.types'
import { surface } from '../../world/ground/surfaces'

/**
 * Darkens a surface softly from its middle to its corners. The same shape by day and by night, and no bands along
 * the edges: nothing shows when one takes over from the other.
 */
export function darkenCorners(ctx: Ctx, w: number, h: number, strength = 0.18): void {
  const g = ctx.createRadialGradient(w / 2, 0.45 * h, 0.24 * h, w / 2, 0.45 * h, 0.78 * Math.max(w, h))
  for (let at = 0; at <= 1; at += 0.125)
    g.addColorStop(at, `rgba(6,12,20,${strength * at * at * (3 - 2 * at)})`)
  ctx.fillStyle = g
  ctx.fillRect(0, 0, w, h)
}

let made: HTMLCanvasElement | undefined
export function edgeVignette(ctx: Ctx, vw: number, vh: number): void {
  if (made?.width !== vw || made.height !== vh) {
    const [cv, c] = surface(vw, vh)
    darkenCorners(c, vw, vh)
    made = cv
  }
  ctx.drawImage(made, 0, 0)
}
