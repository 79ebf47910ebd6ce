import { isMap } from '../core/is-map'
import type { Tables } from '../data/types'
import type { State } from '../core/saves/state'

declare module '../core/saves/state' {
  interface State {
    recipes: string[]
    market: { day: number; sold: Record<string, number>; afu: Record<string, number> }
    order: GrainOrder | null
    /** The last levy that was settled: its year, and what a late one left unpaid. */
    tax: { y: number; paid: boolean; late?: true; owed?: number }
    v110: { seen: boolean; shipMigrated?: boolean }
    v191: FieldState
    v192: YardState
  }
  interface FieldState {
    cook: { remind: number; made: Record<string, unknown>; buff: unknown; buffDay: number }
  }
  interface YardState {
    paths: Record<string, string>
    /** Tiles whose path was laid from a crafted item. */
    pcp?: Record<string, 1>
    pieces: YardPiece[]
    wild?: 1
  }
  interface FarmState {
    canal: Record<string, CanalCell>
    /** Goods in the granary by item. */
    granary: Record<string, number>
    pits: Record<string, PitRecord>
    burn: { st: 0 | 1 | 2; day: number }
    /** Day keys of the mud banks that are dug out. */
    mud: Record<string, number>
    bambooDay: { day: number; n: number }
    /** Emptied whenever the yard loads: shoots grow on their own plots. */
    shoots: unknown[]
    wood: boolean
    bamboo: boolean
    jiegao: boolean
    compost1: boolean
    compost2: boolean
    /** Where the granary was built, as a foot point. */
    granarySite?: { x: number; y: number }
    /** Extra wells, as foot points in pixels. */
    wells?: { x: number; y: number }[]
  }
  /** A piece laid in the yard; `tx`, `ty` is its left or top cell. */
  interface YardPiece {
    id: string
    tx: number
    ty: number
    ori: 'h' | 'v'
    /** Laid from a crafted item. */
    pc?: 1
    /** What a crate holds, and whether it stands open. */
    inv?: Record<string, number>
    open?: boolean
  }
  interface CanalCell {
    silt: 0 | 1
    /** Result of the last flow; computed anew on every load. */
    wet?: boolean
    gate?: 'open' | 'shut'
  }
  interface PitRecord {
    n: number
    sealed: number | null
    ripe: boolean
  }
  interface Soil {
    r?: SoilRisk
  }
  interface SoilRisk {
    pud?: number
    dry?: number
    bug?: number
    mat?: boolean
    crack?: boolean
  }
  interface Crop {
    /** Season the crop saw last. */
    ls?: number
    /** Changes of season it has lived through. */
    sn?: number
    /** Growing back after a pick. */
    picked?: boolean
    poor?: boolean
    nq?: boolean
    cold?: number
    frost?: number
    chillUntil225?: number
    frostUntil225?: number
  }
}

/** The yard's part of the record, made when the yard was never entered. */
export const yardOf = (S: State) => (S.v192 ??= { paths: {}, pieces: [] })

/** The yard's defaults: creates what is missing or of the wrong kind, keeps everything else. */
export function farmDefaults(S: State, fertStart: Tables['v110']['fert']['start']): State {
  const F = S.farm
  if (!Array.isArray(S.recipes)) S.recipes = []
  if (!isMap(F.canal)) F.canal = {}
  if (!isMap(F.granary)) F.granary = {}
  if (!isMap(F.pits)) F.pits = {}
  if (!isMap(F.mud)) F.mud = {}
  if (!isMap(F.burn)) F.burn = { st: 0, day: -1 }
  if (!Array.isArray(F.shoots)) F.shoots = []
  if (!isMap(F.bambooDay)) F.bambooDay = { day: -1, n: 0 }
  for (const key of ['wood', 'bamboo', 'jiegao', 'compost1', 'compost2'] as const) F[key] = Boolean(F[key])
  for (const soil of Object.values(F.soil)) soil.fert ??= fertStart
  if (!isMap(S.v192)) delete (S as Partial<State>).v192
  else {
    if (!isMap(S.v192.paths)) S.v192.paths = {}
    if (!Array.isArray(S.v192.pieces)) S.v192.pieces = []
  }

  if (!isMap(S.market)) S.market = { day: -1, sold: {}, afu: {} }
  if (!isMap(S.order)) S.order = null
  if (!isMap(S.tax)) S.tax = { y: 0, paid: false }
  if (!isMap(S.v110)) S.v110 = { seen: false }
  const points = S.rel?.afu?.pts ?? 0
  if (points > 0 && !S.vrel?.afu) {
    if (!isMap(S.vrel)) S.vrel = {}
    S.vrel.afu = { pts: points, talked: -1, met: true }
  }
  if (S.shipped?.length && !S.v110.shipMigrated) S.v110.shipMigrated = true
  return S
}
