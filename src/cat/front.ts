import type { Act } from '../data/acts'
import type { Unit } from '../core/units'
import { G } from '../game'

/** A building that is entered by its door answers only a cat in front of it, so far to either side of its middle. */
export function front(u: Unit, act: Act, half: number): void {
  u.extend('reach', 'eligible', (prev) => (e, px, py) => {
    if (e.act !== act) return prev(e, px, py)
    const { x, y } = G.player
    return Math.abs(x - e.x) <= half && y >= e.y - 2 && y <= e.y + 65 && prev(e, px, py)
  })
}
