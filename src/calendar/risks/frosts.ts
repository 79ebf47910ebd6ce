import { DATA } from '../../data'
import { AUTUMN, SPRING } from '../../data/seasons'
import type { CropDef } from '../../data/types'
import type { Hazard } from '../calendar.types'

/** Whether a morning belongs to its year's cold snap, or is one of its frosts. */
export const snapOn = ({ cold }: Hazard, season: number, day: number): boolean =>
  season === SPRING && cold > 0 && (day === cold || day === cold + 1)
export const frostOn = ({ frost }: Hazard, season: number, day: number): boolean =>
  season === AUTUMN && day >= frost && (day - frost) % DATA.v115.risk.frost.every === 0

/** What they hit doesn't grow that night; a second frost kills, but not in the first year. */
export const chilled = (stage: number): boolean => stage <= 1
export const tender = (crop: CropDef | undefined): boolean => !crop?.hardy && !crop?.dormant

/** Both as early as they ever come: what is ripe in spite of them is ripe in any year. */
export const earliest = (): Hazard => {
  const { cold, frost } = DATA.v115.risk
  return { cold: cold.day[0], frost: frost.day[0] }
}
/** No cold snap, and the first frost as late as it ever comes: what isn't ripe by then never will be. */
export const mildest = (): Hazard => ({ cold: 0, frost: DATA.v115.risk.frost.day[1] })
