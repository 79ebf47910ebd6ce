/*
 * Draws a pulsing ring with a paw where a pounce would land, and fades it in and out. The wrapped
 * pounce notes when a leap began, and the wrapped world draw paints the mark after the world
 * itself. Both share G.reticle, whose shown value carries the fade from one draw to the next.
 */
import type { Ctx } from '../core/core.types'
import { guard } from '../core/guard'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { G } from '../game'
import type { Vec } from './cat.types'

export interface Reticle {
  lastPounce: number
  shown: number
  /**
   * Horizontal radius of the ring; its height does not follow it.
   */
  hitR: number
  land: () => [x: number, y: number]
}

const CREAM = 'rgba(255,246,222,0.95)'
const SHADE = 'rgba(64,46,32,0.4)'

function ring(ctx: Ctx, [x, y]: Vec, r: number, seconds: number): void {
  // Swells by 4 percent either way: a radius of 20 moves between 19.2 and 20.8.
  const p = 1 + 0.04 * Math.sin(6 * seconds)
  const oval = (dy: number, colour: string): void => {
    ctx.strokeStyle = colour
    ctx.beginPath()
    ctx.ellipse(x, y + dy, r * p, 11 * p, 0, 0, 2 * Math.PI)
    ctx.stroke()
  }
  ctx.lineWidth = 1.5
  // The solid shade goes first, one pixel lower, so the moving cream dashes lie on top. The dash
  // is cleared afterwards because it would otherwise stay on the context.
  oval(1, SHADE)
  ctx.setLineDash([4, 3])
  ctx.lineDashOffset = -6 * seconds
  oval(0, CREAM)
  ctx.setLineDash([])
}

function paw(ctx: Ctx, [x, y]: Vec): void {
  const dot = (dx: number, dy: number, rx: number, ry: number): void => {
    ctx.beginPath()
    ctx.ellipse(x + dx, y + dy, rx, ry, 0, 0, 2 * Math.PI)
    ctx.fill()
  }
  dot(0, 1, 3, 2.2)
  for (const [dx, dy] of [
    [-4, -2],
    [-1.5, -4],
    [1.5, -4],
    [4, -2],
  ] as const)
    dot(dx, dy, 1.1, 1.1)
}

/** Where a pounce would land, shown on the ground of the hidden spaces. */
function drawReticle(ctx: Ctx, cam: { x: number; y: number }): void {
  const feel = G.reticle
  const P = G.player
  if (G.occupation.now) return
  const leaping = P.state === 'pounce'
  const space = G.run.playing && G.world.map ? G.spaces.curSpace() : null
  const quiet = Boolean(G.ui.blocking() || G.transition.busy)
  // Outside a space, or in a peaceful one, the mark vanishes at once; while a dialog or transition
  // is up it fades instead.
  if (!quiet && (!space || space.peaceful)) {
    feel.shown = 0
    return
  }
  const ready = leaping
    ? clock.tick() - feel.lastPounce < 600
    : (P.state === 'move' || P.state === 'life') && !G.vehicles.mounted()
  // Per draw, not per second: about five draws to appear in full, nine to vanish.
  feel.shown = Math.min(1, Math.max(0, feel.shown + (!quiet && ready ? 0.2 : -0.12)))
  if (!feel.shown || !space) return

  const [cx, cy] = [Math.round(cam.x), Math.round(cam.y)]
  // In flight the leap's own speed gives the landing point; before it, the replaceable land()
  // predicts one.
  const [lx, ly] = leaping && P.pz ? P.pounceLand(P.pz.v) : feel.land()
  const at: Vec = [lx - cx, ly - 1 - cy]
  const from: Vec = [P.x - cx, P.y - 1 - cy]
  ctx.save()
  ctx.globalAlpha = 0.85 * feel.shown
  ctx.fillStyle = CREAM
  for (const f of [0.25, 0.5, 0.75])
    ctx.fillRect(from[0] + (at[0] - from[0]) * f - 1, from[1] + (at[1] - from[1]) * f - 1, 2, 2)
  ring(ctx, at, feel.hitR, clock.tick() / 1000)
  ctx.fillStyle = CREAM
  paw(ctx, at)
  ctx.restore()
}

export const installers = [
  installer('v191_feel', (u) => {
    G.reticle = { lastPounce: 0, shown: 0, hitR: 20, land: () => G.player.pounceLand() }
    u.extend('player', 'pounce', (prev) => () => {
      // Runs first, since only the state afterwards tells whether the cat really leapt.
      prev()
      if (G.player.state === 'pounce') G.reticle.lastPounce = clock.tick()
    })
    u.extend('world', 'draw', (prev) => (ctx, cam, vw, vh) => {
      prev(ctx, cam, vw, vh)
      guard('reticle', () => drawReticle(ctx, cam))
    })
  }),
]
