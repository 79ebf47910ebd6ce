/*
 * Draws the small map in the corner and opens the large one from it. G.ui.minimap is the way in:
 * it draws the large map if that is open and otherwise the small one. The small one is laid
 * together from pictures kept at a quarter of the world's size, for the ground, the farm's beds,
 * and houses with trees; these are redone when what they show changes, while the dots for people,
 * vehicles and the cat are drawn afresh. Setting ui.mmT to 0 makes the next drawing come without a
 * wait.
 */
import type { Ctx, Picture } from '../../core/core.types'
import { join } from '../../core/join'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import type { Dir } from '../../data/types'
import { tileChanges, tileKey } from '../../farm/tiles'
import { G } from '../../game'
import { html, raw } from '../../interface/kernel/html'
import { mayOpen } from '../../interface/kernel/modals'
import { fill } from '../../interface/kernel/page'
import { peopleAbout } from '../../village/people/about'
import { SIZE } from '../../effects/ground/scatter'
import { free, surface } from '../ground/surfaces'
import { thingsWhere } from '../things'

export interface MinimapShape {
  setShape: (shape: 'round' | 'rect') => void
  applyShape: () => void
}

/** Base pixels a map pixel. */
const SCALE = 0.25
/**
 * Clock time that has to pass between two drawings.
 */
const EVERY = 200
/**
 * Canvas width when round; both shapes use it as their height.
 */
const ROUND = 216
const WIDE = 300
/**
 * Pixels a finger may stray and still have tapped.
 */
const SLIDE = 8
/** Roofs, in every place; walls, gates in walls and the railings of bridges are none. */
const BUILDING =
  /^(house$|stall$|vh_|v_wine|v_granary|v_shrine|v_shop_afu|v_smithy|jw_B(?!08|09|17|18|34|36)|set_hunter_hut|set_herb_shed|forge$|woodrack$|tea_hut|f_granary|tool_shed|garage)/
const FOLDED_MAP = raw(
  '<svg viewBox="0 0 24 24" aria-hidden="true"><path d="M3 6.5 9 4l6 2.5L21 4v13.5L15 20l-6-2.5L3 20zM9 4v13.5M15 6.5V20"/></svg>',
)

export const FACING: Record<Dir, readonly [dx: number, dy: number]> = {
  up: [0, -1],
  down: [0, 1],
  left: [-1, 0],
  right: [1, 0],
}
export const VEHICLE = '#3f8a94'
export function dot(ctx: Ctx, x: number, y: number, r: number, colour: string): void {
  ctx.fillStyle = colour
  ctx.beginPath()
  ctx.arc(x, y, r, 0, Math.PI * 2)
  ctx.fill()
}

const round = (): boolean => G.layout.cfg.mmShape !== 'rect'

/** Bridges and landings belong to the ground, and so do the mountain's rock and falls, which stand on it. */
const ROCK = /^(cliff_|set_waterfall)/
/**
 * Flat things come first and keep their order among themselves; rock follows, sorted by y, so it
 * lies over them.
 */
const land = thingsWhere(
  (e) => !e.hidden && (!!e.flat || ROCK.test(e.t)),
  (a, b) => Number(!a.flat) - Number(!b.flat) || (a.flat ? 0 : a.y - b.y),
)
/**
 * Draws in world pixels; the caller has scaled the context.
 */
function paintBase(ctx: Ctx): void {
  const { fx, assets, world } = G
  const { ground, w, h } = world.map!
  const pic = assets.img[ground]
  if (pic) ctx.drawImage(pic, 0, 0, w * 32, h * 32)
  fx.drawSeason(ctx)
  for (const { s, sx, sy } of land()) {
    const pic = s.body && assets.img[s.body]
    if (pic) ctx.drawImage(pic, 0, 0, s.w, s.h, sx, sy, s.w, s.h)
  }
}

/**
 * The picture that the base was painted from. Comparing it catches one that was loaded late or
 * replaced by a baked one, though the map's id is the same.
 */
let groundShown: Picture | undefined
/** The map's ground at a quarter of its size, made once a map; its season comes piece by piece. */
function baseOf(): HTMLCanvasElement {
  const { ui, world, fx } = G
  const fresh = fx.freshLand()
  const known = ui.mmBase as HTMLCanvasElement | null | undefined
  // a ground that was still on its way may have come
  const ground = G.assets.img[world.map!.ground]
  if (known && ui.mmMap === world.id && groundShown === ground) {
    if (!fresh.length) return known
    // The context keeps the scale it was given when made, so the pieces are named in world pixels
    // here too.
    const ctx = known.getContext('2d')!
    ctx.save()
    ctx.beginPath()
    for (const [tx, ty] of fresh) ctx.rect(tx * SIZE, ty * SIZE, SIZE, SIZE)
    // Holds the repainting to the fresh pieces. Without the restore below, later pieces would be
    // cut to this shape as well.
    ctx.clip()
    paintBase(ctx)
    ctx.restore()
    return known
  }
  const [cv, ctx] = surface(world.map!.w * 32 * SCALE, world.map!.h * 32 * SCALE)
  ctx.scale(SCALE, SCALE)
  paintBase(ctx)
  if (known) free(known)
  ui.mmBase = cv
  ui.mmMap = world.id
  groundShown = ground
  return cv
}

/** The beds at the base's size, painted on it as they change. */
const beds = {
  cv: null as HTMLCanvasElement | null,
  ctx: null as Ctx | null,
  of: null as unknown,
  changes: -1,
  at: 0,
  colours: [] as (string | undefined)[],
}
/** Changes that nobody told of show after so long. */
const READ_EVERY = 2000
/**
 * Called for the farm alone, which is why one surface can be kept for good without asking which
 * map it belongs to.
 */
function bedsOf(now: number): HTMLCanvasElement {
  const { w, h } = G.world.map!
  const { soil } = G.S.farm
  const size = 32 * SCALE
  if (!beds.cv) [beds.cv, beds.ctx] = surface(w * size, h * size)
  // The kept picture stands while the soil is the same object, the count of changes hasn't moved
  // and the last reading is recent.
  if (beds.of === soil && beds.changes === tileChanges() && now - beds.at < READ_EVERY) return beds.cv
  Object.assign(beds, { of: soil, changes: tileChanges(), at: now })
  const ctx = beds.ctx!
  for (let ty = 0; ty < h; ty++)
    for (let tx = 0; tx < w; tx++) {
      const bed = soil[tileKey(tx, ty)]
      // Gold for a crop at stage 3, green for one before that, dark or light brown for an empty
      // bed that is wet or dry, and undefined where there is no bed.
      const colour =
        bed && (bed.crop ? (bed.crop.stage === 3 ? '#e0c060' : '#7fa060') : bed.wet ? '#5a4636' : '#8a6a4c')
      // What is already painted on this tile. Harvesting a ripe crop from a wet bed turns gold
      // into dark brown, so this one square of 8 pixels is cleared and filled and its neighbours
      // are left alone.
      const known = beds.colours[ty * w + tx]
      if (colour === known) continue
      beds.colours[ty * w + tx] = colour
      if (known) ctx.clearRect(tx * size, ty * size, size, size)
      if (!colour) continue
      ctx.fillStyle = colour
      ctx.fillRect(tx * size, ty * size, size, size)
    }
  return beds.cv
}

const TREE = /tree|bamboo|^n_(pine|oak|chestnut)/
const landmarks = thingsWhere(
  (e) => !e.deco && !e.hidden && (TREE.test(e.t) || BUILDING.test(e.t)),
  (a, b) => a.y - b.y,
)

/** Houses and crowns at the base's size, painted on it when one comes or goes. */
const standing = { cv: null as HTMLCanvasElement | null, of: null as unknown, whole: false, at: 0 }
function standingOf(now: number): HTMLCanvasElement {
  const all = landmarks()
  // while a picture is still on its way, a later drawing tries again
  const done = standing.whole || now - standing.at < READ_EVERY
  // The list is compared as an object, not by its contents: another list from landmarks() means
  // painting again.
  if (standing.cv && standing.of === all && done) return standing.cv
  const { w, h } = G.world.map!
  if (standing.cv) free(standing.cv)
  const [cv, ctx] = surface(w * 32 * SCALE, h * 32 * SCALE)
  ctx.scale(SCALE, SCALE)
  let whole = true
  for (const { t, x, y, sx, sy, s } of all) {
    if (TREE.test(t)) {
      // Trees are a plain blob, 3.5 pixels in radius on the map and lifted a little above the
      // foot; they wait for no picture.
      dot(ctx, x, y - 20, 14, 'rgba(52,80,62,0.9)')
      continue
    }
    for (const path of [s.body, s.top]) {
      const pic = path && G.assets.img[path]
      if (pic) ctx.drawImage(pic, 0, 0, s.w, s.h, sx, sy, s.w, s.h)
      else if (path) whole = false
    }
  }
  Object.assign(standing, { cv, of: all, whole, at: now })
  return cv
}

function drawMini(): void {
  const { ui, world, player } = G
  const cv = (ui.mmCv ??= document.getElementById('minimap') as HTMLCanvasElement | null)
  if (!cv || !world.map || G.layout.cfg.minimap === false) return
  const now = clock.tick()
  if (ui.mmT && now - ui.mmT < EVERY) return
  // Comes before mmT is set, because applyShape puts it to 0 and the next call would then not
  // wait.
  if (cv.width !== (round() ? ROUND : WIDE)) G.minimap.applyShape()
  ui.mmT = now
  const base = baseOf()
  const { map } = world
  const label = document.getElementById('mm-name')
  if (label && label.textContent !== map.name) label.textContent = map.name

  const ctx = cv.getContext('2d')!
  const [W, H] = [cv.width, cv.height]
  // Indoors the window shows less and everything is larger.
  const zoom = map.outdoor ? 1 : 1.6
  // The window follows the cat and stops at the map's edges; a map smaller than the window stands in its middle.
  const from = (cat: number, window: number, size: number): number =>
    size <= window ? (size - window) / 2 : G.util.clamp(SCALE * cat - window / 2, 0, size - window)
  // Counted in base pixels. Outdoors with the round window of 216, a cat at x = 2000 on a base 800
  // wide gives 500 - 108 = 392, within 0 to 584. A base 160 wide gives -28, which leaves 28 pixels
  // free on either side.
  const sx = from(player.x, W / zoom, base.width)
  const sy = from(player.y, H / zoom, base.height)
  const k = SCALE * zoom
  // World pixels to canvas pixels: the cat of that example lands at 500 - 392 = 108, the middle.
  const X = (x: number): number => x * k - sx * zoom
  const Y = (y: number): number => y * k - sy * zoom
  // Shows round a map that is smaller than the window.
  ctx.fillStyle = '#2e3a34'
  ctx.fillRect(0, 0, W, H)
  ctx.drawImage(base, -sx * zoom, -sy * zoom, base.width * zoom, base.height * zoom)

  if (world.id === 'farm')
    ctx.drawImage(bedsOf(now), -sx * zoom, -sy * zoom, base.width * zoom, base.height * zoom)
  // Needs no zoom, because outdoors it is 1.
  if (map.outdoor) ctx.drawImage(standingOf(now), -sx, -sy)
  for (const p of peopleAbout())
    dot(ctx, X(p.x * 32), Y(p.y * 32), 3, p.walker ? 'rgba(90,96,100,.6)' : '#d08a3a')
  for (const { x, y } of G.vehicles.waiting()) dot(ctx, X(x), Y(y), 3.5, VEHICLE)

  const [x, y] = [X(player.x), Y(player.y)]
  const [dx, dy] = FACING[player.dir]
  dot(ctx, x, y, 5, '#c0584a')
  ctx.strokeStyle = '#f4efe2'
  ctx.lineWidth = 2
  ctx.stroke()
  ctx.beginPath()
  ctx.moveTo(x + dx * 6, y + dy * 6)
  ctx.lineTo(x + dx * 12, y + dy * 12)
  ctx.stroke()
}

/** A tap opens the full map; a finger that slides across doesn't. */
function bindTap(box: HTMLElement): void {
  // The finger that went down last on the box; others are ignored.
  let down: { id: number; x: number; y: number } | null = null
  let slid = false
  box.addEventListener('pointerdown', (e) => {
    down = { id: e.pointerId, x: e.clientX, y: e.clientY }
    slid = false
  })
  // Listened for on the window, so a finger that slides off the box is still followed. Once slid,
  // coming back to the start doesn't make it a tap again.
  window.addEventListener('pointermove', (e) => {
    if (down?.id === e.pointerId && Math.hypot(e.clientX - down.x, e.clientY - down.y) > SLIDE) slid = true
  })
  const end = (e: PointerEvent): void => {
    if (down?.id !== e.pointerId) return
    down = null
    if (e.type === 'pointercancel') slid = true
  }
  window.addEventListener('pointerup', end)
  window.addEventListener('pointercancel', end)
  // The click follows the lifted finger, so `slid` has to outlast `end` and is cleared here.
  // Stopping the event keeps it from listeners added to the box later and from those further out.
  box.addEventListener('click', (e) => {
    if (slid) e.stopImmediatePropagation()
    else if (mayOpen()) G.bigmap.show()
    slid = false
  })
  // The box isn't a button by itself, so the keys that press one are handled here; preventDefault
  // also keeps the space bar from scrolling.
  box.addEventListener('keydown', (e) => {
    if (e.key !== 'Enter' && e.key !== ' ') return
    e.preventDefault()
    if (mayOpen()) G.bigmap.show()
  })
}

function bind(): void {
  const box = document.getElementById('minimap-wrap')
  if (!box) return
  box.title = '点开大地图'
  box.tabIndex = 0
  box.setAttribute('role', 'button')
  box.setAttribute('aria-label', '打开大地图')
  bindTap(box)

  const restore = document.createElement('button')
  restore.id = 'map-restore207'
  restore.title = '恢复角上小地图'
  restore.setAttribute('aria-label', '恢复角上小地图')
  fill(restore, html`${FOLDED_MAP}小地图`)
  restore.onclick = () => {
    G.layout.toggleMinimap()
    // Without this the map just brought back could stay empty until the wait is over.
    G.ui.mmT = 0
    G.ui.minimap()
  }
  box.after(restore)
}

export const installers = [
  installer('v117u', (u) => {
    join('minimap', {
      applyShape: () => {
        const cv = document.getElementById('minimap') as HTMLCanvasElement | null
        if (!cv) return
        document.getElementById('minimap-wrap')?.classList.toggle('round', round())
        cv.width = round() ? ROUND : WIDE
        cv.height = ROUND
        // The new size has wiped the canvas, so it must be drawn again without waiting.
        G.ui.mmT = 0
        requestAnimationFrame(() => G.layout.avoid())
      },
      setShape: (shape) => {
        G.layout.set('mmShape', shape)
        G.minimap.applyShape()
      },
    })
    G.ui.minimap = () => {
      // Returns at once while the large map is closed, so it can be called without asking.
      G.bigmap.draw()
      if (!G.bigmap.open) drawMini()
    }
    u.extend('ui', 'init', (init) => () => {
      init()
      bind()
      G.minimap.applyShape()
    })
  }),
]
