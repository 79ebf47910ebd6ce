/*
 * Checks that a cat running down from 29 slightly different starting points in the cabin sets off
 * the map's first trigger at 30, 60 and 120 steps a second, with warp itself replaced.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../tests/support/game'
import { MAPS } from '../data'
import { G } from '../game'

test.each([30, 60, 120])('at %i steps a second a running cat always gets out of the cabin', (fps) => {
  const stuck: number[] = []
  for (let start = 150; start < 170; start += 0.7) {
    const c = game('house')
    const warp = vi.spyOn(G, 'warp').mockReturnValue()
    c.at(160, start, 'down')
    G.input.move.run = true
    c.run(1.5, [0, 1], fps)
    if (!warp.mock.calls.length) stuck.push(start)
  }
  expect(stuck).toEqual([])
  expect(G.warp).toHaveBeenCalledWith(MAPS.house!.triggers[0]!.warp)
})
