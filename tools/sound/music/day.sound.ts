/** Day: a xiao sings, a guqin walks beside it. Four phrases that ask, answer, turn and close; the guqin alone; the
 *  turn once more, higher; bell tones to rest. In F, so that it agrees with every tuned effect. */
import type { Dice } from '../kit/dice'
import { XIAO } from '../kit/pipe'
import { plays, sings } from '../kit/players'
import type { Recording } from '../kit/recording'
import { HALL, Stage } from '../kit/room'
import { read, tempo } from '../kit/score'
import { GUQIN } from '../kit/string'

const F3 = 174.61

const FLUTE = `
  0 0 0 0        | 0 0 0 0         |
  5. 1'_ 6 5     | 3 5_ *3_ 2 - v  | 2. 3_ 5 3_ 2_   | 1 2_ 3_ /6, - v  |
  < < 5. 6_ 1' 2'  | /3' - 2'_ 1'_ 6 v | > > 1'. 6_ 5 3_ 5_ | 2 3_ *2_ 1 -    |
  - 0 0 0        | 0 0 0 0         | 0 0 0 0         | 0 0 0 0          |
  0 0 3_ 5_ 6_ 1'_ | < < /2'. 3'_ 2'_ 1'_ 6 v | 1' 2'_ *1'_ 6. 5_ | > > 3 - 5_ 6_ 5 v |
  2. 3_ 5 3_ 2_  | /6, 1_ 2_ > 1 -   | - - 0 0         | 0 0 0 0         |`

const HIGH_STRINGS = `
  o5' - o1'' -   | o2'' o1''_ o6'_ o5' - |
  0 0 3 -        | 0 0 /2 ^3       | 0 0 2 -         | 0 0 *1_ 2_ 3     |
  0 0 5 6        | 0 0 1' -        | 0 0 3 -         | 0 0 0 1_ 2_      |
  < *3 5 /6 ^5   | ~3 - 2_ 3_ 1    | 2. 3_ /5 ^3_ ^2_ | ~2 - 6, 1       |
  > 2 - 0 0      | 0 0 6 -         | 0 0 3 5         | 0 0 /1 ^2        |
  0 0 2 -        | 0 0 0 5,        | > o1' - o5' -   | o1'' - - 0       |`

const LOW_STRINGS = `
  > 1, - - -     | 0 0 0 0         |
  1, - - 5,      | 6,, - 6, -      | 5, - - 2,       | 6,, - - -        |
  1, - - -       | 6, - - 3,       | 1, - - 5,       | 5, - 1, -        |
  - - 0 5,       | 6,, - - -       | 5, - - -        | 2, - - -         |
  5, - - -       | 2, - 6, -       | 6,, - - 3,      | 1, - 5, -        |
  5, - - -       | 6, - 1, -       | - - - -         | > > 1, - - -     |`

function day(dice: Dice) {
  const pulse = tempo(
      [0, 60],
      [8, 70],
      [36, 70],
      [40, 62],
      [44, 66],
      [56, 58],
      [60, 70],
      [80, 66],
      [88, 50],
      [91, 50],
    ),
    beats = (beat: number) => 0.2 + pulse(beat),
    stage = new Stage(beats(91), HALL, true)
  sings(stage, XIAO, read(FLUTE, F3 * 2, 0.45), beats, dice, { gain: 0.28, pan: 0.18, room: 0.45 })
  plays(stage, GUQIN, read(HIGH_STRINGS, F3, 0.5), beats, dice, { gain: 0.5, pan: -0.2, room: 0.3 })
  plays(stage, GUQIN, read(LOW_STRINGS, F3, 0.5), beats, dice, { gain: 0.75, pan: -0.12, room: 0.2 })
  return stage.mix()
}

const music: Recording = { name: 'street', family: 'scene', loop: true, sound: day }
export default music
