import { isMap } from '../../core/is-map'
import type { Entity } from '../../world/world.types'
import { G } from '../../game'

/** What the cat did in the village today. */
interface DayRecord {
  /** The day's key. */
  k: number
  /** The places that are done for today. */
  done: Record<string, 1>
  /** Good name earned by work. */
  fame: number
  /** Rests on a bench, and bowls of tea. */
  sit: number
  tea: number
}
declare module '../../core/saves/state' {
  interface State {
    v120v?: DayRecord
  }
}

/** Begins anew with the first deed of a day. */
export function today(): DayRecord {
  const k = G.hooks.dayKey()
  if (G.S.v120v?.k !== k || !isMap(G.S.v120v.done)) G.S.v120v = { k, done: {}, fame: 0, sit: 0, tea: 0 }
  return G.S.v120v!
}
/** Every bed, coop and jar counts on its own. */
export const placeKey = (kind: string, e: Entity): string => `${kind}:${Math.round(e.x)},${Math.round(e.y)}`

export function coins(n: number): void {
  G.S.copper += n
  G.audio.sfx('coin')
  G.ui.hud()
}
