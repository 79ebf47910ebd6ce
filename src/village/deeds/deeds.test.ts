/*
 * Plays the village's props, beds and shrine through G.hooks, as a player would, and checks what
 * is said and what changes in G.S. Before each test game('yunxi') is called again and the people
 * are emptied, so a theft is seen just where a test puts somebody near. The helper use acts on one
 * entity, picks an option if one is given, and returns the last words said. Days and minutes are
 * set by hand, and the clock notices them when look runs the update hook.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import * as chance from '../../core/random'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'

let t: GameTest
beforeEach(() => {
  t = game('yunxi')
  t.date(0, 2)
  G.village.people = [] // nobody looks on
  // witness reads visible() and keeperTalks reads people; tied together, one assignment to people
  // serves both.
  G.village.visible = () => G.village.people
})
/**
 * Searched anew at each call, because a stolen plant leaves G.world.ents.
 */
const all = (sprite: string): Entity[] => G.world.ents.filter((e) => e.t === sprite && e.act?.startsWith('v'))
const use = (e: Entity, option?: string): string => {
  G.hooks.act(e)
  if (option) t.pick(option)
  return t.said.at(-1)!
}
const place = (id: string): Entity => G.world.ents.find((e) => e.id === id)!
const fame = (): number => G.S.v115.fame
/** Lets the clock see the present minute. */
const look = (): void => G.hooks.update(0.1)

test('every place of the village answers, and each kind of prop has its word', () => {
  G.village.talk = () => {}
  const mute = G.world.ents.filter((e) => e.act?.startsWith('v') && !G.hooks.label(e))
  expect(mute.map(({ t: sprite, act }) => `${sprite} ${act}`)).toEqual([])
  for (const act of new Set(G.world.ents.map((e) => `${e.act} ${e.vx}`))) {
    const e = G.world.ents.find((one) => `${one.act} ${one.vx}` === act)!
    if (!act.startsWith('v')) continue
    // Emptied so that a silent prop gives undefined here instead of the words of the one before
    // it.
    t.said.length = 0
    expect([act, use(e)]).not.toEqual([act, undefined])
  }
})

test('the rack is spoken of as it hangs today', () => {
  const seen = ['sun', 'rain'].map((sky) => {
    t.date(0, 15, 1, [sky as 'sun'])
    G.S.minutes = 840
    G.world.load('yunxi')
    return use(all('v_cloth')[0]!)
  })
  // Both lists behind these words hold a single line, so the random pick cannot change the result.
  expect(seen).toEqual([expect.stringContaining('布后面'), expect.stringContaining('架子空着')])
})

test('work is done once a day at each place, and brings good name three times', () => {
  const mats = all('v_grainmat')
  Object.assign(G.S, { energy: 100, copper: 0 })
  expect(use(place('granary'), '帮着搬粮袋')).toBe('乡里声望 +1（帮着搬粮袋）')
  for (const mat of mats) use(mat, '帮着翻晒')
  // The sacks cost 4 and bring the first fame, two mats bring the second and third, and further
  // mats bring none. There must be more than two mats for the limit to show.
  expect([mats.length > 2, fame(), G.S.copper, G.S.energy]).toEqual([true, 3, 5, 96 - 3 * mats.length])
  expect(use(mats[0]!, '帮着翻晒')).toBe('这一席今天翻过了。')
  G.S.day++
  // Just under the cost of 3 is refused; exactly 3 is enough and leaves 0.
  G.S.energy = 2.9
  expect(use(mats[0]!, '帮着翻晒')).toBe('累了，明天再来吧。')
  G.S.energy = 3
  use(mats[0]!, '帮着翻晒')
  expect([G.S.energy, fame()]).toEqual([0, 4])
})

test('whoever looks after the wheel in the ice is told that it stands', () => {
  // Without this flag the wheel gives a mere thought and there is no option to pick.
  G.S.vflags['millFixed'] = true
  const turns = (): boolean => {
    t.said.length = 0
    use(all('v_wheel')[0]!, '听听水声')
    return t.said.join().includes('哗啦')
  }
  const before = turns()
  t.date(3, 20)
  expect([before, turns()]).toEqual([true, false])
})

test('a herb earned with a full bag waits; the stove sells three bowls', () => {
  t.slots(...Array(24).fill({ id: 'hoe', n: 1 }))
  // 0 is below the 0.6 that the herb needs, so it surely comes.
  const pick = vi.spyOn(chance, 'random').mockReturnValue(0)
  use(all('v_herbbed')[0]!, '帮着松土拔草')
  pick.mockRestore()
  expect(G.safeStore.pendN()).toBe(1)
  Object.assign(G.S, { copper: 10, energy: 10 })
  // Three bowls at 3 take 10 copper down to 1. The fourth could not be paid either, yet the answer
  // speaks of the empty pot, so that is checked before the purse.
  const bowls = Array.from({ length: 4 }, () => use(place('tea'), '投三文'))
  expect([bowls.at(-1), G.S.copper, G.S.energy]).toEqual(['茶壶见底了，明天再来。', 1, 55])
})

test('incense brings a favour for four hours or until the night, by what the village says', () => {
  t.bag.incense = 5
  G.S.v115.fame = 14
  // Lets tick note the minute. Otherwise the look after 239 minutes would merely set the starting
  // point and nothing would be counted off.
  look()
  const speed = G.load.speedMul()
  use(place('shrine'), '点一炷香')
  // 15 is the next step of strength, but the running favour keeps the 0.05 it was lit with.
  G.S.v115.fame = 15
  expect(G.load.speedMul() / speed).toBeCloseTo(1.05)
  expect(use(place('shrine'), '点一炷香')).toBe('今天已经拜过这一炷了，明天再来。')
  G.S.energy = 100
  use(place('shrine'), '插三炷香')
  expect([t.bag.incense, G.S.energy]).toEqual([2, 100 + Math.round(G.S.maxEnergy * 0.13)])
  G.S.minutes += 239
  look()
  expect(G.load.speedMul()).toBeGreaterThan(speed)
  G.S.minutes += 1
  look()
  // Both favours end in the same tick; 'eng' comes second in KINDS, so its words are the last.
  expect([G.load.speedMul(), t.said.at(-1)]).toEqual([speed, '身轻的照应散了。'])
  // The new stick is lit before the clock has seen this day; newDay then clears the favours,
  // whatever time they have left.
  G.S.day++
  use(place('shrine'), '点一炷香')
  look()
  expect(G.load.speedMul()).toBe(speed)
})

test('a theft weighs on the cat until it offers a vegetable; one that was seen brings nothing', () => {
  const [plant, next] = all('v_crop_radish') as [Entity, Entity]
  t.bag.incense = 1
  use(plant, '偷拔一棵')
  expect([t.bag.radish! > 0, G.world.ents.includes(plant)]).toEqual([true, false])
  expect(use(place('shrine'), '点一炷香')).toContain('心里有愧')
  t.bag.radish = 1
  G.S.v115.fame = -12
  use(place('shrine'), '供一份菜')
  expect([fame(), t.bag.radish, G.S.v117v!.guilt]).toEqual([-2, 0, 0])

  // 310 pixels is beyond the 240 at which others may see, but within the 320 of the bed's owner.
  // People stand in tiles of 32 pixels, hence the division.
  const owner = { id: 'chenshen', n: { name: '陈婶' }, x: (next.x + 310) / 32, y: next.y / 32 }
  G.village.people = [owner as never]
  // it goes on as it began, without another question
  G.hooks.act(next)
  expect([t.said.at(-1), fame(), t.bag.radish]).toEqual([expect.stringContaining('逮个正着'), -4, 0])

  G.S.day += 2
  look()
  const count = all('v_crop_radish').length
  // The beds are looked at once in 2000 ms, so the clock must move before the plant can return.
  vi.advanceTimersByTime(3000)
  look()
  expect(all('v_crop_radish')).toHaveLength(count + 1)
  // without an offering, time does it
  Object.assign(G.S.v117v!, { guilt: 1, guiltDay: G.S.v117v!.day })
  // Four days on, the theft is one short of the five that FORGOTTEN asks; the next day clears it.
  const weighs = [4, 1].map((days) => {
    G.S.day += days
    look()
    return G.S.v117v!.guilt
  })
  expect(weighs).toEqual([1, 0])
})

test('after three plants in one day the cat stops, whatever the bed', () => {
  const left = (): number => all('v_crop_radish').length + all('v_crop_scallion').length
  const before = left()
  use(all('v_crop_scallion')[0]!, '偷拔一棵')
  // The scallion and two radishes make three; the last round is refused and ends the streak, so
  // the next day needs its option picked again.
  for (let i = 0; i < 3; i++) G.hooks.act(all('v_crop_radish')[0]!)
  expect([before - left(), t.said.at(-1)]).toEqual([3, expect.stringContaining('不拔了')])
  G.S.day++
  use(all('v_crop_radish')[0]!, '偷拔一棵')
  expect(before - left()).toBe(4)
})

test('neighbours give one a bed and day to a cat of good name, and thank it for water', () => {
  const [a, b] = all('v_crop_radish') as [Entity, Entity]
  expect(use(a, '讨一棵')).toBe('乡里声望还不够，不好意思开这个口。')
  G.S.v115.fame = 8
  expect(use(a, '讨一棵')).toBe('陈婶笑呵呵地说：拿去吃吧。')
  expect(use(b)).toBe('今天已经讨过这家的了。')
  // Longer than the 25 seconds of a streak, so the choice opens again and watering can be picked.
  vi.advanceTimersByTime(26_000)
  G.S.energy = 50
  use(b, '帮着浇浇水')
  expect([G.S.energy, fame(), use(b)]).toEqual([47, 9, '这块地今天已经帮过了。'])
})
