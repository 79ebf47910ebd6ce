import type { Dir } from '../../data/types'
import { G } from '../../game'

/** Whatever lives by itself, above ground and below: it strays, comes closer, is startled and runs. */
export interface Beast {
  x: number
  y: number
  dir: Dir
  /** Its own clock. */
  t: number
  st: string
  /** Seconds left in this state. */
  tt: number
  /** Where it is headed, one pixel long. */
  vx: number
  vy: number
}

export const rnd = (a = 0, b = 1): number => G.util.rnd(a, b)
export const chance = (share: number): boolean => rnd() < share
export const tell = (b: Beast, up: number, text: string): void => G.ui.floatText(b.x, b.y - up, text)
export const enter = (b: Beast, st: string, tt = 0): unknown => Object.assign(b, { st, tt })

export type Ground = (x: number, y: number) => boolean
export const dryLand: Ground = (x, y) => {
  const [tx, ty] = [Math.floor(x / 32), Math.floor(y / 32)]
  return !G.world.tileSolid(tx, ty) && !G.world.isWater(tx, ty)
}

export function aim(b: Beast, x: number, y: number): void {
  const [dx, dy] = [x - b.x, y - b.y]
  const far = Math.hypot(dx, dy) || 1
  b.vx = dx / far
  b.vy = dy / far
  b.dir = Math.abs(dx) > Math.abs(dy) ? (dx < 0 ? 'left' : 'right') : dy < 0 ? 'up' : 'down'
}
export const aimAway = (b: Beast): void =>
  aim(b, b.x + 4 * (b.x - G.player.x) + 1, b.y + 4 * (b.y - G.player.y))

/** A slide along an obstacle that is slower than this share of the pace is none. */
const SLIDE = 0.3
/** Goes on as far as the ground lets it, along one side where it must; false when something is in the way. */
export function move(b: Beast, speed: number, dt: number, ground = dryLand): boolean {
  const [dx, dy] = [b.vx * speed * dt, b.vy * speed * dt]
  for (const [sx, sy] of [
    [dx, dy],
    [dx, 0],
    [0, dy],
  ] as const)
    if (Math.hypot(sx, sy) > SLIDE * speed * dt && ground(b.x + sx, b.y + sy)) {
      b.x += sx
      b.y += sy
      return true
    }
  return false
}
/** Goes on, and turns aside before what it can't pass. */
export function go(b: Beast, speed: number, dt: number, ground = dryLand): void {
  if (!move(b, speed, dt, ground)) aim(b, b.x - b.vy, b.y + b.vx)
}
