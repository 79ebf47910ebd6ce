import { G } from '../game'

/** Food and rest give strength back, up to the full measure; who has more keeps it. */
export function restore(energy: number): void {
  const { S } = G
  S.energy = Math.max(S.energy, Math.min(S.maxEnergy, S.energy + energy))
  G.ui.hud()
}

/** A blow takes strength, more or less by what the cat wears and suffers from; what it really took shows over its head. */
export function lose(energy: number, above = 56): void {
  const { S, inv, player, ui } = G
  const before = S.energy
  inv.spend(energy)
  const lost = Math.round(before - S.energy)
  if (lost) ui.floatText(player.x, player.y - above, `体力 −${lost}`)
}
