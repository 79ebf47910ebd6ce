import type { Crop, Soil } from '../core/saves/state'
import type { Festival, RiskKind, SolarTerm, WeatherCode } from '../data/types'

export interface SunTimes {
  rise: number
  set: number
}
/** The clock's share of the solar terms. Hours are decimal and run on to 26 at two in the morning. */
export interface SolarClock {
  solarTerm: (season?: number, day?: number) => SolarTerm
  weatherWeights: (season: number, day?: number) => { sun: number; cloud: number; rain: number }
  /** A day beyond the season's last is the first of the next one. */
  rollWeather: (day: number, season?: number) => WeatherCode
  sunTimes: () => SunTimes
  /** From 0, night, to 1, full day. */
  daylight: () => number
  nightness: () => number
  /** The middle of dusk and of dawn. */
  duskC: () => number
  dawnC: () => number
}

export interface ForecastDay {
  season: number
  day: number
  wx: WeatherCode
}
/** Kind, seal and text. */
export type Mark = readonly [kind: string, seal: string, text: string]
/** The solar-term engine; the crops' operations join it from the farm. */
export interface Term {
  /** The term's place within its season, 0 to 5. */
  k: (day: number) => number
  /** The term's place within the year, 0 to 23. */
  idx: (season?: number, day?: number) => number
  at: (season: number, day: number) => SolarTerm
  now: () => SolarTerm
  isTermDay: (day: number) => boolean
  sun: (season?: number, day?: number) => SunTimes
  /** Days since the first of the game, and back. Other features count otherwise: never mix them. */
  absDay: (year: number, season: number, day: number) => number
  /** The weather of such a day, drawn once and remembered. */
  wxAt: (day: number) => WeatherCode
  /** Today and the days after it. */
  forecast: (n?: number) => ForecastDay[]
  /** Called with the term on the morning of its first day. */
  hooks: ((term: SolarTerm) => void)[]
  onTerm: (listener: (term: SolarTerm) => void) => void
  /** What the season offers on a day. */
  goods: (season: number, day: number) => (readonly [seal: string, text: string])[]
}
export type RipeMap = Record<string, Record<string, number>>
export interface Calendar {
  /** The stream and the canals are ice. */
  frozen: () => boolean
  events: (season: number, day: number) => Mark[]
  /** How many planted crops of each sort ripen on a day; keys as "season-day". */
  ripeMap: () => RipeMap
  calendar: (season?: number, day?: number) => void
}

export type Hazard = { cold: number; frost: number }
export type Warning = Exclude<RiskKind, 'bug'>
export interface News {
  key: string
  line: string
  festival?: Festival
}
export interface Risks {
  /** The year's days of cold snap (0 without one) and first frost. */
  hz: (year?: number) => Hazard
  coldMorning: (year: number, season: number, day: number) => boolean
  frostMorning: (year: number, season: number, day: number) => boolean
  warnings: () => Warning[]
  warnings0: () => Warning[]
  /** The hazards that the calendar shows on a day of this year. */
  riskOn: (season: number, day: number) => [kind: RiskKind, text: string][]
  news: (villager: string) => News | null

  drained: (tx: number, ty: number) => boolean
  irrigated: (tx: number, ty: number) => boolean
  weedNear: (tx: number, ty: number) => boolean
  /** The midday heat weighs on the cat. */
  hot: () => boolean
  tick: () => void
  log: (what: string, n?: number) => void

  /** How today's term moves the fair's price. */
  termMul: (item: string) => number
  afuStock: (seed: string) => number
  afuShort: () => boolean
}
export type LivingSoil = Soil & { crop: Crop }
