/*
 * Marks the tiles round the cat while a thing in hand can be put down by a tap, in place of the
 * usual cursor. Whether each tile is free comes from planning the thing there, and the answers are
 * kept between frames in the module's variables.
 */
import type { Ctx } from '../../core/core.types'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { G } from '../../game'
import type { Tile } from './layout'
import { sameTile, tileAhead } from './tap'

/** The yard may change without the cat: the tiles are tried again after so many milliseconds. */
const FRESH = 150
const FREE = 'rgba(245,237,193,.95)'
const TAKEN = 'rgba(227,161,133,.85)'
const PRESSED = 'rgba(214,225,151,.23)'
const OPEN = 'rgba(248,236,192,.05)'
/** Where a key or a gamepad's button puts the thing. */
const AHEAD = 'rgba(255,246,214,.5)'

let tried: { tile: Tile; free: boolean }[] = []
let key = ''
let at = 0
let index: unknown

function candidates(): typeof tried {
  const { id, n } = G.inv.sel()!
  const tiles = G.tapPlacement.neighbours()
  const now = `${tiles[0]}:${id}:${n}`
  // The first neighbour stands for the cat's tile, since all of them move with it. A new item,
  // count or buckets object also makes the answers stale.
  if (now !== key || index !== G.world.buckets || clock.tick() - at > FRESH) {
    tried = tiles.map((tile) => ({ tile, free: !G.tapPlacement.why(G.tapPlacement.plan(id, ...tile)) }))
    key = now
    at = clock.tick()
    index = G.world.buckets
  }
  return tried
}

function draw(ctx: Ctx): void {
  const press = G.tapPlacement.pending()
  const ahead = G.input.touch ? null : tileAhead()
  ctx.save()
  ctx.lineWidth = 1.25
  ctx.setLineDash([3, 3])
  for (const { tile, free } of candidates()) {
    const [x, y] = [tile[0] * 32, tile[1] * 32]
    // Only a free tile is lit as the one ahead, and none at all on touch.
    const meant = free && ahead && sameTile(ahead, tile)
    // A press that has slipped loses its highlight, as it won't place anything.
    ctx.fillStyle = press && !press.moved && sameTile(press.tile, tile) ? PRESSED : meant ? AHEAD : OPEN
    ctx.fillRect(x + 1, y + 1, 30, 30)
    ctx.strokeStyle = free ? FREE : TAKEN
    ctx.strokeRect(x + 1.5, y + 1.5, 29, 29)
  }
  ctx.restore()
}

export const installers = [
  installer(
    'v207_tap',
    (u) =>
      void u.extend('player', 'drawCursor', (prev) => (ctx) => {
        if (G.tapPlacement.active()) draw(ctx)
        else prev(ctx)
      }),
    2,
  ),
]
