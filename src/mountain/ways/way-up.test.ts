/*
 * Plays the talks with the smith and a villager and the cutting of the thicket on the village map,
 * and checks what was said, paid and opened. A fresh game on day 10 comes before each test, so the
 * dates inside a test count from there. `t.said` gathers the spoken lines and `t.pick` answers the
 * question that is open, so a pick has to follow the talk that asks it. Progress lives in
 * `G.S.v116`, which the tests partly set by hand to start in the middle of the story.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'

let t: GameTest
beforeEach(() => {
  t = game('yunxi')
  t.date(0, 10)
  // Leaves a line in `t.said`, so that a talk which ends at the desk shows in the count of lines.
  G.serviceDesk.smith = () => void t.said.push('desk')
})
const thicket = (): Entity => G.world.ents.find((e) => e.act === 'thicket')!
const SMITH = { id: 'qintiejiang', x: 66, y: 38 }
const talk = (): void => G.village.talk(SMITH)

test('the smith makes a machete over night; putting it off leaves him free for other talk', () => {
  talk()
  expect(t.said.join()).not.toContain('柴刀')
  G.S.v116.heard['tianshu'] = true
  talk()
  expect(t.said.join()).not.toContain('柴刀') // not before the cat can have one made
  G.S.copper = 100
  t.bag['timber'] = 1
  talk()
  expect(t.said.at(-1)).toBe('订一把铜柴刀（木料 1 · 60 文）')
  // Lines before this one hold the offer itself, so the check after the refusal looks only at what
  // comes later.
  const before = t.said.length
  t.pick('再说')
  expect(t.said.length).toBeGreaterThan(before)
  talk()
  expect(t.said.slice(before).join()).not.toContain('柴刀')

  t.date(0, 11)
  t.bag['timber'] = 0
  G.mountain.smithTalk0180(SMITH)
  t.pick('订')
  expect(t.said.at(-1)).toMatch(/^料不够：木料 0\/1，钱 100\/60/)
  t.bag['timber'] = 1
  G.mountain.smithTalk0180(SMITH)
  t.pick('订')
  // One timber goes and 100 - 60 leaves 40 coppers; the failed try before took neither.
  expect([t.bag['timber'], G.S.copper]).toEqual([0, 40])
  G.mountain.smithTalk0180(SMITH)
  expect(t.said.at(-1)).toBe('柴刀还在炉里，明天来取。')
  t.date(0, 12)
  talk()
  expect([t.bag['copper_machete'], t.bag['pine_torch'], G.S.v116.order.machete]).toEqual([1, 3, 'done'])
})

test('the way up is told only to a cat that has never been there', () => {
  const told = (visited: boolean): boolean => {
    // `heard` is emptied for both calls, or what the first one told could silence the second; only
    // `visited` differs.
    Object.assign(G.S.v116, { saw: true, visited, heard: {} })
    t.said.length = 0
    G.village.talk({ id: 'popo', x: 50, y: 43 })
    return t.said.join().includes('旧路荒了')
  }
  G.errands.addRel('popo', 200)
  expect([told(true), told(false)]).toEqual([false, true])
})

test('he asks about the iron machete until he has an answer, and a week after a no', () => {
  Object.assign(G.S.v116, { visited: true, order: { machete: 'done' } })
  Object.assign(t.bag, { copper_machete: 1, iron_ingot: 1, timber: 1 })
  G.S.copper = 100
  const asks = (): boolean => {
    t.said.length = 0
    talk()
    return t.said.some((line) => line.startsWith('打一把铁柴刀'))
  }
  // the page is closed over the question
  expect([asks(), asks()]).toEqual([true, true])
  t.pick('下回')
  // The no was said on day 10, so day 16 is still within the week and day 17 is the first on which
  // he asks again.
  t.date(0, 16)
  expect(asks()).toBe(false)
  t.date(0, 17)
  expect(asks()).toBe(true)
  t.pick('打')
  expect([t.bag['iron_machete'], t.bag['copper_machete'], asks()]).toEqual([1, 0, false])
})

test('three days of cutting open the way, and the map keeps one way only', async () => {
  expect([G.hooks.label(thicket()), G.world.tileSolid(80, 58)]).toEqual(['荆棘丛', true])
  t.bag['copper_machete'] = 1
  for (const day of [11, 12, 13]) {
    t.date(0, day)
    // Energy is set anew for every day, as one day's cutting uses up all 20.
    G.S.energy = 20
    G.hooks.act(thicket())
    t.pick('砍')
    await vi.advanceTimersByTimeAsync(2000)
    expect(G.S.energy).toBe(0)
    // A second try on the same day has to be refused; after the third day there is nothing left to
    // cut.
    if (day < 13) G.hooks.act(thicket())
    if (day < 13) expect(t.said.at(-1)).toContain('爪子都酸了')
  }
  expect([G.S.v116.thicket, G.world.tileSolid(80, 58), t.said.at(-1)]).toEqual([
    3,
    false,
    '【往南走，就上山了。】',
  ])
  G.world.load('yunxi')
  // With `saw` unset the cat could remark on the thicket again, so its silence shows that the
  // reloaded map is open.
  G.S.v116.saw = false
  t.at(80.9 * 32, 58 * 32)
  G.world.update(0.02)
  expect(t.said.at(-1)).not.toContain('太密了')
  expect(G.world.map!.triggers.filter(({ warp }) => warp.map === 'houshan')).toHaveLength(1)
  expect(G.world.rectBlocked(G.player.collider(80.9 * 32, 59.6 * 32))).toBe(false)
})
