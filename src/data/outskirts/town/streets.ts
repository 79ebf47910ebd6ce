import { POND, DITCH, W } from './land'
import { block, flag, house, over, type Placement, put, scatter, shop, stand } from './place'

const wall = (x: number, y: number): Placement => stand('B08', x, y, 1, 0.5)
const walls = (y: number, ...at: number[]): Placement[] => at.map((x) => wall(x, y))
/** Sections of the same wall, two tiles apart. */
const long = (y: number, from: number, to: number): Placement[] =>
  walls(y, ...Array.from({ length: Math.ceil((to - from) / 2) }, (_, i) => from + 2 * i))
const side = (x: number, y: number, deep = 3.5): Placement => stand('B09', x, y, 0.3, deep)
const nest = (i: number, x: number, y: number): Placement =>
  stand('P22', x, y, 0.4, 0.4, { act: `jw_nest:${i}` })

const cityWall = [
  block(0, 6, 43, 9.1),
  block(47, 6, W, 9.1),
  block(54.1, 9, 64.9, 13.2),
  put('B05', 59.5, 13.4, { act: 'jw_gate', at: [58.6, 12.6, 60.4, 13.4] }),
]

const backStreet = [
  shop('B02', 5, 20.1, 'hengchang'),
  house('B37', 11.1, 18.9),
  house('B38', 16.4, 19.3),
  house('B04', 27, 19.9, 'jw_door:granary'),
  house('B15', 34.4, 18.6, 'jw_temple'),
  shop('B27', 53.2, 19.2, 'B27'),
  shop('B22', 65.2, 19.9, 'B22'),
  stand('B11', 69.9, 19.6, 0.95, 1.5, { act: 'jw_fire' }),
  nest(0, 22.2, 13.6),
  // the lane under the eaves: houses beyond the runnel, one ladder
  put('B33', 78, 17.3, {
    act: 'jw_door:roof',
    at: [77.2, 17.6, 78.8, 19.6],
    rect: [75.1, 13.4, 80.9, 17.5],
  }),
  stand('B39', 84, 17.3, 2.2, 3.6),
  stand('B37', 89.3, 17.3, 2.2, 3.6),
  block(...DITCH),
  put('P24', 84, 19.7, { flat: true }),
  put('P24', 89.3, 19.7, { flat: true }),
  nest(1, 90.6, 20.5),
]

const mainStreet = [
  shop('B13', 3.7, 27.9, 'B13', 0.9),
  stand('P16', 6.2, 29, 0.6, 0.4, { act: 'jw_board' }),
  put('B07', 9.4, 29.7, { act: 'jw_arch', at: [8.7, 29.2, 10.1, 29.7] }),
  block(6.9, 29.2, 7.7, 29.7),
  block(8.2, 29.3, 8.6, 29.7),
  block(10.2, 29.3, 10.6, 29.7),
  block(11.1, 29.2, 11.9, 29.7),
  shop('B01', 16, 29.9, 'yufeng'),
  stand('P18', 20, 30.4, 0.5, 0.4, { act: 'jw_scale' }),
  shop('B28', 22.7, 29.2, 'zahuo'),
  shop('B25', 30.8, 29.3, 'B25'),
  shop('B26', 36.4, 30.2, 'B26'),
  shop('B21', 53.4, 30, 'chalou'),
  shop('B23', 65.4, 28.6, 'B23'),
  shop('B24', 71.8, 30.1, 'B24'),
  // courtyard walls with trees behind them, and gaps that let the squares breathe
  ...walls(36.6, 3, 5, 7, 9, 25.6, 27.6, 29.6, 61.2, 63.2, 65.2, 67.2),
]

/** Roofs behind a white wall, the black gate in its middle. */
const mansion = [
  stand('B31', 84.4, 27.3, 3.6, 3),
  stand('B38', 77.6, 28.4, 2.5, 3),
  stand('B38', 91.2, 28.4, 2.5, 3),
  ...walls(30, 75.7, 77.7, 79.7, 89.1, 91.1, 93.1),
  ...long(25, 75.7, 94),
  side(94.4, 28.4),
  side(94.4, 30, 2),
  put('B30', 84.4, 30.1, {
    act: 'jw_suf',
    at: [83.6, 29.2, 85.2, 30.1],
    rect: [80.9, 29, 87.9, 30.1],
  }),
  // its kitchen garden across the street, with a hole for cats and a corner gate
  ...long(37, 74.75, 93),
  wall(74.75, 43.9),
  stand('B34', 76.75, 43.9, 1, 0.6, { act: 'jw_door:garden' }),
  ...long(43.9, 78.75, 87),
  stand('B36', 89.25, 43.9, 1.5, 0.7, { act: 'jw_door:garden2' }),
  wall(91.75, 43.9),
  ...[73.9, 92.8].flatMap((x) => [side(x, 40.4), side(x, 43.9)]),
  stand('B43', 87.4, 42.6, 1.6, 2),
]

const southStreet = [
  shop('B03', 5.6, 42, 'guangyuan'),
  house('B37', 11.7, 41.2),
  stand('P15', 19.2, 38.6, 0.75, 0.9, { act: 'jw_well' }),
  stand('P17', 22, 36.6, 0.85, 0.4, { act: 'jw_notice' }),
  shop('B29', 26.6, 41.2, 'dangpu'),
  house('B37', 32.2, 40.7),
  shop('B16a', 37.3, 41.6, 'B16a'),
  shop('B40', 52.5, 42.8, 'kezhan'),
  house('B38', 62, 41.7),
  house('B39', 67.4, 42.8),
  // yards where carts and grain come in
  shop('B14', 6.4, 53.3, 'B14'),
  shop('B12', 23.4, 53.4, 'B12'),
  house('B39', 33, 53.2),
  nest(2, 29.6, 53.7),
]

const STALLS = {
  a: [52.6, 53.2],
  b: [53.4, 60],
  c: [61, 60.2],
  d: [71.8, 53],
  e: [65.2, 60.2],
} as const
const standing = (sprite: (key: string) => string): Placement[] =>
  Object.entries(STALLS).map(([key, [x, y]]) =>
    stand(sprite(key), x, y, 1.35, 0.9, { act: `jw_stall:P12${key}` }),
  )
/** They stand there on fair days alone. */
export const stalls = standing((key) => `P12${key}`)
/** On all other days their frames wait under old cloth. */
export const coveredStalls = standing((key) => ('be'.includes(key) ? 'P13b' : 'P13a'))
const square = [
  house('B10', 61.8, 53, 'jw_stage'),
  stand('P10', 50.9, 50.2, 1.2, 0.8, { act: 'jw_tea' }),
  ...scatter('v_bench 58.4,54.7 60.7,54.7 63,54.7 65.3,54.7'),
  block(...POND),
  house('B38', 83.4, 58.4),
]

/** So many frames a second a moored boat rocks. */
const ROCKING = 2.4
const river = [
  put('B18', 45, 22.9, { flat: true, rails: 42 }),
  put('B17', 45, 34.4, { flat: true, rails: 68 }),
  put('B18', 45, 45.7, { flat: true, rails: 42 }),
  put('P25a', 46.3, 27.35, { anim: ROCKING, nb: true }),
  put('P25b', 46.3, 41.4, { anim: ROCKING, nb: true }),
]

const banners = [
  flag('F03', 19.4, 29.7),
  flag('F04', 62.3, 28.6, 0.7),
  flag('F01', 56.9, 29.8, 1.4),
  flag('F02', 33.3, 29.7, 2.1),
  flag('F02', 68.3, 19.8, 2.8),
  flag('F03', 8.5, 19.8, 3.5),
  flag('F01', 55.7, 42.7, 4.2),
  flag('F03', 2.2, 41.8, 4.9),
  over('F14b', 26.9, 27.4),
  over('F14b', 57.4, 39.4, 1),
  // from the tea house to the pharmacy, from the bamboo shop to the wine shop
  over('F11', 59.75, 29.1),
  over('F11', 59.65, 27, 1.1),
  over('F11b', 59.2, 19, 0.6),
]

export const built: readonly Placement[] = [
  ...cityWall,
  ...backStreet,
  ...mainStreet,
  ...mansion,
  ...southStreet,
  ...square,
  ...river,
  ...banners,
]
