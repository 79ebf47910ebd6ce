import type { Ctx, Picture } from '../core/core.types'
import type { Entity, World } from '../world/world.types'

type GroundPass = (ctx: Ctx, world: World, camX: number, camY: number, w: number, h: number) => void

/** How much the device can bear. */
export interface Quality {
  level: () => 'high' | 'mid' | 'low'
  autoTune: (frameMs: number, workMs: number) => void
}
/** What is baked of a map when it loads. */
export interface GroundBake {
  id: string | null
  gen: number
  tuftsDirty: boolean
  /** Blades of grass scattered over the loaded map. */
  tufts?: { x: number; y: number }[]
  onLoad: (world: World) => void
  /** Scatters the grass tufts of a map. */
  buildTufts: (world: World) => void
  /** Has the ground under a part of the map baked anew. */
  invalidateRect: (x0: number, y0: number, x1: number, y1: number) => void
}
/** What is drawn in every frame, in the order of the world's draw. */
export interface FramePasses {
  drawGround: GroundPass
  drawReflections: GroundPass
  drawTufts: GroundPass
  drawDynamicShadows: GroundPass
  drawDapple: GroundPass
  drawAir: GroundPass
  /** Lamp streaks on the water, after the light map. */
  finish: (ctx: Ctx, w: number, h: number, world: World) => void
}
export interface LitSprites {
  /** Sprites lit by the sun, and shadow silhouettes: others empty them when pictures change or memory is short. */
  litCache: Record<string, Picture>
  silCache: Record<string, Picture>
  /** The picture lit from the sun's side. */
  lit: (path: string) => Picture | undefined
  /** A roof or crown with a soft round window round the cat, deeper with k (0 to 1). */
  cutout: (picture: Picture, e: Entity, k: number) => Picture
}
/** Of `world`: light and weather over the finished picture. */
export interface LightPasses {
  drawGroundLight?: (ctx: Ctx, camX: number, camY: number, vw: number, vh: number) => void
  drawCloudShadows?: (ctx: Ctx, vw: number, vh: number, camX: number, camY: number) => void
  drawWeather?: (ctx: Ctx, vw: number, vh: number, camX: number, camY: number) => void
  drawLight?: (ctx: Ctx, vw: number, vh: number, camX: number, camY: number) => void
}
