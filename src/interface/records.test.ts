/*
 * Checks which fish bite under given conditions, what the codex remembers, which lines the morning
 * note holds and when that note appears. After `game()` the tests write straight into `G` and then
 * call the functions, so a case sets the fields it needs and inherits the rest from the case
 * before.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../tests/support/game'
import { DATA } from '../data'
import { G } from '../game'
import { biting, codexRecord, fillFromOlderRecords } from './guide/codex'
import { dayLines } from './guide/morning-note'

test('a kind of fish bites in its own water, season, hour, weather and days', () => {
  game()
  const cases: [hour: number, day: number, weather: string, row: number, fish: string, bites: boolean][] = [
    [7, 1, 'sun', 21.9, 'fish_minnow', true],
    [7, 1, 'sun', 22, 'fish_minnow', false],
    [25.5, 3, 'rain', 30, 'fish_catfish', true],
    [25.5, 3, 'rain', 30, 'fish_crucian', true],
    [12, 19, 'sun', 30, 'fish_mandarin', false],
    [12, 20, 'sun', 30, 'fish_mandarin', true],
  ]
  for (const [hour, day, weather, row, fish, bites] of cases) {
    // Minutes run on past midnight: hour 25.5 is minute 1530 of the same day, not minute 90 of the
    // next.
    Object.assign(G.S, { minutes: hour * 60, day, weather })
    // Rows are tiles of 32 pixels: 21.9 puts the bob at y 700.8, just short of row 22, where the
    // minnow no longer bites.
    G.fishing.bob = { x: 0, y: row * 32 }
    const found = biting(G.codex.regOf()).some(({ id }) => id === fish)
    expect(found, `${fish} ${hour} ${day} ${row}`).toBe(bites)
  }
  Object.assign(G.S, { season: 9 })
  expect(G.fishing.pick().id, 'something always bites').toMatch(/^fish_/)
})

test('the codex keeps what the cat ever had, and counts catches, not purchases', () => {
  const t = game()
  G.inv.add('fish_carp')
  // Two calls make a count of 2, so the second argument isn't added to the number of catches.
  G.inv.hold182('fish_crucian', 2)
  G.inv.hold182('fish_crucian')
  expect(codexRecord(G.S)).toEqual({ got: { fish_carp: 1, fish_crucian: 1 }, fish: { fish_crucian: 2 } })
  expect(t.said).toEqual(['图鉴新添：鲤鱼', '图鉴新添：鲫鱼'])
  // The empty slot must be passed over; the bag, the shipped goods and the granary bring one new
  // id apiece.
  Object.assign(G.S, { inv: [null, { id: 'hoe', n: 1 }], shipped: [{ id: 'radish', n: 1 }] })
  G.S.farm.granary = { soybean: 3 }
  fillFromOlderRecords()
  expect(Object.keys(codexRecord(G.S).got)).toEqual(['fish_carp', 'fish_crucian', 'hoe', 'radish', 'soybean'])
})

test('the morning tells what the day holds, once each and in six lines at most', () => {
  const t = game()
  Object.assign(G.S, { vrel: {}, flags: { deedReceived: true } })
  t.date(0, 4)
  const lines = () => dayLines().map(([, , text]) => text)
  t.date(0, 4)
  // Same days and stage, but one tile is dry: the watered radish alone counts as ripe tomorrow.
  t.till(3, 3, { crop: { id: 'radish', days: 3, stage: 2 }, wet: true })
  t.till(3, 4, { crop: { id: 'radish', days: 3, stage: 2 } })
  expect(lines()).toEqual(['明天村里逢五赶集。', '地里有 1 格作物明天成熟。'])
  t.till(3, 5, { crop: { id: 'radish', days: 4, stage: 3 } })
  t.till(3, 6, { crop: { id: 'radish', days: 4, stage: 3, dead: true } })
  expect(lines().slice(1)).toEqual(['地里有 1 格作物熟了，可以收了。', '有 1 格作物枯了，记得清掉。'])
  t.date(0, 28)
  expect(lines()).not.toContain('明天村里逢五赶集。')
  const doomed = [0, 1, 2, 3].map((season) => {
    t.date(season, 28)
    G.S.farm.soil = {}
    Object.keys(DATA.crops).forEach((id, x) => {
      if (DATA.crops[id]!.seasons.includes(season))
        t.till(x, 3, { crop: { id, days: 99, stage: 3, ls: season, sn: 0 } })
    })
    // The warning is read before the night and compared with what the night then kills, names and
    // order included, so forecast and withering can't drift apart.
    const [warning] = lines()
    t.night()
    const dead = Object.values(G.S.farm.soil).flatMap(({ crop }) =>
      crop?.dead ? DATA.crops[crop.id]!.name : [],
    )
    expect(warning).toContain(`：${dead.join('、')}过不了今夜`)
    return dead.length
  })
  expect(Math.min(...doomed)).toBeGreaterThan(0)
  G.S.farm.soil = {}
  t.date(0, 1, 2)
  // Seven events and the solar term make eight lines; the last two must fall away.
  G.calendar.events = () => [...'一二二三四五六七'].map((text) => ['shi', '时', text])
  expect(lines()).toEqual(['今天交「立春」节气。', '一', '二', '三', '四', '五'])
})

test('the morning note waits while something is being placed, but not until noon', () => {
  const t = game()
  let shown = 0
  G.fieldCare.showRemind = () => void shown++
  Object.assign(G.player, { state: 'move', idleT: 9 })
  for (const [seconds, notes] of [
    [20, 1],
    [60, 0],
  ] as const) {
    // Freed after 20 seconds, the note comes within the next 6; after 60 it has been given up.
    t.slots({ id: 'pc_fence', n: 9 })
    shown = 0
    G.fieldCare.schedule()
    vi.advanceTimersByTime(seconds * 1000)
    expect(shown).toBe(0)
    t.slots()
    vi.advanceTimersByTime(6000)
    expect([seconds, shown]).toEqual([seconds, notes])
  }
})
