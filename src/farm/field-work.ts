/*
 * Changes how field work runs on the farm by wrapping methods of the player and the world. Each
 * `update` first lets `harvestNext` try to start an interaction, and the normal update runs only
 * if it did not. The wrapped `startAction` shortens strokes and, when a hop ends, sets the pause
 * and `unfit`, both of which `harvestNext` reads before it goes on. Removing some entities is also
 * done in place here instead of through the wrapped method.
 */
import { join } from '../core/join'
import { installer } from '../core/units'
import { G } from '../game'

const SWING = 0.32
const FILL = 0.35
const HELD = 0.8
/** Until the next ripe crop of the row is taken. */
const CHAIN = 0.03

/** One stroke of the can on one tile of soil. */
export function waterSwing(tx: number, ty: number): void {
  // Returns before any energy is spent. Past this point energy goes even when the tile takes no
  // water, but the can loses a unit only when it does.
  if (G.S.water <= 0) return
  if (G.farm.water(tx, ty)) G.S.water--
  G.inv.spend(1)
  G.audio.sfx('water')
  G.ui.hud()
}

/** The crop for which a held button found no room: it is offered again once the button was let go. */
let unfit: string | null = null

/** Holding the button takes ripe and dead crops one after the other along a row. */
function harvestNext(): boolean {
  const P = G.player
  if (!G.input.holdUse()) unfit = null
  if (P.state !== 'move' || P.repeatT > 0 || G.world.id !== 'farm' || !G.input.holdUse()) return false
  if (G.ui.blocking() || G.transition.busy) return false
  const crop = G.farm.soilAt(...P.targetTile())?.crop
  // A dead crop always passes. A living one must be at stage 3 and not of the kind that was just
  // refused.
  if (!crop || (!crop.dead && (crop.stage < 3 || crop.id === unfit))) return false
  const label = P.probe()?.label
  if (label !== '收获' && label !== '清理') return false
  P.canRepeat = false
  P.interact()
  return true
}

export const installers = [
  installer('v191_cook', (u) => {
    join('fieldCare', { waterSwing })
    u.extend('player', 'startAction', (prev) => (anim, dur, hit, hitAt, after, kind) => {
      if (kind === 'fillCan') return prev(anim, Math.min(dur, FILL), hit, hitAt, after, kind)
      if (kind !== 'waterTile' || G.world.id !== 'farm') return prev(anim, dur, hit, hitAt, after, kind)
      // The tile is fixed as the swing starts, so the water lands there even if the player turns
      // before the hit.
      const [tx, ty] = G.player.targetTile()
      return prev(anim, SWING, () => G.fieldCare.waterSwing(tx, ty), 0.5, after, kind)
    })
  }),
  installer('v192_fast', (u) => {
    u.extend('player', 'startAction', (prev) => (anim, dur, hit, hitAt, after, kind) => {
      if (G.world.id !== 'farm') return prev(anim, dur, hit, hitAt, after, kind)
      const quick = (anim === 'work' || anim === 'water' || anim === 'hop') && G.input.holdUse()
      // Read before the action starts, because the harvest may empty the soil before `then` runs.
      const soil = anim === 'hop' ? G.farm.soilAt(...G.player.targetTile()) : null
      const crop = soil?.crop
      const then =
        anim === 'hop'
          ? () => {
              // A harvest empties the soil or sets the same crop object back to stage 2, so one
              // still there at stage 3 was refused.
              if (crop?.stage === 3 && soil?.crop === crop) unfit = crop.id
              G.player.repeatT = CHAIN
              G.player.canRepeat = false
              after?.()
            }
          : after
      prev(anim, quick ? dur * HELD : dur, hit, hitAt, then, kind)
    })
    u.extend('player', 'update', (prev) => (dt) => {
      if (!harvestNext()) prev(dt)
    })
    u.extend('world', 'removeEnt', (prev) => (e) => {
      const W = G.world
      if (!e.dtype || W.id !== 'farm' || G.fx.id !== W.id) return prev(e)
      const i = W.ents.indexOf(e)
      // Without the check, an index of -1 would make `splice` drop the last entity.
      if (i >= 0) W.ents.splice(i, 1)
      if (e.rect && !e.nb) {
        const [x0, y0, x1, y1] = e.rect
        // The far edge is exclusive: a rect from 32 to 64 covers tile 1 only, since 63 / 32 rounds
        // down to 1.
        for (let ty = Math.floor(y0 / 32); ty <= Math.floor((y1 - 1) / 32); ty++)
          for (let tx = Math.floor(x0 / 32); tx <= Math.floor((x1 - 1) / 32); tx++) {
            const bucket = W.buckets[`${tx},${ty}`]
            const at = bucket?.indexOf(e) ?? -1
            if (at >= 0) bucket!.splice(at, 1)
          }
      }
      G.fx.invalidateRect(e.x - 70, e.y - 90, e.x + 70, e.y + 40)
      G.yard.landDirty(Math.floor(e.x / 32), Math.floor(e.y / 32))
    })
  }),
]
