/*
 * Installs small units on a test game and calls the wrapped hooks directly. They show that a unit
 * answers for its own kinds, items or maps, hands the rest to what was there before, and that a
 * callback which throws costs only a warning.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../tests/support/game'
import type { Act } from '../data/acts'
import { G } from '../game'
import type { Entity } from '../world/world.types'
import { itemUses, loadStep, things } from './declare'
import { installAll, installer } from './units'

const broken = (): never => {
  throw new Error('broken')
}

test('a thing answers for its kind, hands on what it leaves, and fails alone', () => {
  const t = game()
  const below = vi.fn(() => true)
  // Has to be set before installAll, since the unit wraps the hook it finds.
  G.hooks.act = below
  const use = vi.fn(() => false)
  installAll([
    installer('v226_catalog', (u) =>
      things(u, {
        chest: { label: ({ id }) => (id ? '开箱子' : null), use },
        bed: { label: '躺一躺', use: broken },
      }),
    ),
  ])
  const e = (act: Act, id?: string): Entity => t.put('stone', 400, 400, { act, id })
  expect([e('bed'), e('chest', 'a'), e('chest'), e('sign')].map(G.hooks.label)).toEqual([
    '躺一躺',
    '开箱子',
    null,
    null,
  ])
  // A use that throws still counts as an answer, so the press doesn't fall through to `below`.
  expect([G.hooks.act(e('bed')), below.mock.calls.length]).toEqual([true, 0])
  expect(t.warned.splice(0)).toEqual(['use of bed Error: broken'])
  // `use` says false, so `below` is asked and its true becomes the result.
  expect([G.hooks.act(e('chest')), use.mock.calls.length, below.mock.calls.length]).toEqual([true, 1, 1])
})

test('an item says what it would do, refuses with its reason, and leaves other tiles alone', () => {
  const t = game()
  const act = vi.fn()
  installAll([
    installer('v226_catalog', (u) =>
      itemUses(u, {
        stone: {
          plan: (tx) => (tx > 8 ? null : { ok: tx < 5, label: '垫石头', why: '这里垫不了石头。' }),
          act,
        },
      }),
    ),
  ])
  expect(G.hooks.preview('stone', 3, 4)).toEqual({
    ...{ tx: 3, ty: 4, item: 'stone', kind: 'stone' },
    ...{ ok: true, label: '垫石头', why: '这里垫不了石头。' },
  })
  const slot = { id: 'stone', n: 1 }
  // Column 3 acts, column 6 refuses with its reason but still takes the press, and column 9 has no
  // plan and is passed on.
  expect([3, 6, 9].map((tx) => G.hooks.useItem(slot, tx, 4))).toEqual([true, true, false])
  expect([act.mock.calls.length, t.said, t.sounds]).toEqual([1, ['这里垫不了石头。'], ['fail']])
})

test('a broken step of a map load costs only itself', () => {
  const t = game()
  const after = vi.fn()
  installAll([
    installer('v226_catalog', (u) => {
      loadStep(u, '*', 'broken step', broken)
      loadStep(u, ['house', 'yunxi'], 'lanterns', after)
    }),
  ])
  G.world.load('house')
  G.world.load('farm')
  // The broken step warns on both loads; the lanterns, declared after it, still run for the house
  // alone.
  expect([after.mock.calls.length, t.warned.splice(0).length]).toEqual([1, 2])
})
