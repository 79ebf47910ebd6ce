/*
 * Lays out the walled garden as tables of points and boxes, and builds from them the things
 * standing in it and the letters of its ground. Walls are computed in pieces around a hole and a
 * gate; other things are mapped from the tables or written out. Some points, such as the patrol
 * and the chair, are only exported here. A Box reads left, top, right, bottom, with y growing
 * downward.
 */
import type { SpaceObject } from '../../../world/spaces/spaces.types'
import type { Box, Point } from '../../types'

/** The walled garden, in tiles; the painter of its ground reads the same tables. */
export const W = 40
export const H = 32
const BEDS: readonly Box[] = [
  [2, 6, 17, 14.4],
  [22, 6, 30.4, 14.4],
  [2, 17.6, 17, 28.4],
]
const PATHS: readonly Box[] = [
  [0.75, 3, 39.25, 5.2],
  [18.4, 5.2, 20.6, 29],
  [0.75, 14.9, 39.25, 16.9],
  [20.6, 24.4, 31, 26.2],
]
/** Rows of plants: from, to, and below. */
export const ROWS: readonly Box[] = [
  [3, 7, 16, 14],
  [22, 7, 30, 14],
  [3, 18, 16, 28],
]
/** What is worth stealing: two sorts, in turn. */
export const LOOT = ['baiyu', 'zijie'] as const
/**
 * The third number picks the frame, 3 + sort, so sort 1 shows frame 4. Ids come from the index,
 * veg0 to veg11, so a row put in the middle shifts the ids after it.
 */
export const VEG: readonly (readonly [x: number, y: number, sort: 0 | 1])[] = [
  [4.5, 9.6, 0],
  [8.5, 11.6, 1],
  [14.5, 7.6, 0],
  [6.5, 13.6, 1],
  [11.5, 9.6, 0],
  [23.5, 9.6, 1],
  [27.5, 7.6, 0],
  [25.5, 13.6, 1],
  [4.5, 19.6, 0],
  [9.5, 23.6, 1],
  [14.5, 21.6, 0],
  [6.5, 26.6, 1],
]
export const GRASS: readonly Point[] = [
  [2.6, 16.9],
  [17.4, 5],
  [21.6, 20.6],
  [28.6, 17],
  [37.6, 15.6],
  [6.4, 28.4],
  [16.6, 26.6],
]
export const TRELLISES: readonly Point[] = [
  [32.5, 12.2],
  [36, 12.2],
]
export const BUSHES: readonly Point[] = [
  [17.4, 9.6],
  [21.2, 12],
  [31, 9.8],
  [23.4, 18.6],
  [33, 17.2],
  [17.4, 19],
  [17.4, 27.4],
  [36.2, 17.6],
  [22.2, 28.2],
  [30.4, 28],
]
export const HEAP: Point = [28.8, 21.8]
export const SCARECROWS: readonly Point[] = [
  [10.2, 12.6],
  [12.2, 23.6],
]
export const BASKETS: readonly Point[] = [
  [21.2, 9],
  [16.6, 17],
]
/**
 * The jw_G42 entry in things repeats this point as plain numbers, so move both together.
 */
export const WOOD: Point = [25, 26.4]
export const GATE: Point = [33.5, 2.6]
const KENNEL: Point = [37.2, 27.1]
export const BED_OF_DOG: Point = [37.2, 28]
export const CHAIR: Point = [33.6, 24]
/** The way round the arbour to the chair. */
export const ROUND: Point = [30, 24]
/**
 * [20, 16] stands in it twice, so a place on the round is told by its index, not by its point.
 * Each leg, and the way from the last point to the first, runs along one axis.
 */
export const PATROL: readonly Point[] = [
  [20, 5],
  [36, 5],
  [36, 16],
  [20, 16],
  [20, 27],
  [4, 27],
  [4, 16],
  [20, 16],
]
export const WATERING: readonly Point[] = [
  [9, 10.5],
  [26, 10.5],
  [9, 22.5],
  [27, 17],
  [14, 16],
]

/**
 * The end is left out: steps(18, 24, 1) gives 18 to 23. A last piece may reach past the wall, as
 * steps(0.75, 39) ends at 38.75 and 2 more make 40.75, so callers clip it.
 */
const steps = (from: number, below: number, by = 2): number[] =>
  Array.from({ length: Math.ceil((below - from) / by) }, (_, i) => from + by * i)
/**
 * A thing holds one rect; this adds the second where there are two sides and a gap between, as at
 * the hole, the gate and the trellises.
 */
const blk = (x: number, y: number, rect: Box): SpaceObject => ({ t: 'blk', x, y, rect })
const plain = (t: string, ...at: Point[]): SpaceObject[] => at.map(([x, y]) => ({ t, x, y, nb: true }))
/** Half of it stands behind whoever hides in it, half before them. */
const hiding = (back: string, front: string, [x, y]: Point): SpaceObject[] => [
  { t: back, x, y, nb: true, sortDY: -1.1 },
  { t: front, x, y: y + 0.15, nb: true, sortDY: 0.2 },
]

/**
 * The filter drops top pieces that would cover the two openings, leaving gaps from 2.75 to 6.75
 * and from 30.75 to 36.75. The entries written out by hand close these again, except 4.25 to 5.75
 * at the hole and 32.7 to 34.3 at the gate. Moving an opening means changing the filter, the
 * fillers and the rects together.
 */
const walls: SpaceObject[] = [
  // beside the hole and the gate, where no whole piece fits: these lie under their neighbours
  { t: 'jw_B08', x: 3.125, y: 2.5, rect: [2.75, 1.5, 4, 2.5] },
  { t: 'jw_B08', x: 6.375, y: 2.5, rect: [6, 1.5, 6.75, 2.5] },
  { t: 'jw_B08', x: 31.125, y: 2.5, rect: [30.75, 1.5, 32, 2.5] },
  { t: 'jw_B08', x: 35.875, y: 2.5, rect: [35, 1.5, 36.75, 2.5] },
  ...steps(0.75, 39)
    .filter((x) => (x + 2 <= 4 || x >= 6) && (x + 2 <= 32 || x >= 35))
    .map(
      (x): SpaceObject => ({ t: 'jw_B08', x: x + 1, y: 2.5, rect: [x, 1.5, Math.min(39.25, x + 2), 2.5] }),
    ),
  { t: 'jw_B34', x: 5, y: 2.5, rect: [4, 1.5, 4.25, 2.5], act: 'jw_sp:hole' },
  blk(5.9, 2.5, [5.75, 1.5, 6, 2.5]),
  { t: 'jw_B36', x: 33.5, y: 2.6, rect: [32, 1.6, 32.7, 2.6], id: 'door', act: 'jw_sp:door' },
  blk(34.6, 2.6, [34.3, 1.6, 35, 2.6]),
  ...steps(2.5, 30, 3.5).flatMap((y): SpaceObject[] => {
    // Eight pieces of 3.5 from 2.5 would end at 30.5, so the last is cut at 30.
    const end = Math.min(30, y + 3.5)
    return [
      { t: 'jw_B09', x: 0.375, y: end, rect: [0, y, 0.75, end] },
      { t: 'jw_B09', x: 39.625, y: end, rect: [39.25, y, 40, end] },
    ]
  }),
  ...steps(0, W).map((x): SpaceObject => ({ t: 'jw_B08', x: x + 1, y: 30, rect: [x, 29.1, x + 2, 30] })),
]

/**
 * Order counts in some tables: the first of BUSHES and every third after it flower, and scarecrows
 * and baskets take their ids from the index.
 */
export const things: readonly SpaceObject[] = [
  ...walls,
  ...GRASS.flatMap((at) => hiding('jw_G34a', 'jw_G34b', at)),
  ...TRELLISES.flatMap(([x, y]): SpaceObject[] => [
    { t: 'jw_G32', x, y, rect: [x - 1.4, y - 0.5, x - 1, y], act: 'jw_sp:melon' },
    blk(x + 1.2, y, [x + 1, y - 0.5, x + 1.4, y]),
  ]),
  ...SCARECROWS.map(
    ([x, y], i): SpaceObject => ({
      ...{ t: 'jw_G35', x, y, id: `scare${i}`, frame: 0 },
      rect: [x - 0.3, y - 0.4, x + 0.3, y],
    }),
  ),
  ...BASKETS.map(
    ([x, y], i): SpaceObject => ({
      ...{ t: 'jw_G36', x, y, id: `basket${i}`, frame: 0 },
      rect: [x - 0.4, y - 0.5, x + 0.4, y],
    }),
  ),
  { t: 'jw_G37', x: 7.4, y: 3.8, rect: [6.85, 3.2, 7.95, 3.8], act: 'jw_sp:stash' },
  { t: 'jw_G38', x: KENNEL[0], y: KENNEL[1], rect: [36.2, 26.2, 38.2, 27.1], id: 'kennel' },
  { t: 'jw_G39', x: 33.6, y: 22.6, rect: [31.2, 19.6, 36, 22.6] },
  { t: 'jw_G42', x: 25, y: 26.4, rect: [24.1, 25.6, 25.9, 26.4], id: 'wood', act: 'jw_sp:wood', frame: 0 },
  ...VEG.map(
    ([x, y, sort], i): SpaceObject => ({
      ...{ t: 'jw_G31', x, y, id: `veg${i}`, frame: 3 + sort, act: 'jw_sp:veg', nb: true },
      rect: [x - 0.35, y - 0.5, x + 0.35, y],
    }),
  ),
  ...[3.5, 14.5, 23.5].map(
    (x): SpaceObject => ({ t: 'v_trough', x, y: 15, rect: [x - 0.7, 14.6, x + 0.7, 15] }),
  ),
  ...BUSHES.map(
    ([x, y], i): SpaceObject => ({ t: i % 3 ? 'bush' : 'bush_flower', x, y, nb: true, sortDY: 0.35 }),
  ),
  { t: 'v_hay', x: HEAP[0], y: HEAP[1], nb: true, sortDY: 0.35 },
  { t: 'crates', x: 23.4, y: 21.6, rect: [22.6, 21, 24.2, 21.6] },
  ...plain('tree_peach', [38.3, 8.6], [38.2, 24.6], [21.2, 5.9]),
  ...plain('tree_osm', [33.4, 8.4], [38.5, 17], [1.5, 29]),
  ...plain('jw_G63a', [17, 17.2], [18.1, 7.6], [30.8, 15.4], [29.2, 28.6], [24.2, 17.6], [2.5, 17.5]),
  ...plain('jw_G63b', [16.9, 6.5], [21.8, 14.3], [31.2, 14.6], [29.6, 25], [38.4, 12.6]),
  ...plain('tea_bush', [17.7, 14.2], [30.8, 5.9], [2, 29.2]),
  ...plain('v_jar', [34.8, 15.2], [29.6, 17.4]),
  ...plain('washtub', [19.4, 20.8], [26.6, 28.4]),
  ...plain('jw_G61', ...steps(31.2, 38.4, 1).map((x): Point => [x, 6.4])),
  ...plain('jw_G61', ...steps(18, 24, 1).map((y): Point => [38.9, y])),
]

/** The letters of its ground, tile by tile: beds, trodden paths and grass. */
export const letters: readonly string[] = Array.from({ length: H }, (_, y) =>
  Array.from({ length: W }, (_, x) => {
    // A tile belongs to a box when its centre lies inside. The bed ending at 14.4 takes row 13 but
    // not row 14, whose centre is 14.5, and the path from 14.9 starts at row 15, so a strip of
    // grass stays between them.
    const within = ([x0, y0, x1, y1]: Box): boolean =>
      x + 0.5 > x0 && x + 0.5 < x1 && y + 0.5 > y0 && y + 0.5 < y1
    return BEDS.some(within) ? 'T' : PATHS.some(within) ? 'P' : 'G'
  }).join(''),
)
