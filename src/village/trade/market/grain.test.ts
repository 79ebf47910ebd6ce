/*
 * Plays the grain trade through a simulated game: merchant orders, consigned goods, loads from the
 * granary, the autumn levy and the winter letters. Each test sets a date and fills bag or granary,
 * then acts directly or lets a night pass, and compares the state and the messages shown. The
 * dates matter, since most of what is tested happens in the morning after `T.night()`.
 */
import { beforeEach, expect, test } from 'vitest'
import { type GameTest, game } from '../../../../tests/support/game'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { takeBack } from './consign'
import { daysLeft, deliverAll, grains } from './merchant'

let T: GameTest
// A new game for each test, set in autumn so that the levy is due, with an empty purse so that
// sums can be compared directly.
beforeEach(() => {
  T = game()
  T.date(2, 10)
  G.S.copper = 0
})
const closeTo = (id: string, pts: number): void => {
  G.S.vrel[id] = { pts, met: true }
}

test('the merchant brings an order for each visit, larger every time', () => {
  T.date(0, 11)
  T.night()
  expect(G.S.order).toMatchObject({ want: 6, qwant: 2, got: 0, bonus: 125, visit: 1 })
  G.S.order!.got = 3
  T.night()
  // A further night within the same visit keeps the progress instead of bringing a new order.
  expect([G.S.order!.got, daysLeft()]).toEqual([3, 2])
  T.date(0, 24)
  T.night()
  expect(G.S.order).toMatchObject({ want: 8, qwant: 3, got: 0, bonus: 150 })
  T.date(0, 24, 3)
  T.night()
  expect(G.S.order).toMatchObject({ want: 24, qwant: 8, bonus: 550 })
})

test('fine beans go first into the order; damp ones count, but not as fine', () => {
  T.date(0, 11)
  T.night()
  G.S.copper = 0
  Object.assign(T.bag, { soybean: 4, soybean_q: 2, millet: 1 })
  deliverAll(DATA.v110.merchant.buys)
  expect(G.S.order).toMatchObject({ got: 6, gotq: 2, done: true })
  // 104 for plain beans, 80 for fine ones, 31 for the millet and a bonus of 125 make 340; the
  // millet is bought though the order doesn't ask for it.
  expect(G.S.copper).toBe(4 * 26 + 2 * 40 + 31 + 125)
  expect(Object.keys(T.bag)).toEqual([])
  Object.assign(G.S.order!, { got: 0, gotq: 0, done: false })
  T.bag['soybean_q_damp'] = 9
  deliverAll(grains().get('soybean')!)
  // Nine damp beans fill the count only up to the 6 wanted, and without fine ones the order stays
  // open.
  expect(G.S.order).toMatchObject({ got: 6, gotq: 0, done: false })
  T.bag['soybean_q'] = 2
  deliverAll(['soybean_q'])
  // Fine beans still count towards their own share once the total is full, and that completes the
  // order.
  expect(G.S.order).toMatchObject({ got: 6, gotq: 2, done: true })
  expect([...grains().keys()]).toEqual('soybean flour millet buckwheat wheat rice rice_clean'.split(' '))
})

test('consigned goods are paid at night, forty at most, and can be fetched back', () => {
  T.date(0, 10)
  G.S.farm.granary = { radish: 30, radish_q: 30 }
  expect([G.market.consign('radish', 5), G.market.consign('radish', 5)]).toEqual([5, 5])
  // Equal item and price merge into one entry, so two lots of 5 become one of 10.
  expect(G.S.shipped).toEqual([{ id: 'radish', n: 10, p: 31 }])
  expect(T.said.at(-1)).toBe('托了 萝卜 ×5，明早结算。托错了可在这页下面撤回。')
  // With 10 already waiting, 30 more reach the limit of 40, so the next request gets 0.
  expect(G.market.consign('radish_q', 99)).toBe(30)
  expect([G.market.consign('radish', 5), G.S.farm.granary]).toEqual([0, { radish: 20 }])
  takeBack(G.S.shipped[1]!)
  expect(G.S.farm.granary).toEqual({ radish: 20, radish_q: 30 })
  T.night()
  // Only the 10 radishes at 31 are left to be paid, as the fine ones were fetched back.
  expect([T.report().total, G.S.shipped]).toEqual([310, []])

  // a full granary leaves the rest to the bag, and a full bag to the pending store
  T.slots(...Array.from({ length: 24 }, () => ({ id: 'hoe', n: 1 })))
  G.market.consign('radish', 3)
  // Leaves room for exactly one piece, so of 3 radishes one goes into the granary and two have to
  // wait.
  G.S.farm.granary['wheat'] = G.granary.granaryCap - G.granary.granaryCount() - 1
  takeBack(G.S.shipped[0]!)
  expect([G.granary.granaryCount(), G.safeStore.pend()]).toEqual([G.granary.granaryCap, { radish: 2 }])
})

test('out of the granary comes what the cat can carry: a pumpkin weighs two', () => {
  G.S.farm.granary = { pumpkin: 30, radish: 5, compost: 20 }
  T.bag['radish'] = 1
  // 19 pumpkins weigh 38 and the radish already carried makes 39; another would need 2. One more
  // radish still fits, and compost comes along regardless of the load.
  expect([G.granary.fetch('pumpkin', 99), G.load.load()]).toEqual([19, 39])
  expect(G.granary.fetch('pumpkin', 1)).toBe(0)
  expect(T.said.at(-1)).toBe('拿不下了。')
  expect([G.granary.fetch('radish', 99), G.granary.fetch('compost', 99)]).toEqual([1, 20])
  expect(G.S.farm.granary).toEqual({ pumpkin: 11, radish: 4 })
})

test('only a friend consigns', () => {
  closeTo('zhoushen', 199)
  expect(G.market.canConsign()).toBe(false)
  closeTo('zhoushen', 200)
  expect(G.market.canConsign()).toBe(true)
})

test('beans owed to the levy are not given away without a question', () => {
  G.S.farm.granary = { soybean: 5 }
  T.bag['soybean_q'] = 3
  // 8 beans less 2 leaves the 6 that the levy needs, so no question is asked.
  expect(G.market.consign('soybean', 2)).toBe(2)
  // asked for many, but only what lies there can go: six in all, three would stay
  expect([G.market.consign('soybean', 99), G.S.farm.granary['soybean']]).toEqual([0, 3])
  expect(T.said.at(-1)).toContain('只剩 3 斛')
  T.pick('算了')
  expect(G.market.consigned()).toBe(2)
  // Now a single bean is enough to ask, as 5 would remain.
  G.market.consign('soybean', 1)
  T.pick('还是托出去')
  expect(G.market.consigned()).toBe(3)
  // Once the levy is settled the same beans go without a question.
  G.S.tax = { y: 1, paid: true }
  expect(G.market.consign('soybean', 2)).toBe(2)
})

test('the levy: from the bag first, fine beans last, never damp ones', () => {
  Object.assign(T.bag, { soybean: 4, soybean_damp: 9 })
  G.S.farm.granary = { soybean_q: 1 }
  expect(G.market.payTax('grain')).toBe(false)
  // 4 in the bag and 1 fine bean in the granary make 5; the 9 damp ones don't count.
  expect(T.said).toEqual(['黄豆不够 6 斛（身上加粮囤共 5）。'])
  expect(G.market.payTax('cash')).toBe(false)
  G.S.farm.granary['soybean'] = 3
  expect(G.market.payTax('grain')).toBe(true)
  expect([T.bag['soybean'], G.S.farm.granary]).toEqual([0, { soybean_q: 1, soybean: 1 }])
  expect([G.S.tax, T.bag['seed_soybean'], G.S.vrel['afu']!.pts]).toEqual([{ y: 1, paid: true }, 5, 10])
  expect(G.market.payTax('cash')).toBe(false)
})

test('a levy can be paid on its last day; the morning after it is collected', () => {
  closeTo('afu', 15)
  T.date(2, 23)
  T.night()
  // On the last day itself nothing is collected yet.
  expect(G.S.tax.y).toBe(0)
  G.S.copper = 100
  G.ui.toastLater = '还没看的消息。'
  T.night()
  // The levy in cash is 6 × 26 = 156, so a purse of 100 leaves 56 owed.
  expect([G.S.copper, G.S.tax]).toEqual([0, { y: 1, paid: false, late: true, owed: 56 }])
  expect([G.S.vrel['afu']!.pts, G.ui.toastLater]).toEqual([
    0,
    expect.stringMatching(/^还没看的消息。.*收走 100 文/),
  ])
  G.S.copper = 500
  T.night()
  // The year is settled, so money earned later isn't touched for the rest.
  expect(G.S.copper).toBe(500)
})

test('winter letters come on their day, can be filled until the last and then lapse', () => {
  T.date(2, 28)
  T.night()
  expect(G.seasonTrade.orders().map(({ o }) => o.id)).toEqual(['qin_wood'])
  expect(G.ui.toastLater).toMatch(/^小院信箱里有秦铁匠的来信（冬月订单）。　今日立冬/)
  const [order] = DATA.v114.orders
  T.bag['wood'] = 9
  // Wood in the shed doesn't help; the order looks at the bag alone.
  G.S.farm.shed = { wood: 20 }
  expect(G.seasonTrade.deliver(order!)).toBe(false)
  expect(T.said.at(-1)).toBe('木柴不够（身上 9/10）。')
  T.date(3, 11)
  T.night()
  T.bag['wood'] = 10
  expect(G.seasonTrade.deliver(order!)).toBe(true)
  expect([T.bag['wood'], G.S.copper, G.S.vrel['qintiejiang']!.pts]).toEqual([0, 240, 60])
  expect(G.seasonTrade.deliver(order!)).toBe(false)

  T.date(3, 20)
  T.night()
  const [, timber] = G.seasonTrade.orders()
  // A lapsed letter stays in the list, marked as late.
  expect([timber!.o.id, timber!.st.late]).toEqual(['lin_timber', true])
})
