import { join } from '../../core/join'
import type { YardPiece } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { nameOf } from './bag.moves'
import type { FieldStores } from '../cat.types'

declare module '../../core/saves/state' {
  interface YardPiece {
    /** A field crate's goods by item. */
    inv?: Record<string, number>
    /** Its lid is up: the panel shows it. */
    open?: boolean
  }
}

const KINDS = 24
const ALL = 9999
const PERSONAL = new Set(['deed', 'hoe', 'can', 'rod', 'basket'])

/** The field crate: up to 24 kinds of goods, each without a limit. */
export const crate = (): Pick<FieldStores, 'openCrate' | 'crateMove'> => {
  let piece: YardPiece | null = null
  let tab: 'bag' | 'box' = 'bag'
  let picked: string | null = null

  const accepts = (id: string): boolean => {
    const type = DATA.items[id]?.type
    return Boolean(type && !['tool', 'quest', 'equip'].includes(type) && !PERSONAL.has(id))
  }
  const goods = (): [id: string, n: number][] => {
    if (tab === 'box') return Object.entries(piece!.inv!)
    const ids = new Set(G.S.inv.flatMap((s) => (s && accepts(s.id) ? s.id : [])))
    return [...ids].map((id) => [id, G.inv.exactly(() => G.inv.count(id))])
  }

  const draw = (): void => {
    const box = piece!.inv!
    const list = goods()
    const n = list.find(([id]) => id === picked)?.[1]
    if (!n) picked = null
    const verb = tab === 'bag' ? '存' : '取'
    const amount = (k: number, label: string) => html`<button class="btn" data-n="${k}">${label}</button>`
    const bar = picked
      ? html`${G.ui.icon(picked)}<span class="grow"><b>${nameOf(picked)}</b> ${tab === 'bag' ? '身上' : '箱里'} ${n}</span>${[
          amount(1, `${verb} 1`),
          amount(10, `${verb} 10`),
          amount(ALL, `全${verb}`),
        ]}`
      : html`<span class="grow">点一样东西，再选数量。</span>`
    const cells = list.map(([id, k]) =>
      G.bagPanels.slot({ id, n: k }, html`data-id="${id}" title="${nameOf(id)}"`, id === picked ? 'sel' : ''),
    )
    const empty = tab === 'bag' ? '身上没有能存的东西。' : '箱子是空的。'
    const on = (t: string) => (t === tab ? 'on' : '')
    const panel = from(
      G.scrolls.scroll(
        '田边木箱',
        '存取都是一瞬间 · 箱里最多 24 样',
        html`<div class="tabs store-tabs"><button class="${on('bag')}" data-tab="bag">身上的</button><button class="${on('box')}" data-tab="box">箱里的 ${Object.keys(box).length}/${KINDS}</button></div>
          <div class="store-list">${cells.length ? html`<div class="grid wide">${cells}</div>` : html`<p class="empty">${empty}</p>`}</div>
          <div class="store-bar">${bar}</div>`,
        'crate192',
        null,
        shut,
      ),
      'cat/bag/crate',
    )
    panel.querySelector<HTMLElement>('.pbody')!.onclick = (e) => {
      const at = (e.target as Element).closest<HTMLElement>('[data-tab],[data-id],[data-n]')?.dataset
      if (!at) return
      if (at['n']) return G.fieldStores.crateMove(picked!, Number(at['n']))
      if (at['tab']) {
        tab = at['tab'] as typeof tab
        picked = null
      } else picked = at['id']!
      G.audio?.sfx('ui')
      draw()
    }
    G.sorting.attachSort(panel, () => G.sorting.sortObject(box), draw)
  }

  const shut = (): void => {
    if (piece) delete piece.open
    piece = null
    G.yardLayout.addPieces?.()
  }

  const put = (box: Record<string, number>, id: string, n: number): boolean => {
    const k = G.inv.exactly(() => Math.min(n, G.inv.count(id)))
    if (!accepts(id) || k <= 0) return false
    if (!(id in box) && Object.keys(box).length >= KINDS) {
      G.ui.toast('箱子放不下更多种类了。', 1.6)
      return false
    }
    G.inv.takeId(id, k)
    box[id] = (box[id] ?? 0) + k
    return true
  }
  const take = (box: Record<string, number>, id: string, n: number): boolean => {
    const k = Math.min(n, box[id] ?? 0)
    if (k <= 0) return false
    const got = k - G.inv.add(id, k, true)
    if (got <= 0) {
      G.ui.toast('行囊满了，先腾个格子。', 1.6)
      return false
    }
    box[id]! -= got
    if (box[id]! <= 0) delete box[id]
    return true
  }

  return {
    openCrate: (which) => {
      if (which) {
        if (piece && piece !== which) delete piece.open
        which.inv ??= {}
        which.open = true
        piece = which
        tab = 'bag'
        picked = null
        G.yardLayout.addPieces?.()
      }
      if (piece) draw()
    },
    crateMove: (id, n) => {
      if (!piece) return
      if (!(tab === 'bag' ? put : take)(piece.inv!, id, n)) return
      G.audio?.sfx('bag')
      G.ui.hotbar()
      G.save.write('crate')
      draw()
    },
  }
}

export const installers = [
  installer('v192_shed', (u) => {
    join('fieldStores', crate())
    // a lid left up, because another panel took the crate's place, is down by the next visit
    u.extend('hooks', 'onLoad', (prev) => (world) => {
      for (const piece of G.S.v192?.pieces ?? []) delete piece.open
      prev(world)
    })
  }),
]
