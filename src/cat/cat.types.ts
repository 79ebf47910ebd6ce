import type { Ctx } from '../core/core.types'
import type { BagSlot } from '../core/state'
import type { Dir } from '../data/types'
import type { Entity } from '../world/world.types'

export interface ProbeResult { label: string; x: number; y: number }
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
export interface TimedAction {
  anim: string
  t: number
  dur: number
  hitAt: number
  hit?: () => void
  after?: () => void
  kind?: string
  noRepeat?: boolean
}
export interface Player {
  x: number
  y: number
  vx: number
  vy: number
  dir: Dir
  state: string
  action: TimedAction | null
  repeatT: number
  canRepeat: boolean
  buffer: number
  sensor: () => { x: number; y: number }
  update: (dt: number) => void
  updateAction: (dt: number) => void
  moveBy: (dx: number, dy: number) => void
  place: (x: number, y: number, dir?: Dir) => void
  unstick: () => void
  wake: () => void
  targetTile: () => [tx: number, ty: number]
  probe: () => ProbeResult | null
  toolPreview: (item?: string) => PreviewInfo | null
  smartPreview: () => PreviewInfo | null
  smart: () => void
  interact: () => void
  useTool: () => void
  startAction: (anim: string, dur: number, hit?: () => void, hitAt?: number, after?: () => void, kind?: string) => void
  clearDebris: (e: Entity) => void
  draw: (ctx: Ctx) => void
  drawCursor: (ctx: Ctx) => void
  drawOverhead: (ctx: Ctx) => void
}
export interface Acts { run: (e: Entity) => void }
export interface Inv {
  sel: () => BagSlot | null
  /** Returns how many did not fit. */
  add: (id: string, n?: number, silent?: boolean) => number
  /** Like `add`, but what does not fit waits in the pending store; returns how many were set aside. */
  hold182: (id: string, n?: number, silent?: boolean) => number
  count: (id: string) => number
  takeId: (id: string, n?: number) => boolean
  hold: (id: string) => boolean
  spend: (energy: number) => void
  wear: (tool: string) => boolean
  broken: (tool: string) => boolean
  earn: (copper: number) => void
}
export interface SafeStore {
  fits: (adds: readonly (readonly [string, number])[], takes?: readonly (readonly [string, number])[]) => boolean
  chip: () => void
}
/** Bag screen, tea hut, wood shed and rocks. */
export interface Stores113 {
  bag: (tab?: string, refresh?: boolean) => void
  teaPanel: () => void
  craftBody: () => string
  rockAt: (tx: number, ty: number) => Entity | null
}
