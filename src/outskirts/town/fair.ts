import { installer } from '../../core/units'
import { thingsOf } from '../../data/maps/jiaowai'
import { stalls } from '../../data/outskirts/town/streets'
import { G } from '../../game'

export const installers = [
  installer(
    'v190_jw',
    (u) => {
      u.extend('outskirts', 'onLoad', (prev) => (world) => {
        prev(world)
        if (!G.outskirts.fairDay()) return
        for (const { t, x, y, ...own } of stalls.flatMap(thingsOf)) world.addObj(t, x, y, own)
      })
    },
    5,
  ),
]
