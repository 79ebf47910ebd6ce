import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { pay } from './rewards'

/** The commissions that count what the cat does anywhere. */
export interface Quests {
  start: (id: string, silent?: boolean) => void
  check: () => void
  /** Pays and settles a finished one. */
  finish: (id: string) => void
  progress: (id: string) => number
}

/** Whoever is named here wants to see the work; the others' commissions settle by themselves. */
const SEES = '阿福'

const quests: Quests = {
  start: (id, silent) => {
    const quest = DATA.quests[id]
    if (!quest || G.S.quests[id]) return
    G.S.quests[id] = 'active'
    if (!silent) G.ui.toast(`新委托：「${quest.name}」`)
    // the cat stands before whoever asks to see the work
    if (quest.from === SEES && G.quest.progress(id) >= quest.goal.n) G.S.quests[id] = 'ready'
    G.quest.check()
  },
  progress: (id) => {
    const { stat, n } = DATA.quests[id]!.goal
    return Math.min(G.S.stats[stat] ?? 0, n)
  },
  check: () => {
    for (const [id, status] of Object.entries(G.S.quests)) {
      const quest = DATA.quests[id]
      if (!quest || status !== 'active' || G.quest.progress(id) < quest.goal.n) continue
      if (quest.from !== SEES) G.quest.finish(id)
      else {
        G.S.quests[id] = 'ready'
        G.ui.toast(`「${quest.name}」完成了，去找${quest.from}吧`)
      }
    }
  },
  finish: (id) => {
    const quest = DATA.quests[id]
    if (!quest || G.S.quests[id] === 'done') return
    G.S.quests[id] = 'done'
    pay(quest.name, quest.reward)
  },
}

export const installers = [
  installer('systems', () => {
    G.quest = quests
  }),
]
