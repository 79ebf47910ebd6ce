import { isMap } from '../core/is-map'
import type { State } from '../core/saves/state'
import { installer } from '../core/units'
import type { WeatherCode } from '../data/types'
import { G } from '../game'

declare module '../core/saves/state' {
  interface State {
    v114: SeasonRecord
  }
  interface SeasonRecord {
    /** Weather already decided, by days since the first of the game. */
    fc: Record<string, WeatherCode>
    /** How much snow lies, 0 to 1. */
    snow: number
    /** Holes in the ice, until the night. */
    holes: { m: string; tx: number; ty: number }[]
    pick: PickRecord
    /** Winter letters that have arrived, by "year:order". */
    orders: Record<string, { got: boolean; done: boolean; late?: boolean }>
  }
  /** What the yard gave on the day of the key. */
  interface PickRecord {
    day: number
    tea: string[]
    osm: string[]
    shoot: number
  }
}

/** Creates what is missing or broken of the seasons' record, and keeps the rest. */
function seasonDefaults(S: State): State {
  const old: Partial<State['v114']> = isMap(S.v114) ? S.v114 : {}
  const { pick } = old
  S.v114 = Object.assign(old, {
    fc: isMap(old.fc) ? old.fc : {},
    snow: Number(old.snow) || 0,
    holes: Array.isArray(old.holes) ? old.holes : [],
    pick:
      Array.isArray(pick?.tea) && Array.isArray(pick.osm) ? pick : { day: -1, tea: [], osm: [], shoot: 0 },
    orders: isMap(old.orders) ? old.orders : {},
  })
  for (const { crop } of Object.values(S.farm.soil)) {
    if (!crop) continue
    crop.ls ??= S.season
    crop.sn ??= 0
  }
  return S
}

/** The record of the running game. */
export function seasonRecord(): State['v114'] {
  if (!G.S.v114) G.hooks.migrate(G.S)
  return G.S.v114
}

export const installers = [
  installer(
    'v114',
    (u) => {
      u.extend('hooks', 'migrate', (prev) => (S) => seasonDefaults(prev(S)))
    },
    2,
  ),
]
