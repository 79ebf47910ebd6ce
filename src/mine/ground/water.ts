/*
 * Draws moving strokes of light over the deep water of the mine and leaves ripples behind a cat
 * that wades. The strokes are laid over the ground painted before them, from a list of tiles kept
 * for the floor; the ripples come from the tick and go into `G.world.ripples`.
 */
import type { Ctx } from '../../core/core.types'
import { installer } from '../../core/units'
import { G } from '../../game'
import { K, W } from '../floor/floor.types'

/** Tiles of the underground river, listed once a floor. */
let river: { of: unknown; tiles: number[] } = { of: null, tiles: [] }
function tiles(): number[] {
  const { gen, T } = G.mine
  // Compared by identity: the scan of all tiles runs again only when `gen` is another object.
  if (river.of !== gen) river = { of: gen, tiles: [...T.keys()].filter((i) => T[i] === K.DEEP) }
  return river.tiles
}

/** Light strokes that the current carries along, a few to a tile. */
function drawCurrent(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  const { util, world } = G
  ctx.fillStyle = 'rgba(176,226,236,.34)'
  for (const i of tiles()) {
    const [tx, ty] = [i % W, Math.floor(i / W)]
    if (tx * 32 + 32 < cx || tx * 32 > cx + vw || ty * 32 + 32 < cy || ty * 32 > cy + vh) continue
    const own = util.hash1(tx, ty)
    // it neither comes out of the rock nor runs into it
    const along = (world.time * 0.35 + own) % 1
    // The stroke grows from 0 to 9 px halfway and shrinks to 0 again, which hides its jump back to
    // the top. With `own` and `along` at 0.5 it starts 14 px across and 18 px down the tile.
    const long = Math.round(9 * Math.sin(Math.PI * along))
    ctx.fillRect(tx * 32 + 7 + Math.round(14 * own), ty * 32 + 9 + Math.round(18 * along), long, 1)
  }
}

const RING = 0.32
export const installers = [
  installer(
    'v117_mine',
    (u) => {
      let wade = 0
      u.extend('fx', 'drawGround', (prev) => (ctx, world, cx, cy, vw, vh) => {
        prev(ctx, world, cx, cy, vw, vh)
        if (world.id === 'mine' && G.mine.gen) drawCurrent(ctx, cx, cy, vw, vh)
      })
      u.extend('mine', 'tick', (prev) => (dt) => {
        prev(dt)
        const { x, y, vx, vy } = G.player
        if (!G.world.isWater(Math.floor(x / 32), Math.floor((y - 4) / 32)) || (!vx && !vy)) return
        wade += dt
        if (wade < RING) return
        wade = 0
        G.world.ripples.push({ x, y, t: 0 })
      })
    },
    11,
  ),
]
