import { isMap } from '../../core/is-map'
import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { G } from '../../game'

type Flag = 1 | undefined
/** Days are told by `dayKey`. */
export interface GranaryRecord {
  /** How many rats there are, 0 to 100. */
  pat?: number
  /** The last visit's day, and the rats caught on it. */
  day?: number
  today?: number
  caught?: number
  /** Wages of the visit under way, for a cat whose game is closed inside. */
  owed?: number
  chest?: Flag
  tip?: Flag
  loftSeen?: Flag
}
export interface CellarRecord {
  kite?: Flag
}
export interface GardenRecord {
  day?: number
  /** What is gone or lies on the ground today. */
  taken?: Record<string, 1>
  scare?: Record<string, 1>
  basket?: Record<string, 1>
  /** Vegetables that wait in the basket by the hole. */
  stash?: string[]
  /** What the cat has in its mouth. */
  mouth?: string
  /** Dried fish that the dog has had; with the third he is a friend. */
  dog?: number
  cellar?: Flag
  tip?: Flag
  tip5?: Flag
  /** The day of the last golden melon. */
  melon?: number
  caught?: number
  total?: number
}
export interface RoofRecord {
  /** The first five chimes ever taken. */
  chimes?: Record<string, 1>
  chime5?: Flag
  /** 1 while the cat carries it, 2 once it lies in its basket. */
  letter?: 1 | 2
  deck?: Flag
  hut?: Flag
  won?: Flag
  wins?: number
  best?: number
  /** The day of the last bonus for a first win; what runs have paid, and on which day. */
  bonusDay?: number
  payDay?: number
  payAmt?: number
  runTip?: Flag
  tip2?: Flag
  night?: Flag
  falls?: number
}
interface PlaceRecords {
  granary: GranaryRecord
  cellar: CellarRecord
  garden: GardenRecord
  roof: RoofRecord
}
declare module '../../core/outskirts-root' {
  interface OutskirtsRoot {
    sp: PlaceRecords
  }
}

const PLACES = ['granary', 'cellar', 'garden', 'roof'] as const

function repair(S: State): State {
  if (!S) return S
  const root = G.version.ensure(S).v190
  if (!isMap(root.sp)) root.sp = {} as PlaceRecords
  for (const place of PLACES) if (!isMap(root.sp[place])) root.sp[place] = {}
  const { garden, roof } = root.sp
  for (const key of ['taken', 'scare', 'basket'] as const) if (!isMap(garden[key])) garden[key] = {}
  if (!Array.isArray(garden.stash)) garden.stash = []
  if (!isMap(roof.chimes)) roof.chimes = {}
  return S
}

/** What each hidden place remembers. */
export const spst = (): PlaceRecords => repair(G.S).v190.sp

export const installers = [
  installer('v190_space', (u) => void u.extend('hooks', 'migrate', (prev) => (S) => repair(prev(S))), 1),
]
