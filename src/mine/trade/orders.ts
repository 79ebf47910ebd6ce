import { owns } from '../../cat/bag/owned'
import { received } from '../../cat/bag/safe-store'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { SmithOrder } from '../../data/types'
import { G } from '../../game'
import type { Line } from '../../interface/interface.types'
import { pay } from '../../village/trade/purse'

/** Of `mineTrade`: what the smith makes to order. Each is ready on the day after. */
export interface Orders {
  /** The order may be offered now. */
  orderOk: (order: string) => boolean
  /** Asks him for it; he answers under the name `smith`. */
  placeOrder: (order: string, smith: string) => void
}

export const nameOf = (id: string): string => DATA.items[id]?.name ?? id
export const order = (id: string): SmithOrder => DATA.v117.orders[id]!
export const orderName = (id: string): string => order(id).name ?? nameOf(id)
export const inTheFire = (id: string): boolean => {
  const asked = G.mine.Q().order[id]
  return !!asked && asked !== 'done'
}
export const anyPick = (): boolean => DATA.v117.toolIds.some(owns)
const stands = {
  hoist: () => G.mine.Q().hoist && !G.mine.Q().chain,
  tea: () => G.S.farm.tea,
  granary: () => G.S.farm.granaryBuilt,
  shed: () => G.S.farm.storage,
  basket: () => G.load.hasBasket() || G.inv.has('basket'),
}

function mayOffer(id: string): boolean {
  const { from, need2, rep, up } = order(id)
  if (inTheFire(id) || (up && G.mine.Q().up[up]) || (need2 && !stands[need2]())) return false
  if (from && !G.inv.count(from)) return false
  if (id === 'copper_pick' && anyPick()) return false
  return !!rep || !!up || !owns(id)
}

/** What the cat lacks for it, as he would say it; empty when all is there. */
function lacking(id: string): string {
  const { copper, from, need } = order(id)
  const goods = Object.entries(need)
  const enough = goods.every(([item, n]) => G.inv.count(item) >= n)
  if (enough && G.S.copper >= copper && (!from || G.inv.count(from))) return ''
  const list = goods.map(([item, n]) => `${nameOf(item)} ${G.inv.count(item)}/${n}`).join('、')
  return `${enough && (!from || G.inv.count(from)) ? '钱' : '料'}不够：${list}${from ? `，还得带上旧的${nameOf(from)}` : ''}，钱 ${G.S.copper}/${copper} 文。`
}
/** Pays for it and puts it on the fire; the old tool stays with the cat until the new one is done. */
export function book(id: string): boolean {
  const { copper, n = 1, need } = order(id)
  if (G.inv.exactly(() => lacking(id)) || !pay(copper)) return false
  for (const [item, k] of Object.entries(need)) G.inv.takeId(item, k)
  G.mine.Q().order[id] = { day: G.hooks.dayKey(), n }
  return true
}

const ready = (): string | undefined => {
  const today = G.hooks.dayKey()
  return Object.entries(G.mine.Q().order).find(
    ([id, asked]) => asked !== 'done' && asked.day < today && DATA.v117.orders[id],
  )?.[0]
}
/** Hands out what has waited longest; false when nothing is ready. */
export function handOut(smith: string): boolean {
  const id = ready()
  if (!id) return false
  const Q = G.mine.Q()
  const asked = Q.order[id]
  const { from, n, note = '', up } = order(id)
  Q.order[id] = 'done'
  // it may have gone elsewhere since
  if (from) G.inv.takeId(from, 1)
  const name = orderName(id)
  const lines: Line[] = []
  if (up) {
    Q.up[up] = true
    lines.push([smith, `${name}都装好了，${note.slice(note.indexOf('，') + 1)}`])
  } else {
    const k = (asked !== 'done' && asked?.n) || n || 1
    const aside = G.rewards.reward(id, k)
    lines.push(
      [smith, `${name}${k > 1 ? ` ${k} 件` : ''}打好了，试试手。`],
      received(`${name}${k > 1 ? ` ×${k}` : ''}`, aside),
    )
  }
  G.audio.sfx('success')
  G.ui.hotbar()
  G.save.write('smith-order')
  G.ui.dialog(lines)
  return true
}

export const installers = [
  installer('v117_econ', (u) => {
    join('mineTrade', {
      orderOk: (id) => G.inv.exactly(() => mayOffer(id)),
      placeOrder: (id, smith) => {
        const short = G.inv.exactly(() => lacking(id))
        if (short) return G.ui.say(smith, short)
        if (!book(id)) return
        G.ui.say(smith, order(id).up ? '好，明天来知会一声，我去你院里上手。' : '好，明天来拿。')
      },
    })
    u.extend('village', 'hasNews', (prev) => (id) => (id === 'qintiejiang' && !!ready()) || prev(id))
  }),
]
