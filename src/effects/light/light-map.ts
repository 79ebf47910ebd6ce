import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import type { LightSource } from '../../world/world.types'
import { drawFog } from '../sky/fog'
import { drawShafts } from '../sky/shafts'
import { brightness, grading, mix, type Rgb, whole } from '../sky/sun'
import { snowDepth } from '../winter/snow'
import { drawFireflies } from './fireflies'
import { drawGarden } from './garden'
import { disc, flicker, once, onceASize, shine, stamp } from './glow'
import { drawHalos } from './halos'
import { drawSunbeams } from './sunbeams'
import { darkCorners, edgeVignette } from './vignette'
import { lightSources } from './windows'

/**
 * The light of the hour and of every lamp, painted small and multiplied over the picture in hard pixels. It reaches
 * beyond the view and moves with the world, so that it is lit anew ten times a second, not on every frame.
 */
const MARGIN = 32
/** The day is bright enough to do without while its darkest channel is above this; at the lowest level, sooner. */
const BRIGHT = 226
const BRIGHT_LOW = 196
/** So far below the lowest level's limit the light has its full strength: it must not come at one blow. */
const RAMP = 30
/** Beats of the flames after which a painted map is out of date. */
const STALE = 10
/** Lamps that matter less than this are out. */
const UNSEEN = 0.02

interface Hour {
  colour: Rgb
  /** How much of the glow that comes before the sun stands in the sky. */
  early: number
  dusk: number
  dawn: number
  rain: boolean
}
/** A painted map, and where in the world it begins. */
const side = () => {
  const [cv, ctx] = surface(1, 1)
  return { cv, ctx, x: 0, y: 0 }
}
type Side = ReturnType<typeof side>
/**
 * The one that is seen comes first. The other is painted on one frame and takes its place on the next: carrying out
 * the painting costs as much again.
 */
const sides = once(() => [side(), side()])
/** What was last painted: the look of the sky and the beat of the flames; and whether it is seen yet. */
const held = { sky: '', tick: -1, waits: false }

/** Keeps the cat from being lost in the dark: its own colours, and a little moonlight round it. */
const moon = once(() =>
  disc(96, [
    [0, 'rgb(255,236,220)'],
    [0.16, 'rgba(255,232,218,.9)'],
    [0.36, 'rgba(206,212,240,.6)'],
    [0.6, 'rgba(190,202,240,.36)'],
    [1, 'rgba(180,196,236,0)'],
  ]),
)

/** Behind clouds the low sun gives neither gold nor orange, or a wet dusk would turn brown. */
function underClouds(colour: Rgb): Rgb {
  const grey = 255 * brightness(colour)
  const warm = G.util.clamp((colour[0] - colour[2]) / 40, 0, 1)
  return mix(colour, [0.93 * grey, 0.99 * grey, 1.08 * grey], 0.85 * warm)
}

/** The evening sky is violet above and golden below. */
const evening = onceASize((w, h) => {
  const [cv, ctx] = surface(w, h)
  const down = ctx.createLinearGradient(0, 0, 0, h)
  down.addColorStop(0, 'rgb(214,196,236)')
  down.addColorStop(1, 'rgb(255,226,196)')
  ctx.fillStyle = down
  ctx.fillRect(0, 0, w, h)
  return cv
})
/** Before sunrise the sky is violet in the west and rose-gold in the east, where the light comes from. */
const daybreak = onceASize((w, h) => {
  const [cv, ctx] = surface(w, h)
  const across = ctx.createLinearGradient(0, h, w, 0)
  across.addColorStop(0, 'rgb(186,190,230)')
  across.addColorStop(0.5, 'rgb(238,220,216)')
  across.addColorStop(1, 'rgb(255,234,186)')
  ctx.fillStyle = across
  ctx.fillRect(0, 0, w, h)
  return cv
})
const EARLY: Rgb = [255, 228, 208]
/** Full half an hour before the sun is up; over when it has taken its place. */
function earlyGlow(): number {
  const to = G.S.minutes / 60 - G.time.sunTimes().rise
  const x = G.util.clamp(to < -0.5 ? (to + 1.3) / 0.65 : (0.45 - to) / 0.95, 0, 1)
  return x * x * (3 - 2 * x)
}
const tinted = (colour: Rgb, [r, g, b]: Rgb, alpha: number): Rgb =>
  mix(colour, [(colour[0] * r) / 255, (colour[1] * g) / 255, (colour[2] * b) / 255], alpha)

function paintSky(ctx: Ctx, w: number, h: number, { colour, early, dusk, dawn, rain }: Hour): void {
  const tint = tinted(tinted(colour, [214, 236, 244], 0.35 * dawn), [214, 222, 230], rain ? 0.5 : 0)
  ctx.fillStyle = `rgb(${whole(tint).join()})`
  ctx.fillRect(0, 0, w, h)
  if (early > 0.03) {
    ctx.globalCompositeOperation = 'multiply'
    ctx.globalAlpha = 0.75 * early
    ctx.drawImage(daybreak(w, h), 0, 0)
    ctx.globalAlpha = 1
    ctx.globalCompositeOperation = 'source-over'
  }
  if (dusk > 0.03) {
    ctx.globalCompositeOperation = 'multiply'
    ctx.globalAlpha = 0.28 * dusk
    ctx.drawImage(evening(w, h), 0, 0)
    ctx.globalAlpha = 1
    ctx.globalCompositeOperation = 'source-over'
  }
  ctx.drawImage(darkCorners(w, h), 0, 0)
}

/** Stamps every light into the map; `k` is how much they matter in this light. */
function lamps({ ctx, x: x0, y: y0 }: Side, sources: readonly LightSource[], k: number, q: number): void {
  const { width, height } = ctx.canvas
  // Not added: on grass, blue night plus orange lamp makes a sour green, and two lamps a white hole.
  ctx.globalCompositeOperation = 'lighten'
  if (G.world.map!.outdoor) {
    ctx.globalAlpha = 0.62 * k
    stamp(ctx, moon(), (G.player.x - x0) / q, (G.player.y - 20 - y0) / q, 110 / q)
  }
  // Walls throw the light back: one lamp warms a whole room.
  const reach = G.world.map!.outdoor ? 1 : 3.4
  ctx.globalAlpha = Math.min(1, 0.85 * k)
  for (const source of sources) {
    const r = (reach * source.r * flicker(source, G.world.time)) / q
    const x = (source.x - x0) / q
    const y = (source.y - y0) / q
    if (x + r > 0 && y + r > 0 && x - r < width && y - r < height) shine(ctx, source, x, y, r)
  }
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'source-over'
}

/** Wide enough to see what waits beside the way before it sees the cat. */
const TORCH = 250
/** The map's lights and, in the cat's paw, a torch. */
function sourcesNow(): readonly LightSource[] {
  const sources = lightSources()
  if (!G.mountain.torchLit()) return sources
  return [...sources, { x: G.player.x, y: G.player.y - 30, r: TORCH, win: false, torch: true }]
}

/** What a colour becomes when that much is dodged over it. */
const lifted = (v: number, glow: number): number => Math.min(255, (v * 255) / (255 - glow))

/** The light to lay over the picture now; null while the day does without. */
function hourNow(outdoor: boolean, low: boolean, lit: boolean, night: number): Hour | null {
  const { util } = G
  const rain = outdoor && G.S.weather === 'rain'
  const { dusk, dawn } = outdoor && !low ? grading() : { dusk: 0, dawn: 0 }
  let colour = G.time.ambient(outdoor)
  const darkest = Math.min(...colour)
  const limit = low ? BRIGHT_LOW : BRIGHT
  const graded = dusk > 0.01 || dawn > 0.01 || (rain && !low)
  if (!lit && !graded && darkest > limit) return null

  let early = 0
  const grey = rain || (outdoor && G.S.weather === 'snow')
  if (grey) colour = underClouds(colour)
  if (outdoor) {
    // A clear moon stands in the night. Bluer, and stone and water would glow like paint; redder, and wet earth would turn brown.
    const [r, g, b] = colour
    // Days under clouds are cool and clear, not brown.
    const day: Rgb = rain ? [1.14 * r, 1.2 * g, 1.28 * b] : grey ? [1.05 * r, 1.06 * g, 1.15 * b] : colour
    colour = mix(day, rain ? [1.22 * r, 1.55 * g, 1.5 * b] : [1.26 * r, 1.34 * g, 1.3 * b], night)
    if (!grey) {
      early = earlyGlow() * (G.S.weather === 'cloud' ? 0.4 : 1)
      colour = mix(colour, EARLY, 0.8 * early)
    }
    // Snow shows the night's colour undimmed.
    if (snowDepth() > 0.15) colour = mix(colour, [104, 116, 152], 0.75 * night * (1 - early))
    if (low || darkest > limit) {
      const shown = Math.max(8 * dusk, 8 * dawn, 6 * (night - 0.02), (limit - darkest) / RAMP)
      colour = mix([255, 255, 255], colour, util.clamp(shown, 0, 1))
    }
    if (low) {
      // The low sun without its own passes, or the land would turn dark when the level falls.
      const [r, g, b] = lowSun({ colour, early, ...grading(), rain }, night)
      colour = [lifted(colour[0], r), lifted(colour[1], g), lifted(colour[2], b)]
      early = 0
    }
  }
  return {
    colour: whole(colour),
    early,
    dusk: grey ? 0 : dusk,
    dawn: grey && !rain ? 0 : dawn,
    rain: rain && !low,
  }
}

/** Paints what has changed since the last beat: the sky, and the lamps in it. */
function relight(hour: Hour, vw: number, vh: number, cx: number, cy: number, k: number, q: number): void {
  const tick = Math.floor(G.world.time * 10)
  const maps = sides()
  if (held.waits) maps.reverse()
  held.waits = false
  const [seen, next] = maps as [Side, Side]
  const far = Math.abs(cx - MARGIN - seen.x) > MARGIN || Math.abs(cy - MARGIN - seen.y) > MARGIN
  if (!far && tick === held.tick) return
  // What was painted long ago must not be seen for even one frame.
  const fresh = tick >= held.tick && tick - held.tick < STALE
  held.tick = tick
  const w = Math.ceil((vw + 2 * MARGIN) / q) + 1
  const h = Math.ceil((vh + 2 * MARGIN) / q) + 1
  const { colour, early, dusk, dawn, rain } = hour
  const look = [
    w,
    h,
    colour,
    Math.round(50 * early),
    Math.round(50 * dusk),
    Math.round(50 * dawn),
    rain,
  ].join()
  if (look === held.sky && !far && k <= UNSEEN) return

  // In whole steps of its own pixels, so that they lie still on the world's.
  const at = (v: number): number => q * Math.round((v - MARGIN) / q)
  held.sky = look
  Object.assign(next, { x: at(cx), y: at(cy) })
  const { cv, ctx } = next
  if (cv.width !== w || cv.height !== h) Object.assign(cv, { width: w, height: h })
  paintSky(ctx, w, h, hour)
  if (k > UNSEEN) lamps(next, sourcesNow(), k, q)
  if (far || !fresh || seen.cv.width !== w || seen.cv.height !== h) maps.reverse()
  else held.waits = true
}

/** Multiplied alone, early and late hours would be dim and olive: a low sun opens them up and keeps their darks. */
function lowSun({ early, dusk, dawn, rain }: Hour, night: number): Rgb {
  const snow = 1 - 0.6 * snowDepth()
  const k = rain ? 0 : (1 - night) * snow
  const e = early * snow
  return whole([
    k * (38 * dawn + 42 * dusk) + 74 * e,
    k * (40 * dawn + 33 * dusk) + 58 * e,
    k * (60 * dawn + 34 * dusk) + 40 * e,
  ])
}

function light(ctx: Ctx, vw: number, vh: number, cx: number, cy: number): void {
  const outdoor = G.world.map!.outdoor
  const low = G.fx.level() === 'low'
  const night = G.time.nightness()
  const k = outdoor ? night : Math.max(0.35, night)
  const hour = hourNow(outdoor, low, k > UNSEEN, night)
  if (!hour) return G.world.edgeVignette(ctx, vw, vh)

  const q = low ? 3 : 2
  relight(hour, vw, vh, cx, cy, k, q)
  const { cv, x, y } = sides()[0]!
  ctx.globalCompositeOperation = 'multiply'
  ctx.drawImage(cv, x - cx, y - cy, cv.width * q, cv.height * q)
  if (outdoor && night > 0.05) {
    // What multiplying cannot do: the deepest shadows turn blue instead of black.
    ctx.globalCompositeOperation = 'lighter'
    ctx.fillStyle = `rgb(0,${Math.round(5 * night)},${Math.round(16 * night)})`
    ctx.fillRect(0, 0, vw, vh)
  }
  const glow = lowSun(hour, night)
  if (Math.max(...glow) > 0) {
    ctx.globalCompositeOperation = 'color-dodge'
    ctx.fillStyle = `rgb(${glow.join()})`
    ctx.fillRect(0, 0, vw, vh)
  }
  ctx.globalCompositeOperation = 'source-over'
  if (!outdoor) drawSunbeams(ctx, cx, cy)
  if (k > UNSEEN && !low) drawHalos(ctx, vw, vh, cx, cy, k, sourcesNow())
  if (outdoor) drawFireflies(ctx, vw, vh, cx, cy, night)
  else drawGarden(ctx, vw, vh, cx, cy)
}

export const installers = [
  installer('fx', () => {
    join('world', {
      drawLight: (ctx, vw, vh, cx, cy) => {
        drawFog(ctx, vw, vh, cx, cy)
        light(ctx, vw, vh, cx, cy)
        drawShafts(ctx, vw, vh, cx, cy)
      },
      edgeVignette,
    })
  }),
]
