/*
 * Tests the tools, the burn pile and the soil chip on a fresh test game for each case. `use`
 * carries an item's action out and `plan` shows its preview as one string, with + for allowed and
 * - for refused. Time moves only where a test replaces `clock.tick`.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { clock } from '../core/time/now'
import { G } from '../game'
import type { World } from '../world/world.types'

let Y: GameTest
beforeEach(() => {
  Y = game()
})
const use = (id: string, tx = 5, ty = 5): boolean => G.hooks.useItem({ id, n: 1 }, tx, ty)
const plan = (id: string, tx = 5, ty = 5) => {
  const p = G.hooks.preview(id, tx, ty)
  return p && `${p.ok ? '+' : '-'}${p.kind} ${p.label}`
}

test('two quick presses of the hoe turn soil back, and nothing that lay there is lost', () => {
  // The hoe has no plan for soil unless it is the selected item.
  G.inv.sel = () => ({ id: 'hoe', n: 1 })
  Y.till(5, 5, { crop: { id: 'radish', days: 0, stage: 0 }, r: { mat: true } })
  const press = (at: number): void => {
    clock.tick = () => at
    expect(use('hoe')).toBe(true)
  }
  press(1000)
  // 700 ms after the first press is too late for a pair, so this one counts as a new first press
  // and gives the same warning.
  press(1700)
  expect(Y.said).toEqual(Array(2).fill('这里种下了。要铲掉还原成泥土，连按两下。'))
  expect(G.farm.soilAt(5, 5)).not.toBeNull()
  // 600 ms after the last press is within the limit of 650, so the soil goes.
  press(2300)
  expect(G.farm.soilAt(5, 5)).toBeNull()
  expect(Y.bag).toEqual({ seed_radish: 1, straw_mat: 1 })

  // A dead crop gives no seed back, so the count stays at 1.
  Y.till(6, 5, { crop: { id: 'radish', days: 0, stage: 0, dead: true } })
  for (const at of [3000, 3600]) {
    clock.tick = () => at
    use('hoe', 6, 5)
  }
  expect([G.farm.soilAt(6, 5), Y.bag.seed_radish]).toEqual([null, 1])
})

test('fertiliser and gate boards say what they would do', () => {
  // Nothing is tilled yet, so the refusal carries the item's id as its kind instead of `fert`.
  expect(plan('compost')).toBe('-compost 撒在耕地上')
  const soil = Y.till(5, 5, { fert: 95 })
  expect(plan('compost')).toBe('+fert 施沤肥 · 地力 95 → 100')
  Y.bag.compost = 1
  expect(use('compost')).toBe(true)
  expect([soil.fert, Y.bag.compost]).toEqual([100, 0])
  expect(plan('compost')).toBe('-fert 地力已满')
  expect(plan('gate_board')).toBe('-gate 闸板要装在水渠上')
  Y.canal(49, 46, 10)
  G.yard.st()!.pieces.push({ id: 'bridge', tx: 46, ty: 10, ori: 'h' })
  // The bridge is entered at 46, yet it covers 47 too.
  expect(plan('gate_board', 47, 10)).toBe('-gate 桥下装不了闸')
  Y.bag.gate_board = 1
  expect(use('gate_board', 48, 10)).toBe(true)
  expect([G.S.farm.canal['48,10']?.gate, Y.bag.gate_board]).toEqual(['open', 0])
  expect(plan('gate_board', 48, 10)).toBe('-gate 这里已经有闸了')
  // A gate has to come off before its canal can be filled in.
  expect(plan('hoe', 48, 10)).toBe('-fill 先拆掉闸口')
  expect([plan('hoe', 49, 10), plan('radish'), plan('nothing')]).toEqual(['+fill 填平这段渠', null, null])
})

test('the burn pile stands in the yard once the cat knows its use', () => {
  const piles = (recipes: string[]): string[] => {
    G.S.recipes = recipes
    G.world.ents = []
    G.hooks.onLoad(G.world as World)
    return G.world.ents.filter((e) => e.act === 'burn').map((e) => `${e.t} ${G.hooks.label(e)}`)
  }
  expect(piles([])).toEqual([])
  expect(piles(['compost'])).toEqual(['f_burnpile0 烧荒堆'])
  // In this state the pile stands even without the recipe, so its ash can still be collected.
  G.S.farm.burn.st = 2
  expect(piles([])).toEqual(['f_burnpile1 收草木灰'])
})

test('one swing waters one tile; an empty can does nothing', () => {
  const { waterSwing } = G.fieldCare
  const tiles = [Y.till(5, 5), Y.till(6, 5)]
  const spent: number[] = []
  G.inv.spend = (energy) => void spent.push(energy)
  G.S.water = 1
  waterSwing(5, 5)
  // The first swing took the last water, so this one stops before it spends energy.
  waterSwing(6, 5)
  expect([tiles.map((soil) => soil.wet), G.S.water, spent]).toEqual([[true, false], 0, [1]])
})

test('the chip sums the fields up', () => {
  const { soilCounts, soilState } = G.soilChip
  const crop = { id: 'radish', days: 1, stage: 1 }
  Y.till(1, 1, { crop: { ...crop, stage: 3 } })
  Y.till(2, 1, { crop })
  Y.till(3, 1, { fert: 29, wet: true, crop })
  Y.till(4, 1, { fert: 29 })
  Y.till(5, 1, { crop: { ...crop, dead: true } })
  expect(Object.values(G.S.farm.soil).map((soil) => soilState(soil).tag)).toEqual([
    '可收',
    '缺水',
    '缺肥',
    '瘦',
    '枯',
  ])
  // `dry` leaves out the unplanted, the ripe and the dead tile, though they are not wet either.
  // `poor` counts tiles with and without a crop.
  expect(soilCounts()).toEqual({ n: 5, dry: 1, poor: 2, ready: 1, dead: 1 })
})
