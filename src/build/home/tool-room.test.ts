/*
 * Plays the tool room as a cat would: it walks in from the farm, furnishes floor and wall, takes
 * pieces back and saves. Each test starts on a fresh game, and pieces go in through placeOn, so
 * the checks cover the saved list as well as the entities made from it.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { dark, into, live } from '../../../tests/support/room'
import { G } from '../../game'
import { putSite } from '../sites'
import { placeOn, tileFree } from './placing'
import { pieces } from './tool-room.state'

let t: GameTest
beforeEach(() => {
  t = game()
})
/**
 * Sets the bag's count to one instead of adding, so a piece that was just used up can be placed
 * again.
 */
const bring = (id: string, ...tile: [number, number]): void => {
  t.bag[id] = 1
  G.furnisher.startPlace(id, 'bag')
  placeOn(...tile)
}

test('the shed is entered by its front and left where it stands now', async () => {
  G.world.load('farm')
  putSite('tool226', { x: 400, y: 640 })
  G.world.load('farm')
  t.at(400, 652, 'up')
  expect(G.player.probe()?.label).toBe('进工具房')
  t.at(430, 652, 'up')
  expect(G.player.probe()?.label).not.toBe('进工具房')
  await into('toolroom193')
  expect(G.world.ents.flatMap((e) => G.hooks.label(e) ?? [])).toEqual([
    '工具架 · 0/24格',
    '工具柜 · 0/32格',
    '木格架 · 0/24格',
  ])
  // The way out follows the shed: its foot at 640 plus 36 gives 676, not the target written in the
  // room's exit.
  t.at(224, 280, 'down')
  live(t, 0.2, [0, 0])
  live(t, 0.2, [0, 1])
  await dark()
  expect([G.world.id, G.player.x, G.player.y]).toEqual(['farm', 400, 676])
})

test('the same piece stands there twice, moves and comes back; door, bins and cat stay free', async () => {
  await into('toolroom193')
  t.bag['furn_round_chair'] = 1
  G.furnisher.startPlace('furn_round_chair', 'bag')
  const free = ([x, y]: readonly [number, number]) => tileFree(x, y)
  expect(
    (
      [
        [3, 3],
        [7, 7],
        [6, 8],
        [5, 1],
        [0, 5],
      ] as const
    ).map(free),
  ).toEqual(Array(5).fill(false))
  placeOn(3, 5)
  bring('furn_round_chair', 3, 5)
  expect([t.said.at(-1), pieces().length]).toEqual(['这里放不下，请留出门口与柜架。', 1])
  // The refused chair is still in hand, so this puts that one down elsewhere.
  placeOn(9, 5)
  bring('furn_scroll_art', 3, 1)
  bring('furn_rug_blue', 9, 5)
  expect(pieces().map(({ id, x, y }) => [id, x, y])).toEqual([
    ['furn_round_chair', 112, 188],
    ['furn_round_chair', 304, 188],
    ['furn_scroll_art', 112, 62],
    ['furn_rug_blue', 304, 188],
  ])
  // Looked up anew each time, for the numbers move: with the first chair gone, the second becomes
  // 0 and the scroll 1.
  const shown = (nth: number) => G.world.ents.find((e) => e.nth === nth)!
  G.acts.run(shown(0))
  t.pick('收进行囊')
  expect([t.bag['furn_round_chair'], pieces()[0]!.x, shown(1).furn]).toEqual([1, 304, 'furn_scroll_art'])
  G.acts.run(shown(0))
  t.pick('挪个位置')
  placeOn(10, 5)
  expect([pieces().length, pieces()[0]!.x]).toEqual([3, 336])

  t.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  G.acts.run(shown(0))
  t.pick('收进行囊')
  expect([t.said.at(-1), pieces().length]).toEqual(['行囊满了。', 3])
})

test('a save keeps the room, also one whose places are damaged', async () => {
  await into('toolroom193')
  bring('furn_yarn_ball', 5, 6)
  G.save.write('test')
  const { S } = G.save.read()!
  // Only x is spoilt, yet the piece gets both coordinates of the middle: y goes from 220 to 188.
  Object.assign(S.v192.shedFurn![0]!, { x: null })
  const back = G.hooks.migrate({ ...S, x: Number.NaN })
  expect([back.map, back.x, back.y]).toEqual(['toolroom193', 224, 7.6 * 32])
  expect(back.v192.shedFurn).toEqual([{ id: 'furn_yarn_ball', x: 224, y: 188 }])
})

test('a pair of couplets keeps the wall on which both halves hang, and leaves room between them', async () => {
  await into('toolroom193')
  bring('furn_couplets', 2, 1)
  t.bag['furn_scroll_art'] = 1
  G.furnisher.startPlace('furn_scroll_art', 'bag')
  const free = (): number[] => Array.from({ length: 14 }, (_, tx) => tx).filter((tx) => tileFree(tx, 1))
  // Column 2 is free between the halves and 3 is not; 5 to 8 are the window. A second pair also
  // loses 9, where its left half would hang in the window.
  expect(free()).toEqual([2, 4, 9, 10, 11])
  placeOn(2, 1)
  t.bag['furn_couplets'] = 1
  G.furnisher.startPlace('furn_couplets', 'bag')
  expect(free()).toEqual([10, 11])
})

test('what was put down before a rug lies on it, not under it', async () => {
  await into('toolroom193')
  bring('furn_yarn_ball', 5, 6)
  bring('furn_rug_blue', 5, 6)
  expect(G.world.ents.flatMap((e) => e.furn ?? [])).toEqual(['furn_rug_blue', 'furn_yarn_ball'])
})
