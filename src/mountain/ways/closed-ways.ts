import { absDay } from '../../calendar/days'
import { rainedYesterday } from '../../calendar/risks/risk.state'
import { beforeLoad, loadStep } from '../../core/declare'
import { installer } from '../../core/units'
import type { Ctx } from '../../core/core.types'
import { LOG_BRIDGE } from '../../data/maps/houshan'
import { G } from '../../game'
import { latticeHash as hash, valueNoise } from '../../world/ground/noise'
import { free, fromPixels } from '../../world/ground/surfaces'
import type { World } from '../../world/world.types'
import { snowedUp, swap } from '../day'
import { eachStep, onMountain } from '../module'

/** The gap in the cliff at the head of the steps: closed from below, never for a cat that comes down. */
const GAP = { y: 37, x0: 38, x1: 41 }
const ABOVE = 38
const BELOW = 38.3

const SPATE = { x0: 54, y0: 38, x1: 73, y1: 59 }
const FLOODED = { x0: 55, x1: 71 }

/** Cells the spate covers, and their neighbours on the bank. */
interface Spate {
  /** Null without a page. */
  picture: HTMLCanvasElement | null
  /** By pixel: where the cat stops, without the raggedness of the edge. */
  deep: Uint8Array
  foam: readonly (readonly [tx: number, ty: number])[]
}
let spate: Spate | null = null
let shut = false
/** Days on which the cat thought about a closed way. */
const told = { snow: 0, flood: 0 }

/** Whether the spate covers a pixel of the map; undefined where it doesn't reach. */
export function inSpate(x: number, y: number): boolean | undefined {
  const [px, py] = [Math.floor(x) - 32 * SPATE.x0, Math.floor(y) - 32 * SPATE.y0]
  const w = 32 * (SPATE.x1 - SPATE.x0 + 1)
  if (!spate || px < 0 || px >= w || py < 0) return undefined
  return !!spate.deep[py * w + px]
}

const onBridge = (x: number, y: number): boolean => {
  const [x0, y0, x1, y1] = LOG_BRIDGE
  return x >= x0 && x <= x1 && y >= y0 && y <= y1
}

/** Muddy water in three tones, and the wet earth along its edge. */
const MUD = [
  [97, 112, 102, 209],
  [111, 127, 114, 209],
  [129, 143, 124, 209],
] as const
const LAP = [158, 168, 146, 224] as const
const WET_EARTH = [111, 90, 65, 120] as const

function paintSpate({ water }: World): Spate {
  const wet = (x: number, y: number): boolean => !!water[y]?.[x] || onBridge(x, y)
  const cells: [x: number, y: number][] = []
  const covered = new Set<number>()
  for (let y = SPATE.y0; y <= SPATE.y1; y++)
    for (let x = SPATE.x0; x <= SPATE.x1; x++) {
      if (![-1, 0, 1].some((dy) => [-1, 0, 1].some((dx) => wet(x + dx, y + dy)))) continue
      cells.push([x, y])
      covered.add(100 * y + x)
    }
  const [w, h] = [(SPATE.x1 - SPATE.x0 + 1) * 32, (SPATE.y1 - SPATE.y0 + 1) * 32]
  const data = new Uint8ClampedArray(4 * w * h)
  const deep = new Uint8Array(w * h)
  // the stream runs on out of the map
  const share = (x: number, y: number): number => (covered.has(100 * Math.min(SPATE.y1, y) + x) ? 1 : 0)
  // soft from cell to cell: tiles are square, a flood is not
  const soft = (a: number, b: number, c: number, at: number): number =>
    0.5 * (1 - at) ** 2 * a + (0.75 - (at - 0.5) ** 2) * b + 0.5 * at ** 2 * c
  // only near the edge does it matter how ragged that is
  const ragged = (px: number, py: number, level: number): number =>
    level < 0.2 || level > 0.64
      ? level
      : level + 0.22 * valueNoise(px, 1.4 * py, 19, 41) + 0.1 * valueNoise(px, py, 5, 42) - 0.16
  for (let ty = SPATE.y0; ty <= SPATE.y1; ty++)
    for (let tx = SPATE.x0; tx <= SPATE.x1; tx++) {
      const around = Array.from({ length: 9 }, (_, i) => share(tx - 1 + (i % 3), ty - 1 + Math.floor(i / 3)))
      if (!around.some(Boolean)) continue
      for (let x = 0; x < 32; x++) {
        const [above, here, below] = [0, 3, 6].map((i) =>
          soft(around[i]!, around[i + 1]!, around[i + 2]!, (x + 0.5) / 32),
        ) as [number, number, number]
        const px = 32 * tx + x
        let tone = 0
        for (let y = 0; y < 32; y++) {
          const py = 32 * ty + y
          const i = (py - 32 * SPATE.y0) * w + px - 32 * SPATE.x0
          const even = soft(above, here, below, (y + 0.5) / 32)
          if (even > 0.5) deep[i] = 1
          const level = ragged(px, py, even)
          if (level < 0.36) continue
          if (y % 2 === 0 || !tone)
            tone = 0.7 * valueNoise(px, 0.5 * py, 24, 43) + 0.3 * valueNoise(px, 2 * py, 9, 44)
          const ink =
            level < 0.45 ? WET_EARTH : level < 0.48 ? LAP : MUD[tone < 0.4 ? 0 : tone < 0.62 ? 1 : 2]
          data.set(ink, 4 * i)
        }
      }
    }
  const picture = typeof document === 'undefined' ? null : fromPixels(data, w, h)
  return { picture, deep, foam: cells.filter((_, i) => i % 2 === 0) }
}

function flood(world: World): void {
  spate = paintSpate(world)
  for (let y = SPATE.y0; y <= SPATE.y1; y++)
    for (let x = FLOODED.x0; x <= FLOODED.x1; x++)
      if (world.water[y]![x] || onBridge(x, y)) world.solid[y]![x] = true
  world.ents = world.ents.filter((e) => e.t !== 'set_log_bridge_h')
}

function closeWays(world: World): void {
  const M = G.mountain
  shut = false
  M.flood = G.S.weather === 'rain' && rainedYesterday()
  M.snow = snowedUp(absDay())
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
  if (!spate?.picture || tx1 < SPATE.x0 || tx0 > SPATE.x1 || ty1 < SPATE.y0) return
  ctx.drawImage(spate.picture, SPATE.x0 * 32, SPATE.y0 * 32)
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
      // before goods that lie in the water are looked for
      beforeLoad(u, 'houshan', 'closed ways', () => {
        if (spate?.picture) free(spate.picture)
        spate = null
      })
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
