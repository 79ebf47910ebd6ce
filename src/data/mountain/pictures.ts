/*
 * Turns tables of measures into the mountain's share of the picture manifest and exports it as one
 * layer. Scenery, buildings and the pieces that close the way pass through standing, which builds
 * sprites for a map and trims their foot points to whole columns. Animal and cat sheets come from
 * the poses helper, while people, torch and seals are plain paths. The last constant gathers them
 * all, and its later list names pictures to load with the mountain map.
 */
import type { Layer } from '../merge'
import type { Manifest, SpriteDef } from '../types'
import { poses, type Row, sprites } from '../world/rows'

/**
 * Adds v116 to the shared Manifest by declaration merging. PoseSheet needs no import, because
 * names of the augmented module are in scope here. The Record keys are spelled out, so dropping an
 * animal, person or seal below fails the type check.
 */
declare module '../types' {
  interface Manifest {
    v116: {
      anim: Record<'boar' | 'weasel' | 'hare' | 'snake' | 'centipede' | 'hornets', PoseSheet>
      npc: Record<'yuelaosan' | 'weierniang', Record<'idle' | 'walk' | 'act', string>>
      cat: PoseSheet
      torch: string
      seals: Record<'poison' | 'swell' | 'sprain', string>
    }
  }
}

/**
 * Serves nature, built and the later list; the pieces that close the way load with 'yunxi'
 * instead.
 */
const MAP = 'houshan'
const crown = { top: true } as const
const flat = { flat: true } as const

/** The foot point is a whole column, the one left of the middle where there are two. */
function standing<K extends string>(rows: Record<K, Row>, loads: string): Record<K, SpriteDef> {
  const made = sprites('v116/spr', rows, { loads })
  for (const key of Object.keys(made) as K[]) {
    const { foot } = made[key]
    // A fresh entry replaces the old one and keeps its other fields. Only the column is rounded:
    // 16.5 becomes 16, a whole 100 stays, and the row passes unchanged.
    made[key] = { ...made[key], foot: [Math.floor(foot[0]), foot[1]] }
  }
  return made
}

/**
 * A row reads width, height, foot row, a box about the foot, then options; null holds the fourth
 * place when options follow. The foot row need not be the lower edge: n_hornet_nest is 34 high
 * with its foot at 80, so it hangs 46 above it, while cliff_mine is 222 high with its foot at 140,
 * so 82 of it lie below.
 */
const nature = standing(
  {
    n_pine_big: [200, 196, 196, [-11, -9, 11, 2], crown],
    n_oak: [167, 150, 150, [-11, -9, 11, 2], crown],
    n_chestnut_fruit: [172, 150, 150, [-11, -9, 11, 2], crown],
    n_pine_small_a: [134, 112, 112, [-9, -8, 9, 2], crown],
    n_pine_small_b: [157, 100, 100, [-9, -8, 9, 2], crown],
    n_wild_tea: [39, 32, 32, [-10, -7, 10, 1]],
    n_wild_tea_picked: [38, 28, 28, [-10, -7, 10, 1]],
    n_fallen_log: [60, 30, 30, [-24, -10, 24, 0]],
    n_shrub_mt_a: [33, 36, 36, [-12, -8, 12, 1]],
    n_shrub_mt_b: [32, 34, 34, [-12, -8, 12, 1]],
    n_shrub_mt_c: [49, 34, 34, [-14, -8, 14, 1]],
    n_shrub_stump: [23, 18, 18, [-8, -5, 8, 0]],
    n_moss_rock: [40, 28, 28, [-16, -12, 16, 0]],
    n_rock_mt_small_a: [37, 22, 22, [-12, -8, 12, 0]],
    n_rock_mt_small_b: [35, 26, 26, [-12, -9, 12, 0]],
    n_rock_mt_big_a: [50, 38, 38, [-20, -12, 20, 0]],
    n_berry: [33, 36, 36, [-11, -8, 11, 1]],
    n_berry_picked: [30, 34, 34, [-11, -8, 11, 1]],
    // both hang in the crown above their foot
    n_hornet_nest: [33, 34, 80],
    n_hornet_nest_empty: [25, 28, 74],
    n_azalea: [44, 34, 34],
    n_azalea_bloom: [42, 36, 36],
    n_fern_a: [39, 30, 30],
    n_fern_b: [47, 24, 24],
    n_fern_c: [33, 28, 28],
    n_huangjing_s: [26, 26, 26],
    n_honeysuckle_s: [28, 28, 28],
    n_plantain_s: [22, 24, 24],
    n_shiitake: [19, 18, 18],
    n_milkcap: [18, 16, 16],
    n_toadstool: [17, 18, 18],
    cliff_s1: [114, 96, 96, null, { unmirrored: true }],
    cliff_s2: [114, 95, 95, null, { unmirrored: true }],
    cliff_s3: [111, 98, 98, null, { unmirrored: true }],
    cliff_s4: [107, 95, 95, null, { unmirrored: true }],
    cliff_vine: [108, 112, 112, null, { unmirrored: true }],
    cliff_wet: [112, 106, 106, null, { unmirrored: true }],
    // they stand out toward us, or back
    cliff_out: [112, 122, 113, null, { unmirrored: true }],
    cliff_in: [112, 122, 113, null, { unmirrored: true }],
    cliff_deep: [112, 122, 113, null, { unmirrored: true }],
    cliff_hollow: [112, 122, 113, null, { unmirrored: true }],
    cliff_fore: [112, 122, 113, null, { unmirrored: true }],
    cliff_crag_a: [70, 112, 112, null, { shaded: true, unmirrored: true }],
    cliff_crag_b: [54, 106, 106, null, { shaded: true, unmirrored: true }],
    cliff_crag_c: [88, 116, 116, null, { shaded: true, unmirrored: true }],
    cliff_high: [214, 142, 142, null, { shaded: true, unmirrored: true }],
    // the mine's mouth opens in its foot, among broken rock
    cliff_mine: [316, 222, 140, null, { unmirrored: true }],
    // the mountain steps forward on both sides of the great fall; its rock goes on below the foot point
    cliff_fall: [216, 122, 118, null, { unmirrored: true }],
    cliff_fall_a: [152, 104, 94, null, { unmirrored: true }],
    cliff_fall_b: [152, 104, 94, null, { unmirrored: true }],
    cliff_fall_c: [84, 104, 76, null],
    cliff_fall_d: [110, 104, 74, null],
    // the upper stream falls between its shoulders
    cliff_upper_fall: [136, 140, 115, null, { unmirrored: true }],
    cliff_end_l: [91, 112, 112, null, { unmirrored: true }],
    cliff_end_r: [70, 112, 112, null, { unmirrored: true }],
  },
  MAP,
)
/**
 * All pieces share height and foot row 160, so they line up when laid at the same y. Their widths
 * 48, 85 and 27 add up to 160.
 */
const steps = (w: number): Row => [w, 160, 160, null, flat]
/** The long steps lie in three pieces: the middle as wide as ever, and the rest with the kerbs beside it. */
const flight = <S extends string>(snow: S) =>
  ({
    [`set_steps_left${snow}`]: steps(48),
    [`set_steps_long${snow}`]: steps(85),
    [`set_steps_right${snow}`]: steps(27),
  }) as Record<`set_steps_${'left' | 'long' | 'right'}${S}`, Row>
/**
 * flight is spread once for each suffix, which gives twelve step pieces. Its cast matters:
 * computed keys would otherwise widen to string, and built would lose its exact sprite names.
 */
const built = standing(
  {
    set_hunter_hut: [237, 156, 156, [-86, -52, 76, -6], crown],
    set_herb_shed: [200, 140, 140, [-86, -48, 86, -6], crown],
    set_rest_shed: [126, 112, 112, [-50, -32, 50, -6], crown],
    set_rest_shed_site: [101, 60, 60, null, flat],
    set_mine_gate_0: [128, 104, 104, [-58, -40, 58, -2]],
    set_mine_gate_1: [127, 104, 104, [-58, -40, 58, -2]],
    set_waterfall: [154, 226, 206, [-60, -60, 60, -10], { frames: 4, unmirrored: true }],
    set_waterfall_upper: [136, 140, 115, null, { frames: 4, unmirrored: true }],
    set_ford: [142, 138, 138, null, flat],
    ...flight(''),
    ...flight('_snow1'),
    ...flight('_snow2'),
    ...flight('_drift'),
    set_plank_a: [77, 48, 48, null, flat],
    set_log_bridge_h: [132, 40, 40, null, flat],
  },
  MAP,
)
/** They close the way up, at the village's edge. */
const way = standing(
  {
    set_thicket_0: [135, 112, 112],
    set_thicket_1: [136, 110, 110],
    set_thicket_2: [136, 111, 111],
    // the old road, bare once the way is open
    set_thicket_road: [56, 96, 96, null, flat],
    set_old_stele: [37, 50, 50, [-10, -8, 10, 0]],
  },
  'yunxi',
)

const sheet = poses('v116/anim')
/**
 * Each call gives a file name, the cell's width and height, a point at half that width, and the
 * frames of each pose. No animal has a pose named left, and the hornets have only fly.
 */
const anim = {
  boar: sheet('a_boar', 64, 48, [32, 45], {
    ...{ down: 6, right: 6, up: 6 },
    ...{ cdown: 4, cright: 4, cup: 4, root: 4, daze: 4 },
  }),
  weasel: sheet('a_weasel', 40, 32, [20, 30], { right: 6, down: 6, up: 6, stand: 4, carry: 4 }),
  hare: sheet('a_hare', 32, 32, [16, 30], { down: 6, right: 6, up: 6, eat: 4 }),
  snake: sheet('a_snake', 48, 32, [24, 30], { coil: 4, right: 6, down: 6, strike: 4 }),
  centipede: sheet('a_centipede', 32, 24, [16, 20], { right: 4, down: 4 }),
  hornets: sheet('a_hornets', 48, 48, [24, 40], { fly: 6 }),
}
/**
 * The standing sheet has the prefix npc_, not idle_: person('yuelaosan').idle is
 * assets/v116/npc/npc_yuelaosan.webp.
 */
const person = (id: string) => ({
  idle: `assets/v116/npc/npc_${id}.webp`,
  walk: `assets/v116/npc/walk_${id}.webp`,
  act: `assets/v116/npc/act_${id}.webp`,
})
const npc = { yuelaosan: person('yuelaosan'), weierniang: person('weierniang') }
const seal = (name: string): string => `assets/v116/ui/seal_${name}.webp`

/**
 * n_chestnut shares one object with n_oak, so a change to the oak's row shows in both. The ! after
 * the stele's body only quiets the type check; without a body, undefined would enter the list.
 * satisfies checks the layer yet keeps its exact keys for importers.
 */
export const mountainPictures = {
  objects: {
    ...nature,
    ...built,
    ...way,
    // until it bears, a chestnut looks like an oak
    n_chestnut: nature.n_oak,
  },
  v116: {
    anim,
    npc,
    // a row for each facing: down, right, left, up
    cat: sheet('cat_v116', 64, 56, [32, 51], {
      ...{ chop: 6, chop_right: 6, chop_left: 6, chop_up: 6 },
      ...{ staff: 4, staff_right: 4, staff_left: 4, staff_up: 4 },
      ...{ knock: 4, poison: 4 },
    }),
    torch: 'assets/v116/anim/prop_torch.webp',
    seals: { poison: seal('poison'), swell: seal('swell'), sprain: seal('sprain') },
  },
  later: [
    {
      loads: MAP,
      pictures: [
        way.set_old_stele.body!,
        ...Object.values(anim).map((one) => one.sheet),
        ...Object.values(npc).flatMap((one) => Object.values(one)),
      ],
    },
  ],
} satisfies Layer<Manifest>
