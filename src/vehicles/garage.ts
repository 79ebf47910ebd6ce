import { things } from '../core/declare'
import { installer } from '../core/units'
import type { WarpTarget } from '../data/types'
import { siteBuilt, siteFoot } from '../build/sites'
import { front } from '../cat/front'
import { G } from '../game'
import { at } from '../world/spaces/spaces'

/** A building of the yard with one wide door, and the room behind it where vehicles are kept. */

const ROOM = 'garage220'
const ENTER = [7, 7.5, 'up'] as const
/** The doorway answers so far to each side of its middle. */
const DOOR = 23

/** Before the door, wherever the garage stands now. */
const outside = (): WarpTarget => {
  const { x, y } = siteFoot(ROOM)
  return { map: 'farm', x, y: y + 30, dir: 'down' }
}

/** The yard's record stays the same from load to load, so the old way in goes first. */
function openDoor(): void {
  const { map, id } = G.world
  if (id !== 'farm' || !map) return
  map.triggers = map.triggers.filter(({ warp }) => warp.map !== ROOM)
  if (!siteBuilt(ROOM)) return
  const { x, y } = siteFoot(ROOM)
  map.triggers.push({ rect: [x - DOOR, y + 2, x + DOOR, y + 24], need: 'up', warp: at(ROOM, ENTER) })
}

export const installers = [
  installer(
    'v220_update',
    (u) => {
      G.spaces.defSpace(ROOM, {
        ...{
          name: '车棚',
          w: 14,
          h: 10,
          ground: 'assets/v220/garage_interior.webp',
          floor: 'D',
          peaceful: true,
        },
        solid: (x, y) => x < 1 || x > 12 || y < 2 || (y > 8 && x !== 6 && x !== 7),
        objs: [4.9, 9.1].map((x) => ({ t: 'furn_red_lantern', x, y: 1.7 })),
        enter: ENTER,
        exits: [{ rect: [6, 8.6, 8, 10], to: at('farm', [34.5, 29.9, 'down']) }],
        start: ({ map }) => {
          map!.triggers[0]!.warp = outside()
        },
      })
      u.extend('world', 'refreshSites', (prev) => (rebuild) => {
        prev(rebuild)
        openDoor()
      })
      front(u, ROOM, 25)
      things(u, { [ROOM]: { label: '进车棚', leads: true, use: () => G.spaces.enterSpace(ROOM) } })
    },
    2,
  ),
]
