/*
 * Plays the game's background sound: sparse plucked notes, and beds of water, rain, birds and
 * crickets. `update` gathers frame time and passes it to `listen`, which sets the beds' levels and
 * starts a note when one is due. Beds begin as generated sound and give way one by one to decoded
 * recordings; once `recorded` is set, this code stops and releases all of them, while the notes go
 * on.
 */
import { join } from '../core/join'
import { random } from '../core/random'
import { installer } from '../core/units'
import { firstBeds } from '../data/sound/recordings'
import { G } from '../game'
import { Loop } from './loops'
import type { Surroundings } from './sound.types'
import { later } from './tones'
import { prepareDecoder } from './vorbis'

export interface Ambience {
  /** On every frame. */
  update: (elapsed: number, around: Surroundings) => void
  /** Ten times a second, which is enough for all that changes slowly. */
  listen: (elapsed: number, around: Surroundings) => void
  /** When the next note of the game's own music may come, on the clock of `ctx`. */
  nextNote: number
  /** Recorded beds have taken the place of the made ones. */
  recorded: boolean
}

type FirstBed = (typeof firstBeds)[number]

/**
 * Semitones above the root.
 */
const PENTATONIC = [0, 2, 4, 7, 9, 12, 14]

/** Notes that come as they please: slower and lower at night. */
function notes(night: boolean): void {
  const audio = G.audio
  const root = night ? 196 : 262
  // Picks among the first `count` steps; twelve semitones double the pitch, so a root of 262 with
  // step 12 gives 524.
  const note = (count: number): number => root * 2 ** (PENTATONIC[Math.floor(random() * count)]! / 12)
  audio.nextNote = audio.ctx!.currentTime + (night ? 2.2 + 3 * random() : 1.3 + 2 * random())
  // no hand plucks twice alike
  const force = 0.5 + random()
  audio.pluck(note(7), 0.07 * force)
  // About one note in three gets a softer second one, an octave down and from the lower five
  // steps.
  if (random() < 0.35) later(300, () => G.audio.pluck(note(5) / 2, 0.05 * force))
}

function bird(): void {
  // One pitch for the whole call: its two to four chirps each start at most a fifth above it.
  const hz = 2400 + 1600 * random()
  for (let i = 0, count = 2 + Math.floor(3 * random()); i < count; i++)
    later(i * 110, () => {
      const { tone, ambBus } = G.audio
      tone(hz * (1 + 0.2 * random()), 0.07, 'sine', 0.035, ambBus, hz * 1.3)
    })
}
function cricket(outdoor: boolean): void {
  for (let i = 0; i < 3; i++)
    later(i * 60, () => {
      const { tone, ambBus } = G.audio
      tone(4300, 0.035, 'sine', outdoor ? 0.025 : 0.008, ambBus)
    })
}

export const installers = [
  installer('audio', () => {
    let due = 0
    let beds: { river: Loop; rain: Loop } | undefined
    const short = new Map<FirstBed, Loop>()
    let nextBird = 0
    let nextCricket = 0

    /** Water and creatures out of the game's own tones, for as long as no recordings are there. */
    const made = ({ outdoor, night, weather, water }: Surroundings): void => {
      const { ctx, noise, ambBus } = G.audio
      const now = ctx!.currentTime
      const wet = weather === 'rain'
      beds ??= {
        river: new Loop(noise, ambBus, { filter: { type: 'lowpass', frequency: 700, Q: 0.6 } }),
        rain: new Loop(noise, ambBus, { filter: { type: 'bandpass', frequency: 2400, Q: 0.4 } }),
      }
      const day = outdoor && !night && !wet
      const levels: Record<FirstBed, number> = {
        birds: day ? 0.2 : 0,
        crickets: outdoor && night && !wet ? 0.14 : 0,
        river: outdoor ? water * 0.42 : 0,
        rain: wet ? (outdoor ? 0.34 : 0.12) : 0,
      }
      for (const key of firstBeds) {
        const recording = G.audio.opened(key)
        // Decoding is asked for only once a bed is to be heard; until the recording is there, the
        // generated sound stands in.
        if (!recording && levels[key]) void G.audio.decode(key)
        if (recording && !short.has(key)) short.set(key, new Loop(recording, ambBus))
        short.get(key)?.aim(levels[key], 0.6)
      }
      // As soon as the recorded river has its loop, the generated one is aimed at silence, so the
      // two don't add up.
      beds.river.aim(outdoor && !short.has('river') ? water * 0.35 : 0, 0.6)
      beds.rain.aim(wet && !short.has('rain') ? (outdoor ? 0.55 : 0.18) : 0, 0.6)
      if (day && !short.has('birds') && now > nextBird) {
        nextBird = now + 1.5 + 5 * random()
        bird()
      }
      if (night && !wet && !short.has('crickets') && now > nextCricket) {
        nextCricket = now + 0.6 + 1.4 * random()
        cricket(outdoor)
      }
    }

    join('audio', {
      nextNote: 0,
      recorded: false,
      update: (elapsed, around) => {
        // Without an audio context nothing can sound yet, so only the decoder is made ready.
        if (!G.audio.ctx) return prepareDecoder()
        due += elapsed
        // Frames of 0.04 seconds pass on the third, and `listen` gets the whole 0.12.
        if (due < 0.1) return
        G.audio.listen(due, around)
        due = 0
      },
      listen: (_, around) => {
        const { ctx, nextNote, recorded } = G.audio
        if (!recorded) made(around)
        else if (beds) {
          // Runs once after the change to recorded beds: clearing `beds` below keeps later calls
          // out.
          for (const loop of [beds.river, beds.rain, ...short.values()]) loop.stop(1.5)
          for (const key of firstBeds) G.audio.release(key)
          beds = undefined
          short.clear()
        }
        if (ctx!.currentTime > nextNote) notes(around.night)
      },
    })
  }),
]
