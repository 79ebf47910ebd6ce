/*
 * Plays through the yard on a fresh game for every test: tapping things into place, the reasons
 * for refusing them, joining pictures, taking pieces up, milling and the sound of steps. The tests
 * act through the same calls as the game and compare state, bag, messages or entities afterwards.
 * The cat starts on tile 20, 20, and most expected positions follow from that or from 32 pixels a
 * tile.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { game, type GameTest } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'

let c: GameTest
beforeEach(() => {
  c = game()
  // The cat's row is reckoned 4 pixels above its y: 660 - 4 = 656, which lies in row 20.
  c.at(20 * 32 + 16, 20 * 32 + 20, 'down') // on tile 20, 20
})

/** Puts an item in hand and taps a tile beside the cat. */
function tap(item: string, dx: number, dy: number, n = 1): boolean {
  c.slots({ id: item, n })
  G.S.sel = 0
  // Goes straight to commit, without pointer events, so a refusal shows as false.
  return G.tapPlacement.commit(20 + dx, 20 + dy)
}
// Each row holds the item, the tapped offset from the cat, the orientation, the anchor and the
// cells. The pavilion, three by three and tapped above, starts at column 20 - 1 = 19 and row 19 -
// 3 + 1 = 17; as decor it is anchored in its lowest row, 19. The drying rack, a piece, is anchored
// at its first tile instead.
test.each([
  ['furn_stone_table', 1, 1, 'h', [21, 21], '21,21 22,21'],
  ['furn_stone_table', 0, 1, 'v', [20, 22], '20,21 20,22'],
  ['furn_flower_trellis', -1, 0, 'v', [18, 20], '18,20 19,20'],
  ['furn_pavilion', 0, -1, 'h', [19, 19], '19,17 20,17 21,17 19,18 20,18 21,18 19,19 20,19 21,19'],
  ['lantern_kit', 0, 1, 'v', [20, 21], '20,21'],
  ['furn_bonsai', 0, 1, 'h', [20, 21], '20,21'],
  ['pc_drying_rack', -1, -1, 'h', [18, 19], '18,19 19,19'],
  ['pc_drying_rack', 0, -1, 'v', [20, 18], '20,18 20,19'],
] as const)('%s tapped at %i, %i', (item, dx, dy, ori, at, cells) => {
  const plan = G.tapPlacement.plan(item, 20 + dx, 20 + dy)
  expect([plan.ori, [plan.x, plan.y], plan.cells.join(' ')]).toEqual([ori, at, cells])
  expect(tap(item, dx, dy)).toBe(true)
  expect(c.bag[item]).toBe(0)
  // Planning and placing borrow the layout's orientation and have to hand it back.
  expect(G.yardLayout.orientation).toBeUndefined()
})

test('a key puts it on the tile ahead; the thumb’s button and a key held down don’t', () => {
  c.slots({ id: 'pc_fence', n: 9 })
  G.S.sel = 0
  c.press('btn_smart')
  c.run(0.1)
  // Setting the key directly makes it held without a fresh hit, which smart asks for before it
  // puts anything down.
  G.input.keys.e = true
  c.run(1)
  expect(G.S.v192.pieces).toEqual([])
  c.press('e')
  c.run(1)
  expect([G.yardLayout.pieceAt(20, 21)?.id, c.bag['pc_fence']]).toEqual(['fence', 8])
})

test('the cat is never inside of what it puts down, and stays on its tile', () => {
  // The bridge is left out because it can lie only on a canal.
  const items = Object.keys(DATA.items).filter((id) => G.tapPlacement.isItem(id) && id !== 'pc_bridge')
  expect(items.length).toBeGreaterThan(30)
  for (const item of items)
    for (const [dx, dy] of [
      [-1, 0],
      [1, 0],
      [0, -1],
      [0, 1],
      [1, 1],
      [-1, -1],
    ] as const)
      for (const [x, y] of [
        [1, 5],
        [31, 5],
        [1, 35],
        [31, 35],
      ] as const) {
        // 640 is the edge of tile 20. With 4 taken off y, the four spots lie near the corners of
        // the cat's tile, where a collider is likeliest to reach into a neighbour.
        c.at(640 + x, 640 + y)
        const own = `${item} at ${dx},${dy} from ${x},${y}`
        expect(tap(item, dx, dy), own).toBe(true)
        const { player } = G
        expect(G.world.rectBlocked(player.collider(player.x, player.y)), own).toBe(false)
        // The cat may be shifted to get clear, but by less than 13 pixels.
        expect(Math.hypot(player.x - 640 - x, player.y - 640 - y), own).toBeLessThan(13)
        // Saved things and entities both go, and the world is rebuilt, so that each tap meets an
        // empty yard.
        Object.assign(G.S.v192, { paths: {}, pieces: [] })
        G.S.farm.placed = []
        G.world.ents = []
        G.world.rebuild()
      }
})

/**
 * Sets the orientation only for this one placing, and returns what place answers.
 */
const lay = (id: string, tx: number, ty: number, ori: 'h' | 'v' = 'h'): string => {
  G.yardLayout.orientation = ori
  const no = G.yardLayout.place(id, tx, ty)
  G.yardLayout.orientation = undefined
  return no
}
/**
 * One picture for each visible entity; the hidden boxes of a fence would otherwise repeat its
 * name.
 */
const looks = (): string[] => G.world.ents.flatMap((e) => (e.v192 && !e.hidden ? e.t : []))

test('why something can not lie there', () => {
  c.canal(10, 13, 12)
  G.S.farm.canal['13,12']!.gate = 'open'
  c.till(5, 5)
  c.wall(6, 5)
  c.put('tree_big', 7 * 32 + 16, 5 * 32 + 28)
  lay('path_dirt', 8, 5)
  lay('crate', 9, 5)
  G.S.farm.piles = [{ x: 14 * 32 + 16, y: 5 * 32 + 20, items: { wood: 3 } }]
  const { own, park } = G.vehicles.state()
  own.cart = 1
  park.cart = { map: 'farm', x: 16 * 32 + 16, y: 5 * 32 + 20, dir: 'right' }
  G.vehicles.sync()
  // A bridge at 12, 12 also covers the gate on 13, while one at 13, 12 would need tile 14, where
  // the canal has ended. The flowerbed at 4, 5 fails through its second tile, the tilled 5, 5. A
  // fence may go on the cat's own tile, a crate may not.
  const cases: [string, number, number, string][] = [
    ['sofa', 4, 4, '这件物品还不能摆放。'],
    ['bridge', 4, 4, '渠桥只能搭在渠上。'],
    ['bridge', 12, 12, '闸口上不能搭桥。'],
    ['bridge', 13, 12, '渠桥两格宽，这一段渠不够长。'],
    ['bridge', 10, 12, ''],
    ['crate', 10, 12, '渠上只能搭桥。'],
    ['crate', 5, 5, '这是耕地，先别摆。'],
    ['flowerbed', 4, 5, '这是耕地，先别摆。'],
    ['crate', 6, 5, '这里不能摆。'],
    ['crate', 1, 5, '这里不能摆。'],
    ['fence', 7, 5, '有东西挡着。'],
    ['fence', 14, 5, '有东西挡着。'],
    ['crate', 16, 5, '有东西挡着。'],
    ['path_dirt', 8, 5, '已经铺过了。'],
    ['path_stone', 8, 5, ''],
    ['fence', 8, 5, '这格铺了路，先把路收起来。'],
    ['path_dirt', 9, 5, '这格已经有东西了。'],
    ['crate', 20, 20, '猫站在这儿呢，让一让。'],
    ['fence', 20, 20, ''],
  ]
  for (const [id, tx, ty, no] of cases) expect(G.yardLayout.why(id, tx, ty), `${id} on ${tx},${ty}`).toBe(no)
  expect(G.farm.reason(9, 5)).toBe('「木箱」占着这一格，换一格开垦吧。')
  G.world.load('house')
  expect(G.yardLayout.why('fence', 4, 4)).toBe('回小院里再布置。')
})

test('a new path gives the old one back; a row of changes is saved once', () => {
  const saved = vi.spyOn(G.save, 'write')
  Object.assign(c.bag, { pc_path_dirt: 2, pc_path_stone: 1 })
  lay('path_dirt', 5, 5)
  // Each change comes a second after the one before, and none of these pauses is long enough to
  // trigger the write.
  vi.advanceTimersByTime(1000)
  lay('path_dirt', 6, 5)
  vi.advanceTimersByTime(1000)
  lay('path_stone', 5, 5)
  // Two dirt paths were laid and one came back when stone replaced it.
  expect({ ...c.bag }).toEqual({ pc_path_dirt: 1 })
  vi.advanceTimersByTime(1000)
  expect(saved).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1000)
  expect(saved.mock.calls).toEqual([['lay192']])
})

test('neighbours join at once, and part when one goes', () => {
  for (const tx of [5, 6, 7]) lay('fence', tx, 5)
  lay('fence_stone', 8, 5)
  // Masks are 2 for right and 8 for left, so the middle fence gets 10. The stone fence has no
  // neighbour of its kind, yet a lone one lying across is drawn as 10 too.
  expect(looks()).toEqual(
    ['2', '10', '8'].map((m) => `connected193_fence_${m}`).concat('connected193_fence_stone_10'),
  )
  G.yardLayout.take(6, 5)
  // With the middle gone, both ends stand alone and take the same picture as the lone stone fence.
  expect(looks().slice(0, 2)).toEqual(['connected193_fence_10', 'connected193_fence_10'])
  lay('flowerbed', 5, 9)
  lay('flowerbed', 7, 9)
  lay('flowerbed', 5, 12, 'v')
  // The first three pictures are the fences that remain. The two beds in row 9 join into four
  // tiles, and the upright one has 4 for below, then 1 for above.
  expect(looks().slice(3)).toEqual([2, 10, 10, 8, 4, 1].map((m) => `flowerbed206_${m}`))
})

test('the hoe takes up what lies ahead from any of its tiles; a crate with goods stays', () => {
  c.slots({ id: 'hoe', n: 1, dur: 9 })
  G.S.sel = 0
  lay('well_stone', 20, 21, 'v')
  lay('crate', 20, 18)
  // The well covers rows 21 and 22. From here the cat faces its second tile, not the one it was
  // laid at.
  c.at(19 * 32 + 16, 22 * 32 + 20, 'right')
  expect(G.player.smartPreview()?.label).toBe('收起石水井')
  G.player.smart()
  expect(c.said).toContain('收回「石水井」')
  expect(c.bag['pc_well_stone']).toBe(1)
  const crate = G.yardLayout.pieceAt(20, 18)!
  // Goods make the crate count as full: the hoe still tries to take it and is refused, but probe
  // finds it, so the button can open it.
  crate.inv = { wood: 1 }
  c.at(20 * 32 + 16, 19 * 32 + 20, 'up')
  G.player.useTool()
  expect([c.said.at(-1), c.sounds.at(-1)]).toEqual(['箱子里还有东西，先取出来。', 'clear'])
  expect(G.yardLayout.pieceAt(20, 18)).toBe(crate)
  expect(G.player.probe()?.label).toBe('开木箱')
})

test('holding the button and walking takes a row of fences up', () => {
  c.slots({ id: 'hoe', n: 1, dur: 9 })
  G.S.sel = 0
  for (const tx of [21, 22, 23, 24]) lay('fence', tx, 20, 'v')
  G.input.btn.act = true
  c.run(4, [1, 0])
  expect(G.S.v192.pieces).toEqual([])
  expect(c.bag['pc_fence']).toBe(4)
  // The swing that lifts a fence mustn't go on to till the bare ground it leaves, though the
  // button stays held.
  expect(G.S.farm.soil).toEqual({})
})

test('paving keeps neither from the well behind it nor from driving on', () => {
  c.slots({ id: 'hoe', n: 1, dur: 9 })
  G.S.sel = 0
  for (const tx of [20, 21, 22]) lay('path_plank', tx, 19)
  // The well stands just beyond the paved row, so facing up the cat looks across tile 20, 19 at
  // it.
  const well = c.put('well', 20 * 32 + 16, 19 * 32 - 2, { act: 'well' })
  const seen = (x: number, y: number, dir: 'up' | 'right'): boolean => {
    c.at(x, y, dir)
    return G.player.probe() !== null
  }
  // From below the well wins over the paving; from the side nothing else is ahead, so the hoe gets
  // the path.
  expect([seen(well.x, 20 * 32 + 8, 'up'), seen(19 * 32 + 24, 19 * 32 + 20, 'right')]).toEqual([true, false])
  G.player.smart()
  expect(Object.keys(G.S.v192.paths)).toEqual(['21,19', '22,19'])
  const { own, park } = G.vehicles.state()
  own.cart = 1
  park.cart = { map: 'farm', x: 20 * 32, y: 19 * 32 + 20, dir: 'right' }
  G.vehicles.sync()
  G.vehicles.mount()
  G.input.btn.act = true
  c.run(2, [1, 0])
  // A mounted cat takes nothing up: the cart gets past column 24 and the two paths left are still
  // there.
  expect([G.player.x > 24 * 32, Object.keys(G.S.v192.paths).length]).toEqual([true, 2])
})

test('the mill gives as many as it took, the plain rice first; nothing is lost to a full bag', () => {
  lay('stone_mill', 20, 19)
  const mill = G.world.ents.find((e) => e.act === 'mill192')!
  G.hooks.act(mill)
  expect(c.said).toEqual(['没有稻谷可磨。稻子要种在水田里。'])
  Object.assign(c.bag, { rice: 3, rice_q: 5 })
  G.hooks.act(mill)
  // Six go in at a time: 3 plain and 3 of the finer, which leaves 2.
  expect({ ...c.bag }).toEqual({ rice_q: 2, rice_clean: 6 })
  // what the bag holds changes before the stroke
  const { startAction } = G.player
  // Swaps startAction for one that changes the bag and then strikes at once, so the mill starts
  // with 6 rice but finds another amount.
  const millWith = (rice: number): void => {
    c.slots({ id: 'rice', n: 6 })
    G.player.startAction = (_, __, hit) => {
      c.slots({ id: 'rice', n: rice }, ...Array(23).fill({ id: 'hoe', n: 1 }))
      hit?.()
    }
    G.hooks.act(mill)
    G.player.startAction = startAction
  }
  millWith(2)
  // Both grains were used up, which freed the slot for the white rice although hoes fill the
  // others.
  expect(G.S.inv[0]).toEqual({ id: 'rice_clean', n: 2 })
  millWith(8)
  // Of 8 rice 2 keep their slot, so there is no room and the 6 white rice wait among the rewards.
  expect([G.S.inv[0], G.S.rewards0180]).toEqual([{ id: 'rice', n: 2 }, { rice_clean: 6 }])
})

test('feet sound of what they stand on', () => {
  c.canal(5, 8, 12)
  lay('bridge', 5, 12)
  lay('path_stone', 5, 5)
  lay('path_plank', 6, 5)
  const at = (tx: number, y: number) => G.world.surface(tx * 32 + 16, y)
  // Row 5 ends at 192. One pixel below, the foot still counts as on the stone; three pixels below,
  // it is past the two pixels allowed and hears grass.
  expect([at(5, 12 * 32 + 9), at(5, 170), at(6, 170), at(5, 6 * 32 + 1), at(5, 6 * 32 + 3)]).toEqual([
    'wood',
    'stone',
    'wood',
    'stone',
    'grass',
  ])
})

test('decor joins its own kind, lies crosswise, and stands so again after a load', () => {
  // Gives the bag exactly one of the item and places it with the wanted orientation, which is then
  // cleared.
  const put = (id: string, tx: number, ty: number, ori: 'h' | 'v'): void => {
    c.bag[id] = 1
    G.yardLayout.orientation = ori
    expect(G.yardDecor.place(id, tx, ty), id).toBe(true)
    G.yardLayout.orientation = undefined
  }
  put('fence_panel', 5, 5, 'h')
  put('fence_panel', 5, 6, 'h')
  put('furn_yard_wall', 6, 5, 'h')
  put('furn_koi_pond', 10, 10, 'v')
  put('furn_windmill', 20, 10, 'v')
  put('furn_windmill', 25, 10, 'h')
  const seen = () =>
    G.world.ents.flatMap((e) => (e.pref ? [[e.s.body, e.x, e.y, Boolean(e.flip), e.anim, ...e.rect!]] : []))
  const before = seen()
  // Each entry is picture, x, y, flipped, moving and the blocking rectangle. The panels join each
  // other downwards, 4 and 1, but not the wall beside them. Lying the other way, the pond has a
  // picture of its own, while the windmill is mirrored and stands still.
  expect(before).toEqual([
    ['canvas:connected193_fence_4', 176, 192, false, false, 161, 161, 191, 191],
    ['canvas:connected193_fence_1', 176, 224, false, false, 161, 193, 191, 223],
    ['canvas:connected193_fence_stone_10', 208, 192, false, false, 193, 161, 223, 191],
    ['assets/v193/furn_koi_pond_v.webp', 352, 350, false, false, 322, 258, 382, 350],
    ['assets/v119/furn/furn_windmill.webp', 672, 350, true, false, 642, 322, 702, 350],
    ['assets/v119/furn/furn_windmill.webp', 816, 350, false, true, 802, 306, 830, 350],
  ])
  G.world.load('farm')
  // The entities are made anew from the save, so orientation and joins must both come out of what
  // was stored.
  expect(seen()).toEqual(before)
  // whoever takes one away only has to say that things have changed
  G.S.farm.placed.splice(1, 1)
  G.world.removeEnt(G.world.ents.filter((e) => e.pref)[1]!)
  // The second panel went from both the save and the world; the first then stands alone and turns
  // from 4 to 10.
  expect(seen()[0]![0]).toBe('canvas:connected193_fence_10')
})
