import { installer } from '../../core/units'
import { asPainted, CROSSINGS, houshan } from '../../data/maps/houshan'
import { G } from '../../game'
import { onMountain } from '../module'
import { inSpate } from './closed-ways'

const ground = asPainted(houshan.terrain!.v)
const SHORE = 0.6

/** The banks wind through the tiles, and so does the line at which the cat stops: evenly, so that it can follow it. */
function inStream(x: number, y: number): boolean {
  const [tx, ty] = [Math.floor(x / 32), Math.floor(y / 32)]
  const at = (dx: number, dy: number): number => (ground[ty + dy]?.[tx + dx] === 'w' ? 1 : 0)
  const across = (dy: number): number => at(0, dy) + (at(1, dy) - at(0, dy)) * (x / 32 - tx)
  const share = across(0) + (across(1) - across(0)) * (y / 32 - ty)
  return share > SHORE && !CROSSINGS.some((box) => G.util.inRect(x, y, box))
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      u.extend('world', 'rectBlocked', (prev) => (r, ignore) => {
        if (prev(r, ignore)) return true
        // ice carries
        if (!onMountain() || G.world.frozen) return false
        const [x, y] = [(r[0] + r[2]) / 2, r[3] - 3]
        return inSpate(x, y) ?? inStream(x, y)
      })
    },
    4,
  ),
]
