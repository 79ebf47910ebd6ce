import type { Placement } from '../outskirts/town/place'
import { spriteKey } from '../outskirts/town/sprites'
import { JW190 } from '../outskirts/town/table'
import type { Box, MapDef, MapObject } from '../types'

/** What the town's things have besides; both records carry it. */
export interface TownThing extends Pick<Placement, 'fl' | 'ph' | 'sky' | 'front'> {
  /** The plan's word for it. */
  jt?: string
}
declare module '../types' {
  interface MapObject extends TownThing {}
}

/** What one row of the plan puts into the world. */
export function thingsOf({ t, x, y, rect, at, act, split, anim, ...own }: Placement): MapObject[] {
  const box = (r: Box): Box => [r[0] * 32 - x, r[1] * 32 - y, r[2] * 32 - x, r[3] * 32 - y]
  const key = spriteKey(t)
  const thing = { t: key, x, y, jt: t, ...own, ...(rect && { box: box(rect) }), ...(!at && act && { act }) }
  const things: MapObject[] = [anim ? { ...thing, anim: true, fps: anim } : thing]
  if (at) things.push({ t: 'blk', x, y, act, box: box(at), nb: true })
  if (split) things.push({ t: `${key}_top`, x, y })
  if (t === 'F11') things.push({ t: `${key}_light`, x, y, hidden: true })
  return things
}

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
  ambient: 'outdoor',
  town: { river: 45, market: [36, 18] },
  large: { keptIn: ['granary', 'garden', 'roof', 'cellar'] },
}
