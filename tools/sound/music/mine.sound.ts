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

/** One thought of five notes, 6 1 2 3 2: asked, answered lower, broken off, hurried once, and let go. */
const LOW = `
  6,, - - -  | - - - -   | 3, - - -  | - - 0 0   | 5,, - - - | - - 1, -  |
  6,, - - -  | 3,, - - - | - - 0 0   | 2, - - -  | 3,, - - - | 6,, - - - | - - 0 0 |`
const HIGH = `
  0 0 0 0    | 6, - 1 2  | 3 - 2 -   | - - 0 0   | 3, - 5, 6, | 1 - 6, - |
  - 0 6, 1   | 2 3 - 0   | 0 0 < 6,_ 1_ 2_ 3_ | 5 - 3_ 2_ 1 | > 2 - - - | 6, - - -  | - - 0 0 |`
const BELLS = `
  0 0 0 0    | 0 0 0 0   | 0 0 o3' -  | 0 0 0 0   | 0 0 0 0   | 0 o6' - - |
  0 0 0 0    | 0 0 o5' - | 0 0 0 0   | 0 0 0 0   | 0 o3' - o6' | - 0 0 0   | 0 0 0 0 |`

function mine(dice: Dice) {
  const beats = tempo([0, 41], [24, 44], [40, 40], [52, 38]),
    stage = new Stage(75, { ...HALL, seconds: 4.2, bright: 2200 })
  const bowed = (notes: readonly Note[], gain: number, pan: number) => {
    for (const { beat, beats: long, hz, force } of notes) {
      const start = beats(beat),
        seconds = Math.min(75 - start, beats(beat + long) - start + 1.6),
        // some notes come slowly, others are there at once
        rise = Math.min(dice.between(0.25, 2), seconds * 0.45),
        weight = (force / 0.6) * dice.between(0.7, 1.1),
        press = swell(rise, seconds, seconds * dice.between(0.35, 0.55)),
        sound = blow(
          BOW,
          (t) => hz * (1 + 0.0025 * Math.sin(28 * t) * press(t)),
          (t) => 0.7 * weight * press(t),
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

const music: Recording = { name: 'bgm_mine_a', family: 'music', lift: -2, sound: mine }
export default music
