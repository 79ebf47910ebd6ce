/*
 * Sets up the market stalls whenever the outskirts load: `stalls` on a fair day, `coveredStalls`
 * otherwise. The day is looked at only then.
 */
import { installer } from '../../core/units'
import { thingsOf } from '../../data/maps/jiaowai'
import { coveredStalls, stalls } from '../../data/outskirts/town/streets'
import { G } from '../../game'

export const installers = [
  installer(
    'v190_jw',
    (u) => {
      u.extend('outskirts', 'onLoad', (prev) => (world) => {
        prev(world)
        const today = G.outskirts.fairDay() ? stalls : coveredStalls
        for (const { t, x, y, ...own } of today.flatMap(thingsOf)) world.addObj(t, x, y, own)
      })
    },
    5,
  ),
]
