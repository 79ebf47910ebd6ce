/*
 * Lets the cat walk out over the water on the boards of the docks, in the world `jiaowai` alone.
 * `deckAt` finds the dock under a point given in pixels; collision, solid tiles and the kind of
 * ground each ask it first and fall back on the function they extend.
 */
import { things } from '../../core/declare'
import { installer } from '../../core/units'
import type { Rect } from '../../core/util'
import { DOCKS, type Dock } from '../../data/outskirts/river'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import { onBridge } from '../town/bridges'

/** The boards begin so far below the picture's upper edge and end so far above its lower one, in tiles. */
const [BACK, EDGE] = [1.65, 0.1]
/**
 * Pixels by which a point must lie inside the boards: SIDE at the left, right and back, FOOT at
 * the front. FOOT equals the 3 px by which `rectBlocked` raises its point, so a body flush with
 * the front edge still finds its dock.
 */
const [SIDE, FOOT] = [6, 3]

const boards = ({ box: [x0, y0, x1, y1] }: Dock): Rect => [
  x0 * 32,
  (y0 + BACK) * 32,
  x1 * 32,
  (y1 - EDGE) * 32,
]
const decks = DOCKS.map((dock) => ({ dock, deck: boards(dock) }))
const inTown = (): boolean => G.world.id === 'jiaowai'

/** The dock on whose boards a point lies. */
export function deckAt(x: number, y: number): Dock | null {
  if (!inTown()) return null
  const at = decks.find(
    ({ deck: [x0, y0, x1, y1] }) => x >= x0 + SIDE && x <= x1 - SIDE && y >= y0 + SIDE && y <= y1 - FOOT,
  )
  return at?.dock ?? null
}
const holds = ([x0, y0, x1, y1]: Rect, r: Rect): boolean =>
  r[0] >= x0 && r[2] <= x1 && r[1] >= y0 && r[3] <= y1

export const installers = [
  installer('v222_town', (u) => {
    // Water under the boards doesn't block, but what stands on them does.
    u.extend('world', 'rectBlocked', (prev) => (r, ignore) => {
      const dock = deckAt((r[0] + r[2]) / 2, r[3] - 3)
      // A body that juts out over the edge gets the usual test, so the boards end where they seem
      // to.
      if (!dock || !holds(boards(dock), r)) return prev(r, ignore)
      const { buckets } = G.world
      for (let ty = Math.floor(r[1] / 32); ty <= Math.floor(r[3] / 32); ty++)
        for (let tx = Math.floor(r[0] / 32); tx <= Math.floor(r[2] / 32); tx++)
          for (const e of buckets[tileKey(tx, ty)] ?? [])
            if (e !== ignore && G.util.rectHit(e.rect!, r)) return true
      return false
    })
    u.extend('world', 'tileSolid', (prev) => (tx, ty) => {
      const { x, y } = G.player
      // Only the tile the cat stands in is opened; its neighbours keep their usual answer, even
      // under the same dock.
      const under = tx === Math.floor(x / 32) && ty === Math.floor(y / 32)
      return !(under && deckAt(x, y)) && prev(tx, ty)
    })
    u.extend('world', 'surface', (prev) => (x, y) => {
      if (!inTown()) return prev(x, y)
      return deckAt(x, y) ? 'wood' : onBridge(x / 32, y / 32) ? 'stone' : prev(x, y)
    })
    things(u, {
      jw_notice223: {
        label: '读码头告示',
        use: () =>
          G.ui.say(
            '南岸码头告示',
            '沿河向北：上游渡口，船费二十文。\n顺水向南：烟波渡 · 望山埠……\n远航航路尚未开放，待水暖风来，再续一程。',
          ),
      },
    })
  }),
]
