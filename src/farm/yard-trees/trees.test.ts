/*
 * Drives the farm's trees through a simulated game: the tests load the farm, run a tree's action,
 * pick a menu option by its opening words, and read back the last message, the bag and the state.
 * Date, energy or random seed are set first where ripeness, refusals or lucky saplings hang on
 * them. After a load a tree has to be looked up again, because a sapling may have given way to a
 * grown tree.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { seedRandom } from '../../core/random'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'

let Y: GameTest
beforeEach(() => {
  Y = game('farm')
  G.world.load('farm')
})
const [SPRING, SUMMER, AUTUMN] = [0, 1, 2]
/**
 * Matches both coordinates exactly; undefined is how the tests see that a tree is gone.
 */
const at = (x: number, y: number): Entity | undefined => G.world.ents.find((e) => e.x === x && e.y === y)
const fruit = (id: string): Entity => G.world.ents.find((e) => e.v18?.id === id)!
const say = (): string => Y.said.at(-1)!

test('of the map trees just four can be felled, and once felled they stay away', () => {
  const trees = G.world.ents.filter((e) => e.act === 'tree181').map((e) => `${e.t}@${e.x},${e.y}`)
  expect(trees.sort()).toEqual([
    'tree_big@230,394',
    'tree_osm@848,294',
    'tree_peach@1040,528',
    'tree_peach@352,275',
  ])
  const big = at(230, 394)!
  G.acts.run(big)
  expect([say(), ...Y.options()]).toEqual([
    '这棵大树……',
    '砍倒（得木柴 8）',
    '挖起来（得木柴 4 和一棵大树苗）',
    '算了',
  ])
  Y.pick('砍倒')
  expect([say(), at(230, 394)]).toEqual([
    '【树干太粗了，爪子抓不动。得有一把斧头或柴刀才砍得倒。挖起来倒是用锄头就行。】',
    big,
  ])
  Y.bag.iron_axe = 1
  // Energy 11 is too little for felling but covers the 10 that digging costs, so the two picks end
  // differently.
  G.S.energy = 11
  Y.pick('砍倒')
  expect(say()).toBe('太累了，歇一歇再干这么重的活。')
  Y.pick('挖起来')
  expect(Y.bag).toMatchObject({ wood: 4, sapling_big: 1 })
  expect(say()).toBe('挖起了这棵树：木柴 ×4、大树苗 ×1')
  // A fresh load shows that the record keeps the tree away, not just its removal from the running
  // map.
  G.world.load('farm')
  expect([at(230, 394), at(848, 294)?.act]).toEqual([undefined, 'tree181'])
})

test('a felled tree sometimes drops a sapling, a full bag keeps one from being dug up', () => {
  Y.bag.iron_axe = 1
  const felled = new Set<string>()
  // Forty seeds are enough to meet all six endings: no sapling, the tree's own kind, or one of the
  // four fruit kinds.
  for (let seed = 0; seed < 40; seed++) {
    seedRandom(seed)
    // The emptied record lets the tree stand again at the next load; otherwise the second round
    // would find nothing to fell.
    G.S.v181 = {}
    G.S.energy = 270
    G.world.load('farm')
    G.acts.run(at(848, 294)!)
    Y.pick('砍倒')
    felled.add(say().replace('砍倒了这棵树：木柴 ×5', ''))
  }
  expect([...felled].sort()).toEqual(
    ['', '、杏树苗 ×1', '、柿树苗 ×1', '、枣树苗 ×1', '、桂树苗 ×1', '、桃树苗 ×1'].sort(),
  )
  G.safeStore.fits = () => false
  G.world.load('farm')
  G.acts.run(at(1040, 528)!)
  Y.pick('挖起来')
  expect([say(), at(1040, 528)?.act]).toEqual(['行囊里没有空格放树苗了，腾出一格再来。树先留着。', 'tree181'])
})

test('a sapling needs room, and is a tree six days later that bears by the calendar', () => {
  const plan = (tx: number, ty: number): string => G.hooks.preview('sapling_peach', tx, ty)!.label
  const plant = (tx: number, ty: number): boolean => G.hooks.useItem({ id: 'sapling_peach', n: 1 }, tx, ty)
  G.S.farm.debris = []
  G.world.load('farm')
  Y.till(30, 12)
  expect([plan(1, 5), plan(16, 12), plan(30, 12), plan(14, 9), plan(26, 14)]).toEqual([
    '树苗只能种在自家院子的草地上。',
    '这里种不了树。',
    '耕地和水渠上不能种树。',
    '四周得空出一圈，树才长得开。',
    '种下树苗',
  ])
  Y.bag.sapling_peach = 2
  Y.date(SPRING, 27)
  plant(26, 14)
  // The first sapling stands on tile 26,14: two tiles off in both directions is too near, three
  // across is enough.
  expect([plan(28, 16), plan(29, 16)]).toEqual(['离别的树苗太近了。', '种下树苗'])
  // The middle of the tile, 2 pixels above its lower edge: 26 × 32 + 16 = 848 and 14 × 32 + 30 =
  // 478.
  const foot = [26 * 32 + 16, 14 * 32 + 30] as const
  expect(at(...foot)?.t).toBe('sapling181f')
  // Planted on day 27 of a 28-day spring, the sapling is five days old on summer 4 and six on
  // summer 5.
  Y.date(SUMMER, 4)
  G.acts.run(at(...foot)!)
  expect(say()).toBe('这棵桃树苗还要 1 天长成。')
  Y.date(SUMMER, 5)
  G.world.load('farm')
  const tree = at(...foot)!
  expect([tree.v18?.id, tree.s.body]).toEqual(['farm:peach@26,14', expect.stringContaining('peach_ripe')])
  G.acts.run(tree)
  Y.pick('摘果子')
  expect([Y.bag.peach! >= 2, tree.s.body]).toEqual([true, expect.stringContaining('peach_bare')])
  G.acts.run(tree)
  expect(Y.options()[0]).toBe('看看')
  Y.pick('挖起来')
  // Two saplings, less the one planted, plus the one dug up, make two again.
  expect([G.S.v181!.trees, Y.bag.sapling_peach]).toEqual([[], 2])
})

test('fruit trees bear once a year, in their own days', () => {
  const { ripe } = G.creation.orchard
  const days = (kind: 'apricot' | 'jujube', season: number): number[] =>
    Array.from({ length: 28 }, (_, i) => i + 1).filter((day) => {
      Y.date(season, day)
      return ripe(kind, 'farm:apricot')
    })
  const apricot = days('apricot', SPRING)
  expect([apricot[0], apricot.at(-1), days('apricot', SUMMER), days('jujube', AUTUMN).length]).toEqual([
    17,
    28,
    [],
    20,
  ])

  Y.date(SPRING, 17)
  G.S.energy = 1
  const pick = (): void => {
    G.acts.run(fruit('farm:apricot'))
    Y.pick(Y.options()[0]!)
  }
  pick()
  expect([say(), ripe('apricot', 'farm:apricot')]).toEqual(['累了，明天再来吧。', true])
  G.S.energy = 9
  // Reports 2 fruits as not fitting, which the message must mention; the picking itself takes
  // energy from 9 to 7.
  G.inv.hold182 = () => 2
  pick()
  expect([say(), G.S.energy]).toEqual([
    expect.stringMatching(/^摘到 杏 ×[23]（行囊满了，2 个先替你收着）$/),
    7,
  ])
  Y.date(SPRING, 18)
  pick()
  expect(say()).toBe('【杏树上这会儿没有果子。】')
  // The same day a year later: a picking counts for its own year only.
  Y.date(SPRING, 17, 2)
  expect(ripe('apricot', 'farm:apricot')).toBe(true)
})

test('the grove grows back on its stumps, and every third felling brings a sapling', () => {
  Y.bag.steel_machete = 1
  G.S.energy = 12
  const tree = (id: string): Entity => G.world.ents.find((e) => e.grove191 === id)!
  const fell = (id: string): void => {
    G.acts.run(tree(id))
    Y.pick('砍倒')
  }
  // Starts the count at 2, so this felling is the third and must bring a sapling and reset `pity`
  // to 0.
  G.S.v191.home = { grove: {}, pity: 2 }
  fell('g0')
  expect(say()).toMatch(
    /^砍倒了这棵树：木柴 ×[678]、木料 ×[12]、(大|桂|桃花)树苗 ×1。树桩边过几天还会长出来。$/,
  )
  expect([tree('g0').t, G.S.v191.home!.pity]).toEqual(['sapling181', 0])
  const left = (day: number): string => {
    Y.date(SPRING, day)
    G.acts.run(tree('g0'))
    return say()
  }
  expect([left(1), left(4)]).toEqual([
    '树桩边冒出了小树苗，还要 4 天长成。',
    '树桩边冒出了小树苗，还要 1 天长成。',
  ])
  G.world.update(2)
  Y.date(SPRING, 5)
  // The tree returns through an update alone, with no load in between, and its entry leaves the
  // grove record.
  G.world.update(2)
  expect([tree('g0').t, G.S.v191.home!.grove]).toEqual(['tree_big', {}])
  expect(G.world.ents.filter((e) => /^bamboo/.test(e.t) && e.x > 1500)).toEqual([])
})

test('osmanthus in bloom offers flowers instead of the axe', () => {
  const osm = (day: number): string => {
    Y.date(AUTUMN, day)
    G.world.load('farm')
    return G.hooks.label(at(848, 294)!)!
  }
  expect([osm(9), osm(12), osm(20)]).toEqual(['树', '打桂花', '树'])
})
