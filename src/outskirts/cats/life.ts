/*
 * Runs a stray's behaviour as a small state machine. With each step live advances the clocks,
 * sends a cat to bed outside its hours, and otherwise runs the handler of the current state from
 * STATES. Only then does it look at how near the player is, which may override the handler's
 * choice with wait, flee or arch. Handlers change state through enter, and those that travel rely
 * on move to say when the way is over.
 */
import type { Point } from '../../data/types'
import { G } from '../../game'
import { type CatState, FAMILIAR, isAwake, levelOf, type Stray, walkable } from './wild-cat'

const TILE = 32
/** Pixels a second. */
const PACE = { walk: 42, home: 60, flee: 150 }
/** A stranger within so many pixels is too near. */
const TOO_NEAR = 83.2
const FLIGHT = 4 * TILE
const LOST_SIGHT = 4 * TILE

const rnd = (a = 0, b = 1): number => G.util.rnd(a, b)
export function enter(cat: Stray, st: CatState, t = 0): void {
  cat.st = st
  cat.t = t
}
/**
 * R serves for both sides, with flip for the left. A smaller wide favours the side view: at 0.8,
 * dx 9 and dy 10 already count as sideways.
 */
function look(cat: Stray, dx: number, dy: number, wide: number): void {
  cat.face = Math.abs(dx) > wide * Math.abs(dy) ? 'R' : dy > 0 ? 'D' : 'U'
  cat.flip = dx < 0
}

/** True once it is there, or can't go on. */
function move(cat: Stray, speed: number, dt: number): boolean {
  if (!cat.to) return true
  const [dx, dy] = [cat.to[0] - cat.x, cat.to[1] - cat.y]
  const far = Math.hypot(dx, dy)
  if (far < 3) return true
  // At most the whole way, so a long step can't overshoot; at 42 pixels a second and dt 0.05 it
  // goes 2.1 pixels.
  const part = Math.min(1, (speed * dt) / far)
  const [x, y] = [cat.x + dx * part, cat.y + dy * part]
  look(cat, dx, dy, 0.8)
  // Only the next step is tested, and no way around is sought; true ends the trip for the caller.
  if (!walkable(x, y)) {
    cat.to = null
    return true
  }
  cat.x = x
  cat.y = y
  return false
}

function somewhere({ d: { home, range } }: Stray): Point {
  // Twelve random tries, then home itself, so there is always a target.
  for (let i = 0; i < 12; i++) {
    const [angle, far] = [rnd(0, 6.28), rnd(0, range)]
    const at: Point = [(home[0] + Math.cos(angle) * far) * TILE, (home[1] + Math.sin(angle) * far) * TILE]
    if (walkable(...at)) return at
  }
  return [home[0] * TILE, home[1] * TILE]
}

/** Away from the cat; with its back to a wall it arches that. */
function startle(cat: Stray): void {
  const { x, y } = G.player
  const away = Math.atan2(cat.y - y, cat.x - x)
  for (let i = 0; i < 8; i++) {
    const angle = away + rnd(-0.8, 0.8)
    const at: Point = [cat.x + Math.cos(angle) * FLIGHT, cat.y + Math.sin(angle) * FLIGHT]
    if (!walkable(...at)) continue
    cat.to = at
    return enter(cat, 'flee', 2.5)
  }
  enter(cat, 'arch', 1.4)
}

/** What goes on in each state; a number of seconds after its end leads to the next. */
const STATES: Record<Exclude<CatState, 'home' | 'sleep'>, (cat: Stray, dt: number, far: number) => void> = {
  idle: (cat) => {
    if (cat.t > 0) return
    cat.to = somewhere(cat)
    enter(cat, 'walk')
  },
  walk: (cat, dt) => {
    if (move(cat, PACE.walk, dt)) enter(cat, rnd() < 0.4 ? 'sit' : 'idle', rnd(2, 6))
  },
  sit: (cat) => {
    if (cat.t <= 0) enter(cat, 'idle', 1)
  },
  wait: (cat, _, far) => {
    // Waiting starts below 83.2 pixels, but distance alone ends it only beyond 128, so the cat
    // doesn't waver at the edge.
    if (far > LOST_SIGHT) return enter(cat, 'idle', 1)
    look(cat, G.player.x - cat.x, G.player.y - cat.y, 1)
  },
  flee: (cat, dt) => {
    if (move(cat, PACE.flee, dt) || cat.t <= 0) enter(cat, 'arch', 1.2)
  },
  arch: (cat) => {
    if (cat.t <= 0) enter(cat, 'idle', 1.5)
  },
  eat: (cat) => {
    if (cat.t <= 0) enter(cat, levelOf(cat.d.id) >= FAMILIAR ? 'rub' : 'lick', 2)
  },
  rub: (cat) => {
    if (cat.t <= 0) enter(cat, 'idle', rnd(1, 3))
  },
  lick: (cat) => {
    if (cat.t <= 0) enter(cat, 'idle', rnd(1, 3))
  },
}
/**
 * In these states someone close by doesn't disturb a cat. Arch is left out, so a slow approach
 * with fish can turn it into wait.
 */
const CALM: readonly CatState[] = ['flee', 'eat', 'rub', 'lick']

export function live(cat: Stray, dt: number): void {
  cat.anim += dt
  cat.t -= dt
  if (!isAwake(cat.d)) {
    if (cat.st !== 'sleep' && cat.st !== 'home') {
      cat.to = cat.bed
      enter(cat, 'home')
    }
    // move is also true when blocked, so a cat that can't get through falls asleep where it
    // stopped.
    if (cat.st === 'home' && move(cat, PACE.home, dt)) enter(cat, 'sleep')
    return
  }
  if (cat.st === 'sleep' || cat.st === 'home') enter(cat, 'idle', 1)
  const { player } = G
  const far = Math.hypot(player.x - cat.x, player.y - cat.y)
  // The cast holds because sleep and home were dealt with above.
  STATES[cat.st as keyof typeof STATES](cat, dt, far)
  if (far >= TOO_NEAR || CALM.includes(cat.st) || levelOf(cat.d.id) >= FAMILIAR) return
  const rushed = player.anim === 'run' || player.state === 'pounce'
  if (!rushed && G.inv.count('dried_fish')) {
    if (cat.st !== 'wait') enter(cat, 'wait')
  } else if (cat.st !== 'arch') {
    startle(cat)
    // The record is there: levelOf above has gone through recordOf, which fills in a missing one.
    G.S.v190.cats[cat.d.id]!.met = 1
  }
}
