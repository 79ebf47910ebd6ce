/*
 * Works out term, sun and weather from a date, counting days from the start of the game. The term
 * engine draws weather with odds asked of the clock, and the clock in turn asks the engine for
 * terms and dates; both reach each other through the global game at call time. A day's weather is
 * drawn once and stored, which is what makes a forecast hold.
 */
import { WINTER } from '../data/seasons'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import type { WeatherCode } from '../data/types'
import { G } from '../game'
import type { ForecastDay, SolarClock, SunTimes, Term } from './calendar.types'
import { seasonRecord } from './season.state'

type Engine = Omit<Term, 'goods'>

const TERMS = 24
const PER_SEASON = 6
const SEASONS = 4
/** From this day of winter on rain falls as snow. */
const FIRST_SNOW = 6
const cents = (v: number): number => Math.round(v * 100) / 100

/** Places every date in its solar term, and knows its sun and its weather. */
function solarEngine(): Engine {
  const { seasonDays } = DATA.cfg
  const yearDays = SEASONS * seasonDays
  // Counts from 0: with 28 days to a season, spring 8 of year 2 is 112 + 0 + 7 = 119. The function
  // for dates below is its inverse, and the two must change together.
  const absDay: Engine['absDay'] = (year, season, day) =>
    (year - 1) * yearDays + season * seasonDays + day - 1
  const today = (): number => absDay(G.S.year, G.S.season, G.S.day)
  const dateOf = (a: number) => ({
    year: Math.floor(a / yearDays) + 1,
    season: Math.floor((a % yearDays) / seasonDays),
    day: (a % seasonDays) + 1,
  })
  // The starts of spring's six terms serve for all seasons. One past the last gives the day after
  // the season, so that the sixth term has an end too.
  const startOf = (k: number): number => (k < PER_SEASON ? DATA.solarTerms[k]!.day : seasonDays + 1)

  const draw = (a: number): WeatherCode => {
    const { year, season, day } = dateOf(a)
    const promised = year === 1 && season === 0 && DATA.weather.fixed[day]
    if (promised) return promised
    const { sun, cloud, rain } = G.time.weatherWeights(season, day)
    const drawn = G.util.weighted<WeatherCode>([
      ['sun', sun],
      ['cloud', cloud],
      ['rain', rain],
    ])
    // The odds know no snow; it is decided here, after the draw.
    return drawn === 'rain' && season === WINTER && day >= FIRST_SNOW ? 'snow' : drawn
  }

  const T: Engine = {
    k: (day) => {
      let k = PER_SEASON - 1
      while (k > 0 && startOf(k) > day) k--
      return k
    },
    idx: (season = G.S.season, day = G.S.day) => season * PER_SEASON + T.k(day),
    at: (season, day) => DATA.solarTerms[T.idx(season, day)]!,
    now: () => T.at(G.S.season, G.S.day),
    isTermDay: (day) => startOf(T.k(day)) === day,

    sun: (season = G.S.season, day = G.S.day) => {
      const k = T.k(day)
      const a = DATA.solarTerms[season * PER_SEASON + k]!
      const b = DATA.solarTerms[(season * PER_SEASON + k + 1) % TERMS]!
      // The share of the term that has passed: 0 on its first day and below 1 on its last, so the
      // next term takes over without a jump.
      const f = (day - startOf(k)) / (startOf(k + 1) - startOf(k))
      return { rise: G.util.lerp(a.rise, b.rise, f), set: G.util.lerp(a.set, b.set, f) }
    },

    absDay,
    // Today's sky comes from the running state. Another day is drawn at the first question and
    // stored, so asking again gives the same answer.
    wxAt: (a) => (a === today() ? G.S.weather : (seasonRecord().fc[a] ??= draw(a))),
    forecast: (n = 3) =>
      Array.from({ length: n }, (_, i): ForecastDay => {
        const { season, day } = dateOf(today() + i)
        return { season, day, wx: i === 1 ? G.S.tomorrow : T.wxAt(today() + i) }
      }),

    hooks: [],
    onTerm: (listener) => void T.hooks.push(listener),
  }
  return T
}

/** What the clock answers about sun and sky. */
function solarClock(): SolarClock {
  const hour = (): number => G.S.minutes / 60
  let known: { key: number; sun: SunTimes } | undefined
  return {
    solarTerm: (season = G.S.season, day = G.S.day) => G.term.at(season, day),

    weatherWeights: (season, day = G.S.day) => {
      const odds = DATA.weather.seasonOdds[season]!
      const change = DATA.weather.termRainDelta[G.term.at(season, day).name] ?? 0
      const rain = cents(G.util.clamp(odds.rain + change, 0.05, 0.55))
      // Cloud keeps its share and the sun gets what rain leaves: rain 0.25 and cloud 0.32 make sun
      // 0.43.
      return { sun: cents(1 - rain - odds.cloud), cloud: odds.cloud, rain }
    },
    rollWeather: (day, season = G.S.season) => {
      if (day > DATA.cfg.seasonDays) [day, season] = [1, (season + 1) % SEASONS]
      // A season earlier than the current one can only lie in the next year: the day after winter
      // 28 becomes spring 1 of the year that follows.
      const year = season < G.S.season ? G.S.year + 1 : G.S.year
      return G.term.wxAt(G.term.absDay(year, season, day))
    },

    // asked many times a frame
    sunTimes: () => {
      const { year, season, day } = G.S
      const key = G.term.absDay(year, season, day)
      // Keeps the sun of one date and works it out anew when the date changes.
      if (known?.key !== key) known = { key, sun: G.term.sun(season, day) }
      return known.sun
    },
    daylight: () => {
      const { rise, set } = G.time.sunTimes()
      const dawn = (hour() - rise + 1) / 1.6
      const dusk = (set + 1.1 - hour()) / 1.5
      return G.util.clamp(Math.min(dawn, dusk), 0, 1)
    },
    nightness: () => 1 - G.time.daylight(),
    duskC: () => G.time.sunTimes().set - 1,
    dawnC: () => G.time.sunTimes().rise + 0.8,
  }
}

export const installers = [
  installer('v114', () => {
    join('term', solarEngine())
    join('time', solarClock())
    join('calendar', { frozen: () => G.S.season === WINTER && G.S.day >= DATA.v114.freezeFrom })
  }),
]
