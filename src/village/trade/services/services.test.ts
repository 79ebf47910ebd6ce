/*
 * Tests the counters of the smith, the weaver and the shop by calling the buttons' own functions,
 * without drawing a panel. `beforeEach` swaps `G.serviceDesk.open` for a function that keeps the
 * config in `desk`, and `rows` reads a tab from there. Each test starts with 1000 copper, from
 * which the expected sums follow.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../../tests/support/game'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { takes } from '../../../outskirts/trade/prices'
import type { HubConfig, HubRow } from './service-desk.panel'
import { remind } from '../store/starter-tools'

let T: GameTest
let desk: HubConfig
const person = (id: string) => ({ id, x: 0, y: 0 })
beforeEach(() => {
  T = game()
  G.serviceDesk.open = (config) => {
    desk = config
  }
  G.S.copper = 1000
})
/**
 * Runs the tab's row function at each call, so a second call sees what the last press changed. The
 * cast only quiets the types; heads are not filtered out.
 */
const rows = (tab: string) =>
  desk.tabs.find(({ id }) => id === tab)!.rows() as Exclude<HubRow, { head: string }>[]

test('the smith has little iron, but always enough for a first spade', () => {
  G.errands.services(person('qintiejiang'))
  // Charcoal and whetstones fill the first two rows; iron comes after them.
  const iron = () => rows('buy').slice(2)
  for (let left = 4; left > 0; left--) {
    expect(iron().map(({ name }) => name)).toEqual([`铁锭 ×1（最后 ${left} 块）`])
    iron()[0]!.btns[0]!.fn()
  }
  // Four ingots took 1000 − 640 = 360 copper, 90 each. With four in the bag nothing is lacking for
  // the spade, so he offers no more.
  expect([iron(), T.bag['iron_ingot'], G.S.copper]).toEqual([[], 4, 640])
  // With his store sold out and the bag empty he sells again, until the bag holds three.
  T.bag['iron_ingot'] = 0
  for (let i = 0; i < 3; i++) iron()[0]!.btns[0]!.fn()
  expect([iron(), T.bag['iron_ingot']]).toEqual([[], 3])
  // made into steel and sold, it leaves the way to the spade open, but no gain
  T.bag['iron_ingot'] = 0
  // Two more ingots are the iron for one steel. They must cost more than the best price paid for
  // that steel, or buying iron and selling steel would make money without end.
  const { copper } = G.S
  iron()[0]!.btns[0]!.fn()
  iron()[0]!.btns[0]!.fn()
  expect(T.bag['iron_ingot']).toBe(DATA.v117.steel.need['iron_ingot'])
  const { shops, stalls } = DATA.v190
  const paid = [...Object.values(shops), ...Object.values(stalls)].map(
    (s) => takes(s).get('steel_ingot') ?? 0,
  )
  // Without this the next line could pass merely because nobody takes steel.
  expect(Math.max(...paid)).toBeGreaterThan(0)
  expect(copper - G.S.copper).toBeGreaterThan(Math.max(...paid))
  // Once a spade is in the bag he offers no iron, though the bag holds none.
  T.bag['iron_ingot'] = 0
  G.inv.add('iron_spade')
  expect(iron()).toEqual([])
})

test('whoever asks the smith at a feast or said no to him hears when he teaches, and comes back to the desk', () => {
  const { smith } = G.serviceDesk
  G.errands.services(person('qintiejiang'))
  const ask = () => rows('other')[0]!.btns[0]!.fn()
  T.date(1, 15)
  ask()
  expect(T.said).toEqual(['今天不说了。想学，明天来。'])
  T.date(1, 16)
  ask()
  T.pick('下回再说')
  T.said.length = 0
  ask()
  // The refusal leads back to the tab it came from, and `smith` is still the function taken at the
  // start.
  expect([T.said, desk.tab, G.serviceDesk.smith === smith]).toEqual([
    ['今天不说了。想学，明天来。'],
    'other',
    true,
  ])
  // A refusal counts for its own day, so after a night the lesson is open again.
  T.night()
  T.said.length = 0
  ask()
  expect(T.said).not.toContain('今天不说了。想学，明天来。')
})

test('he mends what he forged, for less in winter', () => {
  G.errands.services(person('qintiejiang'))
  G.S.copper = 640
  T.slots({ id: 'hoe', n: 1, dur: 3 }, { id: 'iron_spade', n: 1, dur: 149 }, { id: 'rod', n: 1, dur: 0 })
  // The rod is not his to mend, so the third row is the sum, 120 + 160 = 280. The price does not
  // follow the wear of these tools.
  expect(rows('fix').map(({ price }) => price)).toEqual(['120 文', '160 文', '280 文'])
  G.S.season = 3
  // Winter takes a fifth off: 120 becomes 96 and 160 becomes 128, together 224.
  expect(rows('fix').map(({ price }) => price)).toEqual(['96 文', '128 文', '224 文'])
  G.S.copper = 100
  expect(rows('fix').map(({ btns }) => btns[0]!.off)).toEqual([false, true, true])
  // The button is off, but its function is called all the same: `repair` has to refuse by itself.
  expect(rows('fix')[2]!.btns[0]!.fn()).toBe(false)
  rows('fix')[0]!.btns[0]!.fn()
  expect([G.S.copper, G.S.inv.map((s) => s?.dur).slice(0, 3)]).toEqual([4, [150, 149, 0]])
})

test('the basket weaver sells strips and mends rods; a full bag costs nothing', () => {
  G.errands.services(person('zhoushen'))
  // a spare one lies before the broken one
  T.slots({ id: 'rod', n: 1 }, { id: 'rod', n: 1, dur: 0 })
  rows('fix')[0]!.btns[0]!.fn()
  // The mended rod is the second one, and 1000 − 80 = 920 is left.
  expect([G.S.copper, G.S.inv[1]!.dur, rows('fix')]).toEqual([920, 80, []])
  rows('buy')[0]!.btns[0]!.fn()
  expect([T.bag['bamboo_strip'], G.S.copper]).toEqual([1, 908])
  // All 24 slots are taken, so no strip finds a place and nothing is paid.
  T.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  expect([rows('buy')[0]!.btns[0]!.fn(), G.S.copper]).toEqual([false, 908])
})

test('after the furnace the desk comes back, but not on another day, elsewhere or over another screen', () => {
  const smelt = vi.fn()
  Object.assign(G.mine!, { smelt, forgeSteel: () => {} })
  const opened = (meanwhile: () => void): boolean => {
    T.bag['copper_ore'] = 3
    T.bag['charcoal'] = 1
    G.serviceDesk.smith('秦铁匠', person('qintiejiang'))
    const [copper] = rows('smelt')
    // One charcoal is enough for one ingot, so the button for all, which needs two, is off.
    expect([copper!.price, copper!.btns.map(({ off }) => off)]).toEqual(['能熔 1 锭', [false, true]])
    copper!.btns[0]!.fn()
    // Cleared, so that only a desk opened after the furnace counts.
    desk = null as never
    meanwhile()
    vi.advanceTimersByTime(1000)
    return !!desk
  }
  expect(opened(() => {})).toBe(true)
  expect(desk.tab).toBe('smelt')
  expect(opened(() => G.S.day++)).toBe(false)
  expect(opened(() => G.world.load('house'))).toBe(false)
  expect(opened(() => Object.assign(G.ui, { modals: ['panel'] }))).toBe(false)
  expect(smelt).toHaveBeenCalledWith('copper_ore', 1, '秦铁匠')
})

test('lost tools can be had again, even with an empty purse', () => {
  T.slots({ id: 'rod', n: 1 })
  G.errands.services(person('afu'))
  expect(T.options()[2]).toBe('补置随身工具（小锄头、竹水壶）')
  T.pick('补置')
  G.S.copper = 25
  T.pick('小锄头')
  // He takes the 25 copper that are there, and the purse ends at 0, not below.
  expect([T.bag['hoe'], G.S.copper, T.said.at(-2)]).toEqual([1, 0, '小锄头先拿去用，阿福只收了 25 文。'])
  T.pick('竹水壶')
  expect([G.safeStore.missingTools(), T.said.at(-1)]).toEqual([[], '你的家什都带着呢。'])
  G.errands.services(person('afu'))
  // With nothing lost the entry for replacements is gone, leaving buy, sell and leave.
  expect(T.options()).toHaveLength(3)

  T.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  G.errands.services(person('afu'))
  T.pick('补置')
  T.pick('竹水壶')
  expect(T.said.at(-1)).toBe('行囊没有空格了，腾出一格再来。')
  T.said.length = 0
  remind()
  expect(T.said).toEqual([])
  G.S.flags['guideDone'] = true
  // Four calls give two lines: each missing tool is named once.
  for (let i = 0; i < 4; i++) remind()
  expect(T.said).toEqual([
    '竹水壶没带在身上。要是丢了，阿福的杂货铺有备用的。',
    '竹钓竿没带在身上。要是丢了，阿福的杂货铺有备用的。',
  ])
})
