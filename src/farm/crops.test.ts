/*
 * Plays the farming rules through the real game object: sowing dates, forecasts, growth by night,
 * winter, frost and harvest. `beforeEach` makes a new game for each test, and beds are mostly put
 * straight into the soil with `Y.till`. Tests then move the date or pass nights and compare the
 * soil, the bag and the messages with exact numbers.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../tests/support/game'
import { DATA } from '../data'
import { G } from '../game'
import type { Crop } from '../core/saves/state'

let Y: GameTest
beforeEach(() => {
  Y = game()
})
const [SPRING, SUMMER, AUTUMN, WINTER] = [0, 1, 2, 3]
/**
 * Returns the bed, so that a test can wet it or change its crop between nights.
 */
const plant = (crop: string, wet = true) => {
  const soil = Y.till(10, 30, { wet })
  expect(G.farm.plant(10, 30, `seed_${crop}`)).toBe('ok')
  return soil
}

// The number is the last day of the season on which sowing still pays; 0, as for cucumber in
// winter, means no day does.
test.each([
  ['radish', SPRING, 24],
  ['radish', AUTUMN, 20],
  ['bokchoy', SPRING, 23],
  ['strawberry', SPRING, 20],
  ['soybean', SPRING, 28],
  ['soybean', SUMMER, 18],
  ['watermelon', SUMMER, 16],
  ['pumpkin', AUTUMN, 12],
  ['buckwheat', AUTUMN, 17],
  ['napa', AUTUMN, 28],
  ['wheat', AUTUMN, 28],
  ['rapeseed', AUTUMN, 22],
  ['spinach', AUTUMN, 28],
  ['spinach', WINTER, 12],
  ['millet', SUMMER, 28],
  ['cucumber', WINTER, 0],
])('%s sown in season %i ripens when sown by day %i', (crop, season, day) => {
  // The year matters: in the first, radish may be sown in autumn until day 21, here only until day
  // 20.
  G.S.year = 2
  expect(G.term.lastSow(crop, season)).toBe(day)
})

test('watered daily, a crop sown by the last day named ripens as foretold but for cold nights; only what won’t ripen is given up', () => {
  const hazards = [
    { cold: 8, frost: 24 },
    { cold: 4, frost: 27 },
    { cold: 12, frost: 24 },
    { cold: 4, frost: 25 },
  ]
  // Hazards are keyed by year, counted from 1.
  G.S.v115.hz = Object.fromEntries(hazards.map((hazard, i) => [i + 1, hazard]))
  // nobody looks at the yard meanwhile
  G.world.load = () => {}
  interface Sown {
    what: string
    late: number
    crop: Crop
    on: number
    foretold: number
    warned: boolean
    took?: number
    givenUp?: boolean
  }
  // One entry for each sowing. The last year with hazards gets no new ones; it only gives earlier
  // sowings time to finish.
  const sown: Sown[] = []
  const last = hazards.length
  for (let night = 0; G.S.year < last || G.S.season < AUTUMN; night++) {
    const { year, season, day } = G.S
    for (const [i, id] of Object.keys(DATA.crops).entries()) {
      const late = day - G.term.lastSow(id)
      if (year === last || !G.term.sowSeasons(id).includes(season) || late < 0 || late > 4) continue
      // The column stands for the crop and the row for season and lateness, so no two sowings of a
      // year share a tile: autumn, three days late, is row 3 + 10 + 3 = 16.
      const soil = Y.till(3 + i, 3 + 5 * season + late)
      G.farm.plant(3 + i, 3 + 5 * season + late, `seed_${id}`)
      const crop = soil.crop!
      const warned = G.risks.warnings().includes('frost')
      const foretold = G.fieldCare.daysLeft(crop)
      sown.push({ what: `${id} ${season}`, late, crop, on: night, foretold, warned })
    }
    // Asked before every night and never taken back: one forecast below 0 marks the crop as given
    // up for good.
    for (const one of sown) if (!one.crop.dead) one.givenUp ||= G.fieldCare.daysLeft(one.crop) < 0
    // Watering has to come before the night, since growth goes by the water a bed goes to sleep
    // with.
    for (const soil of Object.values(G.S.farm.soil)) soil.wet = true
    Y.night()
    // Keeps the first ripe night only. Sown on night 5 and ripe after night 8 makes 8 + 1 - 5 = 4
    // nights.
    for (const one of sown) if (one.crop.stage === 3 && !one.crop.dead) one.took ??= night + 1 - one.on
  }
  const intime = sown.filter(({ late }) => !late)
  // Without enough sowings, the empty lists expected below would prove nothing.
  expect(intime.length).toBeGreaterThan(75)
  // Cold may delay a crop by up to two nights; ripening earlier than foretold fails as well.
  expect(intime.filter(({ took = 0, foretold }) => ![0, 1, 2].includes(took - foretold))).toEqual([])
  // nobody learns from it when the cold will come
  const unwarned = intime.filter(({ warned }) => !warned)
  // Equal sizes mean one forecast for each crop and season. Were radish foretold 4 nights in one
  // year and 5 in another, there would be two pairs for one name.
  expect(new Set(unwarned.map(({ what, foretold }) => `${what} ${foretold}`)).size).toBe(
    new Set(unwarned.map(({ what }) => what)).size,
  )
  // Collects the contradictions: crops that ripened after being given up, and crops that did
  // neither.
  expect(sown.filter(({ took, givenUp }) => !took !== !!givenUp)).toEqual([])
  // a late one is a gamble on the frost
  const late = sown.filter((one) => one.late && one.what === `pumpkin ${AUTUMN}`)
  // At least one late pumpkin has to ripen, so sowing late isn't hopeless in every year.
  expect(late.map(({ took }) => !!took)).toContain(true)
})

test('in the first year no frost kills, so the last day to sow comes later; from winter on the next year’s counts', () => {
  const days = () => ['radish', 'pumpkin', 'buckwheat'].map((id) => G.term.lastSow(id, AUTUMN))
  expect(days()).toEqual([21, 13, 18])
  G.S.season = WINTER
  expect(days()).toEqual([20, 12, 17])
})

test('a frost counts once it is announced, and not for a bed under its mat tonight', () => {
  G.S.v115.hz = { 1: { cold: 0, frost: 24 } }
  const left = (day: number, days: number, frost?: number, covered?: boolean) => {
    Y.date(AUTUMN, day)
    // A new object for each call, so the forecast kept for another crop is never returned.
    const crop = { id: 'pumpkin', days, stage: 2, frost } as Crop
    return G.fieldCare.daysLeft(crop, covered)
  }
  // From 8 days grown, 4 are left. On day 21, with 9 grown, it is still 4 instead of 3, because
  // the frost now costs a night. On day 23 the mat saves that night: 1 instead of 2.
  expect([left(20, 8), left(21, 9), left(23, 11), left(23, 11, 0, true)]).toEqual([4, 4, 2, 1])
  // With one frost behind it, the crop won't ripen uncovered; under the mat it needs just the 2
  // days it lacks.
  expect([left(25, 10, 1), left(25, 10, 1, true)]).toEqual([-1, 2])
})

test('a ripening date plays through the seasons', () => {
  const { simulate } = G.term
  expect(simulate('radish', SPRING, 24)).toMatchObject({ ok: true, season: SPRING, day: 28 })
  expect(simulate('radish', SPRING, 25)).toEqual({ ok: false, n: 4 })
  // 12 nights to the end of autumn, 28 of winter and 27 of spring make 67.
  expect(simulate('wheat', AUTUMN, 16)).toEqual({ ok: true, season: SPRING, day: 27, n: 67 })
  expect(simulate('wheat', AUTUMN, 28)).toMatchObject({ season: SUMMER, day: 11 })
  expect(simulate('napa', AUTUMN, 28)).toMatchObject({ season: WINTER, day: 16 })
  expect(simulate('spinach', WINTER, 12)).toMatchObject({ season: WINTER, day: 28 })
})

test('crops grow by the water they went to sleep with, not by the new day', () => {
  const soil = plant('radish', false)
  Y.night('rain')
  // The rain wets the bed only after growth was reckoned, so the crop hasn't gained a day yet.
  expect(soil).toMatchObject({ wet: true, crop: { days: 0, stage: 0 } })
  Y.night('sun')
  expect(soil).toMatchObject({ wet: false, crop: { days: 1, stage: 1 } })
  for (let i = 0; i < 3; i++) {
    soil.wet = true
    Y.night()
  }
  expect(soil.crop).toMatchObject({ days: 4, stage: 3 })
  // Growing alone takes nothing from the soil.
  expect(soil.fert).toBe(50)
})

test('winter: hardy crops grow half a day unwatered, others rest or die', () => {
  Y.date(AUTUMN, 28)
  const napa = Y.till(1, 1, { crop: { id: 'napa', days: 7.5, stage: 2, ls: AUTUMN, sn: 0 } })
  const rapeseed = Y.till(2, 1, { crop: { id: 'rapeseed', days: 3, stage: 1, ls: AUTUMN, sn: 0 } })
  const pumpkin = Y.till(3, 1, { crop: { id: 'pumpkin', days: 3, stage: 1, ls: AUTUMN, sn: 0 } })
  Y.night()
  // Half a day takes napa from 7.5 to 8, just enough for stage 3.
  expect([napa.crop?.stage, napa.crop?.days, napa.wet]).toEqual([3, 8, true])
  expect([rapeseed.crop?.days, G.fields.cropCol(rapeseed.crop!)]).toEqual([3, 4])
  expect(G.fields.cropCol(pumpkin.crop!)).toBe(5)
})

test('radish dies in summer although autumn is one of its seasons', () => {
  Y.date(SPRING, 28)
  const soil = plant('radish')
  Y.night()
  // A dead crop stays in its bed with a mark on it; the night doesn't clear it away.
  expect(soil.crop?.dead).toBe(true)
})

test('sowing: refused out of season, warned when too late', async () => {
  const { vi } = await import('vitest')
  Y.till(10, 30)
  expect(G.farm.plant(10, 30, 'seed_cucumber')).toBe('season')
  // This tile was never tilled: a missing bed gets the same answer as a taken one.
  expect(G.farm.plant(11, 30, 'seed_radish')).toBe('occupied')
  Y.date(SPRING, 25)
  expect(G.farm.plant(10, 30, 'seed_radish')).toBe('ok')
  // The warning is shown 350 ms after sowing, so the timers have to be moved on first.
  vi.advanceTimersByTime(350)
  expect(Y.said).toEqual(['种下了，可萝卜已经来不及在换季前长成（本季最晚 廿四 播）。'])
})

test('a picked cucumber bears again after three wet nights', () => {
  Y.date(SUMMER, 10)
  const soil = plant('cucumber')
  Object.assign(soil.crop!, { days: 6, stage: 3 })
  expect(G.farm.harvest(10, 30)).toBe(true)
  // Picking sets the plant back to 3 of its 6 days, hence the three wet nights.
  expect(soil.crop).toMatchObject({ days: 3, stage: 2, picked: true })
  for (let i = 0; i < 3; i++) {
    soil.wet = true
    Y.night()
  }
  expect(soil.crop).toMatchObject({ stage: 3 })
  expect(soil.crop).not.toHaveProperty('picked')
})

test('seeds tell when to sow them', () => {
  Y.date(SPRING, 5)
  expect(DATA.items.seed_cucumber!.desc).toBe('6 天成熟，摘后 3 天再结。宜播：立夏–小暑。夏季才能播。')
  expect(DATA.items.seed_radish!.desc).toBe('4 天成熟。宜播：立春–谷雨、立秋–秋分。本季最晚 廿四 播种。')
})

test('harvest by fertility: yield, quality and what the soil keeps', () => {
  const reap = (crop: string, fert: number) => {
    const tally = { n: new Set<number>(), fine: 0, all: 0, left: 0 }
    for (let i = 0; i < 300; i++) {
      // The bag is emptied before every harvest, because its content is read as the yield of that
      // one.
      for (const id of Object.keys(Y.bag)) delete Y.bag[id]
      const soil = Y.till(5, 5, { fert, crop: { id: crop, days: 20, stage: 3 } })
      expect(G.farm.harvest(5, 5)).toBe(true)
      const plain = Y.bag[crop] ?? 0
      const fine = Y.bag[`${crop}_q`] ?? 0
      tally.n.add(plain + fine)
      tally.fine += fine
      tally.all += plain + fine
      tally.left = soil.fert!
    }
    return { n: [...tally.n].sort(), fine: tally.fine / tally.all, left: tally.left }
  }
  const rich = reap('radish', 75)
  expect(rich).toMatchObject({ n: [1, 2], left: 65 })
  // One digit of precision lets the share of fine ones lie within 0.05 of 0.3.
  expect(rich.fine).toBeCloseTo(0.3, 1)
  expect(reap('radish', 25)).toEqual({ n: [1], fine: 0, left: 15 })
  expect(reap('soybean', 20)).toEqual({ n: [1, 2], fine: 0, left: 20 })
  expect(reap('soybean', 50)).toMatchObject({ n: [2], left: 50 })
  // Radish takes 10 from the soil, but fertility stops at 0.
  expect(reap('radish', 5).left).toBe(0)
})

test('a harvest that finds no room changes nothing', () => {
  const soil = Y.till(5, 5, { crop: { id: 'watermelon', days: 12, stage: 3 } })
  G.load.room = () => 1
  expect(G.farm.harvest(5, 5)).toBe(false)
  // With room enough to carry it, the second refusal can only come from the bag.
  G.load.room = () => 9
  G.safeStore.fits = () => false
  expect(G.farm.harvest(5, 5)).toBe(false)
  expect(soil).toMatchObject({ fert: 50, crop: { id: 'watermelon' } })
  expect(Y.bag).toEqual({})
  expect(Y.said).toEqual(['这么大个，得腾出两件的位置才抱得动。', '行囊满了，腾个格子再收。'])
})
