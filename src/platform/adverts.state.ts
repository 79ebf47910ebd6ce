import { isMap } from '../core/is-map'
import { G } from '../game'

declare module '../core/saves/state' {
  interface State {
    v118a?: AdvertRecord
  }
  interface AdvertRecord {
    /** Bag adverts rewarded in this save. */
    bagN: number
    /** The day of the last gift; -1 before the first. */
    dailyDay: number
    /** The last rewards' own numbers, oldest first: none is given twice. */
    transactions: string[]
    /** Kept for older saves; no rule reads them. */
    soupDay: number
    soupN: number
  }
}

export function advertRecord(): NonNullable<typeof G.S.v118a> {
  const { S } = G
  if (!isMap(S.v118a)) S.v118a = { bagN: 0, dailyDay: -1, transactions: [], soupDay: -1, soupN: 0 }
  if (!Array.isArray(S.v118a.transactions)) S.v118a.transactions = []
  return S.v118a
}
