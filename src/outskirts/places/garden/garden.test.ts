/*
 * Plays the garden through the real game state: each test enters the map afresh, triggers acts by
 * object id, places the cat or a watcher, and lets time pass. `live` runs the game with a
 * direction held, while `pass` steps a single watcher so that the cat stays where it was put.
 * Results are read from `record()`, `scene`, the bag and the last words said. Leaving the map goes
 * through a transition, so `dark()` has to be awaited before the new map can be checked.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../../tests/support/game'
import { dark, into, live } from '../../../../tests/support/room'
import { BED_OF_DOG, CHAIR, GRASS, PATROL, WATERING } from '../../../data/outskirts/places/garden'
import type { Point } from '../../../data/types'
import { G } from '../../../game'
import { eject } from './eject'
import { about } from './garden'
import { hidden, record, scene } from './scene'
import { inSight } from './watcher'

let t: GameTest
const T = 32
/**
 * Vegetables share the act `jw_sp:veg` and lose it once picked, so they are found by `spid`; the
 * dog and the gardener have no `spid` and are found by their act.
 */
const thing = (id: string) => G.world.ents.find((e) => e.spid === id || e.act === `jw_sp:${id}`)!
const use = (id: string) => G.acts.run(thing(id))
/**
 * Points in the data are in tiles, walkers in px. Five px is a little wider than the 3 px at which
 * `walkTo` reports arrival.
 */
const at = (who: { x: number; y: number }, [x, y]: Point) => Math.hypot(who.x - x * T, who.y - y * T) < 5
/** Only they go on, so that nobody meets the cat. */
function pass(who: { step: (dt: number) => void }, seconds: number, until: () => boolean): boolean {
  // The limit is game time in steps of a thirtieth of a second: 60 seconds are at most 1800 steps.
  for (let i = 0; i < seconds * 30; i++) {
    if (until()) return true
    who.step(1 / 30)
  }
  // The last step may be the one that gets there, so the condition is asked once more.
  return until()
}
beforeEach(async () => {
  t = game()
  G.outskirts.unlock()
  await into('garden')
})

test('one vegetable at a time goes into the basket, and all of them through the hole', async () => {
  use('veg0')
  // The mouth is full, so this one is refused and must not be marked as taken.
  use('veg1')
  expect(Object.keys(record().taken!)).toEqual(['veg0'])
  use('stash')
  use('melon')
  use('stash')
  // The melon is gone for today, so nothing is picked here and the mouth stays free for `veg1`.
  use('melon')
  use('veg1')
  use('stash')
  expect([record().stash, scene.carry]).toEqual([['baiyu', 'jingua', 'zijie'], null])
  // With every slot full of stone the harvest can't enter the bag, so it has to turn up in the
  // safe store.
  t.slots(...Array(24).fill({ id: 'stone', n: 99 }))
  t.at(5 * T, 3 * T, 'up')
  live(t, 0.4, [0, -1])
  await dark()
  const waiting = G.safeStore.pend()
  expect([G.world.id, waiting.baiyu, waiting.jingua, waiting.zijie, record().stash]).toEqual([
    'jiaowai',
    1,
    1,
    1,
    [],
  ])
  // On the same day the picked plant stays hidden and without an act, while an untouched one can
  // still be used.
  await into('garden')
  expect([thing('veg0'), thing('veg2')].map(({ act }) => act)).toEqual([undefined, 'jw_sp:veg'])
  expect([thing('veg0').hidden, thing('veg2').hidden]).toEqual([true, undefined])
  t.date(0, 9)
  await into('garden')
  expect(thing('veg0').hidden).toBeFalsy()
})

test('whoever is caught loses what is in the mouth, and nothing from the basket', async () => {
  record().stash = ['baiyu']
  use('veg0')
  const { dog } = about
  // The dog is set 16 px from the cat in the middle of a chase, so a tenth of a second is enough
  // to be caught.
  Object.assign(dog!, { mode: 'chase', t: 7, x: 10 * T, y: 16 * T })
  t.at(10.5 * T, 16 * T)
  live(t, 0.1)
  // While the cat is being thrown out, `takeVeg` returns at once and the mouth stays empty.
  use('veg2')
  expect(scene.carry).toBe(null)
  // what is open outside is read first
  const free = G.ui.blocking
  G.ui.blocking = () => true
  await dark()
  await dark()
  expect(G.world.id).toBe('jiaowai')
  expect(t.said.at(-1)).not.toMatch(/掉在园子里/)
  G.ui.blocking = free
  await dark()
  // `end` skips the haul for a cat that was caught: the basket keeps its vegetable and the bag
  // gets none.
  expect([G.world.id, t.bag.baiyu, record().stash, record().caught]).toEqual(['jiaowai', 0, ['baiyu'], 1])
  expect(t.said.at(-1)).toBe('【叼着的菜掉在园子里了。】')
  expect(G.outskirtsBook.noted('renwu', 'laosun')).toBe(false)
  await into('garden')
  eject('gardener')
  await dark()
  await dark()
  expect(G.outskirtsBook.noted('renwu', 'laosun')).toBe(true)
})

test('outside the ground that is watched, and in the tall grass, nobody sees the cat', () => {
  const dog = about.dog!
  const [gx, gy] = GRASS[1]!
  t.at(gx * T, gy * T)
  // At 60 px the grass hides the cat. The next move brings the dog to 30 px, inside the 38 px at
  // which hiding stops helping.
  Object.assign(dog, { x: gx * T - 60, y: gy * T, face: 'right' })
  expect([hidden(), dog.sees(dog.sight)]).toEqual([true, false])
  dog.x += 30
  expect(dog.sees(dog.sight)).toBe(true)
  t.at(20 * T, 8 * T)
  // Offsets of the dog from the cat, with the dog facing right: ahead, too far, too far aside,
  // behind, and behind but nearer than 26 px, where the direction no longer counts.
  for (const [dx, dy, seen] of [
    [-100, 0, true],
    [-193, 0, false],
    [-100, 95, false],
    [100, 0, false],
    [20, 0, true],
  ] as const) {
    Object.assign(dog, { x: 20 * T + dx, y: 8 * T + dy })
    // `inSight` wants the way from the watcher to the cat, hence the reversed signs. The offsets
    // are compared too, so that a failure names its row.
    expect([dx, dy, dog.sees(dog.sight), inSight(-dx, -dy, 'right', dog.sight)]).toEqual([dx, dy, seen, seen])
  }
})

test('the north wall has no gap', () => {
  const open: number[] = []
  // Probes a strip one px high every tenth of a tile, leaving out the hole around x 5 and the side
  // gate around x 33.5.
  for (let x = 1; x < 39; x += 0.1)
    if (!(x > 4 && x < 6) && !(x > 32.5 && x < 34.5) && !G.world.rectBlocked([x * T, 70, x * T + 1, 71]))
      open.push(x)
  expect(open).toEqual([])
})

test('the dog finds home from everywhere, and the gardener his chair and the way back', () => {
  t.at(5 * T, 3.5 * T)
  const [dog, sun] = [about.dog!, about.sun!]
  const stuck: unknown[] = []
  // a chase ends anywhere
  for (let i = 0; i < 140; i++) {
    // A grid of 14 columns and 10 rows, from (2, 4.3) to (37.1, 27.7).
    const spot: Point = [2 + 2.7 * (i % 14), 4.3 + 2.6 * Math.floor(i / 14)]
    const [x, y] = [spot[0] * T, spot[1] * T]
    // The same box that `walkTo` tests for a walker's feet; nobody could have come to stand in a
    // blocked spot.
    if (G.world.rectBlocked([x - 8, y - 6, x + 8, y + 1])) continue
    G.S.minutes = 1210
    Object.assign(dog, { x: spot[0] * T, y: spot[1] * T, mode: 'home' })
    if (!pass(dog, 60, () => dog.mode === 'sleep' && at(dog, BED_OF_DOG)))
      stuck.push(['dog', spot, dog.x / T, dog.y / T])
  }
  for (const spot of WATERING) {
    // Ten past twelve, inside the gardener's noon rest; 850 further down is ten past two, when it
    // is over.
    G.S.minutes = 730
    Object.assign(sun, { x: spot[0] * T, y: spot[1] * T, mode: 'water', via: null })
    if (!pass(sun, 60, () => sun.mode === 'nap' && at(sun, CHAIR)))
      stuck.push(['sun', spot, sun.x / T, sun.y / T])
    G.S.minutes = 850
    if (!pass(sun, 90, () => sun.mode === 'water')) stuck.push(['sun back', spot, sun.x / T, sun.y / T])
  }
  expect(stuck).toEqual([])
})

test('by day both make their whole round', () => {
  t.at(5 * T, 3.5 * T)
  for (const [who, places] of [
    [about.dog!, PATROL],
    [about.sun!, WATERING],
  ] as const)
    for (const place of places) expect([place, pass(who, 120, () => at(who, place))]).toEqual([place, true])
})

test('noise draws the dog; fish makes him a friend, also in the middle of a chase', () => {
  const dog = about.dog!
  // The toppled scarecrow makes the noise at its own place, and the dog is near enough to go and
  // look.
  Object.assign(dog, { x: 14 * T, y: 16 * T })
  t.at(10.2 * T, 13.4 * T, 'up')
  t.press('k')
  live(t, 0.5)
  expect([thing('scare0').frame, record().scare, dog.mode]).toEqual([1, { scare0: 1 }, 'noise'])
  t.bag.dried_fish = 3
  dog.mode = 'chase'
  for (let i = 0; i < 3; i++) use('dog')
  expect([t.bag.dried_fish, record().dog, dog.awake, dog.mode]).toEqual([0, 3, false, 'eat'])
})

test.each([
  ['hole', 5, undefined],
  ['side gate', 33.5, [33.5, 4.6, 'down']],
] as const)(
  'the %s lets out who runs up to it, but not a cat that still holds "up" from coming in',
  async (_, x, place) => {
    G.S.v190.jw.chen = { fish: 0, door: true }
    // "Up" is already held on arrival, and must not send the cat straight out again.
    Object.assign(G.input.move, { x: 0, y: -1, run: true })
    await into('garden', place)
    const leaves = (): boolean => G.transition.busy
    live(t, 1, [0, -1])
    expect([leaves(), G.player.y < 3 * T]).toEqual([false, true])
    // Letting go for a moment is what makes the next push count, and a slanting one is enough.
    live(t, 0.1, [0, 0])
    live(t, 0.2, [-0.7, -0.7])
    expect([leaves(), Math.abs(G.player.x - x * T) < T]).toEqual([true, true])
    await dark()
  },
)

test('what is in the mouth stays there in the cellar, and comes along through the hole', async () => {
  use('melon')
  // Going to the cellar isn't going outside, so nothing is hauled and the mouth keeps its melon.
  await into('cellar')
  await into('garden')
  expect(scene.carry).toBe('jingua')
  t.at(5 * T, 3 * T, 'up')
  live(t, 0.4, [0, -1])
  await dark()
  expect([G.world.id, t.bag.jingua, scene.carry]).toEqual(['jiaowai', 1, null])
})

test.each(['garden', 'cellar'])(
  'whoever closes the game in the %s finds what was in the mouth in the basket',
  (map) => {
    use('melon')
    const saved = { ...structuredClone(G.S), map }
    // The second run on the same save must not put the melon into the basket again.
    for (let time = 0; time < 2; time++)
      expect([G.hooks.migrate(saved).map, saved.v190.sp.garden.stash]).toEqual(['jiaowai', ['jingua']])
  },
)

test('under the wood lies the way into the cellar, and back', async () => {
  use('wood')
  expect(t.said.at(-1)).toContain('扑一下试试')
  t.at(25 * T, 27.1 * T, 'up')
  t.press('k')
  live(t, 0.4)
  use('wood')
  await dark()
  expect(G.world.id).toBe('cellar')
  use('kite')
  // Taking the kite twice still gives only one.
  use('kite')
  expect(G.S.v119!.home.furn_old_kite).toBe(1)
})
