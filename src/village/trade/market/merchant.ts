import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'

declare module '../../../core/saves/state' {
  /** What the grain merchant of this visit, or the last one, was sent for. */
  interface GrainOrder {
    /** Year, season and visit. */
    id: string
    visit: 1 | 2
    /** Beans in all, and how many of them must be fine. */
    want: number
    qwant: number
    got: number
    gotq: number
    done: boolean
    bonus: number
  }
}
/** Of `market`. */
export interface GrainTrade {
  /** Makes the order of the present visit. */
  ensureOrder: () => void
  /** Sells grain to the merchant; beans count toward his order. */
  deliver: (item: string, n: number) => void
}

const SECOND_VISIT = 20
const visitOf = (day: number): 1 | 2 => (day < SECOND_VISIT ? 1 : 2)

/** Days for which he stays, today counted. */
export function daysLeft(): number {
  const { day, order } = G.S
  const { days } = DATA.v110.merchant
  const ahead = days.filter((d) => d >= day && d - day < 3 && (!order || visitOf(d) === order.visit))
  return Math.max(1, ahead.length)
}

/** The grains he buys, each with its fine and damp sorts. */
export function grains(): Map<string, string[]> {
  const all = new Map<string, string[]>()
  for (const id of DATA.v110.merchant.buys) {
    const base = DATA.items[id]?.base ?? id.replace(/_q$/, '')
    all.set(base, [...(all.get(base) ?? []), id])
  }
  return all
}
/** Hands over all that the cat carries of them, the fine first: the order asks for it. */
export function deliverAll(ids: readonly string[]): void {
  const fine = (id: string): number => (DATA.items[id]?.quality ? 0 : 1)
  for (const id of [...ids].sort((a, b) => fine(a) - fine(b))) {
    const n = carried(id)
    if (n > 0) G.market.deliver(id, n)
  }
}
export const carried = (id: string): number => (DATA.items[id] ? G.inv.count(id) : 0)

const trade: GrainTrade = {
  ensureOrder: () => {
    if (!G.market.merchantDay()) return
    const { year, season, day, order } = G.S
    const visit = visitOf(day)
    const id = `${year}-${season}-${visit}`
    if (order?.id === id) return
    const nth = (year - 1) * 8 + season * 2 + visit
    const want = Math.min(24, 6 + 2 * (nth - 1))
    const qwant = Math.max(1, Math.round(want / 3))
    G.S.order = { id, visit, want, qwant, got: 0, gotq: 0, done: false, bonus: 100 + 25 * nth }
  },

  deliver: (id, n) => {
    const price = G.market.merchantPrice(id)
    G.inv.takeId(id, n)
    G.inv.earn(price * n)
    G.audio.sfx('coin')
    const { order } = G.S
    if (!order || order.done || !id.startsWith('soybean')) return
    const upTo = (got: number): number => Math.min(order.want, got + n)
    order.got = upTo(order.got)
    // once the sheet is full, a fine bean takes a plain one's place
    if (id === 'soybean_q') order.gotq = upTo(order.gotq)
    if (order.got < order.want || order.gotq < order.qwant) return
    order.done = true
    G.inv.earn(order.bonus)
    G.audio.sfx('success')
    G.ui.toast(`收粮单交齐！钱掌柜另付赏钱 ${G.util.money(order.bonus)}`, 3.2)
  },
}

export const installers = [installer('v110', () => void join('market', trade), 18)]
