/** The mine's seals of danger, and the boards that tell the floor. */
import { type Icon, drawIcon } from '../../kit/icon'
import { hash, noise } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { type Picture, pic, tone } from '../../kit/picture'

/** A chipped stamp in the colour of the danger. */
const seal = (ramp: RampName, s: number, sign: (i: Icon) => unknown) =>
  drawIcon((i) => {
    i.on(ramp, s).poly('3,1 21,1 23,3 23,20 21,23 3,23 1,21 1,3')
    i.dot(s - 1, '4,21 5,21 20,3 19,2 21,18')
    sign(i)
  })
export const seals = (): Record<string, Picture> => ({
  // three breaths of bad air
  seal_miasma: seal('moss', 1, (i) => {
    for (const [y, x] of [
      [7, 0],
      [12, 1],
      [17, 0],
    ] as const)
      i.on('sprout', 4).tube([
        [4 + x, y + 1, 1],
        [8 + x, y - 1.4, 1.1],
        [12 + x, y + 1, 1.1],
        [16 + x, y - 1.4, 1.1],
        [19, y, 0.8],
      ])
  }),
  // a cracked roof over falling stones
  seal_collapse: seal('orange', 1, (i) =>
    i
      .on('cream', 4)
      .poly('3,4 21,4 21,8 14,8 13,11 11,8 3,8')
      .on('dark', 1)
      .line('12,4 11,6 13,8', 0)
      .on('stone', 5)
      .poly('6,12 10,11 11,15 7,16')
      .on('stone', 5)
      .poly('14,13 18,13 19,17 15,18')
      .on('stone', 4)
      .poly('9,18 12,17 13,20 10,21'),
  ),
  // a lamp without a flame
  seal_oil: seal('blue', 1, (i) =>
    i
      .on('gold', 3)
      .poly('5,13 19,13 17,18 7,18')
      .on('gold', 4)
      .box(9, 18, 6, 2)
      .on('gold', 2)
      .line('11,12 12,10', 1)
      .on('rice', 3)
      .tube('12,9,.8 10,7,.9 13,5,.9 11,3,.7'),
  ),
})
/** A plank on two nails; the rest platform's has a rope wound round its ends. */
const plaque = (rest: boolean) =>
  pic(128, 20, (p) => {
    for (let x = 0; x < 128; x++) {
      const end = Math.min(x, 127 - x),
        [top, bottom] = [
          1 + (end < 3 ? 3 - end : hash(x >> 3, 1) > 0.8 ? 1 : 0),
          19 - (end < 3 ? 3 - end : hash(x >> 3, 2) > 0.8 ? 1 : 0),
        ]
      for (let y = top; y < bottom; y++) {
        const grain = (noise(x, y * 6, 17, rest ? 8 : 3) - 0.5) * 1.5
        p.put(
          x,
          y,
          tone(
            rest ? 'wood' : 'dark',
            (rest ? 2.5 : 2.3) + grain + (y === top ? 1.3 : y === bottom - 1 ? -1.4 : 0),
          ),
        )
      }
    }
    for (const x of [6, 119])
      if (rest) for (let y = 1; y < 19; y++) p.rect(x - 2, y, 5, 1, tone('straw', y % 3 ? 3.6 : 1.6))
      else p.rect(x, 9, 2, 2, tone('iron', 4)).put(x, 9, tone('iron', 5))
  })
export const plaques = (): Record<string, Picture> => ({ plaque: plaque(false), plaque_rest: plaque(true) })
