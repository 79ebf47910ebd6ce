/*
 * Brings the season's record into the new day: snow grows or melts, ice holes and past weather are
 * dropped, the yard's pickings start afresh. On the first day of a solar term it also queues the
 * greeting and then calls the term's listeners.
 */
import { nightLayer } from '../core/declare'
import { guard } from '../core/guard'
import { installer } from '../core/units'
import type { WeatherCode } from '../data/types'
import { G } from '../game'
import { tellLater } from './later'
import { seasonRecord } from './season.state'

const SNOW: Record<WeatherCode, number> = { snow: 0.45, sun: -0.12, rain: -0.3, cloud: -0.03 }
const THAW = 0.5

/** The new day's season: snow, ice, what is forgotten and what arrives. */
function morning(): void {
  const { S, term } = G
  const record = seasonRecord()
  const change = S.season === 3 ? SNOW[S.weather] : -THAW
  // Snow on 0.9 gives 1.35 and is cut to 1; outside winter two mornings clear any depth.
  record.snow = G.util.clamp(record.snow + change, 0, 1)
  record.holes = []
  const today = term.absDay(S.year, S.season, S.day)
  for (const day of Object.keys(record.fc)) if (Number(day) < today) delete record.fc[day]
  record.pick = { day: G.hooks.dayKey(), tea: [], osm: [], shoot: 0 }
  guard('winter letters', () => G.seasonTrade.ordersMorning())
  if (!term.isTermDay(S.day)) return
  const now = term.now()
  tellLater(`今日${now.name}：${now.note}`)
  for (const listener of term.hooks) guard(`listener of ${now.name}`, () => listener(now))
}

export const installers = [
  installer(
    'v114',
    (u) => {
      nightLayer(u, 'season', { morning })
    },
    2,
  ),
]
