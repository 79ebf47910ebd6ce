/** What is opened, taken, carried and set down. */
import { grit, rustle } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { lowpass } from '../kit/filter'
import type { Recording } from '../kit/recording'
import { PARLOUR, placed } from '../kit/room'
import { BAMBOO, creak, knock, type Mode, PLANK, ROCK, resonate, contact, thud } from '../kit/strike'
import { layers, swell, through, type Wave } from '../kit/wave'

const HINGE: readonly Mode[] = [
  [380, 0.6, 0.03],
  [610, 0.9, 0.03],
  [980, 0.8, 0.022],
  [1540, 0.5, 0.016],
]

/** The lid is lifted with a short complaint, and leans back. */
function crate(dice: Dice): Wave {
  const speed = through([0, 50], [0.18, 130 * dice.about(0.2)], [0.32, 80]),
    force = swell(0.06, 0.32, 0.14)
  return placed(
    layers(
      [0.4, 0, knock(dice, PLANK, 360, 0.001)],
      [0.3, 0.05, lowpass(creak(dice, 0.34, speed, force, HINGE), 2400)],
      [0.75, 0.42, knock(dice, { ...PLANK, slope: 0.4 }, 215, 0.0014)],
      [0.25, 0.47, knock(dice, PLANK, 470, 0.001)],
    ),
    PARLOUR,
    0.22,
  )
}

/** Cloth is drawn open, and its bamboo toggle swings against it. */
function bag(dice: Dice): Wave {
  const open = swell(0.07, 0.34, 0.18)
  return placed(
    layers(
      [0.7, 0, rustle(dice, 0.36, (t) => 1300 * open(t) * (0.6 + 0.4 * Math.sin(56 * t)), 420, 1700)],
      [0.25, 0.03, rustle(dice, 0.26, (t) => 500 * open(t), 1500, 3600)],
      [0.18, 0.3, knock(dice, BAMBOO, 780, 0.0014, 0.12)],
    ),
    PARLOUR,
    0.12,
  )
}

/** A quick paw, and a wooden note that says: got it. */
const pickup = (dice: Dice): Wave =>
  placed(
    layers(
      [0.3, 0, rustle(dice, 0.09, (t) => 900 * (1 - t / 0.09), 800, 3200)],
      [
        0.7,
        0.035,
        resonate(
          contact(0.0012),
          [
            [880, 1, 0.26],
            [3460, 0.18, 0.06],
          ],
          0.3,
        ),
      ],
    ),
    PARLOUR,
    0.1,
  )

/** Something heavy is let down, one end first. */
const place = (dice: Dice): Wave =>
  placed(
    layers(
      [0.3, 0, thud(170, dice)],
      [0.7, 0, knock(dice, { ...PLANK, slope: 0.15 }, 300, 0.0011)],
      [0.5, 0.09, knock(dice, { ...PLANK, slope: 0.3 }, 410, 0.001)],
      [0.3, 0.01, grit(dice, 0.18, (t) => 700 * (1 - t / 0.18), 450, 2400)],
    ),
  )

/** Fired clay on the ground: hollow, and soon still. */
function pot(dice: Dice): Wave {
  const clay = { ...ROCK, decay: 0.2 }
  return placed(
    layers(
      [0.35, 0, thud(180, dice)],
      [0.75, 0, knock(dice, clay, 470, 0.0014)],
      [0.3, 0.07, knock(dice, clay, 500, 0.0016)],
      [0.2, 0.005, grit(dice, 0.12, (t) => 600 * (1 - t / 0.12), 700, 2800)],
    ),
  )
}

const stores: Recording[] = [
  { name: 'sfx_crate_open', family: 'effect', variants: 2, sound: crate },
  { name: 'bag', family: 'effect', sound: bag },
  { name: 'pickup', family: 'effect', sound: pickup },
  { name: 'place', family: 'effect', sound: place },
  { name: 'sfx_pot_place', family: 'effect', variants: 1, sound: pot },
]
export default stores
