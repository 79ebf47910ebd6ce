import type { BagSlot, CatChoice, State } from './saves/state'
import type { SolarClock } from '../calendar/calendar.types'
import type { MapId } from '../data/maps'
import type { Dir } from '../data/types'

export type Picture = HTMLImageElement | HTMLCanvasElement | ImageBitmap
export type Ctx = CanvasRenderingContext2D

export interface Assets {
  /** Pictures by key: their path under the site, or `terrain:` names for baked grounds. Draw only what is in here. */
  img: Record<string, Picture | undefined>
  /** Settles once every path is in the cache or has failed; never rejects. */
  load: (paths: readonly string[]) => Promise<void>
  /** What start-up loads before the title; features extend it with the pictures that play needs at once. */
  all: () => string[]
  /** What loads only with this map or feature, a map's ground too. */
  of: (name: string) => string[]
  /** Loads that, for the dark behind a fade: settles after 8 s at the latest, and what is late shows when it comes. */
  ready: (name: string) => Promise<void>
}
export interface View {
  /** Size of the drawing surface in logical pixels. */
  w: number
  h: number
  /** Device pixels a logical pixel: always whole. */
  k: number
  dpr: number
  /** Layout pixels of the page a logical pixel. */
  scale: number
  cv?: HTMLCanvasElement
  ctx?: Ctx
  resize: () => void
}
export interface Camera {
  /** World position of the view's top left corner. */
  x: number
  y: number
  lx: number
  ly: number
  shT: number
  shA: number
  /** Shake: added to x, y only for drawing the world. */
  ox: number
  oy: number
  target: () => [x: number, y: number]
  update: (dt: number) => void
  /** Jumps to the cat; call it after loading a map or placing the cat somewhere new. */
  snap: () => void
  shake: (seconds: number, amplitude: number) => void
  /** Shows another place for some seconds, or until the cat walks, then glides back. */
  look: (x: number, y: number, seconds: number) => void
}
/** Where the run stands. */
export interface Run {
  /** The record in memory is the player's own game, not the title's: only then may a save be written. */
  underWay: boolean
  /** The loop plays instead of animating the title. */
  playing: boolean
}

export type Aim = readonly [dx: number, dy: number]
export interface InputDevices {
  /** Keys held now, by name: a character in lower case, or a name such as "Shift"; gamepad buttons use them too. */
  keys: Record<string, boolean | undefined>
  /** Names that went down since the last step; a caller that acts on one clears it. */
  pressed: Record<string, boolean | undefined>
  released: Record<string, boolean | undefined>
  move: { x: number; y: number; run: boolean }
  touch: boolean
  stick: { id: number | null; ox: number; oy: number; x: number; y: number; mag: number }
  btn: { use: boolean; act: boolean; pounce: boolean }
  mouse: { x: number; y: number; down: boolean; t: number; in: boolean }
  pad: { x: number; y: number; mag: number } | null
  padPrev: Record<number, boolean | undefined>
  /** Direction of the action button's drag, while it lasts. */
  aim: Aim | null
  /** Aim of the press that just fired: the cat reads and clears it. */
  aimFire: Aim | null
  actTimer: ReturnType<typeof setTimeout> | undefined
  init: () => void
  update: () => void
  endFrame: () => void
  hit: (...names: string[]) => boolean
  up: (...names: string[]) => boolean
  holdUse: () => boolean
  haptic: (pattern: number | number[]) => void
  setTouch: (on: boolean) => void
  resetStick: () => void
  /** Lets go of every on-screen button and re-centres the stick. */
  releaseAll: () => void
  /** Forgets everything held or just pressed, on any device. */
  clear: () => void
}
export interface Clock extends SolarClock {
  /** The clock runs only while this is 0. */
  paused: number
  rate: number
  rt: (gameMinutes: number) => number
  update: (dt: number) => void
  phase: () => string
  shopOpen: () => boolean
  dateText: () => string
  weekday: () => string
}
interface FadeOptions {
  time?: number
  hold?: number
  done?: () => void
}
export interface Transition {
  busy: boolean
  /** Fades out, runs the task fully covered, fades in. Ignored while another fade runs. */
  run: (task: () => void | Promise<void>, options?: FadeOptions) => void
}
export interface Day {
  /** What the cat wakes with. */
  energyAfter: (asleep: number, passedOut: boolean) => number
  sleep: (passedOut?: boolean) => void
  passOut: () => void
}
export interface Envelope {
  kind: string
  at: number
  S: State
}
export interface SaveModule {
  KEY: string
  slot: 1 | 2
  write: (reason: string) => boolean
  read: () => Envelope | null
  clear: () => void
}
export type StartGame = (save?: Envelope | null) => void
export interface TitleFx {
  setSeason: (season: number) => void
}

export type Stops = readonly [dark: string, middle: string, light: string]
export interface Coat {
  name: string
  body?: Stops
  pale?: Stops
  spots?: Stops
}
export interface Cats {
  COATS: Record<string, Coat>
  order: string[]
  /** The coat worn now. */
  coat: string
  recolor: (
    source: Picture,
    coat: string,
    frameW: number,
    frameH: number,
    tools?: boolean,
  ) => HTMLCanvasElement
  sheet: (coat?: string) => Picture | undefined
  /** The cat sitting and looking at us, as the address of a picture of one frame. Page styles have the worn one as --cat. */
  face: (coat?: string) => string
  /** Puts the coat on: every drawing of the cat follows. */
  apply: (coat?: string) => void
}
export interface Creation {
  /** The cat chosen for the next new game. */
  pending?: CatChoice
  create: { COATS: Cats['COATS']; read: (slot: 1 | 2) => Envelope | null }
  img: (path: string) => Picture | undefined
}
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
export interface MemoryTrim {
  trim: (level: number) => void
}
export interface GroundRelease {
  /** Releases so far. */
  freed: number
  /** Lets go of the large ground pictures that the given map doesn't need. */
  release: (map: string) => void
  /**
   * Settles in the dark, before `world.load`, once the map's pictures are there or 8 s have passed: false when its
   * ground is still missing.
   */
  ready: (map: MapId) => Promise<boolean>
}
export interface Lifecycle {
  ran: number
  skipped: number
  stat: () => Record<'intervals' | 'toasts' | 'floats' | 'nodes' | 'hudRan' | 'hudSkipped' | 'heap', number>
}
export interface SceneWarm {
  warm: () => void
}
export interface Stick {
  idle: () => void
  center: () => [x: number, y: number]
  apply: () => void
}
export interface StickSettings {
  mode: 'free' | 'fixed'
  x: number | null
  y: number | null
  op: number
  apply: () => void
  save: () => void
  /** The rows for the settings page, after its stick-size row. */
  group: () => HTMLElement
  /** Opens the layer on which the fixed stick is placed. */
  edit: () => void
}
export type { BagSlot, Dir }
