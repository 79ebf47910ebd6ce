/*
 * Holds the numbers, warnings and thoughts for the seasons' hazards, the four festivals and the
 * price rules tied to solar terms, and adds the items that go with them. The tables are plain
 * data, but the damp grains are computed: each is a copy of a dry item from `farmCrops` with a new
 * name, a lower price and a link back to the dry key. That happens once, on import, so the crop
 * items must be complete by then.
 */
import { farmCrops } from '../farm/crops'
import type { Layer } from '../merge'
import type { ItemDef, Tables } from '../types'

declare module '../types' {
  interface Tables {
    v115: RiskTables
  }
  /** Waterlogging, drought, cold snap, frost, bugs, heat, damp grain, cold night. */
  type RiskKind = 'pud' | 'dry' | 'cold' | 'frost' | 'bug' | 'heat' | 'damp' | 'night'
  // `warn` and `firstThought` are keyed by `RiskKind`, so a new kind needs a text in both; bugs
  // alone come without a warning. `risk` is not keyed that way, and the compiler won't ask for the
  // new kind's numbers there.
  interface RiskTables {
    /** The numbers of every hazard; `terms` are indexes of solar terms. */
    risk: {
      /** Chances in the first year, in which no hazard kills a crop. */
      firstYear: number
      /**
       * `day` is a pair of day numbers, not a place, though it borrows the type `Point`. The
       * season isn't stored beside it.
       */
      cold: { chance: number; day: Point; warn: number }
      pud: { terms: number[]; rain: number; drain: number; stall: number; dead: number }
      /**
       * The hazards' terms may overlap: term 10 is listed for bugs, drought and heat alike.
       */
      bug: { terms: number[]; chance: number; poor: number }
      dry: { terms: number[]; hour: number; poor: number; dead: number }
      heat: { terms: number[]; from: number; to: number; mul: number }
      damp: { terms: number[] }
      frost: { day: Point; warn: number; every: number }
      night: { terms: number[]; energy: number }
    }
    /** Who warns of a hazard, what the date card says and what the villager says. */
    warn: Record<Exclude<RiskKind, 'bug'>, { npc: string; sky: string; line: string }>
    /** What the cat thinks the first time. */
    firstThought: Record<RiskKind, string>
    fest: Record<string, Festival>
    /** How the solar terms move the prices, and how many of each seed the store puts out a day. */
    market: {
      newCrop: number
      lastTerm: number
      winterFresh: { ids: string[]; mul: number }
      grainAutumn: { terms: number[]; mul: number }
      newWheat: { term: number; mul: number }
      afuStock: number
    }
  }
  // `term`, `season` and `day` give one date in two ways and have to be changed together. Terms
  // count from 0 through the year, six to a season, so 冬至 in season 3 is 3 × 6 + 3 = 21.
  interface Festival {
    term: number
    season: number
    day: number
    name: string
    title: string
    note: string
    /** Hours of the gathering. */
    from: number
    /**
     * Whole hours, such as 9 to 17, unlike the fair's and merchant's times, which are minutes
     * since midnight.
     */
    to: number
    host: string
    /** Who invites the cat in the days before, and how. */
    hint: { npc: string; name: string; line: string }
    /** The same words for a cat that can't bring flour any more. */
    noFlour?: { note: string; line: string }
  }
  interface ItemDef {
    /** Grain that got wet; `dry` is what it was. */
    damp?: boolean
    /**
     * The item's key, which may be the `_q` one, while `base` names the plain grain.
     */
    dry?: string
  }
}

/**
 * Each grain here needs both its plain and its `_q` item in `farmCrops`, or building the damp
 * copies fails on import. The merchant's `buys` spells out the damp keys by hand and doesn't
 * follow this list.
 */
const GRAINS = ['soybean', 'millet', 'buckwheat', 'wheat'] as const

/**
 * The omitted keys are those this layer doesn't supply. Another required key in `RiskTables` must
 * either be filled in here or join the list, or this won't compile.
 */
const v115: Omit<Tables['v115'], 'homes' | 'houseNames' | 'routines' | 'variants' | 'scene'> = {
  risk: {
    firstYear: 0.5,
    cold: { chance: 0.8, day: [4, 12], warn: 2 },
    pud: { terms: [1, 5, 8, 9], rain: 2, drain: 2, stall: 1, dead: 3 },
    bug: { terms: [2, 3, 4, 5, 6, 10], chance: 0.22, poor: 3 },
    dry: { terms: [10, 11], hour: 14, poor: 3, dead: 5 },
    heat: { terms: [9, 10, 11], from: 11, to: 15, mul: 1.25 },
    damp: { terms: [14, 15] },
    frost: { day: [24, 27], warn: 3, every: 2 },
    night: { terms: [19, 20, 21, 22, 23], energy: 0.75 },
  },
  warn: {
    cold: {
      npc: 'tianshu',
      sky: '傍晚起了风，怕是要倒春寒。',
      line: '小猫，这两天要倒春寒，刚出的苗夜里得盖草帘，不然冻得不长。',
    },
    pud: {
      npc: 'tianshu',
      sky: '云压得低，雨怕是要连着下。',
      line: '连阴雨要来了。地边没渠的，水排不出去，苗根一泡就烂。',
    },
    dry: {
      npc: 'tianshu',
      sky: '伏天，日头一天比一天毒。',
      line: '伏旱天，晌午一过地就干。挨着渠的地不怕，别的得下午再浇一遍。',
    },
    heat: {
      npc: 'liuqing',
      sky: '暑气重，晌午别在日头下干活。',
      line: '这么热的天，晌午别在地里晒着，来我这喝碗凉茶。院里有茶歇小屋的，歇个晌也行。',
    },
    damp: {
      npc: 'afu',
      sky: '白露秋分，夜雨潮气重。',
      line: '这阵子夜雨多，粮食别揣在身上过夜，受了潮钱掌柜要压价。',
    },
    frost: {
      npc: 'popo',
      sky: '清早风凉，霜怕是要来了。',
      line: '霜降前后，我看这两天就要下霜。不耐霜的菜赶紧收，收不完的夜里盖上草帘。',
    },
    night: {
      npc: 'linermu',
      sky: '夜里冷，炉膛里的柴要备足。',
      line: '寒夜一晚要两根干柴。小屋没壁炉，先翻营造册装上。添柴，点火，放在棚里的柴不会自己烧。',
    },
  },
  firstThought: {
    cold: '【一夜倒春寒，嫩苗都缩着不长了。草帘盖上能挡一挡。】',
    pud: '【连着下雨，地里汪了水，苗根泡着了。田边两格里有条水渠就能排走。】',
    bug: '【叶子上有虫眼……杂草边上的菜先招了虫。撒把草木灰，再把草除干净。】',
    dry: '【太阳毒，才过晌午土面就裂了口。挨着有水的渠的地不会干。】',
    heat: '【大中午的太晒了，干一会儿活就喘。去茶棚喝碗凉茶，清早傍晚再干。】',
    damp: '【雨夜里身上的粮受了潮……粮食该收进粮囤。】',
    frost: '【下霜了！不耐霜的菜叶子都冻蔫了。草帘盖着的就没事。】',
    night: '【寒夜没睡暖和。得有壁炉，添两根干柴，点着火再睡。】',
  },
  fest: {
    qingming: {
      term: 4,
      season: 0,
      day: 20,
      name: '清明',
      title: '清明 · 踏青与明前茶会',
      note: '柳青在茶棚开明前茶会；小满在晒谷场放风筝。',
      from: 9,
      to: 17,
      host: 'liuqing',
      hint: {
        npc: 'liuqing',
        name: '柳青',
        line: '清明那天我在茶棚开茶会，你一定来。要是炒了明前茶，带一罐让大家尝尝。',
      },
    },
    xiazhi: {
      term: 9,
      season: 1,
      day: 15,
      name: '夏至',
      title: '夏至 · 夏至面',
      note: '晒谷场摆面桌，全村吃夏至面；给田叔送袋面粉，水磨开磨。',
      from: 10,
      to: 16,
      host: 'tianshu',
      hint: {
        npc: 'tianshu',
        name: '田叔',
        line: '夏至晌午，晒谷场摆面桌，全村一块儿吃面。水磨开头一磨，你要有面粉，捎一袋来。',
      },
      noFlour: {
        note: '晒谷场摆面桌，全村吃夏至面。',
        line: '夏至晌午，晒谷场摆面桌，全村一块儿吃面。你听见吸溜声就来，给你留一碗。',
      },
    },
    qiufen: {
      term: 15,
      season: 2,
      day: 15,
      name: '秋分',
      title: '秋分 · 晒谷场评比',
      note: '晒谷场评比：挑一件最好的收成拿去，沈先生评等。',
      from: 9,
      to: 16,
      host: 'shen',
      hint: {
        npc: 'shen',
        name: '沈先生',
        line: '秋分在晒谷场评收成。把你地里最得意的那一件留着，拿来我给评个等。',
      },
    },
    dongzhi: {
      term: 21,
      season: 3,
      day: 15,
      name: '冬至',
      title: '冬至 · 汤圆与春联',
      note: '全村搓汤圆；沈先生给各家写春联。夜里信箱里会有一封「年景」。',
      from: 10,
      to: 18,
      host: 'shen',
      hint: {
        npc: 'shen',
        name: '沈先生',
        line: '冬至我给各家写春联，你小院的门上也该有一副。柳青张罗着搓汤圆，记得来。',
      },
    },
  },
  market: {
    newCrop: 0.85,
    lastTerm: 1.15,
    winterFresh: { ids: ['napa', 'spinach', 'taro'], mul: 1.3 },
    grainAutumn: { terms: [15, 16, 17], mul: 1.1 },
    newWheat: { term: 7, mul: 1.15 },
    afuStock: 8,
  },
}

type Grain = (typeof GRAINS)[number]
type Dry = Grain | `${Grain}_q`

/**
 * Makes the wet twin of one item. The price comes from the item that got wet, not from its base: a
 * `sell` of 12 gives 8.4, rounded to 8, and a missing one counts as 0. The description tells the
 * player the same 70 percent, so the factor and that text must change together.
 */
const damp = (base: Grain, dry: Dry): ItemDef => {
  const item: ItemDef = farmCrops.items[dry]
  // The copy comes first so that the fields below win over it; whatever they don't name carries
  // over from the dry item, which itself stays unchanged. Good grain loses its `quality` mark
  // here, and only `dry` still tells that it had one.
  return {
    ...item,
    name: `潮${item.name}`,
    sell: Math.round((item.sell ?? 0) * 0.7),
    damp: true,
    dry,
    base,
    quality: false,
    desc: `${item.desc ?? ''}（淋了雨受了潮，卖价打七折。收粮要进粮囤。）`,
  }
}
/**
 * Two entries for each grain: `wheat` gives `wheat_damp` and `wheat_q_damp`, both with `wheat` as
 * their base. `Object.fromEntries` forgets the exact keys, so the cast puts them back.
 */
const dampItems = Object.fromEntries(
  GRAINS.flatMap((grain) =>
    ([grain, `${grain}_q`] as const).map((dry) => [`${dry}_damp`, damp(grain, dry)] as const),
  ),
) as Record<`${Dry}_damp`, ItemDef>

export const seasonalRisks = {
  v115,
  items: {
    straw_mat: {
      name: '草帘',
      type: 'material',
      sell: 6,
      desc: '草绳编的厚帘子。对着有苗的耕地使用，盖一夜挡霜、挡倒春寒，第二天早上自己收回行囊。',
    },
    cooltea: {
      name: '凉茶',
      type: 'food',
      price: 12,
      sell: 10,
      energy: 25,
      desc: '茶棚夏天才有的凉茶，一口下去从头凉到尾巴尖。',
    },
    solstice_noodle: {
      name: '夏至面',
      type: 'food',
      sell: 8,
      energy: 40,
      desc: '新麦擀的面，过了凉水，一年就吃这一天。',
    },
    tangyuan: {
      name: '汤圆',
      type: 'food',
      sell: 8,
      energy: 45,
      desc: '冬至柳青盛的汤圆。先咬一小口，馅烫。',
    },
    couplet: {
      name: '春联',
      type: 'material',
      sell: 1,
      desc: '沈先生写给小院的春联，过了冬至就贴上门。',
    },
    ...dampItems,
  },
} satisfies Layer<Tables>
