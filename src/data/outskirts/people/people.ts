import type { Merchant, Point } from '../../types'

/** Who lives and walks in the market town; places in tiles, hours of the day. */

export type ResidentId = 'qianxiaozhang' | 'zhoucangtou' | 'chenerjie' | 'liudabo'
export interface Resident {
  name: string
  title: string
  /** Their sheets' name. */
  chr: string
  at: Point
  hours: readonly [from: number, to: number]
}
export const RESIDENTS: Record<ResidentId, Resident> = {
  qianxiaozhang: { name: '钱小账', title: '裕丰账房学徒', chr: 'N01', at: [3.2, 28.6], hours: [7, 18.5] },
  zhoucangtou: { name: '周仓头', title: '裕丰粮仓仓管', chr: 'N02', at: [29.2, 20.6], hours: [6.5, 19] },
  chenerjie: { name: '陈二姐', title: '苏府厨娘', chr: 'N03', at: [82, 45.2], hours: [7, 19] },
  liudabo: { name: '柳大伯', title: '云溪茶楼掌柜', chr: 'N04', at: [53.5, 30.8], hours: [7, 21] },
}
export const GUARD: Resident = { name: '城门守卒', title: '', chr: 'C05', at: [61.3, 14.3], hours: [0, 24] }
/** In her moored boat. */
export const BOATWOMAN: Resident = { name: '船娘', title: '', chr: 'C04', at: [46.3, 26.75], hours: [6, 19] }

/** Who works along the river, as long as the ferry sails. */
export type BankId = 'boatman222_south' | 'boatman222_upstream' | 'washer222' | 'porter222' | 'fisher222'
const RIVER_HOURS = [6, 20] as const
const NEIGHBOUR = '河岸乡邻'
const FERRY = '渡船 · 20文'
export const BANK: Record<BankId, Resident> = {
  boatman222_south: { name: '南岸船夫', title: FERRY, chr: 'C04', at: [40.7, 58.45], hours: RIVER_HOURS },
  boatman222_upstream: { name: '上游船夫', title: FERRY, chr: 'C04', at: [39.7, 17.45], hours: RIVER_HOURS },
  washer222: { name: '洗衣婶', title: NEIGHBOUR, chr: 'C02', at: [41, 39], hours: RIVER_HOURS },
  porter222: { name: '码头脚夫', title: NEIGHBOUR, chr: 'C03', at: [39.2, 54.7], hours: RIVER_HOURS },
  fisher222: { name: '钓鱼翁', title: NEIGHBOUR, chr: 'C01', at: [42.3, 17.4], hours: RIVER_HOURS },
}

/** Whoever passes by paces a street from end to end and back. */
export interface Street {
  ends: readonly [Point, Point]
  walkers: number
}
const street = (x0: number, y0: number, x1: number, y1: number, walkers: number): Street => ({
  ends: [
    [x0, y0],
    [x1, y1],
  ],
  walkers,
})
export const STREETS: Record<string, Street> = {
  mainW: street(3, 32.6, 39.5, 32.6, 2),
  mainE: street(49.5, 32.6, 93, 32.6, 3),
  backW: street(1.5, 22.4, 40, 22.4, 2),
  backE: street(49.5, 22.2, 94, 22.2, 2),
  gate: street(59.5, 14.6, 59.5, 29.5, 1),
  southW: street(1.5, 43.6, 40, 43.6, 2),
  southE: street(49.5, 44.2, 94, 44.2, 2),
  yard: street(3, 56, 35.6, 56, 1),
  plaza: street(53.5, 56, 72, 56, 1),
  alley: street(57.2, 35.6, 57.2, 44.5, 1),
}
export const WALKERS = ['C01', 'C02', 'C03'] as const

/** Where the merchants of the fair stand. */
export const PITCHES: Record<Merchant, Point> = {
  huolang: [51.2, 55.4],
  zhongzi: [69.6, 49.6],
  yaocai: [69.6, 55],
  tanghua: [57.3, 60.4],
}
