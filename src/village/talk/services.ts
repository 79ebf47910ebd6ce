/*
 * Sells food and drink once the words are done. The 'trade' turn asks `errands.services`, which
 * answers false unless something replaces it, and then 'refreshments' opens the villager's menu if
 * the house is open. The options call what `drink` and `take` have built.
 */
import { restore } from '../../cat/strength'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import { invites } from '../feasts/feasts'
import { pay } from '../trade/purse'
import { talkTurn } from './turns'

/**
 * An hour that is itself closed: 20.99 still sells, 21 does not.
 */
const CLOSING = 21

/** A sip at the table; `then` does what else it is good for. */
export const drink = (id: string, price: number, then?: () => void) => (): void => {
  // Without payment nothing is restored and `then` does not run.
  if (!pay(price)) return
  const { player } = G
  const { energy = 0 } = DATA.items[id]!
  restore(energy)
  then?.()
  G.ui.floatText(player.x, player.y - 50, `体力 +${energy}`)
}
/**
 * Calling this sells nothing yet: the menus call it once while they are built, and the function it
 * returns runs at each choice.
 */
export const take = (id: string, price: number) => (): void => {
  if (!pay(price)) return
  G.inv.hold182(id, 1)
  G.ui.toast(`买了 ${DATA.items[id]!.name}`, 1.2)
}
const LEAVE: Option = ['不用了', null]

/**
 * Prices stand both in the label and in the call, so change them together; the same goes for the
 * tea's energy, which comes from the item data.
 */
const MENUS: Record<string, { title: string; opens: number; offers: Option[] }> = {
  liuqing: {
    title: '柳家茶棚',
    opens: 0,
    offers: [
      ['坐下喝碗粗茶（8 文，体力 +30）', drink('coarse_tea', 8)],
      ['带一包粗茶走（8 文）', take('coarse_tea', 8)],
      LEAVE,
    ],
  },
  xusilang: {
    title: '许家酒铺',
    opens: 9,
    offers: [
      ['打一壶米酒（25 文）', take('rice_wine', 25)],
      ['茶叶蛋（30 文）', take('tea_egg', 30)],
      ['饭团（45 文）', take('rice_ball', 45)],
      LEAVE,
    ],
  },
}

export const installers = [
  installer(
    'village',
    () => {
      talkTurn('trade', ({ p }) => G.errands.services(p))
      talkTurn('refreshments', ({ p }) => {
        const menu = MENUS[p.id]
        const hour = G.S.minutes / 60
        if (!menu || hour < menu.opens || hour >= CLOSING || invites(p.id)) return false
        G.ui.choice(menu.title, menu.offers)
        return true
      })
    },
    3,
  ),
  installer('v110', () => void join('errands', { services: () => false }), 2),
]
