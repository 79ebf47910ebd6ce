/*
 * Tells the general placing code how the cabin takes furniture. `free` decides whether a piece
 * fits on a tile, `taken` turns away a piece that already stands, and `put` moves a piece from the
 * bag into the record of `cabin()`, sending back the one it replaces. Nothing is drawn here:
 * `refresh` rebuilds the room from that record.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { Rect } from '../../core/util'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { refurnish } from './furnishing'
import { cabin, remove, rivals, stands } from './home.state'
import { askSpare } from './recycling'
import { footOn, type Room, rooms, within } from './placing'

const DOORWAY: Rect = [4, 6, 6, 8]
const free: Room['spot'] = (piece, tx, ty) => {
  const { player, util, world } = G
  if (within(DOORWAY, tx, ty) || world.tileSolid(tx, ty)) return null
  const at = footOn(tx, ty)
  const { x, y } = at
  // Too near the cat. With the cat at 160,200, tile 4,5 has its foot at 144,188: both distances
  // are 16, so it is refused.
  if (Math.abs(player.x - x) < 18 && Math.abs(player.y - y + 4) < 18) return null
  const [x0, y0, x1, y1] = MANIFEST.objects[piece.keys[0]!]?.collide ?? [0, 0, 0, 0]
  const box: Rect = [x + x0, y + y0, x + x1, y + y1]
  if (util.rectHit(box, player.collider(player.x, player.y))) return null
  // Pieces without a collision box have an empty `box`; this patch around the foot still keeps
  // them off others.
  const middle: Rect = [x - 10, y - 14, x + 10, y + 2]
  // a bed may stand where the one stood that it replaces
  const makesRoom = ({ t, furn }: Entity): boolean =>
    furn === piece.id || t === piece.replaces || rivals(piece).some(({ id }) => id === furn)
  const taken = world.ents.some(
    (e) =>
      e.rect &&
      !e.nb &&
      !e.flat &&
      (util.rectHit(e.rect, middle) || util.rectHit(e.rect, box)) &&
      !makesRoom(e),
  )
  return taken ? null : at
}

export const installers = [
  installer('v181_build', () => {
    join('furnisher', {
      bedSpot: () => {
        // Without a bed piece the key is empty, and the result is undefined as for a bed that was
        // never moved.
        const own = cabin().pos181[rivals({ replaces: 'cat_bed' })[0]?.id ?? '']
        return own && { x: own.x, y: own.y - 4 }
      },
    })
    rooms.house = {
      tiles: [0, 2, 10, 8],
      ownPlaces: true,
      spot: free,
      no: '这一格放不下，换一格。',
      bar: { wall: '点墙上亮着的一格', floor: '点地上亮着的一格', stop: '不摆了' },
      taken: (piece) => {
        if (!stands(piece)) return false
        askSpare(piece.id)
        return true
      },
      put: (piece, from, at) => {
        const { id } = piece
        const others = rivals(piece).filter((row) => row !== piece)
        if (from === 'bag') {
          // Asked before anything changes, so that a refusal leaves bag and room as they were.
          const fits = G.safeStore.fits(
            others.map((row) => [row.id, 1]),
            [[id, 1]],
          )
          if (!fits) {
            G.ui.toast('行囊满了，换下来的那件放不下。', 2)
            return false
          }
          // Taken first: the slot it leaves may be the one that the replaced piece needs.
          G.inv.takeId(id, 1)
        }
        for (const row of others) {
          remove(row.id)
          G.inv.hold182(row.id, 1, true)
        }
        cabin().home[id] = 1
        // Pictures and rugs come without `at` and stand at their usual slot.
        if (at) cabin().pos181[id] = at
        return true
      },
      refresh: refurnish,
    }
  }),
]
