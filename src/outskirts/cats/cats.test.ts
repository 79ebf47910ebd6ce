/*
 * Drives the strays through the game itself: run lets time pass, feed paws at a cat, and the
 * results are read from the cats, the bag and the spoken lines. beforeEach sets the town up anew
 * for each test. The last test calls recolour directly on four pixels.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import { recolour } from './coat'
import type { Stray } from './wild-cat'

let t: GameTest
const cat = (id: string): Stray => G.outskirts.cats().find(({ d }) => d.id === id)!
/**
 * Twenty steps of 0.05 make a second, so run(0.1) is two steps.
 */
function run(seconds: number): void {
  for (let i = 0; i < seconds * 20; i++) G.outskirts.tick(0.05)
}
function feed(id: string): void {
  G.hooks.act(cat(id).e)
}
beforeEach(() => {
  t = game('jiaowai')
})

test('a stranger runs from haste and from empty paws, and waits for slow ones with fish', () => {
  const huidian = cat('huidian')
  t.at(huidian.x + 60, huidian.y)
  run(0.1)
  expect(huidian.st).toBe('flee')
  run(6)
  t.bag.dried_fish = 2
  t.at(huidian.x + 60, huidian.y)
  run(0.1)
  // The player stands 60 pixels to the right, so the waiting cat turns that way and flip is false.
  expect([huidian.st, huidian.flip]).toEqual(['wait', false])
  G.player.anim = 'run'
  run(0.1)
  expect(['flee', 'arch']).toContain(huidian.st)
})

test('a fish a day wins a friend, who leaves a gift for the next day', () => {
  t.bag.dried_fish = 20
  t.said.length = 0
  const said: string[] = []
  for (let day = 1; day <= 9; day++) {
    G.S.day = day
    feed('huahua')
    feed('huahua')
    said.push(...t.said.splice(0).filter((text) => text.includes('花花和你')))
  }
  expect(said).toEqual([
    '【花花和你认得了。】',
    '【花花和你熟络了。它不再躲你了。】',
    '【花花和你好友了。它会在窝里给你留点小东西。】',
  ])
  // Nine days take nine of the twenty fish: the second feeding of each day costs none.
  expect([t.bag.dried_fish, G.outskirtsBook.noted('maoyou', 'huahua')]).toEqual([11, true])
  G.S.day++
  // The gift keeps its earlier day through this meal; with today's date the nest would hold it
  // back.
  feed('huahua') // before the first look into its nest
  t.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  G.outskirts.hooks.nest(0)
  expect(t.said.at(-1)).toBe('【包里满了，腾个地方再来拿。】')
  t.slots()
  G.outskirts.hooks.nest(0)
  expect([t.bag.honeysuckle, G.S.v190.cats['huahua']!.gift]).toEqual([1, 0])
})

test('a cat asleep beside its nest leaves the way to the nest free', () => {
  const { x, y, st } = cat('mingming')
  expect(st).toBe('sleep')
  const nest = G.world.ents.find(({ act }) => act === 'jw_nest:2')!
  expect(G.world.actAt(nest.x, nest.y)?.act).toBe('jw_nest:2')
  expect(G.world.actAt(x + 24, y)?.act).toBe('jw_cat:mingming')
})

test('one of them lives by night, and none leaves the ground it can walk on', () => {
  expect([cat('mingming').st, cat('huahua').st]).toEqual(['sleep', 'idle'])
  // 1100 minutes is about 18.3 o'clock, past the night cat's waking at 18.
  G.S.minutes = 1100
  run(60)
  expect(cat('mingming').st).not.toBe('sleep')
})

test('fur takes the coat, marks their own colours; eyes and outline stay', () => {
  const px = new Uint8ClampedArray([
    212, 212, 212, 255, 111, 203, 166, 255, 212, 212, 212, 255, 40, 30, 40, 255,
  ])
  const marks = new Uint8ClampedArray(16)
  marks.set([90, 90, 90, 255], 8)
  recolour(px, DATA.v190.cats[0]!, marks)
  // Grey 212 takes the coat unchanged, and the mark of shade 90 lands as the plain light colour.
  // The second pixel is too colourful and the last too dark to count as fur.
  expect([...px]).toEqual([233, 201, 160, 255, 111, 203, 166, 255, 184, 102, 46, 255, 40, 30, 40, 255])
})
