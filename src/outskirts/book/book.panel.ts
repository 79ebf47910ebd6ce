/*
 * Shows the illustrated book in a scroll, either as a shelf of volumes or as the pages of one.
 * Each call of open draws the view from the record in G.outskirtsBook and sets one click handler
 * on the panel's body. The buttons carry their target in data attributes. Choosing a volume or
 * going back calls open again, so the counts and stamps are read afresh.
 */
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { PAGES } from '../../data/outskirts/pages'
import type { Volume } from '../../data/types'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { from, sound } from '../../interface/kernel/page'

const NAME = 'tuzhi'

const picture = (id: string): Markup => html`<img src="assets/v190/ui/${id}.webp" alt="" />`
const count = (volume: Volume): string => `${G.outskirtsBook.have(volume)} / ${G.outskirtsBook.total(volume)}`
/**
 * Stamps count from 1, so stamp 1 reads entry 0. Stamp 0 would read entry -1, which doesn't exist,
 * and gives an empty word.
 */
const stampOf = (volume: Volume): string =>
  DATA.v190.book.stamps[G.outskirtsBook.tj().stamp[volume] - 1] ?? ''

function shelf(): Markup {
  const books = DATA.v190.book.vols.map(({ id, name, cover, tint }) => {
    const word = stampOf(id)
    return html`<button class="tz-book" data-volume="${id}" style="--tint:${tint}">${picture(cover)}<b class="brush">${name}</b><span>${count(id)}</span>${
      word && html`<i class="seal">${word}</i>`
    }</button>`
  })
  return html`<p>郊外的物产、人物、秘境、猫友与野趣。走到哪记到哪，记满盖印。</p><div class="tz-shelf">${books}</div>
    <p class="quiet">收录到 1 项盖「初识」，四成「熟知」，七成五「通晓」，齐了「圆满」（赏钱 200 文）。</p>`
}
function pages(volume: Volume): Markup {
  const { vols, entries, secret } = DATA.v190.book
  const { name, blurb, tint } = vols.find(({ id }) => id === volume)!
  const word = stampOf(volume)
  const rows = entries[volume].map(([key, title]) => {
    // An unwritten page keeps its place in the list but gives away neither title nor text.
    if (!G.outskirtsBook.noted(volume, key))
      return html`<li class="off"><div><b>？？？</b><p>还没见过。</p></div></li>`
    const view = volume === 'mijing' && secret[key]
    const thing = volume === 'wuchan' && G.ui.icon(key, 'big')
    const cat = volume === 'maoyou' && picture(`cat_${key}`)
    return html`<li>${view && picture(view)}${thing}${cat}<div><b>${title}</b><p>${PAGES[volume][key] ?? ''}</p></div></li>`
  })
  return html`<div class="tz-head" style="--tint:${tint}"><button class="btn" data-volume="">‹ 书架</button><h3 class="brush">${name}</h3>
    <span>${blurb} · ${count(volume)}${word && ` · ${word}`}</span>${
      volume === 'renwu' && html`<button class="btn" data-neighbours>乡邻好感度</button>`
    }</div><ul class="tz-pages" data-of="${volume}">${rows}</ul>`
}

function open(volume?: Volume): void {
  const { vols } = DATA.v190.book
  const sum = (of: (id: Volume) => number): number => vols.reduce((all, { id }) => all + of(id), 0)
  const panel = from(
    G.scrolls.scroll(
      '云溪图志',
      volume ? '' : `${sum(G.outskirtsBook.have)} / ${sum(G.outskirtsBook.total)} 页`,
      volume ? pages(volume) : shelf(),
      NAME,
    ),
    'outskirts/book/book',
  )
  panel.querySelector<HTMLElement>('.pbody')!.onclick = (e) => {
    const data = (e.target as Element).closest<HTMLElement>('button')?.dataset
    if (!data) return
    if (data['neighbours'] !== undefined) return G.ui.menu('neighbours')
    // The back button has an empty volume, which differs from having none: it passes this check,
    // and below the empty value becomes undefined, which opens the shelf.
    if (data['volume'] === undefined) return
    sound('ui')
    open((data['volume'] || undefined) as Volume | undefined)
  }
}

export const installers = [
  installer(
    'v190_book',
    () => {
      // Adds open to the object that holds the record's methods. That object must exist by now,
      // for Object.assign throws when its target is undefined.
      Object.assign(G.outskirtsBook, { open })
    },
    1,
  ),
]
