/** A summer night by the paddies: crickets keep the time, frogs come and go in waves. */
import { cricket, croak, distant, type Frog } from '../kit/creatures'
import type { Dice } from '../kit/dice'
import { bandpass, around } from '../kit/filter'
import { drift, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { Stage, VALLEY } from '../kit/room'
import { times } from '../kit/wave'

const SECONDS = 30
/** 泽蛙, small and many: quick series. */
const RICE_FROG: Frog = {
  knocks: 85,
  seconds: 0.085,
  sac: [
    [620, 0.35, 0.012],
    [1180, 1, 0.014],
    [2350, 0.4, 0.008],
  ],
}
/** 黑斑蛙, larger: slow and round. */
const POND_FROG: Frog = {
  knocks: 52,
  seconds: 0.26,
  sac: [
    [410, 0.5, 0.02],
    [760, 1, 0.018],
    [1500, 0.5, 0.01],
  ],
}

function night(dice: Dice) {
  const stage = new Stage(SECONDS, VALLEY, true)
  // each cricket chirps at its own steady pace, with pauses
  for (const [hz, strokes, pace, every, far, pan] of [
    [4350, 3, 27, 0.52, 0.45, -0.6],
    [4720, 4, 30, 0.71, 0.6, 0.5],
    [3950, 3, 24, 0.63, 0.72, 0.05],
  ] as const) {
    // Zero or less is a pause. Above it the value also sets the loudness: 0.2 gives a gain of 0.3,
    // and from 0.6 on it stays at 0.5.
    const rests = drift(dice, SECONDS, 3.5, -0.5, 1)
    // t moves on through the pauses too, so a cricket comes back in on its own beat.
    for (let t = 0; t < SECONDS; t += every * dice.about(0.03))
      if (rests(t) > 0)
        stage.add(distant(cricket(hz, strokes, pace, dice), far), t, {
          pan,
          gain: 0.5 * Math.min(1, 0.4 + rests(t)),
          room: 0.3,
        })
  }
  const frogs = (
    frog: Frog,
    series: number,
    count: readonly [number, number],
    rate: number,
    far: number,
    gain: number,
  ) => {
    for (let n = 0; n < series; n++) {
      // Each series starts at a random point of its own slot, which spreads them over the loop: 11
      // series in 30 s make slots of about 2.7 s. Place, size and distance are drawn once per
      // series, so all its calls come from one frog; size shifts its resonances together.
      const start = ((n + dice.roll()) * SECONDS) / series,
        pan = dice.between(-0.9, 0.9),
        size = dice.about(0.12),
        own: Frog = { ...frog, sac: frog.sac.map(([hz, g, d]) => [hz * size, g, d]) },
        calls = Math.round(dice.between(...count)),
        away = far * dice.between(0.8, 1.2)
      for (let k = 0; k < calls; k++) {
        // Swells and fades over the series: three calls get 0.84, 1 and 0.84. Dividing by calls +
        // 1 keeps the first and last from being silent.
        const wave = Math.sin((Math.PI * (k + 1)) / (calls + 1)) ** 0.5
        stage.add(distant(croak(own, dice), away), start + (k / rate) * dice.about(0.02), {
          pan,
          gain: gain * wave * dice.about(0.1),
          room: 0.06 + 0.3 * away,
        })
      }
    }
  }
  // At 5.2 calls a second, 14 calls stretch over 2.5 s; the pond frog's 4 calls at 1.7 take about
  // 1.8 s.
  frogs(RICE_FROG, 11, [5, 14], 5.2, 0.65, 0.9)
  frogs(POND_FROG, 5, [2, 4], 1.7, 0.5, 0.8)
  // Called twice below, so that the two beds are drawn from different noise.
  const hush = () => {
    const stir = drift(dice, SECONDS, 4, 0.5, 1)
    return times(
      around(white(SECONDS, dice), (w) => bandpass(w, 500, 0.4)),
      (t) => 0.012 * stir(t),
    )
  }
  return stage.spread([hush(), hush()]).mix()
}

const frogs: Recording = { name: 'amb_frogs', family: 'ambience', loop: true, sound: night }
export default frogs
