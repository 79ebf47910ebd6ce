/** What rolls: the game turns the speed of these loops up and down with the speed of the cat. */
import { grit } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { lowpass, around } from '../kit/filter'
import { drift, strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { contact, LOG, PLANK, piece, resonate, type Mode } from '../kit/strike'
import { full, lay, RATE, silence, sum, swell, times, type Wave } from '../kit/wave'

/** A wooden handcart on an earthen road: four turns of its wheel, of which one squeaks more than the others. */
function cart(dice: Dice): Wave {
  const turn = 0.8,
    seconds = 4 * turn,
    bumps = drift(dice, seconds, 0.11, 0.25, 1),
    roll = around(white(seconds, dice), (w) => lowpass(w, 1300)),
    box = piece({ ...PLANK, slope: 0.3 }, 260, dice)
  const out = sum(
    times(
      full(
        around(
          roll.map((x, i) => x * bumps(i / RATE) ** 2),
          (w) => resonate(w, box),
        ),
      ),
      0.5,
    ),
    times(
      full(
        strew(
          seconds,
          dice,
          (t) => 160 * bumps(t),
          () => grit(dice, 0.01, () => 300, 700, 3500),
          true,
        ),
      ),
      0.2,
    ),
  )
  const axle: Mode[] = [
    [640, 0.7, 0.03],
    [1010, 1, 0.03],
    [1630, 0.5, 0.02],
  ]
  ;[0.3, 0.12, 0.22, 0.1].forEach((gain, n) => {
    const squeak = silence(0.2),
      loud = swell(0.06, 0.19, 0.1)
    for (let t = 0; t < 0.19; t += dice.about(0.08) / (150 + 260 * t)) squeak[Math.round(t * RATE)] = loud(t)
    lay(out, full(resonate(squeak, axle, 0.25)), n * turn + 0.22, gain, true)
    lay(
      out,
      full(resonate(contact(0.002), piece(LOG, 300, dice), 0.2)),
      n * turn + 0.62,
      0.3 * dice.about(0.3),
      true,
    )
  })
  return out
}

const vehicles: Recording[] = [{ name: 'cart', family: 'scene', loop: true, sound: cart }]
export default vehicles
