/*
 * Pins the colour of the hour and the sun's values to fixed numbers, through the game's own
 * `G.time` and `G.world`. Each test starts a game, then sets date and hour before it asks, since
 * both answers are worked out from the present state.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import type { WeatherCode } from '../../data/types'
import { G } from '../../game'

const at = (hour: number): void => void (G.S.minutes = hour * 60)

test('the colour of the hour follows sun, season and weather', () => {
  const t = game()
  t.date(0, 15) // the equinox: 6:05 to 18:20
  for (const [hour, colour] of [
    [6, [198, 176, 179]],
    [7, [255, 234, 211]],
    [12, [253, 252, 245]],
    [18, [254, 224, 183]],
    [19, [183, 152, 163]],
    [20, [87, 95, 138]],
    [21, [74, 88, 130]],
    [25, [74, 88, 130]],
  ] as const) {
    at(hour)
    expect(G.time.ambient(true), `${hour}:00`).toEqual(colour)
  }
  at(12)
  for (const [sky, colour] of [
    ['sun', [246, 249, 248]],
    ['snow', [218, 226, 233]],
  ] as [WeatherCode, number[]][]) {
    // Snow multiplies the cold winter colour: red 246 * 226 / 255 gives 218.
    t.date(3, 15, 1, [sky])
    expect(G.time.ambient(true), `winter, ${sky}`).toEqual(colour)
  }
})

test('one sun throws all shadows, lower in winter, none in rain, at night or indoors', () => {
  const t = game()
  t.date(0, 15)
  at(7)
  const morning = G.world.sun()!
  for (const [key, value] of Object.entries({ s: -0.864, alpha: 0.31, kx: 1.166, ky: -0.539, golden: 0.636 }))
    expect(morning[key as keyof typeof morning], key).toBeCloseTo(value, 2)
  at(18.5)
  expect(G.world.sun()).toBeNull()
  at(12)
  // Near noon the height term almost vanishes, leaving 0.3, and 0.3 + 0.12 in winter.
  expect(G.world.sun()!.ky).toBeCloseTo(-0.3, 2)
  t.date(3, 15)
  expect(G.world.sun()!.ky).toBeCloseTo(-0.42, 2)
  t.date(3, 15, 1, ['snow'])
  expect(G.world.sun()).toBeNull()
  t.date(0, 15)
  G.world.load('house')
  expect(G.world.sun()).toBeNull()
})
