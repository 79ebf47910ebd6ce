import type { BagSlot } from '../../../core/saves/state'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { repairPrice } from '../prices'
import { pay } from '../purse'

export interface Worn {
  slot: BagSlot
  cost: number
}
const most = ({ id }: BagSlot): number => DATA.items[id]?.maxDur ?? 0
const left = (slot: BagSlot): number => slot.dur ?? most(slot)
export const wear = ({ slot }: Worn): string => `耐久 ${left(slot)}/${most(slot)}`

/** The best kind of a tool that the cat carries, when one of it needs mending: a new one may lie before a worn one. */
export function worn(tool: 'hoe' | 'iron_spade' | 'rod'): Worn[] {
  const best = G.inv.realId(tool)
  const slot = G.S.inv.find((s) => s?.id === best && left(s) < most(s))
  return slot ? [{ slot, cost: repairPrice(slot.id) }] : []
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
  if (!pay(cost, sound)) return false
  for (const { slot } of tools) slot.dur = most(slot)
  G.ui.hotbar()
  G.ui.toast(done, 1.8)
  return true
}
