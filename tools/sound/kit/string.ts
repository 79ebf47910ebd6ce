/** Plucked strings: a wave runs up and down the string and loses a little at every turn. */
import type { Dice } from './dice'
import { lowpass } from './filter'
import { type Mode, resonate } from './strike'
import { at, clamp, db, lay, RATE, silence, swell, times, type Value, type Wave } from './wave'

export interface Strings {
  /** Seconds to fall by 60 dB: of the tone at 100 Hz, and of its overtones around 2 kHz. */
  decay: number
  shine: number
  /** Where it is plucked, as a part of its length: near the bridge (0.08) thin, near the middle (0.4) hollow. */
  place: number
  /** Above this many hertz the plucking finger dulls the tone: flesh 600, nail 2000, plectrum 4000. */
  soft: number
  /** Noise of finger and string in the pluck. */
  rasp: number
  /** The wood under it. */
  body: readonly Mode[]
  wood: number
}

const LONG_BOX: readonly Mode[] = [
  [96, 0.5, 0.16],
  [178, 0.8, 0.14],
  [251, 0.7, 0.12],
  [342, 0.7, 0.1],
  [467, 0.6, 0.08],
  [630, 0.5, 0.07],
  [895, 0.4, 0.05],
  [1260, 0.3, 0.04],
]
/** Seven silk strings over lacquered wood: dark, long, close to the player. */
export const GUQIN: Strings = {
  decay: 12,
  shine: 1.2,
  place: 0.11,
  soft: 900,
  rasp: 1.2,
  body: LONG_BOX,
  wood: 0.5,
}
/** Twenty-one strings on bridges: clear and open. */
export const GUZHENG: Strings = {
  decay: 5,
  shine: 2.2,
  place: 0.1,
  soft: 2200,
  rasp: 0.6,
  body: LONG_BOX,
  wood: 0.35,
}
/** A lute held upright: short and dry, with the click of the nail. */
export const PIPA: Strings = {
  decay: 1.6,
  shine: 0.7,
  place: 0.07,
  soft: 2600,
  rasp: 1.5,
  body: LONG_BOX.map(([hz, gain, decay]) => [hz * 1.9, gain, decay * 0.8]),
  wood: 0.6,
}

export interface Pluck {
  seconds: number
  /** 0 a breath, 1 as strong as it goes: strong plucks are brighter too. */
  force?: number
  /** Touched lightly at a node instead of pressed down: a bell-like tone, without the lower overtones. */
  flageolet?: boolean
}

export function pluck(
  string: Strings,
  pitch: Value,
  dice: Dice,
  { seconds, force = 0.6, flageolet = false }: Pluck,
): Wave {
  const hz = at(pitch),
    start = hz(0),
    // the hand stays at its distance from the bridge while the other one shortens the string
    place = flageolet ? 0.31 : clamp(string.place * (start / 100) ** 0.7, 0.05, 0.43) * dice.about(0.08),
    soft = string.soft * (0.35 + force) * (flageolet ? 0.6 : 1) * dice.about(0.1)
  const snap = silence(0.012 + 1 / start)
  snap[0] = 30
  for (let i = 0; i < 400; i++) snap[i]! += string.rasp * (dice.roll() * 2 - 1) * Math.exp(-i / 110)
  const rounded = lowpass(lowpass(snap, soft, 0.5), soft * 6),
    push = lay(rounded.slice(), rounded, place / start, -1)
  // a string swings up and sideways: two slightly different tunes and decays make it live
  const across = run(string, hz, push, seconds, flageolet ? 0.7 : 1),
    along = run(string, (t) => hz(t) * 1.0006, push, seconds, 0.35)
  lay(across, along, 0, -0.45)
  const sound = resonate(
    across,
    string.body.map(([hz, gain, decay]) => [hz, (gain * 14) / (decay * RATE), decay]),
  )
  for (let i = 0; i < sound.length; i++) sound[i] = across[i]! + sound[i]! * string.wood
  // a hand comes to rest on it
  const loud = db(-18 * (1 - force)),
    still = swell(0, seconds, Math.min(0.7, seconds * 0.4))
  return times(sound, (t) => loud * still(t))
}

function run(string: Strings, hz: (t: number) => number, push: Wave, seconds: number, life: number): Wave {
  const out = silence(seconds),
    start = hz(0),
    line = new Float32Array(Math.ceil(RATE / 30) + 8),
    size = line.length
  const decay = string.decay * life * (100 / start) ** 0.55,
    extra = Math.max(0.01, 6.91 / (string.shine * life) - 6.91 / decay),
    k = (2 * extra) / (start * ((2 * Math.PI * 2000) / RATE) ** 2),
    dull = clamp((2 * k + 1 - Math.sqrt(4 * k + 1)) / (2 * k), 0, 0.9),
    lag = dull / (1 - dull)
  let [smooth, delay, keep] = [0, 0, 0]
  for (let i = 0, w = 0; i < out.length; i++, w = (w + 1) % size) {
    if (i % 16 === 0) {
      const f = hz(i / RATE)
      delay = RATE / f - lag
      keep = 10 ** (-3 / (decay * f))
    }
    // third-order interpolation between samples keeps the overtones in tune and alive
    const whole = Math.floor(delay),
      d = delay - whole,
      k = w - whole + 2 * size,
      x =
        (-d * (d - 1) * (d - 2) * line[(k + 1) % size]!) / 6 +
        ((d + 1) * (d - 1) * (d - 2) * line[k % size]!) / 2 -
        ((d + 1) * d * (d - 2) * line[(k - 1) % size]!) / 2 +
        ((d + 1) * d * (d - 1) * line[(k - 2) % size]!) / 6
    smooth = (1 - dull) * x + dull * smooth
    const y = keep * smooth + (i < push.length ? push[i] : 0)!
    line[w] = y
    out[i] = y
  }
  return out
}
