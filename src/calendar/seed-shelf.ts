/*
 * Gives the store a limited stock of seeds per day. The counts live in the saved risk record under
 * the day's key, and the shop panel is changed after it has been drawn: stock labels are added and
 * the buy button gets a handler that respects the stock.
 */
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import { riskRecord } from './risks/risk.state'

/** Today's shelf; every morning it is full again. */
function shelf(): Record<string, number> {
  const record = riskRecord()
  const today = G.v110.dayKey()
  if (record.afu.day !== today) record.afu = { day: today, n: {} }
  return record.afu.n
}
/**
 * A seed not yet bought today has no entry and counts as fully stocked; a stored 0 stays 0, which
 * means sold out.
 */
const afuStock = (seed: string): number => shelf()[seed] ?? DATA.v115.market.afuStock

function buy(seed: string, wanted: number): void {
  const { name, price = 0 } = DATA.items[seed]!
  const stock = G.v115.afuStock(seed)
  let n = 0
  // The money is checked before the seed goes into the bag, and paid only once it fitted. With 10
  // copper, a price of 4 and 5 wanted, 2 are bought.
  while (n < Math.min(wanted, stock) && G.S.copper >= price && G.inv.add(seed) === 0) {
    G.S.copper -= price
    n++
  }
  if (n) {
    shelf()[seed] = stock - n
    G.audio?.sfx('coin')
    G.ui.hud()
    G.ui.toast(`买了 ${name} ×${n}${n === stock ? '（架上这种卖完了）' : ''}`, 1.6)
  }
  G.v113.shop?.('buy', seed, 1)
}

/** Writes the stock on the store's seeds, and lets no more be bought than there are. */
function showStock(): void {
  const panel = document.getElementById('panel')!
  for (const tile of panel.querySelectorAll<HTMLElement>('.bn-tile[data-g]')) {
    const id = tile.dataset.g!
    if (DATA.items[id]?.type !== 'seed') continue
    const stock = G.v115.afuStock(id)
    const tag = document.createElement('small')
    tag.className = 'stock'
    tag.textContent = stock > 0 ? `余${stock}` : '缺货'
    tile.append(tag)
    tile.classList.toggle('lack', stock <= 0)
  }
  const seed = panel.querySelector<HTMLElement>('.bn-tile.on')?.dataset.g ?? ''
  const button = panel.querySelector<HTMLButtonElement>('#sh-buy')
  if (DATA.items[seed]?.type !== 'seed' || !button) return
  const stock = G.v115.afuStock(seed)
  panel.querySelector('.ic-tag')?.append(` · 架上还有 ${stock}`)
  if (stock <= 0) {
    button.disabled = true
    button.textContent = '卖完了，明天再来'
    return
  }
  const quantity = Number(panel.querySelector('.bn-qty b')?.textContent) || 1
  button.onclick = () => buy(seed, quantity)
}

export const installers = [
  installer('v115', (u) => {
    join('v115', {
      afuStock,
      afuShort: () => Object.values(shelf()).some((n) => n <= 0),
    })
    u.extend('v113', 'shop', (prev) => (tab = 'buy', picked, quantity = 1) => {
      prev(tab, picked, quantity)
      // Must follow the drawing, because it reads tiles, choice and quantity from the finished
      // panel.
      if (tab === 'buy') showStock()
    })
  }),
]
