/*
 * Checks the store, and the fair and merchant beside it, through the game object `G`: opening
 * hours, goods on offer, limits of a deal, prices and dates. Each test gets its own game from
 * `beforeEach`, then sets date, purse and bag by hand. Within a test the steps build on each
 * other, so their order matters.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../../tests/support/game'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { buyHere, onOffer, presold, sell } from './store'

let T: GameTest
beforeEach(() => {
  T = game()
})

test('a villager with a store opens it by the clock; others have nothing to offer', () => {
  // With these three in the bag the store has no replacements to offer, and the options below stay
  // at three.
  for (const tool of ['hoe', 'can', 'rod']) T.bag[tool] = 1
  const afu = { id: 'afu', x: 0, y: 0 }
  // 479 is one minute before eight, as 8 × 60 = 480. Closing time is 18 × 60 = 1080, and that
  // minute already counts as closed.
  G.S.minutes = 479
  expect(G.errands.services(afu)).toBe(true)
  expect(T.said).toEqual(['门板还没卸，八点开门。'])
  G.S.minutes = 480
  G.errands.services(afu)
  expect(T.options()).toEqual(['买东西', '卖菜、鱼、蛋和野货', '离开'])
  G.S.minutes = 1080
  G.errands.services(afu)
  expect(T.said.at(-1)).toBe('打烊咯，明早八点开门。')
  expect(G.errands.services({ id: 'popo', x: 0, y: 0 })).toBe(false)
})

test('seeds come with their season, the next one’s in its last term, winter crops once taught', () => {
  // One day before the last term, which starts on day 24: only this season's seeds are out.
  T.date(3, 23)
  expect(G.seasonTrade.seedStock()).toEqual(['seed_spinach'])
  T.date(3, 24)
  expect(G.seasonTrade.seedStock()).toContain('seed_radish')
  // Wood is no seed, so `presold` is false for it although it has no season either.
  expect(['seed_radish', 'seed_spinach', 'wood'].map(presold)).toEqual([true, false, false])
  // The coming season is that of the wheat, but its crop is dormant and waits for the flag.
  T.date(1, 24)
  expect(G.seasonTrade.seedStock()).not.toContain('seed_wheat')
  G.S.flags['winterSeeds'] = true
  expect(G.seasonTrade.seedStock()).toContain('seed_wheat')
  expect(onOffer().every((id) => DATA.items[id]!.price)).toBe(true)
})

test('buying stops at the shelf, the purse, the arms and the last free slot; only what came home is paid', () => {
  G.S.copper = 1000
  // The shelf holds 8 of the 10 wanted, at 20 each: 1000 − 160 = 840.
  buyHere('seed_radish', 10)
  expect([T.bag['seed_radish'], G.S.copper]).toEqual([8, 840])
  expect(T.said).toEqual(['买了 萝卜种子 ×8（架上这种卖完了）'])
  buyHere('seed_radish', 1)
  expect([T.bag['seed_radish'], G.risks.afuShort()]).toEqual([8, true])
  T.night()
  expect(G.risks.afuStock('seed_radish')).toBe(8)

  // Too little for even one egg, so the purse stays as it was.
  G.S.copper = 29
  buyHere('tea_egg', 1)
  expect([T.bag['tea_egg'], G.S.copper]).toEqual([0, 29])
  G.S.copper = 1000
  // The radishes leave room for a single piece of wood. Five are wanted, one is bought for 12:
  // 1000 − 12 = 988.
  T.bag['radish'] = 39
  buyHere('wood', 5)
  expect([T.bag['wood'], G.S.copper]).toEqual([1, 988])
  // Every slot is taken, so no egg comes home and nothing may be paid.
  T.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  buyHere('tea_egg', 3)
  expect(G.S.copper).toBe(988)
})

test('the store takes so many of each good a day', () => {
  G.S.copper = 0
  T.bag['fish_crucian'] = 15
  T.bag['fish_carp'] = 1
  // The day's limit for this fish is 12: 15 − 12 = 3 stay in the bag. The carp sells afterwards
  // because each item has its own count.
  sell('fish_crucian', 99)
  expect([T.bag['fish_crucian'], G.S.copper, G.S.stats.earned]).toEqual([3, 12 * 22, 12 * 22])
  sell('fish_crucian', 1)
  sell('fish_carp', 1)
  expect([T.bag['fish_crucian'], T.bag['fish_carp']]).toEqual([3, 0])
  T.night()
  sell('fish_crucian', 99)
  expect(T.bag['fish_crucian']).toBe(0)

  const takes = (...ids: string[]): boolean[] => ids.map((id) => G.market.afuBuys(id))
  expect(takes('radish_q', 'tea_egg', 'osmanthus', 'fence_panel', 'sapling_big', 'rice_clean')).toEqual(
    Array(6).fill(true),
  )
  // The basket is refused only while there is none in the bag; two lines on it is carried, and
  // sells.
  expect(takes('soybean', 'rice', 'rapeseed', 'wood', 'hoe', 'deed', 'basket')).toEqual(Array(7).fill(false))
  T.bag['basket'] = 2
  sell('basket', 2)
  expect(T.bag['basket']).toBe(0)
})

test('worth is balanced once; every outlet pays its share of it', () => {
  const { radish, radish_q, cowpea, fish_carp, soybean, rice } = DATA.items
  expect([radish, radish_q, cowpea, fish_carp, soybean, rice].map((i) => [i!.sell, i!.energy])).toEqual([
    [44, 8],
    [66, 8],
    [35, 8],
    [53, 17],
    [22, 8],
    [38, 6],
  ])
  // These sums fit four fifths of the worth, rounded: 44 gives 35.2 and so 35, 66 gives 52.8 and
  // so 53.
  expect(['radish', 'radish_q', 'fish_carp'].map((id) => G.market.afuPrice(id))).toEqual([35, 53, 42])
  T.date(2, 15)
  expect(['soybean', 'soybean_q', 'soybean_damp'].map((id) => G.market.merchantPrice(id))).toEqual([
    29, 44, 20,
  ])
})

test('the fair’s prices rise and fall by the day, by the term and at the new year', () => {
  // Beyond the outer bounds, the month must also hold a clearly cheap and a clearly dear day, so a
  // constant 1 would not pass.
  const moves = Array.from({ length: 28 }, (_, i) => {
    G.S.day = i + 1
    return G.market.dayMul('radish')
  })
  expect(Math.min(...moves)).toBeGreaterThanOrEqual(0.85)
  expect(Math.min(...moves)).toBeLessThan(0.95)
  expect(Math.max(...moves)).toBeGreaterThan(1.05)
  expect(Math.max(...moves)).toBeLessThanOrEqual(1.15)
  // A fixed day's factor makes the price below predictable.
  G.market.dayMul = () => 0.95
  T.date(0, 5)
  expect(G.market.fairPrice('radish')).toBe(36)
  G.market.dayMul = () => 1
  T.date(3, 25)
  expect(G.market.fairPrice('napa')).toBe(158)
})

test('the calendar of fair and merchant', () => {
  // Moves the clock and hands back the same market each time, so every answer must be taken before
  // the next call.
  const at = (season: number, day: number, hour: number) => {
    T.date(season, day)
    G.S.minutes = hour * 60
    return G.market
  }
  expect([at(0, 5, 6.9).fairOpen(), at(0, 5, 7).fairOpen(), at(0, 5, 17).fairOpen()]).toEqual([
    false,
    true,
    false,
  ])
  expect(at(0, 5, 6).nextFair()).toEqual({ day: 5, days: 0 })
  // Once the day's fair has closed, the next one counts.
  expect(at(0, 5, 17).nextFair()).toEqual({ day: 15, days: 10 })
  // Across the season's end: 2 days to day 28 and 5 more make 7.
  expect(at(0, 26, 9).nextFair()).toEqual({ day: 5, days: 7, next: true })
  expect([at(0, 14, 17.9).merchantHere(), at(0, 14, 18).merchantHere(), at(0, 15, 9).merchantHere()]).toEqual(
    [true, false, false],
  )
  at(2, 25, 9)
  expect(G.seasonTrade.newYearFair()).toBe(false)
  at(3, 25, 9)
  expect(G.seasonTrade.newYearFair()).toBe(true)
})
