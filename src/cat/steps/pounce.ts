/*
 * Runs the cat's leap from take-off to landing and forecasts where one would end. `pounce` fills
 * `P.pz` and sets the state; `updatePounce` then advances that record until `land` clears it and
 * gives the cat back to walking. A planned vault moves through `G.vault.fly`, an ordinary leap
 * through `travel`, where walls stop it.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import type { Player, Vec } from '../cat.types'
import { FACING, travel } from './walk'

/** The leap covers its ground in this time; the landing pose lasts until `DUR`. */
const GLIDE = 0.28
const DUR = 0.42

/** Fast at first, slowing toward the landing: 0 to 1. */
const eased = (t: number): number => 1 - (1 - Math.min(1, t / GLIDE)) ** 2

const pouncing = (): Partial<Player> => {
  const free = (x: number, y: number): boolean => !G.world.rectBlocked(G.player.collider(x, y))

  const land = (v: Vec): void => {
    const P = G.player
    P.state = 'move'
    P.setAnim('idle')
    P.vx = v[0] * 70
    P.vy = v[1] * 70
    P.pz = null
    G.world.burst(P.x, P.y - 2, 'dirt', 3)
    G.input.haptic(8)
  }

  return {
    pounceVec: () => {
      const { x, y } = G.input.move
      const push = Math.hypot(x, y)
      // Divided by its length, so a half-pushed stick leaps as far as a full one; a push of 0.25
      // or less leaves the choice to the facing.
      return push > 0.25 ? [x / push, y / push] : (FACING[G.player.dir] ?? [0, 1])
    },

    pounce: () => {
      const P = G.player
      const v = P.pounceVec()
      const [ax, ay] = v.map(Math.abs) as [number, number]
      if (ax > 1.15 * ay) P.dir = P.lastH = v[0] < 0 ? 'left' : 'right'
      else if (ay > 1.15 * ax) P.dir = v[1] < 0 ? 'up' : 'down'
      P.state = 'pounce'
      P.pz = { t: 0, dur: DUR, v, prog: 0 }
      P.setAnim('hop')
      P.life = null
      P.idleT = 0
      G.audio.sfx('pounce')
    },

    updatePounce: (dt) => {
      const P = G.player
      const { pz } = P
      if (!pz) {
        P.state = 'move'
        return
      }
      pz.t += dt
      const f = eased(pz.t)
      let safe = true
      if (pz.vault193) safe = G.vault.fly(pz.vault193, f)
      else if (f > pz.prog) {
        // Only the growth since the last step is walked. At 0.14 s `f` is 0.75, so a leap of 54
        // has covered 40.5, however many steps that took.
        const d = (f - pz.prog) * P.pounceLen
        travel(P, pz.v[0] * d, pz.v[1] * d)
      }
      pz.prog = f
      const { x, y } = G.input.move
      // The stick can cut the landing pose short, but not the glide.
      const steered = pz.t >= GLIDE && Math.hypot(x, y) > 0.3 && !G.ui.blocking()
      if (safe && pz.t < DUR && !steered) return
      if (pz.vault193) {
        const { start, end } = pz.vault193
        ;[P.x, P.y] = safe && free(...end) ? end : start
      }
      land(pz.v)
    },

    pounceLand: (v) => {
      const P = G.player
      if (P.state === 'pounce' && P.pz?.vault193) return [...P.pz.vault193.end]
      const way = v ?? P.pounceVec()
      const plan = G.vault.plan(way)
      if (plan) return [...plan.end]
      let at: [number, number] = [P.x, P.y]
      if (!G.world.map) return at
      for (let d = 2; d <= P.pounceLen; d += 2) {
        const next: [number, number] = [P.x + way[0] * d, P.y + way[1] * d]
        if (!free(...next)) break
        at = next
      }
      return at
    },
  }
}

export const installers = [installer('player', () => void join('player', pouncing()))]
