/*
 * Adds sounds that come and go by themselves: thunder, a crowing cock, the crackle of a torch and
 * what afar brings. Each maker is called once and returns a function; thunder, cock and torch keep
 * their own timer, day or loop between calls. audio.listen runs them one after another, after the
 * listen it wraps.
 */
import { guard } from '../core/guard'
import { random } from '../core/random'
import { installer } from '../core/units'
import { gainOf } from '../data/sound/levels'
import { G } from '../game'
import { afar } from './afar'
import { Loop } from './loops'
import type { Surroundings } from './sound.types'

/** Thunder behind the hills, from time to time while the cat stands in the rain. */
function thunder(): (around: Surroundings) => void {
  let next: number | undefined
  return ({ outdoor, weather }) => {
    const now = G.audio.ctx!.currentTime
    // Going indoors or the end of the rain clears the timer, so the next rain waits 25 to 65 s
    // again before its first clap; later ones come at least 70 to 210 s apart.
    if (!outdoor || weather !== 'rain' || G.S.season === 3) next = undefined
    else if (next === undefined) next = now + 25 + 40 * random()
    else if (now > next) {
      next = now + 70 + 140 * random()
      G.audio.playGroup('sfx_thunder', 0.5)
    }
  }
}

/** One crow each dry morning, for whoever is up early on the farm. */
function rooster(): (around: Surroundings) => void {
  let crowed = -1
  return ({ weather }) => {
    const { year, season, day, minutes } = G.S
    // One number for each day: year 2, season 1, day 5 gives 2035.
    const today = year * 1000 + season * 30 + day
    if (!G.run.playing || G.world.id !== 'farm' || weather === 'rain' || crowed === today) return
    const hour = (minutes / 60) % 24
    if (hour < 5.5 || hour >= 7) return
    crowed = today
    G.audio.playGroup('sfx_rooster', 0.45)
  }
}

/** The pine torch crackles while it is the cat's light. */
function torch(): (around: Surroundings, elapsed: number) => void {
  const key = 'sfx_torch_loop'
  let loop: Loop | undefined
  const burns = (): boolean => {
    const { mine, world } = G
    if (world.id !== 'mine' || !mine.holdingTorch()) return false
    const { torchOut, oil } = mine.Q()
    // A lamp with oil left counts as the light, so the torch falls silent.
    return !torchOut && !(mine.hasLamp() && oil > 0)
  }
  return (_, elapsed) => {
    const audio = G.audio
    const lit = burns()
    if (lit && !loop) {
      const recording = audio.opened(key)
      if (recording) loop = new Loop(recording, audio.ambBus)
      else void audio.decode(key)
    }
    if (!loop) return
    loop.aim(lit ? 0.2 * gainOf(key) : 0, 0.5)
    loop.idle = lit ? 0 : loop.idle + elapsed
    // A torch lit again within 20 s goes on with the same loop.
    if (loop.idle < 20) return
    loop.stop()
    loop = undefined
  }
}

export const installers = [
  installer(
    'v119_audio',
    (u) => {
      const all = [thunder(), rooster(), torch(), afar()]
      u.extend('audio', 'listen', (prev) => (elapsed, around) => {
        prev(elapsed, around)
        guard('ambience', () => {
          for (const happen of all) happen(around, elapsed)
        })
      })
    },
    1, // over the beds
  ),
]
