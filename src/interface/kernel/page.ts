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
/** Balanced lines leave the box of a long text as wide as one whole line: it is drawn in to them. */
export function hugText(box: HTMLElement): void {
  const text = document.createRange()
  text.selectNodeContents(box)
  if (text.getClientRects().length < 2) return
  const { paddingLeft, paddingRight } = getComputedStyle(box)
  const width = text.getBoundingClientRect().width + Number.parseFloat(paddingLeft)
  box.style.width = `${Math.ceil(width + Number.parseFloat(paddingRight))}px`
}
export const sound = (name: SoundName, rate?: number): void => G.audio.sfx(name, rate)
/** Names the source file of a panel in the page, so that a player's word leads to the code. */
export const from = (panel: HTMLElement, source: string): HTMLElement => {
  const box = panel.querySelector<HTMLElement>('.pbox')
  if (box) box.dataset.source = source
  return panel
}
