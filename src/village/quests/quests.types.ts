import type { Line } from '../../interface/interface.types'
import type { Entity } from '../../world/world.types'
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
  questRows: () => {
    quest?: string
    name: string
    from: string
    desc: string
    done: boolean
    /** Nothing more can be done about it today. */
    waits?: boolean
    /** It can be handed in. */
    ready?: boolean
  }[]
  /** Takes a village find. */
  act: (e: Entity) => void
  /** Places its finds and blockages anew. */
  refresh: () => void
}
