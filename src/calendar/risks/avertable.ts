import type { RiskKind } from '../../data/types'
import { G } from '../../game'

/** Hearth, straw mats and the yard's other buildings come with the construction book. */
export const canBuild = (): boolean => Boolean(G.deed?.catalog)

/** A hazard spares a game in which nothing could be done against it, and nobody warns of it there. */
export function avertable(kind: RiskKind): boolean {
  if (kind === 'night') return canBuild()
  // straw mats are made by a craft that villagers teach
  if (kind === 'cold' || kind === 'frost') return canBuild() && (Boolean(G.village) || G.skills.knows('mie'))
  // villagers teach how to dig the canals that drain a field
  return kind !== 'pud' || Boolean(G.village) || G.skills.knows('canal')
}
