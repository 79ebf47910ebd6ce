import { guard } from '../core/guard'
import { join } from '../core/join'
import { random } from '../core/random'
import { installer } from '../core/units'
import { G } from '../game'
import { plucked } from './zither'

/** Voices made on the spot. `bus` is the effects' own, where none is given. */
export interface Tones {
  /** With `glide` the pitch slides there. */
  tone: (
    hz: number,
    seconds: number,
    shape?: OscillatorType,
    volume?: number,
    bus?: AudioNode,
    glide?: number,
  ) => void
  /** A breath of noise. */
  burst: (hz: number, seconds: number, volume?: number, filter?: BiquadFilterType, q?: number) => void
  /** A string of a zither. Without a `bus` it belongs to the music, and keeps silent while recorded music plays. */
  pluck: (hz: number, volume?: number, bus?: AudioNode) => void
}

export const later = (ms: number, play: () => void): void => void setTimeout(() => guard('sound', play), ms)

const SILENT = 0.0001

/** A gain that rises in `attack`, falls in `decay`, and leads into `bus`. */
function envelope(ctx: AudioContext, attack: number, peak: number, decay: number, bus: AudioNode): GainNode {
  const node = ctx.createGain()
  const t = ctx.currentTime
  node.gain.setValueAtTime(SILENT, t)
  node.gain.exponentialRampToValueAtTime(peak, t + attack)
  node.gain.exponentialRampToValueAtTime(SILENT, t + attack + decay)
  node.connect(bus)
  return node
}

export const installers = [
  installer('audio', () => {
    join('audio', {
      tone: (hz, seconds, shape = 'sine', volume = 0.2, bus = G.audio.sfxBus, glide) => {
        const { ctx } = G.audio
        if (!ctx) return
        const t = ctx.currentTime
        const source = new OscillatorNode(ctx, { type: shape, frequency: hz })
        if (glide) {
          source.frequency.setValueAtTime(hz, t)
          source.frequency.exponentialRampToValueAtTime(glide, t + seconds)
        }
        source.connect(envelope(ctx, 0.008, volume, seconds, bus))
        source.start(t)
        source.stop(t + seconds + 0.05)
      },
      burst: (hz, seconds, volume = 0.3, filter = 'lowpass', q = 1) => {
        const { ctx, noise, sfxBus } = G.audio
        if (!ctx) return
        const source = new AudioBufferSourceNode(ctx, { buffer: noise, loop: true })
        source
          .connect(new BiquadFilterNode(ctx, { type: filter, frequency: hz, Q: q }))
          .connect(envelope(ctx, 0.005, volume, seconds, sfxBus))
        source.start(0, random())
        source.stop(ctx.currentTime + seconds + 0.05)
      },
      pluck: (hz, volume = 0.12, bus = G.audio.musicBus) => {
        const { ctx } = G.audio
        if (!ctx || plucked(hz, volume, bus)) return
        const t = ctx.currentTime
        for (const [type, pitch, peak] of [
          ['triangle', hz, volume],
          ['sine', 2 * hz, volume / 4],
        ] as const) {
          const source = new OscillatorNode(ctx, { type, frequency: pitch })
          source.frequency.setValueAtTime(pitch * 1.003, t + 0.1)
          source.connect(envelope(ctx, 0.004, peak, 1.6, bus))
          source.start(t)
          source.stop(t + 1.8)
        }
      },
    })
  }),
]
