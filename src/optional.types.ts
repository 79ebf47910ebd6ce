import type { Ctx } from './core/core.types'
import type { World } from './world/world.types'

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
}
export interface Village {}
export interface Deed { placing?: boolean; draw: (ctx: Ctx) => void; updateGuide: () => void }
export interface Build {}
export interface Fishing {}
export interface Outskirts {}
export interface Town { isSailing: () => boolean; renderTick: (elapsed: number) => void }
export interface PlatformBridge { paused: boolean }
