import type { Point } from '../types'
import { type Row, sprites } from './rows'

const ROOF = { top: true } as const
const house = (w: number, base: number, ...windows: Point[]): Row => [
  w,
  176,
  169,
  [base, 80],
  { top: true, light: windows },
]
const wall: Row = [32, 46, 45, [16, 10], ROOF]
const pot: Row = [22, 32, 30, [8, 7]]
const plant: Row = [28, 30, 28]
const critter = (w: number, h: number): Row => [w, h, h - 1, null, { frames: 2 }]

/** Houses, courtyards, trades and animals of the village. */
export const villageSprites = sprites('tiles/village', {
  vh_zhou: house(208, 92, [-53, -44], [49, -44]),
  vh_tian: house(192, 86, [-56, -39], [55, -39]),
  vh_chen: house(176, 78, [-37, -46], [37, -46]),
  vh_school: house(240, 108, [-75, -39], [58, -39]),
  vh_mill: house(176, 78, [-36, -38], [33, -38]),
  v_wine: [
    160,
    144,
    138,
    [68, 44],
    {
      top: true,
      light: [
        [-28, -38],
        [28, -38],
      ],
    },
  ],

  // Open sheds block only where a map sets blockers under their front posts: 47 px to either side of the foot
  // point; under the small one 13 px to the left and 32 px to the right.
  v_shed: [128, 118, 113, null, ROOF],
  v_shed_s: [80, 96, 92, null, { top: true, footX: 31 }],
  v_granary: [112, 136, 130, [46, 40], ROOF],
  v_shrine: [72, 104, 99, [30, 26], { top: true, light: [[0, -40]] }],
  v_wheel: [72, 72, 70, [14, 12], { frames: 4, sink: 14 }],
  v_millrace: [194, 20, 19, null, { flat: true }],

  v_bench: [48, 40, 38, [20, 12]],
  v_logs: [56, 38, 36, [24, 14]],
  v_sawhorse: [48, 30, 28, [20, 8]],
  v_baskets: [64, 56, 53, [26, 10]],
  v_herbbed: [64, 30, 29],
  v_herbspot: [24, 22, 20],
  v_grainmat: [72, 44, 22, null, { flat: true }],
  v_hay: [56, 44, 40, [24, 14]],
  v_jar: [24, 30, 28, [9, 8]],
  v_vat: [34, 30, 26, [14, 10]],
  v_flag: [32, 84, 80, [4, 4]],
  v_cloth: [96, 56, 53, [44, 6]],
  v_coop: [48, 44, 40, [22, 18]],
  v_boat: [76, 40, 28, null, { flat: true }],
  v_post: [40, 32, 28, [15, 5]],
  v_fishbasket: [24, 22, 20, [9, 7]],
  v_stool: [18, 18, 16, [7, 6]],
  // low: cups stand on it 14 px above its foot point
  v_table: [48, 30, 28, [21, 12]],
  v_restbench: [48, 22, 20, [21, 7]],
  v_trough: [48, 26, 23, [21, 10]],

  q_label: [16, 16, 14],
  q_dragonfly: [16, 16, 14],
  q_cloth: [24, 14, 11],
  q_block: [36, 20, 17, [15, 9]],
  v_crop_radish: plant,
  v_crop_bokchoy: plant,
  v_crop_scallion: plant,
  v_crop_strawberry: plant,
  /** Never seen: blocks with the box of its placement. */
  blk: [1, 1, 0, null, { footX: 0 }],

  wall_h: wall,
  wall_h2: wall,
  wall_h3: wall,
  // the top of a wall running away from us: it stands a wall's height above the ground it blocks
  wall_v: [16, 32, 62, [7, 32]],
  gate: [
    96,
    109,
    107,
    null,
    {
      top: true,
      light: [
        [-28, -52],
        [28, -52],
      ],
    },
  ],
  swall: [32, 28, 27, [16, 9]],
  barrel: [26, 34, 32, [11, 10]],
  crates: [44, 42, 40, [19, 16]],
  cart: [72, 48, 44, [30, 14]],
  stonemill: [60, 48, 44, [25, 16]],
  chilirack: [64, 56, 53, [28, 6]],
  pot_red: pot,
  pot_pink: pot,
  pot_green: pot,
  buckets: [36, 28, 26, [14, 8]],
  fishrack: [64, 52, 49, [28, 6]],
  washtub: [32, 22, 20, [13, 9]],
  firewood: [56, 40, 37, [25, 14]],
  bench2: [56, 26, 24, [25, 8]],
  lanternpole: [24, 62, 60, [4, 4], { footX: 6, light: [[10, -38]] }],
  steppers: [96, 32, 16, null, { flat: true }],
  lotuspond: [112, 72, 36, [-50, -30, 50, 28], { flat: true }],
  willow: [144, 168, 162, [-12, -10, 12, 2], ROOF],
  hen_w: critter(16, 14),
  hen_b: critter(16, 14),
  duck: critter(20, 13),
  dog: critter(28, 18),
})
