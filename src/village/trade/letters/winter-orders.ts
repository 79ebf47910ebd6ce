/*
 * Brings letters that order goods in winter and settles them. Each morning `ordersMorning` opens a
 * record for a letter whose day has come and marks unfilled ones late; `deliver` closes a record
 * against goods from the bag. The mailbox and the quest list both read the same records through
 * `orders`, so a letter without a record stays unseen.
 */
import { tellLater } from '../../../calendar/later'
import { seasonRecord } from '../../../calendar/season.state'
import { refuse } from '../../../core/declare'
import { join } from '../../../core/join'
import type { State } from '../../../core/saves/state'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { WINTER } from '../../../data/seasons'
import type { WinterOrder } from '../../../data/types'
import { G } from '../../../game'

/** Of `seasonTrade`: letters that order goods in winter. */
export interface WinterOrders {
  /** This year's letters that have arrived. */
  orders: () => { o: WinterOrder; st: State['v114']['orders'][string] }[]
  ordersMorning: () => void
  /** Hands the goods over; false when something is short. */
  deliver: (order: WinterOrder) => boolean
}

const REGARD = 60
/**
 * The year is part of the key, so the same letter can come again next winter with a fresh record.
 * Undefined means it hasn't arrived.
 */
const record = ({ id }: WinterOrder): State['v114']['orders'][string] | undefined =>
  seasonRecord().orders[`${G.S.year}:${id}`]
export const lastDay = ({ due }: WinterOrder): string => `冬月${G.util.dayName(due)}前`

const orders: WinterOrders = {
  orders: () =>
    DATA.v114.orders.flatMap((o) => {
      const st = record(o)
      return st ? { o, st } : []
    }),

  ordersMorning: () => {
    const { season, day, year } = G.S
    if (season !== WINTER) return
    for (const o of DATA.v114.orders) {
      // The upper bound keeps a letter from arriving after its last day, and the missing record
      // keeps an existing one from being overwritten.
      if (day >= o.day && day <= o.due && !record(o)) {
        seasonRecord().orders[`${year}:${o.id}`] = { got: true, done: false }
        tellLater(`小院信箱里有${o.from}的来信（冬月订单）。`)
      }
      const st = record(o)
      // The last day itself still counts; the order lapses on the morning after.
      if (st && !st.done && day > o.due) st.late = true
    }
  },

  deliver: (o) => {
    const st = record(o)
    if (!st || st.done || st.late) return false
    // All goods are checked before any is taken, so a refusal leaves the bag untouched. Only the
    // bag counts, not what is stored elsewhere.
    for (const [id, n] of Object.entries(o.need)) {
      const held = G.inv.count(id)
      if (held < n) return refuse(`${DATA.items[id]!.name}不够（身上 ${held}/${n}）。`)
    }
    for (const [id, n] of Object.entries(o.need)) G.inv.takeId(id, n)
    // A closed record makes a second call return false, so the pay can't be earned twice.
    st.done = true
    G.inv.earn(o.pay)
    G.errands.addRel(o.rel, REGARD)
    G.audio.sfx('success')
    G.ui.hud()
    G.ui.hotbar()
    G.ui.toast(`${o.from}的订单交齐了：${G.util.money(o.pay)}，好感上升。`, 3)
    G.save.write('order')
    return true
  },
}

export const installers = [
  installer(
    'v114',
    (u) => {
      join('seasonTrade', orders)
      // Late orders count as done here too, as they can no longer be filled.
      u.extend('village', 'questRows', (prev) => () => [
        ...prev(),
        ...G.seasonTrade.orders().map(({ o, st }) => ({
          name: `冬月订单 · ${Object.entries(o.need)
            .map(([id, n]) => `${DATA.items[id]!.name}×${n}`)
            .join('、')}`,
          from: o.from,
          desc: st.done ? '已交付' : st.late ? '误了期限' : `放进小院信箱交付，${lastDay(o)}。`,
          done: st.done || !!st.late,
        })),
      ])
    },
    4,
  ),
]
