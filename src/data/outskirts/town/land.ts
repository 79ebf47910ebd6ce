import type { Box, Point } from '../../types'

/** The ground of the market town outside the north gate of the county town, in tiles: the game and its painters share it. */
export const W = 96
export const H = 64
/** Columns of the river, which runs from north to south. */
const RIVER = [43, 47] as const
/** The foot of the city wall, where the river comes out from under it. */
const GATE = 9

/** Where the ground is laid with stone. Later rows lie over earlier ones. */
export type Paving = 'street' | 'lane' | 'plaza' | 'quay'
export const PAVED: readonly (readonly [Paving, Box])[] = [
  // courts between the houses, laid by whoever lives there
  ['lane', [12, 24, 41, 30]],
  ['lane', [2, 36, 41, 42]],
  ['lane', [49, 24, 57, 30]],
  ['lane', [62, 24, 75, 30]],
  ['lane', [49, 36, 73, 43]],
  ['lane', [1, 18, 40, 24]],
  ['lane', [50, 18, 74, 24]],
  ['lane', [40, 20, 41, 24]],
  ['lane', [49, 19, 96, 24]],
  ['lane', [2, 41, 41, 45]],
  ['lane', [49, 42, 95, 46]],
  ['lane', [25, 24, 28, 30]],
  ['lane', [7, 24, 12, 30]],
  ['lane', [56, 35, 59, 43]],
  ['lane', [70, 35, 73, 47]],
  ['plaza', [49, 47, 74, 60]],
  ['plaza', [15, 35, 23, 42]],
  ['plaza', [1, 27, 7, 31]],
  ['plaza', [36, 29, 42, 36]],
  ['plaza', [48, 29, 50, 36]],
  ['street', [0, 29, 42, 35]],
  ['street', [48, 29, 96, 35]],
  ['street', [57, 13, 62, 32]],
  ['quay', [40, 24, 43, 30]],
  ['quay', [39, 36, 43, 46]],
  ['quay', [47, 20, 49, 47]],
  ['quay', [41, 20, 43, 24]],
]
/** Small gardens and the ground round old trees, in the middle of all that stone. */
const GREENS: readonly Box[] = [
  [26, 37, 34, 40],
  [2, 37, 6, 39],
  [8, 37, 11, 39],
  [59, 37, 67, 39],
  [15, 40, 18, 41],
  [30, 17, 33, 19],
  [71, 17, 74, 19],
]
/** Bare earth, swept or driven over. */
const EARTH: readonly Box[] = [
  [1, 53, 40, 58],
  [12, 45, 17, 55],
  [37, 46, 42, 57],
  [1, 46, 3, 55],
  [74, 55, 78, 57],
]
/** Footpaths, from bend to bend, and how wide they are. */
const TRAILS: readonly (readonly [number, readonly Point[]])[] = [
  [
    0.1,
    [
      [22, 20],
      [22, 15],
      [20, 13],
      [12, 13.4],
      [3, 12.6],
    ],
  ],
  [
    0.1,
    [
      [22.5, 14],
      [27, 12],
      [33, 11.4],
      [38, 13],
      [39.5, 16],
      [38, 20],
    ],
  ],
  [
    0.1,
    [
      [35, 19],
      [37.5, 17],
    ],
  ],
  [
    0.1,
    [
      [48.6, 46],
      [48.8, 50],
      [48.6, 55],
      [50.5, 60.6],
      [56, 61],
    ],
  ],
  [
    0.1,
    [
      [74, 56],
      [79, 55.4],
      [86, 55.6],
      [90.4, 53],
      [91, 48],
      [93, 45],
    ],
  ],
  [
    0.1,
    [
      [78, 55.4],
      [76.6, 51],
      [78, 47.6],
      [84, 47.2],
      [90.6, 48],
    ],
  ],
  [
    0.1,
    [
      [62, 15],
      [67, 14.4],
      [73, 15],
      [74, 19],
    ],
  ],
  [
    0.1,
    [
      [57, 15],
      [52, 14.4],
      [49, 17],
      [48.6, 20],
    ],
  ],
  [
    0.1,
    [
      [36, 57],
      [27, 58.4],
      [17, 57.8],
      [16.6, 61],
    ],
  ],
]
/** Vegetable beds. */
export const FIELDS: readonly Box[] = [
  [3, 59, 15, 61],
  [20, 59, 31, 61],
  [77, 59, 92, 61],
  [77, 38, 83, 42],
  [2, 10, 9, 12],
  [11, 10, 18, 12],
  [75, 10, 83, 12],
  [86, 10, 93, 12],
  [18, 47, 25, 49],
]
const WOODS: readonly Box[] = [
  [30, 9, 42, 12],
  [89, 49, 94, 54],
  [74, 48, 77, 54],
]
/** Still water: the runnel along the lane under the eaves, and two ponds. */
export const DITCH: Box = [74.4, 17.5, 96, 19.5]
/** Where the river was dug out under the landing stages. */
const BASINS: readonly Box[] = [
  [38, 58, 43, 61],
  [40, 17, 43, 20],
]
export const POND: Box = [79, 49, 88, 53]
const GARDEN_POND: Box = [85, 38, 90, 41]

/** Terrain letters, from the broad to the narrow. */
function terrain(): string[] {
  const rows = Array.from({ length: H }, () => new Array<string>(W).fill('G'))
  const fill = ([x0, y0, x1, y1]: Box, letter: string) => {
    for (let y = Math.floor(y0); y < y1; y++)
      for (let x = Math.floor(x0); x < x1; x++) if (rows[y]?.[x]) rows[y]![x] = letter
  }
  for (const box of WOODS) fill(box, 'F')
  for (const box of EARTH) fill(box, 'D')
  for (const [wide, points] of TRAILS)
    points.slice(1).forEach(([x1, y1], i) => {
      const [x0, y0] = points[i]!,
        n = Math.ceil(Math.hypot(x1 - x0, y1 - y0) * 3)
      for (let k = 0; k <= n; k++) {
        const x = x0 + ((x1 - x0) * k) / n,
          y = y0 + ((y1 - y0) * k) / n
        fill([x, y, x + wide, y + wide], 'D')
      }
    })
  for (const box of FIELDS) fill(box, 'T')
  for (const [, box] of PAVED) fill(box, 'S')
  for (const box of GREENS) fill(box, 'G')
  fill([42, 9, 43, 20], 'K')
  fill([47, 9, 48, 20], 'K')
  fill([42, 46, 43, H], 'K')
  fill([47, 47, 48, H], 'K')
  fill([37, 58, 43, 62], 'K')
  for (const box of BASINS) fill(box, 'W')
  fill(POND, 'W')
  fill(GARDEN_POND, 'W')
  fill([RIVER[0], 0, RIVER[1], H], 'W')
  // the city wall and what lies behind it
  fill([0, 0, W, GATE], 'H')
  return rows.map((row) => row.join(''))
}
export const grid = (on: (x: number, y: number) => boolean, w = W, h = H): string[] =>
  Array.from({ length: h }, (_, y) => Array.from({ length: w }, (_, x) => (on(x, y) ? '1' : '0')).join(''))
const isRiver = (x: number, y: number): boolean =>
  (x >= RIVER[0] && x < RIVER[1]) || BASINS.some(([x0, y0, x1, y1]) => x >= x0 && x < x1 && y >= y0 && y < y1)

export const types = terrain()
export const water = grid((x, y) => y >= GATE && isRiver(x, y))
/** The edges of the map and the river. Houses and things block by themselves. */
export const solid = grid(
  (x, y) => y < 6 || y > 61 || x === W - 1 || isRiver(x, y) || (x === 0 && (y < 30 || y > 34)),
)
