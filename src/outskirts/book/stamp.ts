import { DATA } from '../../data'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { fill } from '../../interface/kernel/page'

const ID = 'stamp190'
const FRAME = 160
/** The one on which the seal meets the paper. */
const PRESSED = 3
const SHOWN = 3200
const FULL = 4

/** A seal comes down on the book. */
export function stamp(volume: string, tier: number): void {
  if (tier === FULL) G.ui.toast(`《图志·${volume}》圆满，赏钱 200 文。`, 3)
  if (typeof document === 'undefined') return
  document.getElementById(ID)?.remove()
  const seal = Object.assign(document.createElement('div'), { id: ID })
  const word = DATA.v190.book.stamps[tier - 1]!
  fill(seal, html`<i></i><b class="brush">${word}</b><span>《图志·${volume}》</span>`)
  document.body.prepend(seal) // the toasts after it make room
  let frame = 0
  const timer = setInterval(() => {
    seal.dataset['frame'] = String(++frame)
    if (frame < PRESSED) return
    clearInterval(timer)
    G.audio.sfx('success')
    seal.classList.add('done')
  }, FRAME)
  setTimeout(() => {
    clearInterval(timer)
    seal.remove()
  }, SHOWN)
}
