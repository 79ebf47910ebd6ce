import type { Layer } from '../merge'
import type { Tables } from '../types'

declare module '../types' {
  interface WildCat {
    id: string
    name: string
    coat: string
    /** Tabby, calico, tortoiseshell or cow; the lighter colour of its marks first. */
    pat?: 'a' | 'b' | 'c' | 'd'
    patCol?: readonly string[]
    /** Where it lives and how far it strays, in tiles. */
    home: Point
    range: number
    /** The nest in which it leaves its gift to a friend. */
    nest: 0 | 1 | 2
    gift: string
    line: string
    likes: string
  }
  interface TownTables {
    cats: readonly WildCat[]
    /** Meals that bring each step of trust. */
    catLevels: readonly number[]
  }
}

export const wildCats = {
  v190: {
    cats: [
      {
        id: 'huahua',
        name: '花花',
        coat: '#e9c9a0',
        pat: 'b',
        patCol: ['#b8662e', '#2f2a2a'],
        home: [26.5, 11.4],
        range: 4,
        nest: 0,
        gift: 'honeysuckle',
        line: '三花，胆子最小，躲在粮仓后头的城墙根。',
        likes: '小鱼干',
      },
      {
        id: 'huzi',
        name: '虎子',
        coat: '#b8a98d',
        pat: 'a',
        patCol: ['#4a3f35'],
        home: [86, 22],
        range: 5,
        nest: 1,
        gift: 'fish_carp',
        line: '虎斑，大块头，爱在瓦檐巷尽头晒太阳。',
        likes: '小鱼干',
      },
      {
        id: 'mingming',
        name: '玳瑁',
        coat: '#3a3436',
        pat: 'c',
        patCol: ['#b8662e'],
        home: [36.6, 57.6],
        range: 5,
        nest: 2,
        gift: 'wind_chime',
        line: '玳瑁，不爱理人，夜里才出来。',
        likes: '小鱼干',
      },
      {
        id: 'naitu',
        name: '奶牛',
        coat: '#f1ece0',
        pat: 'd',
        patCol: ['#2f2a2a'],
        home: [13, 52.4],
        range: 4,
        nest: 2,
        gift: 'tea_egg',
        line: '奶牛斑，货栈门口的常客，认得送货的人。',
        likes: '小鱼干',
      },
      {
        id: 'huidian',
        name: '灰点',
        coat: '#9a9a9c',
        home: [70.5, 59],
        range: 6,
        nest: 0,
        gift: 'dried_fish',
        line: '一身灰，眼神最警觉，跑得最快。',
        likes: '小鱼干',
      },
    ],
    catLevels: [0, 2, 5, 9],
  },
} satisfies Layer<Tables>
