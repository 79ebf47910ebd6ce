/*
 * Checks how the wild land is laid, which tiles can be tilled, and what clearing a piece of debris
 * gives and leaves behind. The layout is compared with fixed values, so a change to the hash or
 * its use shows up here. The clearing tests call `clearDebris` directly and then look at the bag,
 * the saved debris and the world's index.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { wildHash } from './wild-land'

let Y: GameTest
beforeEach(() => {
  Y = game()
})

test('the wild land is the same in every game, and laid once', () => {
  // Pinned results: another hash would lay a different yard in new games.
  expect(wildHash(0, 0, 1)).toBeCloseTo(0.009705, 6)
  expect(wildHash(10, 50, 2)).toBeCloseTo(0.796613, 6)
  game(null)
  G.S.farm.debris = []
  G.world.load('farm')
  const { debris } = G.S.farm
  expect(debris.slice(0, 6).map((d) => `${d.t} ${d.tx},${d.ty}`)).toEqual([
    'stone 2,44',
    'weed1 3,44',
    'weed2 7,44',
    'weedbig0 10,44',
    'weedbig0 11,44',
    'twig 17,44',
  ])
  expect(debris).toHaveLength(172)
  // The list is empty again, but the yard already counts as laid, so the second load must add
  // nothing.
  G.S.farm.debris = []
  G.world.load('farm')
  expect(G.S.farm.debris).toEqual([])
})

test('every free grass tile can be tilled, and a refusal says why', () => {
  // Each tile from 5 to 9 in row 5 gets its own obstacle. Tile 5 has both a path and a canal, and
  // the path's reason wins.
  G.yard.st()!.paths['5,5'] = 'dirt'
  G.S.farm.canal['5,5'] = { silt: 0 }
  G.S.farm.canal['6,5'] = { silt: 0 }
  Y.put('tree_big', 7 * 32 + 16, 5 * 32 + 28)
  Y.put('cart', 8 * 32 + 16, 5 * 32 + 28)
  Y.till(9, 5)
  const { reason, canTill } = G.farm
  expect([reason(57, 55), canTill(57, 55)]).toEqual(['', true])
  // A tilled tile cannot be tilled again, yet gives no reason; an empty reason alone does not mean
  // yes.
  expect([reason(9, 5), canTill(9, 5)]).toEqual(['', false])
  expect([1, 5, 6, 7, 8, 50].map((tx) => reason(tx, 5))).toEqual([
    '道路、河岸和林地不能开垦。',
    '这格铺了小路，要种地先用锄头把路收起来。',
    '这是水渠，不能开垦（要改回耕地先用锄头填平）。',
    '「大树」占着这一格，换一格开垦吧。',
    '「东西」占着这一格，换一格开垦吧。',
    '这里不能开垦。',
  ])
})

test('clearing gives the same every time', () => {
  const ref = { t: 'stump1', tx: 3, ty: 3 }
  // The list and the entity share one object, because clearing finds the record by identity.
  G.S.farm.debris = [ref]
  G.player.clearDebris({ x: 0, y: 0, dtype: 'stump', ref } as Entity)
  expect([Y.bag.wood, Y.said, G.S.farm.debris, G.S.stats.cleared]).toEqual([3, ['+3 木柴'], [], 1])
})

test('a cleared piece leaves the index as a full rebuild would make it, without one', () => {
  Y = game('farm')
  G.world.load('farm')
  const rebuild = vi.spyOn(G.world, 'rebuild')
  for (const e of G.world.ents.filter((one) => one.kind === 'debris').slice(0, 40)) G.player.clearDebris(e)
  expect(rebuild).not.toHaveBeenCalled()
  // Empty buckets are left out, so one that was emptied by removals does not count as a
  // difference.
  const filled = () => Object.entries(G.world.buckets).filter(([, bucket]) => bucket.length)
  const left = new Map(filled())
  G.world.rebuild()
  expect(left).toEqual(new Map(filled()))
})
