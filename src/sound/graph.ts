import { guard } from '../core/guard'
import { join } from '../core/join'
import { random } from '../core/random'
import { installer } from '../core/units'
import { G } from '../game'

export interface Graph {
  /** The page's sound output; absent before the first gesture. */
  ctx?: AudioContext
  /** Where effects, music and surroundings go in. They stand once `ctx` does. */
  sfxBus: GainNode
  musicBus: GainNode
  ambBus: GainNode
  /** Two seconds of pink noise, for all that hisses and rushes. */
  noise: AudioBuffer
  vol: { music: number; sfx: number }
  /** On every gesture: the first one brings the sound output, later ones wake it when it was sent to sleep. */
  unlock: () => void
  /** Makes the sound output; throws where there is none to be had. */
  start: () => void
  /** Puts `vol` into force. */
  applyVolume: () => void
}

function pinkNoise(ctx: AudioContext): AudioBuffer {
  const buffer = ctx.createBuffer(1, 2 * ctx.sampleRate, ctx.sampleRate)
  const samples = buffer.getChannelData(0)
  let [b0, b1, b2] = [0, 0, 0]
  for (let i = 0; i < samples.length; i++) {
    const white = random() * 2 - 1
    b0 = 0.99765 * b0 + 0.099 * white
    b1 = 0.963 * b1 + 0.2965 * white
    b2 = 0.57 * b2 + 1.0527 * white
    samples[i] = (b0 + b1 + b2 + 0.1848 * white) * 0.2
  }
  return buffer
}

/**
 * Ms from the first gesture to the sound output. A device may take most of a second to open it, and what was tapped
 * should answer before that. Browsers still count so short a while as part of the gesture.
 */
const ANSWERED = 80

/**
 * Effects hold back only their own peaks: under a common hold, every step would press the rain down. Browsers lift
 * what they hold by a fixed factor, this one by LIFT, and so the beds and the music are lifted as much.
 */
const EFFECTS: DynamicsCompressorOptions = { threshold: -14, knee: 6, ratio: 12, attack: 0.001, release: 0.1 }
const LIFT = 2.12
/** Lets everything pass but the rare moment that would clip, and lifts it a little more. */
const ALL: DynamicsCompressorOptions = { threshold: -4, knee: 2, ratio: 20, attack: 0.001, release: 0.1 }

function build(): void {
  const audio = G.audio
  const ctx = new AudioContext()
  const into = (target: AudioNode): GainNode => {
    const gain = ctx.createGain()
    gain.connect(target)
    return gain
  }
  const held = (target: AudioNode, how: DynamicsCompressorOptions): AudioNode => {
    const hold = new DynamicsCompressorNode(ctx, how)
    hold.connect(target)
    return hold
  }
  const master = into(held(ctx.destination, ALL))
  master.gain.value = 0.9
  const lifted = into(master)
  lifted.gain.value = LIFT
  audio.sfxBus = into(held(master, EFFECTS))
  audio.musicBus = into(lifted)
  audio.ambBus = into(lifted)
  audio.noise = pinkNoise(ctx)
  audio.ctx = ctx
  audio.applyVolume()
}

export const installers = [
  installer('audio', () => {
    let coming = false
    join('audio', {
      start: build,
      vol: { music: 0.5, sfx: 0.8 },
      unlock: () => {
        const { ctx } = G.audio
        // After a phone call the state is one of the phone's own, "interrupted". And the native side may still show
        // something over the game, an advert for one.
        if (ctx) {
          if (ctx.state !== 'running' && !G.FennoAndroid?.paused) ctx.resume().catch(() => {}) // the next gesture tries again
        } else if (
          !coming &&
          typeof AudioContext !== 'undefined' &&
          navigator.userActivation?.hasBeenActive !== false
        ) {
          coming = true
          setTimeout(() => {
            guard('sound', G.audio.start)
            coming = false
          }, ANSWERED)
        }
      },
      applyVolume: () => {
        const { ctx, vol, sfxBus, musicBus, ambBus } = G.audio
        if (!ctx) return
        sfxBus.gain.value = vol.sfx
        musicBus.gain.value = vol.music * 0.5
        // The world never falls quite silent.
        ambBus.gain.value = Math.max(0.25, vol.sfx) * 0.8
      },
    })
    // Phones count the end of a touch as a gesture, its beginning not always.
    if (typeof document !== 'undefined')
      for (const type of ['touchend', 'click'])
        addEventListener(type, () => G.audio.unlock(), { passive: true })
  }),
]
