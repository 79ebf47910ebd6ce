/*
 * Replaces the choices of one tea stall in summer, recognised by the title of the dialogue; other
 * dialogues keep their usual options.
 */
import { SUMMER } from '../data/seasons'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Option } from '../interface/interface.types'
import { drink, take } from '../village/talk/services'
import { riskRecord } from './risks/risk.state'

/** The tea stall in summer: cold tea, here or to take along. */
function options(): Option[] {
  const { price = 0, energy = 0 } = DATA.items.cooltea!
  // Handed to drink, not to take, so only tea drunk at the stall can bring relief. It notes
  // today's key, and does nothing unless the heat weighs on the cat.
  const cool = (): void => {
    if (!G.risks.hot()) return
    riskRecord().nap = G.hooks.dayKey()
    G.ui.toast('一碗凉茶下肚，暑气全消（今天不再受暑热）。', 2.4)
  }
  return [
    [`坐下喝碗凉茶（${price} 文，体力 +${energy}）`, drink('cooltea', price, cool)],
    [`带一碗凉茶走（${price} 文）`, take('cooltea', price)],
    ['不用了', null],
  ]
}

export const installers = [
  installer('v115', (u) => {
    u.extend(
      'ui',
      'choice',
      (prev) => (title, usual, firm) =>
        prev(title, String(title) === '柳家茶棚' && G.S.season === SUMMER ? options() : usual, firm),
    )
  }),
]
