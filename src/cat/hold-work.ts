import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { holdsFieldTool } from './field-tools'
import { G } from '../game'

const WORK = new Set(['till', 'seed', 'water', 'clear'])

/** With the button held, a cat walking along a row works every tile that needs it. */
export const installers = [
  installer(
    'v120_feel',
    (u) => {
      u.extend('player', 'update', (prev) => (dt) => {
        const P = G.player
        const feel = G.handFeel
        const open = feel.until > clock.tick() && P.state === 'move' && G.world.id === 'farm'
        if (!open || G.ui.blocking() || G.transition.busy) return prev(dt)
        if (!G.input.holdUse()) feel.until = 0
        else if (P.repeatT <= 0 && holdsFieldTool()) {
          const p = P.toolPreview()
          // wet soil is only watered again on purpose
          const done = p?.kind === 'water' && G.farm.soilAt(p.tx, p.ty)?.wet
          if (p?.ok && WORK.has(p.kind) && !done) {
            feel.until = 0
            return P.useTool()
          }
        }
        prev(dt)
      })
    },
    1,
  ),
]
