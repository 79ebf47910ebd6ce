/** What belongs to the cat alone. */
import { job, spriteOutputs } from '../../kit/job'
import { board, disc, drum } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { type Picture, pic, stamp, tone } from '../../kit/picture'

/**
 * The parity of a column number plus a row number makes the checker. At u = 0, v = 0 the sum is 17
 * + 0, which is odd, so the shade is 3.2 + 0.7 = 3.9; the next row down flips to 3.2 - 0.6 = 2.6.
 */
const weave = (u: number, v: number) =>
  3.2 - u * 0.8 + ((Math.floor((u + 1) * 17) + Math.floor(v * 4)) & 1 ? 0.7 : -0.6)

/** A basket with a blue cushion and a little pillow. */
const cushioned = () =>
  pic(64, 44, (p) => {
    // Everything from here on is laid from back to front, so moving a call changes what covers
    // what.
    drum(p, 32, 22, 30, 12, 8, 'straw', weave)
    // The angle times 10 is cut into bands numbered -32 to 31. The two that meet at the left have
    // different parity, so the light and dark plaiting runs on over the seam.
    disc(
      p,
      32,
      21,
      30,
      13.4,
      'straw',
      (u, v) => 4.3 - u * 0.5 + (Math.floor(Math.atan2(v, u) * 10) & 1 ? 0.4 : -0.5),
    )
    // This shadow reaches up to row 10.4 and the cushion only to 12.4, while at the front the
    // cushion hangs lower and hides it. What stays visible is a dark gap along the back.
    disc(p, 32, 21, 26, 10.6, 'dark', () => 1)
    disc(p, 32, 22.4, 25, 10, 'blue', (u, v) => 3.5 - u * 0.7 - v * 0.7)
    // Here the shade rises with u and v, where the cushion's falls. The reversed light makes the
    // patch read as a hollow.
    disc(p, 31, 22, 17, 6, 'blue', (u, v) => 2.2 + u * 0.5 + v * 1.1)
    for (const [x, y] of [
      [13, 24],
      [22, 28],
      [33, 29],
      [44, 27],
      [51, 22],
      [30, 22],
      [21, 20],
    ] as const)
      stamp(p, x, y, '.5/5.5/.5', { 5: tone('rice', 4) })
    // The same ellipse twice, 1.2 rows apart: the dark one is left showing below as the pillow's
    // thickness.
    disc(p, 43, 16.6, 9, 4.6, 'red', () => 1.4)
    disc(p, 43, 15.4, 9, 4.6, 'red', (u, v) => 3.9 - u * 0.7 - v)
    stamp(p, 40, 13, 'g.g.g/.ggg/..g', { g: tone('gold', 4) })
  })

/** A little house of brocade: round door, quilted roof, a tassel on top. */
const brocade = () =>
  pic(72, 56, (p) => {
    drum(p, 36, 41, 33, 10, 4, 'wood', (u) => 2.8 - u)
    disc(p, 36, 41, 33, 10.4, 'gold', (u) => 2.8 - u * 0.7)
    for (let y = 18; y < 50; y++)
      for (let x = 5; x < 67; x++) {
        // x = 5 gives u = -1.017, so 1 - u * u is negative; without the clamp the root would be
        // NaN. The next line then drops that pixel. The lower edge curves from row 41 at the sides
        // to 49 in the middle.
        const u = (x + 0.5 - 36) / 30,
          low = 41 + Math.sqrt(Math.max(0, 1 - u * u)) * 8
        if (Math.abs(u) >= 1 || y > low) continue
        // Odd bands of eight rows are shifted by 5, half the repeat of 10. A mark is a block of 3
        // by 3 without its centre, so a ring of eight pixels.
        const flower = (x + (Math.floor(y / 8) & 1 ? 5 : 0)) % 10,
          mark = flower > 3 && flower < 7 && y % 8 > 2 && y % 8 < 6 && !(flower === 5 && y % 8 === 4)
        p.put(x, y, mark ? tone('gold', 3.6 - u) : tone('red', 3 - u * 0.9 - (y > low - 3 ? 1 : 0)))
      }
    // roof in eight quilted folds
    for (let y = 4; y < 28; y++)
      for (let x = 0; x < 72; x++) {
        const v = (y - 4) / 21,
          half = 4 + 31 * Math.sin(Math.min(1, v) * 1.5) ** 0.9,
          u = (x + 0.5 - 36) / half
        // The width test has to come first, as it keeps the root below from seeing a negative
        // number.
        if (Math.abs(u) > 1 || y > 20 + Math.sqrt(1 - u * u) * 6) continue
        // asin spaces the folds as on a round body, so they narrow toward the sides. f runs from 0
        // to 1 within a fold; u = 0 gives 3 % 1 = 0, a dark seam on the middle line.
        const f = ((Math.asin(u) / Math.PI + 0.5) * 6) % 1,
          hem = y > 17 + Math.sqrt(1 - u * u) * 6
        p.put(
          x,
          y,
          hem
            ? tone('gold', 3.4 - u + (x & 1 ? -0.6 : 0.4))
            : tone('blue', 3.2 - u * 0.9 + (f < 0.12 ? -1.4 : f < 0.35 ? 0.7 : f > 0.8 ? -0.5 : 0)),
        )
      }
    disc(p, 36, 5, 4, 3.6, 'gold', (u, v) => 4 - u - v)
    disc(p, 36, 39, 14.5, 11, 'gold', (u) => 3.4 - u)
    disc(p, 36, 39.5, 12.5, 9.4, 'dark', () => 0)
    disc(p, 36, 44.5, 11.4, 4, 'cream', (u, v) => 3.8 - u * 0.6 - v * 0.7)
  })

const post = () =>
  pic(24, 48, (p) => {
    disc(p, 12, 42, 11, 4.6, 'wood', () => 1.2)
    disc(p, 12, 40.6, 11, 4.6, 'wood', (u) => 4.3 - u)
    for (let y = 9; y < 42; y++)
      for (let x = 8; x < 16; x++) {
        // x runs from 8 to 15, so u stays within 0.875 and the root is real. One row in three is a
        // dark groove; in the two outermost columns it sits one row higher, which bends the rope
        // round the post.
        const u = (x - 11.5) / 4,
          turn = (y * 2 - Math.round(Math.sqrt(1 - u * u) * 2) + 9) % 6
        // some of it is already in shreds
        const worn = y > 18 && y < 30 && hash(x, y, 5) > 0.72
        p.put(x, y, tone('straw', (turn < 2 ? 1.8 : 3.8) - u * 0.8 + (worn ? 1 : 0)))
      }
    for (const [x, y] of [
      [6, 23],
      [16, 26],
      [17, 20],
    ] as const)
      p.rect(x, y, 2, 1, tone('straw', 4))
    board(p, 7, 7, 10, 3, 'wood', 4, 2)
    disc(p, 12, 4.6, 4.4, 4.2, 'red', (u, v) => 3.7 - u - v + (noise(u * 9, v * 9, 2, 3) - 0.5) * 1.4)
  })

const yarn = () => {
  const p = pic(16, 16, (p) =>
    disc(p, 7, 8, 6.4, 6.4, 'red', (u, v) => {
      // The thread changes direction where u and v are equal, as if wound from two sides.
      const wound = Math.sin((u < v ? u * 1.2 + v * 0.4 : v * 1.3 - u * 0.5) * 11)
      return 3.5 - u * 0.8 - v * 0.9 + (wound > 0.35 ? 0.8 : wound < -0.5 ? -0.8 : 0)
    }),
  )
  // The loose end is added once pic has returned, so it is not part of what pic finishes.
  for (const [x, y] of [
    [11, 13],
    [12, 14],
    [13, 14],
    [14, 13],
    [15, 12],
  ] as const)
    p.put(x, y, tone('red', 3))
  return p
}
const fishToy = () =>
  pic(24, 12, (p) => {
    // The tail widens from one pixel at x = 15 to nine rows, less the notch, at x = 22. It comes
    // before the body, which covers its root.
    for (let x = 15; x < 23; x++)
      for (let y = -5; y <= 5; y++)
        if (Math.abs(y) <= (x - 14) * 0.62 && !(x > 20 && Math.abs(y) < 2))
          p.put(x, 6 + y, tone('blue', 2.6 - y * 0.12 + (x & 1 ? 0.5 : 0)))
    disc(p, 9, 6, 8.4, 5, 'blue', (u, v) => 3.9 - u * 0.4 - v * 1.1)
    for (let y = 3; y < 10; y++) p.put(6 + (y & 1), y, tone('rice', 4)) // a seam
    for (const [x, y] of [
      [10, 4],
      [13, 6],
      [10, 8],
    ] as const)
      p.rect(x, y, 2, 1, tone('rice', 4))
    p.rect(3, 4, 2, 2, tone('ink', 0))
  })

const bowlRound = (
  p: Picture,
  cx: number,
  fill: (u: number, v: number) => number,
  ramp: 'water' | 'earth',
) => {
  // Wall, rim, contents, in that order: the contents are 1.8 narrower than the rim on either side
  // and so leave a lip.
  drum(p, cx, 6, 7.2, 3, 5, 'earth', (u, v) => (v > 0.3 && v < 0.6 ? 4.6 : 2.8) - u)
  disc(p, cx, 6, 7.4, 3.4, 'earth', (u) => 4.8 - u * 0.5)
  disc(p, cx, 6.4, 5.6, 2.3, ramp, fill)
}
const bowls = () =>
  pic(32, 16, (p) => {
    bowlRound(p, 8, () => 1, 'earth')
    // little dried fish
    for (const [x, y] of [
      [4, 5],
      [7, 3],
      [7, 6],
    ] as const)
      stamp(p, x, y, 'aaa.b/abbb', { a: tone('iron', 4), b: tone('iron', 2) })
    bowlRound(p, 23.6, (u, v) => (v < -0.3 ? 2 : 3.4) + (u < -0.2 && v > 0 ? 1.4 : 0), 'water')
  })

export default job('cat things', () =>
  spriteOutputs('v119/furn', {
    furn_cat_bed_2: cushioned(),
    furn_cat_bed_3: brocade(),
    furn_scratch_post: post(),
    furn_yarn_ball: yarn(),
    furn_fish_toy: fishToy(),
    furn_cat_bowls: bowls(),
  }),
)
