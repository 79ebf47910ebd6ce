/** Thunder behind the hills, and fire in the hand. */
import { grit } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { around, bandpass, lowpass } from '../kit/filter'
import { drift, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { placed, VALLEY } from '../kit/room'
import { full, hit, layers, sum, through, times, type Wave } from '../kit/wave'

/** A tear high up, then the sound rolls along the valley and comes back from its sides. */
function thunder(dice: Dice, variant: number): Wave {
  const seconds = variant === 1 ? 5.5 : 6.5,
    rolls = drift(dice, seconds, 0.34, 0.1, 1),
    whole = through([0, 0], [0.12, 1], [seconds * 0.35, 0.7], [seconds * 0.7, 0.25], [seconds, 0]),
    // what comes from further away has lost its heights
    roll = lowpass(
      lowpass(white(seconds, dice), (t) => 170 + 620 * Math.exp(-t * 0.9)),
      900,
    ),
    body = bandpass(white(seconds, dice), (t) => 420 - 40 * t, 0.7)
  return placed(
    layers(
      [0.9, 0, times(roll, (t) => whole(t) * rolls(t) ** 1.5)],
      [0.4, 0.05, times(body, (t) => whole(t) * rolls(t + 0.2) ** 2)],
      [variant === 1 ? 0.3 : 0.12, 0, times(bandpass(white(0.9, dice), 700, 0.5), hit(0.03, 0.9))],
    ),
    { ...VALLEY, seconds: 2.2 },
    0.35,
  )
}

/** A pine torch: the flame flutters, the resin cracks. */
function torch(dice: Dice): Wave {
  const seconds = 9,
    flutter = drift(dice, seconds, 0.09, 0.25, 1),
    draught = drift(dice, seconds, 1.1, 0.6, 1),
    flame = around(white(seconds, dice), (w) => lowpass(bandpass(w, 420, 0.4), 1500)),
    busy = drift(dice, seconds, 0.5, 0, 1)
  return sum(
    times(full(flame), (t) => 0.32 * flutter(t) * draught(t)),
    times(full(grit(dice, seconds, (t) => 26 * busy(t) ** 3, 700, 4200)), 0.95),
  )
}

const sky: Recording[] = [
  { name: 'sfx_thunder', family: 'effect', variants: 2, sound: thunder },
  { name: 'sfx_torch_loop', family: 'ambience', loop: true, sound: torch },
]
export default sky
