/*
 * Paints the sky over the top rows of a map that begin with "M": a colour gradient, stars when it
 * is dark, mountain ranges, drifting clouds, and last a haze along the lower edge. Places are in
 * map coordinates, so the context must already be shifted by the camera. Gradients, ranges and
 * clouds are kept on canvases of their own between frames; a gradient is painted anew when its
 * height or colours change, the ranges when their winter coat does.
 */
import type { Ctx } from '../../core/core.types'
import { G } from '../../game'
import { free, surface } from '../../world/ground/surfaces'
import type { World } from '../../world/world.types'
import { disc, once } from '../light/glow'
import { isWinter, snowDepth } from '../winter/snow'
import { mix, type Rgb, whole } from './sun'
import { wrap } from './noise'

/** The sky over the edge of a map whose first rows are mountains ("M"). */
const MOUNTAINS = 'assets/ui/ink/mountains.webp'
/** How far the sky reaches down behind the hedge. */
const OVERLAP = 22

const css = (colour: Rgb, alpha = 1): string => `rgba(${whole(colour).join()},${alpha})`

/** One pixel wide, painted again only when its colours change; the frame stretches it. */
function strip(): (
  height: number,
  stops: readonly (readonly [at: number, colour: string])[],
) => HTMLCanvasElement {
  const [cv, ctx] = surface(1, 1)
  let shown = ''
  return (height, stops) => {
    const wanted = `${height} ${stops.join()}`
    if (wanted !== shown) {
      shown = wanted
      // Setting the height also empties the canvas. Without that, the half-clear colours of the
      // mist would pile up on the old ones.
      cv.height = height
      const g = ctx.createLinearGradient(0, 0, 0, height)
      for (const [at, colour] of stops) g.addColorStop(at, colour)
      ctx.fillStyle = g
      ctx.fillRect(0, 0, 1, height)
    }
    return cv
  }
}
/**
 * Two strips, because each remembers one set of colours: a shared one would be repainted twice in
 * every frame.
 */
const sky = once(strip)
const mist = once(strip)

const LAYERS = [
  { size: 0.42, parallax: 0.72, up: 18, alpha: 0.55 },
  { size: 0.55, parallax: 0.5, up: 4, alpha: 0.9 },
] as const
/** What winter lays over their green: withered woods, or snow. */
const BARE = 'rgba(150,146,150,.45)'
const SNOWY = 'rgba(226,233,242,.62)'
let ranges: HTMLCanvasElement[] | undefined
let worn: string | undefined
function mountains(): HTMLCanvasElement[] | undefined {
  const pic = G.assets.img[MOUNTAINS]
  const coat = isWinter() ? (snowDepth() > 0.15 ? SNOWY : BARE) : undefined
  // Until the picture has loaded, this gives back what there is, at first nothing, and the next
  // frame tries again. Later only another coat gets past this line.
  if ((ranges && worn === coat) || !pic?.width) return ranges
  worn = coat
  ranges?.forEach(free)
  ranges = LAYERS.map(({ size }) => {
    const [cv, ctx] = surface(Math.round(pic.width * size), Math.round(pic.height * size))
    ctx.imageSmoothingQuality = 'high'
    ctx.drawImage(pic, 0, 0, cv.width, cv.height)
    if (coat) {
      // Colours only where the mountains already have pixels; the clear air above them stays
      // clear.
      ctx.globalCompositeOperation = 'source-atop'
      ctx.fillStyle = coat
      ctx.fillRect(0, 0, cv.width, cv.height)
    }
    return cv
  })
  return ranges
}

const clouds = once(() => {
  const puff = disc(64, [
    [0, 'rgba(255,255,255,.9)'],
    [1, 'rgba(255,255,255,0)'],
  ])
  return [0.8, 1.1, 1.4].map((size) => {
    const [cv, ctx] = surface(Math.round(128 * size), Math.round(40 * size))
    ctx.scale(size, size)
    for (let i = 0; i < 7; i++) {
      const r = 12 + 5 * (i % 3)
      ctx.drawImage(puff, 18 + 15 * i - r, 22 + 6 * Math.sin(2.1 * i) - r, 2 * r, 2 * r)
    }
    return cv
  })
})

/** How many of a map's first rows are sky. */
let counted: unknown
let height = 0
/**
 * Counted again only when the map object is another one. Three rows starting with "M" give 3 * 32
 * + 22 = 118 pixels; with no such row first, or no other row after them, the height is 0 and no
 * sky is drawn.
 */
function bandOf({ map }: World): number {
  if (map !== counted) {
    counted = map
    const rows = map?.types?.findIndex((row) => row[0] !== 'M') ?? 0
    height = rows > 0 ? 32 * rows + OVERLAP : 0
  }
  return height
}

/**
 * Night and day are mixed first, then dusk, strongest at 17:48 and gone 1.6 hours either side,
 * then dawn round 6:18, which tints only the lower colour. Grey weather is weighed by daylight, so
 * it changes nothing in full night.
 */
function skyColours(day: number): [top: Rgb, bottom: Rgb] {
  const h = (G.S.minutes / 60) % 24
  const dusk = Math.max(0, 1 - Math.abs(h - 17.8) / 1.6)
  const dawn = Math.max(0, 1 - Math.abs(h - 6.3) / 1.3)
  let top = mix([34, 44, 70], [186, 212, 222], day)
  let bottom = mix([60, 70, 92], [232, 234, 222], day)
  top = mix(top, [150, 116, 150], 0.8 * dusk)
  bottom = mix(mix(bottom, [250, 188, 130], 0.8 * dusk), [236, 214, 196], 0.6 * dawn)
  if (G.S.weather === 'sun') return [top, bottom]
  return [mix(top, [150, 158, 160], 0.5 * day), mix(bottom, [196, 198, 194], 0.5 * day)]
}

export function drawBackdrop(ctx: Ctx, W: World, cx: number, cy: number, vw: number, _vh: number): void {
  const band = bandOf(W)
  if (!band || cy > band) return
  const width = W.map!.w * 32
  const x0 = Math.max(0, cx)
  const x1 = Math.min(width, cx + vw)
  const day = G.time.daylight()
  const [top, bottom] = skyColours(day)
  // With a band of 118 the middle stop lies at 96 / 118, just where the mountain rows end; the
  // last 22 pixels fade out.
  ctx.drawImage(
    sky()(band, [
      [0, css(top)],
      [1 - OVERLAP / band, css(bottom)],
      // Out into the hedge: an edge would show as a line across the grass.
      [1, css(bottom, 0)],
    ]),
    x0,
    0,
    x1 - x0,
    band,
  )
  if (day < 0.4) {
    ctx.fillStyle = `rgba(240,240,220,${1.6 * (0.4 - day)})`
    for (let i = 0; i < 60; i++) {
      // Fixed steps in place of chance: every star has the same spot on the map in each frame.
      const x = Math.round((197.3 * i) % width)
      if (x > x0 && x < x1) ctx.fillRect(x, Math.round((53.7 * i) % (0.7 * band)), 1, 1)
    }
  }
  ctx.save()
  ctx.beginPath()
  ctx.rect(x0, 0, x1 - x0, band)
  ctx.clip()
  const seen = G.S.weather === 'rain' ? 0.35 : 0.55 + 0.25 * day
  mountains()?.forEach((pic, i) => {
    const { parallax, up, alpha } = LAYERS[i]!
    ctx.globalAlpha = alpha * seen
    const y = Math.round(band - pic.height - up)
    for (let x = Math.round(cx - wrap(cx * parallax, pic.width)); x < cx + vw; x += pic.width)
      ctx.drawImage(pic, x, y)
  })
  if (G.fx.level() !== 'low') {
    ctx.globalAlpha = (G.S.weather === 'sun' ? 0.55 : 0.8) * (0.3 + 0.7 * day)
    for (let i = 0; i < 9; i++) {
      const pic = clouds()[i % 3]!
      // The remainder by 3 sets picture and speed together: the small clouds drift 5 pixels a
      // second, the middle ones 7, the large ones 9.
      const x = Math.round(((431 * i + W.time * (5 + 2 * (i % 3))) % (width + 300)) - 150)
      if (x < cx + vw && x + pic.width > cx) ctx.drawImage(pic, x, 6 + ((37 * i) % Math.max(10, band - 60)))
    }
  }
  // The clip must end here: the haze reaches 8 pixels below the band and would be cut off.
  ctx.restore()
  ctx.globalAlpha = 0.55 * (0.4 + 0.6 * day)
  const haze = mist()(54, [
    [0, 'rgba(232,236,230,0)'],
    [0.7, 'rgb(226,232,228)'],
    [1, 'rgba(226,232,228,0)'],
  ])
  ctx.drawImage(haze, x0, band - 46, x1 - x0, 54)
  ctx.globalAlpha = 1
}
