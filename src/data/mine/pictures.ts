/*
 * Builds the mine's share of the picture manifest from short rows of sizes and frame counts. Still
 * things go through `sprites` and moving ones through `poses`; `burning` then turns three of the
 * moving sheets into objects that can stand in the world. Textures, seals and plaques are plain
 * paths. All of it meets in `minePictures`, a layer for mergeLayers. The constants are worked out
 * once, when the module loads, and each needs those above it.
 */
import type { Layer } from '../merge'
import type { Manifest, PoseSheet, SpriteDef } from '../types'
import { poses, type Row, sprites } from '../world/rows'

/**
 * Unions multiply out: 'beam' with 0 | 1 gives 'beam_0' | 'beam_1'.
 */
type Numbered<N extends string, V extends number> = `${N}_${V}`
/**
 * Three grounds at four depths make twelve names, and seven single ones follow. `NAMES` spells out
 * the same nineteen and has to be kept in step by hand.
 */
export type TextureName =
  | `${'floor' | 'wall' | 'scree'}${1 | 2 | 3 | 4}`
  | 'dirt'
  | 'hard3'
  | 'hard4'
  | 'plank'
  | 'river'
  | 'spring'
  | 'water'
declare module '../types' {
  interface Manifest {
    v117: {
      /** Ground and rock of 256 × 256 px that join on all sides. */
      tex: Record<TextureName, string>
      /** Fronts of the rock, one band below the other. */
      faces: { src: string; w: number; h: number; order: readonly TextureName[] }
      /** Two layers of bad air, side by side. */
      miasma: { src: string; n: number; s: number }
      /**
       * A Record over a closed list of names, so `anim` below fails to compile when a sheet is
       * missing or has a name that is not here.
       */
      anim: Record<
        | 'cat_mine'
        | 'torch_wall'
        | 'lamp_hand'
        | 'oillamp'
        | 'lantern'
        | 'bat'
        | 'spider'
        | 'scorpion'
        | 'cavesnake'
        | 'dust',
        PoseSheet
      >
      seals: Record<'miasma' | 'collapse' | 'oil', string>
      /**
       * The size stands beside the path; the list of pictures under `later` takes only the path.
       */
      plaque: Record<'normal' | 'rest', readonly [src: string, w: number, h: number]>
    }
  }
}

/**
 * One spelling for the still things, the burning ones and the `later` entry, which have to agree
 * on it.
 */
const MINE = 'mine'
const flat = { flat: true } as const
/**
 * Gives each number its own key but the same row: 'beam' with [0, 1, 2] becomes beam_0, beam_1 and
 * beam_2, all pointing at one array. The cast restores the exact keys, which Object.fromEntries
 * widens to string.
 */
const numbered = <N extends string, V extends number>(
  name: N,
  count: readonly V[],
  row: Row,
): Record<Numbered<N, V>, Row> =>
  Object.fromEntries(count.map((v) => [`${name}_${v}`, row])) as Record<Numbered<N, V>, Row>

const ORES = ['coal', 'copper', 'iron', 'silver', 'crystal', 'jade', 'gold'] as const
/**
 * Seven ores with four pictures each, from vein_coal_0 to vein_gold_3, 28 rows in all. They have
 * no box, unlike the heaps.
 */
const veins = Object.assign({}, ...ORES.map((ore) => numbered(`vein_${ore}`, [0, 1, 2, 3], [36, 36, 18])))
/**
 * Two pictures for each ore. The fourth item is the box that blocks, here 26 wide and 9 high.
 */
const heaps = Object.assign(
  {},
  ...ORES.map((ore) => numbered(`ore_${ore}`, [0, 1], [36, 30, 28, [-13, -9, 13, 0]])),
)

/** Size, row of the foot, and what blocks the way. Nothing that lies flat or hangs blocks. */
const things: Record<string, Row> = {
  // timber
  shed: [180, 124, 120, [-82, -22, 82, -2], { top: true }],
  hoist_a: [84, 92, 89, [-36, -18, 36, 0]],
  hoist_b: [116, 92, 89, [-52, -20, 52, 0]],
  hoist_beam: [84, 92, 89],
  gate_a: [104, 84, 82],
  gate_b: [104, 84, 82],
  rope: [10, 64, 62],
  bridge_v2: [64, 64, 62, null, flat],
  bridge_v4: [64, 128, 126, null, flat],
  bridge_h2: [64, 64, 62, null, flat],
  bridge_h4: [128, 64, 62, null, flat],
  rail_l: [32, 28, 26],
  rail_r: [32, 28, 26],
  rail_m0: [32, 28, 26],
  rail_m1: [32, 28, 26],
  prop_ok: [44, 58, 56],
  prop_cracked: [44, 58, 56],
  prop_broken: [44, 58, 56],
  // on the rock's front, with its foot on the ground before it
  ladder_up: [44, 84, 96, null, flat],
  ladder_down: [46, 42, 39, null, flat],
  ...numbered('beam', [0, 1, 2], [46, 26, 22, null, flat]),
  ...numbered('step', [0, 1, 2], [40, 20, 18, null, flat]),
  // the camp
  ...{ crate_empty: [42, 38, 36, [-19, -10, 19, 0]], crate_tarp: [42, 38, 36, [-19, -10, 19, 0]] },
  crate_full: [42, 38, 36, [-19, -10, 19, 0]],
  ...numbered('orerack', [0, 1, 2], [92, 64, 61, [-40, -12, 40, 0]]),
  orerack_logs: [92, 64, 61],
  orerack_roof: [92, 64, 61],
  x_lamppost: [30, 62, 60, [-6, -6, 6, 0]],
  x_bench: [60, 30, 27, [-26, -8, 26, 0]],
  x_bucket: [22, 24, 22, [-9, -6, 9, 0]],
  x_basket: [28, 32, 29, [-11, -6, 11, 0]],
  x_bedroll: [44, 24, 21, [-18, -6, 18, 0]],
  x_sack: [22, 24, 22, [-9, -6, 9, 0]],
  x_pickrust: [32, 34, 31, [-10, -4, 10, 0]],
  x_hat: [24, 16, 13, [-8, -4, 8, 0]],
  sign: [32, 38, 36, [-8, -6, 8, 0]],
  striker: [16, 16, 14],
  ...numbered('chest', [0, 1], [36, 32, 30, [-15, -10, 15, 0]]),
  // rock, and what grows and lives there
  ...veins,
  ...heaps,
  ...numbered('rubble', [0, 1, 2], [38, 32, 30, [-14, -9, 14, 0]]),
  ...numbered('chip', [0, 1, 2, 3, 4, 5, 6, 7], [8, 8, 4, null, flat]),
  ...numbered('stalactite', [0, 1], [28, 40, 38]),
  stalagmite_0: [26, 40, 38],
  ...numbered('crystal', [0, 1], [34, 38, 36, [-8, -6, 8, 0]]),
  ...numbered('web', [0, 1, 2], [32, 30, 30, null, flat]),
  ...numbered('puddle', [0, 1], [40, 22, 20, null, flat]),
  ...numbered('floorcrack', [0, 1, 2], [44, 34, 30, null, flat]),
  nest_snake: [52, 30, 26, [-20, -8, 20, 0]],
  den_boar: [64, 44, 41, [-24, -8, 24, 0]],
  // what breaks and falls
  ...Object.assign({}, ...[0, 1, 2].map((stage) => numbered(`crack_${stage}`, [0, 1, 2], [32, 32, 16]))),
  ...numbered('collapse', [0, 1, 2, 3], [44, 40, 34]),
  ...numbered('fallrock', [0, 1, 2], [22, 22, 21]),
}
/**
 * The prefix goes on before `sprites` sees the names, so `shed` becomes `m7_shed`. It keeps plain
 * names like `sign` or `rope` from meeting the same key in another layer's `objects`, where the
 * merge would throw.
 */
const standing = sprites(
  'v117/things',
  Object.fromEntries(Object.entries(things).map(([name, row]) => [`m7_${name}`, row])),
  { loads: MINE },
)

const sheet = poses('v117/anim')
/**
 * Each call gives the sheet's name, the size of a frame, the foot within it, and the frames of
 * each pose. The order of the poses matters: `burning` reads the first count only.
 */
const anim = {
  // a row of swings for each facing: down, right, left, up
  cat_mine: sheet('cat_mine', 72, 64, [36, 58], {
    ...{ mine: 6, mine_right: 6, mine_left: 6, mine_up: 6 },
    ...{ scared: 4, dizzy: 4, match: 4 },
  }),
  torch_wall: sheet('torch_wall', 24, 34, [12, 32], { burn: 4 }),
  lamp_hand: sheet('lamp_hand', 16, 26, [8, 24], { burn: 3 }),
  oillamp: sheet('oillamp', 14, 24, [7, 22], { burn: 3 }),
  lantern: sheet('lantern', 24, 32, [12, 30], { burn: 3 }),
  // whoever goes to the left is the right view mirrored, except the snake
  bat: sheet('bat', 32, 26, [16, 20], { down: 6, right: 6, up: 6, hang: 2, startle: 4 }),
  spider: sheet('spider', 32, 26, [16, 24], { down: 6, right: 6, up: 6, drop: 4 }),
  scorpion: sheet('scorpion', 34, 32, [17, 29], { up: 6, right: 6, down: 6, sting: 4 }),
  cavesnake: sheet('cavesnake', 44, 44, [22, 40], { down: 4, left: 4, right: 4, up: 4, coil: 4 }),
  dust: sheet('dust', 32, 24, [16, 22], { rise: 6 }),
} satisfies Manifest['v117']['anim']

/**
 * Makes a still object's record from a sheet, with the first pose as its frames: `torch_wall`
 * gives 24 by 34 with 4 frames. It suits sheets with a single pose, since later counts are
 * dropped. Without a box the `collide` key is left out altogether.
 */
const burning = (
  { sheet: body, fw: w, fh: h, foot, n }: PoseSheet,
  box?: SpriteDef['collide'],
): SpriteDef => ({
  ...{ body, w, h, foot, frames: n[0]!, fade: false, loads: MINE },
  ...(box && { collide: box }),
})
/**
 * One record under two keys in `minePictures`, so a change to it shows in both.
 */
const torch = burning(anim.torch_wall)

/**
 * flatMap runs through the depths of one ground before the next: floor1 to floor4, then wall1. The
 * cast means that the compiler does not notice a name of `TextureName` left out here; `tex` would
 * then lack its path.
 */
const NAMES = [
  ...['floor', 'wall', 'scree'].flatMap((name) => [1, 2, 3, 4].map((depth) => `${name}${depth}`)),
  ...['dirt', 'hard3', 'hard4', 'plank', 'river', 'spring', 'water'],
] as TextureName[]
const tex = Object.fromEntries(
  NAMES.map((name) => [name, `assets/v117/tex/${name}.webp`]),
) as Manifest['v117']['tex']
const faces = 'assets/v117/faces.webp'
const miasma = 'assets/v117/miasma.webp'
const seal = (name: string): string => `assets/v117/ui/seal_${name}.webp`
const seals = { miasma: seal('miasma'), collapse: seal('collapse'), oil: seal('oil') }
/**
 * `as const` keeps each entry a fixed triple; a plain array of strings and numbers would not fit
 * the manifest's type.
 */
const plaque = {
  normal: ['assets/v117/ui/plaque.webp', 128, 20],
  rest: ['assets/v117/ui/plaque_rest.webp', 128, 20],
} as const

/**
 * The order of `faces` is what the `face` numbers in mineTuning count into, from 0. Depth 1 has
 * [0, 4, 5], which is wall1, dirt and hard3; depth 4 has [3, 4, 6], which is wall4, dirt and
 * hard4. A band moved here must move there and in the picture. `later` is a list, so mergeLayers
 * appends it to the entries of other layers, while a repeated key in `objects` or `v117` throws.
 */
export const minePictures = {
  objects: {
    ...standing,
    ...{ m7_torchw: torch, 'm7_@torch': torch },
    m7_oillamp: burning(anim.oillamp, [-6, -5, 6, 0]),
    m7_lantern: burning(anim.lantern),
  },
  v117: {
    ...{ tex, anim, seals, plaque },
    faces: {
      ...{ src: faces, w: 288, h: 24 },
      order: ['wall1', 'wall2', 'wall3', 'wall4', 'dirt', 'hard3', 'hard4'],
    },
    miasma: { src: miasma, n: 2, s: 256 },
  },
  later: [
    {
      loads: MINE,
      pictures: [
        ...Object.values(tex),
        ...[faces, miasma],
        ...Object.values(anim).map((one) => one.sheet),
        ...Object.values(seals),
        ...Object.values(plaque).map(([src]) => src),
      ],
    },
  ],
} satisfies Layer<Manifest>
