/*
 * Puts the mountain's own cat pictures in place of the usual ones and lays a burning torch over
 * them. `pose` picks row and frame from the player's state; when it has none, or the sheet isn't
 * loaded, `drawPose` returns false and the previous `draw` does the work. The torch comes last so
 * that it covers the cat, and only on the world's main canvas.
 */
import type { Ctx } from '../core/core.types'
import { loadStep } from '../core/declare'
import { installer } from '../core/units'
import { MANIFEST } from '../data'
import type { Dir } from '../data/types'
import { G } from '../game'
import { ails } from './injuries'

const FACING: Record<Dir, number> = { down: 0, right: 1, left: 2, up: 3 }

/** The cat's pose from the mountain's sheet: row, frame, and whether it is mirrored. */
function pose(): readonly [row: number, frame: number, mirrored: boolean] | null {
  const { action, anim, animT, dir, state } = G.player
  const { rows, n } = MANIFEST.v116.cat
  if (state === 'action' && action) {
    const turned = action.anim === 'chop' || action.anim === 'staff'
    if (!turned && action.anim !== 'knock') return null
    const row = rows[action.anim]! + (turned ? FACING[dir] : 0)
    // At the end of the action `t / dur` reaches 1 and would give a frame one past the last, so
    // the next line caps it: with 4 frames, 4 becomes 3.
    const frame = Math.floor((action.t / action.dur) * n[row]!)
    return [row, Math.min(n[row]! - 1, frame), !turned && dir === 'left']
  }
  if (state !== 'move' || anim !== 'idle' || dir !== 'down' || !ails('poison')) return null
  return [rows['poison']!, Math.floor(animT * 3) % 4, false]
}

function drawPose(ctx: Ctx): boolean {
  const { sheet, fw, fh, foot } = MANIFEST.v116.cat
  const picture = G.assets.img[sheet]
  const now = picture && pose()
  if (!now) return false
  const [row, frame, mirrored] = now
  const x = Math.round(G.player.x)
  const y = Math.round(G.player.y)
  if (mirrored) {
    ctx.save()
    // Together with the scale this maps a point p to 2 * x - p, so the foot stays in place: at x
    // 100, 92 goes to 108.
    ctx.translate(2 * x, 0)
    ctx.scale(-1, 1)
  }
  ctx.drawImage(picture, frame * fw, row * fh, fw, fh, x - foot[0], y - foot[1], fw, fh)
  if (mirrored) ctx.restore()
  return true
}

const TORCH = { w: 16, h: 24 }
/** The paw that holds it, from the cat's foot, and how far it leans outwards, clear of the face. */
const FRONT = { x: 8, y: -6, lean: 0.5 }
const SIDE = { x: 5, y: -7, lean: 0.7 }
const STRETCH = 8
function drawTorch(ctx: Ctx): void {
  const { anim, dir, state, x, y } = G.player
  const picture = G.assets.img[MANIFEST.v116.torch]
  if (!picture || state === 'action' || !G.mountain.holdingTorch()) return
  const { w, h } = TORCH
  const frame = Math.floor(G.world.time * 8) % 3
  const sideways = dir === 'left' || dir === 'right'
  const paw = sideways ? SIDE : FRONT
  ctx.save()
  ctx.translate(Math.round(x), Math.round(y))
  if (dir === 'left') ctx.scale(-1, 1)
  // A shear with its fixed point at the paw: the lower end stays there, while the top, 24 pixels
  // up, moves outwards by 24 * 0.7 = 16.8 from the side and 12 from the front.
  ctx.transform(1, 0, -paw.lean, 1, paw.x + (sideways && anim === 'run' ? STRETCH : 0), paw.y)
  ctx.drawImage(picture, frame * w, 0, w, h, -w / 2, -h, w, h)
  ctx.restore()
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      // machete and torch are of use in the village already, from the day on which the way up is known
      loadStep(u, '*', "the cat's poses", () => {
        const { cat, torch } = MANIFEST.v116
        if (G.S.v116.saw) void G.assets.load([cat.sheet, torch])
      })
      u.extend('player', 'draw', (prev) => (ctx) => {
        if (!drawPose(ctx)) prev(ctx)
        if (ctx === G.world.ctxMain) drawTorch(ctx)
      })
    },
    7,
  ),
]
