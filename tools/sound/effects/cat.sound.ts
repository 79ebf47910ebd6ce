import type { Dice } from '../kit/dice'
import { bandpass, lowpass, around } from '../kit/filter'
import { white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { PARLOUR, placed } from '../kit/room'
import { type Mode, resonate } from '../kit/strike'
import { CAT, voice } from '../kit/voice'
import { full, lay, silence, sum, through, times, type Wave } from '../kit/wave'

/** m–i–a–u: the mouth opens as the voice climbs, and closes over its fall. */
function meow(dice: Dice, variant: number): Wave {
  // a question, a greeting, a small complaint
  const [seconds, low, high, end] = [
    [0.62, 560, 830, 640],
    [0.5, 610, 900, 700],
    [0.82, 520, 760, 440],
  ][variant - 1] as [number, number, number, number]
  const at = (part: number) => part * seconds
  return placed(
    voice(
      CAT,
      {
        seconds: seconds + 0.05,
        pitch: through(
          [0, low * 0.9],
          [at(0.14), low],
          [at(0.44), high],
          [at(0.6), high * 0.97],
          [seconds, end * 0.92],
        ),
        says: [
          [0, 'm'],
          [at(0.1), 'm'],
          [at(0.22), 'i'],
          [at(0.48), 'a'],
          [at(0.64), 'a'],
          [seconds, 'u'],
        ],
        force: through(
          [0, 0],
          [0.05, 0.22],
          [at(0.13), 0.28],
          [at(0.42), 1],
          [at(0.62), 0.75],
          [at(0.85), 0.25],
          [seconds, 0],
        ),
      },
      dice,
    ),
    PARLOUR,
    0.12,
  )
}

/** Some 25 soft pushes a second, out and in; the chest hums with them. */
function purr(dice: Dice): Wave {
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
    const x = (t % length) / length
    return x < 0.54
      ? 0.06 + Math.sin((Math.PI * x) / 0.54) ** 0.6
      : 0.06 + 0.62 * Math.sin((Math.PI * (x - 0.54)) / 0.46) ** 0.6
  }
  for (let t = 0; t < seconds - 0.02; ) {
    const out = (t % length) / length < 0.54,
      push = times(
        white(0.009, dice),
        (u) => Math.sin((Math.PI * u) / 0.009) ** 2 * force(t) * dice.about(0.12),
      )
    lay(pushes, lowpass(push, out ? 900 : 1300), t, 1, true)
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

const cat: Recording[] = [
  { name: 'sfx_meow', family: 'effect', variants: 3, sound: meow },
  { name: 'sfx_purr_loop', family: 'effect', loop: true, sound: purr },
]
export default cat
