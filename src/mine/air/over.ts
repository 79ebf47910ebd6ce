/*
 * Ages, moves and draws the short-lived things of a mine floor: flying bits, brief effects,
 * falling rocks, glints and steam. The state sits in arrays on `G.mine`, which the installer
 * creates. A world update moves the bits and drops what has outlived its `life`, then runs `tick`;
 * the drawing of the air reads the same arrays. Effects are only aged here, and rocks only drawn.
 */
import type { Ctx } from '../../core/core.types'
import { guard } from '../../core/guard'
import { join } from '../../core/join'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { G } from '../../game'
import { thingsWhere } from '../../world/things'
import type { Particle } from '../../world/world.types'
import { inMine } from '../life/floor-now'
import { drawSteam } from './steam'

interface Bit extends Particle {
  /** A splinter's picture instead of a square. */
  spr?: string
}
/** Something short that shows on a floor: a picture, a puff of dust, or only its glow. */
interface Effect {
  x: number
  y: number
  t: number
  life: number
  spr?: string
  kind?: string
  glow?: number
}
interface FallingRock {
  x: number
  y: number
  st: 'warn' | 'drop' | 'done'
  /**
   * Time within the present phase, measured against `warn` or `drop`; it has to start from 0 again
   * when the fall begins.
   */
  t: number
  warn: number
  drop: number
  v?: number
}
/** Of `mine`: what flies and falls. */
export interface MineAir {
  /**
   * This array and `fx` are replaced when something expires, so read them from `G.mine` afresh
   * instead of keeping a reference.
   */
  parts: Bit[]
  fx: Effect[]
  fall: FallingRock[]
  burst: (x: number, y: number, colour: string, count?: number, chips?: boolean) => void
  floatTxt: (x: number, y: number, text: string) => void
  /** One step of play below: what burns, lives and threatens. */
  tick: (dt: number) => void
}

const relics = thingsWhere((e) => e.act === 'm7_relic')
/** Half-buried things catch the light. */
function glints(ctx: Ctx): void {
  const { player: P, world } = G
  const t = world.time
  ctx.fillStyle = '#fff6d0'
  for (const { x, y } of relics()) {
    if (Math.abs(x - P.x) > 300 || Math.abs(y - P.y) > 260) continue
    // Swings between 0.35 and 1; x shifts the phase, so neighbours don't blink together.
    ctx.globalAlpha = 0.35 + 0.65 * Math.abs(Math.sin(2.4 * t + 0.1 * x))
    const px = Math.round(x + 3 * Math.sin(1.3 * t + y))
    // Climbs from 8 to 13 pixels above the thing within a second, then starts over.
    const py = Math.round(y - 8 - ((6 * t) % 6))
    ctx.fillRect(px, py - 2, 1, 5)
    ctx.fillRect(px - 2, py, 5, 1)
  }
  ctx.globalAlpha = 1
}
function rocks(ctx: Ctx): void {
  for (const { x, y, st, t, warn, drop, v = 0 } of G.mine.fall) {
    if (st === 'warn') {
      // The shadow grows as a warning: halfway through it measures 14 by 6.5 and its opacity is
      // 0.325.
      const k = Math.min(1, t / warn)
      ctx.fillStyle = `rgba(20,10,20,${0.15 + 0.35 * k})`
      ctx.beginPath()
      ctx.ellipse(x, y + 2, 10 + 8 * k, 5 + 3 * k, 0, 0, 2 * Math.PI)
      ctx.fill()
    }
    // The picture starts 120 pixels up and lands when `t` reaches `drop`; halfway it hangs at 60.
    const pic = st === 'drop' && G.mine.spr(`fallrock_${v}`)
    if (pic)
      ctx.drawImage(pic, Math.round(x - pic.width / 2), Math.round(y - pic.height - (1 - t / drop) * 120))
  }
}
function bits(ctx: Ctx): void {
  for (const { x, y, t, life, c, s, spr } of G.mine.parts) {
    // A canvas ignores a negative alpha and would keep the previous one, so an overdue bit is held
    // at 0.
    ctx.globalAlpha = Math.max(0, 1 - t / life)
    const pic = spr && G.mine.spr(spr)
    if (pic) ctx.drawImage(pic, Math.round(x - pic.width / 2), Math.round(y - pic.height / 2))
    else {
      ctx.fillStyle = c
      ctx.fillRect(Math.round(x), Math.round(y), s, s)
    }
  }
  ctx.globalAlpha = 1
}
function over(ctx: Ctx): void {
  const { gen, drawDust } = G.mine
  glints(ctx)
  rocks(ctx)
  bits(ctx)
  drawDust(ctx)
  // Tile numbers become the pixel centre: `cx` 3 gives 112.
  const spring = gen?.special?.kind === 'spring' && gen.special
  if (spring) drawSteam(ctx, (spring.cx + 0.5) * 32, (spring.cy + 0.5) * 32, G.world.time)
}

function move(dt: number): void {
  const { mine } = G
  for (const p of mine.parts) {
    p.t += dt
    p.vy += p.g * dt
    p.x += p.vx * dt
    p.y += p.vy * dt
    p.vx *= 0.985
  }
  // Looking first spares a new array on steps where nothing expires.
  if (mine.parts.some((p) => p.t >= p.life)) mine.parts = mine.parts.filter((p) => p.t < p.life)
  for (const one of mine.fx) one.t += dt
  if (mine.fx.some((one) => one.t >= one.life)) mine.fx = mine.fx.filter((one) => one.t < one.life)
}

export const installers = [
  installer(
    'v117_mine',
    (u) => {
      join('mine', {
        parts: [],
        fx: [],
        fall: [],
        floatTxt: (x, y, text) => G.ui.floatText(x, y, text),
        burst: (x, y, colour, count = 8, chips = false) => {
          for (let i = 0; i < count; i++) {
            // Any direction at 30 to 90 pixels a second, with 40 taken off `vy` as a lift before
            // gravity pulls the bit down.
            const angle = 2 * Math.PI * random()
            const speed = 30 + 60 * random()
            G.mine.parts.push({
              ...{ x, y, vx: Math.cos(angle) * speed, vy: Math.sin(angle) * speed - 40, g: 260 },
              ...{ t: 0, life: 0.5 + 0.3 * random(), c: colour, s: random() < 0.4 ? 2 : 1 },
              ...(chips && random() < 0.35 && { spr: `chip_${Math.floor(8 * random())}` }),
            })
          }
        },
        // An empty base for other units to extend.
        tick: () => {},
      })
      u.extend('world', 'update', (prev) => (dt) => {
        prev(dt)
        // Outside the mine or out of play the bits stand still and don't age.
        if (!inMine() || !G.run.playing) return
        move(dt)
        guard('mine', () => G.mine.tick(dt))
      })
      u.extend('fx', 'drawAir', (prev) => (ctx, world, cx, cy, vw, vh) => {
        // The mine's air takes the place of the usual one instead of being added to it.
        if (world.id === 'mine') over(ctx)
        else prev(ctx, world, cx, cy, vw, vh)
      })
    },
    6,
  ),
]
