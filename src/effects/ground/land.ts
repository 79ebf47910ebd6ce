import type { Ctx, Picture } from '../../core/core.types'
import { guard } from '../../core/guard'
import { G } from '../../game'
import type { GroundTask } from '../../world/ground/ground.worker'
import { tileKey, tileOf } from '../../farm/tiles'
import { snowDepth } from '../winter/snow'
import { stage } from '../year/stage'
import { type LandPiece, type LandPlan, paintLand } from './land-piece'
import { type Detail, SIZE } from './scatter'

/**
 * What is too dear to paint within a frame: the ground of the cold months and the outlines of water. Another thread makes it piece by
 * piece, those round the cat first, and a scene waits for these behind its fade.
 */
const NONE: LandPiece = { season: null, water: null }
const pieces = new Map<string, LandPiece>()
interface Task {
  img: Picture
  meadow: Picture | null
  detail: Detail
  land: LandPlan
}
let plan: Task | null = null
/** Pieces whose season the small map doesn't know yet. */
let fresh: [tx: number, ty: number][] = []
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

/** So many pieces are out at once: enough to keep the other thread busy, few enough to copy within a frame. */
const OUT = 4

async function paint(task: Task, order: [number, number][], near: number, shown: () => void): Promise<void> {
  const { img, meadow, detail, land } = task
  const { map, season } = land
  const mine = new Worker(new URL('../../world/ground/ground.worker.ts', import.meta.url), { type: 'module' })
  worker = mine
  const send = (message: GroundTask, moved: Transferable[] = []): void => mine.postMessage(message, moved)
  const ask = async ([tx, ty]: [number, number]): Promise<void> => {
    // A ground is given back as its map is left.
    if (G.world.img !== img) return
    const from = [tx * SIZE, ty * SIZE] as const
    const size = [Math.min(SIZE, map.w * 32 - from[0]), Math.min(SIZE, map.h * 32 - from[1])] as const
    const copy = (pic: Picture): Promise<ImageBitmap> => createImageBitmap(pic, ...from, ...size)
    const ground = await copy(img)
    const grass = season && meadow ? await copy(meadow) : null
    const marks = season ? detail[ty * Math.ceil((map.w * 32) / SIZE) + tx] : undefined
    const plot = { tx, ty, ground, meadow: grass, from, marks }
    send({ plot }, grass ? [ground, grass] : [ground])
  }
  await new Promise<void>((done, fail) => {
    let left = order.length
    let next = 0
    const askNext = (): void => {
      const place = order[next++]
      if (place) ask(place).catch(fail)
    }
    mine.onmessage = ({ data }: MessageEvent<LandPiece & { tx: number; ty: number }>) => {
      const key = tileKey(data.tx, data.ty)
      close(pieces.get(key) ?? NONE)
      pieces.set(key, { season: data.season, water: data.water })
      if (data.season) fresh.push([data.tx, data.ty])
      askNext()
      left--
      if (left === order.length - near) shown()
      if (!left) done()
    }
    mine.onerror = fail
    send({ land })
    for (let i = 0; i < OUT; i++) askNext()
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
  // On bare ground only water's mirror needs its outline.
  const idle = !season && fx.level() === 'low'
  const look = [map, img, season && meadow, season?.stage, snow, W.frozen, idle]
  if (look.every((v, i) => v === made[i])) return
  // A better picture of the same land comes in the place of the old one, piece by piece.
  if (alone || idle || map !== made[0] || season?.stage !== made[3]) {
    for (const piece of pieces.values()) close(piece)
    pieces.clear()
    fresh = []
    G.ui.mmMap = null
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
  if (!map.outdoor || !img?.width || idle) return shown()
  // Where the ground is baked from materials its bridges are things: under them lies snow as everywhere.
  const types = map.terrain ? [] : map.types
  const land = { map: { w: map.w, h: map.h, types }, water: W.water, season }
  const task = { img, meadow, detail: fx.detail, land }
  plan = task
  const { order, near } = inOrder(land)
  if (!near || alone) shown()
  if (!order.length || alone) return
  void guard('the land', () => paint(task, order, near, shown)).then((went) => {
    if (task === plan) {
      if (!went) alone = true
      // The large map shows the ground as it was when it was opened.
      if (season && G.bigmap.open) G.bigmap.build()
    }
    shown()
  })
}

/** The pieces whose season has been painted since this was last asked. */
export function freshLand(): typeof fresh {
  followLand()
  const now = fresh
  fresh = []
  return now
}

export function drawSeason(ctx: Ctx): void {
  // A map may be drawn before the world it belongs to.
  followLand()
  // Pieces that come one by one as the cat walks would make a patchwork.
  if (alone) return
  const { map } = G.world
  const season = plan?.land.season
  if (season && map) {
    // What is still being painted: it must not be green for a moment.
    const { stage, snow } = season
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
    const { img, meadow, detail, land } = plan
    const marks = detail[ty * Math.ceil((land.map.w * 32) / SIZE) + tx]
    piece = paintLand(land, { tx, ty, ground: img, meadow, from: [0, 0], marks })
    pieces.set(key, piece)
  }
  return piece ?? NONE
}
