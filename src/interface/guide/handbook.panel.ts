/*
 * Shows the handbook in a scroll panel and adds the dock button that opens it. Opening builds a
 * fresh list of entries, makes the panel, and then fills its body from one shared view state: an
 * entry's page, the home page, or a paged list of a category or of search results. A click or a
 * search changes that state and draws the whole body again, with new handlers on the new buttons.
 */
import { installer } from '../../core/units'
import { G } from '../../game'
import { BOOK } from '../kernel/glyphs'
import { build, type Category, type Entry, search, source } from './handbook'
import type { Row } from './handbook-topics'
import { html, type Markup } from '../kernel/html'
import { mayOpen } from '../kernel/modals'
import { fill, from, sound } from '../kernel/page'

/** The handbook's entry point, for the dock's seal and the settings page. */
export interface GuideBook {
  /** At a category, or where the reader left off. */
  open: (category?: string) => void
}

/**
 * The wider face, kept on G.handbook. Both opening and building go through that object, so a
 * member replaced there takes effect for the dock and the settings page too.
 */
export interface Handbook {
  open: (category?: string) => void
  build: () => Entry[]
  source: (item: string) => string[]
}

const CATEGORIES: readonly [id: Category, label: string, icon: string, line: string][] = [
  ['home', '目录', '', ''],
  ['start', '新手入门', 'hoe', '体力、行囊、负重、状态、操作与收纳'],
  ['items', '物品百科', 'seed_radish', '每种物品的来源、配方、季节与用途'],
  ['farm', '农事建造', 'pc_fence', '种地、开渠、摆放、建造与矿洞'],
  ['people', '乡邻委托', 'people_book', '村民在哪、委托步骤和奖励'],
  ['event', '节气事件', 'soybean', '交秋粮、集日、节令活动与探索'],
]
const QUICK = [
  ['tax', '我该怎么交秋粮？'],
  ['place', '怎么点选摆放？'],
  ['shed', '工具放在哪里？'],
] as const
const PER_PAGE = 24
const SUMMARY = 70

/** Kept until the program ends: the settings page leads back to where the reader was. */
const view = { cat: 'home' as Category, entry: null as string | null, text: '', page: 0 }
/**
 * Filled by open before the first render. Tabs, lists and search all work on this one snapshot
 * until the next opening.
 */
let book: Entry[] = []

/**
 * Relies on a match, so the category must be one of the ids in CATEGORIES.
 */
const labelOf = (cat: Category): string => CATEGORIES.find(([id]) => id === cat)![1]
/**
 * Live values read the running game, so before one is under way a fixed line stands in for them
 * and the function isn't called.
 */
const value = ([, text]: Row): string =>
  typeof text === 'string' ? text : G.run.underWay ? text() : '进入游戏后查看'
const icon = (id: string): Markup => html`<span class="hb-icon">${G.ui.icon(id)}</span>`
const inCategory = (cat: Category): Entry[] => book.filter((entry) => entry.cat === cat)

function head(): Markup {
  const tabs = CATEGORIES.filter(([id]) => id === 'home' || inCategory(id).length).map(
    ([id, label]) =>
      html`<button data-cat="${id}" class="${id === view.cat && !view.text && 'on'}">${label}</button>`,
  )
  return html`<div class="hb-head"><div class="hb-tabs">${tabs}</div>
    <form class="hb-search"><input type="search" value="${view.text}" placeholder="搜索物品、人物或事件，如：秋粮"
      aria-label="搜索" autocomplete="off" enterkeyhint="search" /><button class="btn">搜索</button>${
        view.text && html`<button type="button" class="btn" data-do="clear">清空</button>`
      }</form></div>`
}
function page(entry: Entry): Markup {
  const back = view.text ? '搜索结果' : labelOf(view.cat)
  const picture =
    entry.art &&
    html`<figure><img src="assets/v193/guide_${entry.id}.webp" alt="${entry.title}示意图" />
      <figcaption>示意图 · 数值与效果以以下说明及当前状态为准</figcaption></figure>`
  const rows = entry.rows.map((row) => html`<div><dt>${row[0]}</dt><dd>${value(row)}</dd></div>`)
  return html`<div class="hb-title"><button class="btn" data-do="back">‹ 返回${back}</button>${icon(entry.icon)}<h3
      class="brush">${entry.title}</h3></div><div class="hb-page">${picture}<dl class="hb-rows">${rows}</dl></div>`
}
function home(): Markup {
  const cards = CATEGORIES.filter(([id]) => inCategory(id).length).map(
    ([id, label, picture, line]) =>
      html`<button class="hb-card" data-cat="${id}">${icon(picture)}<span><b>${label}</b><small>${line}</small></span></button>`,
  )
  // A question appears only if its entry is in the book, so no button leads nowhere.
  const quick = QUICK.filter(([id]) => book.some((entry) => entry.id === id)).map(
    ([id, question]) => html`<button class="btn" data-entry="${id}">${question}</button>`,
  )
  return html`<div class="hb-cards">${cards}</div><div class="hb-quick">${quick}</div>`
}
/**
 * Prefers the first source, then the first row, then nothing. Spreading the text cuts it by code
 * points, so a surrogate pair is not split at the limit.
 */
function summary({ sources, rows }: Entry): string {
  const [first] = rows
  const text = sources?.[0] ?? (first ? `${first[0]}：${value(first)}` : '')
  return [...text].slice(0, SUMMARY).join('')
}
function list(): Markup {
  const all = view.text ? search(book, view.text) : inCategory(view.cat)
  // An empty result still counts as one page. 50 entries make 3 pages, and a remembered page index
  // of 5 is pulled back to 2 on the next line.
  const pages = Math.max(1, Math.ceil(all.length / PER_PAGE))
  view.page = Math.min(view.page, pages - 1)
  const cards = all
    .slice(view.page * PER_PAGE, (view.page + 1) * PER_PAGE)
    .map(
      (entry) =>
        html`<button class="hb-card" data-entry="${entry.id}">${icon(entry.icon)}<span><b>${entry.title}</b><small>${summary(entry)}</small></span></button>`,
    )
  const of = view.text ? `搜索「${view.text}」` : labelOf(view.cat)
  // The clamp above guards only the upper end; disabling the first button on page 0 keeps the
  // index from going negative.
  const turn = (by: number, label: string, off: boolean): Markup =>
    html`<button class="btn" data-turn="${by}" ${off && html`disabled`}>${label}</button>`
  return html`<p class="hb-count">${of} · ${all.length} 条 · ${view.page + 1}/${pages} 页</p>
    ${cards.length ? html`<div class="hb-cards">${cards}</div>` : html`<p class="quiet nothing">没有找到；试试物品名或事件名。</p>`}
    <div class="hb-turn">${turn(-1, '上一页', view.page === 0)}${turn(1, '下一页', view.page >= pages - 1)}</div>`
}

function go(to: Partial<typeof view>): void {
  Object.assign(view, to)
  render()
}
function render(): void {
  const body = document.querySelector('#panel[data-name="guide181"] .pbody')
  // With the panel closed there is nothing to draw, but the view keeps its state for the next
  // opening.
  if (!body) return
  const entry = book.find(({ id }) => id === view.entry)
  const atHome = view.cat === 'home' && !view.text
  fill(body, html`${head()}${entry ? page(entry) : atHome ? home() : list()}`)
  // The body element outlives its content, so without this a new page would open at the old scroll
  // position.
  body.scrollTop = 0

  const on = (selector: string, act: (data: DOMStringMap) => void): void => {
    for (const button of body.querySelectorAll<HTMLElement>(selector))
      button.onclick = () => {
        sound('ui')
        act(button.dataset)
      }
  }
  on('[data-cat]', (data) => go({ cat: data['cat'] as Category, entry: null, text: '', page: 0 }))
  on('[data-entry]', (data) => {
    const chosen = book.find(({ id }) => id === data['entry'])
    // From the home page the entry's own category is adopted, so going back leads to its list. The
    // page number stays, which returns the reader to the same place there.
    if (chosen) go({ entry: chosen.id, cat: view.cat === 'home' ? chosen.cat : view.cat })
  })
  on('[data-turn]', (data) => go({ page: view.page + Number(data['turn']) }))
  on('[data-do="back"]', () => go({ entry: null }))
  on('[data-do="clear"]', () => go({ text: '', entry: null, page: 0 }))
  const form = body.querySelector('form')!
  // Without preventDefault the browser would submit the form and reload the page. A blank search
  // trims to empty text and so shows the category again.
  form.onsubmit = (e) => {
    e.preventDefault()
    const input = form.querySelector('input')!
    input.blur()
    go({ text: input.value.trim(), entry: null, page: 0 })
  }
}

function open(category?: string): void {
  // Without a category the view stays as it was; with one, any entry, search and page are cleared.
  if (category !== undefined) Object.assign(view, { cat: category, entry: null, text: '', page: 0 })
  book = G.handbook.build()
  const panel = from(
    G.scrolls.scroll('玩法指南', '点目录选分类，再点卡片看步骤和来源', html``, 'guide181'),
    'interface/guide/handbook',
  )
  panel.querySelector('.pbox')!.classList.add('wide')
  render()
}

export const installers = [
  installer('v193_guide', () => {
    // Set before the dock is looked for, so the handbook can be opened even where there is no dock
    // or no document.
    G.handbook = { open, build, source }
    G.guideBook = { open: (category) => G.handbook.open(category) }
    const dock = typeof document !== 'undefined' && document.querySelector('.tr-dock')
    if (!dock) return
    const seal = document.createElement('button')
    Object.assign(seal, { id: 'btn-guide181', className: 'round', title: '玩法指南' })
    fill(seal, BOOK)
    seal.onclick = (e) => {
      e.stopPropagation()
      // A second press closes the panel, ahead of the mayOpen test, which concerns opening only.
      if (G.ui.panelName === 'guide181') return G.ui.closePanel()
      if (!mayOpen()) return
      sound('open')
      G.guideBook.open('home')
    }
    dock.append(seal)
  }),
]
