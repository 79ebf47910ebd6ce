/*
 * Starts and ends the passing state of a visit. `onLoad` runs after each load of the mine, also
 * from floor to floor, and needs the floor already built; `leave` runs only when another map
 * follows.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'

const FLAME = /^m7_(@torch|torchw|lantern|oillamp)$/

export const installers = [
  installer(
    'v117_mine',
    () => {
      join('mine', {
        onLoad: () => {
          const { mine, world } = G
          Object.assign(mine, { parts: [], fx: [], fall: [], dmg: new Map(), aim: null, lastMin: -1 })
          // Flames next to each other don't burn in step.
          for (const e of world.ents)
            if (FLAME.test(e.t)) Object.assign(e, { anim: true, fps: 7 + (Math.round(e.x) % 3) })
          // the torch in the cat's paw is the mountain's
          void G.assets.load([MANIFEST.v116.torch])
          mine.spawnCreatures()
          G.ui.mmMap = null
          mine.plaque()
          const Q = mine.Q()
          // Climbing never lowers it: from floor 5 up to 4, it stays 5.
          Q.best = Math.max(Q.best, mine.floor)
        },
        leave: () => {
          Object.assign(G.mine, { parts: [], fx: [], fall: [], aim: null, miasmaK: 0 })
          // Without a page, as in tests under plain Node, there is no body to change.
          if (typeof document !== 'undefined') document.body.classList.remove('in-mine')
        },
      })
    },
    7,
  ),
]
