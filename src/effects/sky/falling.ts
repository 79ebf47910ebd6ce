import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { stream } from '../../core/random'
import { installer } from '../../core/units'
import { G } from '../../game'
import { wrap } from './noise'

interface Drop {
  x: number
  y: number
  /** Pixels a second. */
  v: number
}
interface Flake extends Drop {
  size: number
  phase: number
}
/** Snow is one stretch of air, laid side by side over the whole map. */
const AIR_W = 512
const AIR_H = 384
const FLAKES = Math.floor((AIR_W * AIR_H) / 2400)
const RAIN = 1400

// Its own chance: how much is drawn must never change how the game goes on.
const chance = stream(7)
const rnd = (a: number, b: number): number => a + (b - a) * chance()

const drops: Drop[] = []
let flakes: Flake[] = []

function fallRain(ctx: Ctx, vw: number, vh: number, dt: number): void {
  const wanted = Math.floor((vw * vh) / RAIN)
  while (drops.length < wanted) drops.push({ x: rnd(0, vw), y: rnd(0, vh), v: rnd(260, 360) })
  drops.length = wanted
  // Two upright strokes a drop: one slanting line would have soft edges.
  ctx.fillStyle = 'rgba(214,224,232,.45)'
  ctx.beginPath()
  for (const drop of drops) {
    drop.y += drop.v * dt
    drop.x -= 0.18 * drop.v * dt
    if (drop.y > vh || drop.x < 0) {
      drop.x = rnd(0, vw + 40)
      drop.y = -8
    }
    const x = Math.round(drop.x)
    const y = Math.round(drop.y)
    ctx.rect(x, y - 3, 1, 4)
    ctx.rect(x + 1, y - 7, 1, 4)
  }
  ctx.fill()
  ctx.fillStyle = 'rgba(220,230,236,.5)'
  for (let i = 0; i < 6; i++) ctx.fillRect(Math.floor(rnd(0, vw)), Math.floor(rnd(0, vh)), 2, 1)
}

function fallSnow(ctx: Ctx, vw: number, vh: number, cx: number, cy: number, dt: number): void {
  while (flakes.length < FLAKES)
    flakes.push({
      x: rnd(0, AIR_W),
      y: rnd(0, AIR_H),
      v: rnd(18, 42),
      size: chance() < 0.35 ? 3 : 2,
      phase: rnd(0, 6),
    })
  const { time } = G.world
  for (const flake of flakes) {
    flake.y = wrap(flake.y + flake.v * dt, AIR_H)
    flake.x = wrap(flake.x + (10 * Math.sin(1.3 * time + flake.phase) - 6) * dt, AIR_W)
  }
  const paint = (shadow: 0 | 1): void => {
    ctx.beginPath()
    for (const { x, y, size } of flakes) {
      for (let px = wrap(Math.floor(x) - cx + 4, AIR_W) - 4; px < vw + 4; px += AIR_W)
        for (let py = wrap(Math.floor(y) - cy + 4, AIR_H) - 4; py < vh + 4; py += AIR_H)
          ctx.rect(px, py + shadow, size, shadow || size - 1)
      // The same air seen from behind, a little smaller: twice the snow.
      for (let px = wrap(-Math.floor(x) - cx + 4, AIR_W) - 4; px < vw + 4; px += AIR_W)
        for (let py = wrap(Math.floor(y) + AIR_H / 2 - cy + 4, AIR_H) - 4; py < vh + 4; py += AIR_H)
          ctx.rect(px, py + shadow, size - 1, 1)
    }
    ctx.fill()
  }
  // Without it, white flakes would be lost on white ground.
  ctx.fillStyle = 'rgba(122,152,212,.5)'
  paint(1)
  ctx.fillStyle = 'rgb(255,255,255)'
  paint(0)
}

export const installers = [
  installer('fx', () => {
    join('world', {
      // Rain falls over the screen, snow hangs in the world.
      drawWeather: (ctx, vw, vh, cx, cy) => {
        const weather = G.world.map!.outdoor ? G.S.weather : 'sun'
        const dt = G.dtFrame || 0.016
        if (weather === 'rain') fallRain(ctx, vw, vh, dt)
        if (weather === 'snow') fallSnow(ctx, vw, vh, cx, cy, dt)
        else if (flakes.length) flakes = []
      },
    })
  }),
]
