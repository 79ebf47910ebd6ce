/*
 * Draws two children chasing each other round an ellipse in the village while a feast is on and it
 * isn't dark. Their places follow from the world's time alone, so nothing is kept between frames.
 */
import type { Ctx } from '../../../core/core.types'
import { standing } from '../../../core/declare'
import { installer } from '../../../core/units'
import { MANIFEST } from '../../../data'
import { G } from '../../../game'
import type { Standing } from '../../../world/world.types'
import { inDusk, isDark } from '../night'
import { inVillage } from '../people'
import { festivalNow } from './plans'

/** Two children run after each other at every feast until all go home: round a place on the threshing floor, in pixels. */
const [X, Y] = [29 * 32, 53.75 * 32]
const [ACROSS, ALONG] = [70, 22]
/** Rounds a second, as an angle. */
const PACE = 1.35
const CELL = { w: 40, h: 56, x: 20, y: 54, frames: 4 }

/** Now and then they turn round. */
const angle = (t: number, child: number): number => PACE * t + 1.6 * Math.sin(0.23 * t) + child * 2.3

function drawChild(ctx: Ctx, child: number, a: number): void {
  const picture = G.assets.img[MANIFEST.objects['folk_children']!.body!]
  if (!picture) return
  const { w, h, frames } = CELL
  const x = Math.round(X + ACROSS * Math.cos(a))
  const y = Math.round(Y + ALONG * Math.sin(a))
  // The angle grows, so x falls while its sine is positive: the child runs left and the picture is
  // mirrored.
  const left = Math.sin(a) > 0
  ctx.save()
  ctx.globalAlpha = inDusk()
  ctx.fillStyle = 'rgba(52,64,84,0.28)'
  ctx.fillRect(x - 8, y - 2, 16, 3)
  ctx.translate(x, y)
  if (left) ctx.scale(-1, 1)
  const frame = Math.floor(9 * G.world.time + child) % frames
  ctx.drawImage(picture, frame * w, child * h, w, h, -CELL.x, -CELL.y, w, h)
  ctx.restore()
}

const NOBODY: readonly Standing[] = []
export const installers = [
  installer(
    'v115',
    (u) =>
      standing(u, 'children', () => {
        if (!inVillage() || isDark() || !festivalNow()) return NOBODY
        return [0, 1].map((child) => {
          const a = angle(G.world.time, child)
          // x stays the centre of the round; the true place across is worked out only in drawing.
          return { x: X, y: Y + ALONG * Math.sin(a), draw: (ctx) => drawChild(ctx, child, a) }
        })
      }),
    5,
  ),
]
