/*
 * Drives the yard plan through G.deed and the keys, and checks the outcome in the world, the bag,
 * the farm state and the messages. Before each test comes a new game with a shut plan, a filled
 * bag and the cat at tile 20, 20. A plan has to be begun, waited open, given a place and
 * confirmed, in that order, and then needs another wait for its closing timers. The first tests
 * ask the ground rules directly; the later ones follow building, leaving, moving and changing
 * maps.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import { siteFoot } from '../sites'
import { beforeDoor, findFree, footprint, inTheWay, obstacle, tilesOf, valid } from './ground'
import { centre, plan, toScreen } from './view'

let Y: GameTest
const RICH = { wood: 40, stone: 40, iron_ingot: 9, fiber: 40, timber: 40 }
beforeEach(() => {
  Y = game()
  // The plan is one object shared by the whole module, so what a test left in it would reach the
  // next one.
  Object.assign(plan, { phase: 'shut', job: null, pos: null })
  Object.assign(Y.bag, RICH)
  Y.at(20 * 32, 20 * 32)
})
const wait = (ms: number): void => void vi.advanceTimersByTime(ms)
/**
 * The press is handled at once: ui.keys() leads to planKeys while the plan isn't shut, and that
 * clears the pressed keys again.
 */
const key = (name: string): void => {
  Y.press(name)
  G.ui.keys()
}
/**
 * Centres the view too, because confirm() on a place out of sight brings it back instead of
 * building.
 */
const at = (tx: number, ty: number): void => {
  plan.pos = { tx, ty }
  centre()
}
/**
 * 520 ms bring the plan to 'open'; 1600 ms outlast the last closing timer, which runs at 1500.
 */
const build = (site: string, tx: number, ty: number): void => {
  G.deed.begin(site)
  wait(520)
  at(tx, ty)
  G.deed.confirm()
  wait(1600)
}
const standing = (act: string): [number, number][] =>
  G.world.ents.filter((e) => e.act === act).map(({ x, y }) => [x, y])

test('buildings cover their ground, and only free grass takes them', () => {
  // Counts distinct columns and rows among the tiles, so a tile listed twice wouldn't change the
  // size.
  const size = (site: string): string => {
    const tiles = tilesOf(10, 10, site)
    return `${new Set(tiles.map(([x]) => x)).size}×${new Set(tiles.map(([, y]) => y)).size}`
  }
  expect(Object.fromEntries(Object.keys(DATA.sites).map((site) => [site, size(site)]))).toEqual({
    forge: '5×2',
    storage: '3×2',
    tea: '3×2',
    wood: '3×2',
    bamboo: '3×2',
    jiegao: '3×3',
    compost1: '3×2',
    compost2: '3×2',
    granary: '3×2',
    garage220: '3×2',
    stove226: '3×2',
    tool226: '3×2',
  })
  expect(valid(10, 10, 'tea')).toBe(true)
  // Tile 11, 10 is the right-hand column of a hut at 10, 10.
  Y.till(11, 10)
  expect([valid(10, 10, 'tea'), obstacle(11, 10, 'tea')]).toEqual([false, '田地'])
  // a pit covers the row behind its foot, too
  expect([valid(10, 11, 'compost1'), valid(10, 12, 'compost1')]).toEqual([false, true])
  // the last column and row west of the stream; a well stands on either side
  const edge = [valid(38, 39, 'forge'), valid(40, 39, 'forge'), valid(20, 41, 'tea'), valid(54, 30, 'jiegao')]
  expect(edge).toEqual([true, false, false, true])
  expect([valid(54, 30, 'tea'), valid(20, 20, 'tea')]).toEqual([false, false]) // the cat stands on the second
  const { own, park } = G.vehicles.state()
  own.trike = 1
  park.trike = { map: 'farm', x: 10 * 32, y: 20 * 32, dir: 'down' }
  G.vehicles.sync()
  expect([valid(10, 20, 'tea'), valid(10, 24, 'tea')]).toEqual([false, true])
  // what keeps a building away is always the fault of one of its cells
  const why = (tx: number, ty: number): string[] =>
    tilesOf(tx, ty, 'tea').flatMap(([x, y]) => inTheWay(x, y, 'tea', footprint(tx, ty, 'tea')!.r) ?? [])
  G.S.farm.piles = [{ x: 30 * 32, y: 24 * 32, items: { wood: 5 } }]
  expect([why(20, 20), why(10, 20), why(30, 24), why(10, 24)].map((all) => [...new Set(all)])).toEqual([
    ['小猫'],
    ['踏车'],
    ['柴堆'],
    [],
  ])
  // The search starts on the cat's own tile, so it has to answer another one.
  expect(findFree(20, 20, 'tea')).not.toEqual([20, 20])
  // a box that only the building's edge would touch is named too
  Y.put('rock', 14 * 32 + 30, 14 * 32 + 14, { rect: [14 * 32 + 29, 14 * 32, 14 * 32 + 32, 14 * 32 + 30] })
  // The rock's box spans x 477 to 480, the last three pixels of column 14. The cell alone passes
  // obstacle(); inTheWay(), which is also given the building's rectangle, names the rock.
  const print = footprint(13, 14, 'tea')!
  expect([valid(13, 14, 'tea'), obstacle(14, 14, 'tea'), inTheWay(14, 14, 'tea', print.r)]).toEqual([
    false,
    null,
    '石头',
  ])
})

test('no door is proposed where nobody could reach it, and the plan names what lies before one', () => {
  game('farm')
  // The foot 848, 670 belongs to tile 26, 20: 26 * 32 + 16 and 21 * 32 - 2.
  Object.assign(G.S.farm, { tea: true, sitePositions: { tea: { x: 848, y: 670 } } })
  G.world.load('farm')
  G.player.place(848, 560, 'down')
  const before = (tx: number, ty: number): string | null =>
    beforeDoor(footprint(tx, ty, 'garage220')!, 'garage220')
  // right behind the hut
  expect([valid(25, 19, 'garage220'), before(25, 19)]).toEqual([true, '茶歇小屋'])
  const proposed = findFree(26, 20, 'garage220')
  expect([valid(...proposed, 'garage220'), before(...proposed)]).toEqual([true, null])
  // 60 pixels below the top of the foot row is 28 pixels into the next row: off the building's
  // tiles, so the place stays valid, but before its door.
  Y.put('rock', 32 * proposed[0] + 16, 32 * proposed[1] + 60)
  expect([valid(...proposed, 'garage220'), before(...proposed)]).toEqual([true, '石头'])
  // moved up a little, it doesn't stand in its own way
  const { x, y } = footprint(...proposed, 'garage220')!
  Object.assign(G.S.farm, { garage220: true, sitePositions: { garage220: { x, y } } })
  G.world.load('farm')
  // Two rows up, the garage that stands there now would lie before the new door; it has to be
  // ignored as the building being placed.
  expect(before(proposed[0], proposed[1] - 2)).toBeNull()
})

test('a confirmed building is paid once and stands where it was put, also in the save', () => {
  G.deed.begin('compost1') // not learnt: the book refuses it, the plan needn't
  expect([plan.phase, G.time.paused]).toEqual(['opening', 1])
  // Enter under the opening ink is swallowed, since the keys act on the plan only in the phase
  // 'open'.
  key('Enter')
  wait(520)
  at(10, 10)
  key('ArrowRight')
  expect([G.deed.placing, plan.pos]).toEqual([true, { tx: 11, ty: 10 }])
  key('Enter')
  // flat buildings leave their ground free: a second press under the closing ink must not build again
  key('Enter')
  G.deed.confirm()
  G.deed.end()
  // Stone falls from 40 to 36 just once, and the pit counts as built before the closing ink has
  // covered the plan.
  expect([Y.bag['stone'], G.S.farm.compost1, G.S.farm.compost2]).toEqual([36, true, false])
  wait(1600)
  expect([plan.phase, G.deed.placing, G.time.paused]).toEqual(['shut', false, 0])
  // Tile 11, 10 gives the foot 11 * 32 + 16 = 368 and 11 * 32 - 2 = 350.
  expect([Y.said, standing('compost1')]).toEqual([['沤肥坑建成了。'], [[368, 350]]])
  G.world.load('farm')
  expect(standing('compost1')).toEqual([[368, 350]])
  // a pit blocks nobody, but nothing may bury it; it can be moved over its own ground
  expect([valid(11, 10, 'compost2'), valid(11, 11, 'compost2'), valid(11, 9, 'tea')]).toEqual([
    false,
    false,
    false,
  ])
  // The pit covers rows 9 and 10, so another at row 12, covering 11 and 12, just clears it.
  expect([valid(11, 12, 'compost2'), valid(11, 10, 'compost1')]).toEqual([true, true])
})

test('what the view has left comes back into sight before it is built', () => {
  G.deed.begin('tea')
  wait(520)
  at(10, 10)
  plan.z = 1.5
  // A whole view's width at zoom 1.5 pushes the place off the screen. The first confirm is spent
  // on bringing it back, the second builds.
  plan.cx += G.view.w
  G.deed.confirm()
  const [x] = toScreen(32 * 10, 32 * 10)
  expect([G.S.farm.tea, x > 0 && x < G.view.w]).toEqual([false, true])
  G.deed.confirm()
  expect(G.S.farm.tea).toBe(true)
})

test('nothing is built where something stands, and leaving costs nothing', () => {
  build('tea', 10, 10)
  G.deed.begin('storage')
  wait(520)
  // The hut covers columns 9 to 11 and the storage would cover 10 to 12, so they overlap.
  at(11, 10)
  Y.sounds.length = 0
  G.deed.confirm()
  expect([Y.sounds, plan.phase, Y.bag['wood']]).toEqual([['fail'], 'open', 38])
  // Stands in for the book, so that leaving can be counted without opening it.
  const open = vi.spyOn(G.deed, 'catalog').mockImplementation(() => {})
  key('Escape')
  // By now the phase is 'closing', so this Enter must neither build nor close again.
  key('Enter')
  wait(520)
  expect([open.mock.calls.length, G.S.farm.storage, Y.bag['wood']]).toEqual([1, false, 38])
  G.world.load('house')
  G.deed.begin('storage')
  expect([Y.said.at(-1), plan.phase]).toEqual(['请回小院规划建造。', 'shut'])
})

test('no plan begins on the way to another map, and a plan that is open ends there', () => {
  build('tea', 10, 10)
  const before = [Y.bag['wood'], G.S.farm.storage]
  G.transition.busy = true
  G.deed.begin('storage')
  G.deed.beginExtra()
  G.deed.move181('tea')
  expect([plan.phase, standing('tea').length]).toEqual(['shut', 1])
  G.transition.busy = false
  for (const go of [() => G.deed.begin('storage'), () => G.deed.move181('tea')])
    for (const late of [0, 600]) {
      // Loading builds the yard from the farm state, so a hut that the last round's move had
      // lifted stands again.
      G.world.load('farm')
      go()
      // With 0 the map changes while the plan is still opening; with 600 it is open already, since
      // that takes 520.
      wait(late)
      G.world.load('yunxi')
      at(11, 20)
      // The load has shut the plan, so this does nothing even though a place was set again.
      G.deed.confirm()
      wait(1600)
      expect([plan.phase, G.deed.placing, G.time.paused, standing('tea')]).toEqual(['shut', false, 0, []])
    }
  expect([Y.bag['wood'], G.S.farm.storage]).toEqual(before)
})

test('a moved building keeps what it holds; a cancelled move leaves it', () => {
  build('granary', 10, 10)
  G.S.farm.granary = { radish: 5 }
  const before = { ...Y.bag }
  const [old] = standing('granary')
  const move = (site: string, tx: number, ty: number, end: () => void, index = 0): void => {
    G.deed.move181(site, index)
    wait(520)
    at(tx, ty)
    end()
    wait(1600)
  }
  move('granary', 20, 12, () => G.deed.end())
  expect(standing('granary')).toEqual([old])
  // Columns 10 to 12 overlap the old 9 to 11; that is allowed because a move lifts the building
  // out of the world first.
  move('granary', 11, 10, () => G.deed.confirm()) // over its own old ground
  expect([standing('granary'), G.S.farm.granary, { ...Y.bag }]).toEqual([[[368, 350]], { radish: 5 }, before])
  expect(Y.said.at(-1)).toBe('粮囤挪好了。')
  G.world.load('farm')
  move('tool226', 25, 25, () => G.deed.confirm())
  G.world.load('farm')
  // This foot is 26 * 32 = 832, without the 2 pixels taken off for the granary. In the world the
  // building is found by another act than its site key.
  expect([standing('shed192'), siteFoot('tool226')]).toEqual([[[816, 832]], { x: 816, y: 832 }])
})

test('every well waters its own canals, wherever it is moved', () => {
  build('jiegao', 10, 10)
  G.deed.beginExtra()
  wait(520)
  at(30, 10)
  G.deed.confirm()
  wait(1600)
  // Both wells cost the same, so 40 timber fall to 30 by 5 each. The first well isn't in
  // farm.wells, which holds just the further ones.
  expect([Y.said.at(-1), Y.bag['timber'], G.S.farm.wells]).toEqual([
    '又打了一口水井。',
    30,
    [{ x: 976, y: 350 }],
  ])
  Y.canal(12, 13, 12)
  Y.canal(32, 33, 12)
  expect([G.canals.activeWells(), G.canals.nearWell(33, 12)]).toEqual([2, true])
  // Index 1 means the first entry of farm.wells; 0 would move the well that belongs to the site
  // itself.
  G.deed.move181('jiegao', 1)
  wait(520)
  at(30, 25)
  G.deed.confirm()
  wait(1600)
  expect([standing('jiegao'), G.canals.activeWells(), G.canals.nearWell(33, 12)]).toEqual([
    [
      [336, 350],
      [976, 830],
    ],
    1,
    false,
  ])
  // One apron for each well: the moved one has left none behind on its old ground.
  expect(G.world.ents.filter((e) => e.t === 'f_jiegao_apron')).toHaveLength(2)
})
