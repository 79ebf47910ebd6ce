/*
 * Moves ore between the bag and the one shared crate, and opens that crate from the yard's shed.
 * `put`, `putAll`, `take` and `sort` change the stash in `G.mine.Q()` and then end in `done`,
 * which refreshes and saves.
 */
import { things } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { refresh } from '../../village/trade/purse'

/** Of `mine`: one crate for ore, opened from the platforms, the camp and the yard's wood shed alike. */
export interface Stash {
  stashUI: (title?: string) => void
  stashCount: () => number
}

const held = (id: string): number => G.inv.exactly(() => G.inv.count(id))
export const carried = (): string[] => DATA.v117.stashIds.filter((id) => held(id))

/** What a move ends in: the crate is saved at once. */
function done(): void {
  refresh()
  G.save.write('feedback225')
}
function move(id: string, wanted: number): void {
  const { stash } = G.mine.Q()
  const n = Math.min(wanted, held(id))
  if (n <= 0) return
  G.inv.takeId(id, n)
  stash[id] = (stash[id] ?? 0) + n
}
export function put(id: string, wanted: number): void {
  move(id, wanted)
  done()
}
export function putAll(): void {
  // `move` clips Infinity to the number held, so each stack goes over whole.
  for (const id of carried()) move(id, Infinity)
  done()
}
/** False when the arms are full already. */
export function take(id: string, wanted: number): boolean {
  const { stash } = G.mine.Q()
  // The load limits just items of type `ore`; others are held back by the bag's slots alone.
  const room = DATA.items[id]?.type === 'ore' ? Math.max(0, G.load.cap() - G.load.load()) : Infinity
  const n = Math.min(wanted, stash[id] ?? 0, room)
  if (n <= 0) {
    G.ui.toast('随身负重已满，先卸下矿料。')
    return false
  }
  const left = G.inv.add(id, n, true)
  // What did not fit stays in the crate: with 30 stored, 5 wanted and 5 left over, the rest is 30
  // - (5 - 5) = 30.
  const rest = (stash[id] ?? 0) - (n - left)
  if (rest > 0) stash[id] = rest
  else delete stash[id]
  if (left) G.ui.toast('行囊容量不足，未取出的矿料仍留在箱内。')
  done()
  return true
}
export function sort(): void {
  G.sorting.sortObject(G.mine.Q().stash)
  done()
}

export const installers = [
  installer('v117_base', (u) => {
    join('mine', { stashCount: () => Object.values(G.mine.Q().stash).reduce((sum, n) => sum + n, 0) })
    const open = (): boolean => G.mine.Q().gateOpen
    things(u, {
      storage: {
        // Before the gate opens the label is null and `use` returns false.
        label: () => (open() ? '木料棚 · 矿料箱' : null),
        use: () =>
          open() &&
          G.ui.choice('木料棚边，还有一只装矿料的箱子。', [
            ['矿料箱', () => G.mine.stashUI('小院矿料箱')],
            ['看看木料棚', () => G.ui.buildSite('storage')],
            ['算了'],
          ]),
      },
    })
  }),
]
