import { G, OLDER, type Modules } from '../game'

const names = new Map<string, string>()
/** The one name of an operation, whichever name of its module is used: "canals.flow" for "v110.flow" too. */
export function called(module: keyof Modules, op: PropertyKey): string {
  const name = `${module}.${String(op)}`
  const older: string | undefined = (OLDER as Record<string, string>)[module]
  if (!older) return names.get(name) ?? name
  const first = `${older}.${String(op)}`
  if (!names.has(first)) names.set(first, name)
  return names.get(first)!
}

let tell: (op: string) => void = () => {}
/** Tells of every operation that is put into a module from now on. */
export function onJoin(listener: typeof tell): void {
  tell = listener
}

/**
 * Adds members to a module that several files build together, making the module where it doesn't stand yet.
 * Computed members (getters) stay computed.
 */
export function join<M extends keyof Modules>(
  name: M,
  members: Partial<NonNullable<Modules[M]>>,
): NonNullable<Modules[M]> {
  const module = (G[name] ??= {} as Modules[M])
  const own = Object.getOwnPropertyDescriptors(members)
  Object.defineProperties(module, own)
  for (const [op, { value }] of Object.entries<PropertyDescriptor>(own))
    if (typeof value === 'function') tell(called(name, op))
  return module as NonNullable<Modules[M]>
}
