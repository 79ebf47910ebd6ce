/** Bamboo flutes: breath that turns into tone. */
import type { Dice } from './dice'
import { bandpass, lowpass } from './filter'
import { drift, white } from './noise'
import { at, clamp, RATE, silence, type Value, type Wave } from './wave'

export interface Pipe {
  /** Strength of each overtone when blown softly, and when blown hard. */
  soft: readonly number[]
  hard: readonly number[]
  /** How much breath is heard beside the tone. */
  breath: number
  /** The rustle of a paper membrane over one hole. */
  buzz: number
}
/** Blown over its end: round, breathy, for the evening. */
export const XIAO: Pipe = {
  soft: [1, 0.05, 0.035, 0.006],
  hard: [1, 0.3, 0.2, 0.06, 0.035, 0.015],
  breath: 0.26,
  buzz: 0,
}
/** Blown across its side: bright, for markets and mornings. */
export const DIZI: Pipe = {
  soft: [1, 0.35, 0.2, 0.1, 0.06, 0.03],
  hard: [1, 0.8, 0.65, 0.4, 0.3, 0.2, 0.14, 0.09, 0.05],
  breath: 0.12,
  buzz: 0.25,
}

/** `pressure` 0 to 1 shapes each note: it sets level, colour and breath together, as in a player. */
export function blow(pipe: Pipe, pitch: Value, pressure: Value, seconds: number, dice: Dice): Wave {
  const hz = at(pitch),
    push = at(pressure),
    out = silence(seconds),
    waver = drift(dice, seconds, 0.13, -0.06, 0.06),
    air = white(seconds, dice),
    // turbulence at the edge is loudest at the pitch and its first overtones
    near = bandpass(air, hz, 5),
    above = bandpass(air, (t) => hz(t) * 2.02, 4),
    wide = lowpass(bandpass(air, 2200, 0.6), 4500)
  let phase = 0
  for (let i = 0; i < out.length; i++) {
    const t = i / RATE,
      p = clamp(push(t))
    phase = (phase + hz(t) / RATE) % 1
    if (p < 0.001) continue
    const angle = 2 * Math.PI * phase,
      blown = clamp(p + waver(t) * Math.min(1, p * 3)),
      twice = 2 * Math.cos(angle)
    let [s, before, tone] = [Math.sin(angle), 0, 0]
    for (let n = 0; n < pipe.hard.length; n++) {
      tone += s * ((pipe.soft[n] ?? 0) * (1 - blown) + pipe.hard[n]! * blown)
      ;[s, before] = [twice * s - before, s]
    }
    if (pipe.buzz) tone += pipe.buzz * blown * Math.tanh(3 * tone) * Math.abs(Math.sin(angle * 3))
    const open = 0.55 + 0.45 * Math.sin(angle)
    out[i] =
      blown ** 1.4 * tone +
      pipe.breath * Math.sqrt(p) * (near[i]! * 0.9 + above[i]! * 0.35 + wide[i]! * 0.22 * open)
  }
  return out
}
