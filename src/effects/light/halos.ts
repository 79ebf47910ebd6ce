import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { thingsNear } from '../../world/things'
import type { LightSource } from '../../world/world.types'
import { disc, flicker, once, shine } from './glow'

const posts = thingsNear((e) => !e.hidden && (e.t === 'lantern' || e.t === 'lanternpole'))

const pool = once(() =>
  disc(
    104,
    [
      [0, 'rgb(255,200,132)'],
      [0.4, 'rgba(255,186,112,.45)'],
      [1, 'rgba(255,180,100,0)'],
    ],
    52,
  ),
)
const warmGround = once(() =>
  disc(
    120,
    [
      [0.05, 'rgb(245,188,105)'],
      [1, 'rgba(245,188,105,0)'],
    ],
    96,
  ),
)

/** Added over the lit picture: the shine in the air round every lamp, and a pool under the posts. */
export function drawHalos(
  ctx: Ctx,
  vw: number,
  vh: number,
  cx: number,
  cy: number,
  k: number,
  sources: readonly LightSource[],
): void {
  const near = (x: number, y: number): boolean => x >= -60 && y >= -60 && x <= vw + 60 && y <= vh + 60
  ctx.globalCompositeOperation = 'lighter'
  for (const source of sources) {
    const x = source.x - cx
    const y = source.y - cy
    if (!near(x, y)) continue
    ctx.globalAlpha = 0.4 * k * flicker(source, G.world.time)
    shine(ctx, source, x, y, source.win ? 30 : 24)
  }
  if (G.world.map!.outdoor) {
    ctx.globalAlpha = 0.28 * k
    for (const { x, y } of posts(cx, cy, vw, vh))
      if (near(x - cx, y - cy)) ctx.drawImage(pool(), Math.round(x) - cx - 52, Math.round(y) - cy - 30)
  }
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'source-over'
}

/** Grass under a warm lamp turns a sour green unless the ground itself is warmed first. */
function drawGroundLight(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  const night = G.time.nightness()
  if (night < 0.02 || !G.world.map!.outdoor) return
  ctx.globalAlpha = 0.42 * night
  for (const { x, y } of posts(cx, cy, vw, vh))
    if (x > cx - 70 && y > cy - 70 && x < cx + vw + 70 && y < cy + vh + 70)
      ctx.drawImage(warmGround(), Math.round(x) - 60, Math.round(y) - 56)
  ctx.globalAlpha = 1
}

export const installers = [
  installer('fx', () => {
    join('world', { drawGroundLight })
  }),
]
