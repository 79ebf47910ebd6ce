/*
 * Supplies the painters in ./litter with sizes, seeds and stick coordinates, and sorts the
 * finished pictures into output folders. The groups are spread into one object, so a key repeated
 * in a later group would replace the earlier one.
 */
import { job, spriteOutputs } from '../../kit/job'
import { branches, pebbles, rock, shoots, stump, weed, weedBig } from './litter'

/**
 * Stick rows are x0, y0, x1, y1, r0, r1, and leaf rows are x, y, angle. The thick end goes first,
 * because branches() paints a torn end at the start of a stick whose r0 is above 2: in v18_twig_3
 * the radii 2, 2.2 and 2.4 give two torn ends.
 */
export default job('litter', () => ({
  ...spriteOutputs('tiles/nature', {
    weed0: weed(0),
    weed1: weed(1),
    weed2: weed(2),
    stone: rock(32, 26, 14, 0.2),
    rock: rock(36, 30, 126, 0.75),
    rock_big: rock(68, 54, 107, 0.55),
    twig: branches(
      [
        [5, 17, 27, 10, 2.6, 1.4],
        [14, 14, 21, 5, 1.4, 0.9],
      ],
      [
        [21, 6, -0.6],
        [26, 10, -0.2],
      ],
      4,
    ),
  }),
  ...spriteOutputs('v192', { weed_big: weedBig(), stump_a: stump(0), stump_b: stump(1) }),
  ...spriteOutputs('v118/spr', {
    v18_twig_0: branches(
      [
        [4, 12, 28, 17, 2.4, 1.6],
        [9, 20, 23, 7, 2.1, 1.2],
      ],
      [[23, 7, -1]],
      11,
    ),
    v18_twig_1: branches(
      [
        [6, 18, 26, 14, 3.4, 2.8],
        [19, 15, 24, 7, 1.4, 1],
      ],
      [],
      14,
      'bark',
    ),
    v18_twig_2: branches(
      [
        [4, 19, 25, 7, 2.3, 1],
        [12, 14, 27, 18, 1.5, 0.9],
        [17, 11, 12, 5, 1.2, 0.8],
      ],
      [
        [12, 5, -2.2],
        [27, 17, 0.1],
        [25, 7, -0.6],
      ],
      17,
    ),
    v18_twig_3: branches(
      [
        [5, 10, 23, 8, 2, 1.6],
        [7, 19, 28, 18, 2.2, 1.8],
        [4, 15, 26, 13, 2.4, 1.8],
      ],
      [],
      21,
    ),
    v18_stone_0: rock(32, 26, 122, 0),
    v18_stone_1: pebbles(
      [
        [12, 2, 19, 17],
        [1, 7, 18, 16],
        [16, 12, 14, 13],
      ],
      5,
    ),
    v18_stone_2: pebbles(
      [
        [2, 3, 27, 22],
        [19, 14, 12, 11],
      ],
      23,
    ),
  }),
  ...spriteOutputs('tiles/v110', { n_shoot0: shoots.small(), n_shoot1: shoots.tall() }),
  ...spriteOutputs('v220', { winter_shoot: shoots.winter() }),
}))
