import { storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { G } from '../game'
import { finishEditing, startEditing } from './layout-editor'
import { byId, sound } from './kernel/page'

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
  pos: { [K in BlockName]?: [dx: number, dy: number] }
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
    if (typeof value === 'number' && Number.isFinite(value)) cfg[key] = Math.max(least, Math.min(most, value))
  }
  for (const key of ['lefty', 'minimap', 'showFps'] as const)
    if (typeof stored[key] === 'boolean') cfg[key] = stored[key]
  if (stored.mmShape === 'round' || stored.mmShape === 'rect') cfg.mmShape = stored.mmShape
  for (const [name] of BLOCKS) {
    const at = (stored.pos as LayoutConfig['pos'] | undefined)?.[name]
    if (Array.isArray(at) && at.length === 2 && at.every(Number.isFinite)) cfg.pos[name] = [at[0], at[1]]
  }
  return cfg
}

/** How far a block has to move to lie wholly inside the window. */
export function intoView(
  box: { left: number; top: number; right: number; bottom: number },
  w: number,
  h: number,
): [number, number] {
  const shift = (from: number, to: number, end: number): number =>
    from < 0 ? -from : to > end ? end - to : 0
  return [shift(box.left, box.right, w), shift(box.top, box.bottom, h)]
}

export function place(name: BlockName, element: HTMLElement): void {
  const [dx, dy] = G.layout.cfg.pos[name] ?? [0, 0]
  element.style.transform = dx || dy ? `translate(${dx}px, ${dy}px)` : ''
}
export function keepOnScreen(name: BlockName, element: HTMLElement): void {
  const at = G.layout.cfg.pos[name]
  const box = element.getBoundingClientRect()
  if (!at || !box.width) return
  const [dx, dy] = intoView(box, window.innerWidth, window.innerHeight)
  if (!dx && !dy) return
  G.layout.cfg.pos[name] = [at[0] + dx, at[1] + dy]
  place(name, element)
}

/** Item pictures keep a whole number of device pixels for each of their own, whatever the size factor. */
function iconSize(scale: number): string {
  const wanted =
    Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--icon')) || 36
  const dpr = window.devicePixelRatio || 1
  return `${(Math.max(1, Math.round((wanted * scale * dpr) / 24)) * 24) / dpr}px`
}

function apply(): void {
  const { cfg } = G.layout
  const root = document.documentElement.style
  const { classList } = document.body
  root.setProperty('--hud', String(cfg.scale))
  root.setProperty('--btns', String(cfg.btn))
  root.setProperty('--alpha', String(cfg.alpha))
  byId('hotbar').style.setProperty('--icon', iconSize(cfg.scale))
  classList.toggle('lefty', cfg.lefty)
  classList.toggle('mm-off', cfg.minimap === false)
  for (const [name, element] of G.layout.blocks()) place(name, element)
  requestAnimationFrame(() => {
    G.layout.avoid()
    for (const [name, element] of G.layout.blocks()) keepOnScreen(name, element)
  })
}

/** Squeezes the top-right block while it would lie over the touch buttons or the hotbar. */
function avoid(): void {
  const { classList } = document.body
  const { pos } = G.layout.cfg
  classList.remove('hud-tight', 'hud-tight2')
  if (pos.map || pos.act) return
  const map = byId('hud-tr')
  const others = [byId('touch-btns'), byId('hotbar-wrap')]
  const collides = (): boolean => {
    const a = map.getBoundingClientRect()
    return others.some((other) => {
      const b = other.getBoundingClientRect()
      return (
        a.width && b.width && a.left < b.right && a.right > b.left && a.top < b.bottom && a.bottom > b.top
      )
    })
  }
  for (const step of ['hud-tight', 'hud-tight2']) if (collides()) classList.add(step)
}

export const layout: Layout = {
  cfg: defaults(),
  editing: false,
  load: () => {
    G.layout.cfg = readLayout(storage.get(KEY))
    G.layout.apply()
    window.addEventListener('resize', () => G.layout.apply())
  },
  save: () => {
    storage.set(KEY, JSON.stringify(G.layout.cfg))
  },
  set: (key, value) => {
    G.layout.cfg[key] = value
    G.layout.apply()
    G.layout.save()
  },
  reset: () => {
    G.layout.cfg = { ...defaults(), lefty: G.layout.cfg.lefty }
    G.layout.apply()
    G.layout.save()
  },
  blocks: () => BLOCKS.map(([name, id]) => [name, byId(id)]),
  apply,
  avoid,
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
