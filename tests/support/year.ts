import type { WeatherCode } from '../../src/data/types'
import { installer, type Installer } from '../../src/core/units'
import { G } from '../../src/game'
import { type YardTest, yard } from './yard'

const features = import.meta.glob<{ installers?: readonly Installer[] }>(
  ['../../src/calendar/**/*.ts', '!../../src/calendar/**/*.types.ts', '!../../src/calendar/**/*.test.ts'],
  { eager: true },
)

export interface YearTest extends YardTest {
  /** Sleeps into the day that was forecast. */
  sleep: () => void
  /** Sets date and sky; the weather of the days after is given or drawn when asked for. */
  on: (date: readonly [year: number, season: number, day: number], sky?: readonly WeatherCode[]) => void
}

/** The yard with its calendar: terms, weather, hazards and hearth. */
export function year(): YearTest {
  const tire = installer('systems', () => {
    G.inv.spend = (energy) => void (G.S.energy -= energy)
  })
  const closeSummary = installer(
    'ui',
    () => {
      G.ui.summary = (_, closed) => closed()
    },
    2,
  )
  const Y = yard(false, [tire, closeSummary, ...Object.values(features).flatMap((f) => f.installers ?? [])])
  const { S } = G
  G.deed = { catalog: () => {} } as unknown as typeof G.deed
  Object.assign(S, { inv: [], vrel: {}, copper: 100, maxEnergy: 100, tomorrow: 'sun', feedback225: {} })
  return {
    ...Y,
    sleep: () => {
      Y.night(S.tomorrow)
      S.tomorrow = G.time.rollWeather(S.day + 1)
    },
    on: ([y, season, day], sky = ['sun', 'sun', 'sun']) => {
      Object.assign(S, { year: y, season, day, weather: sky[0], tomorrow: sky[1] })
      const today = G.term.absDay(y, season, day)
      S.v114.fc = Object.fromEntries(sky.map((wx, i) => [today + i, wx]))
    },
  }
}
