/*
 * Keeps the settings of the head-up display and carries them to the page. load reads the stored
 * text through readLayout; set and reset change the settings, then apply and store them. apply
 * sets classes and opacity at once, but places the blocks in the next frame. G.layout.cfg is the
 * shared state: the editor writes offsets into it directly and calls apply and save itself.
 */
import { storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { G } from '../game'
import { finishEditing, startEditing } from './layout-editor'
import { byId, sound } from './kernel/page'
import { makeRoom, placeBlocks } from './layout-room'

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

/** How the head-up display sits on this device. */
export interface LayoutConfig {
  scale: number
  btn: number
  alpha: number
  lefty: boolean
  minimap: boolean
  showFps: boolean
  /**
   * Offsets in CSS pixels from the place the style sheet gives. A missing entry means the block
   * was not placed by hand, which leaves makeRoom freer to shrink things around it.
   */
  pos: { [K in BlockName]?: [dx: number, dy: number] }
  /**
   * Has no default: it is absent until a valid value is read or set, and reset drops it again.
   */
  mmShape?: 'round' | 'rect'
}

export type BlockName = 'date' | 'map' | 'hotbar' | 'act'

const KEY = 'fenno_ui_v1'
const BLOCKS: readonly (readonly [BlockName, id: string])[] = [
  ['date', 'hud-tl'],
  ['map', 'hud-tr'],
  ['hotbar', 'hotbar-wrap'],
  ['act', 'touch-btns'],
]
/**
 * A function, so that each caller gets its own pos object; the editor writes into that object.
 */
const defaults = (): LayoutConfig => ({
  scale: 1,
  btn: 1,
  alpha: 1,
  lefty: false,
  minimap: true,
  showFps: false,
  pos: {},
})

/** Stored fields over the defaults; whatever isn't of its field's kind counts as missing. */
export function readLayout(text: string | null): LayoutConfig {
  const cfg = defaults()
  let stored: Partial<Record<keyof LayoutConfig, unknown>>
  try {
    // The first fallback serves a missing entry, the second the stored text "null", which parses
    // but has no fields to read.
    stored = JSON.parse(text ?? '{}') ?? {}
  } catch {
    return cfg
  }
  const ranges = { scale: [0.7, 1.4], btn: [0.7, 1.5], alpha: [0.4, 1] } as const
  for (const [key, [least, most]] of Object.entries(ranges) as [
    keyof typeof ranges,
    readonly [number, number],
  ][]) {
    const value = stored[key]
    // Numbers outside the range are pulled to its edge: a scale of 2 becomes 1.4, while the text
    // "2" leaves the default of 1.
    if (typeof value === 'number' && Number.isFinite(value)) cfg[key] = Math.max(least, Math.min(most, value))
  }
  for (const key of ['lefty', 'minimap', 'showFps'] as const)
    if (typeof stored[key] === 'boolean') cfg[key] = stored[key]
  if (stored.mmShape === 'round' || stored.mmShape === 'rect') cfg.mmShape = stored.mmShape
  // Only known block names are taken over, each with exactly two finite numbers.
  for (const [name] of BLOCKS) {
    const at = (stored.pos as LayoutConfig['pos'] | undefined)?.[name]
    if (Array.isArray(at) && at.length === 2 && at.every(Number.isFinite)) cfg.pos[name] = [at[0], at[1]]
  }
  return cfg
}

function apply(): void {
  const { cfg } = G.layout
  const { classList } = document.body
  document.documentElement.style.setProperty('--alpha', String(cfg.alpha))
  classList.toggle('lefty', cfg.lefty)
  classList.toggle('mm-off', cfg.minimap === false)
  requestAnimationFrame(() => {
    // room is measured where everything belongs now, and made anew by what has grown or shrunk since
    placeBlocks()
    G.layout.avoid()
    placeBlocks()
    G.stick.apply()
  })
}

/** The other hand finds what was placed by hand where its mirror image was. */
function changeHands(): void {
  const { cfg } = G.layout
  const at = cfg.pos.act
  // Only the sideways part is mirrored: [-30, 12] becomes [30, 12]. The stick's x is mirrored
  // about the middle, so 0.2 becomes 0.8.
  if (at) cfg.pos.act = [-at[0], at[1]]
  const { x } = G.stickSettings
  if (x === null) return
  G.stickSettings.x = 1 - x
  G.stickSettings.save()
}

export const layout: Layout = {
  cfg: defaults(),
  editing: false,
  load: () => {
    G.layout.cfg = readLayout(storage.get(KEY))
    G.layout.apply()
    // Each call adds a listener and an observer, so load belongs to the start and is no way to
    // read the settings again.
    window.addEventListener('resize', () => G.layout.apply())
    // it grows with the purse and by new buttons, and comes back after a small game
    const grown = new ResizeObserver(() => G.layout.apply())
    for (const id of ['hud-tr', 'hud-side']) grown.observe(byId(id))
  },
  save: () => {
    storage.set(KEY, JSON.stringify(G.layout.cfg))
  },
  set: (key, value) => {
    // Compared before the new value is written: setting the same hand twice must not mirror the
    // places back.
    if (key === 'lefty' && value !== G.layout.cfg.lefty) changeHands()
    G.layout.cfg[key] = value
    G.layout.apply()
    G.layout.save()
  },
  reset: () => {
    G.layout.cfg = { ...defaults(), lefty: G.layout.cfg.lefty }
    G.layout.apply()
    G.layout.save()
  },
  // A new array at each call, so placeBlocks may sort it in place without changing the order here.
  blocks: () => BLOCKS.map(([name, id]) => [name, byId(id)]),
  apply,
  avoid: makeRoom,
  toggleMinimap: () => {
    G.layout.set('minimap', G.layout.cfg.minimap === false)
    sound('ui')
  },
  edit: startEditing,
  done: finishEditing,
}

export const installers = [
  installer('layout', () => {
    G.layout = layout
  }),
]
