import type { Dir } from '../../data/types'
import type { Ctx } from '../../core/core.types'
import { G } from '../../game'
import { aim, type Beast, enter, move, rnd, tell } from '../../world/beasts/beast'
import type { Standing } from '../../world/world.types'
import { type Creature, K, passable } from '../floor/floor.types'
import { drawCreature, drawCreatureShadow } from './creatures.draw'

export interface MineCreature extends Beast, Standing {
  k: Creature
  x: number
  /** Where it lives now. */
  hx: number
  hy: number
  /** Seconds before it attacks again. */
  cd: number
  /** The way round the cat that a bat has come. */
  ang: number
  /** Its number on the floor, or -1 for what crawled out of a heap. */
  gi: number
  /** Where it strays to, or where it struck at. */
  tx: number
  ty: number
  /** This attack has landed already. */
  hit: boolean
  /** Boar: pixels of this charge, and whether the cat has heard it. */
  run: number
  heard: boolean
}

const FIRST: Partial<Record<Creature, string>> = { bat: 'hang', boar: 'root' }
export function creature(k: Creature, x: number, y: number, gi: number): MineCreature {
  const c: MineCreature = {
    ...{ k, x, y, gi, hx: x, hy: y, tx: x, ty: y, vx: 0, vy: 0 },
    ...{ dir: k === 'boar' ? 'right' : 'down', st: FIRST[k] ?? 'idle' },
    ...{ t: rnd(0, 5), tt: 0, cd: 0, ang: rnd(0, 6.28), hit: false, run: 0, heard: false },
    draw: (ctx: Ctx) => drawCreature(ctx, c),
    shadow: (ctx: Ctx) => drawCreatureShadow(ctx, c),
  }
  return c
}

/** The middle of the cat's body, which all of them go for. */
const BREAST = 3
export const toCat = (c: Beast): number => Math.hypot(c.x - G.player.x, c.y - (G.player.y - BREAST))
/** A torch or a lamp keeps most of them away. */
export const lit = (): boolean => /lamp|torch/.test(G.mine.lightNow().kind)

const tileAt = (x: number, y: number): number => G.mine.kindAt(Math.floor(x / 32), Math.floor(y / 32))
const onFoot = (x: number, y: number): boolean => passable(tileAt(x, y))
const onWings = (x: number, y: number): boolean => onFoot(x, y) || tileAt(x, y) === K.DEEP

/** Steps toward a point; false when it is there, or when rock is in the way. */
export function toward(c: MineCreature, x: number, y: number, speed: number, dt: number): boolean {
  const [dx, dy] = [x - c.x, y - c.y]
  if (Math.hypot(dx, dy) < 1.5) return false
  aim(c, x, y)
  if (Math.abs(dx) > 0.6 * Math.abs(dy)) c.dir = dx < 0 ? 'left' : 'right'
  return move(c, speed, dt, c.k === 'bat' ? onWings : onFoot)
}
export function fromCat(c: MineCreature, speed: number, dt: number): void {
  const { x, y } = G.player
  toward(c, c.x + 3 * (c.x - x), c.y + 3 * (c.y - y) - (c.k === 'bat' ? 30 : 0), speed, dt)
}
export const faceCat = (c: MineCreature): Dir => (c.dir = G.player.x < c.x ? 'left' : 'right')
export const settle = (c: MineCreature): void => void Object.assign(c, { hx: c.x, hy: c.y })

/** So far from the cat a frightened creature is gone for as long as the floor stays as it is. */
const LEFT = 300
/** Runs from the cat; true when it has calmed down, or left. */
export function flees(c: MineCreature, speed: number, dt: number): boolean {
  fromCat(c, speed, dt)
  if (c.k !== 'boar' && toCat(c) > (c.k === 'bat' ? LEFT + 20 : LEFT)) {
    c.st = 'gone'
    if (c.gi >= 0) (G.mine.st.gone ??= []).push(c.gi)
    return false
  }
  if (c.tt >= 0) return false
  settle(c)
  return true
}

/** It will strike where the cat stands now, a moment later: a step aside is enough. */
export function threaten(c: MineCreature, seconds: number, word?: string): void {
  enter(c, 'warn', seconds)
  Object.assign(c, { tx: G.player.x, ty: G.player.y - BREAST, hit: false })
  faceCat(c)
  if (word) tell(c, 34, word)
}
