/*
 * Gives the market town its trade as one layer of constant data: shops, the fair with its stalls
 * and merchants, and paid carrying jobs. The block near the top adds the shapes of these rows to
 * the shared `Tables`, and the constants below fill them in. Small helpers build the stall and job
 * rows, and `townTrade` gathers everything under `v190`, which the list of layers in `tables.ts`
 * takes up. Rows refer to each other and to items by plain text, so a renamed key has to be
 * followed by hand.
 */
import type { Layer } from '../merge'
import type { Tables, TownShop } from '../types'
import { VILLAGE } from '../village-name'

/**
 * Decimals are parts of an hour: 6.5 is half past six in the morning. In all rows here the first
 * number is below the second, so none runs past midnight.
 */
type Hours = readonly [from: number, to: number]
/** Item or type of items, and the share of its worth that is paid. */
type Shares = Readonly<Record<string, number>>

/**
 * TypeScript merges this block into the interfaces of `types.ts`. Names declared in it count as
 * exported from there, which is why `TownShop` can be imported above although it is declared here.
 */
declare module '../types' {
  interface Tables {
    /** The market town. */
    v190: TownTables
  }
  interface TownShop {
    name: string
    /** Who keeps it, and what he says. */
    boss: string
    line: string
    /** Hours of the day; 0 to 24 is always. */
    hours: Hours
    /** Days of the month on which it stays shut. */
    off?: readonly number[]
    /** Item and price. */
    sells?: Readonly<Record<string, number>>
    /**
     * A share of 1.2 pays 60 for goods worth 50, and 0.5 would pay 25. The field is required, so a
     * keeper who buys nothing has `{}`.
     */
    buys: Shares
  }
  // These names key five records of the fair. A new merchant needs an entry in each, empty where
  // he has nothing, as `yaocai` has for `sells` and `zhongzi` for `buys`.
  type Merchant = 'huolang' | 'zhongzi' | 'yaocai' | 'tanghua'
  type CargoKind = 'grain' | 'veg' | 'box'
  interface HaulJob {
    id: string
    kind: CargoKind
    /**
     * Pieces to carry. The job's text spells out the same number in words, so the two must change
     * together.
     */
    n: number
    /** The shop that waits for it, and what it pays a piece. */
    to: string
    /**
     * Paid for each piece, not for the job: `g1` brings 8 × 22 = 176, `g3` brings 16 × 19 = 304.
     */
    pay: number
    text: string
  }
  interface TownTables {
    shops: Record<string, TownShop>
    stalls: Record<string, TownShop>
    /** Market days of every season; hours of the day. */
    fair: {
      days: readonly number[]
      from: number
      to: number
      /**
       * Item names alone, without the prices that a shop's `sells` carries.
       */
      sells: Record<Merchant, readonly string[]>
      buys: Record<Merchant, Shares>
      names: Record<Merchant, string>
      /** Their pictures. */
      chars: Record<Merchant, string>
      lines: Record<Merchant, readonly string[]>
    }
    haul: { cargo: Record<CargoKind, string>; perDay: number; jobs: readonly HaulJob[] }
  }
}

/**
 * Jobs name their goal by these keys, and since the keys are plain text the compiler misses a
 * wrong one. Where a row is spread from several small objects, a repeated item would silently take
 * the last share. A shop that both sells and buys an item ties two numbers together: `B27` asks 14
 * for a strip and pays 1.25 of its worth, which stays below 14 only while that worth is under
 * 11.2.
 */
const shops: Record<string, Tables['v190']['shops'][string]> = {
  yufeng: {
    name: '裕丰粮行',
    // the master is away buying grain
    boss: '裕丰伙计',
    hours: [6.5, 19],
    buys: {
      ...{ soybean: 1.1, soybean_q: 1.1, millet: 1.15, millet_q: 1.15, buckwheat: 1.15, buckwheat_q: 1.15 },
      ...{ wheat: 1.15, wheat_q: 1.15, rapeseed: 1.1 },
    },
    line: '粮行收粮不收闲话。黄豆、小米、荞麦、小麦，有多少收多少。',
  },
  hengchang: {
    name: '恒昌粮行',
    boss: '恒昌掌柜',
    hours: [6.5, 19],
    buys: { soybean: 1.05, millet: 1.2, millet_q: 1.2, buckwheat: 1.1, wheat: 1.1, rapeseed: 1.15 },
    line: '恒昌的秤准。别家压你价，来我这儿比比。',
  },
  guangyuan: {
    name: '广源粮行',
    boss: '广源掌柜',
    hours: [6.5, 19],
    buys: {
      ...{ soybean: 1.08, soybean_q: 1.08, buckwheat: 1.2, buckwheat_q: 1.2, wheat: 1.2, wheat_q: 1.2 },
      millet: 1.05,
    },
    line: '广源只收新粮，陈的不要。',
  },
  B22: {
    name: '酒肆',
    boss: '酒肆伙计',
    hours: [10, 22],
    buys: { osmanthus: 1.2 },
    line: '小猫不能喝酒。桂花倒是收，秋天采了拿来。',
  },
  B23: {
    name: '药铺',
    boss: '药铺先生',
    hours: [7.5, 19],
    buys: { herb: 1.35, mushroom: 1.2, tea_leaf: 1.3, winter_shoot: 1.1 },
    line: '药铺收草药——后山采的、晒干的，我都认得。',
  },
  B24: {
    name: '布庄',
    boss: '布庄娘子',
    hours: [8, 18.5],
    buys: { fiber: 1.3, cloth_bag: 1.2 },
    line: '新到的蓝印花布，猫儿别往上蹭毛。',
  },
  B25: {
    name: '点心铺',
    boss: '点心铺掌柜',
    hours: [6, 19],
    sells: { gui_cake: 52, qingtuan: 40 },
    buys: { osmanthus: 1.3, egg_yolk: 1.15 },
    line: '刚出笼的！热的好吃。',
  },
  B26: {
    name: '面馆',
    boss: '面馆老板',
    hours: [6, 21],
    buys: { fish_carp: 1.2, fish_crucian: 1.2, egg_yolk: 1.2 },
    line: '一碗阳春面，汤清面韧。猫要吃鱼汤？先坐下。',
  },
  B27: {
    name: '竹器铺',
    boss: '竹器铺老板',
    hours: [7, 18.5],
    sells: { bamboo_strip: 14 },
    buys: { bamboo_strip: 1.25, bamboo_shoot: 1.2 },
    line: '竹筐竹椅都是自家编的。有篾片、竹笋的话我收。',
  },
  zahuo: {
    name: '杂货铺',
    boss: '杂货铺老板',
    hours: [7, 19],
    sells: { dried_fish: 16, fiber: 10 },
    buys: { egg_yolk: 1.1, fish_carp: 1.1, fish_crucian: 1.1 },
    line: '油盐酱醋、草鞋纸伞，要啥有啥。',
  },
  dangpu: {
    name: '当铺',
    boss: '当铺朝奉',
    hours: [8, 18],
    buys: { wind_chime: 1.5 },
    line: '死当活当？东西好，价钱好说。',
  },
  kezhan: {
    name: '客栈',
    boss: '客栈掌柜',
    hours: [0, 24],
    buys: {},
    line: '住店？小猫睡我这儿的炕头，不收钱。（别的客人别闹。）',
  },
  chalou: {
    name: '云溪茶楼',
    boss: '柳大伯',
    hours: [7, 21],
    sells: { gui_cake: 55 },
    buys: { tea_ming: 1.4, tea_yu: 1.4, tea_leaf: 1.2 },
    line: '来壶茶？先听段书。',
  },
  B12: {
    name: '货栈大棚',
    boss: '货栈伙计',
    hours: [6, 19],
    buys: {},
    line: '货栈只管货，不卖零碎。委托去账房找钱小账。',
  },
  B13: { name: '账房', boss: '钱小账', hours: [7, 19], buys: {}, line: '委托在门口的板子上。' },
  B14: {
    name: '车马行',
    boss: '车马行伙计',
    hours: [6, 19],
    buys: {},
    line: `马车是租的，不卖。手推车去${VILLAGE}的木工那儿打。`,
  },
  B16a: {
    name: '河房',
    boss: '河房人家',
    hours: [6, 20],
    buys: {},
    line: '（临水的人家，门关着，窗下晒着东西。）',
  },
}

/** The fair's stalls, by their place on the square. */
const stall = (name: string, buys: Shares, sells: Record<string, number> = {}): TownShop => ({
  ...{ name, buys, sells, boss: '摊主', line: '', hours: [0, 24] },
})
/**
 * `stall` takes what is bought before what is sold: `P12b` pays 1.2 for fish and asks 18 for dried
 * fish. It also gives every stall the same keeper, an empty line and hours 0 to 24, so the
 * market's own days and hours stand only in `fair`.
 */
const stalls: Record<string, TownShop> = {
  P12a: stall('蔬果摊', { crop: 1.2 }),
  P12b: stall('鱼摊', { fish: 1.2 }, { dried_fish: 18 }),
  P12c: stall('糕点摊', {}, { gui_cake: 50, qingtuan: 38 }),
  P12d: stall('杂货摊', { material: 1.05 }, { fiber: 10, bamboo_strip: 14 }),
  P12e: stall('香烛摊', {}, { incense: 24 }),
}

/**
 * Spells out the kinds that `CargoKind` lists, so a new kind has to be added in both places and
 * given a picture in `haul.cargo`.
 */
const job = (
  id: string,
  kind: 'grain' | 'veg' | 'box',
  n: number,
  to: string,
  pay: number,
  text: string,
) => ({ id, kind, n, to, pay, text })

/**
 * `satisfies` checks the shape but keeps the exact type of the object. It has no `items` of its
 * own, so it adds no names to `ItemId`; goods named here need their rows in another layer.
 */
export const townTrade = {
  v190: {
    shops,
    stalls,
    fair: {
      days: [5, 12, 19, 26],
      from: 7,
      to: 17.5,
      sells: {
        huolang: ['dried_fish', 'bamboo_strip', 'fiber'],
        zhongzi: ['seed_baiyu', 'seed_zijie', 'seed_jingua'],
        yaocai: [],
        tanghua: ['tanghua', 'gui_cake', 'qingtuan'],
      },
      buys: {
        huolang: { dried_fish: 0.5 },
        zhongzi: {},
        yaocai: { herb: 1.4, mushroom: 1.3, tea_leaf: 1.5, winter_shoot: 1.2 },
        tanghua: {},
      },
      names: { huolang: '货郎', zhongzi: '种子客商', yaocai: '药材行商', tanghua: '糖画艺人' },
      chars: { huolang: 'N06', zhongzi: 'N07', yaocai: 'N08', tanghua: 'N09' },
      lines: {
        huolang: ['针头线脑，香胰子、小鱼干——都在担子里！', '拨浪鼓一响，货就到门口。小猫要不要鱼干？'],
        zhongzi: [
          '外乡带来的新种子，别处买不着。白玉萝卜、紫芥菜、金瓜。',
          '种子下了地，别急，一天一天看着长。',
        ],
        yaocai: ['草药、野菌、冬笋，我都收。价钱公道，不压秤。', '后山采来的东西别扔，到我这儿能换钱。'],
        tanghua: ['糖画——吹糖、浇糖，一条小鱼三五笔！', '趁热吃，凉了就脆。'],
      },
    },
    haul: {
      cargo: { grain: 'cargo_grain', veg: 'cargo_veg', box: 'cargo_box' },
      perDay: 3,
      jobs: [
        job('g1', 'grain', 8, 'hengchang', 22, '恒昌缺货，运八袋粮过去。'),
        job('g2', 'grain', 12, 'guangyuan', 21, '广源要补仓，十二袋。'),
        job('g3', 'grain', 16, 'yufeng', 19, '裕丰分号补货，十六袋，量大。'),
        job('v1', 'veg', 8, 'B26', 24, '面馆要青菜，八筐。'),
        job('v2', 'veg', 12, 'B25', 23, '点心铺要送十二筐新鲜的菜（做馅用）。'),
        job('v3', 'veg', 10, 'kezhan', 24, '客栈明天住满，十筐菜。'),
        job('b1', 'box', 6, 'zahuo', 30, '杂货铺上新货，六只木箱。'),
        job('b2', 'box', 8, 'B24', 28, '布庄的布料，八箱。'),
        job('b3', 'box', 8, 'dangpu', 32, '当铺的货箱，八只，小心点放。'),
        job('b4', 'box', 10, 'B27', 28, '竹器铺的工具箱，十箱。'),
        job('b5', 'box', 6, 'B23', 34, '药铺的药箱，六只，别颠。'),
      ],
    },
  },
} satisfies Layer<Tables>
