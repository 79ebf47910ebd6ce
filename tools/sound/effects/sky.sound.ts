/** Thunder behind the hills, and fire in the hand. */
import type { Dice } from '../kit/dice'
import { around, bandpass, highpass, lowpass } from '../kit/filter'
import { drift, strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { placed, VALLEY } from '../kit/room'
import { boards, clatter } from '../kit/strike'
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
    body = bandpass(white(seconds, dice), (t) => 420 - 40 * t, 0.7),
    tear = bandpass(white(1.4, dice), (t) => 500 + 1300 * Math.exp(-5 * t), 0.4),
    rip = drift(dice, 1.4, 0.022, 0.15, 1)
  return placed(
    layers(
      [0.9, 0, times(roll, (t) => whole(t) * rolls(t) ** 1.5)],
      [0.4, 0.05, times(body, (t) => whole(t) * rolls(t + 0.2) ** 2)],
      // the stroke itself: torn, not struck, and soon over
      [variant === 1 ? 0.8 : 0.45, 0, times(tear, (t) => rip(t) * hit(0.012, 1.3)(t))],
    ),
    { ...VALLEY, seconds: 2.2 },
    0.35,
  )
}

/** Resin bursts: a tick of all pitches at once, and rarely a pop with some wood around it. */
function crack(dice: Dice): Wave {
  const size = dice.roll() ** 5,
    tick = times(
      lowpass(highpass(white(0.012, dice), dice.scale(700, 3000)), 8500),
      hit(0.0002, 0.004 + 0.014 * size),
    )
  if (size < 0.3) return times(tick, 0.12 + size)
  return sum(tick, times(full(clatter(dice, boards(dice, 420, 5000, 0.03), 0.0004, 0.004, 0.05)), size))
}
/** A pine torch: the flame flutters softly in its own draught, and the resin cracks over it, in fits. */
function torch(dice: Dice): Wave {
  const seconds = 14,
    flutter = drift(dice, seconds, 0.07, 0.2, 1),
    draught = drift(dice, seconds, 1.1, 0.5, 1),
    flame = around(white(seconds, dice), (w) => lowpass(lowpass(bandpass(w, 160, 0.5), 260), 300)),
    hiss = around(white(seconds, dice), (w) => highpass(w, 2600)),
    busy = drift(dice, seconds, 0.35, 0, 1)
  return sum(
    times(full(flame), (t) => 0.3 * flutter(t) * draught(t)),
    times(full(hiss), (t) => 0.012 * draught(t)),
    times(
      full(
        strew(
          seconds,
          dice,
          (t) => 5 + 130 * busy(t) ** 3,
          () => crack(dice),
          true,
        ),
      ),
      1,
    ),
  )
}

const sky: Recording[] = [
  { name: 'sfx_thunder', family: 'effect', variants: 2, sound: thunder },
  { name: 'sfx_torch_loop', family: 'ambience', loop: true, sound: torch },
]
export default sky
