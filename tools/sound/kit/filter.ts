import { at, clamp, RATE, type Value, type Wave } from './wave'

type Kind = 'low' | 'band' | 'high'

/** A filter whose frequency may move while it sounds. `q` 0.7 is plain; above, it rings at its frequency. */
function filter(input: Wave, kind: Kind, hz: Value, q: number): Wave {
  const out = new Float32Array(input.length),
    pitch = at(hz),
    k = 1 / q
  let [s1, s2, a1, a2, a3] = [0, 0, 0, 0, 0]
  for (let i = 0; i < input.length; i++) {
    if (i % 32 === 0) {
      const g = Math.tan((Math.PI * clamp(pitch(i / RATE), 5, RATE * 0.47)) / RATE)
      a1 = 1 / (1 + g * (g + k))
      a2 = g * a1
      a3 = g * a2
    }
    const x = input[i]! - s2,
      band = a1 * s1 + a2 * x,
      low = s2 + a2 * s1 + a3 * x
    s1 = 2 * band - s1
    s2 = 2 * low - s2
    out[i] = kind === 'low' ? low : kind === 'band' ? k * band : input[i]! - k * band - low
  }
  return out
}
export const lowpass = (input: Wave, hz: Value, q = 0.7) => filter(input, 'low', hz, q)
export const bandpass = (input: Wave, hz: Value, q = 1) => filter(input, 'band', hz, q)
export const highpass = (input: Wave, hz: Value, q = 0.7) => filter(input, 'high', hz, q)

/** Runs an effect round a loop: its beginning is taken from a second lap, when what rang at the end still rings. */
export function around(loop: Wave, effect: (input: Wave) => Wave, lead = 0.5): Wave {
  const n = loop.length,
    head = Math.min(n, Math.round(lead * RATE)),
    twice = new Float32Array(n + head)
  twice.set(loop)
  twice.set(loop.subarray(0, head), n)
  const out = effect(twice)
  out.copyWithin(0, n, n + head)
  return out.slice(0, n)
}
