/*
 * Keeps the gate objects in the world in step with the canal cells, which hold the real state.
 * Objects are never updated: refreshGates removes them all and makes new ones, and gateKey leads
 * from an object back to its cell.
 */
import type { World } from '../../world/world.types'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { tileOf } from '../tiles'

declare module '../../world/world.types' {
  interface Entity {
    /** Key of the canal cell that a gate closes. */
    gateKey?: string
  }
}

export interface Gates {
  refreshGates: (world?: World, rebuild?: boolean) => void
}

const NORTH_SOUTH = 1 | 4
const EAST_WEST = 2 | 8

export function refreshGates(world: World = G.world, rebuild = true): void {
  if (world.id !== 'farm') return
  const before = world.ents.length
  world.ents = world.ents.filter((e) => !e.gateKey)
  // Removing the last gate leaves the loop below nothing to add, yet the world's index must still
  // forget the old object.
  let changed = world.ents.length !== before
  for (const [key, cell] of Object.entries(G.S.farm.canal)) {
    if (!cell.gate) continue
    changed = true
    const [tx, ty] = tileOf(key)
    const mask = G.canals.canalMask(tx, ty)
    // Only a purely east-west run (mask 2, 8 or 10) gets the horizontal board; a corner such as 3
    // gets the vertical one.
    const across = mask & EAST_WEST && !(mask & NORTH_SOUTH)
    world.addObj(across ? 'g_gate_h' : 'g_gate_v', tx * 32 + 16, ty * 32 + 30, {
      act: 'gate',
      box: [-14, -20, 14, 2],
      nb: true,
      gateKey: key,
      frame: cell.gate === 'shut' ? 1 : 0,
    })
  }
  // most canals have no gate, and digging one must not index the whole yard anew
  if (rebuild && changed) world.rebuild()
}

export const gateOf = (e: Entity) => (e.gateKey ? G.S.farm.canal[e.gateKey] : undefined)

export function toggleGate(e: Entity): void {
  const cell = gateOf(e)
  if (!cell?.gate) return
  cell.gate = cell.gate === 'shut' ? 'open' : 'shut'
  G.audio.sfx('place')
  G.canals.canalChanged()
  G.ui.toast(cell.gate === 'shut' ? '关闸：下游断水。' : '开闸：水往下游流。', 1.6)
}
