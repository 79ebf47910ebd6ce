import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import { thingsWhere } from '../../world/things'
import { Miasma } from '../air/miasma'
import { drawMotes } from '../air/motes'
import type { Floor } from '../floor/floor.types'
import { inMine } from '../life/floor-now'
import { bloom, type Lamp, MineLight, type Spark } from './light'
import { Memory } from './memory'

type Burning = 'lamp' | 'torch' | 'striker' | 'none'
/** Of `mine`: what shines on a floor. */
export interface MineDark {
  hasLamp: () => boolean
  /** The pine torch is the item in hand. */
  holdingTorch: () => boolean
  /** What lights the cat, and how far. */
  lightNow: () => { kind: Burning; r: number }
  lightSources: () => readonly Lamp[]
  /** The tiles that the cat has seen since it came. */
  seen: () => Uint8Array
  /** How thick the bad air round the cat is, 0 to 1. */
  miasmaK: number
}

/** Flames by the thing that bears them: how high above its foot, and how far they shine. */
const FLAMES: Record<string, readonly [up: number, r: number]> = {
  'm7_@torch': [20, DATA.v117.light.wallTorch],
  m7_torchw: [20, DATA.v117.light.wallTorch],
  m7_oillamp: [8, 120],
  m7_lantern: [12, 100],
  m7_x_lamppost: [36, 100],
}
/** The lantern of a post hangs beside it. */
const HANGS = 6
const burning = thingsWhere((e) => Object.hasOwn(FLAMES, e.t))
const precious = thingsWhere((e) => /^m7_(crystal_|ore_(crystal|silver|gold|jade)_)/.test(e.t))

function sources(level: Floor): Lamp[] {
  const lamps: Lamp[] = burning().map(({ t, x, y }) => {
    const [up, r] = FLAMES[t]!
    return { x: t === 'm7_x_lamppost' ? x + HANGS : x, y: y - up, r, kind: 'fire' }
  })
  const { special, spawn, floor } = level
  if (special?.kind === 'spring')
    lamps.push({ x: (special.cx + 0.5) * 32, y: (special.cy + 0.5) * 32, r: 110, kind: 'spring' })
  if (special?.kind === 'shed')
    lamps.push({ x: (special.cx + 0.5) * 32, y: (special.y0 + 5) * 32, r: 80, kind: 'fire' })
  if (floor <= 2)
    lamps.push({ x: (spawn.x + 0.5) * 32, y: (spawn.y + 2) * 32, r: 122 - 38 * floor, kind: 'day' })
  return lamps
}

/** Seen so often, in milliseconds; and how far from the cat lamps show what they light. */
const LOOK = 110
interface Dark {
  of: Floor
  things: readonly unknown[]
  light: MineLight
  flames: readonly Lamp[]
  looked: number
  miasma?: Miasma
}
let dark: Dark | null = null

function now(): Dark {
  const { gen, segIdx, T } = G.mine
  const things = burning()
  const q = G.fx.level() === 'low' ? 3 : 2
  if (dark?.of !== gen) {
    const lamps = sources(gen!)
    const light = new MineLight(T, new Memory(segIdx(), gen!.miasma), lamps, q)
    dark = { of: gen!, things, light, flames: lamps.filter((l) => l.kind === 'fire'), looked: -LOOK }
  } else if (dark.things !== things) {
    dark.light.relamp(sources(gen))
    dark.flames = dark.light.lamps.filter((l) => l.kind === 'fire')
    dark.things = things
  }
  if (dark.light.q !== q) dark.light = new MineLight(T, dark.light.memory, dark.light.lamps, q)
  return dark
}

/** So far a cat makes out rock and way without any light. */
const EYES = 124

function look(d: Dark): void {
  const tick = clock.tick()
  if (tick - d.looked < LOOK) return
  d.looked = tick
  const { memory, lamps } = d.light
  const { x, y } = G.player
  memory.reveal(x, y - 12, Math.max(EYES, 0.92 * G.mine.lightNow().r))
  for (const lamp of lamps)
    if (Math.abs(lamp.x - x) < 420 && Math.abs(lamp.y - y) < 320) memory.reveal(lamp.x, lamp.y, 0.8 * lamp.r)
}

/** Ore that glints where the light just reaches it, and sparks of what happens. */
function sparks(): Spark[] {
  const { x, y } = G.player
  const list: Spark[] = []
  for (const e of precious())
    if (Math.abs(e.x - x) < 220 && Math.abs(e.y - y) < 170)
      list.push({ x: e.x, y: e.y - 8, r: 26, kind: 'day', alpha: 0.35 })
  for (const { x, y, glow, t, life } of G.mine.fx)
    if (glow) list.push({ x, y, r: Math.max(2, glow * (1 - t / life)), kind: 'fire', alpha: 0.7 })
  return list
}

function miasma(d: Dark): Miasma | undefined {
  const pic = G.assets.img[MANIFEST.v117.miasma.src]
  if (!d.of.miasma || !pic || d.miasma) return d.miasma
  const half = (from: number) => {
    const [cv, ctx] = surface(256, 256)
    ctx.drawImage(pic, -from, 0)
    return cv
  }
  return (d.miasma = new Miasma(d.of.miasma, [half(0), half(256)]))
}

/** The flame in the cat's paw or on its hip. */
function ownFlame(kind: Burning): Lamp[] {
  const { player: P } = G
  if (P.state === 'action' || (kind !== 'torch' && kind !== 'lamp')) return []
  const side = P.dir === 'left' ? -1 : 1
  const [out, up] = kind === 'torch' ? [17, 25] : [11, 18]
  return [{ x: P.x + side * out, y: P.y - up, r: 0, kind: 'fire' }]
}

function draw(ctx: Ctx, vw: number, vh: number, cx: number, cy: number): void {
  if (!G.mine.gen) return
  const { player: P, world } = G
  const { time } = world
  const d = now()
  look(d)
  const low = G.fx.level() === 'low'
  // also on slow devices: it is what the cat must keep out of
  miasma(d)?.draw(ctx, vw, vh, cx, cy, time)
  const { kind, r } = G.mine.lightNow()
  const own = { x: P.x, y: P.y - 22, r }
  d.light.draw(ctx, vw, vh, cx, cy, time, own, sparks(), G.mine.miasmaK)
  if (!low) {
    bloom(ctx, d.flames, cx, cy, vw, vh)
    bloom(ctx, ownFlame(kind), cx, cy, vw, vh)
    if (r > DATA.v117.light.striker) drawMotes(ctx, own.x, own.y, r, cx, cy, time)
  }
  if (kind !== 'none') world.edgeVignette(ctx, vw, vh)
}

export const installers = [
  installer(
    'v117_mine',
    (u) => {
      const state = { kind: 'none' as Burning, r: 0 }
      join('mine', {
        miasmaK: 0,
        hasLamp: () => G.inv.has('oil_lamp'),
        holdingTorch: () => G.inv.sel()?.id === 'pine_torch',
        lightNow: () => {
          const { hasLamp, holdingTorch, Q } = G.mine
          const { oil, torchOut } = Q()
          state.kind =
            hasLamp() && oil > 0
              ? 'lamp'
              : holdingTorch() && !torchOut
                ? 'torch'
                : G.inv.has('fire_striker')
                  ? 'striker'
                  : 'none'
          state.r = DATA.v117.light[state.kind]
          return state
        },
        lightSources: () => now().light.lamps,
        seen: () => now().light.memory.seen,
      })
      u.extend('mine', 'dirty', (prev) => (tx, ty) => {
        prev(tx, ty)
        dark?.light.forget(tx * 32 + 16, ty * 32 + 16)
      })
      u.extend('world', 'drawLight', (prev) => (ctx, vw, vh, cx, cy) => {
        if (inMine()) draw(ctx, vw, vh, cx, cy)
        else prev(ctx, vw, vh, cx, cy)
      })
    },
    5,
  ),
]
