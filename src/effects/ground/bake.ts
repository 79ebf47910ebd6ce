import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { afterLoad } from '../quality'

export const installers = [
  installer('fx', () => {
    join('fx', {
      id: null,
      gen: 0,
      tuftsDirty: false,
      onLoad: (world) => {
        G.fx.id = world.id
        G.fx.gen++
        G.fx.at = afterLoad()
      },
    })
  }),
]
