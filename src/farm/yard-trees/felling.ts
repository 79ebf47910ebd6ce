import type { SoundName } from '../../data/sound/names'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'

export const FELLING_ENERGY = 12
const TOOLS = ['iron_axe', 'iron_machete', 'copper_machete', 'steel_machete']

/** Whether the cat can fell a tree now; says why not. `advice` is added when only the tool is missing. */
export function canFell(advice = ''): boolean {
  if (G.inv.has(...TOOLS)) return true
  G.ui.say('cat', '喵。', `【树干太粗了，爪子抓不动。得有一把斧头或柴刀才砍得倒。${advice}】`)
  return false
}
export function hasStrength(energy: number): boolean {
  if (G.S.energy >= energy) return true
  G.ui.toast('太累了，歇一歇再干这么重的活。', 2)
  return false
}
export function treeFalls(e: Entity, sound: SoundName): void {
  G.world.burst(e.x, e.y - 60, 'leaf', 16)
  G.world.burst(e.x, e.y - 8, 'wood', 8)
  G.audio.sfx(sound)
}
export const times = (id: string, n: number): string => `${DATA.items[id]!.name} ×${n}`
