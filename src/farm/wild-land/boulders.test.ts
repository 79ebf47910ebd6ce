/*
 * Plays the cat against boulders on a live farm: blows from below and above must be counted on the
 * right boulder, and taps left over after it bursts must not dig.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { G } from '../../game'

test.each([
  ['rock_big@960,400', 0, -1],
  ['rock_big@960,400', 0, 1],
  ['rock_big@144,704', 0, -1],
  ['rock_big@144,704', 0, 1],
  ['rock@1120,960', 0, -1],
  ['rock@1120,960', 0, 1],
])('a blow hits the boulder %s that stops the cat (%i, %i)', (key, dx, dy) => {
  const c = game('farm', { live: true })
  c.slots({ id: 'iron_spade', n: 1 })
  const [x, y] = key.split('@')[1]!.split(',').map(Number)
  // The cat starts 50 pixels short of the boulder, against its walking direction: with dy -1 and a
  // boulder at y 400 it stands at 450.
  c.at(x! - 50 * dx, y! - 50 * dy)
  c.run(1, [dx, dy])
  c.press('e')
  c.run(0.6, [0, 0])
  expect(G.S.farm.rocks.hits).toEqual({ [key]: 1 })
})

test('a tap too many at a boulder digs no canal in its place', () => {
  const c = game('farm', { live: true })
  c.slots({ id: 'iron_spade', n: 1 })
  G.S.recipes = ['canal']
  c.at(1000, 396, 'left')
  const tap = (n: number): string[] => {
    for (; n > 0; n--) {
      c.press('e')
      c.run(0.63)
    }
    return Object.keys(G.S.farm.canal)
  }
  expect([tap(7), G.S.farm.rocks.gone]).toEqual([[], ['rock_big@960,400']])
  c.run(0.5)
  expect(tap(1)).toHaveLength(1)
})
