/*
 * Checks that ore moves between bag and crate without loss under the limits of weight and slots,
 * and that the yard's shed offers the crate once the gate is open.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { G } from '../../game'
import { put, putAll, take } from './stash'

test('the crate gives what the arms can carry and loses nothing', () => {
  const t = game()
  const { stash } = G.mine.Q()
  Object.assign(stash, { iron_ore: 50, copper_ingot: 20 })
  t.bag['coal'] = 30
  // The 30 coal leave room for 10 of the 50 iron ore.
  expect([take('iron_ore', 99999), t.bag['iron_ore'], stash['iron_ore']]).toEqual([true, 10, 40])
  expect([take('iron_ore', 1), t.said.at(-1)]).toEqual([false, '随身负重已满，先卸下矿料。'])
  // Ingots still fit under a full ore load, and the emptied id vanishes from the stash.
  expect([take('copper_ingot', 99999), t.bag['copper_ingot'], stash]).toEqual([true, 20, { iron_ore: 40 }])
  put('coal', 1)
  expect([t.bag['coal'], stash['coal']]).toEqual([29, 1])
  putAll()
  expect([{ ...t.bag }, G.mine.stashCount()]).toEqual([{}, 100])

  // Hoes fill the slots, so all five coal stay behind.
  t.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  take('coal', 5)
  expect([stash['coal'], t.said.at(-1)]).toEqual([30, '行囊容量不足，未取出的矿料仍留在箱内。'])
})

test('the yard’s shed has the crate too once the gate is open', () => {
  const t = game()
  const shed = t.put('storage', 300, 300, { act: 'storage' })
  expect(G.hooks.label(shed)).toBe('木料棚')
  G.mine.Q().gateOpen = true
  expect(G.hooks.label(shed)).toBe('木料棚 · 矿料箱')
  G.acts.run(shed)
  expect(t.options()).toEqual(['矿料箱', '看看木料棚', '算了'])
})
