/*
 * Holds the names, homes and sayings of the two mountain dwellers, with the shape that such a
 * record must have. Sayings come in three lists, for ordinary times, rain and evening. mergeLayers
 * takes `npcs` as a single row of `v116`, so a layer that wants to add a person cannot simply give
 * `npcs` again; it has to use `override` with the whole record.
 */
import type { Layer } from '../merge'
import type { Tables } from '../types'

/** The two who live on the mountain, and what they say when nothing else is to be said. */
export interface MountainPerson {
  name: string
  title: string
  home: string
  lines: readonly string[]
  rain: readonly string[]
  /**
   * A list like the others, though each person has just one line in it.
   */
  evening: readonly string[]
}

/**
 * The type of `npcs` requires both ids, so leaving one out does not compile.
 */
export const mountainFolk = {
  v116: {
    npcs: {
      yuelaosan: {
        name: '岳老三',
        title: '猎户',
        home: '后山山脚的木屋',
        lines: [
          '蹄印前深后浅，它站住过。听见你了，又装没听见。',
          '绳套我三天收一回。空的多。空了我也去看。',
          '墙上那张皮是旧的。有人问，我就说是昨天打的。',
          '铜锣挂门口，防野猪。它来听过两回，没走。',
          '柴我劈两堆。一堆自己烧，一堆谁迷路谁烧。',
          '下山一趟，村里人问我山上缺什么。想了半天，缺盐。',
          '木屋不上闩。野猪不会推门，推得开的都是客。',
          '松脂刮浅些，留着皮。刀口深了，明年它不给你。',
          '箭袋里七支箭，一支没开刃。那支我拿来拨火。',
          '韦二娘采药绕着兽道走，我下套绕着药走。谁也没踩着谁。',
        ],
        rain: ['雨一下，脚印全抹了。今天谁来过，都不算。', '蓑衣给柴垛了。我湿了能烤，它湿了没法烧。'],
        evening: ['林子先黑，路后黑。趁还看得见路，往下走。'],
      },
      weierniang: {
        name: '韦二娘',
        title: '采药人',
        home: '山腰的草棚',
        lines: [
          '黄精挖一半，留一半。留下那半，后年归别人挖。',
          '草棚三面有墙，一面敞着给药。人进来，靠墙站。',
          '柳婆婆那本草册，叶子都画对了，就是一个虫眼也没有。',
          '药架顶上那层干得快，我够不着。上头晾的，都是不急的。',
          '竹杖左点一下，右点一下，再迈脚。蛇让路也要工夫。',
          '背篓别装满。下山路上，总要再碰见一棵。',
          '岳老三借过我三回火把。我都说没用上，回回短一截。',
          '手上划了道口子。敷哪样药，我挑了半天，它先好了。',
          '红伞菇单放一篮，拴了布条。也是红的，怕我自己忘。',
          '药箩里少了两片陈皮。你身上没味，那就是我嚼了。',
        ],
        rain: ['雨天药都收进棚里。里头挤，人蹲外头。', '叶子翻了白，就是有人走过。雨一打，满山都走过人。'],
        evening: ['我收架了。你先走，到石阶那儿我还看得见你的尾巴。'],
      },
    },
  },
} satisfies Layer<Tables>
