import { guard } from '../core/guard'
import { join } from '../core/join'
import { random } from '../core/random'
import { light, wait } from '../core/time/fade'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { hold, voices } from '../core/voices'
import { gainOf, LOOP_LEAD } from '../data/sound/levels'
import {
  beds,
  firstBeds,
  type Group,
  groups,
  type Recording,
  scenes,
  singles,
  noteKeys,
  type NoteKey,
  tuned,
} from '../data/sound/recordings'
import { G } from '../game'
import { decodeVorbis } from './vorbis'

export interface Recordings {
  /** The recording, opened when it wasn't yet; nothing when that fails or there is no sound output. */
  decode: (key: Recording) => Promise<AudioBuffer | undefined>
  /** The recording when it is open. */
  opened: (key: Recording) => AudioBuffer | undefined
  /** One of each short recording has been asked for: now the large ones may take their share of the connection. */
  stocked: boolean
  /** Gives an opened recording's memory back. */
  release: (key: Recording) => void
  /**
   * Plays an effect. Answers false when it isn't open: something else should sound. True also means that too many
   * sounds play already and this one is left out.
   */
  play: (key: Recording, volume?: number, rate?: number) => boolean
  /** Plays a recording as it is, whatever else sounds; false when it isn't open. */
  playKey: (key: Recording, volume?: number, rate?: number, delay?: number) => boolean
  /** Plays one of a group, never the same twice in a row. */
  playGroup: (group: Group, volume?: number, rate?: number, delay?: number) => boolean
  /** Plays so many seconds of a recording, faded in and out. */
  playFade: (key: Recording, volume: number, seconds: number) => boolean
}

const MOST_SAMPLES = 14
/** Ms between two starts of the same effect. */
const SHORTEST_GAP = 45
/** Ms until a recording that can't be had is asked for again. */
const TRY_AGAIN = 60_000
/** More at once would keep what is asked for meanwhile waiting. */
const BATCH = 8

const notes = Object.keys(noteKeys) as NoteKey[]
const siblings = (group: Group): Recording[] =>
  Array.from({ length: groups[group] }, (_, i) => `${group}_0${i + 1}` as Recording)

/** No two blows are alike; what is tuned stays in tune. */
const sway = (key: Recording): number => (tuned.has(key) ? 1 : 0.97 + 0.06 * random())

const loops = new Set<Recording>([...firstBeds, ...beds, ...scenes])

/**
 * A loop's file goes on past both ends. They were packed apart and differ a little, so its beginning grows out of what
 * follows its end: where the player turns back, nothing jumps.
 */
function close(buffer: AudioBuffer): void {
  const from = Math.round(LOOP_LEAD * buffer.sampleRate)
  const to = buffer.length - from
  const fade = from >> 1
  for (let channel = 0; channel < buffer.numberOfChannels; channel++) {
    const samples = buffer.getChannelData(channel)
    for (let i = -8; i < fade; i++) {
      const part = Math.max(0, i / fade)
      samples[from + i] = samples[to + i]! * (1 - part) + samples[from + i]! * part
    }
  }
}

async function open(ctx: AudioContext, key: Recording): Promise<AudioBuffer> {
  const answer = await fetch(`assets/sound/${key}.ogg`)
  if (!answer.ok) throw new Error(`${answer.status} ${key}`)
  const buffer = await decodeVorbis(ctx, await answer.arrayBuffer())
  if (loops.has(key)) close(buffer)
  return buffer
}

export const installers = [
  installer('audio', () => {
    const decoded = new Map<Recording, AudioBuffer>()
    const pending = new Map<Recording, Promise<AudioBuffer | undefined>>()
    const failed = new Map<Recording, number>()
    const started = new Map<Recording, number>()
    const last = new Map<Group, Recording>()

    /** The recording when it is open; otherwise it is opened now, before those that nobody has asked for. */
    const ready = (key: Recording): AudioBuffer | undefined => {
      const buffer = decoded.get(key)
      if (!buffer) void G.audio.decode(key)
      return buffer
    }
    const pick = (group: Group): Recording => {
      const all = siblings(group)
      const open = all.filter((key) => decoded.has(key))
      if (!open.length) return all[0]!
      const fresh = open.length > 1 ? open.filter((key) => key !== last.get(group)) : open
      const key = fresh[Math.floor(random() * fresh.length)]!
      last.set(group, key)
      return key
    }

    join('audio', {
      stocked: false,
      opened: (key) => decoded.get(key),
      release: (key) => void decoded.delete(key),
      decode: (key) => {
        const { ctx } = G.audio
        const there = decoded.get(key)
        if (there || !ctx) return Promise.resolve(there)
        const tried = failed.get(key)
        if (tried !== undefined && clock.tick() - tried < TRY_AGAIN) return Promise.resolve(undefined)
        let work = pending.get(key)
        if (!work) {
          work = guard('recording', async () => {
            decoded.set(key, await open(ctx, key))
          }).then((well) => {
            pending.delete(key)
            if (well) failed.delete(key)
            else failed.set(key, clock.tick())
            return decoded.get(key)
          })
          pending.set(key, work)
        }
        return work
      },

      playKey: (key, volume = 1, rate = 1, delay = 0) => {
        const { ctx, sfxBus } = G.audio
        const buffer = ready(key)
        if (!ctx || !buffer) return false
        const source = new AudioBufferSourceNode(ctx, {
          buffer,
          playbackRate: rate * sway(key),
        })
        source.connect(new GainNode(ctx, { gain: volume * gainOf(key) })).connect(sfxBus)
        source.start(ctx.currentTime + delay)
        return true
      },
      playGroup: (group, ...how) => G.audio.playKey(pick(group), ...how),
      play: (key, volume, rate = 1) => {
        const now = clock.tick()
        const buffer = ready(key)
        if (voices.live >= MOST_SAMPLES || now - (started.get(key) ?? -SHORTEST_GAP) < SHORTEST_GAP)
          return true
        if (!buffer || !G.audio.playKey(key, volume, rate * sway(key))) return false
        started.set(key, now)
        hold(buffer.duration / rate)
        return true
      },
      playFade: (key, volume, seconds) => {
        const { ctx, sfxBus } = G.audio
        const buffer = ready(key)
        if (!ctx || !buffer) return false
        const t = ctx.currentTime
        const level = volume * gainOf(key)
        const node = ctx.createGain()
        node.gain.setValueAtTime(0, t)
        node.gain.linearRampToValueAtTime(level, t + 0.25)
        node.gain.setValueAtTime(level, t + Math.max(0.3, seconds - 0.9))
        node.gain.linearRampToValueAtTime(0, t + seconds)
        const source = new AudioBufferSourceNode(ctx, { buffer })
        source.connect(node).connect(sfxBus)
        source.start(t)
        source.stop(t + seconds + 0.05)
        return true
      },
    })
  }),
  installer('v119_audio', (u) => {
    /** A few at a time, with pauses, so that the first seconds of the game don't stutter. */
    const openAll = async (): Promise<void> => {
      const families = (Object.keys(groups) as Group[]).map(siblings)
      // one of each first: the others only bring variety
      const first = [...families.map(([one]) => one!), ...notes, ...singles]
      const all = [...first, ...families.flatMap(([, ...others]) => others)]
      for (let i = 0; i < all.length; i += BATCH) {
        const batch = await Promise.all(all.slice(i, i + BATCH).map((key) => G.audio.decode(key)))
        // neither the browser nor the game can read them: the tones play on
        if (!batch.some(Boolean)) break
        if (i + BATCH >= first.length) G.audio.stocked = true
        await wait(30)
        await light()
      }
      G.audio.stocked = true
    }
    u.extend('audio', 'start', (prev) => () => {
      prev()
      void openAll()
    })
  }),
]
