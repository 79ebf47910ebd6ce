/*
 * Changes the slots of G.S.inv on behalf of the bag screen and owns its selection state, inv. Taps
 * and card buttons end up in move, equip, quick or an entry of actions; these alter the slots, set
 * the new selection and then redraw. Slots 0 to 7 are the quick bar and the rest is the bag
 * proper. The methods call one another through G.bagPanels.
 */
import type { SoundName } from '../../data/sound/names'
import { join } from '../../core/join'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { recycleSlot } from '../../build/home/recycling'
import type { BagPanels } from '../cat.types'

/**
 * A second tap on the same filled slot must come sooner than this after the first to count as a
 * double tap.
 */
const DOUBLE = 360
export const nameOf = (id: string): string => DATA.items[id]?.name ?? id

type Moves = Pick<
  BagPanels,
  'inv' | 'stackable' | 'move' | 'quick' | 'equip' | 'tap' | 'bagAct' | 'refreshBag' | 'sel181'
>
/** Rearranging the bag: every way in which the bag screen changes its slots. */
export const moves = (): Moves => {
  const V = (): BagPanels => G.bagPanels
  const sfx = (name: SoundName): void => G.audio.sfx(name)
  const redraw = (): void => V().bag('bag', true)
  const range = (from: number, to: number): number[] => Array.from({ length: to - from }, (_, i) => from + i)

  // The question is answered later, when the bag may have changed. Each answer therefore looks at
  // the slot again and does nothing if another kind of thing lies there.
  const discard = (): void => {
    const i = V().inv.sel!
    const s = G.S.inv[i]
    if (!s) return
    const { id, n } = s
    const drop = (q: number) => (): void => {
      const now = G.S.inv[i]
      if (now?.id !== id) return
      now.n -= q
      // Also covers a stack that shrank while the question stood open.
      if (now.n <= 0) G.S.inv[i] = null
      sfx('pickup')
      G.ui.toast(`丢掉了 ${nameOf(id)} ×${q}`, 1.6)
      G.ui.hotbar()
      G.save.write('drop')
      V().inv.hold = null
      V().ghostOff()
      redraw()
    }
    // Rounded down: 5 gives 2. The half is offered from 4 upwards, because for 2 or 3 it would be
    // 1, the same as the first choice.
    const half = Math.floor(n / 2)
    G.ui.choice(`丢掉「${nameOf(id)}」？丢掉的东西就找不回来了。`, [
      ...(n > 1 ? [['丢掉 1 个', drop(1)] as const] : []),
      ...(n > 3 ? [[`丢掉一半（${half} 个）`, drop(half)] as const] : []),
      [n > 1 ? `全部丢掉（${n} 个）` : '丢掉', drop(n)],
      ['算了', null],
    ])
  }

  const split = (i: number): void => {
    const free = G.equip.freeSlot()
    if (free < 0) return G.ui.toast('没有空格放拆出来的那一半。', 1.6)
    // The smaller half moves: of 7, 3 go to the free slot and 4 stay. A single item would give 0,
    // which move refuses.
    V().move(i, free, Math.floor(G.S.inv[i]!.n / 2))
    V().inv.sel = free
    sfx('ui')
    V().refreshBag()
  }

  const unwear = (): void => {
    const screen = V().inv
    const at = screen.selEq ? G.equip.take(screen.selEq) : false
    screen.selEq = null
    // take answers with a slot index or false. Index 0 is a success, hence the comparison with
    // false.
    if (at !== false) screen.sel = at
    V().refreshBag()
  }
  const unhold = (): void => {
    V().inv.hold = null
    V().ghostOff()
    redraw()
  }
  // Closes the bag before the follow-up opens its own screen or question. The callers keep the
  // slot index themselves, so clearing the selection does not lose it.
  const leave = (then: () => void): void => {
    V().inv.sel = null
    G.ui.closePanel()
    then()
  }
  /** The card's buttons on the selected slot. */
  const actions: Record<string, (i: number) => void> = {
    wear: (i) => {
      if (G.equip.wear(i)) V().inv.sel = null
      V().refreshBag()
    },
    eat: (i) => leave(() => G.player.askEat(i)),
    deedsign: () => leave(() => G.deed.sign()),
    deedbook: () => leave(() => G.deed.catalog()),
    read182: (i) => leave(() => G.books.read(G.S.inv[i]!.id)),
    equip: (i) => {
      V().equip(i)
      V().refreshBag()
    },
    hold: (i) => {
      // Lifts the whole stack; the redraw then lets bindBag show the floating copy.
      V().inv.hold = { from: i, n: G.S.inv[i]!.n }
      sfx('ui')
      redraw()
    },
    split,
    furn181: (i) => leave(() => G.furnisher.startPlace(G.S.inv[i]!.id, 'bag')),
    recycle191: recycleSlot,
    drop181: discard,
  }

  return {
    inv: { sel: null, hold: null, drag: null, press: null, hover: null, lastTap: null, selEq: null },
    sel181: () => V().inv.sel,

    // Merging adds up counts and nothing else, so anything with its own durability must keep a
    // slot to itself. Unknown ids do not stack either.
    stackable: (s) => {
      const item = DATA.items[s.id]
      return Boolean(item && item.type !== 'tool' && !item.maxDur)
    },

    // Moves n pieces, or the whole stack without n, and answers whether anything changed. An empty
    // slot takes them, the same stackable kind adds them up, and anything else swaps places, which
    // works just for a whole stack. Two hoes swap, and 3 of 5 radishes cannot go onto a hoe.
    move: (from, to, n) => {
      const slots = G.S.inv
      const a = slots[from]
      if (!a || from === to || !(to in slots)) return false
      const b = slots[to]
      const k = Math.min(n ?? a.n, a.n)
      if (k <= 0) return false
      const whole = k === a.n
      if (!b) {
        // Part of a stack becomes a new object; sharing one would make both slots change together.
        slots[to] = whole ? a : { ...a, n: k }
        if (whole) slots[from] = null
        else a.n -= k
      } else if (b.id === a.id && V().stackable(a)) {
        b.n += k
        a.n -= k
        if (!a.n) slots[from] = null
      } else if (whole) {
        slots[to] = a
        slots[from] = b
      } else return false
      return true
    },

    quick: (i) => {
      const slots = G.S.inv
      const s = slots[i]
      if (!s) return
      const inBar = i < 8
      // Goods cross between the quick bar and the bag: onto a stack of their kind first, else into
      // the first empty slot. Nothing is ever swapped.
      const goals = inBar ? range(8, slots.length) : range(0, 8)
      const stack = V().stackable(s) ? goals.find((j) => slots[j]?.id === s.id) : undefined
      const to = stack ?? goals.find((j) => !slots[j])
      if (to === undefined) return G.ui.toast(inBar ? '行囊满了。' : '快捷栏满了。', 1.4)
      V().move(i, to)
      V().inv.sel = to
    },

    equip: (i) => {
      const slots = G.S.inv
      const s = slots[i]
      if (!s) return
      // Things to wear go onto the body from whichever slot they are in, and the thing in hand
      // stays the same.
      if (G.equip.slotOf(s.id)) {
        if (G.equip.wear(i)) V().inv.sel = null
        return
      }
      if (i < 8) G.S.sel = i
      else {
        const free = range(0, 8).find((j) => !slots[j])
        // With the quick bar full the thing trades places with the one in hand, so the hand's
        // index stays as it is.
        V().move(i, free ?? G.S.sel)
        if (free !== undefined) G.S.sel = free
      }
      V().inv.sel = G.S.sel
      sfx('pickup')
      G.ui.toast(`拿在手上：${nameOf(s.id)}`, 1.2)
    },

    tap: (i, e) => {
      const screen = V().inv
      const filled = Boolean(G.S.inv[i])
      screen.selEq = null
      // A held stack comes before everything else: this tap sets it down, even with shift pressed
      // or as the second of two quick taps.
      if (screen.hold) {
        const { from, n } = screen.hold
        screen.hold = null
        if (from === i) {
          V().ghostOff()
          return redraw()
        }
        // Refused when part of a stack meets something it cannot join. Nothing has moved then, so
        // the selection returns to the source slot.
        if (!V().move(from, i, n)) {
          G.ui.toast('拆开的一半只能放进空格，或叠在同样的东西上。', 1.8)
          sfx('fail')
          V().ghostOff()
          screen.sel = from
          return redraw()
        }
        screen.sel = i
        sfx('pickup')
        return V().flyTo(i, () => V().refreshBag())
      }
      if (e?.shiftKey && filled) {
        V().quick(i)
        sfx('pickup')
        return V().refreshBag()
      }
      const now = clock.tick()
      // Taps at 1000 and 1300 equip; at 1000 and 1360 the second just selects again. Clearing
      // lastTap makes a third quick tap start anew.
      if (filled && screen.lastTap?.slot === i && now - screen.lastTap.at < DOUBLE) {
        screen.lastTap = null
        V().equip(i)
        return V().refreshBag()
      }
      screen.lastTap = { slot: i, at: now }
      screen.sel = filled ? i : null
      sfx('ui')
      redraw()
    },

    bagAct: (key) => {
      if (key === 'unwear') return unwear()
      if (key === 'unhold') return unhold()
      if (key === 'pend') {
        G.ui.closePanel()
        return G.safeStore.showList()
      }
      const i = V().inv.sel
      // The three keys above need no selected slot; the rest need a filled one. The own-property
      // check keeps inherited names such as toString from being called.
      if (i !== null && G.S.inv[i] && Object.hasOwn(actions, key)) actions[key]!(i)
    },

    refreshBag: () => {
      G.ui.hotbar()
      if (G.ui.panelName === 'menu' && G.ui.tab === 'bag') redraw()
    },
  }
}

export const installers = [installer('v113', () => void join('bagPanels', moves()), 2)]
