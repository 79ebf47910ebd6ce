/*
 * Checks cooking from the timing of a single pot up to the place of the stove in the yard. The
 * star test drives Pot alone through cook(), while the others go through finish() and the world
 * with a new game for each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import { covered, finish, mealsLeft, units } from './cooking'
import { Pot } from './pot'

let t: GameTest
beforeEach(() => {
  t = game()
})
const STEW = { fish: 2, rice_ball: 1 }

/** Cooks with a steady paw: a log whenever the heat falls below `log`, served at `serve`. */
function cook(log: number, serve: number): Pot {
  const pot = new Pot(['fish_carp', 'rice_ball'])
  pot.press()
  expect(pot.step).toBe('add')
  pot.press()
  // A thousand steps are 20 seconds, well beyond the 7 that the fire takes, so the bound only
  // stops a loop that would hang.
  for (let i = 0; pot.step === 'heat' && i < 1000; i++) {
    if (pot.heat < log) pot.press()
    pot.run(0.02)
  }
  // No time has run since the step changed, so this press falls within the 0.4 seconds in which
  // serving is ignored.
  pot.press()
  expect(pot.step, 'a log too late serves nothing').toBe('serve')
  while (pot.at < serve) pot.run(0.02)
  pot.press()
  expect(pot.step).toBe('done')
  return pot
}
test('a star for the fire, one for serving in time', () => {
  // Logs at 0.5 keep the heat between about 0.5 and 0.67, inside the good range. With no logs it
  // drops below 0.4 after some 0.45 seconds, too soon for the fire's star. The pointer must stand
  // between 0.34 and 0.7, so 0.9 and 0.32 both miss.
  expect([cook(0.5, 0.5), cook(0.5, 0.9), cook(0, 0.5), cook(0, 0.32)].map((pot) => pot.stars)).toEqual([
    2, 1, 1, 0,
  ])
})

test('any fish goes in, the first of the bag; nothing is taken before all is there', () => {
  t.slots({ id: 'fish_carp', n: 1 }, { id: 'rice_ball', n: 1 }, { id: 'fish_catfish', n: 3 })
  // Only the log is missing here, and that alone must leave the bag and the day's count as they
  // were.
  expect([covered(STEW), finish('cm_stew', STEW, 2)]).toEqual([false, null])
  expect([t.bag['fish_carp'], mealsLeft()]).toEqual([1, 5])
  t.bag['wood'] = 1
  expect(units(STEW)).toEqual(['fish_carp', 'fish_catfish', 'rice_ball'])
  expect(finish('cm_stew', STEW, 2)).toEqual({ n: 2, aside: 0 })
  expect({ ...t.bag }).toEqual({ fish_catfish: 2, cm_stew: 2, fish_bone: 1 })
  expect(mealsLeft()).toBe(4)
})

test('with a full bag both dishes and the bone wait for the cat', () => {
  // Three stacks and 21 hoes make 24 slots. Each stack outlasts the cooking, so no slot comes free
  // for the dish.
  const full = Array.from({ length: 21 }, () => ({ id: 'hoe', n: 1 }))
  t.slots({ id: 'fish_carp', n: 3 }, { id: 'rice_ball', n: 2 }, { id: 'wood', n: 2 }, ...full)
  expect(finish('cm_fish', { rice_ball: 1, fish: 1 }, 2)).toEqual({ n: 2, aside: 2 })
  expect(G.safeStore.pend()).toEqual({ cm_fish: 2, fish_bone: 1 })
})

test('five fires a day, and a damaged count is begun anew', () => {
  Object.assign(t.bag, { rice_ball: 9, egg_yolk: 9, wood: 9 })
  G.world.load('farm')
  const stove = G.world.ents.find((e) => e.v18?.kind === 'stove')!
  // Four of each ingredient are left after this, so the refusal below comes from the count and not
  // from the bag.
  for (let i = 0; i < 5; i++) finish('cm_yolk', { rice_ball: 1, egg_yolk: 1 }, 0)
  G.acts.run(stove)
  expect(t.said.at(-1)).toBe('【灶膛里的柴烧光了，明早再生火吧。】')
  t.night()
  expect(mealsLeft()).toBe(5)
  G.S.v180!.cook = { day: G.S.v180!.cook!.day, n: Number.NaN }
  expect(mealsLeft()).toBe(5)
})

test('the stove gives way to what the cat has laid out', () => {
  const at = (): number[] => {
    G.world.load('farm')
    const { x, y } = G.world.ents.find((e) => e.v18?.kind === 'stove')!
    return [x, y]
  }
  expect(at()).toEqual([800, 350])
  expect(G.S.farm.sitePositions).toEqual({})
  // The stove's foot at 800, 350 lies on tile 24, 10, since 799 / 32 and 349 / 32 round down to
  // these.
  G.S.farm.debris = [{ t: 'weed1', tx: 24, ty: 10 }]
  expect([at(), G.S.farm.debris]).toEqual([[800, 350], []])
  t.till(24, 10)
  const moved = at()
  expect(moved).not.toEqual([800, 350])
  // The new place was stored when the stove moved, so freeing the old tile doesn't bring it back.
  delete G.S.farm.soil['24,10']
  expect(at()).toEqual(moved)
})

test('two portions bring less than three times what went into the pot', () => {
  for (const [dish, needs] of Object.values(G.creation.cook.R).flat()) {
    const cost = Object.entries(needs).reduce((sum, [id, n]) => {
      const { price, sell = 0 } = DATA.items[id === 'fish' ? 'fish_crucian' : id]!
      return sum + n * (price ?? sell)
    }, 0)
    expect(2 * DATA.items[dish]!.sell!, dish).toBeLessThan(cost * 3)
  }
})
