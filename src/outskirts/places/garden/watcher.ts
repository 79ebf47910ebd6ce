import { FACING } from '../../../cat/steps/walk'
import type { Dir, Point } from '../../../data/types'
import { G } from '../../../game'
import type { Entity, Point2 } from '../../../world/world.types'
import { hidden } from './scene'

const T = 32
/** Nearer than this nobody is overlooked, hidden or not; and a hidden cat is safe beyond the second. */
export const CLOSE = 26
const RUSTLE = 38
/** Slower than this the cat makes no sound. */
const CREEP = 12
const ASIDE = 0.4
export const ALL_ROUND = Math.PI
const TURNS: readonly Dir[] = ['left', 'down', 'right', 'up']

export interface Sight {
  /** In tiles. */
  range: number
  /** Half the angle, in radians. */
  half: number
}
/** Whether someone who looks that way sees a point so far off. What is drawn on the ground asks this too. */
export function inSight(dx: number, dy: number, face: Dir, { range, half }: Sight): boolean {
  const d = Math.hypot(dx, dy)
  if (d < CLOSE) return true
  if (d > range * T) return false
  const [fx, fy] = FACING[face]
  return half >= ALL_ROUND || (dx * fx + dy * fy) / d > Math.cos(half)
}

/** Whoever keeps the garden. */
export abstract class Watcher {
  t = 0
  anim = 0
  face: Dir = 'down'
  /** How sure of the cat, up to 1. */
  sus = 0
  lost = 0
  last: Point2 | null = null
  /** Seconds left of a step round what stood straight in the way, and to which side. */
  private aside = 0
  private side = 1
  constructor(
    public x: number,
    public y: number,
    /** What is used when the cat talks to them; it goes where they go. */
    private readonly touch: Entity,
    private readonly box: readonly [number, number, number, number],
  ) {}
  abstract readonly sight: Sight
  /** The area in which a moving cat is noticed, in tiles. */
  abstract readonly smell: number
  abstract get awake(): boolean
  abstract get alarm(): boolean
  /** What is watched right now: in a chase, everything round. */
  abstract get watched(): Sight

  protected far(): number {
    return Math.hypot(G.player.x - this.x, G.player.y - this.y)
  }
  sees(sight: Sight): boolean {
    const { x, y } = G.player
    if (this.far() > RUSTLE && hidden()) return false
    if (!inSight(x - this.x, y - this.y, this.face, sight)) return false
    this.last = { x, y }
    return true
  }
  /** True once there is no doubt. */
  protected suspect(dt: number): boolean {
    const { vx, vy, state } = G.player
    const away = this.far()
    const moves = Math.hypot(vx, vy) > CREEP || state === 'pounce'
    const out = hidden()
    if (this.sees(this.sight) || (moves && !out && away < this.smell * T))
      this.sus = Math.min(1.2, this.sus + dt * (1.5 + 2.6 * (1 - Math.min(1, away / (this.sight.range * T)))))
    else this.sus = Math.max(0, this.sus - dt * (out ? 1.4 : 0.6))
    return this.sus >= 1
  }
  /** True on arrival. `through` doesn't stand in the way. */
  protected walkTo(x: number, y: number, speed: number, dt: number, through?: Entity): boolean {
    const [dx, dy] = [x - this.x, y - this.y]
    const d = Math.hypot(dx, dy)
    if (d <= 3) return true
    const part = Math.min(1, (speed * dt) / d)
    const step = speed * dt
    const free = (px: number, py: number): boolean =>
      !G.world.rectBlocked([px - 8, py - 6, px + 8, py + 1], through)
    const along = Math.abs(dx) > Math.abs(dy)
    this.face = along ? (dx < 0 ? 'left' : 'right') : dy < 0 ? 'up' : 'down'
    if (this.aside > 0) {
      this.aside -= dt
      const [sx, sy] = along ? [0, this.side * step] : [this.side * step, 0]
      if (free(this.x + sx, this.y + sy)) {
        this.x += sx
        this.y += sy
      } else this.side *= -1
      return false
    }
    const towards = (v: number): number => Math.sign(v) * Math.min(Math.abs(v), step)
    for (const [sx, sy] of [
      [dx * part, dy * part],
      [towards(dx), 0],
      [0, towards(dy)],
    ] as const) {
      if (Math.abs(sx) + Math.abs(sy) < 0.1 * step || !free(this.x + sx, this.y + sy)) continue
      this.x += sx
      this.y += sy
      return false
    }
    this.aside = ASIDE
    return false
  }
  protected goTo = ([tx, ty]: Point, speed: number, dt: number, through?: Entity): boolean =>
    this.walkTo(tx * T, ty * T, speed, dt, through)
  protected lookRound(pace: number): void {
    this.face = TURNS[Math.floor(this.anim * pace) % 4]!
  }
  protected follow(): void {
    const [x0, y0, x1, y1] = this.box
    Object.assign(this.touch, { x: this.x, y: this.y })
    this.touch.rect = [this.x + x0, this.y + y0, this.x + x1, this.y + y1]
  }
  protected say(text: string, up: number): void {
    G.ui.floatText(this.x, this.y - up, text)
  }
}
