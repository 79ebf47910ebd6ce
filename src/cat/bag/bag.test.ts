/*
 * Plays through the bag's rules on a fresh game per test: stacking, tool families, worn gear, load
 * and wood piles, the shed, the pending store and sorting. The harness sets the slots and records
 * what was said and warned. Several calls often share one array inside an expect; they run from
 * left to right, and later entries depend on the earlier ones.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'

/**
 * Fills up to 24 slots with hoes. Hoes do not stack, so nothing new finds room, while stacks given
 * first can still grow.
 */
const full = (c: ReturnType<typeof game>, ...first: { id: string; n: number }[]): void =>
  c.slots(...first, ...Array.from({ length: 24 - first.length }, () => ({ id: 'hoe', n: 1 })))
/** As a damaged save might name it. */
const nonsense: string = 'nonsense'
const upgrades = (): void => {
  // Adds the upgraded tools just where the data lacks them, so real entries are not overwritten.
  for (const id of ['steel_hoe', 'iron_hoe']) DATA.items[id] ??= { name: id, type: 'tool', maxDur: 320 }
}

test('goods stack on the first slot of their kind, tools never; a full bag answers with the rest', () => {
  const c = game()
  c.slots(null, { id: 'radish', n: 2 }, { id: 'radish', n: 5 })
  // The answer is what did not fit. The 3 radishes join the 2 in slot 1 although slot 0 is empty;
  // the hoe then takes slot 0.
  expect([G.inv.add('radish', 3), G.inv.add('hoe', 1), G.inv.add(nonsense, 4)]).toEqual([0, 0, 4])
  expect(G.inv.count(nonsense)).toBe(0)
  // splice empties the list while reading it, so later checks start from none.
  expect(c.warned.splice(0)).toEqual(['there is no item "nonsense"'])
  expect(G.S.inv.slice(0, 3).map((s) => s?.n)).toEqual([1, 5, 5])
  // Taking 6 from 5 and 5 empties the first stack and leaves 4 in the second.
  G.inv.takeId('radish', 6)
  expect(G.S.inv[2]).toEqual({ id: 'radish', n: 4 })
  full(c)
  expect([G.inv.add('stone', 7), c.said.at(-1)]).toEqual([7, '行囊满了……'])
})

test('a family is counted, held and worn by its best member; an exact look sees the plain tool', () => {
  const c = game()
  upgrades()
  c.slots({ id: 'hoe', n: 1 }, { id: 'steel_hoe', n: 1, dur: 21 })
  // Both hoes count for the family and the steel one in slot 1 stands for it; inside exactly just
  // the plain one is seen.
  expect([G.inv.count('hoe'), G.inv.slotOf('hoe'), G.inv.exactly(() => G.inv.count('hoe'))]).toEqual([
    2, 1, 1,
  ])
  G.inv.hold('hoe')
  expect(G.inv.sel()).toMatchObject({ id: 'hoe', realId: 'steel_hoe' })
  // The family view must come back even when the callback throws, as the count of 2 below shows.
  expect(() =>
    G.inv.exactly(() => {
      throw new Error('x')
    }),
  ).toThrow()
  expect(G.inv.count('hoe')).toBe(2)

  G.S.energy = 100
  G.inv.spend(2)
  // Spending 2 leaves 98 and the better tool gives 1 back. The second wear has no new spending
  // before it and gives nothing.
  expect([G.inv.wear('hoe'), G.S.energy]).toEqual([true, 99])
  expect(c.said.at(-1)).toContain('剩 20 次')
  G.inv.wear('hoe')
  expect(G.S.energy).toBe(99)
  G.S.inv[1]!.dur = 1
  // The last use still succeeds and brings the durability to 0; the next one is refused.
  expect([G.inv.wear('hoe'), G.inv.wear('hoe'), G.inv.broken('hoe')]).toEqual([true, false, true])
})

test('the cape eases work in outdoor rain, and only while worn', () => {
  const c = game()
  const cost = (): number => {
    G.S.energy = 100
    G.inv.spend(2)
    return 100 - G.S.energy
  }
  G.S.weather = 'rain'
  c.slots({ id: 'straw_cape', n: 1 })
  expect(cost()).toBe(2)
  G.equip.wear(0)
  // Worn, the cape takes the cost from 2 to 1.4; in the bag it changes nothing.
  expect(cost()).toBeCloseTo(1.4)
})

test('worn gear: put on when received, traded when full, kept on under a load', () => {
  const c = game()
  // Of two baskets one goes onto the back and the other into the bag, so the bag counts 1.
  expect([G.inv.add('basket', 2), G.S.equip.back, G.inv.count('basket')]).toEqual([0, 'basket', 1])
  full(c, { id: 'basket', n: 1 })
  // A single basket frees its own slot for the one taken off. With two in the slot, one would
  // remain there and the old one has nowhere to go.
  expect([G.equip.wear(0), G.S.inv[0]]).toEqual([true, { id: 'basket', n: 1 }])
  full(c, { id: 'basket', n: 2 })
  expect([G.equip.wear(0), G.S.inv[0]!.n, c.said.at(-1)]).toEqual([false, 2, '行囊满了，换不下来。'])
  c.slots({ id: 'wood', n: 41 })
  // Bare hands carry 40, so with 41 wood the basket must stay on. At 40 it comes off into slot 8,
  // the first beyond the quick bar.
  expect(G.equip.take('back')).toBe(false)
  c.slots({ id: 'wood', n: 40 })
  expect(G.equip.take('back')).toBe(8)

  const old = {
    ...G.S,
    equip: undefined as never,
    inv: [
      { id: 'basket', n: 2 },
      { id: 'straw_cape', n: 1 },
    ],
  }
  G.hooks.migrate(old)
  expect([old.equip, old.inv]).toEqual([
    { back: 'basket', coat: 'straw_cape' },
    [{ id: 'basket', n: 1 }, null],
  ])
  // The copy is made before the second migration runs, so this shows that migrating twice changes
  // nothing more.
  expect(structuredClone(old)).toEqual(G.hooks.migrate(old))
})

test('wood beyond the load goes on a pile in the yard and into the bag elsewhere', () => {
  const c = game()
  // painted from the icons when the page has them
  const pile = { body: 'pile', w: 40, h: 30, foot: [20, 28] } as const
  Object.assign(MANIFEST.objects, { woodpile_s: pile, woodpile_wet: pile })
  c.slots({ id: 'wood', n: 35 })
  // With 35 carried and room for 40, 5 go into the bag and 3 onto a pile. Nothing is left over, so
  // the answer is 0.
  expect([G.inv.add('wood', 8), G.inv.count('wood')]).toEqual([0, 40])
  expect(G.S.farm.piles).toMatchObject([{ items: { wood: 3 } }])
  G.inv.add('wood_wet', 4)
  // Wet wood joins the pile already there, and the thing in the world changes its kind to match.
  expect([G.S.farm.piles.length, G.world.ents[0]!.t]).toEqual([1, 'woodpile_wet'])

  full(c)
  c.at(600, 600)
  // The 5 beyond the load make a second pile at the new place. The other 40 are within the load
  // but find no slot, so they are handed back.
  expect([G.inv.add('wood', 45), G.S.farm.piles[1]!.items]).toEqual([40, { wood: 5 }])
  c.slots({ id: 'wood', n: 36 })
  // From 36 there is room for 4 of the pile's 5, and 1 stays lying.
  G.wood.takePile(G.S.farm.piles[1]!)
  expect([G.inv.count('wood'), G.S.farm.piles[1]!.items['wood']]).toEqual([40, 1])

  G.world.id = 'yunxi'
  expect([G.inv.add('wood', 8), G.inv.count('wood')]).toEqual([0, 48])
})

test('a bench stacks into the shed first; rain wets piles, the shed dries', () => {
  game()
  G.S.farm.storage = true
  G.S.farm.shed = { wood: 198 }
  G.S.inv[0] = { id: 'wood', n: 40 }
  G.wood.benchMode = true
  expect(G.inv.add('timber', 6)).toBe(0)
  // 198 wood and 2 timber bring the shed to 200; the other 4 go onto a pile.
  expect([G.S.farm.shed['timber'], G.S.farm.piles[0]!.items]).toEqual([2, { timber: 4 }])
  G.S.farm.piles[0]!.items['wood'] = 3
  G.S.farm.shed['wood_wet'] = 5
  G.hooks.prevWx = 'rain'
  G.farm.nightly(false)
  // Outside, the dry wood turns wet while timber stays as it is. In the shed 5 wet and 198 dry
  // become 203.
  expect([G.S.farm.piles[0]!.items, G.S.farm.shed]).toEqual([
    { timber: 4, wood_wet: 3 },
    { wood: 203, timber: 2 },
  ])
  expect(G.ui.toastLater).toContain('木料棚里的湿柴晾了一夜，干透了。')
})

test('the pending store keeps what the bag refuses and can always be emptied', () => {
  const c = game()
  full(c)
  expect(G.inv.hold182('radish', 10)).toBe(10)
  G.inv.hold182('hoe', 1, true)
  expect(G.inv.hold182(nonsense, 3)).toBe(3)
  expect(c.warned.splice(0)).toEqual(['there is no item "nonsense"'])
  expect(G.safeStore.pend()).toEqual({ radish: 10, hoe: 1 })
  // Claiming also clears ids the data does not know, so they cannot keep the store from ever being
  // empty.
  G.safeStore.pend()['long_gone'] = 2
  G.S.inv[5] = null
  G.safeStore.claim()
  expect([G.S.inv[5], G.safeStore.pend(), c.said.at(-1)]).toEqual([
    { id: 'radish', n: 10 },
    { hoe: 1 },
    '领回了一部分，行囊又满了，剩下的继续替你收着。',
  ])
  expect(G.safeStore.fits([['stone', 1]])).toBe(false)
  // None of these needs a new slot: the basket can go on the bare back and the radishes join the
  // stack in slot 5.
  expect(
    G.safeStore.fits([
      ['wood', 99],
      ['basket', 1],
      ['radish', 5],
    ]),
  ).toBe(true)
  // The second list is what would be handed over first: giving away all 10 radishes frees a slot
  // for the stone.
  expect(G.safeStore.fits([['stone', 1]], [['radish', 10]])).toBe(true)
})

test('a talk offers what is kept only while some of it can be had', () => {
  const t = game('yunxi')
  const offered = (): boolean => t.talk('tianshu').includes('有保留的委托或教学奖励')
  full(t)
  G.S.equip.back = 'basket'
  Object.assign(G.safeStore.pend(), { wood: 4, basket: 1, stone: 2 })
  // The bag is full and the back is taken, so none of the three can be had. Baring the back makes
  // room for the basket alone.
  expect(offered()).toBe(false)
  G.S.equip.back = null
  expect(offered()).toBe(true)
  t.pick('补领')
  expect([G.S.equip.back, G.safeStore.pend(), offered()]).toEqual(['basket', { wood: 4, stone: 2 }, false])
  G.S.inv[0] = null
  expect(offered()).toBe(true)
})

test('sorting merges up to 99, keeps odd tools apart and never outgrows its store', () => {
  game()
  const bulk = (...n: number[]) => n.map((k) => ({ id: 'radish', n: k }))
  const chest = [...bulk(60, 70, 50), null, null]
  G.sorting.sortArray(chest, true)
  // 60, 70 and 50 make 180, which is 99 and 81. The array keeps its length and the freed slots
  // become null.
  expect(chest).toEqual([...bulk(99, 81), null, null, null])
  const tools = [
    { id: 'hoe', n: 1, dur: 3 },
    { id: 'stone', n: 250 },
    { id: 'hoe', n: 1, dur: 9 },
  ]
  G.sorting.sortArray(tools, true)
  // Cutting 250 into stacks of up to 99 would need three slots, and two hoes already fill two of
  // the three, so the stack stays whole.
  expect(tools.map((s) => s.n)).toEqual([250, 1, 1])
  const shelf = { wood: 0, radish: 3, stone: 3, fiber: 9 }
  G.sorting.sortObject(shelf)
  // The largest count comes first and entries of 0 are removed.
  expect(Object.keys(shelf)).toEqual(['fiber', 'radish', 'stone'])
})
