import type { Bridge } from '../data/outskirts/town/table'
import type { Person } from '../village/people/people.types'
import type { Entity, World } from '../world/world.types'

/** What the town's own doors, boards and stalls hand on to other features. */
export interface TownHooks {
  /** The trade of a shop, by its key. */
  shop: (id: string) => void
  /** The board with errands. */
  board: () => void
  /** The trade at a stall of the fair. */
  stall: (id: string) => void
  /** A wild cat's nest. */
  nest: (i: number) => void
  /** Gives the cat the letter for the roof. */
  takeLetter: () => void
}
/** Of the save: what the cat knows and did in the market town. */
export interface TownRecord {
  /** The road east of the village is open. */
  open: boolean
  openDay?: number
  met: Record<string, true>
  talk: Record<string, number>
  seen: { scroll?: true; ferry?: true }
  /** The cook: fish given to her, and whether she leaves the corner gate open. */
  chen?: { fish: number; door: boolean }
}

/** The market town east of the village. */
export interface Outskirts {
  /** Its map's id. */
  id: 'jiaowai'
  /** Its branch of the save, whole. */
  st: () => TownRecord
  /** The road there is open. */
  opened: () => boolean
  /** Opens the road; tells so when asked to. */
  unlock: (tell?: boolean) => void
  dayKey: () => number
  /** Today the stalls stand on the square, and now people trade there. */
  fairDay: () => boolean
  isFair: () => boolean
  /** All shops have their boards up. */
  night: () => boolean
  /** Shows the whole town on one sheet. */
  unroll: () => void
  /** One line of a speaker. */
  say: (name: string, text: string) => void

  hooks: TownHooks
  /** The run over the roofs, while there is one. */
  roofDbg: { state: () => object | null }
  /** Words and deeds of things whose `act` is `jw_` with this kind, and `:` with an id. */
  labels: Record<string, (id: string | undefined, e: Entity) => string | undefined>
  /** `false` leaves the press to an earlier unit. */
  acts: Record<string, (id: string | undefined, e: Entity) => unknown>
  /** Whoever is about; features add theirs when the map has loaded. */
  people: Person[]
  /** Runs after the town has loaded; its things are indexed anew afterwards. Extend it to add yours. */
  onLoad: (world: World) => void
  /** Runs with every step of play in the town. */
  tick: (dt: number) => void

  bridges: Bridge[]
  /** The height of a bridge's middle line at this column, in tiles. */
  deckY: (bridge: Bridge, x: number) => number
  /** How high a bridge lifts whoever stands on that tile, in pixels. */
  liftPx: (tx: number, ty: number) => number
}
