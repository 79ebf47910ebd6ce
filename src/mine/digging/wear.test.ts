import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { G } from '../../game'

test('a pick lasts 240 blows, then a whetstone brings it back', () => {
  const t = game()
  t.slots({ id: 'copper_pick', n: 1 }, { id: 'whetstone', n: 1 }, { id: 'iron_pick', n: 1, dur: 119 })
  const [pick] = G.S.inv
  const strike = (n: number): void => {
    for (let i = 0; i < n; i++) {
      G.S.energy = 200
      const [x, y] = [Math.floor(G.player.x / 32), Math.floor((G.player.y - 4) / 32)]
      G.mine.hit(x, y, 'copper_pick')
    }
  }
  strike(203)
  expect(t.said).toEqual([])
  strike(1)
  expect([pick!.dur, t.said.at(-1)]).toEqual([12, '「铜镐」刃口钝了。拿磨刀石磨一磨，或找秦铁匠修。'])
  strike(36)
  expect([pick!.dur, t.said.at(-1)]).toEqual([0, '「铜镐」卷刃了！磨一磨或找秦铁匠修。'])
  expect([G.mine.swing(), t.said.at(-1), G.mine.bestPick()]).toEqual([
    true,
    '「铜镐」卷刃了，拿磨刀石磨一磨（选中磨刀石再按一下），或者找秦铁匠修。',
    'iron_pick',
  ])
  // the one in hand goes first
  G.mineTrade.grind()
  expect([pick!.dur, G.S.inv[1]]).toEqual([25, null])
  t.slots({ id: 'whetstone', n: 1 }, { id: 'steel_pick', n: 1 })
  G.mineTrade.grind()
  expect([t.bag['whetstone'], t.said.at(-1)]).toEqual([1, '镐的刃口好好的，不用磨。'])
})
