/*
 * Holds the state of the full-screen map and paints it. Opening it draws the whole world once into
 * a base picture and fits the view; after that draw copies the base to the screen and puts names,
 * people, vehicles and the cat over it. The controls share the same state: they change the centre
 * and the zoom, then call clamp, and the next draw shows the result. Closing gives the base back,
 * and without a base draw does nothing.
 */
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { peopleAbout } from '../../village/people/about'
import { bindMap } from './big-map.controls'
import { FACING, VEHICLE, dot } from './minimap'
import { drawSoil } from '../soil'
import { free, surface } from '../ground/surfaces'
import type { Point2 } from '../world.types'

/** The full-screen map. */
export interface BigMap {
  open: boolean
  base: HTMLCanvasElement | null
  /**
   * Base pixels to a world pixel, never above 1.
   */
  k: number
  mw: number
  mh: number
  /**
   * CSS pixels to a world pixel; `zFit` is the value at which the whole map just fits.
   */
  z: number
  zFit: number
  /**
   * The world point, in pixels, that stands in the middle of the view.
   */
  cx: number
  cy: number
  vw: number
  vh: number
  dpr: number
  /**
   * Fingers or buttons now down, by pointer id, with where each was last seen in client pixels.
   */
  ptr: Map<number, Point2>
  /**
   * Distance and zoom when the second finger came down. Zoom is worked out from these and not from
   * the last move, so small errors don't add up.
   */
  pinch: { d: number; z: number } | null
  show: () => void
  hide: () => void
  build: () => void
  fit: (onCat: boolean) => void
  clamp: () => void
  toScreen: (wx: number, wy: number) => [number, number]
  resize: () => void
  draw: () => void
}

const OVERLAY = html`<div id="bigmap" role="dialog" aria-labelledby="bm-title" data-source="world/map/big-map">
  <canvas id="bm-cv"></canvas>
  <div class="bm-side">
    <div class="bm-head"><b id="bm-title"></b><button id="bm-close" aria-label="关闭">×</button></div>
    <p id="bm-info"></p>
    <ul class="bm-key">
      <li><i class="cat"></i>小猫</li><li><i class="folk"></i>村民</li><li><i class="goal"></i>指引目标</li>
    </ul>
    <p class="bm-how"></p>
    <div class="bm-acts">
      <button class="btn" id="bm-me">找到小猫</button><button class="btn" id="bm-fit">全图</button>
      <button class="btn" id="bm-zo">－</button><button class="btn" id="bm-zi">＋</button>
      <button class="btn" id="bm-mini"></button>
    </div>
  </div>
</div>`

const bigmap = (): BigMap => ({
  open: false,
  base: null,
  k: 1,
  mw: 0,
  mh: 0,
  z: 1,
  zFit: 1,
  cx: 0,
  cy: 0,
  vw: 0,
  vh: 0,
  dpr: 1,
  ptr: new Map(),
  pinch: null,

  show: () => {
    const B = G.bigmap
    const { map } = G.world
    if (B.open || !map) return
    G.ui.closeAll()
    B.open = true
    G.ui.open('bigmap')
    document.getElementById('bigmap')!.classList.add('on')
    document.getElementById('bm-title')!.textContent = map.name
    document.querySelector('.bm-how')!.textContent = G.input.touch
      ? '拖动看别处 · 双指缩放'
      : '拖动或方向键看别处 · 滚轮或 ＋－ 缩放'
    // Has to come before fit, which divides by the map's size that build sets. The overlay is
    // switched on earlier still, because fit measures its canvas.
    B.build()
    B.fit(true)
    G.audio.sfx('open')
  },
  hide: () => {
    const B = G.bigmap
    if (!B.open) return
    B.open = false
    // A finger still down at closing would otherwise count towards a pinch at the next opening.
    B.ptr.clear()
    B.pinch = null
    document.getElementById('bigmap')!.classList.remove('on')
    G.ui.close('bigmap')
    G.audio.sfx('close')
    if (B.base) free(B.base)
    B.base = null
  },

  build: () => {
    const B = G.bigmap
    const W = G.world
    const { img } = G.assets
    const map = W.map!
    B.mw = map.w * 32
    B.mh = map.h * 32
    // Keeps the longer side within 2200 pixels: a map 100 tiles wide is 3200, so k is 0.6875. A
    // smaller map keeps its full size.
    B.k = Math.min(1, 2200 / Math.max(B.mw, B.mh))
    const [cv, ctx] = surface(Math.round(B.mw * B.k), Math.round(B.mh * B.k))
    // From here on everything is drawn in world pixels, whatever k is.
    ctx.scale(B.k, B.k)
    for (const layer of [img[map.ground], W.meadow]) if (layer) ctx.drawImage(layer, 0, 0)
    G.fx.drawSeason(ctx)
    if (W.id === 'farm') drawSoil(ctx, [0, 0, map.w - 1, map.h - 1])
    // Quest pick-ups stay a surprise, and animals would stand still.
    const shown = W.ents.filter((e) => !e.hidden && !e.critter && e.act !== 'vq')
    // By their y, so that what stands nearer covers what is behind it. The filter has made a new
    // list, so sorting leaves the world's own order alone.
    for (const e of shown.sort((a, b) => a.y - b.y))
      for (const path of [e.s.body, e.s.top]) {
        const pic = path && img[path]
        if (pic) ctx.drawImage(pic, 0, 0, e.s.w, e.s.h, e.sx, e.sy, e.s.w, e.s.h)
      }
    if (B.base) free(B.base)
    B.base = cv
  },

  resize: () => {
    const B = G.bigmap
    const cv = document.getElementById('bm-cv') as HTMLCanvasElement
    // Sharper screens are held to 2, which bounds the pixels to fill: 400 CSS pixels at a ratio of
    // 3 make 800, not 1200.
    B.dpr = Math.min(2, window.devicePixelRatio || 1)
    B.vw = cv.clientWidth
    B.vh = cv.clientHeight
    const w = Math.round(B.vw * B.dpr)
    const h = Math.round(B.vh * B.dpr)
    // Setting a canvas's size wipes it even when the number is the same, so it is set on a change
    // alone.
    if (cv.width !== w) cv.width = w
    if (cv.height !== h) cv.height = h
  },
  fit: (onCat) => {
    const B = G.bigmap
    B.resize()
    B.zFit = Math.min(B.vw / B.mw, B.vh / B.mh)
    // Closer than the whole map, but not beyond 1 unless the map fits at more: zFit 0.3 gives
    // 0.66, 0.6 gives 1 and 1.5 stays 1.5.
    B.z = onCat ? Math.max(B.zFit, Math.min(1, 2.2 * B.zFit)) : B.zFit
    B.cx = onCat ? G.player.x : B.mw / 2
    B.cy = onCat ? G.player.y : B.mh / 2
    B.clamp()
  },
  clamp: () => {
    const B = G.bigmap
    const { clamp } = G.util
    // Zoom goes first, since half the view in world pixels depends on it. With 800 CSS pixels at z
    // = 2 that half is 200, so on a map 3200 wide cx stays between 200 and 3000; a map narrower
    // than the view is centred.
    B.z = clamp(B.z, 0.9 * B.zFit, 2.5)
    const along = (c: number, half: number, size: number): number =>
      size <= 2 * half ? size / 2 : clamp(c, half, size - half)
    B.cx = along(B.cx, B.vw / (2 * B.z), B.mw)
    B.cy = along(B.cy, B.vh / (2 * B.z), B.mh)
  },
  toScreen: (wx, wy) => {
    const B = G.bigmap
    return [(wx - B.cx) * B.z + B.vw / 2, (wy - B.cy) * B.z + B.vh / 2]
  },

  draw: () => {
    const B = G.bigmap
    if (!B.open || !B.base) return
    // Measured at each drawing, so a turned phone or a resized window needs no listener; toScreen
    // below relies on the fresh size.
    B.resize()
    const ctx = (document.getElementById('bm-cv') as HTMLCanvasElement).getContext('2d')!
    // Lets all that follows be given in CSS pixels. It is set anew because a changed canvas size
    // resets it.
    ctx.setTransform(B.dpr, 0, 0, B.dpr, 0, 0)
    ctx.fillStyle = '#d9cba8'
    ctx.fillRect(0, 0, B.vw, B.vh)
    ctx.imageSmoothingEnabled = B.z < 1.2
    const [x0, y0] = B.toScreen(0, 0)
    ctx.drawImage(B.base, x0, y0, B.mw * B.z, B.mh * B.z)
    ctx.fillStyle = 'rgba(236,222,190,.18)'
    ctx.fillRect(x0, y0, B.mw * B.z, B.mh * B.z)
    drawNames(ctx)

    const [x, y] = B.toScreen(G.player.x, G.player.y)
    const [dx, dy] = FACING[G.player.dir]
    const r = 7 + 1.2 * Math.sin((4 * clock.tick()) / 1000)
    dot(ctx, x, y, r + 7, 'rgba(168,57,43,.22)')
    dot(ctx, x, y, r, '#a8392b')
    ctx.strokeStyle = '#f6ecd4'
    ctx.lineWidth = 2.5
    // The dot's circle is still the current path, so this draws its rim.
    ctx.stroke()
    ctx.beginPath()
    ctx.moveTo(x + dx * (r + 2), y + dy * (r + 2))
    ctx.lineTo(x + dx * (r + 9), y + dy * (r + 9))
    ctx.stroke()

    const info = document.getElementById('bm-info')!
    // in the mine the hour shown stands still, whatever the clock does
    const hour = document.getElementById('hud-time')!.textContent
    const text = `${G.time.dateText()} · ${hour} · ${G.world.map!.name}`
    if (info.textContent !== text) info.textContent = text
  },
})

/** Rings whatever the cat looks for, on the open map. */
export function ringGoal(x: number, y: number): void {
  // Relies on the transform that the last draw left behind. Draw also paints over the whole
  // canvas, so the ring has to be put on again after it.
  const ctx = (document.getElementById('bm-cv') as HTMLCanvasElement).getContext('2d')!
  ctx.beginPath()
  ctx.arc(...G.bigmap.toScreen(x, y), 12, 0, 2 * Math.PI)
  Object.assign(ctx, { lineWidth: 3, strokeStyle: '#a8392b' })
  ctx.stroke()
}

/** Where something is written already: middle, line, half its width and its height. */
type Writing = readonly [x: number, y: number, half: number, high: number]

/**
 * The order decides who gets room: place names are written without looking, then villagers and
 * then vehicles take what is left.
 */
function drawNames(ctx: CanvasRenderingContext2D): void {
  const B = G.bigmap
  // on a large screen the names grow with the rest of the interface
  const unit = Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / 16
  const written: Writing[] = []
  ctx.textAlign = 'center'
  ctx.lineJoin = 'round'
  // Notes the space taken as well as drawing, so later names can keep clear of it.
  const write = (text: string, [x, y, half, high]: Writing, color: string): void => {
    written.push([x, y, half, high])
    // a wide pale edge, or dark roofs would swallow the writing
    ctx.fillStyle = ctx.strokeStyle = 'rgba(246,238,216,.9)'
    ctx.strokeText(text, x + 1, y + 1)
    ctx.fillText(text, x + 1, y + 1)
    ctx.fillStyle = color
    ctx.fillText(text, x, y)
  }
  const large = (12 + 4 * B.z) * unit
  ctx.lineWidth = 4
  ctx.font = `bold ${large}px 'Fenno楷', serif`
  for (const [text, tx, ty] of G.world.map!.places ?? [])
    write(text, [...B.toScreen(tx * 32, ty * 32), (text.length * large) / 2, large], '#2a2620')

  const small = (10 + 2 * B.z) * unit
  ctx.lineWidth = 3
  ctx.font = `700 ${small}px "Noto Sans SC", sans-serif`
  /** Over its dot, or under it; where both are taken, the dot has to do until one looks closer. */
  const name = (text: string, x: number, y: number, color: string): void => {
    // Takes a character to be as wide as the font is high, which suits Chinese writing and spares
    // measuring.
    const half = (text.length * small) / 2
    // A line is free when it is clear of each earlier writing either sideways or up and down. With
    // unit 1, z = 1 and a dot at y = 100, letters are 12 high: the name is tried at 92, filling 80
    // to 92, then at 118.
    const free = [y - 8 * unit, y + 6 * unit + small].find((line) =>
      written.every(([wx, wy, w, h]) => Math.abs(wx - x) >= w + half || line - small >= wy || wy - h >= line),
    )
    if (free !== undefined) write(text, [x, free, half, small], color)
  }
  for (const p of peopleAbout()) {
    const [x, y] = B.toScreen(p.x * 32, p.y * 32)
    dot(ctx, x, y, (p.walker ? 3 : 4.5) * unit, p.walker ? 'rgba(80,80,80,.55)' : '#c07a2e')
    if (!p.walker && p.n?.name) name(p.n.name, x, y, '#5a2e18')
  }
  // Vehicles stand in world pixels, while people are counted in tiles and need the 32.
  for (const { x: wx, y: wy, name: vehicle } of G.vehicles.waiting()) {
    const [x, y] = B.toScreen(wx, wy)
    dot(ctx, x, y, 4.5 * unit, VEHICLE)
    name(vehicle, x, y, '#1f4a52')
  }
}

export const installers = [
  installer('v111', (u) => {
    G.bigmap = bigmap()
    // The overlay must be in the page before bindMap, which looks up its buttons and takes them to
    // be there.
    u.extend('ui', 'init', (init) => () => {
      init()
      document.body.insertAdjacentHTML('beforeend', OVERLAY.text)
      bindMap()
    })
  }),
]
