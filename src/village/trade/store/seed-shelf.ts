/*
 * Keeps today's remaining count of each seed in the risk record and answers questions about it
 * through `risks`; a seed without an entry counts as the full default.
 */
import { riskRecord } from '../../../calendar/risks/risk.state'
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'

/** Today's shelf; every morning it is full again. */
function shelf(): Record<string, number> {
  const record = riskRecord()
  const today = G.hooks.dayKey()
  // Even a mere question on a new day drops yesterday's counts.
  if (record.afu.day !== today) record.afu = { day: today, n: {} }
  return record.afu.n
}
export function takeFromShelf(seed: string, n: number): void {
  shelf()[seed] = G.risks.afuStock(seed) - n
}

export const installers = [
  installer('v115', () => {
    join('risks', {
      afuStock: (seed) => shelf()[seed] ?? DATA.v115.market.afuStock,
      afuShort: () => Object.values(shelf()).some((n) => n <= 0),
    })
  }),
]
