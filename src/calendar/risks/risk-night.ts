import { absDay, dayBefore } from '../days'
import { nightLayer } from '../../core/declare'
import { guard } from '../../core/guard'
import { random } from '../../core/random'
import type { Crop, Soil, SoilRisk } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { RiskKind } from '../../data/types'
import { tileOf } from '../../farm/tiles'
import { G } from '../../game'
import type { LivingSoil } from '../calendar.types'
import { tellLater } from '../later'
import { chilled, tender } from './frosts'
import { riskRecord } from './risk.state'

/** The day that has just ended; the calendar has moved on already. */
function endedDay(): { season: number; day: number; term: number } {
  const ended = dayBefore(G.S.season, G.S.day)
  return { ...ended, term: G.term.idx(ended.season, ended.day) }
}
export const riskOf = (soil: Soil): SoilRisk => (soil.r ??= {})
/** Notes a mark of a bed; what is nothing is not kept, for the sake of small saves. */
export function mark<K extends keyof SoilRisk>(soil: Soil, what: K, value: SoilRisk[K]): void {
  const r = riskOf(soil)
  if (value) r[what] = value
  else delete r[what]
}
export const alive = (soil: Soil): soil is LivingSoil => Boolean(soil.crop && !soil.crop.dead)

/** The cat thinks about each kind of hazard once a game. */
export function firstThought(kind: RiskKind): void {
  const { first } = riskRecord()
  if (first[kind]) return
  first[kind] = true
  tellLater(DATA.v115.firstThought[kind])
}
const strike = (kind: RiskKind): void => {
  firstThought(kind)
  G.risks.log(kind)
}

/** In the first year nothing dies of a hazard: the crop only suffers. */
function kill(crop: Crop): void {
  if (G.S.year === 1) {
    crop.poor = true
    return
  }
  crop.dead = true
  delete crop.picked
}

interface Night {
  /** It has rained long enough, in the season for it, that water stands. */
  soaked: boolean
  rained: boolean
  parched: boolean
  cold: boolean
  frost: boolean
}

/** Water does a paddy no harm. */
function countWater(soil: Soil, tx: number, ty: number, night: Night): void {
  const nights = soil.r?.pud ?? 0
  // looking for canals costs time: only where it matters
  if (!night.soaked && !nights) return
  if (night.rained && !soil.paddy && !G.risks.drained(tx, ty)) {
    if (night.soaked) mark(soil, 'pud', nights + 1)
  } else mark(soil, 'pud', 0)
}
function waterlogged({ crop, r }: LivingSoil): boolean {
  const nights = r?.pud ?? 0
  const { stall, dead } = DATA.v115.risk.pud
  if (nights < stall) return false
  firstThought('pud')
  if (nights === stall) G.risks.log('pud')
  if (nights >= dead) kill(crop)
  else if (nights > stall) crop.poor = true
  return true
}
function thirst(soil: LivingSoil, night: Night): void {
  const { crop, wet } = soil
  const nights = night.parched && !wet ? (riskOf(soil).dry ?? 0) + 1 : 0
  mark(soil, 'dry', nights)
  const { poor, dead } = DATA.v115.risk.dry
  if (nights >= poor) crop.poor = true
  if (nights >= dead) kill(crop)
}
function chill(crop: Crop): void {
  crop.cold = (crop.cold ?? 0) + 1
  crop.chillUntil225 = absDay()
  if (crop.cold >= 2) crop.poor = true
  strike('cold')
}
function freeze(crop: Crop): void {
  crop.frostUntil225 = absDay()
  if (crop.frost) kill(crop)
  else Object.assign(crop, { frost: 1, poor: true })
  strike('frost')
}
function gnaw({ crop, r }: LivingSoil): void {
  if (!r?.bug) return
  r.bug++
  crop.nq = true
  if (r.bug > DATA.v115.risk.bug.poor) crop.poor = true
}

/** One bed's night; a bed that was hit goes dry, so that nothing grows on it. True when its mat saved the crop. */
function bedNight(soil: Soil, tx: number, ty: number, night: Night): boolean {
  countWater(soil, tx, ty, night)
  if (!alive(soil)) {
    mark(soil, 'bug', 0)
    mark(soil, 'dry', 0)
    return false
  }
  const { crop } = soil
  if (waterlogged(soil)) soil.wet = false
  thirst(soil, night)
  const cold = night.cold && chilled(crop.stage)
  const frozen = night.frost && tender(DATA.crops[crop.id])
  const covered = riskOf(soil).mat
  if ((cold || frozen) && !covered) soil.wet = false
  if (cold && !covered) chill(crop)
  if (frozen && !covered) freeze(crop)
  gnaw(soil)
  return Boolean(covered && (cold || frozen))
}

/** Before anything grows: what the day that ended and the coming morning do to the beds. */
function evening(): void {
  const { S, hooks, risks } = G
  const { pud, dry } = DATA.v115.risk
  const record = riskRecord()
  const ended = endedDay().term
  const rained = hooks.prevWx === 'rain'
  record.rainRun = rained ? record.rainRun + 1 : 0
  const night: Night = {
    rained,
    soaked: rained && record.rainRun >= pud.rain && pud.terms.includes(ended),
    parched: dry.terms.includes(ended) && (hooks.prevWx ?? 'sun') === 'sun',
    cold: risks.coldMorning(S.year, S.season, S.day),
    frost: risks.frostMorning(S.year, S.season, S.day),
  }
  let saved = 0
  for (const [key, soil] of Object.entries(S.farm.soil)) if (bedNight(soil, ...tileOf(key), night)) saved++
  if (!saved) return
  risks.log('saved', saved)
  tellLater(`草帘盖着的 ${saved} 格苗平平安安过了一夜。`)
}

function newBugs(ended: number): void {
  const { risk } = DATA.v115
  if (!risk.bug.terms.includes(ended)) return
  const chance = risk.bug.chance * (G.S.year === 1 ? risk.firstYear : 1)
  for (const [key, soil] of Object.entries(G.S.farm.soil)) {
    const r = riskOf(soil)
    if (!alive(soil) || r.bug || !G.risks.weedNear(...tileOf(key)) || random() >= chance) continue
    r.bug = 1
    soil.crop.nq = true
    strike('bug')
  }
}
function gatherMats(): void {
  let mats = 0
  for (const soil of Object.values(G.S.farm.soil)) {
    if (riskOf(soil).mat) mats++
    mark(soil, 'mat', false)
    mark(soil, 'crack', false)
  }
  if (mats) G.inv.hold182('straw_mat', mats, true)
}
function coldNight(ended: number): void {
  const record = riskRecord()
  record.coldNight = DATA.v115.risk.night.terms.includes(ended) && !G.heating.settle()
  if (!record.coldNight) return
  firstThought('night')
  G.risks.log('coldnight')
}
function dampGrain(ended: number): void {
  if (!DATA.v115.risk.damp.terms.includes(ended) || G.hooks.prevWx !== 'rain') return
  let units = 0
  for (const slot of G.S.inv) {
    const twin = slot && `${slot.id}_damp`
    if (!twin || !DATA.items[twin]?.damp) continue
    slot.id = twin
    units += slot.n
  }
  if (!units) return
  firstThought('damp')
  G.risks.log('damp', units)
  tellLater(`身上的 ${units} 斛粮淋了雨夜的潮气，成了潮粮。`)
}
/** After the growth: new pests, the mats' return, the hearth and what the damp got at. */
function morning(): void {
  const ended = endedDay()
  const { year, season, day } = G.S
  const icy = G.risks.coldMorning(year, season, day) || G.risks.frostMorning(year, season, day)
  guard('bugs', () => newBugs(ended.term))
  guard('straw mats', gatherMats)
  riskRecord().frostDay = icy ? G.hooks.dayKey() : -1
  guard('hearth', () => coldNight(ended.term))
  guard('damp grain', () => dampGrain(ended.term))
}

export const installers = [
  installer('v115', (u) => {
    nightLayer(u, 'hazards', { evening, morning })
  }),
]
