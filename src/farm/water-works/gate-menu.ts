/*
 * Gives canal gates their label and their menu, from which the board can be toggled or taken off.
 */
import { things } from '../../core/declare'
import { installer } from '../../core/units'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { gateOf, toggleGate } from './gates'

function takeBoard(e: Entity): void {
  const cell = gateOf(e)
  // The choice runs after the menu was opened, so the gate is looked up again before a board is
  // handed out.
  if (!cell?.gate) return
  // Must precede canalChanged, which rebuilds water and gate objects from the cells.
  delete cell.gate
  G.canals.canalChanged()
  const left = G.inv.hold182('gate_board', 1)
  G.audio.sfx('pickup')
  G.ui.hotbar()
  G.save.write('gate')
  G.ui.toast(left ? '拆下了闸板，行囊满了，先替你收着。' : '拆下了闸板。', 1.8)
}

function menu(e: Entity): void {
  const cell = gateOf(e)
  if (!cell) return
  G.ui.choice('渠上的闸板……', [
    [cell.gate === 'shut' ? '开闸' : '关闸', () => toggleGate(e)],
    ['拆下闸板', () => takeBoard(e)],
    ['算了'],
  ])
}

export const installers = [
  installer(
    'v191_home',
    (u) =>
      things(u, {
        gate: { label: (e) => (gateOf(e)?.gate === 'shut' ? '开闸' : '关闸'), use: menu },
      }),
    1,
  ),
]
