/*
 * Plays the wear of picks through a whole test game: blows dull a pick, a whetstone sharpens it,
 * and a worn-out one still opens soft earth or the last way out. The tests fill the bag with
 * `t.slots`, drive the game through `G` and read back the bag, the tiles or the last toast. Energy
 * is topped up before the blows in the first three tests, so that tiredness can't spoil the
 * counts.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { G } from '../../game'
import { K } from '../floor/floor.types'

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
  // Blow 204 leaves 12 points, and 36 more blows take those, so a point goes every third blow: 204
  // blows took 68 points, and the pick began with 80.
  strike(1)
  expect([pick!.dur, t.said.at(-1)]).toEqual([12, '「铜镐」刃口钝了。拿磨刀石磨一磨，或找秦铁匠修。'])
  strike(36)
  expect([pick!.dur, t.said.at(-1)]).toEqual([0, '「铜镐」卷刃了！磨一磨或找秦铁匠修。'])
  // The array is filled in order, so the refused swing has to come before its toast is read.
  // `bestPick` then passes over the worn-out copper pick.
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

test('a worn-out pick still breaks soft earth: no fallen roof walls the cat in', () => {
  const t = game('houshan')
  G.mine.buildMap(1)
  G.world.load('mine')
  t.slots({ id: 'copper_pick', n: 1, dur: 0 })
  t.at(300, 560, 'right')
  const [x, y] = G.player.targetTile()
  const struck = (kind: number): boolean => {
    G.mine.T[G.mine.idx(x, y)] = kind
    G.S.energy = 100
    for (let i = 0; i < 6; i++) G.mine.swing()
    return G.mine.kindAt(x, y) === K.FLOOR
  }
  expect([struck(K.DIRT), struck(K.ROCK)]).toEqual([true, false])
})

test('a cat that is walled in gets out through the rock, with a worn-out pick or with its paws', () => {
  const t = game('houshan')
  G.mine.buildMap(32)
  G.world.load('mine')
  const strikes = (id: string | null, dur = 0, behind: number = K.HARD): number => {
    t.slots(id ? { id, n: 1, dur } : null)
    G.mine.T.fill(K.FLOOR)
    // A ring of hard rock round tile 20, 15, whose west side then becomes `behind`. The cat looks
    // east, so the count ends when tile 21, 15 is open; 0 means that eight presses didn't open it.
    for (let i = -1; i <= 1; i++) for (let j = -1; j <= 1; j++) G.mine.T[G.mine.idx(20 + i, 15 + j)] = K.HARD
    G.mine.T[G.mine.idx(20, 15)] = K.FLOOR
    G.mine.T[G.mine.idx(19, 15)] = behind
    t.at(20.5 * 32, 15.8 * 32, 'right')
    for (let n = 1; n < 9; n++) {
      G.S.energy = 100
      G.player.smart()
      if (G.mine.kindAt(21, 15) === K.FLOOR) return n
    }
    return 0
  }
  // Paws strike under the name of the copper pick, hence 6 for both.
  expect([strikes('steel_pick'), strikes('copper_pick', 9), strikes(null)]).toEqual([3, 6, 6])
  // softer ground is the way out
  const soft = [strikes('steel_pick', 0, K.DIRT), strikes('copper_pick', 9, K.ROCK), strikes(null, 0, K.DIRT)]
  expect(soft).toEqual([0, 0, 0])
})

test('with gear in hand, too, the button does what the hint over a thing promises', () => {
  const t = game('houshan')
  G.mine.buildMap(1)
  G.world.load('mine')
  const used: unknown[] = []
  G.acts.run = (e) => void used.push(e.act)
  const ladder = G.world.ents.find((e) => e.act === 'm7_up')!
  for (const id of ['whetstone', 'iron_prop']) {
    t.slots({ id, n: 1 }, { id: 'copper_pick', n: 1, dur: 9 })
    t.at(ladder.x, ladder.y + 24, 'up')
    expect(G.player.probe()?.label).toBe('爬上去，回山里')
    G.player.smart()
    // Farther from the ladder and looking away, the cat has nothing ahead that answers, so this
    // press reaches the item in hand.
    t.at(ladder.x, ladder.y + 40, 'down')
    G.player.smart()
    expect([id, t.bag[id]]).toEqual([id, 0])
  }
  expect(used).toEqual(['m7_up', 'm7_up'])
})
