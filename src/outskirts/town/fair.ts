import { installer } from '../../core/units'
import { thingsOf } from '../../data/maps/jiaowai'
import { stalls } from '../../data/outskirts/town/streets'
import { G } from '../../game'

export const installers = [
  installer(
    'v190_jw',
    (u) => {
      u.extend('jw190', 'onLoad', (prev) => (world) => {
        prev(world)
        if (!G.jw190!.fairDay()) return
        for (const { t, x, y, ...own } of stalls.flatMap(thingsOf)) world.addObj(t, x, y, own)
      })
    },
    5,
  ),
]
