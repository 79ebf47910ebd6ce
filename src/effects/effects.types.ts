import type { Ctx, Picture } from '../core/core.types'
import type { Entity, World } from '../world/world.types'
import type { Detail, Puddle } from './ground/scatter'
import type { Tuft } from './ground/tufts'
import type { Copies } from './things/copies'

/** In world coordinates, under or among what stands there; (camX, camY) is the view's top left corner. */
type WorldPass = (ctx: Ctx, world: World, camX: number, camY: number, w: number, h: number) => void

/** What is baked of a map when it loads. */
export interface GroundBake {
  /** The map that was baked last. */
  id: string | null
  /** Raised by whoever changes the look of the whole ground: all that was painted of it is stale then. */
  gen: number
  /** The grass is scattered anew before it is next drawn. */
  tuftsDirty: boolean
  /** Pebbles, flowers and fallen leaves. */
  detail: Detail
  tufts: Tuft[]
  puddles: Puddle[]
  hasWater: boolean
  /** Also for whoever changes a loaded map. */
  onLoad: (world: World) => void
  /** Scatters the grass tufts of a map. */
  buildTufts: (world: World) => void
  /** Has the ground under a part of the map painted anew. */
  invalidateRect: (x0: number, y0: number, x1: number, y1: number) => void
  /** Settles when what the view shows of the land is painted. */
  landReady: () => Promise<void>
  /** Lays today's snow and ice over a picture of the map's whole ground. */
  drawSeason: (ctx: Ctx) => void
  /** The pieces of it (`SIZE`) that have been painted since this was last asked. */
  freshLand: () => [tx: number, ty: number][]
}
/** What the world's draw asks for in every frame, in this order. A feature may take a pass over for its own map. */
export interface FramePasses {
  drawGround: WorldPass
  drawReflections: WorldPass
  drawTufts: WorldPass
  drawDynamicShadows: WorldPass
  drawDapple: WorldPass
  drawAir: WorldPass
  /** Over the whole screen, after the light: lamp streaks on the water. */
  finish: (ctx: Ctx, w: number, h: number, world: World) => void
}
export interface LitSprites {
  /** Sprites lit by the sun, and shadow silhouettes; `dropCopies` empties them when memory is short. */
  litCache: Copies
  silCache: Copies
  /** The picture lit from the sun's side. */
  lit: (path: string) => Picture | undefined
  /** A roof or crown with a soft round window round the cat, deeper with k (0 to 1). */
  cutout: (picture: Picture, e: Entity, k: number) => Picture
}

/** Where the sun stands. */
export interface Sun {
  /** From -1 at sunrise to 1 at sunset. */
  s: number
  /** How strong the shadows are. */
  alpha: number
  /** A point dy below a thing's foot throws its shadow to (kx * dy, ky * dy) from the foot. */
  kx: number
  ky: number
  /** The warmth of a low sun, 0 to 1. */
  golden: number
}
type ScreenPass = (ctx: Ctx, vw: number, vh: number, camX: number, camY: number) => void
/** Of `world`: light and weather. A feature may take a pass over for its own map. */
export interface LightPasses {
  /** None at night, indoors, in rain and in snow. */
  sun: () => Sun | null
  /** Warm ground under the lanterns, in world coordinates. */
  drawGroundLight: (ctx: Ctx, camX: number, camY: number, vw: number, vh: number) => void
  /** These three lie over the finished picture, in this order. */
  drawCloudShadows: ScreenPass
  drawWeather: ScreenPass
  drawLight: ScreenPass
  /** Darkens the edges of the screen. */
  edgeVignette: (ctx: Ctx, vw: number, vh: number) => void
}
