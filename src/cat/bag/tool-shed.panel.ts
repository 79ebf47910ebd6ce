/*
 * Runs the tool shed: three bins for different goods, a panel that shows one bin beside the bag
 * goods that fit it, and the building on the farm. The number of the open bin is kept in one
 * shared variable, and listing, stowing and taking all work on that bin, so another bin has to be
 * opened before goods can move in or out of it. Goods move as whole slots with their count and
 * wear, and each move is saved at once.
 */
import { join } from '../../core/join'
import type { BagSlot } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { nameOf } from './bag.moves'

declare module '../../core/saves/state' {
  interface YardState {
    /** The tool rack. */
    shed?: BagSlot[]
    /** The tool cabinet and the cubby shelf. */
    shedBins?: BagSlot[][]
  }
}

export interface ToolShed {
  POS: { tx: number; ty: number }
  caps: readonly number[]
  titles: readonly string[]
  hints: readonly string[]
  bin: (bin: number) => BagSlot[]
  st: () => BagSlot[]
  list: () => string[]
  open: (bin?: number) => void
  stowSlot: (slot: number) => boolean
  take: (entry: number) => void
}

const HARVEST = ['seed', 'crop', 'food', 'fish', 'herb', 'fert']
/**
 * One test for each bin, in the order of `caps` and `titles`. The tests exclude each other, so
 * goods fit one bin at most; keys, interface items and the basket fit none.
 */
const TAKES: readonly ((type: string, id: string) => boolean)[] = [
  (type, id) => type === 'tool' && id !== 'basket',
  (type) => !['key', 'ui', 'tool', ...HARVEST].includes(type),
  (type) => HARVEST.includes(type),
]

/** Three bins, each for its own goods, that keep every slot whole. */
export const toolShed = (): ToolShed => {
  let active = 0
  const shed = (): ToolShed => G.fieldStores.shed
  // Depends on the open bin. An empty slot or an id without item data has no type and fits
  // nowhere.
  const fits = (s: BagSlot | null): boolean => {
    const type = s && DATA.items[s.id]?.type
    return Boolean(type && TAKES[active]!(type, s.id))
  }

  const cell = (s: BagSlot | null, attrs: Markup, key?: number): Markup => {
    // Without a maximum in the item data the present wear serves as its own, so 12 is shown as
    // 12/12.
    const max = s && (DATA.items[s.id]?.maxDur ?? s.dur)
    return html`<div class="slot" ${attrs} title="${s ? nameOf(s.id) : ''}">${key && !s && html`<b class="no">${key}</b>`}${
      s && G.ui.icon(s.id)
    }${s && s.n > 1 && html`<span class="n">${s.n}</span>`}${
      s?.dur !== undefined && html`<span class="n dur">${s.dur}/${max}</span>`
    }</div>`
  }

  return {
    POS: { tx: 21, ty: 13 },
    caps: [24, 32, 24],
    titles: ['工具架', '工具柜', '木格架'],
    hints: ['农具与工具 · 24 格', '木石矿料与家具 · 32 格', '种子、收成与食物 · 24 格'],

    // Bin 0 has its own field; the others lie one place lower in `shedBins`, so bin 2 is
    // `shedBins[1]`. A missing list is created inside the saved state, so what callers push into
    // the result stays there.
    bin: (bin) => {
      const yard = G.S.v192
      if (bin === 0) return Array.isArray(yard.shed) ? yard.shed : (yard.shed = [])
      if (!Array.isArray(yard.shedBins)) yard.shedBins = []
      const bins = yard.shedBins
      return Array.isArray(bins[bin - 1]) ? bins[bin - 1]! : (bins[bin - 1] = [])
    },
    st: () => shed().bin(active),
    list: () =>
      shed()
        .st()
        .map((s) => s.id),

    open: (bin = active) => {
      // Anything that isn't a number becomes 0, and the rest is brought into range: 2.7 and 5 both
      // open bin 2.
      active = G.util.clamp(Math.floor(bin) || 0, 0, 2)
      const store = shed().st()
      const room = shed().caps[active]!
      const hint = shed().hints[active]!
      // A bin that holds more than its cap still shows everything: 26 slots in the rack of 24 give
      // 26 cells.
      const cells = Array.from({ length: Math.max(room, store.length) }, (_, i) =>
        cell(store[i] ?? null, store[i] ? html`data-bin="${i}"` : html``, i + 1),
      )
      // The attribute carries the index in the bag, not the place in this shortened list, because
      // `stowSlot` reads the bag by it.
      const mine = G.S.inv.flatMap((s, i) => (fits(s) ? cell(s, html`data-bag="${i}"`) : []))
      const panel = from(
        G.scrolls.scroll(
          shed().titles[active]!,
          hint,
          html`<div class="store-top"><p>${hint}。点物品整组存取，保留数量和耐久。</p></div>
            <div class="panes">
              <div><div class="cap">${shed().titles[active]!}<span>已用 ${store.length} / ${room} 格</span></div><div class="grid">${cells}</div></div>
              <div><div class="cap">带在身上</div>${
                mine.length
                  ? html`<div class="grid">${mine}</div><button class="btn pri" data-all="1">全放回去</button>`
                  : html`<p class="empty">${active ? '身上没有放得进这里的东西。' : '身上没带工具。'}</p>`
              }</div>
            </div>`,
          'shed192',
          null,
          () => void G.save.write('shed'),
        ),
        'cat/bag/tool-shed',
      )
      const redraw = (): void => {
        G.audio.sfx('bag')
        G.ui.hotbar()
        shed().open()
      }
      panel.querySelector<HTMLElement>('.panes')!.onclick = (e) => {
        const at = (e.target as Element).closest<HTMLElement>('[data-bin],[data-bag],[data-all]')?.dataset
        if (!at) return
        // `take` draws the panel and plays the sound itself, so `redraw` is skipped.
        if (at['bin']) return shed().take(Number(at['bin']))
        if (at['bag'] && !shed().stowSlot(Number(at['bag']))) return
        // Stops at the first refusal: a full bin would refuse the rest as well, with a message for
        // each.
        if (at['all'])
          for (let i = G.S.inv.length - 1; i >= 0; i--) if (fits(G.S.inv[i]!) && !shed().stowSlot(i)) break
        redraw()
      }
      // Bins hold no empty cells, so the list isn't padded. Passing `room` keeps large stacks
      // whole when splitting them would need more cells than the bin has.
      G.sorting.attachSort(
        panel,
        () => G.sorting.sortArray(store, false, room),
        () => shed().open(),
      )
    },

    stowSlot: (i) => {
      const s = G.S.inv[i]
      if (!s || !fits(s)) return false
      const store = shed().st()
      if (store.length >= shed().caps[active]!) {
        G.ui.toast(`${shed().titles[active]!}放满了。`, 1.5)
        return false
      }
      store.push({ ...s })
      // Emptied rather than removed, so the other slots keep their indexes while the loop over the
      // bag goes on.
      G.S.inv[i] = null
      G.save.write('shed-stow')
      return true
    },

    take: (i) => {
      const store = shed().st()
      const s = store[i]
      if (!s) return
      // Looked up before anything moves, so a full bag leaves the bin as it was.
      const free = G.S.inv.indexOf(null)
      if (free < 0) return G.ui.toast('行囊满了，先腾个格子。', 1.6)
      store.splice(i, 1)
      G.S.inv[free] = s
      // that very slot: another one of the same kind may lie before it
      if (free < 8) G.S.sel = free
      else {
        // Beyond the first eight slots the item changes places with the selected one: with slot 10
        // free and slot 2 selected, it lands in 2 and what lay there goes to 10.
        const { inv, sel } = G.S
        ;[inv[free], inv[sel]] = [inv[sel]!, s]
      }
      G.save.write('shed-take')
      G.audio.sfx('bag')
      G.ui.hotbar()
      G.ui.toast(`拿出了${nameOf(s.id)}`, 1)
      shed().open()
    },
  }
}

export const installers = [
  installer(
    'v192_shed',
    (u) => {
      join('fieldStores', { shed: toolShed() })
      u.extend('hooks', 'onLoad', (prev) => (world) => {
        prev(world)
        if (world.id !== 'farm' || !MANIFEST.objects['tool_shed']) return
        const { tx, ty } = G.fieldStores.shed.POS
        // Tile to pixels: 21 and 13 give 688 and 446, the middle of the tile across and two pixels
        // above its lower edge.
        world.addObj('tool_shed', tx * 32 + 16, ty * 32 + 30, { act: 'shed192' })
      })
    },
    1,
  ),
]
