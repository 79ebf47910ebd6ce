/*
 * Draws the granary's page for handing goods to a villager and handles its clicks. Goods come from
 * the granary, while what has been handed over waits in `G.S.shipped` until it is settled. A click
 * consigns, fetches an entry back or changes the tab, and after the first two the page is drawn
 * again, so counts, prices and buttons follow the state. The page is reached through the wrapped
 * `granary` scroll.
 */
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { html } from '../../../interface/kernel/html'
import { from } from '../../../interface/kernel/page'
import { consignable, consignPrice, takeBack } from './consign'

/** The granary's second page: what the basket weaver takes to the fair. */
function page(): void {
  const { cap } = DATA.v110.consign
  const { shipped, farm } = G.S
  // Only goods that have a bulk and a selling price are offered; tools of the store without a
  // price don't appear.
  const goods = Object.entries(farm.granary).filter(
    ([id, n]) => n > 0 && G.load.bulk(id) && DATA.items[id]?.sell,
  )
  const full = G.market.consigned() >= cap
  // The button for five is disabled when fewer than two could go, as it would then do no more than
  // the button for one. With three left it stays usable and takes three.
  const rows = goods.map(([id, n]) =>
    G.scrolls.row(
      id,
      html`<span class="whole">囤里 ${n}</span> <span class="whole">带卖价 ${consignPrice(id)} 文</span>`,
      full
        ? html`<span class="quiet">今天托满了</span>`
        : html`<button class="btn" data-consign="1">托一件</button
          ><button class="btn" data-consign="5" ${consignable(id, 5) < 2 && html`disabled`}>托五件</button>`,
      html`data-id="${id}"`,
    ),
  )
  // An entry's own price comes first, then the item's usual one: 10 radishes consigned at 31 are
  // worth 310.
  const worth = ({ id, n, p }: (typeof shipped)[number]): number => n * (p ?? DATA.items[id]?.sell ?? 0)
  const name = (id: string): string => DATA.items[id]?.name ?? id
  const total = shipped.reduce((sum, entry) => sum + worth(entry), 0)
  // Only entries with a price of their own can be fetched back; the total above covers the others
  // as well.
  const waiting = shipped.filter((entry) => entry.p)
  // The undo buttons carry the index in `shipped`, not in the shorter `waiting`, because the click
  // handler looks the entry up in `shipped`.
  const panel = from(
    G.scrolls.scroll(
      '粮囤',
      `囤里 ${G.granary.granaryCount()}/${G.granary.granaryCap}`,
      html`<div class="tabs store-tabs"><button data-tab="store">存进去</button><button data-tab="take">取出来</button
        ><button class="on" data-tab="consign">托周婶带卖</button></div>
        ${G.scrolls.carryLine()}
        <p class="craft-sum">周婶每逢赶集都往村里挑货，顺手帮你带着卖，按集上七成价，明早结账。每天最多 ${cap} 件（已托 ${G.market.consigned()} 件）。</p>
        ${rows.length ? html`<div class="rows">${rows}</div>` : html`<p class="empty">囤里没有能带卖的菜。</p>`}
        ${
          shipped.length > 0 &&
          html`<p class="consign-sum">今晚结算：<b class="price">${G.util.money(total)}</b>（${shipped
            .map(({ id, n }) => `${name(id)}×${n}`)
            .join('、')}）</p>`
        }
        ${
          waiting.length > 0 &&
          html`<div class="consign-undo"><div class="cap">已托待结算<span>（托错了点「取回」，明早结算前都来得及）</span></div>${waiting.map(
            (entry) =>
              html`<div><span>${name(entry.id)} ×${entry.n}　约 ${worth(entry)} 文</span><button class="btn" data-undo="${shipped.indexOf(entry)}">取回</button></div>`,
          )}</div>`
        }`,
      'granary',
      'ink_rice',
    ),
    'village/trade/market/consign',
  )
  panel.querySelector<HTMLElement>('.pbody')!.onclick = (e) => {
    const button = (e.target as Element).closest<HTMLElement>('[data-tab],[data-consign],[data-undo]')
    if (!button) return
    const { tab, consign, undo } = button.dataset
    if (tab) return G.scrolls.granary(tab)
    // `undo` is a string, so the first entry's "0" is still truthy here. Removing an entry shifts
    // those behind it, which is why the page must be redrawn before the next click.
    if (undo) takeBack(shipped[Number(undo)]!)
    else if (G.market.consign(button.closest<HTMLElement>('[data-id]')!.dataset['id']!, Number(consign))) {
      G.audio.sfx('pickup')
      G.ui.hotbar()
    }
    // a question about the levy may stand in front now; its answer shows the page anew
    if (!G.ui.modals.includes('choice')) G.scrolls.granary('consign')
  }
}

export const installers = [
  installer(
    'v113',
    (u) => {
      u.extend('scrolls', 'granary', (prev) => (tab) => {
        // Without enough friendship even a request for this tab goes to the earlier page.
        if (tab === 'consign' && G.market.canConsign()) page()
        else prev(tab)
      })
    },
    6,
  ),
]
