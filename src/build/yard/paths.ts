/*
 * Draws the paths laid on the farm and tells which surface a foot stands on there. For drawing,
 * each path tile is packed into one number by look and unpacked again by paint; both are handed to
 * the shared TileBlocks. Surface queries skip that number and ask the yard layout directly, then
 * fall back to the world's own answer.
 */
import { installer } from '../../core/units'
import type { Ctx } from '../../core/core.types'
import type { Surface } from '../../world/world.types'
import { TileBlocks } from '../../world/tile-blocks'
import { G } from '../../game'
import { maskOf } from './fence-sprites'

interface Material {
  id: string
  surface: Surface
  /** Laid on the ground, it throws a narrow shadow and has a light and a dark edge. */
  edge?: readonly [shadow: string, light: string, dark: string]
}
const MATERIALS: readonly Material[] = [
  { id: 'path_dirt', surface: 'dirt' },
  {
    id: 'path_stone',
    surface: 'stone',
    edge: ['rgba(31, 35, 31, 0.24)', 'rgba(255, 248, 224, 0.17)', 'rgba(38, 42, 38, 0.18)'],
  },
  {
    id: 'path_plank',
    surface: 'wood',
    edge: ['rgba(48, 34, 22, 0.21)', 'rgba(255, 238, 194, 0.14)', 'rgba(58, 40, 25, 0.16)'],
  },
]
/**
 * Bits of the neighbour mask. A set bit means that the same path goes on past that side.
 */
const [ABOVE, RIGHT, BELOW, LEFT] = [1, 2, 4, 8]
const pictureOf = ({ id }: Material) => G.assets.img[`assets/v192/${id}.webp`]

const blocks = new TileBlocks<number>(16, 4, { x: 1, top: 1, bottom: 1 })

/** A path tile as a number: its material, and the sides on which the same one goes on. */
function look(tx: number, ty: number): number | undefined {
  const id = G.yardLayout.pathAt(tx, ty)
  if (!id) return undefined
  const material = MATERIALS.findIndex((one) => one.id === id)
  // A material without its picture counts as no path, so paint can rely on the picture being
  // there.
  if (material < 0 || !pictureOf(MATERIALS[material]!)) return undefined
  // path_stone has index 1; with the same path to its right and left the mask is 2 + 8 = 10, so
  // the tile is 26. In paint 26 >> 4 gives 1 and 26 & 15 gives 10.
  return material * 16 + maskOf(tx, ty, (x, y) => G.yardLayout.pathAt(x, y) === id)
}
function paint(ctx: Ctx, tile: number, x: number, y: number): void {
  const material = MATERIALS[tile >> 4]!
  const mask = tile & 15
  const open = (side: number, colour: string, ...[dx, dy, w, h]: [number, number, number, number]): void => {
    if (mask & side) return
    ctx.fillStyle = colour
    ctx.fillRect(x + dx, y + dy, w, h)
  }
  const [shadow, light, dark] = material.edge ?? []
  if (shadow) {
    // Shadows go down before the picture, which is drawn over their inner pixel; one pixel sticks
    // out past the tile.
    open(BELOW, shadow, 1, 31, 31, 2)
    open(RIGHT, shadow, 31, 1, 2, 31)
    open(LEFT, shadow, -1, 2, 2, 29)
    open(ABOVE, shadow, 2, -1, 29, 2)
  }
  // The picture is a sheet of four by four tiles. Mask 10 reads column 2, row 2, so from 64, 64.
  ctx.drawImage(pictureOf(material)!, (mask & 3) * 32, (mask >> 2) * 32, 32, 32, x, y, 32, 32)
  if (!light || !dark) return
  open(ABOVE, light, 2, 0, 28, 1)
  open(LEFT, light, 0, 2, 1, 28)
  open(BELOW, dark, 2, 30, 28, 1)
  open(RIGHT, dark, 30, 2, 1, 28)
}

/** What lies under a foot; one on the very edge of a tile still stands on it. */
function laidUnder(px: number, py: number): Surface | undefined {
  const tx = Math.floor(px / 32)
  // The exact spot goes first, then two pixels up and down. At y 193 row 6 may be bare, but 191
  // still finds the path in row 5.
  for (const y of [py, py - 2, py + 2]) {
    const ty = Math.floor(y / 32)
    if (G.yardLayout.pieceAt(tx, ty)?.id === 'bridge') return 'wood'
    const path = G.yardLayout.pathAt(tx, ty)
    if (path) return MATERIALS.find(({ id }) => id === path)?.surface
  }
  return undefined
}

export const installers = [
  installer(
    'v192_build',
    (u) => {
      u.extend('yard', 'drawMore', (prev) => (ctx, world, ...tiles) => {
        prev(ctx, world, ...tiles)
        if (world.id === 'farm') blocks.drawAll(ctx, tiles, look, paint)
      })
      u.extend('world', 'surface', (prev) => (px, py) => {
        const laid = G.world.id === 'farm' && laidUnder(px, py)
        return laid || prev(px, py)
      })
    },
    2,
  ),
]
