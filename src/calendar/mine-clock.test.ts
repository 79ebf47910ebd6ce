/*
 * Checks that time spent in the mine doesn't count outside, with a real clock and simple fakes for
 * loading, the display and passing out. Each test enters the mine, lets time or a night go by and
 * compares what the display shows with what the state holds.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { makeClock } from '../core/time/clock'
import { installAll } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import { isDark } from '../village/people/night'
import { installers } from './mine-clock'

let t: GameTest
let shown: number
beforeEach(() => {
  t = game()
  Object.assign(G.time, makeClock())
  G.world.load = (id) => void (G.world.id = id)
  G.ui.hud = () => void (shown = G.S.minutes)
  // A clock that reaches bedtime in the mine fails the test at once.
  G.day.passOut = () => {
    throw new Error('sent to bed')
  }
  // Installed after the fakes, so that the units extend these.
  installAll(installers)
})
const spend = (minutes: number): void => {
  for (let m = 0; m < minutes; m += 4) G.time.update(3)
}

// 1530 and 1559 already lie past the 1520 from which the clock inside is turned back.
test.each([600, 1380, 1500, 1530, 1559])('a cat that goes in at minute %i comes out at it', (min) => {
  G.S.minutes = min
  G.world.load('mine')
  spend(900)
  // Loading the mine again on the same day must keep the first entry.
  G.world.load('mine')
  G.ui.hud()
  expect(shown).toBe(min)
  expect(G.S.minutes).not.toBe(min)
  G.world.load('houshan')
  expect([G.S.minutes, G.S.v192.mineT]).toEqual([min, null])
})

test('what the day does at home and in the village goes by the hour outside', () => {
  t.date(1, 24)
  expect(DATA.v115.risk.dry.terms).toContain(G.term.idx())
  const bed = t.till(20, 9, { wet: true, crop: { id: 'radish', days: 1, stage: 1, ls: 1, sn: 0 } })
  G.world.load('mine')
  G.S.minutes = 1400
  G.risks.tick()
  expect([bed.wet, G.risks.hot(), isDark()]).toEqual([true, false, false])
})

test('a night below ends with a morning of its own; one that ends at home keeps its six o’clock', () => {
  G.S.minutes = 1200
  G.world.load('mine')
  // A new day and its first minute, set as a night below would leave them.
  Object.assign(G.S, { day: 2, minutes: 360 })
  G.world.load('mine')
  spend(60)
  G.ui.hud()
  expect(shown).toBe(360)
  Object.assign(G.S, { day: 3, minutes: 360 })
  G.world.load('house')
  expect(G.S.minutes).toBe(360)
})
