import type { Picture } from '../../core/core.types'
import { join } from '../../core/join'
import { stream } from '../../core/random'
import { installer } from '../../core/units'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import { thingsWhere } from '../../world/things'
import type { Entity } from '../../world/world.types'
import { oval } from '../ground/shade'

interface Puff {
  x: number
  y: number
  /** Seconds it has lived, and will. */
  t: number
  life: number
  r: number
}
// Its own chance: what is only seen must never change how the game goes on.
const chance = stream(19)
const houses = thingsWhere((e) => !e.hidden && /^(vh_|v_wine)/.test(e.t))
/** Seconds until a chimney's next puff. */
const waits = new WeakMap<Entity, number>()
let puffs: Puff[] = []
let map: unknown

/** Meals are cooked in the morning and in the evening; in rain the stove keeps the house dry all day. */
function cooking(): boolean {
  const h = G.S.minutes / 60
  return G.S.weather === 'rain' || (h > 5.8 && h < 8.8) || (h > 16.3 && h < 19.3)
}

/** Whole pixels, lit from above. */
const sizes: Picture[] = []
function picture(r: number): Picture {
  if (sizes[r]) return sizes[r]
  const [cv, ctx] = surface(2 * r + 2, 2 * r + 2)
  ctx.fillStyle = 'rgb(196,200,200)'
  oval(ctx, r + 1, r + 1, r, r)
  ctx.fillStyle = 'rgb(220,222,218)'
  oval(ctx, r, r, Math.max(1, r - 1), Math.max(1, r - 2))
  return (sizes[r] = cv)
}

export const installers = [
  installer('fx', () => {
    join('fx', {
      drawAir: (ctx, W, cx, cy, vw, vh) => {
        if (W.map !== map) {
          map = W.map
          puffs = []
        }
        if (G.fx.level() === 'low' || !W.map!.outdoor) return
        const dt = G.dtFrame || 0.016
        if (cooking())
          for (const e of houses()) {
            if (e.x < cx - 60 || e.x > cx + vw + 60 || e.sy > cy + vh || e.y < cy - 40) continue
            const wait = (waits.get(e) ?? chance()) - dt
            waits.set(e, wait > 0 ? wait : 0.35 + 0.25 * chance())
            if (wait > 0) continue
            const x = e.sx + 0.28 * e.s.w + 3 * (chance() - 0.5)
            puffs.push({ x, y: e.sy + 0.3 * e.s.h, t: 0, life: 3.2 + chance(), r: 3 })
          }
        if (!puffs.length) return
        const wind = G.S.weather === 'rain' ? 14 : 8
        for (const puff of puffs) {
          puff.t += dt
          puff.y -= 11 * dt
          puff.x += wind * dt * (0.4 + 0.3 * puff.t)
          puff.r += 3.2 * dt
          const r = Math.round(puff.r)
          ctx.globalAlpha = 0.32 * Math.max(0, 1 - puff.t / puff.life)
          ctx.drawImage(picture(r), Math.round(puff.x) - r - 1, Math.round(puff.y) - r - 1)
        }
        ctx.globalAlpha = 1
        puffs = puffs.filter(({ t, life }) => t < life)
      },
    })
  }),
]
