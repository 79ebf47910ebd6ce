import { absDay } from '../../calendar/days'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Person } from '../../village/people/people.types'
import { meet } from '../../village/talk/meeting'
import { converse, talkTurn } from '../../village/talk/turns'
import { greeting, nameOf } from '../../village/talk/words'
import { anyPick, handOut, order } from './orders'

/** Of `mine`: every conversation with the smith comes here first. */
export interface SmithTalk {
  smithTalk: (p: Person) => true
}

const PICK = 'copper_pick'

/** He speaks of the old mine once a day, from when the way there is cut until the cat has him make a pick. */
function speaksOfMine(): boolean {
  const { first, gateOpen, order: orders } = G.mine.Q()
  const { thicket, visited } = G.S.v116
  const far = !visited && thicket < DATA.v116.thicket.days
  if (far || gateOpen || orders[PICK] || anyPick() || first['pickAsked'] === absDay()) return false
  first['pickAsked'] = absDay()
  return true
}
function offerPick(name: string, desk: () => void): void {
  const { copper } = order(PICK)
  G.ui.dialog(
    [
      [name, '后山那口旧矿？听说塌了十几年了。里头的铜铁，够打半村的家伙。'],
      [name, `想进去，得有把镐。木料一块，工钱 ${copper} 文，明天来取。`],
    ],
    () =>
      G.ui.choice(`订一把铜镐（木料 1 · ${copper} 文）`, [
        ['订', () => G.mineTrade.placeOrder(PICK, name)],
        ['先不订', desk],
      ]),
  )
}

function talk(p: Person): void {
  const name = nameOf(p)
  const desk = (): void => G.serviceDesk.smith(name, p)
  const business = (): void => {
    if (handOut(name)) return
    if (speaksOfMine()) offerPick(name, desk)
    else desk()
  }
  if (meet(p)) G.ui.dialog(greeting(p.id), business)
  else business()
}

export const installers = [
  installer(
    'v117_econ',
    () => {
      join('mine', {
        smithTalk: (p) => {
          talk(p)
          return true
        },
      })
      // his lessons, which his trade would otherwise stand in front of
      join('rewards', { smithLesson: (p) => converse(p, 'passers-by') })
      // at a feast he hands over what is done, and talks of the feast like everybody
      talkTurn(
        'smith',
        ({ p }) =>
          p.id === 'qintiejiang' && (G.villageLife.life.festOn() ? handOut(nameOf(p)) : G.mine.smithTalk(p)),
      )
    },
    1,
  ),
]
