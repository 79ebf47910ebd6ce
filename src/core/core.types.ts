/*
 * Names the shapes that drawing, aiming and starting a new game share; nothing here runs.
 */
import type { CatChoice } from './saves/state'
import type { Envelope } from './saves/saves'
import type { Cats } from './title/coats'

export type Picture = HTMLImageElement | HTMLCanvasElement | ImageBitmap
export type Ctx = CanvasRenderingContext2D

export type Aim = readonly [dx: number, dy: number]
export interface Creation {
  /** The cat chosen for the next new game. */
  pending?: CatChoice
  create: { COATS: Cats['COATS']; read: (slot: 1 | 2) => Envelope | null }
  /**
   * Callers must be ready for undefined.
   */
  img: (path: string) => Picture | undefined
}
