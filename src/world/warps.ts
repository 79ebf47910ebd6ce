import { enter } from '../core/time/day'
import { installer } from '../core/units'
import { G } from '../game'
import type { WarpTarget } from './world.types'

/** Puts the cat on another map, or elsewhere on this one. Only behind a covered screen. */
export function arrive(to: WarpTarget): void {
  G.spaces.leave(to)
  enter(to)
  G.save.write('safe')
  G.ui.hud()
}

export const installers = [
  installer('systems', () => {
    G.warp = (to) => {
      if (G.transition.busy) return
      G.audio?.sfx('door')
      const pictures = G.mem192.ready(to.map) // on their way while the screen still darkens
      G.transition.run(async () => {
        await pictures
        arrive(to)
      })
    }
  }),
]
