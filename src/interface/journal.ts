/*
 * Collects commissions from the saved quests and the village, ranks the open ones and renders them
 * in a scroll panel together with wishes and settled ones. Each opening reads the game state
 * afresh, and nothing is kept here between calls. Rows from both sources share one shape, so the
 * ranking needs only their flags and wording.
 */
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { AUTUMN } from '../data/seasons'
import { VILLAGE } from '../data/village-name'
import { G } from '../game'
import { wishes } from './guide/wishes/wishes'
import { html } from './kernel/html'
import { from, sound } from './kernel/page'

declare module '../cat/cat.types' {
  interface BagPanels {
    /** The commissions in hand and those settled. */
    journal: () => void
  }
}

interface JournalRow {
  name: string
  from: string
  desc: string
  progress?: string
  done: boolean
  /** Nothing more can be done about it today, as while its crop still grows. */
  waits?: boolean
  /** Whoever gave it has only to be talked to. */
  ready?: boolean
}
/**
 * Matched as plain substrings of a row's text, so rewording a row can move it in the list. The
 * first entry matches the progress that baseRows writes for a ready quest.
 */
const CAN_HAND_IN = ['完成了，去找', '已经', '可以交', '去领']
const HAS_A_DATE = ['家书', '订单', '货运']
/** Known from the first day on, but nothing to do first before its season. */
const LEVY = '秋粮'

/** Not a matter of today. */
const waits = (row: JournalRow): boolean => !!row.waits || (row.name === LEVY && G.S.season !== AUTUMN)

/** What can be handed in first, then letters, tax and orders, then the rest, each in its old order. */
export function sortRows(rows: readonly JournalRow[]): JournalRow[] {
  // In autumn the levy no longer waits and ranks with the dated rows.
  const dated = G.S.season === AUTUMN ? [...HAS_A_DATE, LEVY] : HAS_A_DATE
  const rank = (row: JournalRow): number => {
    // Tested first, so a waiting row goes last even when its text holds one of the words below.
    if (waits(row)) return 3
    const text = row.name + row.from + row.desc + (row.progress ?? '')
    return row.ready || CAN_HAND_IN.some((word) => text.includes(word))
      ? 0
      : dated.some((word) => text.includes(word))
        ? 1
        : 2
  }
  // Sorting a copy leaves the caller's array alone, and the stable sort keeps the old order within
  // a rank.
  return [...rows].sort((a, b) => rank(a) - rank(b))
}

const ripe = (crop: string): boolean =>
  Object.values(G.S.farm.soil).some((soil) => soil.crop?.id === crop && soil.crop.stage >= 3)

function baseRows(): JournalRow[] {
  return Object.entries(G.S.quests).flatMap(([id, status]) => {
    const quest = DATA.quests[id]
    // A saved id without an entry in the data gives no row.
    if (!quest) return []
    const { name, from, desc, goal } = quest
    const progress = status === 'ready' ? `完成了，去找${from}` : `${G.quest.progress(id)}/${goal.n}`
    // A goal stat of harvest_x yields x; any other form yields undefined, and then the row never
    // waits for a crop.
    const crop = /^harvest_(.+)/.exec(goal.stat)?.[1]
    const grows = status !== 'ready' && !!crop && !ripe(crop)
    return [{ name, from, desc, progress, done: status === 'done', waits: grows }]
  })
}

function journal(): void {
  const rows = [...baseRows(), ...G.village.questRows()]
  const active = sortRows(rows.filter((row) => !row.done))
  const done = rows.filter((row) => row.done)
  // With a single open row, or when even the best one waits, nothing is marked as first.
  const first = active.length > 1 && !waits(active[0]!) && html`<span class="jr181">先做这件</span>`
  const list = active.length
    ? html`<div class="rows">${active.map(
        (row, i) => html`<div class="jr-q"><b class="seal">托</b><div>
            <div class="jr-h"><b class="brush">${row.name}</b>${i === 0 && first}<small>${row.from}</small></div>
            <p>${row.desc}</p>
            ${row.progress && html`<span class="jr-p">${row.progress}</span>`}</div></div>`,
      )}</div>`
    : html`<p class="empty">手上没有委托。村里的人有事，会当面托你。${
        !G.S.flags['visitedVillage'] && html`<br />沿小路一直往东，过了桥就是${VILLAGE}。`
      }</p>`
  const mind = wishes()
  const wanted =
    mind.length > 0 &&
    html`<div class="jr-wish"><h3>心里惦记着</h3>${mind.map((text) => html`<p>${text}</p>`)}</div>`
  const settled =
    done.length > 0 &&
    html`<div class="jr-done"><h3>已了结</h3>${done.map(
      (row) => html`<span>${row.name}<small> · ${row.from}</small></span>`,
    )}</div>`
  const talk = !!G.talkLog.LOG.length && html`<button class="btn jr-log">翻看刚才的对话</button>`
  const count = active.length ? `${active.length} 件在办` : ''
  const panel = from(
    G.scrolls.scroll('委托', count, html`${list}${wanted}${settled}${talk}`, 'book', 'ink_hills'),
    'interface/journal',
  )
  // The button exists only when the talk log has entries, hence the optional call.
  panel.querySelector('.jr-log')?.addEventListener('click', () => {
    sound('ui')
    G.talkLog.showLog()
  })
}

export const installers = [
  installer(
    'v113',
    () => {
      join('bagPanels', { journal })
    },
    1,
  ),
]
