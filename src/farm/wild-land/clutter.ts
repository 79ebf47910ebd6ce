/*
 * Keeps twigs and stones on open grass, away from fence lines, soil and canals. It wraps the
 * search for litter spots, filters what that finds and offers more tiles when few are left. The
 * same search serves to move old litter once in a save, either at migration or just before the
 * farm loads, whichever first finds the state in use.
 */
import type { State } from '../../core/saves/state'
import { guard } from '../../core/guard'
import { beforeLoad } from '../../core/declare'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { DATA, MAPS } from '../../data'
import { G } from '../../game'
import type { Plot } from '../farm.types'
import { tileKey } from '../tiles'
import type { ResourceSpots } from './litter-spots'

type Spot = ReturnType<ResourceSpots['resourcePoints']>[number]

/** Tiles that litter keeps from fences, soil and canals, and how far it may lie from the first plot. */
const KEEP = 3
const FAR = 9
/**
 * With fewer spots than this, the whole yard is searched for more.
 */
const FEW = 6

/** The plots whose fences the yard once had. */
function fenceRects(S: State): Plot['rect'][] {
  // A missing or odd level counts as 0. Level 1 gives the second and third plots, and the first of
  // the two is the one that distance is measured from.
  const level = util.clamp(Number(S.farm.level) || 0, 0, 2)
  return G.farm.plots.slice(level, level + 2).map((plot) => plot.rect)
}
/** On either side of a fence line. */
export const nearFence = (tx: number, ty: number, rects: Plot['rect'][]): boolean =>
  rects.some(([x0, y0, x1, y1]) => {
    const within = (by: number): boolean => tx >= x0 - by && tx <= x1 + by && ty >= y0 - by && ty <= y1 + by
    // Inside the rectangle grown by 3 but outside the one shrunk by 4: a left edge at 10 rules out
    // columns 7 to 13, along the height of the plot.
    return within(KEEP) && !within(-KEEP - 1)
  })
function nearSoil(tx: number, ty: number, S: State): boolean {
  const { soil, canal } = S.farm
  for (let y = ty - KEEP; y <= ty + KEEP; y++)
    for (let x = tx - KEEP; x <= tx + KEEP; x++) {
      const key = tileKey(x, y)
      if (soil[key] || canal[key]) return true
    }
  return false
}
export function okSpot(tx: number, ty: number, S: State, rects: Plot['rect'][]): boolean {
  // Without a plot to measure from, no tile will do.
  if (!rects[0]) return false
  const [x0, y0, x1, y1] = rects[0]
  if (MAPS.farm!.types[ty]?.[tx] !== 'G') return false
  if (tx < x0 - FAR || tx > x1 + FAR || ty < y0 - FAR || ty > y1 + FAR) return false
  return !nearFence(tx, ty, rects) && !nearSoil(tx, ty, S)
}

const inOpenGrass =
  (prev: ResourceSpots['resourcePoints']): ResourceSpots['resourcePoints'] =>
  (type, points) => {
    const rects = fenceRects(G.S)
    // Keyed by tile, so a spot found twice stays one; old places keep their lead in the order.
    const kept = new Map<string, Spot>()
    const keep = (spots: Spot[]): void => {
      for (const spot of spots) {
        const [tx, ty] = spot
        if (okSpot(tx, ty, G.S, rects)) kept.set(tileKey(tx, ty), spot)
      }
    }
    keep(prev(type, points))
    if (kept.size < FEW) {
      const more: Spot[] = []
      const rows = MAPS.farm!.types
      for (let y = 4; y < rows.length - 4; y++)
        for (let x = 4; x < rows[y]!.length - 4; x++)
          if (util.hash(x * 3 + 1, y * 5 + 2) <= 0.1 && !kept.has(tileKey(x, y)) && okSpot(x, y, G.S, rects))
            more.push([x, y, type])
      // The new tiles go through the wrapped search as well, so its own rules hold for them too.
      keep(prev(type, more))
    }
    return [...kept.values()]
  }

/** Once a save: twigs and stones that lie in the way of the fields move to open grass. */
function relocate(S: State): void {
  // The search for spots reads G.S, so another state can't be handled here.
  if (S !== G.S || !Array.isArray(S.farm?.debris) || S.flags?.debris190) return
  S.flags ??= {}
  const rects = fenceRects(S)
  const { debris } = S.farm
  const inTheWay = debris.filter((d) => (d.t === 'twig' || d.t === 'stone') && !okSpot(d.tx, d.ty, S, rects))
  for (const d of inTheWay) {
    // Built anew for each piece, so that two can't be moved to the same tile.
    const taken = new Set(debris.map((other) => tileKey(other.tx, other.ty)))
    // the wild land is laid next, and is the same in every game
    const free = G.resourceSpots
      .resourcePoints(d.t, [])
      .filter(([tx, ty]) => !taken.has(tileKey(tx, ty)) && ty < DATA.v192.wild.y0)
    // With no free tile the piece stays where it is, and the flag below is set all the same.
    if (free.length) [d.tx, d.ty] = util.pick(free)
  }
  S.flags.debris190 = 1
}

export const installers = [
  installer('v190_debris', (u) => {
    u.extend('resourceSpots', 'resourcePoints', inOpenGrass)
    u.extend('hooks', 'migrate', (prev) => (old) => {
      const S = prev(old)
      guard('old clutter', () => relocate(S))
      return S
    })
    // A state that wasn't yet G.S at migration gets its turn here; for one already done, the flag
    // ends the call at once.
    beforeLoad(u, 'farm', 'old clutter', () => G.S && relocate(G.S))
  }),
]
