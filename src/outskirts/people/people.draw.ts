import type { Ctx } from '../../core/core.types'
import { standing } from '../../core/declare'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { sheetOf } from '../../data/outskirts/people/pictures'
import { stalls } from '../../data/outskirts/town/streets'
import { G } from '../../game'
import { drawPersonShadow } from '../../village/people/people.draw'
import type { Standing } from '../../world/world.types'
import { hourNow } from '../outskirts'
import { isTownsman, type Townsman } from './people'

const STANDS = { w: 40, h: 56, x: 20, y: 54 }
const WORKS = { w: 96, h: 72, x: 48, y: 69 }
/** Mostly still, with a breath and a blink now and then. */
const IDLE = [0, 0, 1, 0, 0, 2, 0, 3]
const idleFrame = (t: number): number => IDLE[Math.floor(t * 1.2) % IDLE.length]!
/** Seconds of a turn: one stands, the next one works but for its end. */
const TURN = 7
const BREAK = 1
/** The first minutes after opening belong to the broom and the shutters. */
const BEGINS = 0.3
const POLING = 2.4

interface Look {
  kind: 'idle' | 'walk' | 'act'
  row: number
  frame: number
  /** Drawn from the other side when looking left. */
  turns: boolean
  up?: number
}
function lookOf(p: Townsman): Look {
  const { t, pace, hours, works, boat } = p
  if (boat) {
    const time = G.world.time * POLING
    return {
      kind: 'walk',
      row: 0,
      frame: Math.floor(time) % 4,
      turns: false,
      up: -Math.round(Math.sin(time)),
    }
  }
  if (pace?.moving)
    return { kind: 'walk', row: pace.row, frame: Math.floor(t * 6.5) % 4, turns: pace.row === 1 }
  const turn = Math.floor(t / TURN)
  const since = t % TURN
  if (works && turn % 2 && since < TURN - BREAK && hourNow() >= hours[0] + BEGINS && !G.village.talking(p))
    return { kind: 'act', row: Math.floor(turn / 2) % 3, frame: Math.floor(since * 5) % 6, turns: true }
  return { kind: 'idle', row: 0, frame: idleFrame(t), turns: true }
}

/** Of an hour: so long people take to come and go, or they would blink into the street. */
const FADE = 0.05
function presence(from: number, to: number): number {
  const hour = hourNow() % 24
  return to - from < 24 ? G.util.clamp(Math.min(hour - from, to - hour) / FADE, 0, 1) : 1
}

const lift = ({ x, y }: Townsman): number => Math.round(G.outskirts.liftPx(x, y))

function drawOne(ctx: Ctx, p: Townsman): void {
  const { kind, row, frame, turns, up = 0 } = lookOf(p)
  const picture = G.assets.img[sheetOf(p.chr, kind)]
  if (!picture) return
  const { w, h, x, y } = kind === 'act' ? WORKS : STANDS
  const [px, py] = [Math.round(p.x * 32), Math.round(p.y * 32) - lift(p) - up]
  const before = ctx.globalAlpha
  ctx.globalAlpha = before * presence(...p.hours)
  if (turns && p.dirX < 0) {
    ctx.save()
    ctx.translate(px, py)
    ctx.scale(-1, 1)
    ctx.drawImage(picture, frame * w, row * h, w, h, -x, -y, w, h)
    ctx.restore()
  } else ctx.drawImage(picture, frame * w, row * h, w, h, px - x, py - y, w, h)
  ctx.globalAlpha = before
}

/** The canopy leaves room for so much of a head. */
const BEHIND = 19
/** Whoever keeps a stall stands behind its counter; one trades at the stall itself. */
const keepers: readonly Standing[] = stalls.map(({ t, x, y }, i) => ({
  ...{ x, y: y - 1 },
  draw: (ctx) => {
    const { w, h } = STANDS
    const picture = G.assets.img[sheetOf(t, 'idle')]
    const frame = idleFrame(G.world.time + 2.3 * i)
    if (!picture) return
    const { from, to } = DATA.v190.fair
    ctx.globalAlpha = presence(from, to)
    ctx.drawImage(picture, frame * w, 0, w, h, x - STANDS.x, y - BEHIND - STANDS.y, w, h)
    ctx.globalAlpha = 1
  },
}))

export const installers = [
  // before the village writes names over its people
  installer(
    'v180_people',
    (u) => {
      standing(u, 'stall keepers', () => (G.world.id === 'jiaowai' && G.outskirts.isFair() ? keepers : []))
      u.extend('village', 'draw', (prev) => (ctx, p) => {
        if (isTownsman(p)) drawOne(ctx, p)
        else prev(ctx, p)
      })
      u.extend('village', 'drawShadow', (prev) => (ctx, p) => {
        if (!isTownsman(p)) return prev(ctx, p)
        if (p.boat) return
        const up = lift(p) / 32
        ctx.globalAlpha = presence(...p.hours)
        drawPersonShadow(ctx, up ? { ...p, y: p.y - up } : p)
        ctx.globalAlpha = 1
      })
    },
    1,
  ),
]
