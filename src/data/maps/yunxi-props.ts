import type { MapObject } from '../types'
import { each, row } from './kit'

/** What the households and the street use. */
const things: MapObject[] = [
  // 周家: hens, hay and a trough
  ...each('v_coop', [[456, 318]]),
  ...each('v_trough', [[504, 420]]),
  // 田家
  ...each('chilirack', [[990, 420]]),
  ...each('woodrack', [
    [776, 424],
    [828, 1216],
  ]),
  // 许家 makes the wine, the shop sells it
  ...each('v_vat', [
    [1570, 408],
    [1606, 414],
    [1788, 396],
    [1270, 920],
    [1300, 914],
  ]),
  ...each('v_jar', [
    [1088, 915],
    [1110, 922],
    [1790, 418],
    [1568, 430],
    [1588, 432],
  ]),
  ...each('v_flag', [[1258, 922]]),
  ...each('barrel', [
    [1324, 920],
    [1030, 918],
    [996, 914],
    [1930, 900],
  ]),
  // 陈家
  ...each('v_cloth', [[467, 787]]),
  ...each('washtub', [
    [254, 800],
    [2236, 1090],
  ]),
  // 柳家 and the tea shed
  ...each('firewood', [
    [980, 716],
    [1096, 1330],
    [430, 424],
  ]),
  ...each('v_table', [[774, 897]]),
  ...each('v_stool', [
    [744, 884],
    [804, 912],
    [774, 916],
  ]),
  // 周家竹编铺
  ...each('v_baskets', [[1900, 806]]),
  ...each('crates', [
    [1782, 900],
    [1834, 912],
    [2232, 660],
    [2262, 674],
    [1470, 1090],
  ]),
  // 林家木匠院
  ...each('v_sawhorse', [[956, 1474]]),
  ...each('v_bench', [[870, 1412]]),
  ...each('v_logs', [
    [820, 1494],
    [1110, 1500],
  ]),
  // the square and its well
  ...each('v_post', [[1500, 600]]),
  ...each('buckets', [
    [1606, 724],
    [930, 736],
    [1870, 1290],
  ]),
  ...each('v_restbench', [
    [2112, 656],
    [2160, 1402],
    [1650, 640],
  ]),
  ...each('bench2', [
    [1124, 712],
    [1312, 712],
  ]),
  // the threshing floor
  ...each('v_grainmat', [
    [790, 1700],
    [878, 1700],
    [966, 1700],
    [790, 1760],
    [878, 1760],
    [966, 1760],
  ]),
  ...each('stonemill', [[1124, 1712]]),
  ...each('v_hay', [
    [1140, 1790],
    [1080, 1812],
    [760, 1660],
    [250, 1420],
    [516, 366],
  ]),
  ...each('cart', [
    [1150, 1660],
    [462, 1400],
  ]),
  // the waterside
  ...each('v_boat', [
    [2390, 1178],
    [2512, 690],
  ]),
  ...each('v_fishbasket', [
    [2262, 1150],
    [2200, 1118],
  ]),
  ...each('fishrack', [[2200, 1158]]),
]

const lanterns: MapObject[] = each('lanternpole', [
  [562, 920],
  [682, 920],
  [1364, 918],
  [1484, 918],
  [1940, 918],
  [2060, 918],
  [562, 1072],
  [1454, 1078],
  [2060, 1076],
  [566, 440],
  [1440, 440],
  [1936, 440],
  [684, 1560],
  [1454, 1560],
  [2560, 918],
])

const rails: MapObject[] = [
  ...each('rail7', [
    [2416, 928],
    [2416, 1062],
  ]),
  ...each('rail5', [
    [2224, 928],
    [2224, 1062],
  ]),
]

/** Low stone walls, wooden fences. */
const borders: MapObject[] = [
  // above and below the fields
  ...row('swall', 112, 1214, 7),
  ...row('swall', 432, 1214, 4),
  ...row('swall', 144, 1634, 10),
  ...row('swall', 1328, 1660, 3),
  ...row('swall', 1584, 1660, 9),
  // the square's north side, the shrine
  ...row('swall', 1488, 574, 4),
  ...row('swall', 1968, 300, 6),
  // the threshing floor
  ...row('swall', 752, 1642, 5),
  ...row('swall', 1072, 1642, 3),
  ...row('swall', 1552, 850, 5),
  // 柳婆婆's herbs
  ...row('fence_v', 1576, 1300, 6, 0, 32),
  ...row('fence_v', 1888, 1300, 6, 0, 32),
  ...row('fence_h', 1584, 1472, 4),
  ...row('fence_h', 1776, 1472, 4),
  // the granary's hens
  ...row('fence_v', 228, 1290, 5, 0, 32),
  ...row('fence_v', 508, 1290, 5, 0, 32),
  ...row('fence_h', 240, 1510, 3),
  ...row('fence_h', 432, 1510, 3),
  ...row('fence_h', 2076, 905, 7),
  ...row('fence_h', 2592, 905, 4),
]

export const props: MapObject[] = [...things, ...lanterns, ...rails, ...borders]
