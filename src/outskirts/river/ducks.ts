/*
 * Keeps the river's ducks swimming and lets the cat splash them. Each load of the outskirts
 * hatches them anew, and each tick moves them, ages the splashes and runs the timers for sounds,
 * unless the interface blocks. `target` serves both the offer and the deed, so the button names
 * what `interact` will do. Ducks and splashes live in `G.town`, where the drawing code finds them.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { aboard } from './ferry'
import { deckAt } from './docks'

export interface Duck {
  x: number
  y: number
  /** The stretch of river on which it swims to and fro. */
  lo: number
  hi: number
  /** 1 swims south. */
  dir: 1 | -1
  t: number
  /** Seconds for which it still flees. */
  flee: number
}
/** Of `town`: the ducks of the river. */
export interface Ducks {
  ducks: Duck[]
  /** Where the cat has splashed, and for how long. */
  effects: { x: number; y: number; t: number }[]
  splash: (duck: Duck) => void
}

const START = [10, 18, 29, 38, 49, 54]
const STRETCH = 4
/** From the water gate in the town's wall to the south edge. */
const RIVER = [9.5, 58] as const
const PACE = 10
const FLIGHT = { pace: 33, seconds: 2.3 }
export const SPLASH = 0.65
/** From the cat, and from the point ahead of it. */
const REACH = [96, 72] as const

/**
 * Stretches are cut off at the ends of the river: the duck at tile 10 gets 9.5 to 14 instead of 6
 * to 14. Neighbours set out in opposite directions, and the staggered `t` keeps their pictures out
 * of step.
 */
const hatch = (): Duck[] =>
  START.map((y, i) => ({
    ...{ x: (43.8 + (i % 3) * 0.7) * 32, y: y * 32 },
    ...{ lo: Math.max(RIVER[0], y - STRETCH) * 32, hi: Math.min(RIVER[1], y + STRETCH) * 32 },
    ...{ dir: i % 2 ? 1 : -1, t: 0.3 * i, flee: 0 },
  }))

function swim(duck: Duck, dt: number): void {
  duck.t += dt
  // Stops at exactly 0, since the next line takes any other value for flight.
  duck.flee = Math.max(0, duck.flee - dt)
  duck.y += duck.dir * (duck.flee ? FLIGHT.pace : PACE) * dt
  if (duck.y > duck.lo && duck.y < duck.hi) return
  // The direction follows from the end reached, not from a flip, so a duck at the edge can't turn
  // back and forth on the spot.
  duck.dir = duck.y <= duck.lo ? 1 : -1
  duck.y = G.util.clamp(duck.y, duck.lo, duck.hi)
}

function target(): Duck | null {
  if (G.world.id !== 'jiaowai' || aboard() || G.vehicles.mounted()) return null
  const { x, y } = G.player
  const [sx, sy] = G.player.sensor()
  let best: Duck | null = null
  // Starts at the reach and shrinks to the nearest duck so far; the distance to the sensor
  // decides, the one to the cat only rules out.
  let least: number = REACH[1]
  for (const duck of G.town.ducks) {
    const far = Math.hypot(duck.x - sx, duck.y - sy)
    if (far > least || Math.hypot(duck.x - x, duck.y - y) > REACH[0]) continue
    best = duck
    least = far
  }
  return best
}

function splash(duck: Duck): void {
  const P = G.player
  if (P.state === 'action' || aboard()) return
  const [dx, dy] = [duck.x - P.x, duck.y - P.y]
  P.dir = Math.abs(dx) > Math.abs(dy) ? (dx < 0 ? 'left' : 'right') : dy < 0 ? 'up' : 'down'
  // Runs when the action calls it, so it reads the duck's place at that moment. The duck flees
  // along the river, away from the cat: south if level with it or below, else north.
  const hit = (): void => {
    duck.flee = FLIGHT.seconds
    duck.dir = duck.y >= P.y ? 1 : -1
    G.town.effects.push({ x: duck.x, y: duck.y, t: 0 })
    G.audio.sfx('splash')
    G.audio.play('duck', 0.16)
  }
  P.startAction('splash222', 0.72, hit, 0.48)
}

/** Seconds until the river is next heard; they run only while the cat is there. */
const next = { quack: 14, water: 6 }
const QUAY = [40 * 32, 58 * 32] as const
function listen(dt: number): void {
  const { x, y } = G.player
  const { rnd } = G.util
  if ((next.quack -= dt) <= 0) {
    // Wound up again even if no duck is within 300 px, so coming near doesn't set one off at once.
    next.quack = rnd(12, 30)
    if (G.town.ducks.some((duck) => Math.hypot(duck.x - x, duck.y - y) < 300)) G.audio.play('duck', 0.1)
  }
  if ((next.water -= dt) > 0) return
  next.water = rnd(6, 16)
  if (deckAt(x, y)) G.audio.sfx('water')
  else if (Math.hypot(x - QUAY[0], y - QUAY[1]) < 12 * 32) G.audio.play('rope', 0.055)
}

export const installers = [
  installer(
    'v222_town',
    (u) => {
      join('town', { ducks: [], effects: [], splash })
      u.extend('outskirts', 'onLoad', (prev) => (world) => {
        prev(world)
        Object.assign(G.town, { ducks: hatch(), effects: [] })
      })
      u.extend('outskirts', 'tick', (prev) => (dt) => {
        prev(dt)
        if (G.ui.blocking()) return
        const { ducks, effects } = G.town
        for (const duck of ducks) swim(duck, dt)
        for (const one of effects) one.t += dt
        // Splashes are added at the end with `t` 0 and age alike, so the oldest is in front and
        // the loop can stop at the first that still lasts.
        while (effects[0] && effects[0].t >= SPLASH) effects.shift()
        listen(dt)
      })
      u.extend('player', 'probe', (prev) => () => {
        const duck = target()
        return duck ? { label: '向河鸭泼水', x: duck.x, y: duck.y - 24 } : prev()
      })
      u.extend('player', 'interact', (prev) => () => {
        const duck = target()
        if (duck) G.town.splash(duck)
        else prev()
      })
    },
    2,
  ),
]
