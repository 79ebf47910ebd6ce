import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { afterLoad } from '../quality'
import { scatter } from './scatter'

export const installers = [
  installer('fx', () => {
    join('fx', {
      id: null,
      gen: 0,
      tuftsDirty: false,
      detail: [],
      puddles: [],
      hasWater: false,
      onLoad: (world) => {
        const { fx } = G
        fx.id = world.id
        Object.assign(fx, scatter(world))
        fx.hasWater = world.water.some((row) => row.includes(true))
        fx.tuftsDirty = false
        fx.buildTufts(world)
        fx.gen++
        fx.at = afterLoad()
      },
    })
  }),
]
