/*
 * Plays the mountain people through a real game: the first greeting and the walk after it, talk
 * and points, calls at the huts, and trade. `come` sets the clock before it loads the map, because
 * their places and whether they are indoors are worked out from the hour at loading.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'
import type { HubConfig, HubRow } from '../../village/trade/services/service-desk.panel'
import { folkAbout } from './folk'

let t: GameTest
beforeEach(() => {
  t = game('houshan')
})
const come = (minutes: number): void => {
  G.S.minutes = minutes
  G.world.load('houshan')
}
const [HUNTER, HERBS] = [() => folkAbout()[0]!, () => folkAbout()[1]!]

test('whoever climbs for the first time is greeted at the entrance, also by night, and once', () => {
  // 1260 is nine at night, so one is indoors; the greeter is placed with `inside: false` whatever
  // the hour.
  come(1260)
  expect([HUNTER().inside, HERBS().inside]).toEqual([false, true])
  expect(G.village.visible()).toContain(HUNTER())
  G.village.talk(HUNTER())
  expect([t.said[0], t.said.at(-1)]).toEqual(['哟，是你开的那条路？我还当是野猪拱的。', '【记住了。】'])
  const walk = (steps: number): void => {
    for (let i = 0; i < steps; i++) G.world.update(0.02)
  }
  walk(20)
  const { x } = HUNTER()
  G.ui.blocking = () => true
  walk(20)
  expect(HUNTER().x, 'spoken to on his way').toBe(x)
  G.ui.blocking = () => false
  // 500 steps of 0.02 are ten seconds, or 26 tiles at a pace of 2.6: enough to arrive, and then he
  // goes in for the night.
  walk(500)
  expect([HUNTER().x, HUNTER().inside]).toEqual([26, true])
  come(600)
  expect([HUNTER().greets, HUNTER().x]).toEqual([undefined, 26])
})

test('talk brings points once a day; huts answer for those who are near', () => {
  G.S.v116.firstMtn = true
  come(600)
  G.village.talk(HERBS())
  G.village.talk(HERBS())
  expect([G.S.v116.rel['weierniang']!.pts, t.said.at(-1)]).toEqual([20, '韦二娘'])
  expect(t.said[0]).toContain('我是韦二娘')
  expect(G.village.relRows().map((row) => row.title)).toEqual(['采药人 · 后山'])
  const hut = G.world.ents.find((e) => e.act === 'mtn_hut')!
  G.hooks.act(hut)
  expect(t.said.at(-1)).toBe('岳老三')
  // 1150 is ten past seven in the evening. The single step after it lets `live` mark him as
  // indoors, so the hut finds nobody to talk to.
  G.S.minutes = 1150
  G.world.update(0.02)
  G.hooks.act(hut)
  expect(t.said.at(-1)).toContain('岳老三歇下了')
})

test('they buy what the mountain gives; a full bag costs nothing', () => {
  let desk: HubConfig
  G.serviceDesk.open = (one) => {
    desk = one
  }
  G.mountain.trade('yuelaosan')
  const press = (tab: number, name: string): unknown => {
    const row = desk.tabs[tab]!.rows().find(
      (one): one is Exclude<HubRow, { head: string }> => 'name' in one && one.name.startsWith(name),
    )
    return row!.btns[0]!.fn()
  }
  Object.assign(t.bag, { resin: 3, chestnut: 5 })
  G.S.copper = 12
  press(1, '身上这些全卖')
  // Eight things sold at 2 points each make 16.
  expect([G.S.copper, G.S.v116.rel['yuelaosan']!.pts, t.bag['resin']]).toEqual([12 + 66 + 140, 16, 0])
  press(0, '松明火把')
  expect([G.S.copper, t.bag['pine_torch']]).toEqual([206, 1])
  // Every slot holds a hoe, so the purchase must fail before any money is taken.
  t.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  press(0, '竹哨')
  expect(G.S.copper).toBe(206)
})
