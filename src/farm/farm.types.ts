import type { Ctx, Picture } from '../core/core.types'
import type { BagSlot, Crop, Soil, State } from '../core/state'
import type { Rect } from '../core/util'
import type { PreviewInfo } from '../cat/cat.types'
import type { Entity, World } from '../world/world.types'

export interface Plot { name: string; rect: Rect; cost: number }
export interface Farm {
  plots: Plot[]
  level: () => number
  inRect: (tx: number, ty: number, r: Rect) => boolean
  owned: (tx: number, ty: number) => boolean
  soilAt: (tx: number, ty: number) => Soil | null
  canTill: (tx: number, ty: number) => boolean
  /** Why a tile can't be worked, in the player's words; empty when it can. */
  reason: (tx: number, ty: number) => string | null
  till: (tx: number, ty: number) => void
  plant: (tx: number, ty: number, seed: string) => 'ok' | 'season' | 'occupied'
  water: (tx: number, ty: number) => boolean
  harvest: (tx: number, ty: number) => boolean
  unPaddy: (tx: number, ty: number) => boolean
  /** The yard's night; `rain` is the new day's. */
  nightly: (rain: boolean) => void
}
export interface CanalCell { silt?: number; wet?: boolean; gate?: unknown }
/** Interaction hooks, the migration chain, the yard's objects and the carried load. */
export interface FarmLayer {
  migrate: (S: State) => State
  label: (e: Entity) => string | null
  act: (e: Entity) => boolean
  preview: (item: string, tx: number, ty: number) => PreviewInfo | null
  useItem: (slot: BagSlot, tx: number, ty: number) => boolean
  onLoad: (world: World) => void
  update: (dt: number) => void
  drawGround: (ctx: Ctx, world: World, tx0: number, ty0: number, tx1: number, ty1: number) => void
  refreshGranary: (world?: World, rebuild?: boolean) => void
  canalAt: (tx: number, ty: number) => CanalCell | null
  cropCol: (crop: Crop) => number
  knows: (recipe: string) => boolean
  load: () => number
  cap: () => number
  room: () => number
  bulk: (id: string) => boolean
  hasBasket: () => boolean
  handCarry: () => boolean
  canRun: () => boolean
  speedMul: () => number
  drawCarry: (ctx: Ctx, cat: unknown, front: boolean) => void
}
export interface ResourceSpots { resourcePoints: (type: string, points: [number, number, string][]) => [number, number, string][] }
export interface CropVisual { get: (sheet: Picture, crop: Crop, col: number, row: number) => Picture | null }
