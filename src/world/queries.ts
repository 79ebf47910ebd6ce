/*
 * Answers questions about the loaded map: what blocks, what lies underfoot, what can be used or
 * dug, and how much water is near. Answers come from `G.world` at the time of the call, so one set
 * of functions serves whichever map is loaded. Collision tests look up entities through the tile
 * buckets, while `actAt` walks the usable things. The one state kept here is the last result of
 * `waterNear`.
 */
import type { Rect } from '../core/util'
import type { MapDef } from '../data/types'
import { tileKey } from '../farm/tiles'
import { G } from '../game'
import { usableThings } from './things'
import type { Entity, Surface, World } from './world.types'

const SURFACES: Record<string, Surface> = {
  G: 'grass',
  F: 'grass',
  D: 'dirt',
  P: 'dirt',
  K: 'dirt',
  S: 'stone',
  B: 'wood',
  I: 'wood',
}
/** Reached only close to its own box, so that a fence doesn't answer for the bed behind it. */
export const isNarrow = ({ act }: Entity): boolean => act === 'placedobj'

const tileOf = (v: number): number => Math.floor(v / 32)
/**
 * Right and bottom edges are exclusive: a box ending at 64 reaches tile 1, where `tileOf` would
 * say 2 and make it collide with a neighbour it merely touches.
 */
const lastTile = (v: number): number => Math.floor((v - 0.01) / 32)

/** What the rest of the game asks the loaded map. */
export function queries() {
  let near: {
    map: MapDef | null
    r: number
    x0: number
    y0: number
    x1: number
    y1: number
    share: number
  } | null = null
  const bucket = (tx: number, ty: number): Entity[] | undefined => G.world.buckets[tileKey(tx, ty)]

  return {
    inBounds: (tx, ty) => {
      const map = G.world.map!
      return tx >= 0 && ty >= 0 && tx < map.w && ty < map.h
    },
    // Beyond the map all is solid but nothing is water. The bounds test must come first, as the
    // row lookup has no guard of its own.
    tileSolid: (tx, ty) => !G.world.inBounds(tx, ty) || G.world.solid[ty]![tx]!,
    isWater: (tx, ty) => G.world.inBounds(tx, ty) && G.world.water[ty]![tx]!,
    // Unlisted letters and points off the map count as grass.
    surface: (px, py) => SURFACES[G.world.map!.types[tileOf(py)]?.[tileOf(px)] ?? ''] ?? 'grass',

    rectBlocked: (r: Rect, ignore) => {
      const W = G.world
      for (let ty = tileOf(r[1]); ty <= lastTile(r[3]); ty++)
        for (let tx = tileOf(r[0]); tx <= lastTile(r[2]); tx++) {
          if (W.tileSolid(tx, ty)) return true
          for (const e of bucket(tx, ty) ?? []) if (e !== ignore && G.util.rectHit(e.rect!, r)) return true
        }
      return false
    },

    entAtTile: (tx, ty) =>
      bucket(tx, ty)?.find((e) => e.kind === 'debris' && e.tx === tx && e.ty === ty) ?? null,

    tileHasBlocker: (tx, ty) => {
      // The tile less 4 pixels on each side, so a box jutting 3 pixels in from next door doesn't
      // block it.
      const inner: Rect = [tx * 32 + 4, ty * 32 + 4, tx * 32 + 28, ty * 32 + 28]
      return bucket(tx, ty)?.some((e) => G.util.rectHit(e.rect!, inner)) ?? false
    },

    actAt: (px, py) => {
      let best: Entity | null = null
      let least = 1e9
      for (const e of usableThings()) {
        if (!e.act || !e.rect) continue
        const { 0: x0, 1: y0, 2: x1, 3: y1 } = e.rect // asked on every frame: a list pattern would make an iterator
        const cx = (x0 + x1) / 2
        const cy = (y0 + y1) / 2
        const narrow = isNarrow(e)
        // Half the width plus a margin: a 64-pixel thing reaches 48 from its centre, a 20-pixel
        // one 40 because of the minimum of 48, and a narrow one of 20 only 18.
        const reachX = narrow ? (x1 - x0) / 2 + 8 : Math.max(x1 - x0, 48) / 2 + 16
        const reachY = narrow ? (y1 - y0) / 2 + 8 : Math.max(y1 - y0, 48) / 2 + 16
        const dx = Math.abs(cx - px)
        const dy = Math.abs(cy - py)
        // Nearness is the sum of both distances between centres; on a tie the earlier thing stays.
        if (dx > reachX || dy > reachY || dx + dy >= least) continue
        best = e
        least = dx + dy
      }
      return best
    },

    // Off the farm, the areas are in tiles with exclusive far edges; a map without any can't be
    // dug.
    diggable: (tx, ty) =>
      G.world.id === 'farm'
        ? G.farm.owned(tx, ty)
        : (G.world.map!.diggable ?? []).some(
            ([x0, y0, x1, y1]) => tx >= x0 && tx < x1 && ty >= y0 && ty < y1,
          ),

    waterNear: (px, py, r) => {
      const W = G.world
      const x0 = tileOf(px - r)
      const y0 = tileOf(py - r)
      const x1 = tileOf(px + r)
      const y1 = tileOf(py + r)
      // The sound mix asks on every frame, mostly for the same tiles.
      if (
        near &&
        near.map === W.map &&
        near.r === r &&
        near.x0 === x0 &&
        near.y0 === y0 &&
        near.x1 === x1 &&
        near.y1 === y1
      )
        return near.share
      let wet = 0
      let all = 0
      // Every second tile is sampled: for px = 100 and r = 64 the columns are 1, 3 and 5. Tiles
      // off the map count as dry, which lowers the share near an edge.
      for (let ty = y0; ty <= y1; ty += 2)
        for (let tx = x0; tx <= x1; tx += 2) {
          all++
          if (W.isWater(tx, ty)) wet++
        }
      near = { map: W.map, r, x0, y0, x1, y1, share: wet / all }
      return near.share
    },
  } satisfies Partial<World>
}
