/*
 * Describes the fruit trees, the nightly litter and a set of food and ingredient items. FRUIT
 * decides which kinds of tree exist: ORCHARD places trees by those kinds, and the fruit items
 * carry the same keys. Two small builders give the items their type, and orchardGoods hands them
 * to the tables, with four of them for the shop's stock.
 */
import { SPRING, SUMMER, AUTUMN } from '../seasons'
import { type Layer, more } from '../merge'
import type { ItemDef, Tables } from '../types'

/** When a kind of tree bears, and how much one pick gives. */
export const FRUIT = {
  peach: { name: '桃树', season: SUMMER, days: [1, 14], n: [2, 3] },
  apricot: { name: '杏树', season: SPRING, days: [17, 28], n: [2, 3] },
  persimmon: { name: '柿树', season: AUTUMN, days: [8, 24], n: [2, 3] },
  jujube: { name: '枣树', season: AUTUMN, days: [1, 20], n: [3, 4] },
} as const
/**
 * Taken from FRUIT's keys, so a new tree there also demands an entry in each full record over the
 * kinds, such as SAPLINGS.
 */
export type FruitKind = keyof typeof FRUIT

/** Trees that stand from the first day, by map. */
export const ORCHARD: Record<string, readonly { kind: FruitKind; x: number; y: number }[]> = {
  farm: [
    { kind: 'peach', x: 1124, y: 320 },
    { kind: 'apricot', x: 896, y: 1024 },
  ],
  yunxi: [
    { kind: 'persimmon', x: 1028, y: 704 },
    { kind: 'jujube', x: 2404, y: 1776 },
  ],
}

/** What a night adds to the yard's litter: from, to, more after a rainy morning, and where it stops. */
export const LITTER = {
  twig: { add: [1, 2], rain: 1, cap: 6 },
  stone: { add: [0, 1], rain: 1, cap: 5 },
  weedCap: 60,
} as const

/**
 * Serves cooked dishes as well as fruit. It sets no price, so an item for the shop has to add one,
 * as dried_fish does with 16.
 */
const fruit = (name: string, sell: number, energy: number, desc: string): ItemDef => ({
  name,
  type: 'food',
  sell,
  energy,
  desc,
})
/**
 * An undefined price leaves the key out of the item, as for fish_bone; a 0 would do the same.
 */
const ingredient = (name: string, sell: number, price: number | undefined, desc: string): ItemDef => ({
  name,
  type: 'material',
  sell,
  ...(price && { price }),
  desc,
})

/**
 * The four ids stocked below each carry a price above what they sell for, such as 16 against 8 for
 * dried_fish. Keep that gap when changing either number, or buying to resell starts to pay.
 */
const items = {
  peach: fruit('桃', 30, 22, '毛茸茸的蜜桃，咬一口满嘴汁水。'),
  apricot: fruit('杏', 24, 18, '酸里带甜的黄杏。'),
  persimmon: fruit('柿子', 28, 20, '霜降前后最甜的软柿子。'),
  jujube: fruit('红枣', 26, 16, '晒过太阳的红枣，也能入猫饭。'),
  dried_fish: {
    ...fruit('小鱼干', 8, 10, '一条穿在草绳上的小鱼干。咸香，猫都爱——野猫尤其爱，递过去就肯多看你两眼。'),
    price: 16,
  },
  chicken_bits: ingredient('鸡肉碎', 10, 18, '煮熟撕碎的鸡肉。'),
  meat_mince: ingredient('肉末', 9, 16, '剁得细细的肉末。'),
  fish_bone: ingredient('鱼骨', 3, undefined, '炖汤的好材料。'),
  egg_yolk: ingredient('蛋黄', 6, 9, '橙黄的蛋黄，煮粥最香。'),
  cm_fish: fruit('鱼饭', 70, 70, '米饭上卧一块鱼肉。猫食碗里也放得。'),
  cm_meat: fruit('肉饭', 66, 66, '米饭上撒肉末，香得很。猫食碗里也放得。'),
  cm_chicken: fruit('鸡肉拌饭', 72, 72, '鸡肉碎拌米饭，软软的。'),
  cm_dried: fruit('小鱼干拌饭', 60, 62, '小鱼干铺满一碗。'),
  cm_yolk: fruit('蛋黄粥', 74, 76, '一颗蛋黄卧在软粥里。'),
  cm_bone: fruit('鱼骨汤', 58, 64, '熬得发白的鱼骨汤。'),
  cm_stew: fruit('鱼羹', 82, 84, '鱼肉煮羹，撒一点葱花。'),
  cm_mix: fruit('杂烩猫饭', 110, 100, '鱼、肉、蛋黄一锅烩，猫最爱。'),
  cm_steam: fruit('蒸鱼蛋羹', 45, 90, '鱼肉铺在蛋羹里蒸，嫩得直晃。'),
  cm_grill: fruit('葱烤小鱼', 45, 84, '葱段垫底，小鱼烤到两面焦黄。'),
  cm_cold: fruit('凉拌鱼丝', 40, 76, '鱼干撕成丝，拌上脆黄瓜，热天最开胃。'),
  cm_pumpkin: fruit('南瓜小米粥', 190, 82, '南瓜熬化在小米里，金黄的一碗。'),
  cm_taro: fruit('芋头肉羹', 76, 86, '芋头炖得起沙，肉末浮在上面。'),
  cm_spin: fruit('菠菜蛋花汤', 46, 74, '菠菜碧绿，蛋花飘成一朵一朵。'),
  bamboo_shoot: fruit('竹笋', 30, 20, '竹丛边冒出来的嫩笋。'),
} satisfies Record<string, ItemDef>

/** Fruit, and what becomes cat food on the yard's stove. */
export const orchardGoods = {
  items,
  shop: { stock: more(['dried_fish', 'chicken_bits', 'meat_mince', 'egg_yolk']) },
} satisfies Layer<Tables>
