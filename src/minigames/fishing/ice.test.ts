/*
 * Plays the ice rules through the whole game: rod, spade and can at a frozen stream, then walking
 * on ice, at a hole and after the thaw. Each test starts with the cat in tile 49, facing tile 50,
 * row 30, with all three tools in the bag.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'

let t: GameTest
const hand = (id: string): void => {
  // An item that isn't in the bag gives -1, so the bag has to be filled first.
  G.S.sel = G.S.inv.findIndex((slot) => slot?.id === id)
}
beforeEach(() => {
  t = game()
  t.date(3, 10)
  for (const id of ['rod', 'can', 'iron_spade']) t.bag[id] = 1
  G.world.load('farm')
  // before the stream, in its deep part
  t.at(49 * 32 + 16, 980, 'right')
})
/** Holds the button for a moment, with the thing in hand. */
const use = (id: string): string => {
  hand(id)
  // Emptied before the press, so the returned text belongs to this use alone.
  t.said.length = 0
  t.press('e')
  // Longer than the 0.6 seconds of cutting, so the hole exists when this returns.
  t.run(0.9)
  return t.said.join()
}

test('the rod needs a hole, the spade cuts one, the night closes it', () => {
  expect(use('rod')).toBe('溪面结了冰。用铁锹凿个冰洞，才能冰钓。')
  G.S.settings.lazyMode = true
  expect(use('rod')).toBe('溪面结了冰。用铁锹凿个冰洞，才能冰钓。')
  const { energy } = G.S
  hand('iron_spade')
  expect(G.player.toolPreview()).toMatchObject({ ok: true, label: '凿冰洞' })
  expect(use('iron_spade')).toContain('凿开一个冰洞')
  expect([G.S.v114.holes, G.S.energy]).toEqual([[{ m: 'farm', tx: 50, ty: 30 }], energy - 5])
  expect(use('iron_spade')).toBe('冰洞已经凿好了，换上竹钓竿对着它抛竿。')
  expect(G.S.v114.holes).toHaveLength(1)

  use('rod')
  expect(G.fishing.bob).toMatchObject({ x: 50 * 32 + 16 })
  // Eighty draws make it very likely that both kinds turn up; the set drops the repeats.
  const fish = new Set(Array.from({ length: 80 }, () => G.fishing.pick().id))
  expect([...fish].sort()).toEqual(['fish_black', 'fish_crucian'])
  G.fishing.end()
  t.run(2)
  t.night()
  expect(use('rod')).toContain('溪面结了冰')
})

test('the can fills at a hole, not on the ice round it', () => {
  G.S.water = 3
  expect(use('can')).toBe('溪面结了冰。用铁锹凿个冰洞，才能打水。')
  expect(G.S.water).toBe(3)
  G.S.v114.holes.push({ m: 'farm', tx: 50, ty: 30 })
  use('can')
  expect(G.S.water).toBeGreaterThan(3)
  // Ice without a hole is still water to everyone else, and the flag is down again after use.
  expect([G.world.isWater(50, 20), G.calendar.holeOnly]).toEqual([true, false])
})

test('ice carries the cat, a hole does not, and at the thaw it stands on dry ground', () => {
  t.run(0.7, [1, 0])
  t.run(0.1, [0, 0])
  expect(Math.floor(G.player.x / 32)).toBeGreaterThanOrEqual(50)
  t.at(49 * 32 + 16, 980, 'right')
  G.S.v114.holes.push({ m: 'farm', tx: 50, ty: 30 })
  t.run(1, [1, 0])
  t.run(0.1, [0, 0])
  // Tile 50 begins at x 1600; with a hole in it the cat stops short of that edge.
  expect(G.player.x).toBeLessThan(50 * 32)
  t.at(50 * 32 + 16, 20 * 32 + 20)
  t.date(0, 1, 2)
  G.world.load('farm')
  t.run(0.1)
  const [tx, ty] = [Math.floor(G.player.x / 32), Math.floor(G.player.y / 32)]
  expect([tx, ty, G.world.isWater(tx, ty)]).toEqual([49, 19, false])
})
