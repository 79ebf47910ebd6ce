/*
 * Carries out what the cat does with things in the mine. The act hook looks up the thing's `act`
 * in the shared table `G.mine.acts`, which starts empty here and first receives the two ladders.
 */
import { things } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'

export const installers = [
  installer(
    'v117_mine',
    (u) => {
      join('mine', { acts: {} })
      Object.assign(G.mine.acts, {
        m7_up: () => {
          const { exitToGate, floor, go } = G.mine
          // Above floor 1 lies the mountain, so there the ladder leads out to the gate.
          if (floor <= 1) exitToGate()
          else go(floor - 1, 'up')
        },
        m7_down: () => {
          const { floor, go } = G.mine
          if (floor < DATA.v117.floors) return go(floor + 1, 'down')
          G.ui.say('cat', '喵……', '【梯子到头了。再往下是一潭黑水，看不见底。今天就到这儿吧。】')
        },
      } satisfies typeof G.mine.acts)
      things(u, {
        m7_up: {
          leads: true,
          label: () => (G.mine.floor <= 1 ? '爬上去，回山里' : `爬梯上到第 ${G.mine.floor - 1} 层`),
        },
        m7_down: {
          leads: true,
          label: () =>
            G.mine.floor >= DATA.v117.floors ? '梯子到头了' : `爬梯下到第 ${G.mine.floor + 1} 层`,
        },
      })
      u.extend('hooks', 'act', (prev) => (e) => {
        // Other acts pass on; an "m7_" name without an entry returns false and goes no further.
        if (!e.act?.startsWith('m7_')) return prev(e)
        const act = G.mine.acts[e.act]
        act?.(e)
        return !!act
      })
    },
    8,
  ),
]
