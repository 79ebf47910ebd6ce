import type { Ctx, Picture } from './core/core.types'
import type { ProbeResult } from './cat/cat.types'
import type { Entity, World } from './world/world.types'

/** What callers use of modules that a build may lack; they reach them with `?.`. */
export interface AudioModule {
  /** `how` is a playback rate, or the surface of a "step". */
  sfx: (name: string, how?: number | string) => void
  unlock: () => void
  vol: { music: number; sfx: number }
  /** Puts `vol` into force. */
  applyVolume: () => void
  update: (elapsed: number, env: unknown) => void
  /** Synthesised voices: what, for how many seconds, and whatever else the voice needs. */
  tone: Voice
  burst: Voice
  pluck: Voice
  /** The page's sound output; absent before the first gesture. */
  ctx?: AudioContext
}
type Voice = (what: number, seconds?: number, ...rest: never[]) => void
type GroundPass = (ctx: Ctx, world: World, camX: number, camY: number, w: number, h: number) => void
export interface Fx {
  id: string | null
  gen: number
  tuftsDirty: boolean
  /** Blades of grass scattered over the loaded map. */
  tufts?: { x: number; y: number }[]
  /** Sprites lit by the sun, and shadow silhouettes: others empty them when pictures change or memory is short. */
  litCache: Record<string, Picture>
  silCache: Record<string, Picture>
  level: () => 'high' | 'mid' | 'low'
  autoTune: (frameMs: number, workMs: number) => void
  onLoad: (world: World) => void
  /** Scatters the grass tufts of a map. */
  buildTufts: (world: World) => void
  /** Has the ground under a part of the map baked anew. */
  invalidateRect: (x0: number, y0: number, x1: number, y1: number) => void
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
  /** Only drawn, never a person: what it shows, on which thing and in which of its pictures. */
  ov?: string
  e?: Entity
  k?: number
  inside?: unknown
}
export interface Dialogue {
  /** What a villager says next, by how close the cat is. */
  pick: (villager: string, hearts: number) => readonly [lineId: string, text: string] | null
}
export interface Village {
  /** The villagers of the present load. */
  people: Person[]
  onLoad: (world: World) => void
  update: (dt: number) => void
  visible: () => Person[]
  draw: (ctx: Ctx, p: Person) => void
  drawShadow: (ctx: Ctx, p: Person) => void
  drawWorld: (ctx: Ctx) => void
  /** The person within reach of a point. */
  at: (x: number, y: number) => Person | null
  probe: (x: number, y: number) => ProbeResult | null
  talk: (p: Person) => void
  /** Takes a village find. */
  act: (e: Entity) => void
  /** True when the village handled the entity's interaction. */
  object: (e: Entity) => boolean
  /** The village's commissions as the journal lists them. */
  questRows: () => { name: string; from: string; desc: string; done: boolean }[]
}
export interface Deed {
  placing?: boolean
  draw: (ctx: Ctx) => void
  updateGuide: () => void
  sign: () => void
  /** The construction book; present with the buildings. */
  catalog?: () => void
  mailbox: () => void
  /** The old owner's letter; `reread` hands over nothing. */
  letter: (reread?: boolean) => void
}
export interface Build {
  /** Whether bag and wood shed together hold the materials. */
  has: (need: Record<string, number>) => boolean
  consume: (need: Record<string, number>) => void
  /** Whether a placeable item may stand on the tile. */
  canPlace: (tx: number, ty: number) => boolean
  /** A cup of tea; true when the cat rested. */
  rest: () => boolean
}
export interface Fishing {
  begin: () => void
  update: (dt: number) => void
  /** The button doesn't cast before this time (ms). */
  coolUntil: number
  drawWorld: (ctx: Ctx) => void
}
export interface Outskirts {
  /** Its map's id. */
  id: string
  /** Its pictures are loaded. */
  ready: boolean
  loading: Promise<void> | null
  groundImg: Picture | null
  neededPaths: () => string[]
  ensure: () => Promise<void>
  /** The hidden space or interior whose map is loaded. */
  curSpace: () => { id: string } | null
  /** The rooftop chase. */
  roofDbg?: { state: () => unknown }
}
export interface Vehicles {
  /** What the cat rides or pushes. */
  mounted: () => string | null
}
export interface Town {
  isSailing: () => boolean
  renderTick: (elapsed: number) => void
}
export interface PlatformBridge {
  paused: boolean
}
export interface Quests {
  check: () => void
  progress: (id: string) => number
}
/** The last lines of talk, oldest first. */
export interface TalkLog {
  LOG: [speaker: string, text: string, subtitle: string][]
  showLog: () => void
}
/** Yard pieces put down by a tap on the ground. */
export interface TapPlacement {
  active: () => boolean
}
export interface CloudSaves {
  open: () => void
}
/** The illustrated book of the outskirts. */
export interface BookOfOutskirts {
  /** Shows its shelf. */
  open: () => void
}
