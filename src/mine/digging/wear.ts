/*
 * Wears picks down by blows and sharpens them with a whetstone. It wraps what is there already:
 * `mine.hit` counts blows and takes a point through `inv.wear`, `mine.swing` turns a worn-out pick
 * away unless the ground gives way, and `mine.bestPick` looks for one that still cuts. The state
 * lies in the `dur` of the bag slot and in the counter `wearN`; `grind` raises `dur` again.
 */
import { itemUses } from '../../core/declare'
import { join } from '../../core/join'
import type { BagSlot } from '../../core/saves/state'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { K } from '../floor/floor.types'
import { inMine } from '../life/floor-now'

/** Of `mineTrade`. */
export interface Grinding {
  /** Sharpens a worn pick with a whetstone of the bag. */
  grind: () => void
}

const BLUNT = 12
const TOLD_EVERY = 2200

const nameOf = (id: string): string => DATA.items[id]!.name
const most = (id: string): number => DATA.items[id]!.maxDur!
const isPick = (id: string): boolean => DATA.v117.toolIds.includes(id)
const slotOf = (id: string): BagSlot | undefined => G.S.inv.find((slot) => slot?.id === id) ?? undefined
/**
 * A slot without `dur` counts as a full pick.
 */
const left = ({ id, dur = most(id) }: BagSlot): number => dur

/** False when the pick is worn out already. */
function wear(id: string): boolean {
  const slot = slotOf(id)
  // Bare paws strike under the name of the copper pick with none in the bag, so there may be
  // nothing to wear.
  if (!slot) return true
  if (left(slot) <= 0) return false
  slot.dur = left(slot) - 1
  const name = nameOf(id)
  // A call takes one point, so testing for equality gives the warning once on the way down.
  if (slot.dur === BLUNT) G.ui.toast(`「${name}」刃口钝了。拿磨刀石磨一磨，或找秦铁匠修。`, 2.4)
  if (slot.dur === 0) {
    G.ui.toast(`「${name}」卷刃了！磨一磨或找秦铁匠修。`, 2.6)
    G.audio.sfx('fail')
  }
  G.ui.hotbar()
  return true
}

/** Earth gives way to the bluntest pick, and so does rock to a cat that is walled in. */
function givesWay(): boolean {
  const { mine, player: P, world } = G
  P.faceAim()
  if (world.actAt(...P.sensor())?.act === 'm7_rubble') return false
  const [tx, ty] = P.targetTile()
  return mine.kindAt(tx, ty) === K.DIRT || (mine.canDig(tx, ty) && mine.onlyWay(tx, ty))
}

let toldAt = Number.NEGATIVE_INFINITY
function refuseWorn(id: string): void {
  G.audio.sfx('fail')
  if (clock.tick() - toldAt < TOLD_EVERY) return
  toldAt = clock.tick()
  const how = G.inv.has('whetstone') ? '（选中磨刀石再按一下）' : ''
  G.ui.toast(`「${nameOf(id)}」卷刃了，拿磨刀石磨一磨${how}，或者找秦铁匠修。`, 2.8)
}

function grind(): void {
  const { toolIds, pickWear } = DATA.v117
  const worn = toolIds.flatMap((id) => {
    const slot = slotOf(id)
    return slot && left(slot) < most(id) ? slot : []
  })
  const share = (slot: BagSlot): number => left(slot) / most(slot.id)
  // A pick in hand goes first. With the whetstone itself in hand there is none, and the smallest
  // share wins: 20 of 80 goes before 50 of 100. On equal shares the earlier one in `toolIds`
  // stays.
  const slot =
    worn.find(({ id }) => id === G.inv.sel()?.id) ??
    worn.reduce<BagSlot | undefined>((a, b) => (a && share(a) <= share(b) ? a : b), undefined)
  if (!slot)
    return G.ui.toast(G.inv.has(...toolIds) ? '镐的刃口好好的，不用磨。' : '手里没有镐，磨什么？', 1.8)
  G.player.startAction('groom', 0.7, () => {
    // The stone may have left the bag since the action began, so it is looked for again and paid
    // only now.
    if (!G.inv.has('whetstone')) return
    G.inv.takeId('whetstone', 1)
    // Capped at the full value: if a stone gives 25, a pick at 70 of 80 ends at 80.
    slot.dur = Math.min(most(slot.id), left(slot) + pickWear.whetstone)
    G.inv.spend(pickWear.grind)
    G.audio.sfx('forge')
    G.ui.hotbar()
    G.ui.toast(`磨了磨「${nameOf(slot.id)}」，耐久 ${slot.dur}/${most(slot.id)}。`, 2)
  })
}

export const installers = [
  installer(
    'v117_econ',
    (u) => {
      join('mineTrade', { grind })
      u.extend('inv', 'wear', (prev) => (id) => (isPick(id) ? wear(id) : prev(id)))
      u.extend('mine', 'hit', (prev) => (tx, ty, pick, heap) => {
        prev(tx, ty, pick, heap)
        const Q = G.mine.Q()
        // One counter serves all picks, so changing picks between blows doesn't put off the next
        // loss.
        if (++Q.wearN % DATA.v117.pickWear.every === 0) G.inv.wear(pick)
      })
      u.extend('mine', 'swing', (prev) => () => {
        const pick = G.mine.pickHeld()
        if (!pick || !G.inv.broken(pick) || givesWay()) return prev()
        refuseWorn(pick)
        return true
      })
      u.extend('mine', 'bestPick', (prev) => () => {
        const best = prev()
        if (!best || !G.inv.broken(best)) return best
        // Searched from the end of `toolIds`. If every pick is worn out the first answer stands,
        // so that a swing can still reach soft earth.
        const sharp = [...DATA.v117.toolIds].reverse().find((id) => G.inv.has(id) && !G.inv.broken(id))
        return (sharp as typeof best) ?? best
      })
      itemUses(u, { whetstone: { plan: () => ({ ok: true, kind: 'v117', label: '' }), act: grind } })
      // in hand it goes before the digging, but not before what the hint promises
      u.extend('player', 'smart', (prev) => () => {
        if (!inMine() || G.ui.blocking() || G.inv.sel()?.id !== 'whetstone') return prev()
        G.player.faceAim()
        if (G.player.probe()) return prev()
        grind()
      })
    },
    4,
  ),
]
