/*
 * Plays the granary through the game object: how the plague sets the number of rats, the ways in
 * which wages are paid, the loft, and what frightens a rat. Before a test starts, a new game is
 * made, the outskirts are unlocked and the cat enters the room, so the first visit's growth is
 * already in the record. hunt then stages a sure catch by placing a rat in front of the cat.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../../tests/support/game'
import { dark, into, live } from '../../../../tests/support/room'
import { G } from '../../../game'
import { spst } from '../records'
import type { Rat } from './rats'

let t: GameTest
const rats = (): Rat[] => G.spaces.SP.granary!.creatures!() as Rat[]
const T = 32
/** Puts a rat right where the cat's next pounce strikes, and pounces. */
function hunt(rat: Rat): void {
  t.at(16 * T, 20 * T, 'right')
  Object.assign(rat, { x: 16 * T + 40, y: 20 * T })
  t.press('k')
  live(t, 0.5)
}
beforeEach(async () => {
  t = game()
  G.outskirts.unlock()
  await into('granary')
})

test('the plague grows with the days away and sets how many rats there are', async () => {
  expect([spst().granary.pat, rats().length, t.said[0]]).toEqual([
    63,
    6,
    '就是这儿！角落里、粮堆后面，老鼠多得很。看准了用「扑」（K 键）。',
  ])
  await into('granary')
  expect([spst().granary.pat, t.said.at(-1)]).toEqual([63, '粮仓里窸窸窣窣的……看准了「扑」（K 键）。'])
  // A long absence counts as six days at most, so 10 + 6 * 8 gives 58. 58 / 18 rounds to 3, and
  // the base of 2 makes that 5 rats.
  spst().granary.pat = 10
  t.date(0, 11)
  await into('granary')
  expect([spst().granary.pat, rats().length]).toEqual([58, 5])
})

test('a pounce that strikes catches, and the keeper pays at the door once', async () => {
  const { copper } = G.S
  const [rat, other] = rats()
  Object.assign(other!, { x: 16 * T + 46, y: 20 * T + 4 })
  hunt(rat!)
  // A caught rat stays in the list for 0.55 s, so it is still there when hunt returns and has gone
  // 0.4 s later.
  expect([rat!.caught, other!.caught, rats().includes(rat!)]).toEqual([true, true, true])
  live(t, 0.4)
  expect(rats().includes(rat!)).toBe(false)
  expect(G.S.copper).toBe(copper)
  t.at(20 * T, 29.2 * T, 'down')
  live(t, 0.3, [0, 1])
  await dark()
  await dark()
  const pay = G.S.copper - copper
  // Two rats of the cheapest kind bring 4 each, so 8 is the least the keeper can pay.
  expect(pay).toBeGreaterThanOrEqual(8)
  expect(t.said.at(-1)).toBe(`周仓头结了工钱：${pay} 文（抓了 2 只）`)
  t.warned.length = 0 // the town may be closed
})

test('whoever closes the game inside finds the wages paid, once', () => {
  hunt(rats()[0]!)
  const { copper } = G.S
  const saved = { ...structuredClone(G.S), map: 'granary' }
  const { owed } = saved.v190.sp.granary
  expect(owed).toBeGreaterThan(0)
  G.run.underWay = false
  // The first pass removes owed from the save, so the second must leave the copper as it is.
  for (let time = 0; time < 2; time++)
    expect([G.hooks.migrate(saved).map, saved.copper]).toEqual(['jiaowai', copper + owed!])
})

test('whoever drops asleep over the hunt is paid as well', async () => {
  hunt(rats()[0]!)
  const { owed } = spst().granary
  G.S.copper = 0
  G.day.passOut()
  await dark()
  expect([G.world.id, G.S.copper, spst().granary.owed]).toEqual(['house', owed, undefined])
})

test('only a leap upward from below the ladder reaches the loft, whose chest pays once', () => {
  const ladder = G.world.ents.find((e) => e.act === 'jw_sp:ladder')!
  t.at(36.75 * T, 11 * T, 'up')
  G.acts.run(ladder)
  expect([G.player.y, t.said.at(-1)]).toEqual([
    11 * T,
    '【梯子下半截断了两级，够不着。……对着梯子「扑」（K 键）上去试试？】',
  ])
  t.press('k')
  live(t, 0.1)
  expect([G.player.x, G.player.y, spst().granary.loftSeen]).toEqual([36.4 * T, 6.1 * T, 1])
  const chest = G.world.ents.find((e) => e.act === 'jw_sp:loft')!
  const { copper } = G.S
  G.acts.run(chest)
  G.acts.run(chest)
  expect([G.S.copper, G.S.v119!.home]).toMatchObject([copper + 60, { furn_cat_carving: 1, furn_old_nest: 1 }])
  live(t, 0.1)
  G.acts.run(ladder)
  expect(G.player.y).toBe(11.2 * T)
})

test('who only creeps by frightens nobody', () => {
  const [rat] = rats()
  // With 9 s of sniffing left the rat stays put, 40 px from the cat and so within the fear of all
  // three kinds. Only the cat's speed can then decide whether it flees.
  Object.assign(rat!, { x: 600, y: 640, t: 9, mode: 'sniff' })
  t.at(560, 640)
  live(t, 0.2, [0.3, 0])
  expect(rat!.mode).not.toBe('flee')
  live(t, 0.4, [1, 0])
  expect(rat!.mode).toBe('flee')
})
