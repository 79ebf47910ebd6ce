import type { Ctx } from '../core/core.types'
import type { BagSlot, Crop, DebrisRecord, Soil, State } from '../core/saves/state'
import type { Rect } from '../core/util'
import type { PreviewInfo } from '../cat/cat.types'
import type { Entity, World } from '../world/world.types'

export interface Plot {
  name: string
  rect: Rect
  cost: number
}

/** The yard's soil: what can be tilled, what grows on it, and its night. */
export interface Farm {
  plots: Plot[]
  /** Index of the plot that belongs to the cat: always the last, the whole yard. */
  level: () => number
  next: () => Plot | null
  uncleared: () => DebrisRecord[]
  expand: () => boolean
  inRect: (tx: number, ty: number, r: Rect) => boolean
  owned: (tx: number, ty: number) => boolean
  soilAt: (tx: number, ty: number) => Soil | null
  canTill: (tx: number, ty: number) => boolean
  /** Why a tile can't be tilled, in the player's words; empty when nothing stands in the way. */
  reason: (tx: number, ty: number) => string
  till: (tx: number, ty: number) => void
  /** Never takes the seed from the bag. */
  plant: (tx: number, ty: number, seed: string) => 'ok' | 'season' | 'occupied'
  water: (tx: number, ty: number) => boolean
  /** Takes a ripe crop into the bag or clears a dead one. */
  harvest: (tx: number, ty: number) => boolean
  /** Turns an empty paddy back into a dry field. */
  unPaddy: (tx: number, ty: number) => boolean
  /** The yard's whole night, once a day change; `rain` is the new day's. Layers join through `nightLayer`. */
  nightly: (rain: boolean) => void
}

/** Interaction hooks, the migration chain, and what runs with every load, step, draw and night. */
export interface FarmLayer {
  /** Completes a fresh or loaded record; features extend it with their own defaults. Safe to run twice. */
  migrate: (S: State) => State

  /** A non-empty text makes the action button interact with the entity. */
  label: (e: Entity) => string | null
  /** Performs an entity's interaction; true when handled. */
  act: (e: Entity) => boolean
  /** What an item would do on a tile; null leaves it to the cat's own tool rules. */
  preview: (item: string, tx: number, ty: number) => PreviewInfo | null
  /** Uses the item in hand; true when performed, started or refused with a message. */
  useItem: (slot: BagSlot, tx: number, ty: number) => boolean

  onLoad: (world: World) => void
  update: (dt: number) => void
  drawGround: (ctx: Ctx, world: World, tx0: number, ty0: number, tx1: number, ty1: number) => void

  dayKey: () => number
  /** Weather of the day that just ended; set before the calendar moves, not saved. */
  prevWx: State['weather'] | null

  /** The upkeep step of the yard's night. */
  nightly: () => void
}

/** The yard's ground: ownership, wild land, and what is drawn on it. */
export interface Yard {
  yard: Rect
  st: () => State['v192'] | null
  ensureWild: (S: State) => void
  /** Marks the wild-ground overlay around one tile, or everywhere, for baking anew. */
  landDirty: (tx?: number, ty?: number) => void
  drawLand: (ctx: Ctx, world: World, tx0: number, ty0: number, tx1: number, ty1: number) => void
  /** Set whenever the debris list changed. */
  wildDirty: boolean
  /** Drawn over all earlier ground of the farm: paddies, ripples, then paths. */
  drawMore: (ctx: Ctx, world: World, tx0: number, ty0: number, tx1: number, ty1: number) => void
  drawPaddy: (ctx: Ctx, world: World, tx0: number, ty0: number, tx1: number, ty1: number) => void
}
/** Crop tags and the quick stroke of the can. */
export interface FieldCare {
  opt: { days: boolean; remind: boolean }
  setOpt: (key: 'days' | 'remind', on: boolean) => void
  st: () => State['v191']['cook']
  /** Nights until it is ripe, -1 when it won't be; `covered` is a bed under its mat tonight. */
  daysLeft: (crop: Crop, covered?: boolean) => number
  waterSwing: (tx: number, ty: number) => void
}
