import type { Box, Point, SpriteDef } from '../../types'
import { villageSprites } from '../../world/village-sprites'
import { yardSprites } from '../../world/yard-sprites'
import { grid, H, solid, types, W, water } from './land'
import { bank } from '../river'
import type { Placement } from './place'
import { built, stalls } from './streets'
import { small } from './things'

/** A deck over the river, in tiles. */
export interface Bridge {
  id: string
  /** The middle of its deck, from west to east; it is arched where the line lies higher than its first point. */
  pts: readonly Point[]
  /** Where it is walked on, along the street. */
  lock: readonly [x0: number, x1: number]
  /** Half its width. */
  hw: number
  /** Its level at the banks. */
  yc: number
}
const RISE = 0.875
const bridge = (id: string, yc: number, hw: number): Bridge => ({
  id,
  pts: [
    [42, yc],
    [44.1, yc - RISE],
    [45.9, yc - RISE],
    [48, yc],
  ],
  lock: [41.6, 48.4],
  hw,
  yc,
})

const objs: readonly Placement[] = [...built, ...stalls, ...small, ...bank]

/** Village and yard lend the town their trees, pots and benches. */
const lent: Record<string, SpriteDef> = { ...villageSprites, ...yardSprites }

/** Everything that blocks, in tiles. Fair stalls count too: what is free with them is always free. */
function blockers(): Box[] {
  const own = ({ t, x, y }: Placement): Box | undefined => {
    const { collide: c, flat } = lent[t] ?? {}
    return c && !flat ? [(x + c[0]) / 32, (y + c[1]) / 32, (x + c[2]) / 32, (y + c[3]) / 32] : undefined
  }
  return objs.map((o) => (o.flat || o.nb ? undefined : (o.rect ?? own(o)))).filter((box): box is Box => !!box)
}
/** Cells of a quarter tile on which a wild cat has room for its paws. */
function walkCells(): string[] {
  const taken = new Uint8Array(16 * W * H)
  const [side, back] = [0.2, 0.1]
  for (const [x0, y0, x1, y1] of blockers())
    for (let cy = Math.ceil(4 * (y0 - back) - 0.5); (cy + 0.5) / 4 < y1 + back; cy++)
      for (let cx = Math.ceil(4 * (x0 - side) - 0.5); (cx + 0.5) / 4 < x1 + side; cx++)
        if (cx >= 0 && cx < 4 * W && cy >= 0) taken[cy * 4 * W + cx] = 1
  return grid((cx, cy) => solid[cy >> 2]![cx >> 2] === '0' && !taken[cy * 4 * W + cx], W * 4, H * 4)
}
let cells: string[] | undefined

/** The market town as it was planned: its map, its pictures and its paths come from here. */
export const JW190 = {
  W,
  H,
  solid,
  water,
  types,
  objs,
  ground: 'assets/v190/jw/ground/ground_jw.webp',
  bridges: [bridge('back', 21.55, 0.66), bridge('main', 32.6, 1.05), bridge('south', 44.35, 0.66)],
  /** Where animals walk, in quarters of a tile: "1" is free. */
  get walk8(): readonly string[] {
    return (cells ??= walkCells())
  },
}
