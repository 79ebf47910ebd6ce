/** From the first thaw to the great heat, in the year's order. */
import { points, type Triple } from '../../kit/icon'
import { tree, hut, shoot, seedlings, furrows, blossomTwig, ears, swallow, water } from './marks'
import { W, type View, MORNING, NOON, GREY, SPRING, SUMMER } from './view'

/**
 * Each entry spreads SPRING or SUMMER first and sets its own fields after it, so the later value
 * wins: the first view replaces the season's ground ['grass', 3] with ['grass', 2]. With the
 * spread moved below, the season would undo such a choice. Six spring entries come before six
 * summer ones.
 */
export const SPRING_SUMMER: readonly View[] = [
  // the east wind thaws the ground: shoots, a twig in bud, the last snow
  {
    ...SPRING,
    sky: MORNING,
    ground: ['grass', 2],
    snow: 0.32,
    things: (i) => {
      blossomTwig(i, '80,6 62,12 46,10 34,15', '60,9 48,13 37,11', 'blossom', 3)
      shoot(i, 22, 57, 17)
      shoot(i, 34, 61, 11)
      shoot(i, 12, 61, 8)
    },
  },
  // rain, and an umbrella of oiled paper
  {
    ...SPRING,
    sky: GREY,
    fall: 'rain',
    things: (i) => {
      hut(i, 50, 42)
      i.on('water', 3).blob(60, 56, 13, 3.4).blob(16, 60, 10, 2.4)
      // The pole and the canopy share no anchor: the ribs all start at 30,31, just under the
      // canopy's top corner at 30,30, so moving the umbrella means shifting every one of these
      // strings.
      i.on('wood', 4).tube('31,38 38,58', 0.9)
      i.on('red', 3)
        .poly('14,44 20,34 30,30 41,32 49,41 40,41 33,42 23,44')
        .on('red', 4)
        .line('30,31 23,43', 5)
        .line('30,31 33,41', 5)
        .line('30,31 41,40', 5)
    },
  },
  // thunder wakes what sleeps in the earth
  {
    ...SPRING,
    sky: '3c4a68 586a86 8394a0 b9c0b0',
    fall: 'drizzle',
    things: (i) => {
      i.on('straw', 5).poly('50,2 58,2 52,13 59,13 44,31 48,18 42,18')
      furrows(i, 46)
      seedlings(i, [53, 61])
      i.on('leaf', 3)
        .blob(16, 42, 6, 4.4)
        .blob(11, 38.5, 2.2)
        .blob(18, 37.5, 2.2)
        .on('ink', 0)
        .dot(0, '10,38 18,37')
        .on('sprout', 4)
        .line('12,43 19,43', 4)
    },
  },
  // swallows, a peach tree, sown beds
  {
    ...SPRING,
    sky: MORNING,
    fall: 'petals',
    things: (i) => {
      furrows(i, 50)
      seedlings(i, [57])
      tree(i, 60, 50, 'blossom', 4, 1.15)
      swallow(i, 13, 12)
      swallow(i, 32, 24)
    },
  },
  // willows and a kite
  {
    ...SPRING,
    sky: MORNING,
    fall: 'drizzle',
    things: (i) => {
      i.on('bark', 3).tube('74,64,3.6 72,30,2.6 66,4,2')
      // Nine strands start 4 apart. The remainders make their lengths look irregular yet equal in
      // each run: strands 0, 1, 2 and 3 end at y 26, 33, 40 and 32.
      for (let k = 0; k < 9; k++)
        i.on('sprout', k % 2 ? 2 : 3).tube(
          [
            [50 + k * 4, 0],
            [47 + k * 4 + (k % 3), 14],
            [48 + k * 4, 26 + ((k * 7) % 15)],
          ],
          1,
        )
      i.on('red', 3)
        .poly('20,6 30,16 20,28 11,16')
        .on('straw', 4)
        .line('20,7 20,27', 4)
        .line('12,16 29,16', 4)
      i.on('red', 3).line('20,29 17,34 21,38 18,43', 3)
    },
  },
  // rain on the last spring sowing
  {
    ...SPRING,
    sky: GREY,
    fall: 'rain',
    things: (i) => {
      furrows(i, 42)
      seedlings(i, [49, 59], 1.15)
      i.on('straw', 3)
        .poly('50,46 58,34 62,34 72,46 66,48 56,48')
        .line('55,42 67,42', 1)
        .line('53,45 69,45', 1)
    },
  },
  // the trellis turns green
  {
    ...SUMMER,
    sky: NOON,
    light: [14, 12, 6, 'f4c46a fbe49a'],
    things: (i) => {
      for (const x of [22, 44, 66])
        i.on('bamboo', 4).tube(
          [
            [x, 62],
            [x + 2, 14],
          ],
          1.2,
        )
      i.on('bamboo', 4).tube('16,18 76,15', 1.2).tube('16,32 76,30', 1.1)
      // Scattered without chance: 13 shares no factor with 54, nor 7 with 26, so no two of the 17
      // leaves have the same x or the same y. Leaf 5 lands at x 20 + 65 % 54 = 31 and y 15 + 35 %
      // 26 = 24.
      for (let k = 0; k < 17; k++)
        i.on('leaf', 3 + (k % 2)).blob(20 + ((k * 13) % 54), 15 + ((k * 7) % 26), 4.6, 3.6)
      // Each fruit widens from radius 1.6 to 2.2 on its way down, with a dot 2 below its end: the
      // point 61,34 puts the dot at 60,47.
      for (const [x, y] of points('32,36 52,40 61,34'))
        i.on('leaf', 4)
          .tube([
            [x, y, 1.6],
            [x - 1, y + 11, 2.2],
          ])
          .on('straw', 5)
          .dot(5, [x - 1, y + 13])
    },
  },
  // the wheat fills
  { ...SUMMER, sky: NOON, things: (i) => ears(i, 'straw', false) },
  // seedlings set in flooded fields
  {
    ...SUMMER,
    sky: GREY,
    fall: 'drizzle',
    horizon: 30,
    things: (i) => {
      hut(i, 8, 33)
      water(i, 36)
      i.on('earth', 3).box(0, 35, W, 2).box(0, 49, W, 2)
      // Two rows of eight tufts, x 7 to 77. The middle blades reach up to y 38 and 53, which keeps
      // each row below the earth band that starts at 35 or 49.
      for (const y of [44, 59])
        for (let x = 7; x < 78; x += 10)
          i.on('sprout', 3)
            .line(
              [
                [x, y],
                [x - 2, y - 5],
              ],
              4,
            )
            .line(
              [
                [x, y],
                [x, y - 6],
              ],
              3,
            )
            .line(
              [
                [x, y],
                [x + 2, y - 5],
              ],
              4,
            )
    },
  },
  // the longest day: the sun stands high, the shade is small
  {
    ...SUMMER,
    sky: NOON,
    light: [24, 14, 10, 'f6b24e fbd77e fff2b8'],
    things: (i) => {
      i.on('grass', 0).blob(56, 55, 17, 3.6)
      tree(i, 56, 54, 'leaf', 4, 1.25)
      i.on('stone', 4).poly('8,50 24,50 22,58 10,58').on('water', 3).blob(16, 50, 7, 2.2)
    },
  },
  // lotus
  {
    ...SUMMER,
    sky: NOON,
    horizon: 26,
    things: (i) => {
      water(i, 30)
      // The third number is the half width; the height is 0.42 of it, so a leaf of 12 is about 5
      // high and seems to lie flat on the water. Leaves further up are smaller, for distance.
      for (const [x, y, r] of points<Triple>('14,50,12 64,55,13 38,37,8 72,37,7'))
        i.on('leaf', 3)
          .blob(x, y, r, r * 0.42)
          .line(
            [
              [x, y],
              [x + r * 0.7, y - 2],
            ],
            5,
          )
      i.on('leaf', 3).tube('42,62 40,36', 1)
      // Petals go in pairs mirrored about x 40, tips at 28 and 52, then 33 and 47, and the single
      // middle one comes last.
      i.on('blossom', 2)
        .leaf(40, 36, 28, 27, 8)
        .on('blossom', 2)
        .leaf(40, 36, 52, 27, 8)
        .on('blossom', 3)
        .leaf(40, 37, 33, 20, 8)
        .on('blossom', 3)
        .leaf(40, 37, 47, 20, 8)
        .on('blossom', 4)
        .leaf(40, 38, 40, 18, 9)
    },
  },
  // melon and fan against the heat
  {
    ...SUMMER,
    sky: 'd8b070 e8c884 f2dca0 f8eabc',
    light: [62, 12, 8, 'dd6a40 f09a58'],
    things: (i) => {
      i.on('straw', 3).poly('4,50 76,50 80,64 0,64').line('6,55 74,55', 1).line('3,60 77,60', 1)
      i.on('leaf', 3).blob(24, 44, 15, 13)
      // These lines choose no ramp themselves and rely on the 'leaf' set just before, so no other
      // `on` may come between.
      for (const stripe of ['16,33 13,41 15,52', '24,31 22,42 24,55', '32,33 34,42 32,53']) i.line(stripe, 1)
      i.on('leaf', 4)
        .poly('38,46 68,42 66,52 58,58 46,57')
        .on('rice', 4)
        .poly('39,46 67,42 64,50 57,55 47,54')
        .on('berry', 3)
        .poly('41,46 65,43 62,49 56,53 48,52')
        .on('ink', 0)
        .dot(0, '48,48 54,49 59,46 53,46')
    },
  },
]
