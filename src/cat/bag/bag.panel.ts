/*
 * Draws the bag screen, with the slots on the left and detailHTML on the right, and the list of
 * known crafts. Opening builds the whole panel, while a refresh of an open bag compares a fresh
 * copy with the page and replaces just what differs. During a hold it builds everything again, and
 * during a drag it draws nothing. Selection and tab are set before the markup is made, because the
 * markup reads them, and the handlers are bound once the panel stands.
 */
import { guard } from '../../core/guard'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { fill, from, write } from '../../interface/kernel/page'
import { nameOf } from './bag.moves'
import type { BagPanels } from '../cat.types'

type Screen = Pick<BagPanels, 'bag' | 'bagBody' | 'bagNote' | 'slot' | 'craftBody'>
/** The bag's two panes, drawn whole when it opens and touched up in place while it is open. */
export const screen = (): Screen => {
  const V = (): BagPanels => G.bagPanels
  const open = (): boolean => G.ui.panelName === 'menu' && G.ui.tab === 'bag'

  const cell = (i: number): Markup => {
    const { sel, hold, drag } = V().inv
    const s = G.S.inv[i]!
    // A held or dragged stack is still in its slot, so the slot is merely marked. It loses the
    // selection mark during a hold.
    const lifted = (hold ?? drag)?.from === i
    const marks = [
      sel === i && !hold && 'sel',
      i === G.S.sel && 'hand',
      lifted && 'held',
      s?.id === 'deed' && !G.S.flags['deedSigned'] && 'glow',
    ]
    const attrs = html`data-slot="${i}" title="${s ? nameOf(s.id) : ''}"`
    return V().slot(s, attrs, marks.filter(Boolean).join(' '), i < 8 ? i + 1 : undefined)
  }

  /** Rewrites only what changed; false when the panes no longer match. */
  const touchUp = (panel: HTMLElement): boolean => {
    // Never attached to the page; it serves for comparison and as the source of the new nodes.
    const fresh = document.createElement('div')
    fill(fresh, V().bagBody())
    const pane = (root: Element, side: 'l' | 'r'): Element | null => root.querySelector(`.inv-${side}`)
    const [left, right] = [pane(panel, 'l'), pane(panel, 'r')]
    const [newLeft, newRight] = [pane(fresh, 'l'), pane(fresh, 'r')]
    if (!left || !right || !newLeft || !newRight) return false
    const cells = left.querySelectorAll<HTMLElement>('.slot')
    const next = newLeft.querySelectorAll<HTMLElement>('.slot')
    // A bag with another number of slots cannot be matched by position and needs a full draw.
    // Equal lengths also guarantee that next[i] exists.
    if (cells.length !== next.length) return false
    cells.forEach((old, i) => {
      const now = next[i]!
      if (old.className !== now.className) old.className = now.className
      if (old.title !== now.title) old.title = now.title
      // Slots that look the same keep their nodes. The new children are moved over from the
      // detached copy, not cloned.
      if (old.innerHTML !== now.innerHTML) old.replaceChildren(...now.childNodes)
    })
    const notes = newLeft.querySelectorAll('.cap span')
    left.querySelectorAll('.cap span').forEach((note, i) => write(note, notes[i]?.textContent ?? ''))
    if (right.innerHTML !== newRight.innerHTML) {
      // Read before the children are replaced, so the card does not jump to its top on each
      // refresh.
      const { scrollTop } = right
      right.replaceChildren(...newRight.childNodes)
      right.scrollTop = scrollTop
    }
    return true
  }

  return {
    slot: (s, attrs, cls = '', key) => {
      // Single things without durability have nothing more to show. Stacks, worn-down kinds and
      // the can go through slotExtra.
      const bare = !s || (s.n === 1 && s.id !== 'can' && !DATA.items[s.id]?.maxDur)
      const extra = bare ? null : G.ui.slotExtra(s)
      return html`<div class="slot ${cls}" ${attrs}>${key && html`<b>${key}</b>`}${s && G.ui.icon(s.id)}${extra}</div>`
    },

    bagNote: () => {
      const how = G.load.hasBasket() ? '背篓' : '手抱'
      return `${G.util.money(G.S.copper)} · 负重 ${G.load.load()}/${G.load.cap()}（${how}）`
    },

    bagBody: () => {
      // The cells are made before the list is cut in two, so data-slot stays the true index
      // although slots from 8 on are drawn above 0 to 7.
      const all = G.S.inv.map((_, i) => cell(i))
      return html`<div class="inv"><div class="inv-l">
        <div class="cap">行囊<span>${V().bagNote()}</span></div><div class="grid bag-grid">${all.slice(8)}${G.ads?.bagCell()}</div>
        <div class="quick"><div class="cap">快捷栏<span>手上的是红角那一格</span></div><div class="grid">${all.slice(0, 8)}</div></div>
      </div><div class="inv-r">${V().detailHTML()}</div></div>`
    },

    // Without refresh the bag opens anew with nothing selected; with it the selection and the
    // scroll position survive.
    bag: (tab = 'bag', refresh) => {
      const state = V().inv
      const was = document.getElementById('panel')
      const showing = open()
      // A held stack needs the full draw, since that is what leads to bindBag and its floating
      // copy.
      if (refresh && showing && tab === 'bag' && was && !state.drag && !state.hold) {
        // Set when touchUp has returned; as long as it is false the code goes on to the full draw.
        let done = false
        guard('bag', () => {
          done = touchUp(was)
        })
        if (done) return
      }
      if (!refresh) state.selEq = null
      // Rebuilding would take away the pane that has captured the pointer and the cell the press
      // refers to.
      if (state.drag) return
      if (G.ui.panelName !== null && G.ui.panelName !== 'menu') G.ui.closePanel()
      if (!refresh || !showing) state.sel = state.hold = null
      G.ui.tab = tab
      // Read before the panel is built, because the old pane is gone afterwards.
      const scroll = refresh ? (was?.querySelector('.inv-l')?.scrollTop ?? 0) : 0
      const panel = from(
        G.ui.panel(
          html`<div class="ink-head"><h2 class="brush">行囊 · 物品与装备</h2></div>${V().bagBody()}`,
          'menu',
          () => {
            // Closing by whatever way drops the selection and the hold, so no floating copy is
            // left over the game.
            state.sel = state.hold = state.hover = null
            V().ghostOff()
          },
        ),
        'cat/bag/bag',
      )
      const left = panel.querySelector('.inv-l')
      // Scrolled before binding: bindBag measures a slot on the page to place the floating copy,
      // and a later scroll would shift the slot away from it.
      if (left) left.scrollTop = scroll
      V().bindBag(panel)
    },

    craftBody: () => {
      const recipes = Object.entries(DATA.recipes ?? {})
      // Unlearned recipes count in the total but are listed without their name, so the player sees
      // how many are left and not which.
      const known = recipes.filter(([key]) => G.skills.knows(key)).length
      return html`<p class="craft-sum">学会的做法 ${known} / ${recipes.length} · 回小院自己的工作台做</p><div class="rows">${recipes.map(
        ([key, r]) =>
          G.skills.knows(key)
            ? html`<div class="craft"><i class="seal">得</i><div><b>${r.name}</b><span>${r.desc}</span><span>在${r.where}做</span></div></div>`
            : html`<div class="craft off"><i class="seal">？</i><div><b>未得</b><span>还没学会的手艺。</span></div></div>`,
      )}</div>`
    },
  }
}

export const installers = [installer('v113', () => void join('bagPanels', screen()), 4)]
