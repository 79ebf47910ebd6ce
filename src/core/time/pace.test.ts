import { expect, test } from 'vitest'
import { Pace } from './pace'

/** Runs two seconds on a display of `hz` and tells the last second's steps and drawn frames. */
function run(hz: number, rate: number, lock = true) {
  const pace = new Pace()
  const frames = Array.from({ length: 4 * hz }, () => pace.steps(1 / hz, rate, lock))
  const last = frames.slice(-hz)
  return {
    steps: last.reduce((sum, n) => sum + n, 0),
    drawn: last.filter((n) => n > 0).length,
    most: Math.max(...last),
    step: pace.step,
  }
}

test.each([
  // display, chosen rate: steps a second, frames with a step, most steps in one frame
  [60, 60, 60, 60, 1],
  [60, 120, 60, 60, 1],
  [120, 60, 60, 60, 1],
  [120, 120, 120, 120, 1],
  [60, 30, 30, 30, 1],
  [20, 60, 30, 20, 2],
])('a %i Hz display with %i steps chosen', (hz, rate, steps, drawn, most) => {
  const seen = run(hz, rate)
  expect(Math.abs(seen.steps - steps)).toBeLessThanOrEqual(1)
  expect(Math.abs(seen.drawn - drawn)).toBeLessThanOrEqual(1)
  expect(seen.most).toBe(most)
  expect(seen.steps * seen.step).toBeCloseTo(1, 1)
})

test('a long stall owes at most three steps, and nothing is caught up afterwards', () => {
  const pace = new Pace()
  expect(pace.steps(2, 60, true)).toBe(3)
  expect(pace.refresh).toBe(1 / 60)
  expect(pace.steps(1 / 60, 60, true)).toBeLessThanOrEqual(2)
  expect(pace.owed).toBeLessThan(1 / 60)
})

test('following the display, even a frame that comes at once runs one step', () => {
  const pace = new Pace()
  for (let i = 0; i < 60; i++) pace.steps(1 / 60, 120, true)
  expect([pace.steps(0, 120, true), pace.steps(0.001, 120, true)]).toEqual([1, 1])
})
