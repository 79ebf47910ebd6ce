/*
 * Shows the construction book: a list of sites with the cabin's hearth at its end, and a page with
 * the actions for the chosen one. `page` brings sites and hearth into one shape, from which the
 * tile, its state and the buttons are drawn. A click on a tile draws the book again with that key.
 * Building or moving closes the book and hands over to `G.deed`, except for the hearth, which is
 * built at once. The two compost pits share one page under the key `compost1`, so that key has to
 * be turned into a certain pit before work begins.
 */
import { NEED as HEARTH } from '../calendar/hearth'
import { hearth } from '../calendar/hearth.state'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA, MANIFEST } from '../data'
import type { Materials } from '../data/build/build.types'
import type { SpriteDef } from '../data/types'
import { G } from '../game'
import { html, type Markup } from '../interface/kernel/html'
import { from, sound } from '../interface/kernel/page'
import { needRows } from './bench.panel'
import { siteBuilt } from './sites'

/** Of `deed`. */
export interface Catalog {
  /** The construction book, at a building. */
  catalog: (pick?: string) => void
}

/**
 * In building order: the first one not yet built is the next to be placed.
 */
const PITS = ['compost1', 'compost2']
const WELL = 'jiegao'

/** One page of the book: a site, or the hearth in the cabin. */
interface Page {
  name: string
  desc: string
  need?: Materials
  req?: string
  picture: string
  /** How many there are, and how many there may be. */
  count: number
  most: number
}

/**
 * Gathers what the book shows of a key, from the current state. The hearth is no entry of
 * `DATA.sites` and must be answered before the lookup.
 */
function page(key: string): Page {
  if (key === 'hearth225')
    return {
      name: '柴火壁炉',
      desc: '安装在小木屋，添干柴并点火后供冬夜取暖。',
      need: HEARTH,
      picture: key,
      count: hearth().built ? 1 : 0,
      most: 1,
    }
  const site = DATA.sites[key]!
  const built = siteBuilt(key) ? 1 : 0
  // The pits are counted together. Wells are the first one plus those in `farm.wells`, so two
  // extra ones make 3; without the first the count is 0.
  const count =
    key === 'compost1'
      ? PITS.filter(siteBuilt).length
      : key === WELL && built
        ? 1 + (G.S.farm.wells?.length ?? 0)
        : built
  // Wells have no limit, so `count < most` holds for them however many there are.
  const most = key === WELL ? Infinity : key === 'compost1' ? 2 : 1
  return { ...site, picture: key === 'granary' ? 'f_granary1' : site.type, count, most }
}
const locked = ({ req }: Page): boolean => !!req && !G.skills.knows(req)
/** Wanted, learnt, and everything for it is at hand. */
const ready = (at: Page): boolean => !!at.need && !at.count && !locked(at) && G.build.has(at.need)

/**
 * The order matters: what has no `need` can't be built and is there from the start, and pits and
 * wells show their number even when the craft isn't learnt.
 */
function state(key: string, at: Page): string {
  if (!at.need) return '初始设施'
  if (key === 'compost1') return `${at.count}/2 已建`
  if (key === WELL) return `${at.count} 口`
  return at.count ? '已建成' : locked(at) ? '未学手艺' : '可建造'
}

/** A sprite's first frame with its roof, fitted into a box. */
function picture({ body, top, w, h, frames = 1 }: SpriteDef): Markup {
  // Fits into 92 by 64 pixels and never enlarges; the division by 16 turns pixels into rem. A
  // sprite of 184 by 64 gets a scale of one half and becomes 5.75 by 2rem.
  const k = Math.min(1, 64 / h, 92 / w) / 16
  // CSS paints the first background on top, so the roof has to come before the body.
  const layers = [top, body].filter((path) => path).map((path) => `url(${path})`)
  return html`<i class="pic" style="width:${w * k}rem;height:${h * k}rem;background-image:${layers.join()};background-size:${w * frames * k}rem ${h * k}rem"></i>`
}

function actions(key: string, at: Page): Markup {
  const { name, need, count, most } = at
  // Empty when the limit is reached or nothing is needed for it; then there is no button to build.
  const fresh = count < most && need
  const word =
    key === WELL && count
      ? '再建一口水井'
      : key === 'compost1'
        ? '新建沤肥坑'
        : key === 'hearth225'
          ? '安装壁炉'
          : '新建建筑'
  // The values are what `move` gets back: an index for wells, with 0 as the first, and the site's
  // key for pits.
  const options =
    key === WELL
      ? Array.from({ length: count }, (_, i) => [String(i), `第 ${i + 1} 口水井`] as const)
      : key === 'compost1'
        ? PITS.filter(siteBuilt).map((pit, i) => [pit, `第 ${i + 1} 个沤肥坑`] as const)
        : []
  const choice =
    options.length > 0 &&
    html`<label>移动哪一个 <select id="move-choice226">${options.map(
      ([value, text]) => html`<option value="${value}">${text}</option>`,
    )}</select></label>`
  return html`${fresh && html`<button class="btn pri" id="new226" ${(locked(at) || !G.build.has(need)) && html`disabled`}>${word}</button>`}${
    count > 0 &&
    key !== 'hearth225' &&
    html`${choice}<button class="btn" id="move226">移动已有${name}</button>`
  }`
}

/**
 * The hearth needs no place chosen, so the book stays open and shows it built. For the rest the
 * panel closes first, then the placing begins.
 */
function build(key: string): void {
  if (key === 'hearth225') {
    G.heating.build()
    return catalog(key)
  }
  G.ui.closePanel()
  if (key === WELL && siteBuilt(WELL)) return G.deed.beginExtra()
  // There is a free pit here, because `actions` offers the button only while fewer than two are
  // built.
  G.deed.begin(key === 'compost1' ? PITS.find((pit) => !siteBuilt(pit))! : key)
}
/**
 * `chosen` is missing when the page had no list to choose from; then the site's own key or the
 * index 0 is used.
 */
function move(key: string, chosen: string | undefined): void {
  G.ui.closePanel()
  if (key === 'compost1') G.deed.move181(chosen ?? key)
  else G.deed.move181(key, Number(chosen ?? 0))
}

/**
 * `compost2` has no tile of its own, as the page of `compost1` stands for both.
 */
const pages = (): string[] => [...Object.keys(DATA.sites).filter((key) => key !== 'compost2'), 'hearth225']

function catalog(pick?: string): void {
  if (!G.S) return
  // Without the paw print on the deed there is no book yet: this call only starts the signing.
  if (!G.S.flags['deedSigned']) {
    G.deed.sign()
    return G.ui.toast('先给地契按爪印。')
  }
  const keys = pages()
  // A call may come from the second pit, which would otherwise fall back to the first page.
  const wanted = pick === 'compost2' ? 'compost1' : pick
  const key = keys.find((one) => one === wanted) ?? keys[0]!
  const at = page(key)
  const scrolled = document.querySelector('#panel[data-name="deed-catalog"] .tiles')?.scrollTop ?? 0
  const tiles = keys.map((one) => {
    const other = page(one)
    const sprite = MANIFEST.objects[other.picture]
    return html`<button class="tile built ${one === key && 'on'} ${locked(other) && !other.count && 'locked'} ${ready(other) && 'ready'}" data-key="${one}"><span class="frame">${
      sprite && picture(sprite)
    }</span><span>${other.name}</span><small>${state(one, other)}</small></button>`
  })
  const panel = from(
    G.scrolls.scroll(
      '营造册',
      '选建筑查看 · 新建消耗材料，移动保留原物品',
      html`<div class="shelf"><div class="shelf-l"><div class="tiles wide">${tiles}</div></div>
        <div class="shelf-r"><div class="card-text"><h3>${at.name}</h3><p>${at.desc}</p>${at.need && needRows(at.need)}${
          locked(at) && html`<p class="why">新建需先学习对应手艺，移动不再消耗材料。</p>`
        }${key === 'compost1' && at.count === 2 && html`<p class="quiet">已建 2/2 个，仍可分别移动。</p>`}</div>
        <div class="card-acts wrap">${actions(key, at)}</div></div></div>`,
      'deed-catalog',
    ),
    'build/catalog',
  )
  panel.querySelector('.tiles')!.scrollTop = scrolled
  panel.querySelector<HTMLElement>('.shelf')!.onclick = (event) => {
    // A click on the list of what to move finds no button and changes nothing, so the choice made
    // there isn't lost by drawing again.
    const button = (event.target as Element).closest<HTMLButtonElement>('button')
    if (!button || button.disabled) return
    if (button.id === 'new226') return build(key)
    if (button.id === 'move226')
      return move(key, panel.querySelector<HTMLSelectElement>('#move-choice226')?.value)
    sound('ui')
    catalog(button.dataset.key)
  }
}

export const installers = [
  installer('v226_catalog', () => {
    join('deed', { catalog })
    // Where there is no page, the book is still joined but has no button to listen to.
    if (typeof document === 'undefined') return
    document.getElementById('btn-deed')?.addEventListener('click', (e) => {
      e.stopPropagation()
      if (G.ui.blocking() || G.transition.busy) return
      sound('open')
      // the dot on the button told of something that can be built: there it is
      G.deed.catalog(G.S && pages().find((key) => ready(page(key))))
    })
  }),
]
