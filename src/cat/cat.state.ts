import type { BodySlot } from './bag/worn'
import type { WoodPile } from './bag/wood'

declare module '../core/saves/state' {
  interface State {
    equip: Record<BodySlot, string | null>
    /** What the bag couldn't take, by item. */
    rewards0180?: Record<string, number>
    v116: MountainState
    v181?: CabinState
  }
  interface FarmState {
    /** The wood shed's goods. */
    shed: Record<string, number>
    piles: WoodPile[]
  }
  interface CabinState {
    chest?: (BagSlot | null)[]
  }
}
declare module '../world/world.types' {
  interface Entity {
    pile?: WoodPile
  }
}
