/** Things that are hit: a body answers with its own few pitches, each dying away at its own pace. */
import type { Dice } from './dice'
import { type Curve, RATE, silence, type Wave } from './wave'

/** Pitch in hertz, gain, and the seconds it takes to fall by 60 dB. */
export type Mode = readonly [hz: number, gain: number, decay: number]

/** The push of a mallet: the longer the contact, the softer it is and the duller the answer. */
export function contact(seconds: number): Wave {
  const n = Math.max(2, Math.round(seconds * RATE))
  return Float32Array.from({ length: n }, (_, i) => (1 - Math.cos((2 * Math.PI * (i + 0.5)) / n)) / n)
}

/** What a body makes of a push, a scrape or any other sound. */
export function resonate(push: Wave, modes: readonly Mode[], seconds = push.length / RATE): Wave {
  const out = silence(seconds)
  for (const [hz, gain, decay] of modes) {
    if (hz > RATE * 0.45) continue
    const r = 10 ** (-3 / (decay * RATE)),
      turn = (2 * Math.PI * hz) / RATE,
      a = 2 * r * Math.cos(turn),
      b = -r * r,
      // only movement is heard: a steady push leaves no hum below the pitch
      move = (i: number) => (i < push.length + 2 ? ((push[i] ?? 0) - (push[i - 2] ?? 0)) * gain * 0.5 : 0)
    let [y1, y2] = [0, 0]
    for (let i = 0; i < out.length; i++) {
      const y = a * y1 + b * y2 + move(i)
      out[i]! += y
      y2 = y1
      y1 = y
    }
  }
  return out
}

export interface Material {
  /** Pitches as multiples of the lowest. */
  ratios: readonly number[]
  /** Seconds to fall by 60 dB, at the lowest pitch. */
  decay: number
  /** How much sooner high pitches die: 0 all alike, 1 in proportion to their pitch. */
  damping: number
  /** How much weaker they are, likewise. */
  slope: number
}
export const BAMBOO: Material = { ratios: [1, 2.57, 4.1, 4.95, 7.3], decay: 0.09, damping: 0.7, slope: 0.8 }
export const PLANK: Material = {
  ratios: [1, 1.38, 1.91, 2.45, 3.1, 3.86, 4.9, 6.2, 7.7],
  decay: 0.16,
  damping: 0.75,
  slope: 0.7,
}
export const LOG: Material = {
  ratios: [1, 1.62, 2.4, 3.3, 4.7, 6.1, 8.3],
  decay: 0.11,
  damping: 0.65,
  slope: 0.6,
}
export const ROCK: Material = {
  ratios: [1, 1.27, 1.66, 2.08, 2.7, 3.3, 4.15, 5.2],
  decay: 0.06,
  damping: 0.5,
  slope: 0.35,
}
export const BRASS: Material = {
  ratios: [1, 1.53, 2.31, 2.62, 3.57, 4.3],
  decay: 0.5,
  damping: 0.6,
  slope: 0.4,
}

/** The pitches of one piece of a material. No two pieces are alike. */
export const piece = (of: Material, lowest: number, dice: Dice, spread = 0.06): Mode[] =>
  of.ratios.map((ratio) => [
    lowest * ratio * dice.about(spread),
    (dice.between(0.6, 1) * ratio ** -of.slope) as number,
    of.decay * ratio ** -of.damping * dice.about(0.2),
  ])

/** One knock on a piece of a material, never on quite the same spot; a softer contact is duller. */
export const knock = (dice: Dice, of: Material, hz: number, softness: number, seconds = 0.35): Wave =>
  resonate(contact(softness), piece(of, hz * dice.about(0.05), dice), seconds)

/** A floor, a lid, a door: so many pitches, each so short, that none of them is heard singly. `ring` is the decay of the
 *  lowest, in seconds. A few clear pitches instead make a marimba of every plank. */
export const boards = (dice: Dice, low: number, high: number, ring: number, count = 34): Mode[] =>
  Array.from({ length: count }, (_, n) => {
    const hz = low * (high / low) ** ((n + dice.roll()) / count)
    return [hz, dice.between(0.3, 1) * (low / hz) ** 0.55, ring * (low / hz) ** 0.5 * dice.about(0.4)]
  })

/** What falls against boards meets them in several places, within some thousandths of a second. */
export function clatter(
  dice: Dice,
  body: readonly Mode[],
  softness: number,
  spread = 0.006,
  seconds = 0.3,
): Wave {
  const push = silence(spread + softness + 0.002)
  for (let n = 0; n < 5; n++) {
    const touch = contact(softness * dice.between(0.6, 1.3)),
      start = n ? Math.round(dice.roll() * spread * RATE) : 0,
      gain = n ? dice.between(0.15, 0.6) : 1
    for (let i = 0; i < touch.length && start + i < push.length; i++) push[start + i]! += touch[i]! * gain
  }
  return resonate(push, body, seconds)
}

/** Wood or rope under load: it sticks and slips, `speed` jerks a second, not quite regular. */
export function creak(
  dice: Dice,
  seconds: number,
  speed: Curve,
  force: Curve,
  body: readonly Mode[],
  uneven = 0.13,
): Wave {
  const jerks = silence(seconds)
  for (let t = 0; t < seconds - 0.01; t += dice.about(uneven) / speed(t))
    jerks[Math.round(t * RATE)] = force(t) * dice.about(0.5)
  return resonate(jerks, body, seconds + 0.06)
}

/** A dull blow: soil, a full sack, a paw. With a pitch of its own it would be a drum. */
export const thud = (hz: number, dice: Dice): Wave =>
  clatter(dice, boards(dice, hz * 0.75, hz * 5, 0.08, 18), 0.5 / hz, 0.008, 0.2)
