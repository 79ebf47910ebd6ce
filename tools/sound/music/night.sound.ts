/** Night: one guqin, and more silence than notes. Bell tones, a thought that rises and falls back, bell tones. Once or
 *  twice a flute answers from beyond the water. */
import type { Dice } from '../kit/dice'
import { XIAO } from '../kit/pipe'
import { plays, sings } from '../kit/players'
import type { Recording } from '../kit/recording'
import { HALL, Stage } from '../kit/room'
import { read, tempo } from '../kit/score'
import { GUQIN } from '../kit/string'

const F3 = 174.61

const STRINGS = `
  0 0 o6' -       | o3' - o5' -     | o6' - - 0       | 6, - /1 ^2       |
  ~3 - - -        | 2_ 3_ ^1 ~6, -  | 0 0 0 5,_ 6,_   | < \\3. ^2_ ~1 -   |
  2 - 0 0         | 0 0 3 5         | ~6 - - ^5       | > 3. ^2_ ~2 -    |
  0 0 1 ^2_ ^1_   | ~6, - - 0       | > o3' - o6' -   | o3'' - - -       |`

const LOW_STRINGS = `
  6,, - - -       | 0 0 0 0         | 0 0 0 0         | 6,, - - -        |
  - - 0 6,        | 0 0 6,, -       | - - 0 0         | 1, - - -         |
  5, - - -        | 0 0 0 0         | 6,, - - 3,      | 5, - - -         |
  0 0 0 0         | 6,, - - -       | 0 0 0 0         | 6,, - - -        |`

const FAR_FLUTE = `
  0 0 0 0         | 0 0 0 0         | 0 0 0 0         | 0 0 0 0          |
  0 0 0 0         | 0 0 0 0         | 0 0 0 0         | 0 0 0 0          |
  0 0 /3 -        | 2_ 1_ 6, - 0    | 0 0 0 0         | 0 0 0 0          |
  /2 - - 3_ 1_    | 6, - - -        | 0 0 0 0         | 0 0 0 0          |`

function night(dice: Dice) {
  const beats = tempo([0, 50], [16, 52], [28, 46], [44, 54], [52, 46], [64, 42], [70, 42]),
    stage = new Stage(beats(64) + 3, HALL)
  plays(stage, GUQIN, read(STRINGS, F3, 0.5), beats, dice, { gain: 0.6, pan: -0.1, room: 0.4 })
  plays(stage, GUQIN, read(LOW_STRINGS, F3, 0.4), beats, dice, { gain: 0.8, pan: 0.05, room: 0.3 })
  sings(stage, XIAO, read(FAR_FLUTE, F3 * 2, 0.35), beats, dice, { gain: 0.07, pan: 0.4, room: 1.4 })
  return stage.mix()
}

const music: Recording = { name: 'bgm_night_a', family: 'music', sound: night }
export default music
