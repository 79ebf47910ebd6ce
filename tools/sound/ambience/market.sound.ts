/** A market from a few streets away: nobody can be understood, and everybody has something to say. Whoever would be
 *  recognised in the loop, the hawker and the night watch, is called by the game. */
import { distant } from '../kit/creatures'
import type { Dice } from '../kit/dice'
import { bandpass, highpass } from '../kit/filter'
import { some, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { placed, Stage, VALLEY } from '../kit/room'
import { BAMBOO, boards, BRASS, clatter, contact, knock, type Mode, resonate } from '../kit/strike'
import { type Throat, voice } from '../kit/voice'
import { clamp, full, hit, lay, silence, swell, through, times, type Wave } from '../kit/wave'

const PERSON: Throat = {
  vowels: {
    a: [780, 1250, 2600, 3600],
    i: [320, 2200, 2950, 3700],
    u: [350, 800, 2400, 3400],
    e: [520, 1650, 2550, 3500],
    n: [280, 1100, 2300, 3300],
  },
  widths: [110, 170, 260, 350],
  gains: [1, 0.85, 0.55, 0.3],
  slope: 0.25,
  rough: 0.03,
  breath: 0.08,
}

/** One word, with one of the four tones. */
function word(dice: Dice, hz: number, seconds: number): Wave {
  const [from, middle, to] = dice.pick([
      [1.15, 1.15, 1.12],
      [0.9, 1, 1.25],
      [0.95, 0.8, 1],
      [1.3, 1.1, 0.8],
    ] as const),
    loud = swell(0.03, seconds, 0.07)
  const said = voice(
    PERSON,
    {
      seconds,
      pitch: through([0, hz * from], [seconds / 2, hz * middle], [seconds, hz * to]),
      force: loud,
      says: [
        [0, dice.pick(['n', 'i', 'u'])],
        [seconds * 0.4, dice.pick(['a', 'e', 'u', 'i'])],
        [seconds, dice.pick(['a', 'n', 'i'])],
      ],
    },
    dice,
  )
  // without consonants a crowd hums like a choir
  if (dice.roll() < 0.7)
    lay(
      said,
      times(bandpass(white(0.05, dice), dice.scale(1800, 5500), 0.8), hit(0.008, 0.045)),
      0,
      dice.between(0.8, 2.2),
    )
  return highpass(highpass(said, 280), 280)
}

function market(dice: Dice) {
  const seconds = 38,
    stage = new Stage(seconds, VALLEY, true)
  // men, women and children; some close by, most of them not
  for (let n = 0; n < 11; n++) {
    const hz = dice.scale(105, 330),
      far = dice.between(0.2, 0.5),
      words = some(dice, 12, () => distant(word(dice, hz * dice.about(0.1), dice.between(0.12, 0.24)), far)),
      pan = dice.between(-0.9, 0.9)
    // sentences, and listening in between
    for (let t = dice.between(0, 2); t < seconds; t += dice.between(0.5, 3))
      for (let k = Math.round(dice.between(3, 9)); k > 0 && t < seconds; k--) {
        stage.add(words(), t, { pan, gain: dice.scale(0.3, 1), room: 0.12 + 0.3 * far })
        t += dice.between(0.14, 0.25)
      }
  }
  // things that are set down, and a load that is dropped
  for (let t = 0.5; t < seconds; t += dice.between(0.5, 1.9))
    stage.add(
      distant(
        dice.roll() < 0.25
          ? knock(dice, BRASS, dice.scale(700, 1900), 0.0008)
          : clatter(dice, boards(dice, dice.scale(180, 420), 5000, 0.05), 0.0008, 0.02),
        0.4,
      ),
      t,
      { pan: dice.between(-0.8, 0.8), gain: dice.scale(0.4, 1.4), room: 0.4 },
    )
  return stage.mix()
}

/** One who sells sings it: a word held long, or a short one that goes up before the last falls. */
function hawker(dice: Dice, variant: number): Wave {
  const [hz, ...notes] = [
      [294, [0, 0.22, 1, 1.05], [0.3, 1.25, 1.5, 1.33]],
      [233, [0, 0.5, 1, 1.34], [0.58, 0.2, 1.33, 1.2], [0.84, 1, 1.12, 0.98]],
      [349, [0, 0.17, 1.2, 1.2], [0.24, 0.17, 1.2, 1.2], [0.5, 1.05, 1.5, 1.12]],
    ][variant - 1] as [number, ...[number, number, number, number][]],
    out = silence(2.3)
  for (const [start, seconds, from, to] of notes) {
    const sung = voice(
      PERSON,
      {
        seconds,
        pitch: (t) =>
          hz * (from + (to - from) * clamp(t / seconds) ** 2) * (1 + 0.012 * Math.sin(33 * t) * clamp(t * 2)),
        force: swell(0.04, seconds, Math.min(0.25, seconds / 2)),
        rasp: 0.12,
        says: [
          [0, dice.pick(['n', 'i', 'u'])],
          [Math.min(0.12, seconds / 3), dice.pick(['a', 'e'])],
          [seconds * 0.8, 'a'],
          [seconds, dice.pick(['u', 'n'])],
        ],
      },
      dice,
    )
    lay(out, sung, start)
  }
  return placed(distant(highpass(out, 260), 0.35), VALLEY, 0.5)
}

/** The night watch goes round: two strokes on the bamboo, one on the gong, and again. */
function watch(dice: Dice, variant: number): Wave {
  const gong: Mode[] = [1, 1.48, 1.97, 2.41, 3.06, 3.9, 5.1].map((ratio) => [
      330 * ratio * dice.about(0.01),
      ratio ** -0.7,
      1.9 * ratio ** -0.6,
    ]),
    out = silence(7)
  for (let round = 0; round < variant + 1; round++) {
    const t = round * 2
    for (const [at, gain] of [
      [0, 1],
      [0.42, 0.85],
    ] as const)
      lay(out, full(knock(dice, { ...BAMBOO, decay: 0.14 }, 610, 0.0012)), t + at, gain)
    lay(out, full(resonate(contact(0.004), gong, 2.4)), t + 0.95, 0.5)
  }
  return placed(distant(out, 0.4), VALLEY, 0.5)
}

const town: Recording[] = [
  { name: 'market', family: 'scene', lift: 5, loop: true, sound: market },
  { name: 'afar_hawker', family: 'effect', variants: 3, sound: hawker },
  { name: 'afar_watch', family: 'effect', variants: 2, sound: watch },
]
export default town
