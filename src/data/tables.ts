import { benchCrafts } from './build/crafts'
import { deedItem } from './build/deed'
import { yardPieceTable } from './build/pieces'
import { furniture } from './build/furniture'
import { buildingSites } from './build/sites'
import { mergeLayers } from './merge'
import { marketDays } from './calendar/market-days'
import { seasonalRisks } from './calendar/risks'
import { seasonalGoods } from './calendar/seasonal-goods'
import { solarTerms } from './calendar/solar-terms'
import { farmCrops } from './farm/crops'
import { farmLayer } from './farm/layer'
import { orchardGoods } from './farm/orchard'
import { saplings } from './farm/saplings'
import { wildLand } from './farm/wild-land'
import { belongings } from './cat/belongings'
import { baseTables } from './core/base'
import { fishing } from './minigames/fishing'
import { mineGoods } from './mine/goods'
import { relicSales, relics } from './mine/relics'
import { smithTables } from './mine/smith'
import { mineTuning } from './mine/tuning'
import { adverts } from './platform/adverts'
import { illustratedBook } from './outskirts/book'
import { wildCats } from './outskirts/cats'
import { outskirtsGoods } from './outskirts/goods'
import { townTrade } from './outskirts/trade'
import { mountainFolk } from './mountain/folk'
import { mountainGoods } from './mountain/goods'
import { mountainSales, mountainTuning } from './mountain/tuning'
import { marketPlaces } from './village/people/market-places'
import { villageHomes } from './village/people/homes'
import { villageRoads } from './village/people/roads'
import { villageScene } from './village/people/scene'
import { villageRoutines } from './village/people/routines'
import { villagePeople } from './village/people/villagers'
import { books } from './village/talk/books'
import { conversations } from './village/talk/pools'
import { villageCommissions } from './village/quests/commissions'
import type { Tables } from './types'
import { balance, trade } from './village/trade/prices'

/** One line a feature's table file. */
const layers = [
  baseTables,
  solarTerms,
  farmLayer,
  marketDays,
  farmCrops,
  wildLand,
  orchardGoods,
  saplings,
  belongings,
  deedItem,
  buildingSites,
  benchCrafts,
  yardPieceTable,
  furniture,
  seasonalGoods,
  seasonalRisks,
  mountainGoods,
  mountainTuning,
  mountainFolk,
  mountainSales,
  fishing,
  mineGoods,
  relics,
  relicSales,
  smithTables,
  mineTuning,
  villagePeople,
  villageHomes,
  villageRoutines,
  villageScene,
  villageRoads,
  villageCommissions,
  conversations,
  books,
  marketPlaces,
  trade,
  balance, // goods of later lines keep the worth that their rows tell
  outskirtsGoods,
  townTrade,
  wildCats,
  illustratedBook,
  adverts,
] as const
export const tables = mergeLayers<Tables>(layers)

type ItemsOf<L> = L extends { items: infer Rows } ? keyof Rows : never
/** Every item there is. The tables themselves name items as plain text, since this type is made from them. */
export type ItemId = ItemsOf<(typeof layers)[number]>
/**
 * A parameter that takes items: a name written in the code must be an item's, text that comes from tables or saves is
 * looked up as the game runs. Use it as `<S extends string>(id: Item<S>) => …`.
 */
export type Item<S extends string> = Record<never, 1> extends Record<S, 1> ? S : ItemId
