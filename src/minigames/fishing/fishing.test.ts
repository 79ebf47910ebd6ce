/*
 * Plays fishing through keys, stick and passing time, then checks the stage, the bag and what was
 * said. until() steps the game to a stage, cast() brings a line into the water, and follow()
 * fights like a patient player. The cat starts facing a stream whose water begins at tile 50, and
 * the distances in the tests rest on that.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'

let t: GameTest
beforeEach(() => {
  t = game()
  t.bag['rod'] = 1
  // two tiles of grass before the stream, in the deep part
  t.at(48 * 32 + 16, 30 * 32 + 20, 'right')
})
const F = () => G.fishing
const hold = (on: boolean): void => {
  G.input.keys.e = on
  if (on) t.press('e')
}
/**
 * The limit is 20 seconds; the longest wait for a bite is 5.5 × 1.1, about 6. Null waits for the
 * end of fishing.
 */
const until = (stage: string | null): void => {
  for (let i = 0; F().st !== stage; i++) {
    if (i > 1200) throw new Error(`no "${stage}" but "${F().st}"`)
    t.run(1 / 60)
  }
}
/**
 * Power swings with a cosine, and 3.2 × 0.98 is nearly π, so the default is almost a full cast.
 */
const cast = (seconds = 0.98): void => {
  hold(true)
  t.run(seconds)
  hold(false)
  until('wait')
}
/** Keeps the frame on the fish. */
const follow = (): void => {
  for (let i = 0; F().game && i < 3000; i++) {
    const { fish, bar, size, vel } = F().game!
    // The moving frame is led by its speed: the key is let go before the middle reaches the fish,
    // or it would overshoot.
    G.input.keys.e = fish > bar + size / 2 + 0.35 * vel
    t.run(1 / 60)
  }
}

test('one press hooks the fish and begins to hold; the catch of a full bag waits for the cat', () => {
  // The rod takes the first slot and hoes the other 23, so the catch finds no room.
  t.slots(...Array.from({ length: 24 }, (_, i) => (i ? { id: 'hoe', n: 1 } : { id: 'rod', n: 1 })))
  const { energy } = G.S
  cast()
  expect([G.S.energy, G.S.inv[0]!.dur]).toEqual([energy - 4, 79])
  until('bite')
  hold(true)
  t.run(0.25)
  expect(F().game!.vel).toBeGreaterThan(0.5)
  follow()
  expect([F().st, G.S.stats.fish, G.occupation.now, G.player.anim]).toEqual([null, 1, null, 'hop'])
  expect(Object.keys(G.safeStore.pend())[0]).toMatch(/^fish_/)
  expect(t.said.join()).toMatch(/钓到了 .+！ \d+cm/)
})

test.each<[stage: string, how: () => void, says: RegExp | null]>([
  ['charge', () => t.press('Escape'), null],
  ['wait', () => t.press('btn_pounce'), /收起了钓竿/],
  ['wait', () => t.press('btn_act'), /收线了/],
  ['wait', () => t.run(1 / 60, [-1, 0]), /收起了钓竿/],
  ['bite', () => t.run(1.1), /鱼跑掉了/],
  ['game', () => until(null), /挣脱了鱼钩/],
  ['game', () => G.day.passOut(), /睁不开眼/],
  ['game', () => G.world.load('house'), null],
  ['wait', () => G.mountain.hurt('boar'), /被野猪撞/],
])('the rod is put away from "%s" by %s', (stage, how, says) => {
  // Casting would run past this stage, so the key is simply kept down.
  if (stage === 'charge') {
    hold(true)
    t.run(0.2)
  } else cast()
  until(stage === 'game' ? 'bite' : stage)
  if (stage === 'game') {
    hold(true)
    until('game')
    hold(false)
  }
  // Drops what was said on the way, such as the hint for a first cast, so that only the ending is
  // checked.
  t.said.length = 0
  how()
  t.run(1 / 60, [0, 0])
  hold(false)
  expect([F().st, F().bob, F().game, G.occupation.now]).toEqual([null, null, null, null])
  if (says) expect(t.said.join()).toMatch(says)
  else expect(t.said).toEqual([])
  expect(G.player.state).not.toBe('fish')
  // Putting the rod away starts a pause, and beginning again within it must do nothing.
  F().begin()
  expect(F().st).toBe(null)
})

test('the fight goes on whatever the stick does, and waits while a screen is open', () => {
  cast()
  until('bite')
  hold(true)
  until('game')
  t.press('Escape')
  t.run(0.2, [-1, 0])
  expect(F().st).toBe('game')
  const before = { ...F().game }
  // The rod's update is skipped while the screen blocks, so even three seconds leave the fight
  // unchanged.
  G.ui.blocking = () => true
  t.run(3)
  expect(F().game).toEqual(before)
})

test('a cast comes down as far as it was meant, else nearer, else farther; a rod pushed at the bank still casts', () => {
  const far = (): number => (F().bob!.x - G.player.x) / 32
  // The stick is already pushed when the rod comes out, which must not count as walking away. The
  // tap has hardly any power: about one tile ahead is grass, so the search goes outward to water
  // at 1.5.
  G.input.move.x = 1
  cast(0)
  expect(far()).toBeCloseTo(1.5, 0)
  F().end()
  t.run(2, [0, 0])
  t.at(45 * 32 + 16, 980, 'right')
  F().begin()
  until('wait')
  expect(Math.floor(F().bob!.x / 32)).toBe(50)
  F().end()
  t.run(2)
  // Five tiles is the farthest reach: from 45.5 it ends in tile 50, from 44.5 only in tile 49,
  // which is still land.
  t.at(44 * 32 + 16, 980, 'right')
  F().begin()
  expect([F().st, t.said.at(-1)]).toEqual([null, '要面朝水面才能抛竿哦。'])
})

test('a broken rod and an empty cat stay ashore', () => {
  G.S.inv[0]!.dur = 0
  F().begin()
  expect([F().st, t.said.at(-1), t.sounds]).toEqual([null, '钓竿坏了，去竹编摊找周婶修一修。', ['fail']])
  // The broken rod is checked before energy, so it has to be whole again for the second refusal to
  // show.
  G.S.inv[0]!.dur = 5
  G.S.energy = 0
  F().begin()
  expect([F().st, t.said.at(-1)]).toEqual([null, '太累了，钓不动了……先吃点东西或睡一觉吧。'])
})
