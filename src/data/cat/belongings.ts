import type { Layer } from '../merge'
import type { ItemDef as Item, Tables as All } from '../types'

declare module '../types' {
  interface Tables {
    /** Wood, the yard's stores and the bag's words. */
    v113: {
      wood: string[]
      /** What the wood shed holds, and what once the smith has widened it. */
      shedCap: readonly [plain: number, widened: number]
      shedTakes: string[]
      teaDry: { max: number; minutes: number }
      rocks: Record<string, { hp: number; hoe: number; drop: [least: number, most: number] }>
      types: Record<ItemType, string>
    }
    v119: HomeTables
  }
  interface HomeTables {
    tools: {
      family: Record<string, string[]>
      /** What an upgrade changes of its item; `energyMul` is the share of a swing's energy really spent. */
      upgrades: Record<string, { maxDur?: number; energyMul?: number; desc: string }>
      axe: { energy: number; minutes: number; timber: number; wood: number; shiitake: number }
    }
  }
  interface Tables {
    /** Crafts that villagers teach. */
    recipes?: Record<string, Recipe>
  }
  interface Recipe {
    name: string
    desc: string
    /** The bench's name. */
    where: string
  }
  interface FarmTables {
    carry: { hand: number; speedHand: number }
  }
  interface ItemDef {
    /** Carrying capacity of a worn carrier. */
    cap?: number
  }
  interface CropDef {
    /** What one piece adds to the carried load; 1 when absent. */
    weight?: number
  }
}

/** What the cat can carry: by hand, with the basket, with the basket's iron hoops. */
export const CAP = { hand: 40, basket: 100, basket2: 160 }

const items = {
  basket: {
    name: '背篓',
    type: 'carrier',
    equip: 'back',
    sell: 30,
    cap: CAP.basket,
    desc: `竹篾编的背篓。背着它负重 ${CAP.basket}：菜、粮、矿、木头合在一起算（手抱只有 ${CAP.hand}）。`,
  },
  straw_cape: {
    name: '蓑衣',
    type: 'carrier',
    equip: 'coat',
    sell: 25,
    desc: '篾片和草绳编的蓑衣。披在身上，雨天干活少费些力气（体力消耗 −30%）。',
  },
  bamboo_strip: {
    name: '篾片',
    type: 'material',
    price: 12,
    sell: 3,
    desc: '劈好的竹篾，编背篓、编蓑衣都用得上。',
  },
  wood: {
    name: '木柴',
    type: 'material',
    price: 12,
    sell: 2,
    desc: '劈好的木柴，盖房生火都用得上。扛在身上算进负重，淋不湿。',
  },
  wood_wet: {
    name: '湿柴',
    type: 'material',
    sell: 1,
    desc: '淋了雨的木柴，点不着，也做不了活。放进木料棚晾一夜，或者在茶歇小屋的炉边烘干。',
  },
  timber: {
    name: '木料',
    type: 'material',
    price: 30,
    sell: 8,
    desc: '刨好的方木料，木工台上用木柴加工而来。和木柴一样算进负重。',
  },
} satisfies Record<string, Item>

/** What an item can be, and what the bag calls it. */
const ITEM_TYPES = {
  tool: '工具',
  seed: '种子',
  crop: '作物',
  fish: '鱼获',
  material: '材料',
  food: '吃食',
  placeable: '摆件',
  piece: '摆件',
  furniture: '家具',
  carrier: '随身',
  fert: '肥料',
  key: '契据',
  book: '书册',
  gear: '用具',
  herb: '草药',
  medicine: '药',
  ore: '矿料',
  relic: '旧物',
  sapling: '树苗',
  supply: '用具',
}
export type ItemType = keyof typeof ITEM_TYPES

export const belongings = {
  items,
  v110: { carry: { hand: CAP.hand, speedHand: 0.86 } },
  v113: {
    wood: ['wood', 'wood_wet', 'timber'],
    shedCap: [200, 320],
    shedTakes: ['wood', 'wood_wet', 'timber', 'green_bamboo', 'bamboo_strip'],
    teaDry: { max: 8, minutes: 30 },
    rocks: {
      rock: { hp: 3, hoe: 4, drop: [2, 3] },
      rock_big: { hp: 5, hoe: 0, drop: [5, 7] },
    },
    types: ITEM_TYPES,
  },
  v119: {
    tools: {
      // best first
      family: {
        hoe: ['steel_hoe', 'iron_hoe', 'hoe'],
        iron_spade: ['steel_spade', 'iron_spade'],
        iron_machete: ['steel_machete', 'iron_machete'],
      },
      upgrades: {
        iron_hoe: {
          maxDur: 220,
          energyMul: 0.75,
          desc: '铁锄头，开垦、清杂、敲石都比小锄头省两成半体力，也更耐用。找秦铁匠修。',
        },
        steel_hoe: {
          maxDur: 320,
          energyMul: 0.5,
          desc: '精钢锄头，同样的活只花一半体力，刃口耐磨。找秦铁匠修。',
        },
        steel_spade: {
          maxDur: 260,
          energyMul: 0.75,
          desc: '精钢打的锹，挖渠、清淤、凿冰洞都省两成半体力，更耐用。找秦铁匠修。',
        },
        iron_axe: { desc: '铁斧，山里的倒木一斧就劈开，体力更省，木料也出得多。' },
      },
      axe: { energy: 3, minutes: 0.4, timber: 2, wood: 3, shiitake: 0.35 },
    },
  },
} satisfies Layer<All>
