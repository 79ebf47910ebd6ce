/*
 * Sets up the farm's ground: it adds the farm pictures to the asset list and fills the shared yard
 * and water modules with their operations. Map loads drop the drawn ground, and a farm load then
 * sets the water running. Each draw of the ground goes through the yard module.
 */
import { yardOf } from './farm.state'
import { beforeLoad, loadStep } from '../core/declare'
import { join } from '../core/join'
import { installer } from '../core/units'
import { MANIFEST } from '../data'
import { G } from '../game'
import { coverage } from './water-works/canals'
import { YARD } from './farm'
import { inCanal } from './water-works/wading'
import { drawLand, dropChunks, landDirty } from './wild-land/wild-ground.draw'
import { ensureWild } from './wild-land/wild-land'

export const installers = [
  installer('v192_data', (u) => {
    const sheets = Object.values(MANIFEST.farm).map((picture) => picture.sheet)
    u.extend('assets', 'all', (prev) => () => [...new Set([...prev(), ...sheets])])
  }),
  installer('v192_land', (u) => {
    join('yard', {
      yard: YARD,
      st: () => {
        if (!G.S) return null
        const yard = yardOf(G.S)
        // Records without these fields get empty ones, so users of `st` need to check only for
        // null.
        yard.paths ??= {}
        yard.pieces ??= []
        return yard
      },
      ensureWild,
      landDirty,
      drawLand,
      wildDirty: true,
      drawMore: () => {},
    })
    join('wetGround', {})
    join('wetGround', {
      coverage,
      inCanal,
      wetFx: [],
      fxOn: false,
      quietWet: false,
    })
    beforeLoad(u, '*', 'wild ground', dropChunks)
    loadStep(u, 'farm', 'water', () => {
      if (!G.S) return
      // everything that bears on the water stands only now
      G.canals.flow()
      G.canals.irrigate()
    })
    u.extend('hooks', 'drawGround', (prev) => (...view) => {
      // The land lies beneath the earlier ground drawing and `drawMore` on top, so the order is
      // the stacking.
      G.yard.drawLand(...view)
      prev(...view)
      G.yard.drawMore(...view)
    })
  }),
]
