import type { MineState } from '../core/saves/state'

export interface Mine {
  /** Its share of the record. */
  Q: () => MineState
  /** Takes the cat to a floor, by ladder or by basket. */
  go: (floor: number, how?: 'down' | 'up' | 'basket', options?: { after?: () => void }) => void
  /** The pine torch is the item in hand. */
  holdingTorch: () => boolean
  /** An oil lamp is in the bag. */
  hasLamp: () => boolean
  /** A sound of the mine's own. */
  snd: (name: string) => void
}
