import { expect, test } from 'vitest'
import type { State } from '../core/saves/state'
import { ensureWild } from '../farm/wild-land/wild-land'
import { MANIFEST, MAPS } from '.'

const count = (things: Iterable<string>): Record<string, number> => {
  const n: Record<string, number> = {}
  for (const thing of things) n[thing] = (n[thing] ?? 0) + 1
  return n
}
const ones = (rows: string[]): number => rows.join('').split('1').length - 1

test.each([
  ['farm', 60, 58, { G: 2468, F: 438, W: 294, D: 116, K: 96, P: 36, S: 22, B: 10 }, 732, 294],
  ['house', 10, 8, { X: 20, I: 60 }, 20, 0],
  [
    'yunxi',
    88,
    60,
    { G: 2282, D: 973, P: 551, F: 441, W: 265, M: 264, T: 236, S: 155, K: 93, B: 20 },
    972,
    282,
  ],
])('%s: the ground is whole and of the right kinds', (id, w, h, letters, solid, water) => {
  const map = MAPS[id]!
  for (const rows of [map.types, map.solid, map.water]) {
    expect(rows).toHaveLength(h)
    expect(rows.filter((row) => row.length !== w)).toEqual([])
  }
  expect(count(map.types.join(''))).toEqual(letters)
  expect([ones(map.solid), ones(map.water)]).toEqual([solid, water])
})

test('no water glitters on the roofs behind the town wall', () => {
  const { types, water } = MAPS.jiaowai!
  const wet = types.flatMap((row, y) => (row.includes('H') && water[y]!.includes('1') ? [y] : []))
  expect([types[0]!.includes('H'), wet]).toEqual([true, []])
})

const YARD = `house 1 mailbox 1 tea_bush 45 tree_big 29 tree_osm 30 tree_peach 3 rock_big 2 rock 1 bush 3 bush_flower 2
  bamboo0 6 bamboo1 4 bamboo2 4 rail7 2 lantern 6 signpost 2`
const CABIN = 'rug 1 cat_bed 1 low_table 1 chest 1 cabinet 1 lamp 1'
const VILLAGE = `vh_tian 3 vh_chen 3 vh_mill 2 vh_zhou 1 vh_school 1 v_shrine 1 signpost 1 tea_corner 1 v_wine 1 well 1
  v_baskets 2 v_granary 1 v_wheel 1 wall_v 106 wall_h 76 swall 56 wall_h3 27 wall_h2 25 fence_h 25 fence_v 22 gate 6
  rail7 2 rail5 2 blk 30 lanternpole 15 v_crop_scallion 34 v_crop_strawberry 30 v_crop_radish 24 v_crop_bokchoy 16
  scarecrow 2 tree_big 31 tree_osm 30 tree_peach 1 willow 8 bamboo0 9 bamboo1 10 bamboo2 11 bush 7 bush_flower 2
  v_herbbed 4 lotuspond 2 pot_green 3 pot_pink 3 pot_red 3 rock 7 hen_w 3 hen_b 2 dog 1 duck 4 barrel 4 bench2 2
  buckets 3 cart 2 chilirack 1 crates 5 firewood 3 fishrack 1 steppers 1 stonemill 1 v_bench 1 v_boat 2 v_cloth 1
  v_coop 1 v_fishbasket 2 v_flag 1 v_grainmat 6 v_hay 5 v_jar 5 v_logs 2 v_millrace 1 v_post 1 v_restbench 3 v_sawhorse 1 v_shed 3
  v_shed_s 6 v_stool 3 v_table 1 v_trough 1 v_vat 5 washtub 2 woodrack 2`
const kinds = (text: string): Record<string, number> =>
  Object.fromEntries(Array.from(text.matchAll(/(\w+) (\d+)/g), ([, t, n]) => [t, Number(n)]))

test.each([
  ['farm', YARD, { tree_big: 28, tree_osm: 28 }],
  ['house', CABIN, {}],
  ['yunxi', VILLAGE, { bamboo0: 5, bamboo1: 5, bamboo2: 6, tree_big: 27, tree_osm: 25 }],
])('%s: everything stands there, with a picture, and only edge scenery is marked so', (id, all, edge) => {
  const { objects } = MAPS[id]!
  expect(count(objects.map((o) => o.t))).toEqual(kinds(all))
  expect(count(objects.filter((o) => o.deco).map((o) => o.t))).toEqual(edge)
  expect(objects.filter((o) => !MANIFEST.objects[o.t])).toEqual([])
})

test("the village's roads and bridge are free, its ducks on water", () => {
  const { objects, types, water } = MAPS.yunxi!
  // they stand in the road by design: gateposts, rails, the tea under its shed, the mill, a bench the smithy replaces
  const known = /^(blk|rail|tea_corner|vh_mill|v_restbench)/
  const onRoad = objects.filter(({ t, x, y, box = MANIFEST.objects[t]!.collide }) => {
    if (!box || known.test(t)) return false
    const tiles = [box[0], box[2] - 1].flatMap((dx) => [box[1], box[3] - 1].map((dy) => [x + dx, y + dy]))
    return tiles.some(([px, py]) => 'DB'.includes(types[Math.floor(py! / 32)]?.[Math.floor(px! / 32)] ?? '-'))
  })
  expect(onRoad).toEqual([])
  const ducks = objects.filter((o) => o.critter === 2)
  expect(ducks.map(({ x, y }) => water[Math.floor(y / 32)]![Math.floor(x / 32)])).toEqual([
    '1',
    '1',
    '1',
    '1',
  ])
})

test('the yard begins overgrown: clutter on grass, and room for 172 wild pieces in the south', () => {
  const { types, debris, preTilled } = MAPS.farm!
  expect(count(debris.map((d) => d.t))).toEqual({ stone: 9, twig: 8, weed0: 17, weed1: 17, weed2: 5 })
  expect(debris.filter(({ tx, ty }) => types[ty]![tx] !== 'G')).toEqual([])
  expect(preTilled.map(([x, y]) => `${x},${y}`).slice(0, 4)).toEqual(['11,25', '11,26', '11,27', '12,25'])
  expect(preTilled).toHaveLength(12)

  const S = { farm: { soil: {}, debris: [] }, v192: { paths: {}, pieces: [] } } as unknown as State
  ensureWild(S)
  expect(S.farm.debris).toHaveLength(172)
  expect(S.farm.debris.slice(0, 6)).toEqual([
    { t: 'stone', tx: 2, ty: 44 },
    { t: 'weed1', tx: 3, ty: 44 },
    { t: 'weed2', tx: 7, ty: 44 },
    { t: 'weedbig0', tx: 10, ty: 44 },
    { t: 'weedbig0', tx: 11, ty: 44 },
    { t: 'twig', tx: 17, ty: 44 },
  ])
})
