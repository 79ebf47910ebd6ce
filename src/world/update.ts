import type { Rect } from '../core/util'
import { G } from '../game'
import { creatures, moveCreatures } from './creatures'
import { moveParticles, particles } from './particles'
import type { World } from './world.types'

/** Roofs and crowns give way while the cat stands behind them. */
function fadeTops(dt: number): void {
  const { x, y } = G.player
  const cat: Rect = [x - 12, y - 40, x + 12, y]
  for (const e of G.world.ents) {
    if (!e.s.top || !e.s.fade) continue
    const hides = y < e.y - 2 && G.util.rectHit(cat, [e.sx + 6, e.sy + 4, e.sx + e.s.w - 6, e.y - 6])
    e.fade = G.util.damp(e.fade, hides ? 0.45 : 1, 8, dt)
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
