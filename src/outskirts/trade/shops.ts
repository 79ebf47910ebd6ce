/*
 * Answers the doors of shops and the stalls of the fair. A door first goes to `deliver`, and only
 * when no load is concerned to `enter`, which checks the hours and offers trade, a chat and what
 * else the shop has.
 */
import { restore } from '../../cat/strength'
import { tooLateFor } from '../../core/time/bedtime'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { KEEPER_WORDS } from '../../data/outskirts/keepers'
import type { TownShop } from '../../data/types'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import { hourNow } from '../outskirts'
import { callFor, remark } from '../people/talk'
import { deliver } from './haul'

/**
 * Hours are fractions: 6.5 gives 6:30.
 */
const clock = (hour: number): string =>
  `${Math.floor(hour)}:${String(Math.round((hour % 1) * 60)).padStart(2, '0')}`

const NAP = { minutes: 60, energy: 24 }
/** The inn's warm stove bench costs a cat nothing but the hour. */
function nap(): void {
  // Nothing happens, and no time passes, when the hour would run too late.
  if (tooLateFor(NAP.minutes)) return
  G.transition.run(
    () => {
      G.S.minutes += NAP.minutes
      restore(NAP.energy)
    },
    {
      ...{ time: 0.6, hold: 400 },
      done: () => {
        G.ui.toast('在炕头眯了一会儿，精神好多了。', 2.4)
        G.ui.hud()
      },
    },
  )
}
const EXTRA: Record<string, Option> = {
  kezhan: ['借炕头歇一会儿（一小时）', nap],
  chalou: ['听书（柳大伯）', () => callFor('liudabo')],
}

function enter(id: string, { name, boss, line, hours, sells = {}, buys }: TownShop): void {
  // Wrapped, since the hour may count on past midnight: 25 becomes 1.
  const hour = hourNow() % 24
  if (hour < hours[0] || hour >= hours[1]) return G.ui.say(name, `门板上着，${clock(hours[0])} 开门。`)
  // A shop that neither sells nor buys gets no entry for trade.
  const trades = Object.keys({ ...sells, ...buys }).length > 0
  const extra = EXTRA[id]
  G.ui.choice(`${name} · ${boss}`, [
    ...(trades ? [['看货 / 卖货', () => G.outskirts.trade(id)] as const] : []),
    ...(extra ? [extra] : []),
    ['聊两句', () => G.ui.say(boss, remark(id, [line, ...(KEEPER_WORDS[id] ?? [])]))],
    ['走了', null],
  ])
}
function stall(id: string): void {
  // The prefix tells `shopOf` to look among the stalls rather than the shops.
  if (G.outskirts.isFair()) return G.outskirts.trade(`stall:${id}`)
  const { from } = DATA.v190.fair
  G.ui.say(
    '摊位',
    !G.outskirts.fairDay()
      ? '空摊子，罩着旧布篷。集日（初五、十二、十九、廿六）才摆摊。'
      : hourNow() < from
        ? '摊主还没来，等一等（集日辰时到酉时）。'
        : '今天的集散了，摊主收摊回家了。',
  )
}

export const installers = [
  installer(
    'v190_npc',
    () => {
      Object.assign(G.outskirts.hooks, {
        stall,
        shop: (id: string) => {
          const shop = DATA.v190.shops[id]
          // Delivery comes before the opening hours are looked at, so a load can be handed over at
          // a shut door.
          if (shop && !deliver(id, shop)) enter(id, shop)
        },
      })
    },
    3,
  ),
]
