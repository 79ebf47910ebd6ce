/*
 * Checks by a table of houses, people and hours when a building counts as lit. Each row puts its
 * own people into the village and sets the clock before it asks.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import type { Folk } from '../../village/people/people.types'
import { G } from '../../game'
import { atHome } from './windows'

test('a window is lit while somebody is at home, and nobody in the village sits up after midnight', () => {
  game('yunxi')
  const someone = (id: string, inside: boolean): Folk => ({ id, inside }) as Folk
  const lit = (house: string): boolean => atHome(G.world.ents.find((e) => e.id === house || e.t === house)!)
  for (const [house, people, hour, is] of [
    ['liuhome', [someone('liuqing', true)], 20, true],
    ['liuhome', [someone('liuqing', false)], 20, false],
    ['liuhome', [someone('liuqing', true)], 23.3, false],
    ['liuhome', [someone('liuqing', true)], 24.5, false],
    ['liuhome', [someone('liuqing', true)], 13, false], // day
    ['v_shop_afu', [someone('afu', true)], 21, true],
    ['v_wine', [someone('xusilang', false)], 22.9, true],
    ['v_wine', [someone('xusilang', true)], 22.9, false],
    ['v_wine', [someone('xusilang', false)], 23, false],
    ['zhou', [], 22, true],
    ['zhou', [], 22.5, false],
  ] as const) {
    G.village.people = [...people]
    // Hours aren't wrapped at midnight: 24.5 becomes 1470 minutes, which must still count as late
    // evening and not as early morning.
    G.S.minutes = hour * 60
    expect(lit(house), `${house} at ${hour}, ${people[0]?.inside}`).toBe(is)
  }
  // On the farm neither people nor the hour decide, only darkness and the type "house", so 25:00
  // is still lit.
  G.world.load('farm')
  G.S.minutes = 25 * 60
  expect(lit('house')).toBe(true)
})
