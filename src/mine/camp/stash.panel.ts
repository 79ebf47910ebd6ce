/*
 * Draws the ore crate as two panes, crate and bag, and turns clicks on their buttons into moves.
 * It keeps no state of its own: each drawing reads the stash and the bag afresh, and a click that
 * did something calls `stashUI` again with the same title.
 */
import { byWorth } from '../../cat/bag/sorting'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { carried, put, putAll, sort, take } from './stash'

/**
 * Stands for the whole stack, since `take` and `put` clip the wanted number to what is there.
 */
const ALL = 99999
interface Goods {
  id: string
  n: number
}

const row = ({ id, n }: Goods, what: 'take' | 'put'): Markup => {
  const verb = what === 'take' ? '取' : '存'
  return html`<div class="irow" data-id="${id}">${G.ui.icon(id)}<div class="irow-t"><b>${DATA.items[id]!.name}</b><span>${n}</span></div>
    <div class="irow-r"><button class="btn" data-${what}="1">${verb}1</button><button class="btn" data-${what}="${ALL}">全${verb}</button></div></div>`
}
const pane = (head: string, goods: readonly Goods[], what: 'take' | 'put'): Markup =>
  html`<div><div class="cap">${head}</div>${
    goods.length ? goods.map((one) => row(one, what)) : html`<p class="empty">暂无矿料</p>`
  }</div>`

function stashUI(title = '共享矿料箱'): void {
  const { stash } = G.mine.Q()
  const stored = DATA.v117.stashIds
    .map((id) => ({ id, n: stash[id] ?? 0 }))
    .filter(({ n }) => n > 0)
    .sort(byWorth)
  const own = carried().map((id) => ({ id, n: G.inv.exactly(() => G.inv.count(id)) }))
  // Read before the new panel is made, so that a redraw after a click can put both panes back
  // where they were. On a first opening the list is empty and the panes start at 0.
  const tops = [...document.querySelectorAll('.stash > .panes > div')].map((e) => e.scrollTop)
  const panel = from(
    G.scrolls.scroll(
      title,
      '歇脚台、洞口、小院共用同一只矿料箱',
      html`<div class="store-top"><p>箱内共 ${G.mine.stashCount()} 件 · 随身矿料负重 ${G.load.load()}/${G.load.cap()}</p>
        <button class="btn" data-sort="1">整理：合并同物品 · 数量/售价排序</button>
        <button class="btn pri" data-all="1" ${!own.length && html`disabled`}>身上的全存进去</button></div>
        <div class="panes">${pane('箱内矿料', stored, 'take')}${pane('身上矿料', own, 'put')}</div>`,
      'stash225',
    ),
    'mine/camp/stash',
  )
  const body = panel.querySelector<HTMLElement>('.pbody')!
  body.classList.add('stash')
  body.querySelectorAll('.panes > div').forEach((e, i) => {
    e.scrollTop = tops[i] ?? 0
  })
  body.onclick = (e) => {
    const button = (e.target as Element).closest<HTMLElement>('button')
    if (!button) return
    // The buttons above the panes belong to no row and get an empty id, which `putAll` and `sort`
    // don't use.
    const id = button.closest<HTMLElement>('[data-id]')?.dataset['id'] ?? ''
    const { all, put: n, sort: sorted, take: m } = button.dataset
    // A refused take has shown its own toast, so the sound and the redraw are skipped.
    if (m && !take(id, Number(m))) return
    if (n) put(id, Number(n))
    if (all) putAll()
    if (sorted) sort()
    G.audio.sfx('bag')
    stashUI(title)
  }
}

export const installers = [installer('v117_base', () => void join('mine', { stashUI }), 1)]
