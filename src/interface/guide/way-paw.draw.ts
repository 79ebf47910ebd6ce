/*
 * Shows the way to the guide's goal: a paw with an arrow in the world view while the goal lies
 * beyond it, and a ring on the big map. `drawWay` places the paw on an ellipse around the view's
 * middle and takes the picture for its direction from `pointing`, which makes a picture when first
 * needed and keeps it. Both drawings follow the ones they extend, so they lie on top.
 */
import type { Ctx } from '../../core/core.types'
import { installer } from '../../core/units'
import { once } from '../../effects/light/glow'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import { ringGoal } from '../../world/map/big-map'

const PAW = [
  '.....rrrrrrr.....',
  '...rrwwwwwwwrr...',
  '..rwwwwwwwwwwwr..',
  '.rwwwwpwwwpwwwwr.',
  '.rwwwppwwwppwwwr.',
  'rwwpwppwwwppwpwwr',
  'rwppwwwwwwwwwppwr',
  'rwppwwwpppwwwppwr',
  'rwwwwwpppppwwwwwr',
  'rwwwwpppppppwwwwr',
  'rwwwwpppppppwwwwr',
  'rwwwwwppwppwwwwwr',
  '.rwwwwwwwwwwwwwr.',
  '.rwwwwwwwwwwwwwr.',
  '..rwwwwwwwwwwwr..',
  '...rrwwwwwwwrr...',
  '.....rrrrrrr.....',
]
const INKS: Record<string, string> = { r: '#7c211f', w: '#fbf3df', p: '#a8322a' }
/**
 * The index of the middle pixel in a row of 17.
 */
const MIDDLE = 8
const paw = once(() => {
  const [cv, ctx] = surface(PAW.length, PAW.length)
  PAW.forEach((row, y) => {
    ;[...row].forEach((ink, x) => {
      if (!INKS[ink]) return
      ctx.fillStyle = INKS[ink]
      ctx.fillRect(x, y, 1, 1)
    })
  })
  return cv
})

/** Shares of the view: within them no display lies over the paw. */
const [ACROSS, ALONG] = [0.24, 0.3]

const WAYS = 32
const HALF = 20
/** The paw with an arrow beside it, made once for each of its directions. */
const pictures: HTMLCanvasElement[] = []
function pointing(way: number): HTMLCanvasElement {
  // Turns an angle into one of 32 steps. Adding `WAYS` before the remainder lifts negative angles:
  // −π/2 gives −8, then 24, and −π and π both give 16.
  const i = (Math.round((way / 2 / Math.PI) * WAYS) + WAYS) % WAYS
  if (pictures[i]) return pictures[i]
  const [cv, ctx] = surface(2 * HALF, 2 * HALF)
  const [dx, dy] = [Math.cos((2 * Math.PI * i) / WAYS), Math.sin((2 * Math.PI * i) / WAYS)]
  // The pale shape goes first and a little larger, so it stays as a rim around the red arrow.
  for (const [rim, ink] of [
    [1.4, INKS.w!],
    [0, INKS.p!],
  ] as const) {
    ctx.fillStyle = ink
    for (let y = -HALF; y < HALF; y++)
      for (let x = -HALF; x < HALF; x++) {
        // `out` is the distance along the direction, `aside` the distance from its line. The red
        // arrow begins 11.5 pixels out and narrows to a point at 17: at 12 it reaches 5 to either
        // side.
        const out = x * dx + y * dy
        const aside = Math.abs(x * dy - y * dx)
        if (out >= 11.5 - rim && aside <= 17 - out + 1.5 * rim) ctx.fillRect(x + HALF, y + HALF, 1, 1)
      }
  }
  ctx.drawImage(paw(), HALF - MIDDLE, HALF - MIDDLE)
  return (pictures[i] = cv)
}

/** A paw near the view's edge, towards a goal that lies beyond it. */
function drawWay(ctx: Ctx, [gx, gy]: readonly [number, number]): void {
  const { camera, view, world } = G
  const [mx, my] = [camera.x + view.w / 2, camera.y + view.h * 0.47]
  // Dividing by the ellipse's two shares gives the angle that puts the paw on the straight line
  // from the middle to the goal. The plain angle would miss that line on a view that isn't square.
  // On a view 400 wide the paw goes 96 pixels sideways at most, before the beat.
  const way = Math.atan2((gy - my) / ALONG / view.h, (gx - mx) / ACROSS / view.w)
  const beat = 1 + 0.03 * Math.sin(4 * world.time)
  const x = Math.round(mx + Math.cos(way) * ACROSS * view.w * beat)
  const y = Math.round(my + Math.sin(way) * ALONG * view.h * beat)
  // The arrow is aimed from the paw's own place, after rounding and beat.
  ctx.drawImage(pointing(Math.atan2(gy - y, gx - x)), x - HALF, y - HALF)
}

export const installers = [
  installer('v193_guide', (u) => {
    u.extend('player', 'drawOverhead', (prev) => (ctx) => {
      prev(ctx)
      if (G.guide.beyond && G.run.playing) drawWay(ctx, G.guide.beyond)
    })
    u.extend('bigmap', 'draw', (prev) => () => {
      prev()
      // The goal is asked for only while the map is open, and without one no ring is drawn.
      const goal = G.bigmap.open && G.guide.goal()
      if (goal) ringGoal(...goal)
    })
  }),
]
