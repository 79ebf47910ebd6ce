import { clock } from './time/now'
import { installer } from './units'

/** More at once than this, and a phone's sound breaks up. */
const MOST_VOICES = 18
const MEOW_PAUSE = 650
const PLUCK_SECONDS = 1.6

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
    const room = (seconds: number): boolean => {
      if (voices.live >= MOST_VOICES) return false
      hold(seconds)
      return true
    }
    u.extend('audio', 'tone', (prev) => (hz, seconds, ...how) => {
      if (room(seconds)) prev(hz, seconds, ...how)
    })
    u.extend('audio', 'burst', (prev) => (hz, seconds, ...how) => {
      if (room(seconds)) prev(hz, seconds, ...how)
    })
    u.extend('audio', 'pluck', (prev) => (...note) => {
      if (room(PLUCK_SECONDS)) prev(...note)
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
