/*
 * Plays the feasts through the game itself: the tests set a date and hour, talk to villagers, pick
 * options by their text and compare bag, money, relations, tags and letters. The game is built
 * anew before each test with the cat already known to every village npc, because a feast activity
 * isn't offered on a first talk. Where strangers are needed, the relations are emptied in the
 * test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Standing } from '../../world/world.types'

let t: GameTest
beforeEach(() => {
  t = game('yunxi')
  for (const id of Object.keys(DATA.village.npcs)) G.people.meet(id)
})
/**
 * Moves the game to a festival's date, at noon unless told otherwise, and reports the fair as
 * closed whatever the date.
 */
function feast(key: string, hour = 12): void {
  const { season, day } = DATA.v115.fest[key]!
  t.date(season, day)
  G.S.minutes = hour * 60
  G.market.fairOpen = () => false
}
function talk(id: string, option?: string): string {
  t.talk(id)
  if (option) t.pick(option)
  return t.said.at(-1)!
}
const tagged = (id: string): boolean => G.village.hasNews(id)
const hearts = (id: string): number => G.S.vrel[id]!.pts!
const full = (): void => t.slots(...Array(23).fill({ id: 'hoe', n: 1 }))

test('tea for the tea gathering; leaving the choice keeps the feast, and no gift is lost to a full bag', async () => {
  feast('qingming')
  full()
  t.bag.tea_ming = 2
  talk('liuqing', '先不送了')
  expect([tagged('liuqing'), t.bag.tea_ming]).toEqual([true, 2])
  const before = hearts('shen')
  talk('liuqing', '送一罐')
  // Two jars less the one given leave 1. The bag is full, so the two packets in return wait in the
  // safe store, and shen gets the 15 that the other guests get.
  expect([tagged('liuqing'), t.bag.tea_ming, G.safeStore.pend(), hearts('shen') - before]).toEqual([
    false,
    1,
    { tea_yu: 2 },
    15,
  ])
  G.S.rewards0180 = {}
  // A busy transition doesn't start the kite hour. The activity is marked done only when the
  // transition ends, so the tag must still hang.
  G.transition.busy = true
  talk('xiaoman', '一起放')
  expect(tagged('xiaoman')).toBe(true)
  G.transition.busy = false
  talk('xiaoman', '一起放')
  await vi.advanceTimersByTimeAsync(3000)
  // Noon is minute 720 and the flight takes 60, hence at least 780. The 2 in the log is one for
  // the tea and one for the kite.
  expect([tagged('xiaoman'), G.S.minutes >= 780, G.S.v115.log['y1']!['fest']]).toEqual([false, true, 2])
})

test('noodles for flour, or for nothing, and later for whoever leaves', () => {
  feast('xiazhi')
  t.bag.flour = 1
  talk('tianshu', '等会儿再来')
  expect([tagged('tianshu'), t.bag.solstice_noodle]).toEqual([true, 0])
  talk('tianshu', '送一袋')
  talk('liuqing')
  // Two bowls for the flour and one from liuqing make 3, and the flour is gone.
  expect({ ...t.bag }).toEqual({ solstice_noodle: 3 })
  t.date(1, 15, 2)
  // A new year opens the activity again. Without flour there is nothing to choose, and the single
  // bowl comes at once.
  expect(talk('tianshu')).toBe('领了 1 碗夏至面。')
  t.date(1, 14, 3)
  const asked = (): boolean =>
    [G.risks.news('tianshu')!.line, ...G.calendar.events(1, 15).map(([, , text]) => text)].some((text) =>
      text.includes('面粉'),
    )
  expect(asked()).toBe(true)
  G.S.vq['mill'] = { step: 1, done: true }
  expect(asked()).toBe(false)
})

test('the best of the harvest is judged by its worth', () => {
  feast('qiufen')
  t.bag.soybean_damp = 3
  // Damp grain is no entry, so the teacher only gives a hint. At minute 990, half past four, the
  // hint is the later one.
  expect(talk('shen')).toContain('下午四点以前')
  G.S.minutes = 990
  expect(talk('shen')).not.toContain('下午四点以前')
  const worth = DATA.items.radish!.sell
  // The prices lie on both sides of the limits 150 and 60: a radish worth 149 takes the second
  // prize, 150 copper and 2 fame.
  for (const [sell, copper, fame] of [
    [150, 300, 3],
    [149, 150, 2],
    [60, 150, 2],
    [59, 60, 1],
  ] as const) {
    // Without the mark of the round before, the same year's contest could not be entered again.
    G.S.v115.fest = {}
    Object.assign(G.S, { copper: 0 })
    G.S.v115.fame = 0
    DATA.items.radish!.sell = sell
    t.bag.radish = 1
    talk('shen', '萝卜')
    expect([sell, G.S.copper, G.S.v115.fame, t.bag.radish]).toEqual([sell, copper, fame, 0])
  }
  // The price was changed in the data itself, so the old one is put back.
  DATA.items.radish!.sell = worth
})

test('the couplet hangs after a night, and a letter tells of this year alone', () => {
  feast('dongzhi')
  talk('shen')
  talk('liuqing')
  expect({ ...t.bag }).toEqual({ couplet: 1, tangyuan: 2 })
  // The total of 70 must not reach the letter, which tells the 12 logged for this year. Its 2
  // feasts are the couplet and the dumplings.
  G.S.stats['harvest'] = 70
  G.risks.log('harvest', 12)
  t.bag.couplet = 2
  t.night()
  expect([t.bag.couplet, G.S.v115.couplet, G.S.v115.letters]).toEqual([1, 1, { y1: { read: false } }])
  expect(G.villageLife.yearLetter(1).text).toContain('今年地里一共收了 12 回。')
  expect(G.villageLife.yearLetter(1).text).toContain('你去了 2 回')
  G.world.load('farm')
  const house = G.world.ents.find(({ t: kind }) => kind === 'house')!
  const hanging: Standing[] = []
  G.world.standing(hanging)
  expect(hanging.map(({ x, y }) => [x, y])).toEqual([[house.x, house.y + 1]])
})

test('at a feast everybody speaks of the feast, without end; strangers first say who they are', () => {
  feast('qiufen')
  const said = Array.from({ length: 8 }, () => talk('popo'))
  // Each line is held against the next one; the eighth meets undefined and passes.
  expect(said.every((line, i) => line !== said[i + 1])).toBe(true)
  expect(G.S.dlg['popo']).toBeUndefined()
  G.S.vrel = {}
  talk('shen')
  // The empty record shows that a first talk uses up no activity.
  expect([t.said[0], G.S.v115.fest]).toEqual(['我是村塾的沈先生。', {}])
  // nobody sells to a stranger what the next word brings for nothing
  feast('qingming')
  expect([talk('liuqing'), t.said]).toEqual([expect.any(String), expect.not.arrayContaining(['柳家茶棚'])])
  expect(talk('liuqing')).toContain('体力 +20')
})

test('at a feast nobody works or teaches, and the doors tell where everybody is', () => {
  feast('qiufen')
  G.villageLife.life.place()
  Object.assign(G.S, { vq: { bellows: { step: 0 }, basket: { step: 0 } }, vflags: { millFixed: true } })
  t.bag.bamboo_shoot = 3
  const desks: string[] = []
  G.serviceDesk.smith = G.serviceDesk.zhou = () => void desks.push('desk')
  const learners = ['qintiejiang', 'zhoushen', 'tianshu']
  expect(learners.filter(tagged)).toEqual([])
  for (const id of learners) talk(id)
  expect([t.options(), t.bag.bamboo_shoot, desks.length, G.S.recipes]).toEqual([[], 3, 2, []])
  const use = (act: string): string => {
    G.hooks.act(G.world.ents.find((e) => e.act === act)!)
    return t.said.at(-1)!
  }
  expect(['afushop', 'bellows'].map(use)).toEqual([
    '【没人应，阿福在晒谷场过节。】',
    '【没人应，秦铁匠在晒谷场过节。】',
  ])
  // 17.2 hours is 17:12, after the feast, when the same errands hang their tags again.
  G.S.minutes = 17.2 * 60
  G.villageLife.life.place()
  expect(learners.filter(tagged)).toEqual(learners)
  expect(use('bellows')).toContain('拉风箱（1 小时')
})

test('the children run about until everybody goes home', () => {
  const running = (hour: number): number => {
    feast('dongzhi', hour)
    const all: Standing[] = []
    G.world.standing(all)
    // The children report this fixed x wherever they run, which tells them from everything else
    // that stands there.
    return all.filter(({ x }) => x === 29 * 32).length
  }
  expect([running(17), running(18.5)]).toEqual([2, 0])
})

test('an invitation hangs its tag only while it can still be told today', () => {
  t.date(0, 18)
  Object.assign(G.S, { vq: { tea: { step: 1, done: true } } })
  expect(tagged('liuqing')).toBe(true)
  G.S.dlg['liuqing'] = { day: G.hooks.dayKey(), n: 3, hist: [], topicDay: G.hooks.dayKey() }
  expect(tagged('liuqing')).toBe(false)
  G.S.dlg['liuqing'] = { day: -1, n: 0, hist: [], topicDay: G.hooks.dayKey() }
  talk('liuqing')
  expect([tagged('liuqing'), G.S.v115.known['fest_清明']]).toEqual([false, true])
})
