/*
 * Draws one counter with what it sells and what it takes, and carries out the trades. `shopOf`
 * finds the counter and `takes` its prices; after a purchase or a sale the whole panel is built
 * anew, so that purse, counts and buttons agree again. Handlers keep the prices they were drawn
 * with.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { buy, refresh } from '../../village/trade/purse'
import { shopOf, takes } from './prices'

/** Of `outskirts`. */
export interface TownTrade {
  /** The counter of a shop, a stall ("stall:" + key) or a merchant of the fair ("fair:" + key). */
  trade: (id: string) => void
}

const NAME = 't6'
/** Of what it would take, a shop tells so much to a cat that carries none of it. */
const EXAMPLES = 8

/**
 * Counting and taking both run inside `exactly`, so the number shown and the number sold follow
 * the same rule.
 */
const carried = (id: string): number => G.inv.exactly(() => G.inv.count(id))

function offers(sells: Readonly<Record<string, number>>): Markup[] {
  return Object.entries(sells).flatMap(([id, price]) => {
    const item = DATA.items[id]
    // Goods missing from the item table are left out.
    if (!item) return []
    const poor = G.S.copper < price
    return G.scrolls.row(
      id,
      html`${item.desc ?? ''}`,
      html`<b class="price">${price} 文</b><button class="btn" data-buy="${id}" ${poor && html`disabled`}>${poor ? '钱不够' : '买一件'}</button>`,
      html``,
      poor ? 'dim' : '',
    )
  })
}
function wanted(prices: ReadonlyMap<string, number>): Markup[] {
  const all = [...prices]
  const here = all.filter(([id]) => carried(id))
  // Once the cat carries anything the shop takes, only that is listed; otherwise the first eight
  // examples.
  const shown = here.length ? here : all.slice(0, EXAMPLES)
  return shown.map(([id, price]) => {
    const n = carried(id)
    return G.scrolls.row(
      id,
      n ? `身上 ${n}` : '身上没有',
      html`<b class="price">${price} 文</b>${n > 0 && html`<button class="btn" data-sell="${id}">卖 ${n}</button>`}`,
      html``,
      n ? '' : 'dim',
    )
  })
}

function trade(id: string): void {
  const shop = shopOf(id)
  if (!shop) return
  const prices = takes(shop)
  const goods = offers(shop.sells ?? {})
  const buys = wanted(prices)
  // Counted at drawing, for the question and the button that sells everything.
  const mine = [...prices].flatMap(([item, price]) =>
    carried(item) ? { item, price, n: carried(item) } : [],
  )
  // Read before the new panel replaces the old one, or both lists would jump back to the top after
  // each trade.
  const old = G.ui.panelName === NAME ? [...document.querySelectorAll('#panel .tt-list')] : []
  const scrolled = old.map((list) => list.scrollTop)

  const again = (): void => {
    refresh()
    trade(id)
  }
  const sell = (rows: typeof mine): void => {
    for (const { item, price } of rows) {
      // Counted afresh, as the bag may have changed since the rows were drawn. Three millet at 31
      // bring 93.
      const n = carried(item)
      if (!n) continue
      G.inv.exactly(() => G.inv.takeId(item, n))
      G.inv.earn(n * price)
    }
    G.audio.sfx('coin')
    again()
  }
  const sellAll = (): void => {
    const n = mine.reduce((sum, row) => sum + row.n, 0)
    const worth = mine.reduce((sum, row) => sum + row.n * row.price, 0)
    // Nothing is sold before the answer is yes.
    G.inkConfirm(
      `身上 ${mine.length} 样、${n} 件，全卖给${shop.name}，得 ${G.util.money(worth)}？`,
      () => sell(mine),
      {
        yes: '全卖',
      },
    )
  }

  const panel = from(
    G.scrolls.scroll(
      shop.name,
      `${shop.boss} · ${G.util.money(G.S.copper)}`,
      html`<section><div class="cap">${shop.name}卖的</div><div class="tt-list">${
        goods.length ? goods : html`<p class="empty">这家不卖东西。</p>`
      }</div></section><section><div class="cap">${shop.name}收的</div><div class="tt-list">${buys.length ? buys : html`<p class="empty">这家没什么要收的。</p>`}</div>${
        mine.length > 1 && html`<button class="btn" data-all>身上这些全卖掉</button>`
      }</section>`,
      NAME,
    ),
    'outskirts/trade/trade',
  )
  const body = panel.querySelector<HTMLElement>('.pbody')!
  body.classList.add('town-trade')
  // Matched by position, the goods first and then the wanted; a panel just opened starts at 0.
  for (const [i, list] of [...body.querySelectorAll('.tt-list')].entries()) list.scrollTop = scrolled[i] ?? 0
  body.onclick = (e) => {
    const data = (e.target as Element).closest<HTMLElement>('button')?.dataset
    if (!data) return
    // The price comes from the shop's own table, not from the page, and the panel is redrawn only
    // if the purchase went through.
    if (data['buy'] && buy(data['buy'], 1, shop.sells![data['buy']]!)) again()
    if (data['sell']) sell(mine.filter(({ item }) => item === data['sell']))
    // The attribute has no value and reads as falsy, so its presence is what counts.
    if (data['all'] !== undefined) sellAll()
  }
}

export const installers = [installer('v190_npc', () => void join('outskirts', { trade }), 2)]
