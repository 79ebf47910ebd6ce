/*
 * Tests the materials, lessons and crafts that the benches build on, against the real data tables.
 * Each test starts from a new game in `Y` and changes its bag or slots directly, then compares
 * what the calls return with what is left.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { DATA } from '../data'
import { G } from '../game'

let Y: GameTest
beforeEach(() => {
  Y = game()
  // Saving is replaced by a stub that reports success, so no test writes a save.
  vi.spyOn(G.save, 'write').mockReturnValue(true)
})

test('materials come from the wood shed first, and only in the yard', () => {
  const need = { wood: 3, stone: 2 }
  G.S.farm.shed = { wood: 5 }
  Object.assign(Y.bag, { wood: 2 })
  // The 5 wood in the shed don't count until `storage` is set.
  expect([G.build.has(need), G.build.text(need)]).toEqual([false, '木柴 2/3 · 石子 0/2'])
  G.S.farm.storage = true
  Y.bag['stone'] = 2
  expect([G.build.has(need), G.build.text(need)]).toEqual([true, '木柴 7/3 · 石子 2/2'])
  G.build.consume(need)
  // The shed gives all 3 wood, 5 to 2, and the bag keeps its own.
  expect([G.S.farm.shed, Y.bag]).toEqual([{ wood: 2 }, { wood: 2 }])
  G.build.consume({ wood: 3 })
  // The shed gives its last 2 and the bag the third.
  expect([G.S.farm.shed, Y.bag]).toEqual([{ wood: 0 }, { wood: 1 }])
  G.S.farm.shed = { wood: 9 }
  G.world.load('house')
  // Away from the yard the 9 in the shed are out of reach, and the bag has only 1.
  expect(G.build.has({ wood: 2 })).toBe(false)
})

test('a lesson is learnt once; a craft takes its materials only when it gives something', () => {
  Object.assign(Y.bag, { wood: 9, raw_grass: 2 })
  expect(G.build.craft110('timber')).toBe(false)
  expect([G.skills.learn('wood'), G.skills.learn('wood'), Y.said]).toEqual([
    true,
    false,
    ['学会了「木工入门」：在小院建木工台，把木柴加工成木料。'],
  ])
  // One batch takes 3 wood and gives 2 timber.
  expect([G.build.craft110('timber'), Y.bag['timber'], Y.bag['wood']]).toEqual([true, 2, 6])
  // grass needs no lesson
  expect([G.build.craft110('grass_rope220'), Y.bag['fiber']]).toEqual([true, 1])
  // With the wood these fill 24 slots, and a batch leaves 6 wood, so no slot comes free for the
  // timber.
  const full = Array.from({ length: 23 }, () => ({ id: 'can', n: 1 }))
  Y.slots({ id: 'wood', n: 9 }, ...full)
  expect([G.build.craft110('timber'), Y.bag['wood']]).toEqual([false, 9])
  // Just as full, but the timber already there takes the 2 new ones.
  Y.slots({ id: 'wood', n: 9 }, { id: 'timber', n: 1 }, ...full.slice(1))
  expect([G.build.craft110('timber'), Y.bag['timber']]).toEqual([true, 3])
})

test('what the benches list can be made from what there is, and a locked one names its teacher', () => {
  const names = (bench: 'forge' | 'wood' | 'bamboo', tab: string): string[] =>
    G.benches.benchRecipes(bench, tab).map(({ out }) => out)
  expect([names('forge', 'make'), names('bamboo', 'make')]).toEqual([
    ['fence_panel', 'lantern_kit', 'iron_spade', 'nails'],
    ['bamboo_strip', 'basket', 'straw_cape', 'straw_mat', 'fiber', 'weed_bundle'],
  ])
  const cape = G.benches.benchRecipes('bamboo', 'make').find(({ out }) => out === 'straw_cape')!
  expect(cape.locked).toEqual(['未学', '还没学会这门手艺', expect.stringContaining('周婶')])
  // A recipe missing from the table would show its bare id and no teacher on the card.
  for (const { rec } of Object.values(DATA.crafts!))
    if (rec && !G.skills.knows(rec)) expect(DATA.recipes).toHaveProperty(rec)
})
