import { isMap } from '../../core/is-map'
import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { JW190 } from '../../data/outskirts/town/table'
import type { Point, WildCat } from '../../data/types'
import { G } from '../../game'
import type { Entity, Standing } from '../../world/world.types'
import { hourNow } from '../outskirts'

/** What a cat of the streets remembers. */
export interface CatRecord {
  /** Fish it has had from the cat, and the day of the last one. */
  fed: number
  last: number
  met: 0 | 1
  /** The day on which it laid a gift aside; 0 when none waits. */
  gift: number
}
export type CatState =
  | 'idle'
  | 'walk'
  | 'sit'
  /** Watches the cat come. */
  | 'wait'
  | 'flee'
  | 'arch'
  | 'eat'
  | 'rub'
  | 'lick'
  /** On its way to where it sleeps. */
  | 'home'
  | 'sleep'
/** A cat of the streets while the town is loaded; places in pixels. */
export interface Stray extends Standing {
  d: WildCat
  x: number
  /** Where it is headed. */
  to: Point | null
  st: CatState
  /** Seconds left in this state. */
  t: number
  /** Its own clock. */
  anim: number
  face: 'D' | 'R' | 'U'
  /** Looks left. */
  flip: boolean
  bed: Point
  /** What the cat's paw finds there. */
  e: Entity
}

const LEVELS = ['陌生', '认得', '熟络', '好友'] as const
/** From the second on it no longer runs away, from the third it leaves gifts. */
export const [FAMILIAR, FRIEND] = [2, 3]

/** Replaces only what is missing or damaged. */
function repair(S: State): State {
  const { cats } = S.v190
  for (const { id } of DATA.v190.cats) if (!isMap(cats[id])) cats[id] = { fed: 0, last: 0, met: 0, gift: 0 }
  return S
}
export const recordOf = (id: string): CatRecord => repair(G.S).v190.cats[id]!
export function levelOf(id: string): number {
  const fed = DATA.v190.cats.some((cat) => cat.id === id) ? recordOf(id).fed : 0
  return DATA.v190.catLevels.filter((meals) => fed >= meals).length - 1
}
export const levelName = (id: string): string => LEVELS[levelOf(id)]!

/** One of them lives by night. */
const NIGHT_CAT = 'mingming'
export function isAwake({ id }: WildCat): boolean {
  const hour = hourNow() % 24
  return id === NIGHT_CAT ? hour >= 18 || hour < 5 : hour >= 6.5 && hour < 19.5
}
/** In pixels. */
export const walkable = (x: number, y: number): boolean =>
  JW190.walk8[Math.floor(y / 8)]?.[Math.floor(x / 8)] === '1'

export const installers = [
  installer('v190_cats', (u) => void u.extend('hooks', 'migrate', (prev) => (S) => repair(prev(S)))),
]
