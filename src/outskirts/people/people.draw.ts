import type { Ctx } from '../../core/core.types'
import { installer } from '../../core/units'
import { sheetOf } from '../../data/outskirts/people/pictures'
import { G } from '../../game'
import { drawPersonShadow } from '../../village/people/people.draw'
import { hourNow } from '../outskirts'
import { isTownsman, type Townsman } from './people'

const STANDS = { w: 40, h: 56, x: 20, y: 54 }
const WORKS = { w: 96, h: 72, x: 48, y: 69 }
/** Mostly still, with a breath and a blink now and then. */
const IDLE = [0, 0, 1, 0, 0, 2, 0, 3]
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
  if (works && turn % 2 && since < TURN - BREAK && hourNow() >= hours[0] + BEGINS && !G.village!.talking(p))
    return { kind: 'act', row: Math.floor(turn / 2) % 3, frame: Math.floor(since * 5) % 6, turns: true }
  return { kind: 'idle', row: 0, frame: IDLE[Math.floor(t * 1.2) % IDLE.length]!, turns: true }
}

const lift = ({ x, y }: Townsman): number => Math.round(G.outskirts!.liftPx(x, y))

function drawOne(ctx: Ctx, p: Townsman): void {
  const { kind, row, frame, turns, up = 0 } = lookOf(p)
  const picture = G.assets.img[sheetOf(p.chr, kind)]
  if (!picture) return
  const { w, h, x, y } = kind === 'act' ? WORKS : STANDS
  ctx.save()
  ctx.translate(Math.round(p.x * 32), Math.round(p.y * 32) - lift(p) - up)
  if (turns && p.dirX < 0) ctx.scale(-1, 1)
  ctx.drawImage(picture, frame * w, row * h, w, h, -x, -y, w, h)
  ctx.restore()
}

export const installers = [
  // before the village writes names over its people
  installer(
    'v180_people',
    (u) => {
      u.extend('village', 'draw', (prev) => (ctx, p) => {
        if (isTownsman(p)) drawOne(ctx, p)
        else prev(ctx, p)
      })
      u.extend('village', 'drawShadow', (prev) => (ctx, p) => {
        if (!isTownsman(p)) return prev(ctx, p)
        if (p.boat) return
        const up = lift(p) / 32
        drawPersonShadow(ctx, up ? { ...p, y: p.y - up } : p)
      })
    },
    1,
  ),
]
