/*
 * Walks in and out of the garage, then saves and loads inside it with a vehicle. Every test gets a
 * new game in `t`, and each change of place is awaited with `dark()` before the position is read.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { dark, live } from '../../tests/support/room'
import { putSite } from '../build/sites'
import { G } from '../game'

let t: GameTest
const doors = () => G.world.map!.triggers.filter(({ warp }) => warp.map === 'garage220')
beforeEach(() => {
  t = game()
})

test('its door leads in and, wherever it was moved, out again before it', async () => {
  G.world.refreshSites()
  expect(doors()).toEqual([])
  // Put down twice, so the second place must replace the first; refreshing twice must still leave
  // a single door.
  putSite('garage220', { x: 400, y: 640 })
  putSite('garage220', { x: 816, y: 704 })
  G.world.refreshSites()
  G.world.refreshSites()
  expect(doors()).toHaveLength(1)
  const [garage] = G.world.ents.filter((e) => e.act === 'garage220')
  expect(garage!.rect).toEqual([768, 640, 864, 704])

  // Inside the doorway but heading right: the trigger needs `up`, so nothing happens.
  t.at(816, 712, 'right')
  live(t, 0.1, [0.1, 0])
  expect(G.transition.busy).toBe(false)
  t.at(860, 720, 'up')
  expect(G.world.actAt(...G.player.sensor())).toBe(null)
  t.at(816, 712, 'up')
  expect(G.player.probe()?.label).toBe('进车棚')
  live(t, 0.2, [0, -1])
  await dark()
  // The entry at tile 7, 7.5 in pixels.
  expect([G.world.id, G.player.x, G.player.y]).toEqual(['garage220', 224, 240])
  t.at(224, 278, 'down')
  live(t, 0.2, [0, 0])
  live(t, 0.2, [0, 1])
  await dark()
  // 30 below the garage's foot at 704, so the way out follows the building.
  expect([G.world.id, G.player.x, G.player.y]).toEqual(['farm', 816, 734])
})

test('a game saved inside goes on inside, with the vehicle where it was left', async () => {
  const veh = G.vehicles.state()
  veh.own.mech = 1
  // Parked at the player's own feet, within reach of `mount`.
  veh.park.mech = { map: 'farm', x: G.player.x, y: G.player.y, dir: 'up' }
  G.vehicles.mount()
  G.spaces.enterSpace('garage220')
  await dark()
  expect(G.vehicles.riding()).toBe('mech')
  G.vehicles.dismount()
  G.save.write('test')
  const S = G.hooks.migrate(G.save.read()!.S)
  expect([S.map, S.x, S.v190.veh.park.mech]).toMatchObject(['garage220', G.player.x, { x: 224, y: 240 }])
  // With `x` lost, the player is put back at the entry.
  expect(G.hooks.migrate({ ...S, x: null as never })).toMatchObject({ map: 'garage220', x: 224, y: 240 })
})
