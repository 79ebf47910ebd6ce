import { G } from '../game'
import { creatures, moveCreatures } from './creatures'
import { moveParticles, particles } from './particles'
import { thingsNear } from './things'
import type { World } from './world.types'

const tops = thingsNear((e) => !!e.s.top && !!e.s.fade)
/** From here on nobody sees a difference to a whole roof. */
const SHOWN = 0.99
/** Half the cat's width, less what the edge of a roof may cover of it. */
const HALF = 6
/** Roofs and crowns give way while the cat stands behind them. */
function fadeTops(dt: number): void {
  const { x, y } = G.player
  for (const e of tops(x, y, 0, 0)) {
    const hides = y < e.y - 2 && y > e.sy + 4 && x > e.sx - HALF && x < e.sx + e.s.w + HALF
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
      G.village.update(dt)
      G.hooks.update(dt)
      moveParticles(W, dt)
      moveCreatures(dt)
    },
  }) satisfies Partial<World>
