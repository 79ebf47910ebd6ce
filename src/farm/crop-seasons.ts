import { SPRING, WINTER } from '../data/seasons'
import { join } from '../core/join'
import { installer } from '../core/units'
import { util } from '../core/util'
import { DATA } from '../data'
import { G } from '../game'
import type { Hazard } from '../calendar/calendar.types'
import { chilled, earliest, frostOn, mildest, snapOn, tender } from '../calendar/risks/frosts'
import type { Crop } from '../core/saves/state'
import type { CropDef } from '../data/types'

declare module '../calendar/calendar.types' {
  interface Calendar {
    /** What a seed says of itself: how long it grows, when to sow it, and whether today is still in time. */
    seedInfo: (seed: string) => string
  }
}

/** The crops' share of the solar-term module. */
export interface CropTerms {
  sowSeasons: (crop: string) => number[]
  inWindow: (crop: string, season: number, day: number) => boolean
  winText: (crop: string) => string
  /** Plays the nights forward as if the crop were watered every day and no morning were cold. */
  simulate: (crop: string, season: number, day: number, days0?: number, seasons0?: number) => Forecast
  /** Last day of a season on which a sown seed still ripens, whenever the frosts come; 0 when none does. */
  lastSow: (crop: string, season?: number) => number
  /** As far as the cat can know; `covered` is a bed under its mat tonight. */
  ripeDay: (crop: Crop | null, covered?: boolean) => Forecast | null
}

export interface Forecast {
  ok: boolean
  n?: number
  season?: number
  day?: number
}

const NIGHTS_AHEAD = 240

const termIndex = (season: number, day: number): number =>
  season * 6 + DATA.solarTerms.filter((term) => term.season === season && term.day <= day).length - 1

export function sowSeasons(id: string): number[] {
  const crop = DATA.crops[id]
  if (!crop) return []
  if (!crop.win) return crop.seasons.slice(0, 1)
  const seasons = new Set<number>()
  for (const [first, last] of crop.win)
    for (let term = first; term <= last; term++) seasons.add(Math.floor(term / 6))
  return [...seasons]
}

export function inWindow(id: string, season: number, day: number): boolean {
  const term = termIndex(season, day)
  return DATA.crops[id]?.win?.some(([first, last]) => term >= first && term <= last) ?? false
}

export function winText(id: string): string {
  const name = (term: number): string => DATA.solarTerms[term]!.name
  const windows = DATA.crops[id]?.win ?? []
  return windows.map(([a, b]) => (a === b ? name(a) : `${name(a)}–${name(b)}`)).join('、')
}

/** What one watered night adds; nothing while the crop rests. */
export const growsBy = (crop: CropDef, season: number): number =>
  season !== WINTER ? 1 : crop.dormant ? 0 : crop.hardy ? 0.5 : 1

export const outlived = (crop: CropDef, season: number, seasonsLived: number): boolean =>
  !crop.seasons.includes(season) || seasonsLived >= crop.seasons.length

export function stageOf(crop: CropDef, days: number): number {
  const ripeness = days / crop.days
  return ripeness >= 1 ? 3 : ripeness >= 0.5 ? 2 : days >= 1 ? 1 : 0
}

interface Cold {
  /** What this year and the next bring; without them no morning is cold. */
  now?: Hazard
  next?: Hazard
  /** A mat keeps the coming night's away. */
  covered?: boolean | undefined
  /** The year in which it begins: in the first one no frost kills. */
  year?: number
}

/** Plays the nights forward for a crop that is watered every day. */
function play(
  { id, days, sn = 0, frost }: Pick<Crop, 'id' | 'days' | 'sn' | 'frost'>,
  season: number,
  day: number,
  { now, next, covered, year = 1 }: Cold = {},
): Forecast {
  const crop = DATA.crops[id]
  if (!crop) return { ok: false }
  for (let n = 1; n <= NIGHTS_AHEAD; n++) {
    if (++day > DATA.cfg.seasonDays) {
      day = 1
      season = (season + 1) % 4
      if (season === SPRING) {
        now = next
        year++
      }
      sn++
    }
    if (outlived(crop, season, sn)) return { ok: false, n }
    const cold = covered && n === 1 ? undefined : now
    const frozen = cold && frostOn(cold, season, day) && tender(crop)
    if (frozen && frost && year > 1) return { ok: false, n }
    if (frozen) frost = 1
    if (frozen || (cold && snapOn(cold, season, day) && chilled(stageOf(crop, days)))) continue
    const step = growsBy(crop, season)
    days += step
    if (step && days >= crop.days) return { ok: true, season, day, n }
  }
  return { ok: false }
}

const simulate: CropTerms['simulate'] = (id, season, day, days = 0, sn = 0) =>
  play({ id, days, sn }, season, day)

const lastSowDays = new Map<string, number>()
/** The tables don't change while the game runs, so each answer is worked out once. */
export function lastSow(id: string, season: number = G.S.season): number {
  const year = Math.min(season < G.S.season ? G.S.year + 1 : G.S.year, 2)
  const key = `${id},${season},${year}`
  let last = lastSowDays.get(key)
  if (last === undefined) {
    last = DATA.cfg.seasonDays
    const hazards = earliest()
    const cold = { now: hazards, next: hazards, year }
    while (last > 0 && !play({ id, days: 0 }, season, last, cold).ok) last--
    lastSowDays.set(key, last)
  }
  return last
}

export function ripeDay(crop: Crop | null, covered?: boolean): Forecast | null {
  if (!crop || crop.dead || !DATA.crops[crop.id]) return null
  const { season, day, year } = G.S
  if (crop.stage === 3) return { ok: true, season, day, n: 0 }
  // Nobody can tell the day of a cold that hasn't been heard of.
  const heard = G.risks.warnings()
  const { cold, frost } = G.risks.hz()
  const next = mildest()
  const now = {
    cold: heard.includes('cold') ? cold : next.cold,
    frost: heard.includes('frost') ? frost : next.frost,
  }
  const ripe = play(crop, season, day, { now, next, covered, year })
  return ripe.ok ? ripe : null
}

export const sowDayName = (day: number): string => util.dayName(Math.max(1, day))

function traits(crop: CropDef): string[] {
  const all: string[] = []
  if (crop.regrow) all.push(`摘后 ${crop.regrow} 天再结`)
  if (crop.hardy) all.push('耐霜，冬天慢长')
  if (crop.dormant) all.push('越冬，冬天休眠')
  const growsOn = crop.seasons.some((season) => crop.seasons.includes((season + 1) % 4))
  if (growsOn && !crop.hardy && !crop.dormant) all.push('能跨季长')
  if ((crop.weight ?? 1) > 1) all.push('一个算两件')
  return all
}

function sowHint(id: string): string {
  const seasons = sowSeasons(id)
  if (!seasons.includes(G.S.season))
    return `${seasons.map((season) => DATA.seasons[season]).join('、')}季才能播。`
  const last = lastSow(id)
  const name = sowDayName(last)
  return last >= G.S.day ? `本季最晚 ${name} 播种。` : `本季已来不及长成（最晚 ${name}）。`
}

function seedInfo(seed: string): string {
  const id = DATA.items[seed]?.crop ?? ''
  const crop = DATA.crops[id]
  if (!crop) return ''
  const text = [`${crop.days} 天成熟`, ...traits(crop)].join('，')
  return `${text}。宜播：${winText(id)}。${G.S ? sowHint(id) : ''}`
}

/** Seeds without words of their own always tell today's sowing advice. */
function describeSeeds(): void {
  for (const [id, item] of Object.entries(DATA.items))
    if (item.type === 'seed' && !('desc' in item))
      Object.defineProperty(item, 'desc', { enumerable: true, get: () => seedInfo(id), set: () => {} })
}

export const installers = [
  installer('v114', () => {
    G.term = Object.assign(G.term ?? {}, { sowSeasons, inWindow, winText, simulate, lastSow, ripeDay })
    join('calendar', { seedInfo })
    describeSeeds()
  }),
]
