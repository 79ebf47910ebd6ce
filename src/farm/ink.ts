/*
 * Draws the ink effects of the yard and names what stands in the way. Rings put into
 * `G.inkYard.rings` are aged, dropped and drawn by the ground hook. An entity with `bornAt` is
 * painted by the body hook through `washed`, on two canvases that all rising buildings share,
 * until its time is up and the plain drawing takes over again.
 */
import { installer } from '../core/units'
import { util } from '../core/util'
import { DATA } from '../data'
import { G } from '../game'
import type { Ctx } from '../core/core.types'
import { free, surface } from '../world/ground/surfaces'
import type { Entity, World } from '../world/world.types'

declare module '../world/world.types' {
  interface Entity {
    /** World time from which a new building rises out of the ink. */
    bornAt?: number
  }
}

/** Ink touches of the yard. */
export interface InkYard {
  rings: InkRing[]
  ring: (x: number, y: number, r?: number, dur?: number) => void
  drawGround: (ctx: Ctx, world: World) => void
  /** Short name of a thing that stands in the way. */
  objName: (e: Entity | undefined) => string
}

export interface InkRing {
  x: number
  y: number
  /**
   * Horizontal radius at full spread; a ring starts at a quarter of it.
   */
  r: number
  /**
   * Age, counted up by `drawRings`; the ring is dropped once it reaches `dur`.
   */
  t: number
  dur: number
}

const NAMES: Record<string, string> = {
  mailbox: '信箱',
  forge: '铁匠台',
  woodrack: '木料棚',
  tea_hut: '茶歇小屋',
  signpost: '路牌',
  lantern: '石灯',
  tree_big: '大树',
  tree_peach: '桃树',
  tree_osm: '桂树',
  rock: '石头',
  rock_big: '大石',
  bush: '灌木',
  bush_flower: '灌木',
  tea_bush: '茶树',
  stone: '石头',
  twig: '枯枝',
  tool_shed: '工具房',
  f_woodbench: '木工台',
  f_bamboo_bench: '篾匠凳',
  f_jiegao: '水井',
  garage220: '车棚',
  house: '小屋',
}
/** What comes in several shapes, by the beginning of its key. */
const KINDS: readonly (readonly [start: string, name: string])[] = [
  ['f_granary', '粮囤'],
  ['f_compost', '沤肥坑'],
  ['n_mudbank', '河泥'],
  ['f_burnpile', '烧荒堆'],
  ['v18_stove', '灶台'],
  ['sapling181', '树苗'],
  ['bamboo', '竹丛'],
  ['weed', '杂草'],
  ['stump', '树桩'],
  ['rail', '桥栏'],
  ['v18_tree', '大树'],
]
/**
 * The order matters: a yard piece goes by its own name, then `pref` things by their item, then
 * exact keys, then beginnings of keys. A lantern without `pref` is therefore 石灯, and one with it
 * that has no item is 庭灯. Nothing found, or no entity, gives 东西.
 */
function objName(e: Entity | undefined): string {
  const key = e?.t ?? ''
  const piece = e?.v192 && DATA.v192.pieces[e.v192.id]
  if (piece) return piece.name
  if (e?.pref) return DATA.items[key]?.name ?? (key === 'lantern' ? '庭灯' : '竹篱')
  return NAMES[key] ?? KINDS.find(([start]) => key.startsWith(start))?.[1] ?? '东西'
}

const FRAME = 0.016
const RISE = 0.9

function drawRings(ctx: Ctx): void {
  if (!G.inkYard.rings.length) return
  // Drawing is what ages the rings, so a second call in the same frame would shorten their life.
  for (const ring of G.inkYard.rings) ring.t += G.dtFrame || FRAME
  G.inkYard.rings = G.inkYard.rings.filter((ring) => ring.t < ring.dur)
  for (const { x, y, r, t, dur } of G.inkYard.rings)
    for (const trail of [0, 0.18]) {
      // The second ellipse lags by 0.18 of the duration. Halfway through a ring of radius 40, k is
      // 0.5 and 0.32, which gives radii of 25 and 19.6.
      const k = Math.max(0, t / dur - trail)
      const rx = r * (0.25 + 0.75 * k)
      ctx.lineWidth = 2.2 * (1 - k) + 0.6
      ctx.strokeStyle = `rgba(34, 32, 26, ${0.26 * (1 - k)})`
      ctx.beginPath()
      ctx.ellipse(x, y, rx, 0.42 * rx, 0, 0, Math.PI * 2)
      ctx.stroke()
    }
  ctx.lineWidth = 1
}

/** Room round a picture for what its features add. */
const MARGIN = 16
let sheets: [pale: HTMLCanvasElement, full: HTMLCanvasElement] | undefined
/** A new building as it rises at k of its way: dark and grey as ink at first, its own colours at last. */
function washed(e: Entity, k: number, draw: (ctx: Ctx) => void): HTMLCanvasElement {
  sheets ??= [surface(1, 1)[0], surface(1, 1)[0]]
  const [pale, full] = sheets.map((cv) => {
    // Setting the size also clears a canvas and resets its state, so nothing is left of the last
    // building or of its blend modes.
    Object.assign(cv, { width: e.s.w + 2 * MARGIN, height: e.s.h + 2 * MARGIN })
    return cv.getContext('2d')!
  }) as [Ctx, Ctx]
  const { width, height } = full.canvas
  const wash = (ctx: Ctx, how: GlobalCompositeOperation, colour: string, much: number): void => {
    ctx.globalCompositeOperation = how
    ctx.globalAlpha = much
    ctx.fillStyle = colour
    ctx.fillRect(0, 0, width, height)
  }
  full.save()
  // The drawing uses world coordinates; this shift brings the corner of the sprite to the margin.
  full.translate(MARGIN - Math.round(e.sx), MARGIN - Math.round(e.sy))
  draw(full)
  full.restore()
  // `source-atop` darkens only what is painted. At k = 0.4 the black has an alpha of 0.39.
  wash(full, 'source-atop', '#000', 0.65 * (1 - k))
  pale.drawImage(full.canvas, 0, 0)
  wash(pale, 'saturation', '#808080', 1 - k)
  // the wash has filled what was empty too
  pale.globalAlpha = 1
  // Cuts the picture back to the shape of the building. With the alpha still at 1 - k, this would
  // fade it as well.
  pale.globalCompositeOperation = 'destination-in'
  pale.drawImage(full.canvas, 0, 0)
  return pale.canvas
}

const ink: InkYard = {
  rings: [],
  ring: (x, y, r = 40, dur = 1.1) => {
    G.inkYard.rings.push({ x, y, r, t: 0, dur })
  },
  drawGround: (ctx) => {
    drawRings(ctx)
    G.guide.drawWorld(ctx)
  },
  objName,
}

export const installers = [
  installer('v112', (u) => {
    G.inkYard = ink
    u.extend('hooks', 'drawGround', (prev) => (ctx, world, ...tiles) => {
      prev(ctx, world, ...tiles)
      G.inkYard.drawGround(ctx, world)
    })
    u.extend('world', 'drawBody', (prev) => (ctx, e, raw) => {
      if (e.bornAt === undefined) return prev(ctx, e, raw)
      const k = util.clamp((G.world.time - e.bornAt) / RISE, 0, 1)
      if (k === 1) {
        delete e.bornAt
        // Another building may still be rising; `washed` then makes new canvases on its next call.
        sheets?.forEach(free)
        sheets = undefined
        return prev(ctx, e, raw)
      }
      // A `bornAt` that still lies ahead clamps to 0 and keeps the building hidden.
      if (!k) return
      const pic = washed(e, k, (on) => {
        prev(on, e, raw)
        const top = e.s.top && G.assets.img[e.s.top]
        if (top) on.drawImage(top, Math.round(e.sx), Math.round(e.sy))
      })
      ctx.save()
      ctx.globalAlpha *= k
      // Scales about the line at `e.y`, so the foot stays put while the height grows from 85% to
      // 100%.
      ctx.translate(0, e.y)
      ctx.scale(1, 0.85 + 0.15 * k)
      ctx.translate(0, -e.y)
      ctx.drawImage(pic, Math.round(e.sx) - MARGIN, Math.round(e.sy) - MARGIN)
      ctx.restore()
    })
  }),
]
