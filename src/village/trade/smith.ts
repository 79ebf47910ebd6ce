/*
 * Builds the smith's desk out of the systems that are there: `tabs` looks at `econ117` and `mine`
 * at each opening and leaves out what they don't support. The row functions read bag, purse and
 * saved state anew whenever they run, and the button functions test again before they take
 * anything, answering `false` when nothing was traded. Furnace work closes the desk, and
 * `comeBack` opens it again later. The installer offers all this as `hub191.smith` and sends the
 * older `smithMenu` there too.
 */
import { join } from '../../core/join'
import { told } from '../../core/told'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import type { Person } from '../people/people.types'
import { buy, no, paid, refresh } from './purse'
import { repair, wear, type Worn, worn, wornPicks } from './repairs'
import type { HubRow, HubTab } from './service-desk.panel'

const nameOf = (id: string): string => DATA.items[id]?.name ?? id
const wen = (n: number): string => `${n} 文`
const ironLeft = (): number => G.S.v117.ironLeft

function sellOre(id: string, wanted: number, price: number): boolean {
  // Cut down to what he still buys and what the bag still holds: 10 wanted with 6 left to sell and
  // 8 held makes 6.
  const n = Math.min(wanted, G.econ117!.soldLeft(), G.inv.count(id))
  if (n < 1) return false
  G.inv.takeId(id, n)
  G.inv.earn(price * n)
  const { smithSold } = G.S.v117
  const day = G.v110.dayKey()
  // A count from another day is dropped. After 5 sold yesterday, 3 sold now are stored as 3; after
  // 5 sold today, as 8.
  G.S.v117.smithSold = { day, n: (smithSold.day === day ? smithSold.n : 0) + n }
  G.audio?.sfx('coin')
  refresh()
  G.ui.toast(`卖了 ${n} 块${nameOf(id)}，得 ${wen(price * n)}。`, 1.8)
  return true
}
function oreRows(): HubRow[] {
  const { ids, mul } = DATA.v117.smithBuy
  const left = G.econ117!.soldLeft()
  return ids.flatMap((id) => {
    // An id without item data counts as not held, which drops its row and makes the plain lookup
    // of its worth below possible.
    const held = DATA.items[id] ? G.inv.count(id) : 0
    if (!held) return []
    // Never less than one copper: a worth of 3 at a share of 0.1 would round to 0.
    const price = Math.max(1, Math.round((DATA.items[id]!.sell ?? 0) * mul))
    // What the bag holds, as far as he still buys today. The button for all needs two, since the
    // other one sells a single piece.
    const all = Math.min(held, left)
    return {
      icon: id,
      name: `${nameOf(id)} ×${held}`,
      desc: '矿料熔成锭再卖更贵。',
      price: `${wen(price)} / 块`,
      btns: [
        { t: '卖 1', off: left < 1, fn: () => sellOre(id, 1, price) },
        { t: `全卖 ${all}`, off: all < 2, fn: () => sellOre(id, all, price) },
      ],
    }
  })
}

function goodsRows(): HubRow[] {
  const row = (
    id: string,
    n: number,
    price: number,
    name: string,
    desc: string,
    then?: () => void,
  ): HubRow => ({
    icon: id,
    name,
    desc,
    price: wen(n * price),
    btns: [
      paid('买', n * price, () => {
        // `buy` answers the number of pieces that found a place. At 0 the step in `then` is
        // skipped, so his iron store doesn't shrink without a sale.
        if (!buy(id, n, price)) return false
        then?.()
        G.ui.toast(`买了 ${n} 件${nameOf(id)}。`, 1.8)
        return true
      }),
    ],
  })
  const rows: HubRow[] = []
  if (G.econ117) {
    rows.push(row('charcoal', 3, DATA.v117.buyQian.charcoal, '木炭 ×3', '熔矿、炼钢烧的。'))
    rows.push(row('whetstone', 3, DATA.items['whetstone']!.price!, '磨刀石 ×3', '磨镐用的。'))
  }
  // Read at each drawing, so the row goes away with the last ingot.
  if (ironLeft() > 0) {
    const desc = told(['压箱底的存货，卖完就没了', ['；往后得自己进山挖铁', 'mine.go'], '。'])
    rows.push(
      row('iron_ingot', 1, DATA.items.iron_ingot!.price!, `铁锭 ×1（最后 ${ironLeft()} 块）`, desc, () => {
        // One per purchase, as the row sells single ingots.
        G.S.v117.ironLeft--
      }),
    )
  }
  return rows
}

const KINDS = { tool: '工具', mine: '矿洞用具', yard: '院里的家什' } as const
function orderRow(id: string): HubRow {
  // An order without a name of its own bears the item's, and without a number it is for one piece.
  const { need, from, copper, name = nameOf(id), n = 1, up } = DATA.v117.orders[id]!
  const icon = DATA.items[id] ? id : undefined
  const shown = n > 1 ? `${name} ×${n}` : name
  const asked = G.S.v117.order[id]
  // Any entry but `done` is an order in work, which gets a dim row and a button that is off.
  if (asked && asked !== 'done')
    return {
      icon,
      name: shown,
      desc: '炉上打着，明天来取。',
      dim: true,
      btns: [{ t: '打着呢', off: true, fn: () => false }],
    }
  // Needs of zero are dropped, so they neither show in the description nor hold the order up.
  const goods = Object.entries(need).filter(([, k]) => k > 0)
  // A function, because the answer is wanted twice: for the look of the button, and again in
  // `place` at the moment of pressing.
  const ready = (): boolean =>
    goods.every(([item, k]) => G.inv.count(item) >= k) && (!from || G.inv.count(from) > 0)
  const place = (): boolean => {
    // Materials and copper are both tested before anything is taken, so a refusal leaves bag and
    // purse as they were.
    if (!ready() || G.S.copper < copper) return no('料或钱不够。')
    for (const [item, k] of goods) G.inv.takeId(item, k)
    G.S.copper -= copper
    // This entry is what makes the next drawing show the order as in work.
    G.S.v117.order[id] = { day: G.v110.dayKey(), n }
    G.audio?.sfx('coin')
    refresh()
    G.ui.toast(up ? '好，过两天我去你院里上手，明天来知会一声。' : `${name}订下了，明天来拿。`, 1.8)
    return true
  }
  const mark = (enough: boolean, text: string) =>
    html`<span class="${enough ? 'ok' : 'lack'}">${text}</span>　`
  // Copper as it was at the drawing, for the button only; `place` reads the purse itself.
  const poor = G.S.copper < copper
  return {
    icon,
    name: shown,
    desc: html`${goods.map(([item, k]) => mark(G.inv.count(item) >= k, `${nameOf(item)} ${G.inv.count(item)}/${k}`))}${
      from && mark(G.inv.count(from) > 0, `旧${nameOf(from)}`)
    }`,
    price: wen(copper),
    btns: [
      {
        t: !ready() ? '料不够' : poor ? '钱不够' : '订',
        off: !ready() || poor,
        pri: ready() && !poor,
        fn: place,
      },
    ],
  }
}
const orderRows = (): HubRow[] =>
  Object.entries(KINDS).flatMap(([kind, head]) => {
    const rows = Object.entries(DATA.v117.orders).flatMap(([id, { cat = 'tool' }]) => {
      const asked = G.S.v117.order[id]
      // An order in work stays listed even if `orderOk` would not offer it now; otherwise it would
      // vanish while the cat waits for it.
      return cat === kind && ((asked && asked !== 'done') || G.econ117!.orderOk(id)) ? orderRow(id) : []
    })
    // A head appears only above rows of its own kind.
    return rows.length ? [{ head }, ...rows] : []
  })

const LOOK_AGAIN = 250
/** Shows the desk again after the furnace, unless the day went on elsewhere meanwhile. */
function comeBack(name: string, person: Person): void {
  // World and day are noted once the furnace has been started. If either is different at the later
  // look, the cat is somewhere else in its life and the desk stays shut.
  const { id } = G.world
  const today = G.v110.dayKey()
  const look = (): void => {
    // While a fade is running the look is put off by 250 ms at a time, without limit; the first
    // comes after 400 ms.
    if (G.transition.busy) return void setTimeout(look, LOOK_AGAIN)
    // Another screen that blocks the game also keeps the desk away, and there is no second try.
    if (G.world.id === id && G.v110.dayKey() === today && !G.ui.blocking())
      G.hub191.smith(name, person, 'smelt')
  }
  setTimeout(look, 400)
}
function smeltRows(name: string, person: Person): HubRow[] {
  const { smelt, steel } = DATA.v117
  // Kept apart because smelting burns both, while steel takes charcoal alone.
  const [coal, charcoal] = ['coal', 'charcoal'].map((id) => G.inv.count(id)) as [number, number]
  const row = (
    icon: string,
    what: string,
    desc: string,
    n: number,
    verb: string,
    run: (k: number) => void,
  ): HubRow => {
    // The order matters: the desk closes, the furnace starts, and only then does the wait for the
    // way back begin. `false` keeps the closed desk from being drawn again.
    const start = (k: number) => (): false => {
      G.hub191.close()
      run(k)
      comeBack(name, person)
      return false
    }
    return {
      icon,
      name: what,
      desc,
      price: n ? `能${verb} ${n} 锭` : '料不够',
      dim: !n,
      btns: [
        { t: `${verb} 1`, off: n < 1, fn: start(1) },
        { t: `全${verb} ${n}`, off: n < 2, fn: start(n) },
      ],
    }
  }
  const rows = Object.entries(smelt).map(([ore, [ingot, perOre, perFuel]]) => {
    const [held, fuel] = [G.inv.count(ore), coal + charcoal]
    // The scarcer of ore and fuel decides, with 12 ingots at most in one go. Say 10 ore at 3 each
    // and 5 fuel at 1 each: min(3, 5, 12) = 3.
    const n = Math.min(Math.floor(held / perOre), Math.floor(fuel / perFuel), 12)
    const desc = `${perOre} 块矿 + 炭 ${perFuel}（现有矿 ${held} · 炭 ${fuel}）`
    return row(ingot, `${nameOf(ore)} → ${nameOf(ingot)}`, desc, n, '熔', (k) => G.mine.smelt!(ore, k, name))
  })
  if (steel) {
    // The defaults stand in where the recipe doesn't name iron or charcoal.
    const { iron_ingot: iron = 2, charcoal: fuel = 3 } = steel.need
    // At most two at a time: 7 ingots at 2 each and 10 charcoal at 3 each would give 3 and 3, and
    // the cap makes it 2.
    const n = Math.min(Math.floor(G.inv.count('iron_ingot') / iron), Math.floor(charcoal / fuel), 2)
    const desc = `铁锭 ${iron} + 木炭 ${fuel}（锻一锭一个钟头）`
    rows.push(
      row(steel.out, `铁锭 → ${nameOf(steel.out)}`, desc, n, '锻', (k) => G.mine.forgeSteel!(k, name)),
    )
  }
  return rows
}

/**
 * Picks come first, then at most one hoe and one spade, since `worn` gives a single slot.
 */
const broken = (): Worn[] => [...wornPicks(), ...worn('hoe'), ...worn('iron_spade')]
function repairRows(): HubRow[] {
  const all = broken()
  const rows: HubRow[] = all.map((tool) => ({
    icon: tool.slot.id,
    name: nameOf(tool.slot.id),
    desc: wear(tool),
    price: wen(tool.cost),
    btns: [paid('修', tool.cost, () => repair([tool], 'forge', `${nameOf(tool.slot.id)}修好了。`))],
  }))
  // The row for everything is worth having from two tools on.
  if (all.length < 2) return rows
  const cost = all.reduce((sum, tool) => sum + tool.cost, 0)
  // `repair` adds the costs up itself and refuses the whole lot if the purse falls short, so no
  // tool is mended alone.
  const mend = paid('全修', cost, () => repair(all, 'forge', '都修好了。'), { pri: true })
  return [...rows, { name: '全部修好', desc: `${all.length} 件`, price: wen(cost), btns: [mend] }]
}

/** Talks that his trade would otherwise stand in front of. */
function otherRows(name: string, person: Person): HubRow[] {
  const row = (title: string, desc: string, t: string, talk: () => void): HubRow => ({
    name: title,
    desc,
    btns: [
      {
        t,
        fn: () => {
          // Closed first, so that the talk doesn't begin under the open desk.
          G.hub191.close()
          talk()
          return false
        },
      },
    ],
  })
  // Where there is no lesson to call, its row is left out.
  const { smithLesson } = G.release0180
  return [
    ...(smithLesson
      ? [
          row('学打铁 · 铁锹教学', '跟秦铁匠学手艺、拉风箱。', '去聊', () =>
            G.release0180.smithLesson!(person),
          ),
        ]
      : []),
    row('后山柴刀 · 领取', '柴刀的事。', '去聊', () => {
      // A falsy answer means that no such talk took place, and he says so instead of keeping
      // silent.
      if (!G.v116m.smithTalk0180(person)) G.ui.say(name, '眼下没有待领取的柴刀。')
    }),
    row('随便聊聊', '', '聊', () => G.village!.talkPlain(person)),
  ]
}

/** Without a mine he mends tools and sells his last iron; ore, orders and the furnace come with it. */
function tabs(name: string, person: Person): HubTab[] {
  const buying: HubTab = { id: 'buy', name: '买入', rows: goodsRows }
  const fixing: HubTab = {
    id: 'fix',
    name: '修理',
    rows: repairRows,
    // Counts the worn tools anew, so the mark follows each repair.
    badge: () => broken().length,
    empty: '镐、锄头、铁锹都好好的，没什么要修。',
  }
  const { econ117, mine } = G
  const all: (HubTab | false | undefined)[] = [
    econ117 && {
      id: 'sell',
      name: '卖矿',
      rows: oreRows,
      note: () => `今天还收 ${econ117.soldLeft()} 件。熔成锭再卖，价钱更好。`,
      empty: '身上没有我收的矿——煤、铜矿、铁矿、银矿。',
    },
    buying,
    econ117 && {
      id: 'order',
      name: '订做',
      rows: orderRows,
      note: () => '料带齐、付了工钱，隔天来取。',
      empty: '眼下没什么可订的。多带些矿来熔，熔出锭再来。',
    },
    mine?.smelt && {
      id: 'smelt',
      name: '熔炼',
      // Name and person are passed along because the desk is opened again with them after the
      // furnace.
      rows: () => smeltRows(name, person),
      note: () => '炉子一烧要些时辰，熔多少算多少时间。',
    },
    fixing,
    // before there is a mine, the talk that led here was his plain talk already
    econ117 && { id: 'other', name: '其他', rows: () => otherRows(name, person) },
  ]
  // A system that isn't there leaves `undefined` or `false` in the list; those go, and the rest
  // keep their order.
  return all.filter((tab) => !!tab)
}

export const installers = [
  installer(
    'v191_hub',
    (u) => {
      // `sub` and `tab` are spread in only when there is something to give, so otherwise the
      // config lacks the key altogether.
      join('hub191', {
        smith: (name, person, tab) =>
          G.hub191.open({
            title: name,
            ...(G.econ117 && { sub: () => `今天还收 ${G.econ117!.soldLeft()} 件矿料` }),
            ...(tab && { tab }),
            tabs: tabs(name, person),
          }),
      })
      // his menu of choices is all on the desk
      u.replace('econ117', 'smithMenu', (name, person) => G.hub191.smith(name, person))
    },
    2,
  ),
]
