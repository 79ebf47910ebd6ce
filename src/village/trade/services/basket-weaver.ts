/*
 * Builds the weaver's desk, with one tab that sells bamboo strips and one that mends rods. The
 * rows are functions, so price, wear and purse are read again whenever a tab is drawn. Money moves
 * in `buy` and `repair`, and both buttons answer `false` when nothing was bought or mended.
 */
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { buy, paid } from '../purse'
import { repair, wear, worn } from './repairs'
import type { HubRow } from './service-desk.panel'

function strips(): HubRow[] {
  const { price = 0 } = DATA.items.bamboo_strip!
  return [
    {
      icon: 'bamboo_strip',
      name: '篾片 ×1',
      desc: '劈好的竹篾。',
      price: `${price} 文`,
      btns: [paid('买', price, () => buy('bamboo_strip', 1, price) > 0)],
    },
  ]
}
/**
 * `worn` gives one slot at most, so this is one row or none; with none the tab shows its `empty`
 * text.
 */
const rods = (): HubRow[] =>
  worn('rod').map((rod) => ({
    icon: 'rod',
    name: '竹钓竿',
    desc: wear(rod),
    price: `${rod.cost} 文`,
    btns: [paid('修', rod.cost, () => repair([rod], 'coin', '钓竿修好了。'))],
  }))

export const installers = [
  installer(
    'v191_hub',
    () => {
      join('serviceDesk', {
        zhou: () =>
          G.serviceDesk.open({
            title: '周婶的竹编摊',
            tabs: [
              { id: 'buy', name: '买入', rows: strips },
              { id: 'fix', name: '修理', rows: rods, empty: '钓竿好好的，不用修。' },
            ],
          }),
      })
    },
    1,
  ),
]
