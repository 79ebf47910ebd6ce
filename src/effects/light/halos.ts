/*
 * Lays warm light round lamps in two separate passes. One, joined to `world`, tints the ground
 * under lantern posts; the other adds a shine in the air, and its caller gives it the sources and
 * the strength. The pictures for posts are made once and kept, so that a frame mostly copies them.
 */
import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import { thingsNear } from '../../world/things'
import type { Entity, LightSource } from '../../world/world.types'
import { disc, flicker, once, shine } from './glow'

const isPost = (e: Entity): boolean => !e.hidden && (e.t === 'lantern' || e.t === 'lanternpole')
const posts = thingsNear(isPost)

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

const AIR = 0.4
const POOL = 0.28
const LAMP = 24
const TALLEST = 100
/** A post's shine and its pool in one picture, by how high the lamp hangs and how far aside. */
const postGlows = new Map<number, HTMLCanvasElement>()
function postGlow(lamp: LightSource, up: number, aside: number): HTMLCanvasElement {
  // Distinct for each pair while the lamp hangs less than 500 pixels aside.
  const key = up * 1000 + aside
  let pic = postGlows.get(key)
  if (!pic) {
    // The lamp's middle lies at (60, 24). For a lamp 40 above the foot the picture is 94 high and
    // the pool's middle lies at 60, just above the foot at 64.
    const [cv, ctx] = surface(120, up + LAMP + 30)
    ctx.globalCompositeOperation = 'lighter'
    shine(ctx, lamp, 60, LAMP, LAMP)
    // The whole picture is later drawn at AIR, so the pool ends up at 0.4 * 0.7 = 0.28, which is
    // POOL.
    ctx.globalAlpha = POOL / AIR
    ctx.drawImage(pool(), 60 - aside - 52, LAMP + up - 30)
    postGlows.set(key, (pic = cv))
  }
  return pic
}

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
  const { outdoor } = G.world.map!
  ctx.globalCompositeOperation = 'lighter'
  for (const source of sources) {
    const x = source.x - cx
    const y = source.y - cy
    if (!near(x, y)) continue
    ctx.globalAlpha = AIR * k * flicker(source, G.world.time)
    const { e, win } = source
    // Each end is rounded by itself, so that height and offset are whole numbers and few pictures
    // are needed.
    const up = e ? Math.round(e.y) - Math.round(source.y) : 0
    // Lamps without a post, indoors, or at an unusual height get the plain shine and no pool.
    if (e && outdoor && isPost(e) && up >= 0 && up <= TALLEST) {
      const glow = postGlow(source, up, Math.round(source.x) - Math.round(e.x))
      ctx.drawImage(glow, Math.round(x) - 60, Math.round(y) - LAMP)
    } else shine(ctx, source, x, y, win ? 30 : LAMP)
  }
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'source-over'
}

/** Grass under a warm lamp turns a sour green unless the ground itself is warmed first. */
function drawGroundLight(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  const night = G.time.nightness()
  if (night < 0.02 || !G.world.map!.outdoor) return
  ctx.globalAlpha = 0.42 * night
  // The picture's middle is placed 8 pixels above the post's foot.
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
