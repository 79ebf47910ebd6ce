/*
 * Drives the clock, the fade and the night together on a test game, moving fake timers forward
 * instead of waiting. A test sets the state, lets the cat sleep or pass out, and reads what the
 * night left in `G.S`, in the report and in the lines said or warned. Timer steps must outlast the
 * fades, since sleep and passing out are ignored while one runs.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'

let t: GameTest
beforeEach(() => {
  t = game(null)
  // Nights start outside the cabin, so passing out costs copper unless a test moves the cat.
  G.world.load('farm')
  G.run.underWay = true
})
afterEach(() => {
  vi.restoreAllMocks()
})

/** Sleeps and wakes. */
async function sleep(passedOut = false): Promise<void> {
  // The fade takes 800 + 300 + 800 ms, so 3000 ms reaches the morning if the summary closes
  // promptly.
  G.day.sleep(passedOut)
  await vi.advanceTimersByTimeAsync(3000)
}

test('the clock redraws once every ten minutes and stands while something is open or the screen is dark', () => {
  const hud = vi.spyOn(G.ui, 'hud')
  for (let i = 0; i < 45 * 60; i++) G.time.update(1 / 60)
  expect(G.S.minutes).toBeCloseTo(420)
  // The last mark, 420, may be missed by a hair when fractions are summed, hence five or six.
  expect(hud.mock.calls.length).toBeGreaterThanOrEqual(5)
  expect(hud.mock.calls.length).toBeLessThanOrEqual(6)
  G.time.paused = 1
  G.time.update(10)
  G.time.paused = 0
  G.transition.busy = true
  G.time.update(10)
  expect(G.S.minutes).toBeCloseTo(420)
})

test('at two in the morning the cat passes out, once the screen is free', async () => {
  G.S.minutes = 1559.9
  G.transition.run(() => {})
  // The fade is still running, so this update adds no time; the one after it crosses the limit.
  G.time.update(1)
  await vi.advanceTimersByTimeAsync(2000)
  G.time.update(1)
  expect(t.said).toContain('小猫困得睁不开眼……')
  await vi.advanceTimersByTimeAsync(1000)
  expect([t.report().passedOut, G.S.day]).toEqual([true, 2])
})

test('whoever falls asleep over the rod puts it away first', async () => {
  G.occupation.begin({ end: () => void t.said.push('rod away') })
  G.day.passOut()
  expect(t.said.slice(-2)).toEqual(['rod away', '小猫困得睁不开眼……'])
  await vi.advanceTimersByTimeAsync(1000)
  // Only 1000 of the 1900 ms have gone: the call returns before it would stop the occupation
  // again.
  G.day.passOut()
  expect(t.said.filter((line) => line.startsWith('rod'))).toHaveLength(1)
})

// Full rest gives 270. Before 1440 all of it comes back, before 1500 three quarters (202.5,
// rounded to 203), later or passed out half.
test.each([
  [1439, false, 270],
  [1470, false, 203],
  [1530, false, 135],
  [1560, true, 135],
])('asleep at minute %i (passed out: %s): %i energy', async (minutes, passedOut, energy) => {
  Object.assign(G.S, { minutes, energy: 40 })
  await sleep(passedOut)
  expect([G.S.energy, G.S.minutes]).toEqual([energy, 360])
  // Sleep never lowers energy: 260 stands against 203 or 135. The hour is set again because waking
  // moved it to 360.
  G.S.energy = 260
  G.S.minutes = minutes
  await sleep(passedOut)
  expect(G.S.energy).toBe(Math.max(260, energy))
})

test('a night pays for consigned goods, then takes its toll outside the cabin only', async () => {
  G.S.copper = 4000
  G.S.shipped = [
    { id: 'radish', n: 2 },
    { id: 'radish', n: 1, p: 530 },
    { id: 'gone', n: 9 },
  ]
  // Goods are paid first: 4000 + 618 = 4618, of which a tenth, rounded down, is 461. The unknown
  // item counts as 0.
  await sleep(true)
  expect([G.S.copper, t.report().total, t.report().lost, G.S.shipped]).toEqual([4157, 618, 461, []])
  G.S.copper = 20000
  await sleep(true)
  expect(G.S.copper).toBe(20000)
  G.world.load('farm')
  await sleep(true)
  // A tenth would be 2000, but the loss stops at 1000.
  expect(G.S.copper).toBe(19000)
})

test('the morning: new date, the promised weather, the cabin, a save, and the clock free again', async () => {
  Object.assign(G.S, { year: 1, season: 3, day: 28, weather: 'sun', tomorrow: 'rain' })
  const log: string[] = []
  G.farm.nightly = (rain) => void log.push(`farm ${rain}`)
  G.player.wake = () => void log.push('wake')
  G.ui.dateCard = () => void log.push('date')
  G.ui.hud = () => void log.push('hud')
  await sleep()
  expect(G.S).toMatchObject({ year: 2, season: 0, day: 1, weather: 'rain' })
  expect([G.world.id, G.player.x, G.player.y, G.player.dir]).toEqual(['house', 70, 138, 'down'])
  expect([t.report().saved, G.save.read()?.kind, G.save.read()?.S.day]).toEqual([true, 'sleep', 1])
  expect([G.time.paused, G.transition.busy]).toEqual([0, false])
  // The first `hud` belongs to the night, still in the dark; the rest run once the fade has ended.
  expect(log.slice(-5)).toEqual(['farm true', 'hud', 'wake', 'date', 'hud'])
})

test('whatever fails in the night, the morning comes', async () => {
  const broken = (): never => {
    throw new Error('broken')
  }
  Object.assign(G.inv, { earn: broken })
  Object.assign(G.farm, { nightly: broken })
  Object.assign(G.time, { rollWeather: broken })
  Object.assign(G.save, { write: broken })
  Object.assign(G.ui, { summary: broken })
  // Without goods of some worth, `earn` would not be called and one warning would be missing.
  G.S.shipped = [{ id: 'radish', n: 1 }]
  await sleep()
  expect([G.S.day, G.S.minutes, G.world.id, G.time.paused, G.transition.busy]).toEqual([
    2,
    360,
    'house',
    0,
    false,
  ])
  expect(t.warned.splice(0)).toHaveLength(5)
})

test('a summary that another panel pushed aside does not hold the night', async () => {
  // This summary never reports that it closed, so only the check made each second on `panelName`
  // can end the wait.
  Object.assign(G.ui, { summary: () => Object.assign(G.ui, { panelName: 'summary' }) })
  G.day.sleep()
  await vi.advanceTimersByTimeAsync(5000)
  expect(G.transition.busy).toBe(true)
  G.ui.panelName = 'mail'
  await vi.advanceTimersByTimeAsync(3000)
  expect([G.transition.busy, G.time.paused]).toEqual([false, 0])
})

test('a fade always ends; one asked for meanwhile never runs', async () => {
  const done = vi.fn()
  const second = vi.fn()
  G.transition.run(() => Promise.reject(new Error('broken')), { done })
  // Dropped, not queued: `second` has not run even after the first fade ends.
  G.transition.run(second)
  expect(G.transition.busy).toBe(true)
  await vi.advanceTimersByTimeAsync(450 + 160 + 450 - 1)
  expect([G.transition.busy, done.mock.calls.length]).toEqual([true, 0])
  await vi.advanceTimersByTimeAsync(1)
  expect([G.transition.busy, done.mock.calls.length, second.mock.calls.length]).toEqual([false, 1, 0])
  expect(t.warned.splice(0)).toEqual(['behind the fade Error: broken'])
})

test('words for the hour, the date and the term', () => {
  // Hours run past midnight: 26 counts as 2 and falls under the entry that starts at 0.
  const phases = [5, 8, 11, 13, 17, 19, 23, 26].map((h) => {
    G.S.minutes = h * 60
    return G.time.phase()
  })
  expect(phases).toEqual(['清晨', '上午', '中午', '下午', '黄昏', '夜晚', '深夜', '深夜'])
  Object.assign(G.S, { season: 2, day: 21 })
  expect([G.time.dateText(), G.time.weekday(), G.time.solarTerm().name]).toEqual(['秋 · 廿一', '日', '寒露'])
  expect([G.time.solarTerm(0, 28).name, G.time.solarTerm(1, 1).name]).toEqual(['谷雨', '立夏'])
})
