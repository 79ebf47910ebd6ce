import { yardOf } from '../../farm/farm.state'
import { G } from '../../game'

/** Whether the cat has this very thing anywhere: on it, put away, or waiting to be claimed. */
export function owns(id: string): boolean {
  const { S } = G
  const { cargo, store } = G.vehicles.state()
  const crates = yardOf(S).pieces.map(({ inv = {} }) => inv)
  const boxes = [G.safeStore.pend(), cargo, ...Object.values(store), ...crates]
  const heaps = [S.farm.granary, S.farm.shed, G.mine.Q().stash]
  const shelves = [0, 1, 2].flatMap(G.fieldStores.shed.bin)
  return (
    G.equip.has(id) ||
    [...S.inv, ...(S.v181?.chest ?? []), ...shelves].some((slot) => slot?.id === id) ||
    [...boxes, ...heaps].some((goods) => goods[id])
  )
}
