/*
 * Checks the solar calendar against its tables: terms and sun by date, forecasts that come true,
 * snow, and the repair of a damaged record. The first tests use single dates with worked values;
 * the last two run through a whole year of nights and sixty years of drawn weather to test limits
 * and averages. Weather once drawn is kept in the saved record, so tests that need new draws must
 * empty it or ask for other days.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { seedRandom } from '../core/random'
import { DATA } from '../data'
import type { WeatherCode } from '../data/types'
import { G } from '../game'

let Y: GameTest
beforeEach(() => {
  Y = game()
})
const today = (): number => G.term.absDay(G.S.year, G.S.season, G.S.day)

test('every date lies in its term, and the sun glides from one term to the next', () => {
  // Rows are season, day, term, sunrise and sunset in hours. Spring 3 is 2 of 5 days into its
  // term, so sunrise has gone 0.4 of the way from 6.83 to 6.58, which is 6.73.
  const dates: [number, number, string, number, number][] = [
    [0, 1, '立春', 6.83, 17.83],
    [0, 3, '立春', 6.73, 17.9],
    [0, 5, '立春', 6.63, 17.97],
    [0, 6, '雨水', 6.58, 18],
    [1, 28, '大暑', 5.45, 18.88],
    [3, 28, '大寒', 6.88, 17.73],
  ]
  for (const [season, day, name, rise, set] of dates) {
    const sun = G.term.sun(season, day)
    expect([G.term.at(season, day).name, sun.rise, sun.set]).toEqual([
      name,
      expect.closeTo(rise, 2),
      expect.closeTo(set, 2),
    ])
  }
  const light = (hour: number): number => {
    G.S.minutes = hour * 60
    return G.time.daylight()
  }
  const { rise, set } = G.time.sunTimes()
  // Light climbs from an hour before sunrise to 0.6 after it, and fades from 0.4 before sunset to
  // 1.1 after. Hour 26 is two in the morning of the same game day.
  expect([rise - 1, rise + 0.6, set - 0.4, set + 1.1, 26].map(light)).toEqual([
    expect.closeTo(0),
    expect.closeTo(1),
    expect.closeTo(1),
    expect.closeTo(0),
    0,
  ])
  Y.date(1, 15, 1)
  expect(G.time.sunTimes().rise).toBe(5)
})

test('the promised first spring, and every later day as it was foretold, also into the next year', () => {
  // The forecast takes its second entry from the state and not from the record, so tomorrow has to
  // be set by hand here.
  G.S.tomorrow = G.time.rollWeather(2)
  expect(G.term.forecast().map((d) => d.wx)).toEqual(['sun', 'sun', 'rain'])
  Y.date(3, 26, 1)
  // The four nights lead from winter 26 over the turn of the year to spring 2. What was foretold
  // for tomorrow and the day after must be today and tomorrow after the night.
  for (let day = 26; day < 30; day++) {
    const [, tomorrow, after] = G.term.forecast()
    Y.night(G.S.tomorrow)
    expect(G.term.forecast().slice(0, 2)).toEqual([tomorrow, after])
  }
  expect([G.S.year, G.S.season, G.S.day]).toEqual([2, 0, 2])
  // the second spring is not the promised one
  const springs = new Set<WeatherCode>()
  for (let seed = 0; seed < 30; seed++) {
    seedRandom(seed)
    // Without this the first draw would be returned for all the seeds.
    G.S.v114.fc = {}
    springs.add(G.term.wxAt(G.term.absDay(3, 0, 1)))
  }
  expect(springs.size).toBe(3)
})

test('snow gathers, melts and is gone after two spring nights; the night forgets what is past', () => {
  Y.date(3, 11, 2, ['snow', 'snow', 'snow', 'snow', 'sun'])
  G.S.v114.holes = [{ m: 'farm', tx: 1, ty: 1 }]
  const snow: number[] = []
  for (const sky of ['snow', 'snow', 'snow', 'sun'] as const) {
    Y.night(sky)
    snow.push(G.S.v114.snow)
  }
  // The third snowfall would reach 135 and is capped at 100; a sunny day then takes 12.
  expect(snow.map((n) => Math.round(n * 100))).toEqual([45, 90, 100, 88])
  expect([G.S.v114.holes, Math.min(...Object.keys(G.S.v114.fc).map(Number))]).toEqual([[], today()])
  expect(G.calendar.frozen()).toBe(true)
  Y.date(3, 28, 2)
  Y.night(G.S.tomorrow)
  // Spring melts 0.5 a morning: 0.88 falls to 0.38, and the next night to 0, not below.
  expect([G.S.v114.snow, G.calendar.frozen()]).toEqual([expect.closeTo(0.38), false])
  expect(G.ui.toastLater).toContain('今日立春：春回小院。')
  Y.night(G.S.tomorrow)
  expect(G.S.v114.snow).toBe(0)
})

test('a damaged record is mended, and what is whole stays', () => {
  const S = G.S as unknown as Record<string, unknown>
  S['v114'] = { fc: [], snow: 'x', holes: {}, pick: { day: 3 }, orders: { a: { got: true, done: true } } }
  S['v115'] = { hz: { 1: { cold: 5, frost: 25 } }, told: 7, rainRun: 'wet', afu: {} }
  // Mending runs twice, since a second pass over a sound record must change nothing.
  for (let i = 0; i < 2; i++) G.hooks.migrate(G.S)
  expect(S['v114']).toEqual({
    fc: {},
    snow: 0,
    holes: [],
    pick: { day: -1, tea: [], osm: [], shoot: 0 },
    orders: { a: { got: true, done: true } },
  })
  expect(G.S.v115).toMatchObject({ hz: { 1: { cold: 5 } }, told: {}, rainRun: 0, afu: { day: -1, n: {} } })
})

test('a year of 112 nights: sky, sun and hazards keep inside their tables', () => {
  for (const [i, id] of ['radish', 'wheat', 'napa'].entries())
    Y.till(9 + i, 9, { crop: { id, days: 0, stage: 0, ls: 0, sn: 0 } })
  let { rise } = G.time.sunTimes()
  const icy: number[] = []
  for (let n = 0; n < 112; n++) {
    const { year, season, day, weather } = G.S
    const sun = G.time.sunTimes()
    // The remainder lets the last term of winter be followed by the first of spring.
    const [a, b] = [0, 1].map((next) => DATA.solarTerms[(G.term.idx() + next) % 24]!)
    for (const time of ['rise', 'set'] as const) {
      expect(sun[time]).toBeGreaterThanOrEqual(Math.min(a![time], b![time]))
      expect(sun[time]).toBeLessThanOrEqual(Math.max(a![time], b![time]))
    }
    // Compared with the day before, so a jump where one term or year meets the next would show.
    expect(Math.abs(sun.rise - rise)).toBeLessThan(0.1)
    rise = sun.rise
    if (weather === 'snow') expect([season, day >= 6]).toEqual([3, true])
    if (weather === 'rain' && season === 3) expect(day).toBeLessThan(6)
    if (G.risks.coldMorning(year, season, day) || G.risks.frostMorning(year, season, day))
      icy.push(season * 28 + day)
    Y.night(G.S.tomorrow)
  }
  expect([G.S.year, G.S.season, G.S.day]).toEqual([2, 0, 1])
  const { cold, frost } = G.risks.hz(1)
  // Frosts come every other day, up to three, but not beyond autumn, which ends on day 84 of the
  // year. A frost on 24 gives 80, 82 and 84; one on 27 gives 83 alone.
  const frosts = [0, 2, 4].map((n) => 56 + frost + n).filter((day) => day <= 84)
  expect(icy).toEqual([...(cold ? [cold, cold + 1] : []), ...frosts])
  // The mornings delete past days, so a year leaves no more than the few days ahead.
  expect(Object.keys(G.S.v114.fc).length).toBeLessThan(5)
})

test('over many years each season has the sky, and the years the hazards, that the tables give', () => {
  const YEARS = 60
  const seen = DATA.seasons.map(() => ({ sun: 0, cloud: 0, rain: 0, snow: 0 }))
  const hazards = []
  // Starts at year 2, because the first spring has fixed days that would shift the averages.
  for (let y = 2; y < 2 + YEARS; y++) {
    hazards.push(G.risks.hz(y))
    for (let d = 0; d < 112; d++) seen[Math.floor(d / 28)]![G.term.wxAt((y - 1) * 112 + d)]++
  }
  for (const [season, { sun, cloud, rain, snow }] of seen.entries()) {
    const days = Array.from({ length: 28 }, (_, i) => G.time.weatherWeights(season, i + 1))
    const mean = (sky: 'sun' | 'cloud' | 'rain'): number =>
      days.reduce((sum, odds) => sum + odds[sky], 0) / days.length
    const share = (n: number): number => n / 28 / YEARS
    expect(Math.abs(share(sun) - mean('sun'))).toBeLessThan(0.04)
    expect(Math.abs(share(cloud) - mean('cloud'))).toBeLessThan(0.04)
    // Snow is rain that was drawn in winter, so the two together are measured against the odds of
    // rain.
    expect(Math.abs(share(rain + snow) - mean('rain'))).toBeLessThan(0.04)
  }
  expect(G.time.weatherWeights(3, 10)).toEqual({ sun: 0.43, cloud: 0.32, rain: 0.25 })
  const snaps = hazards.filter(({ cold }) => cold > 0)
  expect(snaps.every(({ cold }) => cold >= 4 && cold <= 12)).toBe(true)
  expect(hazards.every(({ frost }) => frost >= 24 && frost <= 27)).toBe(true)
  // With 60 years this accepts 40 to 56 cold snaps around the expected 48.
  expect(Math.abs(snaps.length / YEARS - 0.8)).toBeLessThan(0.15)
})
