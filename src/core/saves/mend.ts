import { G } from '../../game'
import { isMap } from '../is-map'
import type { State } from './state'

type Values = Record<string, unknown>

/** Wrong ones have an answer of their own: a cat without a place wakes up at home; without bag or yard no game opens. */
const LEFT = new Set(['map', 'x', 'y', 'inv', 'farm'])
const among =
  (...all: unknown[]) =>
  (value: unknown): boolean =>
    all.includes(value)
const RIGHT: Partial<Record<keyof State, (value: unknown) => boolean>> = {
  dir: among('up', 'down', 'left', 'right'),
  season: among(0, 1, 2, 3),
  day: (day) => Number(day) >= 1 && Number(day) <= 28,
  minutes: (minutes) => Number(minutes) >= 0,
  year: (year) => Number(year) >= 1,
}

const kind = (value: unknown): string => (Array.isArray(value) ? 'list' : isMap(value) ? 'map' : typeof value)

/** Only what is there: what is missing gets its value when the game is opened. */
function compare(values: Values, fresh: Values): void {
  for (const key in values) {
    const good = fresh[key] ?? null
    if (good === null || LEFT.has(key)) continue
    if (kind(values[key]) !== kind(good) || RIGHT[key as keyof State]?.(values[key]) === false)
      values[key] = structuredClone(good)
  }
}

/** These lists and tables hold records only: an entry that is none would stop whoever goes through them. */
function keepMaps(branch: unknown, ...keys: string[]): void {
  if (!isMap(branch)) return
  const values = branch as Values
  for (const key of keys) {
    const things = values[key]
    if (Array.isArray(things)) values[key] = things.filter(isMap)
    else if (isMap(things))
      values[key] = Object.fromEntries(Object.entries(things).filter(([, thing]) => isMap(thing)))
  }
}

let fresh: State | undefined

/** Puts a fresh record's value where a stored one holds what no game can have written: the rest of it is still good. */
export function mend(S: State): void {
  fresh ??= G.newState()
  compare(S as unknown as Values, fresh as unknown as Values)
  for (const key of ['settings', 'cat', 'stats'] as const)
    if (S[key]) compare(S[key] as unknown as Values, fresh[key] as unknown as Values)
  keepMaps(S, 'shipped')
  keepMaps(S.farm, 'debris', 'placed', 'soil', 'canal', 'pits', 'sitePositions', 'wells')
  keepMaps(S.v192, 'pieces')
  keepMaps(S.v190?.veh, 'park')
}
