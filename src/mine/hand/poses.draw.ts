/*
 * Swaps the cat's ordinary drawing for a frame of the `cat_mine` sheet while one of four actions
 * runs, and adds a lit lamp to it in the mine. The wrapped `player.draw` tries the special pose
 * first; if that succeeds it returns at once, so neither the ordinary cat nor the lamp is drawn.
 * The same installer makes a torch that has gone out underground count as not held.
 */
import type { Ctx } from '../../core/core.types'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import type { Dir } from '../../data/types'
import { G } from '../../game'
import { inMine } from '../life/floor-now'

const FACING: Record<Dir, string> = { down: 'mine', right: 'mine_right', left: 'mine_left', up: 'mine_up' }
const POSES = new Set(['mine', 'scared', 'dizzy', 'match'])

/** True when the cat was drawn with its pick, in fright or with the striker. */
function drawPose(ctx: Ctx): boolean {
  const { action, dir, state, x, y } = G.player
  if (state !== 'action' || !action || !POSES.has(action.anim)) return false
  const { fh, foot, fw, n, rows, sheet } = MANIFEST.v117.anim.cat_mine
  const picture = G.assets.img[sheet]
  // The swing has a row for each direction; the other three poses have one row, whatever way the
  // cat faces.
  const row = rows[action.anim === 'mine' ? FACING[dir] : action.anim]
  if (!picture || row === undefined) return false
  const count = n[row]!
  // The clamp matters at the very end: with 4 frames and t equal to dur the floor gives 4, one
  // past the last frame.
  const frame = Math.min(count - 1, Math.floor((action.t / action.dur) * count))
  const [left, top] = [Math.round(x) - foot[0], Math.round(y) - foot[1]]
  ctx.drawImage(picture, frame * fw, row * fh, fw, fh, left, top, fw, fh)
  return true
}
function drawLamp(ctx: Ctx): void {
  const { fh, fw, n, sheet } = MANIFEST.v117.anim.lamp_hand
  const picture = G.assets.img[sheet]
  const { mine, player: P, world } = G
  if (!picture || !mine.hasLamp() || mine.Q().oil <= 0) return
  const frame = Math.floor(world.time * 7) % n[0]!
  const x = Math.round(P.x + (P.dir === 'left' ? -11 : 11) - fw / 2)
  ctx.drawImage(picture, frame * fw, 0, fw, fh, x, Math.round(P.y - 30), fw, fh)
}

export const installers = [
  installer(
    'v117_dig',
    (u) => {
      u.extend('mountain', 'holdingTorch', (prev) => () => prev() && !(inMine() && G.mine.Q().torchOut))
      u.extend('player', 'draw', (prev) => (ctx) => {
        // The boards before its mouth are pried off with the same swing.
        const here = inMine() || G.world.id === 'houshan'
        if (here && drawPose(ctx)) return
        prev(ctx)
        // The lamp goes on the main canvas only, so drawing the cat on another context leaves it
        // out.
        if (inMine() && ctx === G.world.ctxMain) drawLamp(ctx)
      })
    },
    8,
  ),
]
