/*
 * Gathers everything that stands in the village into the one list villageObjects. Walls, props and
 * nature arrive ready-made from their own modules, while houses, animals, gates and sheds are
 * placed here. Gates and sheds are drawn from lists of points, and the same points yield the
 * blocker boxes beside them, so the two move together.
 */
import type { Box, MapObject, Point } from '../types'
import { each } from './kit'
import { nature } from './yunxi-nature'
import { props } from './yunxi-props'
import { courtyards, screens } from './yunxi-walls'

/**
 * The box counts from each point, and all blockers of one call share the same array, so changing
 * it in place would change them all.
 */
const blockers = (box: Box, at: readonly Point[]): MapObject[] => each('blk', at, { box })
/**
 * Each gate stands in the middle of a 96 pixel gap between two front walls in yunxi-walls.ts, so
 * both have to move together. The gate at x 336 fills the gap from 288 to 384; its blockers at 306
 * and 366 leave x 311 to 361 open.
 */
const GATES: Point[] = [
  [336, 446],
  [880, 446],
  [1264, 446],
  [1680, 446],
  [368, 830],
  [976, 1118],
]
const SHEDS: Point[] = [
  [864, 915],
  [2131, 838],
  [870, 1434],
]
/**
 * The blockers sit unevenly about these points, 13 to the left and 32 to the right: the shed at x
 * 147 gets them at 134 and 179.
 */
const SMALL_SHEDS: Point[] = [
  [147, 912],
  [1728, 912],
  [1232, 1107],
  [1504, 1107],
  [1776, 1107],
  [1626, 1261],
]

/** What has a household, a trade or a use. */
const places: MapObject[] = [
  { t: 'vh_zhou', x: 269, y: 349, act: 'vdoor', id: 'zhou' },
  { t: 'vh_tian', x: 880, y: 349, act: 'vdoor', id: 'tian' },
  { t: 'vh_school', x: 1264, y: 349, act: 'vdoor', id: 'school' },
  { t: 'vh_tian', x: 1680, y: 349, act: 'vdoor', id: 'xuhome' },
  { t: 'vh_chen', x: 368, y: 714, act: 'vdoor', id: 'chen' },
  { t: 'vh_chen', x: 858, y: 717, act: 'vdoor', id: 'liuhome' },
  { t: 'vh_mill', x: 1824, y: 781, act: 'vdoor', id: 'basketh' },
  { t: 'vh_tian', x: 1056, y: 1299, act: 'vdoor', id: 'linhome' },
  { t: 'vh_chen', x: 1766, y: 1274, act: 'vdoor', id: 'pohome' },
  { t: 'vh_mill', x: 2090, y: 1562, act: 'vdoor', id: 'mill' },
  { t: 'v_shrine', x: 2048, y: 378, act: 'vshrine', id: 'shrine' },
  { t: 'signpost', x: 256, y: 915, act: 'vsign', id: 'sign' },
  { t: 'tea_corner', x: 864, y: 904, act: 'vtea', id: 'tea' },
  { t: 'v_wine', x: 1184, y: 909, act: 'vwine', id: 'wine' },
  { t: 'well', x: 1555, y: 717, act: 'well' },
  { t: 'v_baskets', x: 1728, y: 902, act: 'vbasket', id: 'basket' },
  { t: 'v_granary', x: 368, y: 1450, act: 'vgranary', id: 'granary' },
  { t: 'v_wheel', x: 2195, y: 1571, act: 'vwheel', id: 'wheel' },
]

const animals: MapObject[] = [
  ...each(
    'hen_w',
    [
      [422, 371],
      [294, 755],
      [442, 1306],
    ],
    { critter: 1 },
  ),
  ...each(
    'hen_b',
    [
      [486, 358],
      [288, 1318],
    ],
    { critter: 1 },
  ),
  ...each('dog', [[838, 490]], { critter: 1 }),
  ...each(
    'duck',
    [
      [2368, 1344],
      [2336, 1424],
      [2448, 768],
      [2470, 384],
    ],
    { critter: 2 },
  ),
]

const posts: MapObject[] = [
  ...each('gate', GATES),
  ...blockers(
    [-5, -8, 5, 0],
    GATES.flatMap(([x, y]): Point[] => [
      [x - 30, y],
      [x + 30, y],
    ]),
  ),
  ...each('v_shed', SHEDS),
  ...blockers(
    [-3, -6, 3, 0],
    SHEDS.flatMap(([x, y]): Point[] => [
      [x - 47, y],
      [x + 46, y],
    ]),
  ),
  ...each('v_shed_s', SMALL_SHEDS),
  ...blockers(
    [-3, -6, 3, 0],
    SMALL_SHEDS.flatMap(([x, y]): Point[] => [
      [x - 13, y],
      [x + 32, y],
    ]),
  ),
]

export const villageObjects: MapObject[] = [
  ...places,
  ...courtyards,
  ...screens,
  ...posts,
  ...props,
  ...nature,
  ...animals,
]
