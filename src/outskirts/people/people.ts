/*
 * Fills the market town with its people and keeps them living by the clock. Loading adds them to
 * `G.outskirts.people`, a list they share with others, so the `jw` mark tells them apart. Each
 * tick first swaps the merchants if the fair has begun or ended, then settles who is inside, and
 * last moves on the clocks and paces the walkers who are out. The village gets those outdoors
 * through its `visible` list.
 */
import { installer } from '../../core/units'
import { DATA } from '../../data'
import {
  BANK,
  BOATWOMAN,
  GUARD,
  PITCHES,
  type Resident,
  RESIDENTS,
  STREETS,
  type Street,
  WALKERS,
} from '../../data/outskirts/people/people'
import type { Merchant, Point } from '../../data/types'
import { G } from '../../game'
import type { Person } from '../../village/people/people.types'
import { hourNow } from '../outskirts'

/** Somebody of the market town; the village neither greets nor remembers them. */
export interface Townsman extends Person {
  jw: true
  n: { name: string; title: string }
  /** The name of their sheets. */
  chr: string
  /** Their own clock. */
  t: number
  /**
   * Negative means looking left; drawing mirrors the picture then.
   */
  dirX: number
  /** Not out at this hour. */
  inside: boolean
  /**
   * Hours of one day with `from` below `to`; `from` is included, `to` is not.
   */
  hours: readonly [from: number, to: number]
  /** Has work to show while nobody talks to them. */
  works?: boolean
  boat?: boolean
  fair?: Merchant
  /** Paces up and down a street. */
  pace?: Pacing
}
interface Pacing {
  ends: Street['ends']
  /** Which end comes next. */
  to: 0 | 1
  /**
   * Seconds still to stand; `step` counts them down, and a chat with a passer-by sets them too.
   */
  wait: number
  moving: boolean
  /** The walk sheet's row: down, sideways, up. */
  row: 0 | 1 | 2
}

const OUT: Townsman['hours'] = [6.5, 19.5]
/** Tiles a second. */
const PACE = 1.35

/**
 * `more` is spread last and so wins over the defaults, as with the guard's clock and direction.
 * The random start of `t` keeps people from breathing in step.
 */
const townsman = (
  id: string,
  { name, title, chr, at: [x, y], hours }: Resident,
  more: Partial<Townsman> = {},
): Townsman => ({
  ...{ jw: true, id, n: { name, title }, chr, x, y, hours },
  ...{ t: G.util.rnd(0, 9), dirX: 1, inside: false },
  ...more,
})

function walkers(): Townsman[] {
  // Each walker starts in the middle of an equal share of the street: two of them stand at 0.25
  // and 0.75 of the way. Odd ones set out towards the first end.
  const starts = Object.values(STREETS).flatMap(({ ends, walkers: n }) =>
    Array.from({ length: n }, (_, i) => ({ ends, i, along: (i + 0.5) / n })),
  )
  return starts.map(({ ends, i, along }, k) => {
    const [[x0, y0], [x1, y1]] = ends
    const at: Point = [x0 + (x1 - x0) * along, y0 + (y1 - y0) * along]
    // `k` counts across all streets, so looks are used in turn, and each second round takes the
    // `b` sheets. With four looks, k = 3 would give the first one plain and k = 4 the second with
    // `b`.
    const chr = WALKERS[(k + 1) % WALKERS.length]!
    const other = Math.floor(k / WALKERS.length) % 2 ? 'b' : ''
    return townsman(
      `ped${k}`,
      { name: '路人', title: '', chr: chr + other, at, hours: OUT },
      { walker: true, pace: { ends, to: i % 2 ? 0 : 1, wait: 0, moving: true, row: 1 } },
    )
  })
}
function merchants(): Townsman[] {
  if (!G.outskirts.isFair()) return []
  const { names, chars, from, to } = DATA.v190.fair
  return (Object.keys(PITCHES) as Merchant[]).map((fair) =>
    townsman(
      `fair_${fair}`,
      { name: names[fair], title: '行商', chr: chars[fair], at: PITCHES[fair], hours: [from, to] },
      { fair },
    ),
  )
}
const everybody = (): Townsman[] => [
  ...Object.entries(RESIDENTS).map(([id, one]) => townsman(id, one, { works: true })),
  townsman('guard', GUARD, { t: 0, dirX: -1 }),
  townsman('boatwoman', BOATWOMAN, { t: 0, boat: true, sortBias: 24 }),
  ...Object.entries(BANK).map(([id, one]) => townsman(id, one)),
  ...walkers(),
  ...merchants(),
]

/** Of the town; others that only show there are no concern of this file. */
export const isTownsman = (p: Person): p is Townsman => (p as Partial<Townsman>).jw === true
/**
 * A new array of the same people: changing a person counts, adding to this array doesn't.
 */
export const townsmen = (): Townsman[] => G.outskirts.people.filter(isTownsman)

function keepHours(all: readonly Townsman[]): void {
  const hour = hourNow() % 24
  for (const p of all) p.inside = hour < p.hours[0] || hour >= p.hours[1]
}

function step(p: Townsman, pace: Pacing, dt: number): void {
  // Cleared first, so that each early return below leaves the walker in a standing pose.
  pace.moving = false
  if (G.village.talking(p)) return // listens
  if (pace.wait > 0) {
    pace.wait -= dt
    return
  }
  const [x, y] = pace.ends[pace.to]
  const [dx, dy] = [x - p.x, y - p.y]
  const far = Math.hypot(dx, dy)
  // A tenth of a tile counts as arrival, which also keeps the division below away from zero. Six
  // times in ten a rest follows.
  if (far < 0.1) {
    pace.to = pace.to ? 0 : 1
    pace.wait = G.util.rnd(0, 1) < 0.6 ? G.util.rnd(0.5, 4.5) : 0
    return
  }
  // The share is capped at 1, so a long tick ends on the goal: with 0.2 tiles left and 0.34
  // possible, the step is 0.2.
  const part = Math.min(PACE * dt, far) / far
  p.x += dx * part
  p.y += dy * part
  p.dirX = dx < 0 ? -1 : 1
  // Up and down need a clearly steep way: for dx = 1, dy = 1.2 still shows the side, dy = 1.5 the
  // front.
  pace.row = Math.abs(dy) > 1.3 * Math.abs(dx) ? (dy > 0 ? 0 : 2) : 1
  pace.moving = true
}

export const installers = [
  installer('v190_npc', (u) => {
    let fair = false
    let all: Townsman[] = []
    u.extend('outskirts', 'onLoad', (prev) => (world) => {
      prev(world)
      fair = G.outskirts.isFair()
      G.outskirts.people.push(...everybody())
      keepHours(townsmen())
    })
    u.extend('outskirts', 'tick', (prev) => (dt) => {
      prev(dt)
      // Comes before `keepHours`, because new merchants start as being out and must get their
      // proper `inside` in the same tick. The list itself is replaced here, so a reference kept
      // from before would go stale.
      if (fair !== G.outskirts.isFair()) {
        fair = !fair
        G.outskirts.people = [...G.outskirts.people.filter((p) => !isTownsman(p) || !p.fair), ...merchants()]
      }
      all = townsmen()
      keepHours(all)
      for (const p of all) {
        p.t += dt
        if (p.pace && !p.inside) step(p, p.pace, dt)
      }
    })
    u.extend(
      'village',
      'visible',
      (prev) => () =>
        G.world.id === 'jiaowai' ? [...prev(), ...G.outskirts.people.filter((p) => !p.inside)] : prev(),
    )
  }),
]
