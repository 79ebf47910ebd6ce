/*
 * Tests how the teacher trades his two books for fish and how the boy hints at them.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../../tests/support/game'
import { G } from '../../../game'

let t: GameTest
beforeEach(() => {
  t = game('yunxi')
  G.S.vq = { cloth: { step: 0 }, dragonfly: { step: 0 } } // with full hands nobody asks the cat for more
  for (const id of ['shen', 'xiaoman']) G.people.meet(id)
})

test('three of the cheapest fish buy both books, once; with a full bag they wait', () => {
  // One stack and 23 hoes fill the bag. Two fish are too few, so they stay.
  t.slots({ id: 'fish_crucian', n: 2 }, ...Array(23).fill({ id: 'hoe', n: 1 }))
  t.talk('shen')
  if (t.options().includes('不聊了')) t.pick('不聊了')
  t.pick('把鱼递给先生')
  expect([t.bag.fish_crucian, G.S.v182]).toEqual([2, { hint: 0, shen: 0, remind: -1 }])
  t.slots({ id: 'fish_crucian', n: 2 }, { id: 'fish_minnow', n: 5 }, ...Array(22).fill({ id: 'hoe', n: 1 }))
  G.teacher.give(G.village.people.find((p) => p.id === 'shen')!)
  // Five minnows less three leave two, and the crucian carp aren't touched. No slot comes free, so
  // both books wait in the store.
  expect([t.bag.fish_crucian, t.bag.fish_minnow, G.safeStore.pend()]).toEqual([
    2,
    2,
    { village_book: 1, people_book: 1 },
  ])
  G.S.rewards0180 = {}
  expect(t.talk('shen')).not.toContain('把鱼递给先生')
})

test('the boy tells of the books once his toy is back, and then now and then', () => {
  G.S.vq['dragonfly'] = { step: 1, done: true }
  G.S.v1179 = { tour: { index: 3, route: [], x: 0, y: 0, done: true } }
  expect(t.talk('xiaoman').at(-1)).toBe('【先生爱鱼，册子在书箱里……记下了。】')
  // Thirty talks in a row must bring the hint exactly once.
  const again = Array.from({ length: 30 }, () => t.talk('xiaoman')[0]).filter((line) =>
    line?.startsWith('对了对了'),
  )
  expect(again).toHaveLength(1)
})
