/*
 * Checks how canals carry water, wet soil, silt up and answer the spade. Each test starts from a
 * new game in which the canal recipe is known. Most lay a straight run along row 10, starting at
 * the stream in column 49 and going west, so the column of the last wet cell shows how far the
 * budget went.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'
import { siltUp } from './canals'

let Y: GameTest
beforeEach(() => {
  Y = game()
  G.S.recipes = ['canal']
})
/**
 * A cell that does not exist reads as dry too.
 */
const wet = (tx: number, ty: number): boolean => Boolean(G.S.farm.canal[`${tx},${ty}`]?.wet)

test('one stream mouth wets exactly 21 cells, each further mouth 20 more', () => {
  Y.canal(49, 20, 10)
  // Cell 49 touches the stream and is a free source. The budget of 20 then fills 48 down to 29,
  // which makes 21 wet cells and leaves 28 dry.
  expect([G.canals.flowN, G.canals.flowCap, wet(29, 10), wet(28, 10)]).toEqual([21, 21, true, false])
  expect(G.hooks.preview('iron_spade', 20, 20)?.label).toBe('挖渠 · 渠水 21 格 · 水源最多供 21 格')
  Y.canal(49, 49, 11)
  expect(G.canals.flowBudget).toBe(40)
})

test('gates, silt and ice stop the water', () => {
  Y.canal(49, 40, 10)
  const gate = G.S.farm.canal['45,10']!
  gate.gate = 'shut'
  // The gate was set by hand, so this call is needed to run the water again and to build the board
  // looked up below.
  G.canals.canalChanged()
  // A shut gate's own cell fills; only the cells behind it stay dry.
  expect([wet(45, 10), wet(44, 10)]).toEqual([true, false])
  const board = G.world.ents.find((e) => e.gateKey)!
  expect([board.t, board.frame, G.hooks.label(board)]).toEqual(['g_gate_h', 1, '开闸'])
  G.hooks.act(board)
  Y.pick('开闸')
  expect(wet(44, 10)).toBe(true)
  gate.silt = 1
  G.canals.flow()
  // Silt, unlike a gate, keeps its own cell dry as well.
  expect([wet(46, 10), wet(45, 10), wet(44, 10)]).toEqual([true, false, false])
  G.calendar = { ...G.calendar, frozen: () => true }
  G.canals.flow()
  // The budget is stored before the check for ice, so it still reads 20 while no water runs.
  expect([G.canals.flowN, G.canals.flowCap, G.canals.flowBudget, wet(49, 10)]).toEqual([0, 0, 20, false])
})

test('water always gets through under a bridge', () => {
  Y.canal(49, 40, 10)
  G.S.farm.canal['44,10']!.silt = 1
  Y.bag['pc_bridge'] = 1
  // Placing the bridge clears the silt under it, or cell 40 would have stayed dry.
  expect([G.yardLayout.place('bridge', 44, 10), wet(40, 10)]).toEqual(['', true])
  G.S.farm.canal['44,10']!.silt = 1
  for (let i = 0; i < 40; i++) siltUp()
  // After forty rounds chance hardly matters. No cell here has a gate, so the two left clean are
  // those the bridge covers.
  expect(Object.keys(G.S.farm.canal).filter((key) => !G.S.farm.canal[key]!.silt)).toEqual(['45,10', '44,10'])
})

test('a dry canal is put down to the sources only when they are used up', () => {
  Y.canal(49, 45, 10)
  G.canals.dig(20, 20)
  // Only 5 of 21 possible cells are wet, so the lone cell is dry for want of a connection, and the
  // note about the sources must not appear.
  expect(G.hooks.preview('iron_spade', 20, 20)?.label).toMatch('要连到有水的渠')
  expect(Y.said.join()).not.toMatch('一共只够流')
  Y.canal(44, 28, 10)
  // The run now has 22 cells and water for 21, so cell 28 is the first dry one.
  expect(G.hooks.preview('iron_spade', 28, 10)?.label).toMatch('水只流到这么远')
  G.canals.dig(27, 10)
  expect(Y.said.join()).toMatch('一共只够流 20 格')
})

test('a well feeds canals within four tiles, wherever it was moved', () => {
  Y.canal(10, 30, 10)
  expect(G.canals.flowN).toBe(0)
  G.S.farm.jiegao = true
  G.S.farm.sitePositions.jiegao = { x: 6 * 32 + 16, y: 12 * 32 }
  G.canals.flow()
  // one cell in reach is the source, twelve follow
  expect([G.canals.flowBudget, G.canals.flowN]).toEqual([12, 13])
  G.S.farm.wells = [{ x: 34 * 32, y: 10 * 32 }]
  G.canals.flow()
  // The budget grows by 12 for each active well, not for each cell in reach.
  expect(G.canals.flowBudget).toBe(24)
})

test('soil within two steps of live water stays wet and dries when the water goes', () => {
  const near = [Y.till(40, 8), Y.till(41, 9)]
  // Both lie three steps from the nearest canal cell, one more than the reach: 39,8 is one across
  // and two up from 40,10.
  const far = [Y.till(39, 8, { wet: false }), Y.till(40, 7)]
  const byHand = Y.till(42, 11, { wet: true, handWet: true })
  Y.canal(49, 40, 10)
  expect(near.map((soil) => soil.wet)).toEqual([true, true])
  expect(far.map((soil) => soil.wet)).toEqual([false, false])
  for (let tx = 40; tx < 50; tx++) G.canals.fill(tx, 10)
  // The hand-watered bed loses its canal mark like the others but stays wet.
  expect([...near, byHand].map((soil) => soil.wet)).toEqual([false, false, true])
  expect([...near, byHand].map((soil) => soil.canalWet)).toEqual([false, false, false])

  Y.date(3, 3)
  Y.canal(49, 40, 10)
  G.canals.fill(49, 10)
  // In winter irrigate does not dry soil that has lost its canal, so the bed outlasts the water.
  expect([wet(40, 10), near[0]!.wet]).toEqual([false, true])
})

test('a new bed beside live water is wet at once', () => {
  Y.canal(49, 45, 10)
  G.farm.till(46, 11)
  expect(G.farm.soilAt(46, 11)).toMatchObject({ wet: true, fert: 50 })
})

test('digging: why not, what it takes, what it tells', () => {
  Y.canal(49, 48, 10)
  G.yard.st()!.paths['20,20'] = 'dirt'
  Y.till(21, 20)
  // Row 22 becomes a ground type that digReason does not accept, which gives the answer about
  // roads.
  G.world.map!.types[22] = 'D'.repeat(60)
  Y.put('tree_big', 23 * 32 + 16, 20 * 32 + 28)
  Y.put('cart', 23 * 32 + 16, 20 * 32 + 28)
  const reason = G.canals.digReason
  expect([
    reason(19, 20),
    reason(20, 20),
    reason(21, 20),
    reason(20, 22),
    reason(50, 20),
    reason(23, 20),
    reason(48, 10),
  ]).toEqual([
    '',
    '这里铺了路或摆了东西，先收起来。',
    '这是耕地，不能挖成渠。',
    '道路上不能挖渠。',
    '这里挖不了。',
    '「大树」挡着',
    '',
  ])
  const before = G.S.minutes
  expect(G.hooks.useItem({ id: 'iron_spade', n: 1 }, 47, 10)).toBe(true)
  expect([wet(47, 10), G.S.minutes - before, Y.said.at(-1)]).toEqual([true, 20, '水流过来了'])
  G.S.recipes = []
  // The spade counts as used even when digging is refused, so only the message tells the two cases
  // apart.
  expect(G.hooks.useItem({ id: 'iron_spade', n: 1 }, 46, 10)).toBe(true)
  expect(Y.said.at(-1)).toBe('还不会开渠。溪边水磨的田叔懂水利，去问问他。')
})

test('rain silts canals up overnight, never under a gate', () => {
  Y.canal(49, 10, 10)
  for (let tx = 30; tx < 40; tx++) G.S.farm.canal[`${tx},10`]!.gate = 'open'
  const silted = () => Object.values(G.S.farm.canal).filter((cell) => cell.silt)
  Y.night()
  expect(silted()).toEqual([])
  G.S.weather = 'rain'
  for (let i = 0; i < 9; i++) Y.night('rain')
  expect(silted().length).toBeGreaterThan(10)
  // An open gate protects its cell as well as a shut one, since siltUp asks only whether there is
  // a gate.
  expect(silted().some((cell) => cell.gate)).toBe(false)
})
