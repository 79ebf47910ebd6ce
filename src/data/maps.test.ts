/*
 * Checks the finished maps for whole grids, known sprites, free roads, ducks on water and an
 * overgrown yard. Most tests gather the offenders and compare them with an empty list, so that a
 * failure prints what is wrong. The last one also runs ensureWild on a bare state to see what it
 * scatters.
 */
import { expect, test } from 'vitest'
import type { State } from '../core/saves/state'
import { ensureWild } from '../farm/wild-land/wild-land'
import { MANIFEST, MAPS } from '.'

test.each(Object.keys(MAPS))('%s: the ground is whole, and no way or floor lies under water', (id) => {
  const { w, h, types, solid, water } = MAPS[id]!
  // Comparing the lists of row lengths catches a missing row as well as a short one.
  for (const rows of [types, solid, water]) expect(rows.map((row) => row.length)).toEqual(Array(h).fill(w))
  // With the g flag, match gives null when it finds nothing, so null means that no unknown letter
  // occurs.
  expect(types.join('').match(/[^GFDPSKWBTMHXIL]/g)).toBeNull()
  const wet = types.flatMap((row, y) => Array.from(row).filter((_, x) => water[y]![x] === '1'))
  expect(wet.filter((letter) => !'WKM'.includes(letter))).toEqual([])
})

test('no water glitters on the roofs behind the town wall', () => {
  const { types, water } = MAPS.jiaowai!
  // Keeps the numbers of rows that hold both roof and water. Checking row 0 for an H as well keeps
  // the test from passing just because the roofs are gone.
  const wet = types.flatMap((row, y) => (row.includes('H') && water[y]!.includes('1') ? [y] : []))
  expect([types[0]!.includes('H'), wet]).toEqual([true, []])
})

/** As far as the scenery of the edge reaches into a map, in px. */
const EDGE = 160

test.each([
  ['farm', 'door mailbox sign farmsign'],
  ['house', 'bed chest'],
  ['yunxi', 'vdoor vshrine vsign vtea vwine well vbasket vgranary vwheel'],
])(
  '%s: what the cat needs is there, everything has a picture, and only the edge is mere scenery',
  (id, acts) => {
    const { w, h, objects } = MAPS[id]!
    expect(objects.map((o) => o.act)).toEqual(expect.arrayContaining(acts.split(' ')))
    expect(objects.filter((o) => !MANIFEST.objects[o.t])).toEqual([])
    // The distance to the nearest edge of the map, at 32 px a tile. An object at exactly 160 still
    // counts as edge.
    const inside = objects.filter(({ x, y }) => Math.min(x, y, w * 32 - x, h * 32 - y) > EDGE)
    expect(inside.filter((o) => o.deco)).toEqual([])
  },
)

test("the village's roads and bridge are free, its ducks on water", () => {
  const { objects, types, water } = MAPS.yunxi!
  // they stand in the road by design: gateposts, rails, the tea under its shed, the mill, a bench the smithy replaces
  const known = /^(blk|rail|tea_corner|vh_mill|v_restbench)/
  // An object's own box goes before its sprite's; with neither, it blocks nothing.
  const onRoad = objects.filter(({ t, x, y, box = MANIFEST.objects[t]!.collide }) => {
    if (!box || known.test(t)) return false
    // The four corners of the box. The far sides give up 1 px, so a box ending at 64 is tested at
    // 63, in tile 1, and doesn't touch tile 2.
    const tiles = [box[0], box[2] - 1].flatMap((dx) => [box[1], box[3] - 1].map((dy) => [x + dx, y + dy]))
    return tiles.some(([px, py]) => 'DB'.includes(types[Math.floor(py! / 32)]?.[Math.floor(px! / 32)] ?? '-'))
  })
  expect(onRoad).toEqual([])
  const ducks = objects.filter((o) => o.critter === 2)
  // Without any ducks the next check would pass having looked at nothing.
  expect(ducks).not.toEqual([])
  expect(ducks.filter(({ x, y }) => water[Math.floor(y / 32)]![Math.floor(x / 32)] !== '1')).toEqual([])
})

test('the yard begins overgrown: clutter on free grass beside twelve tilled tiles, wild pieces in the south', () => {
  const { types, debris, preTilled } = MAPS.farm!
  const taken = [...preTilled, ...debris.map(({ tx, ty }) => [tx, ty] as const)]
  expect(taken.filter(([tx, ty]) => types[ty]![tx] !== 'G')).toEqual([])
  // A Set compares arrays by identity, so each pair becomes a string such as '3,44' first. Equal
  // sizes then mean that no tile is taken twice.
  expect(new Set(taken.map(String)).size).toBe(taken.length)
  expect([preTilled.length, debris.length > 40]).toEqual([12, true])

  const S = { farm: { soil: {}, debris: [] }, v192: { paths: {}, pieces: [] } } as unknown as State
  ensureWild(S)
  // The wild band covers 56 by 12 tiles, 672 in all; at a density of 0.3 that makes about 200
  // pieces.
  expect(S.farm.debris.length).toBeGreaterThan(150)
  // Pins the scatter, which has to come out the same on every run. The band begins at tile 2, 44,
  // so new bounds, density or mix can change this list.
  expect(S.farm.debris.slice(0, 6)).toEqual([
    { t: 'stone', tx: 2, ty: 44 },
    { t: 'weed1', tx: 3, ty: 44 },
    { t: 'weed2', tx: 7, ty: 44 },
    { t: 'weedbig0', tx: 10, ty: 44 },
    { t: 'weedbig0', tx: 11, ty: 44 },
    { t: 'twig', tx: 17, ty: 44 },
  ])
})
