import type { Ctx, Picture } from '../../core/core.types'
import { guard } from '../../core/guard'
import { G } from '../../game'
import type { GroundTask } from '../../world/ground/ground.worker'
import { tileKey, tileOf } from '../../farm/tiles'
import { snowDepth } from '../winter/snow'
import { stage } from '../year/stage'
import { type LandPiece, type LandPlan, paintLand } from './land-piece'
import { SIZE } from './scatter'

/**
 * What is too dear to paint within a frame: the ground of the cold months and the outlines of water. Another thread makes it piece by
 * piece, those round the cat first, and a scene waits for these behind its fade.
 */
const NONE: LandPiece = { season: null, water: null }
const pieces = new Map<string, LandPiece>()
let plan: LandPlan | null = null
let made: readonly unknown[] = []
let worker: Worker | undefined
let nearReady: Promise<void> = Promise.resolve()
let settleNear: (by?: Promise<void>) => void = () => {}
/** Nothing can be drawn in the background: pieces are painted when the view first shows them. */
let alone = typeof OffscreenCanvas === 'undefined'

const close = ({ season, water }: LandPiece): void => {
  for (const pic of [season, water]) if (pic && 'close' in pic) pic.close()
}

/** The pieces that have something to paint, the nearest first, and how many of them the view shows. */
function inOrder({ map, water, season }: LandPlan): { order: [number, number][]; near: number } {
  const order: [tx: number, ty: number][] = []
  const cells = SIZE / 32
  for (let ty = 0; ty * cells < map.h; ty++)
    for (let tx = 0; tx * cells < map.w; tx++) {
      const wet = water
        .slice(Math.max(0, ty * cells - 1), (ty + 1) * cells + 1)
        .some((row) => row.slice(Math.max(0, tx * cells - 1), (tx + 1) * cells + 1).includes(true))
      if (season || wet) order.push([tx, ty])
    }
  const { camera, view } = G
  const far = ([tx, ty]: [number, number]): number =>
    Math.hypot((tx + 0.5) * SIZE - camera.x - view.w / 2, (ty + 0.5) * SIZE - camera.y - view.h / 2)
  const shown = ([tx, ty]: [number, number]): boolean =>
    (tx + 1) * SIZE > camera.x &&
    tx * SIZE < camera.x + view.w &&
    (ty + 1) * SIZE > camera.y &&
    ty * SIZE < camera.y + view.h
  order.sort((a, b) => Number(shown(b)) - Number(shown(a)) || far(a) - far(b))
  return { order, near: order.filter(shown).length }
}

async function paint(
  task: LandPlan,
  order: [number, number][],
  near: number,
  shown: () => void,
): Promise<void> {
  const copy = (pic: Picture | null): Promise<ImageBitmap> | null => pic && createImageBitmap(pic)
  const [ground, meadow] = await Promise.all([copy(task.ground)!, copy(task.season && task.meadow)])
  if (task !== plan) return
  const mine = new Worker(new URL('../../world/ground/ground.worker.ts', import.meta.url), { type: 'module' })
  worker = mine
  await new Promise<void>((done, fail) => {
    let left = order.length
    mine.onmessage = ({ data }: MessageEvent<LandPiece & { tx: number; ty: number }>) => {
      const key = tileKey(data.tx, data.ty)
      close(pieces.get(key) ?? NONE)
      pieces.set(key, { season: data.season, water: data.water })
      left--
      if (left === order.length - near) shown()
      if (!left) done()
    }
    mine.onerror = fail
    const detail = task.season ? task.detail : []
    mine.postMessage({ land: { ...task, ground, meadow, detail }, order } satisfies GroundTask, [
      ground,
      ...(meadow ? [meadow] : []),
    ])
  }).finally(() => mine.terminate())
}

/** Sees that the land is that of the loaded map and of today. */
export function followLand(): void {
  const { world: W, fx } = G
  const { map, img, meadow } = W
  const snow = snowDepth()
  const now = stage()
  const season =
    map?.outdoor && now !== 'green' && now !== 'fresh' ? { stage: now, snow, frozen: W.frozen } : null
  if (!map) return
  const look = [map, img, season && meadow, season?.stage, snow, W.frozen]
  if (look.every((v, i) => v === made[i])) return
  // A better picture of the same land comes in the place of the old one, piece by piece.
  if (alone || map !== made[0] || season?.stage !== made[3]) {
    for (const piece of pieces.values()) close(piece)
    pieces.clear()
  }
  made = look
  worker?.terminate()
  worker = undefined
  plan = null
  // Whoever waits for the land before waits for this one instead.
  const settle = settleNear
  nearReady = new Promise((done) => {
    settleNear = done
  })
  settle(nearReady)
  const shown = settleNear
  if (!map.outdoor || !img?.width) return shown()
  plan = {
    ground: img,
    meadow,
    // Where the ground is baked from materials its bridges are things: under them lies snow as everywhere.
    map: { w: map.w, h: map.h, types: map.terrain ? [] : map.types },
    water: W.water,
    detail: fx.detail,
    season,
  }
  const task = plan
  const { order, near } = inOrder(task)
  if (!near || alone) shown()
  if (!order.length || alone) return
  void guard('the land', () => paint(task, order, near, shown)).then((went) => {
    if (task === plan) {
      if (!went) alone = true
      renewMaps()
    }
    shown()
  })
}

/** The player's maps show the ground as it was when they were drawn. */
function renewMaps(): void {
  G.ui.mmMap = null
  if (G.bigmap.open) G.bigmap.build()
}

export function drawSeason(ctx: Ctx): void {
  // Pieces that come one by one as the cat walks would make a patchwork.
  if (alone) return
  const { map } = G.world
  if (plan?.season && map) {
    // What is still being painted: it must not be green for a moment.
    const { stage, snow } = plan.season
    const white = stage === 'bare' && snow > 0
    ctx.fillStyle = white
      ? `rgba(206,218,232,${Math.min(0.9, Math.max(0.5, 2 * snow))})`
      : stage === 'bare'
        ? 'rgba(158,146,124,.6)'
        : 'rgba(214,184,104,.3)'
    ctx.fillRect(0, 0, map.w * 32, map.h * 32)
  }
  for (const [key, { season }] of pieces) {
    const [tx, ty] = tileOf(key)
    if (season) ctx.drawImage(season, tx * SIZE, ty * SIZE)
  }
}

/** Settles when the land round the cat is painted; for the dark behind a fade. */
export function landReady(): Promise<void> {
  followLand()
  return nearReady
}

export function landAt(tx: number, ty: number): LandPiece {
  const key = tileKey(tx, ty)
  let piece = pieces.get(key)
  if (!piece && plan && alone) {
    piece = paintLand(plan, tx, ty)
    pieces.set(key, piece)
  }
  return piece ?? NONE
}
