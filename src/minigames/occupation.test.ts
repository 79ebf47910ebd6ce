/*
 * Checks that an occupation holds the cat still while its update runs, and that whatever is broken
 * off gets its end called once.
 */
import { expect, test } from 'vitest'
import { game } from '../../tests/support/game'
import { G } from '../game'

test('a busy cat takes no steps of its own until it is done, called away or carried to another map', () => {
  const t = game()
  t.at(600, 600)
  let steps = 0
  const ended: string[] = []
  const rod = { update: () => void steps++, end: () => void ended.push('rod') }
  const stove = { end: () => void ended.push('stove') }
  G.occupation.begin(rod)
  t.run(0.5, [1, 0])
  expect([G.player.x, steps > 20]).toEqual([600, true])

  G.occupation.begin(stove)
  // The rod was already replaced, so this late call must neither clear the stove nor end the rod
  // again.
  G.occupation.done(rod)
  expect([G.occupation.now, ended]).toEqual([stove, ['rod']])
  G.world.load('house')
  expect([G.occupation.now, ended]).toEqual([null, ['rod', 'stove']])
  G.world.load('farm')
  t.at(600, 600)
  t.run(0.5, [1, 0])
  expect(G.player.x).toBeGreaterThan(620)
})
