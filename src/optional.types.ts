import type { Ctx, Picture } from './core/core.types'
import type { Entity, World } from './world/world.types'

/** What callers use of modules that a build may lack; they reach them with `?.`. */
export interface AudioModule {
  sfx: (name: string, rate?: number) => void
  unlock: () => void
  update: (elapsed: number, env: unknown) => void
}
type GroundPass = (ctx: Ctx, world: World, camX: number, camY: number, w: number, h: number) => void
export interface Fx {
  id: string | null
  gen: number
  tuftsDirty: boolean
  level: () => 'high' | 'mid' | 'low'
  autoTune: (frameMs: number, workMs: number) => void
  onLoad: (world: World) => void
  drawGround: GroundPass
  drawReflections: GroundPass
  drawTufts: GroundPass
  drawDynamicShadows: GroundPass
  drawDapple: GroundPass
  drawAir: GroundPass
  /** Lamp streaks on the water, after the light map. */
  finish: (ctx: Ctx, w: number, h: number, world: World) => void
  /** The picture lit from the sun's side. */
  lit: (path: string) => Picture | undefined
  /** A roof or crown with a soft round window round the cat, deeper with k (0 to 1). */
  cutout: (picture: Picture, e: Entity, k: number) => Picture
}
/** A person to draw; `x` and `y` in tiles. */
export interface Person {
  id: string
  name?: string
  x: number
  y: number
  sortBias?: number
  walker?: boolean
  /** Drawn over the map by the interface, not a person of the map. */
  overlay?: boolean
}
export interface Village {
  onLoad: (world: World) => void
  update: (dt: number) => void
  visible: () => Person[]
  draw: (ctx: Ctx, p: Person) => void
  drawShadow: (ctx: Ctx, p: Person) => void
  drawWorld: (ctx: Ctx) => void
}
export interface Deed { placing?: boolean; draw: (ctx: Ctx) => void; updateGuide: () => void }
export interface Build {}
export interface Fishing { drawWorld: (ctx: Ctx) => void }
export interface Outskirts {}
export interface Town { isSailing: () => boolean; renderTick: (elapsed: number) => void }
export interface PlatformBridge { paused: boolean }
export interface Quests { check: () => void; progress: (id: string) => number }
