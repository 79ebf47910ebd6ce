import type { MapId } from '../maps'

export type VehicleKey = 'cart' | 'trike' | 'mech'
interface Common {
  n: string
  cost: { copper: number; items: Readonly<Record<string, number>> }
  /** What the carpenter says of it. */
  line: string
  /** Pixels of the way for one picture of the wheels. */
  wheelStep: number
  maps: readonly MapId[]
}
interface Pushed extends Common {
  kind: 'push'
  /** Share of the cat's own speed with an empty bed, and with anything in it. */
  mulEmpty: number
  mulLoad: number
  /** Items that the bed holds. */
  cap: number
}
interface Ridden extends Common {
  kind: 'ride'
  /** In place of whatever else slows the cat or speeds it up. */
  mul: number
  /** Kinds of goods that the box holds. */
  slots: number
}

/** Between these the way is good enough for wheels, and they go along. */
export const LINKED: readonly MapId[] = ['yunxi', 'jiaowai', 'farm', 'garage220']
export const ORDER: readonly VehicleKey[] = ['cart', 'trike', 'mech']
export const VEHICLES: { cart: Pushed; trike: Ridden; mech: Ridden } = {
  cart: {
    ...{ n: '手推车', kind: 'push', mulEmpty: 0.95, mulLoad: 0.88, cap: 48, wheelStep: 4, maps: LINKED },
    cost: { copper: 120, items: { timber: 4, fiber: 3 } },
    line: '推着走，车斗装 48 件。不能跑，装满更慢。货运委托只有它能接。',
  },
  trike: {
    ...{ n: '踏车', kind: 'ride', mul: 1.25, slots: 8, wheelStep: 5, maps: LINKED },
    cost: { copper: 260, items: { timber: 6, fiber: 4 } },
    line: '三个轮子的木踏车，小猫坐在里头蹬。比走路快四分之一，车厢有 8 格。',
  },
  mech: {
    ...{ n: '机关车', kind: 'ride', mul: 1.84, slots: 8, wheelStep: 5, maps: LINKED },
    cost: { copper: 900, items: { timber: 8, iron_ingot: 3 } },
    line: '铜轴铁轮的机关车，带旗杆。最快，车厢也是 8 格。',
  },
}
/** So many of one kind go into a box. */
export const BOX_STACK = 99
/** Where a vehicle waits that was left on no map. */
export const WAITS = { map: 'yunxi', x: 1400, y: 1100, dir: 'down' } as const
