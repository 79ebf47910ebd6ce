/*
 * Checks how the effects level is chosen: by the settings, by the device at the start, and by the
 * tuner while frames go by. The tuner is fed made-up frame lengths, so no real time passes; where
 * the five-minute wait matters, the clock is replaced too.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../tests/support/game'
import { clock } from '../core/time/now'
import { G } from '../game'

/** Frames of the given lengths in turn, for so many seconds, each with so much work. */
function frames(seconds: number, lengths: readonly number[], work = 3): void {
  for (let ms = 0, i = 0; ms < seconds * 1000; i++) {
    const frame = lengths[i % lengths.length]!
    G.fx.autoTune(frame, work)
    ms += frame
  }
}

// Nothing is set back between the steps: each new setting has to win over those still in force.
test('the level in force: saving mode first, then the choice, then the tuner', () => {
  game()
  const { settings } = G.S
  G.fx.autoLevel = 'mid'
  expect(G.fx.level()).toBe('mid')
  settings.fx = 'high'
  expect(G.fx.level()).toBe('high')
  settings.lowPerf = true
  expect(G.fx.level()).toBe('low')
})

test('the first level goes by the device, but not by the cores that an iPhone admits to', () => {
  for (const [navigator, level] of [
    [{ hardwareConcurrency: 4, vendor: 'Google Inc.' }, 'low'],
    [{ hardwareConcurrency: 6 }, 'mid'],
    [{ hardwareConcurrency: 2, vendor: 'Apple Computer, Inc.' }, 'high'],
  ] as const) {
    vi.stubGlobal('navigator', navigator)
    game()
    expect(G.fx.autoLevel).toBe(level)
  }
  vi.unstubAllGlobals()
})

test('a slow device steps down, a steady display with little work does not', () => {
  for (const [what, lengths, work, level] of [
    ['60 Hz', [16.7], 3, 'high'],
    ['50 Hz', [20], 3, 'high'],
    ['48 Hz', [20.8], 3, 'high'],
    ['30 Hz', [33.3], 3, 'high'],
    ['30 Hz with a rare hitch', [...Array<number>(50).fill(33.3), 66.7], 3, 'high'],
    ['dropped frames', [16.7, 33.3], 3, 'mid'],
    ['steady but too much work', [16.7], 9.5, 'mid'],
  ] as const) {
    game()
    G.fx.autoLevel = 'high'
    const { gen } = G.fx
    frames(1.5, lengths, work) // ignored after a map's load
    // Long enough for one stretch of 2 seconds but not for two, so the level can fall by one step
    // at most. In "dropped frames" the mean is 25 ms, above 19.5, and neighbours differ by 16.6
    // ms, so it isn't steady; a rare hitch makes two jumps in about sixty frames, under the tenth
    // allowed.
    frames(2.2, lengths, work)
    expect(G.fx.autoLevel, what).toBe(level)
    expect(G.fx.gen - gen, what).toBe(level === 'high' ? 0 : 1)
  }
})

test('a level that was left comes back after five minutes and forty good seconds, on a slow display too', () => {
  let now = 0
  const tick = vi.spyOn(clock, 'tick').mockImplementation(() => now)
  for (const frame of [16.7, 20, 33.3]) {
    game()
    now = 0
    G.fx.autoLevel = 'high'
    // 12 ms of work is over the limit of 9 and forces one step down, noted at time 0.
    frames(4, [frame], 12)
    expect(G.fx.autoLevel).toBe('mid')
    frames(100, [frame])
    now = 299_000
    frames(100, [frame])
    expect(G.fx.autoLevel).toBe('mid')
    // Just past the 300,000 ms. The good seconds before count for nothing, as each stretch sets
    // the sum to 0 while the level above is closed.
    now = 301_000
    frames(38, [frame])
    expect(G.fx.autoLevel).toBe('mid')
    G.fx.onLoad(G.world) // another map doesn't begin the count anew
    frames(8, [frame])
    expect(G.fx.autoLevel, `every ${frame} ms`).toBe('high')
  }
  tick.mockRestore()
})
