/*
 * Draws the book of items, with tabs and tiles on the left and the chosen item's facts on the
 * right, and links it with the book of the outskirts by a row of tabs in both heads. Tab and
 * choice are kept in module variables; a click changes them and the whole body is drawn again from
 * them and from the codex record. Opening goes through a guard, so a book that fails to draw is
 * closed instead of left half done.
 */
import { guard } from '../../core/guard'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { ItemDef } from '../../data/types'
import { G } from '../../game'
import { codexRecord, fillFromOlderRecords, hour } from './codex'
import { html, type Markup } from '../kernel/html'
import { fill, from, sound } from '../kernel/page'

type Tab = 'fish' | 'crop' | 'wild' | 'food'
const TABS: [tab: Tab, name: string][] = [
  ['fish', '鱼'],
  ['crop', '作物'],
  ['wild', '采集'],
  ['food', '猫饭'],
]
/** Found out of doors, though not of the types that always count as such. */
const WILD = 'tea_leaf bamboo_shoot winter_shoot osmanthus mushroom herb fiber wood stone'.split(' ')
const itemsWhere = (fits: (id: string, item: ItemDef) => boolean): string[] =>
  Object.entries(DATA.items).flatMap(([id, item]) => (fits(id, item) ? [id] : []))

/**
 * The ids of one tab, in the order of the data. Functions stand in the table so that only the
 * wanted list is built.
 */
export function entries(tab: Tab): string[] {
  const all = {
    fish: () => DATA.fish.map(({ id }) => id),
    // A crop is listed by what it yields; without an item of its own, its key is the item.
    crop: () => Object.entries(DATA.crops).map(([id, crop]) => crop.item ?? id),
    // Items with a quality are left out here, so better grades get no tile of their own.
    wild: () => [
      ...itemsWhere((_, { type, quality }) => (type === 'herb' || type === 'ore') && !quality),
      ...WILD,
    ],
    food: () => itemsWhere((id) => id.startsWith('cm_')),
  }[tab]()
  // The set drops repeats, such as two crops with one yield, and keeps the first place. Ids
  // without an item or without an icon text would make blank tiles and fall out.
  return [...new Set(all)].filter((id) => DATA.items[id] && G.ui.icon(id).text)
}

/** Kept until the program ends: the book opens where it was closed. */
let tab: Tab = 'fish'
/**
 * Null while nothing is chosen. It has to be cleared with a change of tab, since facts reads the
 * id in the light of the open tab.
 */
let selected: string | null = null

const seasons = (list: readonly number[]): string => list.map((season) => DATA.seasons[season]).join('')

/**
 * Rows are gathered with gaps and sifted at the end. The open tab decides which extra rows come,
 * so an id gets fish facts only under the fish tab.
 */
export function facts(id: string): [label: string, value: string][] {
  const item = DATA.items[id]!
  const rows: [string, string | false | undefined][] = []
  const fish = tab === 'fish' && DATA.fish.find((f) => f.id === id)
  if (fish) {
    rows.push(
      ['出没', (fish.reg ?? []).map((region) => G.codex.REG[region]).join('、')],
      ['季节', seasons(fish.seasons)],
      ['时辰', fish.t.map(hour).join('–')],
      ['天气', fish.weather.map((wx) => DATA.weather.names[wx]).join('、')],
      ['日子', fish.days && `${fish.days.join('–')} 日`],
      ['钓到', `${codexRecord(G.S).fish[id] ?? 0} 条`],
    )
  }
  const crop = tab === 'crop' && Object.entries(DATA.crops).find(([key, c]) => (c.item ?? key) === id)?.[1]
  if (crop) rows.push(['季节', seasons(crop.seasons)], ['成熟', `${crop.days} 天`])
  if (tab === 'food') rows.push(['体力', String(item.energy ?? 0)])
  rows.push(['卖价', `${item.sell ?? 0} 文`])
  // Drops undefined, false and empty text, such as the days of a fish that isn't bound to any. A
  // count of none stays, because it is text with a unit and not the number 0.
  return rows.flatMap(([label, value]) => (value ? [[label, value] as [string, string]] : []))
}

function detail(): Markup {
  if (!selected) return html`<p class="quiet">点一格看看。</p>`
  // An item the cat never had gives away neither name nor facts; the tile hides its name in the
  // same way.
  if (!codexRecord(G.S).got[selected]) return html`<p class="quiet">还没见过。去找找吧。</p>`
  const { name, desc } = DATA.items[selected]!
  return html`<div class="card-text"><div class="codex-head">${G.ui.icon(selected, 'big')}<h3>${name}</h3></div>
    <p>${desc}</p><dl class="codex-facts">${facts(selected).map(([label, value]) => html`<div><dt>${label}</dt><dd>${value}</dd></div>`)}</dl></div>`
}

function draw(body: Element): void {
  // Comes before the record is read, so that older possessions show at the very first opening.
  fillFromOlderRecords()
  const { got } = codexRecord(G.S)
  const all = entries(tab)
  // Read before the body is filled anew, which replaces the tiles and loses their position. At the
  // first drawing there are none, and it is 0.
  const top = body.querySelector('.tiles')?.scrollTop ?? 0
  const cells = all.map((id) => {
    const known = got[id] === 1
    const name = known ? DATA.items[id]!.name : '？？？'
    return html`<button data-id="${id}" title="${name}" class="tile ${!known && 'off unknown'} ${id === selected && 'on'}">${G.ui.icon(id)}<span>${name}</span></button>`
  })
  fill(
    body,
    html`<div class="shelf"><div class="shelf-l"><div class="tabs">${TABS.map(
      ([key, name]) => html`<button data-tab="${key}" class="${key === tab && 'on'}">${name}</button>`,
    )}<span class="codex-count">${all.filter((id) => got[id]).length} / ${all.length}</span></div>
    <div class="tiles">${cells}</div></div><div class="shelf-r">${detail()}</div></div>`,
  )
  body.querySelector('.tiles')!.scrollTop = top
  // The buttons are new after each drawing, so their handlers are set each time. The choice is
  // stored first and then drawn.
  const on = (selector: string, choose: (data: DOMStringMap) => void): void => {
    for (const button of body.querySelectorAll<HTMLElement>(selector))
      button.onclick = () => {
        sound('ui')
        choose(button.dataset)
        draw(body)
      }
  }
  on('[data-tab]', (data) => {
    tab = data['tab'] as Tab
    selected = null
    // Resets the old tiles, not the new ones: the drawing that follows reads this position and
    // carries it over. Without it a new tab would open scrolled as far as the last.
    body.querySelector('.tiles')!.scrollTop = 0
  })
  on('[data-id]', (data) => {
    selected = data['id']!
  })
}

function open(): void {
  const drawn = guard('codex', () => {
    const panel = from(
      G.scrolls.scroll('图鉴', '见过、拿到过的东西都记在这里', html``, 'codex191'),
      'interface/guide/codex',
    )
    const body = panel.querySelector('.pbody')!
    draw(body)
  })
  // Reached with a false answer when drawing failed; closing everything keeps an empty panel from
  // blocking play.
  if (!drawn) G.ui.closeAll()
}

/** The book of things and the book of the outskirts lead to each other. */
function collectionTabs(panel: HTMLElement, name: string): void {
  const books: [string, string, () => void][] = [
    ['codex191', '物品图鉴', () => G.codex.open()],
    ['tuzhi', '云溪图志', () => G.outskirtsBook.open()],
  ]
  const head = panel.querySelector('.ink-head')
  // This runs for each panel that opens, so any but the two books, or one without a head, is left
  // untouched.
  if (!head || !books.some(([book]) => book === name)) return
  const row = document.createElement('div')
  row.className = 'tabs set-tabs'
  for (const [book, title, show] of books) {
    const button = document.createElement('button')
    button.textContent = title
    button.className = book === name ? 'on' : ''
    button.onclick = (e) => {
      // Keeps the click from also reaching handlers further out, on the head or the panel.
      e.stopPropagation()
      sound('ui')
      show()
    }
    row.append(button)
  }
  head.append(row)
}

export const installers = [
  installer('v191_codex', (u) => {
    join('codex', { open })
    // Wraps the one place where panels are made, which is how the outskirts book gets its tabs
    // without knowing of this one. The panel is passed on, as callers go on working with it.
    u.extend('ui', 'panel', (prev) => (content, name, onClose) => {
      const panel = prev(content, name, onClose)
      collectionTabs(panel, name)
      return panel
    })
  }),
]
