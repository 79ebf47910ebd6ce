import { MAPS } from '../data'
import type { MapId } from '../data/maps'
import { G } from '../game'

/** Whether the water of a map is frozen today. Whatever ice changes asks here. */
export function frozen(id: MapId | null = G.world.id): boolean {
  const map = id && MAPS[id]
  return Boolean(map?.outdoor && !map.neverFreezes && G.calendar.frozen())
}
