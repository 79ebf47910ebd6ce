/*
 * Decides what the fair buys and draws the page where it is sold. `fair` lists the sorts in the
 * bag that are accepted, with today's price and the remaining demand; a click leads to `sell`,
 * which trims the amount, books the sale and calls `fair` again. Demand is limited per item and
 * day, and both functions read it through `leftToday`, so the page and the sale agree.
 */
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { html } from '../../../interface/kernel/html'
import { from } from '../../../interface/kernel/page'

/** Of `market`. */
export interface FairBuys {
  /** Whether the fair takes the item: what is fresh or cooked, but no grain. */
  fairBuys: (item: string) => boolean
}

const FRESH = ['crop', 'fish', 'food']
const fairBuys: FairBuys['fairBuys'] = (id) => {
  const item = DATA.items[id]
  // An unknown item, or one with no price or a price of 0, is refused before its type is looked
  // at.
  return !!item?.sell && FRESH.includes(item.type) && !item.grain
}

/** Today's mood for an item, told when it can be felt. */
function trend(id: string): string | ReturnType<typeof html> {
  const mul = G.market.dayMul(id)
  // Moods from 0.95 to 1.05, both included, pass without a remark.
  if (mul > 1.05) return html`<b class="rise">今天俏</b>`
  return mul < 0.95 ? html`<b class="fall">今天贱</b>` : ''
}
/**
 * Reads the same `sold` tally that `sell` books into; with another key the daily limit would never
 * fill.
 */
const leftToday = (id: string): number => Math.max(0, DATA.v110.fair.cap - G.market.soldToday('sold', id))

function sell(id: string, wanted: number): void {
  // The wanted number is only an upper limit: 99 with 5 in the bag and room for 3 sells 3.
  const n = Math.min(wanted, leftToday(id), G.inv.count(id))
  if (n > 0) {
    // The price is fetched before the sale is booked, so the floating sum matches what was
    // charged.
    const price = G.market.fairPrice(id)
    G.market.sell('sold', id, n, price)
    G.ui.floatText(G.player.x, G.player.y - 50, `+${G.util.money(price * n)}`)
  }
  G.ui.hotbar()
  G.ui.hud()
  fair()
}

function fair(): void {
  // One sort can fill several slots and slots can be empty, hence the set and the check for null.
  const goods = [...new Set(G.S.inv.flatMap((s) => (s && G.market.fairBuys(s.id) ? s.id : [])))]
  const rows = goods.map((id) => {
    const left = leftToday(id)
    const n = Math.min(left, G.inv.count(id))
    return G.scrolls.row(
      id,
      html`<span class="whole">今日 <b class="price">${G.market.fairPrice(id)} 文</b> ${trend(id)}</span> <span class="whole">还收 ${left}</span>`,
      left > 0
        ? html`<button class="btn" data-sell="1">卖一件</button><button class="btn pri" data-sell="99">卖${n}件</button>`
        : html`<span class="quiet">收够了</span>`,
      html`data-id="${id}"`,
    )
  })
  const newYear = G.seasonTrade.newYearFair()
  const old = document.querySelector<HTMLElement>('#panel.on .pbody')
  // Read before the new page replaces the old one, and only if that was the fair, so that selling
  // doesn't throw the list back to the top.
  const scrolled = G.ui.panelName === 'fair' ? (old?.scrollTop ?? 0) : 0
  const panel = from(
    G.scrolls.scroll(
      newYear ? '年货集' : '云溪集',
      `${newYear ? '大寒后的最后一集 · 价比平日高两成 · ' : ''}逢五赶集 · 辰时开市、申时散 · 每样每人收 ${DATA.v110.fair.cap} 件`,
      html`<div class="purse-line">${G.scrolls.carryLine()}<b class="price">${G.util.money(G.S.copper)}</b></div>${
        rows.length
          ? html`<div class="rows fair-rows">${rows}</div>`
          : html`<p class="empty">身上没有集上收的东西。菜、蛋、鱼、野货都可以拿来卖；黄豆留给县城粮行，价更好。</p>`
      }`,
      'fair',
      'ink_market',
    ),
    'village/trade/market/fair',
  )
  const body = panel.querySelector<HTMLElement>('.pbody')!
  body.scrollTop = scrolled
  body.onclick = (e) => {
    const button = (e.target as Element).closest<HTMLElement>('[data-sell]')
    const id = button?.closest<HTMLElement>('[data-id]')?.dataset['id']
    // The amount sits on the button, the item on the row around it.
    if (id) sell(id, Number(button!.dataset['sell']))
  }
}

export const installers = [
  installer('v110', () => void join('market', { fairBuys }), 15),
  installer('ui110', () => void join('scrolls', { fair }), 2),
]
