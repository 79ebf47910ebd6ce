import { keyName, takesKeys } from '../../core/input/keys'
import { G } from '../../game'
import { layerInFront, leaveFront } from './layers'
import { mayOpen } from './modals'

export const WAYS: Record<string, readonly [dx: number, dy: number]> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
}
/** A step aside counts as much as so many steps ahead. */
const ASIDE = 2.5
/** Sideways whatever stands in another row comes after all of the same one. */
const OTHER_ROW = 10_000

/** What lies in front, when its buttons are there for the keys. Choices and talks answer to keys of their own. */
function front(): HTMLElement | null {
  const layer = layerInFront()
  if (layer) return layer
  if (!document.body.classList.contains('playing')) return document.getElementById('title')
  const { modals, panelName } = G.ui
  if (panelName !== null && panelName !== 'summary' && modals.at(-1) === panelName)
    return document.getElementById('panel')
  return onDisplay() && mayOpen() ? document.getElementById('hud') : null
}
const BUTTONS = 'button, .slot, select, input'
/** What lies around the picture of play and has no key of its own on every device. */
const DISPLAY = 'button:not(.tb), .tl-card, #minimap-wrap'
const buttons = (scope: HTMLElement): HTMLElement[] =>
  [...scope.querySelectorAll<HTMLElement>(scope.id === 'hud' ? DISPLAY : BUTTONS)].filter(
    (b) =>
      !b.matches(':disabled') && b.getClientRects().length && getComputedStyle(b).visibility !== 'hidden',
  )
/**
 * Where the button was that a panel no longer offers, while the panel stands as it was drawn then. One that only
 * went pale `stays`, as when no more of something can be chosen.
 */
let gone: { panel: Element | null; at: DOMRect; stays: boolean } | null = null
const isGone = (): boolean => !!gone?.panel?.isConnected

function mark(button: HTMLElement | undefined, how?: FocusOptions): void {
  if (!button) return
  gone = null
  if (button.matches('div')) button.tabIndex = -1 // only so can it be marked
  button.focus(how)
}

/** Whether the keys walk over the buttons around the picture of play. */
const onDisplay = (): boolean =>
  typeof document !== 'undefined' && !!document.getElementById('hud')?.contains(document.activeElement)
/** In play the keys are the cat's, until they are called to the buttons around it. */
export const walkDisplay = (): void => mark(buttons(document.getElementById('hud')!)[0])
export function leaveDisplay(): void {
  if (onDisplay()) (document.activeElement as HTMLElement).blur()
}

/** What a button does and with what, whatever numbers it shows at the moment. */
export function deed(button: HTMLElement, scope: HTMLElement): string {
  const names = (e: HTMLElement | null): string =>
    Object.entries(e?.dataset ?? {})
      .filter(([, value]) => value && !/^[-\d,]+$/.test(value))
      .join()
  const own = button.id || names(button) || button.textContent!.replace(/[\d\s]+/g, '')
  if (button.matches('.tile, .slot, .tabs *, .hb-tabs *')) return own
  const row = button.closest<HTMLElement>('[data-id]')
  return `${own} ${names(row ?? scope.querySelector('.tile.on, .slot.sel'))}`
}

/** What Enter leads to: the red button, on the title the way back into the own game once there is one. */
const leading = (all: readonly HTMLElement[]): HTMLElement | undefined =>
  all.find((b) => b.id === 'btn-continue') ?? all.find((b) => b.matches('.pri'))

function nearest(all: readonly HTMLElement[], { x, y }: DOMRect): HTMLElement | undefined {
  const far = (b: HTMLElement): number => {
    const there = b.getBoundingClientRect()
    return Math.hypot(there.x - x, there.y - y)
  }
  return [...all].sort((a, b) => far(a) - far(b))[0]
}

/** Whether two boxes share at least half of the smaller one's height. */
const sameRow = (a: DOMRect, b: DOMRect): boolean =>
  2 * (Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top)) > Math.min(a.height, b.height)

/**
 * The nearest button that way; the first one when none is marked yet. Sideways the same row comes first, and then only
 * what stands wholly beside. Escape closes: nobody walks onto the cross.
 */
function next(buttons: HTMLElement[], dx: number, dy: number): HTMLElement | undefined {
  const others = buttons.filter((b) => !b.matches('.x'))
  const all = others.length ? others : buttons
  const from = all.find((b) => b === document.activeElement)
  const pale = isGone() && gone!.stays ? gone!.at : undefined
  const here = from?.getBoundingClientRect() ?? pale
  const first = (): HTMLElement | undefined =>
    all.find((b) => b.matches('.tile.on, .sel, .hand, .today')) ??
    (isGone() ? nearest(all, gone!.at) : all.find((b) => b.matches('.pri, .on'))) ??
    all[0]
  if (!here) return first()
  let best: HTMLElement | undefined
  let least = Infinity
  for (const button of all) {
    const there = button.getBoundingClientRect()
    const row = dx !== 0 && sameRow(here, there)
    const beside = dx > 0 ? there.left >= here.right - 4 : there.right <= here.left + 4
    if (dx && !row && !beside) continue
    const x = there.x + there.width / 2 - here.x - here.width / 2
    const y = there.y + there.height / 2 - here.y - here.height / 2
    const ahead = x * dx + y * dy
    const cost = ahead + ASIDE * Math.abs(x * dy + y * dx) + (dx && !row ? OTHER_ROW : 0)
    if (ahead > 4 && cost < least) [best, least] = [button, cost]
  }
  return best ?? (from ? undefined : first())
}

/** Walks over the answers of a question, which may stand in two columns; below the last one the first follows. */
export function walkAnswers(answers: HTMLElement[], dx: number, dy: number): void {
  const end = answers.at(dx + dy > 0 ? 0 : -1)
  const marked = answers.includes(document.activeElement as HTMLElement)
  mark(marked ? (next(answers, dx, dy) ?? (dy ? end : undefined)) : end)
}

/** Left and right turn a slider or a list by one; true when one is marked. */
function turn(by: number): boolean {
  const field = document.activeElement
  if (field instanceof HTMLSelectElement)
    field.selectedIndex = Math.min(Math.max(field.selectedIndex + by, 0), field.length - 1)
  else if (field instanceof HTMLInputElement && field.type === 'range')
    field[by > 0 ? 'stepUp' : 'stepDown'](Math.max(1, (+field.max - +field.min) / (+field.step || 1) / 20))
  else return false
  for (const type of ['input', 'change']) field.dispatchEvent(new Event(type, { bubbles: true }))
  return true
}

/** Where no button lies that way, the text is read on. */
function scroll(scope: HTMLElement, by: number): void {
  const long = [...scope.querySelectorAll('*')].find(
    (e) => e.scrollHeight > e.clientHeight + 3 && /auto|scroll/.test(getComputedStyle(e).overflowY),
  )
  const page = scope.querySelector('iframe')?.contentWindow ?? long
  page?.scrollBy({ top: by * 80, behavior: 'smooth' })
}

/** Presses the marked button. What was chosen already leads on to the red button that does something with it. */
function press(all: HTMLElement[], marked: HTMLElement): void {
  const main = marked.matches('.tile.on, .slot.sel') && all.find((b) => b.matches('.pri'))
  if (main) mark(main)
  else marked.click()
}

/**
 * Arrows walk over the buttons of what is open, Enter marks the red one first and then presses it, and the keys
 * that use things press what is marked. True when the key is answered.
 */
function answer(key: string): boolean {
  const way = WAYS[key]
  const use = key === 'e' || key === ' '
  const scope = front()
  const display = scope?.id === 'hud'
  if (display && (key === 'Escape' || key === 'Shift')) {
    leaveDisplay()
    return true
  }
  if (!way && !use && key !== 'Enter') return false
  if (!scope || (!way && scope.querySelector('.cook-go'))) return false // the stove has a rhythm of its own
  const all = buttons(scope)
  const marked = all.find((b) => b === document.activeElement)
  if (way) {
    if (way[0] && turn(way[0])) return true
    // Sideways turns a slider, so its column leads on to the one beside it.
    const column = marked?.matches('input, select') && all[all.indexOf(marked) + way[1]]
    const to = next(all, ...way) ?? (column || undefined)
    if (!to || to.matches('.x')) scroll(scope, way[1])
    else mark(to)
  } else if (marked) {
    press(all, marked)
    if (display) leaveDisplay()
  } else {
    // The key that led a talk on is often pressed once too much: it marks only what there's no choice about, and never
    // what undoes something.
    const choices = all.filter((b) => !b.matches('.x, [data-way=off]'))
    // a picture or a text alone was seen
    if (!choices.length && all.length) {
      all.at(-1)!.click()
      return true
    }
    // nor does it go on to the next goods once all of one is sold
    if (isGone()) return true
    if (use && choices.length !== 1 && scope.id !== 'title') return false
    mark(use && scope.id !== 'title' ? choices[0] : leading(all))
  }
  return true
}

export function bindFocus(): void {
  // Before the game's own keys: the press that closed a screen must not use what stands before the cat,
  // nor the one that chose a dish throw in its first ingredient.
  addEventListener(
    'keydown',
    (e) => {
      document.body.classList.remove('by-pad')
      const layer = layerInFront()
      if (layer && e.key === 'Escape' && !e.isComposing) {
        e.preventDefault()
        e.stopImmediatePropagation()
        if (!e.repeat) leaveFront()
        return
      }
      const field = takesKeys(e.target)
      const typed = (e.target as HTMLElement).matches?.('input:not([type=range])') && WAYS[e.key]?.[0]
      if ((field && (!WAYS[e.key] || typed)) || e.isComposing || e.ctrlKey || e.altKey || e.metaKey) return
      const key = keyName(e)
      // A key held too long must not buy what it has only just led to.
      if (e.repeat && !WAYS[key]) {
        if (front()?.contains(document.activeElement)) e.preventDefault()
        return
      }
      const answered = answer(key)
      if (answered || (layer && key === ' ')) e.preventDefault()
      if (layer || (answered && (!WAYS[key] || onDisplay()))) e.stopImmediatePropagation()
    },
    true,
  )
  // The browser shows no mark after a click, until a key goes down: it must not wait there for the cat's next key.
  addEventListener(
    'pointerdown',
    () => {
      document.body.classList.remove('by-pad')
      leaveDisplay()
    },
    true,
  )
  G.input.padFirst = (key) => {
    document.body.classList.add('by-pad')
    if (!layerInFront()) return answer(key)
    if (key === 'Shift' || key === 'Escape') leaveFront()
    else answer(key)
    return true
  }
  // A panel that is written anew by a press of its own button leaves the keys on the same deed. When there is no more
  // of it they wait for an arrow, so that one press too many neither sells nor buys something else.
  addEventListener(
    'click',
    (e) => {
      const scope = front()
      const pressed = e.detail ? (e.target as Element).closest<HTMLElement>('button') : document.activeElement
      if (!scope?.contains(pressed) || !(pressed instanceof HTMLElement)) return
      const alike = (name: string): HTMLElement[] =>
        [...scope.querySelectorAll<HTMLElement>(BUTTONS)].filter(
          (b) => b.dataset.way === way && deed(b, scope) === name,
        )
      const name = deed(pressed, scope)
      const { way } = pressed.dataset
      const before = alike(name)
      const at = pressed.getBoundingClientRect()
      const { panelName } = G.ui
      setTimeout(() => {
        const stays = front() === scope && G.ui.panelName === panelName
        if (
          !stays ||
          (pressed.isConnected && !pressed.matches(':disabled')) ||
          document.activeElement !== document.body
        )
          return
        const now = alike(name)
        const same = now.length === before.length ? now[before.indexOf(pressed)] : undefined
        // the list stays under the finger
        if (same && !same.matches(':disabled')) mark(same, { preventScroll: e.detail > 0 })
        else if (scope.id === 'panel') {
          const place = same?.getBoundingClientRect() ?? at
          gone = { panel: scope.firstElementChild, at: place, stays: !!same }
        }
      })
    },
    true,
  )
}
