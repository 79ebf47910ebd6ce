import { isMap } from '../../core/is-map'
import type { FurnDef } from '../../data/build/furniture'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Point2 } from '../../world/world.types'

declare module '../../core/saves/state' {
  interface State {
    v119?: { home: Record<string, 1>; pos181: Record<string, Point2> }
  }
}
declare module '../../world/world.types' {
  interface Entity {
    /** The piece of furniture that it shows. */
    furn?: string
  }
}

/** What stands in the cabin, and where the player put it; a piece without a place of its own stands at its usual one. */
export function cabin(): NonNullable<typeof G.S.v119> {
  const S = G.S
  if (!isMap(S.v119)) S.v119 = { home: {}, pos181: {} }
  if (!isMap(S.v119.home)) S.v119.home = {}
  if (!isMap(S.v119.pos181)) S.v119.pos181 = {}
  return S.v119
}
export const stands = ({ id }: FurnDef): boolean => Object.hasOwn(cabin().home, id)
export function remove(id: string): void {
  delete cabin().home[id]
  delete cabin().pos181[id]
}

/** The pieces of the cabin that another one of their kind replaces, dearest first; only the first can show. */
export const rivals = ({ replaces }: Pick<FurnDef, 'replaces'>): FurnDef[] =>
  DATA.v119.furn
    .filter((row) => replaces && row.replaces === replaces && stands(row))
    .sort((a, b) => b.price - a.price)
