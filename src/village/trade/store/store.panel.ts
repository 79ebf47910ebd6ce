/*
 * Draws the store's counter and makes the deals struck there. The buying and the selling side fill
 * the same `Counter` shape, so one layout serves both. Tab, picked piece and quantity are not
 * stored between draws but travel as arguments: a button calls `shop` again with changed ones, and
 * limits, notes and prices are worked out anew. The deals in `store` apply their own limits once
 * more.
 */
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { html, type Markup } from '../../../interface/kernel/html'
import { from, sound } from '../../../interface/kernel/page'
import { buyHere, early, isSeed, leftToSell, mostToBuy, nextSeason, onOffer, presold, sell } from './store'

/** Of `store`. */
export interface Store {
  /** The store's counter: what is bought or sold there, the piece in hand and how many of it. */
  shop: (tab?: 'buy' | 'sell', picked?: string, quantity?: number) => void
}

/** One side of the counter. */
interface Counter {
  goods: string[]
  /**
   * `off` only adds a class. The tile stays a working button, so the notes can still tell why the
   * piece can't be had.
   */
  tile: (id: string) => { tag: string; corner?: Markup | string; off: boolean }
  /** The picked piece: its price and stock, what to know about it, and the deal. */
  price: (id: string) => number
  facts: (id: string) => string
  notes: (id: string) => (string | false)[]
  most: (id: string) => number
  all: string
  /** The button's words when the deal can't be made. */
  no: (id: string) => string | false
  deal: (id: string, n: number) => void
  verb: string
  empty: string
}

/**
 * Needs a seed, because other goods may have no `crop`; the notes ask `isSeed` first. A presold
 * seed is never too late, since this season's last sowing day doesn't concern it.
 */
const tooLate = (id: string): boolean => !presold(id) && G.term.lastSow(DATA.items[id]!.crop!) < G.S.day
const noRoom = (id: string): boolean => DATA.v113.wood.includes(id) && G.wood.woodRoom() <= 0
const poor = (id: string): boolean => G.S.copper < DATA.items[id]!.price!

const buying = (): Counter => ({
  goods: onOffer(),
  tile: (id) => {
    // Only seeds are counted on the shelf. For other goods the 1 just means "in stock".
    const left = isSeed(id) ? G.risks.afuStock(id) : 1
    const stock = !isSeed(id) ? '' : left > 0 ? ` · 余${left}` : ''
    return {
      tag: left > 0 ? `${DATA.items[id]!.price} 文${stock}` : '缺货',
      corner: presold(id) ? '预售' : '',
      off: left <= 0 || poor(id),
    }
  },
  price: (id) => DATA.items[id]!.price!,
  facts: (id) => `身上有 ${G.inv.count(id)}${isSeed(id) ? ` · 架上还有 ${G.risks.afuStock(id)}` : ''}`,
  notes: (id) => [
    DATA.items[id]!.desc ?? '',
    isSeed(id) && presold(id) && '下季的种子，先买好，换季就能下地。',
    isSeed(id) && tooLate(id) && '本季已经来不及长成了。',
    noRoom(id) ? `扛不动更多木头了（${G.load.load()}/${G.load.cap()}）。` : poor(id) && '钱不够。',
  ],
  // more than the shelf holds would show a price that nobody pays
  most: (id) => Math.min(mostToBuy(id), isSeed(id) ? G.risks.afuStock(id) : 99),
  all: '最多',
  // Only an empty shelf gets words. Too little money or room makes `most` 0, and as the quantity
  // is at least 1, `detail` disables the button by comparing the two.
  no: (id) => isSeed(id) && G.risks.afuStock(id) <= 0 && '卖完了，明天再来',
  deal: buyHere,
  verb: '买',
  empty: '',
})
const selling = (): Counter => ({
  goods: [...new Set(G.S.inv.flatMap((s) => (s && G.market.afuBuys(s.id) ? s.id : [])))],
  tile: (id) => ({ tag: `${G.market.afuPrice(id)} 文`, corner: `×${G.inv.count(id)}`, off: false }),
  price: (id) => G.market.afuPrice(id),
  facts: (id) => `身上有 ${G.inv.count(id)}`,
  notes: (id) => {
    const left = leftToSell(id)
    return [left > 0 ? `这样东西阿福今天还收 ${left} 件。` : '这样东西阿福今天收够了。']
  },
  // With 15 in the bag and 12 still taken today, 12 is the most.
  most: (id) => Math.min(leftToSell(id), G.inv.count(id)),
  all: '全部',
  no: (id) => leftToSell(id) <= 0 && '今天收够了',
  deal: sell,
  verb: '卖',
  empty: '身上没有阿福收的东西。菜、鱼、蛋和野货他都收，粮食留给钱掌柜。',
})

function detail(side: Counter, id: string, quantity: number): Markup {
  const most = side.most(id)
  const notes = side.notes(id).filter(Boolean)
  return html`<div class="card-text">
      <div class="card-h">${G.ui.icon(id, 'big')}<div><b>${DATA.items[id]!.name}</b
        ><span class="shop-price"><b class="price">${side.price(id)} 文</b>一件</span><span>${side.facts(id)}</span></div></div>
      ${notes.map((note) => html`<p>${note}</p>`)}
    </div>
    <div class="shop-qty">
      <button class="btn" data-n="${quantity - 1}" aria-label="少一件" ${quantity <= 1 && html`disabled`}>－</button
      ><b>${quantity}</b
      ><button class="btn" data-n="${quantity + 1}" aria-label="多一件" ${quantity >= most && html`disabled`}>＋</button
      ><button class="btn" data-n="${most}" ${quantity >= most && html`disabled`}>${side.all}</button>
    </div>
    <button class="btn pri" id="shop-deal" ${(side.no(id) || most < quantity) && html`disabled`}>${
      side.no(id) || `${side.verb} · ${side.price(id) * quantity} 文`
    }</button>`
}

const shop: Store['shop'] = (tab = 'buy', picked, wanted = 1) => {
  const side = tab === 'buy' ? buying() : selling()
  // A picked piece can vanish from the list, as when the last one was sold. Then the first tile
  // takes its place, and with no goods at all `id` is undefined.
  const id = side.goods.find((good) => good === picked) ?? side.goods[0]
  // Never below 1, so that a price can be shown even when nothing can be had. A wish for 20 with
  // `most` at 8 becomes 8; with `most` at 0 it becomes 1 and the deal is disabled.
  const quantity = id ? G.util.clamp(wanted, 1, Math.max(1, side.most(id))) : 1
  // The old tiles have to be read before the new panel is drawn below. Their scroll position
  // carries over only within the same tab; the other tab starts at the top.
  const old = document.querySelector<HTMLElement>('#panel.on .tiles')
  const scrolled = old?.dataset['tab'] === tab ? old.scrollTop : 0

  const season = tab === 'buy' && early() && ` · 已上${DATA.seasons[nextSeason()]}种`
  const tiles = side.goods.map((good) => {
    const { tag, corner, off } = side.tile(good)
    return html`<button data-good="${good}" class="tile good ${good === id && 'on'} ${off && 'off'}">${
      corner && html`<i>${corner}</i>`
    }${G.ui.icon(good)}<span>${DATA.items[good]!.name}</span><small>${tag}</small></button>`
  })
  const panel = from(
    G.scrolls.scroll(
      '阿福的杂货铺',
      `${G.util.money(G.S.copper)}${season || ''}`,
      html`<div class="shelf"><div class="shelf-l"><div class="tabs"><button data-tab="buy" class="${tab === 'buy' && 'on'}">买</button
        ><button data-tab="sell" class="${tab === 'sell' && 'on'}">卖</button></div>
        <div class="tiles" data-tab="${tab}">${tiles}</div></div>
        <div class="shelf-r">${id ? detail(side, id, quantity) : html`<p class="quiet">${side.empty}</p>`}</div></div>`,
      'shop',
      'ink_market',
    ),
    'village/trade/store/store',
  )
  const body = panel.querySelector<HTMLElement>('.pbody')!
  body.querySelector('.tiles')!.scrollTop = scrolled
  // One handler serves all the buttons; the closest button counts, so a click on an icon or a
  // label inside it works too.
  body.onclick = (e) => {
    const button = (e.target as Element).closest<HTMLElement>('button')
    if (!button) return
    const { tab: other, good, n } = button.dataset
    // This button is drawn only when a piece is picked, so `id` is set here. The redraw after the
    // deal leaves out the quantity, which puts it back to 1.
    if (button.id === 'shop-deal') {
      side.deal(id!, quantity)
      return G.store.shop(tab, id)
    }
    sound('ui')
    if (other) G.store.shop(other as 'buy' | 'sell')
    else if (good) G.store.shop(tab, good)
    else G.store.shop(tab, id, Number(n))
  }
}

export const installers = [installer('v113', () => void join('store', { shop }), 5)]
