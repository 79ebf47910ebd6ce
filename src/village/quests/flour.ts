import { G } from '../../game'

/** The mill's first three bags are all the flour there ever is: whether one is still to be had, or lies anywhere. */
export function flourLeft(): boolean {
  if (!G.village.q('mill')?.done || G.inv.has('flour')) return true
  const { cargo, store } = G.vehicles.state()
  const crates = G.S.v192.pieces.map(({ inv = {} }) => inv)
  const slots = [...(G.S.v181?.chest ?? []), ...G.fieldStores.shed.bin(1)]
  return (
    slots.some((slot) => slot?.id === 'flour') ||
    [G.safeStore.pend(), cargo, ...Object.values(store), ...crates].some((goods) => goods['flour'])
  )
}
