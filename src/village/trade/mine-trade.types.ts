import type { Person } from '../people/people.types'

/** Of `mine`: the smith's furnace. */
export interface Furnace {
  /** Melts ore to so many ingots, in the dark of a fade. */
  smelt: (ore: string, ingots: number, smith: string) => void
  forgeSteel: (ingots: number, smith: string) => void
}
/** What the smith does for whoever digs. */
export interface MineEconomy {
  /** The order may be offered now. */
  orderOk: (order: string) => boolean
  /** Pieces of ore that he still buys today. */
  soldLeft: () => number
  smithMenu: (smith: string, person: Person) => void
}
