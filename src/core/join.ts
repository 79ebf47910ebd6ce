import { G, type Game } from '../game'

/**
 * Adds members to a module that several files build together, making the module where it doesn't stand yet.
 * Computed members (getters) stay computed.
 */
export function join<M extends keyof Game>(
  name: M,
  members: Partial<NonNullable<Game[M]>>,
): NonNullable<Game[M]> {
  const module = (G[name] ??= {} as Game[M])
  Object.defineProperties(module, Object.getOwnPropertyDescriptors(members))
  return module as NonNullable<Game[M]>
}
