/** What rolls: the game turns the speed of these loops up and down with the speed of the cat. */
import { grit } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { around, bandpass, lowpass } from '../kit/filter'
import { drift, strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { BAMBOO, BRASS, contact, knock, LOG, PLANK, piece, resonate, type Mode } from '../kit/strike'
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

/** Three tyres on earth, a chain over its teeth, and a basket that never sits tight. */
function trike(dice: Dice): Wave {
  const turn = 0.9,
    seconds = 4 * turn,
    bumps = drift(dice, seconds, 0.14, 0.3, 1),
    tyres = around(white(seconds, dice), (w) => lowpass(bandpass(w, 700, 0.5), 2200)),
    out = sum(
      times(full(tyres), (t) => 0.3 * bumps(t)),
      times(
        full(
          strew(
            seconds,
            dice,
            (t) => 90 * bumps(t),
            () => grit(dice, 0.01, () => 300, 900, 3800),
            true,
          ),
        ),
        0.18,
      ),
    ),
    teeth = 18 * 4
  for (let n = 0; n < teeth; n++)
    lay(
      out,
      full(knock(dice, { ...BRASS, decay: 0.04 }, 2100, 0.0004, 0.04)),
      (n * seconds) / teeth,
      0.1 * dice.about(0.4),
      true,
    )
  for (const t of [0.5, 1.7, 2.2, 3.1])
    lay(out, full(knock(dice, BAMBOO, 620, 0.001, 0.15)), t, 0.22 * dice.about(0.4), true)
  return out
}

/** A small engine that counts to four, over its own whirr. */
function mech(dice: Dice): Wave {
  const beat = 0.09,
    seconds = 32 * beat,
    box: Mode[] = [
      [150, 0.5, 0.06],
      [320, 1, 0.05],
      [560, 0.8, 0.035],
      [980, 0.5, 0.02],
      [1700, 0.25, 0.012],
    ],
    whirr = around(white(seconds, dice), (w) => bandpass(w, 860, 5)),
    out = times(full(whirr), (t) => 0.12 * (0.7 + 0.3 * Math.sin((2 * Math.PI * t) / beat)))
  for (let n = 0; n < 32; n++) {
    const force = [1, 0.62, 0.8, 0.55][n % 4]! * dice.about(0.08)
    lay(out, full(resonate(contact(0.0013), box, 0.14)), n * beat, 0.55 * force, true)
    lay(
      out,
      full(knock(dice, { ...BRASS, decay: 0.06 }, 1250, 0.0006, 0.06)),
      (n + 0.5) * beat,
      0.12 * dice.about(0.3),
      true,
    )
  }
  return out
}

const vehicles: Recording[] = [
  { name: 'cart', family: 'scene', loop: true, sound: cart },
  { name: 'trike', family: 'scene', loop: true, sound: trike },
  { name: 'mech', family: 'scene', loop: true, sound: mech },
]
export default vehicles
