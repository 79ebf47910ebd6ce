/*
 * Paints undergrowth over the grass around the debris in the southern rows of the farm. The tiles
 * are baked into canvases of 16 by 16 tiles, and a frame then only copies the canvases in view.
 * `landDirty` raises counters, and `drawLand` bakes a canvas again when the counters it was baked
 * with differ from the current ones. `drawLand` also compares the debris list with the one last
 * counted, and so notices changes that nobody reported. `dropChunks` releases the canvases.
 */
import { MANIFEST } from '../../data'
import { G } from '../../game'
import type { Ctx } from '../../core/core.types'
import type { State } from '../../core/saves/state'
import { recolour } from '../../effects/winter/recolour'
import { isWinter } from '../../effects/winter/snow'
import { free, surface } from '../../world/ground/surfaces'
import type { World } from '../../world/world.types'
import { tileOf } from '../tiles'
import { wildHash } from './wild-land'

const TILES = 16
/**
 * One spare tile on each side, 576 pixels in all, takes the pictures that are shifted over the
 * chunk's edge; the largest shift is 21 pixels.
 */
const SIDE = (TILES + 2) * 32
/** The row above the wild land and all rows below show the overlay. */
const FIRST_ROW = 43
const LAST_ROW = 56

interface Chunk {
  cv: HTMLCanvasElement
  paint: Ctx
  /**
   * The value of `version` at the last bake. A new chunk has -1, which `version` never takes, so
   * its first draw bakes it.
   */
  all: number
  own: number
}
const chunks = new Map<string, Chunk>()
const versions = new Map<string, number>()
let version = 0
/** A tile was marked since the last draw, so that only its chunks need baking. */
let marked = false
let tiles = new Set<string>()
/**
 * The array itself is kept beside its length, since a replaced list may happen to be as long as
 * the old one.
 */
let countedIn: State['farm']['debris'] | null = null
let counted = -1
/** In winter the undergrowth is as dry as the weeds in it. */
let dry: HTMLCanvasElement | null = null

/**
 * Without a tile every chunk becomes stale. With one, the chunks of its neighbours do too, because
 * debris spreads undergrowth one tile around: tile 16,50 touches chunks 0,3 and 1,3.
 */
export function landDirty(tx?: number, ty?: number): void {
  if (tx === undefined || ty === undefined) {
    version++
    return
  }
  marked = true
  const near = new Set<string>()
  for (let dy = -1; dy <= 1; dy++)
    for (let dx = -1; dx <= 1; dx++)
      near.add(`${Math.floor((tx + dx) / TILES)},${Math.floor((ty + dy) / TILES)}`)
  for (const key of near) versions.set(key, (versions.get(key) ?? 0) + 1)
}

/** Gives the baked ground back; called by every map load. */
export function dropChunks(): void {
  version++
  for (const { cv } of chunks.values()) free(cv)
  chunks.clear()
  versions.clear()
  if (dry) free(dry)
  dry = null
}

function findWildTiles(): void {
  tiles = new Set()
  for (const d of G.S.farm.debris) {
    if (d.ty < FIRST_ROW) continue
    for (let dy = -1; dy <= 1; dy++) for (let dx = -1; dx <= 1; dx++) tiles.add(`${d.tx + dx},${d.ty + dy}`)
  }
  counted = G.S.farm.debris.length
  countedIn = G.S.farm.debris
  G.yard.wildDirty = false
}

function bake(ctx: Ctx, cx: number, cy: number, sheet: CanvasImageSource, world: World): void {
  ctx.clearRect(0, 0, SIDE, SIDE)
  const cell = (v: number, x: number, y: number): void =>
    ctx.drawImage(sheet, v * 32, 0, 32, 32, x, y, 32, 32)
  for (const key of tiles) {
    const [tx, ty] = tileOf(key)
    if (Math.floor(tx / TILES) !== cx || Math.floor(ty / TILES) !== cy) continue
    if (G.S.farm.soil[key] || G.yardLayout.pathAt(tx, ty) || world.map!.types[ty]?.[tx] !== 'G') continue
    // The hash depends on tile and salt alone, so a new bake gives each tile the same picture and
    // shift.
    const v = Math.floor(4 * wildHash(tx, ty, 4)) % 4
    const ox = Math.round(14 * (wildHash(tx, ty, 5) - 0.5))
    const oy = Math.round(10 * (wildHash(tx, ty, 6) - 0.5))
    // The added 1 skips the spare tile: tile 16 in chunk 1 starts at pixel 32.
    const x = 32 * (tx - cx * TILES + 1)
    const y = 32 * (ty - cy * TILES + 1)
    cell(v, x + ox, y + oy)
    if (wildHash(tx, ty, 7) < 0.55) cell((v + 2) % 4, x + 14 - ox, y + 12 - oy)
  }
}

export function drawLand(ctx: Ctx, world: World, tx0: number, ty0: number, tx1: number, ty1: number): void {
  const onlyMarked = marked
  marked = false
  const sheet = G.assets.img[MANIFEST.farm.wildGround.sheet]
  if (world.id !== 'farm' || !sheet || !G.S) return
  const { debris } = G.S.farm
  if (G.yard.wildDirty || debris.length !== counted || debris !== countedIn) {
    findWildTiles()
    // After a mark, `landDirty` has already raised the chunks concerned. Otherwise it is unknown
    // which tiles changed, so all chunks become stale.
    if (!onlyMarked) version++
  }
  const y0 = Math.max(ty0, FIRST_ROW)
  const y1 = Math.min(ty1, LAST_ROW)
  if (y1 < y0) return
  for (let cy = Math.floor(y0 / TILES); cy <= Math.floor(y1 / TILES); cy++)
    for (let cx = Math.max(0, Math.floor(tx0 / TILES)); cx <= Math.floor(tx1 / TILES); cx++) {
      const key = `${cx},${cy}`
      const own = versions.get(key) ?? 0
      let chunk = chunks.get(key)
      if (!chunk) {
        const [cv, paint] = surface(SIDE, SIDE)
        chunk = { cv, paint, all: -1, own }
        chunks.set(key, chunk)
      }
      if (chunk.all !== version || chunk.own !== own) {
        // The dry sheet is made at the first winter bake and kept until `dropChunks`.
        bake(chunk.paint, cx, cy, isWinter() ? (dry ??= recolour(sheet, 'dry', true, false)) : sheet, world)
        chunk.all = version
        chunk.own = own
      }
      ctx.drawImage(chunk.cv, 32 * (cx * TILES - 1), 32 * (cy * TILES - 1))
    }
}
