/*
 * Tests spaces, the small rooms entered from the map, by playing through one sample room: entry
 * and exit, blocking, labels, deeds and saved games. The room's callbacks write to `seen`, so the
 * tests can check which ran and in what order. A fresh game, an empty log and a new definition of
 * the room precede each test. The last test leaves the room out and checks the pounce.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { dark, into, live } from '../../../tests/support/room'
import { G } from '../../game'
import type { Standing } from '../world.types'
import { at } from './spaces'
import type { SpaceDef } from './spaces.types'

let t: GameTest
let seen: string[]
const room: SpaceDef = {
  ...{ name: '小间', w: 12, h: 9, ground: 'assets/maps/house_ground.webp' },
  solid: (_, y) => y < 3,
  objs: [
    { t: 'blk', x: 6, y: 5, rect: [5, 4, 7, 5], act: 'jw_sp:box', id: 'box' },
    { t: 'bush', x: 2, y: 6, nb: true, act: 'jw_sp:bush' },
  ],
  enter: [6, 7.5],
  exits: [{ rect: [5, 8.5, 7, 9], to: at('farm', [10, 10, 'down']) }],
  back: at('farm', [20, 20, 'left']),
  labels: { box: '箱子', bush: () => null },
  acts: { box: (e) => void seen.push(`use ${e.spid}`) },
  creatures: () => [{ y: 200, draw: () => {} }],
  start: () => void seen.push('start'),
  // Logs before it throws, so the log shows how often the step was tried.
  update: () => {
    seen.push('step')
    throw new Error('no step')
  },
  end: (to) => void seen.push(`to ${to.map}`),
}
beforeEach(() => {
  t = game()
  seen = []
  G.spaces.defSpace('cellar', { ...room })
})

test('a room starts at every entry, ends when the cat walks out, and a broken step costs only that visit', async () => {
  for (const _ of [1, 2]) {
    await into('cellar')
    // The room is defined in tiles and the player stands in pixels: 6 * 32 = 192 and 7.5 * 32 =
    // 240.
    expect([G.world.id, G.player.x, G.player.y, G.player.dir]).toEqual(['cellar', 192, 240, 'up'])
    live(t, 0.2, [0, 0])
    // The exit begins at 8.5 * 32 = 272, so the cat is set down inside it and then walks on
    // downwards.
    t.at(192, 280, 'down')
    live(t, 0.3, [0, 1])
    await dark()
  }
  expect([G.world.id, G.spaces.curSpace()]).toEqual(['farm', null])
  // One step per visit, though time runs on after the throw: the update is dropped until the next
  // entry, which tries it again.
  expect(seen).toEqual(['start', 'step', 'to farm', 'start', 'step', 'to farm'])
  expect(t.warned.splice(0)).toHaveLength(2)
})

test('what stands there blocks, has its word and does its deed there only', async () => {
  await into('cellar')
  const [box, bush] = G.world.ents
  const about: Standing[] = []
  G.world.standing(about)
  expect(about.map(({ y }) => y)).toContain(200)
  expect(box!.rect).toEqual([160, 128, 224, 160])
  expect([G.hooks.label(box!), G.hooks.label(bush!)]).toEqual(['箱子', null])
  // The first box lies inside the chest's rect; the second lies by the bush at (64, 192), which is
  // marked `nb` and doesn't block.
  expect([G.world.rectBlocked([180, 140, 190, 150]), G.world.rectBlocked([60, 180, 68, 190])]).toEqual([
    true,
    false,
  ])
  G.acts.run(box!)
  G.world.load('farm')
  // The same entity is run again after leaving, and the log must not grow.
  G.acts.run(box!)
  expect(seen.filter((line) => line.startsWith('use'))).toEqual(['use box'])
  t.warned.length = 0
})

test('a game saved inside goes on before the door', () => {
  // The saved place inside is dropped for the room's `back`: tile 20 becomes pixel 640.
  expect(G.hooks.migrate({ ...G.S, map: 'cellar', x: 9, y: 9 })).toMatchObject({
    map: 'farm',
    x: 640,
    y: 640,
    dir: 'left',
  })
})

test('a pounce strikes ahead of the cat in the middle of its flight only', () => {
  t.at(600, 600, 'right')
  G.player.pounce()
  // Samples fall every 0.05 s from 0.05 to 0.45, so the strike must show from 0.10 to 0.35 and be
  // gone by 0.40.
  const strikes = Array.from({ length: 9 }, () => {
    t.run(0.05)
    return G.spaces.pounceHit()
  })
  expect(strikes.map((at) => !!at)).toEqual([false, true, true, true, true, true, true, false, false])
})
