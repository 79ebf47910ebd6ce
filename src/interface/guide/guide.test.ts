/*
 * Plays through the first days on a game built for the test and checks the guide's steps and
 * pointer, the help for a stalled step, the miller's story, the clues for the mountain road, the
 * wishes and the neighbours' talk. Before each test a new game gets empty soil and flags, and
 * tests set in the village build their own on top. Time moves only as far as the test drives it:
 * guide updates through play, waiting dialogs and transitions through the fake timers. Progress is
 * mostly set by writing flags and records directly.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import type { Soil } from '../../core/saves/state'
import type { MapId } from '../../data/maps'
import { openWishes, wishes } from './wishes/wishes'
import { absDay } from '../../calendar/days'
import { G } from '../../game'
import { roadClue } from './arrival-story'

let t: GameTest
beforeEach(() => {
  t = game()
  // A tenth of a second is also the most the guide's help counts for one frame, so no time is lost
  // to that limit.
  Object.assign(G, { dtFrame: 0.1, frameNo: 100 })
  // Beds and flags left from the start could count as steps already done.
  G.S.farm.soil = {}
  G.S.flags = {}
})
const crop = { id: 'radish', days: 0, stage: 0 }
/**
 * A tilled bed, dry and empty unless told otherwise.
 */
const soil = (more: Partial<Soil> = {}): Soil => ({ wet: false, crop: null, ...more })
/**
 * Ten updates make a second, so play(0.1) is exactly one update.
 */
const play = (seconds: number): void => {
  for (let i = 0; i < seconds * 10; i++) G.deed.updateGuide()
}

// The step after the furthest one done comes first. Only when the end is reached are gaps further
// back taken up, as in the rows that expect the chest and the deed after the village was visited.
// A later proof covers what it rests on: a harvest stands for tilling, planting and watering, a
// signed deed for chest and letter. An entry in gdSkip passes a step as well.
test('the next step follows from what the game shows as done, in any order', () => {
  const cases: [flags: object, soil: object, stats: object, step: string | null][] = [
    [{}, {}, {}, 'chest'],
    [{ gift: true }, {}, {}, 'mail'],
    [{ deedReceived: true }, {}, {}, 'deed'],
    [{ deedSigned: true }, {}, {}, 'till'],
    [{ g_till: true }, {}, {}, 'plant'],
    [{}, { '3,4': soil({ crop }) }, {}, 'water'],
    [{}, { '3,4': soil({ crop, wet: true }) }, {}, 'fish'],
    [{}, {}, { harvest: 1 }, 'fish'],
    [{ g_water: true, gdSkip: { fish: true } }, {}, {}, 'village'],
    [{ g_water: true, visitedVillage: true }, {}, { fish: 1 }, 'chest'],
    [{ g_water: true, visitedVillage: true, gift: true, deedReceived: true }, {}, { fish: 1 }, 'deed'],
    [{ g_water: true, visitedVillage: true, deedSigned: true }, {}, { fish: 1 }, null],
  ]
  for (const [flags, tiles, stats, step] of cases) {
    // Fish starts at 0 for each row, so a catch from one row can't finish the step in the next.
    Object.assign(G.S, { flags, stats: { fish: 0, ...stats } })
    G.S.farm.soil = tiles as Record<string, Soil>
    // The row is given as the message, since the step alone wouldn't tell which case failed.
    expect(G.guide.current()?.id ?? null, JSON.stringify([flags, tiles, stats])).toBe(step)
  }
  // The last row left nothing to do, so a single update is enough to end the guide.
  play(0.1)
  expect([G.S.flags['guideDone'], G.guide.active()]).toEqual([true, false])
})

test('the ripple shows the way only where it leads somewhere on the screen', () => {
  // The pointer is worked out during the update, so one must run after flags and map have changed.
  const target = (map: MapId, flags: typeof G.S.flags) => {
    G.S.flags = flags
    G.world.id = map
    play(0.1)
    return G.guide.target
  }
  Object.assign(G.camera, { x: 0, y: 0 })
  expect(target('house', {})).toEqual([208, 104])
  expect(target('house', { gift: true })).toEqual([160, 244])
  // Signing the deed happens in the bag and has no place in the world to point at.
  expect(target('farm', { deedReceived: true })).toBe(null)
  // Of two beds only the first needs water. Tile 5,6 gives 5 * 32 + 16 = 176 across and 6 * 32 +
  // 18 = 210 down.
  G.S.farm.soil = { '5,6': soil({ crop }), '7,8': soil() }
  expect(target('farm', {})).toEqual([176, 210])
  expect(G.guide.beyond).toBe(null)
  // One pixel further than the target's 210, so it lies just above the screen: the ripple goes,
  // and the place moves to beyond.
  G.camera.y = 211
  expect([target('farm', {}), G.guide.beyond]).toEqual([null, [176, 210]])
})

// While the map is open there is no pointer past the screen's edge, and goal answers instead. It
// is null in a place the step doesn't lead through, for a step without a place, and after the
// guide has ended.
test('the open map rings where the paw points, and nothing where there is no paw', () => {
  G.bigmap.open = true
  const goal = (map: MapId, flags: typeof G.S.flags) => {
    G.S.flags = flags
    G.world.id = map
    play(0.1)
    return [G.guide.beyond, G.guide.goal()]
  }
  expect(goal('farm', { gift: true })).toEqual([null, [637, 369]])
  expect(goal('house', { gift: true })).toEqual([null, [160, 244]])
  expect(goal('yunxi', { gift: true })).toEqual([null, null])
  expect(goal('farm', { deedReceived: true })).toEqual([null, null])
  expect(goal('farm', { gift: true, guideDone: true })).toEqual([null, null])
})

test('a stalled step brings its tools, then does itself; time in a panel does not count', () => {
  // Leaves planting as the next step, and the bed tilled below gives the seed somewhere to go.
  G.S.flags = { deedSigned: true, g_till: true }
  t.till(3, 4)
  G.ui.modals.push('panel')
  // Longer than the 150 seconds after which a step is done for the cat, yet nothing may happen
  // under a panel.
  play(200)
  expect([{ ...t.bag }, t.said]).toEqual([{}, []])
  G.ui.modals.pop()
  // Just past the 6 seconds after which tools are handed over: a hoe, and seeds because the bag
  // has none.
  play(7)
  expect({ ...t.bag }).toEqual({ hoe: 1, seed_radish: 3 })
  // Together with the 7 seconds before, this makes 151 and passes the limit of 150. The seconds
  // under the panel would have brought it much earlier.
  play(144)
  expect(t.said).toEqual(['替你在菜圃里播下了一颗种子。'])
  // The seed in the ground is what moves the guide on to watering.
  expect(G.guide.current()?.id).toBe('water')
})

test('on the fourth day the guide ends, but never over something unread; nothing is lost', () => {
  const write = vi.spyOn(G.save, 'write')
  // Helping with the deed closes the open panel, so a call here would mean the guide had ended
  // over something unread.
  const close = vi.spyOn(G.ui, 'closePanel').mockReturnValue()
  G.S.day = 4
  G.ui.modals.push('panel')
  play(1)
  expect([close.mock.calls.length, G.guide.active()]).toEqual([0, true])
  G.ui.modals.pop()
  play(0.1)
  expect(G.guide.active()).toBe(false)
  // The steps for deed and letter also call the ones before them, yet the gifts come only once.
  expect({ ...t.bag }).toEqual({ seed_radish: 10, rice_ball: 1, deed: 1 })
  // No bed was tilled, so nothing could be sown, and the help mustn't claim to have watered it.
  expect(t.said).not.toContain('菜圃里的种子已经浇过水了。')
  // One save at the end, not one for each step helped with.
  expect(write).toHaveBeenCalledTimes(1)
})

test('the miller meets the cat once, on its first day in the village with a signed deed', async () => {
  t = game('yunxi')
  // Asks for the rows anew each time, because they are built from the state at the moment of
  // asking.
  const row = (name: string) => G.village.questRows!().find((one) => one.name === name)
  // Eight in the morning would suit the miller; only the signed deed is missing.
  G.S.minutes = 480
  play(0.1)
  expect(t.said).toEqual([])
  G.S.flags['deedSigned'] = true
  // One minute short of 6.5 hours, the earliest he comes.
  G.S.minutes = 389
  play(0.1)
  expect(t.said).toEqual([])
  G.S.minutes = 390
  play(1)
  // Lets the transition finish, after which he speaks. The play that follows would show a second
  // scene if there were one.
  await vi.advanceTimersByTimeAsync(2000)
  play(1)
  expect([t.said.filter((line) => line.includes('我姓田')).length, G.village.q('mill')?.step]).toEqual([1, 0])
  expect(G.S.v116).toMatchObject({ saw: true, heard: { tianshu: true } })
  // 6 measures at 26 each are the 156 in the text.
  expect(row('秋粮')!.desc).toBe('秋 24 日前交 6 斛黄豆（或折 156 文）。备好豆子，入秋后到小院信箱办理。')

  // Stands for the cleared channel. The miller is put outdoors and 8 tiles from the cat, so that
  // he can notice it.
  G.village.q('mill')!.step = 1
  Object.assign(G.village.people.find(({ id }) => id === 'tianshu')!, {
    inside: false,
    x: G.player.x / 32 + 8,
    y: G.player.y / 32,
  })
  // He listens only when more than 30 frames have gone by since the last time.
  G.frameNo = 200
  play(0.1)
  expect(G.village.q('mill')?.done).toBe(true)

  // the rest comes one thing at a time, and nothing that is settled by then
  const hear = (): string | undefined =>
    t
      .talk('tianshu')
      .find((line) => /秋粮以|要交秋粮|开渠|老矿道/.test(line))
      ?.slice(0, 9)
  // Settles his second matter, so he goes from the first straight to the third.
  G.skills.learn('canal')
  // The pattern doesn't cover his fourth matter, the grain cart, so undefined says only that none
  // of the first three came again.
  expect([hear(), hear(), hear()]).toEqual(['有件事得先告诉你：', '东河岸南头那片荆棘', undefined])
  const settled = (): boolean => row('秋粮')!.done
  G.S.tax = { y: 1, paid: true }
  expect(settled()).toBe(true)
  // The tax record still names year 1, so the new year's grain is due.
  G.S.year = 2
  expect(settled()).toBe(false)
})

test('a game closed before the miller said a word plays his scene again', async () => {
  t = game('yunxi')
  G.S.flags['deedSigned'] = true
  // Swallows the transition once, so the miller never gets to speak and the flag stays at UNHEARD.
  vi.spyOn(G.transition, 'run').mockImplementationOnce(() => {})
  play(1)
  expect(G.village.q('mill')).toBeUndefined()
  // A copy with the same content but another identity, which is what a loaded game looks like to
  // the story.
  G.S = structuredClone(G.S)
  play(1)
  await vi.advanceTimersByTimeAsync(2000)
  play(1)
  expect([t.said.filter((line) => line.includes('我姓田')).length, G.village.q('mill')?.step]).toEqual([1, 0])
})

test('the road to the mountain always tells the next thing to do', () => {
  // Only the beginnings are compared, as the rest depends on skills and quests. A machete ordered
  // at key 1001 isn't ready yet, because the present key isn't above it.
  const cases: [mountain: object, things: string[], begin: string][] = [
    [{}, [], '要订柴刀得先有 1 块木料。先学木工'],
    [{}, ['timber'], '带 1 块木料'],
    [{ order: { machete: 1001 } }, [], '柴刀已在'],
    [{ order: { machete: 'done' } }, ['timber'], '柴刀没带在身上'],
    [{ thicket: 2 }, ['iron_machete'], '带着柴刀'],
    [{ thicket: 3 }, [], '洞口木板'],
    [{ thicket: 3 }, ['timber'], '去秦铁匠铺订一把镐'],
    [{ thicket: 3 }, ['steel_pick'], '带着镐'],
  ]
  G.mine!.go = () => {} // what lies behind the boards is told of once it is there
  for (const [mountain, things, begin] of cases) {
    // Thicket and orders are reset for each row, so none inherits from the one before.
    Object.assign(G.S.v116, { thicket: 0, order: {}, ...mountain })
    t.slots(...things.map((id) => ({ id, n: 1 })))
    expect(roadClue().slice(0, begin.length)).toBe(begin)
  }
  // The thicket is still cleared from the last row, so the clue is about the pick, and timber in
  // the shed now goes before learning the craft.
  G.S.farm.shed = { timber: 1 }
  t.slots()
  expect(roadClue()).toBe('洞口木板要镐才撬得开，订镐要 1 块木料。小院的木料棚里就有，去取来。')
  Object.assign(G.S, { v117: { gateOpen: true } })
  expect(roadClue()).toBe('')
})

test('the first morning leads from the letter to the first bed', () => {
  // Only the first wish is looked at; each flag below must bring the next one to the front.
  const first = (): string => wishes()[0] ?? ''
  expect(first()).toContain('信箱里')
  G.S.flags['deedReceived'] = true
  expect(first()).toContain('地契在行囊里')
  G.S.flags['deedSigned'] = true
  expect(first()).toContain('旧菜圃')
  // A harvest proves there was a bed, so no wish at all may mention it any more.
  G.S.stats['harvest'] = 1
  expect(wishes().join()).not.toContain('菜圃')
})

test('there is always something to want, and nothing that is done already', () => {
  Object.assign(G.S.flags, { deedReceived: true, deedSigned: true })
  // A bed already planted and watered, which leaves room for the later wishes.
  G.S.farm.soil['11,25'] = { wet: true, crop: { id: 'radish', days: 0, stage: 0 }, fert: 50 }
  t.date(0, 13)
  const told = (): string => wishes().join('\n')
  expect(told()).toContain('竹钓竿')
  G.S.stats.fish = 1
  expect(told()).toContain('鱼饭')
  // A dish in the codex counts as had, without lying in the bag.
  G.S.v191.codex = { got: { cm_fish: 1, oil_lamp: 1 }, fish: {} }
  G.S.flags['storyMill'] = true
  expect(told()).toContain('村东路口横着钱掌柜的粮车。他今天就在村口收粮，卖他一点面粉或黄豆，路就通了。')
  // He buys for three days from the 12th and from the 25th. The 13th falls within, the 15th looks
  // ahead to the 25th, and the 28th has to name the next season.
  t.date(0, 15)
  expect(told()).toContain('他廿五那天在村口收粮')
  t.date(0, 28)
  expect(told()).toContain('他下一季十二来村口收粮')
  G.outskirts.unlock()
  expect(told()).toContain('村东的路通了')
  G.S.v117.gateOpen = true
  expect(told()).toContain('下去看看')
})

test('only a tree that stands bears fruit on the mind', () => {
  t.date(0, 20)
  const apricots = (): boolean => openWishes().some((wish) => String(wish.text()).includes('杏树挂果'))
  expect(apricots()).toBe(true)
  // The apricot that stood from the beginning is gone, and its wish has to go with it.
  G.S.v181 = { gone: { 'v18:farm:apricot': 1 } }
  expect(apricots()).toBe(false)
  // Planted anew, it isn't ready at 5 days' distance; a day later, at 6, it is.
  G.S.v181.trees = [{ k: 'apricot', tx: 9, ty: 9, d: absDay() - 5 }]
  expect(apricots()).toBe(false)
  t.date(0, 21)
  expect(apricots()).toBe(true)
})

test("whoever does one thing a day that is on the cat's mind comes to see all there is", () => {
  t.date(1, 3)
  Object.assign(G.S.flags, { storyMill: true })
  const { v117, v190 } = G.S
  const { sp, jw, cats } = v190
  // The order matters: many wishes open only through the deeds above them, and each deed must
  // close its own. The records taken apart above are the live ones, so writing to them changes the
  // game.
  const done: [about: string, deed: () => void][] = [
    ['面粉或黄豆', () => G.outskirts.unlock()],
    ['一直往东走', () => (jw.seen.scroll = true)],
    ['会造手推车', () => (v190.veh.own.cart = 1)],
    ['闹老鼠', () => (sp.granary.day = 1)],
    ['委托板', () => (v190.haul.count = 1)],
    ['几只野猫', () => G.outskirtsBook.note('maoyou', 'huahua')],
    ['竹梯', () => (sp.roof.best = 1)],
    ['苏府菜园的墙', () => (sp.garden.day = 1)],
    ['渡船', () => (jw.seen.ferry = true)],
    ['处成好友', () => (cats['huahua'] = { fed: 9, last: 1, met: 1, gift: 0 })],
    ['红线', () => (sp.roof.won = 1)],
    ['断了两级', () => (sp.granary.chest = 1)],
    ['老黄', () => (sp.garden.dog = 3)],
    ['撬开了', () => (v117.best = 1)],
    ['歇脚的地方', () => (v117.best = 5)],
    ['油灯', () => G.inv.add('oil_lamp')],
    ['辘轳', () => (v117.hoist = true)],
    ['洞厅', () => (v117.best = 60)],
  ]
  v117.gateOpen = true
  for (const [about, deed] of done) {
    const told = (): boolean => openWishes().some((wish) => String(wish.text()).includes(about))
    // The name is compared along with the answer, so a failure shows which wish it was.
    expect([about, told()]).toEqual([about, true])
    deed()
    expect([about, told()]).toEqual([about, false])
  }
})

test('a neighbour brings up one thing a day, each once, and then talks as ever', () => {
  t = game('yunxi')
  G.S.flags['storyMill'] = true
  G.S.vq = { cloth: { step: 0 }, herbs: { step: 0 } } // with full hands nobody asks the cat for more
  for (const id of ['afu', 'xiaoman']) G.people.meet(id)
  // Counts only the two matters at stake, the fishing rod and the grain cart, and leaves out
  // ordinary talk.
  const hear = (id: string): string[] => t.talk(id).filter((line) => /竹钓竿|那车粮/.test(line))
  G.S.flags['afuMet110'] = true
  // One neighbour speaks up and then talks on as usual. On the same day neither a second talk with
  // her nor one with the other brings anything more.
  expect([hear('xiaoman').length, t.said.length > 1, hear('xiaoman').length, hear('afu').length]).toEqual([
    1,
    true,
    0,
    0,
  ])
  t.date(0, 2)
  // The next day it is the other's turn, and what was told yesterday isn't told again.
  expect([hear('xiaoman').length, hear('afu').length]).toEqual([0, 1])
})

test('whoever comes to the village late in the day finds the miller at his mill', async () => {
  t = game('yunxi')
  G.S.flags['deedSigned'] = true
  // This is 18:40, still before the limit of 19 hours, so it is the darkness alone that holds the
  // scene back.
  G.S.minutes = 1120
  play(0.1)
  await vi.advanceTimersByTimeAsync(2000)
  expect([G.village.visible(), t.said]).toEqual([[], []]) // in the dark there is nobody to meet
  G.S.minutes = 1050
  // Puts the villagers where they belong at half past five, so the miller has to be fetched from
  // elsewhere.
  G.villageLife.life.place()
  const miller = G.village.people.find(({ id }) => id === 'tianshu')!
  // People are placed in tiles and the cat in pixels, hence the factor 32. The limit of 64 below
  // is two tiles.
  const away = (): number => Math.hypot(miller.x * 32 - G.player.x, miller.y * 32 - G.player.y)
  play(0.1)
  await vi.advanceTimersByTimeAsync(2000)
  expect([t.said.some((line) => line.includes('我姓田')), miller.inside, away() < 64]).toEqual([
    true,
    false,
    true,
  ])
  // Twenty seconds of village life. He can leave only because the end of the scene released him.
  for (let i = 0; i < 200; i++) G.village.update(0.1)
  expect(away()).toBeGreaterThan(200) // back to his evening at the well
})
