import { type Layer, override } from '../../merge'
import type { ItemDef, Tables } from '../../types'

declare module '../../types' {
  interface HomeTables {
    econ: {
      /** How many of one item the store buys a day; the first rule that fits. */
      afuCap: { default: number; fish: number; relics: number; goods: Record<string, number> }
    }
  }
}

/** How the village values what the cat brings home, against the rows of the items. */
const FISH = 0.7
const VEGETABLES = 1.25
/** Ingots that the store takes, and how many a day. No iron, nor the steel made of it: the smith sells iron himself. */
const INGOTS = { copper_ingot: 2, silver_ingot: 2 }
const DEEP_ORES: Record<string, number> = { crystal: 0.78, jade: 0.77, gold_dust: 0.75, silver_ore: 0.83 }
/** A filling bite fills less than its row says. */
const EATING = { share: 0.45, from: 10 }

const scaled = (value: number, mul: number): number => Math.max(1, Math.round(value * mul))
const eaten = ({ energy }: ItemDef): Partial<ItemDef> =>
  energy && energy >= EATING.from ? { energy: scaled(energy, EATING.share) } : {}

/** The crops that are sold by the piece on market days; the rest is grain, or pressed for oil. */
function vegetables({ crops, v110 }: Pick<Tables, 'crops' | 'v110'>): string[] {
  const grain = new Set(['rapeseed', ...v110.merchant.buys.map((id) => id.replace(/(_q)?(_damp)?$/, ''))])
  return Object.entries(crops).flatMap(([id, crop]) => (crop.grain || grain.has(id) ? [] : id))
}

/** The worth of fish, vegetables and deep ores, once for all: the rows stay what they are, so nothing adds up. */
export const balance = (soFar: Tables) => {
  const items: Record<string, ItemDef> = {}
  const revalue = (id: string, mul: number, more: (item: ItemDef) => Partial<ItemDef> = () => ({})): void => {
    const item = soFar.items[id]
    if (item?.sell) items[id] = override({ ...item, sell: scaled(item.sell, mul), ...more(item) })
  }
  for (const [id, { type }] of Object.entries(soFar.items)) if (type === 'fish') revalue(id, FISH, eaten)
  const fresh = vegetables(soFar).flatMap((id) => [id, `${id}_q`])
  for (const id of fresh) revalue(id, VEGETABLES, eaten)
  for (const [id, mul] of Object.entries(DEEP_ORES)) revalue(id, mul)
  const { afuBuys } = soFar.v110
  return {
    items,
    v110: { afuBuys: override({ ...afuBuys, ids: [...afuBuys.ids, ...fresh, ...Object.keys(INGOTS)] }) },
  } satisfies Layer<Tables>
}

export const trade = {
  items: {
    incense: {
      name: '线香',
      type: 'supply',
      sell: 2,
      price: 8,
      desc: '一小把红纸扎的线香。到村北的土地祠点上，能得一小会儿的照应：脚下轻快些，力气也耐用些。',
    },
    nails: { name: '铁钉', type: 'material', sell: 4, desc: '方头铁钉，做闸板、木器用。' },
  },
  repairCost: { hoe: 120, rod: 80, iron_spade: 160, iron_hoe: 200, steel_hoe: 260, steel_spade: 300 },
  v119: {
    econ: {
      afuCap: {
        default: 30,
        fish: 12,
        relics: 8,
        goods: { crystal: 8, jade: 8, gold_dust: 8, ...INGOTS },
      },
    },
  },
} satisfies Layer<Tables>
