import { refuse } from '../../core/declare'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { nameOf } from './bag.moves'

/** A box of goods counted by kind: two tabs, a choice, and as many as the player wants. */
export interface GoodsBox {
  /** The panel's name, and the file that is behind it. */
  name: string
  source: string
  title: string
  sub: string
  goods: Record<string, number>
  accepts: (id: string) => boolean
  /** How many more of it fit, or what to say where none does. */
  room: (id: string) => number | string
  /** Why a thing can't be taken out, where it can't. */
  bound?: (id: string) => string | false
  /** What one does to put something in. */
  verb: string
  /** The button that puts in all that the cat carries and the box takes. */
  all: string
  /** Where it lies then, as on its tab and beside its count. */
  tab: string
  inside: string
  /** Words for a bag and a box without anything to show; a box that has cells shows them instead. */
  none: readonly [bag: string, box: string]
  cells?: number
  /** Around the cells of the box. */
  head?: Markup
  foot?: Markup
  saveAs: string
  onClose?: () => void
}
export interface GoodsPanel {
  /** Shows the box; `fresh` begins with the bag and nothing chosen. */
  open: (fresh?: boolean) => void
  move: (id: string, n: number) => void
}

const ALL = 9999
const held = (id: string): number => G.inv.exactly(() => G.inv.count(id))

export function goodsPanel(view: () => GoodsBox | null): GoodsPanel {
  let tab: 'bag' | 'box' = 'bag'
  let picked: string | null = null

  const list = ({ goods, accepts }: GoodsBox): [id: string, n: number][] => {
    if (tab === 'box') return Object.entries(goods)
    const ids = new Set(G.S.inv.flatMap((s) => (s && accepts(s.id) ? s.id : [])))
    return [...ids].map((id) => [id, held(id)])
  }

  const draw = (): void => {
    const box = view()
    if (!box) return
    const things = list(box)
    const n = things.find(([id]) => id === picked)?.[1]
    if (!n) picked = null
    const verb = tab === 'bag' ? box.verb : '取'
    const amount = (k: number, label: string) => html`<button class="btn" data-n="${k}">${label}</button>`
    const bar = picked
      ? html`${G.ui.icon(picked)}<span class="grow"><b>${nameOf(picked)}</b> ${tab === 'bag' ? '身上' : box.inside} ${n}</span>${[
          amount(1, `${verb} 1`),
          amount(10, `${verb} 10`),
          amount(ALL, `全${verb}`),
        ]}`
      : html`<span class="grow">点一样东西，再选数量。</span>${
          tab === 'bag' && things.length > 0 && html`<button class="btn pri" data-all="1">${box.all}</button>`
        }`
    const cells = things.map(([id, k]) =>
      G.bagPanels.slot({ id, n: k }, html`data-id="${id}" title="${nameOf(id)}"`, id === picked ? 'sel' : ''),
    )
    const inBox = tab === 'box'
    if (inBox) while (cells.length < (box.cells ?? 0)) cells.push(G.bagPanels.slot(null))
    const on = (t: string) => (t === tab ? 'on' : '')
    const panel = from(
      G.scrolls.scroll(
        box.title,
        box.sub,
        html`<div class="tabs store-tabs"><button class="${on('bag')}" data-tab="bag">身上的</button><button class="${on('box')}" data-tab="box">${box.tab}</button></div>
          <div class="store-list">${inBox && box.head}${
            cells.length
              ? html`<div class="grid wide">${cells}</div>`
              : html`<p class="empty">${box.none[inBox ? 1 : 0]}</p>`
          }${inBox && box.foot}</div>
          <div class="store-bar">${bar}</div>`,
        box.name,
        null,
        box.onClose,
      ),
      box.source,
    )
    panel.querySelector<HTMLElement>('.pbody')!.onclick = (e) => {
      const at = (e.target as Element).closest<HTMLElement>(
        '[data-tab],[data-id],[data-n],[data-all]',
      )?.dataset
      if (!at) return
      if (at['n']) return move(picked!, Number(at['n']))
      if (at['all']) return moveAll()
      if (at['tab']) {
        tab = at['tab'] as typeof tab
        picked = null
      } else picked = at['id']!
      G.audio.sfx('ui')
      draw()
    }
    G.sorting.attachSort(panel, () => G.sorting.sortObject(box.goods), draw)
  }

  const put = ({ goods, accepts, room }: GoodsBox, id: string, n: number): boolean => {
    if (!accepts(id) || !held(id)) return false
    const most = room(id)
    if (typeof most === 'string') {
      G.ui.toast(most, 1.6)
      return false
    }
    const k = Math.min(n, held(id), most)
    if (k <= 0) return false
    G.inv.takeId(id, k)
    goods[id] = (goods[id] ?? 0) + k
    return true
  }
  const take = ({ goods, bound }: GoodsBox, id: string, n: number): boolean => {
    const why = bound?.(id)
    if (why) return refuse(why, 1.8)
    const k = Math.min(n, goods[id] ?? 0)
    if (k <= 0) return false
    const got = k - G.inv.add(id, k, true)
    if (got <= 0) {
      G.ui.toast('行囊满了，先腾个格子。', 1.6)
      return false
    }
    goods[id]! -= got
    if (goods[id]! <= 0) delete goods[id]
    return true
  }

  const moved = ({ saveAs }: GoodsBox): void => {
    G.audio.sfx('bag')
    G.ui.hotbar()
    G.save.write(saveAs)
    draw()
  }
  const move = (id: string, n: number): void => {
    const box = view()
    if (box && (tab === 'bag' ? put : take)(box, id, n)) moved(box)
  }
  const moveAll = (): void => {
    const box = view()
    // `room` answers for the box as it is by then
    if (box && list(box).filter(([id]) => put(view()!, id, ALL)).length) moved(box)
  }

  return {
    open: (fresh) => {
      if (fresh) {
        tab = 'bag'
        picked = null
      }
      draw()
    },
    move,
  }
}
