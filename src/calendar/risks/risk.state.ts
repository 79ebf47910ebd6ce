import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import type { RiskKind } from '../../data/types'
import { G } from '../../game'
import type { Hazard } from '../calendar.types'
import { isMap } from '../../core/is-map'

declare module '../../core/saves/state' {
  interface State {
    v115: RiskRecord
  }
  interface RiskRecord {
    /** The days of cold snap and first frost, by year. */
    hz: Record<string, Hazard>
    /** Hazards about which the cat had its first thought. */
    first: Partial<Record<RiskKind, true>>
    /** Festivals the cat was invited to, as "fest_" and their name. */
    known: Record<string, true>
    /** News that a villager has told. */
    told: Record<string, true>
    /** What the cat did at the festivals. */
    fest: Record<string, unknown>
    /** Seeds left on the store's shelf on the day of the key. */
    afu: { day: number; n: Record<string, number> }
    /** The letters of the year, by "y" and the year; so is the log of what befell the yard. */
    letters: Record<string, { read: boolean }>
    log: Record<string, Record<string, number>>
    /** Rainy days in a row. */
    rainRun: number
    /** How well the village speaks of the cat. */
    fame: number
    /** Day keys: a frosty morning, the sun's drying of the field, a midday rest. */
    frostDay: number
    dryDay: number
    nap: number
    coldNight: boolean
    /** The year in which a couplet last went up on the gate; 0 before. */
    couplet: number
  }
}

const MAPS = ['hz', 'first', 'known', 'told', 'fest', 'letters', 'log'] as const
const COUNTS = { rainRun: 0, fame: 0, frostDay: -1, dryDay: -1, nap: -1, couplet: 0 }

/** Creates what is missing or broken of the hazards' record, and keeps the rest. */
function riskDefaults(S: State): State {
  const R = (isMap(S.v115) ? S.v115 : {}) as State['v115']
  for (const key of MAPS) if (!isMap(R[key])) R[key] = {}
  if (!isMap(R.afu) || !isMap(R.afu.n)) R.afu = { day: -1, n: {} }
  for (const [key, start] of Object.entries(COUNTS) as [keyof typeof COUNTS, number][])
    if (!Number.isFinite(R[key])) R[key] = start
  R.coldNight = Boolean(R.coldNight)
  S.v115 = R
  for (const soil of Object.values(S.farm.soil)) if (!isMap(soil.r)) soil.r = {}
  return S
}

/** The record of the running game. */
export function riskRecord(): State['v115'] {
  if (!G.S.v115) G.hooks.migrate(G.S)
  return G.S.v115
}

/** Told by the record, so that a game opened in the middle of a day still knows it. */
export const rainedYesterday = (): boolean => riskRecord().rainRun > 0

export const installers = [
  installer('v115', (u) => {
    u.extend('hooks', 'migrate', (prev) => (S) => riskDefaults(prev(S)))
  }),
]
