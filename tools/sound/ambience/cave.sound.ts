/** The mine, by depth: still air and drops, then running water in the dark, then the draught of old shafts. */
import { grit } from '../kit/crumbs'
import type { Dice } from '../kit/dice'
import { around, bandpass, lowpass } from '../kit/filter'
import { drift, some, strew, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { HALL, Stage } from '../kit/room'
import { knock, ROCK } from '../kit/strike'
import { anyBubble, bubble } from '../kit/water'
import { full, type Stereo, sum, times, type Wave } from '../kit/wave'

const SECONDS = 32
const dark = (): Stage => new Stage(SECONDS, { ...HALL, seconds: 3.4 }, true)
const air = (dice: Dice, hz: number, gain: number): Stereo => {
  const stir = drift(dice, SECONDS, 5, 0.5, 1),
    ear = () =>
      times(
        around(white(SECONDS, dice), (w) => lowpass(bandpass(w, hz, 0.5), hz * 3.4)),
        (t) => gain * stir(t),
      )
  return [ear(), ear()]
}
type Drops = readonly [every: number, radius: number, pan: number, gain: number]
/** Each crack in the roof drips at its own pace, on its own puddle. */
function drips(stage: Stage, dice: Dice, all: readonly Drops[]): void {
  for (const [every, radius, pan, gain] of all)
    for (let t = dice.between(0, every); t < SECONDS; t += every * dice.about(0.25))
      stage.add(bubble(radius * dice.about(0.06), 0.15), t, { pan, gain: gain * dice.about(0.3), room: 0.9 })
}

/** Air that hardly moves, and drops that say how large the dark is. */
function cave(dice: Dice): Stereo {
  const stage = dark()
  drips(stage, dice, [
    [2.9, 1.9, -0.6, 0.8],
    [4.7, 2.7, 0.5, 1],
    [6.1, 1.3, 0.1, 0.5],
  ])
  return stage.spread(air(dice, 260, 0.1)).mix()
}

/** A river under the mountain: heard from its walls rather than from itself. */
function underground(dice: Dice): Stereo {
  const stage = dark(),
    rush = (bands: readonly number[]): Wave =>
      sum(
        ...bands.map((hz) => {
          const boil = drift(dice, SECONDS, 0.11, 0.1, 1),
            surge = drift(dice, SECONDS, 1.1, 0.25, 1),
            band = full(around(white(SECONDS, dice), (w) => bandpass(bandpass(w, hz, 1.3), hz, 1.3)))
          return times(band, (t) => (300 / hz) ** 0.35 * boil(t) * surge(t))
        }),
      )
  for (const [pan, often, small, large] of [
    [-0.7, 26, 2, 7],
    [0.5, 34, 1.4, 5],
  ] as const) {
    const gulps = some(dice, 300, () => anyBubble(dice, small, large))
    stage.add(full(strew(SECONDS, dice, often, gulps, true)), 0, { pan, gain: 0.8, room: 0.7 })
  }
  stage.add(full(rush([270, 430, 690, 1100])), 0, { pan: -0.35, gain: 0.17, room: 0.4 })
  stage.add(full(rush([320, 540, 860, 1500])), 0, { pan: 0.4, gain: 0.17, room: 0.4 })
  drips(stage, dice, [
    [3.7, 1.6, -0.2, 0.7],
    [5.3, 2.3, 0.8, 0.7],
  ])
  return stage.mix()
}

/** Nobody has worked here for a long time. The draught finds a hollow note in the shafts, and sand runs from a wall. */
function shafts(dice: Dice): Stereo {
  const stage = dark()
  for (const [hz, pan] of [
    [392, -0.5],
    [523, 0.55],
    [294, 0],
  ] as const) {
    const pitch = drift(dice, SECONDS, 3.3, hz * 0.94, hz * 1.05),
      force = drift(dice, SECONDS, 2.7, 0, 1),
      note = full(around(white(SECONDS, dice), (w) => bandpass(bandpass(w, pitch, 9), pitch, 9)))
    stage.add(
      times(note, (t) => force(t) ** 2),
      0,
      { pan, gain: 0.34, room: 0.8 },
    )
  }
  for (let t = 2; t < SECONDS; t += dice.between(5, 9)) {
    const long = dice.between(0.8, 1.8),
      pan = dice.between(-0.9, 0.9)
    stage.add(full(grit(dice, long, (u) => 120 * (1 - u / long) ** 2, 1300, 5200)), t, {
      pan,
      gain: dice.between(0.06, 0.16),
      room: 0.8,
    })
    if (dice.roll() < 0.6)
      stage.add(full(knock(dice, ROCK, dice.scale(420, 900), 0.0012)), t, { pan, gain: 0.2, room: 0.9 })
  }
  drips(stage, dice, [[7.9, 2.2, -0.7, 0.5]])
  return stage.spread(air(dice, 300, 0.12)).mix()
}

const caves: Recording[] = [
  { name: 'amb_cave', family: 'ambience', lift: 1, loop: true, sound: cave },
  { name: 'amb_cave_water', family: 'ambience', loop: true, sound: underground },
  { name: 'amb_cave_old', family: 'ambience', loop: true, sound: shafts },
]
export default caves
