/*
 * Tests the river and its crossings in a running game: the ferry's fare, timing, refusals and
 * saves, walking on docks and bridges, the boatman and the ducks. Before each test the cat stands
 * at the south landing with 50 copper, enough for two trips. Trips are driven by calling `glide`
 * by hand, time in the town by `G.outskirts.tick`.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { WINTER } from '../../data/seasons'
import { JW190 } from '../../data/outskirts/town/table'
import { G } from '../../game'
import { sailed } from './ferry'

let t: GameTest
/**
 * In tiles, like the landings below, while `t.at` takes pixels.
 */
const at = (): number[] => [G.player.x / 32, G.player.y / 32]
const SOUTH = [41.5, 59]
const UPSTREAM = [41, 18]
beforeEach(() => {
  t = game('jiaowai')
  G.S.copper = 50
  t.at(SOUTH[0]! * 32, SOUTH[1]! * 32)
})
const board = (): void => {
  G.town.offer('south')
  t.pick('乘船去上游渡口')
}

test('twenty copper bring the cat upstream in 24.2 s, however many frames a second are shown', () => {
  for (const fps of [20, 144]) {
    G.S.copper = 50
    t.at(SOUTH[0]! * 32, SOUTH[1]! * 32)
    board()
    expect([G.S.copper, G.town.isSailing()]).toEqual([30, true])
    let seconds = 0
    while (G.town.isSailing()) {
      G.occupation.now!.glide!(1 / fps)
      seconds += 1 / fps
    }
    // With 0 digits, `toBeCloseTo` allows half a second either way, which leaves room for the last
    // frame's overshoot.
    expect(seconds).toBeCloseTo(24.2, 0)
    // Exact at any frame rate, because arriving places the cat at the landing instead of leaving
    // it where the last step ended.
    expect(at()).toEqual(UPSTREAM)
  }
  const T = 10
  // The three pieces of `sailed` must meet without a jump: at 0.9 s both the soft start and the
  // even way give 25.2 px.
  for (const u of [0.9, T - 0.9]) expect(sailed(u - 1e-6, T)).toBeCloseTo(sailed(u + 1e-6, T), 3)
  expect(sailed(T, T)).toBeCloseTo(56 * (T - 0.9))
})

test('a bite while climbing in does not cost the paid trip', () => {
  // Here the boarding has to take time, so that after 0.2 of its 0.65 s another action can push it
  // aside. The tick then finds a paid trip without a sail, and casts off.
  t = game('jiaowai', { live: true })
  G.S.copper = 20
  t.at(SOUTH[0]! * 32, SOUTH[1]! * 32)
  board()
  t.run(0.2)
  G.player.startAction('groom', 0.8)
  t.run(2)
  G.outskirts.tick(0.1)
  expect(G.town.isSailing()).toBe(true)
})

test('at the landing the button says where the boat goes', () => {
  t.at(38 * 32, 59.6 * 32, 'up')
  expect(G.player.probe()).toMatchObject({ label: '南岸码头 · 渡船', way: '乘船去上游渡口' })
})

test.each([
  ['far away', () => t.at(600, 600), '靠近码头再上船。'],
  ['in the evening', () => (G.S.minutes = 1200), '渡船每天 6:00—20:00 开船。'],
])('nobody sails %s', (_, spoil, why) => {
  spoil()
  G.town.offer('south')
  expect(t.said).toEqual([why])
})

test('who cannot pay stays, and keeps what it has', () => {
  G.S.copper = 19
  // The offer doesn't look at the purse, so the choice still appears; it is `startTrip` that
  // refuses.
  board()
  expect([t.said.at(-1), G.S.copper, G.town.isSailing()]).toEqual(['船费需要 20 文。', 19, false])
})

test('a save in mid-river goes on at the landing, and the trip goes on too, also when writing fails', () => {
  board()
  // Five seconds out, about 255 px from the mooring, well clear of the landing that the save must
  // name.
  for (let i = 0; i < 100; i++) G.occupation.now!.glide!(0.05)
  const out = at()
  G.save.write('quick')
  const { x, y } = G.save.read()!.S
  expect([x / 32, y / 32]).toEqual(SOUTH)
  expect([at(), G.player.state]).toEqual([out, 'ferry222'])
  // Loading another world breaks the trip off and sets the cat back where it went on board.
  G.world.load('farm')
  expect([G.town.isSailing(), at()]).toEqual([false, SOUTH])
})

test('the cat walks on the boards over the water and over the bridges, never on the river, whatever the frost', () => {
  Object.assign(G.S, { season: WINTER, day: 25 })
  expect(G.world.frozen).toBe(false)
  const walk = (x: number, y: number, way: [number, number]): number[] => {
    t.at(x * 32, y * 32)
    t.run(6, way)
    return at()
  }
  expect(walk(40, 59, [1, 0])[0]).toBeCloseTo(43.7, 0)
  expect(walk(41, 32.6, [1, 0])[0]).toBeGreaterThan(49)
  expect(walk(41.5, 48, [1, 0])[0]).toBeLessThan(43)
  expect([G.world.surface(43.5 * 32, 59 * 32), G.world.surface(45 * 32, 44.3 * 32)]).toEqual([
    'wood',
    'stone',
  ])
  // Across one deck: level at its foot, 14 px up on the slope, 28 at the crown, and nothing beyond
  // its end.
  const lifts = [42, 43.05, 45, 48].map((x) => G.outskirts.liftPx(x, 44.35))
  expect(lifts.map(Math.round)).toEqual([0, 14, 28, 0])
})

test('whoever crosses a bridge stays between its railings, which stand along the edges of the deck', () => {
  const rails = G.world.ents.filter((e) => /^jw_B1[78]_top$/.test(e.t)).map(({ y }) => y)
  const edges = JW190.bridges.flatMap(({ yc, hw }) => [(yc - hw) * 32, (yc + hw) * 32])
  expect(rails).toHaveLength(6)
  // Edges come in pairs, upper then lower, so an odd `i` means outwards is south. Railings are
  // matched by index and must stand in the same order as the bridges.
  edges.forEach((edge, i) => {
    expect(Math.abs(rails[i]! - edge)).toBeLessThan(4)
    const out = i % 2 ? 1 : -1
    for (const x of [1392, 1440, 1514]) {
      t.at(x, edge - out * 20)
      t.run(1, [0, out])
      expect((rails[i]! - G.player.y) * out).toBeGreaterThan(0)
    }
  })
})

test('the boatman offers the passage as long as the ferry runs', () => {
  const { visible, talk } = G.village
  const boatman = () => visible().find((p) => p.id === 'boatman222_south')
  talk(boatman()!)
  expect(t.options()[0]).toBe('乘船去上游渡口 · 20文')
  G.S.minutes = 1200
  G.outskirts.tick(0.1)
  expect(boatman()).toBeUndefined()
})

test('a splashed duck flees from the cat and turns back at the end of its stretch', () => {
  const duck = G.town.ducks[5]!
  // Ten pixels below the duck, so it must flee north; some 90 px away, just within the cat's reach
  // of 96.
  t.at(42.4 * 32, duck.y + 10)
  G.player.dir = 'right'
  expect(G.player.probe()?.label).toBe('向河鸭泼水')
  G.player.interact()
  expect([duck.dir, duck.flee]).toEqual([-1, 2.3])
  const from = duck.y
  for (let i = 0; i < 20; i++) G.outskirts.tick(0.1)
  // Two seconds at 33 px each.
  expect(from - duck.y).toBeCloseTo(66, 0)
  // It meets the north end of its stretch within six seconds and is still on its way south when
  // the twenty are over.
  for (let i = 0; i < 200; i++) G.outskirts.tick(0.1)
  expect(duck.dir).toBe(1)
})
