import type { BagSlot, CatChoice, State } from './state'
import type { Dir, SolarTerm, WeatherCode } from '../data/types'

export type Picture = HTMLImageElement | HTMLCanvasElement | ImageBitmap
export type Ctx = CanvasRenderingContext2D

export interface Assets {
  /** Pictures by key: their path under the site, or `gen:`/`terrain:` names for made ones. */
  img: Record<string, Picture>
  load: (paths: readonly string[], progress?: (done: number, all: number) => void) => Promise<void>
}
export interface View { w: number; h: number; scale: number; cv?: HTMLCanvasElement; ctx?: Ctx }
export interface Camera {
  x: number; y: number; ox: number; oy: number
  update: (dt: number) => void
  snap: () => void
  shake: (seconds: number, amplitude: number) => void
}
export interface InputDevices {
  held: Record<string, boolean>
  /** Names that went down since the last step; a caller that acts on one clears it. */
  pressed: Record<string, boolean>
  move: { x: number; y: number }
  mouse: { x: number; y: number }
  touch: boolean
  init: () => void
  update: () => void
  endFrame: () => void
  hit: (...names: string[]) => boolean
  holdUse: () => boolean
  haptic: (pattern: number | number[]) => void
}
export interface Clock {
  /** The clock runs only while this is 0. */
  paused: number
  rate: number
  rt: (gameMinutes: number) => number
  update: (dt: number) => void
  daylight: () => number
  nightness: () => number
  phase: () => string
  shopOpen: () => boolean
  dateText: () => string
  weekday: () => string
  solarTerm: (season?: number, day?: number) => SolarTerm
  weatherWeights: (season: number, day?: number) => { sun: number; cloud: number; rain: number }
  rollWeather: (day: number, season?: number) => WeatherCode
  sunTimes?: (season?: number, day?: number) => { rise: number; set: number }
}
export interface FadeOptions { time?: number; hold?: number; done?: () => void }
export interface Transition {
  busy: boolean
  /** Fades out, runs the task fully covered, fades in. Ignored while another fade runs. */
  run: (task: () => void | Promise<void>, options?: FadeOptions) => void
}
export interface Day { sleep: (passedOut?: boolean) => void; passOut: () => void }
export interface Envelope { kind: string; at: number; S: State }
export interface SaveModule {
  KEY: string
  slot: 1 | 2
  write: (reason: string) => boolean
  read: () => Envelope | null
  clear: () => void
}
export type StartGame = (save?: Envelope | null) => void
export interface TitleFx {}
export interface Cats { apply: (cat?: CatChoice) => void }
export interface ErrorRecord {
  record: (level: 'E' | 'W' | 'N' | 'A', message: string, source?: string, stack?: string) => void
  crumb: (text?: string) => void
  panel: () => void
  code: () => string
  copy: () => Promise<boolean>
  ver: string
  errs: unknown[]
  crumbs: unknown[]
  last: string
  shown: number
  /** Lets go of every held on-screen button and re-centres the stick. */
  releaseAll: () => void
}
export interface MemoryTrim { trim: (level: number) => void }
export interface GroundRelease { freed: number }
export interface Lifecycle { ran: number; skipped: number; stat: () => Record<string, number> }
export interface SceneWarm { warm: () => void }
export interface Stick { apply: () => void }
export interface StickSettings { apply: () => void; edit: () => void }
export type { BagSlot, Dir }
