import type { Ctx } from '../core/core.types'
import type { YardPiece } from '../core/saves/state'
import type { Materials } from '../data/build/build.types'

/** Of `build`: what building and crafting takes. */
export interface MaterialStore {
  /** Whether bag and wood shed together hold the materials. */
  has: (need: Materials) => boolean
  consume: (need: Materials) => void
}
/** Of `build`: the forge's table. */
export interface ForgeRecipes {
  /** What the forge makes, by item. */
  recipes?: Record<string, { need: Materials; count?: number }>
}
/** Of `build`: what can be put down or used in the yard. */
export interface YardThings {
  /** Whether a placeable item may stand on the tile. */
  canPlace: (tx: number, ty: number) => boolean
  /** A cup of tea; true when the cat rested. */
  rest: () => boolean
}
/** Of `deed`: choosing a building and its place. */
export interface BuildingPlan {
  placing?: boolean
  draw: (ctx: Ctx) => void
  /** The construction book; present with the buildings. */
  catalog?: () => void
}
/** Of `ui`: the screens of buildings. */
export interface BuildingScreens {
  forge?: () => void
  /** The screen of a building by its site: the wood shed, the tea hut. */
  buildSite?: (site: string) => void
}
/** Of `ui110`: the benches' screen. */
export interface BenchScreens {
  bench?: (bench: 'wood' | 'bamboo') => void
}
/** Yard pieces put down by a tap on the ground. */
export interface TapPlacement {
  active: () => boolean
}
/** Of `v110`. */
export interface Skills {
  /** Whether a recipe or craft has been learnt. */
  knows: (recipe: string) => boolean
  /** True when it was new; says so unless `silent`. */
  learn?: (recipe: string, silent?: boolean) => boolean
}
/** Of `v192`: paths and pieces laid in the yard. */
export interface YardLayout {
  pathAt: (tx: number, ty: number) => string | null
  pieceAt: (tx: number, ty: number) => YardPiece | null
  /** Puts the pieces' entities into the world anew. */
  addPieces?: () => void
}
