/*
 * Shows a garden round certain indoor rooms. When the land is ready, and again on each drawn
 * frame, a key of map, date, snow and view is compared with the garden at hand; if it differs, a
 * new one is painted over several frames and swapped in when finished. That plain picture is
 * tinted into a second canvas when the light changes, and frames copy only the strips outside the
 * room from there. Coordinates count from the room's upper left corner, and `garden` and
 * `painting` hold the state between calls.
 */
import { loadStep } from '../../core/declare'
import { guard } from '../../core/guard'
import { installer } from '../../core/units'
import type { Ctx } from '../../core/core.types'
import { MANIFEST } from '../../data'
import type { MapId } from '../../data/maps'
import { G } from '../../game'
import { valueNoise } from '../../world/ground/noise'
import { free, surface } from '../../world/ground/surfaces'
import type { Entity, World } from '../../world/world.types'
import { paintLand } from '../ground/land-piece'
import { SIZE } from '../ground/scatter'
import { oval } from '../ground/shade'
import { snowDepth } from '../winter/snow'
import { stage } from '../year/stage'
import { disc, once, stamp } from './glow'

/**
 * What lies around a room of the yard: its walls seen from above, and the garden in today's season and light. Painted
 * once a day into one picture, a little in each frame, and tinted anew as the light changes; a frame only copies it.
 */
interface Room {
  /** Its left wall in the map; all else is counted from there. */
  x: number
  w: number
  h: number
  /**
   * Left and right edge of the doorway in the lower wall.
   */
  door: readonly [number, number]
  /** Middles of its windows. */
  windows: readonly number[]
}
const CABIN: Room = { x: 0, w: 320, h: 256, door: [126, 194], windows: [64, 208] }
/**
 * A map missing here has no garden: nothing is drawn, and loading it frees the one at hand.
 */
const ROOMS: Partial<Record<MapId, Room>> = {
  house: CABIN,
  toolroom193: { x: 32, w: 384, h: 288, door: [160, 224], windows: [188] },
  garage220: { x: 32, w: 384, h: 288, door: [160, 224], windows: [66, 318] },
}
/**
 * Width of the painting. The room sits in its middle, so for the cabin it begins at (320 - 1024) /
 * 2 = -352.
 */
const W = 1024
/** As much garden on both sides. */
const leftOf = ({ w }: Room): number => (w - W) / 2
/**
 * First row, counted from the room's upper edge, and height.
 */
type Rows = readonly [y0: number, h: number]
const LOW: Rows = [-128, 512]
/** A high window shows as much again above the room. */
const HIGH: Rows = [-384, 768]
/** Round a larger room everything lies lower by as much as its map is taller. */
const rows = (): Rows => {
  // A map nine cells tall is 288 - 256 = 32 pixels taller than the cabin, so LOW becomes [-96,
  // 512].
  const [y0, h] = G.view.h > 410 ? HIGH : LOW
  return [y0 + G.world.map!.h * 32 - CABIN.h, h]
}
/** The walls' upper edge. */
const WALL = 9

/** What grows and stands round the cabin, by its foot; round a larger room it stands farther out. */
const PLANTS: readonly (readonly [thing: string, x: number, y: number])[] = [
  ['tree_big', 40, -140],
  ['bamboo0', 220, -118],
  ['tree_osm', 360, -96],
  ['tree_peach', -200, -110],
  ['bush_flower', 120, -74],
  ['rock', 290, -60],
  ['bush', -30, -52],
  ['bamboo1', -262, 10],
  ['tree_peach', -104, 52],
  ['bush', -48, 92],
  ['bamboo0', 470, 22],
  ['bush_flower', 362, 66],
  ['tree_big', 452, 196],
  ['tree_big', -246, 200],
  ['rock', -58, 176],
  ['bush_flower', -42, 216],
  ['bush', 366, 236],
  ['tea_bush', 346, 150],
  ['lantern', 226, 304],
  ['bush', 62, 300],
  ['bush_flower', 18, 306],
  ['bush', 292, 312],
  ['tree_osm', -132, 330],
  ['tree_peach', 408, 352],
]
const GRASS = [
  [88, 134, 70, 255],
  [96, 142, 73, 255],
  [104, 149, 76, 255],
  [112, 156, 80, 255],
  [124, 166, 88, 255],
] as const

const nextFrame = (): Promise<unknown> => new Promise(requestAnimationFrame)

const turf = once(() => {
  const [cv, ctx] = surface(SIZE, SIZE)
  const image = ctx.createImageData(SIZE, SIZE)
  for (let y = 0, i = 0; y < SIZE; y++)
    for (let x = 0; x < SIZE; x++, i += 4) {
      // Doubling x squeezes the finer noise sideways into upright tufts.
      const n = 0.6 * valueNoise(x, y, 38, 31) + 0.4 * valueNoise(2 * x, y, 5, 32)
      // Noise of 0.5 gives 2.3 and so the middle tone; the clamp keeps extremes inside the five
      // tones.
      const tone = GRASS[Math.min(4, Math.max(0, Math.floor(6.4 * n - 0.9)))]!
      image.data.set(tone, i)
    }
  ctx.putImageData(image, 0, 0)
  return cv
})

async function ground(ctx: Ctx, X0: number, [Y0, H]: Rows): Promise<void> {
  const now = stage()
  // Green and fresh need no seasonal pass: the bare turf is the finished ground.
  const season = now === 'green' || now === 'fresh' ? null : { stage: now, snow: snowDepth(), frozen: false }
  const [cv, c] = surface(W, H)
  // every other square is folded over, so that all edges meet
  for (let y = 0; y < H; y += SIZE)
    for (let x = 0; x < W; x += SIZE) {
      // The bit test alternates the squares only while SIZE is a power of two. A mirrored square
      // starts from its far edge, so that it still covers its own place.
      const [fx, fy] = [x & SIZE ? -1 : 1, y & SIZE ? -1 : 1]
      c.setTransform(fx, 0, 0, fy, fx < 0 ? x + SIZE : x, fy < 0 ? y + SIZE : y)
      c.drawImage(turf(), 0, 0)
    }
  const plan = { map: { w: W / 32, h: H / 32, types: [] }, water: [], season }
  ctx.drawImage(cv, X0, Y0)
  if (season)
    for (let ty = 0; ty < H / SIZE; ty++)
      for (let tx = 0; tx < W / SIZE; tx++) {
        // One piece a frame, so that the painting does not stall the game. Pieces go onto `ctx`
        // and not onto `cv`, which stays plain turf as the source for the pieces that follow.
        await nextFrame()
        const plot = { tx, ty, ground: cv, meadow: null, from: [0, 0], marks: undefined } as const
        const piece = paintLand(plan, plot).season
        if (piece) ctx.drawImage(piece, X0 + tx * SIZE, Y0 + ty * SIZE)
      }
  free(cv)
}

/** Slabs from the doorstep down into the garden. */
function path(ctx: Ctx, { h, door }: Room): void {
  // Three layers: a dark edge showing below, the face, and a light line along the top.
  const slab = (x: number, y: number, w: number, t: number): void => {
    ctx.fillStyle = '#5d6470'
    ctx.fillRect(x, y + 1, w, t)
    ctx.fillStyle = '#9da2a2'
    ctx.fillRect(x + 1, y, w - 2, t - 1)
    ctx.fillStyle = '#b9bcb4'
    ctx.fillRect(x + 2, y, w - 6, 1)
  }
  slab(door[0], h - 1, door[1] - door[0], WALL)
  slab(door[0] - 4, h + WALL - 1, door[1] - door[0] + 8, 9)
  for (let row = 0; row < 9; row++) {
    const y = h + WALL + 11 + 13 * row
    // The joint wanders from row to row while the row stays 60 wide: row 0 has slabs of 24 and 34,
    // row 1 of 41 and 17, with a gap of 2 between them.
    const cut = 24 + ((row * 17) % 19)
    slab(door[0] + 2 + (row % 3), y, cut, 12)
    slab(door[0] + 4 + cut + (row % 3), y + (row & 1), 58 - cut, 11)
  }
}

function walls(ctx: Ctx, { w, h, door }: Room): void {
  const snow = snowDepth() > 0.15
  const beam = (x: number, y: number, bw: number, bh: number): void => {
    ctx.fillStyle = '#2a2027'
    ctx.fillRect(x, y, bw, bh)
    ctx.fillStyle = snow ? '#dfe7ef' : '#6b4a3c'
    ctx.fillRect(x + 1, y + 1, bw - 2, bh - 2)
    ctx.fillStyle = snow ? '#f6f9fb' : '#8a6249'
    if (bw > bh) ctx.fillRect(x + 1, y + 1, bw - 2, 2)
    else ctx.fillRect(x + 1, y + 1, 2, bh - 2)
  }
  beam(-WALL, -WALL, w + 2 * WALL, WALL)
  for (const x of [-WALL, w]) beam(x, -1, WALL, h + 2)
  // Two pieces leave the doorway open; for the cabin they run from -9 to 126 and from 194 to 329.
  for (const [from, to] of [
    [-WALL, door[0]],
    [door[1], w + WALL],
  ] as const) {
    beam(from, h, to - from, WALL)
    // the foot of the wall outside
    ctx.fillStyle = '#4a3a38'
    ctx.fillRect(from, h + WALL, to - from, 5)
    ctx.fillStyle = '#6f757c'
    // The last stone is cut to fit: in the cabin's left piece it starts at 121 and is 4 wide
    // instead of 11.
    for (let x = from; x < to; x += 13) ctx.fillRect(x + 1, h + WALL + 2, Math.min(11, to - x - 1), 4)
  }
}

async function paint(room: Room, area: Rows): Promise<HTMLCanvasElement> {
  const { w, h } = room
  const X0 = leftOf(room)
  const [cv, ctx] = surface(W, area[1])
  // From here on everything is drawn in room coordinates. The order matters: ground, path,
  // shadows, plants, and the walls last, over whatever reaches in.
  ctx.translate(-X0, -area[0])
  await ground(ctx, X0, area)
  await nextFrame()
  path(ctx, room)
  ctx.fillStyle = 'rgba(30,34,66,.3)'
  ctx.fillRect(-WALL + 5, h + WALL, w + 2 * WALL + 9, 15)
  ctx.fillRect(w + WALL, 2, 14, h + WALL - 2)
  // The plants stand outdoors although the current world is a room. Only these three fields exist,
  // so anything else that `dress` read from it would be undefined.
  const outdoors = { id: 'farm', map: { outdoor: true }, frozen: false } as unknown as World
  const wider = (w - CABIN.w) / 2
  for (const [t, px, py] of PLANTS) {
    // Keeps the distance to the nearer side wall. In a room 384 wide, x = 360 becomes 424, still
    // 40 beyond the right wall; -200 stays, and 40 moves to 72.
    const x = px + wider + (px < 0 ? -wider : px > CABIN.w ? wider : 0)
    const y = py + (py > CABIN.h ? h - CABIN.h : 0)
    const s = MANIFEST.objects[t]
    if (!s) continue
    const e = { t, s, x, y } as Entity
    G.calendar.dress(e, outdoors)
    ctx.fillStyle = 'rgba(34,44,84,.3)'
    oval(ctx, x + 3, y - 1, Math.round(s.w * (s.top ? 0.3 : 0.4)), s.top ? 8 : 4)
    // Read from `e.s` after dressing, so that a look exchanged there is the one painted.
    for (const path of [e.s.body, e.s.top]) {
      const pic = path && G.assets.img[path]
      if (pic) ctx.drawImage(pic, x - s.foot[0], y - s.foot[1])
    }
  }
  walls(ctx, room)
  return cv
}

const amber = once(() =>
  disc(160, [
    [0, 'rgb(255,206,126)'],
    [0.3, 'rgba(255,184,100,.62)'],
    [0.62, 'rgba(255,166,84,.2)'],
    [1, 'rgba(255,150,70,0)'],
  ]),
)
function tint(ctx: Ctx, of: HTMLCanvasElement, room: Room, [Y0, H]: Rows): void {
  const { h, door, windows } = room
  const X0 = leftOf(room)
  const night = G.time.nightness()
  /** The doorway, the lantern beside it and the windows. */
  const lamps = [
    [(door[0] + door[1]) / 2, h + 26, 110, 84],
    [door[1] + 32, h + 18, 84, 76],
    ...windows.map((x) => [x, -26, 74, 46] as const),
  ] as const
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  // Replaces every pixel, so that the tint before this one does not add up with the new one.
  ctx.globalCompositeOperation = 'copy'
  ctx.drawImage(of, 0, 0)
  ctx.translate(-X0, -Y0)
  // grass under a warm lamp turns a sour green unless it is warmed first
  ctx.globalCompositeOperation = 'source-over'
  ctx.globalAlpha = 0.5 * night
  for (const [x, y, rx, ry] of lamps) stamp(ctx, amber(), x, y, rx, ry)
  ctx.globalCompositeOperation = 'multiply'
  ctx.globalAlpha = 1
  const [r, g, b] = G.time.ambient(true)
  // Painted at half size and stretched over the picture at the end, which costs a quarter of the
  // pixels.
  const [map, m] = surface(W / 2, H / 2)
  m.fillStyle = `rgb(${[r, g, b].map((v) => Math.round(v * (0.9 + 0.2 * night))).join()})`
  m.fillRect(0, 0, W / 2, H / 2)
  // Takes the brighter value of each channel, so that overlapping lamps do not add up to white.
  m.globalCompositeOperation = 'lighten'
  m.globalAlpha = night
  for (const [x, y, rx, ry] of lamps) stamp(m, amber(), (x - X0) / 2, (y - Y0) / 2, rx / 2, ry / 2)
  ctx.drawImage(map, X0, Y0, W, H)
  free(map)
  ctx.globalCompositeOperation = 'source-over'
}

interface Garden {
  /** Which room, day and window it was painted for. */
  of: string
  /**
   * Kept with the picture, since an old garden may still be drawn after the view has asked for
   * other rows.
   */
  area: Rows
  /**
   * Without the light of the hour; tint reads it and leaves it unchanged.
   */
  plain: HTMLCanvasElement
  lit: CanvasRenderingContext2D
  /**
   * The hour and weather of the last tint; empty at first, which forces one.
   */
  light: string
}
let garden: Garden | null = null
/**
 * Stays set when the work is over, so that a painting that failed is not begun again on every
 * frame.
 */
let painting: { of: string; done: Promise<unknown> } | null = null
function drop(): void {
  // Both canvases belong to the garden and are given back together.
  if (garden) for (const cv of [garden.plain, garden.lit.canvas]) free(cv)
  garden = null
}
const wanted = (): string => [G.world.id, G.S.year, G.S.season, G.S.day, snowDepth(), ...rows()].join()

/** Sees that today's garden is painted or being painted; until then yesterday's stays. */
function follow(room: Room): Promise<unknown> {
  const of = wanted()
  if (garden?.of === of) return Promise.resolve()
  if (painting?.of === of) return painting.done
  const area = rows()
  const done = guard('the garden', async () => {
    const plain = await paint(room, area)
    // The day, room or view may have changed during the painting; then nobody will hold this
    // picture, and it is freed at once.
    if (painting?.of !== of) return free(plain)
    drop()
    garden = { of, area, plain, lit: surface(W, area[1])[1], light: '' }
  })
  painting = { of, done }
  return done
}
export const installers = [
  installer(
    'fx',
    (u) => {
      loadStep(u, '*', 'garden', (world) => {
        // Clearing `painting` also makes a painting still under way discard its result.
        if (ROOMS[world.id!]) return
        drop()
        painting = null
      })
      // Waits for the garden too, so that the land does not count as ready before it.
      u.extend('fx', 'landReady', (prev) => async () => {
        await prev()
        const room = ROOMS[G.world.id!]
        if (room && typeof document !== 'undefined') await follow(room)
      })
    },
    // over the land itself
    1,
  ),
]

/** Over the lit room: its own lamps must not shine through the walls. */
export function drawGarden(ctx: Ctx, vw: number, vh: number, cx: number, cy: number): void {
  const { world, S } = G
  const room = ROOMS[world.id!]
  if (!room) return
  const { x, w, h } = room
  const X0 = leftOf(room)
  void follow(room)
  if (!garden) return
  const { lit, area } = garden
  const [Y0, H] = area
  // Tinted anew when the rounded tenth of the minutes or the weather changes: 364 gives 36, 365
  // gives 37.
  const now = `${Math.round(S.minutes / 10)}${S.weather}`
  if (garden.light !== now) {
    garden.light = now
    tint(lit, garden.plain, room, area)
  }
  // Cuts a strip to the view and the painting, then copies it; a strip out of sight comes out with
  // no size and is skipped.
  const part = (x0: number, y0: number, x1: number, y1: number): void => {
    const [l, t] = [Math.max(x0, cx - x, X0), Math.max(y0, cy, Y0)]
    const [pw, ph] = [Math.min(x1, cx - x + vw, X0 + W) - l, Math.min(y1, cy + vh, Y0 + H) - t]
    if (pw > 0 && ph > 0) ctx.drawImage(lit.canvas, l - X0, t - Y0, pw, ph, l + x - cx, t - cy, pw, ph)
  }
  // Above, left, right and below: the room's own rectangle is left out, so that what was drawn
  // there stays.
  part(X0, Y0, X0 + W, 0)
  part(X0, 0, 0, h)
  part(w, 0, X0 + W, h)
  part(X0, h, X0 + W, Y0 + H)
}
