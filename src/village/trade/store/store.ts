/*
 * Decides what the village store offers and takes, and carries out both kinds of deal. The rules
 * are joined to `market` and `seasonTrade` and read back through `G`; the counter uses the
 * exported helpers. Limits are worked out from the current purse, shelf and bag at every call, and
 * `buyHere` and `sell` cut the wanted amount down to them themselves.
 */
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { buy } from '../purse'
import { takeFromShelf } from './seed-shelf'

/** Of `market`: what the village store takes, and how many of one item a day. */
export interface StoreBuys {
  afuBuys: (item: string) => boolean
  afuCap: (item: string) => number
}
/** Of `seasonTrade`. */
export interface SeedStock {
  /** The seeds on offer today. */
  seedStock: () => string[]
}

/** In the last term of a season the next one's seeds are out already. */
const EARLY_FROM = 24
export const early = (): boolean => G.S.day >= EARLY_FROM
/**
 * After season 3 comes 0 again.
 */
export const nextSeason = (): number => (G.S.season + 1) % 4
const sownIn = (seed: string, season: number): boolean =>
  G.term.sowSeasons(DATA.items[seed]!.crop!).includes(season)
export const isSeed = (id: string): boolean => DATA.items[id]?.type === 'seed'
/** A seed for the season to come. */
export const presold = (id: string): boolean => isSeed(id) && !sownIn(id, G.S.season)

const seedStock = (): string[] =>
  Object.entries(DATA.items).flatMap(([id, { type, crop, price, far }]) => {
    // A seed without a crop or a price, or one marked `far`, never reaches the counter.
    if (type !== 'seed' || !crop || !price || far) return []
    if (DATA.crops[crop]?.dormant && !G.S.flags['winterSeeds']) return []
    return sownIn(id, G.S.season) || (early() && sownIn(id, nextSeason())) ? id : []
  })
export const onOffer = (): string[] => [...G.seasonTrade.seedStock(), ...DATA.shop.stock]

const SPARE = ['furniture', 'placeable', 'sapling']
const storeBuys: StoreBuys = {
  afuBuys: (id) => {
    const item = DATA.items[id]
    if (!item?.sell) return false
    const { types, ids } = DATA.v110.afuBuys
    // An id on the list is taken even if it is bulky; a listed type alone is not enough for bulky
    // things.
    if (ids.includes(id) || (types.includes(item.type) && !G.load.bulk(id))) return true
    if (item.type === 'carrier') return G.inv.has(id)
    return SPARE.includes(item.type) && DATA.v119.furnById[id]?.cat !== 'reward'
  },
  afuCap: (id) => {
    const { goods, fish, relics, default: usual } = DATA.v119.econ.afuCap
    const type = DATA.items[id]?.type
    // Adding today's sales back makes `leftToSell` equal to what is carried: 1 sold and 2 in the
    // bag give a cap of 3, and 3 − 1 = 2.
    if (type === 'carrier') return G.market.soldToday('afu', id) + G.inv.count(id)
    if (DATA.v117.relicOrder.includes(id)) return relics
    return goods[id] ?? (type === 'fish' ? fish : usual)
  },
}

/** How many pieces the purse and the cat's arms allow. */
export function mostToBuy(id: string): number {
  const room = DATA.v113.wood.includes(id) ? G.wood.woodRoom() : 99
  // 100 copper at a price of 12 with room for 5 gives min(99, 8, 5) = 5. A negative room ends as
  // 0.
  return Math.max(0, Math.min(99, Math.floor(G.S.copper / DATA.items[id]!.price!), room))
}
export const leftToSell = (id: string): number =>
  Math.max(0, G.market.afuCap(id) - G.market.soldToday('afu', id))

export function buyHere(id: string, wanted: number): void {
  const { name, price = 0 } = DATA.items[id]!
  // Without a shelf there is no limit, and the words about an emptied shelf can't appear, since
  // `n` is finite.
  const shelf = isSeed(id) ? G.risks.afuStock(id) : Infinity
  const most = Math.min(wanted, shelf, mostToBuy(id))
  // `buy` may bring home fewer than asked, so the shelf and the message go by `n`.
  const n = most > 0 && buy(id, most, price)
  if (!n) return
  if (isSeed(id)) takeFromShelf(id, n)
  G.ui.toast(`买了 ${name} ×${n}${n === shelf ? '（架上这种卖完了）' : ''}`, 1.6)
}
export function sell(id: string, wanted: number): void {
  const n = Math.min(
    wanted,
    leftToSell(id),
    G.inv.exactly(() => G.inv.count(id)),
  )
  if (n <= 0) return
  G.market.sell('afu', id, n, G.market.afuPrice(id))
  G.ui.hud()
  G.ui.hotbar()
}

export const installers = [
  installer('v110', () => void join('market', storeBuys), 13),
  installer('v114', () => void join('seasonTrade', { seedStock }), 3),
]
