/*
 * Opens the service desk for one of the mountain people, with a tab for buying and one for
 * selling. `goods` and `wanted` build their rows from the lists in `OFFERS` and the present purse
 * and bag, and both ways of selling go through `sell`, which also earns points with that person.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { buy, refresh } from '../../village/trade/purse'
import type { HubRow } from '../../village/trade/services/service-desk.panel'
import { befriend, type FolkId } from './folk'

/**
 * Each pair holds first the ids they sell, then a map from id to the price they pay.
 */
const OFFERS = {
  yuelaosan: () => [DATA.v116.sellYue, DATA.v116.buyYue] as const,
  weierniang: () => [DATA.v116.sellWei, DATA.v116.buyWei] as const,
}

/**
 * Sells all the cat has of one kind. The count is taken before the goods leave the bag, since
 * money and points (2 for each piece) both depend on it; with none left nothing happens.
 */
function sell(who: FolkId, id: string, price: number): void {
  const n = G.inv.count(id)
  if (!n) return
  G.inv.takeId(id, n)
  G.inv.earn(n * price)
  befriend(who, 2 * n)
  G.audio.sfx('coin')
  refresh()
}

function goods(who: FolkId): HubRow[] {
  return OFFERS[who]()[0].map((id) => {
    const { name, desc, price = 0 } = DATA.items[id]!
    // Exactly the price is enough to buy.
    const poor = G.S.copper < price
    return {
      ...{ icon: id, name, desc, price: `${price} 文`, dim: poor },
      btns: [{ t: '买一件', off: poor, fn: () => buy(id, 1, price) > 0 }],
    }
  })
}
function wanted(who: FolkId): HubRow[] {
  // no animal leaves a pelt: he asks for none, but takes what a cat has from before
  const prices = Object.entries(OFFERS[who]()[1]).filter(([id]) => id !== 'pelt' || G.inv.count(id))
  const rows: HubRow[] = prices.map(([id, price]) => {
    const n = G.inv.count(id)
    return {
      ...{ icon: id, name: DATA.items[id]!.name, price: `${price} 文`, dim: !n },
      desc: n ? `身上 ${n}` : '身上没有',
      btns: n ? [{ t: `卖 ${n}`, fn: () => sell(who, id, price) }] : [],
    }
  })
  const carried = prices.filter(([id]) => G.inv.count(id))
  // With fewer than two kinds, the row's own button already sells everything.
  if (carried.length < 2) return rows
  const all = (): void => {
    for (const [id, price] of carried) sell(who, id, price)
  }
  const name = `身上这些全卖给${DATA.v116.npcs[who].name}`
  // Three pieces at 22 and five at 28 show 66 + 140 = 206. This is only the label: `sell` counts
  // the bag again when pressed.
  const worth = carried.reduce((sum, [id, price]) => sum + price * G.inv.count(id), 0)
  return [{ name, price: `${worth} 文`, btns: [{ t: '全卖', pri: true, fn: all }] }, ...rows]
}

function trade(who: FolkId): void {
  const { name, title } = DATA.v116.npcs[who]
  G.serviceDesk.open({
    title: name,
    sub: () => title,
    tabs: [
      { id: 'buy', name: '买入', rows: () => goods(who) },
      { id: 'sell', name: '卖山货', rows: () => wanted(who) },
    ],
  })
}

export const installers = [installer('v116_mtn', () => void join('mountain', { trade }), 16)]
