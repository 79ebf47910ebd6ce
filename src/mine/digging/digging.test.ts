/*
 * Drives the digging code through a simulated game and checks what it leaves in the bag, on the
 * tile, in the energy and in the messages. All tests but the last start from `below`, which stands
 * the cat under one chosen tile. They then press buttons and run time, or call methods of `mine`
 * directly. G is shared, so each test builds its game first, and keys held down are let go at the
 * end.
 */
import { expect, test, vi } from 'vitest'
import { game, type GameTest } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import { idx, K, ORES } from '../floor/floor.types'

/** The cat in the camp below the rock over its boards, before a tile of the kind and vein asked for. */
function below(kind: number = K.ROCK, vein = -1): GameTest {
  const t = game('houshan')
  G.mine.buildMap(1)
  G.world.load('mine')
  t.at(12.5 * 32, 10.5 * 32, 'up')
  G.mine.T[idx(12, 9)] = kind
  G.mine.V[idx(12, 9)] = vein
  t.said.length = 0
  return t
}
const open = (): boolean => !G.world.tileSolid(12, 9)
/**
 * Packs as strike.ts unpacks: index 3 with grade 2 gives 14, where 14 >> 2 is 3 and 14 & 3 is 2. A
 * grade above 3 would read as the next ore.
 */
const vein = (ore: (typeof ORES)[number], grade: number): number => ORES.indexOf(ore) * 4 + grade

test('every pick takes its number of blows', () => {
  const blows = (pick: string, kind: number): number => {
    const t = below(kind)
    t.slots({ id: pick, n: 1 })
    let n = 0
    // The cap ends the loop for a pick that can't get through. Copper bounces off K.HARD without
    // wounding it, so the 9 expected below is this cap and not a count of blows.
    while (!open() && n < 9) {
      G.player.smart()
      n++
    }
    return n
  }
  const taken = DATA.v117.toolIds.map((pick) => [K.DIRT, K.ROCK, K.HARD].map((kind) => blows(pick, kind)))
  expect(taken).toEqual([
    [2, 4, 9],
    [2, 3, 4],
    [1, 2, 3],
  ])
})

test('the button takes up the best pick; without one it says what is missing', () => {
  const t = below()
  G.player.smart()
  expect(t.said.at(-1)).toBe('没有镐，敲不动岩壁。回洞口找秦铁匠订一把。')
  t.slots({ id: 'pine_torch', n: 1 }, { id: 'copper_pick', n: 1 }, { id: 'iron_pick', n: 1 })
  G.player.smart()
  // Iron lies in slot 2 and is chosen over copper in slot 1; its blow takes 1.5 off the rock's 4.
  expect([G.S.sel, G.mine.dmg.get(idx(12, 9))]).toEqual([2, { hp: 2.5, max: 4 }])
})

test('ore beyond what the cat can carry stays on the tile, and says why', () => {
  const t = below(K.ROCK, vein('iron', 2))
  t.slots({ id: 'steel_pick', n: 1 }, { id: 'coal', n: 39 })
  G.player.smart()
  G.player.smart()
  // Grade 2 yields 2 ore, but 39 coal leaves room for 1. The other is laid down as a rich pile,
  // which holds at least 2, so 3 come out in the end.
  expect([t.bag['iron_ore'], t.said.at(-1)]).toEqual([
    1,
    '手里抱不下了（随身最多 40 块矿）。编个背篓能多背，或先回歇脚台寄放。',
  ])
  // it still lies there when the cat comes back
  G.mine.buildMap(G.mine.floor)
  G.world.load('mine')
  const pile = G.world.ents.find((e) => e.spill)!
  // 38 coal and 1 ore leave room for one of the pile's two, so the pile stays with a spill of 1.
  t.bag['coal'] = 38
  G.mine.acts['m7_ore']!(pile)
  expect([t.bag['iron_ore'], pile.spill, G.world.ents.includes(pile)]).toEqual([2, 1, true])
  t.bag['coal'] = 0
  G.mine.acts['m7_ore']!(pile)
  expect([t.bag['iron_ore'], G.world.ents.includes(pile), G.mine.st.left]).toEqual([3, false, {}])
})

test('a blow lands where it was aimed, unless the cat has walked away', () => {
  const t = below()
  t.slots({ id: 'steel_pick', n: 1 })
  const energy = G.S.energy
  G.mine.hit(12, 9, 'steel_pick')
  t.at(12.5 * 32, 12 * 32, 'down')
  G.mine.hit(12, 9, 'steel_pick')
  // The first blow costs 2 and can't open the rock alone. For the second the cat's chest is 76
  // from the tile's middle, beyond the reach of 62.4, so it costs nothing.
  expect([open(), energy - G.S.energy]).toEqual([false, 2])
})

test('holding the button goes on by itself, one press is one swing', () => {
  const t = below()
  t.slots({ id: 'copper_pick', n: 1 })
  const hp = (): number | undefined => G.mine.dmg.get(idx(12, 9))?.hp
  t.press('j')
  t.run(1.5)
  expect(hp()).toBe(3)
  G.input.keys['j'] = true
  t.press('j')
  t.run(1.4)
  // Three more copper blows take the last 3 hp. A broken tile loses its entry in dmg, hence
  // undefined and not 0.
  expect([hp(), open()]).toEqual([undefined, true])
  G.input.keys['j'] = false
})

test('a button held on the way to the rock waits there for a press', () => {
  const t = below()
  t.slots({ id: 'copper_pick', n: 1 })
  t.at(12.5 * 32, 13 * 32, 'up')
  G.input.keys['j'] = true
  t.press('j')
  t.run(2, [0, -1])
  // Only a finished mining swing makes feel.ts raise canRepeat, so arriving with the button down
  // strikes nothing.
  expect(G.mine.dmg.size).toBe(0)
  t.press('j')
  t.run(2.2)
  t.run(0, [0, 0])
  G.input.keys['j'] = false
  expect(open()).toBe(true)
})

test('a held button digs on sideways too, with the mouse lying over the game', () => {
  const t = below()
  t.slots({ id: 'copper_pick', n: 1 })
  G.mine.breakTile(12, 9)
  for (const x of [13, 14]) G.mine.T[idx(x, 9)] = K.ROCK
  t.at(12.5 * 32, 9.8 * 32, 'right')
  t.run(0.3, [1, 0])
  G.input.mouse.in = true
  G.input.keys['j'] = true
  t.press('j')
  // The stick stays pushed throughout. While the button is held, feel.ts zeroes it around each
  // step of a swing, or walking would cut the swing short.
  t.run(6, [1, 0])
  t.run(0, [0, 0])
  G.input.keys['j'] = false
  expect([13, 14].map((x) => G.world.tileSolid(x, 9))).toEqual([false, false])
})

test('between two tiles the cat digs beside an open one, but sets things up ahead', () => {
  const t = below()
  t.slots({ id: 'copper_pick', n: 1 }, { id: 'mine_prop', n: 1 })
  G.mine.T[idx(12, 9)] = K.FLOOR
  t.at(12.8 * 32, 10.5 * 32, 'up')
  // At x 12.8 the cat stands in the right half of its tile, so the right neighbour is tried first.
  // Its middle is about 36 away, within the 54.4 allowed.
  expect(G.player.targetTile()).toEqual([13, 9])
  G.S.sel = 1
  expect(G.player.targetTile()).toEqual([12, 9])
})

test('heaps, relics and chests give once; a full bag loses nothing', () => {
  const t = below()
  const { mine, world } = G
  // With every slot taken, what is found has to turn up in safeStore.
  G.S.inv = G.S.inv.map(() => ({ id: 'copper_pick', n: 1 }))
  const put = (name: string, more: object) => world.addObj(name, 400, 400, more)!
  const relic = put('m7_chip_0', { act: 'm7_relic', relic: 'coin_a' })
  const chest = put('m7_chest_0', { act: 'm7_chest', loot: 'props' })
  for (const e of [relic, relic, chest, chest]) mine.acts[e.act!]!(e)
  expect(mine.Q().album['coin_a']).toBe(1)
  mine.gain('stone', 2, 400, 400)
  expect(G.safeStore.pend()).toMatchObject({ coin_a: 1, mine_prop: expect.any(Number), stone: 2 })
  expect([t.said.at(-1), chest.t]).toEqual(['已经空了。', 'm7_chest_1'])
  expect(t.said.at(-2)).toMatch(/^翻出了：木支护×/)
  const heap = put('m7_rubble_0', { act: 'm7_rubble', hides: 'down' })
  mine.gen!.down.hidden = true
  // The heap's foot is on tile 12, 12, whose middle is 68 from the chest and out of reach. The
  // tile passed here serves for reach and for the wound's key; the heap passed along is what
  // opens.
  mine.hit(12, 11, 'steel_pick', heap)
  mine.hit(12, 11, 'steel_pick', heap)
  expect([world.ents.includes(heap), mine.st.downOpen]).toEqual([false, true])
})

test('torches burn down and go out in the wet; oil and tea run only below', () => {
  const t = below()
  const { mine } = G
  const Q = mine.Q()
  t.slots({ id: 'pine_torch', n: 2 }, { id: 'fire_striker', n: 1 }, { id: 'lamp_oil', n: 1 })
  mine.minutes(60)
  expect([t.bag['pine_torch'], t.said.at(-1)]).toEqual([1, '一支火把烧完了，换了一支。'])
  mine.floor = 32
  // One minute short of the 60 that used up a torch above, so it goes out before it is burnt down.
  mine.minutes(59)
  expect([Q.torchOut, mine.lightNow().kind]).toEqual([true, 'striker'])
  G.player.useTool()
  expect([Q.torchOut, mine.lightNow().kind]).toEqual([false, 'torch'])
  G.S.inv[3] = { id: 'oil_lamp', n: 1 }
  G.S.sel = 2
  G.player.useTool()
  expect([Q.oil, mine.lightNow()]).toEqual([180, { kind: 'lamp', r: 215 }])
  mine.lastMin = -1
  mine.tick(0.1)
  G.S.minutes += 4
  mine.tick(0.1)
  expect(Q.oil).toBe(177)
})

test('three blows open the gate for good', async () => {
  const t = game('houshan')
  const gate = G.world.ents.find((e) => e.act === 'mtn_mine')!
  G.acts.run(gate)
  expect([t.said.at(-1)?.includes('得有把镐'), gate.t]).toEqual([true, 'set_mine_gate_0'])
  t.slots({ id: 'copper_pick', n: 1 })
  const energy = G.S.energy
  G.acts.run(gate)
  expect([gate.t, energy - G.S.energy]).toEqual(['set_mine_gate_1', 6])
  G.acts.run(gate)
  await vi.advanceTimersByTimeAsync(3000)
  expect(G.world.id).toBe('mine')
})
