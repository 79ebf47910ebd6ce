import { G } from '../../game'
import type { Person } from '../people/people.types'
import { relationOf } from './relations'

const TILE = 32
/** What the first talk of a day brings. */
const DAILY = 20

/** Turns to the cat, which greets. */
export function face(p: Person, rate = 1.05): void {
  G.village.talkWith = p.id
  p.dirX = G.player.x < p.x * TILE ? -1 : 1
  G.audio.sfx('meow', rate)
}
/** Notes who was met under `key`; true the first time. */
export function acquaint<K extends string>(met: { [key in K]?: boolean }, key: K): boolean {
  const first = !met[key]
  met[key] = true
  return first
}
/** The first talk of a day brings the two closer. */
export function talkOfTheDay(relation: { talked?: number }, befriend: (points: number) => void): void {
  const today = G.hooks.dayKey()
  if (relation.talked === today) return
  relation.talked = today
  befriend(DAILY)
}
/** A villager and the cat begin to talk; true when they never did before. */
export function meet(p: Person): boolean {
  const relation = relationOf(p.id)
  face(p)
  const first = acquaint(relation, 'met')
  // before anything is said: today's talk counts for what a friend is told
  talkOfTheDay(relation, (points) => G.errands.addRel(p.id, points))
  return first
}
/** Where to go on in a pool, never twice with the same remark; `last` is what this gave before. */
export function nextRemark(pool: readonly unknown[], last = -1): number {
  const index = Math.floor(G.util.rnd(0, pool.length))
  return pool[index] === pool[last] ? (index + 1) % pool.length : index
}
