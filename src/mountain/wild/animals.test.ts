/*
 * Runs the mountain's animals in small steps of time and checks when they are about, what they do
 * to the cat and what drives them off. `come` loads the map at an hour, `meet` sets an animal and
 * the cat at a known distance, and `live` lets time pass; they are used in that order, since a
 * load makes a new list of animals. The distances and times in the tests lie just inside or
 * outside the limits in the animals' own steps.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { SPRING, WINTER } from '../../data/seasons'
import { G } from '../../game'
import type { Animal } from './animal'
import { animalsAbout } from './animals'

let t: GameTest
beforeEach(() => {
  t = game('houshan')
  t.date(SPRING, 9, 2)
})
/** Comes at an hour, and tells who is about. */
const come = (minutes: number): string[] => {
  // The hour has to be set before the load, which picks the animals by it.
  G.S.minutes = minutes
  G.world.load('houshan')
  return [...new Set(animalsAbout().map((a) => a.k))].sort()
}
const one = (k: string): Animal => animalsAbout().find((a) => a.k === k)!
/** The animal at a free place, the cat so far to its left. */
const meet = (k: string, away: number): Animal => {
  const a = one(k)
  // Its home moves along, or its next stray would lead back to where it was spawned.
  Object.assign(a, { x: 1264, y: 1700, home: [1264, 1700] })
  t.at(1264 - away, 1700, 'right')
  return a
}
const live = (seconds: number): void => {
  // Fifty steps make a second, so `live(0.02)` is a single step.
  for (let i = 0; i < seconds * 50; i++) G.world.update(0.02)
}

test('every kind has its hours and its season, and none stands in a rock or in water', () => {
  expect(come(420)).toEqual(expect.arrayContaining(['hare', 'snake']))
  // 1180 minutes is 19:40, just past the boars' last hour of 19:30.
  expect(come(1180)).not.toContain('boar')
  for (let day = 1; day <= 28; day++) {
    // The places are drawn from the day, so going through the days tries many different ones.
    t.date(SPRING, day)
    come(420)
    for (const { x, y } of animalsAbout())
      expect(G.world.tileSolid(Math.floor(x / 32), Math.floor(y / 32))).toBe(false)
  }
  t.date(WINTER, 2)
  expect(come(600)).toEqual(['boar'])
  G.world.load('yunxi')
  expect(animalsAbout()).toEqual([])
})

test('a cat that comes out of the mine meets the animals of the hour outside', () => {
  come(600)
  G.mine.buildMap(1)
  G.world.load('mine')
  // At 23:20 weasels are about and hares are not. The clock moves while the cat is inside, and
  // only the load on coming out may count.
  G.S.minutes = 1400
  G.world.load('houshan')
  expect([one('weasel'), one('hare')]).toEqual([undefined, expect.anything()])
})

test('a snake rustles before it bites; staff and gong drive it off', () => {
  come(600)
  // 60 pixels is near enough for the rustle, below 80, and too far for the bite, below 17.
  const snake = meet('snake', 60)
  live(0.1)
  expect([t.said.at(-1), G.S.v116.hurt_snake]).toEqual(['沙沙……', undefined])
  // the staff meets the snake before the cat turns to a bush
  const bush = G.world.ents.find((e) => e.act === 'mtn_shrub' && !e.stump)!
  t.slots({ id: 'bamboo_staff', n: 1 })
  expect(G.hooks.label(bush)).toBe(null)
  G.mountain.staffHit()
  expect([snake.st, G.hooks.label(bush)]).toEqual(['leave', '灌木丛'])
  // A snake takes 3 seconds to leave and is then dropped from the list.
  live(3.1)
  expect(animalsAbout()).not.toContain(snake)
  const next = meet('snake', 10)
  live(0.1)
  expect([G.S.v116.hurt_snake, next.st]).toEqual([true, 'leave'])
})

test('a boar paws the ground, then charges past a cat that steps aside', () => {
  come(600)
  const boar = meet('boar', 120)
  // A rooting boar doesn't look up, so it is set wandering, with time left so that it won't begin
  // to root.
  Object.assign(boar, { st: 'wander', tt: 1 })
  live(0.02)
  expect(boar.st).toBe('warn')
  // The charge was aimed as the warning began. It now passes 60 pixels below the cat, and it
  // strikes only within 22.
  t.at(1264 - 120, 1640)
  // The warning takes 0.95 seconds and a run of 300 pixels at 235 a second about 1.28, so after
  // 2.3 the boar is resting.
  live(2.3)
  expect([boar.st, G.S.v116.hurt_boar]).toEqual(['rest', undefined])
  const again = meet('boar', 120)
  // The last charge left a `cool` that would keep the boar from seeing the cat.
  Object.assign(again, { st: 'wander', tt: 1, cool: 0 })
  live(2)
  expect(G.S.v116.hurt_boar).toBe(true)
  Object.assign(again, { st: 'wander', tt: 9, cool: 9 })
  G.mountain.scare(1264, 1700, 900, 'whistle')
  expect(again.st).toBe('wander')
})

test('in the first year and by torchlight a boar only grunts', () => {
  t.date(SPRING, 9, 1)
  come(600)
  Object.assign(meet('boar', 120), { st: 'wander', tt: 1 })
  live(0.02)
  expect([one('boar').st, t.said.at(-1)]).toEqual(['wander', '哼哧……'])
})

test('a nest hums, then a swarm comes, stings once and flies home; a gong sends it back', () => {
  come(600)
  const nest = G.world.ents.find((e) => e.nest)!
  t.at(nest.x, nest.y + 10)
  live(1)
  const swarm = one('hornets')
  expect(swarm.nest).toBe(nest.node)
  live(2)
  // The swarm starts 70 pixels above the cat and stings within 20, which it reaches well inside
  // the 3 seconds of a first swarm.
  expect([G.S.v116.hurt_hornets, G.mountain.swollenEye > 15]).toEqual([true, true])
  t.at(nest.x - 200, nest.y)
  live(4)
  expect(one('hornets')).toBeUndefined()
  t.at(nest.x, nest.y + 10)
  live(4.2)
  G.mountain.scare(nest.x, nest.y, 320, 'gong')
  t.at(nest.x - 200, nest.y)
  live(3)
  expect(one('hornets')).toBeUndefined()
})

test('a weasel takes one bite of food, and only from a cat without fire', () => {
  t.bag['rice_ball'] = 2
  come(1100)
  t.slots({ id: 'pine_torch', n: 1 }, { id: 'rice_ball', n: 2 })
  const weasel = meet('weasel', 60)
  live(0.5)
  expect(weasel.st).toBe('wander')
  // With the rice ball in the paw in place of the torch, the weasel dares to come.
  G.S.sel = 1
  meet('weasel', 40)
  live(1)
  expect([t.bag['rice_ball'], weasel.st]).toEqual([1, 'carry'])
  // its thought of it waits for the end of a talk
  const told = (): boolean => t.said.at(-1)!.includes('吹竹哨')
  G.ui.modals.push('dialog')
  vi.advanceTimersByTime(2000)
  expect(told()).toBe(false)
  G.ui.modals.pop()
  // The thought is tried again every 300 milliseconds, so 500 are enough for one more try.
  vi.advanceTimersByTime(500)
  expect(told()).toBe(true)
})
