/*
 * Builds and refreshes the bar of eight slots at the bottom, along with the name of the held item
 * and the load carried. buildHotbar makes the elements once and keeps the cells in a shared array;
 * hotbar then only updates them from the saved state. Tapping a cell or cycling changes the
 * selected index and calls hotbar again, so other code that changes the bag must call it too.
 * buildHotbar has to run first, because hotbar fills only the cells that exist.
 */
import { DATA } from '../data'
import { G } from '../game'
import { BAG } from './kernel/glyphs'
import { html } from './kernel/html'
import type { Ui } from './interface.types'
import { byId, fill, sound, write } from './kernel/page'

const SLOTS = 8
const cells: HTMLElement[] = []
/**
 * The low mark is tested first, so with marks 0.5 and 0.2 a share of 0.1 is "low", 0.3 is "mid"
 * and 0.5 has no class.
 */
const level = (share: number, mid: number, low: number): string =>
  share < low ? 'low' : share < mid ? 'mid' : ''

/**
 * Bare paws with nothing in them give an empty text, which hides the line; a basket shows even
 * when empty, as in "背篓 0/20".
 */
function carryText(): { text: string; full: boolean } {
  const load = G.load.load()
  const cap = G.load.cap()
  const basket = G.load.hasBasket()
  return { text: load || basket ? `${basket ? '背篓' : '手抱'} ${load}/${cap}` : '', full: load >= cap }
}

type HotbarPart = 'buildHotbar' | 'hotbar' | 'cycleHotbar' | 'slotExtra'
export const hotbar: Pick<Ui, HotbarPart> = {
  buildHotbar: () => {
    const bar = byId('hotbar')
    // The array outlives a rebuild; without clearing it, old cells would stay in front of the new
    // ones.
    cells.length = 0
    for (let i = 0; i < SLOTS; i++) {
      const cell = document.createElement('div')
      cell.className = 'slot'
      cell.dataset.i = String(i)
      cell.addEventListener('pointerdown', (e) => {
        e.preventDefault()
        e.stopPropagation()
        // The bar can be pressed before a game is loaded.
        if (!G.S) return
        G.S.sel = i
        sound('ui')
        G.ui.hotbar()
      })
      cells.push(cell)
    }
    const bag = document.createElement('button')
    bag.id = 'btn-menu'
    bag.className = 'slot bagslot'
    bag.title = '行囊'
    fill(bag, html`${BAG}<span>行囊</span>`)
    // Keeps the press from the world behind. The click is a separate event and still reaches the
    // handler that the head-up display adds by this id.
    bag.addEventListener('pointerdown', (e) => e.stopPropagation())
    bar.replaceChildren(...cells, bag)
  },

  hotbar: () => {
    const { S, ui } = G
    if (!S) return
    cells.forEach((cell, i) => {
      const slot = S.inv[i]
      // The unsigned deed glows until it has been signed.
      const waits = slot?.id === 'deed' && !S.flags['deedSigned']
      cell.className = `slot${i === S.sel ? ' sel' : ''}${waits ? ' glow' : ''}`
      const content = html`<b>${i + 1}</b>${slot && [ui.icon(slot.id), ui.slotExtra(slot)]}`
      // The last markup is kept on the cell, so an unchanged slot is not rebuilt; the class above
      // is set each time, as the selection may have moved alone.
      if (cell.dataset.shown === content.text) return
      cell.dataset.shown = content.text
      fill(cell, content)
    })
    const held = S.inv[S.sel]
    write(byId('hotbar-name'), (held && DATA.items[held.id]?.name) || '')
    const { text, full } = carryText()
    const carry = byId('hud-carry')
    write(carry, text)
    carry.hidden = !text
    carry.classList.toggle('full', full)
    // An open bag page shows the same items and is drawn again along with the bar.
    if (ui.modals.includes('menu') && ui.tab === 'bag') ui.menu('bag', true)
  },

  cycleHotbar: (step) => {
    // Adding SLOTS keeps the sum from going negative: from slot 0 a step of -1 gives 7, and from 7
    // a step of +1 gives 0.
    G.S.sel = (G.S.sel + step + SLOTS) % SLOTS
    G.ui.hotbar()
  },

  slotExtra: (slot) => {
    const item = DATA.items[slot.id]
    const bar = (share: number, cls: string) =>
      html`<span class="bar ${cls}"><i style="width:${Math.round(Math.min(1, share) * 100)}%"></i></span>`
    if (slot.id === 'can') {
      const { water } = G.S
      const share = water / DATA.cfg.canCapacity
      return html`<span class="n water">${water}</span>${bar(share, `water ${level(share, 0.5, 0.2)}`)}`
    }
    if (item?.maxDur) {
      // A tool without a recorded durability counts as unused, so its bar is full.
      const share = (slot.dur ?? item.maxDur) / item.maxDur
      return bar(share, level(share, 0.4, 0.15))
    }
    // A single tool shows no number; anything else shows its count, even 1.
    return slot.n > 1 || item?.type !== 'tool' ? html`<span class="n">${slot.n}</span>` : html``
  },
}
