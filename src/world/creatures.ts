/*
 * Fills open-air maps with small animals, moves them and draws all but the fireflies, which only
 * get their places here. `spawnCritters` starts the lists on `G.world` afresh, `moveCreatures`
 * advances the entries by the seconds passed, and the drawing functions only read them. Birds are
 * not placed with the map: a countdown sends them off one by one. The map must be set before
 * spawning or moving.
 */
import type { Ctx, Picture } from '../core/core.types'
import { random } from '../core/random'
import { AUTUMN } from '../data/seasons'
import { recolour } from '../effects/winter/recolour'
import { G } from '../game'
import type { Butterfly, Entity, World } from './world.types'

const SQUIRREL = 'assets/characters/wildlife/squirrel.webp'
const BIRD = 'assets/characters/wildlife/bird.webp'
const CELL = 32

/** Trees a bird starts from and a squirrel lives at. */
const isTree = (e: Entity): boolean => /tree_(peach|osm|big)/.test(e.t)

/**
 * `x` is the middle of the cell and `y` its top, so a mirrored animal turns on the spot.
 */
const drawCell = (ctx: Ctx, sheet: Picture, cell: number, x: number, y: number, mirrored: boolean): void => {
  ctx.save()
  ctx.translate(x, y)
  if (mirrored) ctx.scale(-1, 1)
  ctx.drawImage(sheet, cell * CELL, 0, CELL, CELL, -CELL / 2, 0, CELL, CELL)
  ctx.restore()
}

/** Swallows leave in autumn; the sparrows that stay are as brown as dry leaves. */
let sparrows: Picture | undefined
function birds(): Picture | undefined {
  const swallows = G.assets.img[BIRD]
  // A picture without a width is handed back as it is. Recolouring it would keep a useless result,
  // because `sparrows` is made only once.
  if (!swallows?.width || G.S.season < AUTUMN) return swallows
  return (sparrows ??= recolour(swallows, 'dry', false, true))
}

/** The small wild life of open-air maps. */
export const creatures = () =>
  ({
    newButterfly: () => ({
      x: G.util.rnd(192, 1152),
      y: G.util.rnd(192, 1216),
      vx: 0,
      vy: 0,
      t: G.util.rnd(0, 9),
      col: G.util.pick(['#f4efe2', '#e8d27a', '#e6c1c4']),
      flee: 0,
      h: 10,
    }),

    spawnCritters: () => {
      const W = G.world
      const { rnd } = G.util
      // Emptied before the check for open air, so that an indoor map doesn't keep the animals of
      // the last one.
      Object.assign(W, { butterflies: [], fireflies: [], birds: [], squirrels: [], birdWait: rnd(5, 11) })
      const map = W.map!
      if (!map.outdoor) return
      W.butterflies = Array.from({ length: 6 }, () => W.newButterfly())
      W.fireflies = Array.from({ length: 14 }, () => ({
        x: rnd(1152, 1664),
        y: rnd(128, 1280),
        p: rnd(0, 6),
      }))
      const inside = (e: Entity): boolean =>
        e.x > 100 && e.x < map.w * 32 - 100 && e.y > 120 && e.y < map.h * 32 - 120
      // Only the first ten suitable trees count, each with a 55% chance of a squirrel, which makes
      // five or six on average when there are ten.
      for (const e of W.ents.filter((e) => isTree(e) && inside(e)).slice(0, 10)) {
        if (random() >= 0.55) continue
        W.squirrels.push({
          x: e.x + rnd(-25, 25),
          y: e.y + 12,
          homeX: e.x,
          homeY: e.y + 12,
          dir: 1,
          t: rnd(0, 4),
          wait: rnd(0.5, 4),
        })
      }
    },

    drawSquirrel: (ctx, s) => {
      const sheet = G.assets.img[SQUIRREL]
      if (!sheet) return
      const x = Math.round(s.x)
      const y = Math.round(s.y)
      ctx.fillStyle = 'rgba(42,54,42,.24)'
      ctx.fillRect(x - 9, y - 2, 18, 3)
      const resting = s.wait > 0
      // One wave lasts four frames of the run. Its lower half is cut to 0, so the squirrel is in
      // the air for two frames and on the ground for two, twice in the eight-frame row.
      const hop = resting ? 0 : 2 * Math.max(0, Math.sin((13 * s.t * Math.PI) / 2))
      drawCell(ctx, sheet, resting ? 0 : Math.floor(13 * s.t) % 8, x, Math.round(y - 30 - hop), s.dir < 0)
    },

    drawBird: (ctx, b) => {
      const sheet = birds()
      if (sheet)
        drawCell(ctx, sheet, Math.floor(18 * b.t) % 8, Math.round(b.x), Math.round(b.y) - 16, b.dir < 0)
    },
  }) satisfies Partial<World>

function moveButterfly(b: Butterfly, dt: number): void {
  const { damp, clamp } = G.util
  const cat = G.player
  const dx = b.x - cat.x
  const dy = b.y - cat.y
  const far = Math.hypot(dx, dy)
  b.t += dt
  // The fright starts over at 1.6 seconds for as long as the cat stays near and wild.
  if (far < 36 && (cat.state === 'pounce' || cat.speedNow > 120)) b.flee = 1.6
  if (b.flee > 0) {
    b.flee -= dt
    b.h = Math.min(60, b.h + 60 * dt)
    // Right on top of the cat the distance is 0; dividing by 1 instead keeps NaN out of the speed.
    b.vx = damp(b.vx, (dx / (far || 1)) * 90, 4, dt)
    b.vy = damp(b.vy, (dy / (far || 1)) * 90, 4, dt)
  } else {
    b.h = damp(b.h, 10, 1, dt)
    // The two waves have different paces, so the flight wanders instead of tracing one small loop.
    // Differing starts of `t` keep the butterflies apart.
    b.vx = damp(b.vx, 22 * Math.cos(0.7 * b.t + 7), 1.5, dt)
    b.vy = damp(b.vy, 16 * Math.sin(0.9 * b.t), 1.5, dt)
  }
  const { w, h } = G.world.map!
  // Three tiles stay free at either edge: on a map 40 tiles wide, x runs from 96 to 1184.
  b.x = clamp(b.x + b.vx * dt, 96, (w - 3) * 32)
  b.y = clamp(b.y + b.vy * dt, 96, (h - 3) * 32)
}

function startBird(): void {
  const W = G.world
  const { rnd, pick } = G.util
  const cat = G.player
  const near = W.ents.filter((e) => isTree(e) && Math.abs(e.x - cat.x) <= 320 && Math.abs(e.y - cat.y) <= 220)
  // With no tree near, the bird sets out level with the cat, at most 240 pixels to the side.
  const perch = near.length ? pick(near) : { x: cat.x + rnd(-240, 240), y: cat.y }
  const y = perch.y - 70
  // Tiles are 32 pixels wide, so `w * 16` is the middle of the map; the bird heads for the farther
  // side.
  const dir = perch.x < W.map!.w * 16 ? 1 : -1
  W.birds.push({ x: perch.x, y, x0: perch.x, y0: y, dir, t: 0, life: rnd(2.5, 4) })
  W.birdWait = rnd(9, 18)
}

export function moveCreatures(dt: number): void {
  const W = G.world
  const { rnd } = G.util
  const day = G.time.daylight() > 0.6 && G.S.weather !== 'rain'
  for (const b of W.butterflies) moveButterfly(b, dt)
  // Set before the way out below, so it is up to date on indoor maps too.
  W.critterDay = day
  if (!W.map!.outdoor) return

  // Runs on through night and rain. It may be far below 0 by then, and a bird starts as soon as
  // the day is fit.
  W.birdWait -= dt
  if (day && W.birdWait <= 0 && W.birds.length < 2) startBird()
  for (const b of W.birds) {
    b.t += dt
    b.x += 82 * b.dir * dt
    // Reckoned from the starting height, not from the last step, so the swing can't add up over
    // time; the last part lets the bird climb 4 pixels a second.
    b.y = b.y0 - 14 * Math.sin(2.2 * b.t) - 4 * b.t
  }
  // The list is rebuilt only when a flight has ended, not on every frame.
  if (W.birds.some((b) => b.t >= b.life)) W.birds = W.birds.filter((b) => b.t < b.life)

  for (const s of W.squirrels) {
    s.t += dt
    if (s.wait > 0) {
      s.wait -= dt
      continue
    }
    const x = s.x + 24 * s.dir * dt
    const tx = Math.floor(x / 32)
    const ty = Math.floor(s.y / 32)
    // The step is tried before it is taken. Too far from home, or before a solid tile or water,
    // the squirrel stays where it is, turns round and rests a little.
    if (Math.abs(x - s.homeX) > 60 || W.tileSolid(tx, ty) || W.isWater(tx, ty)) {
      s.dir = s.dir > 0 ? -1 : 1
      s.wait = rnd(0.3, 1.4)
    } else {
      s.x = x
      // Scaled by `dt`, so the frame rate hardly matters: a run lasts about 2.5 seconds on average
      // unless something ends it sooner.
      if (random() < 0.4 * dt) s.wait = rnd(0.5, 2)
    }
  }
}

/** Butterflies and their shadows; they fly above everything that stands. */
export function drawButterflies(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  for (const b of G.world.butterflies) {
    const bx = Math.round(b.x)
    const by = Math.round(b.y - b.h)
    // The shadow lies below the wings. The upper edge is checked against the shadow and the lower
    // one against the wings, so a butterfly is drawn while either may be in view.
    if (bx < cx - 4 || bx > cx + vw + 4 || b.y < cy || by > cy + vh + 4) continue
    ctx.fillStyle = 'rgba(52,64,84,0.2)'
    ctx.fillRect(bx - 1, Math.round(b.y), 3, 1)
    ctx.fillStyle = b.col
    // The wings change between wide and narrow with the sign of the wave, nearly three beats a
    // second.
    if (Math.sin(18 * b.t) > 0) {
      ctx.fillRect(bx - 3, by - 2, 3, 3)
      ctx.fillRect(bx + 1, by - 2, 3, 3)
    } else {
      ctx.fillRect(bx - 2, by - 1, 2, 2)
      ctx.fillRect(bx + 1, by - 1, 2, 2)
    }
    ctx.fillStyle = '#5a4c48'
    ctx.fillRect(bx, by - 2, 1, 3)
  }
}
