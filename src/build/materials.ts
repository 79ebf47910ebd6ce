import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import type { Materials } from '../data/build/build.types'
import { G } from '../game'

/** Of `materials`. */
export interface Available {
  /** How many of an item the cat can build with: the bag's, and in the yard the wood shed's. */
  avail: (id: string) => number
}
/** Of `build`: what building and crafting takes, from the wood shed first. */
export interface MaterialStore {
  has: (need: Materials) => boolean
  /** Held and needed of each, on one line. */
  text: (need: Materials) => string
  /** Takes what `has` has found to be there. */
  consume: (need: Materials) => void
}

const materials: MaterialStore = {
  has: (need) => Object.entries(need).every(([id, n]) => G.materials.avail(id) >= n),
  text: (need) =>
    Object.entries(need)
      .map(([id, n]) => `${DATA.items[id]?.name ?? id} ${G.materials.avail(id)}/${n}`)
      .join(' · '),
  consume: (need) => {
    for (const [id, n] of Object.entries(need)) {
      const shed = G.wood.shedOn() ? G.wood.shed() : {}
      const stored = Math.min(n, shed[id] ?? 0)
      if (stored) shed[id]! -= stored
      if (n > stored) G.inv.takeId(id, n - stored)
    }
  },
}

export const installers = [
  installer('systems', () => void join('build', materials), 1),
  installer('v113', () => {
    join('materials', {
      avail: (id) => G.inv.count(id) + ((G.wood.shedOn() && G.wood.shed()[id]) || 0),
    })
  }),
]
