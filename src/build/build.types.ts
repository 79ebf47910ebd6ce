import type { YardPiece } from '../core/saves/state'

/** Yard pieces put down by a tap on the ground. */
export interface TapPlacement {
  active: () => boolean
}
/** Of `v192`: paths and pieces laid in the yard. */
export interface YardLayout {
  pathAt: (tx: number, ty: number) => string | null
  pieceAt: (tx: number, ty: number) => YardPiece | null
  /** Puts the pieces' entities into the world anew. */
  addPieces?: () => void
}
