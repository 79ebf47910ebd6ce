/*
 * Decides on which days cold and frost strike, and tells the rest of the game what threatens now
 * or on a given day. The days of a year are rolled on first request and kept in the saved record,
 * so every later question gets the same answer. From them, the solar term and the forecast come
 * the list of current warnings and the notes that are woven into the calendar's marks together
 * with the festivals.
 */
import { SPRING, AUTUMN, WINTER } from '../../data/seasons'
import { join } from '../../core/join'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { flourLeft } from '../../village/quests/flour'
import type { Hazard, Mark, Risks, Warning } from '../calendar.types'
import { frostOn, snapOn } from './frosts'
import { riskRecord } from './risk.state'

/**
 * Both ends can come up: for [3, 5], a roll of 0 gives 3 and one of 0.99 gives 3 + 2 = 5.
 */
const oneOf = ([first, last]: readonly [number, number]): number =>
  first + Math.floor(random() * (last - first + 1))

function roll(year: number): Hazard {
  const { cold, frost, firstYear } = DATA.v115.risk
  const snap = random() < cold.chance * (year === 1 ? firstYear : 1)
  // A cold day of 0 means a year without a cold snap, which is why the checks ask for `cold > 0`.
  return { cold: snap ? oneOf(cold.day) : 0, frost: oneOf(frost.day) }
}
const hz: Risks['hz'] = (year = G.S.year) => {
  const known = riskRecord().hz
  // Rolling anew would move a hazard that has already been announced.
  return (known[year] ??= roll(year))
}
const coldMorning: Risks['coldMorning'] = (year, season, day) => snapOn(G.risks.hz(year), season, day)
const frostMorning: Risks['frostMorning'] = (year, season, day) => frostOn(G.risks.hz(year), season, day)

/** The hazard's warning time has begun; only asked in its own season. */
const snapWarned = (): boolean => {
  // With a snap on day 10 and a warning time of 3, this holds from day 7 on. It has no end of its
  // own; the list of warnings stops the cold after day 11, its second morning.
  const { cold } = G.risks.hz()
  return G.S.season === SPRING && cold > 0 && G.S.day >= cold - DATA.v115.risk.cold.warn
}
const frostWarned = (): boolean =>
  G.S.season === AUTUMN && G.S.day >= G.risks.hz().frost - DATA.v115.risk.frost.warn

function warnings0(): Warning[] {
  const { risk } = DATA.v115
  const [today, tomorrow, after] = G.term.forecast().map(({ wx }) => wx === 'rain')
  const term = G.term.idx()
  // The order matters: villagers tell the first of these that is theirs and still new, and the
  // date card shows the first one. Standing water needs rain tomorrow and on a day next to it.
  const live: [Warning, boolean | undefined][] = [
    ['cold', snapWarned() && G.S.day <= G.risks.hz().cold + 1],
    ['frost', frostWarned()],
    ['pud', risk.pud.terms.includes(term) && tomorrow && (today || after)],
    ['dry', risk.dry.terms.includes(term)],
    ['heat', risk.heat.terms.includes(term)],
    ['damp', risk.damp.terms.includes(term) && (today || tomorrow)],
    ['night', G.S.season === WINTER],
  ]
  return live.flatMap(([kind, on]) => (on ? kind : []))
}
let known: { key: number; of: unknown; list: Warning[] } | undefined
const warnings: Risks['warnings'] = () => {
  // Half-hours stay far below 100, so day and time can't run into each other: day key 12 at minute
  // 640 in rain gives 1200 + 21 + 0.5.
  const key = G.hooks.dayKey() * 100 + Math.floor(G.S.minutes / 30) + (G.S.weather === 'rain' ? 0.5 : 0)
  // The state object is compared as well, since another game may have the same day and hour.
  if (known?.key !== key || known.of !== G.S) known = { key, of: G.S, list: G.risks.warnings0() }
  return known.list
}

/** Cold and frost strike before the cat wakes: whoever reads of them must know which evening is the last one. */
const riskOn: Risks['riskOn'] = (season, day) => {
  // Were a season 28 days long, day 2 of the next one seen from day 27 would be 28 + 2 - 27 = 3
  // days ahead.
  const ahead = (season - G.S.season) * DATA.cfg.seasonDays + day - G.S.day
  if (ahead < 0) return []
  const { year } = G.S
  const { risk } = DATA.v115
  const found: ReturnType<Risks['riskOn']> = []
  const { cold, frost } = G.risks.hz()
  if (snapWarned() && G.risks.coldMorning(year, season, day)) {
    // The snap lasts two mornings, so on its first there is still an evening left to cover the
    // seedlings.
    const today = day === cold ? '今早倒春寒，明早还有：今晚给幼苗盖草帘' : '今早倒春寒'
    found.push(['cold', ahead ? '清晨倒春寒：头天傍晚给幼苗盖草帘' : today])
  }
  if (frostWarned() && G.risks.frostMorning(year, season, day)) {
    // A further frost is announced only if it still falls within the season.
    const today = day + risk.frost.every > DATA.cfg.seasonDays ? '今早下了霜' : '今早下了霜，后天清早还有一场'
    const coming = day === frost ? '清晨初霜：不耐霜的菜头天抢收或盖草帘' : '清晨又一场霜'
    found.push(['frost', ahead ? coming : today])
  }
  // Cold and frost are known from the roll, but what follows needs the forecast, which is read for
  // today and two days on.
  if (ahead > 2) return found
  const days = G.term.forecast()
  const { wx } = days[ahead]!
  const term = G.term.idx(season, day)
  // The forecast begins today, so for today the rain before comes from the record's run of rainy
  // days.
  const rainBefore = ahead > 0 ? days[ahead - 1]!.wx === 'rain' : riskRecord().rainRun >= 1
  if (risk.pud.terms.includes(term) && wx === 'rain' && rainBefore)
    found.push(['pud', '连阴雨：没渠排水的地要积水'])
  if (risk.dry.terms.includes(term) && wx === 'sun') found.push(['dry', '伏旱：晌午后没挨着渠的地会干'])
  return found
}

/** Hazards stand before the day's other marks, festivals after them. */
function withRisks(marks: Mark[], season: number, day: number): Mark[] {
  const risks = G.risks
    .riskOn(season, day)
    .map(([, text]): Mark => ['xian', '险', text])
    .reverse()
  const feasts = Object.values(DATA.v115.fest).flatMap((f): Mark[] => {
    if (f.season !== season || f.day !== day) return []
    // Without flour left, a festival shows its other note if it has one.
    const { note } = (!flourLeft() && f.noFlour) || f
    const text = `${f.title}：${note}`
    // An invitation shows in any year; without one, festivals stay off the calendar in the first
    // year.
    if (riskRecord().known[`fest_${f.name}`]) return [['yue', '约', `${text}（${f.hint.name}约了你）`]]
    return G.S.year > 1 ? [['jie', '节', text]] : []
  })
  return [...risks, ...marks, ...feasts]
}

export const installers = [
  installer('v115', (u) => {
    join('risks', { hz, coldMorning, frostMorning, warnings, warnings0, riskOn })
    u.extend('calendar', 'events', (prev) => (season, day) => withRisks(prev(season, day), season, day))
  }),
]
