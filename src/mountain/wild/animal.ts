import type { Manifest } from '../../data/types'
import { G } from '../../game'
import { aim, aimAway, type Beast, rnd } from '../../world/beasts/beast'
import { onMountain } from '../module'

export type Kind = keyof Manifest['v116']['anim']
export interface Animal extends Beast {
  k: Kind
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

export const awayFromCat = (a: Animal): number => Math.hypot(a.x - G.player.x, a.y - G.player.y)

export function animal(k: Kind, x: number, y: number, more: Partial<Animal> = {}): Animal {
  return {
    ...{ k, x, y, dir: 'down', t: rnd(0, 3), st: 'wander', tt: 0, vx: 0, vy: 0 },
    ...{ home: [x, y], life: 0, cool: 0, run: 0, ...more },
  } as Animal
}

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
  if (a.k === 'boar') G.audio.sfx('fail')
}
export const leave = (a: Animal, st = 'leave', tt = 3): void => {
  Object.assign(a, { st, tt })
  aimAway(a)
}

const AGAIN = 300
/** What the cat thinks of an animal a moment later; a talk under way isn't cut short, and elsewhere it has forgotten. */
export function thinkSoon(ms: number, call: string, thought: string): void {
  setTimeout(() => {
    if (!onMountain()) return
    if (G.ui.blocking() || G.transition.busy) thinkSoon(AGAIN, call, thought)
    else G.ui.say('cat', call, `【${thought}】`)
  }, ms)
}
