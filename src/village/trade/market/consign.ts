import { join } from '../../../core/join'
import { installer } from '../../../core/units'
import { DATA } from '../../../data'
import { G } from '../../../game'
import { shareOf } from '../prices'

/** Of `market`: a villager carries goods from the granary to the fair and pays in the morning. */
export interface Consignment {
  canConsign: () => boolean
  /** Pieces that wait for tonight. */
  consigned: () => number
  /** Returns how many she took along. */
  consign: (item: string, n: number) => number
}

export const consignPrice = (id: string): number => shareOf(id, DATA.v110.consign.mul)
/** Takes goods out of the granary; an entry without any is gone. */
export function takeStored(id: string, n: number): void {
  const { granary } = G.S.farm
  const left = (granary[id] ?? 0) - n
  if (left > 0) granary[id] = left
  else delete granary[id]
  G.yardObjects.refreshGranary()
}

/** What `n` pieces come down to: no more than lie there, nor than she can still carry. */
export const consignable = (id: string, n: number): number =>
  Math.max(0, Math.min(n, DATA.v110.consign.cap - G.market.consigned(), G.S.farm.granary[id] ?? 0))

const consignment: Consignment = {
  canConsign: () => G.errands.hearts(DATA.v110.consign.npc) >= DATA.v110.consign.needHearts,
  consigned: () => G.S.shipped.reduce((sum, { n }) => sum + n, 0),
  consign: (id, wanted) => {
    const n = consignable(id, wanted)
    if (!n) return 0
    takeStored(id, n)
    const p = consignPrice(id)
    const same = G.S.shipped.find((entry) => entry.id === id && entry.p === p)
    if (same) same.n += n
    else G.S.shipped.push({ id, n, p })
    return n
  },
}

/** Fetches consigned goods home: into the granary as far as they go, the rest into the bag. */
export function takeBack(entry: (typeof G.S.shipped)[number]): void {
  const at = G.S.shipped.indexOf(entry)
  if (at < 0) return
  G.S.shipped.splice(at, 1)
  const { id, n } = entry
  const stored = Math.max(0, Math.min(n, G.granary.granaryCap - G.granary.granaryCount()))
  if (stored) {
    G.S.farm.granary[id] = (G.S.farm.granary[id] ?? 0) + stored
    G.yardObjects.refreshGranary()
  }
  if (n > stored) G.inv.hold182(id, n - stored, true)
  G.audio.sfx('pickup')
  G.ui.toast(`取回了 ${DATA.items[id]!.name} ×${n}。`, 1.8)
  G.save.write('consign-undo')
}

export const installers = [installer('v110', () => void join('market', consignment), 16)]
