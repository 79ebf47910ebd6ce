/** Crickets, frogs and cicadas. */
import { cricket, croak, distant, type Frog } from '../kit/creatures'
import type { Dice } from '../kit/dice'
import { bandpass, around } from '../kit/filter'
import { drift, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { Stage, VALLEY } from '../kit/room'
import { full, sum, swell, times } from '../kit/wave'

const SECONDS = 30
/** 泽蛙, small and many: they keep it up for seconds, and others fall in. */
const RICE_FROG: Frog = {
  knocks: 128,
  seconds: 0.085,
  sac: [
    [1120, 0.8, 0.022],
    [1210, 0.6, 0.022],
    [2200, 1, 0.018],
    [2420, 0.7, 0.014],
  ],
}
/** 黑斑蛙, larger: slow and round. */
const POND_FROG: Frog = {
  knocks: 40,
  seconds: 0.28,
  sac: [
    [520, 0.6, 0.04],
    [980, 1, 0.034],
    [1750, 0.7, 0.02],
  ],
}

type Singer = readonly [hz: number, strokes: number, pace: number, every: number, far: number, pan: number]
/** Each cricket chirps at its own steady pace, with pauses. */
function chirps(stage: Stage, dice: Dice, singers: readonly Singer[]) {
  for (const [hz, strokes, pace, every, far, pan] of singers) {
    const rests = drift(dice, stage.seconds, 3.5, -0.5, 1)
    for (let t = 0; t < stage.seconds; t += every * dice.about(0.03))
      if (rests(t) > 0)
        stage.add(distant(cricket(hz, strokes, pace, dice), far), t, {
          pan,
          gain: 0.5 * Math.min(1, 0.4 + rests(t)),
          room: 0.3,
        })
  }
}
/** The night itself: air, and behind it the hundreds that nobody hears singly. They are two bands that tremble, with
 *  soft edges, never a line and never silence. */
const hush = (dice: Dice, gain: number, chorus = 1, seconds = SECONDS) => {
  const stir = drift(dice, seconds, 4, 0.6, 1),
    air = around(white(seconds, dice), (w) => bandpass(w, 500, 0.3)),
    choir = [
      [2350, 14, 31, 0.5],
      [4300, 9, 27, 1],
      [5200, 8, 37, 0.5],
    ].map(([hz, q, pace, loud]) => {
      const swells = drift(dice, seconds, 0.9, 0.45, 1),
        waver = drift(dice, seconds, 0.5, 0, 2)
      return times(
        full(around(white(seconds, dice), (w) => bandpass(bandpass(w, hz!, q!), hz!, q!))),
        (t) =>
          loud! *
          swells(t) *
          (0.35 + 0.65 * Math.sin(Math.PI * Math.round(pace! * seconds) * (t / seconds) + waver(t)) ** 2),
      )
    })
  return sum(
    times(air, (t) => gain * 2 * stir(t)),
    ...choir.map((w) => times(w, gain * 5 * chorus)),
  )
}

/** A summer night by the paddies: crickets keep the time, frogs come and go in waves. */
function night(dice: Dice) {
  const stage = new Stage(SECONDS, VALLEY, true)
  chirps(stage, dice, [
    [4350, 3, 27, 0.52, 0.45, -0.6],
    [4720, 4, 30, 0.71, 0.6, 0.5],
    [3950, 3, 24, 0.63, 0.72, 0.05],
  ])
  const frogs = (
    frog: Frog,
    series: number,
    count: readonly [number, number],
    rate: number,
    far: number,
    gain: number,
  ) => {
    for (let n = 0; n < series; n++) {
      const start = ((n + dice.roll()) * SECONDS) / series,
        pan = dice.between(-0.9, 0.9),
        size = dice.about(0.12),
        own: Frog = { ...frog, sac: frog.sac.map(([hz, g, d]) => [hz * size, g, d]) },
        calls = Math.round(dice.between(...count)),
        away = far * dice.between(0.8, 1.2)
      for (let k = 0; k < calls; k++) {
        const wave = Math.sin((Math.PI * (k + 1)) / (calls + 1)) ** 0.5
        stage.add(distant(croak(own, dice), away), start + (k / rate) * dice.about(0.02), {
          pan,
          gain: gain * wave * dice.about(0.1),
          room: 0.06 + 0.3 * away,
        })
      }
    }
  }
  frogs(RICE_FROG, 10, [14, 42], 7.6, 0.6, 0.8)
  frogs(POND_FROG, 5, [2, 4], 1.7, 0.5, 0.8)
  return stage.spread([hush(dice, 0.012), hush(dice, 0.012)]).mix()
}

/** Autumn belongs to those that ring: 金钟 with long soft trills, 蟋蟀 between them, one 纺织娘 far off. */
function autumn(dice: Dice) {
  const stage = new Stage(SECONDS, VALLEY, true)
  for (const [hz, pace, length, every, far, pan] of [
    [2850, 21, 30, 3.1, 0.4, -0.5],
    [3180, 24, 36, 4.3, 0.55, 0.6],
    [2600, 19, 22, 3.7, 0.7, 0.1],
  ] as const)
    for (let t = dice.roll(); t < SECONDS - 0.8; t += every * dice.about(0.2)) {
      const strokes = Math.round(length * dice.about(0.3)),
        fade = swell(0.35, strokes / pace, 0.6)
      stage.add(distant(times(cricket(hz, strokes, pace, dice), fade), far), t, { pan, gain: 0.5, room: 0.3 })
    }
  chirps(stage, dice, [
    [4150, 3, 22, 0.9, 0.5, 0.35],
    [4480, 2, 20, 1.2, 0.65, -0.8],
    [5100, 14, 44, 1.9, 0.75, 0.85],
  ])
  return stage.spread([hush(dice, 0.008), hush(dice, 0.008)]).mix()
}

/** 知了 in the noon heat: one begins, the others fall in, and all tire together. */
function cicadas(dice: Dice) {
  const stage = new Stage(SECONDS, VALLEY, true)
  for (const [hz, rasp, far, pan, start, gain] of [
    [4700, 96, 0.35, -0.5, 1, 1],
    [5150, 88, 0.5, 0.55, 3.2, 1],
    [4400, 104, 0.6, 0.1, 12.5, 1],
    [4900, 92, 0.45, -0.8, 15, 0.9],
    [5300, 99, 0.7, 0.85, 20, 1.1],
    [4600, 90, 0.55, -0.1, 23.5, 0.9],
  ] as const) {
    const seconds = dice.between(8, 11),
      loud = swell(2.2, seconds, 1.8),
      throb = drift(dice, seconds, 0.45, 0.55, 1),
      strokes = times(white(seconds, dice), (t) => Math.max(0, Math.sin(Math.PI * rasp * t)) ** 6)
    const sound = times(bandpass(strokes, hz, 9), (t) => loud(t) * throb(t))
    stage.add(distant(full(sound), far), start, { pan, gain, room: 0.25 })
  }
  return stage.spread([hush(dice, 0.01, 0), hush(dice, 0.01, 0)]).mix()
}

/** For the first moments of a game, until the whole night has come. */
function fewCrickets(dice: Dice) {
  const stage = new Stage(8, VALLEY, true)
  chirps(stage, dice, [
    [4350, 3, 27, 0.52, 0.45, 0],
    [4720, 4, 30, 0.71, 0.6, 0],
    [4050, 3, 25, 0.6, 0.75, 0],
    [5050, 5, 33, 0.83, 0.8, 0],
  ])
  const bed = hush(dice, 0.012, 1, 8)
  return stage.spread([bed, bed]).mix()[0]
}

const creatures: Recording[] = [
  { name: 'amb_frogs', family: 'ambience', loop: true, sound: night },
  { name: 'amb_insects_autumn', family: 'ambience', loop: true, sound: autumn },
  { name: 'amb_cicada', family: 'ambience', loop: true, sound: cicadas },
  { name: 'crickets', family: 'ambience', loop: true, sound: fewCrickets },
]
export default creatures
