/** Hemp and timber that carry a load. */
import type { Dice } from '../kit/dice'
import { around, lowpass } from '../kit/filter'
import { drift, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { HALL, placed } from '../kit/room'
import { creak, knock, LOG, type Mode, PLANK } from '../kit/strike'
import { bubble } from '../kit/water'
import { full, lay, layers, silence, swell, through, times, type Wave } from '../kit/wave'

const HEMP: readonly Mode[] = [
  [310, 0.6, 0.02],
  [540, 1, 0.02],
  [890, 0.9, 0.016],
  [1450, 0.5, 0.01],
  [2300, 0.25, 0.007],
]
const BEAM: readonly Mode[] = [
  [170, 0.5, 0.06],
  [290, 1, 0.05],
  [470, 0.9, 0.035],
  [820, 0.6, 0.02],
  [1360, 0.3, 0.012],
]

/** The rope tightens round its post: strand by strand, then a longer pull. */
function rope(dice: Dice, seconds = 0.8): Wave {
  const pull = through([0, 34], [seconds * 0.55, 82 * dice.about(0.2)], [seconds, 40]),
    force = swell(0.12, seconds, 0.3)
  return layers(
    [0.7, 0, creak(dice, seconds, pull, force, HEMP, 0.35)],
    [0.25, seconds * 0.35, creak(dice, 0.3, () => 120, swell(0.1, 0.3, 0.15), HEMP, 0.4)],
  )
}

/** A beam bends: low, slow, and not to be trusted. */
function beam(dice: Dice): Wave {
  const bend = through([0, 24], [0.5, 58 * dice.about(0.25)], [0.8, 44], [1.15, 22]),
    force = through([0, 0], [0.3, 0.7], [0.55, 1], [0.9, 0.5], [1.15, 0])
  return placed(
    layers(
      [0.8, 0, creak(dice, 1.15, bend, force, BEAM, 0.25)],
      [0.3, 0.52 * dice.about(0.2), knock(dice, LOG, 340, 0.0007, 0.2)],
    ),
    HALL,
    0.12,
  )
}

/** A windlass at work: the rope runs, and a wooden pawl falls into every notch. */
function hoist(dice: Dice): Wave {
  const notch = 0.32,
    seconds = 10 * notch,
    out = silence(seconds)
  for (let n = 0; n < 10; n++) {
    lay(out, full(knock(dice, PLANK, 380, 0.0011, 0.22)), n * notch, 0.5 * dice.about(0.2), true)
    const turn = creak(dice, 0.26, () => 62 * dice.about(0.1), swell(0.08, 0.26, 0.12), HEMP, 0.3)
    lay(out, full(turn), n * notch + 0.05, 0.34 * dice.about(0.3), true)
  }
  const run = drift(dice, seconds, 0.3, 0.5, 1),
    fibre = around(white(seconds, dice), (w) => lowpass(w, 1500))
  return lay(
    out,
    times(full(fibre), (t) => 0.07 * run(t)),
  )
}

/** A moored boat pulls at its rope, and the water claps under the planks. */
const mooring = (dice: Dice): Wave =>
  placed(
    layers(
      [0.7, 0, rope(dice, 1.1)],
      [0.2, 0.7, bubble(5, 0.1)],
      [0.16, 0.95, bubble(3.6, 0.12)],
      [0.25, 1.02, knock(dice, LOG, 260, 0.002, 0.25)],
    ),
  )

const ropes: Recording[] = [
  { name: 'sfx_rope_creak', family: 'effect', variants: 2, sound: (dice) => placed(rope(dice)) },
  { name: 'sfx_wood_creak', family: 'effect', variants: 2, sound: beam },
  { name: 'sfx_rope_hoist_loop', family: 'effect', loop: true, sound: hoist },
  // played very softly
  { name: 'rope', family: 'effect', lift: 7, sound: mooring },
]
export default ropes
