import { join } from '../../core/join'
import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { G } from '../../game'

/** Where pieces are counted: at the fair, or in the village store. */
export type Outlet = 'sold' | 'afu'
/** Of `market`: the day's sales, since the village buys only so much. */
export interface Sales {
  soldToday: (outlet: Outlet, item: string) => number
  /** Takes goods from the bag and pays for them. */
  sell: (outlet: Outlet, item: string, n: number, price: number) => void
  marketMorning: () => void
}

function today(): State['market'] {
  if (G.S.market.day !== G.hooks.dayKey()) G.market.marketMorning()
  return G.S.market
}
const sales: Sales = {
  soldToday: (outlet, id) => today()[outlet][id] ?? 0,
  sell: (outlet, id, n, price) => {
    today()[outlet][id] = G.market.soldToday(outlet, id) + n
    G.inv.takeId(id, n)
    G.inv.earn(price * n)
    G.audio.sfx('coin')
  },
  marketMorning: () => {
    G.S.market = { day: G.hooks.dayKey(), sold: {}, afu: {} }
  },
}

export const installers = [installer('v110', () => void join('market', sales), 12)]
