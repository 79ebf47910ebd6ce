import type { Ctx, Picture } from '../core/core.types'
import type { DebrisRecord } from '../core/state'
import type { Rect } from '../core/util'
import type { MapDef, MapObject, SpriteDef, WarpTarget } from '../data/types'
export type { WarpTarget }

/** A thing in the loaded map, placed by the point where it touches the ground. Features add fields of their own. */
export interface Entity {
  kind: string
  t: string
  x: number
  y: number
  s: SpriteDef
  act?: string
  id?: string
  deco?: boolean
  fade: number
  sx: number
  sy: number
  flat?: boolean
  rect?: Rect
  /** Answers the interaction query but doesn't block. */
  nb?: boolean
  hidden?: boolean
  critter?: 1 | 2
  anim?: boolean
  fps?: number
  frame?: number
  flip?: boolean
  tx?: number
  ty?: number
  ref?: DebrisRecord
  dtype?: string
  buildMarker?: string
}
export interface LightSource { x: number; y: number; r: number; win: boolean; e?: Entity }
export type BurstKind = 'dirt' | 'water' | 'leaf' | 'stone' | 'spark' | 'wood' | (string & {})

export interface World {
  id: string | null
  map: MapDef | null
  img?: Picture
  meadow: Picture | null
  solid: boolean[][]
  water: boolean[][]
  ents: Entity[]
  buckets: Record<string, Entity[]>
  lights: LightSource[]
  npcs: Record<string, unknown>[]
  time: number
  lite?: boolean
  load: (id: string) => void
  addObj: (t: string, x: number, y: number, o?: Partial<MapObject>) => Entity | null
  addDebris: (d: DebrisRecord) => Entity | null
  removeEnt: (e: Entity) => void
  rebuild: () => void
  refreshSites: (rebuild?: boolean) => void
  refreshForge: (rebuild?: boolean) => void
  addFarmFences: () => void
  rebuildFarmFences: () => void
  inBounds: (tx: number, ty: number) => boolean
  tileSolid: (tx: number, ty: number) => boolean
  isWater: (tx: number, ty: number) => boolean
  rectBlocked: (r: Rect) => boolean
  tileHasBlocker: (tx: number, ty: number) => boolean
  entAtTile: (tx: number, ty: number) => Entity | null
  actAt: (x: number, y: number) => Entity | null
  diggable: (tx: number, ty: number) => boolean
  waterNear: (x: number, y: number, r: number) => number
  update: (dt: number) => void
  burst: (x: number, y: number, kind: BurstKind, n?: number) => void
  draw: (ctx: Ctx, camX: number, camY: number, w: number, h: number) => void
  drawBody: (ctx: Ctx, e: Entity, raw?: boolean) => void
}
export interface TerrainModule {}
export interface BigMap { open: boolean; show: () => void; hide: () => void; draw: () => void }
