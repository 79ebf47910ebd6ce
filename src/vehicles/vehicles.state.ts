import { isMap } from '../core/is-map'
import type { State } from '../core/saves/state'
import { installer } from '../core/units'
import type { MapId } from '../data/maps'
import type { Dir } from '../data/types'
import { LINKED, ORDER, VEHICLES, type VehicleKey, WAITS } from '../data/vehicles/vehicles'
import type { Sector } from '../data/vehicles/views'

export type Goods = Record<string, number>
/** Where a vehicle stands, and how it is turned. */
export interface Parked {
  map: MapId
  x: number
  y: number
  dir: Dir
  sec?: Sector
  flip?: boolean
}
export interface VehicleRecord {
  own: Partial<Record<VehicleKey, 1>>
  /** The one in use; it is parked nowhere. */
  on?: VehicleKey | null
  park: Partial<Record<VehicleKey, Parked>>
  store: Partial<Record<VehicleKey, Goods>>
  /** What lies in the cart. */
  cargo: Goods
  /** How far the wheels have come, in pixels. */
  dist?: number
}
declare module '../core/outskirts-root' {
  interface OutskirtsRoot {
    /** The cat knows that vehicles can be ordered. */
    vehHint?: 1
  }
}

const DIRS: readonly Dir[] = ['up', 'down', 'left', 'right']
const stands = (at: Parked | undefined, key: VehicleKey): boolean =>
  isMap(at) && VEHICLES[key].maps.includes(at.map) && Number.isFinite(at.x) && Number.isFinite(at.y)

/** Whatever a save holds: every vehicle that was bought is either in use or stands in one place. */
export function settle(veh: VehicleRecord): void {
  if (veh.on && !(ORDER.includes(veh.on) && veh.own[veh.on])) veh.on = null
  for (const key of ORDER) {
    if (key === veh.on || !veh.own[key]) delete veh.park[key]
    else if (!stands(veh.park[key], key)) veh.park[key] = { ...WAITS }
    else if (!DIRS.includes(veh.park[key]!.dir)) veh.park[key]!.dir = WAITS.dir
  }
  if (!Number.isFinite(veh.dist)) veh.dist = 0
}

const record = (S: State): VehicleRecord => S.v190.veh
export const installers = [
  installer('v190_veh', (u) => {
    u.extend('hooks', 'migrate', (prev) => (old) => {
      const S = prev(old)
      if (S) settle(record(S))
      return S
    })
  }),
]
export const linked = (map: string | null): boolean => LINKED.some((id) => id === map)
