import { restore } from '../cat/strength'
import { SUMMER } from '../data/seasons'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Option } from '../interface/interface.types'
import { pay, refresh } from '../village/talk/services'
import { riskRecord } from './risks/risk.state'

/** The tea stall in summer: cold tea, here or to take along. */
function options(): Option[] {
  const { name, price = 0, energy = 0 } = DATA.items.cooltea!
  const drink = (): void => {
    if (!pay(price)) return
    const { player } = G
    restore(energy)
    if (G.v115.hot()) {
      riskRecord().nap = G.v110.dayKey()
      G.ui.toast('一碗凉茶下肚，暑气全消（今天不再受暑热）。', 2.4)
    }
    G.ui.floatText(player.x, player.y - 50, `体力 +${energy}`)
    refresh()
  }
  const take = (): void => {
    if (!pay(price)) return
    G.inv.hold182('cooltea', 1)
    G.ui.toast(`买了 ${name}`, 1.2)
    refresh()
  }
  return [
    [`坐下喝碗凉茶（${price} 文，体力 +${energy}）`, drink],
    [`带一碗凉茶走（${price} 文）`, take],
    ['不用了', null],
  ]
}

export const installers = [
  installer('v115', (u) => {
    u.extend(
      'ui',
      'choice',
      (prev) => (title, usual) =>
        prev(title, String(title) === '柳家茶棚' && G.S.season === SUMMER ? options() : usual),
    )
  }),
]
