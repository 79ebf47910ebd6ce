/*
 * Puts the hazards and festivals into the villagers' mouths and under the date. When a line is
 * picked for a talk, unheard news goes first, then now and then a remark on the villager's chore,
 * and otherwise the usual choice. News is marked as told when it is picked, in the saved record,
 * so that it isn't told twice.
 */
import { join } from '../../core/join'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { flourLeft } from '../../village/quests/flour'
import type { News, Risks } from '../calendar.types'
import { riskRecord } from './risk.state'

const CHORE_CHANCE = 0.55
const INVITED_AHEAD = 3

/** What a villager has to tell: first a hazard that nears, then a festival. */
const news: Risks['news'] = (villager) => {
  const { year, season, day } = G.S
  const { told } = riskRecord()
  for (const kind of G.risks.warnings()) {
    const { npc, line } = DATA.v115.warn[kind]
    if (npc !== villager) continue
    // Cold and frost are told once a season; the other hazards get a new key with each term and
    // can be told again.
    const when = kind === 'cold' || kind === 'frost' ? season : G.term.idx()
    const key = `w:${kind}:${year}:${when}`
    if (!told[key]) return { key, line }
  }
  for (const festival of Object.values(DATA.v115.fest)) {
    const ahead = festival.day - day
    // A festival on day 10 is announced on days 7, 8 and 9, not on the day itself.
    if (festival.season !== season || ahead < 1 || ahead > INVITED_AHEAD) continue
    const key = `f:${festival.name}:${year}`
    if (festival.hint.npc !== villager || told[key]) continue
    const { line } = (!flourLeft() && festival.noFlour) || festival.hint
    return { key, line, festival }
  }
  return null
}

function tell({ key, festival }: News): void {
  const record = riskRecord()
  record.told[key] = true
  // The calendar reads this entry to mark the festival as an invitation.
  if (festival) record.known[`fest_${festival.name}`] = true
}

/** What each villager said of a chore last: not again before some other talk has gone by. */
const remarked = new Map<string, string>()
const lately = (villager: string): boolean => {
  // The talk's history holds the keys that `pick` returned, so a chore's key is found there for as
  // long as the history keeps it.
  const chat = G.S.dlg?.[villager] as { hist?: string[] } | undefined
  return !!chat?.hist?.includes(`v115_task_${villager}`)
}
function remark(villager: string): string | null {
  const person = G.village.people.find(({ id }) => id === villager)
  const chore = person && G.villageLife.life.task(person)
  // With nothing remembered, as after a fresh start of the program, the current chore stands in
  // for the last remark and the history alone decides. A different chore may be mentioned at once.
  const again = (remarked.get(villager) ?? chore?.say) === chore?.say && lately(villager)
  // A roll of 0.54 lets the villager speak, one of 0.55 leaves the talk to the usual lines.
  if (!chore?.say || again || random() >= CHORE_CHANCE) return null
  remarked.set(villager, chore.say)
  return chore.say
}

/** The sky's own warning, under the date. */
function skyLine(): void {
  const [first] = G.risks.warnings()
  const note = document.querySelector('#datecard p')
  if (!first || !note) return
  const line = document.createElement('p')
  line.className = 'sky'
  line.textContent = DATA.v115.warn[first].sky
  note.after(line)
}

export const installers = [
  installer('v115', (u) => {
    join('risks', { news })
    u.extend('dialogue', 'pick', (prev) => (villager, hearts) => {
      const told = G.risks.news(villager)
      if (told) {
        tell(told)
        return [`v115_news_${villager}`, told.line]
      }
      const said = remark(villager)
      return said ? [`v115_task_${villager}`, said] : prev(villager, hearts)
    })
    // The card must be built first, because the line is placed after its paragraph.
    u.extend('ui', 'dateCard', (prev) => () => {
      prev()
      skyLine()
    })
  }),
]
