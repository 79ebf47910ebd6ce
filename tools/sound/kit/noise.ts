import type { Dice } from './dice'
import { type Curve, RATE, silence, type Wave } from './wave'

/** White: the same power at every frequency. */
export const white = (seconds: number, dice: Dice): Wave => silence(seconds).map(() => dice.roll() * 2 - 1)

/** A slow wandering between two values with a turn about every `pace` seconds; it closes after `seconds`. */
export function drift(dice: Dice, seconds: number, pace: number, low: number, high: number): Curve {
  const n = Math.max(2, Math.round(seconds / pace)),
    knots = Array.from({ length: n }, () => dice.between(low, high))
  return (t) => {
    const x = (((t / seconds) % 1) + 1) * n,
      k = Math.floor(x),
      f = x - k,
      s = f * f * (3 - 2 * f)
    return knots[k % n]! * (1 - s) + knots[(k + 1) % n]! * s
  }
}

/** A few made beforehand, to be strewn again and again: thousands of drops need only some dozens. */
export function some(dice: Dice, count: number, make: () => Wave): () => Wave {
  const all = Array.from({ length: count }, make)
  return () => dice.pick(all)
}

/** Small sounds strewn at random: `often` a second. On a `loop` the last ones ring on into its beginning. */
export function strew(
  seconds: number,
  dice: Dice,
  often: Curve | number,
  grain: (t: number) => Wave,
  loop = false,
): Wave {
  const out = silence(seconds),
    rate = typeof often === 'number' ? () => often : often
  const step = 0.0005
  for (let t = 0, wait = -Math.log(1 - dice.roll()); t < seconds; t += step) {
    wait -= rate(t) * step
    if (wait > 0) continue
    const what = grain(t)
    let j = Math.round((t + step * dice.roll()) * RATE) % out.length
    for (let i = 0; i < what.length; i++, j++) {
      if (j >= out.length) {
        if (!loop) break
        j = 0
      }
      out[j]! += what[i]!
    }
    wait = -Math.log(1 - dice.roll())
  }
  return out
}
