/*
 * Supplies the mailbox with its trade letters: the autumn levy as markup handed out on request,
 * the winter orders as sections inserted once the mailbox has been drawn. A click on an order goes
 * to `G.seasonTrade.deliver`, and a successful delivery opens the mailbox again, which brings the
 * letters back in their new state. What is shown comes from `G.S` and the order records; nothing
 * is stored here.
 */
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { html, type Markup } from '../../../interface/kernel/html'
import { levyDue } from './levy'
import { lastDay } from './winter-orders'

/** Of `scrolls`. */
export interface LevyLetter {
  /** The levy's section of the mailbox. Its two buttons carry `data-tax`, "grain" and "cash". */
  taxHTML: () => Markup | null
}

const taxHTML: LevyLetter['taxHTML'] = () => {
  const { season, amount } = DATA.v110.tax
  if (G.S.season !== season) return null
  // Within the season `levyDue` is false only once this year is settled, so `paid` is enough to
  // tell a payment from a late collection.
  if (!levyDue())
    return html`<p class="mail-note"><b class="brush">秋粮</b>　${
      G.S.tax.paid ? '今年已交清，里正记了一笔好。' : '今年误了期限，已按折钱收过。'
    }</p>`
  const cash = G.util.money(G.market.taxCash())
  return html`<section class="mail"><h3 class="brush">里正来信 · 秋粮</h3>
    <p>每户黄豆 ${amount} 斛，或折钱 ${cash}，霜降（廿四）前交清。按时交齐，里正送来年黄豆种子；误期按折钱强收，村里也会有议论。</p>
    <div class="mail-deeds"><button class="btn" data-tax="grain">交黄豆 ${amount} 斛</button><button class="btn" data-tax="cash">折钱 ${cash}</button></div></section>`
}

function orderLetters(): Markup {
  // A delivered order shows the full amount instead of the bag's, because its goods have left the
  // bag: 10 wood handed over reads 10/10, not 0/10.
  return html`${G.seasonTrade.orders().map(({ o, st }) => {
    const goods = Object.entries(o.need).map(([id, n]) => {
      const held = st.done ? n : G.inv.count(id)
      return html`<span class="${held >= n ? 'enough' : ''}">${G.ui.icon(id)}${DATA.items[id]!.name} ${held}/${n}</span>`
    })
    const end = st.done
      ? html`<b class="quiet">已交付</b>`
      : st.late
        ? html`<b class="quiet">误了期</b>`
        : html`<button class="btn" data-order="${o.id}">放进信箱交付</button>`
    return html`<section class="mail ${st.done && 'done'} ${st.late && 'late'}"><h3 class="brush">${o.from}的来信</h3>
      <p>${o.text}</p><div class="mail-deeds">${goods}<span>酬 ${G.util.money(o.pay)} · ${lastDay(o)}</span>${end}</div></section>`
  })}`
}

/** Puts the letters that order goods in front of the mailbox's last button. */
function showOrders(): void {
  const last = document.getElementById('mail-reread')
  if (G.ui.panelName !== 'mailbox' || !last) return
  last.insertAdjacentHTML('beforebegin', orderLetters().text)
  // The buttons are in the document only after the insertion, so their handlers have to be set
  // after it.
  for (const button of document.querySelectorAll<HTMLElement>('[data-order]'))
    button.onclick = () => {
      const order = DATA.v114.orders.find(({ id }) => id === button.dataset['order'])
      // A refused delivery leaves the page as it stands; only success draws it anew.
      if (order && G.seasonTrade.deliver(order)) G.deed.mailbox()
    }
}

export const installers = [
  installer('ui110', () => void join('scrolls', { taxHTML }), 3),
  installer(
    'v114',
    (u) => {
      u.extend('deed', 'mailbox', (prev) => () => {
        // The earlier mailbox has to run first, since the letters are placed before its
        // `mail-reread` button and are dropped when that is absent.
        prev()
        showOrders()
      })
    },
    5,
  ),
]
