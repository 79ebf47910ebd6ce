import { rainedYesterday } from '../../calendar/risks/risk.state'
import { loadStep } from '../../core/declare'
import { installer } from '../../core/units'
import type { Ctx } from '../../core/core.types'
import { LOG_BRIDGE } from '../../data/maps/houshan'
import { WINTER } from '../../data/seasons'
import { G } from '../../game'
import { latticeHash as hash } from '../../world/ground/noise'
import { free, surface } from '../../world/ground/surfaces'
import type { World } from '../../world/world.types'
import { swap } from '../day'
import { eachStep, onMountain } from '../module'

/** From the term of the heavy snow to the end of winter. */
const DEEP_SNOW = 20
/** The gap in the cliff at the head of the steps: closed from below, never for a cat that comes down. */
const GAP = { y: 37, x0: 38, x1: 41 }
const ABOVE = 38
const BELOW = 38.3

const SPATE = { x0: 54, y0: 38, x1: 73, y1: 59 }
const FLOODED = { x0: 55, x1: 71 }

/** Cells the spate covers, and their neighbours on the bank. */
interface Spate {
  water: HTMLCanvasElement
  foam: readonly (readonly [tx: number, ty: number])[]
}
let spate: Spate | null = null
let shut = false
/** Days on which the cat thought about a closed way. */
const told = { snow: 0, flood: 0 }

const onBridge = (x: number, y: number): boolean => {
  const [x0, y0, x1, y1] = LOG_BRIDGE
  return x >= x0 && x <= x1 && y >= y0 && y <= y1
}

function paintSpate({ water }: World): Spate {
  const wet = (x: number, y: number): boolean => !!water[y]?.[x] || onBridge(x, y)
  const cells: { x: number; y: number; wet: boolean }[] = []
  for (let y = SPATE.y0; y <= SPATE.y1; y++)
    for (let x = SPATE.x0; x <= SPATE.x1; x++) {
      const near = [-1, 0, 1].some((dy) => [-1, 0, 1].some((dx) => wet(x + dx, y + dy)))
      if (near) cells.push({ x, y, wet: wet(x, y) })
    }
  const [w, h] = [(SPATE.x1 - SPATE.x0 + 1) * 32, (SPATE.y1 - SPATE.y0 + 1) * 32]
  const [picture, ctx] = surface(w, h)
  // each as one mass: overlapping discs would show their rims
  const lay = (colour: string, alpha: number, radius: (wet: boolean) => number): void => {
    const [mass, m] = surface(w, h)
    m.fillStyle = colour
    for (const cell of cells) {
      m.beginPath()
      const [cx, cy] = [(cell.x - SPATE.x0 + 0.5) * 32, (cell.y - SPATE.y0 + 0.5) * 32]
      m.arc(cx, cy, radius(cell.wet) * 32, 0, 2 * Math.PI)
      m.fill()
    }
    ctx.globalAlpha = alpha
    ctx.drawImage(mass, 0, 0)
    free(mass)
  }
  lay('#6f5a41', 0.35, (wet) => (wet ? 0 : 0.78))
  lay('#6f7f72', 0.82, (wet) => (wet ? 0.85 : 0.6))
  return { water: picture, foam: cells.filter((_, i) => i % 2 === 0).map(({ x, y }) => [x, y] as const) }
}

function flood(world: World): void {
  if (typeof document !== 'undefined') spate = paintSpate(world)
  for (let y = SPATE.y0; y <= SPATE.y1; y++)
    for (let x = FLOODED.x0; x <= FLOODED.x1; x++)
      if (world.water[y]![x] || onBridge(x, y)) world.solid[y]![x] = true
  world.ents = world.ents.filter((e) => e.t !== 'set_log_bridge_h')
}

function closeWays(world: World): void {
  const M = G.mountain
  if (spate) free(spate.water)
  spate = null
  shut = false
  M.flood = G.S.weather === 'rain' && rainedYesterday()
  M.snow = G.S.season === WINTER && G.time.solarTerm().idx >= DEEP_SNOW
  if (M.flood) flood(world)
  if (M.snow) for (const e of world.ents) if (e.t.startsWith('set_steps')) swap(e, `${e.t}_drift`)
  world.rebuild()
}

function snowGate(): void {
  if (!G.mountain.snow) return
  const row = G.player.y / 32
  if (row < ABOVE) shut = false
  else if (row >= BELOW) shut = true
  for (let x = GAP.x0; x <= GAP.x1; x++) G.world.solid[GAP.y]![x] = shut
}

/** Says why there is no way, once a day. */
function explain(): void {
  const { hooks, mountain, player, ui } = G
  if (!(mountain.snow || mountain.flood) || ui.blocking()) return
  const [x, y] = [player.x / 32, player.y / 32]
  const today = hooks.dayKey()
  if (
    mountain.snow &&
    told.snow !== today &&
    player.dir === 'up' &&
    Math.abs(x - 39.5) < 3 &&
    y > 38 &&
    y < 41.5
  ) {
    told.snow = today
    ui.say('cat', '喵……', '【石阶上的雪积得齐腰深，上不去了。等开春雪化吧。】')
  }
  if (mountain.flood && told.flood !== today && x > 56 && x < 60 && Math.abs(y - 50.5) < 1.5) {
    told.flood = today
    ui.say('cat', '喵……', '【连下了两天雨，溪水涨上来漫过了独木桥。今天过不去。】')
  }
}

function drawSpate(ctx: Ctx, tx0: number, ty0: number, tx1: number, ty1: number): void {
  if (!spate || tx1 < SPATE.x0 || tx0 > SPATE.x1 || ty1 < SPATE.y0) return
  ctx.drawImage(spate.water, SPATE.x0 * 32, SPATE.y0 * 32)
  ctx.fillStyle = 'rgba(240,246,244,.6)'
  for (const [x, y] of spate.foam) {
    if (x < tx0 || x > tx1 || y < ty0 || y > ty1) continue
    const along = (G.world.time * 26 + 32 * hash(x, y, 5)) % 32
    ctx.fillRect(Math.round(32 * x + 0.8 * along), Math.round(32 * y + 25.6 * hash(x, y, 6)) + 4, 6, 1)
  }
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      loadStep(u, 'houshan', 'closed ways', closeWays)
      eachStep(u, 'closed ways', () => {
        snowGate()
        explain()
      })
      u.extend('hooks', 'drawGround', (prev) => (ctx, world, ...tiles) => {
        prev(ctx, world, ...tiles)
        if (onMountain()) drawSpate(ctx, ...tiles)
      })
    },
    1,
  ),
]
