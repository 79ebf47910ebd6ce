/*
 * Follows two ways of ending a day on the mountain through to the next morning. After a faint the
 * cat wakes at home without some of its goods; after a night in the rest shed it wakes beside the
 * shed. Timers are advanced by hand, so `night` has to pass before a result can be read.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { G } from '../game'

let t: GameTest
beforeEach(() => {
  t = game('houshan')
})
const night = (): Promise<unknown> => vi.advanceTimersByTimeAsync(6000)
const site = () => G.world.ents.find((e) => e.act === 'mtn_rest')!

test('who faints up there is carried home, told by whom, what is missing and where it lies', async () => {
  // Both honey stacks lose one, which the message adds up to ×2; timber isn't among the goods that
  // fall.
  t.slots({ id: 'honey', n: 2 }, { id: 'timber', n: 4 }, { id: 'honey', n: 2 })
  t.at(20 * 32, 48 * 32)
  G.S.energy = 0
  G.world.update(0.02)
  G.S.minutes += 2
  G.world.update(0.02)
  await night()
  expect([G.world.id, G.S.energy, t.bag['honey'], t.bag['timber']]).toEqual(['house', 189, 2, 4])
  expect(G.save.read()!.S.energy).toBe(189)
  expect(t.said.slice(-3)).toEqual([
    '醒啦？你昨天倒在山里，我路过把你背下来的。',
    '下回天黑前下山，身上不舒服就别硬撑。',
    '【背下山时掉了些东西在猎户木屋附近：蜂蜜 ×2。回去找找，也许还在。】',
  ])
  G.world.load('houshan')
  G.hooks.act(G.world.ents.find((e) => e.drop)!)
  expect(t.bag['honey']).toBe(4)
})

test('the rest shed takes its materials; a night in it ends on the mountain, and only that one', async () => {
  G.hooks.act(site())
  t.pick('料还不够')
  expect(G.S.v116.restShed).toBeUndefined()
  Object.assign(t.bag, { timber: 8, fiber: 6, stone: 5 })
  G.hooks.act(site())
  t.pick('搭起来')
  await night()
  expect([site().t, t.bag['timber'], t.bag['stone'], G.S.minutes]).toEqual(['set_rest_shed', 0, 1, 720])

  // A night refused during a transition must leave nothing behind that pulls the cat back: loading
  // the house has to end there.
  G.transition.run(() => {})
  G.hooks.act(site())
  t.pick('睡') // refused: the screen is dark already
  await night()
  G.world.load('house')
  expect(G.world.id).toBe('house')

  G.world.load('houshan')
  G.hooks.act(site())
  t.pick('睡')
  await night()
  expect([G.world.id, G.S.energy, G.player.x, Math.round(G.player.y)]).toEqual(['houshan', 243, 1488, 525])
  expect(G.save.read()!.S.map).toBe('houshan')
  G.day.sleep()
  await night()
  expect(G.world.id).toBe('house')
})
