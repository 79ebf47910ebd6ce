import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { WINTER } from '../../data/seasons'
import { G } from '../../game'

/** Of `market`: what one piece brings today. The solar terms have their say on top of the fair and the merchant. */
export interface Prices {
  afuPrice: (item: string) => number
  /** How the fair values an item today, from 0.85 to 1.15. */
  dayMul: (item: string) => number
  fairPrice: (item: string) => number
  merchantPrice: (item: string) => number
}

const NEW_YEAR = 1.2
/** Iron and rods are mended for less while the fields rest. */
const CHEAP_IN_WINTER = ['hoe', 'rod', 'iron_spade']

const worth = (id: string): number => DATA.items[id]?.sell ?? 0
/** A share of an item's worth in whole copper, never nothing. */
export const shareOf = (id: string, mul: number): number => Math.max(1, Math.round(worth(id) * mul))

const prices: Prices = {
  afuPrice: (id) => shareOf(id, DATA.v110.afuBuys.mul),
  dayMul: (id) => {
    const { swing } = DATA.v110.fair
    const h = G.util.hash1(
      G.hooks.dayKey() * 7 + id.length * 131,
      id.charCodeAt(0) * 17 + id.charCodeAt(id.length - 1),
    )
    return 1 - swing + 2 * swing * h
  },
  fairPrice: (id) => {
    const price = shareOf(id, G.market.dayMul(id))
    return G.seasonTrade.newYearFair() ? Math.round(price * NEW_YEAR) : price
  },
  merchantPrice: (id) => Math.round(worth(id) * DATA.v110.merchant.mul),
}

export function repairPrice(tool: string): number {
  const full = DATA.repairCost[tool] ?? 60
  const winter = G.S.season === WINTER && CHEAP_IN_WINTER.includes(tool)
  return winter ? Math.round(full * DATA.v114.repairWinter) : full
}

export const installers = [installer('v110', () => void join('market', prices), 11)]
