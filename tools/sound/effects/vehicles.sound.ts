/** What rolls: the game turns the speed of these loops up and down with the speed of the cat. */
import { grit } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { around, bandpass, lowpass } from '../kit/filter'
import { drift, strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import {
  boards,
  BRASS,
  clatter,
  contact,
  creak,
  knock,
  LOG,
  type Mode,
  piece,
  PLANK,
  resonate,
} from '../kit/strike'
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

/** Pedals push twice a turn: the chain runs louder over its teeth, the crank knocks, the saddle answers. Between them the
 *  wheels crunch over single grains, never with a steady hiss, and the basket rattles at every stone. */
function trike(dice: Dice): Wave {
  const turn = 1.1,
    seconds = 4 * turn,
    bumps = drift(dice, seconds, 0.12, 0.1, 1),
    pushed = (t: number): number => 0.3 + 0.7 * Math.abs(Math.sin((Math.PI * 2 * t) / turn)) ** 1.5,
    tyres = around(white(seconds, dice), (w) => lowpass(bandpass(w, 420, 0.6), 900)),
    steel = { ...BRASS, decay: 0.05 },
    out = sum(
      times(full(tyres), (t) => 0.1 * bumps(t) ** 2),
      times(
        full(
          strew(
            seconds,
            dice,
            (t) => 70 * bumps(t) ** 2,
            () => grit(dice, 0.012, () => 300, 1100, 6000),
            true,
          ),
        ),
        0.3,
      ),
    ),
    teeth = 22 * 4,
    basket = boards(dice, 480, 4200, 0.03)
  for (let n = 0; n < teeth; n++) {
    const t = (n * seconds) / teeth
    lay(
      out,
      full(knock(dice, steel, dice.scale(2200, 3300), 0.0003, 0.03)),
      t,
      0.34 * pushed(t) * dice.about(0.4),
      true,
    )
  }
  for (let n = 0; n < 8; n++) {
    const t = ((n + 0.5) * turn) / 2
    lay(out, full(knock(dice, { ...BRASS, decay: 0.1 }, 880, 0.0009, 0.12)), t, 0.3 * dice.about(0.3), true)
    lay(out, full(creak(dice, 0.12, () => 210, swell(0.04, 0.12, 0.06), basket, 0.2)), t + 0.05, 0.16, true)
  }
  for (const t of [0.5, 0.58, 1.7, 2.6, 2.66, 3.9])
    lay(out, full(clatter(dice, basket, 0.0007, 0.02)), t, 0.45 * dice.about(0.4), true)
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
  { name: 'cart', family: 'scene', lift: -3, loop: true, sound: cart },
  { name: 'trike', family: 'scene', loop: true, sound: trike },
  { name: 'mech', family: 'scene', loop: true, sound: mech },
]
export default vehicles
