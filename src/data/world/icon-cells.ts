/*
 * Works out where each listed item's icon sits on the sheet from its place in a text grid. BLOCKS
 * pairs a starting row with a list of ids, and `itemCells` counts through each list, eight to a
 * row, to map an id to the left and top pixel of its cell. Line breaks in the lists carry no
 * meaning, only the order does: an id put in the middle shifts those after it in its block, while
 * one that replaces a dot shifts none. A block must end before the next one's first row, or two
 * items share a cell.
 */
import type { Point } from '../types'

/** Where item icons lie on their sheet: cells of 24 pixels, eight to a row; a dot leaves one free. Items that are
 *  not listed fill the free cells. */
const BLOCKS: [firstRow: number, ids: string][] = [
  [
    0,
    `hoe can rod seed_radish seed_bokchoy seed_scallion seed_strawberry radish
    bokchoy scallion strawberry fish_crucian fish_loach fish_grass_carp fish_carp fish_catfish
    fish_minnow wood stone fiber tea_egg rice_ball . .
    iron_ingot fence_panel lantern_kit . . . . .
    coarse_tea rice_wine herb_tea flour bamboo_shoot mushroom dragonfly cloth_bag
    basket bamboo_strip green_bamboo straw_cape granary_tag fair_flag iron_spade nails
    timber gate_board recipe woodbench_kit jiegao_kit ash compost manure
    mud seed_soybean soybean weed_bundle . . . .
    seed_cucumber seed_eggplant seed_cowpea seed_watermelon seed_millet seed_napa seed_pumpkin seed_taro
    seed_buckwheat seed_wheat seed_rapeseed seed_spinach cucumber eggplant cowpea watermelon
    millet napa pumpkin taro buckwheat wheat rapeseed spinach
    tea_leaf tea_ming tea_yu osmanthus winter_shoot fish_mandarin fish_black straw_mat
    cooltea solstice_noodle tangyuan couplet`,
  ],
  [
    13,
    `copper_machete iron_machete bamboo_staff pine_torch bronze_gong bamboo_whistle detox_herbs ointment
    resin wild_tea chestnut shiitake pine_milk_cap red_toadstool huangjing honeysuckle
    plantain honey hawthorn pine_timber copper_pick iron_pick steel_pick steel_machete
    iron_hoe steel_hoe steel_spade iron_axe coal copper_ore iron_ore silver_ore
    crystal jade gold_dust copper_ingot silver_ingot steel_ingot charcoal lamp_oil
    oil_lamp fire_striker miasma_tea mine_prop pelt tile_shard rusty_pick coin_a
    coin_b coin_c celadon_shard white_porcelain painted_shard rubbing_tiger rubbing_floral bamboo_slips
    paper_scroll miner_tag old_lamp ledger copper_whistle bronze_bell broken_censer wood_deity
    offering_tablet whetstone iron_prop iron_chain incense`,
  ],
  [
    22,
    `furn_scroll_art furn_bamboo_blind furn_red_lantern furn_screen
    furn_scholar_desk furn_antique_shelf furn_round_chair furn_incense_stand
    furn_flower_stand furn_rug_blue furn_rug_red furn_cat_bed_2
    furn_cat_bed_3 furn_scratch_post furn_yarn_ball furn_fish_toy
    furn_cat_bowls furn_stone_table furn_bonsai furn_lotus_vat
    furn_drying_rack furn_flower_trellis furn_cat_tree furn_millstone
    furn_swing furn_windmill furn_yard_gate furn_yard_wall
    furn_koi_pond furn_pavilion furn_couplets furn_lantern_string
    furn_mugwort furn_rabbit_lantern furn_osmanthus_pot furn_chrysanthemum_pot
    apricot chicken_bits cm_bone cm_chicken
    cm_dried cm_fish cm_meat cm_mix cm_stew cm_yolk . egg_yolk
    fish_bone jujube meat_mince peach persimmon`,
  ],
  [
    29,
    `dried_fish baiyu zijie jingua seed_baiyu seed_zijie seed_jingua wind_chime
    letter_red gui_cake qingtuan tanghua cargo_grain cargo_veg cargo_box`,
  ],
  [
    32,
    `seed_rice rice rice_clean pc_fence pc_fence_stone pc_path_dirt pc_path_stone pc_path_plank
    pc_crate pc_well_stone pc_bridge pc_rain_barrel pc_stone_mill pc_scarecrow pc_flowerbed pc_drying_rack`,
  ],
]
/**
 * For example, jade has index 33 in the block that starts at row 13: column 33 % 8 = 1 and row 13
 * + 4 = 17 give [24, 408]. Dots are filtered out after the positions are counted; dropping them
 * earlier would close the gaps and shift what follows. The lists start and end right at an id,
 * because white space at either end would split off an empty id that takes a cell. An id listed
 * twice keeps its last place.
 */
export const itemCells: Record<string, Point> = Object.fromEntries(
  BLOCKS.flatMap(([row, ids]) =>
    ids
      .split(/\s+/)
      .map((id, i): [string, Point] => [id, [24 * (i % 8), 24 * (row + Math.floor(i / 8))]])
      .filter(([id]) => id !== '.'),
  ),
)
