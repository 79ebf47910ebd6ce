import { G } from '../../src/game'

/** Empties the one game and gives it these modules only. */
export function clean(modules: object = {}): void {
  for (const key of Object.keys(G)) delete (G as unknown as Record<string, unknown>)[key]
  Object.assign(G, modules)
}
