import { isMap } from '../../core/is-map'
import type { State, Relation } from '../../core/saves/state'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { DATA } from '../../data'
import type { BranchTopic, PoolLine } from '../../data/village/talk/pools'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import type { Person } from '../people/people.types'
import { relationOf } from './relations'
import { talkTurn } from './turns'
import { greeting, nameOf } from './words'

/** The villagers' small talk. */
export interface Dialogue {
  /** What a villager says next, by how close the cat is. */
  pick: (villager: string, hearts: number) => PoolLine | null
  remember: (villager: string, lineId: string) => void
  nextTopic: (villager: string, hearts: number) => BranchTopic | null
  flag: (answer: string) => boolean
  /** One chat; `done` follows its last word. False when the villager has nothing to say. */
  chat: (p: Person, relation: Relation, first: boolean, done?: () => void) => boolean
}

/** How the chat with one villager has gone. */
interface ChatState {
  /** The lines said last, oldest first. */
  hist: string[]
  day: number
  /** Lines said on that day. */
  n: number
  /** The day on which a topic came up last. */
  topicDay: number
}
declare module '../../core/saves/state' {
  interface State {
    /** Small talk: the answers ever given, and beside them every villager's chat by id. */
    dlg: { flags: Record<string, true> } & { [villager: string]: unknown }
  }
}

const REMEMBERED = 7
const LINES_A_DAY = 3
const MORNING_ENDS = 10
const FRIEND = 3

function whole(S: State): State {
  if (!isMap(S.dlg)) S.dlg = { flags: {} }
  if (!isMap(S.dlg.flags)) S.dlg.flags = {}
  return S
}
function chatState(id: string): ChatState {
  const { dlg } = whole(G.S)
  const state = (isMap(dlg[id]) ? dlg[id] : (dlg[id] = {})) as Partial<ChatState>
  if (!Array.isArray(state.hist)) state.hist = []
  state.day ??= -1
  state.n ??= 0
  state.topicDay ??= -1
  return state as ChatState
}

/** The villager has more to say today than a nod. */
export function chatLeft(id: string): boolean {
  const state = G.S.dlg?.[id] as Partial<ChatState> | undefined
  return state?.day !== G.hooks.dayKey() || (state.n ?? 0) < LINES_A_DAY
}

/** What fits the hour, the sky, the season and the friendship, by weight; never one of the last lines. */
function pick(id: string, hearts: number): PoolLine | null {
  const own = DATA.dialogue[id]
  if (!own) return null
  const { hist } = chatState(id)
  const { minutes, season, weather } = G.S
  const pools: [lines: readonly PoolLine[], weight: number][] = [
    [own.daily, 3],
    [minutes / 60 < MORNING_ENDS ? own.morning : [], 3],
    [weather === 'rain' ? own.rain : [], 5],
    [own.season[season] ?? [], 2],
    [hearts >= FRIEND ? own.close : [], 2.5],
  ]
  const fresh = pools
    .map(([lines, weight]) => [lines.filter(([line]) => !hist.includes(line)), weight] as const)
    .filter(([lines]) => lines.length)
  return fresh.length ? util.pick(util.weighted(fresh)) : null
}

/** The cat has done its part of a commission: nobody wonders any more what to do about it. */
function seenTo(commission: string): boolean {
  const state = G.village.q(commission)
  return !!state && (!!state.done || state.step > 0)
}
/** Topics come up in their order, each once there is a heart more. */
function nextTopic(id: string, hearts: number): BranchTopic | null {
  const topics = DATA.dialogue[id]?.topics ?? []
  const next = topics.findIndex(
    ({ about, opts }) => !(about && seenTo(about)) && !opts.some(({ flag }) => G.dialogue.flag(flag)),
  )
  return hearts >= next ? (topics[next] ?? null) : null
}

function raiseTopic(p: Person, hearts: number, done: () => void): void {
  const state = chatState(p.id)
  const today = G.hooks.dayKey()
  const topic = state.topicDay === today ? null : G.dialogue.nextTopic(p.id, hearts)
  if (!topic) return done()
  state.topicDay = today
  const answers = topic.opts.map(({ label, who, reply, flag }): Option => {
    const answer = (): void => {
      whole(G.S).dlg.flags[flag] = true
      G.ui.say(who, reply, undefined, done)
    }
    return [label, answer]
  })
  G.ui.choice(topic.q, [...answers, ['不聊了', done]])
}

const dialogue: Dialogue = {
  pick,
  nextTopic,
  flag: (answer) => whole(G.S).dlg.flags[answer] === true,
  remember: (id, line) => {
    const state = chatState(id)
    state.hist = [...state.hist, line].slice(-REMEMBERED)
  },

  chat: (p, { pts = 0 }, first, done = () => {}) => {
    if (!DATA.dialogue[p.id]) return false
    const name = nameOf(p)
    const hearts = Math.floor(pts / 100)
    const state = chatState(p.id)
    const today = G.hooks.dayKey()
    if (state.day !== today) Object.assign(state, { day: today, n: 0 })
    const hello = first ? greeting(p.id) : []
    if (state.n >= LINES_A_DAY) {
      const nod = ['cat', '喵。', `【${name}正忙着手里的事，冲你点了点头。】`] as const
      G.ui.dialog(first ? hello : [nod], done)
      return true
    }
    const line = G.dialogue.pick(p.id, hearts)
    if (!line) return false
    // counted before it shows: whatever takes the screen away, it was said
    state.n++
    G.dialogue.remember(p.id, line[0])
    G.ui.dialog([...hello, [name, line[1]]], () => raiseTopic(p, hearts, done))
    return true
  },
}

const MERCHANT = 'qianzhanggui'

export const installers = [
  installer('dialogue', (u) => {
    G.dialogue = dialogue
    u.extend('hooks', 'migrate', (prev) => (S) => whole(prev(S)))
    // he has a word with old acquaintances before he shows his sheet
    talkTurn('merchant', ({ p, first }, goOn) => {
      return p.id === MERCHANT && !first && G.dialogue.chat(p, relationOf(p.id), false, goOn)
    })
    talkTurn('chat', ({ p, first }) =>
      G.dialogue.chat(p, relationOf(p.id), first, () => G.village.services(p)),
    )
  }),
]
