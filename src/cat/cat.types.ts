import type { Aim, Ctx } from '../core/core.types'
import type { BagSlot, YardPiece } from '../core/saves/state'
import type { Rect } from '../core/util'
import type { Dir } from '../data/types'
import type { Markup } from '../interface/kernel/html'
import type { Entity } from '../world/world.types'
import type { VaultPlan } from './steps/vault'
import type { BodySlot } from './bag/worn'
import type { ToolShed } from './bag/tool-shed.panel'

export type Vec = readonly [x: number, y: number]
export type Tile = [tx: number, ty: number]
export type Life = 'sit' | 'groom' | 'sleep'

export interface ProbeResult {
  label: string
  /** Where it leads: seen in place of the usual word. */
  way?: string
  x: number
  y: number
}
/** What the item in hand would do on a tile, or why it can't. */
export interface PreviewInfo {
  tx: number
  ty: number
  ok: boolean
  kind: string
  label: string
  item?: string
  deb?: Entity
}
/** Tells the can's strokes from every other action; the farm gives these two their own pace. */
type ActionKind = 'waterTile' | 'fillCan'
export interface TimedAction {
  anim: string
  t: number
  dur: number
  hitAt: number
  hit?: () => void
  after?: () => void
  kind?: ActionKind
  /** The hit has run. */
  done: boolean
  /** Holding the button never repeats it, and a tap meanwhile is dropped. */
  noRepeat?: boolean
}
interface PounceRecord {
  t: number
  dur: number
  v: Vec
  prog: number
  vault193?: VaultPlan
}

export interface Player {
  /** Foot point in world pixels; below −500 no cat stands on the map. */
  x: number
  y: number
  vx: number
  vy: number
  dir: Dir
  /** Last horizontal facing. */
  lastH: 'left' | 'right'
  /** "move", "life" (an idle pose), "action", "pounce", "fish"; features may own others. */
  state: string
  anim: string
  animT: number
  life: Life | null
  lifeT: number
  idleT: number
  idleSit?: number
  speedNow: number
  stepT: number
  sunT: number
  action: TimedAction | null
  /** Seconds until a held use may repeat; counts on below 0. */
  repeatT: number
  canRepeat: boolean
  /** Seconds for which a tap made during an action is remembered. */
  buffer: number
  pz: PounceRecord | null
  pounceLen: number
  /** The direction back to where the cat came from, until it is let go: no way takes it back at once. */
  held: Dir | null
  popupId: string | null
  popupAt: number

  update: (dt: number) => void
  place: (x: number, y: number, dir?: Dir) => void
  wake: () => void
  /** Moves through the world's collision, sliding round corners. */
  moveBy: (dx: number, dy: number) => void
  /** True when the cat stood in a collider and was moved out. */
  unstick: () => boolean
  collider: (x: number, y: number) => Rect
  tired: () => boolean
  checkTriggers: () => void
  meow: () => void

  frames: (anim: string, dir: Dir) => readonly number[]
  setAnim: (anim: string) => void
  curFrame: () => number
  drawShadow: (ctx: Ctx) => void
  draw: (ctx: Ctx) => void
  drawCursor: (ctx: Ctx) => void
  drawOverhead: (ctx: Ctx) => void
  drawSelectedToolPopup: (ctx: Ctx, cam: { x: number; y: number }, vw: number, vh: number) => boolean

  aimVec: () => Aim | null
  faceAim: () => void
  /** The point ahead of the cat where it looks for something to act on. */
  sensor: () => [x: number, y: number]
  mouseTile: () => Tile | null
  targetTile: () => Tile
  probe: () => ProbeResult | null
  interact: () => void

  smart: () => void
  useTool: () => void
  /** The hit runs once at `hitAt` (a share of the duration), `after` when the action ends. */
  startAction: (
    anim: string,
    dur: number,
    hit?: (() => void) | null,
    hitAt?: number,
    after?: (() => void) | null,
    kind?: ActionKind,
  ) => void
  updateAction: (dt: number) => void
  askEat: (slot: number) => void
  clearDebris: (e: Entity) => void
  facingWater: () => boolean
  toolPreview: (item?: string) => PreviewInfo | null
  smartPreview: () => PreviewInfo | null

  pounceVec: () => Vec
  pounceLand: (v?: Vec) => [x: number, y: number]
  pounce: () => void
  updatePounce: (dt: number) => void
}
/** What a store hands to the transfer panel. */
export interface StoreView {
  name: string
  title: string
  sub: string
  art: string | null
  top?: Markup
  store: (readonly [id: string, n: number])[]
  storeLabel: string
  bagLabel: string
  note: string
  accepts: (id: string) => boolean
  put: (id: string, n: number) => number
  take: (id: string, n: number) => number
  putAll?: () => void
  /** Sorts the record behind the panel. */
  sort: () => void
  rebuild: () => StoreView
  foot?: Markup
}
export type StoreChoice = { store: string } | { bag: number } | null

interface BagScreen {
  sel: number | null
  hold: { from: number; n: number } | null
  drag: { from: number } | null
  press: {
    slot: number
    x: number
    y: number
    id: number
    cell: HTMLElement
    touch: boolean
    scrolled: boolean
  } | null
  hover: number | null
  lastTap: { slot: number; at: number } | null
  selEq: BodySlot | null
}
/** Of `ui`: the screens of buildings that hold something. */
export interface BuildingScreens {
  buildSite: (site: 'storage' | 'tea') => void
}
/** The bag screen and the panels between the bag and a store. */
export interface BagPanels {
  transfer: (view: StoreView, choice?: StoreChoice) => void
  shedPanel: (choice?: StoreChoice) => void
  teaPanel: () => void

  inv: BagScreen
  bag: (tab?: string, refresh?: boolean) => void
  bagBody: () => Markup
  detailHTML: () => Markup
  /** `key` is the number that picks a hotbar slot. */
  slot: (slot: BagSlot | null, attrs?: Markup | null, cls?: string, key?: number) => Markup
  bagNote: () => string
  move: (from: number, to: number, n?: number) => boolean
  quick: (slot: number) => void
  equip: (slot: number) => void
  tap: (slot: number, e?: { shiftKey: boolean }) => void
  bagAct: (key: string) => void
  bindBag: (panel: HTMLElement) => void
  refreshBag: () => void
  ghost: (slot: BagSlot, n: number, x: number, y: number) => void
  ghostAt: (x: number, y: number) => void
  ghostOff: () => void
  flyTo: (slot: number, then: () => void) => void
  stackable: (slot: BagSlot) => boolean
  sel181: () => number | null
  craftBody: () => Markup
}
export interface FieldStores {
  openCrate: (piece?: YardPiece) => void
  crateMove: (id: string, n: number) => void
  shed: ToolShed
}
