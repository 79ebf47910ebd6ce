/*
 * Plays through the camp with real timers replaced: mending and using a platform, sleeping there,
 * and riding the hoist by rope and by chain. Steps within a test build on each other, above all
 * the contents of the bag, so moving one changes the numbers after it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'

let t: GameTest
/**
 * The async form lets promises settle between timers, which the transitions need to finish.
 */
const fade = (): Promise<unknown> => vi.advanceTimersByTimeAsync(3000)
/**
 * Searched anew at each use, as things may change with the floor.
 */
const thing = (act: string) => G.world.ents.find((e) => e.act === act)
const use = (act: string): void => G.acts.run(thing(act)!)
beforeEach(() => {
  t = game('houshan')
  G.mine.Q().first = { enter: 1 }
})
const descend = async (floor: number): Promise<void> => {
  G.mine.go(floor, 'basket')
  await fade()
}

test('a platform is mended once; then it can be sat, stored and slept on', async () => {
  await descend(20)
  expect(thing('m7_bed')).toBeUndefined()
  use('m7_repair')
  t.pick('料不够')
  Object.assign(t.bag, { timber: 4, fiber: 5 })
  use('m7_repair')
  t.pick('修')
  await fade()
  await fade()
  expect(t.said.join()).not.toContain('塌了一半，当中')
  expect([{ ...t.bag }, G.hooks.label(thing('m7_repair')!)]).toEqual([{ fiber: 2 }, '翻看褡裢'])

  G.S.energy = G.S.maxEnergy - 6
  use('m7_bench')
  expect(t.said.at(-1)).toBe('不累，先不歇。')
  G.S.energy = 100
  // More tries than a day allows: energy stops at 178 and the last try brings the refusal.
  for (let i = 0; i < 4; i++) {
    use('m7_bench')
    await fade()
  }
  expect([G.S.energy, t.said.at(-1)]).toEqual([178, '今天歇得够多了，该干活了。'])

  // A mark that must still be there after the night: sleeping must not reset the floor's state.
  G.mine.st.dug = [500]
  use('m7_bed')
  t.pick('睡')
  await fade()
  const { day, energy, maxEnergy, minutes } = G.S
  expect([G.world.id, G.mine.floor, G.player.x, day, minutes >= 360]).toEqual(['mine', 20, 448, 2, true])
  expect([energy, G.mine.st.dug, G.mine.sleepAt]).toEqual([Math.round(maxEnergy * 0.9), [500], 0])
})

test('the bed gives what it promises, by the hour at which the cat went in', async () => {
  G.mine.Q().rest[5] = { fixed: true }
  const night = async (minutes: number, season: number): Promise<unknown[]> => {
    G.world.load('houshan')
    t.date(season, 10)
    G.S.minutes = minutes
    await descend(5)
    // Bedtime is the same in each case, so the result can depend only on the minute of the descent
    // and the season.
    Object.assign(G.S, { minutes: 1510, energy: 5 })
    use('m7_bed')
    const promised = t.said.at(-1)!.match(/体力.*?(?=，)/)![0]
    t.pick('睡')
    await fade()
    return [promised, G.S.energy / G.S.maxEnergy]
  }
  expect(await night(600, 0)).toEqual(['体力回到九成', 0.9])
  // Minute 1445 is five past midnight; going in that late lowers the share, and so does season 3
  // even at 600.
  expect(await night(1445, 0)).toEqual(['体力只回到七成半', expect.closeTo(0.75, 1)])
  expect(await night(600, 3)).toEqual(['体力只回到七成半', expect.closeTo(0.75, 1)])
})

test('the hoist goes to every platform the cat knows, for rope until a chain hangs on it', async () => {
  await descend(1)
  use('m7_camphoist')
  expect(t.options()[0]).toBe('装辘轳吊篮（木料 0/6 · 草绳 0/4）')
  Object.assign(t.bag, { timber: 6, fiber: 6 })
  t.pick('装')
  await fade()
  use('m7_camphoist')
  expect(t.options()).toEqual(['还没走到过歇脚台', '再想想'])
  // 33 gives six platforms, shown three to a page.
  G.mine.Q().best = 33
  G.mine.Q().rest[30] = { fixed: true }
  use('m7_camphoist')
  t.pick('坐吊篮下到歇脚台（6 处）')
  expect([t.said.at(-1), ...t.options().slice(0, 2)]).toEqual([
    '下到哪一层？（草绳 2/2）（1/2）',
    '第 30 层歇脚台（绳子不够，吊篮上不来）',
    '第 25 层歇脚台（还没修，吊篮上不来）',
  ])
  // Building took 4 of the 6 fibres. The 2 left cover one way, hence the note above; 4 cover both.
  t.bag['fiber'] = 4
  G.mineTrade.basketFloors([30])
  expect(t.options()[0]).toBe('第 30 层歇脚台')
  // Exactly one ride: floor 5 is reached with 0 left, and the next ride is refused.
  t.bag['fiber'] = 2
  use('m7_camphoist')
  t.pick('坐吊篮')
  t.pick('下一页')
  t.pick('第 5 层')
  await fade()
  expect([G.mine.floor, t.bag['fiber'], Math.round(G.player.x)]).toEqual([5, 0, 624])
  G.mineTrade.basketFloors([5])
  t.pick('第 5 层')
  expect(t.said.at(-1)).toBe('吊篮的绳子要换（草绳 0/2）。')

  t.bag['iron_chain'] = 1
  G.mineTrade.fitChain()
  await fade()
  G.mine.Q().rest[5] = { fixed: true }
  await descend(5)
  use('m7_hoist')
  expect(t.said.at(-1)).toBe('坐吊篮回洞口（铁链不用换绳）')
  t.pick('坐')
  await fade()
  expect([G.world.id, G.world.ents.some((e) => e.t === 'm7_hoist_a')]).toEqual(['houshan', true])
})
