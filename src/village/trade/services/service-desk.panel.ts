/*
 * Draws a desk of tabs, rows and buttons inside a scroll panel and runs the button that is
 * pressed. `open` keeps a copy of the config in the module's `desk`, and `draw` builds the page
 * from it. A click either changes the tab or runs a row's function, and then comes back to `draw`.
 * Buttons are found by their place in the list, so the click handler has to work on the same rows
 * that were drawn.
 */
import { guard } from '../../../core/guard'
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { G } from '../../../game'
import type { Text } from '../../../interface/interface.types'
import { html, type Markup } from '../../../interface/kernel/html'
import { fill, from, sound } from '../../../interface/kernel/page'
import type { Person } from '../../people/people.types'

export interface HubButton {
  t: string
  /** Answers `false` when nothing changed. */
  fn: () => unknown
  off?: boolean
  /** The main button of its row. */
  pri?: boolean
}
interface ServiceRow {
  /** An item. */
  icon?: string
  name: string
  desc?: Text
  price?: string
  dim?: boolean
  btns: HubButton[]
}
export type HubRow = { head: string } | ServiceRow
export interface HubTab {
  id: string
  name: string
  rows: () => HubRow[]
  note?: () => Text
  /** A small mark on the tab. */
  badge?: () => string | number
  empty?: string
}
/** Everything a craftsman does for the cat, on one screen. */
export interface HubConfig {
  title: string
  sub?: () => string
  /** The tab to begin with. */
  tab?: string
  tabs: HubTab[]
}
/** Of `serviceDesk`. */
export interface ServiceDesk {
  open: (desk: HubConfig) => void
  close: () => void
  /** Shows the state as it is now, where the list stood. */
  refresh: () => void
  smith: (name: string, person: Person, tab?: string) => void
  zhou: (person: Person) => void
}

const NAME = 'hub191'
/**
 * Shared by `draw` and the click handler; while it is null, `draw` does nothing.
 */
let desk: HubConfig | null = null

/** The names stand in one column: beside a row with an icon, one without keeps its place free. */
const line = (row: HubRow, i: number, rows: HubRow[]): Markup =>
  'head' in row
    ? html`<h3 class="hub-head">${row.head}</h3>`
    : html`<div class="irow ${row.dim && 'dim'}" data-id="${row.icon ?? row.name} ${row.price}">${row.icon ? G.ui.icon(row.icon) : rows.some((r) => 'icon' in r && r.icon) && html`<i class="ic"></i>`}<div class="irow-t"><b>${row.name}</b><span>${row.desc}</span></div>
      <div class="irow-r">${row.price && html`<b class="price">${row.price}</b>`}${row.btns.map(
        ({ t, off, pri }, k) =>
          html`<button class="btn ${pri && 'pri'}" data-do="${i},${k}" ${off && html`disabled`}>${t}</button>`,
      )}</div></div>`

function draw(keep: boolean): void {
  // Matches only while this panel is on, so a late `refresh` under another screen ends at the next
  // line.
  const body = document.querySelector<HTMLElement>(`#panel.on[data-name="${NAME}"] .pbody`)
  if (!body || !desk) return
  const { tabs, sub } = desk
  // An unknown or absent tab id falls back to the first tab, so a desk needs at least one.
  const tab = tabs.find(({ id }) => id === desk!.tab) ?? tabs[0]!
  let rows: HubRow[] = []
  guard(`service desk: ${tab.name}`, () => {
    rows = tab.rows()
  })
  // Read before the list is filled anew and written back afterwards; a fresh desk or another tab
  // starts at the top.
  const top = keep ? (body.querySelector('.hub-list')?.scrollTop ?? 0) : 0
  const note = tab.note?.()
  fill(
    body,
    html`<div class="hub-top"><div class="tabs">${tabs.map(({ id, name, badge }) => {
      const mark = badge?.()
      return html`<button data-tab="${id}" class="${id === tab.id && 'on'}">${name}${mark ? html`<sup>${mark}</sup>` : ''}</button>`
    })}</div><span><b class="price">${G.util.money(G.S.copper)}</b>${sub && ` · ${sub()}`}</span></div>
    ${note && html`<p class="craft-sum">${note}</p>`}
    <div class="hub-list">${rows.length ? rows.map(line) : html`<p class="empty">${tab.empty ?? '这里暂时没有东西。'}</p>`}</div>`,
  )
  body.querySelector('.hub-list')!.scrollTop = top
  // Assigned, not added as a listener: each drawing replaces the last handler, and `rows` in it is
  // the list now on screen.
  body.onclick = (e) => {
    const data = (e.target as Element).closest<HTMLElement>('[data-tab],[data-do]')?.dataset
    if (data?.['tab']) {
      sound('ui')
      desk!.tab = data['tab']
      return draw(false)
    }
    if (!data?.['do']) return
    // `2,1` is the second button of the third row. Heads are counted too, as they are in `rows`.
    const [i, k] = data['do'].split(',').map(Number)
    const row = rows[i!]
    if (!row || 'head' in row) return
    let changed: unknown = false
    guard(`service desk: ${row.name}`, () => {
      changed = row.btns[k!]!.fn()
    })
    // Only a strict `false` skips the redraw; a function that returns nothing counts as a change.
    if (changed !== false) draw(true)
  }
}

const serviceDesk: Pick<ServiceDesk, 'open' | 'close' | 'refresh'> = {
  open: (config) => {
    const panel = G.scrolls.scroll(config.title, '', html``, NAME, null, () => {
      desk = null
    })
    from(panel, 'village/trade/services/service-desk').querySelector('.pbody')!.classList.add('hub')
    // Set after `scroll`, whose callback clears `desk`. It is a copy, so changing the tab leaves
    // the caller's config alone.
    desk = { ...config }
    draw(false)
  },
  close: () => {
    // Another screen that has taken the panel stays open.
    if (G.ui.panelName === NAME) G.ui.closePanel()
    desk = null
  },
  refresh: () => draw(true),
}

export const installers = [installer('v191_hub', () => void join('serviceDesk', serviceDesk))]
