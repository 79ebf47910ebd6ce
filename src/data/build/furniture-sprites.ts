/*
 * Builds the sprite entries for furniture, from compact rows of width, height, foot line, box and
 * look. The helpers `yard` and `lit` produce or extend such rows, `sprites` turns each group into
 * definitions, and the export merges the groups under the names used in the game. Pieces turned
 * crosswise get a second entry ending in `_v193`, either with its own picture or derived from the
 * first.
 */
import type { Layer } from '../merge'
import type { Manifest, Point, SpriteDef } from '../types'
import { type Row, sprites } from '../world/rows'

const flat = { flat: true } as const
/**
 * One row serves all four seasons of the flower stand, so a change of size here applies to each of
 * them.
 */
const stand: Row = [28, 48, 46, [8, 8]]
const couplet: Row = [14, 52, 51]
/** A yard piece fills its tiles: the foot stands in the lowest one on the left. */
const yard = (
  w: number,
  h: number,
  across: number,
  deep: number,
  frames?: number,
  footX = across > 1 ? 16 : w / 2,
): Row => [
  w,
  h,
  h - 2,
  [-14, deep > 1 ? -44 : -24, 32 * across - 18, 0],
  frames ? { frames, footX } : { footX },
]

/**
 * Adds a light to a row and keeps the rest of its look. For `furn_lantern_string`, `yard` gives 2
 * frames and a `footX` of 16, and both survive beside the light at 4, -24. The box falls back to
 * null because the look has to stay in fifth place.
 */
const lit = ([w, h, footY, box = null, look]: Row, ...flame: Point): Row => [
  ...([w, h, footY, box] as const),
  { ...look, light: [flame] },
]

const FURNITURE = { loads: 'furniture' } as const
const pieces = sprites(
  'v119/furn',
  {
    furn_scroll_art: [40, 56, 55],
    furn_bamboo_blind: [56, 48, 47],
    furn_red_lantern: lit([20, 40, 39], 0, -24),
    furn_screen: [80, 68, 66, [34, 8]],
    furn_scholar_desk: [64, 48, 46, [26, 8]],
    furn_antique_shelf: [56, 72, 70, [22, 8]],
    furn_round_chair: [40, 52, 50, [14, 8]],
    furn_incense_stand: [28, 44, 42, [8, 8]],
    furn_flower_stand_spring: stand,
    furn_flower_stand_summer: stand,
    furn_flower_stand_autumn: stand,
    furn_flower_stand_winter: stand,
    furn_rug_blue: [96, 56, 28, null, flat],
    furn_rug_red: [96, 56, 28, null, flat],
    furn_cat_bed_2: [64, 44, 40, [28, 28]],
    furn_cat_bed_3: [72, 56, 52, [28, 28]],
    furn_scratch_post: [24, 48, 46, [6, 8]],
    furn_yarn_ball: [16, 16, 15, null, flat],
    furn_fish_toy: [24, 12, 11, null, flat],
    furn_cat_bowls: [32, 16, 15, null, flat],
    furn_couplets_l: couplet,
    furn_couplets_r: couplet,
    furn_stone_table: yard(64, 48, 2, 1),
    furn_bonsai: yard(32, 44, 1, 1),
    furn_lotus_vat: yard(48, 44, 2, 1, undefined, 8),
    furn_drying_rack: yard(64, 56, 2, 1),
    furn_flower_trellis: yard(48, 64, 1, 2),
    furn_cat_tree: yard(40, 64, 1, 2),
    furn_millstone: yard(48, 36, 1, 1),
    furn_swing: yard(64, 80, 2, 3, 2),
    furn_windmill: yard(28, 56, 1, 2, 4),
    furn_yard_gate: yard(128, 72, 4, 2),
    furn_yard_wall: yard(32, 40, 1, 1),
    furn_koi_pond: yard(96, 64, 3, 2, 4),
    furn_pavilion: yard(96, 112, 3, 3),
    furn_lantern_string: lit(yard(32, 48, 1, 1, 2), 4, -24),
    furn_mugwort: yard(16, 32, 1, 1),
    furn_rabbit_lantern: lit(yard(24, 28, 1, 1), 0, -12),
    furn_osmanthus_pot: yard(36, 48, 1, 1),
    furn_chrysanthemum_pot: yard(32, 36, 1, 1),
  },
  FURNITURE,
)

/** Laid crosswise, these have a picture of their own. */
const endOn = sprites(
  'v193',
  {
    furn_stone_table_v: [32, 70, 68],
    furn_drying_rack_v: [32, 80, 78],
    furn_yard_gate_v: [64, 144, 142],
    furn_koi_pond_v: [64, 96, 94],
  },
  FURNITURE,
)
/** The others are mirrored about their middle. */
const mirrored = ({ w, foot, ...sprite }: SpriteDef): SpriteDef => ({ ...sprite, w, foot: [w / 2, foot[1]] })

/** The cat's bowl with a meal in it, from above. */
const bowls = sprites(
  'v118/cook',
  { bowl_fish: [32, 24, 22, null, flat], bowl_meat: [32, 24, 22, null, flat] },
  { version: '?v=1180', ...FURNITURE },
)

const rewards = sprites(
  'v190/home',
  {
    furn_chime_string: [16, 48, 47, null, { frames: 2 }],
    furn_cat_carving: [24, 24, 23],
    furn_dovecote: [40, 48, 47],
    furn_old_kite: [48, 40, 39],
    furn_old_nest: [48, 32, 31],
    furn_roof_lamp: lit([16, 40, 39, null, { frames: 2 }], 0, -26),
  },
  FURNITURE,
)

/**
 * Each yard piece of more than one tile has a `_v193` entry here; those of a single tile have
 * none. `mirrored` moves the foot to half the width: 24 for the lotus vat, 32 for the swing.
 */
export const furnitureSprites = {
  objects: {
    ...pieces,
    ...rewards,
    release_bowl_fish: bowls.bowl_fish,
    release_bowl_meat: bowls.bowl_meat,
    furn_stone_table_v193: endOn.furn_stone_table_v,
    furn_drying_rack_v193: endOn.furn_drying_rack_v,
    furn_yard_gate_v193: endOn.furn_yard_gate_v,
    furn_koi_pond_v193: endOn.furn_koi_pond_v,
    furn_lotus_vat_v193: mirrored(pieces.furn_lotus_vat),
    furn_swing_v193: mirrored(pieces.furn_swing),
    furn_flower_trellis_v193: mirrored(pieces.furn_flower_trellis),
    furn_cat_tree_v193: mirrored(pieces.furn_cat_tree),
    furn_windmill_v193: mirrored(pieces.furn_windmill),
    furn_pavilion_v193: mirrored(pieces.furn_pavilion),
  },
} satisfies Layer<Manifest>
