import type { Picture } from '../core/core.types'

export interface Outskirts {
  /** Its map's id. */
  id: string
  /** Its pictures are loaded. */
  ready: boolean
  loading: Promise<void> | null
  groundImg: Picture | null
  neededPaths: () => string[]
  ensure: () => Promise<void>
  /** The road there is open. */
  opened?: () => boolean
  /** How high a bridge's deck lifts whoever stands on that tile, in pixels. */
  deckLift?: (tx: number, ty: number) => number
}
/** What the cat rides or pushes. */
export interface Vehicles {
  mounted: () => string | null
}
/** The ferry. */
export interface Town {
  isSailing: () => boolean
  renderTick: (elapsed: number) => void
}
/** The illustrated book of the outskirts. */
export interface BookOfOutskirts {
  /** Shows its shelf. */
  open: () => void
}
