import { guard } from '../core/guard'
import { join } from '../core/join'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA } from '../data'
import { tilesChanged } from '../farm/tiles'
import { G } from '../game'
import type { Player, TimedAction } from './cat.types'
import { restore } from './strength'

const TAP = ['j', 'f', 'mouseL', 'e', ' ', 'mouseR', 'btn_smart']
/** After a hit the stick may cut the rest of the swing short. */
const TAIL = 0.05
const HOLD_WINDOW = 1600

const WORKS = new Set(['work', 'water'])

/** Timed actions: an animation with one moment at which its effect happens. */
export const actions = (): Partial<Player> => {
  const idle = (anim: string): void => {
    const P = G.player
    P.state = 'move'
    P.action = null
    P.vx = P.vy = 0
    P.setAnim(anim)
  }

  const strike = (A: TimedAction): void => {
    A.done = true
    A.hit?.()
    tilesChanged()
    if (!WORKS.has(A.anim)) return
    G.input.haptic(12)
    if (A.anim === 'work') G.camera.shake(0.09, 1)
  }

  /** On the farm, holding the button goes on to the next tile for a while. */
  const rest = (A: TimedAction): void => {
    if (!WORKS.has(A.anim)) return
    const P = G.player
    const farm = G.world.id === 'farm'
    P.repeatT = A.noRepeat ? 0 : farm ? 0.06 : 0.14
    P.canRepeat = !A.noRepeat && !farm
    if (farm) G.handFeel.until = A.noRepeat ? 0 : clock.tick() + HOLD_WINDOW
  }

  const advance = (A: TimedAction, dt: number): void => {
    const P = G.player
    const I = G.input
    const free = !G.ui.blocking()
    if (free && !A.noRepeat && I.hit(...TAP)) P.buffer = 0.3
    if (A.done && A.t > A.hitAt + TAIL && free && Math.hypot(I.move.x, I.move.y) > 0.4) {
      idle('walk')
      P.buffer = 0
      A.after?.()
      if (G.world.id === 'farm') rest(A)
      return
    }
    A.t += dt
    P.buffer = Math.max(0, P.buffer - dt)
    if (!A.done && A.t >= A.hitAt) strike(A)
    if (A.t < A.dur || P.action !== A) return
    idle('idle')
    A.after?.()
    rest(A)
    if (A.noRepeat) P.buffer = 0
    if (P.buffer <= 0 || G.ui.blocking() || P.state !== 'move') return
    P.buffer = 0
    P.canRepeat = false
    // an impatient second tap is no wish to undo the swing
    if (P.smartPreview()?.kind !== 'untill') P.smart()
  }

  return {
    startAction: (anim, dur, hit, hitAt = 0.6, after, kind) => {
      const P = G.player
      const length = dur * (P.tired() ? 1.5 : 1)
      P.state = 'action'
      P.vx = P.vy = 0
      P.action = {
        anim,
        t: 0,
        dur: length,
        hitAt: hitAt * length,
        done: false,
        hit: hit ?? undefined,
        after: after ?? undefined,
        kind,
      }
      P.setAnim(anim)
      P.life = null
      P.idleT = 0
    },

    updateAction: (dt) => {
      const P = G.player
      if (!P.action) return idle('idle')
      const { action } = P
      // a broken action must not leave the cat standing in it for ever
      if (!guard('cat action', () => advance(action, dt))) idle('idle')
      if (!G.S.settings.lazyMode) P.canRepeat = false
    },

    askEat: (slot) => {
      const id = G.S.inv[slot]?.id
      const food = DATA.items[id ?? '']
      if (!food?.energy) return
      const { energy } = food
      const eat = (): void => {
        const P = G.player
        if (G.S.inv[slot]?.id !== id) return
        G.inv.take(slot)
        restore(energy)
        G.audio.sfx('eat')
        G.ui.floatText(P.x, P.y - 50, `体力 +${energy}`)
        // on the ferry or with a line out it eats on the side
        if (!G.occupation.now) P.startAction('groom', 0.8)
      }
      G.ui.choice(`要吃掉「${food.name}」吗？（体力 +${energy}）`, [['吃掉', eat], ['算了']])
    },
  }
}

export const installers = [installer('player', () => void join('player', actions()))]
