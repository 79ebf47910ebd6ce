import type { Line } from '../../interface/interface.types'
import type { Entity } from '../../world/world.types'

/** The commissions that count what the cat does anywhere. */
export interface Quests {
  start: (id: string, silent?: boolean) => void
  check: () => void
  /** Pays and settles a finished one. */
  finish: (id: string) => void
  progress: (id: string) => number
}
export interface CommissionState {
  step: number
  /** Progress within the step. */
  n?: number
  /** The places already done. */
  got?: number[]
  done?: boolean
  /** The day of the last work at the bellows. */
  last?: number
}
/** Of `village`: what villagers ask of the cat. */
export interface Commissions {
  /** A commission's record; nothing before it began. */
  q: (quest: string) => CommissionState | null | undefined
  /** Begins a commission, or offers it during a talk. */
  start: (quest: string, lines: readonly Line[]) => void
  /** Tells the next part of a commission and moves it on. */
  step: (quest: string, lines: readonly Line[]) => void
  /** Pays and settles it, then lets the villager speak. */
  finish: (quest: string, lines: readonly Line[]) => void
  /** As the journal lists them. */
  questRows: () => { quest?: string; name: string; from: string; desc: string; done: boolean }[]
  /** Takes a village find. */
  act: (e: Entity) => void
  /** Places its finds and blockages anew. */
  refresh: () => void
}
/** Of `errands`: the smithy's bellows, for whoever learns there. */
export interface Bellows {
  bellows: () => void
}
