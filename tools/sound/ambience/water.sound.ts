/** Rain and running water: thousands of drops and bubbles over a breath of noise. */
import type { Dice } from '../kit/dice'
import { bandpass, lowpass, around } from '../kit/filter'
import { drift, some, strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { full, lay, sum, times, type Stereo, type Wave } from '../kit/wave'
import { anyBubble, bubble } from '../kit/water'

const SECONDS = 30
const loop = (make: (w: Wave) => Wave, dice: Dice, seconds: number) => around(white(seconds, dice), make)
const wide = (ear: () => Wave): Stereo => [ear(), ear()]

/** Heavy and soft at once: far rain as a veil, near drops on leaves and earth, a few from the eaves. */
function rain(dice: Dice, seconds = SECONDS): Stereo {
  const gust = drift(dice, seconds, 3, 0.75, 1)
  const drops = (low: number, high: number, ring: number) =>
    some(dice, 300, () => {
      const hz = dice.scale(low, high),
        hard = dice.roll() ** 4 + 0.04
      return times(bandpass(white(0.012, dice), hz, 1.5), (t) => hard * Math.exp((-t * hz) / ring))
    })
  const [onLeaves, onEarth] = [drops(900, 3800, 9), drops(300, 900, 4)],
    inPuddles = some(dice, 150, () => anyBubble(dice, 0.7, 2.6))
  return wide(() => {
    const veil = loop((w) => lowpass(bandpass(w, 900, 0.35), 3600), dice, seconds)
    return sum(
      times(full(veil), (t) => 0.3 * gust(t)),
      times(full(strew(seconds, dice, (t) => 260 * gust(t), onLeaves, true)), 0.8),
      times(full(strew(seconds, dice, (t) => 120 * gust(t), onEarth, true)), 0.6),
      times(full(strew(seconds, dice, 22, inPuddles, true)), 0.25),
      times(
        full(
          strew(seconds, dice, 1.1, () => bubble(dice.between(1.8, 3.6), 0.1, dice.between(0.3, 1)), true),
        ),
        0.16,
      ),
    )
  })
}

/** A stream over stones. What carries it is a broad rush between 400 and 4000 Hz that is never smooth: each band boils
 *  by itself, ten to twenty times a second. The single bubbles only sit on top of it. */
function stream(dice: Dice, seconds = SECONDS, size = 1): Stereo {
  const rush = () => {
    const out = sum(
      ...[260, 420, 650, 950, 1400, 2100, 3200, 4800, 7600].map((hz, n) => {
        const boil = drift(dice, seconds, 0.045 + 0.01 * n, 0.25, 1),
          surge = drift(dice, seconds, 0.8, 0.65, 1),
          band = loop((w) => bandpass(bandpass(w, hz / size, 1.4), hz / size, 1.4), dice, seconds)
        return times(
          full(band),
          (t) => [0.45, 0.75, 1, 1, 0.85, 0.6, 0.42, 0.3, 0.2][n]! * boil(t) ** 1.5 * surge(t),
        )
      }),
    )
    return full(out)
  }
  const left = times(rush(), 0.7),
    right = times(rush(), 0.7)
  for (const [pan, often, small, large, gain] of [
    [-0.75, 220, 0.45, 3, 0.6],
    [-0.25, 60, 1.5, 6, 0.8],
    [0.3, 90, 1.2, 4.5, 0.75],
    [0.8, 240, 0.4, 2.6, 0.55],
  ] as const) {
    const surge = drift(dice, seconds, 0.35, 0.4, 1),
      bubbles = some(dice, 400, () => anyBubble(dice, small * size, large * size)),
      stone = full(strew(seconds, dice, (t) => often * surge(t) ** 2 * 2, bubbles, true))
    lay(left, stone, 0, gain * Math.cos(((pan + 1) * Math.PI) / 4))
    lay(right, stone, 0, gain * Math.sin(((pan + 1) * Math.PI) / 4))
  }
  return [left, right]
}

/** The first moments of a game get short beds, until the large ones have come. */
const water: Recording[] = [
  { name: 'river', family: 'ambience', loop: true, sound: (dice) => stream(dice, 10)[0] },
  { name: 'rain', family: 'ambience', loop: true, sound: (dice) => rain(dice, 10)[0] },
  { name: 'river222', family: 'scene', lift: 5, loop: true, sound: (dice) => stream(dice, 18, 1.5) },
  { name: 'amb_rain_heavy', family: 'ambience', lift: 2, loop: true, sound: (dice) => rain(dice) },
  { name: 'amb_river', family: 'ambience', lift: 1, loop: true, sound: (dice) => stream(dice) },
]
export default water
