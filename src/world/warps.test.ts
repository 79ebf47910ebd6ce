import { expect, test } from 'vitest'
import { cat } from '../../tests/support/cat'
import { MAPS } from '../data'
import { G } from '../game'

test.each([30, 60, 120])('at %i steps a second a running cat always gets out of the cabin', (fps) => {
  const house = MAPS.house!
  const stuck: number[] = []
  for (let start = 150; start < 170; start += 0.7) {
    const c = cat('house', false)
    G.world.map = house
    G.world.solid = house.solid.map((row) => Array.from(row, (tile) => tile === '1'))
    c.at(160, start, 'down')
    G.input.move.run = true
    c.run(1.5, [0, 1], fps)
    if (!(G.warp as unknown as { mock: { calls: unknown[][] } }).mock.calls.length) stuck.push(start)
  }
  expect(stuck).toEqual([])
  expect(G.warp).toHaveBeenCalledWith(house.triggers[0]!.warp)
})
