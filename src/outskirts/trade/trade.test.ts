/*
 * Plays the haulage through the real shop door and checks the price rules over all counters. Each
 * test begins with a new game in which the cat owns a cart and is pushing it, since `accept` and
 * `deliver` both refuse otherwise.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import { accept, jobsOfDay } from './haul'
import { shopOf, takes } from './prices'

let t: GameTest
beforeEach(() => {
  t = game('jiaowai')
  G.vehicles.state().own.cart = 1
  G.vehicles.pushing = () => 'cart'
})
/**
 * Empties what was said before, and returns a copy that the next call can't clear.
 */
const door = (id: string): string[] => {
  t.said.length = 0
  G.outskirts.hooks.shop(id)
  return [...t.said]
}

test('the day draws the same three loads everywhere', () => {
  // Fixed results: a change to the drawing of jobs or to their order in the table shows here.
  const days: [year: number, season: number, day: number, jobs: string][] = [
    [1, 0, 1, 'g3 v2 b3'],
    [1, 0, 2, 'g1 v1 b1'],
    [2, 0, 1, 'g2 v1 b5'],
  ]
  for (const [year, season, day, jobs] of days) {
    Object.assign(G.S, { year, season, day })
    expect(
      jobsOfDay()
        .map(({ id }) => id)
        .join(' '),
    ).toBe(jobs)
  }
})

test('a load is paid at its door on its day, at any hour, the first one with a tip', () => {
  const rows = (): number => G.village.questRows().filter(({ name }) => name === '货运委托').length
  // Taken by id, so it needn't be among the day's three.
  accept('g1')
  expect([G.vehicles.cargo(), rows()]).toEqual([{ cargo_grain: 8 }, 1])
  accept('g2')
  expect(t.said.at(-1)).toBe('手上还有一单没送完。')
  G.S.minutes = 23 * 60
  G.S.copper = 0
  expect(door('guangyuan')).toEqual(['门板上着，6:30 开门。'])
  door('hengchang')
  // 8 pieces at 22 are 176, and the first delivery adds 60: 236.
  expect([G.S.copper, G.vehicles.cargoN(), G.outskirts.haul().active, rows()]).toEqual([236, 0, null, 0])

  accept('b5')
  // The load is now a day old. `deliver` expires it before it looks at the shop, so the message
  // comes first and the count stays at 1.
  G.S.day++
  expect(door('B23')[0]).toBe('货运委托过期了，货被货栈收回。')
  expect([G.vehicles.cargoN(), G.outskirts.haul().count]).toEqual([0, 1])
})

test('no counter gives more for a thing than another one asks', () => {
  const { shops, stalls, fair } = DATA.v190
  const ids = [
    ...Object.keys(shops),
    ...Object.keys(stalls).map((id) => `stall:${id}`),
    ...Object.keys(fair.names).map((id) => `fair:${id}`),
  ]
  // The lowest asking price for each item over shops, stalls and merchants together.
  const least: Record<string, number> = {}
  for (const id of ids)
    for (const [item, price] of Object.entries(shopOf(id)!.sells ?? {}))
      least[item] = Math.min(price, least[item] ?? Infinity)
  for (const id of ids)
    for (const [item, price] of takes(shopOf(id)!)) {
      expect(DATA.items[item]?.sell).toBeGreaterThan(0)
      expect(price, `${item} at ${id}`).toBeLessThanOrEqual(
        Math.min(least[item] ?? Infinity, DATA.items[item]!.price ?? Infinity),
      )
    }
  expect(takes(shopOf('stall:P12d')!).get('iron_ingot')).toBe(90)
  expect(takes(shopOf('hengchang')!).get('millet')).toBe(31)
})
