/*
 * Decides what a vehicle takes and how much, and moves goods in and out of the cart's bed. The bed
 * has one limit for all its pieces together, while a box has a number of slots and a limit for
 * each. Goods are records of id to count, changed in place in the vehicles' state.
 */
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { BOX_STACK, VEHICLES, type VehicleKey } from '../data/vehicles/vehicles'
import { G } from '../game'
import type { Goods } from './vehicles.state'

/** Of `vehicles`: what lies in the cart's bed. */
export interface Cargo {
  cargo: () => Goods
  cargoN: () => number
  /** How the bed looks: null when it is empty. */
  cargoLook: () => { kind: 'grain' | 'veg'; lv: 1 | 2 | 3 } | null
  /** Whatever it is; answers how many found room. */
  addCargo: (id: string, n: number) => number
  takeCargo: (id: string, n: number) => number
}

/**
 * Matches the beginning of an id, so buckwheat needs its own entry beside wheat.
 */
const GRAIN = /^(soybean|millet|wheat|buckwheat|rapeseed)/
const IN_BED = new Set(['crop', 'food', 'fish', 'material', 'herb', 'fert'])
const PERSONAL = new Set(['deed', 'hoe', 'can', 'rod', 'basket'])

export const goodsOf = (key: VehicleKey): Goods => {
  const veh = G.vehicles.state()
  // A box's record is created the first time anyone asks, even just to look.
  return key === 'cart' ? veh.cargo : (veh.store[key] ??= {})
}
export function accepts(key: VehicleKey, id: string): boolean {
  const type = DATA.items[id]?.type
  if (!type || PERSONAL.has(id)) return false
  // The bed takes only the listed types; a box takes everything but tools and keys. Unknown items
  // were turned away above.
  return key === 'cart' ? IN_BED.has(type) : type !== 'tool' && type !== 'key'
}
/** How many more of an item go in, or why none does. */
export function roomFor(key: VehicleKey, id: string): number | string {
  const t = VEHICLES[key]
  // No room left is 0, which `||` turns into the message, so a caller never gets a plain 0.
  if (t.kind === 'push') return t.cap - G.vehicles.cargoN() || '车斗装满了。'
  const box = goodsOf(key)
  // Only a new kind needs a free slot; more of a kind already inside depends on its own stack.
  if (!(id in box) && Object.keys(box).length >= t.slots) return `车厢 ${t.slots} 格都有东西了。`
  return Math.max(0, BOX_STACK - (box[id] ?? 0)) || '这一格装满了。'
}

export const installers = [
  installer(
    'v190_veh',
    () => {
      const bed = (): Goods => G.vehicles.state().cargo
      join('vehicles', {
        cargo: bed,
        cargoN: () => {
          let sum = 0
          const goods = bed()
          for (const id in goods) sum += goods[id]!
          return sum
        },
        cargoLook: () => {
          let grain = 0
          let all = 0
          const goods = bed()
          for (const id in goods) {
            all += goods[id]!
            if (GRAIN.test(id) || DATA.items[id]?.type === 'material') grain += goods[id]!
          }
          if (!all) return null
          // An even split counts as grain: 12 wheat among 24 pieces gives 24 >= 24, at the second
          // level.
          return { kind: grain * 2 >= all ? 'grain' : 'veg', lv: all <= 16 ? 1 : all <= 32 ? 2 : 3 }
        },
        addCargo: (id, n) => {
          // Anything not a number, or below zero, becomes 0, and the rest is cut to the room left:
          // 5 offered with 3 free adds 3. `accepts` is not asked here.
          const k = Math.max(0, Math.min(Math.floor(n) || 0, VEHICLES.cart.cap - G.vehicles.cargoN()))
          if (k) bed()[id] = (bed()[id] ?? 0) + k
          return k
        },
        takeCargo: (id, n) => {
          const goods = bed()
          const k = Math.max(0, Math.min(Math.floor(n) || 0, goods[id] ?? 0))
          // The subtraction happens inside the condition; a count that reaches 0 is removed, so
          // that `cargoLook` and the panel's count of kinds see no empty entries.
          if (k && !(goods[id]! -= k)) delete goods[id]
          return k
        },
      })
    },
    3,
  ),
]
