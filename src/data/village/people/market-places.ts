import type { Act } from '../../acts'
import type { Layer } from '../../merge'
import type { Tables } from '../../types'

declare module '../../types' {
  interface FarmTables {
    /** What trade changes in the village; places in tiles. */
    village: {
      /** Things that make room: all of the kind within the radius. */
      remove: readonly (readonly [type: string, x: number, y: number, radius: number])[]
      add: readonly Placed[]
      /** Only while the fair is open. */
      fair: readonly Placed[]
      /** Only while it is not: what the sheds keep dry until then. */
      idle: readonly Placed[]
      fairVendors: readonly (readonly [sheet: string, x: number, y: number, name: string])[]
      /** Only while the grain merchant is here. */
      merchant: readonly Placed[]
    }
  }
}
type Placed = readonly [type: string, x: number, y: number, act?: Act]

const village: Tables['v110']['village'] = {
  remove: [
    ['v_restbench', 66, 20.5, 1.5],
    ['lotuspond', 66.3, 37.5, 2.2],
    ['willow', 67.4, 40.7, 1.8],
    ['bush', 65.2, 35.1, 1.2],
    ['rock', 65.3, 38.9, 1.2],
    ['rail3', 67.5, 43.8, 2],
    ['v_restbench', 67.5, 43.8, 2],
    ['crates', 69.9, 20.6, 0.5],
  ],
  add: [
    ['v_shop_afu', 66, 20.35, 'afushop'],
    ['v_smithy', 66, 41.6, 'smithy'],
    ['s_bellows', 63.2, 43.2, 'bellows'],
    ['s_anvil', 68.9, 43.35, 'smithy'],
    ['s_quench', 70.3, 42.6],
    ['s_charcoal', 62, 42.4],
    ['s_ingots', 64.6, 43.5],
    ['m_sign_fair', 44.9, 33.35, 'fairsign'],
  ],
  fair: [
    ['m_stall_veg', 38.6, 35.75, 'fair'],
    ['m_stall_egg', 47.2, 35.75, 'fair'],
    ['m_stall_misc', 55.9, 35.75, 'fair'],
  ],
  idle: [
    ['v_baskets', 38.8, 34.35],
    ['v_jar', 46.8, 34.3],
    ['barrel', 47.8, 34.4],
    ['bench2', 55.8, 34.4],
    ['buckets', 55.7, 34.75],
  ],
  fairVendors: [
    ['w_aunt', 36.5, 35.55, '菜贩大婶'],
    ['w_farmer', 45.7, 35.55, '卖蛋的老汉'],
    ['w_elder', 53.8, 35.55, '卖杂货的老伯'],
  ],
  merchant: [
    ['cart', 10.9, 28.5],
    ['m_steelyard', 6.9, 28.7, 'merchant'],
  ],
}
export const marketPlaces = { v110: { village } } satisfies Layer<{ v110: Partial<Tables['v110']> }>
