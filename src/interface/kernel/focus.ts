import { takesKeys } from '../../core/input/keys'
import { G } from '../../game'

const WAYS: Record<string, readonly [dx: number, dy: number]> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
}
/** A step aside counts as much as so many steps ahead. */
const ASIDE = 2.5

/** What lies in front, when its buttons are there for the keys. Choices and talks answer to keys of their own. */
function front(): HTMLElement | null {
  const card =
    document.querySelector<HTMLElement>('.ink-confirm') ?? document.querySelector<HTMLElement>('.layer')
  if (card) return card
  if (!document.body.classList.contains('playing')) return document.getElementById('title')
  const { modals, panelName } = G.ui
  return panelName !== null && panelName !== 'summary' && modals.at(-1) === panelName
    ? document.getElementById('panel')
    : null
}
const BUTTONS = 'button, .slot'
const buttons = (scope: HTMLElement): HTMLElement[] =>
  [...scope.querySelectorAll<HTMLElement>(BUTTONS)].filter(
    (b) => !b.matches(':disabled') && b.getClientRects().length,
  )
function mark(button: HTMLElement | undefined): void {
  if (button?.matches('.slot')) button.tabIndex = -1 // only so can it be marked
  button?.focus()
}

/** The nearest button that way; the first one when none is marked yet. */
function next(all: HTMLElement[], dx: number, dy: number): HTMLElement | undefined {
  const from = document.activeElement
  if (!all.includes(from as HTMLElement)) return all.find((b) => b.matches('.pri, .on, .sel')) ?? all[0]
  const here = from!.getBoundingClientRect()
  let best: HTMLElement | undefined
  let least = Infinity
  for (const button of all) {
    const there = button.getBoundingClientRect()
    const x = there.x + there.width / 2 - here.x - here.width / 2
    const y = there.y + there.height / 2 - here.y - here.height / 2
    const ahead = x * dx + y * dy
    const cost = ahead + ASIDE * Math.abs(x * dy + y * dx)
    if (ahead > 4 && cost < least) [best, least] = [button, cost]
  }
  return best
}

/** Arrows walk over the buttons of what is open, Enter marks the red one first and then presses it. */
export function bindFocus(): void {
  addEventListener('keydown', (e) => {
    const way = WAYS[e.key]
    if (!(way || e.key === 'Enter') || takesKeys(e.target)) return
    const scope = front()
    if (!scope) return
    const all = buttons(scope)
    const marked = all.includes(document.activeElement as HTMLElement)
    const slot = marked && document.activeElement!.matches('.slot')
    if (way) mark(next(all, ...way))
    else if (!marked) mark(all.find((b) => b.matches('.pri')))
    else if (slot) (document.activeElement as HTMLElement).click()
    if (way || !marked || slot) e.preventDefault()
  })
  // A panel that is written anew by a press of its own button leaves the keys where they were.
  addEventListener(
    'click',
    (e) => {
      const scope = e.detail === 0 ? front() : null
      if (!scope) return
      const all = (): HTMLElement[] => [...scope.querySelectorAll<HTMLElement>(BUTTONS)]
      const at = all().indexOf(document.activeElement as HTMLElement)
      setTimeout(() => {
        if (at >= 0 && document.activeElement === document.body && front() === scope) mark(all()[at])
      })
    },
    true,
  )
}
