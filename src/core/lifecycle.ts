/*
 * Keeps the game light while the page is hidden and while it runs long. Page events pass through
 * one switch that saves, trims memory and suspends sound on leaving, then wakes sound and redraws
 * on return. Separately, the HUD and hotbar redraws are wrapped in throttles that share one pair
 * of counters, and a sweep each minute clears leftover toasts and floating texts.
 */
import { guard } from './guard'
import { G } from '../game'
import { clock } from './time/now'
import { repeating } from './time/timers'
import { installer } from './units'

export interface Lifecycle {
  ran: number
  skipped: number
  stat: () => Record<'intervals' | 'toasts' | 'floats' | 'nodes' | 'hudRan' | 'hudSkipped' | 'heap', number>
}

const MOST_TOASTS = 3
const MOST_FLOATS = 24

/**
 * Runs a redraw at most once in `gap` ms: a burst of calls gives one at once and one more at the end of the gap,
 * with the last call's arguments.
 */
export function throttled<A extends unknown[]>(
  gap: number,
  redraw: (...args: A) => void,
  count: { ran: number; skipped: number },
): (...args: A) => void {
  // Makes the first wait negative, so the first call draws at once whatever the clock reads.
  let last = Number.NEGATIVE_INFINITY
  let pending: ReturnType<typeof setTimeout> | undefined
  let latest: A
  return (...args) => {
    latest = args
    // With a gap of 100 and a redraw at 0, a call at 6 waits 94 ms; later calls in the burst
    // replace only the arguments, not the timer.
    const wait = gap - (clock.tick() - last)
    if (wait <= 0) {
      // A timer that is due but hasn't fired yet would draw the same thing a second time.
      clearTimeout(pending)
      pending = undefined
      last = clock.tick()
      count.ran++
      redraw(...args)
      return
    }
    // Counts calls that didn't draw at once. The closing redraw isn't added to `ran`: a burst of
    // five gives 1 ran and 4 skipped.
    count.skipped++
    pending ??= setTimeout(() => {
      pending = undefined
      last = clock.tick()
      guard('redraw', () => redraw(...latest))
    }, wait)
  }
}

function goAway(): void {
  G.errors.releaseAll()
  // what already holds the game still has saved it
  if (G.run.underWay && !G.FennoAndroid?.paused) guard('save', () => G.save.write('hide'))
  G.memory.trim(5)
  if (G.world.id) G.mapPictures.release(G.world.id)
  if (G.audio.ctx?.state === 'running') void G.audio.ctx.suspend()
  G.input.clear()
}

function comeBack(): void {
  if (G.audio.ctx) G.audio.unlock()
  if (!G.run.playing) return
  setTimeout(() => {
    guard('redraw', () => {
      G.ui.hud()
      G.ui.hotbar()
    })
  }, 60)
}

/** Removes toasts and floating texts whose own removal was lost; `old` holds the texts that the last sweep saw. */
export function sweep(toasts: Element, floats: Element, old: WeakSet<Element>): void {
  while (toasts.childElementCount > MOST_TOASTS) toasts.firstElementChild!.remove()
  // Copied first, because `children` is live and removing from it while looping would pass over
  // elements.
  for (const float of [...floats.children]) {
    if (old.has(float)) float.remove()
    else old.add(float)
  }
  while (floats.childElementCount > MOST_FLOATS) floats.firstElementChild!.remove()
}

export const installers = [
  installer('v190_guard', () => {
    if (typeof document === 'undefined') return
    let away = false
    const turn = (hidden: boolean): void => {
      // Hiding and `pagehide` can both report one departure; only the first may save and trim.
      if (away === hidden) return
      away = hidden
      if (hidden) goAway()
      else comeBack()
    }
    document.addEventListener('visibilitychange', () => turn(document.hidden))
    // Some browsers close a page without hiding it first.
    addEventListener('pagehide', () => turn(true))
    addEventListener('pageshow', () => turn(document.hidden))
  }),
  installer('v191_life', (u) => {
    const count = { ran: 0, skipped: 0 }
    const inside = (id: string): number => document.getElementById(id)?.childElementCount ?? 0
    G.lifecycle = {
      get ran() {
        return count.ran
      },
      get skipped() {
        return count.skipped
      },
      stat() {
        // Not every browser has `performance.memory`: without it `heap` is -1, otherwise whole
        // MiB.
        const memory = (performance as { memory?: { usedJSHeapSize: number } }).memory
        return {
          intervals: repeating.size,
          toasts: inside('toasts'),
          floats: inside('floats'),
          nodes: document.body.querySelectorAll('*').length,
          hudRan: count.ran,
          hudSkipped: count.skipped,
          heap: memory ? Math.round(memory.usedJSHeapSize / 1048576) : -1,
        }
      },
    }
    u.extend('ui', 'hud', (prev) => throttled(100, prev, count))
    u.extend('ui', 'hotbar', (prev) => throttled(80, prev, count))
    if (typeof document === 'undefined') return
    const old = new WeakSet<Element>()
    setInterval(() => {
      const toasts = document.getElementById('toasts')
      const floats = document.getElementById('floats')
      if (toasts && floats) sweep(toasts, floats, old)
    }, 60_000)
  }),
]
