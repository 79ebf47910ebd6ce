/*
 * Plays through the cabin's furniture in a whole game: showing, placing, moving, taking back,
 * recycling and making it, and at the end the ornaments of the yard. Each test starts in the cabin
 * with a fresh game in `Y`, whose helpers fill the bag, set the cat and the date, and press menu
 * options. Results are read from the entities of the world, the bag and the messages, so a test
 * must load the cabin again after it changes the record by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { bedside } from '../../core/time/day'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { placeOn, tileFree } from './placing'

let Y: GameTest
beforeEach(() => {
  Y = game('house')
  // Nearly every action here saves; the stub reports success without writing.
  vi.spyOn(G.save, 'write').mockReturnValue(true)
})

/**
 * Writes the record directly, with no places of its own, so that each piece stands at its usual
 * slot. The load then runs the same steps as in play.
 */
const furnish = (...ids: string[]): void => {
  G.S.v119 = { home: Object.fromEntries(ids.map((id) => [id, 1])), pos181: {} }
  G.world.load('house')
}
/**
 * Finds by sprite name, which for a piece with variants, parts or a meal differs from its id.
 */
const shown = (t: string): Entity | undefined => G.world.ents.find((e) => e.t === t)
const at = (t: string): unknown => [shown(t)?.x, shown(t)?.y]

test('the dearest rug and bed show; a second one goes back to the bag', () => {
  // The plain rug and bed of the map are there until a piece replaces them.
  expect([shown('rug'), shown('cat_bed')]).not.toContain(undefined)
  // Two beds at once are what the load step has to sort out. The pavilion is recorded too, but is
  // not put up in the cabin.
  furnish('furn_rug_blue', 'furn_cat_bed_2', 'furn_cat_bed_3', 'furn_yarn_ball', 'furn_pavilion')
  expect([shown('rug'), shown('cat_bed'), shown('furn_cat_bed_2'), shown('furn_pavilion')]).toEqual([
    undefined,
    undefined,
    undefined,
    undefined,
  ])
  expect(at('furn_cat_bed_3')).toEqual([70, 124])
  expect(Y.bag['furn_cat_bed_2']).toBe(1)
  // The message about returned pieces waits 600 milliseconds after the load.
  vi.advanceTimersByTime(700)
  expect(Y.said.at(-1)).toContain('软垫猫窝')
  // a rug lies under the toys
  const { ents } = G.world
  // Entities are built in the order of the furniture table, which puts the rug before the ball.
  expect(ents.indexOf(shown('furn_rug_blue')!)).toBeLessThan(ents.indexOf(shown('furn_yarn_ball')!))
})

test('the flower stand changes with the season, and both couplets belong to one piece', () => {
  furnish('furn_flower_stand', 'furn_couplets')
  // Each half of the couplets is an entity with its own suffix, while both carry the same `furn`
  // and thus one label.
  expect([at('furn_flower_stand_spring'), at('furn_couplets_r')]).toEqual([
    [222, 150],
    [238, 62],
  ])
  expect(G.hooks.label(shown('furn_couplets_l')!)).toBe('春联')
  Y.date(3, 5)
  // The variant is picked as the room is furnished, so a new date shows only after a load.
  G.world.load('house')
  expect(shown('furn_flower_stand_winter')).toBeDefined()
})

test('a piece goes where the player taps, moves and comes back; a wrong tap says so and the piece waits', () => {
  Y.at(160, 200, 'up')
  Y.slots({ id: 'furn_round_chair', n: 1 })
  G.S.sel = 0
  // Using the chair in hand starts placing; until then no tile is free.
  G.player.smart()
  expect([tileFree(4, 6), tileFree(5, 7), tileFree(4, 5), tileFree(5, 1), tileFree(8, 5)]).toEqual([
    false, // the doorway
    false,
    false, // under the cat
    false, // the wall
    true,
  ])
  // The cat now stands in front of tile 8,5, whose foot is 272,188, and has left 4,5. The answers
  // swap.
  Y.at(272, 180)
  expect([tileFree(8, 5), tileFree(4, 5)]).toEqual([false, true])
  // A refused tap keeps the job and the chair, so the next tap can still succeed.
  placeOn(8, 5)
  expect([Y.said.at(-1), Y.sounds.at(-1), Y.bag['furn_round_chair']]).toEqual([
    '这一格放不下，换一格。',
    'fail',
    1,
  ])
  placeOn(7, 6)
  // Tile 7,6 has its foot at 7 * 32 + 16 = 240 and 6 * 32 + 28 = 220.
  expect([at('furn_round_chair'), Y.bag['furn_round_chair']]).toEqual([[240, 220], 0])
  expect(tileFree(7, 6)).toBe(false) // nothing waits any more

  G.acts.run(shown('furn_round_chair')!)
  Y.pick('挪个位置')
  // The chair still stands there during a move, but a piece doesn't count as an obstacle to
  // itself.
  expect(tileFree(7, 6)).toBe(true) // never in its own way
  placeOn(2, 5)
  expect(at('furn_round_chair')).toEqual([80, 188])
  G.acts.run(shown('furn_round_chair')!)
  // All 24 slots are full, so the chair goes to the waiting rewards instead of getting lost.
  Y.slots(...Array.from({ length: 24 }, () => ({ id: 'can', n: 1 })))
  Y.pick('收进行囊')
  expect([shown('furn_round_chair'), G.S.rewards0180, Y.said.at(-1)]).toEqual([
    undefined,
    { furn_round_chair: 1 },
    '收起了「圈椅」，行囊满了，先替你收着。',
  ])
})

test('leaving the room ends placing', () => {
  Y.slots({ id: 'furn_screen', n: 1 })
  G.furnisher.startPlace('furn_screen', 'bag')
  // Each load stops the placing. The screen is still in the bag, since it leaves only when it is
  // put down.
  G.world.load('farm')
  G.world.load('house')
  Y.at(40, 120)
  expect([tileFree(8, 5), Y.bag['furn_screen']]).toEqual([false, 1])
  G.world.load('farm')
  // The farm has no entry among the rooms, so placing doesn't even start.
  G.furnisher.startPlace('furn_screen', 'bag')
  expect(Y.said.at(-1)).toBe('家具要摆进小木屋里。')
})

test('keys put a wide piece down ahead of the cat, where it has room', () => {
  Y.slots({ id: 'furn_screen', n: 1 })
  Y.at(110, 190, 'left')
  G.furnisher.startPlace('furn_screen', 'bag')
  // The key is set as pressed and handled by one call, as in a frame of the game.
  G.input.pressed.e = true
  G.ui.keys()
  // A foot at 48,188 is tile 1,5. The cat at x 110 is in column 3, so the screen went past the
  // tile next to it.
  expect([at('furn_screen'), Y.bag['furn_screen']]).toEqual([[48, 188], 0])
})

test('a tile is offered only where the whole piece has room; a new bed may have the old one’s place', () => {
  G.S.feedback225.hearth = { built: true, wood: 0, lit: false }
  G.world.load('house')
  Y.at(160, 200)
  Y.slots({ id: 'furn_screen', n: 1 }, { id: 'furn_cat_bed_2', n: 1 })
  G.furnisher.startPlace('furn_screen', 'bag')
  expect([tileFree(5, 2), tileFree(8, 5)]).toEqual([false, true])
  G.furnisher.startPlace('furn_cat_bed_2', 'bag')
  // The map's own bed is in the way here, yet it counts as room because the new bed replaces it.
  placeOn(2, 3)
  expect([at('furn_cat_bed_2'), shown('cat_bed')]).toEqual([[80, 124], undefined])
})

test('a better bed takes the place of the old one and is slept in', () => {
  furnish('furn_cat_bed_2')
  Y.at(160, 200)
  // the new bed's own slot is room enough for the old one
  const full = Array.from({ length: 23 }, () => ({ id: 'can', n: 1 }))
  // Two new beds and 23 cans fill the bag. Taking one bed frees no slot, so the old bed can't come
  // back and the exchange is refused whole.
  Y.slots({ id: 'furn_cat_bed_3', n: 2 }, ...full)
  G.furnisher.startPlace('furn_cat_bed_3', 'bag')
  placeOn(7, 5)
  expect([Y.said.at(-1), shown('furn_cat_bed_3')]).toEqual(['行囊满了，换下来的那件放不下。', undefined])
  // With a single new bed its slot is emptied, and the old bed fits there.
  Y.slots({ id: 'furn_cat_bed_3', n: 1 }, ...full)
  placeOn(7, 5)
  expect([at('furn_cat_bed_3'), Y.bag['furn_cat_bed_2'], Y.bag['furn_cat_bed_3']]).toEqual([[240, 188], 1, 0])

  const sleep = vi.spyOn(G.day, 'sleep').mockReturnValue()
  expect(bedside()).toMatchObject({ x: 240, y: 202 })
  G.acts.run(shown('furn_cat_bed_3')!)
  expect(Y.options()).toEqual(['睡觉（结束今天）', '挪个位置', '收进行囊', '回收（112 文）', '算了'])
  // The first answer passes on to the ordinary bed, which asks again; the second one confirms.
  Y.pick('睡觉')
  Y.pick('睡觉')
  expect(sleep).toHaveBeenCalled()
})

test('what hangs or lies can be reached from the floor, and a second one is not put up', () => {
  furnish('furn_scroll_art')
  Y.slots({ id: 'furn_scroll_art', n: 2 }, { id: 'furn_rug_red', n: 1 })
  Y.at(160, 100, 'up')
  // An empty slot in hand: with a piece of furniture in it, the cat would not notice what hangs
  // near.
  G.S.sel = 3
  G.player.smart()
  // Pictures have a fixed place, so there is no option to move them.
  expect(Y.options()).toEqual(['收进行囊', '回收（48 文）', '算了'])
  G.furnisher.startPlace('furn_scroll_art', 'bag')
  expect(Y.said.at(-1)).toContain('屋里已经摆着一件「山水挂轴」了')
  const { copper } = G.S
  Y.pick('回收这件多的（48 文）')
  // The spare one from the bag was sold, not the one on the wall.
  expect([G.S.copper - copper, Y.bag['furn_scroll_art']]).toEqual([48, 1])
  // A rug needs no tile: it is put down at once at its usual slot, and the map's rug goes.
  G.furnisher.startPlace('furn_rug_red', 'bag')
  expect([Y.said.at(-1), shown('rug'), at('furn_rug_red')]).toEqual([
    '铺好了：牡丹地毯',
    undefined,
    [160, 179],
  ])
})

test('the bowl keeps a meal; full it can be moved, empty taken back', () => {
  furnish('furn_cat_bowls')
  // Looked up by `furn`, because the sprite changes with the meal.
  const press = (): void => G.acts.run(G.world.ents.find((e) => e.furn === 'furn_cat_bowls')!)
  Y.bag['cm_mix'] = 1
  Object.assign(G.S, { energy: 250, maxEnergy: 270 })
  press()
  Y.pick('杂烩猫饭')
  expect([Y.bag['cm_mix'], shown('release_bowl_meat')?.act]).toEqual([0, 'v18bowl'])
  press()
  // Neither taking back nor recycling is offered while there is food in it.
  expect(Y.options()).toEqual(['吃掉这碗猫饭', '挪个位置', '先留着'])
  Y.pick('挪个位置')
  Y.at(160, 200)
  placeOn(8, 5)
  expect(at('release_bowl_meat')).toEqual([272, 188])
  press()
  Y.pick('吃掉')
  // The meal fills the energy only up to its maximum, and the emptied bowl stays where it was
  // moved.
  expect([G.S.energy, at('furn_cat_bowls')]).toEqual([270, [272, 188]])
  press()
  Y.pick('收进行囊')
  expect([Y.bag['furn_cat_bowls'], shown('furn_cat_bowls')]).toEqual([1, undefined])
})

test('furniture is made without a lesson, festive pieces only round their days', () => {
  // Lists the recipes anew at each call, since `locked` is worked out for the date of that moment.
  const tile = (bench: 'wood' | 'forge', tab: string, id: string) =>
    G.benches.benchRecipes(bench, tab).find(({ out }) => out === id)!
  Object.assign(Y.bag, { timber: 6, fiber: 6 })
  const scroll = tile('wood', 'in', 'furn_scroll_art')
  // Two scrolls take 6 timber down to 2, so one costs 2.
  expect([scroll.run(), scroll.run(), Y.bag['furn_scroll_art'], Y.bag['timber']]).toEqual([true, true, 2, 2])
  expect(tile('forge', 'home', 'furn_cat_bowls').locked).toBe(false)
  const locked = [
    [3, 21],
    [3, 22],
    [0, 7],
    [0, 8],
  ].map(([season, day]) => {
    // The window runs over the turn of the year, from day 22 of season 3 to day 7 of season 0,
    // both days included.
    Y.date(season!, day!)
    return !!tile('wood', 'season', 'furn_couplets').locked
  })
  expect(locked).toEqual([true, false, false, true])
})

test('spare pieces in the bag are recycled one or all at a time', () => {
  Y.slots({ id: 'furn_yarn_ball', n: 2 }, { id: 'basket', n: 1 })
  const { copper } = G.S
  G.bagPanels.inv.sel = 0
  G.bagPanels.bagAct('recycle191')
  expect(Y.options()).toEqual(['回收 1 个（5 文）', '全部回收 2 个（10 文）', '算了'])
  Y.pick('全部')
  // Selling both at 5 each gives 10 and leaves the slot empty.
  expect([G.S.copper - copper, G.S.inv[0]]).toEqual([10, null])
  G.bagPanels.inv.sel = 1
  G.bagPanels.bagAct('recycle191')
  // The last one of its kind is asked about first.
  expect(Y.said.at(-1)).toBe('回收「背篓」？这是你仅有的一件，回收了就没有了。')
})

test('what stands in the yard comes back to the bag or becomes copper, once', () => {
  // The yard needs another map than the cabin of `beforeEach`; the new game gets its own stub for
  // saving.
  Y = game()
  vi.spyOn(G.save, 'write').mockReturnValue(true)
  Y.at(336, 336)
  Object.assign(Y.bag, { furn_windmill: 1, fence_panel: 1 })
  G.yardLayout.orientation = 'v'
  expect([G.yardDecor.place('furn_windmill', 12, 9), G.yardDecor.place('fence_panel', 8, 9)]).toEqual([
    true,
    true,
  ])
  G.yardLayout.orientation = undefined
  const [mill, fence] = [shown('furn_windmill')!, shown('fence_h')!]
  expect([G.hooks.label(mill), G.hooks.label(fence)]).toEqual(['收起木风车', '收起竹篱'])
  G.acts.run(mill)
  Y.pick('收起来')
  // The second press on the same option must not give a second windmill.
  Y.pick('收起来')
  expect([Y.bag['furn_windmill'], G.S.farm.placed.length, shown('furn_windmill')]).toEqual([1, 1, undefined])
  const { copper } = G.S
  G.S.sel = 7 // with an ornament in hand a fence keeps quiet
  G.acts.run(fence)
  Y.pick('回收（10 文）')
  expect([G.S.copper - copper, G.S.farm.placed]).toEqual([10, []])
})

test('a keepsake shows inside the room, and is neither sold nor made', () => {
  furnish('furn_dovecote')
  expect(at('furn_dovecote')).toEqual([296, 238])
  G.acts.run(shown('furn_dovecote')!)
  // No price is offered for it, so the recycling option is missing.
  expect([Y.options(), G.market.afuBuys('furn_dovecote')]).toEqual([['挪个位置', '收进行囊', '算了'], false])
})
