/*
 * Plays through the life of a vehicle in a test game: getting on and off, changing maps, repairing
 * saves, loading cargo and ordering. A fresh game starts before each test with the cat at 600, 600
 * looking down. Most tests put a vehicle straight into the record with own, act through G, and
 * then compare the record with where the cat stands.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { dark } from '../../tests/support/room'
import { ORDER, type VehicleKey, WAITS } from '../data/vehicles/vehicles'
import { G } from '../game'

let t: GameTest
/**
 * A function and not a constant, so that a test which starts a second game reads the vehicles of
 * that one.
 */
const V = () => G.vehicles
const veh = () => V().state()
/** Buys without the carpenter: it stands there. */
function own(key: VehicleKey, x: number, y: number): void {
  veh().own[key] = 1
  veh().park[key] = { map: G.world.id!, x, y, dir: 'right' }
  // Without this the vehicle would be in the record but not among those waiting on the map. It may
  // also turn a cart whose bed lacks ground.
  V().sync()
}
beforeEach(() => {
  t = game()
  t.at(600, 600, 'down')
})

test('the nearest vehicle is mounted, the first of the list when two are as near; it rolls faster and quietly', () => {
  own('mech', 640, 600)
  own('trike', 560, 600)
  // Both are 40 pixels away. On a tie the earlier one in ORDER stays, though the other was added
  // first here.
  expect(V().nearParked()).toBe('trike')
  V().mount()
  expect([V().riding(), veh().park.trike, G.player.x]).toEqual(['trike', undefined, 560])
  // Getting on makes a sound of its own; cleared here, the list shows whether steps are heard on
  // the way.
  t.sounds.length = 0
  t.run(1, [1, 0])
  expect(G.load.speedMul()).toBe(1.25)
  expect([G.load.canRun(), t.sounds]).toEqual([false, []])
  V().mount()
  expect(V().mounted()).toBe('trike')
  V().dismount()
  expect(veh().park.trike).toMatchObject({ map: 'farm', sec: 'E', dir: 'right' })
  // Turned sideways, a vehicle is left 30 pixels below or, if that is blocked, above, hence the
  // absolute value.
  expect(Math.abs(G.player.y - veh().park.trike!.y)).toBe(30)
})

test('whoever gets off beside a wall stays on this side of it', () => {
  own('trike', 600, 600)
  V().mount()
  // A thin rock below the cat. The way down is tried at 7.5, 15, 22.5 and 30 pixels, so the rock
  // counts even where the ground beyond is free; the next choice is 30 up, at 570.
  t.put('rock', 600, 616, { rect: [560, 608, 640, 614] })
  V().dismount()
  expect([V().mounted(), G.player.y]).toEqual([null, 570])
})

test('a sleepy cat wakes for its vehicle, and neither sits down in it nor works from it', () => {
  own('trike', 600, 610)
  t.run(12)
  expect(G.player.state).toBe('life')
  V().mount()
  // The cat dozed off after 12 s on foot; 30 s in the vehicle don't do it, because its idle time
  // is reset on each update.
  t.run(30)
  expect([V().mounted(), G.player.state]).toEqual(['trike', 'move'])
  t.said.length = 0
  G.player.smart()
  G.player.pounce()
  expect([t.said, G.player.state]).toEqual([['先下车。', '先下车。'], 'move'])
})

test('out of reach or behind a wall: the cat gets on where it stands, or is told to come nearer', () => {
  own('trike', 640, 600)
  // The trike is within the reach of 76 but its place is not free, so the cat isn't moved there.
  t.wall(20, 18)
  V().mount()
  expect([V().mounted(), G.player.x]).toEqual(['trike', 600])
  V().dismount()
  t.at(800, 800)
  // The key is named on purpose: without one, nothing in reach would be found and mount would
  // return without a word.
  V().mount('trike')
  expect([V().mounted(), t.said.at(-1)]).toEqual([null, '车停在那边，走近些。'])
})

test.each([
  ['up', -1],
  ['down', 1],
] as const)('let go of, a cart pushed %s has its bed on the far side of the cat', (dir, side) => {
  own('cart', 600, 600)
  V().mount()
  G.player.place(600, 600, dir)
  V().dismount()
  // The waiting y is the depth for drawing, not the parked place: 28 less for a cart turned up, 26
  // more for one turned down on open ground.
  expect(Math.sign(V().waiting()[0]!.y - G.player.y)).toBe(side)
})

test('a cart pushed towards the viewer stands before what lies between it and the cat, but for fences', () => {
  own('cart', 600, 600)
  V().mount()
  const ahead = (dir: 'up' | 'down'): boolean => {
    G.player.place(600, 600, dir)
    return V().ahead() > 20
  }
  expect([ahead('up'), ahead('down')]).toEqual([false, true])
  // Lies between the paws and the bed, so the cart loses its 26 pixels of lead and keeps just 0.5.
  G.world.addObj('blk', 600, 612, { box: [-16, -4, 16, 0] })
  G.world.rebuild()
  expect(ahead('down')).toBe(false)
  V().dismount()
  expect(V().waiting()[0]!.y - G.player.y).toBeLessThan(10)
})

// The last two columns are the way the cart is pushed and the way it ends up. Its own direction is
// tried first, then the opposite, then left: on the small bridge neither up nor down has ground,
// so it turns left.
test.each([
  ['up to a wall', 'farm', 656, 586, 'up', 'down'],
  ['at the stream', 'farm', 1590, 600, 'right', 'left'],
  ['at the railing of the large bridge', 'jiaowai', 1440, 1076.8, 'down', 'up'],
  ['at the railing of a small bridge', 'jiaowai', 1440, 1440.3, 'down', 'left'],
] as const)('a cart let go %s stands on the ground and can be seen', (_, map, x, y, dir, turned) => {
  if (map !== 'farm') t = game(map)
  else t.wall(20, 17)
  t.at(x, y, dir)
  own('cart', Math.round(x), Math.round(y))
  V().mount()
  // Taking the handle turned the cat the way the cart stood, so the direction under test is set
  // again.
  G.player.place(x, y, dir)
  V().dismount()
  expect(veh().park.cart!.dir).toBe(turned)
  const railing = G.world.ents.find((e) => e.t.endsWith('_top') && Math.abs(e.y - y) < 4)
  // A smaller y is drawn earlier, so the cart stays behind the railing. Cases without one compare
  // with Infinity and pass.
  expect(V().waiting()[0]!.y).toBeLessThan(railing?.y ?? Infinity)
})

test('wheels go along to the village and stay before every other door', async () => {
  own('cart', 600, 600)
  V().mount()
  G.warp({ map: 'yunxi', x: 1400, y: 1100, dir: 'left' })
  await dark()
  expect([G.world.id, V().pushing()]).toEqual(['yunxi', 'cart'])
  // The house is not linked for vehicles, so the cart is parked before the map changes, at the
  // cat's last place in the village.
  G.warp({ map: 'house', x: 160, y: 200, dir: 'up' })
  await dark()
  expect([G.world.id, veh().on, veh().park]).toEqual([
    'house',
    null,
    { cart: { map: 'yunxi', x: 1400, y: 1100, dir: 'left' } },
  ])
})

test('whoever falls asleep on the way finds the vehicle in the village, once', () => {
  own('mech', 600, 600)
  V().mount()
  G.day.passOut()
  return dark().then(() => {
    // Nothing in use and a single parked entry: the vehicle is neither lost nor doubled.
    expect([G.world.id, veh().on, veh().park]).toEqual(['house', null, { mech: WAITS }])
  })
})

test('no save loses a vehicle: what was bought is in use or stands somewhere', () => {
  const read = (more: object) => {
    const S = structuredClone(G.S)
    Object.assign(S.v190.veh, { own: { cart: 1, trike: 1, mech: 1 } }, more)
    return G.hooks.migrate(S).v190.veh
  }
  const at = { map: 'farm', x: 5, y: 6, dir: 'up' }
  // The cart is in use and loses its parked entry, the trike's place is valid and stays, and the
  // mech can't stand in a house, so it goes to WAITS.
  const kept = read({ on: 'cart', park: { cart: at, trike: at, mech: { ...at, map: 'house' } } })
  expect([kept.on, kept.park]).toEqual(['cart', { trike: at, mech: WAITS }])
  // An unknown vehicle in use is dropped, and a place that is missing or has no finite x is
  // replaced, so all three stand somewhere.
  const damaged = read({ on: 'boat', park: { mech: { ...at, x: null } } })
  expect([damaged.on, Object.keys(damaged.park).sort()]).toEqual([null, [...ORDER].sort()])
})

test('a vehicle left on the ice is on the bank when it melts', () => {
  own('trike', 800, 800)
  const map = G.world.map!
  // Blocks columns 20 to 29 in each row, x 640 to 960. The trike at 800 is in the middle, so the
  // nearest way out is about 160 pixels sideways.
  map.solid = map.solid.map((row) => `${row.slice(0, 20)}1111111111${row.slice(30)}`)
  G.world.load('farm')
  expect(veh().park.trike!.y).toBe(800)
  expect(Math.abs(veh().park.trike!.x - 800)).toBeGreaterThan(150)
})

test('bed and boxes take what they can hold, and nothing is lost on the way', () => {
  expect([V().addCargo('millet', 16), V().cargoLook()]).toEqual([16, { kind: 'grain', lv: 1 }])
  expect([V().addCargo('radish', 16), V().cargoLook()]).toEqual([16, { kind: 'grain', lv: 2 }])
  // Of 99 only 16 fit, as 32 of 48 places are taken; with 32 radishes to 16 millet the look
  // changes to vegetables.
  expect([V().addCargo('radish', 99), V().cargoLook(), V().addCargo('radish', 1)]).toEqual([
    16,
    { kind: 'veg', lv: 3 },
    0,
  ])
  expect([V().takeCargo('millet', 99), V().cargo()]).toEqual([16, { radish: 32 }])
})

test('the carpenter builds for copper and timber once the bridge stands', () => {
  const talk = () => G.errands.services({ id: 'linermu', x: 0, y: 0 })
  talk()
  expect(t.options()).toEqual([])
  G.S.vflags['bridgeFixed'] = true
  talk()
  expect(t.options()[0]).toContain('看看车')
  Object.assign(G.S, { copper: 130 })
  Object.assign(t.bag, { timber: 5 })
  // The copper and timber would do; the missing fibre alone stops the purchase.
  V().buy('cart')
  expect(t.said.at(-1)).toBe('钱或料不够。要的是：木料 4、草绳 3 · 120 文')
  t.bag['fiber'] = 3
  V().buy('cart')
  t.pick('就这么办')
  expect([G.S.copper, { ...t.bag }, V().nearParked()]).toEqual([10, { timber: 1 }, 'cart'])
})

test('vehicles ordered one after the other stand side by side', () => {
  G.world.load('yunxi')
  t.at(1400, 1000)
  G.S.copper = 9999
  for (const key of ORDER) {
    Object.assign(t.bag, V().T[key].cost.items)
    V().buy(key)
    t.pick('就这么办')
  }
  // The cat hasn't moved between the orders, so three different places mean that spots already
  // taken were passed over.
  expect(new Set(ORDER.map((key) => `${veh().park[key]!.x},${veh().park[key]!.y}`)).size).toBe(3)
})
