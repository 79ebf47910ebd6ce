/*
 * Draws the two mountain people in place of the village's own drawing, and a tag for the one who
 * waits to greet. The village's `draw` hook asks `mountaineer` about each person: a match goes to
 * `drawOne`, which picks sheet, row and frame from path, talk and clock, and everyone else goes on
 * to the earlier drawing.
 */
import type { Ctx } from '../../core/core.types'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import { drawTag } from '../../village/people/people.draw'
import { folkAbout, mountaineer, type Mountaineer } from './folk'
import { onMountain } from '../module'

/**
 * `w` and `h` are the cell on the sheet; `x` and `y` are the pixel inside it that lands on the
 * person's position.
 */
const STANDS = { w: 40, h: 56, x: 20, y: 54 }
const WORKS = { w: 96, h: 72, x: 48, y: 69 }
const WALK_ROW = { down: 0, side: 1, up: 2 }
/** Mostly still, with a breath and a blink now and then. */
const IDLE = [0, 0, 1, 0, 0, 2, 0, 3]

function drawOne(ctx: Ctx, p: Mountaineer): void {
  const sheets = MANIFEST.v116.npc[p.id]
  const talks = G.village.talking(p)
  const walks = p.path.length > 0 && !talks
  // 420 minutes is seven in the morning; before that, whoever stands still idles.
  const works = !walks && !p.greets && !talks && G.S.minutes >= 420
  const picture = G.assets.img[sheets[walks ? 'walk' : works ? 'act' : 'idle']]
  if (!picture) return
  const cell = works ? WORKS : STANDS
  const row = walks ? WALK_ROW[p.dir] : works ? p.row : 0
  const frame = walks
    ? Math.floor(p.t * 7) % 4
    : works
      ? Math.floor(p.t * 6) % 6
      : IDLE[Math.floor(p.t * 1.2) % IDLE.length]!
  const x = Math.round(p.x * 32)
  const y = Math.round(p.y * 32)
  // Work pictures are not mirrored, nor are the rows for walking up and down.
  const left = !works && p.dirX < 0 && (!walks || p.dir === 'side')
  ctx.save()
  ctx.translate(x, y)
  if (left) ctx.scale(-1, 1)
  ctx.drawImage(picture, frame * cell.w, row * cell.h, cell.w, cell.h, -cell.x, -cell.y, cell.w, cell.h)
  ctx.restore()
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      // before the village's own drawing, which lets its people fade into their night
      u.extend('village', 'draw', (prev) => (ctx, p) => {
        const one = mountaineer(p)
        if (one) drawOne(ctx, one)
        else prev(ctx, p)
      })
      u.extend('village', 'drawWorld', (prev) => (ctx) => {
        prev(ctx)
        const waits = onMountain() && folkAbout().find((p) => p.greets)
        if (waits) drawTag(ctx, waits)
      })
    },
    15,
  ),
]
