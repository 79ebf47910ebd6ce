/*
 * Turns pointer, touch and key input on the bag's slots into calls on G.bagPanels, and draws the
 * floating copy of what is moved. A press is recorded on pointerdown; it becomes a drag once a
 * mouse or pen goes beyond SLOP, a scroll for a finger, and a tap if it ends before that. A drag
 * lasts while the button is down and moves the whole stack, whereas a hold outlives the press and
 * may be part of a stack. Both live in the shared inv state, and the stack stays in its slot until
 * move succeeds. The drag must be cleared before a redraw, because bag refuses to draw during one.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { putInFront } from '../../interface/kernel/layers'
import { fill } from '../../interface/kernel/page'
import type { BagPanels } from '../cat.types'
import type { BodySlot } from './worn'

/** Beyond this a press on a slot is a drag, or a finger's scroll. */
const SLOP = 7
/**
 * Milliseconds the floating copy gets to reach its slot before it is hidden and the follow-up
 * runs.
 */
const GLIDE = 130
type Hands = Pick<BagPanels, 'ghost' | 'ghostAt' | 'ghostOff' | 'flyTo' | 'bindBag'>

/** Mouse, finger and number keys on the bag's slots, and the floating copy of what is being moved. */
export const hands = (): Hands => {
  const V = (): BagPanels => G.bagPanels
  let ghost: HTMLElement | null = null
  // Holds what putInFront returned for the current drag; both ways of ending a drag call it.
  let dropped = (): void => {}
  const shown = (): boolean => Boolean(ghost?.classList.contains('on'))
  const cellOf = (slot: number): HTMLElement | null =>
    document.querySelector<HTMLElement>(`#panel .inv-l [data-slot="${slot}"]`)
  const slotAt = (x: number, y: number): number | null => {
    const cell = document.elementFromPoint(x, y)?.closest<HTMLElement>('#panel .inv-l [data-slot]')
    return cell ? Number(cell.dataset['slot']) : null
  }
  const redraw = (): void => V().bag('bag', true)
  // At most one slot is marked at a time. Null just clears the mark, and the slot the drag came
  // from is not marked.
  const markDrop = (slot: number | null): void => {
    document.querySelector('#panel .slot.drop')?.classList.remove('drop')
    if (slot !== null && slot !== V().inv.drag?.from) cellOf(slot)?.classList.add('drop')
  }

  const lift = (slot: number, x: number, y: number): void => {
    const s = G.S.inv[slot]
    if (!s) return
    // Half is rounded up: of 5 radishes 3 are lifted and 2 will stay. Things that do not stack are
    // lifted whole.
    const n = V().stackable(s) ? Math.ceil(s.n / 2) : s.n
    V().inv.hold = { from: slot, n }
    V().inv.sel = slot
    // The copy must be showing before the redraw, since bindBag would otherwise draw a bobbing one
    // over the slot.
    V().ghost(s, n, x, y)
    redraw()
  }

  const drop = (x: number, y: number): void => {
    const screen = V().inv
    const from = screen.drag!.from
    const to = slotAt(x, y)
    // Cleared before anything is redrawn. The lostpointercapture that follows the release then
    // finds no drag and putBack leaves the move alone.
    screen.drag = null
    dropped()
    markDrop(null)
    // A drop outside the slots, on the same slot or on one that move refuses glides back to where
    // it came from.
    if (to !== null && to !== from && V().move(from, to)) {
      screen.sel = to
      G.audio.sfx('pickup')
      V().flyTo(to, () => V().refreshBag())
    } else V().flyTo(from, redraw)
  }

  const down = (e: PointerEvent): void => {
    const cell = (e.target as Element).closest<HTMLElement>('[data-slot]')
    if (!cell) return
    const screen = V().inv
    const slot = Number(cell.dataset['slot'])
    // The right button lifts part of a stack, or sets down what is held. It records no press, so
    // its release does not count as a tap.
    if (e.button === 2) {
      if (screen.hold) V().tap(slot, e)
      else lift(slot, e.clientX, e.clientY)
      return
    }
    const touch = e.pointerType === 'touch'
    screen.press = { slot, x: e.clientX, y: e.clientY, id: e.pointerId, cell, touch, scrolled: false }
    // Capture is for dragging, which needs a filled slot, nothing held and no finger. The press is
    // recorded before this, because a tap is still wanted in the other cases.
    if (touch || screen.hold || !G.S.inv[slot]) return
    try {
      ;(e.currentTarget as HTMLElement).setPointerCapture(e.pointerId)
    } catch {
      // the pointer is gone already
    }
  }

  const move = (e: PointerEvent): void => {
    const screen = V().inv
    // let go outside the panel
    if (e.pointerType === 'mouse' && !e.buttons && !screen.drag) screen.press = null
    const { press } = screen
    // Kept up to date even without a press: the number keys act on the slot under the pointer.
    screen.hover = slotAt(e.clientX, e.clientY)
    if (press && press.id === e.pointerId && !screen.drag) {
      // A shift of 4 and 5 pixels is about 6.4 and still a tap; 5 and 5 is about 7.1 and starts a
      // drag.
      if (Math.hypot(e.clientX - press.x, e.clientY - press.y) <= SLOP) return
      const s = G.S.inv[press.slot]
      // A finger never drags. The flag keeps the end of its scroll from selecting the slot it
      // began on.
      if (press.touch) press.scrolled = true
      else if (s && !screen.hold) {
        screen.drag = { from: press.slot }
        // Set by hand, as the bag is not redrawn while a drag lasts.
        press.cell.classList.add('held')
        V().ghost(s, s.n, e.clientX, e.clientY)
        dropped = putInFront(ghost!, putBack)
        // whatever takes the bag away meanwhile
        document.addEventListener('lostpointercapture', putBack, { once: true })
        G.audio.sfx('ui')
      }
    }
    if (!screen.drag) return
    V().ghostAt(e.clientX, e.clientY)
    markDrop(screen.hover)
  }

  const up = (e: PointerEvent): void => {
    const screen = V().inv
    const { press } = screen
    // A second finger or pointer cannot end the press of the first.
    if (!press || press.id !== e.pointerId) return
    screen.press = null
    if (screen.drag) drop(e.clientX, e.clientY)
    else if (!press.scrolled) V().tap(press.slot, e)
  }

  /** What is being dragged lies where it was. */
  const putBack = (): void => {
    // May be called more than once for the same drag: after the first call there is no drag left
    // and it returns early.
    const screen = V().inv
    screen.press = null
    if (!screen.drag) return
    screen.drag = null
    dropped()
    V().ghostOff()
    redraw()
  }
  const cancel = (e: PointerEvent): void => {
    if (V().inv.press?.id === e.pointerId) putBack()
  }

  const pick = (e: MouseEvent): void => {
    const at = (e.target as Element).closest<HTMLElement>('[data-act],[data-eq]')?.dataset
    if (at?.['act']) return V().bagAct(at['act'])
    if (!at?.['eq']) return
    const screen = V().inv
    const body = at['eq'] as BodySlot
    screen.selEq = screen.selEq === body ? null : body
    // Gear and bag slots are not selected together, and looking at gear also lets go of a held
    // stack.
    screen.sel = screen.hold = null
    V().ghostOff()
    G.audio.sfx('ui')
    redraw()
  }

  return {
    ghost: (s, n, x, y) => {
      if (!ghost) {
        ghost = document.createElement('div')
        ghost.id = 'bag-ghost'
        document.body.append(ghost)
      }
      fill(ghost, html`${G.ui.icon(s.id)}${n > 1 && html`<span class="n">${n}</span>`}`)
      ghost.classList.remove('fly')
      ghost.classList.add('on')
      V().ghostAt(x, y)
    },
    ghostAt: (x, y) => {
      if (ghost) ghost.style.transform = `translate(${x}px, ${y}px)`
    },
    ghostOff: () => ghost?.classList.remove('on', 'fly', 'bob'),
    // Without a visible copy or a cell to fly to, the follow-up runs at once; otherwise it runs
    // after GLIDE, so callers must not count on either.
    flyTo: (slot, then) => {
      const cell = cellOf(slot)
      if (!cell || !shown()) {
        V().ghostOff()
        return then()
      }
      const box = cell.getBoundingClientRect()
      ghost!.classList.remove('bob')
      ghost!.classList.add('fly')
      V().ghostAt(box.x + box.width / 2, box.y + box.height / 2)
      setTimeout(() => {
        V().ghostOff()
        then()
      }, GLIDE)
    },

    // Called after each full draw, since that makes new panes. Handlers are assigned as
    // properties, so binding the same pane twice replaces them instead of doubling them.
    bindBag: (panel) => {
      const left = panel.querySelector<HTMLElement>('.inv-l')
      const right = panel.querySelector<HTMLElement>('.inv-r')
      if (!left || !right) return
      left.oncontextmenu = (e) => e.preventDefault()
      left.onpointerdown = down
      left.onpointermove = move
      left.onpointerup = up
      left.onpointercancel = cancel
      left.onclick = (e) => {
        const cell = (e.target as Element).closest<HTMLElement>('[data-slot]')
        // Mouse clicks have a detail of 1 or more and were handled on pointerup; taking them here
        // too would tap twice.
        if (cell && !e.detail) V().tap(Number(cell.dataset['slot']), e) // pressed by a key
      }
      left.onpointerleave = () => {
        V().inv.hover = null
      }
      right.onclick = pick

      const { hold } = V().inv
      const s = hold && G.S.inv[hold.from]
      const cell = hold && cellOf(hold.from)
      // A hold begun with the card's button has no copy yet, so one is placed 18 pixels above the
      // middle of its slot. One already following the pointer is left as it is.
      if (!s || !cell || shown()) return
      const box = cell.getBoundingClientRect()
      V().ghost(s, hold.n, box.x + box.width / 2, box.y + box.height / 2 - 18)
      ghost!.classList.add('bob')
    },
  }
}

export const installers = [
  installer(
    'v113',
    () => {
      join('bagPanels', hands())
      if (typeof document === 'undefined') return
      const open = (): boolean => G.ui.panelName === 'menu' && G.ui.tab === 'bag'
      // Listens on the window, so a held stack follows the mouse outside the panel as well.
      addEventListener('pointermove', (e) => {
        if (e.pointerType === 'mouse' && G.bagPanels.inv.hold && open())
          G.bagPanels.ghostAt(e.clientX, e.clientY)
      })
      // Over a slot the number keys move its stack; the game must not see them and change the hand.
      addEventListener(
        'keydown',
        (e) => {
          const { hover } = G.bagPanels.inv
          if (!/^[1-8]$/.test(e.key) || hover === null || !open() || G.ui.modals.at(-1) !== 'menu') return
          // Stopped before the slot is looked at, so a number pressed over an empty slot does not
          // reach the game either. Key 3 means index 2.
          e.stopImmediatePropagation()
          e.preventDefault()
          const to = Number(e.key) - 1
          if (!G.S.inv[hover] || !G.bagPanels.move(hover, to)) return
          G.bagPanels.inv.sel = to
          G.audio.sfx('pickup')
          G.bagPanels.refreshBag()
        },
        true,
      )
    },
    5,
  ),
]
