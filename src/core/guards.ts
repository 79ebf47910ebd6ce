import { clock } from './now'
import { installer } from './units'
import { G } from '../game'

/** Safety nets round operations that belong to others. */

const MOST_VOICES = 18
const MEOW_PAUSE = 650

/** Sounds that play now, recorded ones too. */
export const voices = { live: 0 }

/** Counts a sound as live for its length and a little more. */
export function hold(seconds?: number): void {
  const ms = (typeof seconds === 'number' ? seconds : 0.3) * 1000 + 80
  voices.live++
  setTimeout(() => voices.live--, Math.min(4000, Math.max(60, ms)))
}

export const installers = [
  installer('v181_core', (u) => {
    // A broken action must not leave the cat standing in it for ever.
    u.extend('player', 'updateAction', (prev) => (dt) => {
      try {
        prev(dt)
      } catch (error) {
        Object.assign(G.player, { state: 'move', action: null, vx: 0, vy: 0 })
        console.error('player.updateAction', error)
        G.r181.record('A', String(error), 'player.updateAction')
        G.player.setAnim('idle')
      }
    })
    // The mine's things carry what its floors gave them: ore, relic, hidden ladder.
    u.extend('world', 'addObj', (prev) => (t, x, y, options) => {
      const entity = prev(t, x, y, options)
      if (!entity || !options || !t.startsWith('m7_')) return entity
      const { box: _, ...rest } = options
      return Object.assign(entity, { ...rest, ...entity })
    })

    for (const name of ['tone', 'burst', 'pluck'] as const)
      u.extend('audio', name, (prev) => (what, seconds, ...rest) => {
        if (voices.live >= MOST_VOICES) return
        hold(seconds)
        prev(what, seconds, ...rest)
      })
    let meowed = Number.NEGATIVE_INFINITY
    u.extend('audio', 'sfx', (prev) => (name, how) => {
      if (name === 'meow') {
        if (clock.tick() - meowed < MEOW_PAUSE) return
        meowed = clock.tick()
      }
      prev(name, how)
    })
  }),
]
