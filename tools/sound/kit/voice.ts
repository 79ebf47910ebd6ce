/** Throats: a buzz with a pitch, shaped by a mouth that opens and closes. */
import type { Dice } from './dice'
import { bandpass } from './filter'
import { drift, white } from './noise'
import { at, RATE, silence, through, type Value, type Wave } from './wave'

/** The resonances of throat and mouth, in hertz, for the sounds they can form. */
export interface Throat {
  vowels: Readonly<Record<string, readonly number[]>>
  /** Half the width of each resonance, and its strength. */
  widths: readonly number[]
  gains: readonly number[]
  /** How fast overtones weaken: 0 a bright voice, 1 a soft one. */
  slope: number
  /** How rough and how breathy it is. */
  rough: number
  breath: number
}
/** As a small child's, since both throats are short. */
export const CAT: Throat = {
  vowels: {
    m: [430, 1500, 3200, 5200],
    i: [620, 3300, 4600, 6200],
    a: [1350, 2350, 4300, 6300],
    u: [640, 1500, 3900, 6000],
  },
  widths: [260, 330, 450, 700],
  gains: [1, 0.75, 0.35, 0.15],
  slope: 0.25,
  rough: 0.014,
  breath: 0.05,
}

export interface Call {
  seconds: number
  pitch: Value
  force: Value
  /** When the mouth reaches which vowel. */
  says: readonly (readonly [time: number, vowel: string])[]
}

export function voice(throat: Throat, { seconds, pitch, force, says }: Call, dice: Dice): Wave {
  const [hz, loud] = [at(pitch), at(force)],
    formants = throat.widths.map((_, k) =>
      through(...says.map(([t, vowel]) => [t, throat.vowels[vowel]![k]!] as const)),
    ),
    out = silence(seconds),
    waver = drift(dice, seconds, 0.02, -throat.rough, throat.rough),
    count = 24,
    now = new Float64Array(count),
    next = new Float64Array(count),
    step = 64
  const colour = (t: number) => {
    const f = hz(t),
      now = formants.map((formant) => formant(t))
    for (let n = 0; n < count; n++) {
      const overtone = f * (n + 1),
        gain = now.reduce(
          (sum, at, k) => sum + throat.gains[k]! / (1 + ((overtone - at) / throat.widths[k]!) ** 2),
          0,
        )
      next[n] = overtone > 11000 ? 0 : gain * (n + 1) ** -throat.slope
    }
  }
  colour(0)
  let phase = 0
  for (let i = 0; i < out.length; i++) {
    if (i % step === 0) {
      now.set(next)
      colour((i + step) / RATE)
    }
    phase = (phase + (hz(i / RATE) * (1 + waver(i / RATE))) / RATE) % 1
    const x = (i % step) / step,
      angle = 2 * Math.PI * phase,
      twice = 2 * Math.cos(angle)
    let [s, before, tone] = [Math.sin(angle), 0, 0]
    for (let n = 0; n < count; n++) {
      tone += s * (now[n]! + (next[n]! - now[n]!) * x)
      ;[s, before] = [twice * s - before, s]
    }
    out[i] = tone
  }
  const sigh = bandpass(white(seconds, dice), formants[1]!, 1.5)
  for (let i = 0; i < out.length; i++) out[i] = loud(i / RATE) * (out[i]! + throat.breath * 4 * sigh[i]!)
  return out
}
