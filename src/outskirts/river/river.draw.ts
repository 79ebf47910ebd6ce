/*
 * Draws what floats on the river: glints, ducks, moored boats, splashes and the ferry with the cat
 * in it. All of it follows the ground's own drawing, in that order, so the ferry lies on top. The
 * cat's own `draw` is extended too: it shows the poses for actions that have a sheet, and while
 * sailing holds back on the main canvas until the boat calls for it. Positions come from `G.town`
 * and `G.player`, and nothing here changes them.
 */
import type { Ctx } from '../../core/core.types'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { MOORED } from '../../data/outskirts/river'
import type { Dir } from '../../data/types'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import { type Duck, SPLASH } from './ducks'
import { aboard } from './ferry'

/** Below everything on the ground: bridges and docks cover whatever floats under them. */
const BOAT = { w: 64, h: 144 }
/** The boat reaches so far beyond the cat that sits in it. */
const STERN = 64
const DUCK = { w: 24, h: 28, foot: [12, 22] }
const DROPS = { w: 32, up: 24, frames: 4 }
const GLINTS = 12
const GOLDEN = 1080

/**
 * The turned boat is kept with the picture it was made from, and made again only when another
 * picture comes in.
 */
let turned: { of: unknown; pic: HTMLCanvasElement } | undefined
/** The same boat with its bow to the south. */
function southward(of: CanvasImageSource): CanvasImageSource {
  if (turned?.of !== of) {
    const [pic, ctx] = surface(BOAT.w, BOAT.h)
    // Half a turn about the corner throws the picture up and to the left; moving the origin to the
    // far corner first brings it back onto the canvas.
    ctx.translate(BOAT.w, BOAT.h)
    ctx.rotate(Math.PI)
    ctx.drawImage(of, 0, 0)
    turned = { of, pic }
  }
  return turned.pic
}
function drawBoat(ctx: Ctx, x: number, foot: number, dir: Dir): void {
  const pic = G.assets.img[MANIFEST.river.boat]
  if (pic)
    ctx.drawImage(
      dir === 'down' ? southward(pic) : pic,
      Math.round(x) - BOAT.w / 2,
      Math.round(foot) - BOAT.h,
    )
}

function drawDuck(ctx: Ctx, { x, y, t, dir, flee }: Duck): void {
  const pic = G.assets.img[MANIFEST.river.duck]
  if (!pic) return
  const { w, h, foot } = DUCK
  // Three pictures a second, nine in flight: at t = 2.5 that is cell 3 when calm (7 % 4) and cell
  // 2 when fleeing (22 % 4).
  const cell = Math.floor(t * (flee ? 9 : 3)) % 4
  ctx.save()
  // The sway of 2 px is in the picture alone; `target` still measures from the duck's own x.
  ctx.translate(Math.round(x + 2 * Math.sin(0.6 * t)), Math.round(y))
  // Mirrored after the move to the duck's foot, so it flips about that point and stays in place.
  if (dir < 0) ctx.scale(-1, 1)
  ctx.drawImage(pic, cell * w, 0, w, h, -foot[0]!, -foot[1]!, w, h)
  ctx.restore()
}

function drawGlints(ctx: Ctx): void {
  const { time } = G.world
  ctx.globalAlpha = 0.15
  ctx.fillStyle = G.S.minutes >= GOLDEN ? '#e3bd72' : '#e7d9ac'
  for (let i = 0; i < GLINTS; i++) {
    const x = (43.4 + (i % 4) * 0.85) * 32
    // Twelve glints 5 tiles apart fill the 60 tiles evenly. They drift south by 0.35 tiles a
    // second and start again at tile 2 after passing 62.
    const y = (((5 * i + 0.35 * time) % 60) + 2) * 32
    ctx.fillRect(Math.round(x), Math.round(y), Math.round(8 + 3 * Math.sin(time + i)), 1)
  }
  ctx.globalAlpha = 1
}

function drawSplashes(ctx: Ctx): void {
  const pic = G.assets.img[MANIFEST.river.splash]
  const { w, up, frames } = DROPS
  for (const { x, y, t } of pic ? G.town.effects : []) {
    // At t = 0.4 this gives cell 2 (0.4 / 0.65 * 4 = 2.46); the cap keeps a splash at its very end
    // on the last picture.
    const cell = Math.min(frames - 1, Math.floor((t / SPLASH) * frames))
    ctx.drawImage(pic!, cell * w, 0, w, w, Math.round(x) - w / 2, Math.round(y) - up, w, w)
  }
}

/**
 * The order of the rows in the pose sheets; `indexOf` turns the cat's direction into a row.
 */
const ROWS: readonly Dir[] = ['down', 'right', 'left', 'up']
/** The cat splashes or climbs into the boat: a picture of its own, once it has come. */
function drawPose(ctx: Ctx): boolean {
  const { action, state, dir, x, y } = G.player
  const poses = state === 'action' && MANIFEST.river.poses[action?.anim as 'splash222']
  const pic = poses && G.assets.img[poses.sheet]
  if (!pic) return false
  const { fw, fh, foot, frames } = poses
  const cell = Math.min(frames - 1, Math.floor((action!.t / action!.dur) * frames))
  const [left, top] = [Math.round(x) - foot[0], Math.round(y) - foot[1]]
  ctx.drawImage(pic, cell * fw, ROWS.indexOf(dir) * fh, fw, fh, left, top, fw, fh)
  return true
}

export const installers = [
  installer(
    'v222_town',
    (u) => {
      /** The sailing cat is drawn with its boat, not among those who stand. */
      let inBoat = false
      u.extend('hooks', 'drawGround', (prev) => (ctx, world, ...tiles) => {
        prev(ctx, world, ...tiles)
        if (world.id !== 'jiaowai') return
        // The last tile counts as in view, hence `+ 1` in `shows`. Pictures stand on their point
        // and reach upwards, so one whose foot is up to its own height below the view still
        // counts.
        const [x0, y0, x1, y1] = tiles
        /** Whether something this high and at most as wide as a boat shows, standing on that point. */
        const shows = (x: number, y: number, h: number): boolean =>
          x > 32 * x0 - BOAT.w && x < 32 * (x1 + 1) + BOAT.w && y > 32 * y0 - 32 && y < 32 * (y1 + 1) + h
        if (G.fx.level() !== 'low') drawGlints(ctx)
        for (const duck of G.town.ducks) if (shows(duck.x, duck.y, DUCK.h)) drawDuck(ctx, duck)
        for (const [x, y] of MOORED) if (shows(x * 32, y * 32, BOAT.h)) drawBoat(ctx, x * 32, y * 32, 'up')
        drawSplashes(ctx)
        if (!aboard()) return
        const { x, y, dir } = G.player
        drawBoat(ctx, x, y + STERN, dir)
        inBoat = true
        // The flag must fall even if drawing throws; left standing, it would let the cat be drawn
        // a second time, outside the boat.
        try {
          G.player.draw(ctx)
        } finally {
          inBoat = false
        }
      })
      u.extend('player', 'draw', (prev) => (ctx) => {
        // Other canvases than the main one still get their cat while it sails.
        if (aboard() && !inBoat && ctx === G.world.ctxMain) return
        if (!drawPose(ctx)) prev(ctx)
      })
      for (const mark of ['drawShadow', 'drawCursor'] as const)
        u.extend('player', mark, (prev) => (ctx) => {
          if (!aboard()) prev(ctx)
        })
    },
    3,
  ),
]
