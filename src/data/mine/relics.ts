/*
 * Keeps the relics page by page and derives from that the item records, the album's order and the
 * page of each relic, so that a relic is written down once. `relics` is a plain layer.
 * `relicSales` is a function of the tables so far and has to come after the layer that gives
 * `v110.afuBuys`, because it copies that row and lengthens its `ids`. It needs `override`, as the
 * row is there already.
 */
import { type Layer, override } from '../merge'
import type { ItemDef, Tables } from '../types'

declare module '../types' {
  interface MineTables {
    /** The album's order, the page of each relic, and the names of the pages. */
    relicOrder: readonly string[]
    /**
     * Counts from 0 into `albumSeg`.
     */
    relicSeg: Readonly<Record<string, number>>
    albumSeg: readonly string[]
  }
}

const relic = (name: string, sell: number, desc: string): ItemDef => ({ name, type: 'relic', sell, desc })

/** Old things of the miners and of the mountain god's shrine, a page of the album each. */
const PAGES = [
  {
    name: '浅层 · 巷道',
    relics: {
      tile_shard: relic('破瓦片', 20, '前朝的旧瓦，边缘磨得圆了。'),
      rusty_pick: relic('锈掉的铁镐', 35, '铁头锈成了红褐色，木柄早烂没了。有人在这儿挖过很久。'),
    },
  },
  {
    name: '中层 · 洞厅',
    relics: {
      coin_a: relic('古钱·永丰通宝', 60, '青绿色的铜钱，字被磨得快看不清了。'),
      coin_b: relic('古钱·大观通宝', 70, '圆钱方孔，边上有一圈细纹。'),
      coin_c: relic('古钱·铲形布币', 90, '更早的形制，像一把小铲。'),
      celadon_shard: relic('青瓷片', 80, '青釉的碎片，冰裂纹里还带着水汽。'),
      white_porcelain: relic('白瓷片', 75, '白釉上有靛蓝的兰草纹。'),
      painted_shard: relic('彩绘瓷片', 95, '红绿彩画着一朵花，颜色褪得淡淡的。'),
    },
  },
  {
    name: '深层 · 水洞',
    relics: {
      rubbing_tiger: relic('碑拓·卧虎', 140, '黑底白纹，一只老虎的拓片。矿场立过一块碑。'),
      rubbing_floral: relic('碑拓·缠枝', 150, '缠枝花纹的拓片，像是庙里的东西。'),
      bamboo_slips: relic('竹简残卷', 160, '一卷散了编绳的竹简，写着开采的章程。'),
      paper_scroll: relic('破纸卷', 130, '焦黄的纸卷，一角被虫蛀了。'),
    },
  },
  {
    name: '古坑 · 矿工与山神庙',
    relics: {
      miner_tag: relic('矿工腰牌', 110, '刻着山形的木牌，系着褪色的红绳。'),
      old_lamp: relic('旧矿灯', 120, '铜的提灯，玻璃碎了，灯芯还在。'),
      ledger: relic('矿场账簿', 180, '封皮都发霉了，记着一笔笔工钱和矿砂。'),
      copper_whistle: relic('小铜哨', 100, '矿工用来传信的哨子，吹不响了。'),
      bronze_bell: relic('铜铃', 200, '山神庙檐下挂的铜铃，铃舌还在。'),
      broken_censer: relic('残香炉', 190, '三足香炉，裂了一道缝，炉里还有半截香。'),
      wood_deity: relic('木雕神像残件', 260, '山神像的半身，脸还带着笑。'),
      offering_tablet: relic('山神供牌', 240, '朱漆的供牌，字迹依稀是「山神」二字。'),
    },
  },
] as const
/**
 * Takes exactly four pages by position. A fifth would need its name here and in `items`; otherwise
 * `relicSeg` would list relics that have no item record.
 */
const [{ relics: shallow }, { relics: halls }, { relics: caves }, { relics: pits }] = PAGES
/**
 * The order of the spreads is the album's order, since `relicOrder` is read from these keys.
 */
const items = { ...shallow, ...halls, ...caves, ...pits }

/**
 * The index of a page becomes the number of its relics: tile_shard gets 0, coin_a 1 and
 * bronze_bell 3.
 */
export const relics = {
  items,
  v117: {
    relicOrder: Object.keys(items),
    relicSeg: Object.fromEntries(
      PAGES.flatMap((page, i) => Object.keys(page.relics).map((id) => [id, i] as const)),
    ),
    albumSeg: PAGES.map(({ name }) => name),
  },
} satisfies Layer<Tables>

/** The village store takes them, though not many a day. */
export const relicSales = ({ v110 }: Pick<Tables, 'v110'>) =>
  ({
    v110: { afuBuys: override({ ...v110.afuBuys, ids: [...v110.afuBuys.ids, ...Object.keys(items)] }) },
  }) satisfies Layer<Tables>
