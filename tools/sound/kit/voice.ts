/** Throats: a buzz with a pitch, shaped by a mouth that opens and closes. */
import type { Dice } from './dice'
import { bandpass } from './filter'
import { drift, white } from './noise'
import { at, RATE, silence, through, times, type Value, type Wave } from './wave'

/** The resonances of throat and mouth, in hertz, for the sounds they can form. */
export interface Throat {
  vowels: Readonly<Record<string, readonly number[]>>
  /** Half the width of each resonance, and its strength. */
  widths: readonly number[]
  gains: readonly number[]
  /** Strength of the lowest tone, 1 by default: alone in front, it makes a flute of every voice. */
  lowest?: number
  /** How fast overtones weaken: 0 a bright voice, 1 a soft one. */
  slope: number
  /** How rough and how breathy it is. */
  rough: number
  breath: number
}
/** A short throat: what carries it lies between 1.3 and 4.2 kHz, where the mouth opens, and is rough. */
export const CAT: Throat = {
  vowels: {
    m: [560, 1250, 2900, 4300],
    i: [680, 2300, 3400, 4700],
    a: [1150, 1900, 3300, 4600],
    u: [640, 1150, 2900, 4300],
  },
  widths: [300, 330, 420, 600],
  gains: [1, 0.7, 0.5, 0.15],
  lowest: 0.5,
  slope: 0.2,
  rough: 0.028,
  breath: 0.12,
}

export interface Call {
  seconds: number
  pitch: Value
  force: Value
  /** How far the voice breaks: 0 it sings, 1 it rasps (every second push is weaker, none like the last, and air hisses through). */
  rasp?: Value
  /** How much weaker every second push is: a growl an octave below. */
  growl?: Value
  /** When the mouth reaches which vowel. */
  says: readonly (readonly [time: number, vowel: string])[]
}

export function voice(
  throat: Throat,
  { seconds, pitch, force, rasp = 0, growl = 0, says }: Call,
  dice: Dice,
): Wave {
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
      next[n] = overtone > 11000 ? 0 : gain * (n ? (n + 1) ** -throat.slope : (throat.lowest ?? 1))
    }
  }
  colour(0)
  const broken = at(rasp),
    doubled = at(growl),
    push = new Float32Array(out.length)
  let phase = 0,
    cycle = 0,
    [from, to, bend] = [1, 1, 0]
  for (let i = 0; i < out.length; i++) {
    const torn = broken(i / RATE)
    if (i % step === 0) {
      now.set(next)
      colour((i + step) / RATE)
    }
    phase += (hz(i / RATE) * (1 + waver(i / RATE) + bend)) / RATE
    if (phase >= 1) {
      phase -= 1
      cycle++
      from = to
      to = 1 - (cycle % 2 ? Math.max(0.55 * torn, doubled(i / RATE)) : 0) + torn * 0.5 * (dice.roll() - 0.5)
      bend = torn * 0.16 * (dice.roll() - 0.5)
    }
    push[i] = from + (to - from) * phase
    const x = (i % step) / step,
      angle = 2 * Math.PI * phase,
      twice = 2 * Math.cos(angle)
    let [s, before, tone] = [Math.sin(angle), 0, 0]
    for (let n = 0; n < count; n++) {
      tone += s * (now[n]! + (next[n]! - now[n]!) * x)
      ;[s, before] = [twice * s - before, s]
    }
    out[i] = tone * push[i]!
  }
  // air passes the whole mouth, not one corner of it
  const air = white(seconds, dice),
    sighs = formants.map((formant, k) => times(bandpass(air, formant, 2.5), throat.gains[k]!))
  for (let i = 0; i < out.length; i++) {
    const sigh = sighs.reduce((sum, w) => sum + w[i]!, 0)
    out[i] = loud(i / RATE) * (out[i]! + (throat.breath + 0.22 * broken(i / RATE)) * 4 * sigh)
  }
  return out
}
