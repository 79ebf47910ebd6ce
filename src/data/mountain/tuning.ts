/*
 * Holds the numbers and lists of the mountain: costs, effects, trade and places. mountainTuning
 * stands by itself, whereas mountainSales is a function, since it extends a v110 table that must
 * already be there when it is called. The points and the machete list are plain constants outside
 * the layers.
 */
import { type Layer, override } from '../merge'
import type { Tables } from '../types'

/**
 * Item names in goods, in the buy and sell lists and in the need records must exist as items;
 * names.test.ts follows them there. goods is two arrays spread into one, and the split between
 * them has no meaning.
 */
export const mountainTuning = {
  v116: {
    thicket: { days: 3, chopEnergy: 30, chopMin: 60 },
    machete: {
      copper: { copper: 60, need: { timber: 1 } },
      iron: { copper: 100, need: { iron_ingot: 1, timber: 1 } },
    },
    faint: { drop: 0.5, energy: 0.7 },
    restShed: { need: { timber: 8, fiber: 6, stone: 4 }, energy: 0.9 },
    torchHours: 1,
    status: { poisonDrain: 1, poisonEvery: 8, swellMul: 1.3, sprainMul: 0.8 },
    hurt: { boar: 30, hornets: 20, snake: 8, centipede: 6 },
    cold: { from: 20, every: 15, drain: 1 },
    goods: [
      ...['resin', 'wild_tea', 'chestnut', 'shiitake', 'pine_milk_cap', 'red_toadstool', 'huangjing'],
      ...['honeysuckle', 'plantain', 'honey', 'hawthorn', 'pine_timber', 'bamboo_shoot', 'mushroom'],
    ],
    buyYue: { resin: 22, pine_timber: 36, honey: 100, chestnut: 28, pelt: 40 },
    buyWei: { huangjing: 60, honeysuckle: 36, plantain: 22, red_toadstool: 30, wild_tea: 50, resin: 20 },
    sellYue: ['pine_torch', 'bamboo_staff', 'bamboo_whistle', 'bronze_gong', 'fire_striker'],
    sellWei: ['detox_herbs', 'ointment', 'miasma_tea'],
  },
} satisfies Layer<Tables>

/** The village store takes what the mountain gives to eat. */
export const mountainSales = ({ v110 }: Pick<Tables, 'v110'>) =>
  ({
    v110: {
      afuBuys: override({
        ...v110.afuBuys,
        ids: [...v110.afuBuys.ids, 'chestnut', 'honey', 'hawthorn', 'shiitake', 'pine_milk_cap'],
      }),
    },
  }) satisfies Layer<Tables>

/** Points of the mountain, in tiles. */
export const SPOTS = {
  restShed: [46.5, 15.2],
  hut: [20, 47.6],
  herb: [61.5, 17.8],
  yueWork: [26, 47.6],
  weiWork: [57.6, 18.4],
} as const
/** Where snakes may lie. */
export const SNAKE_SPOTS = [
  [36, 44],
  [22, 28],
  [42, 25],
  [30, 17],
  [58, 50],
  [48, 51],
  [66, 24],
  [12, 52],
] as const

/**
 * mountainTuning.machete has rows for copper and iron but none for steel.
 */
export const MACHETES = ['copper_machete', 'iron_machete', 'steel_machete'] as const
