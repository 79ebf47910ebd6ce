/** A market from a few streets away: nobody can be understood, and everybody has something to say. */
import { distant } from '../kit/creatures'
import type { Dice } from '../kit/dice'
import { bandpass, highpass } from '../kit/filter'
import { some, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { Stage, VALLEY } from '../kit/room'
import { BRASS, knock, LOG } from '../kit/strike'
import { type Throat, voice } from '../kit/voice'
import { hit, lay, swell, through, times, type Wave } from '../kit/wave'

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
  const seconds = 16,
    stage = new Stage(seconds, VALLEY, true)
  for (let n = 0; n < 8; n++) {
    const hz = dice.scale(105, 260),
      words = some(dice, 9, () => distant(word(dice, hz * dice.about(0.08), dice.between(0.12, 0.24)), 0.3)),
      pan = dice.between(-0.9, 0.9)
    // sentences, and listening in between
    for (let t = dice.between(0, 2); t < seconds; t += dice.between(0.5, 2.4))
      for (let k = Math.round(dice.between(3, 9)); k > 0 && t < seconds; k--) {
        stage.add(words(), t, { pan, gain: dice.scale(0.25, 1), room: 0.2 })
        t += dice.between(0.14, 0.25)
      }
  }
  // one who sells, and things that are set down
  for (const t of [4.2, 11.6])
    for (const [at, long] of [
      [0, 0.3],
      [0.36, 0.9],
    ] as const)
      stage.add(distant(word(dice, 290, long), 0.5), t + at, { pan: 0.5, gain: 1.3, room: 0.6 })
  for (let t = 0.5; t < seconds; t += dice.between(0.7, 2.2))
    stage.add(distant(knock(dice, dice.roll() < 0.3 ? BRASS : LOG, dice.scale(400, 1500), 0.0008), 0.6), t, {
      pan: dice.between(-0.8, 0.8),
      gain: 1.4,
      room: 0.5,
    })
  return stage.mix()
}

const crowd: Recording = { name: 'market', family: 'scene', loop: true, sound: market }
export default crowd
