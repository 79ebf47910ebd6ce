/*
 * Plays the dangers of the mine through the real game object: roofs that fall, props, cracks, bad
 * air, springs and fainting. `below` prepares a quiet floor, `dig` opens tiles far from the cat,
 * and `pass` runs the mine's tick in small steps. The tests then compare strength, messages and
 * the floor's stored state.
 */
import { expect, test, vi } from 'vitest'
import { game, type GameTest } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import { idx, K } from '../floor/floor.types'

/** An ordinary floor without creatures; the cat stands by the ladder up. */
function below(floor = 7): GameTest {
  const t = game('houshan')
  G.mine.buildMap(floor)
  G.world.load('mine')
  const { x, y } = G.mine.gen!.spawn
  t.at((x + 0.5) * 32, (y + 1.9) * 32)
  // Creatures are removed so that no loss of strength comes from them.
  G.mine.cr = []
  // Messages from arriving are cleared; the tests look at what is said afterwards.
  t.said.length = 0
  return t
}
const pass = (seconds: number): void => {
  // Twenty steps make one second, fine enough for warnings that last under a second.
  for (let i = 0; i < seconds * 20; i++) G.mine.tick(1 / 20)
}
/** Opens tiles of the block at the far corner, as a pick does. */
function dig(n: number): number[] {
  const { mine } = G
  // The column is chosen on the other half of the map from the ladder, so the cat isn't under the
  // hollow.
  const far = mine.gen!.spawn.x < 20 ? 32 : 8
  // Rows of six inside one block: `dig(7)` opens six tiles in row 9 and one in row 10.
  const tiles = Array.from({ length: n }, (_, i) => idx(far + (i % 6), 9 + Math.floor(i / 6)))
  for (const i of tiles) {
    const [x, y] = [i % 40, Math.floor(i / 40)]
    mine.T[i] = K.FLOOR
    G.world.solid[y]![x] = false
    ;(mine.st.dug ??= []).push(i)
    mine.onDug(x, y)
  }
  return tiles
}

test('a hollowed roof warns for twenty seconds, then buries what was dug', () => {
  const t = below()
  const tiles = dig(7)
  expect(t.said).toContain('岩顶在响……')
  pass(19)
  expect(G.mine.kindAt(tiles[0]! % 40, 9)).toBe(K.FLOOR)
  pass(2)
  expect(tiles.map((i) => G.mine.T[i])).toEqual(tiles.map(() => K.DIRT))
  expect([G.mine.st.dug, G.mine.st.fell]).toEqual([[], tiles])
  // The cat stands far off, so the fall costs it nothing.
  expect([G.S.energy, G.mine.warnNow]).toEqual([G.S.maxEnergy, false])
})

test('ore under a fallen roof lies there again for whoever digs it out', () => {
  below()
  const x = dig(7)[0]! % 40
  const seen = (): unknown[] => G.world.ents.flatMap((e) => e.spill ?? [])
  G.mine.dropOre('coal', 0, x, 9, 3)
  G.mine.collapse(G.mine.blockOf(x, 9))
  expect(seen()).toEqual([])
  // The floor is built anew from its stored state, and the ore must stay hidden until its tile is
  // broken.
  G.mine.buildMap(7)
  G.world.load('mine')
  expect(seen()).toEqual([])
  G.mine.breakTile(x, 9)
  expect(seen()).toEqual([3])
})

test('a prop steadies the roof; the wider hollow falls sooner', () => {
  const t = below()
  const [first] = dig(7)
  const [x, y] = [first! % 40, 9]
  // Two tiles to the right of the prop's middle, beyond the 18 px in which placing is refused.
  t.at(x * 32 + 80, y * 32 + 16)
  t.bag['mine_prop'] = 1
  G.mine.placeProp(x, y)
  expect([t.bag['mine_prop'], G.mine.st.props]).toEqual([0, [[x, y]]])
  pass(1)
  expect(t.said).toContain('顶稳住了')
  G.mine.st.props = []
  // The same first six tiles are listed a second time. The count is by entries, so it rises to 13,
  // and the roof now falls after 8 seconds instead of 20.
  dig(6)
  pass(7)
  expect(G.mine.warnNow).toBe(true)
  pass(2)
  expect(t.said).toContain('轰——塌了一片')
})

test('a prop never walls the cat in: it walks through between the posts', () => {
  const t = below()
  const { mine, world } = G
  /** Two tunnels, one tile wide, that cross at (27, 15). */
  const carve = (): void => {
    for (let y = 8; y < 22; y++)
      for (let x = 20; x < 34; x++) {
        const open = x === 27 || y === 15
        mine.T[idx(x, y)] = open ? K.FLOOR : K.ROCK
        world.solid[y]![x] = !open
      }
    // Other objects of the floor are cleared away, so that only props can block the tunnels.
    world.ents = world.ents.filter((e) => e.supp)
    world.rebuild()
  }
  /** Whether it gets past the prop from wherever it can stand across the tunnel. */
  const passes = (): boolean[] => [
    ...[-7, -3, 0, 4, 7].flatMap((off) =>
      [-1, 1].map((way) => {
        t.at(27.5 * 32 + off, (12.5 - way * 1.5) * 32)
        t.run(1.5, [0, way])
        // It starts a tile and a half before the prop and must end more than one tile beyond it.
        return (G.player.y / 32 - 12.5) * way > 1
      }),
    ),
    // the last one is where it comes to rest against the lower wall
    ...[10, 16, 23, 29.01].flatMap((off) =>
      [-1, 1].map((way) => {
        t.at((24.5 - way * 1.5) * 32, 15 * 32 + off)
        t.run(1.5, [way, 0])
        return (G.player.x / 32 - 24.5) * way > 1
      }),
    ),
  ]
  carve()
  t.bag['mine_prop'] = 3
  t.at(27.5 * 32, 14 * 32)
  mine.placeProp(27, 12)
  mine.placeProp(24, 15)
  mine.placeProp(24, 15)
  // Of three props two are set and the repeated one is refused, which leaves 1. The 18 passes are
  // five offsets and four offsets, each tried both ways.
  expect([t.bag['mine_prop'], t.said.at(-1), passes()]).toEqual([1, '这儿放不下。', Array(18).fill(true)])
  // Props must come back from the stored floor with the same gap between their posts.
  mine.buildMap(7)
  world.load('mine')
  carve()
  expect(passes()).toEqual(Array(18).fill(true))
})

test('the cat is pushed out from under the roof, and the first blow is half', () => {
  const t = below()
  const tiles = dig(12)
  const [x, y] = [tiles[0]! % 40, 9]
  t.at((x + 0.5) * 32, (y + 0.7) * 32)
  G.mine.collapse(G.mine.blockOf(x, y))
  const [cx, cy] = [Math.floor(G.player.x / 32), Math.floor((G.player.y - 4) / 32)]
  // Checks the tile under its feet after the push, as the earth has filled the one it stood on.
  expect(G.mine.passable(cx, cy)).toBe(true)
  expect(G.S.energy).toBe(G.S.maxEnergy - DATA.v117.collapse.firstHurt)
})

test('a crack drops its stone where the cat stood; a step aside is enough', () => {
  const t = below()
  const { x, y } = G.player
  // The 8 px cancel the offsets in `crackTick`: y - 4 against y + 8 - 12, so the cat is exactly on
  // the crack.
  G.world.addObj('m7_floorcrack_0', x, y + 8, { deco: true, trap: true })
  pass(0.5)
  // 40 px aside, well outside the 22 px reach of the stone.
  t.at(x + 40, y)
  pass(1)
  expect([G.S.energy, G.mine.fall]).toEqual([G.S.maxEnergy, []])
  G.world.addObj('m7_floorcrack_1', x + 40, y + 8, { deco: true, trap: true })
  G.frameNo += 60
  pass(2)
  expect(G.S.energy).toBe(G.S.maxEnergy - 6)
})

test('bad air takes strength unless tea protects, a spring gives it back', () => {
  below(47)
  const { mine, S } = G
  mine.gen!.miasma = new Uint8Array(1200).fill(1)
  const clock = (seconds: number): void => {
    // Turns seconds into minutes of the game clock, since air and spring go by that and not by the
    // step of the tick.
    S.minutes += (seconds * 4) / 3
    mine.tick(0.05)
  }
  // Sets the mark of the clock first; otherwise time from before this test could be counted.
  clock(0)
  clock(8.1)
  expect([S.energy, mine.miasmaOn]).toEqual([S.maxEnergy - 2, true])
  mine.Q().tea = 50
  clock(8.1)
  expect([S.energy, mine.miasmaOn]).toEqual([S.maxEnergy - 2, false])
  mine.gen!.spring = true
  // The whole floor becomes spring, so the cat's position doesn't matter. The tea still holds off
  // the bad air.
  mine.T.fill(K.SPRING)
  clock(9)
  expect(S.energy).toBe(S.maxEnergy)
})

test('a cat that faints finds half its ore in the crate, and wakes at home', () => {
  const t = below()
  // The ingots are there to show that only ore is shared out.
  t.slots({ id: 'coal', n: 8 }, { id: 'copper_ingot', n: 3 })
  G.S.energy = 0
  pass(0.1)
  expect([t.bag['coal'], G.mine.Q().stash, t.bag['copper_ingot']]).toEqual([4, { coal: 4 }, 3])
  // Past the 900 ms after which the day is ended.
  vi.advanceTimersByTime(1000)
  expect(G.transition.busy).toBe(true)
})

test('outside the mine a prop says where it belongs', () => {
  const t = game()
  t.bag['iron_prop'] = 1
  G.S.sel = G.S.inv.findIndex((slot) => slot?.id === 'iron_prop')
  G.player.smart()
  expect([t.said, t.bag['iron_prop']]).toEqual([['铁箍支护要架在矿洞里。'], 1])
})
