/*
 * Plays through the smith's trade on a fresh game for each test: talks, orders, hand-outs, furnace
 * and prices. The helpers drive the real conversation and read back the last thing said, while the
 * desk is replaced by a marker word. That way a test can tell whether a talk ended in news or fell
 * through to the counter. Days and minutes are set by hand, and timers are advanced to let the
 * fades finish.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import type { HubRow } from '../../village/trade/services/service-desk.panel'
import { roadClue } from '../../interface/guide/arrival-story'
import { furnaceTab } from './furnace-tab'

let t: GameTest
// 2000 copper keeps money from being what is lacking. The stub records 'desk' in place of opening
// the panel.
beforeEach(() => {
  t = game()
  G.S.copper = 2000
  G.serviceDesk.smith = () => void t.said.push('desk')
})
const SMITH = { id: 'qintiejiang', x: 0, y: 0 }
const talk = (): string => {
  G.village.talk(SMITH)
  return t.said.at(-1)!
}
const order = (id: string): void => G.mineTrade.placeOrder(id, '秦铁匠')

test('from his first word to the first pick', () => {
  // Neither visited nor cut free, the mine gives him nothing to speak of.
  expect(talk()).toBe('desk') // a mine that nobody can reach is no news
  G.S.v116.visited = true
  expect(talk()).toBe('订一把铜镐（木料 1 · 150 文）')
  t.pick('先不订')
  // The second talk of the day goes straight to the desk, because he has noted that he asked
  // today. The night after makes him ask again.
  expect([t.said.at(-1), talk()]).toEqual(['desk', 'desk'])
  t.night()
  talk()
  t.pick('订')
  expect(t.said.at(-1)).toBe('料不够：木料 0/1，钱 2000/150 文。')
  t.bag['timber'] = 1
  order('copper_pick')
  // The timber and 150 of the 2000 copper are taken at booking, not at the hand-out.
  expect([t.said.at(-1), t.bag['timber'], G.S.copper]).toEqual(['好，明天来拿。', 0, 1850])
  // An order on the fire silences his offer and can't be placed twice.
  expect([talk(), G.mineTrade.orderOk('copper_pick')]).toEqual(['desk', false])
  t.night()
  expect(G.village.hasNews(SMITH.id)).toBe(true)
  expect([talk(), t.bag['copper_pick']]).toEqual(['【拿到了铜镐。】', 1])
  // Now the pick itself stands in the way, since the finished order no longer counts as being on
  // the fire.
  expect([talk(), G.mineTrade.orderOk('copper_pick')]).toEqual(['desk', false])
})

// The three orders are placed on the last day used in one month and fetched on the first of the
// next, so the comparison of days must hold across the change. They come out in the order in which
// they were placed.
test('one order a talk, the oldest first; the old tool goes then, or is gone already', () => {
  t.date(0, 28)
  Object.assign(t.bag, { iron_ingot: 9, copper_ingot: 9, timber: 9, copper_pick: 1 })
  order('iron_prop')
  order('iron_pick')
  order('up_granary')
  // Booking the iron pick leaves the old one with the cat.
  expect(t.bag['copper_pick']).toBe(1)
  t.date(1, 1)
  expect([talk(), t.bag['iron_prop']]).toEqual(['【拿到了铁箍支护 ×2。】', 2])
  // Props may be ordered again as soon as they are handed out, unlike tools that the cat keeps.
  expect(G.mineTrade.orderOk('iron_prop')).toBe(true)
  // The old pick is gone before the new one is ready, and the hand-out must still go through.
  t.bag['copper_pick'] = 0
  expect([talk(), t.bag['iron_pick']]).toEqual(['【拿到了铁镐。】', 1])
  expect(talk()).toBe('铁箍粮囤都装好了，能装 160 → 320 件。')
  expect([G.granary.granaryCap, G.mineTrade.orderOk('up_granary')]).toEqual([320, false])
})

test('a feast and the bellows keep nobody from finished work or from his counter', () => {
  // This game replaces the one from `beforeEach`, so the desk has to be stubbed again.
  t = game('yunxi')
  G.serviceDesk.smith = () => void t.said.push('desk')
  t.date(0, 20)
  expect(G.villageLife.life.festOn()?.name).toBe('清明')
  t.talk(SMITH.id)
  G.mine.Q().order['oil_lamp'] = { day: 1019, n: 1 }
  G.S.v116.order.machete = 1019
  // Both finished things are due; the machete comes first and the lamp at the next talk.
  expect([talk(), t.bag['copper_machete']]).toEqual(['【拿到了铜柴刀和三支火把。】', 1])
  expect([talk(), t.bag['oil_lamp']]).toEqual(['【拿到了油灯。】', 1])
  G.S.vq['bellows'] = { step: 0, n: 0, got: [] }
  expect(talk()).toBe('desk')
  t.date(0, 21)
  // After the feast the lesson is reached by its own call, and putting it off leads back to the
  // desk.
  G.rewards.smithLesson(SMITH)
  expect(t.said.at(-1)).toContain('拉风箱')
  t.pick('改天')
  expect(t.said.at(-1)).toBe('desk')
})

// Owning the iron hoe blocks that order but not the steel one, though a hoe of another kind is at
// hand.
test('he tells an iron hoe from a plain one, and a full bag loses nothing', () => {
  t.slots({ id: 'iron_hoe', n: 1 })
  expect(['iron_hoe', 'steel_hoe'].map(G.mineTrade.orderOk)).toEqual([false, true])
  G.mine.Q().order['oil_lamp'] = { day: 0, n: 1 }
  // With 24 slots taken, the lamp is put aside under `rewards0180`, and he says where to fetch it.
  // The machete, given by another path, must say the same.
  t.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  expect(talk()).toContain('点「暂存物品」领回来')
  expect(G.S.rewards0180).toEqual({ oil_lamp: 1 })
  G.S.v116.order.machete = 0
  expect(G.mountain.smithTalk0180(SMITH) && t.said.at(-1)).toContain('点「暂存物品」领回来')
  expect(roadClue()).toContain('点「暂存物品」领回来')
})

test('what he makes once he makes no second time, wherever the first one lies', () => {
  // The chain is on offer while there is a hoist without one.
  G.mine.Q().hoist = true
  const once = ['copper_pick', 'iron_axe', 'oil_lamp', 'iron_chain']
  const offered = (): string[] => once.filter(G.mineTrade.orderOk)
  expect(offered()).toEqual(once)
  // Each of the things now lies in a different store, none of them in the bag, and ownership must
  // still be noticed.
  G.S.rewards0180 = { copper_pick: 1 }
  G.S.v181 = { chest: [null, { id: 'iron_axe', n: 1 }] }
  G.fieldStores.shed.bin(0).push({ id: 'oil_lamp', n: 1 })
  G.vehicles.state().store.trike = { iron_chain: 1 }
  expect(offered()).toEqual([])
})

// 7 copper ingots use 14 ore and 7 fuel: 3 coal first, then 4 of the 10 charcoal. The steel ingot
// then takes 2 iron and 3 of the 6 charcoal left.
test('the furnace burns coal before charcoal and takes its time', async () => {
  Object.assign(t.bag, { copper_ore: 14, coal: 3, charcoal: 10, iron_ingot: 2 })
  const { minutes } = G.S
  G.mine.smelt('copper_ore', 7, '秦铁匠')
  await vi.advanceTimersByTimeAsync(3000)
  // The whole bag is compared, so an id that has run out must be gone from it, not left at 0.
  expect({ ...t.bag }).toEqual({ copper_ingot: 7, charcoal: 6, iron_ingot: 2 })
  expect(G.S.minutes).toBe(minutes + 140)
  G.mine.forgeSteel(1, '秦铁匠')
  await vi.advanceTimersByTimeAsync(3000)
  expect([t.bag['steel_ingot'], t.bag['charcoal'], t.bag['iron_ingot']]).toEqual([1, 3, 0])
  expect(t.said.at(-1)).toBe('锻出了 1 锭精钢。')
})

// Each improvement needs the thing it goes on; with none of them owned, nothing is offered.
test('he hoops only what the cat has', () => {
  const { farm } = G.S
  const hoops = ['up_granary', 'up_shed', 'up_stove', 'up_basket']
  const offered = (): string[] => hoops.filter(G.mineTrade.orderOk)
  expect(offered()).toEqual([])
  Object.assign(farm, { granaryBuilt: true, storage: true, tea: true })
  t.bag['basket'] = 1
  expect(offered()).toEqual(hoops)
})

test('nothing that takes its time keeps the cat from its bed', async () => {
  // A button that is off shows as false, so one comparison covers both its text and its state.
  const buttons = (minutes: number): unknown[] => {
    G.S.minutes = minutes
    const row = furnaceTab('秦铁匠', SMITH).rows()[0] as Exclude<HubRow, { head: string }>
    return [row.price, row.btns.map(({ t: text, off }) => !off && text)]
  }
  Object.assign(t.bag, { copper_ore: 40, coal: 20 })
  expect(buttons(1200)).toEqual(['能熔 12 锭', ['熔 1', '全熔 12']])
  // 80 minutes remain until 1490, enough for 4 ingots at 20 each.
  expect(buttons(1410)).toEqual(['睡前能熔 4 锭', ['熔 1', '全熔 4']])
  expect(buttons(1490)).toEqual(['太晚了，明天来', [false, false]])

  const inn = async (minutes: number): Promise<number> => {
    G.S.minutes = minutes
    G.outskirts.hooks['shop']!('kezhan')
    t.pick('借炕头')
    await vi.advanceTimersByTimeAsync(3000)
    return G.S.minutes
  }
  expect(await inn(1430)).toBe(1490)
  // The rest takes an hour, so at 1510 it is refused and the clock stays where it was.
  expect([await inn(1510), t.said.at(-1)]).toEqual([1510, '太晚了，再耽搁就赶不上睡觉了。'])
})

test('nobody earns by carrying iron from one counter to the other', () => {
  const { price = 0 } = DATA.items['iron_ingot']!
  // Lists whoever would take the ingot, so a failure shows that there is a buyer.
  const takers = [G.market.afuBuys, G.market.fairBuys].filter((takes) => takes('iron_ingot'))
  expect([takers, price, DATA.v117.smithBuy.ids.includes('iron_ingot')]).toEqual([[], 90, false])
  for (const { buys, sells } of Object.values(DATA.v190.shops))
    expect([buys['iron_ingot'], buys['material'], sells?.['iron_ingot']]).toEqual([
      undefined,
      undefined,
      undefined,
    ])
})

test('smelted, copper and silver fetch more than as ore', () => {
  const { smelt, smithBuy } = DATA.v117
  const raw = (id: string): number => Math.round(DATA.items[id]!.sell! * smithBuy.mul)
  // The ingot must bring more than its ore and fuel would at the smith's own rate, with the fuel
  // reckoned as coal.
  for (const ore of ['copper_ore', 'silver_ore']) {
    const [ingot, pieces, fuel] = smelt[ore]!
    // The ingot's id stands on both sides so that a failure names it.
    expect([ingot, G.market.afuBuys(ingot)]).toEqual([ingot, true])
    expect(G.market.afuPrice(ingot)).toBeGreaterThan(pieces * raw(ore) + fuel * raw('coal'))
  }
})

test('nobody can throw away the last machete', () => {
  t.slots({ id: 'steel_machete', n: 1 }, { id: 'coal', n: 1 })
  const offered = (slot: number): boolean => {
    // The details are drawn for the selected slot, so it is set first.
    G.bagPanels.inv.sel = slot
    return G.bagPanels.detailHTML().text.includes('drop181')
  }
  expect([offered(0), offered(1)]).toEqual([false, true])
})
