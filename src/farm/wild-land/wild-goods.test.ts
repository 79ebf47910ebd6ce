/*
 * Plays the farm's wild harvests through the real game: rocks, bamboo shoots, tea and winter
 * shoots, with a check on the date of the winter seeds. A fresh game and a loaded farm precede
 * each test. The tests act on entities found by their `act`, then read the last message, the bag
 * and the entities that are left. Where the date matters, the farm is loaded again after it is
 * set.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'

let Y: GameTest
beforeEach(() => {
  Y = game('farm')
  G.world.load('farm')
})
const [SPRING, SUMMER, AUTUMN, WINTER] = [0, 1, 2, 3]
const all = (act: string): Entity[] => G.world.ents.filter((e) => e.act === act)
const say = (): string => Y.said.at(-1)!
/**
 * Entities fetched before this call belong to the earlier load, so the tests look them up again
 * afterwards.
 */
const on = (season: number, day: number): void => {
  Y.date(season, day)
  G.world.load('farm')
}

test('boulders crack blow by blow and stay broken', () => {
  // The 4 pixels lift a foot point off the tile border: y 960 gives row 29, where a plain division
  // would give 30.
  const rock = (x: number, y: number) => G.boulders.rockAt!(Math.floor(x / 32), Math.floor((y - 4) / 32))
  const [small, big] = [rock(1120, 960)!, rock(960, 400)!]
  expect([small.t, big.t]).toEqual(['rock', 'rock_big'])
  const hit = (tool: string, e = small): string => {
    const [tx, ty] = [Math.floor(e.x / 32), Math.floor((e.y - 4) / 32)]
    // The label has to be read before the blow, because it counts the blows already struck.
    const { label } = G.hooks.preview(tool, tx, ty)!
    G.hooks.useItem({ id: tool, n: 1 }, tx, ty)
    return `${label} ${say()}`
  }
  // Blows carry over between tools while the total depends on the tool: after two with the spade,
  // the hoe shows 2/4.
  expect([hit('iron_spade'), hit('iron_spade'), hit('hoe')]).toEqual([
    '敲碎石头 咔··',
    '敲碎石头（1/3） 咔·',
    '敲碎石头（2/4） 咔·',
  ])
  expect(hit('iron_spade')).toMatch(/^敲碎石头（3\/3） \+[23] 石子$/)
  expect(hit('hoe', big)).toBe('锄头凿不动 · 要铁锹 这块大石头太硬，锄头凿不动。要一把铁锹。')
  for (let i = 0; i < 5; i++) hit('iron_spade', big)
  expect(Y.bag.stone).toBeGreaterThanOrEqual(7)
  G.world.load('farm')
  expect(G.world.ents.filter((e) => e.t.startsWith('rock')).map((e) => e.x)).toEqual([144])
})

test('four shoot plots, far apart, in the open; each grows again after two days', () => {
  const plots = G.S.feedback225.shoots!.farm!.plots
  expect(plots).toHaveLength(4)
  // Slicing from `i + 1` compares each pair once, six pairs for four plots.
  for (const [i, a] of plots.entries())
    for (const b of plots.slice(i + 1)) expect(Math.hypot(a.x - b.x, a.y - b.y)).toBeGreaterThanOrEqual(2.5)
  const shoots = (): number => all('shoot225').length
  G.acts.run(all('shoot225')[0]!)
  expect([say(), shoots()]).toEqual(['采到竹笋，两天后这里会再长出来。', 3])
  on(SPRING, 2)
  expect(shoots()).toBe(3)
  on(SPRING, 3)
  expect(shoots()).toBe(4)
  // Tilling a plot takes its shoot away, so winter shows three.
  Y.till(plots[1]!.x, plots[1]!.y)
  on(WINTER, 1)
  expect([shoots(), all('shoot225')[0]!.t]).toEqual([3, 'wintershoot220'])
  // A returned 1 stands for one piece that did not fit; the shoot must then stay in the ground.
  G.inv.add = () => 1
  G.acts.run(all('shoot225')[0]!)
  expect([say(), shoots()]).toEqual(['行囊装不下，先腾出空间。', 3])
})

test('six tea bushes a day, the fine leaves first', () => {
  expect(all('teapick')).toEqual([])
  on(SPRING, 19)
  const bushes = all('teapick')
  expect(bushes).toHaveLength(45)
  for (const bush of bushes.slice(0, 7)) G.acts.run(bush)
  expect([Y.bag.tea_leaf, say()]).toEqual([6, '【今天采了 6 株，够一锅了。明天再来。】'])
  // The daily limit is reached as well here, yet the bush's own refusal comes first.
  G.acts.run(bushes[0]!)
  expect(say()).toBe('【这株的嫩芽今天摘过了，留几个让它长。】')
  // The last tea day, so the message no longer invites the cat back tomorrow.
  on(SPRING, 23)
  for (const bush of all('teapick').slice(0, 7)) G.acts.run(bush)
  expect(say()).toBe('【今天采了 6 株，够一锅了。】')
  on(SPRING, 20)
  G.inv.add = () => 1
  G.acts.run(all('teapick')[0]!)
  // The label is unchanged because a pick that found no room must not mark the bush.
  expect(G.hooks.label(all('teapick')[0]!)).toBe('采茶')
  on(SPRING, 24)
  expect(all('teapick')).toEqual([])
})

test('winter shoots under the bamboo, twice a day', () => {
  on(WINTER, 6)
  Y.bag.iron_spade = 1
  const clump = all('bamboo')[0]!
  for (let i = 0; i < 2; i++) {
    G.acts.run(clump)
    Y.pick('挖冬笋')
  }
  expect([Y.bag.winter_shoot, G.hooks.label(clump)]).toEqual([2, '砍青竹'])
})

test('the miller speaks of winter crops from the middle of the first summer', () => {
  const due = (season: number, day: number, year = 1): boolean => {
    Y.date(season, day, year)
    return G.calendar.winterSeedsDue()
  }
  expect([due(SUMMER, 14), due(SUMMER, 15), due(AUTUMN, 1), due(SPRING, 1, 2)]).toEqual([
    false,
    true,
    true,
    true,
  ])
})
