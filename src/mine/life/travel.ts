import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { MapId } from '../../data/maps'
import { MAPS } from '../../data'
import { G } from '../../game'
import { inMine } from './floor-now'

type Arrival = 'down' | 'up' | 'basket'
/** Of `mine`: the ways between floors and out of the mine. */
export interface Travel {
  /** `how` says from where the cat comes: down a ladder, up one, or in the basket. */
  go: (floor: number, how?: Arrival, options?: { after?: () => void }) => void
  exitToGate: (sound?: 'door' | 'bell') => void
  /** The floor on whose platform the cat lies down; whoever was refused the sleep clears it. */
  sleepAt: number
  /** Runs when a floor has loaded, and when the cat has left the mine. */
  onLoad: () => void
  leave: () => void
}

/** In front of the gate on the mountain, and beside the bedroll of a platform. */
export const GATE = { x: 18.5 * 32, y: 10.4 * 32 }
const BEDSIDE = { x: 14 * 32, y: 17.6 * 32 }

function arrivePoint(how: Arrival): { x: number; y: number } {
  const at = (x: number, y: number) => ({ x: Math.round(x * 32), y: Math.round(y * 32) })
  const { gen, freeNear } = G.mine
  const { down, platform, spawn } = gen!
  if (how === 'up') {
    const [x, y] = freeNear(down.x, down.y + 1)
    return at(x + 0.5, y + 0.9)
  }
  if (how === 'basket' && platform) return at(platform.x0 + 8.5, platform.y0 + 5.6)
  return at(spawn.x + 0.5, spawn.y + 1.9)
}

export const installers = [
  installer(
    'v117_mine',
    (u) => {
      join('mine', {
        sleepAt: 0,
        go: (floor, how = 'down', { after } = {}) =>
          G.warp({
            ...{ map: 'mine', ...GATE, dir: 'down', time: 0.45 },
            sound: how === 'basket' ? 'bell' : 'door',
            prepare: () => {
              const { mine } = G
              // Who comes up that ladder has found it, whatever lies over its upper end.
              if (how === 'up') mine.stateFor(floor).downOpen = true
              mine.buildMap(floor)
              return arrivePoint(how)
            },
            arrived: after,
            done: () => G.mine.arrive(),
          }),
        exitToGate: (sound = 'door') => G.warp({ map: 'houshan', ...GATE, dir: 'down', sound }),
      })

      /** Where the cat's next placing puts it, whatever place it is given. */
      let next: { x: number; y: number } | null = null
      u.extend('world', 'load', (prev) => (asked) => {
        const { mine } = G
        let id: MapId = asked
        next = null
        if (id === 'house' && mine.sleepAt) {
          mine.buildMap(mine.sleepAt)
          id = 'mine'
          next = BEDSIDE
        } else if (id === 'mine' && !MAPS['mine']) {
          id = 'houshan'
          next = GATE
        }
        mine.sleepAt = 0
        const was = inMine()
        prev(id)
        if (id === 'mine') mine.onLoad()
        else if (was) mine.leave()
      })
      u.extend('player', 'place', (prev) => (x, y, dir) => {
        if (!next) return prev(x, y, dir)
        const to = next
        next = null
        prev(to.x, to.y, 'down')
      })
      // No save leads into the mine: its floors are built as they are entered.
      u.extend('save', 'write', (prev) => (reason) => {
        if (!inMine()) return prev(reason)
        const { player, world } = G
        const { x, y } = player
        world.id = 'houshan'
        Object.assign(player, GATE)
        try {
          return prev(reason)
        } finally {
          world.id = 'mine'
          Object.assign(player, { x, y })
        }
      })
    },
    2,
  ),
]
