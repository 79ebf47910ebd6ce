import { installer } from '../../core/units'
import { html, type Markup } from './html'
import { putInFront } from './layers'
import { fill } from './page'
import { G } from '../../game'
import type { Text } from '../interface.types'

export interface ConfirmOptions {
  title?: Text
  yes?: string
  no?: string
}

export interface Card {
  title: string | Markup
  body: Markup
  /** The first one declines; it also answers Escape and a press beside the card. */
  buttons: readonly [decline: string, accept?: string]
  /** Told exactly once, however the card goes. */
  answered?: (accepted: boolean) => void
  /** A class of its own beside the common one. */
  look?: string
}

let closeOpen: (() => void) | null = null

/** Lays a card with one or two answers over everything; another one takes its place and declines it. */
export function inkCard({ title, body, buttons, answered, look = '' }: Card): HTMLElement {
  closeOpen?.()
  const before = document.activeElement
  const card = document.createElement('div')
  card.className = `ink-confirm ${look}`.trim()
  const [decline, accept] = buttons
  fill(
    card,
    html`<div class="ic-card" role="alertdialog" aria-label="${String(title)}">
      <h2 class="brush">${title}</h2>
      ${body}
      <button class="btn ${!accept && 'pri'}" data-answer="no">${decline}</button>
      ${accept && html`<button class="btn pri" data-answer="yes">${accept}</button>`}
    </div>`,
  )
  const answer = (accepted: boolean): void => {
    card.remove()
    gone()
    closeOpen = null
    // Whoever plays by keys goes on where they were.
    if (before instanceof HTMLButtonElement) before.focus()
    answered?.(accepted)
  }
  const [no, yes] = card.querySelectorAll<HTMLButtonElement>('button')
  no!.onclick = () => answer(false)
  if (yes) yes.onclick = () => answer(true)
  card.addEventListener('pointerdown', (e) => {
    if (e.target === card) answer(false)
  })
  const gone = putInFront(card, () => answer(false))
  closeOpen = () => answer(false)
  document.body.append(card)
  no!.focus()
  return card
}

/** Asks yes or no on a card of its own. It opens no modal: the clock goes on. */
export function inkConfirm(message: string, yes?: () => void, options: ConfirmOptions = {}): void {
  inkCard({
    title: options.title ?? '确认',
    body: html`<p>${message}</p>`,
    buttons: [options.no ?? '取消', options.yes ?? '确定'],
    answered: (accepted) => {
      if (accepted) yes?.()
    },
  })
}

/** Says what the player should know before going on. */
export function inkNote(title: string, text: string): void {
  inkCard({ title, body: html`<p>${text}</p>`, buttons: ['知道了'] })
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
