/*
 * Steers the cat behind a building and out again, expecting no message on the way, so that the
 * rescue doesn't lift out a cat that can leave alone.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { G } from '../../game'

test('a cat that walked behind the school by itself is left there, and walks out again', () => {
  const c = game('yunxi', { live: true })
  c.at(1264, 359, 'left')
  for (const way of [
    [-1, 0],
    [0, -1],
    [1, 0],
    [1, 0],
  ] as const)
    c.run(2.5, way)
  expect(c.said).toEqual([])
  expect(Math.round(G.player.y)).toBe(209)
  c.run(3, [-1, 0])
  c.run(2.5, [0, 1])
  expect(G.player.y).toBeGreaterThan(350)
})
