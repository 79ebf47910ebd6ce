/*
 * Gathers what the calendar writes on a day: market and tax dates, ripening crops, the start of
 * seasonal goods, and what the season offers. Events looks up the crops in a map keyed by season
 * and day, which countCropsOnce can hold ready for many questions in a row. The results are joined
 * to G.calendar and G.term, where the panel finds them.
 */
import { SPRING, SUMMER, AUTUMN, WINTER } from '../data/seasons'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Calendar, Mark, RipeMap, Term } from './calendar.types'

/** Whoever ripens later than a year from now is not on the calendar yet. */
const NIGHTS_AHEAD = 112
/** Days on which the season's own goods begin. */
const BEGINNINGS: Record<string, string> = {
  '0-10': '明前茶开采',
  '0-20': '雨前茶 · 鳜鱼上钩',
  '2-10': '桂花开',
  '3-6': '冬笋可挖',
  '3-10': '溪面封冻 · 冰钓青鱼',
}

const ripeMap: Calendar['ripeMap'] = () => {
  const map: RipeMap = {}
  for (const { crop, r } of Object.values(G.S.farm.soil)) {
    const ripe = crop && G.term.ripeDay(crop, r?.mat)
    if (!ripe?.ok || (ripe.n ?? 0) > NIGHTS_AHEAD) continue
    // The key has no year, so without the limit above a crop ripening years ahead would show up on
    // a date of this one.
    const day = (map[`${ripe.season}-${ripe.day}`] ??= {})
    day[crop!.id] = (day[crop!.id] ?? 0) + 1
  }
  return map
}

/** What the day brings to the market, as far as the cat knows of it. */
function trade(season: number, day: number): Mark[] {
  const { S } = G
  const { fair, merchant, tax } = DATA.v110
  const marks: Mark[] = []
  if (S.flags['deedReceived'] && fair.days.includes(day)) {
    const newYear = season === WINTER && day === DATA.v114.newYearFair
    marks.push(['ji', '集', newYear ? '年货集：价比平日高两成' : '逢五赶集 07:00–17:00'])
  }
  if (S.vrel['qianzhanggui']?.met && merchant.days.includes(day))
    marks.push(['liang', '粮', '钱掌柜下乡收粮（村口）'])
  // In the first year the tax stays off the calendar until autumn has come, even when the player
  // leafs ahead to it.
  if (season === tax.season && (S.year > 1 || S.season >= AUTUMN)) {
    if (day === tax.due) marks.push(['shui', '税', '秋粮截止：黄豆 6 斛或折钱'])
    if (day === 1) marks.push(['shui', '税', '里正的秋粮通知送到信箱'])
  }
  if (season === WINTER)
    for (const { o, st } of G.seasonTrade.orders() ?? [])
      if (o.due === day && !st.done) marks.push(['shui', '单', `${o.from}的订单截止`])
  return marks
}

/**
 * Set only while countCropsOnce runs. Outside it is null and events counts anew, since the fields
 * may have changed.
 */
let counted: RipeMap | null = null
/** Counts the ripening crops once for all the days asked for inside. */
export function countCropsOnce<T>(ask: () => T): T {
  // The question must be answered synchronously: the count is dropped as soon as ask returns or
  // throws, so work left to a promise would no longer find it.
  counted = G.calendar.ripeMap()
  try {
    return ask()
  } finally {
    counted = null
  }
}

const events: Calendar['events'] = (season, day) => {
  const marks = trade(season, day)
  const ripe = counted ?? G.calendar.ripeMap()
  const crops = Object.entries(ripe[`${season}-${day}`] ?? {})
  if (crops.length)
    marks.push(['shu', '熟', `${crops.map(([id, n]) => `${DATA.crops[id]!.name}×${n}`).join('、')} 成熟`])
  const begins = BEGINNINGS[`${season}-${day}`]
  // The seal is read from the text itself: a line with 鱼 in it gets the fish, the others 时.
  if (begins) marks.push(['shi', begins.includes('鱼') ? '鱼' : '时', begins])
  return marks
}

/**
 * Each season lists its goods with a condition, and the last step keeps those that hold. Ranges
 * include both ends; goods tested against a first day alone run to the season's end. Summer has
 * none.
 */
const goods: Term['goods'] = (season, day) => {
  const { teaMing, teaYu, osm, winterShoot, freezeFrom } = DATA.v114
  const within = ([first, last]: readonly [number, number]): boolean => day >= first && day <= last
  const all: [on: boolean, seal: string, text: string][] =
    season === SPRING
      ? [
          [within(teaMing), '茶', '明前茶芽：院东南茶园'],
          [within(teaYu), '茶', '雨前茶芽：院东南茶园'],
          [true, '笋', '春笋：院西竹丛下'],
          [day >= teaYu[0], '鱼', '鳜鱼上钩（清明–谷雨）'],
        ]
      : season === SUMMER
        ? []
        : season === AUTUMN
          ? [[within(osm), '桂', '桂花开：院里的桂树']]
          : [
              [day >= winterShoot[0], '笋', '冬笋：竹丛下，用铁锹挖'],
              [day >= freezeFrom, '鱼', '溪面封冻：凿冰洞钓青鱼'],
            ]
  return all.flatMap(([on, seal, text]) => (on ? [[seal, text] as const] : []))
}

export const installers = [
  installer('v114', () => {
    join('term', { goods })
    join('calendar', { ripeMap, events })
  }),
]
