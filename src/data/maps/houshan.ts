import { latticeHash as hash } from '../../world/ground/noise'
import type { Box, MapDef, MapObject, Point } from '../types'

declare module '../types' {
  interface MapObject {
    /** Of a place to gather: under this name the state remembers when the place was last gathered. */
    node?: string
    /** What a herb or mushroom spot yields. */
    herb?: string
    mush?: string
    /** Here the rest shed can be built. */
    restSite?: true
    azalea?: true
  }
}

/**
 * The back mountain, made anew by every start and always the same: the foot in the south, the long steps up the
 * cliff, and the upper woods with the old mine in the north. All places are in tiles.
 */
const W = 80
const H = 60

const main: Point[] = [
  [39.5, 60],
  [39.5, 53],
  [36, 47],
  [38, 42],
  [40, 38.5],
]
const toHut: Point[] = [
  [36.5, 47],
  [30, 47.5],
  [24, 47],
]
const east: Point[] = [
  [39, 51],
  [48, 51],
  [58, 50.5],
  [67, 50],
  [71, 47],
]
const upper: Point[] = [
  [40, 33],
  [40, 27],
  [35, 21],
  [28, 15],
  [22, 10],
  [19, 8.5],
]
const toHerbShed: Point[] = [
  [40, 27],
  [48, 23],
  [56, 19],
  [61, 16.5],
]
const toRest: Point[] = [
  [35, 21],
  [42, 17],
  [46, 14.5],
]
const ridge: Point[] = [
  [56, 19],
  [64, 19.5],
  [70, 17],
  [74, 12],
]
const upperStream: Point[] = [
  [69, 0],
  [67, 8],
  [64, 16],
  [63, 24],
  [63, 31],
]
const lowerStream: Point[] = [
  [63, 40],
  [64, 45],
  [62, 50],
  [64, 55],
  [66, 60],
]

/** How far a point is from a line of points. */
function away(x: number, y: number, line: readonly Point[]): number {
  let least = Infinity
  for (let i = 1; i < line.length; i++) {
    const [ax, ay] = line[i - 1]!
    const [bx, by] = line[i]!
    const [dx, dy] = [bx - ax, by - ay]
    const t = Math.min(1, Math.max(0, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1)))
    least = Math.min(least, Math.hypot(x - ax - dx * t, y - ay - dy * t))
  }
  return least
}
const inBox = (x: number, y: number, [x0, y0, x1, y1]: Box): boolean =>
  x >= x0 && x <= x1 && y >= y0 && y <= y1

type Test = (x: number, y: number) => boolean
/** A ragged ellipse. */
const blob =
  (cx: number, cy: number, rx: number, ry: number, seed: number): Test =>
  (x, y) =>
    Math.hypot((x - cx) / rx, (y - cy) / ry) < 1 - hash(x, y, seed) * 0.18
const box =
  (...edges: Box): Test =>
  (x, y) =>
    inBox(x, y, edges)
const along =
  (line: readonly Point[], width: number, ragged = 0): Test =>
  (x, y) =>
    away(x, y, line) < width + (ragged && hash(x, y, ragged) * 0.5)

/** What the ground is made of at the corners of the tiles: the first that fits lies on top. */
const LAYERS: readonly (readonly [letter: string, ...where: Test[]])[] = [
  ['p', box(38, 32, 42, 40)],
  ['w', (x, y) => Math.hypot((x - 63) / 3.2, (y - 40.5) / 1.8) < 1],
  ['w', along(upperStream, 1.35), along(lowerStream, 1.45)],
  ['t', box(44, 12, 49, 16)],
  ['p', along(toHut, 1.1), along(east, 1.1), along(toHerbShed, 1.1), along(toRest, 1), along(ridge, 0.9)],
  ['p', along(main, 1.6, 11), along(upper, 1.4, 12)],
  ['t', box(17, 46, 26, 49), box(58, 16, 66, 19)],
  ['s', blob(73, 20, 5, 9, 5), blob(20, 7, 8, 2.5, 6)],
  ['s', (x, y) => inBox(x, y, [3, 30, 77, 33]) && hash(x, y, 9) < 0.8],
  ['f', blob(9, 52, 8, 6, 1), blob(14, 20, 12, 10, 2), blob(27, 26, 7, 5, 3), blob(52, 30, 6, 3, 4)],
]

function corners(): string[] {
  const letter = (x: number, y: number): string =>
    LAYERS.find(([, ...where]) => where.some((test) => test(x, y)))?.[0] ?? 'g'
  return Array.from({ length: H + 1 }, (_, y) =>
    Array.from({ length: W + 1 }, (_, x) => letter(x, y)).join(''),
  )
}

/** As the ground shows the stream: above the great fall a picture lays it over land, so that the cat can cross. */
const SHALLOWS = { x0: 62, x1: 64, y0: 31, y1: 36 }
export const asPainted = (rows: readonly string[]): string[] =>
  rows.map((row, y) => {
    const { x0, x1, y0, y1 } = SHALLOWS
    return y < y0 || y > y1 ? row : row.slice(0, x0) + 'w'.repeat(x1 - x0 + 1) + row.slice(x1 + 1)
  })
/** In pixels: planks, stepping stones and logs, on which the cat stands above the water. */
export const CROSSINGS: readonly Box[] = [
  [1996, 626, 2086, 664],
  [1964, 1077, 2074, 1089],
  [1930, 1619, 2070, 1650],
]

/** Where the log bridge and the plank cross the stream. */
export const LOG_BRIDGE: Box = [61, 50, 65, 51]
const PLANK: Box = [62, 19, 66, 20]
/** Above the great fall the stream is shallow enough to wade. */
const FORD: Box = [61, 32, 64, 34]

/** On both sides of the great fall the rock comes forward to its pool. */
const SPUR: readonly Box[] = [
  [58, 38, 67, 38],
  [60, 39, 66, 39],
]

function tiles(v: readonly string[]): Pick<MapDef, 'types' | 'solid' | 'water'> {
  const around = (x: number, y: number): string => v[y]!.slice(x, x + 2) + v[y + 1]!.slice(x, x + 2)
  const bridge: Test = (x, y) => inBox(x, y, LOG_BRIDGE) || inBox(x, y, PLANK)
  const wet: Test = (x, y) => !bridge(x, y) && around(x, y).replace(/[^w]/g, '').length >= 3
  const edge: Test = (x, y) => x < 2 || x >= 78 || y < 6 || (y >= 58 && (x < 37 || x > 42))
  const cliff: Test = (x, y) => y >= 35 && y <= 37 && (x < 38 || x > 41)
  const spur: Test = (x, y) => SPUR.some((one) => inBox(x, y, one))
  const type = (x: number, y: number): string => {
    if (bridge(x, y)) return 'B'
    if (wet(x, y)) return 'W'
    const all = around(x, y)
    return all === 'gggg' && !inBox(x, y, FORD) ? 'G' : all.includes('p') ? 'P' : all === 'tttt' ? 'S' : 'L'
  }
  const rows = (letter: (x: number, y: number) => string): string[] =>
    Array.from({ length: H }, (_, y) => Array.from({ length: W }, (_, x) => letter(x, y)).join(''))
  return {
    types: rows(type),
    water: rows((x, y) => (wet(x, y) ? '1' : '0')),
    solid: rows((x, y) =>
      !bridge(x, y) && (wet(x, y) || edge(x, y) || cliff(x, y) || spur(x, y)) ? '1' : '0',
    ),
  }
}

/**
 * The faces of both cliffs from west to east. Between `in` and `fore` the rock stands back, and only `deep` and
 * `hollow` join there.
 */
const WEST = 's1 in deep fore vine out s3 in hollow fore s4'
const MIDDLE = 's1 out s4 s3'
const EAST = 'vine out s3 s4'
const NORTH_WEST = 's4 out s3 s1'
const NORTH = 's2 s1 vine in deep hollow fore s4 out s3 in deep fore wet s2 vine s1'
const FACE = 3.35
/** Where the stream comes out of the northern cliff. */
const SPRING = 67
type More = Omit<Partial<MapObject>, 't' | 'x' | 'y'>
/** What grows in a part of the map: its looks in turn, or one for each odd and one for each even try. */
type Scatter = readonly [
  looks: readonly string[],
  n: number,
  area: Box,
  apart: number,
  seed: number,
  more?: More,
]
const SMALL: Box = [-10, -12, 10, 2]
const TINY: Box = [-9, -10, 9, 2]
const herb = (id: string): More => ({ act: 'mtn_herb', herb: id, box: SMALL, nb: true })
const mush = (id: string): More => ({ act: 'mtn_mush', mush: id, box: TINY, nb: true })

const TREES: readonly Scatter[] = [
  [['n_pine_big', 'n_pine_small_a', 'n_pine_small_a'], 18, [3, 9, 34, 31], 3.4, 20],
  [['n_pine_big', 'n_pine_small_b'], 8, [50, 22, 77, 32], 3.4, 21],
  [['n_pine_small_a'], 5, [26, 8, 56, 14], 3.2, 22],
  [['n_oak', 'n_chestnut'], 6, [44, 41, 58, 57], 3.6, 23],
  [['n_chestnut'], 3, [22, 51, 34, 57], 3.6, 24],
  [['bamboo0', 'bamboo1', 'bamboo2'], 16, [3, 44, 15, 57], 1.9, 25],
]
const UNDERGROWTH: readonly Scatter[] = [
  [['n_shrub_mt_a', 'n_shrub_mt_b', 'n_shrub_mt_c'], 26, [3, 9, 77, 57], 1.5, 30, { act: 'mtn_shrub' }],
  [
    ['n_rock_mt_small_a', 'n_rock_mt_small_b', 'n_rock_mt_big_a'],
    22,
    [3, 9, 77, 57],
    1.4,
    31,
    { act: 'mtn_rock' },
  ],
  [['n_fern_a', 'n_fern_b', 'n_fern_c'], 34, [3, 9, 77, 57], 1, 32, { deco: true }],
  [['n_fallen_log'], 5, [4, 10, 58, 31], 2.2, 33, { act: 'mtn_log' }],
  [['n_azalea_bloom', 'n_azalea'], 8, [44, 40, 76, 57], 1.6, 34, { deco: true, azalea: true }],
  [['n_moss_rock'], 6, [3, 9, 77, 31], 2, 35, { deco: true }],
]
const GOODS: readonly Scatter[] = [
  [['n_berry'], 6, [44, 20, 77, 31], 2, 40, { act: 'mtn_berry' }],
  [['n_huangjing_s'], 6, [4, 10, 34, 30], 1.6, 41, herb('huangjing')],
  [['n_honeysuckle_s'], 5, [44, 40, 77, 57], 1.6, 42, herb('honeysuckle')],
  [['n_plantain_s'], 8, [20, 38, 60, 57], 1.4, 43, herb('plantain')],
  [['n_shiitake'], 5, [4, 10, 34, 31], 1.4, 44, mush('shiitake')],
  [['n_milkcap'], 6, [4, 10, 58, 31], 1.4, 45, mush('pine_milk_cap')],
  [['n_toadstool'], 3, [4, 10, 58, 31], 1.4, 46, mush('red_toadstool')],
  [['n_shiitake'], 3, [3, 44, 16, 57], 1.4, 47, mush('shiitake')],
]

/** Ribs of harder rock: never at even distances, nor two alike side by side. */
const RIBS: readonly (readonly [kind: string, y: number, ...x: number[]])[] = [
  ['crag_a', 38.15, 16.2, 57.6],
  ['crag_b', 38.15, 46.8, 75.8],
  ['crag_c', 38.15, 4.6, 23.4, 69.5],
  ['crag_a', 6, 3.1, 25.6, 52.5],
  ['crag_b', 6, 6.2, 32.1],
  ['crag_c', 6, 45.8, 72.6],
  ['high', 6, 39.2, 60.2],
]

/** In the shade of the cliffs' hollows. */
const FERNS: readonly (readonly [x: number, y: number, kind: string])[] = [
  [8.6, 38.3, 'a'],
  [11.2, 38.2, 'c'],
  [18.1, 38.5, 'b'],
  [28.3, 38.2, 'a'],
  [31.4, 38.1, 'b'],
  [49.2, 38.3, 'c'],
  [72.6, 38.4, 'a'],
  [8.1, 6.2, 'c'],
  [31, 6.3, 'a'],
  [35.2, 6, 'b'],
  [56, 6.1, 'a'],
  [74.9, 6.3, 'c'],
]

/** The state knows gathering places by their index in this list: never put one in between, nor change the order. */
function objects(v: readonly string[]): MapObject[] {
  const list: MapObject[] = []
  const put = (t: string, x: number, y: number, more: More = {}): unknown =>
    list.push({ t, x: Math.round(x * 32), y: Math.round(y * 32), ...more })
  const taken = (x: number, y: number, r: number): boolean => {
    const [tx, ty] = [Math.floor(x), Math.floor(y)]
    const ground = v[ty]!.slice(tx, tx + 2) + v[ty + 1]!.slice(tx, tx + 2)
    return (
      /[pwt]/.test(ground) ||
      Math.abs(y - 36) < 3 ||
      list.some((o) => Math.hypot(o.x / 32 - x, o.y / 32 - y) < r)
    )
  }
  const scatter = ([looks, n, [x0, y0, x1, y1], apart, seed, more]: Scatter): void => {
    for (let i = 0, placed = 0; i < 30 * n && placed < n; i++) {
      const x = x0 + hash(i, seed, 1) * (x1 - x0)
      const y = y0 + hash(i, seed, 2) * (y1 - y0)
      if (taken(x, y, apart)) continue
      put(looks[i % looks.length]!, x, y, more)
      placed++
    }
  }

  const deco = { deco: true } as const
  const faces = (kinds: string, from: number, y: number): void =>
    kinds.split(' ').forEach((kind, i) => put(`cliff_${kind}`, from + 1.7 + i * FACE, y, deco))
  faces(WEST, 2.2, 38.05)
  const last = list.at(-1)!
  put('cliff_end_r', 36.9, 38.05, deco)
  put('cliff_end_l', 43.3, 38.05, deco)
  faces(MIDDLE, 44.8, 38.05)
  put('cliff_wet', 59.5, 38.05, deco)
  faces(EAST, 66.2, 38.05)
  put('set_waterfall', 63.2, 41.3, { act: 'mtn_fall', nb: true, ...deco })
  put('set_steps_long', 40.3, 39.6, deco)
  faces(NORTH_WEST, 2.2, 5.9)
  // between them rises the mountain over the mine
  faces(NORTH, 2.2 + 6 * FACE, 5.9)

  put('set_mine_gate_0', 18.5, 8.1, { act: 'mtn_mine' })
  put('set_hunter_hut', 20, 45.6, { act: 'mtn_hut' })
  put('set_herb_shed', 61.5, 16.2, { act: 'mtn_shed' })
  put('set_rest_shed_site', 46.5, 15.2, {
    act: 'mtn_rest',
    restSite: true,
    box: [-40, -40, 40, 0],
    nb: true,
  })
  put('set_old_stele', 42.3, 55.4, { act: 'mtn_stele' })
  put('set_log_bridge_h', 62.6, 51.6, deco)
  put('set_plank_a', 63.85, 20.8, deco)

  TREES.forEach(scatter)
  for (let x = 1; x < 80; x += 3.1)
    if (x <= 34.5 || x >= 45) put(`n_pine_small_${Math.round(x * 10) % 2 ? 'a' : 'b'}`, x, 59.6, deco)
  for (let y = 8; y < 58; y += 3.4) {
    put('n_pine_small_b', 0.9, y, deco)
    put('n_pine_small_a', 79.1, y + 1.6, deco)
  }
  UNDERGROWTH.forEach(scatter)
  for (let i = 0; i < 12; i++)
    put(
      'n_wild_tea',
      68.5 + (i % 3) * 2.2 + (hash(i, 3, 0) - 0.5) * 0.6,
      43 + Math.floor(i / 3) * 3 + (hash(i, 4, 0) - 0.5) * 0.6,
      { act: 'mtn_tea', node: `tea${i}` },
    )
  GOODS.forEach(scatter)
  // the stream on its way to the fall
  put('cliff_fall', 63.75, 38.05, deco)
  put('set_ford', 63.1, 35.3, deco)
  // the rock ends before the steps; only now, for what grows keeps its distance from where it was
  Object.assign(last, { t: 'blk', x: 1210, y: 1264, box: [-8, -46, 6, 0] })
  for (const [end, x] of [
    ['cliff_end_r', 1175],
    ['cliff_end_l', 1395],
  ] as const)
    list.find(({ t }) => t === end)!.x = x
  // the herb shed stands beside the stream, not in it
  list.find(({ t }) => t === 'set_herb_shed')!.x -= 56
  // the row of pines parts where the stream runs out of the map
  list.find(({ x, y }) => y > 59 * 32 && Math.abs(x / 32 - 66) < 1)!.x += 60
  // in winter the ice would lead through the rock
  put('blk', SPRING, 6, { box: [-80, -32, 80, 0] })
  // nobody squeezes in behind the mine's gate
  put('blk', 18.5, 7, { box: [-58, -32, 58, 0] })
  // the rock runs on out of the map
  for (const y of [5.9, 38.05]) {
    put('cliff_s2', 0.55, y, deco)
    put('cliff_s2', 80.9, y, deco)
  }
  // the steps reach from rock to rock
  put('set_steps_left', 1224 / 32, 39.6, deco)
  put('set_steps_right', 1346 / 32, 39.6, deco)
  // the kerbs that stand free below the cliff
  put('blk', 1350 / 32, 1264 / 32, { box: [-6, -46, 8, 0] })
  put('cliff_upper_fall', 2168 / 32, 193 / 32, deco)
  put('set_waterfall_upper', 2168 / 32, 193 / 32, deco)
  // the mountain closes over the mine's mouth
  put('cliff_mine', 18.5, 191 / 32, deco)
  // ribs of rock stand out from the walls
  for (const [kind, y, ...at] of RIBS) for (const x of at) put(`cliff_${kind}`, x, y, deco)
  for (const [x, y, kind] of FERNS) put(`n_fern_${kind}`, x, y, deco)
  // the mountain steps forward to the great fall's pool; in winter the ice would lead into the rock and the water
  put('cliff_fall_a', 1926 / 32, 1250 / 32, deco)
  put('cliff_fall_b', 2114 / 32, 1250 / 32, deco)
  put('cliff_fall_c', 1958 / 32, 1286 / 32, deco)
  put('cliff_fall_d', 2095 / 32, 1284 / 32, deco)
  put('blk', 61, 40, { box: [-32, -32, 28, 18] })
  put('blk', 63, 40, { box: [-36, -32, 52, 38] })
  put('blk', 65, 40, { box: [-12, -32, 32, 12] })
  return list.map((o, i) => (o.act && !o.node ? { ...o, node: o.act.replace('mtn_', '') + i } : o))
}

const v = corners()
export const houshan: MapDef = {
  name: '后山',
  w: W,
  h: H,
  ground: 'terrain:houshan',
  outdoor: true,
  ambient: 'outdoor',
  high: true,
  // dear to make: who goes up often doesn't wait for it each time
  large: { keptIn: ['mine'], keptFor: 180_000 },
  terrain: { set: 'mountain', v },
  ...tiles(v),
  diggable: [],
  objects: objects(v),
  debris: [],
  preTilled: [],
  triggers: [
    {
      rect: [37 * 32, 59.4 * 32, 43 * 32, 60 * 32],
      need: 'down',
      warp: { map: 'yunxi', x: 80.5 * 32, y: 56.6 * 32, dir: 'up' },
    },
  ],
  spawn: { x: 39.5 * 32, y: 57.5 * 32, dir: 'up' },
  npcs: [],
}
