import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { CAP } from '../../data/cat/belongings'
import { G } from '../../game'
import type { Granary } from './stores'

export interface LoadPace {
  ratio: () => number
  factor: () => number
}

interface LoadFigures {
  load: number
  cap: number
  veg: number
  ore: number
  wood: number
}

export interface SingleLoad {
  CAP: { hand: number; basket: number; basket2: number }
  load: () => LoadFigures
  ready: boolean
}

/** Of `load`: what the cat can carry, and how that slows it. */
export interface Carrying {
  bulk: (id: string) => boolean
  vegLoad: () => number
  load: () => number
  cap: () => number
  room: () => number
  hasBasket: () => boolean
  handCarry: () => boolean
  canRun: () => boolean
  speedMul: () => number
}

interface Burden {
  of: 'veg' | 'ore' | 'wood' | null
  weight: number
}
/** What one of an item adds to the load. Asked on every frame, so each is looked up only once. */
const burdens = new Map<string, Burden>()
function burdenOf(id: string): Burden {
  let burden = burdens.get(id)
  if (burden) return burden
  const item = DATA.items[id]
  if (item?.type === 'crop') {
    const crops = Object.values(DATA.crops)
    const crop = crops.find((c) => c.item === item.base) ?? crops.find((c) => c.item === id)
    burden = { of: 'veg', weight: crop?.weight ?? 1 }
  } else if (item?.type === 'ore') burden = { of: 'ore', weight: 1 }
  else burden = { of: DATA.v113.wood.includes(id) ? 'wood' : null, weight: 1 }
  burdens.set(id, burden)
  return burden
}

/** How many of something heavy the cat can still take up. */
export const roomFor = (id: string): number => Math.floor(G.load.room() / burdenOf(id).weight)

/** One load for everything heavy in the bag, against one capacity. */
const figures = (): LoadFigures => {
  const sum = { veg: 0, ore: 0, wood: 0 }
  for (const s of G.S.inv) {
    if (!s) continue
    const { of, weight } = burdenOf(s.id)
    if (of) sum[of] += s.n * weight
  }
  const hoops = G.S.v117?.up?.basket
  const cap = !G.equip.has('basket') ? CAP.hand : hoops ? CAP.basket2 : CAP.basket
  return { load: sum.veg + sum.ore + sum.wood, cap, ...sum }
}

export const carrying = (): Carrying & Pick<Granary, 'granaryCap'> => ({
  bulk: (id) => DATA.items[id]?.type === 'crop',
  vegLoad: () => G.burden.load().veg,
  load: () => G.burden.load().load,
  cap: () => G.burden.load().cap,
  room: () => Math.max(0, G.load.cap() - G.load.load()),
  hasBasket: () => G.equip.has('basket'),
  handCarry: () => !G.load.hasBasket() && G.load.vegLoad() > 0,
  canRun: () => !G.load.handCarry(),
  speedMul: () => (G.load.handCarry() ? DATA.v110.carry.speedHand : 1),
  get granaryCap() {
    return G.S.v117?.up?.granary ? 320 : 160
  },
})

export const installers = [
  installer('v110', () => void join('load', carrying()), 1),
  installer('v191_eco', () => {
    G.burden = { CAP, load: () => figures(), ready: true }
  }),
  // last of all factors: a full cat is slow, whatever else holds
  installer('v194_load', (u) => {
    const ratio = (): number => {
      if (!G.S) return 0
      const { load, cap } = G.burden.load()
      return load / Math.max(1, cap)
    }
    G.loadPace = {
      ratio,
      factor: () => {
        const r = G.loadPace.ratio()
        return r >= 1 ? 0.6 : r >= 0.8 ? 0.8 : 1
      },
    }
    u.extend('load', 'speedMul', (prev) => () => prev() * G.loadPace.factor())
    u.extend('load', 'canRun', (prev) => () => G.loadPace.ratio() < 0.8 && prev())
  }),
]
