/*
 * Merges and orders stored goods, both in lists of slots and in records of counts, and gives a
 * panel its sort button. The list or record is rewritten in place, so whoever holds it sees the
 * new order. The button asks first in a small box; on yes it sorts, saves and then has the caller
 * draw the panel again.
 */
import { join } from '../../core/join'
import type { BagSlot } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { fill } from '../../interface/kernel/page'
import { html } from '../../interface/kernel/html'

export interface Sorting {
  /** `fixed` keeps the length of the list; `room` is how many cells the store has. */
  sortArray: (list: (BagSlot | null)[], fixed?: boolean, room?: number) => void
  sortObject: (record: Record<string, number>) => void
  attachSort: (panel: HTMLElement, sort: () => void, reopen: () => void) => void
}

const STACK = 99

const price = (id: string): number => DATA.items[id]?.sell ?? 0
/** The most first; of equal counts the dearer, then by id. */
export const byWorth = (a: { id: string; n: number }, b: { id: string; n: number }): number =>
  b.n - a.n || price(b.id) - price(a.id) || (a.id < b.id ? -1 : a.id > b.id ? 1 : 0)

/**
 * Slots merge when all fields besides the count are equal. A value such as wear that one slot has
 * and the other lacks keeps them apart.
 */
const alike = (a: BagSlot, b: BagSlot): boolean => {
  const { n: _a, ...x } = a
  const { n: _b, ...y } = b
  const keys = Object.keys({ ...x, ...y }) as (keyof typeof x)[]
  return keys.every((k) => x[k] === y[k])
}

function stacked(list: readonly (BagSlot | null)[], limit: number): BagSlot[] {
  const out: BagSlot[] = []
  for (const slot of list) {
    if (!slot) continue
    const tool = DATA.items[slot.id]?.type === 'tool'
    const most = tool ? Math.min(limit, 1) : limit
    let left = slot.n
    // Without a limit a tool slot is copied whole; the loop below would split a count above one
    // into more cells.
    if (tool && limit === Infinity) {
      out.push({ ...slot })
      continue
    }
    if (!tool)
      for (const into of out) {
        if (!left) break
        if (into.n >= most || !alike(into, slot)) continue
        const part = Math.min(left, most - into.n)
        into.n += part
        left -= part
      }
    // What no earlier slot could take opens new ones: 250 pieces under a limit of 99 become 99, 99
    // and 52.
    for (; left > 0; left -= most) out.push({ ...slot, n: Math.min(left, most) })
  }
  return out.sort(byWorth)
}

export const sorting = (): Sorting => ({
  sortArray: (list, fixed, room = fixed ? list.length : Infinity) => {
    let sorted: (BagSlot | null)[] = stacked(list, STACK)
    // large stacks only come apart where the store has the cells for it
    if (sorted.length > room) sorted = stacked(list, Infinity)
    if (fixed) while (sorted.length < list.length) sorted.push(null)
    list.splice(0, list.length, ...sorted)
  },

  sortObject: (record) => {
    const entries = Object.entries(record).map(([id, n]) => ({ id, n }))
    // The keys have to go first: giving a new value to an existing key would leave it at its old
    // place in the order.
    for (const id of Object.keys(record)) delete record[id]
    for (const { id, n } of entries.sort(byWorth)) if (n > 0) record[id] = n
  },

  attachSort: (panel, sort, reopen) => {
    const body = panel.querySelector('.pbody')
    if (!body || body.querySelector('.sort-btn')) return
    const button = document.createElement('button')
    button.className = 'btn sort-btn'
    button.textContent = '整理'
    ;(body.querySelector('.store-top') ?? body).prepend(button)
    button.onclick = () => {
      // A second press while the question is open does nothing.
      if (body.querySelector('.sort-box')) return
      const box = document.createElement('div')
      box.className = 'sort-box'
      fill(
        box,
        html`<div><b>整理储物格</b><p>合并同类物品，数量从多到少；同数量按参考售价从高到低。</p></div>
          <button class="btn pri">整理当前储物</button><button class="btn">取消</button>`,
      )
      const [yes, no] = box.querySelectorAll('button')
      no!.onclick = () => box.remove()
      yes!.onclick = () => {
        sort()
        G.save.write('sort-storage')
        G.audio.sfx('bag')
        reopen()
      }
      body.prepend(box)
      body.scrollTop = 0
    }
  },
})

export const installers = [installer('v220_update', () => void join('sorting', sorting()), 1)]
