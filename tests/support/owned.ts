import type { Game } from '../../src/game'

/** Everything the cat owns, wherever it lies. Runs in the page, too. */
export function owned({ G }: { G: Pick<Game, 'S'> }): Record<string, number> {
  const { S } = G
  const sum: Record<string, number> = {}
  const add = (id: string | null | undefined, n = 1) => {
    if (id) sum[id] = (sum[id] ?? 0) + n
  }
  for (const slot of [...S.inv, ...(S.v181?.chest ?? [])]) add(slot?.id, slot?.n)
  const piles = S.farm.piles.map((pile) => pile.items)
  const crates = (S.v192.pieces ?? []).map((piece) => piece.inv ?? {})
  // an early version's record knows neither vehicles nor the mine
  const veh = S.v190?.veh
  const wheels = [veh?.cargo ?? {}, ...Object.values(veh?.store ?? {})]
  const stores = [S.farm.granary, S.farm.shed, S.rewards0180 ?? {}, S.v117?.stash ?? {}]
  for (const store of [...stores, ...wheels, ...piles, ...crates])
    for (const [id, n] of Object.entries(store)) add(id, n)
  for (const id of Object.values(S.equip)) add(id)
  return Object.fromEntries(
    Object.entries(sum)
      .filter(([, n]) => n)
      .sort(),
  )
}
