/*
 * Connects the trading places of the village with what using them does. Shop and smithy look up
 * their keeper and start a talk, or let the cat say why nobody answers; the sign turns the
 * market's calendar into a dialog; the fair opens its page only while it is being held. No state
 * is kept here: people, day and hour are read from `G` at the moment of use.
 */
import { things } from '../../core/declare'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { feasting } from '../people/about'
import { AT_SMITHY, SMITHY_COLD } from '../quests/bellows'

const meow = (thought: string): void => G.ui.say('cat', '喵。', `【${thought}】`)
/** Talks to a villager who is near, be it behind the door; otherwise the place itself tells why nobody answers. */
const keeper = (id: string, within: number, away: string) => (e: Entity) => {
  // A person's position is scaled by 32 to match the entity's units, so a `within` of 200 reaches
  // 6.25 of the person's own units.
  const person = G.village.people.find((p) => p.id === id)
  if (person && Math.hypot(person.x * 32 - e.x, person.y * 32 - e.y) <= within) G.village.talk(person)
  else meow(feasting(id) ?? away)
}

function fairSign(): void {
  const next = G.market.nextFair()
  const when = util.dayName(next.day)
  // The next season is tested first because `days` is positive there too; a fair still to come
  // today has 0 days and gets no suffix.
  const away = next.next ? '（下一季）' : next.days > 0 ? `（${next.days} 天后）` : ''
  G.ui.dialog([
    [
      '',
      '集市木牌',
      G.market.fairOpen()
        ? '今天逢集！07:00–17:00，菜、蛋、鱼、野货都有人收。'
        : `逢五赶集：初五、十五、廿五，辰时开市到申时。下次集日：${when}${away}。`,
    ],
  ])
}

function fair(): void {
  const early = G.time.outside() < DATA.v110.fair.open
  if (!G.market.fairOpen()) return meow(early ? '集还没开，摊子刚支起来。' : '集已经散了。')
  G.audio.sfx('bell')
  G.scrolls.fair()
}

export const installers = [
  installer(
    'v110',
    (u) =>
      things(u, {
        afushop: {
          label: () => (G.time.shopOpen() ? '杂货铺' : '打烊了'),
          use: keeper('afu', 200, '门板上着，阿福不在铺子里。营业 08:00–18:00。'),
        },
        smithy: {
          label: '铁匠铺',
          use: keeper('qintiejiang', AT_SMITHY, SMITHY_COLD),
        },
        bellows: { label: '风箱', use: () => G.errands.bellows() },
        fairsign: { label: '集市木牌', use: fairSign },
        fair: { label: '赶集', use: fair },
        merchant: {
          label: '粮行收粮',
          use: () => {
            const merchant = G.village.people.find((p) => p.id === 'qianzhanggui')
            // Outside his days and hours nothing happens, not even a message.
            if (merchant && G.market.merchantHere()) G.village.talk(merchant)
          },
        },
      }),
    1,
  ),
]
