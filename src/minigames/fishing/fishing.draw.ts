/*
 * Draws the fishing that G.fishing describes, without changing it. The picture comes in three
 * layers: the fish as a shadow among the standing things, rod, line and bobber through drawLine,
 * and the charge bar, bite mark and catch over the player. Line and fish both take their place
 * from floating(), so they sway together. The catch keeps its own clock in `held`, because fishing
 * has already ended when it is shown.
 */
import type { Ctx } from '../../core/core.types'
import { standing } from '../../core/declare'
import { installer } from '../../core/units'
import { FACING } from '../../cat/steps/walk'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import type { Standing } from '../../world/world.types'
import { DIP, SHADOW, bend, shadowLength } from './feel'

type At = readonly [x: number, y: number]
/**
 * Must equal the flight time in fishing.ts, which decides when the cast lands; otherwise the
 * bobber hangs at the end or jumps there.
 */
const FLIGHT = 0.5
const BOBBER = 'bobber'

/** A bow from one point to another, in whole pixels. */
function bow(ctx: Ctx, from: At, over: At, to: At, colour: string): void {
  // One and a half samples for each pixel of the straight distance, as the bow is longer than
  // that: 40 pixels give 60 steps.
  const n = Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1]) * 1.5)
  ctx.fillStyle = colour
  ctx.beginPath()
  // NaN equals nothing, so the first pixel is never skipped as a repeat.
  let [px, py] = [Number.NaN, Number.NaN]
  for (let k = 0; k <= n; k++) {
    const s = k / n
    // The weights add up to 1. Halfway they are 0.25, 0.5 and 0.25, so the bow goes only half of
    // the way towards `over` and doesn't touch it.
    const [a, b, c] = [(1 - s) ** 2, 2 * s * (1 - s), s * s]
    const x = Math.round(a * from[0] + b * over[0] + c * to[0])
    const y = Math.round(a * from[1] + b * over[1] + c * to[1])
    if (x === px && y === py) continue
    ctx.rect(x, y, 1, 1)
    px = x
    py = y
  }
  ctx.fill()
}

/** Where the hooked fish has towed the line, or the bobber floats. */
function floating(): At {
  // Callers must have checked that there is a bobber. In the fight the point sways up to 9 pixels
  // sideways and 4 up or down, but under ice it stays at the hole.
  const { bob, game, st } = G.fishing
  const { time, frozen } = G.world
  const { x, y } = bob!
  if (game) return frozen ? [x, y] : [x + 9 * Math.sin(1.7 * time), y + 4 * Math.sin(2.3 * time)]
  return [x, y + 0.8 * Math.sin(3 * time) + (st === 'bite' ? DIP + 1.5 * Math.sin(40 * time) : 0)]
}

/** Rod, line and bobber. */
export function drawLine(ctx: Ctx): void {
  const { st, t, bob, game, fish } = G.fishing
  if (!st) return
  const { x, y, dir } = G.player
  const [dx, dy] = FACING[dir]
  // past the cheek of a cat that is seen from the front or from behind
  const aside = -dy
  const hand: At = [Math.round(x + 15 * dx + 13 * aside), Math.round(y - 17)]
  // With a `diff` of 0.5 the tip bends by 9 pixels while the fish is inside the frame and by 14
  // outside.
  const pull = game && fish ? bend(fish.diff, game.inside) : st === 'bite' ? 3 : 0
  const tip: At = [
    Math.round(hand[0] + 14 * dx + 4 * aside + 0.5 * pull * dx),
    Math.round(hand[1] - 14 + 6 * dy + pull * (0.45 + 0.2 * dy)),
  ]
  const over: At = [hand[0] + 6 * dx + 2 * aside, hand[1] - 13 + 3 * dy - 0.5 * pull]
  // The dark bow lies one pixel lower and comes first, so that it shows as an edge under the green
  // one.
  bow(ctx, [hand[0], hand[1] + 1], [over[0], over[1] + 1], [tip[0], tip[1] + 1], '#28382f')
  bow(ctx, hand, over, tip, '#96b068')
  if (!bob) return

  // `t` starts again at 0 with each stage, so only the cast may use it here; later the bobber has
  // arrived.
  const flown = st === 'cast' ? Math.min(1, t / FLIGHT) : 1
  const end = floating()
  const fx = tip[0] + (end[0] - tip[0]) * flown
  // The sine lifts the flight by 30 pixels at the middle and by nothing at either end.
  const fy = tip[1] + (end[1] - tip[1]) * flown - 30 * Math.sin(flown * Math.PI)
  // In the fight the middle point lies on the straight line, which draws it taut; otherwise it
  // hangs 8 pixels below the lower end.
  const slack: At = [(tip[0] + fx) / 2, game ? (tip[1] + fy) / 2 : Math.max(tip[1], fy) + 8]
  bow(ctx, tip, slack, [fx, fy - 4], 'rgba(252,248,232,.85)')
  const float = MANIFEST.objects[BOBBER]!
  const picture = G.assets.img[float.body!]
  if (game || !picture) return
  // the water hides what lies under it
  const seen = st === 'cast' ? float.h : st === 'bite' ? 5 : 9
  ctx.drawImage(
    picture,
    0,
    0,
    float.w,
    seen,
    Math.round(fx - float.foot[0]),
    Math.round(fy - float.foot[1]),
    float.w,
    seen,
  )
}

function fishAt(ctx: Ctx, x: number, y: number, long: number, turn: number, alpha: number): void {
  ctx.save()
  ctx.translate(x, y)
  // The squeeze comes before the turn, so it acts on the turned shape: the fish lies flat on the
  // water whichever way it heads. At a turn of 0 the head points right.
  ctx.scale(1, 0.62)
  ctx.rotate(turn)
  ctx.fillStyle = `rgba(22,44,72,${alpha})`
  ctx.beginPath()
  ctx.ellipse(0, 0, long * 0.62, long * 0.2, 0, 0, 7)
  ctx.moveTo(-long * 0.5, 0)
  ctx.lineTo(-long * 0.95, -long * 0.24)
  ctx.lineTo(-long * 0.95, long * 0.24)
  ctx.fill()
  ctx.restore()
}
/** Before the bite it comes in a curve, grows slow and lies still; a fish that darts comes in a zigzag. */
function drawFish(ctx: Ctx): void {
  const { st, t, waitFor, fish, bob } = G.fishing
  if (!fish || !bob) return
  const { time } = G.world
  const long = shadowLength(fish.diff)
  if (st === 'wait') {
    // Falls to 0 a quarter of a second before the bite. With a wait of 3 seconds the fish appears
    // at 1.5 with k near 0.83, about 75 pixels out and very faint, and lies still from 2.75.
    const k = Math.max(0, (waitFor - t - 0.25) / SHADOW)
    // The arcsine of a sine is a wave of straight lines, hence the sharp turns. It is 0 at k = 0,
    // so the fish doesn't jump on arrival.
    const swerve = fish.move === 'dart' ? 0.5 * Math.asin(Math.sin(14 * k)) : 0
    const a = 0.6 + 1.6 * k + swerve
    const turn = a + Math.PI + k
    fishAt(ctx, bob.x + 90 * k * Math.cos(a), bob.y + 7 + 60 * k * Math.sin(a), long, turn, 0.5 * (1 - k))
  } else if (st === 'bite') fishAt(ctx, bob.x + 8, bob.y + 8, long, 3.7 + 0.1 * Math.sin(30 * time), 0.55)
  else if (st === 'game') {
    const [x, y] = floating()
    fishAt(ctx, x + 10, y + 8, long, 0.7 * Math.sin(5 * time), 0.55)
  }
}

const NONE: readonly Standing[] = []
/**
 * One object serves every frame: the installer moves it to the bobber, and only its shadow draws
 * anything.
 */
const under: Standing & { x: number } = { x: 0, y: 0, draw: () => {}, shadow: drawFish }
const shown = [under]

function drawCharge(ctx: Ctx, x: number, y: number, power: number): void {
  ctx.fillStyle = '#2a2028'
  ctx.fillRect(x - 12, y - 60, 24, 4)
  ctx.fillStyle = power > 0.8 ? '#f3ca4c' : '#86ab5d'
  ctx.fillRect(x - 11, y - 59, Math.round(22 * power), 2)
}
const MARK = [
  ['#4a2228', -6, -1, 11, 16],
  ['#fcf4de', -5, 0, 9, 14],
  ['#ce3028', -2, 2, 3, 7],
  ['#ce3028', -2, 10, 3, 2],
] as const
function drawMark(ctx: Ctx, x: number, y: number, t: number): void {
  // The mark hops by one pixel every eighth of a second.
  const top = y - 64 - (Math.floor(8 * t) & 1)
  for (const [colour, dx, dy, w, h] of MARK) {
    ctx.fillStyle = colour
    ctx.fillRect(x + dx, top + dy, w, h)
  }
}

const CATCH_SHOWS = 1.3
/** The catch is held up over the cat. */
const held = { id: '', t: CATCH_SHOWS }
export const showCatch = (id: string): void => void Object.assign(held, { id, t: 0 })
function drawCatch(ctx: Ctx, x: number, y: number): void {
  // Time passes only while this is drawn, and a frame time of 0 counts as 0.016, so the picture
  // can't stay for good.
  held.t += G.dtFrame || 0.016
  const cell = MANIFEST.items.index[held.id]
  const icons = G.assets.img[MANIFEST.items.sheet]
  if (held.t >= CATCH_SHOWS || !cell || !icons) return
  const top = y - 46 - 24 - Math.round(10 * Math.min(1, 4 * held.t))
  // Full strength until the last 0.3 seconds, then fading: half of it is left at 1.15.
  ctx.globalAlpha = Math.min(1, (CATCH_SHOWS - held.t) / 0.3)
  ctx.drawImage(icons, cell[0], cell[1], 24, 24, x - 12, top, 24, 24)
  // Without this, whatever is drawn next on the same context would fade too.
  ctx.globalAlpha = 1
}

export const installers = [
  installer('fishing', (u) => {
    standing(u, 'the fish under the bobber', () => {
      // The fish is chosen only 1.5 seconds before the bite, so until then there is nothing to
      // show.
      const bob = G.fishing.fish && G.fishing.bob
      if (!bob) return NONE
      under.x = bob.x
      under.y = bob.y
      return shown
    })
    // over the light of the hour: by night too, nothing is clearer than the bite
    u.extend('player', 'drawOverhead', (prev) => (ctx) => {
      prev(ctx)
      const { st, power, t } = G.fishing
      const [x, y] = [Math.round(G.player.x), Math.round(G.player.y)]
      if (st === 'charge') drawCharge(ctx, x, y, power)
      else if (st === 'bite') drawMark(ctx, x, y, t)
      if (held.t < CATCH_SHOWS) drawCatch(ctx, x, y)
    })
  }),
]
