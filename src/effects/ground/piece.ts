import type { Ctx, Picture } from '../../core/core.types'
import type { Rect } from '../../core/util'
import { G } from '../../game'
import { valueNoise } from '../../world/ground/noise'
import type { Entity, World } from '../../world/world.types'
import type { Sun } from '../effects.types'
import { layDown, SHADOW, silhouette } from '../things/shadows'
import type { LandPiece } from './land-piece'
import { drawDetail } from './scatter'
import { scratch } from './scratch'
import { isPlant, runsAway, shade } from './shade'

/** A part of the map, in world pixels. */
export interface Place {
  x0: number
  y0: number
  w: number
  h: number
}

type Marks = Parameters<typeof drawDetail>[1]

/** A wall that runs away from us is as long as its box, not as high: its sections would cast separate stripes. */
const WALL = 30
function castWall(m: Ctx, { kx, ky }: Sun, [l, t, r, b]: Rect): void {
  const [dx, dy] = [Math.round(-kx * WALL), Math.round(-ky * WALL)]
  const [near, far] = dx > 0 ? [l, r] : [r, l]
  m.beginPath()
  m.moveTo(near, t)
  for (const [x, y] of [
    [far, t],
    [far + dx, t + dy],
    [far + dx, b + dy],
    [near + dx, b + dy],
    [near, b],
  ] as const)
    m.lineTo(x, y)
  m.fill()
}

/** Rock stands in one line: its sections' outlines would join into a band as straight as a ruler. */
const ROCK = /^(cliff_(?!fall_)|set_(waterfall_upper|mine_gate))/
const ROCK_TALL = 96
/** Toward its edge, where the light comes round the rock, the shade thins out: up to these parts it is so thick. */
const PARTS = [0.54, 0.8, 1] as const
const THICK = [1, 0.72, 0.4] as const
/** The wall's hollows reach so far back. */
const HOLLOW = 22
/** Under a grey sky and by night too it is darker at the foot of high rock. */
const SKYLIGHT = { alpha: 0.2, ky: -0.16 }

/** Those whose shade falls on a place. */
const rocksOver = (things: readonly Entity[], ky: number, { x0, y0, w, h }: Place): Entity[] =>
  things.filter(
    (e) =>
      ROCK.test(e.t) &&
      e.sx < x0 + w &&
      e.sx + e.s.w > x0 &&
      e.y - HOLLOW < y0 + h &&
      e.y + 6 - 1.55 * ky * ROCK_TALL > y0,
  )
/** In strips so `wide`, each of which has an end of its own. */
function castRocks(m: Ctx, ky: number, rocks: readonly Entity[], { x0, y0, w }: Place, wide: number): void {
  const deep = -ky * ROCK_TALL
  // how far down each strip is in the shade: neighbours overlap, and must not darken a place twice
  const done = new Int32Array(w)
  m.setTransform(1, 0, 0, 1, -x0, -y0)
  m.fillStyle = SHADOW
  for (const e of rocks) {
    const foot = Math.round(e.y)
    // a face runs on into the next, the mine's gate has two ends
    const gate = e.t.startsWith('set_mine')
    const back = gate || e.t.startsWith('cliff_end') ? TUCK : HOLLOW
    const [left, right] = [Math.round(e.sx), Math.round(e.sx) + e.s.w]
    for (let x = Math.max(x0, left - (left % wide)); x < Math.min(right, x0 + w); x += wide) {
      // crags and hollows of the edge above
      const long = deep * (0.45 + 0.55 * valueNoise(x, 3, 37, 12) + 0.5 * valueNoise(x, 9, 15, 13))
      const end = gate ? Math.sin((Math.PI / 2) * Math.min(1, Math.min(x - left, right - 1 - x) / 20)) : 1
      const fray = 5 * valueNoise(x * 3, 5, 4, 14)
      let y = Math.max(foot - Math.round(end * back), done[x - x0]!)
      for (let i = 0; i < 3; i++) {
        const tip = foot + Math.round(end * (PARTS[i]! * long + (i === 1 ? 5 - fray : fray)))
        if (tip <= y) continue
        m.globalAlpha = THICK[i]!
        m.fillRect(x, y, wide, tip - y)
        y = tip
      }
      done[x - x0] = y
    }
  }
  m.globalAlpha = 1
}

function castSkylight(ctx: Ctx, things: readonly Entity[], place: Place): void {
  const rocks = rocksOver(things, SKYLIGHT.ky, place)
  if (!rocks.length) return
  const { x0, y0, w, h } = place
  const m = scratch(1, w, h)
  castRocks(m, SKYLIGHT.ky, rocks, place, 2)
  ctx.globalAlpha = SKYLIGHT.alpha
  ctx.drawImage(m.canvas, x0, y0)
  ctx.globalAlpha = 1
}

/** Walls end a little above the line they stand on: their shadow begins behind them, or light would lie between. */
const TUCK = 6
const shadowFoot = (e: Entity): number => (e.s.w < 60 || isPlant(e) ? e.y : e.y - TUCK)

function castShadows(ctx: Ctx, sun: Sun, things: readonly Entity[], place: Place): void {
  const { x0, y0, w, h } = place
  // One mask for all, so that shadows on shadows don't darken twice.
  const m = scratch(1, w, h)
  const rocks = rocksOver(things, sun.ky, place)
  let any = rocks.length > 0
  if (any) castRocks(m, sun.ky, rocks, place, 1)
  for (const e of things) {
    if (ROCK.test(e.t)) continue
    const tall = e.y - e.sy
    const lean = -sun.kx * tall
    if (e.sx + Math.min(0, lean) > x0 + w || e.sx + e.s.w + Math.max(0, lean) < x0) continue
    if (e.y - 4 > y0 + h || e.y - sun.ky * tall < y0) continue
    if (e.rect && runsAway(e.rect)) {
      m.setTransform(1, 0, 0, 1, -x0, -y0)
      m.fillStyle = SHADOW
      castWall(m, sun, e.rect)
      any = true
      continue
    }
    layDown(m, sun, shadowFoot(e), x0, y0)
    const size = [e.s.w, e.s.h] as const
    for (const path of [e.s.body, e.s.top]) {
      const shape = silhouette(path)
      if (!shape) continue
      any = true
      m.drawImage(shape, 0, 0, ...size, Math.round(e.sx), Math.round(e.sy), ...size)
    }
  }
  if (!any) return
  ctx.globalAlpha = sun.alpha
  ctx.drawImage(m.canvas, x0, y0)
  ctx.globalAlpha = 1
}

/** Where water shows a thing; of a face of rock it shows the neighbours too, or the picture would end midstream. */
const footing = ({ t, x, s }: Entity): readonly number[] =>
  t.startsWith('cliff_') ? [x - s.w, x, x + s.w] : [x]
const mirrors = (W: World, e: Entity, { x0, y0, w, h }: Place): boolean =>
  !e.flat &&
  !e.hidden &&
  !e.critter &&
  !e.s.sink &&
  !e.s.unmirrored &&
  e.x >= x0 - 200 &&
  e.x <= x0 + w + 200 &&
  e.y >= y0 - 260 &&
  e.y <= y0 + h + 40 &&
  footing(e).some((x) => [0, 1, 2, 3].some((d) => W.isWater(Math.floor(x / 32), Math.floor(e.y / 32) + d)))

/** What stands at the water shows in it upside down. */
function reflect(ctx: Ctx, W: World, water: Picture, place: Place): void {
  const near = W.ents.filter((e) => mirrors(W, e, place))
  if (!near.length) return
  const { x0, y0, w, h } = place
  const m = scratch(1, w, h)
  for (const e of near) {
    m.setTransform(1, 0, 0, -1, -x0, 2 * Math.round(e.y) - y0)
    W.drawBody(m, e, true)
    const top = e.s.top && G.assets.img[e.s.top]
    if (top) m.drawImage(top, Math.round(e.sx), Math.round(e.sy))
  }
  m.setTransform(1, 0, 0, 1, 0, 0)
  m.globalCompositeOperation = 'source-atop'
  m.fillStyle = 'rgba(70,110,120,.35)'
  m.fillRect(0, 0, w, h)
  m.globalCompositeOperation = 'destination-in'
  m.drawImage(water, 0, 0)
  ctx.globalAlpha = G.S.weather === 'rain' ? 0.16 : 0.34
  ctx.drawImage(m.canvas, x0, y0)
  ctx.globalAlpha = 1
}

function drawLand(ctx: Ctx, { x0, y0, w, h }: Place, { season }: LandPiece, detail: Marks): void {
  if (season) return ctx.drawImage(season, x0, y0)
  const { img, meadow } = G.world
  for (const layer of [img, meadow]) if (layer?.width) ctx.drawImage(layer, x0, y0, w, h, x0, y0, w, h)
  drawDetail(ctx, detail)
}

/**
 * Paints all that lies still on a part of the map: the ground, and what things and the sun do to it. Below the map's
 * edge goes on the land `from` its last rows, folded over and back.
 */
export function paintPiece(
  ctx: Ctx,
  place: Place,
  from: Place,
  land: LandPiece,
  detail: Marks,
  things: readonly Entity[],
): void {
  const W = G.world
  const { x0, y0, w, h } = place
  const outdoor = W.map!.outdoor
  const sun = outdoor ? W.sun() : null
  const below = place !== from
  ctx.setTransform(1, 0, 0, 1, -x0, -y0)
  ctx.clearRect(x0, y0, w, h)
  for (let y = 0, over = below; y < h; y += from.h, over = !over) {
    ctx.setTransform(1, 0, 0, over ? -1 : 1, -x0, over ? y + from.y0 + from.h : y - from.y0)
    drawLand(ctx, from, land, detail)
  }
  ctx.setTransform(1, 0, 0, 1, -x0, -y0)
  const near = things.filter(
    (e) => e.sx < x0 + w + 60 && e.sx + e.s.w > x0 - 60 && e.sy < y0 + h + 60 && e.y > y0 - 60,
  )
  shade(ctx, near, x0, y0, w, h, !!sun && sun.alpha > 0.12)
  if (land.water && !below && G.fx.level() !== 'low') reflect(ctx, W, land.water, place)
  if (outdoor) castSkylight(ctx, things, place)
  if (sun) castShadows(ctx, sun, things, place)
  if (outdoor && G.S.weather === 'rain') {
    ctx.fillStyle = 'rgba(34,44,52,.16)'
    ctx.fillRect(x0, y0, w, h)
  }
}
