import type { Layer } from '../merge'
import type { Tables } from '../types'

declare module '../types' {
  interface FarmTables {
    /** Days of every season; hours in minutes since midnight. */
    fair: { days: number[]; open: number; close: number; cap: number; swing: number }
    merchant: { days: number[]; open: number; close: number; mul: number; buys: string[] }
    tax: {
      season: number
      due: number
      amount: number
      item: string
      cashPer: number
      lateRel: number
      rewardSeeds: number
    }
    /** What the village store buys, and at which share of the worth. */
    afuBuys: { types: ItemDef['type'][]; ids: string[]; mul: number }
    /** Goods that a villager sells for the cat: share of the worth, pieces a night, hearts it takes. */
    consign: { mul: number; cap: number; needHearts: number; npc: string }
  }
}

export const marketDays = {
  v110: {
    fair: { days: [5, 15, 25], open: 420, close: 1020, cap: 30, swing: 0.15 },
    merchant: {
      days: [12, 13, 14, 25, 26, 27],
      open: 480,
      close: 1080,
      mul: 1.2,
      buys: [
        'soybean',
        'soybean_q',
        'flour',
        'millet',
        'millet_q',
        'buckwheat',
        'buckwheat_q',
        'wheat',
        'wheat_q',
        'rice',
        'rice_q',
        'rice_clean',
        'soybean_damp',
        'soybean_q_damp',
        'millet_damp',
        'millet_q_damp',
        'buckwheat_damp',
        'buckwheat_q_damp',
        'wheat_damp',
        'wheat_q_damp',
      ],
    },
    tax: {
      season: 2,
      due: 24,
      amount: 6,
      item: 'soybean',
      cashPer: 26,
      lateRel: 20,
      rewardSeeds: 5,
    },
    afuBuys: {
      types: ['fish', 'food'],
      ids: ['flour', 'osmanthus', 'winter_shoot', 'pelt', 'crystal', 'jade', 'gold_dust'],
      mul: 0.8,
    },
    consign: { mul: 0.7, cap: 40, needHearts: 2, npc: 'zhoushen' },
  },
} satisfies Layer<Tables>
