import type { Act } from '../data/acts'
import { DATA } from '../data'
import { G } from '../game'
import type { Rect } from '../core/util'
import type { Entity } from '../world/world.types'
import { pointed } from './pointed'

const AMID_FIELDS = new Set<Act | undefined>([
  ...(['tree181', 'sapling181', 'grove191', 'osm', 'teapick'] as const),
  ...(['bamboo', 'shoot225', 'mud', 'gate'] as const),
])
const amidFields = (e: Entity): boolean => AMID_FIELDS.has(e.act) || e.v18?.kind === 'tree'

const standsOn = (e: Entity, tx: number, ty: number): boolean => {
  const inner: Rect = [32 * tx + 4, 32 * ty + 4, 32 * tx + 28, 32 * ty + 28]
  return G.util.rectHit(e.rect!, inner)
}

/** Whether it stands between the cat and the middle of the tile, as a trunk does before which the cat has come to a stop. */
function hides(e: Entity, tx: number, ty: number): boolean {
  const { x, y: foot } = G.player
  const y = foot - 4
  const [mx, my] = [32 * tx + 16, 32 * ty + 16]
  const way: Rect = [Math.min(x, mx), Math.min(y, my), Math.max(x, mx) + 1, Math.max(y, my) + 1]
  return G.util.rectHit(e.rect!, way) && !G.util.inRect(x, y, e.rect!)
}

/** Whether a crop can be taken from the tile. */
function harvestAt(tx: number, ty: number): boolean {
  const crop = G.farm.soilAt(tx, ty)?.crop
  return !!crop && (!!crop.dead || crop.stage === 3)
}

/** Whether the tile ahead has work for the hoe, the seed or the can in hand. */
function toolWork(): boolean {
  const id = G.inv.sel()?.id ?? ''
  if (id !== 'hoe' && id !== 'can' && DATA.items[id]?.type !== 'seed') return false
  const plan = G.player.toolPreview()
  return Boolean(plan?.ok && plan.kind !== 'untill')
}

/**
 * What the cat can use at the point. Whatever stands beside the tile ahead lets the harvest there go first, a tree, a
 * mud bank or a canal's gate any work.
 */
export function usableAt(x: number, y: number): Entity | null {
  const e = G.world.actAt(x, y)
  if (!e || G.world.id !== 'farm') return e
  const amid = amidFields(e)
  // clicked itself; a crown or a bank only beyond the tiles that a tool reaches
  if (!(amid && G.player.mouseTile()) && pointed()?.thing === e) return e
  const tile = G.player.targetTile()
  const waits = harvestAt(...tile) || (amid && toolWork())
  return waits && !standsOn(e, ...tile) && !hides(e, ...tile) ? null : e
}
