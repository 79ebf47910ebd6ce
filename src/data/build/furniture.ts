/*
 * Turns one list of furniture rows into three tables: the items, the furniture definitions and the
 * bench recipes. Pieces that can be made come from `ROWS` and those that are found from `REWARDS`;
 * both are joined into `rows`, from which `furnDef` and `item` derive their entries. Recipes are
 * split off first, so that they end up only in their own table. Everything is computed once, when
 * the module loads.
 */
import type { Layer } from '../merge'
import { AUTUMN, SPRING, SUMMER, WINTER } from '../seasons'
import type { ItemDef, Point, Tables } from '../types'
import type { Materials } from './build.types'

/**
 * A window lies within one season, so a span that crosses into the next season takes two entries.
 */
type Windows = readonly (readonly [season: number, from: number, to: number])[]
/** How a piece is put into a room. */
type FurnLayer = 'wall' | 'floor' | 'rug' | 'bed' | 'toy'
/**
 * What a row says about a piece, without its recipe. The presence of `layer` decides the rest:
 * with it the piece belongs in a room and has a `slot`, without it the piece goes to the yard and
 * has `tiles`.
 */
interface Look {
  name: string
  /**
   * This doesn't tell room from yard: among the `season` pieces the couplets hang on a wall and
   * the others stand outside. In this file only `reward` changes a result, namely the text of
   * `howTo`.
   */
  cat: 'in' | 'cat' | 'yard' | 'season' | 'reward'
  /** Its worth; of one group of replacements the dearest shows. */
  price: number
  /**
   * The bare description. The item's text has the placing hint from `howTo` added, while `FurnDef`
   * keeps this one unchanged.
   */
  desc: string
  /** Inside: how it is put down, and where its foot stands until the player moves it. */
  layer?: FurnLayer
  /**
   * For a piece in parts, the parts carry places of their own; the couplets repeat their first
   * one, [183, 62], here.
   */
  slot?: Point
  /** In the yard: the tiles it takes when laid from left to right. */
  tiles?: Point
  /** It has a picture for each season. */
  variants?: readonly string[]
  /** It is hung up in parts, each at its own place. */
  pieces?: readonly (readonly [suffix: string, at: Point])[]
  /** The cabin's own thing that it stands in for; only one piece does at a time. */
  replaces?: 'rug' | 'cat_bed'
  /** What a press on it does, where that is more than to move it or to take it back. */
  act?: 'bed' | 'v18bowl'
  /** The days when it can be made; always, when absent. */
  win?: Windows
}
/** One piece of furniture; its id is also its item and, with one picture, its sprite. */
export interface FurnDef extends Look {
  id: string
  /** It stands in the yard, not in a room. */
  yard: boolean
  /** Its sprites. */
  keys: readonly string[]
}

/**
 * Merges these fields into the interfaces of `../types`, so the tables below are checked by
 * `Layer<Tables>` without that module having to list them.
 */
declare module '../types' {
  interface HomeTables {
    /** In the order of the benches and of drawing. */
    furn: FurnDef[]
    /**
     * Holds the same objects as `furn`, so a change made to one through either table shows in
     * both. An id that isn't there gives undefined at run time, though the type doesn't say so.
     */
    furnById: Record<string, FurnDef>
  }
  interface Tables {
    /** Furniture: bench and materials. */
    furnRecipes193: Record<string, Made>
  }
}

type Made = readonly [bench: 'wood' | 'forge', need: Materials]
/**
 * These become the ends of sprite names, as in `furn_flower_stand_spring`, so they must match the
 * rows in `furniture-sprites.ts`.
 */
const SEASONS = ['spring', 'summer', 'autumn', 'winter']
/**
 * The span runs over the turn of the year, hence one part in winter and one in spring.
 */
const NEW_YEAR: Windows = [
  [WINTER, 22, 28],
  [SPRING, 1, 7],
]

/**
 * The order matters: it carries over into `furn`, which sets the order of the benches and of
 * drawing. A key is the id of both piece and item, and the base of its sprite names, so a new row
 * also needs its sprites. Prices here are multiples of 5, which keeps the selling price, a fifth
 * of them, a whole number.
 */
const ROWS = {
  furn_scroll_art: {
    name: '山水挂轴',
    cat: 'in',
    price: 300,
    layer: 'wall',
    slot: [160, 62],
    made: ['wood', { timber: 2, fiber: 2 }],
    desc: '淡墨山水立轴，挂在后墙上，屋里立刻雅了三分。',
  },
  furn_bamboo_blind: {
    name: '竹帘',
    cat: 'in',
    price: 120,
    layer: 'wall',
    slot: [64, 60],
    made: ['wood', { bamboo_strip: 6, fiber: 2 }],
    desc: '半卷的竹帘，下摆缀着流苏。',
  },
  furn_red_lantern: {
    name: '吊灯笼',
    cat: 'in',
    price: 90,
    layer: 'wall',
    slot: [96, 52],
    made: ['wood', { bamboo_strip: 2, fiber: 2, timber: 1 }],
    desc: '红纸灯笼吊在梁下，黄穗子轻轻晃。',
  },
  furn_screen: {
    name: '屏风',
    cat: 'in',
    price: 600,
    layer: 'floor',
    slot: [46, 232],
    made: ['wood', { timber: 6, fiber: 4 }],
    desc: '三扇木框屏风，画着淡墨竹石。',
  },
  furn_scholar_desk: {
    name: '书案',
    cat: 'in',
    price: 450,
    layer: 'floor',
    slot: [262, 215],
    made: ['wood', { timber: 5, nails: 2 }],
    desc: '案上一方砚、一架笔、一卷书。',
  },
  furn_antique_shelf: {
    name: '博古架',
    cat: 'in',
    price: 800,
    layer: 'floor',
    slot: [290, 172],
    made: ['wood', { timber: 8, nails: 4 }],
    desc: '格子里摆着陶罐、小铜鼎和几卷书。',
  },
  furn_round_chair: {
    name: '圈椅',
    cat: 'in',
    price: 260,
    layer: 'floor',
    slot: [262, 246],
    made: ['wood', { timber: 4, nails: 1 }],
    desc: '明式圈椅，木色温润，扶手被磨得发亮。',
  },
  furn_incense_stand: {
    name: '香几铜炉',
    cat: 'in',
    price: 350,
    layer: 'floor',
    slot: [100, 234],
    made: ['forge', { iron_ingot: 1, timber: 2 }],
    desc: '三足铜炉放在高几上，炉口一缕细烟。',
  },
  furn_flower_stand: {
    name: '花几瓶花',
    cat: 'in',
    price: 200,
    layer: 'floor',
    slot: [222, 150],
    variants: SEASONS,
    made: ['wood', { timber: 3, stone: 2 }],
    desc: '瓶里的花随季节换：春桃、夏荷、秋菊、冬梅。',
  },
  furn_rug_blue: {
    name: '青花地毯',
    cat: 'in',
    price: 400,
    layer: 'rug',
    slot: [160, 179],
    replaces: 'rug',
    made: ['wood', { fiber: 12, timber: 1 }],
    desc: '青花缠枝纹的织锦地毯，换下原来的旧毯。',
  },
  furn_rug_red: {
    name: '牡丹地毯',
    cat: 'in',
    price: 900,
    layer: 'rug',
    slot: [160, 179],
    replaces: 'rug',
    made: ['wood', { fiber: 20, timber: 2 }],
    desc: '红底牡丹的厚地毯，是屋里最讲究的一件。',
  },
  furn_cat_bed_2: {
    name: '软垫猫窝',
    cat: 'cat',
    price: 250,
    layer: 'bed',
    slot: [70, 124],
    replaces: 'cat_bed',
    act: 'bed',
    made: ['wood', { fiber: 8, timber: 2 }],
    desc: '竹篮里铺了蓝布软垫，还有个小枕头。',
  },
  furn_cat_bed_3: {
    name: '暖阁猫窝',
    cat: 'cat',
    price: 700,
    layer: 'bed',
    slot: [70, 124],
    replaces: 'cat_bed',
    act: 'bed',
    made: ['wood', { timber: 6, nails: 2, fiber: 6 }],
    desc: '锦缎缝的带顶小窝，像间小屋。',
  },
  furn_scratch_post: {
    name: '猫抓柱',
    cat: 'cat',
    price: 120,
    layer: 'floor',
    slot: [16, 150],
    made: ['wood', { timber: 2, fiber: 4 }],
    desc: '麻绳缠的木柱，顶上一个小绒球。',
  },
  furn_yarn_ball: {
    name: '毛线球',
    cat: 'cat',
    price: 30,
    layer: 'toy',
    slot: [95, 168],
    made: ['wood', { fiber: 3 }],
    desc: '红毛线球，拖着一截线头。',
  },
  furn_fish_toy: {
    name: '布鱼玩具',
    cat: 'cat',
    price: 40,
    layer: 'toy',
    slot: [60, 172],
    made: ['wood', { fiber: 4 }],
    desc: '蓝布缝的小鱼，两粒墨点眼睛。',
  },
  furn_cat_bowls: {
    name: '猫食碗水碗',
    cat: 'cat',
    price: 60,
    layer: 'toy',
    slot: [36, 238],
    act: 'v18bowl',
    made: ['forge', { stone: 4 }],
    desc: '两只粗陶碗并排，一只盛小鱼干，一只盛清水。',
  },
  furn_stone_table: {
    name: '石桌石凳',
    cat: 'yard',
    price: 500,
    tiles: [2, 1],
    made: ['forge', { stone: 16 }],
    desc: '圆石桌配两只石鼓凳，桌上一局没下完的棋。',
  },
  furn_bonsai: {
    name: '盆景松',
    cat: 'yard',
    price: 280,
    tiles: [1, 1],
    made: ['wood', { stone: 3, wood: 2 }],
    desc: '陶盆里一株造型松，盆下垫着小木座。',
  },
  furn_lotus_vat: {
    name: '荷花大缸',
    cat: 'yard',
    price: 380,
    tiles: [2, 1],
    made: ['forge', { stone: 12 }],
    desc: '青釉大缸，缸口浮着荷叶和一朵荷花。',
  },
  furn_drying_rack: {
    name: '晾晒竹架',
    cat: 'yard',
    price: 160,
    tiles: [2, 1],
    made: ['wood', { bamboo_strip: 6, timber: 1 }],
    desc: '竹竿搭的架子，挂着鱼干和一串红辣椒。',
  },
  furn_flower_trellis: {
    name: '牵牛花架',
    cat: 'yard',
    price: 320,
    tiles: [1, 2],
    made: ['wood', { bamboo_strip: 6, fiber: 2 }],
    desc: '竹编花架，爬满蓝紫色的牵牛花。',
  },
  furn_cat_tree: {
    name: '树桩猫爬架',
    cat: 'yard',
    price: 360,
    tiles: [1, 2],
    made: ['wood', { timber: 4, fiber: 3 }],
    desc: '老树桩加两层木板和一根麻绳，猫见了就想爬。',
  },
  furn_millstone: {
    name: '小石磨景',
    cat: 'yard',
    price: 220,
    tiles: [1, 1],
    made: ['forge', { stone: 10, timber: 1 }],
    desc: '小石磨盘，旁边搁着一只竹匾。',
  },
  furn_swing: {
    name: '秋千',
    cat: 'yard',
    price: 900,
    tiles: [2, 3],
    made: ['forge', { timber: 5, fiber: 4, iron_ingot: 1 }],
    desc: '两根木柱一道横梁，麻绳吊着一块木板。',
  },
  furn_windmill: {
    name: '木风车',
    cat: 'yard',
    price: 450,
    tiles: [1, 2],
    made: ['wood', { timber: 4, nails: 2 }],
    desc: '竹木做的小风车，风一吹就转。',
  },
  furn_yard_gate: {
    name: '院门',
    cat: 'yard',
    price: 1200,
    tiles: [4, 2],
    made: ['forge', { timber: 8, iron_ingot: 2, nails: 4 }],
    desc: '青瓦小门楼，木门半开，两侧是矮夯土墙。',
  },
  furn_yard_wall: {
    name: '短墙一段',
    cat: 'yard',
    price: 60,
    tiles: [1, 1],
    made: ['forge', { stone: 4 }],
    desc: '矮夯土墙一段，能和院门左右接起来。',
  },
  furn_koi_pond: {
    name: '锦鲤池',
    cat: 'yard',
    price: 1500,
    tiles: [3, 2],
    made: ['forge', { stone: 24, iron_ingot: 1 }],
    desc: '青石围的小水池，两尾红白锦鲤游来游去。',
  },
  furn_pavilion: {
    name: '小凉亭',
    cat: 'yard',
    price: 2400,
    tiles: [3, 3],
    made: ['wood', { timber: 16, nails: 8, stone: 10 }],
    desc: '四角攒尖的方亭，红柱青瓦，亭里一张石桌。',
  },
  furn_couplets: {
    name: '春联',
    cat: 'season',
    price: 60,
    layer: 'wall',
    slot: [183, 62],
    pieces: [
      ['l', [183, 62]],
      ['r', [238, 62]],
    ],
    win: NEW_YEAR,
    made: ['wood', { fiber: 2, timber: 1 }],
    desc: '红底墨字的一对春联，过年贴上。',
  },
  furn_lantern_string: {
    name: '红灯笼串',
    cat: 'season',
    price: 150,
    tiles: [1, 1],
    win: NEW_YEAR,
    made: ['wood', { bamboo_strip: 3, fiber: 3 }],
    desc: '三盏红灯笼串在一根短竿上。',
  },
  furn_mugwort: {
    name: '艾草菖蒲束',
    cat: 'season',
    price: 50,
    tiles: [1, 1],
    win: [[SUMMER, 1, 8]],
    made: ['wood', { fiber: 4 }],
    desc: '端午挂门的一束艾草加菖蒲，红线扎着。',
  },
  furn_rabbit_lantern: {
    name: '兔子灯',
    cat: 'season',
    price: 120,
    tiles: [1, 1],
    win: [[AUTUMN, 10, 20]],
    made: ['wood', { bamboo_strip: 3, fiber: 2 }],
    desc: '中秋纸扎的兔子灯，白身红眼，底下有小轮。',
  },
  furn_osmanthus_pot: {
    name: '桂花盆栽',
    cat: 'season',
    price: 260,
    tiles: [1, 1],
    win: [[AUTUMN, 10, 20]],
    made: ['forge', { stone: 3, wood: 2 }],
    desc: '盆里一株开着小黄花的桂树，香得很。',
  },
  furn_chrysanthemum_pot: {
    name: '菊花盆',
    cat: 'season',
    price: 180,
    tiles: [1, 1],
    win: [[AUTUMN, 19, 28]],
    made: ['forge', { stone: 3, fiber: 1 }],
    desc: '重阳的黄菊、白菊，一盆一盆摆开。',
  },
} satisfies Record<string, Look & { made: Made }>

/**
 * Asks for a layer, so a reward is always a room piece. The price of 0 makes `item` leave out
 * `sell`, and having no `made` keeps it out of the recipes.
 */
const found = (name: string, layer: FurnLayer, slot: Point, desc: string): Look => ({
  ...{ name, layer, slot, desc },
  cat: 'reward',
  price: 0,
})
/** Won in hidden places; they can be neither made nor sold. */
const REWARDS = {
  furn_chime_string: found(
    '风铃串',
    'wall',
    [212, 58],
    '几只铜风铃挂成一串，屋里有风就叮铃响。（收齐五只风铃）',
  ),
  furn_cat_carving: found(
    '小猫木雕',
    'floor',
    [196, 150],
    '不知谁刻的小猫，圆脸，坐得端端正正。（粮仓夹层的旧箱子里）',
  ),
  furn_dovecote: found('鸽笼', 'floor', [296, 238], '竹编的鸽笼，空着，门开着。（把信送上晒台）'),
  furn_old_kite: found('旧风筝', 'wall', [24, 50], '糊纸都发黄了的老风筝，一只燕子的样子。（菜园地窖里）'),
  furn_old_nest: found(
    '老猫窝',
    'floor',
    [120, 150],
    '草编的老猫窝，被不知哪只猫睡得凹了一块。（粮仓夹层里）',
  ),
  furn_roof_lamp: found(
    '屋顶油灯',
    'floor',
    [262, 190],
    '屋顶小木屋里留着的老油灯，火苗一跳一跳。（秘密小屋里）',
  ),
}
type MadeId = keyof typeof ROWS
/**
 * Taken from the keys of both lists, so the item table knows each id by name and a misspelt one
 * fails to compile.
 */
type FurnId = MadeId | keyof typeof REWARDS
/**
 * `Object.entries` types its keys as plain strings; the cast brings the ids back and lets each row
 * be read as a `Look`, with its optional fields.
 */
const made = Object.entries(ROWS) as [MadeId, Look & { made: Made }][]
/**
 * Drops `made` from each row, since `furnDef` spreads what it gets and would otherwise copy the
 * recipe into the definition. Rewards come after all pieces that can be made.
 */
const rows = [...made.map(([id, { made: _, ...look }]) => [id, look] as const), ...Object.entries(REWARDS)]

const HANG = '拿在手上，在小木屋里按「互动」就挂到墙上。'
const SPREAD = '拿在手上，在小木屋里按「互动」铺到屋子中间。'
const STAND = '拿在手上，在小木屋里按「互动」，再点地上的一格摆放。'
/**
 * Has no full stop, because `howTo` continues the sentence after it.
 */
export const TAP_TO_PLACE = '选中快捷栏后，点小猫身边的虚线格摆放'
/**
 * The order of the checks counts. Rewards also have a layer, so they must be caught first to get
 * their own wording. Next, a missing layer means the yard. Of the room pieces, `wall` and `rug`
 * have their own hints, and `floor`, `bed` and `toy` share the last one.
 */
const howTo = ({ cat, layer }: Look): string =>
  cat === 'reward'
    ? `在小木屋里按「互动」${layer === 'wall' ? '挂到墙上' : '，再点地上的一格摆放'}。`
    : !layer
      ? `${TAP_TO_PLACE}，点摆好的摆件可以收回。`
      : layer === 'wall'
        ? HANG
        : layer === 'rug'
          ? SPREAD
          : STAND

/**
 * Sprite names come from the seasons if there are any, else from the parts, else from the id
 * alone. So `furn_flower_stand` gets four keys, `furn_couplets` gets `furn_couplets_l` and
 * `furn_couplets_r`, and `furn_screen` just its own name.
 */
const furnDef = (id: string, look: Look): FurnDef => ({
  id,
  ...look,
  yard: !look.layer,
  keys: (look.variants ?? look.pieces?.map(([suffix]) => suffix))?.map((end) => `${id}_${end}`) ?? [id],
})
/**
 * A piece sells for a fifth of its price: the scroll at 300 gives 60. For a price of 0 the spread
 * adds nothing, so the item has no `sell` field at all rather than one of 0.
 */
const item = (look: Look): ItemDef => ({
  name: look.name,
  type: look.layer ? 'furniture' : 'placeable',
  ...(look.price && { sell: look.price / 5 }),
  desc: look.desc + howTo(look),
})
/**
 * Built once and used for both the list and the lookup by id, which keeps the two in step.
 */
const furn = rows.map(([id, look]) => furnDef(id, look))

/** What makes a home: every piece is made at a bench and put into the cabin or the yard. */
export const furniture = {
  items: Object.fromEntries(rows.map(([id, look]) => [id, item(look)])) as Record<FurnId, ItemDef>,
  v119: { furn, furnById: Object.fromEntries(furn.map((row) => [row.id, row])) },
  furnRecipes193: Object.fromEntries(made.map(([id, row]) => [id, row.made])) as Record<MadeId, Made>,
} satisfies Layer<Tables>
