/*
 * Builds the village's scenery, from trees and rocks to field crops and pots, as one flat list
 * that yunxi-objects.ts adds to the map's other things. The lists are constants made once on
 * loading, with coordinates in pixels. Single places go through each, crop beds through row or
 * spread. Edge trees go through along, which turns one number per tree into a point on a fixed
 * line and marks the tree deco.
 */
import type { MapObject, Point } from '../types'
import { each, row } from './kit'

/**
 * Makes one row call per line of the bed, each 32 pixels further down, with columns 32 apart by
 * row's default. The scallion bed at 112, 1660 with 11 columns and 2 rows gives 22 things, from x
 * 112 to 432, at y 1660 and 1692.
 */
const spread = (t: string, x: number, y: number, columns: number, rows: number): MapObject[] =>
  Array.from({ length: rows }, (_, i) => row(t, x, y + 32 * i, columns)).flat()

/** Edge scenery along a line: a tree at each place, in loose groups so that no row looks planted. */
const along = (t: string, at: readonly number[], point: (v: number) => Point): MapObject[] =>
  each(t, at.map(point), { deco: 1 })
/**
 * With y fixed, the numbers passed along with this are x values; the lists for the left and right
 * edges hold y values instead. map also hands over an index, which a function of one parameter
 * ignores but a second parameter would receive.
 */
const top = (x: number): Point => [x, 139]
const bottom = (x: number): Point => [x, 1926]

/** Roads, stream and the thicket in the south stay open. */
const edges: MapObject[] = [
  ...along('bamboo0', [122, 486, 884, 1432, 1796], top),
  ...along('bamboo1', [262, 640, 1066, 1502, 2010], top),
  ...along('bamboo2', [40, 420, 806, 1240, 1690, 2230], top),
  ...along('tree_big', [34, 458, 536, 652, 716, 1428, 1548, 1896, 1982, 2062, 2386, 2602, 2790], bottom),
  ...along('tree_osm', [146, 268, 372, 612, 812, 950, 1058, 1186, 1300, 1672, 2478, 2704], bottom),
  ...along('tree_osm', [238, 322, 470, 566, 724, 806, 1206, 1296, 1452, 1534, 1618, 1772, 1850], (y) => [
    29,
    y,
  ]),
  ...along('tree_big', [206, 300, 452, 540, 700, 796, 910, 1262, 1340, 1492, 1570, 1720, 1782, 1856], (y) => [
    2790,
    y,
  ]),
]

/**
 * Nothing here gets the deco mark, though trees and bamboo of the same kinds stand in edges.
 * Moving an entry between the two lists therefore changes its data as well as its grouping.
 */
const wild: MapObject[] = [
  // the pond garden below 私塾
  ...each('lotuspond', [
    [1216, 716],
    [2122, 1200],
  ]),
  ...each('steppers', [[1216, 648]]),
  ...each('tree_big', [
    [1492, 1378],
    [1262, 1440],
    [2264, 524],
    [2470, 1480],
  ]),
  ...each('tree_osm', [
    [696, 838],
    [1190, 1280],
    [718, 1262],
    [2160, 250],
    [2668, 560],
  ]),
  ...each('tree_peach', [[1352, 1310]]),
  ...each('willow', [
    [1128, 664],
    [1300, 656],
    [2157, 1302],
    [2384, 560],
    [2382, 300],
    [2350, 836],
    [2540, 1236],
    [2400, 1640],
  ]),
  // bamboo between 周家 and 田家, and on the east bank
  ...each('bamboo0', [
    [598, 262],
    [684, 392],
    [2600, 1346],
    [2690, 1560],
  ]),
  ...each('bamboo1', [
    [648, 232],
    [600, 372],
    [2540, 1516],
    [2746, 1400],
    [2480, 1790],
  ]),
  ...each('bamboo2', [
    [682, 300],
    [640, 330],
    [2574, 1396],
    [2700, 1700],
    [2540, 1640],
  ]),
  ...each('bush', [
    [2086, 1123],
    [196, 600],
    [704, 690],
    [1288, 800],
    [1872, 420],
    [2140, 470],
    [1316, 1170],
  ]),
  ...each('bush_flower', [
    [1346, 800],
    [1926, 660],
  ]),
  ...each('rock', [
    [2090, 1245],
    [1292, 742],
    [2222, 560],
    [2600, 840],
    [2606, 1600],
    [1460, 1480],
    [150, 1290],
  ]),
  ...each('v_herbbed', [
    [1626, 1338],
    [1626, 1414],
    [1734, 1395],
    [1824, 1395],
  ]),
]

/** The field beds; the lane that crosses the western one stays free. */
const fields: MapObject[] = [
  ...spread('v_crop_radish', 144, 1084, 6, 4),
  ...spread('v_crop_bokchoy', 432, 1084, 4, 4),
  ...spread('v_crop_scallion', 112, 1660, 11, 2),
  ...spread('v_crop_strawberry', 1232, 1692, 6, 3),
  ...row('v_crop_strawberry', 1488, 1692, 12),
  ...row('v_crop_scallion', 1488, 1724, 12),
  ...each('scarecrow', [
    [288, 1722],
    [1704, 1772],
  ]),
]

const pots = (t: string, at: Point[]): MapObject[] => each(t, at)
export const nature: MapObject[] = [
  ...edges,
  ...wild,
  ...fields,
  ...pots('pot_red', [
    [190, 376],
    [1568, 360],
    [774, 730],
  ]),
  ...pots('pot_pink', [
    [392, 366],
    [944, 366],
    [942, 730],
  ]),
  ...pots('pot_green', [
    [1160, 374],
    [1368, 374],
    [974, 364],
  ]),
]
