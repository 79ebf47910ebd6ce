/*
 * Finds tiles of the yard where a twig or stone may lie. One pass over the save and the map
 * gathers what is in the way, and the check built from it then judges each candidate. Known places
 * of the wanted type come first; only when fewer than three are open do the map's litter tiles and
 * a fixed scatter over the meadow join them.
 */
import { join } from '../../core/join'
import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { type Rect, util } from '../../core/util'
import { DATA, MANIFEST, MAPS } from '../../data'
import { G } from '../../game'
import { tileKey } from '../tiles'

export interface ResourceSpots {
  resourcePoints: (type: string, points: [number, number, string][]) => [number, number, string][]
}

type Spot = [tx: number, ty: number, type: string]

/** The meadow that always has a place left. */
const MEADOW = { x0: 8, x1: 33, y0: 24, y1: 40, share: 0.08 }
const ENOUGH = 3

/** Whether something may lie on a tile of the yard: open ground, out of the way of everything built or planted. */
function openGround(S: State): (tx: number, ty: number) => boolean {
  const map = MAPS.farm!
  const { soil, canal, debris, placed, sitePositions } = S.farm
  // Taken once per search: litter added later isn't seen by the check that is returned.
  const littered = new Set(debris.map((d) => tileKey(d.tx, d.ty)))
  // A site that has been moved counts where it stands now, not at its default place.
  const sites = Object.entries(DATA.sites).map(([key, site]) => sitePositions?.[key] ?? site)
  const near = [...sites, ...Object.values(sitePositions ?? {}), ...map.objects]
  const pieces = placed.map(({ t, tx, ty }): Rect => {
    // A piece without a collision box counts as a point, still with a tile's width kept free
    // around it.
    const [x0, y0, x1, y1] = MANIFEST.objects[t]?.collide ?? [0, 0, 0, 0]
    const x = tx * 32 + 16
    const y = ty * 32 + 30
    return [x + x0 - 32, y + y0 - 32, x + x1 + 32, y + y1 + 32]
  })
  return (tx, ty) => {
    if (tx < 2 || ty < 2 || tx >= map.w - 2 || ty >= map.h - 2) return false
    if (map.solid[ty]?.[tx] === '1' || map.water[ty]?.[tx] === '1') return false
    const key = tileKey(tx, ty)
    if (soil[key] || canal[key] || littered.has(key)) return false
    // The piece's own tile and the eight around it stay free.
    if (placed.some((p) => Math.abs(p.tx - tx) <= 1 && Math.abs(p.ty - ty) <= 1)) return false
    const x = tx * 32 + 16
    const y = ty * 32 + 30
    // For something in the middle of a column, 3 columns off is 96 pixels and too near, 4 are 128
    // and far enough.
    return (
      !near.some((o) => Math.abs(o.x - x) < 100 && Math.abs(o.y - y) < 110) &&
      !pieces.some((r) => util.inRect(x, y, r))
    )
  }
}

/** Where twigs and stones may appear; old places first, the map's own and the meadow when too few are left. */
const resourcePoints: ResourceSpots['resourcePoints'] = (type, points) => {
  const open = openGround(G.S)
  const spots = new Map<string, Spot>()
  const add = (tx: number, ty: number): void => {
    if (open(tx, ty)) spots.set(tileKey(tx, ty), [tx, ty, type])
  }
  for (const [tx, ty, of] of points) if (of === type) add(tx, ty)
  if (spots.size >= ENOUGH) return [...spots.values()]

  for (const { tx, ty } of MAPS.farm!.debris) add(tx, ty)
  // The entities belong to the current map, so their boxes mean something only while that is the
  // farm.
  const boxes = G.world.id === 'farm' ? G.world.ents.flatMap((e) => (e.rect ? [e.rect] : [])) : []
  for (let ty = MEADOW.y0; ty <= MEADOW.y1; ty++)
    for (let tx = MEADOW.x0; tx <= MEADOW.x1; tx++) {
      // The hash depends on the tile alone, so the same meadow tiles are offered each time.
      if (util.hash(tx, ty) > MEADOW.share) continue
      const x = tx * 32 + 16
      const y = ty * 32 + 30
      if (!boxes.some(([x0, y0, x1, y1]) => util.inRect(x, y, [x0 - 32, y0 - 32, x1 + 32, y1 + 32])))
        add(tx, ty)
    }
  return [...spots.values()]
}

export const installers = [
  installer(
    'release0180',
    () => {
      join('resourceSpots', { resourcePoints })
    },
    1,
  ),
]
