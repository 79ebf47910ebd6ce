import type { Layer } from '../merge'
import type { Manifest } from '../types'
import { type Row, sprites } from '../world/rows'

const YARD = { loads: 'farm' } as const
const crate: Row = [40, 36, 34, [16, 12]]
const barrel: Row = [32, 40, 38, [11, 10]]
const mill: Row = [48, 40, 38, [18, 14]]
/** The village's fields have them too. */
const scarecrow: Row = [48, 64, 60, [8, 8]]
/** Walls and flowerbeds fill their tile. */
const TILE = [-15, -31, 15, 1] as const

const pieces = sprites(
  'v192',
  {
    crate_closed: crate,
    crate_open: crate,
    well_stone: [72, 92, 86, [-28, -26, 28, 2]],
    rain_barrel: barrel,
    stone_mill: mill,
    scarecrow,
    drying_rack: [64, 48, 46, [28, 10]],
  },
  YARD,
)
const turned = sprites(
  'v193',
  {
    crate_closed_v: crate,
    crate_open_v: crate,
    rain_barrel_v: barrel,
    stone_mill_v: mill,
    scarecrow_v: scarecrow,
    drying_rack_v: [32, 80, 78, [10, 58]],
    canal_bridge_h: [32, 64, 64, null, { flat: true }],
    canal_bridge_v: [64, 32, 32, null, { flat: true }],
    fence_stone_h: [32, 20, 18, TILE],
    fence_stone_v: [16, 44, 42, TILE],
  },
  YARD,
)
/** By the sides where the bed goes on: 1 above, 2 right, 4 below, 8 left. */
const flowerbeds = Object.fromEntries(
  Array.from({ length: 16 }, (_, mask) => {
    const key = `flowerbed_${String(mask).padStart(2, '0')}`
    return [`flowerbed206_${mask}`, sprites('v206', { [key]: [32, 40, 38, TILE] }, YARD)[key]!]
  }),
)

/** What the cat makes and lays in the yard. */
export const yardPieces = {
  objects: {
    ...pieces,
    ...turned,
    ...flowerbeds,
    well_stone_v: { ...pieces.well_stone, collide: [-15, -58, 15, 0] },
  },
  // 4 × 4 cells, by the same sides
  later: [
    { loads: 'farm', pictures: ['dirt', 'stone', 'plank'].map((path) => `assets/v192/path_${path}.webp`) },
  ],
} satisfies Layer<Manifest>
