import type { Point } from '../../types'
import { sprites } from '../../world/rows'
import type { SceneState } from './routines'

declare module '../../types' {
  interface RiskTables {
    /** Things that show what the villagers did today. */
    scene: Record<string, SceneThing>
  }
  interface RiskPictures {
    /** Two scrolls side by side, each 10 × 40, to hang at a door. */
    couplets: readonly string[]
  }
}
interface SceneThing {
  /** Foot points in tiles. */
  at: readonly Point[]
  of: keyof SceneState
  /** With a stem only the first: then "state_", the stem, "_" and the value. */
  sprite: string
  stem?: string
  /** Only then does it show at all. */
  only?: SceneState[keyof SceneState]
  /** Things of the map whose place it takes: of this kind within a few pixels, or every one. */
  hides?: readonly (readonly [type: string, x?: number, y?: number])[]
}

const scene: Record<string, SceneThing> = {
  teastove: { at: [[26.3, 27.35]], of: 'teastove', sprite: 'state_teastove_fire', only: 'fire' },
  steam: { at: [[26.25, 26.75]], of: 'teastove', sprite: 'state_teastove_steam', only: 'fire' },
  teacups: { at: [[24.2, 28.05]], of: 'teacups', sprite: 'state_teacups_empty', stem: 'teacups' },
  jars: {
    at: [[34.35, 28.9]],
    of: 'jars',
    sprite: 'state_jars_full',
    stem: 'jars',
    hides: [
      ['v_jar', 34, 28.6],
      ['v_jar', 34.7, 28.8],
    ],
  },
  herbbed: {
    at: [
      [50.8, 41.8],
      [50.8, 44.2],
      [54.2, 43.6],
      [57, 43.6],
    ],
    of: 'herbbed',
    sprite: 'state_herbbed_empty',
    stem: 'herbbed',
    hides: [['v_herbbed']],
  },
  cloth: {
    at: [[14.6, 24.6]],
    of: 'cloth',
    sprite: 'state_clothrack_zero',
    stem: 'clothrack',
    hides: [['v_cloth', 14.6, 24.6]],
  },
  shelf: { at: [[69.6, 21.05]], of: 'shelf', sprite: 'state_shelf_full', stem: 'shelf' },
  anvil: {
    at: [[68.9, 43.35]],
    of: 'anvil',
    sprite: 'state_anvil_empty',
    stem: 'anvil',
    hides: [['s_anvil', 68.9, 43.35]],
  },
  flour: { at: [[63.4, 49.7]], of: 'flour', sprite: 'state_millflour_mouth', stem: 'millflour' },
  millice: { at: [[68.6, 49.1]], of: 'millice', sprite: 'state_millice', only: true },
  planks: { at: [[31.6, 46.2]], of: 'planks', sprite: 'state_planks_rough', stem: 'planks' },
  baskets: { at: [[51.7, 29.25]], of: 'baskets', sprite: 'state_baskets_empty', stem: 'baskets' },
  desk: { at: [[41.9, 16.3]], of: 'desk', sprite: 'state_bookdesk_closed', stem: 'bookdesk' },
  judge: { at: [[8.9, 29.95]], of: 'judge', sprite: 'state_grainjudge_grain', stem: 'grainjudge' },
}
export const villageScene = { v115: { scene } }

const FOLDER = 'v115/state'
const rows = {
  state_anvil_empty: [40, 32, 31],
  state_anvil_finished: [40, 32, 31],
  state_anvil_hot: [40, 32, 31, null, { frames: 2 }],
  state_baskets_empty: [64, 40, 39],
  state_baskets_full: [64, 40, 39],
  state_bookdesk_closed: [48, 30, 29],
  state_bookdesk_open: [48, 30, 29],
  state_clothrack_zero: [96, 56, 55],
  state_clothrack_one: [96, 56, 55],
  state_clothrack_two: [96, 56, 55],
  state_clothrack_three: [96, 56, 55],
  state_clothrack_wind: [96, 56, 55, null, { frames: 2 }],
  state_grainjudge_empty: [56, 40, 39],
  state_grainjudge_grain: [56, 40, 39],
  state_herbbed_empty: [64, 30, 29],
  state_herbbed_half: [64, 30, 29],
  state_herbbed_full: [64, 30, 29],
  state_jars_full: [48, 40, 39],
  state_jars_half: [48, 40, 39],
  state_jars_low: [48, 40, 39],
  state_millflour_mouth: [32, 28, 27],
  state_millflour_bags: [32, 28, 27],
  state_millice: [72, 72, 71],
  state_planks_rough: [48, 30, 29],
  state_planks_planed: [48, 30, 29],
  state_shelf_full: [64, 48, 47],
  state_shelf_missing: [64, 48, 47],
  state_teacups_empty: [40, 16, 15],
  state_teacups_half: [40, 16, 15],
  state_teacups_full: [40, 16, 15],
  state_teastove_fire: [24, 24, 23, null, { frames: 4 }],
  state_teastove_steam: [24, 32, 31, null, { frames: 4 }],
  folk_noodle_table: [48, 30, 29],
  folk_long_table: [148, 44, 40],
  folk_garland: [304, 92, 90],
  folk_children: [160, 112, 54],
  folk_tangyuan_table: [56, 36, 35],
  folk_tangyuan_steam: [24, 24, 23, null, { frames: 4 }],
  folk_grain_judge: [64, 48, 47],
  folk_grainheap_small: [80, 40, 39],
  folk_grainheap_medium: [80, 40, 39],
  folk_grainheap_large: [80, 40, 39],
  folk_qingming_kite: [48, 48, 47, null, { frames: 4 }],
} satisfies Parameters<typeof sprites>[1]
const couplets = ['a', 'b', 'c'].map((look) => `assets/${FOLDER}/folk_couplet_${look}.webp`)
export const sceneSprites = {
  objects: sprites(FOLDER, rows, { loads: 'yunxi' }),
  v115: { couplets },
  // the cabin has one too
  later: ['yunxi', 'farm'].map((loads) => ({ loads, pictures: couplets })),
}
