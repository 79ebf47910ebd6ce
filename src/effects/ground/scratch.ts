import type { Ctx } from '../../core/core.types'
import { surface } from '../../world/ground/surfaces'

const surfaces: Ctx[] = []
/** An empty surface to compose on; the next one of the same number takes it over. */
export function scratch(i: number, w: number, h: number): Ctx {
  const ctx = (surfaces[i] ??= surface(w, h)[1])
  const cv = ctx.canvas
  // A new size empties a surface and sets it back.
  if (cv.width !== w || cv.height !== h) Object.assign(cv, { width: w, height: h })
  else {
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.clearRect(0, 0, w, h)
  }
  ctx.globalCompositeOperation = 'source-over'
  ctx.globalAlpha = 1
  ctx.imageSmoothingEnabled = false
  return ctx
}
