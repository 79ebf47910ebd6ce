/*
 * Lists who can be met in the village: the villagers with name, trade and home, and the passers-by
 * with their few lines. The villagers' remarks are spread in from their own module. The keys of
 * both lists are ids that other tables build on, for homes, routines and the file names of the
 * sheets.
 */
import type { Layer } from '../../merge'
import type { Tables } from '../../types'
import { REMARKS, type Remarks } from './remarks'

declare module '../../types' {
  interface Tables {
    village: VillageTables
  }
  // Kept as a named interface so that the roads can add their own table to it.
  interface VillageTables {
    /** In this order they are made and listed. */
    npcs: Record<string, VillagerDef>
    walkers: Record<string, { name: string; lines: readonly string[] }>
  }
  interface VillagerDef extends Partial<Remarks> {
    name: string
    title: string
    home: string
    /** Where to look for somebody who is seldom there. */
    about?: string
    /** Walks faster. */
    child?: true
    /** Comes only on the grain merchant's days. */
    merchant?: true
  }
}
/**
 * With satisfies the entries are checked but the exact keys survive; a type annotation would widen
 * them to string and VillagerId with them.
 */
export const VILLAGERS = {
  liuqing: { name: '柳青', title: '茶棚娘子', home: '茶棚', ...REMARKS.liuqing },
  xusilang: { name: '许四郎', title: '酒铺主人', home: '酒铺', ...REMARKS.xusilang },
  linermu: { name: '林二木', title: '木匠', home: '木匠院', ...REMARKS.linermu },
  popo: { name: '柳婆婆', title: '识草老人', home: '药草圃', ...REMARKS.popo },
  shen: { name: '沈先生', title: '村塾先生', home: '私塾', ...REMARKS.shen },
  xiaoman: {
    name: '小满',
    title: '跑腿孩童',
    home: '晒谷场',
    about: '晌午在晒谷场，早晚在私塾和井台一带',
    child: true,
    ...REMARKS.xiaoman,
  },
  tianshu: { name: '田叔', title: '水磨看守', home: '水磨', ...REMARKS.tianshu },
  chenshen: { name: '陈婶', title: '织补手艺人', home: '织补屋', ...REMARKS.chenshen },
  afu: { name: '阿福', title: '杂货铺老板', home: '杂货铺', ...REMARKS.afu },
  zhoushen: { name: '周婶', title: '竹编摊', home: '竹编摊', ...REMARKS.zhoushen },
  qintiejiang: { name: '秦铁匠', title: '秦家铁匠铺', home: '铁匠铺', ...REMARKS.qintiejiang },
  qinxiao: { name: '秦小锤', title: '铁匠铺学徒', home: '铁匠铺', ...REMARKS.qinxiao },
  qianzhanggui: {
    name: '钱掌柜',
    title: '县城裕丰粮行',
    home: '村口',
    about: '逢收粮的日子在村口',
    merchant: true,
    ...REMARKS.qianzhanggui,
  },
} satisfies Tables['village']['npcs']
/**
 * A new villager widens this type, and homes, routines and work sheets then fail to compile until
 * each has an entry.
 */
export type VillagerId = keyof typeof VILLAGERS

/**
 * The key names the walking sheet: w_aunt loads walk_w_aunt.webp. The fair's vendors use three of
 * these keys as well.
 */
export const WALKERS = {
  w_water: {
    name: '挑水的汉子',
    lines: ['借过借过，水要洒了！', '井水比溪水沉，挑着压肩。', '一天八担水，缸满了心才踏实。'],
  },
  w_trader: {
    name: '行脚客',
    lines: ['走了三十里，就数这儿的茶香。', '过了桥往东，路还长着呢。', '我这担子里，装的都是别处的稀罕。'],
  },
  w_farmer: {
    name: '种田的老汉',
    lines: ['庄稼不哄人，人也别哄庄稼。', '锄头勤一点，草就少一点。', '看云识天气，十回有八回准。'],
  },
  w_girl: {
    name: '浣衣的姑娘',
    lines: ['溪水凉丝丝的，洗衣裳正好。', '别踩呀，刚晾的布！', '小猫，你的毛也该洗一洗了。'],
  },
  w_boy: {
    name: '放牛的孩子',
    lines: ['我家老牛认得路，我不认得。', '你会爬树吗？我会！', '等放完牛，我找小满玩去。'],
  },
  w_elder: {
    name: '戴斗笠的老伯',
    lines: [
      '斗笠戴了二十年，晴雨都是它。',
      '桥上有块板松过，我到如今还绕着它走。',
      '走得慢，路上的事一样没落下。',
    ],
  },
  w_aunt: {
    name: '赶集的大婶',
    lines: ['逢五赶集，去晚了好菜就没了。', '货比三家，末了还是买头一家。', '哪家的猫？挑菜挑得比我还细。'],
  },
  w_goose: {
    name: '放鹅的阿婆',
    lines: ['我家的鹅凶，你躲远些。', '鹅都认得家，比人省心。', '天一擦黑，它们自己排着队回来。'],
  },
} satisfies Tables['village']['walkers']

/**
 * Partial, because the roads of the same table come from elsewhere.
 */
export const villagePeople = { village: { npcs: VILLAGERS, walkers: WALKERS } } satisfies Layer<{
  village: Partial<Tables['village']>
}>
