import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { WINTER } from '../../../data/seasons'
import { G } from '../../../game'

/** Of `market`: the days of the fair and of the grain merchant. */
export interface MarketDays {
  isFairDay: () => boolean
  fairOpen: () => boolean
  /** The next fair that hasn't closed yet; `next` when it is in the next season. */
  nextFair: () => { day: number; days: number; next?: boolean }
  merchantDay: () => boolean
  merchantHere: () => boolean
}
/** Of `seasonTrade`. */
export interface NewYearFair {
  /** The last fair of winter, which pays more. */
  newYearFair: () => boolean
}

const within = ({ open, close }: { open: number; close: number }): boolean =>
  G.time.outside() >= open && G.time.outside() < close

export const installers = [
  installer(
    'v110',
    () => {
      const { fair, merchant } = DATA.v110
      join('market', {
        isFairDay: () => fair.days.includes(G.S.day),
        fairOpen: () => G.market.isFairDay() && within(fair),
        nextFair: () => {
          const { day: today } = G.S
          const day = fair.days.find((d) => d > today || (d === today && G.time.outside() < fair.close))
          if (day !== undefined) return { day, days: day - today }
          const first = fair.days[0]!
          return { day: first, days: DATA.cfg.seasonDays - today + first, next: true }
        },
        merchantDay: () => merchant.days.includes(G.S.day),
        merchantHere: () => G.market.merchantDay() && within(merchant),
      })
    },
    1,
  ),
  installer(
    'v114',
    () => {
      join('seasonTrade', { newYearFair: () => G.S.season === WINTER && G.S.day === DATA.v114.newYearFair })
    },
    1,
  ),
]
