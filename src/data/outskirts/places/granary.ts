import type { SpaceObject } from '../../../world/spaces/spaces.types'
import type { Box, Point } from '../../types'

/** The store room, in tiles; the painter of its floor reads the same tables. */
export const W = 40
export const H = 30
/** The lower edge of the back wall. */
export const WALL = 3
/** A platform over the room, reached by a broken ladder. */
export const LOFT: Box = [28.4, 3, 39.25, 7]
export const MAT: Box = [18.5, 27, 21.5, 29]
/** Where the sun falls through the wall by day: the window's middle, and where the light lands. */
const WINDOWS: readonly Point[] = [
  [7, 9],
  [15, 17],
  [23, 25],
]
const LANDS = 8.6

type Pile = readonly [t: string, x: number, y: number, box: Box]
export const PILES: readonly Pile[] = [
  ['jw_G10a', 7, 11.5, [5.2, 9.6, 8.8, 11.5]],
  ['jw_G10b', 15.5, 10, [14.2, 8.6, 16.8, 10]],
  ['jw_G12', 24, 11, [23, 9, 25, 11]],
  ['jw_G12', 27, 11, [26, 9, 28, 11]],
  ['jw_G10a', 33, 19, [31.2, 17.1, 34.8, 19]],
  ['jw_G10c', 35.8, 23.6, [35, 22.8, 36.6, 23.6]],
  ['jw_G10b', 9, 22.5, [7.7, 21.1, 10.3, 22.5]],
  ['jw_G10c', 4, 25, [3.2, 24.2, 4.8, 25]],
  ['jw_G12', 20, 20, [19, 18, 21, 20]],
]
/** Where rats come out. */
export const HOLES: readonly Point[] = [
  [5, 3.35],
  [13, 3.35],
  [23, 3.35],
  [1, 15.5],
  [39, 19.5],
  [8.5, 29],
  [31.5, 29],
]
const steps = (from: number, below: number, by = 2): number[] =>
  Array.from({ length: Math.ceil((below - from) / by) }, (_, i) => from + by * i)

const sack = (x: number, y: number, i: number): SpaceObject => ({
  ...{ t: 'jw_G11', x: x + 1, y, frame: i % 3 },
  rect: [x, y - 0.8, x + 2, y],
})
const PILLARS: readonly Point[] = [
  [10, 14],
  [30, 14],
  [10, 26],
  [20, 26],
  [30, 26],
]

/** The first pillars carry a lamp. */
export const LAMPS = PILLARS.slice(0, 3)

export const things: readonly SpaceObject[] = [
  ...steps(0, W).map(
    (x): SpaceObject => ({
      ...{ t: 'jw_G22a', x: x + 1, y: WALL, rect: [x, 0, x + 2, WALL] },
      frame: WINDOWS.some(([at]) => at === x + 1) ? 2 : (x / 2) % 2,
    }),
  ),
  ...steps(6, 31, 3).flatMap((y): SpaceObject[] => [
    { t: 'jw_G22b', x: 0.375, y, rect: [0, y - 3, 0.75, y] },
    { t: 'jw_G22b', x: W - 0.375, y, rect: [W - 0.75, y - 3, W, y] },
  ]),
  ...[...steps(0.75, 17.9), ...steps(22, 39.2)].map((x, i) => sack(x, H, i)),
  { t: 'jw_G20', x: 21.6, y: H, rect: [21.2, 29.3, 22, H] },
  ...PILES.map(([t, x, y, rect]) => ({ t, x, y, rect })),
  ...(
    [
      [12, 16.2],
      [14, 16.2],
      [26, 16.2],
      [28, 16.2],
      [12, 25.6],
      [26, 25.6],
      [28, 25.6],
    ] as const
  ).map(([x, y], i) => sack(x, y, i)),
  ...PILLARS.map(([x, y]): SpaceObject => ({ t: 'jw_G13', x, y, rect: [x - 0.38, y - 0.6, x + 0.38, y] })),
  ...LAMPS.map(([x, y]): SpaceObject => ({ t: 'jw_G19', x: x + 0.45, y: y + 0.05, nb: true, anim: 5 })),
  { t: 'jw_G13', x: 28, y: 7, rect: [27.62, 3, 28.38, 7] },
  ...steps(28.4, 39.2).map(
    (x): SpaceObject => ({
      ...{ t: 'jw_G15', x: x + 1, y: 7 },
      rect: [x, 6.45, Math.min(39.25, x + 2), 7],
    }),
  ),
  { t: 'jw_G14', x: 36.75, y: 10.6, act: 'jw_sp:ladder', rect: [36.1, 9.9, 37.4, 10.6], nb: true },
  { t: 'blk', x: 36.75, y: 6.4, act: 'jw_sp:ladder', rect: [36.2, 5.9, 37.3, 6.4], nb: true },
  { t: 'jw_G16', x: 32, y: 5.4, act: 'jw_sp:loft', rect: [30.6, 4.7, 33.4, 5.4] },
  { t: 'jw_G18', x: 16.4, y: 28.6, act: 'jw_sp:cage', rect: [15.9, 28.2, 16.9, 28.6] },
  ...HOLES.map(
    ([x, y]): SpaceObject => ({ t: 'jw_G17', x, y: y + 0.1, nb: true, frame: y < 4 ? 0 : y > 28 ? 1 : 2 }),
  ),
]
/** The sun by day: bars of light on the boards, and the beams that throw them. */
export const sunlight = (alpha: () => number): SpaceObject[] =>
  WINDOWS.flatMap(([, x]): SpaceObject[] => [
    { t: 'jw_G21_floor', x, y: LANDS, nb: true, alpha, sortDY: -H },
    { t: 'jw_G21', x, y: LANDS, nb: true, alpha, sky: true },
  ])
