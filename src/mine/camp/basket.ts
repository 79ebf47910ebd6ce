/*
 * Runs the basket rides between the mouth of the mine and its platforms. `basketFloors` lists the
 * floors, the chosen one goes to `basketDown`, and `up` brings the cat back; both directions pay
 * through `payRide`, whose price and time depend on rope or chain.
 */
import { things } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'

/** Of `mineTrade`. */
export interface BasketRides {
  /** Asks to which floor the basket shall go. */
  basketFloors: (floors: readonly number[]) => void
}
/** Of `mine`. */
export interface Basket {
  /** Pays for the ride down and starts it. */
  basketDown: (floor: number) => void
}

const EVERY = 5
/** The platforms the cat has been to, deepest first. */
export function restFloors(): number[] {
  // With a best floor of 33 there are six platforms: 30, 25, 20, 15, 10 and 5. Below floor 5 the
  // list is empty.
  const deepest = Math.min(G.mine.Q().best, DATA.v117.floors)
  return Array.from({ length: Math.floor(deepest / EVERY) }, (_, i) => (i + 1) * EVERY).reverse()
}
/** Rope wears, a chain doesn't. */
const ride = () => DATA.v117.basketRide[G.mine.Q().chain ? 'chain' : 'rope']
function payRide(): boolean {
  const { minutes, price } = ride()
  // Checked before anything is taken, so a refused ride costs neither goods nor minutes.
  if (!G.build.has(price)) return false
  G.build.consume(price)
  G.S.minutes += minutes
  G.ui.hotbar()
  return true
}

const PAGE = 4
/** A list that turns its pages; it begins again after the last. */
export function pagedChoice(title: string, entries: readonly Option[], size = PAGE): void {
  if (entries.length <= size) return G.ui.choice(title, [...entries, ['再想想']])
  // Turning the page takes up one place, so a page holds `size - 1` entries: six floors at size 4
  // make two pages of three.
  const pages = Math.ceil(entries.length / (size - 1))
  const show = (page: number): void =>
    G.ui.choice(`${title}（${page + 1}/${pages}）`, [
      ...entries.slice(page * (size - 1), (page + 1) * (size - 1)),
      ['下一页', () => show((page + 1) % pages)],
      ['再想想'],
    ])
  show(0)
}

function up(): void {
  const { price } = ride()
  const free = !Object.keys(price).length
  const cost = free ? '铁链不用换绳' : `${G.build.text(price)}，绳子磨损了要换`
  const go = (): void => {
    // During a transition the answer is dropped before payment, so a ride can't be charged twice.
    if (G.transition.busy) return
    if (payRide()) G.mine.exitToGate('bell')
    else G.audio.sfx('fail')
  }
  G.ui.choice(`坐吊篮回洞口（${cost}）`, [[G.build.has(price) ? '坐' : '绳子不够', go], ['不了']])
}

export const installers = [
  installer(
    'v117_base',
    (u) => {
      join('mineTrade', {
        basketFloors: (floors) => {
          const { price } = ride()
          const cost = G.mine.Q().chain ? '铁链不用换绳' : G.build.text(price)
          const { rest } = G.mine.Q()
          // The way back costs the same again: a ride of 2 ropes asks for 4. Having fewer adds a
          // note but doesn't bar the trip.
          const andBack = Object.fromEntries(Object.entries(price).map(([id, n]) => [id, 2 * n]))
          const rope = G.build.has(andBack) ? '' : '（绳子不够，吊篮上不来）'
          const entries = [...floors]
            .sort((a, b) => b - a)
            .map((floor): Option => {
              // An unmended platform gets its own note, whatever rope is left.
              const oneWay = rest[floor]?.fixed ? rope : '（还没修，吊篮上不来）'
              return [`第 ${floor} 层歇脚台${oneWay}`, () => G.mine.basketDown(floor)]
            })
          pagedChoice(`下到哪一层？（${cost}）`, entries)
        },
      })
      join('mine', {
        basketDown: (floor) => {
          // Both hindrances are ruled out before `payRide`, or the rope would be gone without a
          // ride.
          if (G.transition.busy || G.mine.tooTired()) return
          if (payRide()) return G.mine.go(floor, 'basket')
          G.ui.toast(`吊篮的绳子要换（${G.build.text(ride().price)}）。`, 2.4)
          G.audio.sfx('fail')
        },
      })
      Object.assign(G.mine.acts, { m7_hoist: up } satisfies typeof G.mine.acts)
      things(u, { m7_hoist: { label: '吊篮', leads: true } })
    },
    3,
  ),
]
