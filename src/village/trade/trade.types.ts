import type { State } from '../../core/saves/state'
import type { WinterOrder } from '../../data/types'
import type { Markup } from '../../interface/kernel/html'

/** Of `v110`: the year's levy. */
export interface Levy {
  taxMorning?: () => void
  canConsign?: () => boolean
  ensureOrder?: () => void
  /** False when refused with a message. */
  payTax?: (kind: 'grain' | 'cash') => boolean
}
/** Of `ui110`. */
export interface TradeScreens {
  granary?: (tab?: string) => void
  fair?: () => void
  /** The grain merchant's order sheet. */
  merchant?: () => void
  /** The levy's section of the mailbox. Its two buttons carry `data-tax`, "grain" and "cash". */
  taxHTML?: () => Markup | null
}
/** Of `v114`: letters that order goods in winter. */
export interface WinterOrders {
  /** This year's letters that have arrived. */
  orders?: () => { o: WinterOrder; st: State['v114']['orders'][string] }[]
  ordersMorning?: () => void
  newYearFair: () => boolean
}
