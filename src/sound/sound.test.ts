/*
 * Checks what is to be heard underfoot, around the cat and in the outskirts, as plain answers to
 * the state of the game. Each test begins with `game()`, then writes place, season, weather and
 * hour straight into `G` and asks the function itself, without letting any frames run.
 */
import { expect, test } from 'vitest'
import { game } from '../../tests/support/game'
import { MAPS } from '../data'
import type { MapId } from '../data/maps'
import type { MapDef } from '../data/types'
import { G } from '../game'
import { bedsFor } from './beds'
import { scenesNow } from './scenes'
import { stepGroup } from './steps'

/**
 * The numbers matter: `stepGroup` compares the season with 2 for leaves and 3 for snow.
 */
const [SPRING, SUMMER, AUTUMN, WINTER] = [0, 1, 2, 3]
/**
 * A place without a record in `MAPS` gets a copy of the house with a cave's ambience. The hour is
 * stored as minutes, so 10 becomes 600.
 */
const there = (id: MapId, season: number, weather = 'sun', hour = 10): void => {
  G.world.id = id
  const cave: MapDef = { ...MAPS.house, ambient: 'cave' }
  G.world.map = MAPS[id] ?? cave
  Object.assign(G.S, { season, weather, minutes: hour * 60 })
}

test('paws meet the ground of the place, its season and its weather', () => {
  game()
  // The rows also fix which rule wins: snow covers autumn leaves, rain turns even a gravel path to
  // mud, wood stays wood in winter, and stone is heard as stone indoors.
  for (const [map, season, weather, surface, group] of [
    ['farm', SPRING, 'sun', 'grass', 'step_grass'],
    ['farm', SPRING, 'sun', 'dirt', 'step_dirt'],
    ['farm', SPRING, 'rain', 'dirt', 'step_mud'],
    ['farm', WINTER, 'sun', 'grass', 'step_snow'],
    ['farm', WINTER, 'sun', 'wood', 'step_wood'],
    ['houshan', AUTUMN, 'sun', 'grass', 'step_leaves'],
    ['houshan', AUTUMN, 'snow', 'grass', 'step_snow'],
    ['houshan', SUMMER, 'sun', 'dirt', 'step_gravel'],
    ['houshan', SUMMER, 'rain', 'dirt', 'step_mud'],
    ['mine', SUMMER, 'rain', 'grass', 'step_gravel'],
    ['house', SUMMER, 'sun', 'wood', 'step_indoor'],
    ['house', SUMMER, 'sun', 'stone', 'step_stone'],
  ] as const) {
    there(map, season, weather)
    // One test walks the whole table, so the message has to name the row that failed.
    expect(stepGroup(surface), `${map}, season ${season}, ${weather}, ${surface}`).toBe(group)
  }
})

test('every place, hour and weather has its own beds', () => {
  game()
  // The beds are compared whole: one too many fails a row as surely as a wrong level, and the
  // house in sunshine must have none.
  for (const [map, season, weather, hour, water, beds] of [
    ['farm', SPRING, 'sun', 10, 0.5, { amb_wind_light: 0.15, amb_birds_morning: 0.17, amb_river: 0.18 }],
    ['farm', SUMMER, 'sun', 12, 0, { amb_wind_light: 0.15, amb_birds_morning: 0.1, amb_cicada: 0.15 }],
    ['farm', SUMMER, 'sun', 22, 0, { amb_wind_night: 0.24, amb_frogs: 0.2 }],
    ['farm', AUTUMN, 'sun', 22, 0, { amb_wind_night: 0.24, amb_insects_autumn: 0.3 }],
    ['farm', SUMMER, 'rain', 12, 0, { amb_rain_heavy: 0.32, amb_wind_light: 0.04 }],
    ['farm', WINTER, 'snow', 12, 0, { amb_wind_strong: 0.16 }],
    ['houshan', WINTER, 'sun', 12, 0, { amb_wind_light: 0.26, amb_wind_strong: 0.1 }],
    ['house', SUMMER, 'rain', 12, 0, { amb_rain_roof: 0.22 }],
    ['house', SUMMER, 'sun', 12, 0, {}],
    ['mine', SUMMER, 'rain', 12, 0, { amb_cave: 0.4 }],
  ] as const) {
    there(map, season, weather, hour)
    // Reads `outdoor` from the map that `there` has just set, so it can't be built earlier. Of the
    // hours in the table only 22 counts as night.
    const around = { outdoor: !!G.world.map!.outdoor, night: hour > 20, weather, water }
    expect(bedsFor(around), `${map}, season ${season}, ${weather}, ${hour} o'clock`).toEqual(beds)
  }
})

test('the outskirts are heard by place and hour, vehicles while they move', () => {
  game()
  there('jiaowai', SPRING, 'sun', 10)
  // Column 45 is the river's own, which is why the river is at its full 0.055.
  G.player.place(45 * 32, 18 * 32)
  expect(scenesNow()).toEqual({
    street: 0.32,
    river222: 0.055,
    market: expect.closeTo(0.035 * (1 - Math.hypot(16, 36) / 42)),
  })
  there('jiaowai', SPRING, 'sun', 21)
  // Twelve tiles from the river its level is exactly 0 and drops out; at 21 the market is closed,
  // and without music volume the street goes as well.
  G.player.place(57 * 32, 18 * 32)
  G.audio.vol.music = 0
  expect(scenesNow()).toEqual({})

  there('farm', SPRING)
  G.vehicles.mounted = () => 'trike'
  // Mounted but standing still makes no sound; the speed has to pass 8 first.
  expect(scenesNow()).toEqual({})
  G.player.vx = 60
  expect(scenesNow()).toEqual({ trike: 0.15 })
  G.audio.vol.sfx = 0
  expect(scenesNow()).toEqual({})
})
