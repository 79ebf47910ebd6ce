/*
 * Decides what a talk with the shopkeeper, the smith or the weaver ends in. The wrapped
 * `errands.services` finds the trade by the person's id, runs it and answers true; for others the
 * earlier handler answers.
 */
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import type { Person } from '../../people/people.types'
import { replacements } from '../store/starter-tools'

function storeMenu(): void {
  // Tested before `shopOpen`, which is false in the early morning as well and would bring the
  // evening's reply.
  if (G.S.minutes < DATA.shop.open) return G.ui.say('阿福', '门板还没卸，八点开门。')
  if (!G.time.shopOpen()) return G.ui.say('阿福', '打烊咯，明早八点开门。')
  G.ui.choice('阿福的杂货铺', [
    ['买东西', () => G.store.shop('buy')],
    ['卖菜、鱼、蛋和野货', () => G.store.shop('sell')],
    ...replacements(),
    ['离开', null],
  ])
}

/** What a talk with these villagers ends in. */
const TRADES: Record<string, (person: Person) => void> = {
  afu: storeMenu,
  qintiejiang: (person) => G.serviceDesk.smith('秦铁匠', person, 'buy'),
  zhoushen: (person) => G.serviceDesk.zhou(person),
}

export const installers = [
  installer(
    'v110',
    (u) => {
      u.extend('errands', 'services', (prev) => (person) => {
        const trade = TRADES[person.id]
        trade?.(person)
        return !!trade || prev(person)
      })
    },
    14,
  ),
]
