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

/** Asked on every frame, so each item is searched for only once. */
const weights = new Map<string, number>()
function heavy(id: string): number {
  const known = weights.get(id)
  if (known !== undefined) return known
  const base = DATA.items[id]?.base
  const crops = Object.values(DATA.crops)
  const weight = (crops.find((c) => c.item === base) ?? crops.find((c) => c.item === id))?.weight ?? 1
  weights.set(id, weight)
  return weight
}

/** One load for everything heavy in the bag, against one capacity. */
const figures = (): LoadFigures => {
  const sum = { veg: 0, ore: 0, wood: 0 }
  for (const s of G.S.inv) {
    if (!s) continue
    const type = DATA.items[s.id]?.type
    if (type === 'crop') sum.veg += s.n * heavy(s.id)
    else if (type === 'ore') sum.ore += s.n
    else if (DATA.v113.wood.includes(s.id)) sum.wood += s.n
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
