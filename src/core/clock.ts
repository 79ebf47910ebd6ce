/*
 * Moves the game's time forward and answers what depends on it: light, part of the day, shop
 * hours, date and weather. update adds to S.minutes, from which the hour is worked out anew at
 * each question. The methods reach one another through G.time, so one replaced there, such as
 * sunTimes, also changes daylight and nightness.
 */
import { DATA } from '../data'
import type { WeatherCode } from '../data/types'
import type { Game } from '../game'
import type { Clock } from './core.types'
import { installer } from './units'

/**
 * Must run from late to early, as the first row not above the hour wins; the row from 0 makes sure
 * one is found. Hour 25 counts as 1.
 */
const PHASES: readonly (readonly [from: number, name: string])[] = [
  [23, '深夜'],
  [19, '夜晚'],
  [17, '黄昏'],
  [13, '下午'],
  [11, '中午'],
  [8, '上午'],
  [5, '清晨'],
  [0, '深夜'],
]
/** Sunrise and sunset by season, in hours, until the solar terms say it to the day. */
const SUN = [
  { rise: 6, set: 18.2 },
  { rise: 5, set: 19 },
  { rise: 6, set: 17.8 },
  { rise: 6.8, set: 17.2 },
]
const cents = (v: number): number => Math.round(v * 100) / 100

export function makeClock(G: Game): Clock {
  const hour = (): number => G.S.minutes / 60
  return {
    paused: 0,
    rate: DATA.cfg.minutePerSec,
    rt: (gameMinutes) => gameMinutes / G.time.rate,

    update(dt) {
      if (G.time.paused > 0 || G.transition.busy) return
      const { S } = G
      const slot = Math.floor(S.minutes / 10)
      S.minutes += dt * G.time.rate
      if (Math.floor(S.minutes / 10) !== slot) G.ui.hud()
      if (S.minutes >= DATA.cfg.passOut) G.day.passOut()
    },

    sunTimes: (season = G.S.season) => SUN[season]!,
    // Light grows over 1.6 hours from one hour before sunrise and fades over 1.5 hours until 1.1
    // after sunset. With rise 6 and set 18.2 it is 0 at 5:00, full from 6.6 to 17.8 and 0 again at
    // 19.3.
    daylight: () => {
      const { rise, set } = G.time.sunTimes()
      const h = hour()
      const dawn = (h - rise + 1) / 1.6
      const dusk = (set + 1.1 - h) / 1.5
      return G.util.clamp(Math.min(dawn, dusk), 0, 1)
    },
    nightness: () => 1 - G.time.daylight(),
    phase: () => PHASES.find(([from]) => hour() % 24 >= from)![1],
    shopOpen: () => G.S.minutes >= DATA.shop.open && G.S.minutes < DATA.shop.close,
    dateText: () => `${DATA.seasons[G.S.season]} · ${G.util.dayName(G.S.day)}`,
    weekday: () => DATA.weekdays[(G.S.day - 1) % 7]!,
    solarTerm: (season = G.S.season, day = G.S.day) =>
      DATA.solarTerms.filter((term) => term.season === season && term.day <= day).at(-1)!,

    weatherWeights: (season = G.S.season, day = G.S.day) => {
      const odds = DATA.weather.seasonOdds[season]!
      const change = DATA.weather.termRainDelta[G.time.solarTerm(season, day).name] ?? 0
      const rain = cents(G.util.clamp(odds.rain + change, 0.05, 0.55))
      return { sun: cents(1 - rain - odds.cloud), cloud: odds.cloud, rain }
    },
    rollWeather: (day, season = G.S.season) => {
      const next = day > DATA.cfg.seasonDays
      if (next) [day, season] = [1, (season + 1) % 4]
      // G.S.season is tested too, because the last night of the first winter also rolls for spring
      // while the year is still 1.
      const firstSpring = season === 0 && G.S.year === 1 && G.S.season === 0
      const fixed = firstSpring ? DATA.weather.fixed[day] : undefined
      if (fixed) return fixed
      const { sun, cloud, rain } = G.time.weatherWeights(season, day)
      const odds: [WeatherCode, number][] = [
        ['sun', sun],
        ['cloud', cloud],
        ['rain', rain],
      ]
      return G.util.weighted(odds)
    },
  }
}

export const installers = [
  installer('systems', ({ G }) => {
    G.time = makeClock(G)
  }),
]
