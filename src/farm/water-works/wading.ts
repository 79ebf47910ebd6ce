/*
 * Cuts walking speed to a fifth in a canal without a bridge, with a reminder at most once a
 * minute.
 */
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { G } from '../../game'

const WADING = 0.2
const REMIND_MS = 60_000

export function inCanal(): boolean {
  if (G.world.id !== 'farm') return false
  const tx = Math.floor(G.player.x / 32)
  // Standing exactly on a tile's upper border still counts as the tile above: y 320 gives row 9.
  const ty = Math.floor((G.player.y - 6) / 32)
  return G.canals.canalAt(tx, ty) !== null && G.yardLayout.pieceAt(tx, ty)?.id !== 'bridge'
}

/**
 * Lets the very first wade bring the reminder.
 */
let reminded = Number.NEGATIVE_INFINITY

export const installers = [
  installer('v192_canal2', (u) => {
    u.extend('load', 'speedMul', (prev) => () => {
      if (G.player.state !== 'move' || !inCanal()) return prev()
      if (clock.tick() - reminded > REMIND_MS) {
        reminded = clock.tick()
        G.ui.toast('渠挖得深，走得慢。搭一座渠桥就好过了。', 2.4)
      }
      return prev() * WADING
    })
  }),
]
