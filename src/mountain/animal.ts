import type { Dir, Manifest } from '../data/types'
import { G } from '../game'

export type Kind = keyof Manifest['v116']['anim']
export interface Animal {
  k: Kind
  x: number
  y: number
  dir: Dir
  /** Its own clock. */
  t: number
  st: string
  /** Seconds left in this state. */
  tt: number
  vx: number
  vy: number
  /** It strays round here; hornets fly back to it. */
  home: readonly [x: number, y: number]
  /** Seconds left of a centipede's or a swarm's outing. */
  life: number
  gone?: boolean
  /** Hornets: the nest they came from, and whether they have stung. */
  nest?: string
  stung?: boolean
  /** A snake's rustle was heard, a boar's grunt. */
  heard?: boolean
  /** Boar: seconds for which it lets the cat be. */
  cool: number
  /** Boar: pixels run in this charge, and whether it has struck. */
  run: number
  struck?: boolean
}

export const rnd = (a = 0, b = 1): number => G.util.rnd(a, b)
export const chance = (share: number): boolean => rnd() < share
export const tell = (a: Animal, up: number, text: string): void => G.ui.floatText(a.x, a.y - up, text)
export const awayFromCat = (a: Animal): number => Math.hypot(a.x - G.player.x, a.y - G.player.y)
export const free = (x: number, y: number): boolean => {
  const [tx, ty] = [Math.floor(x / 32), Math.floor(y / 32)]
  return !G.world.tileSolid(tx, ty) && !G.world.isWater(tx, ty)
}

export function animal(k: Kind, x: number, y: number, more: Partial<Animal> = {}): Animal {
  return {
    ...{ k, x, y, dir: 'down', t: rnd(0, 3), st: 'wander', tt: 0, vx: 0, vy: 0 },
    ...{ home: [x, y], life: 0, cool: 0, run: 0, ...more },
  } as Animal
}

/** A slide along an obstacle that is slower than this share of the pace is none. */
const SLIDE = 0.3
/** Goes on as far as the ground lets it, along one side where it must; false when something is in the way. */
export function move(a: Animal, speed: number, dt: number): boolean {
  const [dx, dy] = [a.vx * speed * dt, a.vy * speed * dt]
  for (const [sx, sy] of [
    [dx, dy],
    [dx, 0],
    [0, dy],
  ] as const)
    if (Math.hypot(sx, sy) > SLIDE * speed * dt && free(a.x + sx, a.y + sy)) {
      a.x += sx
      a.y += sy
      return true
    }
  return false
}
/** Goes on, and turns aside before what it can't pass. */
export function go(a: Animal, speed: number, dt: number): void {
  if (!move(a, speed, dt)) aim(a, a.x - a.vy, a.y + a.vx)
}
export function aim(a: Animal, x: number, y: number): void {
  const [dx, dy] = [x - a.x, y - a.y]
  const far = Math.hypot(dx, dy) || 1
  a.vx = dx / far
  a.vy = dy / far
  a.dir = Math.abs(dx) > Math.abs(dy) ? (dx < 0 ? 'left' : 'right') : dy < 0 ? 'up' : 'down'
}
const aimAway = (a: Animal): void => aim(a, a.x + 4 * (a.x - G.player.x) + 1, a.y + 4 * (a.y - G.player.y))
export function stray(a: Animal, r = 90): void {
  const way = rnd(0, 2 * Math.PI)
  aim(a, a.home[0] + Math.cos(way) * r * rnd(), a.home[1] + Math.sin(way) * r * rnd())
  a.st = 'wander'
  a.tt = 1.5 + rnd(0, 2.5)
}
export function flee(a: Animal): void {
  a.st = 'flee'
  a.tt = 3.5
  aimAway(a)
  if (a.k === 'boar') G.audio?.sfx('fail')
}
export const leave = (a: Animal, st = 'leave', tt = 3): void => {
  Object.assign(a, { st, tt })
  aimAway(a)
}
