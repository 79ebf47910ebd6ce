import { DATA } from '../data'
import { G } from '../game'

/** A running day count, for ages and once-a-day notes. */
export const absDay = (): number => (G.S.year - 1) * 112 + G.S.season * 28 + G.S.day

/** The count by which orchard and grove remember their days: never compare it with another. */
export const treeDay = (): number => G.S.year * 112 + G.S.season * 28 + G.S.day

/** Calendar days from a stored day key to today, across seasons and years. */
export function daysSince(key: number): number {
  const year = Math.floor(key / 1000)
  const season = Math.floor(key / 100) % 10
  return absDay() - ((year - 1) * 112 + season * 28 + (key % 100))
}

export const dayBefore = (season: number, day: number): { season: number; day: number } =>
  day > 1 ? { season, day: day - 1 } : { season: (season + 3) % 4, day: DATA.cfg.seasonDays }
