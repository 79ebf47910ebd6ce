import type { Ctx, Picture } from '../core/core.types'
import { G } from '../game'
import { peopleAbout } from '../village/people/about'
import type { Person } from '../village/people/people.types'
import { isWinter } from '../effects/winter/snow'
import { drawButterflies } from './creatures'
import { type CropRow, cropRows, drawCrops } from './crops'
import { drawParticles, drawRipples } from './particles'
import { drawSoil } from './soil'
import { thingsNear } from './things'
import type { Entity, Point2, Squirrel, Standing, World } from './world.types'

/** What the view shows, in whole world pixels and in tiles (both ends included). */
interface Shot {
  cx: number
  cy: number
  vw: number
  vh: number
  tx0: number
  ty0: number
  tx1: number
  ty1: number
}
/** One thing to draw by depth; things further down the screen are drawn later. */
type Upright = { y: number } & (
  | { kind: 'thing'; it: Entity }
  | { kind: 'crops'; it: CropRow }
  | { kind: 'person'; it: Person }
  | { kind: 'other'; it: Standing }
  | { kind: 'squirrel'; it: Squirrel }
  | { kind: 'cat'; it: null }
)

const byFoot = (a: { y: number }, b: { y: number }): number => a.y - b.y
// Kept in this order, which few things ever leave, so that little is left to sort on a frame.
const upright = thingsNear((e) => !e.flat && !e.hidden, byFoot)
const lying = thingsNear((e) => !!e.flat && !e.hidden)

/** How wide a small thing is, and how far outside its frame it may be painted. */
const SMALL = 64
const SPARE = 32

/** Lowest opacity of a roof or crown that hides the cat. */
const HIDING = 0.45

function shotOf(W: World, cam: Point2, vw: number, vh: number): Shot {
  const cx = Math.round(cam.x)
  const cy = Math.round(cam.y)
  const { w, h } = W.map!
  return {
    cx,
    cy,
    vw,
    vh,
    tx0: Math.max(0, Math.floor(cx / 32)),
    ty0: Math.max(0, Math.floor(cy / 32)),
    tx1: Math.min(w - 1, Math.floor((cx + vw) / 32)),
    ty1: Math.min(h - 1, Math.floor((cy + vh) / 32)),
  }
}

/** What the last frame showed, or this one does. */
let shot: Shot | undefined
/** So far a thing may be shaken out of its place, and a crown may lean. */
const SHAKEN = 4
const LEANING = 24
/** Whether a picture lies outside the view: things are asked to draw themselves long before they come into it. */
const unseen = (x: number, y: number, w: number, h: number, spare = SHAKEN): boolean =>
  !!shot &&
  (x > shot.cx + shot.vw + spare ||
    y > shot.cy + shot.vh + spare ||
    x + w < shot.cx - spare ||
    y + h < shot.cy - spare)

/** So far a person's work, load and name reach to both sides and above the feet. */
const HALF = 96
const OVER = 112

/** The columns of water in each row of the map. */
let water: { of: unknown; rows: number[][] } = { of: null, rows: [] }
function waterRows(): number[][] {
  const { water: of } = G.world
  if (water.of !== of) water = { of, rows: of.map((row) => [...row.keys()].filter((tx) => row[tx])) }
  return water.rows
}

function drawShimmer(ctx: Ctx, v: Shot): void {
  const rows = waterRows()
  const beat = Math.floor(G.world.time * 3) % 4
  let bright: boolean | undefined
  for (let ty = v.ty0; ty <= v.ty1; ty++)
    for (const tx of rows[ty]!) {
      if (tx < v.tx0 || tx > v.tx1) continue
      const h = G.util.hash1(tx, ty)
      for (let k = 0; k < 2; k++) {
        const ph = (beat + 2 * k + Math.floor(4 * h)) % 4
        if (bright !== ph < 2) {
          bright = ph < 2
          ctx.fillStyle = bright ? 'rgba(214,232,228,0.55)' : 'rgba(214,232,228,0.25)'
        }
        const x = 32 * tx + Math.floor((97 * h + 13 * k) % 24) + 2 * ph
        ctx.fillRect(x, 32 * ty + Math.floor((53 * h + 17 * k) % 26) + 3, 3 + ph, 1)
      }
    }
}

function addRainRings(v: Shot): void {
  const W = G.world
  const { rnd } = G.util
  if (G.S.weather !== 'rain' || !W.map!.outdoor || W.frozen || rnd(0, 1) >= 0.8) return
  for (let i = 0; i < 3; i++) {
    const tx = Math.floor(rnd(v.tx0, v.tx1 + 1))
    const ty = Math.floor(rnd(v.ty0, v.ty1 + 1))
    if (W.isWater(tx, ty)) W.ripples.push({ x: tx * 32 + rnd(0, 32), y: ty * 32 + rnd(0, 32), t: 0 })
  }
}

/** Refilled on every frame. */
const others: Standing[] = []

/** Collects what stands in the view; the shadows of all that move go on the ground at once. */
function standing(ctx: Ctx, v: Shot): Upright[] {
  const W = G.world
  const list: Upright[] = []
  // Crowns and roofs reach far above their feet, so the view is widened downwards most.
  const x0 = v.cx - 200
  const y0 = v.cy - 60
  const x1 = v.cx + v.vw + 200
  const y1 = v.cy + v.vh + 240
  const [left, right] = [v.cx - SPARE, v.cx + v.vw + SPARE]
  const [top, bottom] = [v.cy - SPARE, v.cy + v.vh + SPARE]
  for (const e of upright(v.cx, v.cy, v.vw, v.vh)) {
    const { w, h } = e.s
    if (e.sx > x1 || e.sx + w < x0 || e.sy > y1 || e.sy + h < y0) continue
    // Buildings and trees do more than show their picture: their windows light up before they come into view.
    if (w <= SMALL && (e.sx > right || e.sx + w < left || e.sy > bottom || e.sy + h < top)) continue
    list.push({ y: e.y, kind: 'thing', it: e })
  }
  if (W.id === 'farm')
    for (const crops of cropRows([v.tx0, v.ty0, v.tx1, v.ty1 + 1]))
      if (!crops.empty) list.push({ y: crops.by * 32 + 26, kind: 'crops', it: crops })
  const inView = (x: number, y: number): boolean => x >= x0 && x <= x1 && y >= y0 && y <= y1
  for (const person of peopleAbout()) {
    if (unseen(person.x * 32 - HALF, person.y * 32 - OVER, 2 * HALF, OVER + 12)) continue
    G.village.drawShadow(ctx, person)
    list.push({ y: person.y * 32 + (person.sortBias ?? 0), kind: 'person', it: person })
  }
  others.length = 0
  W.standing(others)
  for (const it of others) {
    if (!inView(it.x ?? v.cx, it.y)) continue
    it.shadow?.(ctx)
    list.push({ y: it.y, kind: 'other', it })
  }
  if (W.critterDay)
    for (const squirrel of W.squirrels)
      if (inView(squirrel.x, squirrel.y)) list.push({ y: squirrel.y, kind: 'squirrel', it: squirrel })
  G.player.drawShadow(ctx)
  list.push({ y: G.player.y + G.vehicles.ahead(), kind: 'cat', it: null }) // last, so that it covers whatever stands level with it
  return list.sort(byFoot)
}

const sways = new Map<string, boolean>()
/** Whether a kind of thing bends in the wind. */
function swaying(kind: string): boolean {
  let does = sways.get(kind)
  if (does === undefined) sways.set(kind, (does = /tree|bamboo|willow|^n_(pine|oak|chestnut)/.test(kind)))
  return does
}
function drawTop(ctx: Ctx, e: Entity, path: string, { cx, cy }: Shot): void {
  let top = G.fx.lit(path)
  if (!top || unseen(e.sx, e.sy, top.width, top.height, swaying(e.t) ? LEANING : SHAKEN)) return
  if (e.fade < 0.985) {
    if (G.fx.level() !== 'low') top = G.fx.cutout(top, e, (1 - e.fade) / (1 - HIDING))
    else ctx.globalAlpha = e.fade
  }
  const x = Math.round(e.sx)
  const y = Math.round(e.sy)
  if (swaying(e.t) && G.options.sway !== false) {
    const wind = G.S.weather === 'rain' ? 0.045 : G.S.weather === 'cloud' ? 0.031 : 0.024
    const turn =
      Math.sin(1.7 * G.world.time + 0.027 * e.x + 0.011 * e.y) * wind * (e.t === 'willow' ? 1.6 : 1)
    const px = e.x
    const py = e.y - 0.38 * e.s.h
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)]
    ctx.setTransform(cos, sin, -sin, cos, px - cx, py - cy)
    ctx.drawImage(top, x - px, y - py)
    ctx.setTransform(1, 0, 0, 1, -cx, -cy)
  } else ctx.drawImage(top, x, y)
  ctx.globalAlpha = 1
}

/** The lowest rows of every frame of a sprite, as seen through water; made once a sprite. */
const underWater = new WeakMap<object, HTMLCanvasElement>()
function sunkStrip(sheet: Picture, e: Entity, sink: number): HTMLCanvasElement {
  let strip = underWater.get(e.s)
  if (!strip) {
    strip = document.createElement('canvas')
    strip.width = e.s.w * (e.s.frames ?? 1)
    strip.height = sink
    const c = strip.getContext('2d')!
    c.drawImage(sheet, 0, sink - e.s.h)
    c.globalCompositeOperation = 'source-atop'
    c.fillStyle = 'rgba(44,92,114,.62)'
    c.fillRect(0, 0, strip.width, sink)
    underWater.set(e.s, strip)
  }
  return strip
}

export const drawing = () =>
  ({
    standing: () => {},

    drawBody: (ctx, e, raw = false) => {
      if (!e || e.hidden || !e.s.body) return
      const { w, h, frames, sink = 0, body } = e.s
      const pic = raw || frames ? G.assets.img[body] : G.fx.lit(body)
      if (!pic) return
      const x = Math.round(e.sx)
      const y = Math.round(e.sy)
      if (!raw && !e.flip && e.bornAt === undefined && unseen(x, y, frames ? w : pic.width, h)) return
      const alpha = typeof e.alpha === 'function' ? e.alpha() : (e.alpha ?? 1)
      if (alpha < 0.01) return
      if (alpha < 1) ctx.globalAlpha = alpha
      if (e.flip) {
        ctx.save()
        ctx.translate(2 * Math.round(e.x), 0)
        ctx.scale(-1, 1)
      }
      if (frames) {
        const cell = e.frame ?? (e.anim ? Math.floor(G.world.time * (e.fps ?? 7)) % frames : 0)
        ctx.drawImage(pic, cell * w, 0, w, h - sink, x, y, w, h - sink)
        if (sink && !raw) {
          ctx.globalAlpha = 0.78
          ctx.drawImage(sunkStrip(pic, e, sink), cell * w, 0, w, sink, x, y + h - sink, w, sink)
          ctx.globalAlpha = 1
        }
      } else ctx.drawImage(pic, x, y)
      if (e.flip) ctx.restore()
      if (alpha < 1) ctx.globalAlpha = 1
    },

    /**
     * From the ground up. New marks on tiles are a `TileBlocks` or `TileLooks` of their own in `hooks.drawGround`; new
     * things are entities, and whoever looks for some of them on every frame keeps a list by `thingsNear`.
     */
    draw: (ctx, cam, vw, vh) => {
      const W = G.world
      const map = W.map!
      const farm = W.id === 'farm'
      const v = shotOf(W, cam, vw, vh)
      shot = v
      const { cx, cy } = v
      const fx = G.fx
      W.ctxMain = ctx
      // a ground that is still on its way is a meadow
      ctx.fillStyle = !map.outdoor ? '#2a2224' : W.img ? '#3a4a40' : '#5d8246'
      ctx.fillRect(0, 0, vw, vh)
      ctx.save()
      ctx.translate(-cx, -cy)

      // On the ground
      fx.drawGround(ctx, W, cx, cy, vw, vh)
      // On snow its tint would show as a square.
      const plot = farm && !isWinter() ? G.farm.plots[G.farm.level()] : undefined
      if (plot) {
        const [x0, y0, x1, y1] = plot.rect
        ctx.fillStyle = 'rgba(135,110,73,0.11)'
        // The last plot ends in the woods all round: its edge would only show as a line across the stream.
        if (plot === G.farm.plots.at(-1)) ctx.fillRect(cx, cy, vw, vh)
        else ctx.fillRect(x0 * 32, y0 * 32, (x1 - x0) * 32, (y1 - y0) * 32)
      }
      fx.drawReflections(ctx, W, cx, cy, vw, vh)
      if (!W.frozen) drawShimmer(ctx, v)
      addRainRings(v)
      drawRipples(ctx, W)
      if (farm) drawSoil(ctx, [v.tx0, v.ty0, v.tx1, v.ty1])
      G.hooks.drawGround(ctx, W, v.tx0, v.ty0, v.tx1, v.ty1)
      for (const e of lying(cx, cy, vw, vh)) {
        const pic = e.s.body && G.assets.img[e.s.body]
        if (pic && !unseen(e.sx, e.sy, pic.width, pic.height)) ctx.drawImage(pic, e.sx, e.sy)
      }
      fx.drawTufts(ctx, W, cx, cy, vw, vh)
      fx.drawDynamicShadows(ctx, W, cx, cy, vw, vh)
      fx.drawDapple(ctx, W, cx, cy, vw, vh)
      W.drawGroundLight(ctx, cx, cy, vw, vh)
      G.player.drawCursor(ctx)

      // Standing
      for (const { kind, it } of standing(ctx, v)) {
        if (kind === 'thing') {
          W.drawBody(ctx, it)
          // the roof of a building that still rises is drawn with its walls
          if (it.s.top && it.bornAt === undefined) drawTop(ctx, it, it.s.top, v)
        } else if (kind === 'crops') drawCrops(ctx, it)
        else if (kind === 'person') G.village.draw(ctx, it)
        else if (kind === 'other') it.draw(ctx)
        else if (kind === 'squirrel') W.drawSquirrel(ctx, it)
        else G.player.draw(ctx)
      }

      // In the air
      if (W.critterDay) {
        for (const b of W.birds) W.drawBird(ctx, b)
        drawButterflies(ctx, cx, cy, vw, vh)
      }
      drawParticles(ctx, W, cx, cy)
      fx.drawAir(ctx, W, cx, cy, vw, vh)
      G.occupation.now?.draw?.(ctx)
      ctx.restore()

      // Over the whole screen
      if (W.plain) return
      W.drawCloudShadows(ctx, vw, vh, cx, cy)
      W.drawWeather(ctx, vw, vh, cx, cy)
      W.drawLight(ctx, vw, vh, cx, cy)
      fx.finish(ctx, vw, vh, W)

      // Signs are read by night too
      ctx.save()
      ctx.translate(-cx, -cy)
      G.village.drawWorld(ctx)
      G.player.drawOverhead(ctx)
      ctx.restore()
      G.player.drawSelectedToolPopup(ctx, { x: cx, y: cy }, vw, vh)
    },
  }) satisfies Partial<World>
