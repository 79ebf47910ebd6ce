import { overRound, RIM, stickRadius } from '../core/input/stick'
import { G } from '../game'
import { byId } from './kernel/page'
import type { BlockName, LayoutConfig } from './layout'
import { fitDock } from './pause'

/** Room for everything that can be touched: nothing of it lies on anything else, or off the screen. */

export type Box = Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>

/** The corner with the little map draws in: the map gets smaller, or the seals beside it lie in a row. */
const TIGHTEST = ['hud-row', 'hud-tight', 'hud-tight2']
const TIGHTER = [
  [],
  ['hud-tight'],
  ['hud-tight', 'hud-tight2'],
  ['hud-row'],
  ['hud-row', 'hud-tight'],
  TIGHTEST,
]
const LEAST = 0.7
const STEP = 0.05
const TOUCHABLE = 'button, .slot, #hud-copper, #minimap-wrap'

const less = (factor: number): number => Math.round((factor - STEP) * 100) / 100
const overlap = (a: Box, b: Box): boolean =>
  a.left < b.right && a.right > b.left && a.top < b.bottom && a.bottom > b.top

const around = (boxes: readonly Box[]): Box => ({
  left: Math.min(...boxes.map((box) => box.left)),
  top: Math.min(...boxes.map((box) => box.top)),
  right: Math.max(...boxes.map((box) => box.right)),
  bottom: Math.max(...boxes.map((box) => box.bottom)),
})

/** How far a block has to move to lie wholly inside the window. */
export function intoView(box: Box, w: number, h: number): [number, number] {
  const shift = (from: number, to: number, end: number): number =>
    from < 0 ? -from : to > end ? end - to : 0
  return [shift(box.left, box.right, w), shift(box.top, box.bottom, h)]
}

/** The shortest way on which parts that move together leave `hole` free and stay inside the window. */
export function outOfWay(parts: readonly Box[], hole: Box, w: number, h: number): [number, number] {
  if (!parts.some((part) => overlap(part, hole))) return [0, 0]
  const moved = ({ left, top, right, bottom }: Box, [dx, dy]: [number, number]): Box => ({
    left: left + dx,
    top: top + dy,
    right: right + dx,
    bottom: bottom + dy,
  })
  const ways = parts.flatMap((part): [number, number][] => [
    [hole.left - part.right, 0],
    [hole.right - part.left, 0],
    [0, hole.top - part.bottom],
    [0, hole.bottom - part.top],
  ])
  const good = ways.filter((way) =>
    parts.every((part) => {
      const box = moved(part, way)
      return !overlap(box, hole) && !intoView(box, w, h).some(Boolean)
    }),
  )
  const length = ([dx, dy]: [number, number]): number => Math.abs(dx) + Math.abs(dy)
  return good.sort((a, b) => length(a) - length(b))[0] ?? [0, 0]
}

/** What hangs below the date panel: no block of its own, but in the way of a left hand's buttons. */
type Part = BlockName | 'side'

/** Measures with the buttons that come and go: their places stay free while they are away. */
function withAll<R>(measure: () => R): R {
  const away = [...byId('touch-btns').querySelectorAll<HTMLElement>('[hidden]')]
  for (const button of away) button.hidden = false
  try {
    return measure()
  } finally {
    for (const button of away) button.hidden = true
  }
}

/** What of a block takes touches. */
function touchable(name: Part): DOMRect[] {
  if (name === 'side')
    return [...byId('hud-side').children]
      .map((chip) => chip.getBoundingClientRect())
      .filter((box) => box.width)
  const block = G.layout.blocks().find(([other]) => other === name)![1]
  if (name === 'date') return [block.getBoundingClientRect()]
  const boxes = [...block.querySelectorAll(TOUCHABLE)].map((part) => part.getBoundingClientRect())
  return boxes.filter((box) => box.width)
}

/** Item pictures keep a whole number of device pixels for each of their own, whatever the size factor. */
function iconSize(scale: number): string {
  const wanted =
    Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--icon')) || 36
  const dpr = window.devicePixelRatio || 1
  return `${(Math.max(1, Math.round((wanted * scale * dpr) / 24)) * 24) / dpr}px`
}
function setSizes(scale: number, btn: number): void {
  const icon = iconSize(scale) // asked first: after a change the whole page's style is worked out for it
  const root = document.documentElement.style
  root.setProperty('--hud', String(scale))
  root.setProperty('--btns', String(btn))
  byId('hotbar').style.setProperty('--icon', icon)
}

/**
 * Where the blocks would lie on each other, the corner with the map draws in, the pounce button goes above the hotbar,
 * and at last what the player has enlarged most gets smaller. What was placed by hand stays as it is.
 */
export const makeRoom = (): void => withAll(fitAll)
function fitAll(): void {
  const { cfg } = G.layout
  const { pos } = cfg
  const { classList } = document.body
  if (!byId('hud-tr').getClientRects().length) return
  setSizes(cfg.scale, cfg.btn)
  const clash = (a: BlockName, b: Part): boolean => {
    const others = touchable(b)
    return touchable(a).some((one) => others.some((other) => overlap(one, other)))
  }
  const loose = (a: BlockName, b: BlockName): boolean => !pos[a] && !pos[b] && clash(a, b)
  const { mode, x: placed } = G.stickSettings
  const ring = G.input.touch && !(mode === 'fixed' && placed !== null)
  const onStick = (): boolean => {
    const [x, y] = G.stick.center()
    return touchable('map').some((box) => overRound(x, y, stickRadius() + RIM, box))
  }
  const crowded = (): boolean => loose('map', 'date') || clash('map', 'act') || clash('map', 'hotbar')
  const underThumb = (): boolean => loose('act', 'hotbar') || (!pos.act && clash('act', 'side'))

  classList.remove(...TIGHTEST)
  fitDock()
  classList.toggle('pounce-up', innerWidth <= 760)
  if (innerWidth > 760 && clash('act', 'hotbar')) {
    classList.add('pounce-up')
    if ((pos.act || pos.hotbar) && clash('act', 'hotbar')) classList.remove('pounce-up')
  }

  // mostly there is room enough, and nothing has to be laid out anew
  if (!crowded() && !underThumb() && !(ring && onStick())) return

  const byHand = pos.map || pos.act
  if (!byHand) classList.add(...TIGHTEST)
  let { scale, btn } = cfg
  for (;;) {
    setSizes(scale, btn)
    fitDock()
    const display = loose('map', 'date') || loose('map', 'hotbar')
    if (!display && !loose('act', 'map') && !underThumb()) break
    if (scale > LEAST && (display || scale >= btn)) scale = less(scale)
    else if (btn > LEAST && !display) btn = less(btn)
    else break
  }

  const free = (besideStick: boolean): boolean => {
    for (const step of TIGHTER) {
      classList.remove(...TIGHTEST)
      classList.add(...step)
      fitDock()
      if (!crowded() && !(besideStick && onStick())) return true
    }
    return false
  }
  if (!byHand && !(ring && free(true))) free(false)
}

/**
 * Puts every block where the player wants it. What would lie outside the window or over the settings' button is shown
 * beside it; the wish itself stays, for when the window has its size again. Answers where each one is shown.
 */
export const placeBlocks = (): LayoutConfig['pos'] => withAll(placeAll)
function placeAll(): LayoutConfig['pos'] {
  const { cfg, blocks } = G.layout
  const gear = byId('btn-set')
  // the map's block first: the gear is in it
  const all = blocks().sort(([a], [b]) => Number(b === 'map') - Number(a === 'map'))
  const shown: LayoutConfig['pos'] = {}
  for (const [name, element] of all) {
    let [dx, dy] = cfg.pos[name] ?? [0, 0]
    const put = (): void => {
      element.style.transform = dx || dy ? `translate(${dx}px, ${dy}px)` : ''
    }
    const move = ([x, y]: [number, number]): void => {
      if (!x && !y) return
      dx += x
      dy += y
      put()
    }
    put()
    const box = element.getBoundingClientRect()
    if (!box.width) continue
    if (cfg.pos[name]) move(intoView(around([box, ...touchable(name)]), innerWidth, innerHeight))
    const hole = gear.getBoundingClientRect()
    if (name !== 'map' && hole.width) move(outOfWay(touchable(name), hole, innerWidth, innerHeight))
    shown[name] = [dx, dy]
  }
  return shown
}
