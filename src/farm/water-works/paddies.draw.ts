/*
 * Paints the farm's paddies in three layers: the wet or dry surface, then the banks, then the
 * frogs. The surface pass also collects the frogs, which have to wait until the banks are drawn so
 * that these do not cover them.
 */
import { WINTER } from '../../data/seasons'
import { util } from '../../core/util'
import { MANIFEST } from '../../data'
import type { Soil } from '../../core/saves/state'
import { G } from '../../game'
import { SIDES } from './canals'
import { TileBlocks, TileLooks } from '../../world/tile-blocks'
import type { Yard } from '../farm.types'
import { tileKey } from '../tiles'

const paddies = new TileLooks<Soil>(16, 8)
const banks = new TileBlocks<number>(16, 4)

export const drawPaddy: Yard['drawPaddy'] = (ctx, world, tx0, ty0, tx1, ty1) => {
  const { paddyWater, paddyDry, paddyEdge, paddyFrog } = MANIFEST.farm
  const water = G.assets.img[paddyWater.sheet]
  const dry = G.assets.img[paddyDry.sheet]
  const edge = G.assets.img[paddyEdge.sheet]
  const frog = G.assets.img[paddyFrog.sheet]
  // The frog sheet is not required here: without it only the frogs are left out.
  if (world.id !== 'farm' || !water || !dry || !edge) return
  const { soil } = G.S.farm
  const shimmer = Math.floor(world.time * 3) % 4
  const frogs: [sx: number, x: number, y: number][] = []
  const flooded = (tx: number, ty: number): Soil | undefined => {
    const tile = soil[tileKey(tx, ty)]
    return tile?.paddy ? tile : undefined
  }
  paddies.each([tx0, ty0, tx1, ty1], flooded, (tile, tx, ty) => {
    const x = tx * 32
    const y = ty * 32
    if (tile.wet) ctx.drawImage(water, shimmer * 32, 0, 32, 32, x, y, 32, 32)
    else ctx.drawImage(dry, x, y)
    // The hash depends on the tile alone, so the same few tiles have a frog on every frame.
    if (!tile.wet || G.S.season === WINTER || util.hash1(tx * 13 + 7, ty * 5 + 1) <= 0.93) return
    const h = util.hash1(tx + 3, ty * 11)
    // The tile's hash shifts the phase, so frogs do not leap in step: 0.25 puts one two pictures
    // ahead.
    const leap = Math.floor(world.time * 1.6 + h * 8) % 4
    frogs.push([leap * 16, x + 8 + Math.round(h * 4), y + 8 + Math.round(h * 3)])
  })

  const look = (tx: number, ty: number): number | undefined => {
    if (!soil[tileKey(tx, ty)]?.paddy) return undefined
    let m = 0
    // A lone paddy gives 0, which is a look of its own, unlike undefined for no paddy. Neighbours
    // north and west give 9, the picture in column 1, row 2.
    for (const [dx, dy, bit] of SIDES) if (soil[tileKey(tx + dx, ty + dy)]?.paddy) m |= bit
    return m
  }
  banks.drawAll(ctx, [tx0, ty0, tx1, ty1], look, (on, m, x, y) =>
    on.drawImage(edge, (m % 4) * 32, Math.floor(m / 4) * 32, 32, 32, x, y, 32, 32),
  )
  if (frog) for (const [sx, x, y] of frogs) ctx.drawImage(frog, sx, 0, 16, 16, x, y, 16, 16)
}
