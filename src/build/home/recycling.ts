import { DATA } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'

/** Spare furniture and carriers become copper on the spot, for what the village store would pay. */

const nameOf = (id: string): string => DATA.items[id]?.name ?? id
const isCarrier = (id: string): boolean => DATA.items[id]?.type === 'carrier'
/** Gifts of the wild stay with the cat. */
export const sellable = (id: string): boolean =>
  !!DATA.items[id]?.sell && DATA.v119.furnById[id]?.cat !== 'reward'
export const recyclable = (id: string): boolean =>
  sellable(id) && (Object.hasOwn(DATA.v119.furnById, id) || isCarrier(id))

/** Pays for pieces that are gone already. */
export function payFor(id: string, n?: number): void {
  const copper = G.market.afuPrice(id) * (n ?? 1)
  G.inv.earn(copper)
  G.audio.sfx('coin')
  G.ui.toast(`回收了「${nameOf(id)}」${n ? `×${n}` : ''}，得 ${copper} 文。`, 2)
  G.ui.hud()
  G.ui.hotbar()
  G.save.write('recycle')
}

/** Asks how many of a bag slot's things go. */
export function recycleSlot(i: number): void {
  const slot = G.S.inv[i]
  if (!slot || !recyclable(slot.id)) return
  const { id, n } = slot
  const price = G.market.afuPrice(id)
  const sell = (wanted: number) => (): void => {
    const now = G.S.inv[i]
    if (now?.id !== id) return
    const q = Math.min(wanted, now.n)
    now.n -= q
    if (!now.n) G.S.inv[i] = null
    payFor(id, q)
    G.bagPanels.refreshBag()
  }
  const last = isCarrier(id) && n === 1 ? '这是你仅有的一件，回收了就没有了。' : ''
  const options: Option[] =
    n > 1
      ? [
          [`回收 1 个（${price} 文）`, sell(1)],
          [`全部回收 ${n} 个（${price * n} 文）`, sell(n)],
        ]
      : [[`回收（${price} 文）`, sell(1)]]
  G.ui.choice(`回收「${nameOf(id)}」？${last}`, [...options, ['算了']])
}

/** The cabin has room for one piece of a kind: what about the one in the bag? */
export function askSpare(id: string): void {
  const sell = (): void => {
    if (!G.inv.count(id)) return
    G.inv.takeId(id, 1)
    payFor(id, 1)
  }
  G.ui.choice(
    `屋里已经摆着一件「${nameOf(id)}」了。点摆着的那件，可以挪位置、收起来或回收；行囊里这件想回收也行。`,
    [...(recyclable(id) ? [[`回收这件多的（${G.market.afuPrice(id)} 文）`, sell] as const] : []), ['算了']],
  )
}
