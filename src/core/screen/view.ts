import { DATA } from '../../data'
import { installer } from '../units'
import { G } from '../../game'
import type { Ctx } from '../core.types'

export interface View {
  /** Size of the drawing surface in logical pixels. */
  w: number
  h: number
  /** Device pixels a logical pixel: always whole. */
  k: number
  dpr: number
  /** Layout pixels of the page a logical pixel. */
  scale: number
  cv?: HTMLCanvasElement
  ctx?: Ctx
  resize: () => void
}

const MIN_WIDTH = 420

/** How a window shows the world: whole device pixels a logical pixel, so that nothing shimmers while it scrolls. */
export function fitView(width: number, height: number, dpr: number, logicalH = 360) {
  const dw = Math.round(width * dpr)
  const dh = Math.round(height * dpr)
  let k = Math.max(1, Math.round(dh / logicalH))
  while (k > 1 && dw / k < MIN_WIDTH) k--
  return { w: Math.ceil(dw / k), h: Math.ceil(dh / k), k, dpr, scale: k / dpr }
}

export const installers = [
  installer('main', () => {
    const view: View = {
      w: 640,
      h: 360,
      k: 2,
      dpr: 1,
      scale: 2,
      resize() {
        const fit = fitView(innerWidth, innerHeight, devicePixelRatio || 1, DATA.cfg.logicalH)
        Object.assign(view, fit)
        const { cv, ctx } = view
        if (!cv || !ctx) return
        // Setting a size empties the surface, even when it is the old one.
        if (cv.width !== fit.w || cv.height !== fit.h) {
          cv.width = fit.w
          cv.height = fit.h
        }
        cv.style.width = `${fit.w * fit.scale}px`
        cv.style.height = `${fit.h * fit.scale}px`
        ctx.imageSmoothingEnabled = false
      },
    }
    G.view = view
    if (typeof document === 'undefined') return
    view.cv = document.getElementById('game') as HTMLCanvasElement
    view.ctx = view.cv.getContext('2d', { alpha: false })!
    // While a phone turns, the first event may still tell the old size.
    for (const event of ['resize', 'orientationchange', 'pageshow'])
      addEventListener(event, () => {
        view.resize()
        setTimeout(view.resize, 500)
      })
    const watchRatio = (): void => {
      matchMedia(`(resolution: ${devicePixelRatio}dppx)`).addEventListener(
        'change',
        () => {
          view.resize()
          watchRatio()
        },
        { once: true },
      )
    }
    watchRatio()
  }),
]
