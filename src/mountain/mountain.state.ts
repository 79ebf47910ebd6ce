import { isMap } from '../core/is-map'
import type { MountainPlaces, MountainState, State } from '../core/saves/state'
import { installer } from '../core/units'
import { G } from '../game'

declare module '../core/saves/state' {
  interface MountainState {
    /** Days on which the thicket was cut, and the last of them. */
    thicket: number
    chopDay: number
    /** The thicket on the east bank has been seen. */
    saw?: boolean
    /** Whose account of the mountain was heard. */
    heard: Record<string, boolean>
    /** The day the machete was ordered, or "done" once it was collected; when an iron one was last talked of. */
    order: { machete?: number | 'done'; ironAsked?: true | number }
    visited?: boolean
    /** The hunter has greeted the cat. */
    firstMtn?: boolean
    restShed?: boolean
    met: Record<string, boolean>
    rel: Record<string, { pts: number; talked: number; last?: number }>
    /** Swelling and sprain hold on the day that they name. */
    status: { poison?: boolean; swell?: number; sprain?: number }
    maps: { houshan: MountainPlaces }
    /** The parts of a map that were seen: a "1" for each block. */
    fog: Record<string, string>
    /** What was told or done once. */
    centFirst?: boolean
    toadTip?: boolean
    coldTip?: boolean
    weaselTip?: boolean
    boarSeen?: boolean
    hornetFirst?: boolean
    hurt_boar?: boolean
    hurt_hornets?: boolean
    hurt_snake?: boolean
    hurt_centipede?: boolean
  }
  /** Days are absolute ones. */
  interface MountainPlaces {
    /** When a place was last gathered. */
    taken: Record<string, number>
    /** When a nest was smoked out. */
    nests: Record<string, number>
    drops: DroppedGoods[]
  }
  /** What a faint left behind, dated by the morning after it. */
  interface DroppedGoods {
    x: number
    y: number
    day: number
    items: { id: string; n: number }[]
  }
}

export const PEOPLE = ['yuelaosan', 'weierniang'] as const

/** Replaces only what is missing or damaged. */
function repair(S: State): State {
  if (!isMap(S.v116)) S.v116 = {} as MountainState
  const M = S.v116 as unknown as Record<string, unknown>
  M['thicket'] = Number(M['thicket']) || 0
  M['chopDay'] ??= -1
  for (const key of ['heard', 'met', 'rel', 'status', 'maps', 'fog', 'order']) if (!isMap(M[key])) M[key] = {}
  const { rel, maps } = S.v116
  for (const id of PEOPLE) if (!isMap(rel[id])) rel[id] = { pts: 0, talked: -1 }
  const places = isMap(maps.houshan) ? maps.houshan : (maps.houshan = {} as typeof maps.houshan)
  if (!isMap(places.taken)) places.taken = {}
  if (!isMap(places.nests)) places.nests = {}
  if (!Array.isArray(places.drops)) places.drops = []
  return S
}

export const places = (): MountainPlaces => G.S.v116.maps.houshan

export const installers = [
  installer(
    'v116',
    (u) => {
      u.extend('hooks', 'migrate', (prev) => (S) => repair(prev(S)))
    },
    2,
  ),
]
