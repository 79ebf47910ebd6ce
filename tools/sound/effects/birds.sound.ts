/** Those of the yard and the dock. */
import { distant } from '../kit/creatures'
import type { Dice } from '../kit/dice'
import type { Recording } from '../kit/recording'
import { placed, VALLEY } from '../kit/room'
import { type Call, type Throat, voice } from '../kit/voice'
import { lay, silence, swell, through, type Wave } from '../kit/wave'

const ROOSTER: Throat = {
  vowels: { o: [820, 1500, 2900, 4400], a: [1250, 2050, 3300, 4800], u: [640, 1250, 2700, 4200] },
  widths: [240, 300, 420, 600],
  gains: [1, 0.8, 0.5, 0.25],
  slope: 0.1,
  rough: 0.02,
  breath: 0.05,
}
const DUCK: Throat = {
  vowels: { a: [1050, 1900, 2900, 4300], e: [780, 1750, 2800, 4200] },
  widths: [170, 260, 380, 600],
  gains: [1, 0.85, 0.4, 0.2],
  slope: 0,
  rough: 0.05,
  breath: 0.09,
}

/** o – o – o – ooo: three steps up, and a long way down. */
function crow(dice: Dice, variant: number): Wave {
  const high = variant === 1 ? 1 : 0.92,
    last = variant === 1 ? 1.05 : 0.85,
    out = silence(1.2 + last)
  const syllables: [start: number, call: Call][] = [
    [0, sung(0.17, [540, 590], 'o', 'a', 0.6)],
    [0.24, sung(0.15, [640, 680], 'o', 'a', 0.75)],
    [0.46, sung(0.34, [700, 860, 840], 'o', 'a', 0.95)],
    [0.86, sung(last, [820, 900, 860, 720, 560], 'a', 'u', 1)],
  ]
  function sung(seconds: number, pitches: number[], from: string, to: string, force: number): Call {
    const loud = swell(0.04, seconds, Math.min(0.35, seconds * 0.5))
    return {
      seconds,
      pitch: through(
        ...pitches.map(
          (hz, n) => [(n / (pitches.length - 1)) * seconds, hz * high * dice.about(0.01)] as const,
        ),
      ),
      force: (t) => force * loud(t),
      says: [
        [0, from],
        [seconds * 0.5, to],
        [seconds, to],
      ],
    }
  }
  for (const [start, call] of syllables) lay(out, voice(ROOSTER, call, dice), start)
  return placed(distant(out, 0.3), VALLEY, 0.3)
}

/** Three quacks, each less convinced. */
function quack(dice: Dice): Wave {
  const out = silence(1)
  for (const [start, force] of [
    [0, 1],
    [0.27, 0.8],
    [0.52, 0.55],
  ] as const) {
    const loud = swell(0.02, 0.2, 0.09)
    const call: Call = {
      seconds: 0.21,
      pitch: through([0, 250 * dice.about(0.05)], [0.06, 275], [0.2, 205]),
      force: (t) => force * loud(t),
      says: [
        [0, 'e'],
        [0.06, 'a'],
        [0.2, 'e'],
      ],
    }
    lay(out, voice(DUCK, call, dice), start)
  }
  return placed(out, VALLEY, 0.12)
}

const birds: Recording[] = [
  { name: 'sfx_rooster', family: 'effect', variants: 2, sound: crow },
  { name: 'duck', family: 'effect', sound: quack },
]
export default birds
