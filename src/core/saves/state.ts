import type { Dir, WeatherCode } from '../../data/types'

export interface BagSlot {
  id: string
  n: number
  dur?: number
}

/**
 * One game, whole: plain values only, so that it can be written as text and read back unchanged.
 * A feature adds its own branch from its own file with
 * `declare module './state' { interface State { v114: … } }`, next to its defaults and its migration.
 */
export interface State {
  v: 1
  day: number
  season: number
  year: number
  minutes: number
  weather: WeatherCode
  tomorrow: WeatherCode
  copper: number
  energy: number
  maxEnergy: number
  water: number
  inv: (BagSlot | null)[]
  sel: number
  map: string
  x: number
  y: number
  dir: Dir
  farm: FarmState
  shipped: { id: string; n: number; p?: number }[]
  quests: Record<string, 'active' | 'ready' | 'done'>
  vq: Record<string, unknown>
  vrel: Record<string, Relation>
  vflags: Record<string, unknown>
  stats: { cleared: number; fish: number; earned: number } & Record<string, number>
  flags: Record<string, boolean | number | string | undefined>
  rel: { afu: { pts: number; talked: number; gift: number } }
  settings: Settings
  cat: CatChoice
}
/** How the cat stands with a villager; a hundred points are a heart. */
export interface Relation {
  pts?: number
  /** The day of the last talk that brought points. */
  talked?: number
  met?: boolean
  /** The remark said last, so that none comes twice in a row. */
  lastLine?: number
}
export interface Settings {
  music: number
  sfx: number
  lowPerf: boolean
  fps: number
  stickR: number
  lazyMode: boolean
  fx?: 'auto' | 'high' | 'mid' | 'low'
  vibrate?: boolean
  tipScale?: number
}
export interface CatChoice {
  name: string
  coat: string
  pattern: string
  eye: number
}

/** The yard. Farming features add their keys the same way as to `State`. */
export interface FarmState {
  level: number
  soil: Record<string, Soil>
  debris: DebrisRecord[]
  forge: boolean
  storage: boolean
  tea: boolean
  teaDay: number
  placed: PlacedDecor[]
  granaryBuilt: boolean
  sitePositions: Record<string, { x: number; y: number }>
}
/** A fence panel, lantern or ornament; `tx`, `ty` is the left one of its lowest tiles. */
export interface PlacedDecor {
  t: string
  tx: number
  ty: number
  ori?: 'h' | 'v'
}
export interface DebrisRecord {
  t: string
  tx: number
  ty: number
}
export interface Soil {
  wet: boolean
  handWet?: boolean
  canalWet?: boolean
  crop: Crop | null
  fert?: number
  paddy?: 1
}
export interface Crop {
  id: string
  days: number
  stage: number
  dead?: boolean
}
