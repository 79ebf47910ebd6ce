import type { Ctx } from '../../core/core.types'
import type { Letters } from './letters'
import { waveHash, waveNoise } from './noise'
import type { Entity } from '../world.types'

export interface Patch {
  x: number
  y: number
  r: number
  k: 'dirt'
}
/** As much of an entity as decides where nothing may grow. */
export type Thing = Pick<Entity, 'x' | 'y' | 'rect' | 'deco'> & { s: { w: number } }
type Spot = Pick<Patch, 'x' | 'y' | 'r'>

/** The vegetable plot stays free of both. */
const inPlot = (x: number, y: number): boolean => x > 288 && x < 992 && y > 736 && y < 1312

/** A stream of numbers that is the same at every start. */
export function seeded(state: number): () => number {
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 2 ** 32
  }
}

function find(
  tries: number,
  most: number,
  draw: () => Spot,
  fits: (s: Spot, found: Spot[]) => boolean,
): Spot[] {
  const found: Spot[] = []
  for (let i = 0; i < tries && found.length < most; i++) {
    const spot = draw()
    if (!inPlot(spot.x, spot.y) && fits(spot, found)) found.push(spot)
  }
  return found
}
const apart = (a: Spot, b: Spot): number => Math.hypot(a.x - b.x, a.y - b.y)

const FLOWERS = [
  ['#f4efe2', '#e8d27a'],
  ['#e6b8c0', '#f4efe2'],
  ['#b9c6ea', '#e8e2f4'],
  ['#e8d27a', '#d9a45a'],
] as const

/** Every draw of `g` is a step of one repeatable stream: their order is part of the picture. */
function paintBare(ctx: Ctx, { x, y, r }: Spot, earth: CanvasPattern | string, g: () => number): void {
  const R = r + 8
  const fray = waveNoise(900 + x)
  const inner: [number, number][] = []
  const outer: [number, number][] = []
  ctx.fillStyle = earth
  for (let dy = -R; dy <= R; dy += 2)
    for (let dx = -1.5 * R; dx <= 1.5 * R; dx += 2) {
      const px = Math.round(x + dx)
      const py = Math.round(y + dy)
      const e = Math.hypot(dx / 1.5, dy) / r + (fray((x + dx) / 16, (y + dy) / 16) - 0.5) * 0.5
      if (e < 0.86) {
        ctx.fillRect(px, py, 2, 2)
        if (e > 0.76) inner.push([px, py])
      } else if (e < 1 && waveHash(px, py, 5) < 0.5) outer.push([px, py])
    }
  ctx.fillStyle = 'rgba(88,104,56,.55)'
  for (const [px, py] of outer) ctx.fillRect(px, py, 2, 2)
  ctx.fillStyle = 'rgba(104,78,52,.22)'
  for (const [px, py] of inner) ctx.fillRect(px, py, 2, 2)

  for (let i = 0; i < 0.35 * r; i++) {
    const angle = 6.28 * g()
    const reach = Math.sqrt(g()) * 0.7 * r
    const px = Math.round(x + Math.cos(angle) * reach * 1.5)
    const py = Math.round(y + Math.sin(angle) * reach)
    if (g() < 0.5) {
      ctx.fillStyle = Math.floor(2 * g()) === 0 ? '#a8a293' : '#bcb5a4'
      ctx.fillRect(px, py, 2, 1)
      ctx.fillStyle = 'rgba(60,50,40,.3)'
      ctx.fillRect(px, py + 1, 2, 1)
    } else {
      ctx.fillStyle = '#6f8a4e'
      ctx.fillRect(px, py, 1, 2)
      ctx.fillRect(px + 1, py - 1, 1, 2)
    }
  }
}

function paintFlowers(
  ctx: Ctx,
  { x, y, r }: Spot,
  colours: readonly [string, string],
  letters: Letters,
  g: () => number,
): void {
  for (let i = 0; i < Math.round(0.012 * r * r); i++) {
    const angle = 6.28 * g()
    const reach = g() ** 0.7 * r
    const px = Math.round(x + Math.cos(angle) * reach * 1.4)
    const py = Math.round(y + Math.sin(angle) * reach * 0.8)
    if (letters.at(px, py) !== 'G') continue
    ctx.fillStyle = '#58733f'
    ctx.fillRect(px, py + 1, 1, 2)
    ctx.fillStyle = colours[g() < 0.7 ? 0 : 1]
    ctx.fillRect(px - 1, py, 2, 1)
    ctx.fillRect(px, py - 1, 1, 2)
    if (g() >= 0.3) continue
    ctx.fillStyle = '#e8c860'
    ctx.fillRect(px, py, 1, 1)
  }
}

/** Paints patches of bare earth and drifts of wild flowers, clear of water, woods, roads and things; returns the patches. */
export function paintPatches(
  ctx: Ctx,
  letters: Letters,
  ents: readonly Thing[],
  earth: CanvasPattern | string,
): Patch[] {
  const g = seeded(20260928)
  const w = letters.map.w * 32
  const h = letters.map.h * 32
  const toWater = letters.distance('KW')
  const toForest = letters.distance('F')
  const toRoad = letters.distance('DPST')
  const spot = (least: number, more: number) => (): Spot => {
    const x = 80 + g() * (w - 160)
    const y = 80 + g() * (h - 160)
    return { x, y, r: least + more * g() }
  }
  const things = ents.filter((e) => e.rect && !e.deco)
  const hits = (e: Thing, s: Spot): boolean =>
    Math.abs(e.x - s.x) < s.r + e.s.w / 2 && e.y > s.y - s.r - 10 && e.y < s.y + s.r + 30

  const bare = find(
    800,
    7,
    spot(18, 26),
    (s, found) =>
      letters.at(s.x, s.y) === 'G' &&
      toWater(s.x, s.y) > 2.5 &&
      toForest(s.x, s.y) > 1.5 &&
      toRoad(s.x, s.y) > 0.9 &&
      !things.some((e) => hits(e, s)) &&
      !found.some((p) => apart(p, s) < p.r + s.r + 170),
  )
  for (const s of bare) paintBare(ctx, s, earth, g)

  const drifts = find(
    600,
    6,
    spot(46, 40),
    (s, found) =>
      letters.at(s.x, s.y) === 'G' &&
      toWater(s.x, s.y) > 1.5 &&
      toRoad(s.x, s.y) > 1 &&
      !bare.some((p) => apart(p, s) < p.r + s.r) &&
      !found.some((d) => apart(d, s) < 260),
  )
  drifts.forEach((s, n) => paintFlowers(ctx, s, FLOWERS[n % 4]!, letters, g))
  return bare.map((s) => ({ ...s, k: 'dirt' }))
}
