/*
 * Handles a cat that runs out of strength in the mine: part of its ore goes to the crate, the
 * screen message appears, and after a short delay the day ends through `passOut`. The moved
 * amounts wait in `faintMoved` until the day's summary is closed.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { chance } from '../../world/beasts/beast'

/** Of `mine`: out of strength, far below. */
export interface MineFaint {
  faint: () => void
  /** Ore that waits in the crate at the mouth, until the next morning tells of it. */
  faintMoved: [id: string, n: number][]
}

const FALLS = 900
const TOLD = 2500

/** Half the ore stays in the shared crate; nothing is lost. */
function leaveOre(): [string, number][] {
  const share = DATA.v117.faint.drop
  const carried = new Map<string, number>()
  for (const slot of G.S.inv) {
    if (!slot || DATA.items[slot.id]?.type !== 'ore') continue
    const half = slot.n * share
    // A fraction becomes a chance: with a share of one half, 5 pieces give 2.5, so 2 go for
    // certain and a third every other time.
    const n = Math.floor(half) + (chance(half % 1) ? 1 : 0)
    if (n) carried.set(slot.id, (carried.get(slot.id) ?? 0) + n)
  }
  const { stash } = G.mine.Q()
  // Taking starts only after the walk over the slots, so the bag doesn't change under the loop.
  for (const [id, n] of carried) {
    G.inv.takeId(id, n)
    stash[id] = (stash[id] ?? 0) + n
  }
  return [...carried]
}

let fainting = false
function faint(): void {
  if (G.transition.busy || fainting) return
  // The action ends after 0.8 seconds but the day only after 0.9; in that gap the tick may call
  // again, and this flag stops a second loss of ore.
  fainting = true
  G.player.startAction('dizzy', 0.8)
  G.ui.toast('眼前一黑……', 1.6)
  G.mine.faintMoved = leaveOre()
  Object.assign(G.mountain, { faint: true, dropped: [], rescuer: 'yuelaosan' })
  setTimeout(() => {
    fainting = false
    G.day.passOut()
  }, FALLS)
}

export const installers = [
  installer(
    'v117_hazard',
    (u) => {
      join('mine', { faint, faintMoved: [] })
      u.extend('ui', 'summary', (prev) => (report, closed) => {
        const moved = G.mine.faintMoved
        // Emptied at once, so that a later summary doesn't tell of the same ore again.
        G.mine.faintMoved = []
        const list = moved.map(([id, n]) => `${DATA.items[id]!.name}×${n}`).join('、')
        prev(report, () => {
          closed()
          if (list)
            setTimeout(
              () => G.ui.toast(`背回来的路上，一半的矿料先搁在了洞口的矿料箱里（${list}）。`, 4),
              TOLD,
            )
        })
      })
    },
    7,
  ),
]
