/*
 * Makes a function that shows a given list of seals as small picture buttons and redraws the row
 * from that list each time. One handler on the row serves all seals, so buttons can be replaced
 * freely without adding listeners again.
 */
import { G } from '../game'
import { html } from './kernel/html'
import { byId, fill } from './kernel/page'

export interface Seal {
  /** What a tap tells. */
  title: string
  src: string
}
/** A row of seals beside the clock, made when the first one shows. */
export function sealRow(id: string): (seals: readonly Seal[]) => void {
  // Kept between calls, so each sealRow has at most one element.
  let row: HTMLElement | undefined
  const made = (): HTMLElement => {
    const el = Object.assign(document.createElement('div'), { id, className: 'hud-seals' })
    el.onclick = (e) => {
      e.stopPropagation()
      // The tap usually lands on the image, which has no title; the button around it has.
      const seal = (e.target as Element).closest<HTMLElement>('[title]')
      if (seal) G.ui.toast(seal.title, 2.6)
    }
    byId('hud-tl').append(el)
    return el
  }
  return (seals) => {
    // An empty list creates nothing, but once the row exists it must go through, or the old seals
    // would stay.
    if (typeof document === 'undefined' || (!row && !seals.length)) return
    fill(
      (row ??= made()),
      html`${seals.map(
        ({ title, src }) => html`<button title="${title}"><img src="${src}" alt="${title}" /></button>`,
      )}`,
    )
  }
}
