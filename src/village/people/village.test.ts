/*
 * Plays the village through a fresh game for each test and checks what a player could meet there:
 * roads, walls, daily work, talks, markets, finds and doors. Most tests set the date and clock,
 * load the village, and then read the people and the objects of the world. Time passes only where
 * a test runs updates itself, so changing the minutes alone moves nobody.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { roomAt } from './detours'
import type { Folk } from './people.types'

let T: GameTest
beforeEach(() => {
  T = game('yunxi')
})
/**
 * Date and minutes are set before the load, because loading places people and things by them.
 * Hours may be fractions: 6.9 is minute 414.
 */
const enter = (hour: number, season = 0, day = 2, weather: 'sun' | 'rain' | 'snow' = 'sun'): void => {
  T.date(season, day, 1, [weather, 'sun', 'sun'])
  G.S.minutes = hour * 60
  G.world.load('yunxi')
}
const who = (id: string): Folk => G.village.people.find((p) => p.id === id)!
const about = (): string[] => G.village.visible().map(({ id }) => id)
/**
 * Matches the beginning of a sprite's name, so `state_jars` also finds `state_jars_half`. Hidden
 * objects don't count.
 */
const shown = (sprite: string): Entity[] => G.world.ents.filter((e) => e.t.startsWith(sprite) && !e.hidden)
/**
 * Twenty updates make a second; `steps(0.1)` is two of them.
 */
const steps = (seconds: number): void => {
  for (let i = 0; i < seconds * 20; i++) G.world.update(0.05)
}

test('people keep to the roads: the shortest way, and round whatever stands beside them', () => {
  const { route } = G.village
  // The goal lies on a road itself, so its foot on the road and the goal are the same point and
  // the last one comes twice.
  expect(route(1.5, 31, 62.5, 25)).toEqual([
    [1.5, 31],
    [19.5, 31],
    [44, 31],
    [62.5, 31],
    [62.5, 25],
    [62.5, 25],
  ])
  // Both ends fall on the same stretch of road, so no crossing is visited: down to the road at 24,
  // along it to 22, then off it to the goal.
  expect(route(24, 31.2, 22, 30.9)).toEqual([
    [24, 31],
    [22, 31],
    [22, 30.9],
  ])
})

test('from morning to night nobody walks through a wall or a thing, nor is about in the dark', () => {
  const KEEPER = 'afu' // stands behind his counter
  for (const [season, day, weather] of [
    [0, 2, 'sun'],
    [1, 15, 'rain'],
    [3, 15, 'snow'],
  ] as const) {
    // Minute 234, while it is still dark, so that the coming out is seen as well.
    enter(3.9, season, day, weather)
    G.S.vflags['millFixed'] = true
    G.village.refresh()
    const lost = new Map<string, number>()
    const out = new Set<string>()
    const { rise } = G.time.sunTimes()
    // The clock is moved by hand beside the village's own update. It runs to 20:00, past 19.4, the
    // latest hour that `nightCut` can give.
    for (; G.S.minutes < 1200; G.S.minutes += 0.2 * G.time.rate) {
      G.village.update(0.2)
      const people = G.village.visible()
      const h = G.S.minutes / 60
      if (people.length && (h >= G.villageLife.life.nightCut() || h < rise - 0.7))
        throw new Error(`out at ${h}`)
      for (const p of people) {
        out.add(p.id)
        if (p.id !== KEEPER && (p as Folk).moving && !roomAt(p.x, p.y))
          lost.set(p.id, (lost.get(p.id) ?? 0) + 0.2)
      }
    }
    // the last step to a bench or a stove may touch it
    expect([...lost].filter(([, seconds]) => seconds > 8)).toEqual([])
    // Without a count of who came out, an empty village would pass the checks above.
    expect(out.size).toBeGreaterThan(19)
  }
}, 60_000)

test('whoever enters finds everybody at work, and the village as the day has left it', () => {
  enter(14, 0, 14)
  const { life } = G.villageLife
  for (const p of G.village.people) {
    const task = life.task(p)
    if (p.id === 'qianzhanggui') expect(about()).toContain(p.id)
    // No update has run since the load, so everyone must have been put at the place of the present
    // task without walking there.
    expect([p.id, p.x, p.y, p.inside]).toEqual([p.id, ...task!.at, false])
  }
  const looks = ['state_teacups', 'state_clothrack', 'state_jars', 'state_grainjudge', 'state_teastove_fire']
  expect(looks.map((look) => shown(look).map(({ t }) => t))).toEqual([
    ['state_teacups_half'],
    ['state_clothrack_wind'],
    ['state_jars_half'],
    ['state_grainjudge_grain'],
    ['state_teastove_fire'],
  ])
  expect([shown('v_cloth'), shown('v_herbbed'), shown('s_anvil')]).toEqual([[], [], []])

  enter(14, 0, 15, 'rain')
  expect(shown('state_clothrack').map(({ t }) => t)).toEqual(['state_clothrack_zero'])
  expect([shown('state_herbbed').every(({ t }) => t.endsWith('empty')), shown('state_grainjudge')]).toEqual([
    true,
    [],
  ])
  enter(22)
  expect([about(), shown('state_teastove')]).toEqual([[], []])
})

test('a thing that the picture of the work shows is gone from the scene just so long', () => {
  enter(10) // 柳青 wipes her table
  const table = (): number => shown('v_table').length + shown('state_teacups').length
  const plan = G.villageLife.life.plan('liuqing')!
  const wiping = plan.tasks.find(({ hide }) => hide)!
  // A fifth of an hour into the task, twelve minutes, so that the load falls well within it.
  enter(wiping.start + 0.2)
  expect(table()).toBe(0)
  G.village.talkWith = 'liuqing'
  G.ui.blocking = () => true
  steps(1)
  // The talk interrupts the wiping, so the two objects return to the scene although the clock
  // still stands within the task.
  expect([table(), who('liuqing').moving]).toEqual([2, false])
})

test('a talk holds a villager; afterwards the clock says where to go, from where he stands', () => {
  enter(9)
  const smith = who('qintiejiang')
  G.village.talkWith = smith.id
  // Kept so that the talk can be ended later by putting it back; `talking` needs both the name and
  // a blocking screen.
  const { blocking } = G.ui
  G.ui.blocking = () => true
  // The cat stands 20 pixels to his left, which is why he is expected to look left, with `dirX` at
  // -1.
  T.at(smith.x * 32 - 20, smith.y * 32)
  const { tasks } = G.villageLife.life.plan(smith.id)!
  const before = [smith.x, smith.y]
  // Six minutes into a later task: the clock already calls him away, but the talk must hold him.
  G.S.minutes = (tasks[4]!.start + 0.1) * 60
  steps(2)
  expect([[smith.x, smith.y], smith.dirX]).toEqual([before, -1])
  G.ui.blocking = blocking
  steps(0.3)
  expect(smith.moving).toBe(true)
  // called away under way, he turns on the spot
  G.S.minutes = (tasks[3]!.start + 0.1) * 60
  const at = [smith.x, smith.y] as const
  steps(0.1)
  // Two updates may carry him only a little way; a larger distance would mean that he was set down
  // elsewhere instead of turning.
  expect(Math.hypot(smith.x - at[0], smith.y - at[1])).toBeLessThan(0.5)
})

test('the day bends to rain, season and festival', () => {
  const day = (id: string): (readonly [number, string])[] =>
    G.villageLife.life.plan(id)!.tasks.map(({ start, do: what }) => [Math.round(start * 100) / 100, what])
  T.date(1, 15)
  expect(day('liuqing').slice(-4)).toEqual([
    [9.2, 'a2'],
    [10.75, 'a2'],
    [15.7, 'a1'],
    [16, 'idle'],
  ])
  T.date(3, 15)
  const { end, tasks } = G.villageLife.life.plan('shen')!
  // 18 is the lowest hour that the clamp in `nightCut` allows, and the day's plan has to end
  // before it.
  expect([G.villageLife.life.nightCut(), end, tasks.at(-1)!.fest]).toEqual([18, 17.6, '晒谷场'])
  T.date(3, 20, 1, ['snow', 'sun', 'sun'])
  expect(G.villageLife.life.plan('tianshu')!.tasks[0]!.at).toEqual([62.2, 50.4])
})

test('stalls, cart and merchant keep their hours', () => {
  enter(6.9, 0, 25)
  const stand = (): unknown[] => [
    shown('m_stall').length,
    shown('m_steelyard').length,
    about().includes('qianzhanggui'),
  ]
  // Six minutes before the stalls open, nothing stands yet.
  expect(stand()).toEqual([0, 0, false])
  for (const [hour, what] of [
    [7, [3, 0, false]],
    [8, [3, 1, true]],
    [17, [0, 1, true]],
    [18, [0, 0, false]],
  ] as const) {
    // The updates let the village notice the new hour and swap its objects; the load at 6:54 is
    // the only one.
    G.S.minutes = hour * 60
    steps(0.1)
    expect([hour, ...stand()]).toEqual([hour, ...what])
    // A passer-by who keeps a stall must not also be counted as walking about.
    expect(new Set(about()).size).toBe(about().length)
  }
  const next = (day: number, minutes: number) => {
    Object.assign(G.S, { day, minutes })
    return G.market.nextFair()
  }
  // Minute 1020 is 17:00, when the stalls close: a minute earlier the fair is still today's, then
  // it is the one ten days on. From day 26, seven days lead over the month's end to day 5.
  expect([next(5, 1019), next(5, 1020), next(26, 0)]).toEqual([
    { day: 5, days: 0 },
    { day: 15, days: 10 },
    { day: 5, days: 7, next: true },
  ])
})

test('finds lie where a commission left them, and the wheel turns once its channel is clear', () => {
  enter(9)
  const finds = (): string[] => G.world.ents.flatMap(({ vq }) => vq ?? [])
  // Three lie there before any commission has been taken.
  expect(finds()).toEqual(['mill', 'mill', 'mill'])
  Object.assign(G.S.vq, { cloth: { step: 0, got: [1] }, mill: { step: 0, got: [0] } })
  G.village.refresh()
  // Each commission has one find in `got`, and that one is gone: the mill's three become two.
  expect(finds()).toEqual(['cloth', 'cloth', 'mill', 'mill'])
  Object.assign(G.S.vflags, {
    millFixed: true,
    bridgeFixed: true,
    forageDay: G.hooks.dayKey(),
    forageGot: [0],
  })
  G.village.refresh()
  expect(
    finds()
      .filter((kind) => kind !== 'cloth')
      .every((kind) => kind === 'forage'),
  ).toBe(true)
  expect(G.world.ents.find(({ t }) => t === 'v_wheel')!.anim).toBe(true)
})

test('a door tells who is in and who is out', () => {
  const knock = (): string => {
    G.hooks.act(G.world.ents.find(({ id }) => id === 'mill')!)
    return T.said.at(-1)!
  }
  enter(10)
  expect(knock()).toBe('【水磨屋的门虚掩着，田叔出门干活去了。】')
  enter(21)
  expect(knock()).toBe('【水磨屋的窗子亮着，田叔在屋里。】')
  const door = G.world.ents.find(({ id }) => id === 'mill')!
  // With the people gone, the probe can only answer with the door and not with a talk.
  G.village.people = []
  const asked = ([dx, dy, dir]: readonly [number, number, 'up' | 'down']) => {
    T.at(door.x + dx, door.y + dy, dir)
    T.run(0.4)
    return G.player.probe()?.label
  }
  // before it, beside it, and behind the house
  expect(
    (
      [
        [0, 12, 'up'],
        [36, 12, 'up'],
        [0, -88, 'down'],
      ] as const
    ).map(asked),
  ).toEqual(['敲门', undefined, undefined])
  // Compares only the number of routines and villagers, not their names.
  expect(Object.keys(DATA.v115.routines)).toHaveLength(Object.keys(DATA.village.npcs).length)
})
