/*
 * Puts a test game through whole nights and checks what they leave behind. Before each test `Y`
 * gets a new game; the test sets up soil or state through `Y` and `G.S`, sleeps with `Y.night` and
 * reads the same state back. Warnings and messages gather in `Y.warned` and `Y.said`, so failures
 * inside the night can be checked as well.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { G } from '../game'
import { nightLayer } from '../core/declare'
import { installAll, installer } from '../core/units'
import { tileOf } from './tiles'

let Y: GameTest
beforeEach(() => {
  Y = game()
})

test('a failing layer costs only its own work, and the inner pass runs exactly once', () => {
  const soil = Y.till(5, 5, { wet: true, crop: { id: 'radish', days: 0, stage: 0 } })
  const broken = Y.till(6, 5, { wet: true })
  broken.crop = {
    id: 'radish',
    stage: 0,
    // Throws whenever it is read: once when the crop should grow and again when the game is saved,
    // hence the two 'spoilt' warnings below.
    get days(): number {
      throw new Error('spoilt')
    },
  }
  // A null pit makes `objectsNight` throw at its first look at `sealed`, which tests the guard
  // around the yard's objects.
  G.S.farm.pits = { compost1: null as never }
  // The spy still calls the real `nightly`, so the night does its work while the calls are
  // counted.
  const passes = vi.fn(G.farm.nightly)
  G.farm.nightly = passes
  const fail = (): never => {
    throw new Error('broken')
  }
  installAll([installer('v226_catalog', (u) => nightLayer(u, 'outer', { evening: fail, morning: fail }))])
  Y.night('rain')
  expect(passes).toHaveBeenCalledTimes(1)
  expect(soil).toMatchObject({ wet: true, crop: { days: 1 } })
  expect(broken.crop).not.toBeNull()
  expect(Y.warned.splice(0)).toEqual([
    'night: outer, evening Error: broken',
    expect.stringContaining("the yard's objects"),
    'growth of radish Error: spoilt',
    'night: outer, morning Error: broken',
    'save failed Error: spoilt',
  ])
})

test('fallow soil recovers up to 60, planted soil does not', () => {
  const [tired, good, busy] = [
    Y.till(5, 5, { fert: 59 }),
    Y.till(6, 5, { fert: 61 }),
    Y.till(7, 5, { fert: 20, crop: { id: 'radish', days: 0, stage: 0 } }),
  ]
  // Two nights show that the cap holds: 59 stops at 60, 61 is not lowered, and the bed with a
  // radish stays at 20.
  Y.night()
  Y.night()
  expect([tired!.fert, good!.fert, busy!.fert]).toEqual([60, 61, 20])
})

test('a paddy keeps water one day longer than a dry field', () => {
  Y.date(0, 20)
  const paddy = Y.till(5, 5)
  const field = Y.till(6, 5)
  expect(G.farm.plant(5, 5, 'seed_rice')).toBe('ok')
  G.farm.water(5, 5)
  G.farm.water(6, 5)
  Y.night()
  expect([paddy.wet, field.wet]).toEqual([true, false])
  Y.night()
  // Both tiles were watered once; the paddy dries a night later, so its rice has two days of
  // growth.
  expect([paddy.wet, paddy.crop?.days]).toEqual([false, 2])
  paddy.crop = null
  expect(G.farm.plant(5, 5, 'seed_radish')).toBe('ok')
  expect(paddy).not.toHaveProperty('paddy')
})

test('new litter keeps off soil and stops at 480; old litter stays', () => {
  Y.till(5, 5)
  // Fills rows 30 to 49 at 24 to a row, clear of row 50, where the new weeds go.
  const old = Array.from({ length: 470 }, (_, i) => ({ t: 'stone', tx: i % 24, ty: 30 + Math.floor(i / 24) }))
  G.S.farm.debris = [{ t: 'twig', tx: 5, ty: 5 }, ...old]
  const inner = G.hooks.nightly
  // Adds litter right after the upkeep, in the middle of the night. The 471 old pieces and 31 new
  // ones make 502, so the limit of 480 has to bite.
  G.hooks.nightly = () => {
    inner()
    G.S.farm.debris.push({ t: 'twig', tx: 5, ty: 5 })
    for (let i = 0; i < 30; i++) G.S.farm.debris.push({ t: 'weed0', tx: i, ty: 50 })
  }
  Y.night()
  const { debris } = G.S.farm
  expect(debris.length).toBe(480)
  expect(debris.filter((d) => d.tx === 5 && d.ty === 5)).toHaveLength(1)
  // one of them gave way before: a night brings few weeds
  expect(debris.filter((d) => d.t === 'weed0').at(-1)).toMatchObject({ tx: 28 })
})

test('compost, ash and mud take their days', () => {
  const { farm } = G.S
  Y.date(0, 25)
  Y.bag.weed_bundle = 12
  G.yardObjects.pitAct('compost1')
  // Ten of the twelve bundles fill the pit and seal it, which leaves two in the bag.
  expect([Y.bag.weed_bundle, G.yardObjects.pitLabel('compost1')]).toEqual([2, '沤着（还要 7 天）'])
  farm.burn = { st: 1, day: 0 }
  farm.mud = { 0: G.hooks.dayKey() }
  Y.night()
  Y.night()
  expect([farm.burn.st, farm.mud]).toEqual([2, { 0: 25 + 1000 }])
  // The third night makes the mud three days old, and it is dug afresh from then on.
  Y.night()
  expect(farm.mud).toEqual({})
  // Six nights have passed after these, so the pit is still sealed; the seventh makes it ripe.
  for (let i = 0; i < 3; i++) Y.night()
  expect(G.yardObjects.pitState('compost1')).toBe(2)
  Y.night()
  expect(G.yardObjects.pitLabel('compost1')).toBe('起沤肥')
  G.yardObjects.pitAct('compost1')
  expect(Y.bag.compost).toBe(10)
})

test('what the night has to say comes one message after the other, each once it can be read', () => {
  Y.date(0, 5)
  G.S.farm.storage = true
  G.S.farm.shed = { wood_wet: 2 }
  Y.night()
  Y.said.length = 0
  const look = (): string[] => {
    G.hooks.update(0.1)
    return Y.said.map((text) => text.slice(0, 4))
  }
  // The clock stands still between the two looks, so the second message has to wait; the 4000 ms
  // below outlast the reading time of 3700.
  expect([look(), look()]).toEqual([['木料棚里'], ['木料棚里']])
  vi.advanceTimersByTime(4000)
  expect(look()).toEqual(['木料棚里', '今日雨水'])
})

test('a full yard with 300 canal cells sleeps in under 30 ms', () => {
  for (let ty = 2; ty < 56; ty++)
    for (let tx = 2; tx < 48; tx++)
      if (ty % 8) Y.till(tx, ty, { wet: true, crop: { id: 'wheat', days: 1, stage: 1, ls: 0, sn: 0 } })
  // Rows 8, 16 and so on to 48 were left untilled above, which gives six free rows for canals.
  for (let ty = 8; ty < 56; ty += 8) Y.canal(49, 2, ty)
  expect(Object.keys(G.S.farm.canal).length).toBeGreaterThan(280)
  const times = Array.from({ length: 9 }, () => {
    const start = performance.now()
    Y.night()
    return performance.now() - start
  })
  // Index 4 of nine sorted times is the median, so one slow run does not decide the test.
  expect(times.sort((a, b) => a - b)[4]).toBeLessThan(30)
})

test('nothing is tilled, dug or put on a compost pit or a mud bank; beds from before give what grew there', () => {
  Y = game('farm')
  G.S.recipes = ['canal']
  const [pit, mud] = ['7,18', '38,27']
  const refusals = (): boolean[] =>
    [pit, mud].flatMap((key) => {
      const [tx, ty] = tileOf(key)
      // True means allowed: the two reasons are negated, so a tile that refuses everything gives
      // three times false.
      return [G.farm.canTill(tx, ty), !G.canals.digReason(tx, ty), !G.yardLayout.why('crate', tx, ty)]
    })
  G.S.farm.debris = []
  G.world.load('farm')
  expect(refusals()).toEqual([true, true, true, false, false, false])
  // the mud is seen where it answers
  const banks = G.world.ents.filter((e) => e.act === 'mud')
  // Both centres lie in tile column 38, which spans x 1216 to 1247, the column of the mud tile
  // asked about above.
  expect(banks.map((e) => e.sx + e.s.w / 2)).toEqual([1222, 1230])
  // With this set, the next load puts the pit in the yard, and the soybean bed below lies under
  // it.
  G.S.farm.compost1 = true
  Y.till(7, 18, { crop: { id: 'soybean', days: 2, stage: 1 } })
  Y.till(38, 27)
  Y.till(6, 22)
  G.world.load('farm')
  const beds = [pit, mud, '6,22'].map((key) => key in G.S.farm.soil)
  expect([refusals(), beds, Y.bag.soybean]).toEqual([Array(6).fill(false), [false, false, true], 2])
})
