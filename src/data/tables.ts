import { deedItem } from './build/deed'
import { mergeLayers } from './merge'
import { marketDays } from './calendar/market-days'
import { seasonalRisks } from './calendar/risks'
import { seasonalGoods } from './calendar/seasonal-goods'
import { solarTerms } from './calendar/solar-terms'
import { farmCrops } from './farm/crops'
import { yardExtras } from './farm/extras'
import { farmLayer } from './farm/layer'
import { orchardGoods } from './farm/orchard'
import { saplings } from './farm/saplings'
import { wildLand } from './farm/wild-land'
import { belongings } from './cat/belongings'
import { baseTables } from './core/base'
import type { Tables } from './types'

/** One line a feature's table file; later lines add to, or replace rows of, earlier ones. */
export const tables = mergeLayers<Tables>([
  baseTables,
  solarTerms,
  farmLayer,
  marketDays,
  farmCrops,
  wildLand,
  yardExtras,
  orchardGoods,
  saplings,
  belongings,
  deedItem,
  seasonalGoods,
  seasonalRisks,
])
