import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { BagSlot } from '../../core/saves/state'
import type { Item } from '../../data/tables'

export interface Inv {
  /** Returns how many did not fit. */
  add: <S extends string>(id: Item<S>, n?: number, silent?: boolean) => number
  /** Like `add`, but what does not fit waits in the pending store; returns how many were set aside. */
  hold182: <S extends string>(id: Item<S>, n?: number, silent?: boolean) => number
  take: (slot: number, n?: number) => void
  takeId: <S extends string>(id: Item<S>, n?: number) => void
  /** A tool family's base id counts every member. */
  count: <S extends string>(id: Item<S>) => number
  /** Whether the bag holds any of them. */
  has: <S extends string>(...ids: Item<S>[]) => boolean
  /** The best member that the bag holds of a tool family, else the id itself. */
  realId: <S extends string>(id: Item<S>) => string
  slotOf: <S extends string>(id: Item<S>) => number
  /** The slot in hand; an upgraded hoe or spade shows the base tool's id. */
  sel: () => InHand | null
  /** Puts an item in hand; false when the bag lacks it. */
  hold: <S extends string>(id: Item<S>) => boolean
  /** Call it after `spend` in the same hit: an upgraded tool gives part of that energy back. False when broken. */
  wear: <S extends string>(tool: Item<S>) => boolean
  broken: <S extends string>(tool: Item<S>) => boolean
  spend: (energy: number) => void
  earn: (copper: number, why?: string) => void
  /** While it runs, a base tool's id means that very tool, not its family. */
  exactly: <T>(run: () => T) => T
}

export interface InHand extends BagSlot {
  /** The item itself, where `id` names the base tool of its family. */
  realId?: string
}

/** Upgrades that pass for their base tool while in hand. */
const IN_HAND: Record<string, string> = { iron_hoe: 'hoe', steel_hoe: 'hoe', steel_spade: 'iron_spade' }

/** The bag: a row of slots without a limit to a stack, the first eight of them the hotbar. */
export const bag = (): Omit<Inv, 'hold182'> => {
  const family = (id: string): string[] | undefined =>
    exact || !Object.hasOwn(DATA.v119.tools.family, id) ? undefined : DATA.v119.tools.family[id]
  let exact = 0
  const held = (id: string): number => {
    let n = 0
    for (const s of G.S.inv) if (s?.id === id) n += s.n
    return n
  }
  const mender = (id: string, rod: string, iron: string): string => (id === 'rod' ? rod : iron)

  const strange = new Set<string>()
  /** Names in the code are checked as it is written; this finds wrong ones of tables and saves. */
  const check = (id: string): void => {
    if (Object.hasOwn(DATA.items, id) || strange.has(id)) return
    strange.add(id)
    console.warn(`there is no item "${id}"`)
  }

  return {
    add: (id, n = 1, silent) => {
      check(id)
      const item = DATA.items[id]
      if (!item || n <= 0) return Math.max(0, n)
      const slots = G.S.inv
      const stack = item.type === 'tool' ? null : slots.find((s) => s?.id === id)
      const empty = stack ? -1 : slots.indexOf(null)
      if (stack) stack.n += n
      else if (empty >= 0) slots[empty] = { id, n }
      else {
        if (!silent) G.ui.toast('行囊满了……')
        return n
      }
      G.ui.hotbar()
      return 0
    },

    take: (slot, n = 1) => {
      const s = G.S.inv[slot]
      if (!s) return
      s.n -= n
      if (s.n <= 0) G.S.inv[slot] = null
      G.ui.hotbar()
    },
    takeId: (id, n = 1) => {
      G.S.inv.forEach((s, i, slots) => {
        if (s?.id !== id || n <= 0) return
        const part = Math.min(n, s.n)
        n -= part
        s.n -= part
        if (s.n <= 0) slots[i] = null
      })
      G.ui.hotbar()
    },

    count: (id) => {
      const members = family(id)
      if (!members) check(id)
      return (members ?? [id]).reduce((sum, member) => sum + held(member), 0)
    },
    has: (...ids: string[]) => G.S.inv.some((s) => s && ids.includes(s.id)),
    realId: (id) => family(id)?.find((member) => held(member) > 0) ?? id,
    slotOf: (id) => {
      const real = G.inv.realId(id)
      return G.S.inv.findIndex((s) => s?.id === real)
    },
    sel: () => {
      const s = G.S.inv[G.S.sel]
      const base = s && IN_HAND[s.id]
      return base ? inHand(s, base) : (s ?? null)
    },
    hold: (id) => {
      const i = G.inv.slotOf(id)
      if (i < 0) return false
      const { inv, sel } = G.S
      if (i < 8) G.S.sel = i
      else [inv[i], inv[sel]] = [inv[sel]!, inv[i]!]
      G.ui.hotbar()
      return true
    },

    wear: (id) => {
      const s = G.S.inv[G.inv.slotOf(id)]
      const item = s && DATA.items[s.id]
      if (!s || !item?.maxDur) return true
      s.dur ??= item.maxDur
      if (s.dur <= 0) return false
      s.dur -= 1
      if (s.dur === 20)
        G.ui.toast(
          `「${item.name}」快用坏了（剩 20 次），${mender(s.id, '竹竿找周婶', '铁器找秦铁匠')}修理。`,
        )
      if (s.dur === 0) {
        G.ui.toast(`「${item.name}」坏了！${mender(s.id, '去竹编摊找周婶', '去秦家铁匠铺')}修理吧。`)
        G.audio.sfx('fail')
      }
      G.ui.hotbar()
      return true
    },
    broken: (id) => {
      const s = G.S.inv[G.inv.slotOf(id)]
      return Boolean(s && DATA.items[s.id]?.maxDur && s.dur !== undefined && s.dur <= 0)
    },

    spend: (energy) => {
      G.S.energy = Math.max(0, G.S.energy - energy)
      G.ui.hud()
    },
    earn: (copper) => {
      G.S.copper += copper
      G.S.stats.earned += copper
      G.quest.check()
      G.ui.hud()
    },

    exactly: (run) => {
      exact++
      try {
        return run()
      } finally {
        exact--
      }
    },
  }
}

const inHand = (s: BagSlot, id: string): InHand => Object.freeze({ ...s, id, realId: s.id })

export const installers = [
  installer('systems', () => {
    join('inv', bag())
  }),
]
