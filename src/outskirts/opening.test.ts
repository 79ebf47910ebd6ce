/*
 * Checks what opens the road to the town, be it a sale, a talk or a save that already knows the
 * merchant or the town, and how shop fronts change with the hour. The tests act through the game's
 * own calls and then read the tile, the warps, the spoken lines or the sprite names.
 */
import { expect, test } from 'vitest'
import { game } from '../../tests/support/game'
import { G } from '../game'

/**
 * A tile in the closed column, solid until the road opens.
 */
const ROAD = [85, 30] as const
const ways = (): number => G.world.map!.triggers.filter(({ warp }) => warp.map === 'jiaowai').length

test('the first grain sold to the merchant has the cart moved, once and for all', () => {
  const t = game('yunxi')
  expect([G.world.tileSolid(...ROAD), ways()]).toEqual([true, 0])
  // The second sale must change nothing: still one way and one message.
  for (const _ of [1, 2]) {
    t.bag.soybean = 1
    G.market.deliver('soybean', 1)
  }
  expect([G.world.tileSolid(...ROAD), ways()]).toEqual([false, 1])
  expect(t.said.filter((text) => text.includes('板车'))).toHaveLength(1)
})

test('without flour, and with none to fetch, a word with the merchant does', () => {
  const t = game('yunxi')
  t.date(0, 12)
  G.scrolls.merchant = () => {}
  const merchant = { id: 'qianzhanggui', x: 0, y: 0 }
  const talk = (): boolean => {
    G.village.talk(merchant)
    return G.outskirts.opened()
  }
  // The talk fails in turn before the mill entry is done, with flour in the chest and with flour
  // in a crate; once both stores are empty it opens the road.
  expect(talk()).toBe(false)
  G.S.vq['mill'] = { step: 1, done: true }
  G.S.v181 = { chest: [{ id: 'flour', n: 1 }] }
  expect(talk()).toBe(false)
  G.S.v181 = {}
  G.S.v192.pieces = [{ id: 'crate', tx: 9, ty: 9, ori: 'h', inv: { flour: 1 } }]
  expect(talk()).toBe(false)
  G.S.v192.pieces = []
  expect(talk()).toBe(true)
})

test.each([
  ['who knows the merchant', { vrel: { qianzhanggui: { met: true } } }, true],
  ['who saved in the town', { map: 'jiaowai' }, true],
  ['a new game', {}, false],
])('%s finds the road as it should be', (_, had, open) => {
  game()
  const S = G.newState()
  // A damaged value counts as closed, since only a strict true is kept; the other fields of the
  // save then decide.
  Object.assign(S.v190.jw, { open: 'damaged' })
  expect(G.hooks.migrate(Object.assign(S, had)).v190.jw.open).toBe(open)
})

test('fronts follow the hours of their shops, and at night all boards are up', () => {
  game('jiaowai')
  const front = (shop: string): string => G.world.ents.find((e) => e.front === shop)!.t
  const at = (hour: number): void => {
    G.S.minutes = hour * 60
    G.world.time += 2
    G.outskirts.tick(0)
  }
  at(12)
  expect([front('yufeng'), front('B22')]).toEqual(['jw_B01', 'jw_B22'])
  at(6.1)
  expect(front('B22')).toBe('jw_B22_closed')
  // 19.6 is just past the 19.5 from which night() is true, so all three fronts are expected shut
  // together.
  at(19.6)
  expect([front('yufeng'), front('B22'), front('chalou')].every((t) => t.endsWith('_closed'))).toBe(true)
})
