/*
 * Supplies the pages of the illustrated book as a layer of tables. The declaration fixes the
 * volume ids, and the constant fills in covers, stamps, entries and pictures of places. A volume's
 * id leads from its row in vols to its list in entries.
 */
import type { Layer } from '../merge'
import type { Tables } from '../types'

declare module '../types' {
  // A new id here makes entries incomplete until it gets a list, but vols is a plain array, so the
  // type check does not notice a volume left off the shelf.
  type Volume = 'wuchan' | 'renwu' | 'mijing' | 'maoyou' | 'yequ'
  interface TownTables {
    /** The illustrated book: its volumes in the order of the shelf, and what each has pages for. */
    book: {
      vols: readonly { id: Volume; name: string; cover: string; tint: string; blurb: string }[]
      stamps: readonly string[]
      /**
       * A key is unique only inside its volume: tanghua is both a sweet in wuchan and a person in
       * renwu, so keep the volume with it.
       */
      entries: Record<Volume, readonly (readonly [key: string, name: string])[]>
      /** Pictures of hidden places. */
      secret: Record<string, string>
    }
  }
}

/**
 * Keys tie in with other tables: those of wuchan must be item ids, which names.test.ts checks,
 * those of maoyou match the ids in cats.ts, and secret has a picture for each of the six keys of
 * mijing.
 */
export const illustratedBook = {
  v190: {
    book: {
      vols: [
        { id: 'wuchan', name: '物产', cover: 'U01a', tint: '#8a5a2a', blurb: '云溪郊外的出产与货物' },
        { id: 'renwu', name: '人物', cover: 'U01b', tint: '#3a5a7a', blurb: '镇上遇见的人' },
        { id: 'mijing', name: '秘境', cover: 'U01c', tint: '#4a6a4a', blurb: '只有猫钻得进去的地方' },
        { id: 'maoyou', name: '猫友', cover: 'U01d', tint: '#9a4a3a', blurb: '镇上的野猫们' },
        { id: 'yequ', name: '野趣', cover: 'U01e', tint: '#6a4a7a', blurb: '鼠、鸽、风铃和别的小事' },
      ],
      stamps: ['初识', '熟知', '通晓', '圆满'],
      entries: {
        wuchan: [
          ['baiyu', '白玉萝卜'],
          ['zijie', '紫芥菜'],
          ['jingua', '金瓜'],
          ['dried_fish', '小鱼干'],
          ['gui_cake', '桂花糕'],
          ['qingtuan', '青团'],
          ['tanghua', '糖画'],
          ['wind_chime', '风铃'],
        ],
        renwu: [
          ['qianxiaozhang', '钱小账'],
          ['zhoucangtou', '周仓头'],
          ['chenerjie', '陈二姐'],
          ['liudabo', '柳大伯'],
          ['laosun', '老孙'],
          ['huolang', '货郎'],
          ['zhongzi', '种子客商'],
          ['yaocai', '药材行商'],
          ['tanghua', '糖画艺人'],
        ],
        mijing: [
          ['granary_loft', '粮仓夹层'],
          ['garden_cellar', '菜园密室'],
          ['roof_deck', '屋顶晒台'],
          ['roof_hut', '秘密小屋'],
          ['roof_cote', '鸽舍'],
          ['mine_deep', '矿洞深处'],
        ],
        maoyou: [
          ['huahua', '花花'],
          ['huzi', '虎子'],
          ['mingming', '玳瑁'],
          ['naitu', '奶牛'],
          ['huidian', '灰点'],
        ],
        yequ: [
          ['mouse_gray', '灰鼠'],
          ['mouse_hamster', '仓鼠'],
          ['mouse_big', '大黄鼠'],
          ['pigeon', '鸽子'],
          ['laohuang', '老黄'],
          ['chime5', '五只风铃'],
          ['lantern', '屋檐灯笼'],
          ['boat', '乌篷船'],
        ],
      },
      secret: {
        granary_loft: 'U03a',
        garden_cellar: 'U03b',
        roof_deck: 'U03c',
        roof_hut: 'U03d',
        roof_cote: 'U03e',
        mine_deep: 'U03f',
      },
    },
  },
} satisfies Layer<Tables>
