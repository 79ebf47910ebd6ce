/** At the stream, and at the well. */
import type { Dice } from '../kit/dice'
import { bandpass, highpass } from '../kit/filter'
import { strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { HALL, placed } from '../kit/room'
import { BAMBOO, contact, creak, knock, type Mode, PLANK, resonate } from '../kit/strike'
import { anyBubble, bubble } from '../kit/water'
import { hit, layers, swell, through, times, type Wave } from '../kit/wave'

const drops = (dice: Dice, seconds: number, often: number, small: number, large: number): Wave =>
  strew(
    seconds,
    dice,
    (t) => often * (1 - t / seconds) ** 2,
    () => anyBubble(dice, small, large),
  )

/** The rod cuts the air, the line runs out, the float lands. */
function cast(dice: Dice): Wave {
  const cut = times(
      bandpass(white(0.26, dice), through([0, 900], [0.13, 3000], [0.26, 1300]), 1.4),
      swell(0.11, 0.26, 0.12),
    ),
    line = times(highpass(white(0.34, dice), 3800), swell(0.05, 0.34, 0.25))
  return placed(
    layers(
      [0.75, 0, cut],
      [0.08, 0.18, line],
      [0.3, 0.56, bubble(2.8, 0.15)],
      [0.14, 0.6, drops(dice, 0.25, 90, 0.5, 1.6)],
    ),
  )
}

/** A struck bead of glass. */
const bead = (hz: number): Wave =>
  resonate(
    contact(0.0011),
    [
      [hz, 1, 0.42],
      [hz * 3.93, 0.22, 0.09],
    ],
    0.5,
  )

/** The float goes under, and two notes call: all of it at the very beginning, since the cat has only a second. */
const bite = (dice: Dice): Wave =>
  placed(
    layers(
      [0.8, 0, bubble(2.55, 0.2)],
      [0.35, 0.01, drops(dice, 0.25, 160, 0.5, 2)],
      [0.7, 0, bead(880)],
      [0.75, 0.085, bead(1174.7)],
    ),
  )

/** One tooth of a bamboo wheel; the game lets it click faster as the fish comes nearer. */
const reel = (dice: Dice): Wave =>
  placed(
    layers(
      [0.8, 0, knock(dice, BAMBOO, 1480, 0.0005, 0.05)],
      [0.3, 0.018, knock(dice, BAMBOO, 1120, 0.0007, 0.04)],
    ),
  )

/** Out of the water, shaken, and two notes for the joy. */
function caught(dice: Dice): Wave {
  const spray = times(bandpass(white(0.35, dice), 1500, 0.6), swell(0.01, 0.35, 0.3))
  return placed(
    layers(
      [0.35, 0, spray],
      [0.4, 0.01, drops(dice, 0.6, 600, 0.6, 4)],
      [0.3, 0.03, bubble(6, 0.1)],
      [0.55, 0.2, bead(587.3)],
      [0.55, 0.3, bead(880)],
      [0.4, 0.4, bead(1174.7)],
    ),
  )
}

/** The windlass groans, the bucket goes under far below and comes up dripping. */
function well(dice: Dice): Wave {
  const beam: Mode[] = [
      [330, 0.7, 0.03],
      [560, 1, 0.03],
      [930, 0.7, 0.02],
    ],
    turn = creak(dice, 0.4, through([0, 45], [0.2, 95], [0.4, 60]), swell(0.08, 0.4, 0.2), beam, 0.2),
    deep = placed(
      layers(
        [0.7, 0, bubble(8, 0.08)],
        [0.6, 0.05, bubble(5.5, 0.12)],
        [0.7, 0.02, drops(dice, 0.7, 500, 0.8, 5)],
      ),
      { ...HALL, seconds: 1.2 },
      0.35,
    )
  return placed(
    layers(
      [0.3, 0, turn],
      [0.75, 0.36, deep],
      [0.35, 0.95, knock(dice, PLANK, 290, 0.0014)],
      [0.2, 1, drops(dice, 0.5, 60, 0.7, 2.4)],
    ),
  )
}

/** One drop, in the dark: the slap on the water, the bubble under it, and the cave, which answers longest. */
const drip = (dice: Dice): Wave =>
  placed(
    layers(
      [0.3, 0, times(bandpass(white(0.01, dice), 4200, 0.6), hit(0.0003, 0.006))],
      [0.8, 0.011, bubble(dice.between(1.4, 2.6), 0.22)],
      [0.2, dice.between(0.09, 0.16), bubble(1.1, 0.2)],
    ),
    { ...HALL, seconds: 2.2, bright: 4200 },
    0.9,
  )

const fishing: Recording[] = [
  { name: 'cast', family: 'effect', sound: cast },
  { name: 'bite', family: 'effect', sound: bite },
  { name: 'reel', family: 'effect', sound: reel },
  { name: 'catch', family: 'effect', sound: caught },
  { name: 'well', family: 'effect', sound: well },
  { name: 'sfx_drip', family: 'effect', variants: 4, sound: drip },
]
export default fishing
