/*
 * Builds a cat's sounds from a synthesized voice, for the meow and the hum inside the sigh, and
 * from shaped noise, grains and thuds for the rest. The single sounds are laid out on a short
 * timeline or sung in one call, and the room is added last. The purr is the one loop: it gets no
 * room, and its length is a whole number of breaths so that its end meets its beginning. Chance
 * comes from the dice passed in, and the list at the end ties each function to the name it is
 * recorded under.
 */
import { grit, rustle } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { bandpass, lowpass, around } from '../kit/filter'
import { white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { PARLOUR, placed } from '../kit/room'
import { type Mode, resonate, thud } from '../kit/strike'
import { CAT, voice } from '../kit/voice'
import { bubble } from '../kit/water'
import { full, layers, lay, silence, sum, swell, through, times, type Wave } from '../kit/wave'

/** m–i–a–u: the pitch is soon up and stays there, the mouth does the rest; then both fall quickly. */
function meow(dice: Dice, variant: number): Wave {
  // a question, a greeting, a small complaint
  const [seconds, hz, end] = [
    [0.7, 610, 560],
    [0.55, 660, 600],
    [0.95, 580, 440],
  ][variant - 1] as [number, number, number]
  // Turns a share of the call into seconds, so one contour fits all three lengths: at(0.5) is 0.35
  // s in the first variant and 0.475 s in the third.
  const at = (part: number) => part * seconds
  return placed(
    voice(
      CAT,
      {
        seconds: seconds + 0.05,
        pitch: through(
          [0, hz * 0.7],
          [at(0.14), hz * 0.8],
          [at(0.4), hz * 1.06],
          [at(0.62), hz * 1.04],
          [seconds, end * 0.75],
        ),
        says: [
          [0, 'm'],
          [at(0.08), 'm'],
          [at(0.24), 'i'],
          [at(0.52), 'a'],
          [at(0.72), 'a'],
          [seconds, 'u'],
        ],
        force: through([0, 0], [0.05, 0.3], [at(0.25), 0.65], [at(0.5), 1], [at(0.75), 0.7], [seconds, 0]),
        rasp: through([0, 0.3], [at(0.15), 0.12], [at(0.45), 0.3], [at(0.7), 0.14], [seconds, 0.6]),
        growl: 0.1,
      },
      dice,
    ),
    PARLOUR,
    0.12,
  )
}

/** Some 25 soft pushes a second, out and in; the chest hums with them. */
function purr(dice: Dice): Wave {
  // Three breaths of 2.1 s make 6.3 s. The seam falls where the breath turns and the force is at
  // its lowest, 0.06.
  const breaths = 3,
    length = 2.1,
    seconds = breaths * length,
    pushes = silence(seconds),
    chest: Mode[] = [
      [135, 0.3, 0.05],
      [215, 0.8, 0.045],
      [340, 1, 0.035],
      [530, 0.8, 0.025],
      [870, 0.5, 0.018],
      [1400, 0.25, 0.012],
    ]
  // out: longer and fuller; in: a little faster and thinner; between them the breath turns
  const force = (t: number) => {
    // Place within the breath, from 0 to 1. Out lasts until 0.54, about 1.13 s, and peaks at 1.06;
    // in peaks at 0.68. Both halves start and end at 0.06, so the force doesn't jump where they
    // meet.
    const x = (t % length) / length
    return x < 0.54
      ? 0.06 + Math.sin((Math.PI * x) / 0.54) ** 0.6
      : 0.06 + 0.62 * Math.sin((Math.PI * (x - 0.54)) / 0.46) ** 0.6
  }
  // A push lasts 0.009 s and none starts in the last 0.02 s, so the train ends before the loop
  // does.
  for (let t = 0; t < seconds - 0.02; ) {
    const out = (t % length) / length < 0.54,
      push = times(
        white(0.009, dice),
        (u) => Math.sin((Math.PI * u) / 0.009) ** 2 * force(t) * dice.about(0.12),
      )
    lay(pushes, lowpass(push, out ? 900 : 1300), t, 1, true)
    // The gap is drawn anew for each push, near 0.041 s going out and 0.036 s going in; an even
    // beat would sound like a motor.
    t += dice.about(0.03) / (out ? 24.5 : 27.5)
  }
  const hum = around(pushes, (w) => resonate(w, chest)),
    breath = around(white(seconds, dice), (w) => bandpass(w, 1500, 0.8)),
    pulse = around(pushes.map(Math.abs), (w) => lowpass(w, 60))
  return sum(
    full(hum),
    full(breath.map((x, i) => x * pulse[i]!)).map((x) => x * 0.12),
  )
}

/** A long breath out, curled up in the straw. */
function sigh(dice: Dice): Wave {
  const air = times(
      lowpass(bandpass(white(1, dice), through([0, 1500], [0.3, 1900], [0.9, 900]), 0.9), 3000),
      swell(0.22, 0.95, 0.6),
    ),
    hum = voice(
      CAT,
      {
        seconds: 0.5,
        pitch: through([0, 520], [0.16, 560], [0.5, 390]),
        says: [
          [0, 'm'],
          [0.2, 'u'],
          [0.5, 'm'],
        ],
        force: through([0, 0], [0.12, 1], [0.5, 0]),
      },
      dice,
    ),
    settle = swell(0.08, 0.34, 0.2)
  // The straw stirs for 0.4 s; the hum sets in at 0.38, just before that ends, and the air at
  // 0.42, outlasting both.
  return placed(
    layers(
      [0.3, 0, rustle(dice, 0.4, (t) => 700 * settle(t), 600, 2600)],
      [0.3, 0.38, hum],
      [0.4, 0.42, air],
    ),
    PARLOUR,
    0.12,
  )
}

/** Small bites of something crisp, and a tongue that follows. */
function eat(dice: Dice): Wave {
  // Chance scales the times, so the first bite stays at exactly 0 and later ones shift more. The
  // gains fall from 0.75 to 0.36. Each tongue sound comes 0.075 s after its bite, when the 0.07 s
  // of crumbs are over.
  const bites = [0, 0.17, 0.33, 0.52].flatMap((time, n) => {
    const t = time * dice.about(0.08),
      gain = 0.75 - 0.13 * n
    return [
      [gain, t, grit(dice, 0.07, (x) => 1900 * (1 - x / 0.07), 700, 3400)],
      [gain * 0.5, t, thud(260, dice)],
      [gain * 0.3, t + 0.075, bubble(dice.between(1.6, 2.4), 0.2)],
    ] as const
  })
  return placed(layers(...bites), PARLOUR, 0.1)
}

/** Off the ground, through the grass, and down on soft paws. */
function pounce(dice: Dice): Wave {
  const rush = times(
      bandpass(white(0.3, dice), through([0, 500], [0.14, 1700], [0.28, 700]), 1.1),
      swell(0.12, 0.28, 0.12),
    ),
    land = swell(0.01, 0.16, 0.12)
  // The paws land at 0.25, while the rush, which runs until 0.29, is still fading, so no gap opens
  // between leap and landing.
  return placed(
    layers(
      [0.25, 0, thud(210, dice)],
      [0.55, 0.01, rush],
      [0.5, 0.25, thud(150, dice)],
      [0.5, 0.25, rustle(dice, 0.2, (t) => 1300 * land(t), 1200, 5000)],
    ),
  )
}

/**
 * The meow has a table of three rows, so its variants can't go beyond 3 without a new row.
 */
const cat: Recording[] = [
  { name: 'sleep', family: 'effect', sound: sigh },
  { name: 'eat', family: 'effect', sound: eat },
  { name: 'pounce', family: 'effect', sound: pounce },
  { name: 'sfx_meow', family: 'effect', variants: 3, sound: meow },
  { name: 'sfx_purr_loop', family: 'effect', loop: true, sound: purr },
]
export default cat
