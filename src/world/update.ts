import type { Rect } from '../core/util'
import { G } from '../game'
import { creatures, moveCreatures } from './creatures'
import { moveParticles, particles } from './particles'
import { thingsWhere } from './things'
import type { World } from './world.types'

const tops = thingsWhere((e) => !!e.s.top && !!e.s.fade)
/** From here on nobody sees a difference to a whole roof. */
const SHOWN = 0.99
/** Roofs and crowns give way while the cat stands behind them. */
function fadeTops(dt: number): void {
  const { x, y } = G.player
  const cat: Rect = [x - 12, y - 40, x + 12, y]
  for (const e of tops()) {
    const hides = y < e.y - 2 && G.util.rectHit(cat, [e.sx + 6, e.sy + 4, e.sx + e.s.w - 6, e.y - 6])
    if (!hides && e.fade > SHOWN) e.fade = 1
    else e.fade = G.util.damp(e.fade, hides ? 0.45 : 1, 8, dt)
  }
}

export const life = () =>
  ({
    ...creatures(),
    ...particles(),
    update: (dt) => {
      const W = G.world
      W.time += dt
      fadeTops(dt)
      G.village?.update(dt)
      G.v110.update(dt)
      moveParticles(W, dt)
      moveCreatures(dt)
    },
  }) satisfies Partial<World>
