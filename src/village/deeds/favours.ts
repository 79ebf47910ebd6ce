import { treeDay } from '../../calendar/days'
import { isMap } from '../../core/is-map'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { G } from '../../game'
import { regard } from './reputation'

/** What an incense stick at the shrine may bring. */
export type FavourKind = 'spd' | 'eng'
interface Favour {
  /** Game minutes to go. */
  left: number
  /** How strong, as a share; fixed when it was lit. */
  pct: number
}
export interface TakenPlant {
  /** Its sprite, its foot in pixels, and its key. */
  t: string
  x: number
  y: number
  k: string
  d: number
}
/** How the cat stands with the shrine and the village's beds; days are counted like those of the trees. */
interface Conscience {
  buffs: Partial<Record<FavourKind, Favour>>
  /** The day on which each was last lit, and of the last offering that counted. */
  shrine: Partial<Record<FavourKind | 'offer', number>>
  /** Plants that have not grown back yet. */
  taken: TakenPlant[]
  guilt: 0 | 1
  guiltDay: number
  /** Thefts that may still come out. */
  rumor: number
  /** The day that the clock saw last; 0 before the first. */
  day: number
  /** By bed, the day on which the cat last watered it, and last asked there. */
  helped: Record<string, number>
  helpN: number
  asked: Record<string, number>
  caught: number
}
declare module '../../core/saves/state' {
  interface State {
    v117v?: Partial<Conscience>
  }
}

export const FAVOURS: Record<
  FavourKind,
  { name: string; note: string; pct: readonly [number, number, number] }
> = {
  spd: { name: '香火', note: '移速', pct: [0.05, 0.07, 0.1] },
  eng: { name: '身轻', note: '体力', pct: [0.1, 0.13, 0.18] },
}
export const KINDS = Object.keys(FAVOURS) as FavourKind[]
const LASTS = 240
/** After so many days a theft no longer weighs on the cat. */
const FORGOTTEN = 5

export function conscience(): Conscience {
  const record = (isMap(G.S.v117v) ? G.S.v117v : (G.S.v117v = {})) as Conscience
  for (const key of ['buffs', 'shrine', 'helped', 'asked'] as const) if (!isMap(record[key])) record[key] = {}
  if (!Array.isArray(record.taken)) record.taken = []
  for (const key of ['guilt', 'guiltDay', 'rumor', 'day', 'helpN', 'caught'] as const) record[key] ??= 0
  return record
}

export const percent = (share: number): string => `${Math.round(share * 100)}%`
/** How strong a favour would be now: the shrine listens to what the village says of the cat. */
export function strength(kind: FavourKind): number {
  const { fame } = G.S.v115
  return FAVOURS[kind].pct[fame >= 40 ? 2 : fame >= 15 ? 1 : 0]
}
export const grant = (kind: FavourKind, pct: number): void => {
  conscience().buffs[kind] = { left: LASTS, pct }
}
/** The share that a running favour gives; 0 without one. */
const share = (kind: FavourKind): number => G.S.v117v?.buffs?.[kind]?.pct ?? 0

function newDay(today: number): void {
  const C = conscience()
  const first = !C.day
  Object.assign(C, { day: today, helped: {}, helpN: 0, asked: {} })
  if (first) return
  C.buffs = {}
  if (C.rumor) {
    C.rumor = 0
    regard(-1, '夜里有人丢了菜，乡里嘀咕')
  }
  if (C.guilt && today - C.guiltDay >= FORGOTTEN) C.guilt = 0
}

/** The minute that the clock saw last, of which game; unknown when a game begins. */
let seen: number | undefined
let of: unknown
function tick(): void {
  if (of !== G.S) seen = undefined
  of = G.S
  const minute = Math.floor(G.S.minutes)
  const today = treeDay()
  if (minute === seen && G.S.v117v?.day === today) return
  const C = conscience()
  if (C.day !== today) newDay(today)
  else if (seen !== undefined && minute > seen)
    for (const kind of KINDS) {
      const favour = C.buffs[kind]
      if (!favour) continue
      favour.left -= minute - seen
      if (favour.left > 0) continue
      delete C.buffs[kind]
      G.ui.toast(`${FAVOURS[kind].name}的照应散了。`, 1.8)
    }
  seen = minute
}

export const installers = [
  installer('v117v', (u) => {
    of = undefined
    u.extend('hooks', 'update', (prev) => (dt) => {
      prev(dt)
      if (G.run.playing) tick()
    })
    u.extend('load', 'speedMul', (prev) => () => prev() * (1 + share('spd')))
    u.extend('inv', 'spend', (prev) => (energy) => {
      const less = share('eng')
      if (energy <= 0 || !less) return prev(energy)
      // whole points, right on average
      const due = energy * (1 - less)
      prev(Math.floor(due) + (random() < due % 1 ? 1 : 0))
    })
  }),
]
