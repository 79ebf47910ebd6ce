import type { SoundName } from '../../data/sound/names'
import { G } from '../../game'
import type { Markup } from './html'

/** One of the overlay's fixed elements; they stand in index.html. */
export const byId = <T extends HTMLElement = HTMLElement>(id: string): T => {
  const found = document.getElementById(id)
  if (!found) throw new Error(`the page has no #${id}`)
  return found as T
}
export const fill = (element: Element, content: Markup): void => {
  element.innerHTML = content.text
}
/** Writes a text only when it changed, so that an unchanged display costs no layout. */
export const write = (element: Element, text: string): void => {
  if (element.textContent !== text) element.textContent = text
}
export const sound = (name: SoundName, rate?: number): void => G.audio.sfx(name, rate)
/** Names the source file of a panel in the page, so that a player's word leads to the code. */
export const from = (panel: HTMLElement, source: string): HTMLElement => {
  const box = panel.querySelector<HTMLElement>('.pbox')
  if (box) box.dataset.source = source
  return panel
}

/**
 * For what closes on a press already: the click that ends this press would land on whatever stood behind it, the bag
 * button for instance.
 */
export function swallowClick(): void {
  const stop = (e: MouseEvent): void => {
    end()
    // this press may end without a click; one by a key or a pad belongs to another
    if (!e.detail) return
    e.preventDefault()
    e.stopImmediatePropagation()
  }
  const end = (): void => {
    window.removeEventListener('click', stop, true)
    window.removeEventListener('pointerdown', end, true)
  }
  window.addEventListener('click', stop, true)
  // the press under way has passed the window already; the next one starts anew
  window.addEventListener('pointerdown', end, true)
}
