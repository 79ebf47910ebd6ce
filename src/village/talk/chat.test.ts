/*
 * Tests the villagers' small talk in a game made anew for each test. The tests write hearts,
 * commissions and chat records straight into `G.S`, then either ask `G.dialogue` directly or hold
 * whole talks through `t`, where `t.pick` answers a choice and `t.night` brings the next day.
 */
import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'

let t: GameTest
/** A talk with an old acquaintance, at that many hearts. */
function talk(id: string, hearts = 0): string[] {
  // Without this flag Afu's introduction would be due and take the talk before any chat.
  G.S.flags['afuMet110'] = true
  // The chat divides points by 100 and rounds down, so this gives exactly the hearts asked for.
  Object.assign((G.S.vrel[id] ??= {}), { met: true, pts: hearts * 100, talked: G.hooks.dayKey() })
  return t.talk(id)
}
/** As many as a villager has once the chat remembers seven. */
const LINES = Array.from({ length: 9 }, (_, i) => [`line ${i}`, `line ${i}`] as const)
beforeEach(() => {
  t = game('yunxi')
  G.S.vq = { cloth: { step: 0 }, dragonfly: { step: 0 } } // with full hands nobody asks the cat for more
})

test('lines fit the hour, the sky, the season and the friendship, and rest for seven others', () => {
  G.village.people = [] // nobody at work, who would speak of that
  const pool = (): Set<string> => {
    G.S.dlg = { flags: {} }
    // `pick` itself remembers nothing, so all 300 draws come from the same full pools, and even
    // the lightest pool is all but certain to turn up.
    const lines = Array.from({ length: 300 }, () => G.dialogue.pick('popo', hearts)![0])
    return new Set(lines.map((id) => id.split('_')[1]!))
  }
  // `pool` reads this at each call, so raising it later changes what the next call finds.
  let hearts = 0
  expect(pool()).toEqual(new Set(['daily', 'season']))
  // 480 minutes is eight o'clock, before the morning ends at ten.
  Object.assign(G.S, { minutes: 480, weather: 'rain' })
  hearts = 3
  expect(pool()).toEqual(new Set(['daily', 'morning', 'rain', 'season', 'close']))
  const said = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h']
  for (const line of said) G.dialogue.remember('popo', line)
  // Eight lines went in and seven are kept, so `a` has dropped out.
  expect(G.S.dlg['popo']).toMatchObject({ hist: said.slice(1) })
})

test('three lines a day, then a nod; what the villager offers follows every time', () => {
  const menus = Array.from({ length: 4 }, () => {
    const lines = talk('xusilang')
    // A topic may follow the line; declining it lets the talk run on to the shop.
    if (t.options().includes('不聊了')) t.pick('不聊了')
    return [lines[0], t.said.at(-1)]
  })
  expect(menus.map(([, last]) => last)).toEqual(Array(4).fill('许家酒铺'))
  expect(menus[3]![0]).toBe('【许四郎正忙着手里的事，冲你点了点头。】')
  t.night()
  expect(talk('xusilang')[0]).not.toContain('点了点头')
})

test('what a commission has settled is no question any more', () => {
  // Hearts are compared with a topic's index, so nine of them open the first ten topics.
  const next = (id: string): string | undefined => G.dialogue.nextTopic(id, 9)?.q
  const asked = {
    tianshu: 'mill',
    linermu: 'bridge',
    chenshen: 'cloth',
    xiaoman: 'dragonfly',
    zhoushen: 'basket',
  }
  for (const [id, quest] of Object.entries(asked)) {
    G.S.vq = { [quest]: { step: 0 } }
    const trouble = next(id)
    expect(trouble).toBeDefined()
    G.S.vq = { [quest]: { step: 1 } }
    const other = next(id)
    // Some other topic has to come up: neither nothing nor the settled one.
    expect([undefined, trouble]).not.toContain(other)
  }
})

test('a topic a day, in order and by hearts, until it is answered for good', () => {
  const topic = (n: number) => ({
    q: `topic ${n}`,
    opts: [1, 2, 3].map((o) => ({ label: `${o}`, who: '陈婶', reply: `reply ${n}${o}`, flag: `f${n}${o}` })),
  })
  const own = DATA.dialogue['chenshen']!
  DATA.dialogue['chenshen'] = { ...own, daily: LINES, topics: [topic(1), topic(2)] }
  // The dialogue data outlives the test, so it is put back even when an assertion fails.
  onTestFinished(() => {
    DATA.dialogue['chenshen'] = own
  })
  const asked = (hearts: number): string | undefined => {
    const line = talk('chenshen', hearts).find((text) => text.startsWith('topic'))
    t.night()
    return line
  }
  expect(asked(1)).toBe('topic 1')
  // Declining sets no answer flag, so the same topic returns the next day.
  t.pick('不聊了')
  expect(talk('chenshen')).toContain('topic 1')
  t.pick('2')
  expect([t.said.at(-1), G.S.dlg.flags]).toEqual(['reply 12', { f12: true }])
  // Today's topic is used up, and five hearts don't bring a second one.
  expect(talk('chenshen', 5)).not.toContain('topic 2')
  t.night()
  // The second topic has index 1 and so needs one heart.
  expect([asked(0), asked(1)]).toEqual([undefined, 'topic 2'])
})
