import type { MapObject } from '../types'
import { each, row } from './kit'

/** What the households and the street use. */
const things: MapObject[] = [
  // 周家: hens, hay and a trough
  ...each('v_coop', [[440, 320]]),
  ...each('v_trough', [[448, 396]]),
  // 田家
  ...each('chilirack', [[790, 398]]),
  ...each('woodrack', [
    [430, 268],
    [842, 1216],
  ]),
  // 许家 makes the wine, the shop sells it
  ...each('v_vat', [
    [1572, 398],
    [1608, 399],
    [1788, 397],
    [1292, 922],
    [1322, 914],
  ]),
  ...each('v_jar', [
    [1088, 915],
    [1110, 922],
    [1754, 396],
    [1792, 362],
    [1064, 916],
  ]),
  ...each('v_flag', [[1258, 922]]),
  ...each('barrel', [
    [1013, 902],
    [1030, 918],
    [996, 914],
    [1904, 902],
  ]),
  // 陈家
  ...each('v_cloth', [[467, 787]]),
  ...each('washtub', [
    [268, 776],
    [2236, 1090],
  ]),
  // 柳家 and the tea shed
  ...each('firewood', [
    [980, 716],
    [1096, 1330],
    [946, 912],
  ]),
  ...each('v_table', [[774, 897]]),
  ...each('v_stool', [
    [744, 884],
    [740, 908],
    [774, 916],
  ]),
  // 周家竹编铺
  ...each('v_baskets', [[1900, 806]]),
  ...each('crates', [
    [1800, 904],
    [1848, 912],
    [2236, 660],
    [2276, 676],
    [1572, 1102],
  ]),
  // 林家木匠院
  ...each('v_sawhorse', [[956, 1474]]),
  ...each('v_bench', [[870, 1412]]),
  ...each('v_logs', [
    [818, 1484],
    [1104, 1484],
  ]),
  // the square and its well
  ...each('v_post', [[1500, 600]]),
  ...each('buckets', [
    [1606, 724],
    [908, 740],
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
    [1160, 1764],
    [1096, 1776],
    [760, 1660],
    [266, 1424],
    [500, 334],
  ]),
  ...each('cart', [
    [1150, 1660],
    [462, 1400],
  ]),
  // the waterside, and the trough that feeds the mill
  ...each('v_millrace', [[2159, 1422]]),
  ...each('v_boat', [
    [2350, 1178],
    [2512, 690],
  ]),
  ...each('v_fishbasket', [
    [2262, 1150],
    [2146, 1150],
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
  // on from the granary's white walls, and above the southern fields
  ...row('swall', 112, 1246, 4),
  ...row('swall', 528, 1246, 2),
  ...row('swall', 112, 1634, 11),
  ...row('swall', 1328, 1660, 3),
  ...row('swall', 1584, 1660, 10),
  // the square's north side, the shrine
  ...row('swall', 1488, 574, 4),
  ...row('swall', 1936, 300, 8),
  // the threshing floor
  ...row('swall', 752, 1642, 6),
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
  // on from the bridge's rails
  ...row('fence_h', 2092, 925, 2),
  ...row('fence_h', 2092, 1066, 2),
  ...row('fence_h', 2556, 1066, 2),
  ...row('fence_h', 2608, 905, 5),
]

export const props: MapObject[] = [...things, ...lanterns, ...rails, ...borders]
