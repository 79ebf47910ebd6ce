/*
 * Joins three sets of sprites, one per picture folder, into a single record. They are spread one
 * after another, so a key used in two folders would keep only the later sprite. The rows up front
 * serve pictures that share their measures, and `sprites` derives paths and collision boxes from
 * them.
 */
import { type Row, sprites } from './rows'

/**
 * Without `as const` the value would widen to boolean, which the row's type refuses.
 */
const TREE = { top: true } as const
/**
 * The picture is 104 wide but only 44 of it blocks, so one can walk behind the leaves.
 */
const bamboo: Row = [104, 160, 153, [-22, -10, 22, 2], TREE]
/**
 * Becomes the box [-18, -10, 18, 0], 36 of the picture's 52 pixels.
 */
const bush: Row = [52, 44, 40, [18, 10]]
/**
 * A whole box, as it reaches 2 pixels below the foot point, which a pair of half width and depth
 * can't express.
 */
const weed: Row = [32, 30, 29, [-12, -10, 12, 2]]
/**
 * Blocks its full width, so rails set end to end leave no gap: rail(3) is 96 wide with the box
 * [-48, -6, 48, 0].
 */
const rail = (tiles: number): Row => [32 * tiles, 30, 28, [16 * tiles, 6]]

/** The cabin, what grows and lies in the yard, and the first furniture. */
export const yardSprites = {
  ...sprites('tiles/building', {
    house: [
      192,
      176,
      174,
      [-88, -94, 88, -8],
      {
        top: true,
        light: [
          [-58, -52],
          [58, -52],
        ],
      },
    ],
    stall: [112, 96, 92, [44, 16], { top: true }],
    counter: [64, 40, 38, [30, 14]],
    well: [64, 74, 71, [26, 22]],
    ship_box: [48, 44, 42, [20, 16]],
    lantern: [28, 56, 54, [9, 8], { light: [[0, -30]] }],
    signpost: [40, 50, 48, [10, 8]],
    board: [72, 60, 58, [30, 8]],
    fence_h: [32, 36, 34, [16, 8]],
    fence_v: [12, 44, 42, [4, 32]],
    rail3: rail(3),
    rail5: rail(5),
    rail7: rail(7),
    forge: [112, 79, 78, [52, 26], { top: true, light: [[-27, -31]] }],
    forge_site: [112, 79, 78, [44, 20]],
    woodrack: [104, 76, 73, [46, 22], { top: true }],
    woodrack_site: [104, 76, 73, [38, 16]],
    // stands inside the tea shed, between its posts
    tea_corner: [88, 56, 53, [36, 16], { light: [[30, -9]] }],
    tea_corner_site: [88, 56, 53, [30, 12]],
  }),
  ...sprites('tiles/nature', {
    tree_big: [176, 208, 202, [-14, -12, 14, 2], TREE],
    tree_peach: [128, 136, 130, [-11, -9, 11, 2], TREE],
    tree_osm: [132, 156, 150, [-12, -10, 12, 2], TREE],
    bamboo0: bamboo,
    bamboo1: bamboo,
    bamboo2: bamboo,
    bush,
    bush_flower: bush,
    tea_bush: [40, 36, 32, [15, 8]],
    rock_big: [68, 54, 51, [28, 18]],
    rock: [36, 30, 27, [14, 10]],
    weed0: weed,
    weed1: weed,
    weed2: weed,
    stone: [32, 26, 25, [-12, -10, 12, 2]],
    twig: [32, 24, 22, [-12, -10, 12, 2]],
  }),
  ...sprites('tiles/furniture', {
    cat_bed: [52, 38, 35, [22, 18]],
    low_table: [60, 40, 36, [26, 16]],
    chest: [40, 36, 33, [18, 16]],
    cabinet: [52, 72, 69, [24, 26]],
    lamp: [26, 60, 57, [7, 6], { light: [[0, -42]] }],
    rug: [96, 56, 28, null, { flat: true }],
  }),
}
