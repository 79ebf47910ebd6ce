/** What lives in the mine and what comes down there. */
import { grit, rustle } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { bandpass, highpass, lowpass } from '../kit/filter'
import { strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { placed, type Room } from '../kit/room'
import { knock, ROCK, thud } from '../kit/strike'
import { hit, layers, swell, times, type Wave } from '../kit/wave'

/**
 * One cave for every sound here; they differ only in the share they pass to placed, from 0.15 for
 * the hiss to 0.35 for the fall.
 */
const CAVE: Room = { seconds: 1.5, delay: 0.012, bright: 2200 }

/** The roof gives way: blocks grind and tumble, then earth runs after them. */
function fall(dice: Dice): Wave {
  // Rises over 0.12 s, then dies away: about 0.8 at the top, 0.15 after one second. Blocks, thuds
  // and grit all take their density from it, so they thin out together.
  const fade = (t: number): number => Math.min(1, t / 0.12) * Math.exp(-t * 1.9)
  const blocks = strew(
    1.5,
    dice,
    (t) => 26 * fade(t),
    () => times(knock(dice, ROCK, dice.scale(130, 420), 0.0024), dice.between(0.3, 1)),
  )
  const weight = strew(
    1.2,
    dice,
    (t) => 11 * fade(t),
    () => thud(dice.scale(95, 170), dice),
  )
  // The earth starts at 0.5 and runs until 2.0, longer than the blocks, which end at 1.5.
  return placed(
    layers(
      [0.9, 0, blocks],
      [0.55, 0, weight],
      [0.4, 0.05, grit(dice, 1.6, (t) => 900 * fade(t), 350, 2200)],
      [0.3, 0.5, rustle(dice, 1.5, (t) => 500 * Math.exp(-t * 2), 400, 1700)],
    ),
    CAVE,
    0.35,
  )
}

/** Wings of skin, a few quick beats. */
function flap(dice: Dice): Wave {
  // The pitch of the noise sinks from 1300 to 670 Hz within the 0.09 s. A beat of more than about
  // 0.18 s would push it below zero, so the slope has to change with the length.
  const beat = (): Wave =>
    times(
      lowpass(
        bandpass(white(0.09, dice), (t) => 1300 - 7000 * t, 1.1),
        2600,
      ),
      hit(0.012, 0.06),
    )
  // The gaps widen from 0.085 to 0.105 s and the gains fall from 0.8 to 0.32, so the wings slow
  // down and move off. Each beat draws its own noise.
  const beats = [0, 0.085, 0.175, 0.27, 0.375].map(
    (time, i) => [0.8 - i * 0.12, time * dice.about(0.06), beat()] as const,
  )
  return placed(
    layers(...beats, [0.05, 0.02, highpass(times(white(0.05, dice), hit(0.003, 0.03)), 5200)]),
    CAVE,
    0.25,
  )
}

/** Breath through a narrow mouth: it swells, trembles and is gone. */
function hiss(dice: Dice): Wave {
  const shape = swell(0.12, 0.75, 0.4)
  // Over 0.8 s the sine runs through little more than half a wave: the centre climbs from 3000 to
  // 4200 Hz and sinks back.
  const breath = lowpass(
    bandpass(white(0.8, dice), (t) => 3000 + 1200 * Math.sin(t * 4), 1.4),
    5600,
  )
  // The tremble is about 27 beats a second and moves the level between 0.7 and 1.
  return placed(
    times(breath, (t) => shape(t) * (0.85 + 0.15 * Math.sin(t * 170))),
    CAVE,
    0.15,
  )
}

/** Steel on flint, twice, and the tinder catches with a small gust. */
function light(dice: Dice): Wave {
  // The flare starts bright, near 3100 Hz, and has sunk to about 545 Hz at its end.
  const flare = bandpass(white(0.45, dice), (t) => 500 + 2600 * Math.exp(-9 * t), 0.4),
    scratch = (): Wave => grit(dice, 0.05, (t) => 2600 * (1 - t / 0.05), 2200, 8500)
  // The flare sets in at 0.17, on the tail of the second scratch, and sparse sparks go on until
  // 0.7, after it has died down.
  return placed(
    layers(
      [0.6, 0, scratch()],
      [0.75, 0.13 * dice.about(0.1), scratch()],
      [0.9, 0.17, times(flare, swell(0.09, 0.4, 0.28))],
      [0.3, 0.3, grit(dice, 0.4, () => 40, 1800, 7500)],
    ),
    CAVE,
    0.15,
  )
}

/** Wood or staff on trodden ground. */
const blow = (dice: Dice): Wave =>
  placed(
    layers(
      [0.5, 0, thud(230, dice)],
      [0.6, 0, knock(dice, ROCK, 430, 0.0016)],
      [0.3, 0.004, grit(dice, 0.12, (t) => 900 * (1 - t / 0.12), 500, 2400)],
    ),
    CAVE,
    0.2,
  )

/**
 * These functions take no variant number, so the takes differ by the dice alone.
 */
const mine: Recording[] = [
  { name: 'sfx_roof_fall', family: 'effect', variants: 2, sound: fall },
  { name: 'sfx_bat_flap', family: 'effect', variants: 3, sound: flap },
  { name: 'sfx_snake_hiss', family: 'effect', variants: 2, sound: hiss },
  { name: 'sfx_fire_striker', family: 'effect', variants: 2, sound: light },
  { name: 'sfx_dull_blow', family: 'effect', variants: 3, sound: blow },
]
export default mine
