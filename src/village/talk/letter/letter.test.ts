/*
 * Follows the letter and the boy's tour through whole talks in a fresh game for each test.
 * Commission records are set to the step under test, then the villagers are spoken to or the
 * village is run in small time steps, and the outcome is read from what was said and from the
 * save.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../../tests/support/game'
import { G } from '../../../game'

let t: GameTest
const person = (id: string) => G.village.people.find((p) => p.id === id)!
function talk(id: string): string[] {
  // Emptied first and copied at the end, so each result holds one talk only and survives the next.
  t.said.length = 0
  G.village.talk(person(id))
  return [...t.said]
}
beforeEach(() => {
  t = game('yunxi')
})

test('whoever had the letter before points on, and still sells and settles what they owe', () => {
  // At step 2 the letter is on its way to Lin Ermu; Chenshen and Xusilang had it before him.
  Object.assign(G.S.vq, { letter: { step: 2 }, label: { step: 0 }, cloth: { step: 1 } })
  t.bag.fiber = 2
  const on = '家书的事接着去找林二木，木匠院那边。「委托」里也记着，没看清可以再来问我。'
  // One talk does both: she points on first, and the same talk then settles her cloth commission.
  expect([talk('chenshen')[0], G.S.vq['cloth']]).toEqual([on, expect.objectContaining({ done: true })])
  // Without topics no choice stands between the small talk and the shop.
  G.dialogue.nextTopic = () => null
  const said = talk('xusilang')
  expect([said[0], said.at(-1)]).toEqual([on, '许家酒铺'])
  // Shen hasn't held the letter yet, so he introduces himself as usual.
  expect(talk('shen')[0]).toContain('我是')
})

test('a letter whose reward never came can be brought back again', () => {
  G.S.vq['letter'] = { step: 4, done: true }
  // `st` repairs the record as it is read: done but unpaid goes back to step 3 and is marked for
  // recovery.
  G.village.st()
  expect(G.S.vq['letter']).toEqual({ step: 3, done: false, recovery1179: true })
  G.S.vq['letter'] = { step: 4, done: true, rewarded1179: true }
  G.village.st()
  expect(G.S.vq['letter']).toMatchObject({ done: true })
})

test('the boy leads a cat that keeps up through the village, waits for others, and then has his day back', () => {
  // The offer depends on the dragonfly commission being done, not merely under way.
  G.S.vq['dragonfly'] = { step: 1 }
  expect(talk('xiaoman')).not.toContain('小满：要我带你认认路吗？')
  G.S.vq['dragonfly'] = { step: 2, done: true }
  const offered = (): boolean => talk('xiaoman').includes('小满：要我带你认认路吗？')
  expect(offered()).toBe(true)
  t.pick('先聊别的')
  // A refusal holds for the rest of the day; after the night he asks again.
  expect(offered()).toBe(false)
  t.night()
  G.S.minutes = 600
  for (const id of ['xusilang', 'shen', 'linermu']) G.people.meet(id)
  expect(offered()).toBe(true)
  t.pick('带我看看')
  const guide = person('xiaoman')
  const live = (seconds: number, follow: boolean): void => {
    // Time runs in steps of 0.05 seconds, 20 to the second, so `live(5, false)` makes 100 updates.
    for (let i = 0; i < 20 * seconds; i++) {
      // A tile is 32 pixels; the cat is put 40 pixels beside the guide before each step, close
      // enough for him to walk on.
      if (follow) t.at(guide.x * 32 + 40, guide.y * 32)
      G.village.update(0.05)
    }
  }
  t.at(guide.x * 32 + 200, guide.y * 32)
  const start = [guide.x, guide.y]
  live(5, false)
  // With the cat 200 pixels off he hasn't moved in five seconds.
  expect([guide.x, guide.y, guide.moving]).toEqual([...start, false])
  live(60, true)
  expect(t.said).toContain('到许家酒铺啦！许四郎认识往来的行商，家书的线索可以问他。')

  G.S.minutes = 1200 // at night he sleeps, and goes on in the morning from where he was
  live(1, true)
  // Read after a second of night, so that the next five can show that the tour stands still.
  const { x, y } = G.S.v1179!.tour!
  live(5, true)
  expect(G.S.v1179!.tour).toMatchObject({ x, y })
  G.S.minutes = 600
  live(200, true)
  expect([G.S.v1179!.tour!.done, t.said.at(-1)]).toEqual([true, '村里的路已经认过了，大地图也能帮你找人。'])
  live(1, true)
  // No longer busy and with a number in `ti` again, he is back in his own day.
  expect([guide.busy, guide.ti]).toEqual([false, expect.any(Number)])
})
