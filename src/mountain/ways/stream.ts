import { installer } from '../../core/units'
import { CROSSINGS, houshan, asPainted } from '../../data/maps/houshan'
import { G } from '../../game'
import { showsWater } from '../../world/ground/terrain-bake'
import { onMountain } from '../module'
import { inSpate } from './closed-ways'

const ground = asPainted(houshan.terrain!.v)
/** So much of the cat may hang over the edge of a bank. */
const EDGE = 4

/** The banks wind through the tiles: whoever stands on one stops where the water is painted. Ice carries. */
function wet(x: number, y: number): boolean {
  const spate = inSpate(x, y)
  if (spate !== undefined) return spate
  return showsWater(ground, x, y) && !CROSSINGS.some((box) => G.util.inRect(x, y, box))
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      u.extend('world', 'rectBlocked', (prev) => (r, ignore) => {
        if (prev(r, ignore)) return true
        if (!onMountain() || G.world.frozen) return false
        const [x, y] = [(r[0] + r[2]) / 2, r[3] - 3]
        return wet(x - EDGE, y) && wet(x + EDGE, y)
      })
    },
    4,
  ),
]
