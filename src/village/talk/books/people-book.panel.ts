/*
 * Draws the book of villagers as a panel with two views: a paged wall of cards and the page of one
 * person. The variables page and chosen hold the whole state; a click changes one of them and
 * renderBook draws everything again, attaching the handlers to the new markup. The menu's rel tab
 * leads here, while other tabs go on to the earlier handler.
 */
import { installer } from '../../../core/units'
import { MANIFEST } from '../../../data'
import { G } from '../../../game'
import { html, type Markup } from '../../../interface/kernel/html'
import { from, sound } from '../../../interface/kernel/page'
import { portrait } from '../portraits'
import { FACES, hasMet, personOf, whereabouts } from '../whereabouts'

const A_PAGE = 6
const PAGES = Math.ceil(FACES.length / A_PAGE)
/**
 * Lives outside the panel, so the book opens again at the page last looked at; the menu clears
 * only chosen.
 */
let page = 0
let chosen: string | null = null

const face = (src: string): Markup => html`<img src="${src}" alt="" />`
function card(id: string): Markup {
  const met = hasMet(id)
  return html`<button class="pb-card ${!met && 'off'}" data-id="${id}">${face(
    met ? portrait(id) : MANIFEST.v118.ui.unknown,
  )}<b>${met ? (personOf(id)?.name ?? '？') : '？？？'}</b></button>`
}
const wall =
  (): Markup => html`<div class="pb-wall">${FACES.slice(page * A_PAGE, (page + 1) * A_PAGE).map(card)}</div>
  <div class="pb-turn"><button class="btn" data-turn="-1" ${page === 0 && html`disabled`}>‹ 上一页</button><span>${
    page + 1
  } / ${PAGES}</span><button class="btn" data-turn="1" ${page === PAGES - 1 && html`disabled`}>下一页 ›</button></div>
  <p class="quiet">见过的人才会记在这里。${FACES.filter(hasMet).length} / ${FACES.length}</p>`

/**
 * Highest threshold first, since the first one reached wins: 3 hearts fail 5, pass 2 and give 相熟.
 * The last row catches everything from 0 up.
 */
const CLOSE = [
  [5, 'aff3', '知交'],
  [2, 'aff2', '相熟'],
  [0, 'aff1', '初识'],
] as const
function person(id: string): Markup {
  const { name = '？', title = '', home = '' } = personOf(id) ?? {}
  const { text, now } = G.people.where(id)
  const [, seal, word] = CLOSE.find(([hearts]) => G.errands.hearts(id) >= hearts)!
  return html`<div class="pb-one">${face(portrait(id))}<div><h3 class="brush">${name}</h3><p class="quiet">${title} · ${home}</p>
    <p>${text}。</p><p><b>${now}</b></p><p class="pb-close">${face(MANIFEST.v118.ui[seal])}${word}</p>
    <button class="btn" data-back>返回</button></div></div>`
}

function renderBook(): void {
  const panel = from(
    G.scrolls.scroll('人物册', '', chosen ? person(chosen) : wall(), 'neighbours', null, () => {
      chosen = null
    }),
    'village/talk/books/people-book',
  )
  const turn = (change: () => void) => (): void => {
    sound('ui')
    change()
    renderBook()
  }
  for (const button of panel.querySelectorAll<HTMLElement>('[data-turn]'))
    button.onclick = turn(() => {
      // The range isn't checked here; the disabled buttons on the first and last page keep it.
      page += Number(button.dataset['turn'])
    })
  for (const button of panel.querySelectorAll<HTMLElement>('[data-id]')) {
    const id = button.dataset['id']!
    const look = turn(() => {
      chosen = id
    })
    // Cards of strangers stay clickable and answer with a message instead of opening a page.
    button.onclick = () => (hasMet(id) ? look() : G.ui.toast('还没见过这个人。', 1.4))
  }
  const back = panel.querySelector<HTMLElement>('[data-back]')
  if (back)
    back.onclick = turn(() => {
      chosen = null
    })
}

export const installers = [
  installer('v180_people', (u) => {
    G.people = { ...whereabouts, renderBook }
    u.extend('ui', 'menu', (prev) => (tab, refresh) => {
      if (tab !== 'rel') return prev(tab, refresh)
      // Another open panel is closed first; the book itself is just drawn again.
      if (G.ui.panelName !== 'neighbours') G.ui.closePanel()
      chosen = null
      renderBook()
    })
  }),
]
