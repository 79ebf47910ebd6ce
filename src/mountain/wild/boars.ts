/*
 * Moves a boar from state to state: it roots and wanders, and on seeing the cat it either warns,
 * charges and rests, or grunts and at most runs off. `stepBoar` picks the step by the name in
 * `st`, so every state given to a boar needs an entry in `STATES`. The timers `tt` and `cool` are
 * counted down by the caller before the step.
 */
import { G } from '../../game'
import { aim, chance, enter, go, move, tell } from '../../world/beasts/beast'
import { type Animal, flee, stray, thinkSoon } from './animal'

/** A boar roots about; from the second year on it charges whoever comes near, but paws the ground first. */
const SIGHT = 150
const RANGE = 120
const LONGEST = 300

function sight(a: Animal, d: number, lit: boolean): void {
  if (d >= SIGHT || a.cool > 0) return
  if (G.S.year > 1 && !lit) {
    enter(a, 'warn', 0.95)
    // it runs to where the cat stands now, and on past it: a step aside is enough
    aim(a, G.player.x, G.player.y)
    G.audio.sfx('fail')
    return
  }
  if (!a.heard) {
    a.heard = true
    tell(a, 46, '哼哧……')
    if (!G.S.v116.boarSeen) {
      G.S.v116.boarSeen = true
      thinkSoon(400, '喵……', '一头野猪在拱地。还好它没理我……别惹它。')
    }
  }
  if (d < 90) flee(a)
}

const STATES: Record<string, (a: Animal, d: number, dt: number, lit: boolean) => void> = {
  root: (a) => {
    if (a.tt < 0) stray(a, RANGE)
  },
  wander: (a, d, dt, lit) => {
    if (a.tt >= 0) go(a, 34, dt)
    else if (chance(0.5)) {
      enter(a, 'root', 2 + G.util.rnd(0, 3))
      a.dir = 'right'
    } else stray(a, RANGE)
    // Asked again because the lines above may have set it rooting, and a rooting boar doesn't
    // look.
    if (a.st === 'wander') sight(a, d, lit)
  },
  warn: (a, _d, dt) => {
    // Scaled by the length of the step, about 20 puffs a second at any frame rate.
    if (chance(20 * dt)) G.world.burst(a.x - 14 * a.vx, a.y, 'dirt', 1)
    if (a.tt < 0) Object.assign(a, { st: 'charge', tt: 1.3, run: 0, struck: false })
  },
  charge: (a, d, dt) => {
    const goes = move(a, 235, dt)
    a.run += 235 * dt
    if (d < 22 && !a.struck) {
      a.struck = true
      G.mountain.hurt('boar')
    }
    // The run ends at an obstacle, after 1.3 seconds or past 300 pixels, which at 235 a second
    // comes first, at about 1.28.
    if (goes && a.tt >= 0 && a.run <= LONGEST) return
    enter(a, 'rest', 1.6)
    // Counts on through the rest of 1.6 seconds and the flight of 3.5, so about 4 seconds of peace
    // remain after them.
    a.cool = 9
  },
  rest: (a) => {
    if (a.tt < 0) flee(a)
  },
  daze: (a) => {
    if (a.tt >= 0) return
    flee(a)
    a.cool = 12
  },
  flee: (a, _d, dt) => {
    go(a, 120, dt)
    // With `heard` cleared it can grunt at the cat once more.
    if (a.tt < 0) Object.assign(a, { st: 'wander', home: [a.x, a.y], heard: false })
  },
}
export const stepBoar = (a: Animal, d: number, dt: number, lit: boolean): void => STATES[a.st]!(a, d, dt, lit)
