/*
 * Keeps what the cat wears in the state's `equip` record, apart from the bag. `wear` and `take`
 * move one item between the two, writing the bag slots directly, and then redraw. Once installed,
 * the same record is filled from the bag when an old save is migrated and by `inv.add` when a
 * fitting item arrives, while `inv.spend` reads it to see whether the cape lowers the cost.
 */
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { State } from '../../core/saves/state'

export interface Equip {
  slots: Record<BodySlot, string>
  verb: Record<BodySlot, string>
  st: (S?: State) => Record<BodySlot, string | null>
  slotOf: (id: string) => BodySlot | undefined
  has: (id: string) => boolean
  freeSlot: () => number
  wear: (slot: number, quiet?: boolean) => boolean
  /** The bag slot it went to, or false. */
  take: (slot: BodySlot) => number | false
}

export type BodySlot = 'back' | 'coat'

const BODY: readonly BodySlot[] = ['back', 'coat']

/** The cat's two body slots: a basket or a cape works only while worn. */
export const worn = (): Equip => {
  // Looked up on each call, so the methods reach each other through the installed `G.equip`.
  const E = (): Equip => G.equip
  const nameOf = (id: string): string => DATA.items[id]?.name ?? id
  const redraw = (): void => {
    G.ui.hotbar()
    G.ui.hud()
  }
  const refuse = (message: string, seconds: number, sound = true): false => {
    G.ui.toast(message, seconds)
    if (sound) G.audio.sfx('fail')
    return false
  }

  return {
    slots: { back: '背篓', coat: '蓑衣' },
    verb: { back: '背上', coat: '披上' },

    st: (S = G.S) => {
      // A missing or malformed record is replaced in the state itself, and the live record is
      // returned: writing to the result changes the save.
      const found = S.equip as typeof S.equip | undefined
      if (!found || typeof found !== 'object' || Array.isArray(found)) S.equip = { back: null, coat: null }
      S.equip.back ??= null
      S.equip.coat ??= null
      return S.equip
    },
    slotOf: (id) => DATA.items[id]?.equip,
    has: (id) => {
      const slot = E().slotOf(id)
      return slot !== undefined && E().st()[slot] === id
    },
    freeSlot: () => {
      const { inv } = G.S
      // Empty slots from index 8 on go first, the first eight only when those are full; −1 means
      // no room.
      const inBag = inv.indexOf(null, 8)
      return inBag >= 0 ? inBag : inv.indexOf(null)
    },

    wear: (i, quiet) => {
      const slots = G.S.inv
      const s = slots[i]
      const body = s && E().slotOf(s.id)
      if (!s || !body) return false
      const wearing = E().st()
      const old = wearing[body]
      const back = old ? { id: old, n: 1 } : null
      // From a pile of 3, one is worn and 2 stay, so the old item needs a slot of its own. Room is
      // checked before anything changes, so a refusal leaves bag and body as they were. A single
      // item just swaps places with the old one.
      if (s.n > 1) {
        const free = back ? E().freeSlot() : -1
        if (back && free < 0) return refuse('行囊满了，换不下来。', 1.6, false)
        s.n -= 1
        if (back) slots[free] = back
      } else slots[i] = back
      wearing[body] = s.id
      G.audio.sfx('pickup')
      redraw()
      if (!quiet) G.ui.toast(`${E().verb[body]}了${nameOf(s.id)}`, 1.4)
      return true
    },

    take: (body) => {
      const wearing = E().st()
      const id = wearing[body]
      if (!id) return false
      const { hand } = DATA.v110.carry
      const load = G.load.load()
      if (body === 'back' && load > hand)
        return refuse(`背篓里还装着 ${load} 件东西，手抱最多 ${hand} 件——先存起来或卖掉一些。`, 2.8)
      const free = E().freeSlot()
      if (free < 0) return refuse('行囊满了，腾一格再卸。', 1.6)
      G.S.inv[free] = { id, n: 1 }
      wearing[body] = null
      G.audio.sfx('pickup')
      redraw()
      G.ui.toast(`卸下了${nameOf(id)}（放进行囊）`, 1.4)
      // Can be 0, a valid slot, so callers must compare with false.
      return free
    },
  }
}

export const installers = [
  installer(
    'v114',
    (u) => {
      G.equip = worn()

      // Games from before the body slots carried these in the bag.
      u.extend('hooks', 'migrate', (prev) => (old) => {
        const S = prev(old)
        const wearing = G.equip.st(S)
        for (const body of BODY) {
          if (wearing[body]) continue
          const i = S.inv.findIndex((s) => s && G.equip.slotOf(s.id) === body)
          // With no match the index is −1 and this is undefined, which the next check skips.
          const s = S.inv[i]
          if (!s) continue
          wearing[body] = s.id
          if (--s.n <= 0) S.inv[i] = null
        }
        return S
      })

      u.extend('inv', 'add', (prev) => (id, n = 1, silent) => {
        const body = G.equip.slotOf(id)
        if (!body || n <= 0 || !G.S || G.equip.st()[body]) return prev(id, n, silent)
        G.S.equip[body] = id
        if (!silent) G.ui.toast(`${G.equip.verb[body]}了${DATA.items[id]!.name}`, 1.6)
        G.ui.hotbar()
        G.ui.hud()
        // Of 3 pieces, one is worn and 2 go on to the bag.
        return n > 1 ? prev(id, n - 1, silent) : 0
      })

      u.extend('inv', 'spend', (prev) => (energy) => {
        const dry = G.S.weather === 'rain' && G.world.map?.outdoor && G.equip.has('straw_cape')
        prev(dry ? energy * 0.7 : energy)
      })
    },
    1,
  ),
]
