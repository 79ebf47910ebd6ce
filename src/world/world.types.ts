import type { Act } from '../data/acts'
import type { MapId } from '../data/maps'
import type { Ctx, Picture } from '../core/core.types'
import type { DebrisRecord } from '../core/saves/state'
import type { Rect } from '../core/util'
import type { MapDef, MapObject, SpriteDef } from '../data/types'
import type { LightPasses } from '../effects/effects.types'

/** A thing in the loaded map, placed by the point where it touches the ground. Features add fields of their own. */
export interface Entity {
  /** 'obj', 'debris', or a feature's own word. */
  kind: string
  /** The sprite's key. */
  t: string
  x: number
  y: number
  /** Shared by all entities of a key: to change one entity's look, give it another record and set `sx`, `sy` anew. */
  s: SpriteDef
  act?: Act
  id?: string
  /** Edge scenery: no mark on the minimap, no contact shadow. */
  deco?: boolean | 1
  /** How much of the roof or crown shows: 1, or down to 0.45 while the cat is behind it. */
  fade: number
  /** Where the picture's top left corner is drawn. */
  sx: number
  sy: number
  flat?: boolean
  /** Blocks, and answers the interaction query. */
  rect?: Rect
  /** Answers the interaction query but doesn't block. */
  nb?: boolean
  /** Never drawn; blocks and answers all the same. */
  hidden?: boolean
  critter?: 1 | 2
  anim?: boolean
  /** Frames a second while `anim` is set; 7 when absent. */
  fps?: number
  /** A fixed frame; wins over `anim`. */
  frame?: number
  flip?: boolean
  /** Its opacity, asked at every drawing. */
  alpha?: number | (() => number)
  /** Debris: its tile, its record in the state, and its sort ("weed", "stone", "twig"…). */
  tx?: number
  ty?: number
  ref?: DebrisRecord
  dtype?: string
  buildMarker?: string
}
/** Whatever is drawn by depth and is no entity; features declare theirs with `standing` of `core/declare.ts`. */
export interface Standing {
  /** Its foot in pixels of the map: things further down are drawn later. */
  y: number
  /** With it, nothing is drawn while the view is elsewhere. */
  x?: number
  draw: (ctx: Ctx) => void
  /** On the ground, below everything that stands. */
  shadow?: (ctx: Ctx) => void
}
/** What a thing is given when it is placed: its box, and any field of its own. */
export type Placement = Partial<MapObject & Entity>
export interface LightSource {
  x: number
  y: number
  r: number
  win: boolean
  torch?: boolean
  e?: Entity
}
type BurstKind = 'dirt' | 'water' | 'leaf' | 'stone' | 'spark' | 'wood' | (string & {})
export type Surface = 'grass' | 'dirt' | 'stone' | 'wood'

export interface Butterfly {
  x: number
  y: number
  vx: number
  vy: number
  t: number
  col: string
  flee: number
  h: number
}
/** Stays at home; whoever draws it moves it round that point by `p`. */
interface Firefly {
  x: number
  y: number
  p: number
}
interface Bird {
  x: number
  y: number
  x0: number
  y0: number
  dir: 1 | -1
  t: number
  life: number
}
export interface Squirrel {
  x: number
  y: number
  homeX: number
  homeY: number
  dir: 1 | -1
  t: number
  wait: number
}
export interface Particle {
  x: number
  y: number
  vx: number
  vy: number
  g: number
  t: number
  life: number
  c: string
  s: number
  leaf?: boolean
  /** It sways on its way down, from this phase on. */
  drifts?: number
  angle?: number
}
interface Ripple {
  x: number
  y: number
  /** Its age; below 0 it is still to come. */
  t: number
  /** Pixels that it grows a second; 10 when absent. */
  wide?: number
}
export interface Point2 {
  x: number
  y: number
}

/** The one loaded map. */
export interface World extends LightPasses {
  id: MapId | null
  /** The record of `MAPS` itself: what is changed here lasts while the program runs. */
  map: MapDef | null
  img?: Picture
  meadow: Picture | null
  /** Copies made by every load, [ty][tx]. */
  solid: boolean[][]
  water: boolean[][]
  /** In placing order. Whoever changes which entities exist, their `rect` or their `nb` calls `rebuild` afterwards. */
  ents: Entity[]
  /** Blocking entities by the tiles their boxes cover. */
  buckets: Record<string, Entity[]>
  lights: LightSource[]
  npcs: Record<string, unknown>[]
  particles: Particle[]
  ripples: Ripple[]
  butterflies: Butterfly[]
  fireflies: Firefly[]
  birds: Bird[]
  squirrels: Squirrel[]
  birdWait: number
  critterDay: boolean
  /** Seconds; all movement of the world that isn't simulated is a function of it. */
  time: number
  /** Set while many entities are added in one go: `rebuild` then leaves the baked ground alone. */
  lite?: boolean
  /** The map's water is ice today. */
  readonly frozen: boolean
  /** Draws without weather and the light of the hour, for a picture that must be read. */
  plain?: boolean
  /** The surface of the draw in progress, by which others tell it from drawing into pictures of their own. */
  ctxMain: Ctx | null

  /** Builds the world of a map. Doesn't place the cat: callers follow it with `player.place` and `camera.snap`. */
  load: (id: MapId) => void
  /** Puts a thing down by its foot point. All that `o` says of it stays with it. */
  addObj: (t: string, x: number, y: number, o?: Placement) => Entity | null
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
  /** What a foot stands on at a point. */
  surface: (px: number, py: number) => Surface
  rectBlocked: (r: Rect, ignore?: Entity | null) => boolean
  tileHasBlocker: (tx: number, ty: number) => boolean
  /** The debris on a tile. */
  entAtTile: (tx: number, ty: number) => Entity | null
  actAt: (x: number, y: number) => Entity | null
  diggable: (tx: number, ty: number) => boolean
  /** Share of water, 0 to 1, within `r` pixels of a point. */
  waterNear: (x: number, y: number, r: number) => number

  update: (dt: number) => void
  spawnCritters: () => void
  newButterfly: () => Butterfly
  burst: (x: number, y: number, kind: BurstKind, n?: number) => void
  footstep: (
    x: number,
    y: number,
    surface: Surface | (string & {}),
    running: boolean,
    dir: readonly [number, number],
  ) => void

  /** One frame. `cam` is the world point at the view's top left corner. */
  draw: (ctx: Ctx, cam: Point2, vw: number, vh: number) => void
  /** `raw`: the plain picture, neither lit by the sun nor tinted under water. */
  drawBody: (ctx: Ctx, e: Entity, raw?: boolean) => void
  /** Adds all that stands without being an entity, a person or the cat. */
  standing: (all: Standing[]) => void
  drawSquirrel: (ctx: Ctx, s: Squirrel) => void
  drawBird: (ctx: Ctx, b: Bird) => void
}
