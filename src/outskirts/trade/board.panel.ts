/*
 * Shows the day's jobs as rows with a button each, and hands the chosen one to `accept`, which
 * checks everything and loads the cart. The panel is built once per opening and doesn't follow
 * later changes, so `accept` is given the means to close it.
 */
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { VILLAGE } from '../../data/village-name'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { accept, expire, isDone, jobsOfDay, loaded, ownsCart } from './haul'

/** The warehouse's board: today's loads, and how one comes by a cart. */
function board(): void {
  // Must come before the record is read, or yesterday's load would still show as under way.
  expire()
  const { count, active } = G.outskirts.haul()
  const { cargo } = DATA.v190.haul
  const nameOf = (item: string): string => DATA.items[item]!.name
  const shop = (id: string): string => DATA.v190.shops[id]!.name
  const jobs = jobsOfDay()
  const rows = jobs.map((job) => {
    const { id, kind, n, to, pay, text } = job
    const done = isDone(job)
    // Done wins over active, and either takes the place of the button. A row of 8 pieces at 22
    // apiece shows 176 in all.
    const state = done ? '已完成' : active?.id === id ? '进行中' : ''
    const facts = `${nameOf(cargo[kind])} × ${n} → ${shop(to)} · 每件 ${pay} 文，共 ${n * pay} 文`
    return html`<div class="irow ${done && 'dim'}">${G.ui.icon(cargo[kind])}<div class="irow-t"><b>${text}</b><span>${facts}</span></div><div class="irow-r">${
      state
        ? html`<span class="quiet">${state}</span>`
        : html`<button class="btn" data-job="${id}">接这单</button>`
    }</div></div>`
  })
  const state = active
    ? `当前：把 ${nameOf(active.cargo)} × ${active.n} 运到 ${shop(active.to)}，今天内。车斗里：${loaded(active.cargo)} 件。`
    : ownsCart()
      ? '推着手推车过来，在这儿接单装货；送到铺子门口时推着车去开门就行。'
      : `货运只有手推车能接。回${VILLAGE}让林二木打一辆。`
  const panel = from(
    G.scrolls.scroll(
      '委托板',
      `今日 ${jobs.length} 单 · 已完成 ${count} 趟`,
      html`<div class="rows">${rows}</div><p class="haul-state">${state}</p>`,
      't6',
    ),
    'outskirts/trade/board',
  )
  // One handler for all rows: a press on anything inside a button still finds its job.
  panel.querySelector<HTMLElement>('.pbody')!.onclick = (e) => {
    const job = (e.target as Element).closest<HTMLElement>('[data-job]')?.dataset['job']
    if (job) accept(job, G.ui.closePanel)
  }
  G.outskirtsBook.note('renwu', 'qianxiaozhang')
}

export const installers = [installer('v190_npc', () => void Object.assign(G.outskirts.hooks, { board }), 5)]
