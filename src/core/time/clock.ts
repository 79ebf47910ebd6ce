import { DATA } from '../../data'
import type { SolarClock } from '../../calendar/calendar.types'
import { G } from '../../game'
import { installer } from '../units'

export interface Clock extends SolarClock {
  /** The clock runs only while this is 0. */
  paused: number
  rate: number
  rt: (gameMinutes: number) => number
  update: (dt: number) => void
  /** The clock's minutes under the open sky; below ground the clock of the mine runs on by itself. */
  outside: () => number
  phase: () => string
  shopOpen: () => boolean
  dateText: () => string
  weekday: () => string
}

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

/** Date and hour; sun, terms and weather join from the calendar. */
export function makeClock(): Omit<Clock, keyof SolarClock> {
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

    outside: () => G.S.minutes,
    phase: () => PHASES.find(([from]) => hour() % 24 >= from)![1],
    shopOpen: () => G.S.minutes >= DATA.shop.open && G.S.minutes < DATA.shop.close,
    dateText: () => `${DATA.seasons[G.S.season]} · ${G.util.dayName(G.S.day)}`,
    weekday: () => DATA.weekdays[(G.S.day - 1) % 7]!,
  }
}

export const installers = [
  installer('systems', () => {
    G.time = makeClock() as typeof G.time
  }),
]
