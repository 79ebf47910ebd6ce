import { refuse } from '../../core/declare'
import type { BagSlot } from '../../core/saves/state'
import { DATA } from '../../data'
import { G } from '../../game'
import { refresh } from '../talk/services'
import { repairPrice } from './prices'
import type { HubButton } from './service-desk.panel'

/** A short refusal at a desk; nothing has changed. */
export const no = (why: string): false => refuse(why, 1.8)
/** A button that costs copper, and says so where there isn't enough. */
export const paid = (t: string, cost: number, fn: HubButton['fn'], more?: Partial<HubButton>): HubButton => {
  const poor = G.S.copper < cost
  return { t: poor ? '钱不够' : t, fn, off: poor, ...more }
}

/** Sells goods to the cat; false when the purse or the bag says no. */
export function buy(id: string, n: number, price: number): boolean {
  if (G.S.copper < n * price) return no('钱不够。')
  if (!G.safe182.fits([[id, n]]) || G.inv.add(id, n, true)) return no('行囊满了。')
  G.S.copper -= n * price
  G.audio?.sfx('coin')
  refresh()
  return true
}

export interface Worn {
  slot: BagSlot
  cost: number
}
const most = ({ id }: BagSlot): number => DATA.items[id]?.maxDur ?? 0
const left = (slot: BagSlot): number => slot.dur ?? most(slot)
export const wear = ({ slot }: Worn): string => `耐久 ${left(slot)}/${most(slot)}`

/** The best tool of a family that the cat carries, when it needs mending. */
export function worn(tool: 'hoe' | 'iron_spade' | 'rod'): Worn[] {
  const slot = G.S.inv[G.inv.slotOf(tool)]
  return slot && left(slot) < most(slot) ? [{ slot, cost: repairPrice(slot.id) }] : []
}
const LEAST = 4
/** A pick costs by its wear. */
export function wornPicks(): Worn[] {
  const { toolIds, pickWear } = DATA.v117
  return G.S.inv.flatMap((slot) => {
    if (!slot || !toolIds.includes(slot.id) || left(slot) >= most(slot)) return []
    const base = pickWear.fix[slot.id] ?? 0
    return { slot, cost: Math.max(LEAST, Math.round(base * (1 - left(slot) / most(slot)))) }
  })
}
export function repair(tools: readonly Worn[], sound: 'forge' | 'coin', done: string): boolean {
  const cost = tools.reduce((sum, tool) => sum + tool.cost, 0)
  if (G.S.copper < cost) return no('钱不够。')
  G.S.copper -= cost
  for (const { slot } of tools) slot.dur = most(slot)
  G.audio?.sfx(sound)
  refresh()
  G.ui.toast(done, 1.8)
  return true
}
