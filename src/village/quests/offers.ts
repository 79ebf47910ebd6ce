import { isMap } from '../../core/is-map'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Line } from '../../interface/interface.types'
import { isAt } from '../people/about'
import type { Person } from '../people/people.types'
import { relationOf } from '../talk/relations'
import { type Conversation, converse, speaking, talkTurn } from '../talk/turns'
import { hello, introduction, nameOf } from '../talk/words'

/** So many commissions may be in hand at once. */
const MOST = 2
const RADISH = 'radish'
const KEEPER = 'afu'

/** By commission, the day on which the cat said no. */
function declined(): Record<string, number> {
  const flags = G.S.flags as Record<string, unknown>
  return (isMap(flags['qDecl']) ? flags['qDecl'] : (flags['qDecl'] = {})) as Record<string, number>
}
/** Commissions taken and not yet settled. The journal's rows are more: tax and orders come without a yes. */
const inHand = (): number =>
  Object.keys(G.S.vq).filter((id) => !G.village.q(id)?.done).length +
  Object.values(G.S.quests).filter((status) => status !== 'done').length

export const pawsFull = (): boolean => inHand() >= MOST
export const decline = (id: string): void => {
  declined()[id] = G.hooks.dayKey()
}
export const declinedToday = (id: string): boolean => declined()[id] === G.hooks.dayKey()
/** 柳青 sends nobody with the miller's tea while she is on her way to him herself. */
const noTea = (id: string): boolean => id === 'tea' && !isAt('liuqing', 'vtea', 160)
/** The villager keeps a commission back: during a festival, from a busy cat, and for the day after a no. */
export const held = (id: string): boolean =>
  !!G.villageLife.life.festOn() || pawsFull() || declinedToday(id) || noTea(id)

function begin(id: string, lines: readonly Line[]): void {
  if (G.village.q(id)) return
  G.S.vq[id] = { step: 0, n: 0, got: [] }
  G.ui.dialog([...lines], () => {
    G.ui.toast(`新委托：「${DATA.village.quests[id]!.name}」`)
    G.village.refresh()
  })
}

/** The villager says something of the day, whatever was asked before. */
export function smallTalk(p: Person, first: boolean, then: () => void): void {
  if (!G.dialogue.chat(p, relationOf(p.id), first, then)) G.ui.say(nameOf(p), '嗯。', undefined, then)
}

/** Asks the cat in the middle of a talk whether it will help; `accept` gets the cat's own words. */
function offer(
  { p, first }: Conversation,
  id: string,
  name: string,
  lines: readonly Line[],
  accept: (answer: Line[]) => void,
): void {
  const villager = nameOf(p)
  const services = (): void => G.village.services(p)
  if (held(id)) return smallTalk(p, first, services)

  const own = lines.filter(([who, text]) => who !== 'cat' && text !== introduction(p.id))
  const answer = lines.filter(([who]) => who === 'cat')
  const decide = (): void =>
    G.ui.choice(`接下委托「${name}」？（答应乡邻的事 ${inHand()}/${MOST} 件）`, [
      ['接下', () => accept(answer.length ? answer : [['cat', '喵。', '【这事交给我。】']])],
      [
        '这回先不接',
        () => {
          decline(id)
          G.ui.say(villager, '不打紧，你忙你的。', undefined, services)
        },
      ],
    ])
  const ask = (): void =>
    G.ui.choice(`${villager}好像有件事想托你。`, [
      ['问问是什么事', () => G.ui.dialog(own.length ? own : [[villager, '……']], decide)],
      [
        '下回再说',
        () => {
          decline(id)
          services()
        },
      ],
    ])
  if (first) G.ui.dialog(hello(p.id), ask)
  else smallTalk(p, false, ask)
}

const radishOpen = (): boolean => !!G.S.flags['afuMet110'] && !G.S.quests[RADISH]
const askForRadish = (p: Person, first: boolean): void => {
  const line = G.S.stats['harvest_radish']
    ? '对了，听说你种出萝卜了。拿来给我瞧瞧，我请你吃饭团。'
    : '对了，你要是能种出第一颗萝卜，拿来给我瞧瞧，我请你吃饭团。'
  offer({ p, first }, RADISH, DATA.quests[RADISH]!.name, [[nameOf(p), line]], (answer) =>
    G.ui.dialog(answer, () => {
      G.quest.start(RADISH)
      // whoever has grown one needn't come back with it
      if (G.S.quests[RADISH] === 'ready') converse(p, 'errands')
      else G.village.services(p)
    }),
  )
}

export const installers = [
  installer(
    'v115',
    (u) => {
      join('village', {
        start: (id, lines) => {
          if (!speaking) return begin(id, lines)
          offer(speaking, id, DATA.village.quests[id]!.name, lines, (answer) => begin(id, answer))
        },
      })
      talkTurn('radish', ({ p, first }) => {
        if (p.id !== KEEPER || !radishOpen() || held(RADISH)) return false
        askForRadish(p, first)
        return true
      })
      u.extend(
        'village',
        'hasNews',
        (prev) => (id) => !(id === KEEPER && radishOpen() && held(RADISH)) && prev(id),
      )
      u.extend('errands', 'hasNews', (prev) => (id) => (id === KEEPER && !G.S.quests[RADISH]) || prev(id))
    },
    9,
  ),
]
