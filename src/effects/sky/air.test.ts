/*
 * Checks the fog for given dates, hours and weather, and that drawing rain or snow uses none of
 * the game's own random numbers.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import type { Ctx } from '../../core/core.types'
import { random, seedRandom } from '../../core/random'
import type { WeatherCode } from '../../data/types'
import { G } from '../../game'
import { fogAmount } from './fog'

test('fog is thickest after sunrise, in wet terms and in autumn', () => {
  const t = game()
  for (const [season, day, hour, sky, amount] of [
    [2, 10, 6.83, 'sun', 0.72], // 白露
    [0, 15, 7.08, 'sun', 0.253],
    [0, 15, 12, 'sun', 0],
    [0, 15, 12, 'rain', 0.28],
    [0, 15, 18.53, 'sun', 0.05],
    [1, 15, 6, 'sun', 0.154],
  ] as [number, number, number, WeatherCode, number][]) {
    t.date(season, day, 1, [sky])
    G.S.minutes = hour * 60
    expect(fogAmount(), `season ${season}, ${hour}, ${sky}`).toBeCloseTo(amount, 2)
  }
})

test('falling rain and snow leave the chance of the game alone', () => {
  const t = game()
  // Any property read from it is a function that does nothing, so the drawing code runs without a
  // canvas.
  const surface = new Proxy({}, { get: () => () => {} }) as Ctx
  for (const sky of ['rain', 'snow'] as const) {
    t.date(3, 12, 1, [sky])
    seedRandom(3)
    // The first number after the seed is kept and the seed set again: a single draw from the
    // game's chance during the hundred frames would make the last number differ.
    const next = random()
    seedRandom(3)
    for (let i = 0; i < 100; i++) G.world.drawWeather(surface, 640, 360, i, 0)
    expect(random(), sky).toBe(next)
  }
})
