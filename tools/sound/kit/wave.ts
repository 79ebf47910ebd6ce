/** Everything here is a wave: one channel of samples around ±1. Times are seconds, pitches hertz. */
export const RATE = 44100
export type Wave = Float32Array
export type Stereo = readonly [left: Wave, right: Wave]
/** A value that changes with time. */
export type Curve = (t: number) => number
export type Value = number | Curve

export const at = (value: Value): Curve => (typeof value === 'number' ? () => value : value)
export const silence = (seconds: number): Wave => new Float32Array(Math.round(seconds * RATE))
export const clamp = (v: number, low = 0, high = 1) => Math.min(high, Math.max(low, v))
export const db = (decibels: number) => 10 ** (decibels / 20)

/** A curve through points [time, value]: rounded between them, level before the first and after the last. */
export function through(...points: readonly (readonly [number, number])[]): Curve {
  let k = 1
  return (t) => {
    if (t <= points[0]![0]) return points[0]![1]
    if (t >= points[points.length - 1]![0]) return points[points.length - 1]![1]
    while (k > 1 && t < points[k - 1]![0]) k--
    while (t > points[k]![0]) k++
    const [t0, a] = points[k - 1]!,
      [t1, b] = points[k]!,
      x = (t - t0) / (t1 - t0)
    return a + (b - a) * x * x * (3 - 2 * x)
  }
}

/** Rises in `attack`, then falls by 60 dB in `decay`. */
export const hit =
  (attack: number, decay: number): Curve =>
  (t) =>
    t < 0 ? 0 : t < attack ? Math.sin((t / attack) * (Math.PI / 2)) : 10 ** ((-3 * (t - attack)) / decay)

/** Rises in `attack`, stands, and is gone at `end` after falling for `release`. */
export const swell =
  (attack: number, end: number, release: number): Curve =>
  (t) => {
    const x = clamp(Math.min(attack ? t / attack : 1, (end - t) / release))
    return x * x * (3 - 2 * x)
  }

export function times(input: Wave, gain: Value): Wave {
  const g = at(gain)
  return input.map((x, i) => x * g(i / RATE))
}

/** The waves on top of each other, as long as the longest. */
export function sum(...waves: readonly Wave[]): Wave {
  const out = new Float32Array(Math.max(...waves.map((w) => w.length)))
  for (const w of waves) for (let i = 0; i < w.length; i++) out[i]! += w[i]!
  return out
}

/** Adds a wave into another at a time. What would fall off its end is cut, or comes in again in front on a `loop`. */
export function lay(into: Wave, what: Wave, time = 0, gain = 1, loop = false): Wave {
  const n = into.length
  let k = Math.round(time * RATE)
  if (loop) k = ((k % n) + n) % n
  for (let i = Math.max(0, -k); i < what.length; i++) {
    let j = k + i
    if (j >= n) {
      if (!loop) break
      j %= n
    }
    into[j]! += what[i]! * gain
  }
  return into
}

export function peak(...waves: readonly Wave[]): number {
  let top = 0
  for (const w of waves) for (const x of w) top = Math.max(top, Math.abs(x))
  return top
}
/** Scaled so that the highest sample is 1. */
export const full = (input: Wave): Wave => times(input, 1 / (peak(input) || 1))

/** Sounds over each other. However loud they came, they are as strong as their gain says. */
export function layers(...all: readonly (readonly [gain: number, time: number, sound: Wave])[]): Wave {
  const out = silence(Math.max(...all.map(([, time, sound]) => time + sound.length / RATE)) + 0.001)
  for (const [gain, time, sound] of all) lay(out, sound, time, gain / (peak(sound) || 1))
  return out
}
