import type { Point } from '../types'

/** Where the first item icons lie on their sheet: cells of 24 pixels, eight to a row. Later ones fill the rest. */
const ROWS = [
  'hoe can rod seed_radish seed_bokchoy seed_scallion seed_strawberry radish',
  'bokchoy scallion strawberry fish_crucian fish_loach fish_grass_carp fish_carp fish_catfish',
  'fish_minnow wood stone fiber tea_egg rice_ball',
  'iron_ingot fence_panel lantern_kit',
  'coarse_tea rice_wine herb_tea flour bamboo_shoot mushroom dragonfly cloth_bag',
  'basket bamboo_strip green_bamboo straw_cape granary_tag fair_flag iron_spade nails',
  'timber gate_board recipe woodbench_kit jiegao_kit ash compost manure',
  'mud seed_soybean soybean weed_bundle',
]
export const itemCells: Record<string, Point> = Object.fromEntries(
  ROWS.flatMap((row, y) => row.split(' ').map((id, x): [string, Point] => [id, [24 * x, 24 * y]])),
)
