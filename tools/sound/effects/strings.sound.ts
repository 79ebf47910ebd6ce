/** What sounds good news: a zither, one string at a time or in a run, and small bells in the wind. */
import { noteKeys } from '../../../src/data/sound/recordings'
import type { Dice } from '../kit/dice'
import type { Recording } from '../kit/recording'
import { HALL, placed, type Room } from '../kit/room'
import { contact, type Mode, resonate } from '../kit/strike'
import { GUZHENG, pluck } from '../kit/string'
import { lay, silence, type Wave } from '../kit/wave'

const PAVILION: Room = { ...HALL, seconds: 1.4 }
const string = (dice: Dice, hz: number, force: number, seconds: number): Wave =>
  pluck(GUZHENG, hz, dice, { seconds, force })

/** Up the scale and into a chord: done. */
function success(dice: Dice): Wave {
  const out = silence(2.6)
  for (const [n, step] of [0, 2, 4, 7, 9].entries())
    lay(out, string(dice, 523.25 * 2 ** (step / 12), 0.55 + 0.06 * n, 1.5), n * 0.09 * dice.about(0.05))
  lay(out, string(dice, 261.63, 0.7, 2), 0.36, 0.7)
  lay(out, string(dice, 1046.5, 0.6, 1.8), 0.47, 0.8)
  return placed(out, PAVILION, 0.25)
}

/** Bronze no larger than a thumb: each bell rings in a pair of pitches, so that it trembles while it fades. */
function chime(dice: Dice): Wave {
  const bell = (hz: number): Wave =>
      resonate(
        contact(0.0005),
        [
          [1, 1, 1.5],
          [2.71, 0.45, 0.7],
          [5.15, 0.16, 0.25],
        ].flatMap(([ratio, gain, decay]): Mode[] => [
          [hz * ratio!, gain!, decay!],
          [hz * ratio! + dice.between(1.2, 3), gain! * 0.6, decay! * 0.9],
        ]),
        1.6,
      ),
    out = silence(2)
  for (const [t, hz, gain] of [
    [0, 784, 0.8],
    [0.16, 987.8, 0.7],
    [0.32, 1174.7, 0.85],
    [0.55, 1568, 0.2],
  ] as const)
    lay(out, bell(hz), t * dice.about(0.04), gain)
  return placed(out, PAVILION, 0.25)
}

/** Ore under the pick: not the dull crack of rock but a short, glassy ring. */
function ore(dice: Dice): Wave {
  const hz = dice.between(2100, 2600)
  return placed(
    resonate(
      contact(0.0002),
      [
        [hz, 1, 0.3],
        [hz * 1.51, 0.7, 0.22],
        [hz * 2.13, 0.4, 0.14],
        [hz * 0.5, 0.3, 0.06],
      ],
      0.5,
    ),
    { ...HALL, seconds: 1.2 },
    0.3,
  )
}

const strings: Recording[] = [
  { name: 'success', family: 'effect', sound: success },
  { name: 'chime', family: 'effect', sound: chime },
  { name: 'sfx_ore', family: 'effect', variants: 3, sound: ore },
  ...Object.entries(noteKeys).map(
    ([name, hz]): Recording => ({
      name,
      family: 'effect',
      sound: (dice) => placed(string(dice, hz, 0.6, 2.6), PAVILION, 0.2),
    }),
  ),
]
export default strings
