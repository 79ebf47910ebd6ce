/*
 * Plays the village commissions through a simulated game: talks, picked options, finds and time.
 * The helpers mirror the player's route, answer and accept for the villager's two questions, take
 * for the finds, and the tests then compare records, bag, money and the news tags. Hour, day and
 * villagers' places decide what is offered, so tests that change the clock also place the
 * villagers anew before asking. The game is built afresh before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'

let t: GameTest
beforeEach(() => {
  t = game('yunxi')
  t.date(0, 2)
  for (const id of Object.keys(DATA.village.npcs)) G.people.meet(id)
  // This flag opens the shopkeeper's radish request; without it he would have nothing to offer in
  // the tests below.
  G.S.flags['afuMet110'] = true
  G.S.v1179 = { tour: { index: 3, route: [], x: 0, y: 0, done: true } }
})
/** Answers the request; small talk may have brought up a topic before it. */
const answer = (label: string): void => {
  // A topic of small talk puts its own options in front of the request, so it has to be closed
  // first.
  if (t.options().includes('不聊了')) t.pick('不聊了')
  t.pick(label)
}
const accept = (): void => {
  answer('问问是什么事')
  t.pick('接下')
}
const take = (kind: string): void => {
  // The filter makes a list of its own, which matters because taking a find refreshes the village
  // and replaces the world's entity list during the loop.
  for (const e of G.world.ents.filter(({ vq }) => vq === kind)) G.hooks.act(e)
}
const rows = (): string[] => G.village.questRows().map(({ desc }) => desc)
const tagged = (id: string): boolean => G.village.hasNews(id)

test('every commission goes from the offer to its reward, once', () => {
  // Each way brings a commission to the point where it can be handed in. The gain is the whole bag
  // afterwards, so leftover wood, stone or rope would fail the comparison.
  const ways: Record<
    string,
    [giver: string, way: () => unknown, gain: Record<string, number>, copper: number]
  > = {
    tea: ['liuqing', () => t.talk('tianshu'), { coarse_tea: 2 }, 60],
    label: ['xusilang', () => take('label'), { tea_egg: 2, rice_wine: 1 }, 0],
    bridge: ['linermu', () => Object.assign(t.bag, { wood: 3, stone: 2 }), {}, 50],
    herbs: ['popo', () => take('herbs'), { herb_tea: 2 }, 30],
    letter: ['shen', () => ['chenshen', 'xusilang', 'linermu'].map(t.talk), {}, 40],
    dragonfly: ['xiaoman', () => take('dragonfly'), { dragonfly: 1 }, 20],
    mill: ['tianshu', () => take('mill'), { flour: 3 }, 40],
    cloth: ['chenshen', () => [take('cloth'), (t.bag.fiber = 2)], { cloth_bag: 1 }, 80],
  }
  // All commissions run in one game. Bag and money are reset in each round, but the flags pile up,
  // and the check after the loop relies on that.
  for (const [quest, [giver, way, gain, copper]] of Object.entries(ways)) {
    t.slots()
    G.S.copper = 0
    // Fame is not reset between rounds, so it is compared with its value before the commission.
    const { fame } = G.S.v115
    expect([quest, tagged(giver)]).toEqual([quest, true])
    t.talk(giver)
    accept()
    expect([quest, G.village.q(quest)?.step]).toEqual([quest, 0])
    way()
    // the millers's lesson comes before his thanks
    if (quest === 'mill') t.talk(giver)
    const row = G.village.questRows().find((one) => one.quest === quest)
    expect([quest, tagged(giver), row?.ready]).toEqual([quest, true, true])
    t.talk(giver)
    // The second talk shows that nothing is paid twice: the tea would otherwise bring 120 copper
    // instead of 60.
    t.talk(giver)
    expect([quest, G.village.q(quest)?.done, { ...t.bag }, G.S.copper]).toEqual([quest, true, gain, copper])
    expect(G.S.v115.fame).toBe(fame + 1)
  }
  expect(G.S.vflags).toMatchObject({ millFixed: true, bridgeFixed: true, villageMap: true })
  take('forage')
  // Even places give mushrooms and odd ones shoots, so the two mushrooms come from places 0 and 2.
  expect(t.bag.mushroom).toBe(2)
  // On the same day a refresh must not bring back what was gathered.
  G.village.refresh()
  expect(G.world.ents.filter(({ vq }) => vq === 'forage')).toEqual([])
})

test('two in hand are enough, and a no holds for the day; no tag tells of what is kept back', () => {
  t.talk('liuqing')
  // Putting it off at the first question counts as a no for the day, just like refusing after
  // hearing the request.
  answer('下回再说')
  expect([tagged('liuqing'), G.village.q('tea')]).toEqual([false, undefined])
  expect(t.talk('liuqing').some((line) => line.includes('有件事想托你'))).toBe(false)
  t.bag.wood = 3
  t.bag.stone = 2
  t.talk('xusilang')
  accept()
  t.talk('afu')
  // One village commission and the radish quest make two, the limit, though they are kept in
  // separate records. From here on nobody else may offer or show a tag.
  accept()
  expect(t.said).toContain('新委托：「第一颗萝卜」')
  expect(['linermu', 'zhoushen', 'shen', 'afu', 'xusilang'].filter(tagged)).toEqual([])
  t.talk('linermu')
  expect(G.village.q('bridge')).toBeUndefined()

  // One harvested radish makes the quest ready at the next check, and a ready quest has its tag
  // back even while the cat's paws are full.
  G.S.stats['harvest_radish'] = 1
  G.quest.check()
  expect(tagged('afu')).toBe(true)
  t.talk('afu')
  expect([G.S.quests['radish'], t.bag.rice_ball]).toEqual(['done', 2])
  // The refusal is stored with its day, so after the night it no longer holds.
  t.night()
  G.S.minutes = 600
  // Villagers have to be placed for the new hour, because the tea is offered only while its giver
  // is near her stove.
  G.villageLife.life.place()
  expect(['linermu', 'liuqing'].filter(tagged)).toEqual(['linermu', 'liuqing'])
  G.S.day = 20 // 清明
  // The festival's start is given in hours and the clock runs in minutes. While it lasts, requests
  // are kept back.
  G.S.minutes = 60 * DATA.v115.fest['qingming']!.from
  expect(tagged('linermu')).toBe(false)
})

test('whoever has grown radishes already needs no second talk for the first one', () => {
  // With radishes already grown the quest is ready the moment it starts, so the talk goes straight
  // on to the handing in and the call to come back is never shown.
  G.S.stats['harvest_radish'] = 30
  t.talk('afu')
  accept()
  expect(t.said).toContain('对了，听说你种出萝卜了。拿来给我瞧瞧，我请你吃饭团。')
  expect(t.said).not.toContain('「第一颗萝卜」完成了，去找阿福吧')
  expect([G.S.quests['radish'], t.bag.rice_ball, t.said.at(-1)]).toEqual(['done', 2, '阿福的杂货铺'])
})

test("柳青 asks for a way to the miller only at her stove, not at the miller's side", () => {
  // At 14 the request is kept back without being refused, so no refusal is stored that could spoil
  // the round at 16 on the same day.
  for (const [hour, asks] of [
    [14, false],
    [16, true],
  ] as const) {
    G.S.minutes = hour * 60
    G.villageLife.life.place()
    expect([hour, tagged('liuqing')]).toEqual([hour, asks])
    t.talk('liuqing')
    if (t.options().includes('不聊了')) t.pick('不聊了')
    expect([hour, t.options().includes('问问是什么事')]).toEqual([hour, asks])
  }
})

const SMITH = { id: 'qintiejiang', x: 0, y: 0 }
test('the smith teaches after two days at the bellows, the basket weaver for three shoots', async () => {
  G.rewards.smithLesson(SMITH)
  accept()
  G.S.minutes = 600
  expect(tagged(SMITH.id)).toBe(true)
  G.rewards.smithLesson(SMITH)
  expect(t.said.at(-1)).toContain('拉风箱（1 小时')
  G.village.services = () => {} // his counter is a screen
  t.pick('改天')
  const work = (minutes: number): string => {
    G.S.minutes = minutes
    G.errands.bellows()
    return t.said.at(-1)!
  }
  // 1080 is 18:00 and 419 is 6:59; the furnace is shut at both.
  expect([work(1080), work(419)]).toEqual(['【炉子封了。白天再来帮忙。】', '【炉子封了。白天再来帮忙。】'])
  const pull = async (): Promise<void> => {
    // 1050 is 17:30, still early enough to begin. The hour's work then ends at 1110, past the time
    // at which new work is turned away.
    expect(work(1050)).toContain('拉风箱（1 小时')
    t.pick('拉！')
    // The work runs on a timer, so the fake clock has to move before its result can be seen.
    await vi.advanceTimersByTimeAsync(3000)
    expect([G.S.minutes >= 1110, G.errands.bellowsBusy]).toEqual([true, false])
  }
  // While a transition is running, agreeing to pull must not start the work.
  G.transition.busy = true
  work(600)
  t.pick('拉！')
  expect(G.errands.bellowsBusy).toBe(false)
  G.transition.busy = false
  await pull()
  // A second turn on the same day is refused, which is why a night passes before the next pull.
  expect(work(1000)).toBe('今天够了，明天再来。')
  t.night()
  await pull()
  G.rewards.smithLesson(SMITH)
  expect([G.skills.knows('spade'), t.bag.iron_ingot]).toEqual([true, 1])

  t.slots()
  t.talk('zhoushen')
  accept()
  t.bag.bamboo_shoot = 2
  expect(rows()[1]).toContain('（2/3）')
  t.bag.winter_shoot = 4
  // Two spring and four winter shoots make six, but the journal stops counting at the three that
  // are needed.
  expect(rows()[1]).toContain('（3/3）')
  t.talk('zhoushen')
  // Spring shoots go first: both are taken, then one of the four winter shoots, which leaves
  // three.
  expect([{ ...t.bag }, G.village.q('basket')?.step]).toEqual([{ winter_shoot: 3, bamboo_strip: 8 }, 1])
  const ropeAsked = (): boolean => rows()[1]!.includes('缺草绳')
  const before = ropeAsked()
  t.bag.fiber = 2
  expect([before, ropeAsked()]).toEqual([true, false])
})

// Two neighbouring days stand on either side of the freeze. The miller's lesson and his thanks
// come on both; the picture of the wheel and his words about its sound differ.
test('the miller hears his wheel only while it turns', () => {
  for (const [day, turns] of [
    [9, true],
    [10, false],
  ] as const) {
    t.date(3, day)
    // The record starts with the twigs cleared and no recipes known, so the talks must bring first
    // the lesson and then the settlement.
    Object.assign(G.S, { vq: { mill: { step: 1 } }, vflags: { millFixed: true }, recipes: [] })
    G.village.refresh()
    const talks = [1, 2, 3].flatMap(() => t.talk('tianshu')).join()
    expect([G.skills.knows('canal'), G.village.q('mill')!.done]).toEqual([true, true])
    const wheel = G.world.ents.find((e) => e.t === 'v_wheel')!
    expect([wheel.anim, talks.includes('轮子又有声儿了'), talks.includes('吱呀')]).toEqual(
      Array(3).fill(turns),
    )
  }
})

// An earlier talk must leave no speaker behind, or start would make an offer and wait for an
// answer instead of beginning.
test('a commission that begins outside a talk begins at once, whoever was talked to before', () => {
  t.talk('liuqing')
  G.village.start('mill', [['田叔', '轮子停了。']])
  expect([G.village.q('mill')?.step, t.said.at(-1)]).toEqual([0, '新委托：「磨轮停了」'])
  expect(rows()).toHaveLength(1)
})

test('a step of the letter told twice moves it on once', () => {
  G.S.vq['letter'] = { step: 0, n: 0, got: [] }
  const closing: (() => void)[] = []
  // The dialog keeps its closing callback instead of running it, so two tellings of the same step
  // are pending together. When both close, the step must go from 0 to 1 and not to 2.
  G.ui.dialog = (_, done) => void closing.push(done!)
  t.talk('chenshen')
  t.talk('chenshen')
  expect(G.village.q('letter')?.step).toBe(0)
  for (const close of closing) close()
  expect(G.village.q('letter')?.step).toBe(1)
})

test('the cat can walk up to every find, and its button takes it', () => {
  // A record at step 0 for every kind of find, together with the bridge flag below, lays out all
  // the finds at once.
  const begun = Object.keys(DATA.village.pickups).map((id) => [id, { step: 0 }])
  Object.assign(G.S.vq, Object.fromEntries(begun))
  G.S.vflags['bridgeFixed'] = true
  G.village.refresh()
  const finds = new Set(G.world.ents.filter(({ vq }) => vq))
  expect(finds.size).toBeGreaterThan(10)
  const seen = new Set<string>()
  const open: [number, number][] = [[G.player.x, G.player.y]]
  // The list grows while it is walked, which makes this a flood fill over the ground the cat can
  // reach, in steps of 16, half a tile.
  for (const [x, y] of open) {
    for (const dir of ['up', 'down', 'left', 'right'] as const) {
      Object.assign(G.player, { x, y, dir })
      // At each spot the cat looks in four directions, and whatever its button would act on is
      // struck off.
      finds.delete(G.world.actAt(...G.player.sensor())!)
    }
    for (const [nx, ny] of [
      [x + 16, y],
      [x - 16, y],
      [x, y + 16],
      [x, y - 16],
    ] as const) {
      const key = `${nx},${ny}`
      if (seen.has(key) || G.world.rectBlocked(G.player.collider(nx, ny))) continue
      seen.add(key)
      open.push([nx, ny])
    }
  }
  // Kind and index are listed, so a failure names the find that can't be reached.
  expect([...finds].map(({ vq, vi }) => `${vq} ${vi}`)).toEqual([])
})

test('whoever waits for material still has a word of the day', () => {
  // The bridge has begun but the bag holds no wood, so the first line names the shortage and the
  // talk must still go on after it.
  G.S.vq['bridge'] = { step: 0 }
  const [lacks, ...more] = t.talk('linermu')
  expect([lacks, more.length > 0]).toEqual([expect.stringContaining('木柴 0/3'), true])
})
