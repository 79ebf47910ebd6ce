/** Under the mountain: bowed strings that come out of the dark and go back into it, and a bell tone now and then. */
import type { Dice } from '../kit/dice'
import { blow, type Pipe } from '../kit/pipe'
import { plays } from '../kit/players'
import type { Recording } from '../kit/recording'
import { HALL, Stage } from '../kit/room'
import { type Note, read, tempo } from '../kit/score'
import { GUQIN } from '../kit/string'
import { resonate } from '../kit/strike'
import { swell, sum, times } from '../kit/wave'

const F3 = 174.61

/** A string under a bow has what a pipe has: a tone that lasts, and the breath of what keeps it alive. */
const BOW: Pipe = {
  soft: [1, 0.42, 0.26, 0.12, 0.07, 0.04],
  hard: [1, 0.75, 0.55, 0.4, 0.3, 0.2, 0.14, 0.09, 0.06],
  breath: 0.07,
  buzz: 0,
}

const LOW = `
  6,, - - -  | - - - -   | 3, - - -  | - - 0 0   | 5,, - - - | - - 0 0  |
  6,, - - -  | - - 1, -  | - - - -   | 3,, - - - | - - - -   | 6,, - - - | - - 0 0 |`
const HIGH = `
  0 0 0 0    | 0 0 6, -  | - - - 0   | 1 - - -   | - 0 2 -   | - - - 0   |
  0 0 1 -    | - - 6, -  | - - 0 0   | 3 - - -   | 2 - - 0   | 6, - - -  | - - 0 0 |`
const BELLS = `
  0 0 0 0    | 0 0 0 0   | 0 0 o3' -  | 0 0 0 0   | 0 0 0 0   | 0 o6' - - |
  0 0 0 0    | 0 0 0 0   | o5' - o3' - | 0 0 0 0   | 0 0 0 0   | 0 0 o6' - | - - 0 0 |`

function mine(dice: Dice) {
  const beats = tempo([0, 41], [24, 44], [40, 40], [52, 38]),
    stage = new Stage(75, { ...HALL, seconds: 4.2, bright: 2200 })
  const bowed = (notes: readonly Note[], gain: number, pan: number) => {
    for (const { beat, beats: long, hz } of notes) {
      const start = beats(beat),
        seconds = Math.min(75 - start, beats(beat + long) - start + 1.6),
        press = swell(seconds * 0.4, seconds, seconds * 0.5),
        sound = blow(
          BOW,
          (t) => hz * (1 + 0.0025 * Math.sin(28 * t) * press(t)),
          (t) => 0.7 * press(t),
          seconds,
          dice,
        ),
        box = resonate(
          sound,
          GUQIN.body.map(([f, g, decay]) => [f, (g * 10) / (decay * 44100), decay]),
        )
      stage.add(sum(sound, times(box, 0.4)), start, { gain, pan, room: 0.5 })
    }
  }
  bowed(read(LOW, F3 * 2), 0.45, -0.2)
  bowed(read(HIGH, F3 * 2), 0.3, 0.3)
  plays(stage, GUQIN, read(BELLS, F3, 0.75), beats, dice, { gain: 3, pan: 0.1, room: 0.9 })
  return stage.mix()
}

const music: Recording = { name: 'bgm_mine_a', family: 'music', sound: mine }
export default music
