/*
 * Supplies two tables as one data layer: what can be made at the benches, and the lessons for it.
 * A craft points to its lesson through `rec`, as `split` and `basket` do with `mie`, and its
 * `bench` says where it is made. `satisfies` checks the layer against `Tables` while keeping the
 * lesson ids as literal keys.
 */
import type { Layer } from '../merge'
import type { Tables } from '../types'
import type { BenchCraft } from './build.types'

/**
 * The key names the craft and `out` the item, and they can differ: `split` makes `bamboo_strip`.
 * Crafts feed each other: `gate` needs timber and nails, which are crafts of their own under the
 * lessons `wood` and `spade`, so renaming an item means changing it in `out` and in each `need`.
 * Without `rec`, as for `fence_panel`, no lesson is asked for.
 */
const crafts: Record<string, BenchCraft> = {
  fence_panel: { out: 'fence_panel', n: 4, need: { wood: 2, fiber: 1, iron_ingot: 1 }, bench: 'forge' },
  lantern_kit: { out: 'lantern_kit', need: { wood: 1, stone: 1, iron_ingot: 1 }, bench: 'forge' },
  split: { out: 'bamboo_strip', n: 3, need: { green_bamboo: 1 }, bench: 'bamboo', rec: 'mie' },
  basket: { out: 'basket', need: { bamboo_strip: 8 }, bench: 'bamboo', rec: 'mie' },
  cape: { out: 'straw_cape', need: { bamboo_strip: 4, fiber: 4 }, bench: 'bamboo', rec: 'cape' },
  spade: { out: 'iron_spade', need: { iron_ingot: 1, wood: 2 }, bench: 'forge', rec: 'spade' },
  nails: { out: 'nails', n: 4, need: { iron_ingot: 1 }, bench: 'forge', rec: 'spade' },
  timber: { out: 'timber', n: 2, need: { wood: 3 }, bench: 'wood', rec: 'wood' },
  prop: { out: 'mine_prop', n: 2, need: { timber: 2, fiber: 1 }, bench: 'wood', rec: 'wood' },
  whetstone: { out: 'whetstone', n: 2, need: { stone: 3 }, bench: 'wood', rec: 'wood' },
  gate: { out: 'gate_board', need: { timber: 2, nails: 2 }, bench: 'wood', rec: 'canal' },
  strawmat: { out: 'straw_mat', n: 2, need: { fiber: 3 }, bench: 'bamboo', rec: 'mie' },
  grass_rope220: { out: 'fiber', need: { raw_grass: 2 }, bench: 'bamboo', rec: 'basic220' },
  grass_bundle220: { out: 'weed_bundle', need: { raw_grass: 4 }, bench: 'bamboo', rec: 'basic220' },
}

/** What the benches make, and the lessons it takes. */
export const benchCrafts = {
  crafts,
  recipes: {
    mie: { name: '篾编', teacher: '周婶', where: '篾匠凳', desc: '劈篾、编背篓，用草绳编草帘。' },
    cape: {
      name: '蓑衣',
      teacher: '周婶（关系 3 心）',
      where: '篾匠凳',
      desc: '用篾片和草绳编一件蓑衣。',
    },
    spade: {
      name: '锻铁锹',
      teacher: '秦铁匠（帮工拉两天风箱）',
      where: '铁匠台',
      desc: '打铁锹和铁钉。',
    },
    wood: {
      name: '木工入门',
      teacher: '林二木（学费 80 文，需先修好云溪桥）',
      where: '木工台',
      desc: '在小院建木工台，把木柴加工成木料。',
    },
    canal: {
      name: '开渠法',
      teacher: '田叔（需先修好磨轮）',
      where: '铁锹 · 木工台',
      desc: '用铁锹挖渠引溪水，做闸板、建水井。',
    },
    compost: {
      name: '沤肥法',
      teacher: '柳婆婆（需先认出草药）',
      where: '沤肥坑 · 烧荒堆',
      desc: '挖沤肥坑、烧草木灰，给田地养地力。',
    },
  },
} satisfies Layer<Tables>
