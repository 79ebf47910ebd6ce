/*
 * Checks the throttle and the tamed intervals on fake time. The game's clock is made to read
 * `Date.now`, which the fake timers move, so measured gaps and pending timeouts advance together.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { throttled } from './lifecycle'
import { clock } from './time/now'
import { tameIntervals } from './time/timers'

beforeEach(() => {
  vi.useFakeTimers()
  clock.tick = () => Date.now()
})
afterEach(() => vi.useRealTimers())

test('a burst of redraws gives one at once and one at the end, with the last arguments', () => {
  const seen: number[] = []
  const redraw = throttled(100, (n: number) => void seen.push(n), { ran: 0, skipped: 0 })
  for (let n = 1; n <= 5; n++) {
    redraw(n)
    vi.advanceTimersByTime(6)
  }
  expect(seen).toEqual([1])
  vi.advanceTimersByTime(200)
  expect(seen).toEqual([1, 5])
  // The closing redraw ran at 100 ms and it is now 230, so the gap is over and this call draws at
  // once.
  redraw(6)
  expect(seen).toEqual([1, 5, 6])
})

test('repeating timers tick at most ten times a second, and never in the background', () => {
  const page = { setInterval, clearInterval, document: { hidden: false } } as unknown as Window &
    typeof globalThis
  tameIntervals(page)
  const tick = vi.fn()
  const id = page.setInterval(tick, 28, 'a')
  vi.advanceTimersByTime(1000)
  expect(tick.mock.calls).toEqual(Array(10).fill(['a']))
  Object.assign(page.document, { hidden: true })
  vi.advanceTimersByTime(30_000)
  Object.assign(page.document, { hidden: false })
  vi.advanceTimersByTime(100)
  // Just one more than before: ticks that fell in the hidden 30 s are not made up for.
  expect(tick).toHaveBeenCalledTimes(11)
  page.clearInterval(id)
  vi.advanceTimersByTime(1000)
  expect(tick).toHaveBeenCalledTimes(11)
})
