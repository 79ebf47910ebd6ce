/*
 * Plays the farm hazards out in a simulated game: standing water, cold snaps, frost, bugs,
 * drought, midday heat and damp grain, and then the warnings and calendar marks that announce
 * them. A test sets the date, lays out beds, lets nights or minutes pass through the helper and
 * reads the outcome from the fields of soil, crop and saved state. The helper and the global state
 * are shared, so both are set up again before a test; inside a test the steps build on each other
 * and their order counts.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../tests/support/game'
import type { Crop, Soil } from '../../core/saves/state'
import { DATA } from '../../data'
import type { WeatherCode } from '../../data/types'
import { G } from '../../game'

let Y: GameTest
beforeEach(() => {
  Y = game()
  G.S.recipes = ['canal', 'mie']
  // Pins the hazard days by year, since the dates below are counted from them: cold 8 means cold
  // mornings on spring 8 and 9, frost 24 means autumn 24, 26 and 28. A cold of 0 is a year without
  // a snap.
  G.S.v115.hz = { 1: { cold: 8, frost: 24 }, 2: { cold: 8, frost: 24 }, 3: { cold: 0, frost: 27 } }
})
/**
 * Tills in row 9, so beds differ by column alone. The crop argument is merged into the default
 * crop, while the soil argument is spread last and would replace a default such as wet.
 */
const bed = (tx: number, id = 'radish', more: Partial<Soil> = {}, crop: Partial<Crop> = {}) => {
  const { season } = G.S
  return Y.till(tx, 9, { wet: true, crop: { id, days: 1, stage: 1, ls: season, sn: 0, ...crop }, ...more })
}
const told = (): string => G.ui.toastLater ?? ''

test('standing rain: the second rainy day drowns what no canal drains but for a paddy, and never in the first year', () => {
  Y.canal(30, 32, 9)
  for (const [year, fates] of [
    [2, [undefined, undefined, undefined, true]],
    [1, [undefined, undefined, undefined, undefined]],
  ] as const) {
    Y.date(0, 6, year)
    // The second pass runs in the same game, so the run of rainy days and the log of the first
    // must be cleared or they would carry over.
    Object.assign(G.S.v115, { rainRun: 0, log: {} })
    const field = bed(9)
    // One bed lies two tiles from the canal's end at 30 and is still drained; the other, far from
    // it, is spared as a paddy.
    const safe = [bed(28), bed(12, 'radish', { paddy: 1 })]
    const seen: unknown[] = []
    G.S.weather = 'rain'
    for (let n = 0; n < 4; n++) {
      // watered, and yet it doesn't grow while water stands
      Y.night('rain')
      seen.push(field.crop!.dead)
    }
    expect(seen).toEqual(fates)
    // Four nights add a single day of growth to the flooded crop, 1 to 2, while the two spared
    // ones reach 4.
    expect([field.r?.pud, field.crop!.poor, field.crop!.days]).toEqual([3, true, 2])
    for (const { r, crop } of safe)
      expect([r?.pud, crop!.poor, crop!.days]).toEqual([undefined, undefined, 4])
    expect(G.S.v115.log[`y${year}`]).toEqual({ pud: 1 })
    // One dry night is not enough: the level stays at 3 and is gone after the second.
    Y.night('sun')
    expect(field.r?.pud).toBe(3)
    Y.night('sun')
    expect(field.r?.pud).toBeUndefined()
  }
  expect(told()).toContain('地里汪了水')
})

test('rain outside its terms leaves the water standing as high as it was', () => {
  Y.date(0, 8, 2, ['rain'])
  const soil = Y.till(9, 9, { r: { pud: 2 } })
  G.S.v115.rainRun = 3
  // By spring 11 rain adds nothing to standing water, but it doesn't drain it either: level 2
  // stays 2 despite a run of three rainy days.
  Y.date(0, 11, 2, ['rain'])
  Y.night('rain')
  expect(soil.r?.pud).toBe(2)
})

test('the calendar names the evening on which a mat still helps', () => {
  // Rows are season, today and the day looked up. Today decides the wording: on spring 7 there is
  // an evening left to cover seedlings, on 8 the second cold morning is still ahead, on 9 nothing
  // is left to do. After autumn 28 no frost follows.
  const marks = [
    [0, 7, 8],
    [0, 8, 8],
    [0, 9, 9],
    [2, 23, 24],
    [2, 24, 24],
    [2, 28, 28],
  ].map(([season, today, day]) => {
    Y.date(season!, today!, 2)
    return G.risks.riskOn(season!, day!)[0]![1]
  })
  expect(marks).toEqual([
    '清晨倒春寒：头天傍晚给幼苗盖草帘',
    '今早倒春寒，明早还有：今晚给幼苗盖草帘',
    '今早倒春寒',
    '清晨初霜：不耐霜的菜头天抢收或盖草帘',
    '今早下了霜，后天清早还有一场',
    '今早下了霜',
  ])
})

test('a cold snap holds seedlings back, frost the tender crops; a mat saves them and comes back', () => {
  Y.date(0, 7, 2)
  // The three differ in one respect at a time: a bare seedling, one under a mat, and one already
  // at stage 2, which the cold doesn't touch.
  const [bare, covered, grown] = [
    bed(9),
    bed(10, 'radish', { r: { mat: true } }),
    bed(11, 'radish', {}, { stage: 2 }),
  ]
  Y.night()
  expect(bare!.crop).toMatchObject({ cold: 1, chillUntil225: 112 + 8, days: 1 })
  expect([covered!.crop!.cold, covered!.crop!.days, grown!.crop!.cold]).toEqual([undefined, 2, undefined])
  // The used mat is back in the bag and off the soil. The frost day holds the key of a cold
  // morning, 2008 for spring 8 of year 2, and goes back to -1 once the snap is over.
  expect([Y.bag['straw_mat'], covered!.r?.mat, G.S.v115.frostDay]).toEqual([1, undefined, 2008])
  expect(told()).toContain('草帘盖着的 1 格苗平平安安过了一夜。')
  Y.night()
  expect(bare!.crop).toMatchObject({ cold: 2, poor: true })
  Y.night()
  expect([bare!.crop!.cold, G.S.v115.frostDay]).toEqual([2, -1])

  Y.date(2, 23, 2)
  const [pumpkin, napa, wheat] = [bed(12, 'pumpkin'), bed(13, 'napa'), bed(14, 'wheat')]
  Y.night()
  expect(pumpkin!.crop).toMatchObject({ frost: 1, poor: true })
  expect([napa!.crop!.frost, wheat!.crop!.frost]).toEqual([undefined, undefined])
  // This night leads to autumn 25, between two frosts, so the pumpkin lives on. The next leads to
  // 26, and its second frost kills it.
  Y.night()
  expect(pumpkin!.crop!.dead).toBeUndefined()
  Y.night()
  expect(pumpkin!.crop!.dead).toBe(true)
})

test('bugs start beside weeds only, spoil the harvest and flee from ash', () => {
  Y.date(0, 15, 2)
  G.S.farm.debris = [{ t: 'weed1', tx: 10, ty: 10 }]
  const [near, far] = [bed(9), bed(12)]
  // Bugs come by chance, so the night is repeated up to 40 times. Date and dryness are put back
  // for a new try, and the weed at 10,10 touches the near bed diagonally but not the one at 12.
  for (let n = 0; n < 40 && !near!.r?.bug; n++) {
    near!.wet = false
    Y.night()
    Y.date(0, 15, 2)
  }
  expect([near!.r?.bug, near!.crop!.nq, far!.r?.bug]).toEqual([1, true, undefined])
  // The count rises by one a night, and the crop is still unspoiled at 1, 2 and 3; at 4 it turns
  // poor.
  for (let n = 0; n < 3; n++) {
    expect(near!.crop!.poor).toBeUndefined()
    Y.night()
  }
  expect([near!.r?.bug, near!.crop!.poor]).toEqual([4, true])
  Y.bag['ash'] = 1
  expect(G.hooks.preview('ash', 9, 9)).toMatchObject({ ok: true, kind: 'ash' })
  expect(G.hooks.useItem({ id: 'ash', n: 1 }, 9, 9)).toBe(true)
  // Ash drives the bugs off and is used up, but a crop that has turned poor stays poor. On the bed
  // without bugs the same item counts as fertilizer again.
  expect([near!.r?.bug, near!.crop!.nq, near!.crop!.poor, Y.bag['ash']]).toEqual([
    undefined,
    undefined,
    true,
    0,
  ])
  expect(G.hooks.preview('ash', 9, 9)?.kind).toBe('fert')
})

test('a poor crop is harvested as from poor soil, the soil itself keeps its strength', () => {
  const soil = bed(9, 'soybean', { fert: 90 }, { stage: 3, poor: true })
  G.fields.harvest(9, 9)
  expect([Y.bag['soybean'], soil.fert]).toEqual([1, 90])
  const left = bed(10, 'soybean', { fert: 90 }, { stage: 3, poor: true })
  // With no room in the bag the harvest is refused, and must leave the strength of the soil and
  // the stage of the crop as they were.
  G.load.room = () => 0
  expect([G.fields.harvest(10, 9), left.fert, left.crop!.stage]).toEqual([false, 90, 3])
})

test('in the dog days the sun dries at two what no running canal touches; watered again it is safe', () => {
  Y.date(1, 21, 2)
  Y.canal(49, 45, 9)
  // The canal ends at 45, so 44 touches it and 43 is two tiles off. Against drought two tiles are
  // too far, although that distance was enough for draining.
  const [dry, beside, two] = [20, 44, 43].map((tx) => bed(tx, 'cucumber'))
  G.S.minutes = 839
  G.world.update(0.1)
  expect(dry!.wet).toBe(true)
  G.S.minutes = 840
  G.world.update(0.1)
  expect([dry!.wet, dry!.r?.crack, beside!.wet, two!.wet]).toEqual([false, true, true, false])
  expect(Y.said.at(-1)).toBe('晌午一过，2 格地晒干裂了口。挨着有水的渠的地没事。')
  // Watering after the hour has struck holds: the next update doesn't dry the bed a second time,
  // and the night clears the crack without counting a dry day.
  dry!.wet = true
  G.world.update(0.1)
  Y.night()
  expect([dry!.wet, dry!.r?.dry, dry!.r?.crack]).toEqual([false, undefined, undefined])
  for (const [nights, poor, dead] of [
    [2, undefined, undefined],
    [3, true, undefined],
    [4, true, undefined],
    [5, true, true],
  ] as const) {
    // Stops at a dead crop as well, so that the loop ends even if the count should not reach its
    // goal. Poor begins at three dry nights, death at five.
    while ((dry!.r?.dry ?? 0) < nights && !dry!.crop!.dead) Y.night()
    expect([dry!.crop!.poor, dry!.crop!.dead]).toEqual([poor, dead])
  }
})

test('the midday heat costs energy out of doors until the cat has rested', () => {
  Y.date(1, 16, 1)
  // Energy is put back to 50 first, so one measurement doesn't disturb the next: 4 spent costs 5
  // in the heat.
  const cost = (): number => {
    G.S.energy = 50
    G.inv.spend(4)
    return 50 - G.S.energy
  }
  const hot = (change: object): boolean => {
    Object.assign(G.S, { minutes: 720, weather: 'sun', season: 1 }, change)
    return G.risks.hot()
  }
  expect([
    hot({}),
    hot({ minutes: 659 }),
    hot({ minutes: 900 }),
    hot({ weather: 'rain' }),
    hot({ season: 0 }),
  ]).toEqual([true, false, false, false, false])
  // The last probe left the season at spring, so the hot noon has to be set up again.
  hot({})
  expect(cost()).toBe(5)
  G.world.map!.outdoor = false
  expect(cost()).toBe(4)
  G.world.map!.outdoor = true
  G.S.v115.nap = G.hooks.dayKey()
  expect(cost()).toBe(4)
})

test('grain in the bag turns damp on a rainy night of early autumn, once', () => {
  Y.date(2, 12, 1, ['rain', 'rain'])
  G.S.inv = [{ id: 'soybean', n: 12 }, null, { id: 'wheat_q', n: 2 }, { id: 'radish', n: 3 }]
  Y.night('rain')
  // The second rainy night finds no dry grain left, so the log stays at 12 + 2 = 14. The radishes
  // don't count as grain, and the empty slot stays empty.
  Y.night('rain')
  expect(G.S.inv.map((s) => s?.id)).toEqual(['soybean_damp', undefined, 'wheat_q_damp', 'radish'])
  expect(told()).toContain('身上的 14 斛粮淋了雨夜的潮气，成了潮粮。')
  expect(DATA.items['wheat_q_damp']).toMatchObject({ name: '潮上品小麦', dry: 'wheat_q', base: 'wheat' })
  expect(G.S.v115.log['y1']!['damp']).toBe(14)
})

test('warnings come before the hazard, and each villager tells one thing once', () => {
  const warned = (year: number, season: number, day: number, ...sky: WeatherCode[]): string => {
    Y.date(season, day, year, sky.length ? sky : undefined)
    return G.risks.warnings().join()
  }
  const cases: [string, string][] = [
    [warned(2, 0, 5), ''],
    [warned(2, 0, 6), 'cold'],
    [warned(2, 0, 9), 'cold'],
    [warned(2, 0, 10), ''],
    [warned(3, 0, 9), ''],
    [warned(2, 0, 24, 'sun', 'rain', 'rain'), 'pud'],
    [warned(2, 0, 24, 'rain', 'sun', 'rain'), ''],
    [warned(2, 1, 16), 'heat'],
    [warned(2, 1, 21), 'dry,heat'],
    [warned(2, 2, 12, 'sun', 'rain', 'sun'), 'damp'],
    [warned(2, 2, 21), 'frost'],
    [warned(2, 3, 1), 'night'],
  ]
  expect(cases.map(([found]) => found)).toEqual(cases.map(([, expected]) => expected))

  Y.date(1, 13, 2, ['rain', 'rain', 'sun'])
  const first = G.risks.news('tianshu')!
  expect(first).toMatchObject({ key: 'w:pud:2:8', line: DATA.v115.warn.pud.line })
  // Marking the key as told moves the same villager on to the next piece of news, the festival.
  G.S.v115.told[first.key] = true
  expect(G.risks.news('tianshu')?.festival?.name).toBe('夏至')
  expect(G.risks.news('afu')).toBeNull()
})

test('the calendar marks hazards of this year once they are foretold, festivals once known', () => {
  const seals = (season: number, day: number): string =>
    G.calendar
      .events(season, day)
      .map(([, glyph]) => glyph)
      .join('')
  Y.date(0, 5, 1)
  G.scrolls = { fair: () => {} } as typeof G.scrolls
  Object.assign(G.market, { merchantPrice: () => 1, payTax: () => true })
  Object.assign(G.villageLife, { life: {} })
  expect([seals(0, 8), seals(0, 20)]).toEqual(['', '鱼'])
  // One day later the snap on 8 is two days off, and its marks appear.
  Y.date(0, 6, 1)
  expect([seals(0, 8), seals(0, 9), seals(0, 10)]).toEqual(['险', '险', '时'])
  G.S.v115.known['fest_清明'] = true
  expect(seals(0, 20)).toBe('鱼约')
  G.S.flags['deedReceived'] = true
  G.S.vrel['qianzhanggui'] = { met: true }
  Y.date(2, 21, 2)
  expect([24, 25, 26, 28].map((day) => seals(2, day))).toEqual(['险税', '集粮', '险粮', '险'])
  expect([seals(0, 8), seals(3, 25), seals(3, 15)]).toEqual(['', '集粮', '集节'])
  expect(G.calendar.events(3, 25)[0]![2]).toBe('年货集：价比平日高两成')
  bed(9, 'wheat', {}, { days: 0, stage: 0 })
  expect(Object.entries(G.calendar.ripeMap())).toEqual([['1-4', { wheat: 1 }]])
})
