import { absDay } from '../../calendar/days'
import { received } from '../../cat/bag/safe-store'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Line } from '../../interface/interface.types'
import type { Person } from '../../village/people/people.types'
import { meet } from '../../village/talk/meeting'
import { talkTurn } from '../../village/talk/turns'
import { hasMet } from '../../village/talk/whereabouts'
import { greeting } from '../../village/talk/words'
import { refresh } from '../../village/trade/purse'
import { hasMachete } from '../wild/thicket'

/** Of `mountain`: the mountain's business with the smith. */
export interface MacheteTalk {
  /** True when it took up the talk. */
  smithTalk0180: (person: Person) => boolean
}

const SMITH = 'qintiejiang'
/** He asks again after so many days. */
const ASK_AGAIN = 7

const nameOf = (id: string): string => DATA.village.npcs[id]!.name
const says = (...lines: string[]): Line[] => lines.map((text) => [nameOf(SMITH), text])

type Price = (typeof DATA)['v116']['machete']['iron']
const affordable = ({ copper, need }: Price = DATA.v116.machete.copper): boolean =>
  G.S.copper >= copper && G.build.has(need)
function pay(price: Price): boolean {
  if (!affordable(price)) return false
  G.S.copper -= price.copper
  G.build.consume(price.need)
  return true
}

const ready = (): boolean => {
  const { machete } = G.S.v116.order
  return typeof machete === 'number' && G.hooks.dayKey() > machete
}
function collect(): void {
  if (!ready()) return G.ui.dialog(says('柴刀还在炉里，明天来取。'))
  G.S.v116.order.machete = 'done'
  const aside = G.rewards.reward('copper_machete', 1) + G.rewards.reward('pine_torch', 3)
  G.audio.sfx('success')
  G.ui.hotbar()
  G.ui.dialog([
    ...says(
      '柴刀打好了，刃口开过，试试手。',
      '再送你三支松明火把。山里黑得早，火把省着用；用完了找山脚的猎户岳老三买。',
    ),
    received('铜柴刀和三支火把', aside),
  ])
}

function order(): void {
  const { copper } = DATA.v116.machete
  if (!pay(copper)) {
    const held = `木料 ${G.inv.count('timber')}/1，钱 ${G.S.copper}/${copper.copper}`
    const short = G.build.has(copper.need) ? `钱不够：${held}。` : `料不够：${held}。木料在木工台上用木柴刨。`
    return G.ui.dialog(says(short))
  }
  G.S.v116.order.machete = G.hooks.dayKey()
  G.audio.sfx('coin')
  refresh()
  G.ui.dialog(says('好，明天来拿。'))
}
function offer(later?: () => void): void {
  const price = DATA.v116.machete.copper.copper
  G.ui.dialog(says('要进后山？那得有把柴刀。', `木料一块，工钱 ${price} 文，明天来取。`), () =>
    G.ui.choice(`订一把铜柴刀（木料 1 · ${price} 文）`, [
      ['订', order],
      ['再说', later],
    ]),
  )
}

function forge(): void {
  if (!pay(DATA.v116.machete.iron)) {
    G.S.v116.order.ironAsked = absDay()
    const { copper, need } = DATA.v116.machete.iron
    const short = G.build.has(need) ? `钱没凑齐：${copper} 文。` : '料没凑齐：铁锭、木料各一块。'
    return G.ui.dialog(says(`${short}凑齐了过几天再来。`))
  }
  G.S.v116.order.ironAsked = true
  G.inv.takeId('copper_machete')
  G.inv.hold182('iron_machete')
  G.audio.sfx('forge')
  refresh()
  G.ui.toast('铜柴刀换成了铁柴刀。', 2)
}
function offerIron(): void {
  const price = DATA.v116.machete.iron.copper
  G.ui.dialog(says('那把铜柴刀软了点。换把铁的？砍灌木一刀一丛。'), () =>
    G.ui.choice(`打一把铁柴刀（铁锭 1 · 木料 1 · ${price} 文）`, [
      ['打', forge],
      [
        '下回',
        () => {
          G.S.v116.order.ironAsked = absDay()
        },
      ],
    ]),
  )
}

/** True when he has something to say about machetes; whoever puts the order off goes on with `later`. */
function business(later?: () => void): boolean {
  const { heard, order: orders, visited } = G.S.v116
  G.village.talkWith = SMITH
  if (typeof orders.machete === 'number') collect()
  else if (!orders.machete && Object.values(heard).some(Boolean) && !hasMachete()) offer(later)
  else {
    // the page may have been closed before an answer: only a day on which it was put off makes him wait
    const { ironAsked } = orders
    const due = typeof ironAsked !== 'number' || absDay() - ironAsked >= ASK_AGAIN
    if (!visited || !due || !G.inv.count('copper_machete') || G.inv.count('iron_machete')) return false
    offerIron()
  }
  return true
}

/** What two villagers know of the old road. */
const ACCOUNTS: Record<string, readonly string[]> = {
  tianshu: [
    '东河岸南头那片荆棘？后头是后山的旧山路。',
    '早年矿上的人走的，矿一停，荒了十几年，荆棘长得比人还高。',
    '想过去，得有把柴刀。秦铁匠打得出。',
    '【后山……旧矿道。】',
  ],
  popo: [
    '后山？我年轻时常上去采药。那边的旧路荒了，得拿柴刀开。',
    '山里有蛇，别空着手去。拿根竹杖探着走。真咬着了，山腰有药。',
    '我那远房侄女二娘就在山腰搭了个草棚，你上去了找她。',
    '【记住了：竹杖，解毒药，二娘。】',
  ],
}
const KNOWN_FROM = 2

function tell(p: Person): boolean {
  const account = ACCOUNTS[p.id]
  const { heard, saw, visited } = G.S.v116
  // whoever has been up there needs no directions
  if (!account || !saw || visited || heard[p.id] || G.errands.hearts(p.id) < KNOWN_FROM) return false
  heard[p.id] = true
  G.village.talkWith = p.id
  G.audio.sfx('meow', 1.05)
  G.ui.dialog([
    ...account.slice(0, -1).map((text): Line => [nameOf(p.id), text]),
    ['cat', '喵。', account.at(-1)],
  ])
  return true
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      /** The order was put off on this day: he doesn't start with it again. */
      let putOff = 0
      join('mountain', { smithTalk0180: () => business() })
      talkTurn('machete', ({ p }, next) => {
        if (p.fairVendor || p.walker) return false
        // a feast has other talk, but what is done can be fetched
        if (G.villageLife.life.festOn()) return p.id === SMITH && ready() && business()
        if (tell(p)) return true
        const today = G.hooks.dayKey()
        const { machete } = G.S.v116.order
        // he brings it up by himself once the cat can have one made; who asks earlier finds it at his desk
        const due =
          machete === undefined
            ? putOff !== today && affordable()
            : ready() || (machete === 'done' && affordable(DATA.v116.machete.iron))
        const goOn = (): void => {
          putOff = today
          next()
        }
        if (p.id !== SMITH || !due) return false
        if (hasMet(SMITH)) return business(goOn)
        meet(p)
        G.ui.dialog(greeting(SMITH), () => business(goOn) || next())
        return true
      })
      u.extend('village', 'hasNews', (prev) => (id) => (id === SMITH && ready()) || prev(id))
    },
    3,
  ),
]
