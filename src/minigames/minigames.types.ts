import type { Ctx } from '../core/core.types'
import type { FishDef } from '../data/types'

export interface Fishing {
  begin: () => void
  /** Puts the rod away, whatever the cat was waiting for. */
  end: (message?: string, caught?: boolean) => void
  update: (dt: number) => void
  /** The button doesn't cast before this time (ms). */
  coolUntil: number
  drawWorld: (ctx: Ctx) => void
  /** The fish that bites. */
  pick: () => FishDef
  /** Null while nobody fishes. */
  st: string | null
  /** The bobber, while a cast is out. */
  bob: { x: number; y: number } | null
}
