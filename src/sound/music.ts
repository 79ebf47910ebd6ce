/*
 * Conducts the recorded music: it picks a piece for the place and the time of day, fades it in and
 * out and keeps silence between pieces. Each audio.listen call asks which track is wanted, stops
 * one that no longer fits and, once the waiting time is over, decodes and starts the next. What
 * plays, whether a piece is being opened and the earliest next start are shared by these steps.
 */
import { guard } from '../core/guard'
import { random } from '../core/random'
import { installer } from '../core/units'
import { gainOf } from '../data/sound/levels'
import type { Track } from '../data/sound/recordings'
import { G } from '../game'

/** Nights have two pieces, which take turns. */
const NIGHTS = ['bgm_night_a', 'bgm_night_b'] as const satisfies readonly Track[]
let turn = 0

/**
 * A town has none, a cave has its piece by day and night, and other places have music at night.
 */
const wantedTrack = (night: boolean): Track | undefined => {
  const { map } = G.world
  if (map?.town) return undefined
  if (map?.ambient === 'cave') return 'bgm_mine_a'
  return night ? NIGHTS[turn % NIGHTS.length] : undefined
}
/** Silence after a piece is part of the music. */
const rest = (track: Track): number => (track === 'bgm_mine_a' ? 45 : 70) + 80 * random()

interface Playing {
  track: Track
  source: AudioBufferSourceNode
  gain: AudioParam
}

export const installers = [
  installer(
    'v119_audio',
    (u) => {
      let playing: Playing | undefined
      let opening = false
      /** The earliest time for the next piece. */
      let next: number | undefined

      const start = (track: Track, recording: AudioBuffer): void => {
        const { ctx, musicBus } = G.audio
        const t = ctx!.currentTime
        const end = t + recording.duration
        const level = gainOf(track)
        const node = new GainNode(ctx!, { gain: 0 })
        node.gain.setValueAtTime(0, t)
        node.gain.linearRampToValueAtTime(level, t + 5)
        // Holds the level until 6 s before the end; without this point the last ramp would begin
        // at t + 5.
        node.gain.setValueAtTime(level, end - 6)
        node.gain.linearRampToValueAtTime(0, end - 0.1)
        const source = new AudioBufferSourceNode(ctx!, { buffer: recording })
        source.connect(node).connect(musicBus)
        source.start(t)
        const piece: Playing = { track, source, gain: node.gain }
        source.onended = () => {
          node.disconnect()
          // After stop the piece is no longer the playing one, and turn, next and the memory are
          // already dealt with.
          if (playing !== piece) return
          playing = undefined
          turn++
          G.audio.release(track)
          next = ctx!.currentTime + rest(track)
        }
        playing = piece
      }
      /** Fades the piece out; the next one waits until `after` seconds from now. */
      const stop = (fade: number, after: number): void => {
        const { track, source, gain } = playing!
        const now = G.audio.ctx!.currentTime
        const level = gain.value
        gain.cancelScheduledValues(now)
        gain.setValueAtTime(level, now)
        gain.linearRampToValueAtTime(0, now + fade)
        source.stop(now + fade + 0.05)
        playing = undefined
        turn++
        next = now + after
        G.audio.release(track)
      }
      const conduct = (night: boolean): void => {
        const audio = G.audio
        const now = audio.ctx!.currentTime
        const track = wantedTrack(night)
        if (!audio.vol.music) {
          if (playing) stop(1.5, 1.5 + rest(playing.track))
          return
        }
        if (playing && playing.track !== track) stop(3, 6 + 10 * random())
        if (playing || !track || opening || G.transition.busy) return
        // The first piece waits 12 s from the moment one is wanted.
        next ??= now + 12
        if (now < next) return
        opening = true
        void audio.decode(track).then((recording) => {
          opening = false
          // Decoding takes time: if the place has changed meanwhile, the next call finds a track
          // that doesn't fit and stops it.
          if (recording && !playing) guard('music', () => start(track, recording))
        })
      }

      u.extend('audio', 'listen', (prev) => (elapsed, around) => {
        prev(elapsed, around)
        guard('music', () => conduct(around.night))
      })
      u.extend('audio', 'pluck', (prev) => (hz, volume, bus) => {
        // Plucks without a bus give way to the piece; effects name theirs and pass.
        if (bus || !playing) prev(hz, volume, bus)
      })
    },
    2, // over the ambience
  ),
]
