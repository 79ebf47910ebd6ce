/*
 * Holds the village's commissions, the places of their finds and a set of goods, and gathers them
 * into one layer for the game's tables. The augmentation of '../../types' declares the shapes, and
 * `satisfies` checks the literals against them while keeping their exact keys. CommissionId is
 * then read off those keys, so that other code can name a commission and have the name checked.
 */
import type { Layer } from '../../merge'
import type { ItemDef, Tables } from '../../types'
import { VILLAGE } from '../../village-name'

declare module '../../types' {
  interface VillageTables {
    quests: Record<string, CommissionDef>
    /** Where finds and blockages lie, in tiles. */
    pickups: Record<string, readonly Point[]>
    /** The signpost's own words, for days without a notice. */
    signText: string
    /** The village's history in short. */
    lore: string
  }
  interface CommissionDef {
    name: string
    from: string
    /** "{n}" stands for the progress. */
    steps: readonly string[]
    /**
     * Each field may be absent, and an empty object is valid: basket and bellows use one. A single
     * good goes in `item` with its count in `n`, as tea does with two coarse_tea; several goods go
     * in `items` as pairs of id and count, as label does.
     */
    reward: {
      copper?: number
      item?: string
      n?: number
      items?: readonly (readonly [string, number])[]
      /** A village flag that it sets. */
      flag?: string
    }
  }
}

const quests = {
  tea: {
    name: '第一盏热茶',
    from: '柳青',
    steps: ['把柳青泡好的热茶送到溪边水磨，交给田叔。', '回茶棚告诉柳青：茶送到了。'],
    reward: { copper: 60, item: 'coarse_tea', n: 2 },
  },
  label: {
    name: '错贴的酒签',
    from: '许四郎',
    steps: ['风把酒签吹走了，去井台附近找一找。', '把酒签还给许四郎。'],
    reward: {
      items: [
        ['tea_egg', 2],
        ['rice_wine', 1],
      ],
    },
  },
  bridge: {
    name: '桥板松了',
    from: '林二木',
    steps: ['准备 3 根木柴、2 块石子，交给林二木修桥。'],
    reward: { copper: 50, flag: 'bridgeFixed' },
  },
  herbs: {
    name: '三叶草不等于杂草',
    from: '柳婆婆',
    steps: ['去南边的田埂辨认 3 处草药（已认出 {n}/3）。', '回药草圃告诉柳婆婆你认出了哪些。'],
    reward: { copper: 30, item: 'herb_tea', n: 2 },
  },
  letter: {
    name: '未寄出的家书',
    from: '沈先生',
    steps: [
      '问问织补屋的陈婶，这封信可能是谁的。',
      '陈婶说去问酒铺的许四郎，他认识往来的行商。',
      '许四郎说信上的落款是“林大木”——去问木匠林二木。',
      '把林二木的回话带给沈先生。',
    ],
    reward: { copper: 40, flag: 'villageMap' },
  },
  dragonfly: {
    name: '找竹蜻蜓',
    from: '小满',
    steps: ['小满的竹蜻蜓顺着风飞进了北巷，去周家屋外的竹林边找找。', '把竹蜻蜓还给小满。'],
    reward: { copper: 20, item: 'dragonfly', n: 1 },
  },
  mill: {
    name: '磨轮停了',
    from: '田叔',
    steps: ['水槽被树枝堵住了：清掉水磨北边水槽里的 3 处堵塞（{n}/3）。', '告诉田叔水槽通了。'],
    reward: { copper: 40, item: 'flour', n: 3, flag: 'millFixed' },
  },
  cloth: {
    name: '赶集前的布包',
    from: '陈婶',
    steps: ['找回 3 条被风吹散的布条（{n}/3），再备 2 根草绳。', '把布条和草绳交给陈婶。'],
    reward: { copper: 80, item: 'cloth_bag', n: 1 },
  },
  // what these two teach is the reward
  basket: {
    name: '一只背篓',
    from: '周婶',
    steps: [
      '去院西竹丛边挖 3 棵竹笋（{n}/3），带给竹编摊的周婶。',
      '回小院建篾匠凳，把青竹劈成篾片，编一只背篓。',
    ],
    reward: {},
  },
  bellows: {
    name: '拉风箱',
    from: '秦铁匠',
    steps: ['在秦家铁匠铺帮忙拉两天风箱（{n}/2，每天一次）。', '找秦铁匠学锻铁锹。'],
    reward: {},
  },
} satisfies Tables['village']['quests']
/**
 * Stays the union of the literal keys because `quests` is checked with `satisfies`. Annotating
 * `quests` as a Record would widen this to string, and a misspelt commission would then compile.
 */
export type CommissionId = keyof typeof quests

/**
 * Fractions place a find inside a tile. The three points each of cloth, herbs and mill match the
 * "/3" written in the steps of those commissions, so a point added or removed here calls for a
 * change of that text too. The forage key belongs to no commission above.
 */
const pickups = {
  label: [[47.4, 25.3]],
  dragonfly: [[20.1, 12.4]],
  cloth: [
    [25.4, 33.1],
    [56.2, 29.7],
    [19.2, 47.9],
  ],
  herbs: [
    [5.2, 49.6],
    [40.6, 51.4],
    [47.8, 51.4],
  ],
  mill: [
    [65.2, 44.1],
    [66.6, 44.5],
    [68.0, 44.2],
  ],
  forage: [
    [86.0, 41.5],
    [80.2, 52.8],
    [84.6, 55.2],
    [81.0, 44.5],
  ],
} satisfies Tables['village']['pickups']

/**
 * `more` is spread after name, type and sell and so could replace them; `desc` comes last and wins
 * over one given in `more`.
 */
const good = (
  name: string,
  type: ItemDef['type'],
  sell: number,
  desc: string,
  more?: Partial<ItemDef>,
): ItemDef => ({
  name,
  type,
  sell,
  ...more,
  desc,
})
/**
 * Rewards refer to goods by these keys, but their ids are typed as plain strings: renaming a key
 * here raises no type error in `quests`.
 */
const items = {
  coarse_tea: good('粗茶', 'food', 5, '柳家茶棚的粗茶，喝了暖身子。', { energy: 30, price: 8 }),
  rice_wine: good('米酒', 'food', 12, '许家自酿的米酒，度数不高，甜丝丝的。', { energy: 35, price: 25 }),
  herb_tea: good('药草茶', 'food', 18, '柳婆婆配的药草茶，解乏。', { energy: 50 }),
  flour: good('面粉', 'material', 15, '水磨新磨的面粉，细细白白。'),
  mushroom: good('野菌', 'food', 40, '竹林浅滩边的小野菌，香。', { energy: 15 }),
  dragonfly: good('竹蜻蜓', 'material', 1, '小满送的竹蜻蜓，搓一下能飞好高。'),
  cloth_bag: good('碎花布包', 'material', 1, '陈婶用碎布缝的小布包，挂在身上很好看。'),
}

/**
 * The check swaps the `village` table for a partial one, so this layer may give just these four
 * fields of it.
 */
export const villageCommissions = {
  village: {
    quests,
    pickups,
    signText:
      '木牌上写着：西往小院 · 东过云溪桥。北巷有私塾与土地祠；东北口是阿福杂货铺；南边集市逢五开市，秦家铁匠铺在水磨北边。',
    lore: `${VILLAGE}史：两百多年前，一户姓田的人家挑着一扇磨盘走到云溪边，借水势架起头一座水磨，磨出的面分给过路人吃，人便渐渐留了下来。后来有了桥，有了茶棚和酒铺；陈家带来织布的手艺，秦家在磨坊北边支起了炉子。村里人修路、挖渠，向来是一家出一个人，这规矩到今天也没改。`,
  },
  items,
} satisfies Layer<Omit<Tables, 'village'> & { village: Partial<Tables['village']> }>
