/*
 * Puts the shop menu of `afu` in front of whatever a talk would otherwise end in. The wrapped
 * `services` looks the person up by id and hands everybody without an entry to the handler before
 * it.
 */
import { installer } from '../../core/units'
import { G } from '../../game'

function storeMenu(): void {
  if (!G.time.shopOpen()) return G.ui.say('阿福', '打烊咯，明早八点开门。')
  G.ui.choice('阿福的杂货铺', [
    ['买东西', () => G.v113.shop('buy')],
    ['卖鱼、蛋和野货', () => G.v113.shop('sell')],
    ['离开', null],
  ])
}

/** What a talk with these villagers ends in. */
const TRADES: Record<string, () => void> = { afu: storeMenu }

export const installers = [
  installer(
    'v110',
    (u) => {
      u.extend('v110', 'services', (prev) => (person) => {
        const trade = TRADES[person.id]
        trade?.()
        return !!trade || prev(person)
      })
    },
    14,
  ),
]
