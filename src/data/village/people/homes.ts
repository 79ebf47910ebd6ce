import type { Point } from '../../types'
import type { VillagerId } from './villagers'

declare module '../../types' {
  interface RiskTables {
    /** Where each villager steps in and out, and the house whose windows then light up. */
    homes: Record<string, { door: Point; house: string | null }>
    /** The village's houses by their id on the map. */
    houseNames: Record<string, string>
  }
}

const homes = {
  liuqing: { door: [27, 25.2], house: 'liuhome' },
  xusilang: { door: [52.5, 14.3], house: 'xuhome' },
  linermu: { door: [30.5, 35.3], house: 'linhome' },
  popo: { door: [52.6, 40.6], house: 'pohome' },
  shen: { door: [39.5, 14.3], house: 'school' },
  xiaoman: { door: [57.1, 25.4], house: 'basketh' },
  tianshu: { door: [64, 49.8], house: 'mill' },
  chenshen: { door: [11.5, 26.3], house: 'chen' },
  // shop and smithy carry no id on the map: whoever lights them knows them by their kind
  afu: { door: [66, 21.2], house: 'afushop' },
  zhoushen: { door: [57.1, 25.4], house: 'basketh' },
  qintiejiang: { door: [66.3, 43], house: 'smithy' },
  qinxiao: { door: [66.3, 43], house: 'smithy' },
  qianzhanggui: { door: [1.5, 31], house: null },
} satisfies Record<VillagerId, { door: Point; house: string | null }>

export const villageHomes = {
  v115: {
    homes,
    houseNames: {
      zhou: '周家',
      tian: '田家',
      school: '沈家私塾',
      chen: '陈家织补屋',
      mill: '水磨屋',
      liuhome: '柳家',
      xuhome: '许家',
      linhome: '林家木匠院',
      pohome: '柳婆婆家',
      basketh: '周家竹编铺',
    },
  },
}
