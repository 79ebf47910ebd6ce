/*
 * Turns one table of crop rows into the records the game's tables need: the crop itself, its
 * harvest with a finer twin, and its seed. A row mixes growing data with shop data; cropTables
 * splits the two, keeps the growing half under the crop's id and builds the items from the rest.
 * This happens once, as the module loads. Milled rice is then added by hand, and the whole becomes
 * a layer for the merged tables.
 */
import { SPRING, SUMMER, AUTUMN, WINTER } from '../seasons'
import type { Layer } from '../merge'
import type { CropDef, ItemDef, Tables } from '../types'

declare module '../types' {
  // These are all optional, so a row states just what sets its crop apart. Solar terms count from
  // 0 at 立春: rice's [4, 8] runs from 清明 to 芒种, as its description says.
  interface CropDef {
    /** Sowing windows: first and last solar term of each, both included. */
    win?: (readonly [first: number, last: number])[]
    /** Days until the next pick; without it the plant is gone after harvest. */
    regrow?: number
    /** Survives winter and grows at half speed then. */
    hardy?: boolean
    /** Rests all winter and goes on in spring. */
    dormant?: boolean
    /** Pieces one harvested item counts for when carried. */
    weight?: number
    /**
     * Stays on the crop and is also copied to the harvest, and from there to the finer twin; the
     * seed doesn't get it.
     */
    grain?: boolean
    /** Sowing it floods the tile. */
    paddy?: boolean
  }
}

/**
 * One crop as written in the table. `item` is left out because cropTables fills it with the row's
 * own key, so the two can't drift apart.
 */
type Row = Omit<CropDef, 'item'> & {
  /**
   * For the plain harvest. The finer twin's value is derived from it, times 1.5 and rounded: 35
   * gives 52.5 and so 53.
   */
  sell: number
  /**
   * Left out where eating gives nothing, as with rapeseed. A 0 would also leave the key out of the
   * item.
   */
  energy?: number
  seed: string
  /**
   * What the seed costs; the harvest gets no price.
   */
  price: number
  desc: string
  /**
   * Goes to the seed alone. Without it the seed has no `desc` key at all.
   */
  seedDesc?: string
  far?: true
}

/** What each season grows; a crop, its seed and its harvest come from one row. */
const ROWS = {
  radish: {
    name: '萝卜',
    days: 4,
    seasons: [SPRING, AUTUMN],
    win: [
      [0, 5],
      [12, 15],
    ],
    row: 0,
    sell: 35,
    energy: 18,
    seed: '萝卜种子',
    price: 20,
    desc: '刚拔出来，还带着泥。',
  },
  bokchoy: {
    name: '青菜',
    days: 5,
    seasons: [SPRING],
    win: [[0, 5]],
    row: 1,
    sell: 55,
    energy: 22,
    seed: '青菜种子',
    price: 30,
    desc: '水灵灵的一把青菜。',
  },
  scallion: {
    name: '葱',
    days: 4,
    seasons: [SPRING],
    win: [[0, 5]],
    row: 2,
    sell: 45,
    energy: 10,
    seed: '葱种子',
    price: 25,
    desc: '香得小猫直打喷嚏。',
  },
  strawberry: {
    name: '草莓',
    days: 8,
    seasons: [SPRING],
    win: [[0, 4]],
    row: 3,
    sell: 120,
    energy: 30,
    seed: '草莓种子',
    price: 70,
    desc: '红透了，甜得眯起眼。',
  },
  soybean: {
    name: '黄豆',
    days: 10,
    seasons: [SPRING, SUMMER],
    win: [[4, 7]],
    grain: true,
    yieldBase: 2,
    fertGain: 10,
    row: 4,
    sell: 22,
    energy: 8,
    seed: '黄豆种子',
    price: 25,
    desc: '一袋饱满的黄豆。县城粮行收，也能交秋粮。',
  },
  cucumber: {
    name: '黄瓜',
    days: 6,
    seasons: [SUMMER],
    win: [[6, 10]],
    regrow: 3,
    row: 5,
    sell: 30,
    energy: 10,
    seed: '黄瓜种子',
    price: 30,
    desc: '脆生生的黄瓜，带着小刺。',
  },
  eggplant: {
    name: '茄子',
    days: 8,
    seasons: [SUMMER],
    win: [[6, 8]],
    regrow: 3,
    row: 6,
    sell: 40,
    energy: 12,
    seed: '茄子种子',
    price: 35,
    desc: '紫得发亮的长茄子。',
  },
  cowpea: {
    name: '豇豆',
    days: 7,
    seasons: [SUMMER],
    win: [[7, 10]],
    regrow: 2,
    row: 7,
    sell: 28,
    energy: 8,
    seed: '豇豆种子',
    price: 30,
    desc: '一把长长的豆荚。',
  },
  watermelon: {
    name: '西瓜',
    days: 12,
    seasons: [SUMMER],
    win: [[6, 7]],
    weight: 2,
    row: 8,
    sell: 220,
    energy: 40,
    seed: '西瓜种子',
    price: 60,
    desc: '沉甸甸的大西瓜，抱着算两件。',
  },
  millet: {
    name: '小米',
    days: 14,
    seasons: [SUMMER, AUTUMN],
    win: [[8, 9]],
    grain: true,
    row: 9,
    sell: 26,
    energy: 8,
    seed: '小米种子',
    price: 25,
    desc: '一袋金黄的小米。粟夏天下种、秋天收，县城粮行收。',
  },
  napa: {
    name: '白菜',
    days: 8,
    seasons: [AUTUMN, WINTER],
    win: [[12, 14]],
    hardy: true,
    row: 10,
    sell: 70,
    energy: 20,
    seed: '白菜种子',
    price: 30,
    desc: '包得紧实的大白菜，耐霜，冬天也卖得上价。',
  },
  pumpkin: {
    name: '南瓜',
    days: 12,
    seasons: [AUTUMN],
    win: [[12, 13]],
    weight: 2,
    row: 11,
    sell: 200,
    energy: 35,
    seed: '南瓜种子',
    price: 55,
    desc: '橙红的大南瓜，抱着算两件。',
  },
  taro: {
    name: '芋头',
    days: 10,
    seasons: [AUTUMN, WINTER],
    win: [[13, 14]],
    hardy: true,
    row: 12,
    sell: 75,
    energy: 22,
    seed: '种芋',
    price: 40,
    desc: '毛茸茸的芋头，耐霜。',
  },
  buckwheat: {
    name: '荞麦',
    days: 7,
    seasons: [AUTUMN],
    win: [[14, 16]],
    grain: true,
    row: 13,
    sell: 22,
    energy: 6,
    seed: '荞麦种',
    price: 20,
    desc: '三棱的荞麦粒，长得快的秋粮。县城粮行收。',
  },
  wheat: {
    name: '小麦',
    days: 39,
    seasons: [AUTUMN, WINTER, SPRING, SUMMER],
    win: [[16, 17]],
    dormant: true,
    grain: true,
    row: 14,
    sell: 30,
    energy: 8,
    seed: '麦种',
    price: 30,
    desc: '金黄的麦穗。冬麦秋天下种，冬天休眠，第二年小满前后收。粮行收。',
  },
  rapeseed: {
    name: '油菜籽',
    days: 32,
    seasons: [AUTUMN, WINTER, SPRING],
    win: [[15, 16]],
    dormant: true,
    row: 15,
    sell: 60,
    seed: '油菜种子',
    price: 30,
    desc: '黑亮的油菜籽，能榨油。油菜秋天下种，冬天休眠，开春开花，谷雨前后收。',
  },
  spinach: {
    name: '菠菜',
    days: 8,
    seasons: [AUTUMN, WINTER],
    win: [[17, 19]],
    hardy: true,
    row: 16,
    sell: 45,
    energy: 12,
    seed: '菠菜种子',
    price: 25,
    desc: '带红根的菠菜，冬天也能慢慢长。',
  },
  rice: {
    name: '稻谷',
    days: 12,
    seasons: [SPRING, SUMMER],
    win: [[4, 8]],
    grain: true,
    paddy: true,
    row: 20,
    sell: 38,
    energy: 6,
    seed: '稻种',
    price: 28,
    desc: '沉甸甸的金黄稻穗。得种在水田里：清明到芒种下秧，田水能多留一天。石磨能把它磨成白米。',
    seedDesc: '一小袋稻种。播下去，那一格会自己灌成水田。清明到芒种下秧。',
  },
} satisfies Record<string, Row>

/** The finer twin of a harvest, worth half as much again. */
const fine = (plain: ItemDef, base: string): ItemDef => ({
  ...plain,
  name: `上品${plain.name}`,
  sell: Math.round((plain.sell ?? 0) * 1.5),
  quality: true,
  base,
  desc: `${plain.desc}（上品，地力足、照料得好才长得出。）`,
})

/** Crops with their harvest, its finer twin and their seed. */
export function cropTables<Crop extends string>(rows: Record<Crop, Row>) {
  // The casts promise every key from the start, but the records are complete only after the loop.
  const crops = {} as Record<Crop, CropDef>
  const items = {} as Record<Crop | `seed_${Crop}` | `${Crop}_q`, ItemDef>
  // Gathered apart and appended after the loop, so that plain harvests and seeds come before the
  // twins in key order.
  const twins = {} as Record<`${Crop}_q`, ItemDef>
  for (const [id, row] of Object.entries<Row>(rows) as [Crop, Row][]) {
    // Whatever isn't named here stays in `crop` and lands in the crops table, so a new field meant
    // only for items must be named too. `name` stays in, since crop and harvest share it.
    const { sell, energy, seed, price, desc, seedDesc, far, ...crop } = row
    crops[id] = { ...crop, item: id }
    const plain: ItemDef = {
      name: row.name,
      type: 'crop',
      sell,
      desc,
      ...(energy && { energy }),
      ...(row.grain && { grain: true }),
    }
    // From radish come `radish`, which sells for 35, and `seed_radish`, which costs 20 and leads
    // back to the crop by `crop: 'radish'`.
    Object.assign(items, {
      [id]: plain,
      // most seeds tell today's sowing advice in place of fixed words
      [`seed_${id}`]: {
        ...{ name: seed, type: 'seed', crop: id, price },
        ...(seedDesc && { desc: seedDesc }),
        ...(far && { far }),
      },
    })
    // Copies the finished plain item, so it has to come after it. Watermelon's 220 becomes 330
    // here, and `base` leads back to `watermelon`.
    Object.assign(twins, { [`${id}_q`]: fine(plain, id) })
  }
  return { crops, items: Object.assign(items, twins) }
}
/**
 * ROWS keeps its literal keys through `satisfies`, so the ids are known to the compiler and a
 * misspelt `items.seed_…` doesn't compile.
 */
const { crops, items } = cropTables(ROWS)

/**
 * White rice has no row because it isn't sown. Its values are set by hand, so changing rice's 38
 * leaves the 70 here as it is.
 */
export const farmCrops = {
  crops,
  items: {
    ...items,
    rice_clean: {
      name: '白米',
      type: 'food',
      sell: 70,
      energy: 22,
      grain: true,
      desc: '石磨磨出来的白米，粒粒饱满。',
    },
  },
} satisfies Layer<Tables>
