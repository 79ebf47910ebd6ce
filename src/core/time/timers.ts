import { installer } from '../units'

/** Live repeating timers: id and the beginning of the task's text, to find one that leaks. */
export const repeating = new Map<number, string>()

const SHORTEST = 100

/**
 * Replaces the page's repeating timers: none runs in the background, none more often than ten times a second,
 * and missed ticks aren't made up.
 */
export function tameIntervals(page: Window & typeof globalThis): void {
  const start = page.setInterval.bind(page) as (task: TimerHandler, ms: number, ...args: unknown[]) => number
  const stop = page.clearInterval.bind(page)
  const tame = (task: TimerHandler, ms = 0, ...args: unknown[]): number => {
    const period = Math.max(SHORTEST, ms || 0)
    if (typeof task !== 'function') return start(task, period, ...args)
    const id = start(() => {
      if (!page.document.hidden) task(...args)
    }, period)
    repeating.set(id, String(task).slice(0, 60))
    return id
  }
  page.setInterval = tame as typeof page.setInterval
  page.clearInterval = ((id?: number) => {
    if (id !== undefined) repeating.delete(id)
    stop(id)
  }) as typeof page.clearInterval
}

export const installers = [
  installer('v191_life0', () => {
    if (typeof window === 'undefined') return
    tameIntervals(window)
    Object.defineProperties(globalThis, {
      __lifeIntervals: { get: () => repeating.size, configurable: true },
      __lifeIntervalList: { get: () => [...repeating.values()], configurable: true },
    })
  }),
]
