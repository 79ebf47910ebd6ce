/*
 * Works out, from one list of what the cat can lay in the yard, the definitions, their items and
 * the crafts that yield them. The keys of `pieces` drive everything: the type of `crafts` is taken
 * from them, and `ids` walks them to build both derived tables. A key such as `crate` becomes
 * `pc_crate` as an item and as a craft, while its definition keeps the bare key.
 */
import type { Act } from '../acts'
import type { Layer } from '../merge'
import type { ItemDef, Tables } from '../types'
import type { BenchCraft, Materials } from './build.types'
import { TAP_TO_PLACE } from './furniture'

declare module '../types' {
  interface YardTables {
    /** What the cat makes at its benches and lays in the yard, in the benches' order. */
    pieces: Record<string, PieceDef>
  }
  interface PieceDef {
    name: string
    desc: string
    /** Copper for one that wasn't laid from a crafted item. */
    price: number
    /** Lies in the ground, under everything. */
    path?: true
    /** Joins its own kind on all four sides, over whole tiles. */
    fence?: true
    /** Covers two tiles. */
    long?: true
    /** What a press on it does. */
    act?: Act
  }
}

/**
 * Without `as const` a flag such as `path: true` would widen to boolean and fail the `satisfies`
 * check at the export.
 */
const pieces = {
  fence: { name: '木栅栏', price: 4, fence: true, desc: '一格一格连成篱笆，自动接转角。' },
  fence_stone: { name: '矮石墙', price: 9, fence: true, desc: '石头垒的矮墙，结实好看。' },
  path_dirt: { name: '泥路', price: 1, path: true, desc: '田间小路，踩得瓷实，杂草不爱长。' },
  path_stone: { name: '石板路', price: 4, path: true, desc: '整齐的石板小路。' },
  path_plank: { name: '木板路', price: 5, path: true, desc: '木板铺的路，湿地也好走。' },
  crate: { name: '木箱', price: 60, act: 'crate192', desc: '田边的储物箱，二十四格。' },
  well_stone: {
    name: '石水井',
    price: 180,
    long: true,
    act: 'well',
    desc: '打水、也给四格内的水渠供水。',
  },
  bridge: {
    name: '渠桥',
    price: 20,
    long: true,
    desc: '搭在渠上的两格宽小木桥。渠里水深，走得慢，只有桥上才能快步通过。',
  },
  rain_barrel: { name: '雨水桶', price: 90, act: 'well', desc: '接雨水，对着它能打满水壶。' },
  stone_mill: { name: '石磨', price: 150, act: 'mill192', desc: '把稻谷磨成白米。' },
  scarecrow: { name: '稻草人', price: 120, desc: '站在田边，有它在，田里看着踏实。' },
  flowerbed: { name: '花圃', price: 80, long: true, desc: '一小片花，围着竹篱。' },
  drying_rack: { name: '晾晒架', price: 100, long: true, desc: '挂满稻穗和菜干的架子。' },
} as const
type PieceId = keyof typeof pieces

const wood = (n: number, need: Materials) => ({ bench: 'wood', rec: 'wood', n, need })
/**
 * The forge's crafts carry `spade` as their `rec`, not the bench's name, so the two strings can't
 * be folded into one.
 */
const forge = (n: number, need: Materials) => ({ bench: 'forge', rec: 'spade', n, need })
/**
 * A piece without an entry here doesn't compile. `out` is left off because the export adds it from
 * the key.
 */
const crafts: Record<PieceId, Omit<BenchCraft, 'out'>> = {
  fence: wood(6, { timber: 1, fiber: 1 }),
  fence_stone: forge(6, { stone: 12 }),
  path_dirt: wood(12, { fiber: 2, wood: 1 }),
  path_stone: forge(8, { stone: 10 }),
  path_plank: wood(8, { timber: 2 }),
  crate: wood(1, { timber: 4, nails: 2 }),
  well_stone: forge(1, { stone: 30, iron_ingot: 2 }),
  bridge: wood(1, { timber: 2, nails: 2 }),
  rain_barrel: wood(1, { timber: 3, nails: 3 }),
  stone_mill: forge(1, { stone: 24, iron_ingot: 1 }),
  scarecrow: wood(1, { timber: 2, fiber: 6 }),
  flowerbed: wood(1, { timber: 1, bamboo_strip: 4 }),
  drying_rack: wood(1, { timber: 3, bamboo_strip: 6 }),
}

const ids = Object.keys(pieces) as PieceId[]
const items = Object.fromEntries(
  ids.map((id): [string, ItemDef] => {
    const { name, desc } = pieces[id]
    // Joined straight onto `desc` with no separator, so a piece's own text has to end with its
    // full stop.
    const use = `${TAP_TO_PLACE}。用锄头或铁锹对着它按「互动」就收回。`
    return [`pc_${id}`, { name, type: 'piece', desc: desc + use }]
  }),
) as Record<`pc_${PieceId}`, ItemDef>

/**
 * For `fence` the craft comes out under `pc_fence`, with `out` set to `pc_fence`, bench `wood` and
 * `n` 6.
 */
export const yardPieceTable = {
  v192: { pieces },
  items,
  pcCrafts: Object.fromEntries(ids.map((id) => [`pc_${id}`, { out: `pc_${id}`, ...crafts[id] }])),
} satisfies Layer<Tables>
