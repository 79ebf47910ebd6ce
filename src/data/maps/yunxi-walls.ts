import type { MapObject } from '../types'
import { row } from './kit'

const LOOKS = { '-': 'wall_h', o: 'wall_h2', '&': 'wall_h3' } as const

/** A white wall from left to right, a sign a section: plain, with a window, with ivy. `x` is its left end. */
const wall = (looks: string, x: number, y: number): MapObject[] =>
  Array.from(looks, (look, i) => ({ t: LOOKS[look as keyof typeof LOOKS], x: x + 16 + 32 * i, y }))
/** A wall that runs away from us, with its upper end at `y`. */
const side = (x: number, y: number, n: number): MapObject[] => row('wall_v', x, y + 32, n, 0, 32)
const sides = (x0: number, x1: number, y: number, n: number): MapObject[] => [
  ...side(x0 + 8, y, n),
  ...side(x1 - 8, y, n),
]

/** The courtyards' walls; a front wall leaves room for its gatehouse. */
export const courtyards: MapObject[] = [
  // 周家
  ...wall('&--&----&-&-', 160, 200),
  ...sides(160, 544, 190, 8),
  ...wall('-o-&', 160, 446),
  ...wall('-o-o-', 384, 446),
  // 田家
  ...wall('--&---&--', 736, 200),
  ...sides(736, 1024, 190, 8),
  ...wall('-o-', 736, 446),
  ...wall('-o&', 928, 446),
  // 私塾
  ...wall('&-------&', 1120, 200),
  ...sides(1120, 1408, 190, 8),
  ...wall('-o-', 1120, 446),
  ...wall('-o-', 1312, 446),
  // 许家
  ...wall('-&----&--', 1536, 200),
  ...sides(1536, 1824, 190, 8),
  ...wall('&o-', 1536, 446),
  ...wall('-o-', 1728, 446),
  // 陈家
  ...wall('&-&---&--', 224, 584),
  ...sides(224, 512, 574, 8),
  ...wall('-o-', 224, 830),
  ...wall('-o&', 416, 830),
  // 林家木匠院, with its gate toward the main road
  ...wall('&-o--', 768, 1118),
  ...wall('--o-', 1024, 1118),
  ...sides(768, 1152, 1118, 13),
  ...wall('-&o-o--o-o&-', 768, 1534),
]

/** Walls that stand alone: beside houses without a courtyard, and screens across the lane from a gate. */
export const screens: MapObject[] = [
  // 柳家
  ...wall('&o-', 672, 600),
  ...wall('-o--o&', 944, 600),
  // 周家竹编铺
  ...wall('o', 1704, 776),
  ...wall('&', 1912, 776),
  // across the lane from 许家, on from the square's stone wall
  ...wall('-o--o-', 1600, 574),
  // 柳婆婆家
  ...wall('&', 1568, 1266),
  ...wall('o&', 1854, 1266),
  // the granary's yard
  ...wall('&--', 224, 1246),
  ...wall('-o&', 416, 1246),
]
