/*
 * Fills the shared `fx` with what a map's ground needs as it loads: scattered detail, the water
 * flag and the tufts, then raises `gen`, by which the painted ground pieces go stale.
 */
import { loadStep } from '../../core/declare'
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
        // The tufts are built right below, so the next draw need not scatter them again.
        fx.tuftsDirty = false
        fx.buildTufts(world)
        fx.gen++
        fx.at = afterLoad()
      },
    })
  }),
  // Some trees come only now, and drop their leaves too.
  installer(
    'v226_catalog',
    (u) => loadStep(u, '*', 'fallen leaves', (world) => void Object.assign(G.fx, scatter(world))),
    1,
  ),
]
