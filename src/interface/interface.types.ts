import type { Markup } from './html'

export type Line = readonly [speaker: string, text: string, subtitle?: string]
export type Option = readonly [label: string, action?: (() => void) | null]
export interface NightReport {
  lines: { name: string; n: number; p: number }[]
  total: number
  lost: number
  passedOut: boolean
  /** Whether the night's save was written. */
  saved: boolean
}
export interface Ui {
  panelName: string | null
  tab: string
  dlg: { lines: Line[]; i: number } | null
  toastLater: string
  blocking: () => boolean
  open: (modal: string) => void
  close: (modal: string) => void
  closeAll: () => void
  panel: (content: Markup, name: string, onClose?: (() => void) | null) => HTMLElement
  closePanel: () => void
  dialog: (lines: readonly Line[], done?: () => void) => void
  say: (speaker: string, text: string, thought?: string, done?: () => void) => void
  showLine: () => void
  choice: (title: string, options: readonly Option[]) => void
  toast: (message: string, seconds?: number) => void
  floatText: (x: number, y: number, text: string) => void
  updateFloats: () => void
  updateHint: () => void
  hud: () => void
  hotbar: () => void
  cycleHotbar: (step: 1 | -1) => void
  keys: () => void
  menu: (tab: string, refresh?: boolean) => void
  icon: (item: string, cls?: string) => Markup
  minimap: () => void
  init: () => void
  summary: (report: NightReport, closed: () => void) => void
  dateCard: () => void
}
export interface Ui110 {
  scroll: (title: string, subtitle: string, body: Markup, name: string, ink?: string | null, onClose?: () => void) => HTMLElement
}
export interface Ui117 { setShape: (shape: 'round' | 'rect') => void; applyShape: () => void }
export interface LayoutConfig {
  scale: number
  btn: number
  opacity: number
  lefty: boolean
  minimap: boolean
  showFps: boolean
  mmShape?: 'round' | 'rect'
}
export interface Layout {
  cfg: LayoutConfig
  load: () => void
  apply: () => void
  set: (key: string, value: unknown) => void
  toggleMinimap: () => void
  avoid: () => void
}
export interface Options182 { sway: boolean }
export interface PauseButtons { pause: () => void }
export interface ConfirmOptions { title?: string; yes?: string; no?: string }
export interface Guide {}
