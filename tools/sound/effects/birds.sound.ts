/** Those of the yard and the dock. */
import { distant } from '../kit/creatures'
import type { Dice } from '../kit/dice'
import type { Recording } from '../kit/recording'
import { placed, VALLEY } from '../kit/room'
import { type Call, type Throat, voice } from '../kit/voice'
import { lay, silence, swell, through, type Wave } from '../kit/wave'

/**
 * Four resonances to a vowel, matched by position with the four widths and gains. The calls below
 * may say only the vowels listed in their throat.
 */
const ROOSTER: Throat = {
  vowels: { o: [1000, 1800, 2750, 3700], a: [1100, 1850, 2700, 3900], u: [750, 1500, 2600, 3600] },
  widths: [240, 260, 260, 300],
  gains: [0.8, 1, 0.5, 0.2],
  slope: 0.25,
  rough: 0.012,
  breath: 0.05,
}
const DUCK: Throat = {
  vowels: { a: [1050, 1900, 2900, 4300], e: [780, 1750, 2800, 4200] },
  widths: [170, 260, 380, 600],
  gains: [1, 0.85, 0.4, 0.2],
  slope: 0,
  rough: 0.05,
  breath: 0.09,
}

/** A hoarse start, then one breath: two high notes, each with a crack behind it, a long one that hardly sinks, and a
 *  break down into the chest. */
function crow(dice: Dice, variant: number): Wave {
  // Variant 1 is the higher, shorter crow; the other one lowers every pitch by 7% and holds the
  // long note 0.2 s longer.
  const high = variant === 1 ? 1 : 0.93,
    held = variant === 1 ? 0.85 : 1.05,
    end = 0.5 + held,
    out = silence(0.3 + end + 0.2)
  const hoarse: Call = {
    seconds: 0.17,
    pitch: through([0, 560 * high], [0.07, 690 * high], [0.17, 600 * high]),
    force: (t) => 0.7 * swell(0.02, 0.17, 0.07)(t),
    rasp: 0.9,
    says: [
      [0, 'o'],
      [0.08, 'a'],
      [0.17, 'o'],
    ],
  }
  // The three curves work together: near 0.14 and 0.42 the rasp jumps up while the force dips,
  // which makes the two cracks. Points written with end move with the held note, the earlier ones
  // stay put. So end must stay above 0.6, or the points of force and says would fall out of order.
  // At the break the pitch drops from 845 to 610 within 0.018 s as the rasp leaps to 0.9.
  const song: Call = {
    seconds: end + 0.16,
    pitch: through(
      [0, 700 * high],
      [0.03, 890 * high],
      [0.1, 905 * high],
      [0.14, 820 * high],
      [0.19, 850 * high],
      [0.28, 940 * high],
      [0.4, 905 * high],
      [0.5, 885 * high],
      [end - 0.01, 845 * high],
      [end + 0.008, 610 * high],
      [end + 0.14, 540 * high],
    ),
    force: through(
      [0, 0],
      [0.02, 0.9],
      [0.1, 1],
      [0.15, 0.55],
      [0.2, 0.8],
      [0.3, 1],
      [0.42, 0.75],
      [0.55, 0.8],
      [end - 0.05, 0.7],
      [end + 0.03, 0.6],
      [end + 0.15, 0],
    ),
    rasp: through(
      [0, 0.3],
      [0.03, 0.05],
      [0.1, 0.05],
      [0.13, 0.8],
      [0.18, 0.7],
      [0.22, 0.05],
      [0.38, 0.05],
      [0.42, 0.85],
      [0.49, 0.7],
      [0.54, 0.08],
      [end - 0.02, 0.12],
      [end, 0.9],
      [end + 0.16, 1],
    ),
    says: [
      [0, 'a'],
      [0.4, 'a'],
      [0.6, 'o'],
      [end, 'o'],
      [end + 0.1, 'u'],
    ],
  }
  lay(out, voice(ROOSTER, hoarse, dice), 0)
  lay(out, voice(ROOSTER, song, dice), 0.3)
  return placed(distant(out, 0.15), VALLEY, 0.16)
}

/** Three quacks, each less convinced. */
function quack(dice: Dice): Wave {
  // The last quack starts at 0.52 and lasts 0.21 s, so it ends at 0.73, well within this second.
  const out = silence(1)
  for (const [start, force] of [
    [0, 1],
    [0.27, 0.8],
    [0.52, 0.55],
  ] as const) {
    const loud = swell(0.02, 0.2, 0.09)
    // Chance moves only the opening pitch, anew for each quack; the top at 275 and the fall to 205
    // are fixed.
    const call: Call = {
      seconds: 0.21,
      pitch: through([0, 250 * dice.about(0.05)], [0.06, 275], [0.2, 205]),
      force: (t) => force * loud(t),
      says: [
        [0, 'e'],
        [0.06, 'a'],
        [0.2, 'e'],
      ],
    }
    lay(out, voice(DUCK, call, dice), start)
  }
  return placed(out, VALLEY, 0.12)
}

/**
 * Crow tells its two variants apart by number, so a third would sound like the second but for the
 * dice.
 */
const birds: Recording[] = [
  { name: 'sfx_rooster', family: 'effect', variants: 2, sound: crow },
  // played very softly
  { name: 'duck', family: 'effect', lift: 7, sound: quack },
]
export default birds
