import type { YardState } from '../../core/saves/state'
import { DATA } from '../../data'
import { G } from '../../game'
import { carried } from '../trade/market/merchant'

/** The mill's first three bags are all the flour there ever is: whether one is still to be had, or lies anywhere. */
export function flourLeft(): boolean {
  if (!G.village.q('mill')?.done || G.inv.has('flour')) return true
  const { cargo, store } = G.vehicles.state()
  // a yard without anything laid out has no list of it yet
  const { pieces = [] } = G.S.v192 as Partial<YardState>
  const crates = pieces.map(({ inv = {} }) => inv)
  const slots = [...(G.S.v181?.chest ?? []), ...G.fieldStores.shed.bin(1)]
  return (
    slots.some((slot) => slot?.id === 'flour') ||
    [G.safeStore.pend(), cargo, ...Object.values(store), ...crates].some((goods) => goods['flour'])
  )
}
/** Nothing for the grain merchant, and no more flour to fetch: the road to the town must not hang on that. */
export const emptyHanded = (): boolean => !flourLeft() && !DATA.v110.merchant.buys.some(carried)
