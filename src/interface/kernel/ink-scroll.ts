/*
 * Lays out a panel with a title, an optional subtitle and picture above its body, and hands the
 * finished markup to G.ui.panel, which puts it on the page. The other functions build pieces for
 * such bodies: icons, item rows and the line about what is carried. They return markup and keep no
 * state. The whole set is joined as 'scrolls'.
 */
import { DATA, MANIFEST } from '../../data'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { html } from './html'
import type { InkScroll } from '../interface.types'

const WIDE = ['ink_hills', 'ink_market', 'ink_waterway']

/** The frame of most panels: a brush-lettered title, a painting in the corner, and the body. */
export const inkScroll: InkScroll = {
  scroll: (title, subtitle, body, name, ink, onClose) => {
    const picture = ink ? MANIFEST.v110.ink[ink] : undefined
    const wide = ink && WIDE.includes(ink) ? ' wide' : ''
    const art = picture && html`<div class="ink-art${wide}" style="background-image:url(${picture})"></div>`
    // A Markup object counts as true even when its text is empty, so the string form is tested.
    const sub = String(subtitle) && html`<span class="sub">${subtitle}</span>`
    const panel = G.ui.panel(
      html`${art}<div class="ink-head"><h2 class="brush">${title}</h2>${sub}</div><div class="pbody">${body}</div>`,
      name,
      onClose,
    )
    // G.ui.panel builds a new .pbox at each call, so the class has to be set again after it.
    panel.querySelector('.pbox')!.classList.add('inkbox')
    return panel
  },
  icon: (item) => G.ui.icon(item),
  row: (item, left, right, attributes = html``, cls = '') =>
    html`<div class="irow ${cls}" ${attributes}>${G.ui.icon(item)}<div class="irow-t"><b>${
      DATA.items[item]!.name
    }</b><span>${left}</span></div><div class="irow-r">${right}</div></div>`,
  carryLine: () => {
    const { load } = G
    const mode = load.hasBasket() ? html`${G.ui.icon('basket')}背篓` : '手抱'
    const slow = load.handCarry() && '（抱着走得慢，不能跑）'
    return html`<div class="carry-line">${mode} · 随身货物 <b>${load.load()}/${load.cap()}</b>${slow}</div>`
  },
}

export const installers = [
  installer('ui110', () => {
    join('scrolls', inkScroll)
  }),
]
