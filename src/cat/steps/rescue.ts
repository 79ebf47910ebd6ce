/*
 * Finds out whether the cat is shut in and, if so, sets it on open ground nearby. `room` floods
 * outward from the cat and counts cells; reaching the cap means that it is free. The check follows
 * a site refresh, a load step, or a cat that pushes for more than 1.4 s without getting anywhere.
 */
import { guard } from '../../core/guard'
import { loadStep } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { ringSpot } from './walk'

const CELL = 16
/** Sides of the cells of further counts: a cat slips through gaps that the wide ones miss. */
const FINER = [4, 2]

/** So many cells are no pen. */
export const OPEN = 150

/** How many cells the cat could walk from a point, counted up to the cap. */
export function room(
  free: (x: number, y: number) => boolean,
  x: number,
  y: number,
  cap: number,
  cell = CELL,
): number {
  if (!free(x, y)) return 0
  const seen = new Set(['0,0'])
  const stack = [[0, 0]]
  let count = 0
  // The cap also bounds the work on an open map.
  while (stack.length && count < cap) {
    const [i, j] = stack.pop()!
    count++
    for (const [a, b] of [
      [i! + 1, j!],
      [i! - 1, j!],
      [i!, j! + 1],
      [i!, j! - 1],
    ] as const) {
      const key = `${a},${b}`
      // Marked when pushed, not when popped, so no cell is counted twice. Only the grid points are
      // tested, not the way between them.
      if (seen.has(key) || !free(x + cell * a, y + cell * b)) continue
      seen.add(key)
      stack.push([a, b])
    }
  }
  return count
}

export const rescue =
  () =>
  (why: string, cap = OPEN): boolean => {
    const P = G.player
    // Indoors nothing is done, nor for a cat parked far off the map.
    if (!G.world.map?.outdoor || P.x < -500) return false
    const free = (x: number, y: number): boolean => !G.world.rectBlocked(P.collider(x, y))
    if (room(free, P.x, P.y, cap) >= cap) return false
    const leaves = (cell: number): boolean => {
      // Keeps the area equal: a cap of 150 becomes 2400 cells of 4 or 9600 cells of 2.
      const cells = cap * (CELL / cell) ** 2
      return room(free, P.x, P.y, cells, cell) >= cells
    }
    if (FINER.some(leaves)) return false
    const open = (x: number, y: number): boolean => x >= 8 && y >= 8 && room(free, x, y, cap) >= cap
    // Rings grow outward, so the nearest one with a good spot wins; the points tried rise from 12
    // at r = 16 to 60 at r = 360.
    for (let r = 16; r <= 360; r += 16) {
      const spot = ringSpot(P.x, P.y, r, Math.max(12, Math.round(r / 6)), open)
      if (!spot) continue
      ;[P.x, P.y] = spot
      P.vx = P.vy = 0
      G.errors.crumb(`rescue ${why}`)
      G.ui.toast('小猫被围在里面出不来了，送到了旁边的空地上。', 2.6)
      return true
    }
    return false
  }

export const installers = [
  installer('v182_safe', (u) => {
    join('safeStore', { rescue: rescue() })
    const later = (ms: number, why: string): void => {
      setTimeout(() => G.safeStore.rescue(why), ms)
    }
    u.extend('world', 'refreshSites', (prev) => (rebuild) => {
      prev(rebuild)
      later(80, 'build')
    })
    loadStep(u, '*', 'rescue', () => later(600, 'load'))

    // A cat that pushes and doesn't move may be walled in.
    const push = { x: 0, y: 0, stuck: 0, rest: 0 }
    u.extend('player', 'update', (prev) => (dt) => {
      prev(dt)
      const { x, y, state } = G.player
      const { move } = G.input
      push.rest -= dt
      const pushing = Math.hypot(move.x, move.y) > 0.6 && state === 'move' && !G.ui.blocking()
      push.stuck = pushing && Math.hypot(x - push.x, y - push.y) < 0.25 ? push.stuck + dt : 0
      push.x = x
      push.y = y
      if (push.stuck <= 1.4 || push.rest > 0) return
      push.stuck = 0
      // Six seconds without another try, whether or not this one moved the cat.
      push.rest = 6
      guard('stuck cat', () => G.safeStore.rescue('stuck', 420))
    })
  }),
]
