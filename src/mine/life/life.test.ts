/*
 * Plays the mine through a whole test game rather than its single functions: ladders, the boards
 * at the gate, heaps of stones, saving and sleeping. Each test starts its own game, then moves the
 * cat by calling acts directly or by pressing keys and letting game time run. Warps finish on
 * timers, so a check made before `ride` has advanced them would still see the old map.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../../tests/support/game'
import { G } from '../../game'
import { storage } from '../../core/saves/storage'
import { idx, K } from '../floor/floor.types'

/** Fades pass at once. */
async function ride(move: () => void): Promise<void> {
  move()
  await vi.advanceTimersByTimeAsync(3000)
}
/**
 * Lifting the foot by 4 pixels keeps a cat on a tile's lower edge in that tile: y 384 gives 380 /
 * 32 = 11.9, so row 11, not 12.
 */
const tile = (): number[] => [Math.floor(G.player.x / 32), Math.floor((G.player.y - 4) / 32)]

test('ladders lead from the gate down and back to it', async () => {
  const t = game('houshan')
  G.mine.Q().gateOpen = true
  await ride(() => G.acts.run(G.world.ents.find((e) => e.act === 'mtn_mine')!))
  expect([G.world.id, G.mine.floor, ...tile()]).toEqual(['mine', 1, 8, 11])
  await ride(() => G.mine.acts['m7_down']!({} as never))
  expect([G.mine.floor, G.mine.Q().best]).toEqual([2, 2])
  await ride(() => G.mine.acts['m7_up']!({} as never))
  // Coming up puts the cat on a free tile near the ladder down, not at the floor's spawn where it
  // first arrived.
  expect([G.mine.floor, ...tile()]).toEqual([1, 35, 17])
  await ride(() => G.mine.acts['m7_up']!({} as never))
  // The gate's place in pixels: 18.5 * 32 and 10.4 * 32.
  expect([G.world.id, G.player.x, G.player.y]).toEqual(['houshan', 592, 332.8])
  expect(t.said).toContain('洞里的时辰不走，放心挖。')
})

test('whoever hammers at the boards hears what to bring before the way down', async () => {
  const t = game('houshan', { live: true })
  t.bag['copper_pick'] = 1
  t.at(18.5 * 32, 9.3 * 32, 'up')
  // a talk holds up the cat
  const { dialog } = G.ui
  G.ui.dialog = (lines) => {
    dialog(lines)
    G.ui.open('dialog')
  }
  // The presses go on after the boards give way, and still must not carry the cat inside.
  for (let n = 0; n < 12; n++) {
    t.press('e')
    t.run(0.2)
  }
  await vi.advanceTimersByTimeAsync(3000)
  expect([G.mine.Q().gateOpen, G.world.id, t.said.at(-1)]).toEqual([
    true,
    'houshan',
    '【下面看不见底。带上光——火折子、火把或者油灯，还有几根木支护。】',
  ])
  G.ui.close('dialog')
})

test('no talk begins in the dark over a cat that faints at the boards', () => {
  const t = game('houshan', { live: true })
  t.bag['copper_pick'] = 1
  t.at(18.5 * 32, 9.3 * 32, 'up')
  t.press('e')
  // Stops as soon as the gate opens, so that the faint falls before the talk that would follow.
  while (!G.mine.Q().gateOpen) t.run(0.1)
  t.said.length = 0
  G.day.passOut()
  t.run(1)
  expect(t.said).toEqual(['小猫困得睁不开眼……'])
})

test('presses for a heap of stones take nobody down the ladder that lay under it', async () => {
  const t = game('houshan', { live: true })
  // `buildMap` always returns a map, so the `&&` only builds the floor before its `gen` is read.
  // The search ends at the first floor with a hidden ladder.
  G.mine.buildMap([2, 3, 4, 6, 7, 8].find((floor) => G.mine.buildMap(floor) && G.mine.gen!.down.hidden)!)
  G.world.load('mine')
  G.mine.cr = []
  const { floor } = G.mine
  const heap = G.world.ents.find((e) => e.hides)!
  t.bag['copper_pick'] = 1
  t.at(heap.x, heap.y + 30, 'up')
  while (!G.mine.st.downOpen) {
    t.press('e')
    t.run(0.1)
  }
  // One press more than the heap needed; it must not count for the ladder now lying there.
  t.press('e')
  await ride(() => t.run(1))
  expect(G.mine.floor).toBe(floor)
})

test('a cat without strength is not let in', async () => {
  const t = game('houshan')
  G.S.energy = 0
  G.mine.Q().gateOpen = true
  await ride(() => G.acts.run(G.world.ents.find((e) => e.act === 'mtn_mine')!))
  expect([G.world.id, t.said.at(-1)]).toEqual(['houshan', '先歇一歇、吃点东西再下去。'])
  t.said.length = 0
  t.bag['fiber'] = 2
  await ride(() => G.mine.basketDown(5))
  // The fiber is still 2: a refused ride costs nothing.
  expect([G.world.id, t.bag['fiber'], t.said.at(-1)]).toEqual(['houshan', 2, '先歇一歇、吃点东西再下去。'])
})

test('who climbs up from below stands beside an open ladder', async () => {
  game('houshan')
  let day = 1
  const hidden = (): boolean => {
    G.S.day = day
    G.mine.buildMap(7)
    return G.mine.gen!.down.hidden
  }
  // A floor's layout depends on the date, so days are tried until floor 7 hides its ladder.
  while (!hidden()) day++
  expect(G.world.ents.some((e) => e.act === 'm7_down')).toBe(false)
  // Arriving by 'up' sets `downOpen` before the floor is built, which lays out the ladder and
  // leaves out its heap.
  await ride(() => G.mine.go(7, 'up'))
  expect(G.world.ents.some((e) => e.act === 'm7_down')).toBe(true)
  expect(G.world.ents.some((e) => e.hides)).toBe(false)
})

test('changes of a floor last a day, those of a rest floor for ever', () => {
  game('houshan')
  const { mine } = G
  for (const floor of [7, 10]) mine.stateFor(floor).dug = [idx(20, 15)]
  mine.stateFor(7).fell = [idx(21, 15)]
  mine.buildMap(7)
  expect([mine.kindAt(20, 15), mine.kindAt(21, 15)]).toEqual([K.FLOOR, K.DIRT])
  // A new day key empties `fl`, where floor 7 is kept, but leaves floor 10 in `rf`.
  G.S.day++
  expect([mine.stateFor(7).dug, mine.stateFor(10).dug]).toEqual([undefined, [idx(20, 15)]])
})

test('a save made below leads to the gate, and the cat stays where it is', async () => {
  game('houshan')
  await ride(() => G.mine.go(3))
  const { x, y } = G.player
  expect(G.save.write('manual')).toBe(true)
  const { S } = JSON.parse(storage.get(G.save.KEY)!)
  expect([S.map, S.x, S.y]).toEqual(['houshan', 592, 332.8])
  expect([G.world.id, G.player.x, G.player.y]).toEqual(['mine', x, y])
})

test('a night on a platform ends beside its bedroll; a save that names the mine opens at its gate', () => {
  game('houshan')
  G.mine.sleepAt = 20
  G.world.load('house')
  G.player.place(1, 1)
  // The load of the house was turned into floor 20, and the placing at 1, 1 into the bedside at 14
  // * 32 = 448.
  expect([G.world.id, G.mine.floor, G.player.x]).toEqual(['mine', 20, 448])
})
