/*
 * Picks the looping background recordings that fit the cat's surroundings and keeps them sounding
 * at the right loudness. Once sound has run a little and the short recordings are in, each
 * audio.listen call turns the surroundings into a mix of beds and levels, opens recordings that
 * are still missing, aims the loops that are wanted and fades the rest. A loop outlives its bed's
 * silence for a while, so coming back soon needs no new decoding.
 */
import { guard } from '../core/guard'
import { installer } from '../core/units'
import { gainOf } from '../data/sound/levels'
import type { Bed } from '../data/sound/recordings'
import { G } from '../game'
import { Loop } from './loops'
import type { Surroundings } from './sound.types'

type Mix = Partial<Record<Bed, number>>

/** Seconds of sound output before the large recordings are asked for: the start of a game needs its time. */
const FIRST = 3
/** Seconds until a bed that nobody hears gives its memory back. */
const KEPT = 90

/**
 * At 10:00 in season 1 on high ground this gives birds 0.17 * 1.2 = 0.204 and cicadas 0.15; season
 * 3 stays silent by day and by night.
 */
function creatures(night: boolean, season: number, high: boolean): Mix {
  const hour = (G.S.minutes / 60) % 24
  if (night) {
    if (season === 2) return { amb_insects_autumn: 0.3 }
    return season < 2 ? { amb_frogs: 0.2 } : {}
  }
  if (season === 3) return {}
  return {
    amb_birds_morning: (hour < 11 ? 0.17 : 0.1) * (high ? 1.2 : 1),
    ...(season === 1 && hour >= 9 && hour < 18 && { amb_cicada: 0.15 }),
  }
}

/** By depth: galleries and halls, then water, then the shafts of those who dug here long ago. */
const CAVES = ['amb_cave', 'amb_cave', 'amb_cave_water', 'amb_cave_old'] as const satisfies readonly Bed[]

/** What is heard of a place, and how loud. */
export function bedsFor({ outdoor, night, weather, water }: Surroundings): Mix {
  const { ambient, high = false } = G.world.map ?? {}
  const wet = weather === 'rain'
  // Asked before the weather, so rain isn't heard in a cave. segIdx has to stay within 0 to 3 to
  // hit an entry.
  if (ambient === 'cave') return { [CAVES[G.mine.segIdx()]]: 0.4 }
  if (!outdoor) return wet ? { amb_rain_roof: 0.22 } : {}
  const river: Mix = water > 0.02 ? { amb_river: 0.36 * water } : {}
  if (wet) return { ...river, amb_rain_heavy: 0.32, amb_wind_light: 0.04 }
  if (weather === 'snow') return { ...river, amb_wind_strong: 0.16 }
  const wind: Mix = night
    ? { amb_wind_night: 0.24 }
    : high
      ? { amb_wind_light: 0.26, amb_wind_strong: 0.1 }
      : { amb_wind_light: 0.15 }
  return { ...river, ...wind, ...creatures(night, G.S.season, high) }
}

export const installers = [
  installer('v119_audio', (u) => {
    const playing = new Map<Bed, Loop>()

    const mix = (elapsed: number, around: Surroundings): void => {
      const audio = G.audio
      const wanted = bedsFor(around)
      let complete = true
      for (const key in wanted) {
        const bed = key as Bed
        const level = wanted[bed]!
        // The same limit as in the loop below, so a bed is either aimed at or faded, not both.
        if (level <= 0.005) continue
        const recording = audio.opened(bed)
        if (!recording) {
          complete = false
          // Not awaited: a later call finds the recording through opened.
          void audio.decode(bed)
          continue
        }
        let loop = playing.get(bed)
        if (!loop) playing.set(bed, (loop = new Loop(recording, audio.ambBus)))
        loop.idle = 0
        loop.aim(level * gainOf(bed), 1.1)
      }
      if (complete) audio.recorded = true
      for (const [bed, loop] of playing) {
        if ((wanted[bed] ?? 0) > 0.005) continue
        loop.aim(0, 1.1)
        // Counts the silent seconds; being wanted again sets them to 0 and the same loop swells
        // up.
        loop.idle += elapsed
        if (loop.idle < KEPT) continue
        loop.stop()
        playing.delete(bed)
        audio.release(bed)
      }
    }
    u.extend('audio', 'listen', (prev) => (elapsed, around) => {
      prev(elapsed, around)
      if (G.audio.stocked && G.audio.ctx!.currentTime > FIRST) guard('ambience', () => mix(elapsed, around))
    })
  }),
]
