import { G } from '../../game'
import type { Life } from '../cat.types'

/** Whoever presses one of these wants something of the cat. */
export const PRESS = ['j', 'f', 'mouseL', 'e', ' ', 'mouseR', 'btn_smart']

const GROOM = 6 / 7
const ASLEEP_AFTER = 24

/** What a cat does when nobody asks it for anything: it sits, grooms, naps in the sun. */
export const idleLife = () => {
  const pose = (life: Life, restart: boolean): void => {
    const P = G.player
    P.life = life
    if (restart) P.lifeT = 0
    P.setAnim(life)
  }

  /** True when the pose holds and the step ends with it. */
  const rest = (dt: number, stuck: boolean, moving: boolean): boolean => {
    const P = G.player
    P.lifeT += dt
    P.animT += dt
    if (moving || (!stuck && G.input.hit(...PRESS, 'k', 'btn_act', 'btn_pounce'))) {
      if (P.life === 'sleep') {
        P.startAction('stretch', 0.75)
        return true
      }
      P.state = 'move'
      P.life = null
      P.idleT = 0
      return false
    }
    if (P.life === 'sit' && P.lifeT > 5 + G.util.rnd(0, 3)) pose('groom', true)
    else if (P.life === 'groom' && P.lifeT > GROOM) pose('sit', true)
    if (P.life !== 'sleep' && P.idleT > ASLEEP_AFTER) pose('sleep', false)
    P.idleT += dt
    if (P.life === 'sleep' && G.world.map?.outdoor && G.S.weather === 'sun' && G.time.daylight() > 0.9) {
      P.sunT += dt
      if (P.sunT > 2) {
        P.sunT = 0
        if (G.S.energy < G.S.maxEnergy) {
          G.S.energy = Math.min(G.S.maxEnergy, G.S.energy + 1)
          G.ui.hud()
        }
      }
    }
    return true
  }

  return { pose, rest }
}
