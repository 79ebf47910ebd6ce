import type { Act } from '../acts'
import type { Layer } from '../merge'
import type { Tables } from '../types'
import type { Materials } from './build.types'

declare module '../types' {
  interface Tables {
    /** What can stand in the yard by the deed, in the order of the construction book. */
    sites: Record<string, SiteDef>
  }
  interface SiteDef {
    /** Foot point until the cat chooses another one. */
    x: number
    y: number
    name: string
    /** Tells two of a kind apart. */
    side?: string
    /** What its messages call it; the name when absent. */
    short?: string
    desc: string
    /** Nothing for what came with the yard, which can only be moved. */
    need?: Materials
    /** Craft that must be known. */
    req?: string
    /** Sprite. */
    type: string
    /** Lies on the ground and blocks nobody. */
    flat?: true
    /** What a press on it does; the key when absent. */
    act?: Act
    /** Stands on exactly three by two tiles, whatever its picture. */
    square?: true
    /** The cat goes in, from before it. */
    door?: true
  }
}

const pit = {
  name: '沤肥坑',
  desc: '最多建造两个沤肥坑，每坑独立沤肥。选择已有坑可移动，选择新建消耗材料。',
  need: { stone: 4 },
  req: 'compost',
  type: 'f_compost0',
  flat: true,
} as const
const given = {
  desc: '初始自带，可整座移动，占地 3×2 格。无需材料，原有功能与储物保留。',
  square: true,
} as const

export const buildingSites = {
  sites: {
    forge: {
      x: 694,
      y: 293,
      name: '露天铁匠台',
      short: '铁匠台',
      desc: '打铁锹、铁钉、竹篱和庭灯。',
      need: { wood: 3, stone: 3, iron_ingot: 2 },
      type: 'forge',
    },
    storage: {
      x: 355,
      y: 321,
      name: '木料棚',
      desc: '堆放木头：木柴、木料、青竹、篾片，最多 200 件；加了铁箍能存 320 件。雨淋不着，湿柴放进来晾一夜就干。小院里的铁匠台、木工台、篾匠凳和营造都会直接取用棚里的料。',
      need: { wood: 4, stone: 2 },
      type: 'woodrack',
    },
    tea: {
      x: 694,
      y: 167,
      name: '茶歇小屋',
      desc: '每天坐下喝一盏茶，恢复体力；炉边还能烘干湿柴。',
      need: { wood: 2, stone: 2, fiber: 2 },
      type: 'tea_hut',
    },
    wood: {
      x: 912,
      y: 362,
      name: '木工台',
      desc: '把木柴刨成木料，做闸板。',
      need: { wood: 6, stone: 2 },
      req: 'wood',
      type: 'f_woodbench',
    },
    bamboo: {
      x: 912,
      y: 482,
      name: '篾匠凳',
      desc: '劈篾片，编背篓、蓑衣。',
      need: { wood: 3, fiber: 2 },
      req: 'mie',
      type: 'f_bamboo_bench',
      act: 'bamboo_bench',
    },
    jiegao: {
      x: 824,
      y: 402,
      name: '水井',
      desc: '一口浇田的水井，井边 4 格内的水渠都有水源。',
      need: { timber: 5, fiber: 5, stone: 3 },
      type: 'f_jiegao',
    },
    compost1: { x: 240, y: 628, side: '东', ...pit },
    compost2: { x: 318, y: 628, side: '西', ...pit },
    granary: {
      x: 637,
      y: 367,
      name: '粮囤',
      desc: '存放菜、粮和肥料，最多 160 件；加了铁箍能装 320 件。',
      need: { wood: 4, stone: 3 },
      type: 'f_granary0',
    },
    garage220: {
      x: 1104,
      y: 926,
      name: '车棚',
      desc: '占地 3×2 格，共六格。单门进出，独立车棚可停放踏车、机关车和手推车；下车后车辆留在棚内，随存档保存。',
      need: { timber: 18, stone: 12, nails: 8 },
      type: 'garage220',
      square: true,
      door: true,
    },
    stove226: {
      x: 800,
      y: 350,
      name: '猫饭灶台',
      type: 'v18_stove_cold',
      act: 'v18',
      ...given,
    },
    tool226: {
      x: 688,
      y: 446,
      name: '工具房',
      type: 'tool_shed',
      act: 'shed192',
      ...given,
      door: true,
      desc: `${given.desc}工具房门前请留通路。`,
    },
  },
} satisfies Layer<Tables>
