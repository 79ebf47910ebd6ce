/** Day: a xiao sings, a guqin walks beside it. Four phrases that ask, answer, turn and close; the guqin alone; the
 *  turn once more, higher; bell tones to rest. In F, so that it agrees with every tuned effect. */
import type { Dice } from '../kit/dice'
import { XIAO } from '../kit/pipe'
import { plays, sings } from '../kit/players'
import type { Recording } from '../kit/recording'
import { HALL, Stage } from '../kit/room'
import { read, tempo } from '../kit/score'
import { GUQIN, GUZHENG, PIPA } from '../kit/string'

/**
 * The base pitches of day and evening come from this F, in hertz. A written 1 sounds at the base
 * that `read` is given: 174.61 as it stands, 349.22 for a flute read at `F3 * 2`.
 */
const F3 = 174.61

/**
 * A bar must hold four beats or `read` refuses it: `5. 1'_ 6 5` is 1.5 + 0.5 + 1 + 1. A `v` takes
 * no time, as `3 5_ *3_ 2 - v` is full without it, and a bar that opens with `-` holds the last
 * note on.
 */
const FLUTE = `
  0 0 0 0        | 0 0 0 0         |
  5. 1'_ 6 5     | 3 5_ *3_ 2 - v  | 2. 3_ 5 3_ 2_   | 1 2_ 3_ /6, - v  |
  < < 5. 6_ 1' 2'  | /3' - 2'_ 1'_ 6 v | > > 1'. 6_ 5 3_ 5_ | 2 3_ *2_ 1 -    |
  - 0 0 0        | 0 0 0 0         | 0 0 0 0         | 0 0 0 0          |
  0 0 3_ 5_ 6_ 1'_ | < < /2'. 3'_ 2'_ 1'_ 6 v | 1' 2'_ *1'_ 6. 5_ | > > 3 - 5_ 6_ 5 v |
  2. 3_ 5 3_ 2_  | /6, 1_ 2_ > 1 -   | - - 0 0         | 0 0 0 0         |`

/**
 * As long as the flute and the low part, 22 bars or 88 beats: a bar put into one has to go into
 * all three, or they drift apart. The strings have beats 41 to 58 to themselves.
 */
const HIGH_STRINGS = `
  o5' - o1'' -   | o2'' o1''_ o6'_ o5' - |
  0 0 3 -        | 0 0 /2 ^3       | 0 0 2 -         | 0 0 *1_ 2_ 3     |
  0 0 5 6        | 0 0 1' -        | 0 0 3 -         | 0 0 0 1_ 2_      |
  < *3 5 /6 ^5   | ~3 - 2_ 3_ 1    | 2. 3_ /5 ^3_ ^2_ | ~2 - 6, 1       |
  > 2 - 0 0      | 0 0 6 -         | 0 0 3 5         | 0 0 /1 ^2        |
  0 0 2 -        | 0 0 0 5,        | > o1' - o5' -   | o1'' - - 0       |`

/**
 * Two commas are two octaves down, so `6,,` is 174.61 × 1.682 / 4, about 73 Hz.
 */
const LOW_STRINGS = `
  > 1, - - -     | 0 0 0 0         |
  1, - - 5,      | 6,, - 6, -      | 5, - - 2,       | 6,, - - -        |
  1, - - -       | 6, - - 3,       | 1, - - 5,       | 5, - 1, -        |
  - - 0 5,       | 6,, - - -       | 5, - - -        | 2, - - -         |
  5, - - -       | 2, - 6, -       | 6,, - - 3,      | 1, - 5, -        |
  5, - - -       | 6, - 1, -       | - - - -         | > > 1, - - -     |`

function day(dice: Dice) {
  // Pairs of a beat and its speed in beats a minute, placed where the tune changes: it slows from
  // 70 to 62 as the flute closes at beat 40. The score ends at 88, but the stage lasts until 91,
  // and three beats at 50 a minute give the strings 3.6 seconds to ring. Another 0.2 seconds come
  // before beat 0.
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
  // The voices share one dice, so changing the order of these calls can change the chance each one
  // gets.
  sings(stage, XIAO, read(FLUTE, F3 * 2, 0.45), beats, dice, { gain: 0.28, pan: 0.18, room: 0.45 })
  plays(stage, GUQIN, read(HIGH_STRINGS, F3, 0.5), beats, dice, { gain: 0.5, pan: -0.2, room: 0.3 })
  plays(stage, GUQIN, read(LOW_STRINGS, F3, 0.5), beats, dice, { gain: 0.75, pan: -0.12, room: 0.2 })
  // `render` masters this mix to the level of its family, so the gains above are there to balance
  // the voices against each other.
  return stage.mix()
}

/** Noon: a zither that has something to tell, a lute that nods to it, and the flute joins in for the second half. */
const TALE = `
  1_ 3_ 5_ 1'_ 3' -      | 5' - 0 0              |
  5. 6_ 1' 6_ 5_         | 3_ 5_ 3_ 2_ 1 -       | 2. 3_ 5 6_ 5_         | ~3 - - 0           |
  5. 6_ 1' 2'_ 1'_       | 6_ 1'_ 6_ 5_ 3 -      | 2_ 3_ 5 3_ 2_ 1_ 6,_  | 1 - - 0            |
  0 0 0 0                | 0 0 3_ 5_ 6_ 1'_      |
  < /3'. 2'_ 1' 2'       | 6 - 1'_ 6_ 5          | 3 5 6_ 5_ 3           | ~2 - - 0           |
  3'_ 2'_ 1'_ 2'_ 3' 5'  | 2'_ 3'_ 2'_ 1'_ 6 -   | 5 6_ 1'_ 2'_ 1'_ 6_ 5_ | /6 - - 0          |
  > 5. 6_ 1' 6_ 5_       | 3_ 5_ 3_ 2_ 1 -       | 2_ 3_ 5 > 3_ 2_ 1_ 6,_ | 1 - - -           |
  > 0 0 3_ 5_ 1'         | 0 0 o5' o1''          | - - 0 0               | 0 0 0 0            |`
/**
 * The lute mostly answers on the second and fourth beats. In the two bars from beat 40 it plays on
 * every beat, because the zither rests there until beat 46.
 */
const NODS = `
  0 0 0 0    | 0 0 0 0    |
  0 5 0 5    | 0 3 0 3    | 0 5 0 6    | 0 5 0 3    |
  0 5 0 6    | 0 5 0 3    | 0 5 0 5    | 0 3 5 0    |
  3 5 3 5    | 6 5 3 2    |
  0 6 0 6    | 0 3 0 3    | 0 5 0 3    | 0 6 5 6    |
  0 5 0 5    | 0 6 0 3    | 0 5 0 5    | 0 3 0 3    |
  0 5 0 5    | 0 3 0 3    | 0 5 0 5    | 0 3 0 0    |
  0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0    |`
const GROUND = `
  1 - - -    | - - 0 0    |
  1 - 5, -   | 6, - 3, -  | 2, - 5, -  | 1, - 3, -  |
  1 - 5, -   | 6, - 3, -  | 5, - 5, -  | 1, - 0 0   |
  1, - - -   | 6,, - 5,, - |
  6,, - 1, - | 6,, - 3, - | 1, - 3, -  | 5,, - 5, - |
  1, - 3, -  | 5,, - 6,, - | 5,, - 5, - | 6,, - 3, - |
  1 - 5, -   | 6, - 3, -  | 5,, - 5, - | 1, - - -   |
  1, - 0 0   | 0 0 0 0    | 0 0 0 0    | 0 0 0 0    |`
/**
 * Silent for ten bars, the flute enters at beat 40, in the zither's rest. Its last 1 starts at
 * beat 95 and is held over the bar line to 98.
 */
const JOINS = `
  0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0    |
  0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0    |
  5 - 6_ 5_ 3 | 2 - - v 0 |
  0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 5_ 6_ 1' |
  /3' - 2'_ 1'_ 2' | 1'_ 2'_ 1'_ 6_ 5 v 0 | 3 - 5 6 | /1' - 6 v 0 |
  5 - 1' 6   | 5_ 3_ 2 v 0 0 | 0 0 0 0 | 3 - 2_ 1_ 1 |
  - - 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0    |`

function noon(dice: Dice) {
  // All four parts have 28 bars, which is 112 beats. The eight beats after them, at 60 a minute,
  // are 8 seconds for the sound to die away.
  const pulse = tempo(
      [0, 72],
      [8, 88],
      [40, 88],
      [48, 80],
      [52, 92],
      [80, 92],
      [96, 84],
      [112, 60],
      [120, 60],
    ),
    beats = (beat: number) => 0.2 + pulse(beat),
    stage = new Stage(beats(120), HALL, true),
    C4 = 261.63
  // Three octaves share the notation: a plain 1 is 261.63 Hz for zither and lute, half that for
  // the guqin and twice that for the flute.
  plays(stage, GUZHENG, read(TALE, C4, 0.5), beats, dice, { gain: 0.55, pan: -0.15, room: 0.28 })
  plays(stage, PIPA, read(NODS, C4, 0.25), beats, dice, { gain: 0.32, pan: 0.4, room: 0.3 })
  plays(stage, GUQIN, read(GROUND, C4 / 2, 0.45), beats, dice, { gain: 0.55, pan: -0.05, room: 0.2 })
  sings(stage, XIAO, read(JOINS, C4 * 2, 0.4), beats, dice, { gain: 0.17, pan: 0.25, room: 0.5 })
  return stage.mix()
}

/** Lanterns: the strings are alone with the street, and take their time. The flute is a window further on. */
const LANTERNS = `
  6, 3 6 -       | ~5 - 3 -      | 2. 3_ ^2 ~1   | 6, - - 0      |
  1 2 3 -        | /6 ^5 3 -     | 5. 3_ ^2 1    | ~2 - - 0      |
  0 0 0 0        | 0 0 3 5       | < 6. 1'_ ^6 5 | /3 - - 0      |
  2 3_ 5_ 6 -    | > ~5 - 3_ 2_ 1 | 2. 1_ ^6, -  | > 6, - - 0    |
  o3' - o6' -    | o3'' - - -    | 0 0 0 0       |`
const DEEP = `
  6,, - - -      | 3,, - - -     | 5,, - - -     | 6,, - - 3,    |
  6,, - - -      | 1, - - -      | 5,, - - -     | 2, - - 5,,    |
  6,, - 3, -     | 6, - - -      | 1, - - -      | 3,, - - -     |
  5,, - - -      | 1, - - -      | 5,, - 3,, -   | 6,, - - -     |
  0 0 0 0        | 6,, - - -     | 0 0 0 0       |`
/**
 * The flute starts at beat 30 and has its first long phrase while the zither rests, from beat 32
 * to 38.
 */
const WINDOW = `
  0 0 0 0        | 0 0 0 0       | 0 0 0 0       | 0 0 0 0       |
  0 0 0 0        | 0 0 0 0       | 0 0 0 0       | 0 0 6, 1      |
  /3 - 2_ 1_ 2   | 6, - - v 0    | 0 0 0 0       | 0 0 5 6       |
  /1' - 6 5      | 3 - - v 0     | 0 0 0 0       | 0 0 0 0       |
  0 0 0 0        | 0 0 0 0       | 0 0 0 0       |`

function evening(dice: Dice) {
  // Here the stage ends with the score, at beat 76. The tail is the last bar, left empty in all
  // three parts: between five and six seconds at this speed.
  const pulse = tempo([0, 50], [14, 54], [16, 48], [32, 54], [48, 56], [62, 46], [76, 42]),
    beats = (beat: number) => 0.2 + pulse(beat),
    stage = new Stage(beats(76), HALL, true)
  // A fifth above F3, about 261.9 Hz, is the 1 of this piece.
  plays(stage, GUZHENG, read(LANTERNS, F3 * 1.5, 0.42), beats, dice, { gain: 0.6, pan: -0.2, room: 0.4 })
  plays(stage, GUQIN, read(DEEP, F3 * 1.5, 0.42), beats, dice, { gain: 0.65, pan: 0.05, room: 0.3 })
  // Little gain and much room put the flute far away; raising the gain alone would bring it
  // nearer.
  sings(stage, XIAO, read(WINDOW, F3 * 3, 0.35), beats, dice, { gain: 0.09, pan: 0.5, room: 1.2 })
  return stage.mix()
}

/**
 * The name also seeds the dice in `render`, so a new name changes the performance as well as the
 * file.
 */
const music: Recording[] = [
  { name: 'street', family: 'scene', loop: true, sound: day },
  { name: 'street_noon', family: 'scene', loop: true, sound: noon },
  { name: 'street_evening', family: 'scene', loop: true, sound: evening },
]
export default music
