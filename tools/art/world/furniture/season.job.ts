/** What stands in the yard for a few days of the year. */
import { job, spriteOutputs } from '../../kit/job'
import { crown, dots, masses } from '../../kit/foliage'
import { board, disc, drum } from '../../kit/joinery'
import { leaf } from '../../kit/leaves'
import type { RampName } from '../../kit/palette'
import { Picture, pic, stamp, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import { jar, pole } from '../../kit/vessels'
import { paperLantern } from './lanterns'

/** Three lanterns on one short pole; the wind moves the lower ones. */
const lanternString = () =>
  sheet(
    [0, 1].map((sway) =>
      pic(32, 48, (p) => {
        disc(p, 8, 44, 7, 2.8, 'stone', (u, v) => 3.6 - u - v)
        board(p, 6, 3, 4, 41, 'bamboo', 3.4, 3)
        pole(p, 4, 4, 29, 4, 2, 'bamboo', 4)
        // The cord below y = 22 moves with the sway, so that it stays behind the lanterns drawn
        // over it next.
        for (let y = 6; y < 36; y++) p.put(20 + (y > 22 ? sway : 0), y, tone('straw', 3))
        paperLantern(p, 20, 7, 6.4, 10)
        paperLantern(p, 20 + sway, 18, 6.4, 10)
        // The swing grows downward: in the second cell the top lantern stays, the middle one moves
        // 1 px and this one 2 px.
        paperLantern(p, 20 + sway * 2, 29, 6.4, 10)
      }),
    ),
    2,
  )
/** Mugwort and sweet flag, tied with red. */
const mugwort = () => {
  const p = pic(
    16,
    32,
    (p) => {
      // Angles are radians near -1.57, which is straight up because y grows downward. All four
      // blades share the root (8, 24), where the tie later hides the join.
      for (const [a, len, s] of [
        [-1.95, 20, 2.4],
        [-1.2, 20, 2],
        [-1.72, 23, 3],
        [-1.4, 22, 2.6],
      ] as const)
        leaf(p, { x: 8, y: 24, len, angle: a, half: 1.2, ramp: 'bamboo', s, droop: 0 })
      for (const [x, y, a] of [
        [6, 18, -2.5],
        [10, 17, -0.7],
        [6, 13, -2.4],
        [10, 12, -0.8],
        [8, 10, -1.6],
        [5, 22, -2.8],
        [11, 22, -0.4],
      ] as const)
        leaf(p, { x, y, len: 6, angle: a, half: 1.7, ramp: 'pine', s: 3.2, droop: 0.1 })
      // Seven rows of cut stems below the tie. From the fifth row on, columns 5 and 6 move left
      // and 9 and 10 move right while 7 and 8 stay, which opens a gap on either side and makes the
      // bundle spread.
      for (let k = 0; k < 7; k++)
        for (let x = 5; x < 11; x++)
          p.put(
            x + (k > 3 && x < 7 ? -1 : k > 3 && x > 8 ? 1 : 0),
            24 + k,
            tone('bamboo', (x & 1 ? 3 : 1.6) - k * 0.1),
          )
    },
    0.66,
    0.92,
  )
  // The tie goes on after the leaves and stems, over the place where they meet: a light row, a
  // dark row below it and a small knot at the right.
  p.rect(5, 22, 6, 1, tone('red', 4)).rect(5, 23, 6, 1, tone('red', 2))
  stamp(p, 10, 23, 'aa/.a/aa', { a: tone('red', 3) })
  return p
}
/** A paper rabbit on wheels, lit from inside. */
const rabbit = () => {
  const p = pic(24, 28, (p) => {
    for (const x of [6, 17])
      disc(p, x, 23.5, 3.4, 3.4, 'wood', (u, v) => (Math.hypot(u, v) < 0.4 ? 1 : 4 - u))
    board(p, 3, 20, 18, 2, 'bamboo', 3.6, 3)
    // Each ear climbs from y = 10 to y = 2 while x drifts toward `tip`. For the left ear the last
    // step is 7 - 2 * 8 / 9 = 5.2, which rounds to 5. The body and head follow, so they cover the
    // roots of the ears.
    for (const [x, tip] of [
      [7, 5],
      [11, 13],
    ] as const)
      for (let k = 0; k < 9; k++)
        p.rect(Math.round(x + ((tip - x) * k) / 9), 10 - k, 3, 1, tone('cream', 4.6))
    // The dimmer bands across the body stand for the ribs under the paper. Adding 2 to u keeps the
    // band number positive on the left half, so the remainder is 0 or 1 and never -1.
    disc(
      p,
      14,
      15.4,
      8.4,
      5.6,
      'cream',
      (u, v) => 5 - u * 0.7 - v * 0.8 - (Math.floor((u + 2) * 3.2) % 2 ? 0.5 : 0),
    )
    disc(p, 8.6, 12, 5.4, 4.8, 'cream', (u, v) => 5.2 - u * 0.5 - v * 0.8)
    disc(p, 21.4, 13, 2, 2, 'cream', () => 5)
  })
  // The odd offset puts the inner ears at x = 7 and x = 12, inside the two leaning ears.
  for (const x of [8, 12]) p.rect(x - (x > 9 ? 0 : 1), 4, 1, 5, tone('blossom', 3))
  disc(p, 15, 15.6, 3.4, 2.4, 'gold', (u, v) => (Math.hypot(u, v) < 0.6 ? 5 : 4))
  p.rect(6, 11, 2, 2, tone('berry', 2))
  p.rect(3, 13, 1, 1, tone('berry', 3))
  // The collar sits where head and body meet; its last two pixels rise by one to follow the neck.
  for (let x = 8; x < 14; x++) p.put(x, 16 - (x > 11 ? 1 : 0), tone('red', 3))
  return p
}
const osmanthus = () => {
  const p = pic(36, 48, (p) => {
    board(p, 16, 20, 4, 16, 'bark', 2.6, 3)
    jar(p, 18, 34, 11, 13, 'red', 2.2)
    disc(p, 18, 34, 10, 3.4, 'red', (u) => 4 - u * 0.6)
    disc(p, 18, 34.4, 8, 2.2, 'soil', () => 1.4)
    // Rim and soil have just covered the foot of the trunk, so it is painted again over them, with
    // a lit column on its left.
    p.rect(16, 27, 4, 7, tone('bark', 2)).rect(16, 27, 1, 7, tone('bark', 4))
  })
  // Crown and blossoms share a layer of their own, so the gold dots are worked out against the
  // foliage and not against pot or trunk.
  const green = new Picture(36, 48)
  crown(green, masses(18, 14.5, 16.5, 13.6, 7, 7, 791), { ramp: 'osm', seed: 792, cover: 0.8, rag: 4 })
  dots(green, 'gold', 793, 0.85)
  return p.blit(green, 0, 0)
}
/** Yellow and white heads, pot beside pot. */
const chrysanthemums = () =>
  pic(
    32,
    36,
    (p) => {
      const pot = (x: number, y: number, r: number, glaze: RampName) => {
        // The inner minus makes the lip lighter: with u = 0 the tone is 4.1 in the top fifth and
        // 3.2 below it.
        drum(p, x, y, r, r * 0.36, 7, glaze, (u, v) => 3.2 - u - (v < 0.2 ? -0.9 : 0))
        disc(p, x, y, r, r * 0.36, glaze, (u) => 4.4 - u * 0.5)
      }
      const head = (x: number, y: number, r: number, ramp: RampName) => {
        // The dark disc one pixel lower is the underside of the head. It must come first, or it
        // would hide the petals.
        disc(p, x, y + 1, r, r * 0.86, ramp, () => 1.4)
        disc(p, x, y, r, r * 0.86, ramp, (u, v) => {
          const d = Math.hypot(u, v)
          // A full turn is cut into eleven parts that alternate light and dark. Beyond 0.62 of the
          // radius the parts shift by half a step, so the outer petals sit between the inner ones.
          // Adding 2 keeps the angle positive for the parity test.
          return d < 0.26
            ? ramp === 'rice'
              ? 2.6
              : 2
            : (Math.floor((Math.atan2(v, u) / 6.283 + 2) * 11 + (d > 0.62 ? 0.5 : 0)) & 1 ? 4.8 : 3.4) -
                u * 0.4 -
                v * 0.6
        })
      }
      // The rear pot comes first and the two at y = 26 overlap it. Within a pot the order is
      // vessel, leaves, heads, so the blossoms hide where the leaves start.
      for (const [x, y, r, glaze, ramp] of [
        [16, 21, 6, 'earth', 'gold'],
        [8, 26, 6.6, 'blue', 'gold'],
        [24, 26, 6.6, 'red', 'rice'],
      ] as const) {
        pot(x, y, r, glaze)
        for (const a of [-2.7, -0.45, -2.2, -0.95, -1.57])
          leaf(p, { x, y, len: 8, angle: a, half: 2, ramp: 'leaf', s: 2.6, droop: 0.15 })
        head(x - 3.6, y - 8, 4, ramp)
        head(x + 3.8, y - 7.4, 3.8, ramp)
        head(x, y - 11.6, 4.2, ramp)
      }
    },
    0.62,
    0.9,
  )

export default job('season furniture', () =>
  spriteOutputs('v119/furn', {
    furn_lantern_string: lanternString(),
    furn_mugwort: mugwort(),
    furn_rabbit_lantern: rabbit(),
    furn_osmanthus_pot: osmanthus(),
    furn_chrysanthemum_pot: chrysanthemums(),
  }),
)
