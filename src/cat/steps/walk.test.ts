/*
 * Plays short walks and waits in a new game each, then reads position, speed, facing and pose from
 * `G.player`. The expected numbers follow from the speeds, the foot collider and the time limits
 * of the cat's step, so changing one of those changes results here. The last tests cover freeing a
 * stuck cat and the choice of frames.
 */
import { expect, test } from 'vitest'
import { game } from '../../../tests/support/game'
import { G } from '../../game'

test.each([30, 60, 120])('at %i steps a second a running cat comes right up to a wall', (fps) => {
  const c = game()
  c.wall(12, 10)
  c.at(320, 336, 'right')
  G.input.move.run = true
  c.run(1, [1, 0], fps)
  // The wall's left side is at 384 and the collider reaches 9 to the right of the cat. A blocked
  // part of at most 2.7 isn't walked, which leaves that much of a gap.
  const gap = 12 * 32 - (G.player.x + 9)
  expect(gap).toBeGreaterThanOrEqual(0)
  expect(gap).toBeLessThanOrEqual(2.7)
})

test('speed: walking, running, tired, loaded; a released stick stops within a few steps', () => {
  const pace = (setUp: (c: ReturnType<typeof game>) => void): number => {
    const c = game()
    c.at(100, 600, 'right')
    setUp(c)
    // The first half second brings the cat up to speed, so the second after it measures pixels per
    // second.
    c.run(0.5, [1, 0])
    const from = G.player.x
    c.run(1)
    return Math.round(G.player.x - from)
  }
  const run = (): void => void (G.input.move.run = true)
  expect(pace(() => {})).toBe(92)
  expect(pace(run)).toBe(158)
  expect(pace(() => Object.assign(G.S, { energy: 0 }) && run())).toBe(98)
  expect(pace((c) => c.slots({ id: 'wood', n: 32 }) ?? run())).toBe(74)
  expect(pace((c) => c.slots({ id: 'wood', n: 40 }))).toBe(55)

  const c = game()
  c.run(0.5, [1, 0])
  // Once the stick is released, a speed under 6 is cut to nothing, so an exact 0 can be expected.
  c.run(0.15, [0, 0])
  expect(G.player.vx).toBe(0)
})

test('the facing has a dead band round 45 degrees', () => {
  const c = game()
  const facing = (from: 'up' | 'left', x: number, y: number): string => {
    c.at(600, 600, from)
    c.run(0.02, [x, y])
    return G.player.dir
  }
  // Equal parts keep the axis, 0.8 to 0.6 is past the ratio of 1.15, and 0.15 is too weak to hold
  // the old axis. In the last case the axis stays but the side changes.
  expect([
    facing('up', 0.7, -0.7),
    facing('left', -0.7, -0.7),
    facing('up', 0.8, -0.6),
    facing('left', -0.15, -0.15),
    facing('left', 0.7, 0.7),
  ]).toEqual(['up', 'left', 'right', 'up', 'right'])
})

test('a grazed corner is slid round, first to the far side', () => {
  const c = game()
  c.wall(12, 10)
  c.at(370, 357, 'right')
  c.run(0.6, [1, 0])
  // Being past 384 means that the corner is behind the cat; the larger y shows that it slid
  // downward, the side tried first.
  expect(G.player.x).toBeGreaterThan(384)
  expect(G.player.y).toBeGreaterThan(357)
})

test('an idle cat sits, grooms, sleeps; the press that wakes it does nothing else', () => {
  const c = game()
  G.S.energy = 100
  // Just over the 10 s that the cat stands before it sits.
  c.run(10.1)
  expect(G.player.life).toBe('sit')
  c.run(8.5)
  expect(c.sounds).not.toContain('meow')
  const seen = new Set<string | null>()
  // Grooming lasts only 6/7 s, so the pose is sampled every 0.1 s. By the end 24.6 s have passed,
  // and sleep comes after 24.
  for (let i = 0; i < 60; i++) {
    c.run(0.1)
    seen.add(G.player.life)
  }
  expect(seen).toContain('groom')
  expect(G.player.life).toBe('sleep')
  const { energy } = G.S
  c.run(4.1)
  // One point each time the sun clock passes 2 s.
  expect(G.S.energy).toBe(energy + 2)

  c.press('e')
  c.run(0.02)
  expect([G.player.state, G.player.anim]).toEqual(['action', 'stretch'])
  // The stretch takes 0.75 s.
  c.run(0.8)
  expect([G.player.state, c.sounds.includes('meow')]).toEqual(['move', false])
})

test('a cat built in is set free, one in a small pocket is lifted out, a parked one stays', () => {
  const c = game()
  c.put('house', 320, 315)
  c.run(0.02)
  expect(G.player.y).toBeGreaterThan(325)

  // Walls round a square of 5 by 5 tiles leave 3 by 3 inside, with the cat in the middle.
  for (let i = 8; i <= 12; i++)
    for (const [x, y] of [
      [i, 8],
      [i, 12],
      [8, i],
      [12, i],
    ] as const)
      c.wall(x, y)
  c.at(336, 336)
  // Time to reach the wall and then push against it for more than 1.4 s.
  c.run(3, [1, 0])
  expect(c.said).toContain('小猫被围在里面出不来了，送到了旁边的空地上。')
  expect(Math.hypot(G.player.x - 336, G.player.y - 336)).toBeGreaterThan(60)

  c.at(-999, -999)
  c.run(0.1)
  expect([G.player.x, G.safeStore.rescue('load')]).toEqual([-999, false])
})

test('frames: life poses seen from behind, unknown animations, the blink', () => {
  game()
  const P = G.player
  expect([P.frames('sit', 'up')[0], P.frames('stretch', 'up')[0], P.frames('chop', 'left')[0]]).toEqual([
    114, 134, 70,
  ])
  const shown = (dir: 'down' | 'up', t: number): number => {
    P.dir = dir
    P.animT = t
    return P.curFrame()
  }
  // At 4.1 s the clock is within the 0.15 s of a blink, at 4.2 s it is past it.
  expect([shown('down', 4.1), shown('down', 4.2), shown('up', 4.1)]).toEqual([226, 58, 76])
})
