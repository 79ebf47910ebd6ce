import { G } from '../game'

/** Food and rest give strength back, up to the full measure; who has more keeps it. */
export function restore(energy: number): void {
  const { S } = G
  S.energy = Math.max(S.energy, Math.min(S.maxEnergy, S.energy + energy))
  G.ui.hud()
}
