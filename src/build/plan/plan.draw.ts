import type { Ctx } from '../../core/core.types'
import { guard } from '../../core/guard'
import { clock } from '../../core/time/now'
import { DATA, MANIFEST } from '../../data'
import type { Manifest } from '../../data/types'
import { G } from '../../game'
import { free, surface } from '../../world/ground/surfaces'
import { cloudRing, cloudSea, dropClouds, MARGIN, paintClouds } from './clouds.draw'
import { beforeDoor, type Footprint, footprint, inTheWay, obstacle, tilesOf, valid } from './ground'
import { showState } from './plan.panel'
import { clampView, plan, toScreen } from './view'

/** How far round the building blocked ground is marked. */
const ROUND = 6
/** Far away for the one drawing in which the cat must not be seen. */
const AWAY = -9999

let picture: HTMLCanvasElement | null = null

const BANDS = 12
/** Milliseconds of a frame that the plan's pictures may take. */
const SHARE = 10

/** A strip of the yard as it stands now, by clear daylight and without the cat. */
function drawBand(to: Ctx, top: number, height: number): void {
  const { world, player } = G
  const [cv, ctx] = surface(plan.mw, height, { alpha: false })
  ctx.imageSmoothingEnabled = false
  const { x } = player
  player.x = AWAY
  world.plain = true
  try {
    world.draw(ctx, { x: 0, y: top }, plan.mw, height)
  } finally {
    player.x = x
    world.plain = false
    world.ctxMain = null
  }
  to.drawImage(cv, 0, top)
  free(cv)
}

function* painting(): Generator<void> {
  const [cv, ctx] = surface(plan.mw, plan.mh, { alpha: false })
  const height = Math.ceil(plan.mh / BANDS)
  for (let top = 0; top < plan.mh; top += height) {
    drawBand(ctx, top, Math.min(height, plan.mh - top))
    yield
  }
  if (picture) free(picture)
  picture = cv
  yield* paintClouds(plan.mw, plan.mh, G.view.w, G.view.h)
}
/** Draws the whole yard once, and the clouds round it: a share a frame, or the ink would stand still meanwhile. */
export function takePicture(done: (went: boolean) => void): void {
  if (typeof document === 'undefined') return done(true)
  const work = painting()
  const step = (): void => {
    const start = clock.tick()
    let left = true
    const went = guard('picture of the yard', () => {
      while (left && clock.tick() - start < SHARE) left = !work.next().done
    })
    if (went && left) requestAnimationFrame(step)
    else done(went)
  }
  step()
}
/** Gives back what the plan was drawn from: 26 MB. */
export function dropPictures(): void {
  if (picture) free(picture)
  picture = null
  dropClouds()
}

function drawGrid(ctx: Ctx, left: number, top: number, right: number, bottom: number): void {
  const { mw, mh, z } = plan
  const [x0, y0] = [Math.max(0, Math.floor(left / 32)), Math.max(0, Math.floor(top / 32))]
  const [x1, y1] = [Math.min(mw / 32, Math.ceil(right / 32)), Math.min(mh / 32, Math.ceil(bottom / 32))]
  ctx.lineWidth = 1 / z
  ctx.strokeStyle = 'rgba(34, 32, 26, 0.16)'
  ctx.beginPath()
  for (let x = x0; x <= x1; x++) {
    ctx.moveTo(32 * x, 32 * y0)
    ctx.lineTo(32 * x, 32 * y1)
  }
  for (let y = y0; y <= y1; y++) {
    ctx.moveTo(32 * x0, 32 * y)
    ctx.lineTo(32 * x1, 32 * y)
  }
  ctx.stroke()
}

/** Fills the building's tiles, red where something is in the way; answers what that is. */
function drawTiles(ctx: Ctx, key: string, tx: number, ty: number, { r }: Footprint): Set<string> {
  const tiles = tilesOf(tx, ty, key)
  const own = new Set(tiles.map(String))
  for (let y = ty - 5; y <= ty + 4; y++)
    for (let x = tx - ROUND; x <= tx + ROUND; x++) {
      const d = Math.hypot(x - tx, y - ty)
      const onMap = x >= 0 && y >= 0 && 32 * x < plan.mw && 32 * y < plan.mh
      if (d > ROUND || !onMap || own.has(`${x},${y}`) || !obstacle(x, y, key)) continue
      ctx.fillStyle = `rgba(190, 44, 32, ${0.16 * (1 - d / 6.5)})`
      ctx.fillRect(32 * x + 1, 32 * y + 1, 30, 30)
    }
  const why = new Set<string>()
  ctx.lineWidth = 1.5 / plan.z
  for (const [x, y] of tiles) {
    const bad = inTheWay(x, y, key, r)
    if (bad) why.add(bad)
    ctx.fillStyle = bad ? 'rgba(200, 44, 32, 0.5)' : 'rgba(70, 150, 84, 0.38)'
    ctx.fillRect(32 * x, 32 * y, 32, 32)
    ctx.strokeStyle = bad ? 'rgba(255, 226, 218, 0.9)' : 'rgba(236, 255, 232, 0.9)'
    ctx.strokeRect(32 * x + 1, 32 * y + 1, 30, 30)
  }
  return why
}

type Sprite = Manifest['objects'][string]
function drawWhole(ctx: Ctx, s: Sprite, left: number, top: number): void {
  for (const path of [s.body, s.top]) {
    const pic = path && G.assets.img[path]
    if (pic) ctx.drawImage(pic, 0, 0, s.w, s.h, left, top, s.w, s.h)
  }
}
let grey: { of: Sprite; cv: HTMLCanvasElement } | undefined
/** A building in faded colours, painted by blending: Safari's canvas has no filters. */
function greyed(s: Sprite): HTMLCanvasElement {
  if (grey?.of === s) return grey.cv
  const [cv, c] = surface(s.w, s.h)
  drawWhole(c, s, 0, 0)
  c.globalCompositeOperation = 'saturation'
  c.fillStyle = 'rgba(128, 128, 128, 0.6)'
  c.fillRect(0, 0, s.w, s.h)
  c.globalCompositeOperation = 'multiply'
  c.fillStyle = '#e6e6e6'
  c.fillRect(0, 0, s.w, s.h)
  // back to the building's own outline
  const [shape, outline] = surface(s.w, s.h)
  drawWhole(outline, s, 0, 0)
  c.globalCompositeOperation = 'destination-in'
  c.drawImage(shape, 0, 0)
  free(shape)
  if (grey) free(grey.cv)
  grey = { of: s, cv }
  return cv
}

function drawGhost(ctx: Ctx, key: string, { x, y }: Footprint, good: boolean): void {
  const { ghost } = plan
  // it glides from tile to tile, the tiles themselves jump
  ghost.x = G.util.damp(ghost.x, x, 26, G.dtFrame)
  ghost.y = G.util.damp(ghost.y, y, 26, G.dtFrame)
  const s = MANIFEST.objects[DATA.sites[key]!.type]!
  const left = Math.round(ghost.x - s.foot[0])
  const top = Math.round(ghost.y - s.foot[1] - 4 - 1.5 * Math.sin(3 * plan.t))
  ctx.save()
  ctx.globalAlpha = good ? 0.9 : 0.55
  if (good) drawWhole(ctx, s, left, top)
  else ctx.drawImage(greyed(s), left, top)
  ctx.restore()
}

function drawBuilding(ctx: Ctx): void {
  const { job, pos } = plan
  const print = job && pos && footprint(pos.tx, pos.ty, job.key)
  if (!print) return
  const good = valid(pos.tx, pos.ty, job.key)
  const why = drawTiles(ctx, job.key, pos.tx, pos.ty, print)
  drawGhost(ctx, job.key, print, good)
  if (print.x !== plan.print?.x || print.y !== plan.print.y) plan.shut = beforeDoor(print, job.key)
  plan.print = print
  const tiles = tilesOf(pos.tx, pos.ty, job.key)
  const size = `${new Set(tiles.map(([x]) => x)).size}×${new Set(tiles.map(([, y]) => y)).size}`
  const state = good
    ? `可建造${plan.shut ? `，但门前有${plan.shut}` : ''}`
    : `红格被占用：${[...why].join('、')}`
  showState(`占地 ${size} 格 · ${state}`, good)
}

/** One frame of the plan. */
export function drawPlan(ctx: Ctx): void {
  // the ink runs over its last picture: by now the building stands there, and would be in its own way
  if (plan.phase === 'closing') return
  const { w, h } = G.view
  const dt = G.dtFrame || 0.016
  plan.t += dt
  if (plan.zTarget !== null) {
    plan.z += (plan.zTarget - plan.z) * (1 - Math.exp(-5 * dt))
    if (Math.abs(plan.z - plan.zTarget) < 0.004) {
      plan.z = plan.zTarget
      plan.zTarget = null
    }
  }
  clampView()
  const { z, cx, cy, mw, mh } = plan
  const [left, top] = toScreen(0, 0)
  const [right, bottom] = toScreen(mw, mh)
  if (left > -1 || top > -1 || right < w + 1 || bottom < h + 1) ctx.drawImage(cloudSea(w, h), 0, 0)
  ctx.save()
  ctx.translate(w / 2, h / 2)
  ctx.scale(z, z)
  ctx.translate(-cx, -cy)
  ctx.imageSmoothingEnabled = z < 0.999
  if (picture) ctx.drawImage(picture, 0, 0)
  drawGrid(ctx, cx - w / 2 / z, cy - h / 2 / z, cx + w / 2 / z, cy + h / 2 / z)
  drawBuilding(ctx)
  ctx.imageSmoothingEnabled = true
  ctx.drawImage(cloudRing(mw, mh), -MARGIN, -MARGIN, mw + 2 * MARGIN, mh + 2 * MARGIN)
  ctx.restore()
}
