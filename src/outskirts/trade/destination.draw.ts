/*
 * Draws after the big map itself, so that the ring at the active load's door lies on top; with no
 * load, or on another map, nothing is added.
 */
import { installer } from '../../core/units'
import { G } from '../../game'
import { ringGoal } from '../../world/map/big-map'

/** The town's map shows which door waits for the load. */
export const installers = [
  installer(
    'v190_npc',
    (u) => {
      u.extend('bigmap', 'draw', (prev) => () => {
        prev()
        const to = G.bigmap.open && G.world.id === 'jiaowai' && G.outskirts.haul().active?.to
        const door = to && G.world.ents.find(({ act }) => act === `jw_shop:${to}`)
        if (door) ringGoal(door.x, door.y - 16)
      })
    },
    6,
  ),
]
