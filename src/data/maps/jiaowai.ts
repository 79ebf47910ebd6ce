/*
 * Turns the rows of the JW190 table into the map definition of the town outside the village. Each
 * row that is kept passes through thingsOf, which yields one or more map objects, and the
 * flattened result joins the table's terrain rows. The widened MapObject type lets a row's extra
 * fields travel along with type checking.
 */
import { VILLAGE } from '../village-name'
import type { Placement } from '../outskirts/town/place'
import { spriteKey, townSprites } from '../outskirts/town/sprites'
import { JW190 } from '../outskirts/town/table'
import type { Box, MapDef, MapObject } from '../types'

/** What the town's things have besides; both records carry it. */
export interface TownThing extends Pick<Placement, 'fl' | 'ph' | 'sky' | 'front'> {
  /** The plan's word for it. */
  jt?: string
}
/**
 * Interface merging adds these optional fields to MapObject across the whole program. The path has
 * to resolve to the module that declares MapObject, or the merge misses it.
 */
declare module '../types' {
  interface MapObject extends TownThing {}
}

/** What one row of the plan puts into the world. */
export function thingsOf({ t, x, y, rect, at, act, rails, anim, ...own }: Placement): MapObject[] {
  // A rect is in map tiles of 32 pixels, a box in pixels from the thing's own x, y. With x 96 and
  // y 160, the rect [2, 3, 4, 5] becomes [-32, -64, 32, 0].
  const box = (r: Box): Box => [r[0] * 32 - x, r[1] * 32 - y, r[2] * 32 - x, r[3] * 32 - y]
  const key = spriteKey(t)
  const thing = { t: key, x, y, jt: t, ...own, ...(rect && { box: box(rect) }), ...(!at && act && { act }) }
  const things: MapObject[] = [anim ? { ...thing, anim: true, fps: anim } : thing]
  if (at) things.push({ t: 'blk', x, y, act, box: box(at), nb: true })
  if (rails) {
    const rail = `${key}_top`
    const { h, foot } = townSprites[rail]!
    const front = y - h + foot[1]
    const half = foot[0] - 4
    // nobody leans out through them over the river, nor walks through their ends on the bank
    things.push(
      { t: rail, x, y: front - rails, box: [-half, -12, half, -2] },
      { t: rail, x, y: front, box: [-half, 2, half, 12] },
    )
  }
  if (t.startsWith('F11')) things.push({ t: `${key}_light`, x, y, hidden: true })
  return things
}

/**
 * P12 rows are dropped before thingsOf sees them. The spawn at x 70.4 stays clear of the exit
 * strip, which ends at x 28.8.
 */
export const jiaowai: MapDef = {
  name: '云溪郊外',
  w: JW190.W,
  h: JW190.H,
  ground: JW190.ground,
  outdoor: true,
  neverFreezes: true,
  solid: JW190.solid,
  water: JW190.water,
  types: JW190.types,
  diggable: [],
  objects: JW190.objs.filter((o) => !o.t.startsWith('P12')).flatMap(thingsOf),
  debris: [],
  preTilled: [],
  triggers: [
    { rect: [0, 960, 28.8, 1120], need: 'left', warp: { map: 'yunxi', x: 2707, y: 1005, dir: 'left' } },
  ],
  spawn: { x: 70.4, y: 1040, dir: 'right' },
  npcs: [],
  places: [
    [`← ${VILLAGE}`, 5.4, 34.4],
    ['粮仓', 27, 16.6],
    ['土地庙', 33.8, 18],
    ['上游渡口', 39, 13.8],
    ['北城门', 59.5, 6],
    ['酒肆', 65.2, 14.8],
    ['瓦檐巷', 84, 21.8],
    ['西关牌坊', 8.6, 27.2],
    ['恒昌粮行', 5, 17.2],
    ['竹器铺', 53.2, 16.6],
    ['裕丰粮行', 16, 24.4],
    ['杂货铺', 22.7, 25.6],
    ['点心铺', 30.8, 26.2],
    ['面馆', 36.4, 24.9],
    ['茶楼', 53.4, 24],
    ['药铺', 65.4, 24.8],
    ['布庄', 71.8, 24.6],
    ['苏府', 84.4, 24.4],
    ['广源粮行', 5.6, 38.8],
    ['当铺', 26.6, 37],
    ['客栈', 52.5, 36.8],
    ['苏府菜园', 83, 38],
    ['货栈', 23.4, 48.8],
    ['戏台', 61.8, 47.2],
    ['戏台广场', 61.8, 57.6],
    ['南岸码头', 40, 56.2],
  ],
  ambient: 'outdoor',
  town: { river: 45, market: [61, 54] },
  large: { keptIn: ['granary', 'garden', 'roof', 'cellar'] },
}
