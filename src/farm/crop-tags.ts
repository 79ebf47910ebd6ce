/*
 * Serves ripening forecasts and the field-care switches as `G.fieldCare`. The switches live in
 * storage under their own key, while the care record is part of the save and is completed during
 * migration.
 */
import { isMap } from '../core/is-map'
import { join } from '../core/join'
import { readSwitches, storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { G } from '../game'
import type { Crop, State } from '../core/saves/state'

const KEY = 'fw191_opt'
const WONT_RIPEN = -1

/**
 * Repairs the record in place and returns that same object. Only parts that are missing or of the
 * wrong type are replaced, so it can run on every call of `st`.
 */
function careRecord(S: State): State['v191']['cook'] {
  if (!isMap(S.v191)) S.v191 = {} as State['v191']
  if (!isMap(S.v191.cook)) S.v191.cook = {} as State['v191']['cook']
  const { cook } = S.v191
  if (typeof cook.remind !== 'number') cook.remind = -1
  if (!isMap(cook.made)) cook.made = {}
  if (!isMap(cook.buff)) cook.buff = null
  if (typeof cook.buffDay !== 'number') cook.buffDay = -1
  return cook
}

interface Forecast extends Pick<Crop, 'id' | 'days' | 'stage' | 'sn'> {
  season: number
  day: number
  covered: boolean
  left: number
}
/** The forecast plays up to 240 nights, so it is kept until something about the crop or the date changes. */
const forecasts = new WeakMap<Crop, Forecast>()
export function daysLeft(crop: Crop, covered = false): number {
  const { id, days, stage, sn } = crop
  const { season, day } = G.S
  const f = forecasts.get(crop)
  // Crops are changed in place, so finding the same object proves nothing; the values the forecast
  // was made from are compared as well.
  if (
    f &&
    f.days === days &&
    f.stage === stage &&
    f.day === day &&
    f.season === season &&
    f.sn === sn &&
    f.covered === covered &&
    f.id === id
  )
    return f.left
  // Stage 3 is ripe and needs no simulation. A null result becomes -1, which keeps "never" apart
  // from 0, "ripe now".
  const left = stage >= 3 ? 0 : (G.term.ripeDay(crop, covered)?.n ?? WONT_RIPEN)
  forecasts.set(crop, { id, days, stage, sn, season, day, covered, left })
  return left
}

export const installers = [
  installer(
    'v191_cook',
    (u) => {
      const opt = readSwitches(storage.get(KEY), { days: true, remind: true })
      join('fieldCare', {
        opt,
        setOpt: (key, on) => {
          opt[key] = on
          storage.set(KEY, JSON.stringify(opt))
        },
        st: () => careRecord(G.S),
        daysLeft,
      })
      // The earlier steps run first, and the care record is completed on the state they return.
      u.extend('hooks', 'migrate', (prev) => (S) => {
        const done = prev(S)
        careRecord(done)
        return done
      })
    },
    1,
  ),
]
