/*
 * Records of what is dug, melted, forged and carried in the mine, kept in four groups and spread
 * into one `items` table. mergeLayers adds them key by key, so an id that an earlier layer gave
 * already makes it throw. The smith's orders, the smelting table and mineTuning refer to these
 * goods by the same ids, so a renamed key has to change there too.
 */
import type { Layer } from '../merge'
import type { ItemDef, Tables } from '../types'

/** What the mine gives and what it takes to work there. Deep ores are worth less in the village than on paper. */
const ores = {
  coal: {
    name: '煤块',
    type: 'ore',
    sell: 12,
    desc: '矿洞里挖出来的黑煤，烧得旺。熔矿要它，铁匠铺也按天收一点。',
  },
  copper_ore: {
    name: '铜矿石',
    type: 'ore',
    sell: 24,
    desc: '青绿里带赤褐的矿石，浅层就有。两块加一块炭，熔成一锭铜。',
  },
  iron_ore: {
    name: '铁矿石',
    type: 'ore',
    sell: 30,
    desc: '灰黑发红的矿石，沉手。旧矿洞第 2 层往下就见得着，中层最多，三块加一块炭熔成一锭铁。',
  },
  silver_ore: { name: '银矿石', type: 'ore', sell: 60, desc: '亮白的矿石，在火折子的光里一闪一闪。' },
  crystal: { name: '水晶', type: 'ore', sell: 90, desc: '深层水洞里长出来的紫水晶，通透。' },
  jade: { name: '玉石', type: 'ore', sell: 130, desc: '青绿温润的玉石原石，古坑深处才有。' },
  gold_dust: {
    name: '金砂',
    type: 'ore',
    sell: 200,
    desc: '一小袋金灿灿的砂。前朝的矿工大概就是为它拼命的。',
  },
} satisfies Record<string, ItemDef>

/**
 * An ingot sells for a little more than what goes into it. By smithTables, two copper ores at 24
 * and one coal at 12 make 60 against 80; three silver ores and one coal make 192 against 215.
 */
const metals = {
  copper_ingot: {
    name: '铜锭',
    type: 'material',
    sell: 80,
    desc: '铜矿石熔出来的锭。打油灯、铁链，给粮囤加箍都要用。',
  },
  silver_ingot: {
    name: '银锭',
    type: 'material',
    sell: 215,
    desc: '亮白的银锭，阿福收得贵。',
  },
  steel_ingot: {
    name: '精钢锭',
    type: 'material',
    sell: 290,
    desc: '铁锭加炭反复锻打出来的钢。打精钢镐、柴刀、锄头和锹要用。',
  },
  charcoal: {
    name: '木炭',
    type: 'material',
    sell: 15,
    desc: '几截黑炭。熔矿、锻打都能烧它。',
  },
} satisfies Record<string, ItemDef>

/**
 * Without `maxDur` the spread adds nothing, so the key is absent rather than undefined. The three
 * picks have it, and they are the ids that `pickWear.fix` prices.
 */
const tool = (name: string, sell: number, desc: string, maxDur?: number): ItemDef => ({
  name,
  type: 'tool',
  sell,
  ...(maxDur && { maxDur }),
  desc,
})
/** The better hoes, the spade and the axe get their words and wear with the other upgrades. */
const tools = {
  copper_pick: tool('铜镐', 60, '敲得动土和岩石，敲不动深层的硬岩。矿洞里靠它开路、凿矿。', 80),
  iron_pick: tool('铁镐', 130, '铁头镐，敲得快一些，深层的硬岩也敲得动。', 120),
  steel_pick: tool('精钢镐', 260, '精钢打的镐，几下就把岩壁敲开，最省体力。', 180),
  steel_machete: tool('精钢柴刀', 140, '比铁柴刀挥得更远，砍灌木和赶野兽都利落。'),
  iron_hoe: tool('铁锄头', 90, ''),
  steel_hoe: tool('精钢锄头', 180, ''),
  steel_spade: tool('精钢锹', 180, ''),
  iron_axe: tool('铁斧', 100, ''),
}

/**
 * Where both figures stand, `sell` is at most `price`, as with the prop's 18 and 18. Some
 * descriptions repeat numbers of mineTuning, such as the chain's three minutes in `basketRide`,
 * and must change with them.
 */
const gear = {
  lamp_oil: {
    name: '灯油',
    type: 'supply',
    sell: 12,
    price: 30,
    desc: '一只小陶瓶，塞着木塞。一瓶够油灯烧三小时。',
  },
  oil_lamp: {
    name: '油灯',
    type: 'gear',
    sell: 90,
    price: 220,
    desc: '带纸灯罩的油灯，挂在腰间。光圈大，蝙蝠和水滴都灭不了它，只是要加油。',
  },
  fire_striker: {
    name: '火折子',
    type: 'gear',
    sell: 8,
    price: 25,
    desc: '一截竹筒，吹一口就冒火星。光圈很小，但火把被打灭了能用它点回来。',
  },
  miasma_tea: {
    name: '抵瘴茶',
    type: 'medicine',
    sell: 20,
    price: 45,
    desc: '粗陶碗里的深色热茶，进古坑前喝一碗，四小时不怕瘴气。',
  },
  mine_prop: {
    name: '木支护',
    type: 'material',
    sell: 18,
    price: 18,
    desc: '两根竖木撑一根横梁的小架子，架在挖空的地方顶住岩顶。塌方来了会被压垮。',
  },
  iron_prop: {
    name: '铁箍支护',
    type: 'material',
    sell: 45,
    desc: '木支护上又箍了两道铁。撑岩顶的力道大一半，塌方来了也不倒。',
  },
  iron_chain: {
    name: '铁链',
    type: 'material',
    sell: 70,
    desc: '一段粗铁链。装到洞口的辘轳上，吊篮不用再换麻绳，三分钟就到。',
  },
  whetstone: {
    name: '磨刀石',
    type: 'supply',
    sell: 3,
    price: 8,
    desc: '一块青灰的细砂石。拿在手上点一下，把手里的镐磨快，能找回一点耐久。铁匠铺有卖，木工台上三块石子也能凿出两块。',
  },
  pelt: { name: '兽皮', type: 'material', sell: 40, desc: '一张叠起来的毛皮，岳老三收。' },
} satisfies Record<string, ItemDef>

/**
 * Within this spread a repeated id would silently take the later group's record, since the merge
 * sees only the finished table.
 */
export const mineGoods = {
  items: { ...ores, ...metals, ...tools, ...gear },
} satisfies Layer<Tables>
