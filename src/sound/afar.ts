/*
 * Plays distant recorded calls now and then, chosen by place, hour, weather and season. `afar`
 * returns a function to be called again and again with the surroundings; it keeps a due time for
 * each voice on the audio clock and plays the voice once that has passed. The audio context must
 * exist by then.
 */
import { random } from '../core/random'
import { DATA } from '../data'
import type { Group } from '../data/sound/recordings'
import { G } from '../game'
import type { Surroundings } from './sound.types'

/**
 * Voices that everybody would know again. Within a bed they would come back with it; so they call when they like, now
 * and then.
 */
interface Afar {
  group: Group
  volume: number
  /** Seconds until the next call. */
  pause: readonly [number, number]
  calls: (around: Surroundings, hour: number) => boolean
}

const fair = (hour: number): boolean => {
  const { days, from, to } = DATA.v190.fair
  return days.includes(G.S.day) && hour >= from && hour < to
}
const hawker = (onFair: boolean): Afar => ({
  group: 'afar_hawker',
  volume: onFair ? 0.26 : 0.17,
  pause: onFair ? [12, 40] : [35, 110],
  // The last test lets just one of the two hawkers call at a time: the louder, more frequent one
  // during a fair, the other outside it.
  calls: ({ weather }, hour) =>
    !!G.world.map?.town && weather !== 'rain' && hour >= 7 && hour < 18 && fair(hour) === onFair,
})
const VOICES: readonly Afar[] = [
  {
    group: 'afar_cuckoo',
    volume: 0.2,
    pause: [30, 110],
    calls: ({ outdoor, night, weather }, hour) =>
      outdoor && !night && weather !== 'rain' && weather !== 'snow' && G.S.season < 2 && hour < 12,
  },
  hawker(false),
  hawker(true),
  {
    group: 'afar_watch',
    volume: 0.2,
    pause: [80, 200],
    // The span runs over midnight, so either half is enough: 23 and 3 both count.
    calls: (_, hour) => !!G.world.map?.town && (hour >= 20 || hour < 5),
  },
]

/** Each is first heard somewhere within its pause. */
export function afar(): (around: Surroundings) => void {
  const next = new Map<Afar, number>()
  return (around) => {
    const now = G.audio.ctx!.currentTime
    // Minutes may run past midnight: 1500 gives hour 1.
    const hour = (G.S.minutes / 60) % 24
    for (const voice of VOICES) {
      const [from, to] = voice.pause
      const due = next.get(voice)
      // Forgetting the due time makes the voice wait afresh when its conditions return, instead of
      // calling at once.
      if (!G.run.playing || !voice.calls(around, hour)) next.delete(voice)
      else if (due === undefined) next.set(voice, now + 5 + random() * from)
      else if (now > due) {
        // For a pause of 30 to 110 seconds, a random 0.5 gives 70.
        next.set(voice, now + from + random() * (to - from))
        G.audio.playGroup(voice.group, voice.volume)
      }
    }
  }
}
