/*
 * Draws flickering flecks of warm light in tree shadows, outdoors at high quality while there is
 * sun; each fleck's place and size come from a hash of the tree's position, so none is stored
 * between frames.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { thingsNear } from '../../world/things'
import { isPlant } from './shade'

const trees = thingsNear((e) => isPlant(e) && !e.deco && !e.hidden)

export const installers = [
  installer('fx', () => {
    join('fx', {
      /** Flecks of sun that dance in the shadow of a crown. */
      drawDapple: (ctx, W, cx, cy, vw, vh) => {
        const sun = G.fx.level() === 'high' && W.map!.outdoor && W.sun()
        if (!sun) return
        // Full from a shadow alpha of 0.25 up; under cloud at 0.125 it is 0.08 * 0.5 = 0.04.
        const strength = (G.S.weather === 'cloud' ? 0.08 : 0.2) * Math.min(1, sun.alpha / 0.25)
        const t = W.time
        ctx.fillStyle = 'rgb(255,246,210)'
        for (const { x, y, t: key, s } of trees(cx, cy, vw, vh)) {
          if (x < cx - 120 || x > cx + vw + 120 || y < cy - 40 || y > cy + vh + 160) continue
          const n = key.includes('bamboo') ? 7 : 10
          for (let i = 0; i < n; i++) {
            const h = G.util.hash1(Math.floor(x) + 7 * i, Math.floor(y) + 3 * i)
            // What stands above the foot has a negative dy in `Sun`'s terms, hence the minus.
            const px = x - sun.kx * s.h * 0.35 + (h - 0.5) * 0.68 * s.w + 1.5 * Math.sin(1.6 * t + i)
            // 7.3 * h modulo 1 draws a second scatter from the same hash, up to 11 pixels either
            // way.
            const py = y - sun.ky * s.h * 0.45 + (((7.3 * h) % 1) - 0.5) * 22
            ctx.globalAlpha = strength * (0.5 + 0.5 * Math.sin(t * (1.2 + h) + 1.7 * i))
            ctx.fillRect(Math.round(px - 1 - 2 * h), Math.round(py), Math.round(3 + 4 * h), h > 0.5 ? 2 : 1)
          }
        }
        ctx.globalAlpha = 1
      },
    })
  }),
]
