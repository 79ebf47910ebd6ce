/*
 * Lets the map's animals wander round the places where they were put. The list has to be gathered
 * from a world first, which replaces the one before; each move then counts down to the next
 * decision, tries a step and turns back when the way is barred. Land animals flee from a near
 * player, water ones don't.
 */
import { random } from '../../core/random'
import type { Rect } from '../../core/util'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'

/** A hen, the dog or a duck, wandering round the place where the map put it. */
interface Animal {
  e: Entity
  homeX: number
  homeY: number
  /** Seconds to the next decision. */
  wait: number
  vx: number
  vy: number
}
const LAND = { range: 22, speed: 10 }
const WATER = { range: 60, speed: 8 }
const FLIGHT = 55

function decide(a: Animal, scared: boolean): void {
  const { e } = a
  const { range, speed: calm } = e.critter === 2 ? WATER : LAND
  const speed = scared ? FLIGHT : calm
  const head = (angle: number): void => {
    a.vx = Math.cos(angle) * speed
    a.vy = Math.sin(angle) * speed * 0.6
  }
  head(scared ? Math.atan2(e.y - G.player.y, e.x - G.player.x) : G.util.rnd(0, 6.28))
  a.wait = scared ? 0.5 : G.util.rnd(1, 4)
  if (!scared && random() < 0.4) a.vx = a.vy = 0
  // Stands last so that it overrules both a pause and a flight: whoever strays beyond the range
  // heads home.
  if (Math.hypot(e.x - a.homeX, e.y - a.homeY) > range) head(Math.atan2(a.homeY - e.y, a.homeX - e.x))
}

function mayStand(W: World, e: Entity, x: number, y: number): boolean {
  const tx = Math.floor(x / 32)
  const ty = Math.floor(y / 32)
  if (e.critter === 2) return W.isWater(tx, ty)
  const feet: Rect = [x - 3, y - 3, x + 3, y]
  return !W.tileSolid(tx, ty) && !W.isWater(tx, ty) && !W.rectBlocked(feet)
}

function moveAnimal(a: Animal, dt: number): void {
  const W = G.world
  const { e } = a
  const land = e.critter !== 2
  const scared = land && Math.hypot(e.x - G.player.x, e.y - G.player.y) < 30
  a.wait -= dt
  // A scared animal decides on every move, so its flight follows the player's position.
  if (a.wait <= 0 || scared) decide(a, scared)
  const x = e.x + a.vx * dt
  const y = e.y + a.vy * dt
  if (mayStand(W, e, x, y)) {
    // Both pairs shift by the same step, which keeps the distance between them.
    e.sx += x - e.x
    e.sy += y - e.y
    e.x = x
    e.y = y
  } else {
    a.vx = -a.vx
    a.vy = -a.vy
  }
  if (a.vx) e.flip = a.vx < 0
  const walking = land && Math.abs(a.vx) + Math.abs(a.vy) >= 1
  // When not walking, it is animated one third of the time, with homeX shifting the phase.
  e.anim = walking || Math.floor(W.time * 1.3 + a.homeX) % 3 === 0
}

let animals: Animal[] = []
export function gatherAnimals(world: World): void {
  animals = world.ents
    .filter((e) => e.critter)
    .map((e) => ({ e, homeX: e.x, homeY: e.y, wait: G.util.rnd(0, 3), vx: 0, vy: 0 }))
}
export function moveAnimals(dt: number): void {
  for (const a of animals) moveAnimal(a, dt)
}
