/*
 * Appends the relic album to the crafting page and announces full pages. Both read the finds in
 * `G.mine.Q().album`, and the told pages are marked beside them in `first`.
 */
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import { html, type Markup } from '../interface/kernel/html'

/** Of `mine`: the relics the cat has found. */
export interface MineAlbum {
  /** Tells once of each page that is full. */
  checkAlbum: () => void
}

const TOLD_AFTER = 1600

/** Relics by their page, in the album's order. */
const pages = (): { name: string; relics: string[] }[] =>
  DATA.v117.albumSeg.map((name, i) => ({
    name,
    relics: DATA.v117.relicOrder.filter((id) => DATA.v117.relicSeg[id] === i),
  }))
/**
 * A count of 0 is the same as no entry here.
 */
const found = (id: string): boolean => !!G.mine.Q().album[id]

function checkAlbum(): void {
  const { first } = G.mine.Q()
  pages().forEach(({ name, relics }, i) => {
    if (first[`album${i}`] || !relics.every(found)) return
    // Marked before the timer starts, so a second check within the delay adds no toast. The mark
    // goes by page index; reordering `albumSeg` would shift it.
    first[`album${i}`] = 1
    setTimeout(() => G.ui.toast(`「山中拾遗」${name}一页集齐了。`, 3.6), TOLD_AFTER)
  })
}

function cell(id: string): Markup {
  // An unfound relic shows neither name nor description.
  const { desc, name } = DATA.items[id]!
  return found(id)
    ? html`<details class="relic" name="relic" title="${name}：${desc}"><summary>${G.ui.icon(id)}<span>${name}</span></summary><p>${desc}</p></details>`
    : html`<div class="relic none"><i>?</i><span>……</span></div>`
}
const album = (): Markup =>
  html`<section class="album"><h3 class="brush">山中拾遗</h3>${pages().map(
    ({ name, relics }) =>
      html`<div class="cap">${name}<span>${relics.filter(found).length}/${relics.length}</span></div><div class="relics">${relics.map(cell)}</div>`,
  )}</section>`

export const installers = [
  installer(
    'v117_econ',
    (u) => {
      join('mine', { checkAlbum })
      u.extend('bagPanels', 'craftBody', (prev) => () => {
        const crafts = prev()
        // One key in the album is enough to show it.
        return Object.keys(G.mine.Q().album).length ? html`${crafts}${album()}` : crafts
      })
    },
    5,
  ),
]
