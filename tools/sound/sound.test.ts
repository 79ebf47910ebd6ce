/*
 * These tests hold the sound kit to what an ear would notice: pitch, the joint of a loop, and the
 * reading of a score. Pitch is measured from the rendered samples through a Fourier transform, not
 * taken from the settings. The dice have fixed seeds, so a failure can be repeated.
 */
import { expect, test } from 'vitest'
import { Dice } from './kit/dice'
import { encode } from './kit/encode'
import { fft } from './kit/fft'
import { lowpass, around } from './kit/filter'
import { master } from './kit/master'
import { seam } from './kit/measure'
import { strew, white } from './kit/noise'
import { blow, DIZI, XIAO } from './kit/pipe'
import { YARD, Stage } from './kit/room'
import { read } from './kit/score'
import { GUQIN, GUZHENG, PIPA, pluck } from './kit/string'
import { contact, resonate } from './kit/strike'
import { RATE, times, type Wave } from './kit/wave'

/** Cents between the strongest pitch around `hz` and `hz`. */
function off(sound: Wave, hz: number): number {
  // Skips the first 4000 samples, where the attack is, and fades both ends of the rest. The sound
  // needs at least 69,536 samples, or the sums turn into NaN.
  const n = 65536,
    re = Float64Array.from({ length: n }, (_, i) => sound[i + 4000]! * (1 - Math.cos((2 * Math.PI * i) / n))),
    im = new Float64Array(n)
  fft(re, im)
  const power = (k: number) => Math.log(re[k]! ** 2 + im[k]! ** 2)
  let top = Math.round((hz * 0.94 * n) / RATE)
  for (let k = top; k < (hz * 1.06 * n) / RATE; k++) if (power(k) > power(top)) top = k
  // At 44100 samples a second a bin is 0.67 Hz wide, some 12 cents at 98 Hz, too coarse for a
  // limit of 3. A parabola through three log powers finds the peak between bins: 1, 3, 2 puts it
  // 1/6 of a bin up.
  const [a, b, c] = [power(top - 1), power(top), power(top + 1)]
  return 1200 * Math.log2(((top + (a - c) / (2 * (a - 2 * b + c))) * RATE) / n / hz)
}

test('every instrument is in tune over its range', () => {
  for (const hz of [98, 220, 587.3, 1046.5]) {
    for (const string of [GUQIN, GUZHENG, PIPA])
      expect(Math.abs(off(pluck(string, hz, new Dice('a'), { seconds: 2 }), hz))).toBeLessThan(3)
    for (const pipe of [XIAO, DIZI])
      expect(Math.abs(off(blow(pipe, hz, 0.6, 2, new Dice('a')), hz))).toBeLessThan(5)
  }
})

test('a loop closes, and goes on at both ends of its file', async () => {
  // The drops last 2 seconds but start at 1.7, so they run past the end of the stage and have to
  // come round to its beginning.
  const dice = new Dice('loop'),
    bed = around(white(2, dice), (w) => lowpass(w, 1500)),
    drops = strew(2, dice, 80, () => resonate(contact(0.001), [[900, 1, 0.3]], 0.4), true),
    stage = new Stage(2, YARD, true).add(times(bed, 0.2)).add(drops, 1.7)
  const sound = master(stage.mix(), { level: -20, measure: 'whole', press: 4, loop: true })
  for (const channel of sound) expect(seam(channel)).toBeLessThan(4)
  expect(await encode(sound, 0, true)).toEqual(await encode(sound, 0, true))
})

test('numbered notation is read, and a bar that is not full is refused', () => {
  const notes = read("1. 5,_ /6' - | 3 0 - 2", 200)
  // Rests give no note but take their time: after the 3 on beat 4, `0 -` fills two beats and the 2
  // falls on beat 7.
  expect(notes.map(({ beat, beats, hz, marks, last }) => [beat, beats, Math.round(hz), marks, last])).toEqual(
    [
      [0, 1.5, 200, '', false],
      [1.5, 0.5, 150, '', false],
      [2, 2, 673, '/', false],
      [4, 1, 252, '', true],
      [7, 1, 224, '', true],
    ],
  )
  expect(() => read('1 2 3 |', 200)).toThrow('full')
})
