/*
 * Draws the grain merchant's page, with his current order on one side and a table of grains on the
 * other. Each row joins the sorts of one grain, from plain to fine and their damp twins, as
 * grouped by `grains`. A click passes one such group, or everything he buys, to `deliverAll`,
 * after which the page is drawn again with the new order, purse and bag. Granary stock is
 * displayed only; the sums count what is carried.
 */
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { html, type Markup } from '../../../interface/kernel/html'
import { from } from '../../../interface/kernel/page'
import { carried, daysLeft, deliverAll, grains } from './merchant'

const sum = (ids: readonly string[], of: (id: string) => number): number =>
  ids.reduce((all, id) => all + of(id), 0)
/**
 * Worth at his prices alone; the bonus for a completed order isn't included.
 */
const value = (ids: readonly string[]): string =>
  G.util.money(sum(ids, (id) => carried(id) * G.market.merchantPrice(id)))

function orderCard(): Markup | null {
  const { order } = G.S
  if (!order) return null
  const { visit, got, want, gotq, qwant, bonus, done } = order
  // The bar is capped at full width: 3 of 6 gives 50%, and more than wanted still gives 100%.
  return html`<div class="grain-order"><b class="brush">收粮单 · 其${visit === 1 ? '一' : '二'}</b>
    <span>黄豆 ${got}/${want} 斛</span><span>其中上品 ${gotq}/${qwant}</span>
    <i class="bar"><i style="width:${Math.min(100, Math.round((100 * got) / want))}%"></i></i>
    <span>交齐另赏 ${G.util.money(bonus)}</span>${done && html`<b class="seal">讫</b>`}</div>`
}

/** A sort's price, how much of it the cat carries, and the same of its damp twin. */
function sort(id: string): Markup | string {
  const { buys } = DATA.v110.merchant
  // A sort that doesn't exist or that he doesn't buy gets a dash, so a grain without a fine
  // variety still fills its column.
  if (!DATA.items[id] || !buys.includes(id)) return '—'
  const damp = `${id}_damp`
  // Gives an empty text when none is carried, which makes the markup around it drop out.
  const onMe = (one: string): string => (carried(one) ? `身上 ${carried(one)}` : '')
  return html`<b class="price">${G.market.merchantPrice(id)} 文</b>${onMe(id) && html`<small>${onMe(id)}</small>`}${
    buys.includes(damp) &&
    html`<small>受潮 ${G.market.merchantPrice(damp)} 文${onMe(damp) && ` · ${onMe(damp)}`}</small>`
  }`
}

function merchant(): void {
  const { buys } = DATA.v110.merchant
  const all = sum(buys, carried)
  // A grain whose base item is unknown gets no row.
  const rows = [...grains()].flatMap(([base, ids]) => {
    if (!DATA.items[base]) return []
    const n = sum(ids, carried)
    const stored = sum(ids, (id) => G.S.farm.granary[id] ?? 0)
    return html`<tr><th>${G.ui.icon(base)}${DATA.items[base].name}</th><td>${sort(base)}</td><td>${sort(`${base}_q`)}</td>
      <td>${stored ? `${stored} 斛` : '—'}</td><td>${
        n
          ? html`<button class="btn" data-grain="${base}">交 ${n} 斛 · ${value(ids)}</button>`
          : html`<span class="quiet">身上没有</span>`
      }</td></tr>`
  })
  // Read while the old page is still in place, since the redraw after a delivery would otherwise
  // lose the position. The list scrolls, not the whole page body.
  const old = document.querySelector('#panel.on .grain-list')?.scrollTop ?? 0
  const panel = from(
    G.scrolls.scroll(
      '收粮',
      `${DATA.seasons[G.S.season]} · 县城裕丰粮行`,
      html`<div class="grain-side"><div class="grain-who"><b class="seal">钱</b><div><b class="brush">钱掌柜</b><small>县城裕丰粮行</small></div></div>
          <p>只收粮食，按斛论价：上品价高，受了潮的压三成。粮囤里的粮要先取出来挑过来。</p>
          <p>这趟还在村里 ${daysLeft()} 天</p>${orderCard()}<p>身上 <b class="price">${G.util.money(G.S.copper)}</b></p></div>
        <div class="grain-list"><div class="grain-top"><span>${
          all ? `身上能交的粮 ${all} 斛，值 ${value(buys)}` : '身上没带粮。'
        }</span>${all > 0 && html`<button class="btn pri" data-grain="">全部交给他</button>`}</div>
        <table><thead><tr><th>粮食</th><th>寻常价 / 斛</th><th>上品价 / 斛</th><th>粮囤里</th><th></th></tr></thead><tbody>${rows}</tbody></table></div>`,
      'merchant',
    ),
    'village/trade/market/merchant',
  )
  const body = panel.querySelector<HTMLElement>('.pbody')!
  body.classList.add('grain')
  body.querySelector('.grain-list')!.scrollTop = old
  body.onclick = (e) => {
    const grain = (e.target as Element).closest<HTMLElement>('[data-grain]')?.dataset['grain']
    // Compares with undefined rather than testing for truth, because the button for everything
    // names no grain and must still get through. The next line then hands over the complete list
    // of what he buys.
    if (grain === undefined) return
    deliverAll(grain ? grains().get(grain)! : buys)
    G.ui.hotbar()
    G.ui.hud()
    // Drawn anew even if nothing was taken, so that order, prices and amounts match the state.
    merchant()
  }
}

export const installers = [installer('ui110', () => void join('scrolls', { merchant }), 4)]
