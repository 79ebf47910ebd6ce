import type { Layer } from '../merge'
import type { FishDef, ItemDef, Tables } from '../types'

declare module '../types' {
  interface Tables {
    /** When the seasons' own goods are there; days of their season, both ends included. */
    v114: SeasonTables
  }
  interface SeasonTables {
    /** Tea bushes that can be picked in a day. */
    teaPerDay: number
    teaMing: Point
    teaYu: Point
    osm: Point
    winterShoot: Point
    /** Winter day from which stream and canals are ice. */
    freezeFrom: number
    /** Share of the repair prices asked in winter. */
    repairWinter: number
    /** Winter day of the new-year fair. */
    newYearFair: number
    orders: WinterOrder[]
  }
  /** A letter of winter that asks for goods until the day `due`. */
  interface WinterOrder {
    id: string
    day: number
    due: number
    from: string
    need: Record<string, number>
    pay: number
    /** The villager who will remember it. */
    rel: string
    text: string
  }
  interface FishDef {
    /** Days of the season on which it bites. */
    days?: Point
  }
}

const good = (name: string, type: ItemDef['type'], sell: number, desc: string, energy?: number): ItemDef => ({
  name,
  type,
  sell,
  ...(energy && { energy }),
  desc,
})
const items = {
  tea_leaf: good('明前茶青', 'material', 10, '清明前采的嫩茶芽，一芽一叶。在茶歇小屋炒成明前茶。'),
  tea_leaf_yu: good('雨前茶青', 'material', 6, '清明到谷雨之间采的茶芽。在茶歇小屋炒成雨前茶。'),
  tea_ming: good('明前茶', 'food', 160, '清明前的嫩芽炒成的茶，一年只有这几天。柳青最爱。', 20),
  tea_yu: good('雨前茶', 'food', 90, '谷雨前的茶，味道浓一些。', 15),
  osmanthus: good(
    '桂花',
    'material',
    30,
    '一小筐金黄的桂花，白露到秋分才有。阿福收，郊外的酒肆和点心铺也收。',
  ),
  winter_shoot: good('冬笋', 'material', 70, '冬天竹丛下的笋，短胖鲜嫩。没冒头的要用铁锹挖。'),
  fish_mandarin: good('鳜鱼', 'fish', 130, '桃花流水鳜鱼肥。清明到谷雨最多。', 40),
  fish_black: good('青鱼', 'fish', 110, '冬天沉在冰下的大青鱼，要凿冰洞钓。', 42),
} satisfies Record<string, ItemDef>
const fish: FishDef[] = [
  {
    id: 'fish_mandarin',
    loc: 'river',
    seasons: [0],
    days: [20, 28],
    t: [6, 19],
    weather: ['sun', 'cloud', 'rain'],
    w: 6,
    diff: 0.55,
    move: 'mixed',
  },
  {
    id: 'fish_black',
    loc: 'river',
    seasons: [3],
    days: [10, 28],
    t: [7, 17],
    weather: ['sun', 'cloud', 'snow'],
    w: 7,
    diff: 0.5,
    move: 'smooth',
  },
]
const order = (
  [id, day, due, from]: [string, number, number, string],
  need: WinterOrder['need'],
  pay: number,
  rel: string,
  text: string,
): WinterOrder => ({ id, day, due, from, need, pay, rel, text })
type WinterOrder = Tables['v114']['orders'][number]

const v114: Tables['v114'] = {
  teaPerDay: 6,
  teaMing: [10, 19],
  teaYu: [20, 23],
  osm: [10, 19],
  winterShoot: [6, 28],
  freezeFrom: 10,
  repairWinter: 0.8,
  newYearFair: 25,
  orders: [
    order(
      ['qin_wood', 1, 12, '秦铁匠'],
      { wood: 10 },
      240,
      'qintiejiang',
      '入冬了，炉子一天也不能停。小院要是有多的木柴，送十根到信箱，我按价收。',
    ),
    order(
      ['lin_timber', 6, 20, '林二木'],
      { timber: 6 },
      360,
      'linermu',
      '腊月里家家要添家具，木料不够使。你那木工台刨六块木料给我吧。',
    ),
    order(
      ['zhou_strip', 15, 26, '周婶'],
      { bamboo_strip: 10 },
      240,
      'zhoushen',
      '年前篮子卖得快，篾片供不上。帮我劈十片篾，放信箱里就行。',
    ),
  ],
}

export const seasonalGoods = { items, fish, v114 } satisfies Layer<Tables>
