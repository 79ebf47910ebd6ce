import type { Aim, Ctx } from '../core/core.types'
import type { BagSlot, State, YardPiece } from '../core/saves/state'
import type { Rect } from '../core/util'
import type { Item } from '../data/tables'
import type { Dir, Point } from '../data/types'
import type { Markup } from '../interface/kernel/html'
import type { Person } from '../village/people/people.types'
import type { Entity, World } from '../world/world.types'
import type { MapDef } from '../data/types'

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
interface VaultPlan {
  start: Vec
  end: Vec
  /** The wall that the leap passes through. */
  permit: ReadonlySet<Entity>
  map: MapDef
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
  /** Where the cat was headed on its way here, until that direction is let go: no way takes it back at once. */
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
export interface Vault {
  plan: (v: Vec) => VaultPlan | null
  emptyCell: (tx: number, ty: number, permit?: ReadonlySet<Entity>) => boolean
  low: (e: Entity) => boolean
  /** Carries the cat to the share `f` of a planned leap; false when something is in the way. */
  fly: (plan: VaultPlan, f: number) => boolean
}
export interface Reticle {
  lastPounce: number
  shown: number
  hitR: number
  land: () => [x: number, y: number]
}
export interface Acts {
  /** Performs an entity's interaction by its kind. */
  run: (e: Entity) => void
}
/** Memory of the hands: held work, the tile last aimed at, fences told to keep quiet. */
export interface HandFeel {
  /** End of the hold-to-work window, 0 while closed. */
  until: number
  last: { item: string; tx: number; ty: number; at: number } | null
  noFence: Record<string, number>
}
export interface Reach {
  /** Whether the entity may answer an interaction at the point. */
  eligible: (e: Entity, x: number, y: number) => boolean
}
export interface LoadPace {
  ratio: () => number
  factor: () => number
}

export interface InHand extends BagSlot {
  /** The item itself, where `id` names the base tool of its family. */
  realId?: string
}
export interface Inv {
  /** Returns how many did not fit. */
  add: <S extends string>(id: Item<S>, n?: number, silent?: boolean) => number
  /** Like `add`, but what does not fit waits in the pending store; returns how many were set aside. */
  hold182: <S extends string>(id: Item<S>, n?: number, silent?: boolean) => number
  take: (slot: number, n?: number) => void
  takeId: <S extends string>(id: Item<S>, n?: number) => void
  /** A tool family's base id counts every member. */
  count: <S extends string>(id: Item<S>) => number
  /** Whether the bag holds any of them; the only question that may name what the game hasn't got yet. */
  has: (...ids: string[]) => boolean
  /** The best member that the bag holds of a tool family, else the id itself. */
  realId: <S extends string>(id: Item<S>) => string
  slotOf: <S extends string>(id: Item<S>) => number
  /** The slot in hand; an upgraded hoe or spade shows the base tool's id. */
  sel: () => InHand | null
  /** Puts an item in hand; false when the bag lacks it. */
  hold: <S extends string>(id: Item<S>) => boolean
  /** Call it after `spend` in the same hit: an upgraded tool gives part of that energy back. False when broken. */
  wear: <S extends string>(tool: Item<S>) => boolean
  broken: <S extends string>(tool: Item<S>) => boolean
  spend: (energy: number) => void
  earn: (copper: number, why?: string) => void
  /** While it runs, a base tool's id means that very tool, not its family. */
  exactly: <T>(run: () => T) => T
}
export type BodySlot = 'back' | 'coat'
export interface Equip {
  slots: Record<BodySlot, string>
  verb: Record<BodySlot, string>
  st: (S?: State) => Record<BodySlot, string | null>
  slotOf: (id: string) => BodySlot | undefined
  has: (id: string) => boolean
  freeSlot: () => number
  wear: (slot: number, quiet?: boolean) => boolean
  /** The bag slot it went to, or false. */
  take: (slot: BodySlot) => number | false
}
type Goods = readonly (readonly [id: string, n?: number])[]
export interface SafeStore {
  /** Whether the bag could take `adds` after `takes` were removed. */
  fits: (adds: Goods, takes?: Goods) => boolean
  hold: Inv['hold182']
  /** Puts goods straight into the pending store, without a word. */
  keep: (id: string, n: number) => void
  claim: () => void
  /** Tools of the first day that the bag lacks. */
  missingTools: () => string[]
  pend: () => Record<string, number>
  pendN: () => number
  chip: () => void
  showList: () => void
  /** Lifts a cat that can't get out to open ground; true when it was moved. */
  rescue: (why: string, cap?: number) => boolean
}
export interface Rewards {
  reward: (id: string, n: number) => void
  claim: () => void
  /** The smith's talk without the business of the mine. */
  smithLesson: (person: Person) => void
}

export interface LoadFigures {
  load: number
  cap: number
  veg: number
  ore: number
  wood: number
}
export interface SingleLoad {
  CAP: { hand: number; basket: number; basket2: number }
  load: () => LoadFigures
  ready: boolean
}

export interface WoodPile {
  x: number
  y: number
  items: Record<string, number>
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
/** Wood on the shoulder, in the shed and in piles. */
export interface WoodStore {
  /** Until when a refused use shows its red marker. */
  badUntil: number
  /** Set by the benches while they make several pieces in a row. */
  benchMode: boolean

  carriedWood: () => number
  woodRoom: () => number
  shed: () => Record<string, number>
  shedOn: () => boolean
  shedCount: () => number
  shedCap: () => number
  toShed: (id: string, n: number) => number
  /** The bag's plain storing: no limit on wood, nothing put on. */
  addRaw: (id: string, n?: number, silent?: boolean) => number
  overflow: (id: string, n: number) => number
  pile: (id: string, n: number) => void
  refreshPiles: (world?: World, rebuild?: boolean) => void
  pileSprites: () => void
  takePile: (pile: WoodPile) => void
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
export interface Sorting {
  /** `fixed` keeps the length of the list; `room` is how many cells the store has. */
  sortArray: (list: (BagSlot | null)[], fixed?: boolean, room?: number) => void
  sortObject: (record: Record<string, number>) => void
  attachSort: (panel: HTMLElement, sort: () => void, reopen: () => void) => void
}
export interface ToolShed {
  POS: { tx: number; ty: number }
  caps: readonly number[]
  titles: readonly string[]
  hints: readonly string[]
  bin: (bin: number) => BagSlot[]
  st: () => BagSlot[]
  list: () => string[]
  open: (bin?: number) => void
  stowSlot: (slot: number) => boolean
  take: (entry: number) => void
}
export interface FieldStores {
  openCrate: (piece?: YardPiece) => void
  crateMove: (id: string, n: number) => void
  shed: ToolShed
}
export type { Point }
