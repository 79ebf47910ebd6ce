import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { CAP } from '../../data/cat/belongings'
import { G } from '../../game'
import type { LoadFigures } from '../cat.types'
import type { Granary } from './stores'

/** Of `v110`: what the cat can carry, and how that slows it. */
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
  vegLoad: () => G.eco191.load().veg,
  load: () => G.eco191.load().load,
  cap: () => G.eco191.load().cap,
  room: () => Math.max(0, G.v110.cap() - G.v110.load()),
  hasBasket: () => G.equip.has('basket'),
  handCarry: () => !G.v110.hasBasket() && G.v110.vegLoad() > 0,
  canRun: () => !G.v110.handCarry(),
  speedMul: () => (G.v110.handCarry() ? DATA.v110.carry.speedHand : 1),
  get granaryCap() {
    return G.S.v117?.up?.granary ? 320 : 160
  },
})

export const installers = [
  installer('v110', () => void join('v110', carrying()), 1),
  installer('v191_eco', () => {
    G.eco191 = { CAP, load: () => figures(), ready: true }
  }),
  // last of all factors: a full cat is slow, whatever else holds
  installer('v194_load', (u) => {
    const ratio = (): number => (G.S ? G.v110.load() / Math.max(1, G.v110.cap()) : 0)
    G.load194 = {
      ratio,
      factor: () => {
        const r = G.load194.ratio()
        return r >= 1 ? 0.6 : r >= 0.8 ? 0.8 : 1
      },
    }
    u.extend('v110', 'speedMul', (prev) => () => prev() * G.load194.factor())
    u.extend('v110', 'canRun', (prev) => () => G.load194.ratio() < 0.8 && prev())
  }),
]
