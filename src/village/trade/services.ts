import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import type { Person } from '../people/people.types'

/** Of `v110`. */
export interface Services {
  /** What a villager trades in, offered at the end of a talk; false when there is nothing to offer. */
  services: (person: Person) => boolean
}

function storeMenu(): void {
  if (!G.time.shopOpen()) return G.ui.say('阿福', '打烊咯，明早八点开门。')
  G.ui.choice('阿福的杂货铺', [
    ['买东西', () => G.v113.shop('buy')],
    ['卖鱼、蛋和野货', () => G.v113.shop('sell')],
    ['离开', null],
  ])
}

export const installers = [
  installer(
    'v110',
    () => {
      join('v110', {
        services: ({ id }) => {
          if (id !== 'afu') return false
          storeMenu()
          return true
        },
      })
    },
    14,
  ),
]
