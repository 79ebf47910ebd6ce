/*
 * Runs the dangers of the mine once per tick, after the wrapped `mine.tick`. They rest while a
 * window blocks play or a transition runs, but the seals and the load text are refreshed even
 * then.
 */
import { installer } from '../../core/units'
import { guard } from '../../core/guard'
import { G } from '../../game'
import { miasmaTick, passed, springTick } from './air-and-water'
import { crackTick, rockTick } from './cracks'
import { roofTick } from './roof'

/** Each of its own, so that a fault in one leaves the others running. */
function threaten(dt: number, seconds: number): void {
  guard('cracks', crackTick)
  guard('falling rocks', () => rockTick(dt))
  guard('roof', () => roofTick(dt))
  guard('bad air', () => miasmaTick(dt, seconds))
  guard('spring', () => springTick(seconds))
}

export const installers = [
  installer(
    'v117_hazard',
    (u) => {
      u.extend('mine', 'tick', (prev) => (dt) => {
        prev(dt)
        // Read even while play is blocked, so that time spent in a window isn't charged
        // afterwards.
        const seconds = passed()
        if (!G.ui.blocking() && !G.transition.busy) {
          threaten(dt, seconds)
          if (G.S.energy <= 0 && G.player.state !== 'action') G.mine.faint()
        }
        G.mine.hudSeals()
        G.mine.carryText()
      })
    },
    9,
  ),
]
