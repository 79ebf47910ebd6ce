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

/** The other night: the same strings, but at home on the fifth step, where nothing is sad and nothing is settled. One
 *  thought of five notes comes three times, each time a little further away. */
const STRINGS_B = `
  o5' - o2' -      | o5' - - 0       | 0 0 5,_ 6,_ 1   | /2 - - ^1       |
  2_ 3_ 5 ~5 -     | - 0 3_ ^2_ 1    | ~2 - - -        | 0 0 0 0         |
  0 0 5_ 6_ 1'     | < /2' - ^1'_ ^6_ 5 | 6_ 5_ ^3 ~2 - | - - 0 0        |
  > 5, 1 2 -       | *5 - ^3_ ^2_ 1  | 6, - /1 ^2      | > ~5, - - -     |
  0 0 o5' -        | o2'' - - -      |`
const LOW_STRINGS_B = `
  5,, - - -       | 0 0 0 0         | 2, - - -        | 5,, - - -       |
  0 0 1, -        | - - 0 0         | 5,, - - 2,      | 5, - - -        |
  1, - - -        | 2, - - -        | 6,, - - -       | 5,, - 2, -      |
  5,, - - -       | 1, - - -        | 2, - - -        | 5,, - - -       |
  0 0 0 0         | 5,, - - -       |`

function otherNight(dice: Dice) {
  const beats = tempo([0, 50], [8, 46], [16, 56], [28, 48], [32, 54], [44, 56], [60, 46], [80, 42]),
    stage = new Stage(beats(72) + 3, HALL)
  plays(stage, GUQIN, read(STRINGS_B, F3, 0.5), beats, dice, { gain: 0.6, pan: 0.12, room: 0.4 })
  plays(stage, GUQIN, read(LOW_STRINGS_B, F3, 0.4), beats, dice, { gain: 0.8, pan: -0.05, room: 0.3 })
  return stage.mix()
}

// both stay behind rain and crickets
const music: Recording[] = [
  { name: 'bgm_night_a', family: 'music', lift: -5, sound: night },
  { name: 'bgm_night_b', family: 'music', lift: -5, sound: otherNight },
]
export default music
