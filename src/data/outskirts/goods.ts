/*
 * Builds the crops and items of the market town and exports them as one layer. cropTables turns
 * the crop rows into a crops part and an items part, and both go into the result. sweet and cargo
 * fill in the fields that their goods share.
 */
import { cropTables } from '../farm/crops'
import type { Layer } from '../merge'
import { AUTUMN, SPRING, SUMMER, WINTER } from '../seasons'
import type { ItemDef, Tables } from '../types'

declare module '../types' {
  // Both flags are typed true rather than boolean, so a flag is either set or left out.
  interface ItemDef {
    /** A seed that only the market town has. */
    far?: true
    /** Goods of a haul job: they travel in the cart and are nobody's to sell. */
    cargo?: true
  }
}

/**
 * The texts repeat some of the values: seedDesc names the seasons, and jingua's desc says that one
 * counts as two, like its weight of 2. Change them together.
 */
const crops = cropTables({
  baiyu: {
    name: '白玉萝卜',
    days: 7,
    seasons: [SPRING, AUTUMN],
    win: [
      [1, 5],
      [12, 15],
    ],
    row: 17,
    sell: 62,
    energy: 14,
    seed: '白玉萝卜种子',
    price: 40,
    far: true,
    desc: '通体雪白的小萝卜，脆甜多汁，集日上才见得到种子。',
    seedDesc: '纸包上印着一只白萝卜。春、秋两季下种。',
  },
  zijie: {
    name: '紫芥菜',
    days: 9,
    seasons: [AUTUMN, WINTER],
    win: [[12, 18]],
    hardy: true,
    row: 18,
    sell: 84,
    energy: 16,
    seed: '紫芥菜种子',
    price: 45,
    far: true,
    desc: '紫红色的宽叶芥菜，耐霜，微辣，腌了过冬最好。',
    seedDesc: '纸包上印着紫红的菜叶。秋、冬下种，耐霜。',
  },
  jingua: {
    name: '金瓜',
    days: 13,
    seasons: [SUMMER, AUTUMN],
    win: [
      [6, 9],
      [12, 13],
    ],
    weight: 2,
    row: 19,
    sell: 260,
    energy: 34,
    seed: '金瓜种子',
    price: 80,
    far: true,
    desc: '橙黄的圆瓜，带一截藤。抱着算两件。',
    seedDesc: '纸包上印着一只金黄的圆瓜。夏、秋下种。',
  },
})

/**
 * Sells for half its price, 24 for a cake of 48; an odd price would give a fraction.
 */
const sweet = (name: string, price: number, energy: number, desc: string): ItemDef => ({
  name,
  type: 'food',
  price,
  sell: price / 2,
  energy,
  desc,
})
/**
 * Sets neither price nor sell, and adds the same closing sentence to each description.
 */
const cargo = (name: string, desc: string): ItemDef => ({
  name: `货·${name}`,
  type: 'material',
  cargo: true,
  desc: `${desc}货运委托的货，只能装在手推车上。`,
})

/** What the market town sells, hides and has carried. */
export const outskirtsGoods = {
  crops: crops.crops,
  items: {
    ...crops.items,
    wind_chime: { name: '风铃', type: 'material', sell: 30, desc: '屋檐下收来的铜风铃，一碰就叮铃响。' },
    letter_red: {
      name: '信',
      type: 'key',
      desc: '封好的信，一道红签，不写字。得送到该收的人手里。',
    },
    gui_cake: sweet('桂花糕', 48, 36, '方方正正的糕，撒了桂花。'),
    qingtuan: sweet('青团', 36, 30, '两只青团卧在箬叶上，艾草的清香。'),
    tanghua: sweet('糖画', 28, 14, '一支糖画，画的是条小鱼，舍不得一口咬。'),
    cargo_grain: cargo('粮麻袋', '扎了口的麻袋，沉甸甸。'),
    cargo_veg: cargo('菜竹筐', '装满青菜的竹筐。'),
    cargo_box: cargo('杂货木箱', '钉好的小木箱，晃一晃叮当响。'),
  },
} satisfies Layer<Tables>
