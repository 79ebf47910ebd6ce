/*
 * Gives a saved game's record its `v190` branch and the maps inside it that the outskirts keep
 * their state in. `ensure` runs as a step of the migration chain, after the steps already in it.
 */
import type { TownRecord } from '../outskirts/outskirts.types'
import type { CatRecord } from '../outskirts/cats/wild-cat'
import type { BookRecord } from '../outskirts/book/book'
import type { HaulRecord } from '../outskirts/trade/haul'
import { isMap } from './is-map'
import type { State } from './saves/state'
import { installer } from './units'
import { G } from '../game'
import type { VehicleRecord } from '../vehicles/vehicles.state'

type Branch = Record<string, unknown>
/** One root for the outskirts' features; each writes only its own branch. */
export interface OutskirtsRoot {
  veh: VehicleRecord
  jw: TownRecord
  tj: BookRecord
  cats: Record<string, CatRecord>
  haul: HaulRecord
}
declare module './saves/state' {
  interface State {
    v190: OutskirtsRoot
  }
}

const branch = (of: Branch, key: string): Branch => {
  // Null, a number, text or a list gives way to an empty map, so `v190: 7` becomes `{}`; a map is
  // returned itself, not a copy.
  const value = of[key]
  return isMap(value) ? (value as Branch) : (of[key] = {})
}

/** Guarantees the root and its branches; whatever is there stays. */
export function ensure(S: State): State {
  if (!S) return S
  const root = branch(S as unknown as Branch, 'v190')
  for (const key of ['veh', 'jw', 'tj', 'cats', 'haul']) branch(root, key)
  // Must follow the loop above, which has made sure that `veh` is a map.
  for (const key of ['own', 'park', 'store', 'cargo']) branch(root['veh'] as Branch, key)
  return S
}

export const installers = [
  installer('v190_core', (u) => {
    G.version = { VERSION: '0.19.0', ensure }
    u.extend('hooks', 'migrate', (prev) => (S) => ensure(prev(S)))
  }),
]
