/*
 * Builds the smith's desk: ore, goods, orders, furnace, repairs and talks, each a tab whose rows
 * are made from the present state. Purchases go through `goods` and `buy`, repairs through
 * `repair`, and both check the purse again when pressed. Iron has rules of its own, kept in
 * `ironLeft` and `ironLent` of the saved state, so that a first spade stays within reach without
 * iron becoming a source of profit.
 */
import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { furnaceTab } from '../../../mine/trade/furnace-tab'
import { oreTab } from '../../../mine/trade/ore-tab'
import { orderTab } from '../../../mine/trade/order-tab'
import { NOT_TODAY, smithTeaches } from '../../quests/bellows'
import { declinedToday, pawsFull } from '../../quests/offers'
import type { Person } from '../../people/people.types'
import { buy, paid } from '../purse'
import { repair, wear, type Worn, worn, wornPicks } from './repairs'
import type { HubRow } from './service-desk.panel'

const nameOf = (id: string): string => DATA.items[id]?.name ?? id
const wen = (n: number): string => `${n} 文`

function goods(id: string, n: number, price: number, desc: string, more: Partial<HubRow> = {}): HubRow {
  const sell = (): boolean => {
    const got = buy(id, n, price)
    if (!got) return false
    // The last stock is used up first; pieces beyond it are counted in `ironLent`, which later
    // sets the price. One step per purchase is right because iron is sold singly.
    if (id === 'iron_ingot') {
      const { v117 } = G.S
      if (v117.ironLeft > 0) v117.ironLeft--
      else v117.ironLent++
    }
    G.ui.toast(`买了 ${got} 件${nameOf(id)}。`, 1.8)
    return true
  }
  return {
    ...{ icon: id, name: `${nameOf(id)} ×${n}`, desc, price: wen(n * price) },
    btns: [paid('买', n * price, sell)],
    ...more,
  }
}

const SPADE = 'iron_spade'
const forForge = (): number => DATA.sites['forge']!.need!['iron_ingot'] ?? 0
const forSpade = (): number => DATA.crafts!['spade']!.need['iron_ingot']!
/** Iron that the cat still lacks for its first spade: nobody can spend their way out of one. */
function lackedForSpade(): number {
  // A spade once recorded in the codex, or now in the bag, ends the need for good or for as long
  // as it is carried.
  if (G.S.v191.codex?.got[SPADE] || G.inv.count(SPADE)) return 0
  // Iron for the forge counts only until the forge stands. The result is below zero when the bag
  // holds more than enough, hence the `<= 0` in `iron`.
  return (G.S.farm.forge ? 0 : forForge()) + forSpade() - G.inv.count('iron_ingot')
}
/** Whoever comes back for more pays so many times the price: above what any counter gives for steel made of it. */
const AGAIN = 2
function iron(): HubRow[] {
  const left = G.S.v117.ironLeft
  const price = DATA.items['iron_ingot']!.price!
  if (left > 0)
    return [
      goods('iron_ingot', 1, price, '压箱底的存货，卖完就没了；往后得自己进山挖铁。', {
        name: `铁锭 ×1（最后 ${left} 块）`,
      }),
    ]
  if (lackedForSpade() <= 0) return []
  // As many ingots as forge and spade take together are sold at the plain price, whether or not
  // the forge stands already. After that the price doubles, say from 90 to 180.
  return G.S.v117.ironLent < forForge() + forSpade()
    ? [goods('iron_ingot', 1, price, '旧犁头化的。只留给你打头一把锹。')]
    : [goods('iron_ingot', 1, AGAIN * price, '旧犁头化完了。再要，就得拆好家什，价翻倍。')]
}

const broken = (): Worn[] => [...wornPicks(), ...worn('hoe'), ...worn(SPADE)]
function repairRows(): HubRow[] {
  const all = broken()
  const rows: HubRow[] = all.map((tool) => ({
    icon: tool.slot.id,
    name: nameOf(tool.slot.id),
    desc: wear(tool),
    price: wen(tool.cost),
    btns: [paid('修', tool.cost, () => repair([tool], 'forge', `${nameOf(tool.slot.id)}修好了。`))],
  }))
  // For a single tool the row of the sum would only repeat its own.
  if (all.length < 2) return rows
  const cost = all.reduce((sum, tool) => sum + tool.cost, 0)
  // All or nothing: `repair` compares the whole sum with the purse before it mends the first tool.
  const mend = paid('全修', cost, () => repair(all, 'forge', '都修好了。'), { pri: true })
  return [...rows, { name: '全部修好', desc: `${all.length} 件`, price: wen(cost), btns: [mend] }]
}

/** Why he teaches nothing now, though the cat has something to learn. */
function notNow(): string {
  // An empty answer means that he teaches. Without the quest, a refusal today, a feast or full
  // paws stand in the way; once it is begun, his hours and the day's share do.
  const bellows = G.village.q('bellows')
  if (!bellows && (declinedToday('bellows') || G.villageLife.life.festOn())) return NOT_TODAY
  if (!bellows) return pawsFull() ? '手上两件事。先做完一件，再来学。' : ''
  if (bellows.done) return ''
  if (!smithTeaches()) return NOT_TODAY
  // Holds only at step 0 with `last` on today's key; a later step may go on the same day.
  return !bellows.step && bellows.last === G.hooks.dayKey() ? '今天够了，明天再来。' : ''
}
/** Talks that his trade would otherwise stand in front of. */
function talks(name: string, person: Person): HubRow[] {
  const row = (title: string, desc: string, t: string, talk: () => void): HubRow => {
    // The desk closes before the talk begins, and `false` tells the click handler that there is
    // nothing to redraw.
    const begin = (): false => {
      G.serviceDesk.close()
      talk()
      return false
    }
    return { name: title, desc, btns: [{ t, fn: begin }] }
  }
  return [
    row('学打铁 · 铁锹教学', '跟秦铁匠学手艺、拉风箱。', '去聊', () => {
      const why = notNow()
      // When his line is over, the desk opens again on the tab that the cat came from.
      if (why) G.ui.say(name, why, undefined, () => desk(name, person, 'other'))
      else G.rewards.smithLesson(person)
    }),
    row('后山柴刀 · 领取', '柴刀的事。', '去聊', () => {
      if (!G.mountain.smithTalk0180(person)) G.ui.say(name, '眼下没有待领取的柴刀。')
    }),
    row('随便聊聊', '', '聊', () => G.village.talkPlain(person)),
  ]
}

/** Who brings no ore came for what his paper tag promises, or for what he makes. */
const firstTab = (id: string): string =>
  G.inv.has(...DATA.v117.smithBuy.ids) ? 'sell' : G.errands.hasNews(id) ? 'other' : 'order'
/**
 * Without a given tab, the bag and the person's news choose one at each opening.
 */
const desk = (name: string, person: Person, tab = firstTab(person.id)): void =>
  G.serviceDesk.open({
    title: name,
    sub: () => `今天还收 ${G.mineTrade.soldLeft()} 件矿料`,
    tab,
    tabs: [
      oreTab(),
      {
        id: 'buy',
        name: '买入',
        rows: () => [
          goods('charcoal', 3, DATA.v117.buyQian.charcoal, '熔矿、炼钢烧的。'),
          goods('whetstone', 3, DATA.items['whetstone']!.price!, '磨镐用的。'),
          ...iron(),
        ],
      },
      orderTab(),
      furnaceTab(name, person),
      {
        id: 'fix',
        name: '修理',
        rows: repairRows,
        // A count of 0 leaves the tab without a mark.
        badge: () => broken().length,
        empty: '镐、锄头、铁锹都好好的，没什么要修。',
      },
      // a paper tag over his head may mean a lesson
      {
        id: 'other',
        name: '其他',
        rows: () => talks(name, person),
        badge: () => (G.errands.hasNews(person.id) ? '！' : ''),
      },
    ],
  })

export const installers = [installer('v191_hub', () => void join('serviceDesk', { smith: desk }), 2)]
