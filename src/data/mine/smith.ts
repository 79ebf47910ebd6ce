import type { Materials } from '../build/build.types'
import type { Layer } from '../merge'
import type { Tables } from '../types'

declare module '../types' {
  interface SmithOrder {
    copper: number
    need: Materials
    /** The old tool that he keeps when he hands out the new one. */
    from?: string
    cat?: 'tool' | 'mine' | 'yard'
    /** Pieces, one when absent. */
    n?: number
    /** It can be had again and again. */
    rep?: boolean
    /** The yard upgrade that he fits; `name` and `note` are his words for it. */
    up?: YardUpgrade
    name?: string
    note?: string
    /** What must stand already. */
    need2?: 'hoist' | 'tea' | 'granary' | 'shed' | 'basket'
  }
  type YardUpgrade = 'granary' | 'shed' | 'stove' | 'basket'
  interface MineTables {
    orders: Record<string, SmithOrder>
    /** By ore: what it melts to, ore and fuel for one. Fuel is coal or charcoal. */
    smelt: Record<string, readonly [ingot: string, ore: number, fuel: number]>
    steel: { need: Materials; out: string }
    /** Raw ore that he buys, at which share of its worth, and how many pieces a day in all. */
    smithBuy: { ids: readonly string[]; mul: number; cap: number }
    /** What he asks for a piece of charcoal. */
    buyQian: { charcoal: number }
    /** Iron ingots that he has to sell, for good. */
    ironStock: number
    /** Landed hits a notch of wear; notches a whetstone brings back and energy it takes; price of a whole repair. */
    pickWear: { every: number; whetstone: number; grind: number; fix: Record<string, number> }
  }
}

export const smithTables = {
  v117: {
    orders: {
      copper_pick: { copper: 150, need: { timber: 1 } },
      iron_pick: { copper: 200, need: { iron_ingot: 2, timber: 1 }, from: 'copper_pick' },
      steel_pick: { copper: 420, need: { steel_ingot: 2, timber: 1 }, from: 'iron_pick' },
      steel_machete: { copper: 260, need: { steel_ingot: 1, timber: 1 }, from: 'iron_machete' },
      iron_hoe: { copper: 180, need: { iron_ingot: 1, timber: 1 }, from: 'hoe' },
      steel_hoe: { copper: 300, need: { steel_ingot: 1, timber: 1 }, from: 'iron_hoe' },
      steel_spade: { copper: 320, need: { steel_ingot: 1, timber: 1 }, from: 'iron_spade' },
      iron_axe: { copper: 220, need: { iron_ingot: 2, timber: 1 } },
      oil_lamp: { copper: 60, need: { copper_ingot: 2, timber: 1 }, cat: 'mine' },
      iron_prop: { copper: 40, need: { iron_ingot: 2, timber: 2 }, cat: 'mine', n: 2, rep: true },
      iron_chain: { copper: 120, need: { iron_ingot: 3, copper_ingot: 1 }, cat: 'mine', need2: 'hoist' },
      up_granary: {
        copper: 200,
        need: { iron_ingot: 3, copper_ingot: 2 },
        cat: 'yard',
        up: 'granary',
        need2: 'granary',
        name: '铁箍粮囤',
        note: '粮囤加铁箍，能装 160 → 320 件。',
      },
      up_shed: {
        copper: 220,
        need: { iron_ingot: 4, timber: 4 },
        cat: 'yard',
        up: 'shed',
        need2: 'shed',
        name: '铁箍木料棚',
        note: '木料棚加铁箍，能存 200 → 320 根。',
      },
      up_stove: {
        copper: 180,
        need: { iron_ingot: 3, copper_ingot: 2 },
        cat: 'yard',
        up: 'stove',
        need2: 'tea',
        name: '铁锅灶间',
        note: '茶歇小屋添铁锅灶，喝一盏茶多回 15 点体力。',
      },
      up_basket: {
        copper: 150,
        need: { iron_ingot: 2, bamboo_strip: 8 },
        cat: 'yard',
        up: 'basket',
        need2: 'basket',
        name: '铁箍背篓',
        note: '背篓加铁箍，负重 100 → 160。',
      },
    },
    smelt: {
      copper_ore: ['copper_ingot', 2, 1],
      iron_ore: ['iron_ingot', 3, 1],
      silver_ore: ['silver_ingot', 3, 1],
    },
    steel: { need: { iron_ingot: 2, charcoal: 3 }, out: 'steel_ingot' },
    smithBuy: { ids: ['coal', 'copper_ore', 'iron_ore', 'silver_ore'], mul: 0.9, cap: 10 },
    buyQian: { charcoal: 17 },
    ironStock: 4,
    pickWear: {
      every: 3,
      whetstone: 25,
      grind: 8,
      fix: { copper_pick: 100, iron_pick: 170, steel_pick: 260 },
    },
  },
} satisfies Layer<Tables>
