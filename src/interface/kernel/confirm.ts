import { installer } from '../../core/units'
import { html } from './html'
import type { ConfirmOptions } from '../interface.types'
import { fill, swallowClick } from './page'
import { G } from '../../game'

let closeOpen: (() => void) | null = null

/** Asks yes or no on a card of its own. It opens no modal: the clock goes on. */
export function inkConfirm(message: string, yes?: () => void, options: ConfirmOptions = {}): void {
  closeOpen?.()
  const before = document.activeElement
  const card = document.createElement('div')
  card.className = 'ink-confirm'
  fill(
    card,
    html`<div class="ic-card" role="alertdialog" aria-label="${String(options.title ?? '确认')}">
      <h2 class="brush">${options.title ?? '确认'}</h2>
      <p>${message}</p>
      <button class="btn" data-answer="no">${options.no ?? '取消'}</button>
      <button class="btn pri" data-answer="yes">${options.yes ?? '确定'}</button>
    </div>`,
  )
  const escape = (e: KeyboardEvent): void => {
    if (e.key !== 'Escape') return
    e.preventDefault()
    e.stopImmediatePropagation()
    close()
  }
  const close = (): void => {
    card.remove()
    document.removeEventListener('keydown', escape, true)
    closeOpen = null
    // Whoever plays by keys goes on where they were.
    if (before instanceof HTMLButtonElement) before.focus()
  }
  const [no, accept] = card.querySelectorAll<HTMLButtonElement>('button')
  no!.onclick = close
  accept!.onclick = () => {
    close()
    yes?.()
  }
  card.addEventListener('pointerdown', (e) => {
    if (e.target !== card) return
    swallowClick()
    close()
  })
  document.addEventListener('keydown', escape, true)
  closeOpen = close
  document.body.append(card)
  no!.focus()
}

export const installers = [
  installer(
    'ui110',
    () => {
      G.inkConfirm = inkConfirm
    },
    1,
  ),
]
