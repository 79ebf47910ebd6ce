import type { Picture } from '../core/core.types'
import type { BagSlot } from '../core/saves/state'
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
  /** Whether the cat fell asleep in its own cabin. */
  atHome: boolean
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
  /** The open question waits for a press on one of its answers. */
  choiceFirm: boolean
  /** Told as soon as the interface is free, one message after the other; `tellLater` adds one. */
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
  /** Escape takes the last option, which leads away; where none does, the question must be `firm`. */
  choice: (title: Text, options: readonly Option[], firm?: boolean) => void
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
