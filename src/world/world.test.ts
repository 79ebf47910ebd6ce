/*
 * Tests the loaded world through its public methods: blocking, the tile index, interaction,
 * ground, lights, fading roofs, small creatures and the order of drawing. Before each test the
 * random seed is set, a small G is put together and the world's installers run on it. enter then
 * stores a meadow in MAPS and loads it, so every test names only the things it needs. Expected
 * numbers follow from the tile size of 32 pixels and from the boxes in SPRITES.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { seedRandom } from '../core/random'
import { installAll } from '../core/units'
import { util } from '../core/util'
import { MANIFEST, MAPS } from '../data'
import type { MapDef, MapObject } from '../data/types'
import { clean } from '../../tests/support/clean'
import { G, type Game } from '../game'
import { installers as ground } from '../effects/ground/bake'
import { installers as tufts } from '../effects/ground/tufts'
import { installers as quality } from '../effects/quality'
import { installers } from './world'

/**
 * The post has a box and the lamp has none, only a light. The roof's box covers just its lowest 32
 * pixels, so a cat can be behind the rest of the picture.
 */
const SPRITES = {
  post: { body: 'post', w: 10, h: 20, foot: [5, 20], collide: [-5, -5, 5, 5] },
  rug: { body: 'rug', w: 64, h: 32, foot: [32, 16], flat: true },
  lamp: { body: 'lamp', w: 10, h: 20, foot: [5, 20], light: [[0, -10]] },
  roof: { body: 'wall', top: 'roof', fade: true, w: 96, h: 96, foot: [48, 96], collide: [-48, -32, 48, 0] },
  blk: { body: 'blk', w: 1, h: 1, foot: [0, 0] },
} as const
const rows = (...lines: string[]): string[] => lines
/**
 * Six by four tiles, 192 by 128 pixels. Tile 5,1 is both solid and water and covers x 160 to 192,
 * y 32 to 64. types has one row fewer than the map, which the test of surfaces uses.
 */
const meadow = (objects: MapObject[] = []): MapDef => ({
  name: '草地',
  w: 6,
  h: 4,
  ground: 'ground',
  outdoor: true,
  objects,
  solid: rows('000000', '000001', '000000', '000000'),
  water: rows('000000', '000001', '000000', '000000'),
  types: rows('GDSBIW', 'GDSBIW', 'GDSBIW'),
  diggable: [[1, 1, 3, 2]],
  debris: [],
  preTilled: [],
  triggers: [],
  npcs: [],
  ambient: 'outdoor',
  spawn: { x: 0, y: 0, dir: 'down' },
})

/** Enters a meadow with the given things on it. */
const enter = (...objects: MapObject[]): Game['world'] => {
  // load looks the record up by its id, so it must be stored first. A new record for each call
  // keeps changes to W.map out of the next test, and an id other than farm skips debris and placed
  // things.
  MAPS.roof = meadow(objects)
  G.world.load('roof')
  return G.world
}

beforeEach(() => {
  seedRandom(7)
  MANIFEST.objects = { ...MANIFEST.objects, ...SPRITES }
  // The image proxy answers every key with a picture that carries the key as its path, so no
  // picture is ever missing and drawing can be followed by path.
  clean({
    util,
    assets: { img: new Proxy({}, { get: (_, path) => ({ path, width: 32, height: 32 }) }) },
    S: { weather: 'sun', farm: { soil: {} } },
    time: { daylight: () => 1 },
    calendar: { frozen: () => false },
    occupation: { now: null },
    vehicles: { ahead: () => 0 },
    v110: { onLoad: () => {}, update: () => {}, drawGround: () => {} },
    village: { onLoad: () => {}, update: () => {}, drawWorld: () => {}, visible: () => [] },
    player: {
      x: 90,
      y: 70,
      state: 'move',
      speedNow: 0,
      draw: () => {},
      drawShadow: () => {},
      drawCursor: () => {},
    },
  })
  installAll([...installers, ...quality, ...ground, ...tufts])
})

test('a box is blocked by solid tiles, the edge of the map and things that stand; touching is not blocking', () => {
  const W = enter(
    { t: 'post', x: 50, y: 50 },
    { t: 'post', x: 80, y: 50, nb: true },
    { t: 'lamp', x: 20, y: 50 },
  )
  expect(W.addObj('lamp', 20, 90, { act: 'well', frame: 2 })).toMatchObject({ x: 20, y: 90, frame: 2 })
  const blocked = (...r: [number, number, number, number]): boolean => W.rectBlocked(r)
  // The post at 50, 50 covers 45 to 55 on both axes, so this box lies inside it.
  expect(blocked(46, 46, 54, 54)).toBe(true)
  expect(blocked(55, 46, 64, 54)).toBe(false) // side by side
  expect(blocked(76, 46, 84, 54)).toBe(false) // doesn't block
  expect(blocked(150, 40, 160, 50)).toBe(false) // ends where the water begins
  expect(blocked(150, 40, 160.5, 50)).toBe(true)
  expect(blocked(-1, 10, 9, 20)).toBe(true)
  // The same box as in the first check, now with the post itself left out of the question, as a
  // thing needs when it asks about its own place.
  expect(W.rectBlocked([46, 46, 54, 54], W.ents[0])).toBe(false)
})

test('a box is indexed in the tiles it reaches into by a whole pixel', () => {
  const at = (x1: number): string[] => {
    const W = enter({ t: 'blk', x: 0, y: 0, box: [0, 0, x1, 32] })
    return Object.keys(W.buckets)
  }
  // The last column is floor((x1 - 1) / 32): 32 gives floor(31 / 32) = 0, 32.5 gives floor(31.5 /
  // 32) = 0, and 33 gives floor(32 / 32) = 1.
  expect([at(32), at(32.5), at(33)]).toEqual([['0,0'], ['0,0'], ['0,0', '1,0']])
})

test('the nearest thing with an act answers, from a widened box; placed fences only close by', () => {
  const W = enter(
    { t: 'post', x: 100, y: 60, act: 'bed' },
    { t: 'lamp', x: 100, y: 60, act: 'sign' }, // no box, no answer
    { t: 'blk', x: 20, y: 100, act: 'placedobj', box: [-5, -5, 5, 5], nb: true },
  )
  // The bed's box is 95 to 105 by 55 to 65, so this point is 35 pixels away on both axes and still
  // answers; at 36 the next check gets nothing.
  expect(W.actAt(60, 100)?.act).toBe('bed')
  expect(W.actAt(59, 60)).toBeNull()
  // The placed box ends at 25, 105. Eight pixels beyond it on both axes still answers, nine does
  // not.
  expect(W.actAt(33, 113)?.act).toBe('placedobj')
  expect(W.actAt(34, 113)).toBeNull()
})

test('what lies underfoot, what may be dug and how much water is near', () => {
  const W = enter()
  expect([16, 48, 80, 112, 144, 176].map((x) => W.surface(x, 10))).toEqual([
    'grass',
    'dirt',
    'stone',
    'wood',
    'wood',
    'grass',
  ])
  expect(W.surface(48, 100)).toBe('grass') // a row without letters
  // The area runs from tile 1,1 up to but not including column 3 and row 2.
  expect([W.diggable(1, 1), W.diggable(3, 1), W.diggable(1, 2)]).toEqual([true, false, false])
  expect([W.waterNear(176, 48, 4), W.waterNear(16, 48, 4)]).toEqual([1, 0])
})

test('an unknown sprite leaves its thing out and the rest of the map stands', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const W = enter({ t: 'nonsense', x: 0, y: 0 }, { t: 'lamp', x: 30, y: 40 }, { t: 'blk', x: 5, y: 5 })
  expect(warn).toHaveBeenCalledWith('no sprite', 'nonsense')
  expect(W.ents.map((e) => [e.t, !!e.hidden])).toEqual([
    ['lamp', false],
    ['blk', true],
  ])
  // The lamp's foot is at y 40 and its light sits 10 higher, hence 30; the radius is 80 because
  // only a house gets 60.
  expect(W.lights).toMatchObject([{ x: 30, y: 30, r: 80, win: false }])
  warn.mockRestore()
})

test('a map that does not exist leaves the loaded one whole', () => {
  const W = enter({ t: 'lamp', x: 30, y: 40 })
  expect(() => W.load('cellar')).toThrow('cellar')
  // load looks for the record before it changes anything, so a failed call leaves id and things as
  // they were.
  expect([W.id, W.ents.length]).toEqual(['roof', 1])
})

test('a roof gives way only to a cat behind it', () => {
  const W = enter({ t: 'roof', x: 96, y: 100 })
  const after = (y: number): number => {
    G.player.y = y
    // Two seconds of updates, enough for the fade to settle. The roof's picture starts at y 4, so
    // a cat at x 90 is behind it for y between 8 and 98: 70 hides it, 101 does not.
    for (let i = 0; i < 120; i++) W.update(1 / 60)
    return W.ents[0]!.fade
  }
  expect(after(70)).toBeCloseTo(0.45, 2)
  expect(after(101)).toBeCloseTo(1, 2)
})

test('butterflies flee a running cat, not a walking one; puffs end', () => {
  const W = enter()
  // The meadow is only 192 by 128 pixels; 40 tiles a side make room for the butterfly at 400, 400.
  W.map!.w = W.map!.h = 40
  const b = W.butterflies[0]!
  Object.assign(b, { x: 400, y: 400 })
  Object.assign(G.player, { x: 390, y: 400, speedNow: 90 })
  W.update(1 / 60)
  expect(b.flee).toBe(0)
  G.player.speedNow = 150
  for (let i = 0; i < 90; i++) W.update(1 / 60)
  expect(b.h).toBeGreaterThan(50)
  // The cat stands 10 pixels to the left, so fleeing means moving right as well as up.
  expect(b.x).toBeGreaterThan(436)
  W.burst(0, 0, 'dirt')
  W.footstep(0, 0, 'grass', true, [1, 0])
  // Burst and footstep together; the 40 updates below last two thirds of a second, longer than any
  // of these puffs.
  expect(W.particles).toHaveLength(11)
  for (let i = 0; i < 40; i++) W.update(1 / 60)
  expect(W.particles).toEqual([])
})

test('flat things lie under shadows; standing things follow their feet, the cat last among equals', () => {
  const drawn: string[] = []
  const note = (what: string) => () => void drawn.push(what)
  Object.assign(G, {
    player: {
      ...G.player,
      y: 60,
      draw: note('cat'),
      drawShadow: note('shadow'),
      drawCursor: () => {},
      drawOverhead: () => {},
      drawSelectedToolPopup: () => false,
    },
    fx: {
      ...Object.fromEntries(
        [
          'onLoad',
          'drawGround',
          'drawReflections',
          'drawTufts',
          'drawDynamicShadows',
          'drawDapple',
          'drawAir',
          'finish',
        ].map((op) => [op, () => {}]),
      ),
      // Hands the path on as a picture, so drawImage can note which one was drawn.
      lit: (path: string) => ({ path }),
    },
  })
  // Other methods of the context do nothing. The set trap must return true, since a refused
  // assignment throws in strict code.
  const ctx = new Proxy(
    { drawImage: (pic: { path: string }) => void drawn.push(pic.path) },
    { get: (all, key) => all[key as 'drawImage'] ?? (() => {}), set: () => true },
  ) as unknown as CanvasRenderingContext2D
  const pass = (): void => {}
  Object.assign(G.world, {
    drawGroundLight: pass,
    drawCloudShadows: pass,
    drawWeather: pass,
    drawLight: pass,
  })
  const W = enter(
    { t: 'roof', x: 96, y: 90 },
    { t: 'post', x: 50, y: 60 },
    { t: 'rug', x: 50, y: 120 },
    { t: 'lamp', x: 50, y: 50 },
    { t: 'blk', x: 50, y: 55 },
    { t: 'post', x: 2000, y: 55 },
  )
  W.draw(ctx, { x: 0, y: 0 }, 192, 128)
  // The rug comes first although its foot is lowest, because it is flat. The post shares y 60 with
  // the cat and precedes it, the roof's body comes before its top, and the hidden thing and the
  // post at x 2000 are not drawn.
  expect(drawn).toEqual(['rug', 'shadow', 'lamp', 'post', 'cat', 'wall', 'roof'])
})
