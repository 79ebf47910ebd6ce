/** Wind, and the roof that keeps the rain off. */
import type { Dice } from '../kit/dice'
import { around, bandpass, lowpass } from '../kit/filter'
import { drift, some, strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { knock, PLANK } from '../kit/strike'
import { bubble } from '../kit/water'
import { full, type Stereo, sum, times } from '../kit/wave'

const SECONDS = 28

interface Wind {
  /** Its pitch, in hertz, and the seconds between two gusts. */
  body: number
  pace: number
  /** How much is left of it in a lull. */
  lull: number
  /** What it moves: leaves and grass, or edges that whistle. */
  leaves: number
  whistle: number
}
function wind(dice: Dice, { body, pace, lull, leaves, whistle }: Wind): Stereo {
  const gust = drift(dice, SECONDS, pace, lull, 1),
    flutter = drift(dice, SECONDS, 0.16, 0.4, 1)
  // every tree and every edge has its own pitch and its own moment
  const voices = [0.55, 1, 1.7, 2.7].map((ratio) => ({
    pitch: drift(dice, SECONDS, pace * 0.6, body * ratio * 0.78, body * ratio * 1.3),
    force: drift(dice, SECONDS, pace * 0.45, 0.25, 1),
    // a phone's speaker plays only the upper ones
    gain: ratio ** -0.5,
  }))
  // a gust reaches one ear before the other
  const ear = (late: number) => {
    const air = voices.map(({ pitch, force, gain }) =>
        times(
          full(around(white(SECONDS, dice), (w) => bandpass(bandpass(w, pitch, 1.3), pitch, 1.3))),
          (t) => gain * gust(t - late) ** 1.5 * force(t - late),
        ),
      ),
      edge = around(white(SECONDS, dice), (w) => bandpass(w, (t) => voices[2]!.pitch(t) * 1.3, 18)),
      green = around(white(SECONDS, dice), (w) => lowpass(bandpass(w, 2100, 0.7), 3600))
    return sum(
      ...air,
      times(full(edge), (t) => whistle * gust(t - late) ** 4),
      times(full(green), (t) => leaves * gust(t - late - 0.2) ** 3 * flutter(t + late)),
    )
  }
  return [ear(0), ear(0.35)]
}

/** Indoors: the drops knock on boards overhead, the rest of the world is far away. */
function roof(dice: Dice): Stereo {
  const gust = drift(dice, SECONDS, 3, 0.7, 1),
    drops = some(dice, 160, () =>
      times(knock(dice, PLANK, dice.scale(380, 1300), 0.0011, 0.09), dice.roll() ** 5 + 0.04),
    )
  const ear = () =>
    sum(
      times(
        full(around(white(SECONDS, dice), (w) => lowpass(bandpass(w, 520, 0.4), 1500))),
        (t) => 0.15 * gust(t),
      ),
      times(full(strew(SECONDS, dice, (t) => 150 * gust(t), drops, true)), 0.8),
      times(
        full(strew(SECONDS, dice, 1.3, () => bubble(dice.between(2, 4), 0.1, dice.between(0.3, 1)), true)),
        0.14,
      ),
    )
  return [ear(), ear()]
}

const light: Wind = { body: 300, pace: 3.2, lull: 0.3, leaves: 0.1, whistle: 0 },
  strong: Wind = { body: 360, pace: 2.1, lull: 0.35, leaves: 0.08, whistle: 0.16 },
  late: Wind = { body: 320, pace: 4.6, lull: 0.3, leaves: 0.03, whistle: 0.07 }
const winds: Recording[] = [
  { name: 'amb_wind_light', family: 'ambience', loop: true, sound: (dice) => wind(dice, light) },
  { name: 'amb_wind_strong', family: 'ambience', lift: 6, loop: true, sound: (dice) => wind(dice, strong) },
  { name: 'amb_wind_night', family: 'ambience', loop: true, sound: (dice) => wind(dice, late) },
  { name: 'amb_rain_roof', family: 'ambience', lift: 2, loop: true, sound: roof },
]
export default winds
