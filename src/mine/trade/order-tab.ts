/*
 * Lists the smith's orders under a heading for each kind, with rows worked out from the bag and
 * the purse as they stand. An order already in work becomes a row that can't be pressed; the
 * others show what is held against what is needed. The button goes through `book`, which checks
 * everything again before it takes payment.
 */
import { DATA } from '../../data'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { no } from '../../village/trade/purse'
import type { HubRow, HubTab } from '../../village/trade/services/service-desk.panel'
import { book, inTheFire, nameOf, order, orderName } from './orders'

const KINDS = { tool: '工具', mine: '矿洞用具', yard: '院里的家什' } as const

function row(id: string): HubRow {
  const { need, from, copper, n = 1, up, note } = order(id)
  const name = orderName(id)
  const head = {
    ...(DATA.items[id] && { icon: id }),
    name: n > 1 ? `${name} ×${n}` : name,
  }
  if (inTheFire(id))
    return {
      ...head,
      desc: '炉上打着，明天来取。',
      dim: true,
      btns: [{ t: '打着呢', off: true, fn: () => false }],
    }
  // Counted within `exactly`, as `book` does, so that row and booking agree on what is held.
  const held = (item: string): number => G.inv.exactly(() => G.inv.count(item))
  const goods = Object.entries(need)
  // The old tool is not part of `need`, so it is asked for separately.
  const ready = goods.every(([item, k]) => held(item) >= k) && (!from || held(from) > 0)
  const poor = G.S.copper < copper
  const mark = (enough: boolean, text: string) =>
    html`<span class="${enough ? 'ok' : 'lack'}">${text}</span>　`
  const place = (): boolean => {
    if (!book(id)) return no('料或钱不够。')
    G.ui.toast(up ? '好，明天来知会一声，我去你院里上手。' : `${name}订下了，明天来拿。`, 1.8)
    return true
  }
  return {
    ...head,
    desc: html`${goods.map(([item, k]) => mark(held(item) >= k, `${nameOf(item)} ${held(item)}/${k}`))}${
      from && mark(held(from) > 0, `旧${nameOf(from)}`)
    }${note}`,
    price: `${copper} 文`,
    btns: [
      {
        t: !ready ? '料不够' : poor ? '钱不够' : '订',
        off: !ready || poor,
        pri: ready && !poor,
        fn: place,
      },
    ],
  }
}
const rows = (): HubRow[] =>
  Object.entries(KINDS).flatMap(([kind, head]) => {
    // `orderOk` refuses what is on the fire, so without `inTheFire` an order would vanish from the
    // list until it is done. One without a `cat` counts as a tool, and a kind with nothing to show
    // loses its heading too.
    const listed = Object.keys(DATA.v117.orders).filter(
      (id) => (order(id).cat ?? 'tool') === kind && (inTheFire(id) || G.mineTrade.orderOk(id)),
    )
    return listed.length ? [{ head }, ...listed.map(row)] : []
  })

export const orderTab = (): HubTab => ({
  id: 'order',
  name: '订做',
  rows,
  note: () => '料带齐、付了工钱，隔天来取。',
  empty: '眼下没什么可订的。多带些矿来熔，熔出锭再来。',
})
