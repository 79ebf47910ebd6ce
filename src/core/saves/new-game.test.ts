/*
 * Checks the record that `G.newState` hands out: its starting values, that it shares nothing with
 * another game or the map, and that a second migration leaves it alone. The last test calls
 * `ensure` directly, with roots that are wrong or already filled.
 */
import { expect, test } from 'vitest'
import { G } from '../../game'
import { game } from '../../../tests/support/game'
import { MAPS } from '../../data'
import { ensure } from '../outskirts-root'
import type { State } from './state'

test('a new game begins with its tools, the shipped money and water, and the yard as the map has it', () => {
  game(null)
  const S = G.newState()
  expect(S).toMatchObject({ copper: 300, water: 60, energy: 270, minutes: 360, x: 512, y: 346, dir: 'down' })
  expect(S.inv).toHaveLength(24)
  expect(S.inv.slice(0, 5)).toEqual([
    { id: 'hoe', n: 1, dur: 150 },
    { id: 'can', n: 1 },
    { id: 'rod', n: 1, dur: 80 },
    { id: 'seed_radish', n: 5 },
    null,
  ])
  expect(S.farm.debris).toEqual(MAPS.farm!.debris)
  expect(Object.keys(S.farm.soil)).toHaveLength(12)
  // The fresh record sets only `wet` and `crop`; `fert` and `r` are added by the migration chain.
  expect(S.farm.soil['14,27']).toEqual({ wet: false, crop: null, fert: 50, r: {} })

  // two games share nothing, and neither shares anything with the map
  S.farm.debris[0]!.tx = 99
  S.farm.soil['11,25']!.wet = true
  const other = G.newState()
  // These are the map's own values; anything shared would show up as 99 or true.
  expect([other.farm.debris[0]!.tx, other.farm.soil['11,25']!.wet]).toEqual([28, false])
})

test('every record passes the migration twice without a change', () => {
  game(null)
  const once = JSON.stringify(G.newState())
  // Compared as text, so even a changed order of keys would fail.
  expect(JSON.stringify(G.hooks.migrate(JSON.parse(once)))).toBe(once)
})

test('the outskirts root is made whole and never replaced', () => {
  const branches = { veh: { own: {}, park: {}, store: {}, cargo: {} }, jw: {}, tj: {}, cats: {}, haul: {} }
  for (const v190 of [undefined, null, 7, 'x', []]) expect(ensure({ v190 } as never).v190).toEqual(branches)
  const kept = { ...branches, jw: { open: true }, veh: { ...branches.veh, on: 'trike' }, more: 1 }
  expect(ensure({ v190: structuredClone(kept) } as unknown as State).v190).toEqual(kept)
})
