/*
 * Plays leaps with real key presses and measures where the cat comes down. `atWall` begins a new
 * game for each case, and `leap` runs 0.5 s, enough for the 0.42 s that a pounce lasts at most.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { G } from '../../game'

/** A low wall on tile (11, 10); the cat stands left of it and looks at it. */
const atWall = (t = 'swall') => {
  const c = game()
  const wall = c.put(t, 368, 346)
  c.at(342, 340, 'right')
  return { c, wall }
}
const leap = (c: ReturnType<typeof game>): number => {
  c.press('k')
  c.run(0.5)
  return G.player.x
}

test('a pounce clears a low wall one tile thick, and only that', () => {
  const { c } = atWall()
  // The landing tile is (12, 10), and its middle is 12 * 32 + 16 = 400. A refused vault stays left
  // of 352, where the wall's tile begins.
  expect(Math.abs(leap(c) - 400)).toBeLessThan(2)
  expect(leap(atWall('fence_h').c)).toBeLessThan(352)

  const thick = atWall()
  thick.c.put('swall', 400, 346)
  expect(leap(thick.c)).toBeLessThan(352)
  const planted = atWall()
  planted.c.till(12, 10, { crop: { id: 'radish', days: 0, stage: 0 } })
  expect(leap(planted.c)).toBeLessThan(352)
})

test('a cat that walked right up to a wall on the far edge of its tile still clears it', () => {
  const { c } = atWall()
  c.at(368, 300, 'down')
  c.run(0.6, [0, 1])
  c.run(0.1, [0, 0])
  leap(c)
  // The cat goes down to tile (11, 11): 11 * 32 + 19 = 371.
  expect(Math.abs(G.player.y - 371)).toBeLessThan(2)
})

test('the angle decides: 20 degrees off still vaults, 35 does not', () => {
  atWall()
  const angle = (deg: number) =>
    G.vault.plan([Math.cos((deg * Math.PI) / 180), Math.sin((deg * Math.PI) / 180)])
  // At 20 degrees the smaller part is 0.34, under the limit of 0.48; at 35 it is 0.57.
  expect([Boolean(angle(20)), Boolean(angle(35))]).toEqual([true, false])
})

test('when something takes the landing during the flight the cat is back where it leapt', () => {
  const { c } = atWall()
  c.press('k')
  c.run(0.1)
  c.put('crates', 400, 346)
  c.run(0.5)
  expect(Math.abs(G.player.x - 342)).toBeLessThan(2)
  // The wall must be solid again once the flight is over.
  expect(G.world.rectBlocked(G.player.collider(368, 340))).toBe(true)
})

test('an ordinary leap covers its length and yields to the stick after 0.28 s', () => {
  const c = game()
  c.at(320, 320, 'left')
  c.press('k')
  c.run(0.2)
  expect(G.player.state).toBe('pounce')
  c.run(0.1, [0, 1])
  expect(G.player.state).toBe('move')
  expect(320 - G.player.x).toBeCloseTo(54, 0)
})

test('a leap on a slow display comes right up to what stops it', () => {
  const c = game()
  c.put('crates', 380, 326)
  c.at(320, 320, 'right')
  c.press('k')
  c.run(0.5, [0, 0], 20)
  // 2.7 is the longest part that `travel` walks at once.
  expect(364 - (G.player.x + 9)).toBeLessThan(2.7)
})
