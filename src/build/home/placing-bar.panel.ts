/*
 * Shows what is being placed and how, with a button to stop. Placing calls `showBar` with a piece
 * at the start and with null at the end.
 */
import { inHand } from '../../core/input/button-words'
import type { FurnDef } from '../../data/build/furniture'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { fill } from '../../interface/kernel/page'
import type { Room } from './placing'

/** The bar over a room while a piece looks for its tile. */

let bar: HTMLElement | null = null
export function showBar(piece: FurnDef | null, words?: Room['bar']): void {
  // Without a page, as in a run outside the browser, placing works with no bar.
  if (typeof document === 'undefined') return
  document.body.classList.toggle('hp181', !!piece)
  // The element stays in the page for the next piece; only the class on the body is taken off.
  if (!piece || !words) return
  if (!bar) {
    bar = document.createElement('div')
    bar.id = 'hp181'
    document.body.append(bar)
  }
  const how = words[piece.layer === 'wall' ? 'wall' : 'floor']
  fill(
    bar,
    html`<b>摆放 · ${piece.name}</b><span>${inHand(how, `${how} · E 键放在面前`, '面朝一格，按 A 键放下')}</span><button class="btn">${words.stop}${inHand('', '', '（B 键）')}</button>`,
  )
  bar.querySelector('button')!.onclick = () => {
    G.audio.sfx('ui')
    G.furnisher.stopPlace()
  }
}
