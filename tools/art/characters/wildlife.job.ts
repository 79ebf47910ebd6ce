/** Small wild creatures, eight cells of 32 a round, all looking to the right. */
import { Icon } from '../kit/icon'
import { job } from '../kit/job'
import { sheet } from '../kit/sheet'

/**
 * The angle runs over k/8 of a full turn and stops at seven eighths. Cell 7 therefore leads back
 * into cell 0 without repeating it, and the loop shows no pause.
 */
const cycle = (draw: (i: Icon, turn: number) => void) =>
  sheet(
    Array.from({ length: 8 }, (_, k) => {
      const i = new Icon(32)
      draw(i, (k / 8) * Math.PI * 2)
      return i.render()
    }),
    8,
  )

/** It gathers, leaps and lands; the gathered cell is also how it sits. */
const squirrel = () =>
  cycle((i, turn) => {
    // Both ends of each at() pair are blended by far, which is 0 at k = 0, 0.5 at k = 2, 1 at k =
    // 4 and 0.5 again at k = 6. Since that alone would make the way back equal the way out, land
    // lowers the feet while the sine is negative: they stand at 27.5 for k = 2 but at 28 for k =
    // 6.
    const far = 0.5 - 0.5 * Math.cos(turn), // 0 gathered, 1 stretched out
      land = Math.sin(turn) < 0 ? 1 : 0,
      at = (near: number, out: number) => near + (out - near) * far,
      leg = (x: number, out: number, tone: number, from: number) =>
        i.on('autumn', tone).tube([
          [from, 25, 1.5],
          [at(x, out), at(28.5, 26.5 + land), 0.9],
        ])
    // Paint order gives the depth here: tail and darker legs first, then the body over their upper
    // ends, then the lighter legs and the head on top.
    i.on('autumn', 3).tube([
      [at(11, 11.5), at(26, 24), 1.6],
      [at(6, 8), at(23.5, 23), 3],
      [at(5, 5.4), at(17, 21), 3.2],
      [at(8.4, 3.4), at(12.5, 19), 1.8],
    ])
    leg(14, 8, 1, 13)
    leg(20, 26, 1, 18)
    i.on('autumn', 2).blob(at(14.5, 15.5), at(23.6, 22.8), at(5.4, 7), at(4.6, 3.4), at(-0.35, 0))
    i.on('cream', 3).blob(at(17, 18), at(25, 24.6), at(2.4, 4), 1.5)
    leg(12, 6.5, 2, 12)
    leg(19, 27, 2, 19)
    const [x, y] = [at(20.4, 23.4), at(18.6, 20)]
    i.on('autumn', 2)
      .tube([
        [x - 1.6, y - 2, 0.9],
        [x - 2.2, y - 5, 0.5],
      ])
      .on('autumn', 2)
      .blob(x, y, 3.5, 3)
      .on('cream', 4)
      .blob(x + 2, y + 1.4, 1.6, 1.2)
    i.on('ink', 0).dot(
      0,
      [Math.floor(x + 0.8), Math.floor(y - 0.6)],
      [Math.floor(x + 3.2), Math.floor(y + 0.4)],
    )
  })

/** A swallow: long wings that beat from above its back to below its breast. */
const swallow = () =>
  cycle((i, turn) => {
    // With up at 1 the tip of the longer wing lies 10 above y, and at -1 it lies 10 below, so it
    // swings between about 6 and 26 and stays inside the 32 cell. The body's bob follows the sine,
    // a quarter turn out of step with the beat.
    const up = Math.cos(turn),
      lift = Math.sin(turn) * 0.8,
      y = 16 + lift,
      wing = (x: number, tone: number, reach: number) =>
        i.on('blue', tone).poly([
          [x + 2.5, y - 0.5],
          [x - 3, y + 1],
          [x - 6.5, y - up * reach * 0.75],
          [x - 7.5, y - up * reach],
          [x - 2, y - up * reach * 0.72],
        ])
    // The far wing has to come before the body, which hides its root; the near one is painted
    // last.
    wing(19.5, 1, 8)
    i.on('blue', 2).poly([
      [12, y - 1],
      [12, y + 1.6],
      [3.5, y + 2.6],
      [7.5, y + 0.4],
      [3.5, y - 1.8],
    ])
    i.on('blue', 2)
      .blob(16, y, 6, 2.7)
      .on('rice', 4)
      .blob(17, y + 1.5, 4.4, 1.4)
    i.on('blue', 2)
      .blob(21.4, y - 1, 2.6, 2.3)
      .on('red', 3)
      .blob(22.4, y + 0.6, 1.3, 0.9)
    i.on('ink', 1)
      .dot(1, [24, Math.floor(y - 0.6)])
      .dot(0, [22, Math.floor(y - 1.4)])
    wing(17.5, 2, 10)
  })

export default job('wildlife', () => ({
  'characters/wildlife/squirrel.webp': squirrel(),
  'characters/wildlife/bird.webp': swallow(),
}))
