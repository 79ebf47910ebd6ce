import { DATA } from '../../data'
import type { Merchant, TownShop } from '../../data/types'

/** What nobody has put a price on. */
const ODD_PRICE = 20
const FAIR = 'fair:'
const STALL = 'stall:'

/** A shop by its key, a stall of the fair as "stall:" + key, a merchant of the fair as "fair:" + key. */
export function shopOf(id: string): TownShop | undefined {
  const { shops, stalls, fair } = DATA.v190
  if (id.startsWith(STALL)) return stalls[id.slice(STALL.length)]
  if (!id.startsWith(FAIR)) return shops[id]
  const merchant = id.slice(FAIR.length) as Merchant
  const name = fair.names[merchant]
  const sells = fair.sells[merchant].filter((item) => DATA.items[item])
  return {
    ...{ name, boss: name, line: '', hours: [fair.from, fair.to] },
    sells: Object.fromEntries(sells.map((item) => [item, DATA.items[item]!.price ?? ODD_PRICE])),
    buys: fair.buys[merchant],
  }
}

/** The least for which anybody sells the item: no counter gives more, or money would grow between two of them. */
function cheapest(item: string): number {
  const { shops, stalls } = DATA.v190
  const offers = [...Object.values(shops), ...Object.values(stalls)].map(({ sells }) => sells?.[item])
  return Math.min(...[DATA.items[item]!.price, ...offers].map((price) => price ?? Infinity))
}

/** What a shop takes, and what it pays apiece. A key names an item, or else all of a type that are worth something. */
export function takes({ buys }: TownShop): Map<string, number> {
  const prices = new Map<string, number>()
  for (const [key, share] of Object.entries(buys)) {
    const ids = DATA.items[key] ? [key] : Object.keys(DATA.items).filter((id) => DATA.items[id]!.type === key)
    for (const id of ids) {
      const worth = DATA.items[id]!.sell
      if (worth && !prices.has(id))
        prices.set(id, Math.min(cheapest(id), Math.max(1, Math.round(worth * share))))
    }
  }
  return prices
}
