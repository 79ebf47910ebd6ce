/** What is opened, taken, carried and set down. */
import { grit, rustle } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { drift } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { PARLOUR, placed } from '../kit/room'
import { BAMBOO, boards, clatter, contact, creak, knock, resonate, ROCK, thud } from '../kit/strike'
import { layers, swell, through, type Wave } from '../kit/wave'

/** The lid is lifted: wood scrapes on wood, the hinge gives way in jerks, and the lid leans back. */
function crate(dice: Dice): Wave {
  const lid = boards(dice, 170, 5200, 0.05),
    speed = through([0, 45], [0.12, 110 * dice.about(0.2)], [0.3, 70]),
    jerks = drift(dice, 0.34, 0.06, 0, 1),
    force = swell(0.03, 0.32, 0.12),
    scrape = swell(0.05, 0.3, 0.16)
  return placed(
    layers(
      [0.45, 0, clatter(dice, lid, 0.0008)],
      [0.6, 0.03, creak(dice, 0.34, speed, (t) => force(t) * (0.15 + jerks(t) ** 3), lid, 0.3)],
      [0.3, 0.02, rustle(dice, 0.32, (t) => 900 * scrape(t), 900, 7000)],
      [0.75, 0.38, clatter(dice, boards(dice, 130, 3800, 0.06), 0.0011, 0.012)],
      [0.3, 0.43 * dice.about(0.05), clatter(dice, lid, 0.0007)],
    ),
    PARLOUR,
    0.15,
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
      [0.8, 0, clatter(dice, boards(dice, 190, 3600, 0.06), 0.0012, 0.006)],
      [0.5, 0.085, clatter(dice, boards(dice, 240, 4200, 0.05), 0.001, 0.01)],
      [0.25, 0.01, grit(dice, 0.18, (t) => 700 * (1 - t / 0.18), 600, 5000)],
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
