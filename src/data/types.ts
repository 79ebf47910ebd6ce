import type { Act } from './acts'
import type { ItemType } from './cat/belongings'
import type { MapId } from './maps'

export type Dir = 'up' | 'down' | 'left' | 'right'
export type WeatherCode = 'sun' | 'cloud' | 'rain' | 'snow'
export type Box = readonly [x0: number, y0: number, x1: number, y1: number]
export type Point = readonly [x: number, y: number]

export interface ItemDef {
  name: string
  type: ItemType
  desc?: string
  price?: number
  sell?: number
  energy?: number
  maxDur?: number
  crop?: string
  equip?: 'back' | 'coat'
  grain?: boolean
  quality?: boolean
  base?: string
}
export interface CropDef {
  name: string
  days: number
  seasons: number[]
  item: string
  row: number
}
export interface SolarTerm {
  /** 0 to 23, through the year. */
  idx: number
  name: string
  season: number
  /** Its first day in the season. */
  day: number
  /** Sunrise and sunset of that day, in hours; other days lie between two terms. */
  rise: number
  set: number
  /** The tone of its weather, what it offers, what is good and what is bad to do; `ji` may be empty. */
  wx: string
  goods: string
  yi: string
  ji: string
  note: string
}

/** One thing that can stand in a map; positions are relative to its own picture. */
export interface SpriteDef {
  body?: string
  top?: string
  w: number
  h: number
  foot: Point
  collide?: Box
  fade?: boolean
  flat?: boolean
  frames?: number
  light?: readonly Point[]
  /** Its shade is part of its picture. */
  shaded?: true
  /** The lowest rows stand under water. */
  sink?: number
  /** The water beside it shows no mirror image of it. */
  unmirrored?: true
  /** The map or feature that its pictures load with; without one they load before the title. */
  loads?: string
}

/** A placed thing; features may give it fields of their own. */
export interface MapObject {
  t: string
  x: number
  y: number
  act?: Act
  id?: string
  deco?: boolean | 1
  box?: Box
  nb?: boolean
  /** 1 keeps to land and runs from the cat, 2 keeps to water. */
  critter?: 1 | 2
}
export interface WarpTarget {
  map: MapId
  x: number
  y: number
  dir: Dir
}
/** A zone that leads elsewhere when the cat's foot enters it facing the right way. */
interface MapTrigger {
  rect: Box
  need?: Dir
  warp: WarpTarget
}
export interface DebrisSpot {
  t: string
  tx: number
  ty: number
}
export interface MapDef {
  name: string
  w: number
  h: number
  ground: string
  outdoor: boolean
  /** Its water stays open in deep winter. */
  neverFreezes?: true
  solid: string[]
  water: string[]
  /** One terrain letter a tile. */
  types: string[]
  diggable: Box[]
  objects: MapObject[]
  debris: DebrisSpot[]
  preTilled: Point[]
  triggers: MapTrigger[]
  spawn: { x: number; y: number; dir: Dir }
  bedSpot?: { x: number; y: number }
  npcs: { id: string; x: number; y: number; dir: Dir }[]
  /** What the full-screen map names, at tiles. */
  places?: readonly (readonly [text: string, tx: number, ty: number])[]
  /** What the place sounds like. */
  ambient: 'outdoor' | 'indoor' | 'cave'
  /** High up: more wind and birds, gravel and leaves underfoot, thinner fog. */
  high?: true
  /** A town with music in its streets; in tiles, its river's column and the middle of its market. */
  town?: { river: number; market: Point }
  /**
   * Its ground takes over 20 MB, so it leaves the memory with the cat: after so many ms, and not while the cat is on
   * the maps named here, from where it comes back.
   */
  large?: { keptIn?: readonly MapId[]; keptFor?: number }
}

export interface FishDef {
  id: string
  loc: string
  seasons: number[]
  t: Point
  weather: WeatherCode[]
  w: number
  diff: number
  move: 'smooth' | 'dart' | 'mixed'
}
interface QuestDef {
  name: string
  from: string
  desc: string
  goal: { stat: string; n: number }
  reward: { item?: string; n?: number; copper?: number }
  auto?: boolean
}

/**
 * The game's tables. A feature with a table of its own adds it from its data file with
 * `declare module '../types' { interface Tables { … } }`.
 */
export interface Tables {
  cfg: {
    tile: number
    logicalH: number
    minutePerSec: number
    dayStart: number
    passOut: number
    walkSpeed: number
    runSpeed: number
    tiredMul: number
    maxEnergy: number
    canCapacity: number
    startCopper: number
    seasonDays: number
    footCollider: Box
    sensorDist: number
    cameraAnchorY: number
    fadeTime: number
  }
  seasons: string[]
  weekdays: string[]
  items: Record<string, ItemDef>
  crops: Record<string, CropDef>
  fish: FishDef[]
  weather: {
    fixed: Record<number, WeatherCode>
    names: Record<WeatherCode, string>
    seasonOdds: { sun: number; cloud: number; rain: number }[]
    termRainDelta: Record<string, number>
    termFog: Record<string, number>
  }
  repairCost: Record<string, number>
  /** The village store; its seeds follow the season and stand in no list. */
  shop: { open: number; close: number; stock: string[] }
  quests: Record<string, QuestDef>
  solarTerms: SolarTerm[]
}
export interface NpcSheet {
  sheet: string
  fw: number
  fh: number
  foot: Point
  frames: number
}
/** A sheet of animals or poses: rows by name, and how many frames each has. */
export interface PoseSheet {
  sheet: string
  fw: number
  fh: number
  foot: Point
  rows: Record<string, number>
  n: readonly number[]
}
/** Which picture stands for what, and how it is placed. Features add sub-records like `Tables`. */
export interface Manifest {
  objects: Record<string, SpriteDef>
  /** Sheets and other pictures that load with a map or feature. */
  later: { loads: string; pictures: readonly string[] }[]
  npc: Record<string, NpcSheet>
  crops: { sheet: string }
  items: { sheet: string; index: Record<string, Point> }
  soil: string
  ui: { sheet: string; index: Record<string, Point> }
}
