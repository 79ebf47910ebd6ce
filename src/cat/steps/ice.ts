/*
 * Makes frozen water walkable and brings the cat ashore when the water under it has opened again.
 * `thaw` runs before the rest of the player's step, which then starts from the new position.
 */
import { installer } from '../../core/units'
import { G } from '../../game'
import { holeAt } from '../../minigames/fishing/ice-holes'

const FAR = 11

/** The ice is gone under the cat's paws: the nearest dry ground takes it. */
function thaw(): void {
  const P = G.player
  const W = G.world
  if (!W.map || !P.x || G.occupation.now) return
  const [cx, cy] = [Math.floor(P.x / 32), Math.floor(P.y / 32)]
  // Water that isn't solid can be stood on, so the cat stays there.
  if (!W.isWater(cx, cy) || W.frozen || !W.tileSolid(cx, cy)) return
  for (let r = 1; r <= FAR; r++)
    for (let dy = -r; dy <= r; dy++)
      for (let dx = -r; dx <= r; dx++) {
        // Skips what smaller rings covered: at r = 2, (1, 2) is tried and (1, 1) isn't.
        if (Math.max(Math.abs(dx), Math.abs(dy)) !== r) continue
        const [tx, ty] = [cx + dx, cy + dy]
        if (W.tileSolid(tx, ty) || W.isWater(tx, ty)) continue
        P.x = tx * 32 + 16
        P.y = ty * 32 + 20
        P.vx = P.vy = 0
        G.camera.snap()
        return
      }
}

export const installers = [
  installer('v114', (u) => {
    // ice carries the cat, but for its holes
    u.extend(
      'world',
      'tileSolid',
      (prev) => (tx, ty) => prev(tx, ty) && !(G.world.isWater(tx, ty) && G.world.frozen && !holeAt(tx, ty)),
    )
    u.extend('player', 'update', (prev) => (dt) => {
      thaw()
      prev(dt)
    })
  }),
]
