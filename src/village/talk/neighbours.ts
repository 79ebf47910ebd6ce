/*
 * Renders the page of relations: a row for each villager the cat has met, with hearts out of ten
 * and what those hearts have opened of their life. `relBody` takes its rows from `relRows` and
 * asks `life` for the profile entries.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'

/** Of `relationPage`: the villagers with their hearts and what they told. */
export interface RelationPage {
  relBody: () => Markup
}

/** What a villager lets the cat know of themselves, from how many hearts on. */
const LIFE = [
  ['家里', '家庭', 1],
  ['过往', '经历', 2],
  ['心愿', '愿望', 3],
  ['心事', '内心冲突', 5],
] as const

/**
 * At 2 hearts the entries for 1 and 2 show, and the one for 3 waits. A missing profile or entry
 * leaves nothing.
 */
function life(id: string, hearts: number): Markup[] {
  const profile = DATA.dialogue[id]?.profile
  return LIFE.flatMap(([label, about, from]) =>
    profile?.[about] && hearts >= from ? [html`<p><b>${label}</b>${profile[about]}</p>`] : [],
  )
}

function relBody(): Markup {
  const rows = G.village.relRows()
  if (!rows.length) return html`<p class="mn-empty quiet nothing">还没认识村里的人。</p>`
  // `repeat` throws on a negative count, so `h` must stay within 0 to 10; the limit on points in
  // `addRel` sees to the upper end.
  return html`<div class="mn-rels">${rows.map(({ id, name, title, h }) => {
    const bio = life(id, h)
    return html`<div class="mn-rel"><div class="mn-who"><b class="brush">${name}</b><small>${title}</small><span
      class="mn-hearts" aria-label="${h} 颗心">${'♥'.repeat(h)}<i>${'♡'.repeat(10 - h)}</i></span></div>${
        bio.length > 0 && html`<div class="mn-bio">${bio}</div>`
      }</div>`
  })}</div>`
}

export const installers = [installer('dialogue', () => void join('relationPage', { relBody }), 1)]
