import type { SpaceObject } from '../../../world/spaces/spaces.types'

/** The roofs over the lane, in px. The game and the painters share these. */
export const SEGMENT = 768
/** The deck's own stretch comes first, then segment after segment. */
export const LEFT = 512
export const TOP = 96
export const RIDGE = 160
export const EAVE = 256
/** Where a segment is cut, one tile wide. */
export const ALLEY = 448
/** What turns by behind meets itself after so much; a picture reaches so far down. */
export const STRIP = 1024
export const TALL = 520

/** In tiles. */
export const W = 94
export const H = 16
export const ALLEYS = [30, 54, 78]
export const LINE = 17
export const walkable = (tx: number, ty: number): boolean =>
  (ty === 8 && (tx === 2 || tx === 3)) || (ty > 2 && ty < 8 && tx > 0 && tx < W - 1 && !ALLEYS.includes(tx))

export const things: readonly SpaceObject[] = [
  { t: 'jw_G62', x: 3, y: 8.5, rect: [2.5, 7.6, 3.5, 8.4], act: 'jw_sp:ladder', nb: true },
  { t: 'jw_G59', x: 6.4, y: 5.6, rect: [4.4, 4.2, 8.4, 5.6], act: 'jw_sp:deck' },
  // leaves room before its door: the roof ends there
  { t: 'jw_G60', x: 12.4, y: 7.6, rect: [10.4, 6, 14.4, 7.2], act: 'jw_sp:hut', sortDY: -0.4 },
  { t: 'jw_B32', x: 2.6, y: 4.8, rect: [1.7, 4.1, 3.5, 4.8], act: 'jw_sp:cote' },
  { t: 'jw_G63a', x: 9.5, y: 3.8, nb: true },
  { t: 'jw_G63b', x: 14.5, y: 4.2, nb: true },
  { t: 'jw_G63a', x: 1.9, y: 7.2, nb: true },
  { t: 'jw_G63b', x: 15.4, y: 7.6, nb: true },
]
