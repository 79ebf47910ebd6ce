import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { roomFor } from './load'

/** Of `granary`: the goods in the granary. */
export interface Granary {
  granaryCount: () => number
  granaryCap: number
  /** Bag to granary; returns how many went in. */
  store: (id: string, n: number) => number
  /** Granary to bag; returns how many came out. */
  fetch: (id: string, n: number) => number
}

/** Moves goods between the bag and the granary; crops come out only as far as the cat can carry them. */
const granaryGoods = (): Pick<Granary, 'store' | 'fetch'> => ({
  store: (id, n) => {
    const k = Math.min(n, G.inv.count(id), G.granary.granaryCap - G.granary.granaryCount())
    if (k <= 0) {
      if (n > 0) G.ui.toast('粮囤满了。')
      return 0
    }
    const { granary } = G.S.farm
    G.inv.takeId(id, k)
    granary[id] = (granary[id] ?? 0) + k
    G.yardObjects.refreshGranary()
    return k
  },
  fetch: (id, n) => {
    const { granary } = G.S.farm
    const bulk = G.load.bulk(id)
    const k = Math.min(n, granary[id] ?? 0, bulk ? roomFor(id) : 99)
    if (k <= 0) {
      G.ui.toast(bulk ? '拿不下了。' : '粮囤里没有了。')
      return 0
    }
    if (G.inv.add(id, k)) return 0
    granary[id]! -= k
    if (granary[id]! <= 0) delete granary[id]
    G.yardObjects.refreshGranary()
    return k
  },
})

/** The wood shed's rules, each answering how many pieces moved. */
export const shedGoods = () => ({
  accepts: (id: string): boolean => DATA.v113.shedTakes.includes(id),
  put: (id: string, n: number): number => {
    const k = Math.min(n, G.inv.count(id))
    const m = G.wood.toShed(id, k)
    if (m) G.inv.takeId(id, m)
    if (m < k) G.ui.toast('木料棚放满了。', 1.4)
    return m
  },
  take: (id: string, n: number): number => {
    const shed = G.wood.shed()
    const heavy = DATA.v113.wood.includes(id)
    const k = Math.min(n, shed[id] ?? 0, heavy ? G.wood.woodRoom() : Infinity)
    if (k <= 0) {
      const full = `扛不动更多木头了（${G.load.load()}/${G.load.cap()}）。`
      G.ui.toast(heavy && shed[id] ? full : '没有了。', 1.6)
      return 0
    }
    if (G.wood.addRaw(id, k)) return 0
    shed[id]! -= k
    return k
  },
  putAll: (): void => {
    for (const id of DATA.v113.shedTakes) {
      const n = G.inv.count(id)
      if (n) G.inv.takeId(id, G.wood.toShed(id, n))
    }
  },
})

export const installers = [installer('v110', () => void join('granary', granaryGoods()), 3)]
