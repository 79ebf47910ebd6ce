/*
 * Lets the smith buy raw ore, up to a daily cap that all kinds share. Rows show the held ores with
 * a price for each piece, and a sale moves goods, money and the day's count together. What is left
 * is the cap less that count, which lives in the mine's saved state.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { shareOf } from '../../village/trade/prices'
import { refresh } from '../../village/trade/purse'
import type { HubRow, HubTab } from '../../village/trade/services/service-desk.panel'
import { nameOf } from './orders'

/** Of `mineTrade`. */
export interface OreTrade {
  /** Pieces of raw ore that the smith still buys today. */
  soldLeft: () => number
}

/**
 * Hands back the live record, so adding to its `n` counts the sale. The first look on another day
 * starts again from 0.
 */
function today(): { day: number; n: number } {
  const Q = G.mine.Q()
  const day = G.hooks.dayKey()
  if (Q.smithSold.day !== day) Q.smithSold = { day, n: 0 }
  return Q.smithSold
}

/**
 * Sells the least of what is wanted, still bought and held: 5 wanted, 3 left and 4 held sells 3.
 * Below 1 nothing changes and it returns false.
 */
function sell(id: string, wanted: number, price: number): boolean {
  const n = Math.min(wanted, G.mineTrade.soldLeft(), G.inv.count(id))
  if (n < 1) return false
  G.inv.takeId(id, n)
  G.inv.earn(price * n)
  today().n += n
  G.audio.sfx('coin')
  refresh()
  G.ui.toast(`卖了 ${n} 块${nameOf(id)}，得 ${price * n} 文。`, 1.8)
  return true
}
function rows(): HubRow[] {
  const { ids, mul } = DATA.v117.smithBuy
  const left = G.mineTrade.soldLeft()
  return ids.flatMap((id) => {
    const held = G.inv.count(id)
    if (!held) return []
    const price = shareOf(id, mul)
    // The button names what would really be sold; for a single piece the first button does the
    // same.
    const all = Math.min(held, left)
    const ingot = DATA.v117.smelt[id]?.[0]
    return {
      icon: id,
      name: `${nameOf(id)} ×${held}`,
      // nobody in the village takes iron ingots
      desc: ingot && G.market.afuBuys(ingot) ? '矿料熔成锭再卖更贵。' : '熔矿打铁用得着，自己也留几块。',
      price: `${price} 文 / 块`,
      btns: [
        { t: '卖 1', off: left < 1, fn: () => sell(id, 1, price) },
        { t: `全卖 ${all}`, off: all < 2, fn: () => sell(id, all, price) },
      ],
    }
  })
}

export const oreTab = (): HubTab => ({
  id: 'sell',
  name: '卖矿',
  rows,
  note: () => `今天还收 ${G.mineTrade.soldLeft()} 件。铜、银熔成锭再卖，价钱更好。`,
  empty: '身上没有我收的矿——煤、铜矿、铁矿、银矿。',
})

export const installers = [
  installer(
    'v117_econ',
    () => void join('mineTrade', { soldLeft: () => Math.max(0, DATA.v117.smithBuy.cap - today().n) }),
    3,
  ),
]
