import type { Act } from '../data/acts'
import { DATA } from '../data'
import { G } from '../game'
import type { Rect } from '../core/util'
import type { Entity } from '../world/world.types'
import { pointed } from './pointed'

const NATURE = new Set<Act | undefined>([
  ...(['tree181', 'sapling181', 'grove191', 'osm', 'teapick'] as const),
  ...(['bamboo', 'shoot225', 'mud'] as const),
])
const isNature = (e: Entity): boolean => NATURE.has(e.act) || e.v18?.kind === 'tree'

const standsOn = (e: Entity, tx: number, ty: number): boolean => {
  const inner: Rect = [32 * tx + 4, 32 * ty + 4, 32 * tx + 28, 32 * ty + 28]
  return G.util.rectHit(e.rect!, inner)
}

/** Whether the tile ahead has a crop to take, or work for the hoe, the seed or the can in hand. */
function fieldWork(tx: number, ty: number): boolean {
  const crop = G.farm.soilAt(tx, ty)?.crop
  if (crop && (crop.dead || crop.stage === 3)) return true
  const id = G.inv.sel()?.id ?? ''
  if (id !== 'hoe' && id !== 'can' && DATA.items[id]?.type !== 'seed') return false
  const plan = G.player.toolPreview()
  return Boolean(plan?.ok && plan.kind !== 'untill')
}

/** What the cat can use at the point: a tree or a mud bank beside the tile ahead lets the work there go first. */
export function usableAt(x: number, y: number): Entity | null {
  const e = G.world.actAt(x, y)
  if (!e || G.world.id !== 'farm' || !isNature(e)) return e
  // clicked itself, beyond the tiles that a tool reaches
  if (!G.player.mouseTile() && pointed()?.thing === e) return e
  const tile = G.player.targetTile()
  return standsOn(e, ...tile) || !fieldWork(...tile) ? e : null
}
