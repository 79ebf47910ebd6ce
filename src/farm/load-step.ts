import type { World } from '../world/world.types'
import { G } from '../game'

/** Something a feature puts into a map right after it has loaded; a failure costs only that. */
export const loadStep =
  (name: string, step: (world: World) => void) =>
  (prev: World['load']): World['load'] =>
  (id) => {
    prev(id)
    try {
      step(G.world)
    } catch (error) {
      console.warn(`map load: ${name}`, error)
    }
  }
