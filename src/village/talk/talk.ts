/*
 * Opens conversations with people of the village and supplies their first and last words. `talk`,
 * `talkPlain` and `services` all run `converse`, each from its own place in the order. Strangers
 * are dealt with before `meeting` makes a record and sets `first`; if no turn in between takes the
 * talk up, `remark` picks a line and leads over to the services.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { DATA } from '../../data'
import type { Remark } from '../../data/village/people/remarks'
import { G } from '../../game'
import type { Person } from '../people/people.types'
import { face, meet, nextRemark } from './meeting'
import { relationOf } from './relations'
import { type Conversation, converse, talkTurn } from './turns'
import { greeting, nameOf, said, villager } from './words'

const CLOSE_FROM = 3

const CALLS = ['来看看嘞，今天的价公道！', '新鲜的，刚从地里下来的吧？', '有好货就拿来，我这儿收。']

/**
 * The fair opens in the callback of his call. No relation is recorded for a vendor.
 */
function vendor(p: Person): void {
  G.village.talkWith = p.id
  G.audio.sfx('bell')
  G.ui.say(nameOf(p), util.pick(CALLS), undefined, () => G.scrolls.fair())
}
/**
 * Without lines the cat just meows, and the talk still ends here.
 */
function passerBy(p: Person): void {
  face(p, 1.1)
  const lines = DATA.village.walkers[p.id]?.lines
  if (lines) G.ui.say(nameOf(p), util.pick(lines))
}

/** What a villager may say right now where the conversation pools have nothing. */
function remarks(id: string): readonly Remark[] {
  // Needs a known villager; `strangers` has taken all others out by then.
  const { lines = [], morning = [], evening = [], rainLines = [], close = [] } = villager(id)!
  const hour = G.S.minutes / 60
  // Lists entered twice weigh double: before ten, 4 plain and 2 morning lines make 8 places, 4 of
  // them for the morning.
  return [
    ...(G.S.weather === 'rain' ? [...rainLines, ...rainLines] : []),
    ...lines,
    ...(hour < 10 ? [...morning, ...morning] : []),
    ...(hour >= 16.5 ? [...evening, ...evening] : []),
    ...(G.errands.hearts(id) >= CLOSE_FROM ? close : []),
  ]
}
function remark(p: Person, first: boolean): void {
  const relation = relationOf(p.id)
  const pool = remarks(p.id)
  const index = nextRemark(pool, relation.lastLine)
  relation.lastLine = index
  // With an empty pool the index hits nothing, and the short answer stands in.
  const lines = [...(first ? greeting(p.id) : []), ...said(nameOf(p), pool[index] ?? '嗯。')]
  // Goes on from 'fish soup', the place right after 'remark', when the words are through.
  G.ui.dialog(lines, () => G.village.services(p))
}

const strangers = ({ p }: Conversation): boolean => {
  if (p.fairVendor) vendor(p)
  else if (p.walker || !villager(p.id)) passerBy(p)
  else return false
  return true
}
/**
 * Later turns get this same object and read `first` from it; false lets them have their say.
 */
function meeting(talk: Conversation): boolean {
  talk.first = meet(talk.p)
  return false
}

export const installers = [
  installer(
    'village',
    () => {
      join('village', {
        talk: (p) => converse(p),
        talkPlain: (p) => converse(p, 'mountain folk'),
        services: (p) => converse(p, 'fish soup'),
      })
      talkTurn('passers-by', strangers)
      talkTurn('meeting', meeting)
      talkTurn('remark', ({ p, first }) => {
        remark(p, first)
        return true
      })
    },
    2,
  ),
]
