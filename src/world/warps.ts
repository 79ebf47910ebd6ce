import { installer } from '../core/units'
import type { Game } from '../game'
import type { WarpTarget } from './world.types'

/** Puts the cat on another map, or elsewhere on this one. Only behind a covered screen. */
export function arrive(G: Game, to: WarpTarget): void {
  G.world.load(to.map)
  G.player.place(to.x, to.y, to.dir)
  G.camera.snap()
  G.save.write('safe')
  G.ui.hud()
}

export const installers = [
  installer('systems', ({ G }) => {
    G.warp = (to) => {
      if (G.transition.busy) return
      const { x, y, dir } = G.player
      const from = G.world.id
      G.audio?.sfx('door')
      G.transition.run(async () => {
        await G.mem192.ready(to.map)
        try {
          arrive(G, to)
        } catch (error) {
          // A map that can't be entered leaves the cat where it was, never in half a world.
          console.error('warp', to.map, error)
          if (from) arrive(G, { map: from, x, y, dir })
        }
      })
    }
  }),
]
