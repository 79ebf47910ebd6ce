/*
 * Tests talk in a running game: closeness, sales, lessons and the texts of the book. Each test
 * gets a new game in the village, sets clock, purse and flags straight in the state, then talks
 * and picks answers through the helper `t`.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'

let t: GameTest
beforeEach(() => {
  t = game('yunxi')
  G.S.vq = { cloth: { step: 0 }, dragonfly: { step: 0 } } // with full hands nobody asks the cat for more
})

test('the first talk of a day brings points before hearts open anything, and a thousand are the most', () => {
  expect(t.talk('chenshen')[0]).toBe('我是织补手艺人陈婶。平常在织补屋那边。')
  expect(t.talk('chenshen')[0]).not.toContain('我是')
  // Two talks on one day, yet 20 points: the second brings none.
  expect(G.S.vrel['chenshen']).toMatchObject({ pts: 20, met: true, talked: G.hooks.dayKey() })
  // Another day must begin, or the next talk would add nothing.
  t.night()
  // 990 + 20 would be 1010, which is cut to 1000 and makes ten hearts.
  G.S.vrel['chenshen']!.pts = 990
  t.talk('chenshen')
  expect([G.S.vrel['chenshen']!.pts, G.errands.hearts('chenshen')]).toEqual([1000, 10])
})

test('tea and wine are sold after the talk, while the houses are open and money lasts', () => {
  G.dialogue.nextTopic = () => null // a question of their own would come first
  const hours: [villager: string, hour: number, open: boolean][] = [
    ['liuqing', 6, true],
    ['liuqing', 20.99, true],
    ['liuqing', 21, false],
    ['xusilang', 8.9, false],
    ['xusilang', 9, true],
  ]
  for (const [id, hour, open] of hours) {
    G.S.minutes = hour * 60
    // The title of an open menu ends in one of these words. Villager and hour stand on both sides
    // so that a failure names its case.
    expect([id, hour, t.talk(id).some((line) => /茶棚$|酒铺$/.test(line))]).toEqual([id, hour, open])
  }
  // Tea takes 8 of the 33 coins and the wine the other 25, so the second jug is refused. The tea
  // gives 30 energy where 5 are lacking, and the surplus is lost.
  Object.assign(G.S, { copper: 33, energy: G.S.maxEnergy - 5, minutes: 600 })
  t.talk('liuqing')
  t.pick('坐下喝碗粗茶')
  expect([G.S.copper, G.S.energy]).toEqual([25, G.S.maxEnergy])
  t.talk('xusilang')
  t.pick('打一壶米酒')
  t.pick('打一壶米酒')
  expect([G.S.copper, t.bag.rice_wine, t.said.at(-1)]).toEqual([0, 1, '钱不够。'])
})

test("whoever puts the carpenter's lesson off still has a chat with him", () => {
  G.S.vflags['bridgeFixed'] = true
  // One coin short of the 80 the lesson costs, so the second answer fails as well. Both talks
  // still end in a chat, which makes `n` 2.
  G.S.copper = 79
  for (const answer of ['再想想', '学！']) {
    t.talk('linermu')
    t.pick(answer)
  }
  expect([G.S.copper, G.skills.knows('wood'), G.S.dlg['linermu']]).toMatchObject([79, false, { n: 2 }])
})

test('the book sends nobody where nobody is', () => {
  const now = (id: string): string => G.people.where(id).now
  const both = (): string[] => [now('liuqing'), now('qianzhanggui')]
  expect(both()).toEqual(['此刻就在村里', '眼下不在村里，等县里来收粮的日子'])
  // 1140 minutes are 19:00. The merchant's text stays the same, because his absence is tested
  // before the dark.
  G.S.minutes = 1140
  expect(both()).toEqual(['夜里已歇下，天亮再来', '眼下不在村里，等县里来收粮的日子'])
  // Back to daylight first, or the text for the night would hide the one for another place.
  Object.assign(G.S, { minutes: 600 })
  G.world.load('farm')
  expect(now('liuqing')).toBe('此刻不在眼前，去茶棚找找')
})

test('villagers teach what they know once their own trouble is over', () => {
  // `ready` brings about what the villager waits for; `pick` is given where the lesson asks a
  // question.
  const teach: [villager: string, craft: string, ready: () => void, pick?: string][] = [
    ['tianshu', 'canal', () => Object.assign(G.S.vflags, { millFixed: true })],
    ['popo', 'compost', () => Object.assign(G.S.vq, { herbs: { step: 1, done: true } })],
    ['zhoushen', 'mie', () => Object.assign(G.S.vq, { basket: { step: 0 } })],
    ['qintiejiang', 'spade', () => Object.assign(G.S.vq, { bellows: { step: 1 } })],
    ['linermu', 'wood', () => Object.assign(G.S.vflags, { bridgeFixed: true }), '学！'],
  ]
  Object.assign(t.bag, { bamboo_shoot: 1, winter_shoot: 4 })
  G.S.copper = 80
  G.village.services = () => {} // their shops are screens
  for (const [id, craft, ready, pick] of teach) {
    // The lesson is called directly, so no other turn of a conversation can answer first.
    const talk = (who: string): void => G.rewards.smithLesson({ id: who, x: 0, y: 0 })
    talk(id)
    // Asking too early must teach nothing.
    expect([craft, G.skills.knows(craft)]).toEqual([craft, false])
    ready()
    expect([id, G.village.hasNews(id)]).toEqual([id, true])
    talk(id)
    if (pick) t.pick(pick)
    expect([craft, G.skills.knows(craft)]).toEqual([craft, true])
  }
  // The five lessons share one purse and one bag, so the sums are checked once at the end.
  expect([G.S.copper, t.bag.bamboo_shoot, t.bag.winter_shoot, t.bag.bamboo_strip]).toEqual([0, 0, 2, 8])
})
