/*
 * Plays a sound effect by name, from recordings where they are open and from synthesized tones
 * where they aren't. A call tries the composed entry first, or else the single voice, and each
 * answers whether it sounded; when none did, the tone table takes over. Asking for a recording
 * that isn't open also starts its decoding, so the same name may sound recorded the next time.
 */
import { guard } from '../core/guard'
import { join } from '../core/join'
import { random } from '../core/random'
import { installer } from '../core/units'
import type { SoundName } from '../data/sound/names'
import { voices } from '../data/sound/recordings'
import { G } from '../game'
import { stepGroup } from './steps'
import { later } from './tones'

export interface Effects {
  /** `how` is the surface of a "step"; of any other sound it is the pitch, 1 by default. */
  sfx: (name: SoundName, how?: number | string) => void
}

/**
 * Read anew on each call, because ctx and the buses are filled in when the sound output starts.
 */
const audio = () => G.audio

/** Notes on the effects' own way, which don't give way to recorded music. */
function melody(root: number, steps: readonly number[], gap: number, volume: number): void {
  // Steps are semitones: step 7 over 523 gives 523 * 2 ** (7 / 12), about 784 Hz. Naming the bus
  // is what gets a note past the check that silences plucks during a piece.
  for (const [i, step] of steps.entries())
    later(i * gap, () => audio().pluck(root * 2 ** (step / 12), volume, audio().sfxBus))
}

/** m–i–a–u, for as long as no recorded voice is there. */
function meow(pitch: number): void {
  const { ctx, sfxBus } = audio()
  if (!ctx) return
  const t = ctx.currentTime
  const throat = new OscillatorNode(ctx, { type: 'sawtooth' })
  throat.frequency.setValueAtTime(520 * pitch, t)
  throat.frequency.linearRampToValueAtTime(820 * pitch, t + 0.12)
  throat.frequency.linearRampToValueAtTime(560 * pitch, t + 0.4)
  const vibrato = new OscillatorNode(ctx, { frequency: 7 })
  // Added to the glide of the throat: its pitch sways by 12 Hz to either side, seven times a
  // second.
  vibrato.connect(new GainNode(ctx, { gain: 12 })).connect(throat.frequency)
  const mouth = new BiquadFilterNode(ctx, { type: 'bandpass', Q: 3 })
  mouth.frequency.setValueAtTime(900, t)
  mouth.frequency.linearRampToValueAtTime(1600, t + 0.15)
  mouth.frequency.linearRampToValueAtTime(800, t + 0.4)
  const force = ctx.createGain()
  // An exponential ramp can't start from or reach 0, hence 0.0001. The force is down again at 0.45
  // s, before both sources stop at 0.5 s.
  force.gain.setValueAtTime(0.0001, t)
  force.gain.exponentialRampToValueAtTime(0.18, t + 0.05)
  force.gain.exponentialRampToValueAtTime(0.0001, t + 0.45)
  throat.connect(mouth).connect(force).connect(sfxBus)
  for (const source of [throat, vibrato]) {
    source.start(t)
    source.stop(t + 0.5)
  }
}

/** Sounds of more than one recording. They answer whether they sounded. */
const COMPOSED: Partial<Record<SoundName, (how?: number | string) => boolean>> = {
  // Pitch is narrowed for the recording: 1.4 becomes a rate of 1.14.
  meow: (pitch = 1) => audio().playGroup('sfx_meow', 0.9, 1 + (Number(pitch) - 1) * 0.35),
  step: (surface = 'grass') => {
    const group = stepGroup(String(surface))
    return audio().playGroup(group, group === 'step_stone' ? 0.65 : 0.55)
  },
  forge: () => {
    const struck = audio().playGroup('sfx_hammer_anvil', 1)
    // The second and third blows follow 0.2 and 0.42 s after the first, whose answer alone is
    // passed on.
    audio().playGroup('sfx_hammer_anvil', 0.85, 1, 0.2)
    audio().playGroup('sfx_hammer_anvil', 0.95, 1, 0.42)
    return struck
  },
  rope: () => {
    const creaked = audio().playGroup('sfx_rope_creak', 0.9)
    // Stands before the ||, so the hoist starts even when the creak has sounded.
    return audio().playFade('sfx_rope_hoist_loop', 1, 2.2) || creaked
  },
  sleep: () => {
    const sighed = audio().play('sleep')
    return audio().playFade('sfx_purr_loop', 0.55, 4.8) || sighed
  },
}

/** What sounds while there is no recording. */
const TONES: Partial<Record<SoundName, (how?: number | string) => void>> = {
  ui: () => audio().tone(880, 0.05, 'sine', 0.06),
  fail: () => audio().tone(330, 0.25, 'triangle', 0.1, undefined, 196),
  open: () => audio().tone(440, 0.07, 'triangle', 0.08, undefined, 660),
  coin: () => {
    audio().tone(1318, 0.12, 'square', 0.05)
    later(70, () => audio().tone(1760, 0.2, 'square', 0.04))
  },
  meow: (pitch = 1) => meow(Number(pitch)),
  water: () => audio().burst(3000, 0.35, 0.15, 'bandpass', 0.8),
  clear: () => {
    audio().burst(1800, 0.12, 0.2, 'bandpass', 2)
    audio().tone(260, 0.1, 'triangle', 0.08)
  },
  step: (surface) => (surface === 'wood' ? audio().burst(500, 0.05, 0.12) : audio().burst(1400, 0.05, 0.05)),
  hoe: () => {
    audio().burst(300, 0.18, 0.35)
    audio().tone(90, 0.15, 'sine', 0.2)
  },
  plant: () => audio().tone(520, 0.08, 'sine', 0.12, undefined, 700),
  harvest: () => {
    audio().tone(660, 0.1, 'triangle', 0.15)
    later(80, () => audio().tone(990, 0.16, 'triangle', 0.12))
  },
  bite: () => {
    audio().tone(1200, 0.08, 'sine', 0.2)
    later(90, () => audio().tone(1500, 0.1, 'sine', 0.18))
  },
  splash: () => audio().burst(1200, 0.3, 0.25, 'bandpass', 0.7),
  cast: () => audio().burst(2500, 0.2, 0.1, 'highpass', 0.5),
  reel: () => audio().tone(300 + 60 * random(), 0.03, 'square', 0.02),
  door: () => {
    audio().burst(400, 0.2, 0.2)
    audio().tone(140, 0.2, 'sine', 0.1)
  },
  success: () => melody(523, [0, 2, 4, 7, 9], 90, 0.12),
  chime: () => melody(392, [0, 4, 7], 160, 0.1),
}

export const installers = [
  installer('audio', () => {
    join('audio', {
      sfx: (name, how) => {
        if (!audio().ctx) return
        const voice = voices[name]
        let heard = false
        guard('sound', () => {
          const composed = COMPOSED[name]
          if (composed) heard = composed(how)
          else if (voice) {
            // A surface name would become NaN here, but step is composed and doesn't come this
            // way.
            const rate = Number(how ?? 1)
            // The rate is the third argument, so each voice has to bring its key and its volume.
            heard =
              'group' in voice ? audio().playGroup(...voice.group, rate) : audio().play(...voice.sample, rate)
          }
        })
        if (!heard) TONES[name]?.(how)
      },
    })
  }),
]
