/*
 * Drives the roof through a game built anew for each test, from falls and errands to chases that
 * are won, lost or given up. live() moves the game on by a number of seconds, with an optional
 * stick direction, and dark() is awaited where a fade must pass before the cat is back on the
 * deck. Several tests write straight into the running chase to bring on its end within a step or
 * two.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../../tests/support/game'
import { dark, into, live } from '../../../../tests/support/room'
import { G } from '../../../game'
import { spst } from '../records'
import { quit, running } from './run'

let t: GameTest
const T = 32
const thing = (act: string) => G.world.ents.find((e) => e.act === `jw_sp:${act}`)!
/** Past the red line, with nothing in the way yet. */
function run(): NonNullable<typeof running.chase> {
  t.at(17.8 * T, 7 * T, 'right')
  live(t, 1 / 60)
  return running.chase!
}
beforeEach(async () => {
  t = game()
  G.outskirts.unlock()
  await into('roof')
})

test('only a pounce leads off the roof, and then the cat is back where it stood', () => {
  t.at(10 * T, 7.6 * T, 'down')
  live(t, 0.6, [0, 1])
  const stood = G.player.y
  expect([stood < 8 * T, spst().roof.falls]).toEqual([true, undefined])
  t.press('k')
  // The pounce fits into these 0.6 s, but the fall after it takes another 0.7 s, so the cry is out
  // while the cat is not back yet; the next second covers the rest.
  live(t, 0.6, [0, 1])
  expect(t.said.at(-1)).toBe('啊——')
  live(t, 1, [0, 0])
  expect([Math.round(G.player.y), spst().roof.falls, G.occupation.now]).toEqual([Math.round(stood), 1, null])
})

test('a cat that landed on the very edge walks on', () => {
  t.at(1.1 * T, 3.1 * T, 'right')
  live(t, 0.5, [1, 0])
  expect([G.player.x > 2 * T, spst().roof.falls]).toEqual([true, undefined])
})

test('a pounce that lands beyond an alley carries the cat across; elsewhere it reaches its usual way', async () => {
  // The take-off lies past the red line, so a long pause keeps a chase from starting and moving
  // the cat itself.
  running.cool = 99
  t.at(29.7 * T, 5 * T, 'right')
  t.press('k')
  live(t, 0.6, [1, 0])
  expect([G.player.x > 31 * T, spst().roof.falls]).toEqual([true, undefined])
  G.world.load('farm')
  expect(G.player.pounceLen).toBe(54)
})

test('the letter goes from the tea house into the basket on the deck', () => {
  G.acts.run(thing('deck'))
  expect(spst().roof.deck).toBeUndefined()
  G.outskirts.hooks.takeLetter()
  G.outskirts.hooks.takeLetter()
  expect(t.bag.letter_red).toBe(1)
  const { copper } = G.S
  G.acts.run(thing('deck'))
  G.acts.run(thing('deck'))
  expect([t.bag.letter_red, G.S.copper - copper, G.S.v119!.home.furn_dovecote]).toEqual([0, 40, 1])
})

test('a won run pays once a day more, opens the hut, and a day has its cap', async () => {
  const { copper } = G.S
  G.acts.run(thing('hut'))
  expect(spst().roof.hut).toBeUndefined()
  // The second win adds only what it is worth beyond the first: 50, then 10 more, 60 in all. The
  // hut's 80 then makes 140.
  for (const [score, paid] of [
    [200, 50],
    [300, 60],
  ] as const) {
    const chase = run()
    // One step takes the clock past the full minute, while the wide gap keeps the pursuer off. The
    // 1.5 s that follow outlast both the 1.1 s until the talk and the 1.4 s until the way back.
    Object.assign(chase, { t: 59.99, score, gap: 150 })
    live(t, 1.5)
    await dark()
    live(t, 1.5)
    expect([G.S.copper - copper, running.chase, G.player.x]).toEqual([paid, null, 10.5 * T])
  }
  expect(spst().roof).toMatchObject({ won: 1, wins: 2, best: 300, payAmt: 60 })
  G.acts.run(thing('hut'))
  expect([G.S.copper - copper, G.S.v119!.home.furn_roof_lamp]).toEqual([140, 1])
})

test('the pursuer ends a run, and so does the player, who is paid for the chimes', async () => {
  const { copper } = G.S
  run().gap = 16
  live(t, 1)
  expect([running.chase!.over, spst().roof.wins]).toEqual(['lose', undefined])
  live(t, 0.5)
  await dark()
  live(t, 1.5)
  run().score = 55
  quit()
  // The second call must find the run already over and pay nothing more.
  quit()
  live(t, 0.1)
  await dark()
  expect([G.S.copper - copper, running.chase]).toEqual([5, null])
})

test('a win counts at once, also when the day ends before the talk', () => {
  Object.assign(run(), { t: 59.99, gap: 150 })
  live(t, 0.1)
  G.world.load('house')
  expect(spst().roof).toMatchObject({ won: 1, wins: 1 })
})

test('the road turns back without a seam', () => {
  const chase = run()
  Object.assign(chase, { x: 2111, nextX: 2900, obs: [{ k: 'chime', lane: 0, x: 2300, ph: 0, gold: false }] })
  G.camera.x = 1800
  const bird = { x: 2000, y: 90, x0: 2000, y0: 90, dir: 1, t: 0, life: 3 } as const
  G.world.birds = [{ ...bird }]
  live(t, 2 / 60)
  expect(chase.x).toBeLessThan(1400)
  // The bird flies on after its shift to 2000 - 768 = 1232, so it gets a margin; the camera and
  // the chime must have moved by exactly 768.
  expect(G.world.birds[0]!.x).toBeLessThan(1300)
  expect([chase.obs[0]!.x, G.camera.x, running.turns]).toEqual([2300 - 768, 1800 - 768, 1])
})

test('five chimes are a string, also when the day ends on the roof', async () => {
  run()
  spst().roof.chimes = { r0: 1, r1: 1, r2: 1, r3: 1, r4: 1 }
  G.world.load('house')
  expect([running.chase, G.occupation.now, spst().roof.chime5]).toEqual([null, null, undefined])
  // It takes a second visit: the first one has used up the introductory talk, so start() now goes
  // on to the chimes.
  await into('roof')
  expect([spst().roof.chime5, G.S.v119!.home.furn_chime_string]).toEqual([1, 1])
})

test('a run that ends while the screen is dark still leads back to the deck', async () => {
  const r = run()
  // An empty fade keeps the transition busy, so backToDeck() gives up for now and is asked again
  // at a later step.
  G.transition.run(() => {})
  quit()
  live(t, 0.1)
  expect(running.chase).toBe(r)
  await dark()
  live(t, 0.1)
  await dark()
  expect([running.chase, G.occupation.now, G.player.x]).toEqual([null, null, 10.5 * T])
})
