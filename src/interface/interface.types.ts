import type { Picture } from '../core/core.types'
import type { BagSlot, State } from '../core/saves/state'
import type { Markup } from './kernel/html'

/** Plain text is escaped where it is shown; markup goes in as it is. */
export type Text = string | Markup
/** The speaker "cat" is the player's cat; without a speaker the line is told by nobody. */
export type Line = readonly [speaker: string, text: string, subtitle?: string]
/** Put the option that leaves last: Escape picks it. */
export type Option = readonly [label: Text, action?: (() => void) | null]
interface Dialog {
  lines: Line[]
  i: number
  done?: () => void
}
export interface NightReport {
  lines: { name: string; n: number; p: number }[]
  total: number
  lost: number
  passedOut: boolean
  /** False when the night's save could not be written; the summary then says so. */
  saved: boolean
}

export interface Ui {
  /** Open modal elements, oldest first; each holds one count of the clock's `paused`. */
  modals: string[]
  panelName: string | null
  onPanelClose: (() => void) | null
  tab: string
  dlg: Dialog | null
  dlgFull: string
  typing: ReturnType<typeof setInterval> | null
  choiceOpts: readonly Option[] | null
  /** Shown as one toast as soon as the interface is free; add to a waiting message after "　". */
  toastLater: string | null
  /** Pane of the settings page last shown. */
  setPane191: number

  blocking: () => boolean
  open: (modal: string) => void
  close: (modal: string) => void
  /** Takes the screen at once: no close callback, completion or choice action runs. */
  closeAll: () => void

  dialog: (lines: readonly Line[], done?: () => void) => void
  say: (speaker: string, text: string, subtitle?: string, done?: () => void) => void
  showLine: () => void
  advance: () => void
  choice: (title: Text, options: readonly Option[]) => void
  pickChoice: (index: number) => void

  /**
   * Shows the one open panel, or renders it anew when it is open already. Another open panel gives way without
   * its close callback; call `closePanel` first where that callback must run.
   */
  panel: (content: Markup, name: string, onClose?: (() => void) | null) => HTMLElement
  closePanel: () => void
  menu: (tab?: string, refresh?: boolean) => void
  keys: () => void

  toast: (message: string, seconds?: number) => void
  floatText: (x: number, y: number, text: string) => void
  updateFloats: () => void
  /** The world has moved under them. */
  shiftFloats: (dx: number) => void
  updateHint: () => void

  init: () => void
  hud: () => void
  buildHotbar: () => void
  hotbar: () => void
  cycleHotbar: (step: 1 | -1) => void
  slotExtra: (slot: BagSlot) => Markup
  /** Empty when the item has no picture. */
  icon: (item: string, cls?: string) => Markup
  uiIcon: (id: string) => Markup

  minimap: () => void
  mmCv?: HTMLCanvasElement | null
  mmT?: number
  mmMap?: string | null
  mmBase?: Picture | null

  summary: (report: NightReport, closed: () => void) => void
  dateCard: () => void
}

export interface InkScroll {
  /** `ink` is a key of the ink pictures; the body goes into an element of class pbody. */
  scroll: (
    title: Text,
    subtitle: Text,
    body: Markup,
    name: string,
    ink?: string | null,
    onClose?: (() => void) | null,
  ) => HTMLElement
  icon: (item: string) => Markup
  /** `attributes` is ready-made markup such as `data-id="…"`. */
  row: (item: string, left: Text, right: Text, attributes?: Markup, cls?: string) => Markup
  carryLine: () => Markup
}
export interface MinimapShape {
  setShape: (shape: 'round' | 'rect') => void
  applyShape: () => void
}
export interface ProfileParts {
  /** The profile's first page, and what makes its controls and its cat move. */
  statusBody: () => Markup
  bindProfile: (panel: HTMLElement) => void
  /** Draws the cat's head in the corner; `ms` runs on steadily. */
  drawAvatar: (ms: number) => void
}

export type BlockName = 'date' | 'map' | 'hotbar' | 'act'
/** How the head-up display sits on this device. */
export interface LayoutConfig {
  scale: number
  btn: number
  alpha: number
  lefty: boolean
  minimap: boolean
  showFps: boolean
  pos: { [K in BlockName]?: [dx: number, dy: number] }
  mmShape?: 'round' | 'rect'
}
export interface Layout {
  cfg: LayoutConfig
  editing: boolean
  load: () => void
  save: () => void
  set: <K extends keyof LayoutConfig>(key: K, value: LayoutConfig[K]) => void
  reset: () => void
  blocks: () => [BlockName, HTMLElement][]
  apply: () => void
  toggleMinimap: () => void
  avoid: () => void
  edit: () => void
  done: () => void
}
export interface Options {
  mark: boolean
  sway: boolean
  set: (key: 'mark' | 'sway', on: boolean) => void
}
export interface PauseButtons {
  dock: () => void
  pause: () => void
}
export interface ConfirmOptions {
  title?: Text
  yes?: string
  no?: string
}
export type GuidePoint = readonly [x: number, y: number]
export interface GuideStep {
  id: string
  done: (S: State) => boolean
  /** Where the step happens on the present map, in world pixels; "bag" has no place on the ground. */
  where: () => GuidePoint | 'bag' | null
}
/** Leads a new player through the first day, without words. */
export interface Guide {
  steps: readonly GuideStep[]
  /** The present step's id. */
  step: string | null
  /** Where the ripple is drawn in this frame. */
  target: GuidePoint | null
  /** The same place while it lies outside the view. */
  beyond: GuidePoint | null
  /** Once a drawn frame. */
  update: () => void
  current: () => GuideStep | null
  active: () => boolean
  /** Where to sow next, or where to water. */
  soilSpot: (wet: boolean) => GuidePoint
}
/** The handbook's entry point, for the dock's seal and the settings page. */
export interface GuideBook {
  /** At a category, or where the reader left off. */
  open: (category?: string) => void
}
