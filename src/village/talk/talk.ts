import { join } from '../../core/join'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { DATA } from '../../data'
import type { Remark } from '../../data/village/people/remarks'
import { G } from '../../game'
import type { Person } from '../people/people.types'
import { relationOf } from './relations'

import { greeting, nameOf, said, villager } from './words'

const TILE = 32
/** What the first talk of a day brings. */
const DAILY = 20
const CLOSE_FROM = 3

const CALLS = ['来看看嘞，今天的价公道！', '新鲜的，刚从地里下来的吧？', '有好货就拿来，我这儿收。']

/** Stops, turns to the cat and greets it. */
function face(p: Person, rate: number): void {
  G.village!.talkWith = p.id
  p.dirX = G.player.x < p.x * TILE ? -1 : 1
  G.audio?.sfx('meow', rate)
}

function vendor(p: Person): void {
  G.village!.talkWith = p.id
  G.audio?.sfx('bell')
  G.ui.say(nameOf(p), util.pick(CALLS), undefined, () => G.ui110.fair())
}
function passerBy(p: Person): void {
  face(p, 1.1)
  const lines = DATA.village.walkers[p.id]?.lines
  if (lines) G.ui.say(nameOf(p), util.pick(lines))
}

/** What a villager may say right now where the conversation pools have nothing. */
function remarks(id: string): readonly Remark[] {
  const { lines = [], morning = [], evening = [], rainLines = [], close = [] } = villager(id)!
  const hour = G.S.minutes / 60
  return [
    ...(G.S.weather === 'rain' ? [...rainLines, ...rainLines] : []),
    ...lines,
    ...(hour < 10 ? [...morning, ...morning] : []),
    ...(hour >= 16.5 ? [...evening, ...evening] : []),
    ...(G.v110.hearts(id) >= CLOSE_FROM ? close : []),
  ]
}
function remark(p: Person, first: boolean): void {
  const relation = relationOf(p.id)
  const pool = remarks(p.id)
  let index = Math.floor(util.rnd(0, pool.length))
  if (pool.length > 1 && index === relation.lastLine) index = (index + 1) % pool.length
  relation.lastLine = index
  const lines = [...(first ? greeting(p.id) : []), ...said(nameOf(p), pool[index] ?? '嗯。')]
  G.ui.dialog(lines, () => G.village!.services(p))
}

/** The innermost link of every conversation: whoever comes here is simply talked to. */
function talk(p: Person): void {
  if (p.fairVendor) return vendor(p)
  if (p.walker || !villager(p.id)) return passerBy(p)
  const relation = relationOf(p.id)
  face(p, 1.05)
  const first = !relation.met
  relation.met = true
  const today = G.v110.dayKey()
  if (relation.talked !== today) {
    relation.talked = today
    G.v110.addRel(p.id, DAILY) // before anything is said: today's talk counts for what a friend is told
  }
  const services = (): void => G.village!.services(p)
  if (G.v110.talk(p, first) || G.village!.questTalk?.(p, first)) return
  if (G.dialogue?.chat(p, relation, first, services)) return
  remark(p, first)
}

export const installers = [
  installer('village', () => void join('village', { talk, questTalk: () => false }), 2),
  installer(
    'v117_econ',
    (u) => {
      // the chain as it stands before the mine's trade
      u.extend('village', 'talk', (plain) => {
        join('village', { talkPlain: plain })
        return plain
      })
    },
    -1,
  ),
]
