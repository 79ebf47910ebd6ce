/*
 * Plays the cat's work through a running game: presses, held keys, the stick and aims drive it,
 * and the checks read the state, toasts and sounds left behind. A test starts its own game first,
 * often with field(), then fills the slots, prepares tiles, presses and lets time run. How long it
 * runs matters, since a deed lands partway through its swing. Some tests replace methods on the
 * shared G to record calls or force an answer.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../tests/support/game'
import { G } from '../game'

/** The cat stands on tile (10, 10) and faces (10, 11). */
const field = () => {
  const c = game('meadow', { live: true })
  c.at(336, 336, 'down')
  return c
}
const ahead = '10,11'

test('without the hoe in hand the button says so; lazy mode takes it up and tills', () => {
  const c = field()
  c.slots({ id: 'stone', n: 1 }, { id: 'hoe', n: 1 })
  c.press('e')
  c.run(0.6)
  expect([c.said.at(-1), G.S.farm.soil[ahead]]).toEqual([
    '这块草地尚未开垦。先选小锄头，再按互动。',
    undefined,
  ])

  G.S.settings.lazyMode = true
  c.press('e')
  // After 0.22 s of the 0.4 s swing nothing is paid or tilled. The next 0.05 s brings the hit,
  // where cost and soil come together: 270 less 2 is 268.
  c.run(0.22)
  expect([G.S.energy, G.S.farm.soil[ahead]]).toEqual([270, undefined])
  c.run(0.05)
  expect([c.said.at(-1), G.S.energy, Boolean(G.S.farm.soil[ahead])]).toEqual(['拿起了小锄头', 268, true])

  // The hoe is worn out and the cat stands one tile further east, before untouched ground; a
  // working hoe would add the key '11,11'.
  G.inv.sel()!.dur = 0
  c.at(368, 336, 'down')
  c.press('e')
  c.run(0.6)
  expect(Object.keys(G.S.farm.soil), 'a broken hoe tills nothing').toEqual([ahead])
})

test('a held button goes on along a row, a tap near the end of a swing is remembered', () => {
  const c = field()
  c.slots({ id: 'hoe', n: 1 })
  c.press('e')
  G.input.keys['e'] = true
  c.run(0.5)
  c.run(1.2, [1, 0])
  c.run(0.5, [0, 0])
  expect(Object.keys(G.S.farm.soil).length).toBeGreaterThan(2)

  G.input.keys['e'] = false
  c.at(336, 500, 'down')
  c.press('e')
  // The second press falls 0.3 s into a 0.4 s swing, while the cat is still busy.
  c.run(0.3)
  c.press('e')
  c.run(0.2)
  expect(c.sounds.filter((s) => s === 'hoe').length).toBeGreaterThan(3)
})

test('holding the button waters a bed once; a second time takes a second press', () => {
  const c = field()
  c.till(10, 11)
  // Stands in for the real watering and only marks the bed wet; the can's level is still lowered
  // by the tool itself.
  G.farm.water = (tx, ty) => Boolean((G.farm.soilAt(tx, ty)!.wet = true))
  c.slots({ id: 'can', n: 1 })
  c.press('e')
  G.input.keys['e'] = true
  // Three pours of 0.5 s would fit in here, yet the level drops by one. Below, a new press pours
  // again although the key was never let go.
  c.run(1.5)
  expect(G.S.water).toBe(59)
  c.press('e')
  c.run(0.6)
  expect(G.S.water).toBe(58)
})

test('a held button tries a ripe crop once when the bag is full, and again after it was let go', () => {
  const c = field()
  c.till(10, 11, { crop: { id: 'radish', days: 9, stage: 3 } })
  // Hoes in all 24 slots leave a radish neither a free slot nor a stack to join.
  c.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  const thuds = (): number => c.sounds.filter((s) => s === 'fail').length
  c.press('e')
  G.input.keys['e'] = true
  c.run(2)
  expect(thuds()).toBe(1)
  // Letting go for 0.1 s is what allows another try; the key going down again is enough, without
  // c.press.
  G.input.keys['e'] = false
  c.run(0.1)
  G.input.keys['e'] = true
  c.run(2)
  expect(thuds()).toBe(2)
})

test('an aim that the busy cat never followed is forgotten', () => {
  const c = field()
  c.press('k')
  c.run(0.1)
  c.press('btn_smart')
  G.input.aimFire = [-1, 0]
  c.run(0.6)
  // An aim to the left that had waited for the cat to be free would give column 9.
  expect(G.player.targetTile()[0]).toBe(10)
})

test('a finger that aims and comes back means what stands before the cat', () => {
  const c = field()
  const well = c.put('well', 336, 380, { act: 'well' })
  c.at(336, 345, 'down')
  // A zero aim has no direction, so the sensor has to use the cat's facing, which is down, towards
  // the well.
  G.input.aimFire = [0, 0]
  expect(G.world.actAt(...G.player.sensor())).toBe(well)
})

test('the stick cuts the tail of a swing after its hit, and a failing hit frees the cat', () => {
  const c = field()
  let after = 0
  // The swing lasts 1 s and its hit comes at 0.3 s. With the stick held, the cat is still bound at
  // 0.25 s and walks by 0.4 s, and the closing callback has run once although the tail was cut.
  G.player.startAction('work', 1, null, 0.3, () => after++)
  c.run(0.25, [1, 0])
  expect(G.player.state).toBe('action')
  c.run(0.15)
  expect([G.player.state, after]).toEqual(['move', 1])
  // Silences the expected error and counts it: a throwing hit is logged once and must not leave
  // the cat stuck in its action.
  const warned = vi.spyOn(console, 'error').mockImplementation(() => {})
  G.player.startAction('work', 0.2, () => {
    throw new Error('broken feature')
  })
  c.run(0.2, [0, 0])
  expect(warned).toHaveBeenCalledOnce()
  expect([G.player.state, G.player.action]).toEqual(['move', null])
})

test('a seed is taken only from the slot it was sown from, and only when it took', () => {
  const c = field()
  c.till(10, 11)
  // `meanwhile` runs between the press and the planting, the gap in which the hand may change. The
  // 0.4 s after it outlast the 0.32 s action.
  const sow = (meanwhile: () => void = () => {}): void => {
    c.slots({ id: 'seed_radish', n: 2 }, { id: 'rice_ball', n: 1 })
    G.S.farm.soil[ahead]!.crop = null
    G.player.useTool()
    meanwhile()
    c.run(0.4)
  }
  sow()
  expect([G.S.inv[0]!.n, G.S.farm.soil[ahead]!.crop?.id]).toEqual([1, 'radish'])
  // Choosing the rice ball after the press changes nothing: the slot was noted at the press, so
  // slot 0 pays the seed.
  sow(() => void (G.S.sel = 1))
  expect([G.S.inv[0]!.n, G.S.inv[1]!.n]).toEqual([1, 1])
  G.S.sel = 0
  // Now the noted slot itself holds something else, so nothing is planted and the four stones stay
  // whole.
  sow(() => void (G.S.inv[0] = { id: 'stone', n: 4 }))
  expect([G.S.inv[0]!.n, G.S.farm.soil[ahead]!.crop]).toEqual([4, null])
  G.farm.plant = () => 'season'
  sow()
  expect([G.S.inv[0]!.n, c.said.at(-1)]).toEqual([2, '现在不是这种作物的季节。'])
})

test('an off-centre cat works the side tile that needs it, and stays with it', () => {
  const c = field()
  c.slots({ id: 'hoe', n: 1 })
  // x 328 is still column 10 but 8 px left of its middle. While (10, 11) can be tilled it is the
  // target; once tilled, the hoe has work only on the side tile (9, 11).
  c.at(320 + 8, 336, 'down')
  expect(G.player.targetTile()).toEqual([10, 11])
  c.till(10, 11)
  expect(G.player.targetTile()).toEqual([9, 11])
  // The middle tile needs the hoe again, but the aim stays on the side tile until some time has
  // passed, so it doesn't jump between the two.
  delete G.S.farm.soil[ahead]
  expect(G.player.targetTile()).toEqual([9, 11])
  c.run(0.7)
  expect(G.player.targetTile()).toEqual([10, 11])
})

test('of two things in reach the first chosen holds for a moment, a turn lets go of it', () => {
  const c = game('meadow', { live: true })
  const left = c.put('a', 310, 300, { act: 'well' })
  const right = c.put('b', 346, 300, { act: 'sign' })
  c.put('c', 320, 400, { act: 'bed' })
  c.at(322, 340, 'up')
  const found = () => G.world.actAt(...G.player.sensor())
  expect(found()).toBe(left)
  // The sign is now nearer, 10 px off against 26 for the well, but the well was chosen first and
  // holds until the 0.35 s below are over.
  G.player.x = 336
  expect(found()).toBe(left)
  c.run(0.35)
  expect(found()).toBe(right)
  c.at(336, 340, 'right')
  expect(found()?.act).not.toBe('bed')
})

test('the cabin is entered from before its door, never through its back wall', () => {
  const c = game('farm')
  // Both spots share x 497; only the height and the facing tell the back wall from the door.
  const [behind, before] = [
    [497, 220, 'right'],
    [497, 322, 'up'],
  ].map(([x, y, dir]) => {
    c.at(x as number, y as number, dir as 'up')
    return G.player.probe() !== null
  })
  expect([behind, before]).toEqual([false, true])
})

test('a marked thing answers whoever stands beside it and looks elsewhere, after all that lies ahead', () => {
  const c = game('meadow', { live: true })
  const used: unknown[] = []
  // Records what a press reached instead of doing it.
  G.acts.run = (e) => void used.push(e.act)
  c.put('mailbox', 336, 332, { act: 'mailbox' })
  c.slots({ id: 'hoe', n: 1 })
  const press = (dir: 'left' | 'right'): void => {
    c.at(362, 336, dir)
    c.press('e')
    c.run(0.8)
  }
  // The mark is a position, here the mailbox's own. The cat stands 26 px to its right and looks
  // away, and still the mailbox answers before the hoe tills.
  G.guide.target = [336, 332]
  press('right')
  expect([used, G.S.farm.soil]).toEqual([['mailbox'], {}])
  for (const tool of ['copper_pick', 'mine_prop', 'pine_torch']) {
    used.length = 0
    c.slots({ id: tool, n: 1 })
    press('right')
    expect([tool, ...used]).toEqual([tool, 'mailbox'])
  }
  // The sign lies ahead, so it goes before the marked mailbox behind. The first 'mailbox' in the
  // list is left from the loop's last round.
  c.put('sign', 400, 332, { act: 'sign' })
  press('right')
  expect(used).toEqual(['mailbox', 'sign'])
})

test('a fence keeps quiet for field tools and once it was waved off', () => {
  const c = field()
  const fence = c.put('fence_h', 336, 370, { act: 'placedobj' })
  G.hooks.label = (e) => (e === fence ? '收起' : null)
  expect(G.player.probe()?.label).toBe('收起')
  // A field tool makes the probe pass over the fence, but a ripe crop on the same tile is still
  // offered.
  c.slots({ id: 'hoe', n: 1 })
  expect(G.player.probe()).toBeNull()
  c.till(10, 11, { crop: { id: 'radish', days: 9, stage: 3 } })
  expect(G.player.probe()?.label).toBe('收获')
})

test('a held hoe clears a twig and goes on to till its tile', () => {
  const c = field()
  c.slots({ id: 'hoe', n: 1 })
  // The same object is the saved record and the entity's `ref`, which ties the thing on the map to
  // its entry in the state.
  const twig = { t: 'twig', tx: 10, ty: 11 }
  G.S.farm.debris = [twig]
  c.put('twig', 336, 372, { kind: 'debris', dtype: 'twig', tx: 10, ty: 11, ref: twig })
  c.press('e')
  G.input.keys['e'] = true
  c.run(2)
  expect([G.S.farm.debris, Object.keys(G.S.farm.soil)]).toEqual([[], [ahead]])
})

test('tapping along a row digs up no plant, nor do impatient taps after a harvest; a double press does', () => {
  const c = game('meadow', { live: true })
  const ripe = { id: 'cowpea', days: 20, stage: 3, ls: 1, sn: 0 }
  const young = { id: 'cucumber', days: 2, stage: 1, ls: 1, sn: 0 }
  // Young cucumbers on even places, ripe cowpeas on odd ones, so tapping along the row meets both
  // in turn.
  const beds = Array.from({ length: 12 }, (_, i) =>
    c.till(10 + i, 11, { crop: { ...(i % 2 ? ripe : young) } }),
  )
  c.slots({ id: 'hoe', n: 1 })
  const tap = (times: number, stick: [number, number], gap = 0.3): void => {
    for (let i = 0; i < times; i++) {
      c.press('e')
      c.run(gap, stick)
    }
  }
  c.at(304, 372, 'right')
  tap(25, [1, 0])
  expect(beds.map((_, i) => G.S.farm.soil[`${10 + i},11`]?.crop?.id)).toEqual(beds.map((b) => b.crop?.id))
  expect(G.S.stats['harvest_cowpea']).toBeGreaterThan(2)

  c.till(10, 11, { crop: { ...ripe } })
  c.at(304, 372, 'right')
  // The first tap harvests, which sets the cowpea back to stage 2; the three after it must not dig
  // it up.
  tap(4, [0, 0])
  expect(G.S.farm.soil['10,11']?.crop?.stage).toBe(2)
  // who means it tries again
  tap(2, [0, 0], 0.25)
  expect(G.S.farm.soil['10,11']?.crop?.stage).toBe(2)
  // After this pause two quick presses count as meant, and plant and soil both go.
  c.run(0.25)
  tap(2, [0, 0], 0.25)
  c.run(0.5)
  expect(G.S.farm.soil['10,11']).toBeUndefined()

  // Rice leaves no plant behind, so here the bed's `paddy` is what impatient taps could undo;
  // after a second's rest one tap does remove it.
  const paddy = c.till(10, 11, { paddy: 1, crop: { id: 'rice', days: 20, stage: 3 } })
  c.run(1)
  tap(4, [0, 0])
  expect([paddy.crop, paddy.paddy]).toEqual([null, 1])
  c.run(1)
  tap(1, [0, 0], 1)
  expect(paddy.paddy).toBeUndefined()
})

test('the first look into the chest gives its gift, also to a full bag', () => {
  const c = game('house', { live: true })
  const chest = c.put('chest', 320, 290, { act: 'chest' })
  c.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  G.acts.run(chest)
  // With no free slot the gift waits in safeStore, and the flag is set all the same.
  expect([G.S.flags['gift'], G.safeStore.pend()]).toEqual([true, { seed_radish: 10, rice_ball: 1 }])
})

test('a tile says why it refuses a tool: in full before the press, in lazy mode shortly after it', () => {
  const c = field()
  const seen = (): unknown => [G.player.smartPreview()?.ok, G.player.smartPreview()?.label]
  c.slots({ id: 'hoe', n: 1 })
  c.canal(10, 10, 11)
  G.S.farm.canal[ahead]!.gate = 'open'
  expect(seen()).toEqual([false, '先拆掉闸口'])
  delete G.S.farm.canal[ahead]
  c.till(10, 11, { crop: { id: 'radish', days: 0, stage: 0, ls: 0, sn: 0 } })
  c.slots({ id: 'seed_radish', n: 1 })
  expect(seen()).toEqual([false, '已经种上了'])
  G.S.settings.lazyMode = true
  expect(seen()).toEqual([undefined, undefined])
  // The sound of refusal alone brings the reason out in lazy mode, with no press needed; two
  // seconds later it is gone again.
  G.audio.sfx('fail')
  expect(seen()).toEqual([false, '已经种上了'])
  c.run(2)
  expect(seen()).toEqual([undefined, undefined])
})
