import { G } from '../../game'

/** The mill's first three bags are all the flour there ever is: whether one can still be had. */
export function flourLeft(): boolean {
  const { chest = [] } = G.S.v181 ?? {}
  const { cargo, store } = G.vehicles.state()
  return (
    !G.village.q('mill')?.done ||
    G.inv.has('flour') ||
    chest.some((slot) => slot?.id === 'flour') ||
    [G.safeStore.pend(), cargo, ...Object.values(store)].some((goods) => goods['flour'])
  )
}
