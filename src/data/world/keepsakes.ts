/*
 * Builds picture paths and sprite records from short lists of keys, and offers them both grouped
 * by use under `v118` and flat under `objects`. `pictures` makes plain paths; `rows` gives many
 * keys one size, which `sprites` turns into records. `part` then cuts groups out of `objects` by
 * the start of their keys, so `objects` must be built first. A sign added to SIGNS thus reaches
 * both places, provided its picture exists.
 */
import type { Layer } from '../merge'
import type { Manifest, SpriteDef } from '../types'
import { type Row, sprites } from './rows'

type Pictures<K extends string> = Record<K, string>

/**
 * Ends each path built here. A browser caches by whole address, so another value makes it fetch
 * the pictures again.
 */
const VERSION = '?v=1180'
/**
 * `Object.fromEntries` forgets the exact keys; the cast brings them back, so that a use such as
 * `v118.ui.aff1` is checked.
 */
const pictures = <K extends string>(folder: string, keys: readonly K[]): Pictures<K> =>
  Object.fromEntries(keys.map((key) => [key, `assets/v118/${folder}/${key}.webp${VERSION}`])) as Pictures<K>
/**
 * All the keys share one row array, which works because `sprites` only reads it.
 */
const rows = <K extends string>(keys: readonly K[], row: Row): Record<K, Row> =>
  Object.fromEntries(keys.map((key) => [key, row])) as Record<K, Row>

/**
 * `as const` keeps the literal names, from which the sprite keys such as 'v18_sign_wine' get their
 * types.
 */
const SIGNS = ['wine', 'tea', 'anvil', 'cloth', 'ink', 'basket', 'school', 'grain'] as const
const FRUIT_TREES = ['peach', 'apricot', 'persimmon', 'jujube'] as const
const STOVES = ['cold', 'f0', 'f1', 'f2', 'f3', 'done', 'used'] as const

const objects = sprites(
  'v118/spr',
  {
    ...rows(
      SIGNS.map((s) => `v18_sign_${s}` as const),
      [28, 36, 34],
    ),
    v18_post_one: [40, 56, 53],
    v18_post_fork: [48, 60, 57],
    ...rows(['v18_twig_0', 'v18_twig_1', 'v18_twig_2', 'v18_twig_3'], [32, 24, 22]),
    ...rows(['v18_stone_0', 'v18_stone_1', 'v18_stone_2'], [32, 26, 25]),
    ...rows(
      FRUIT_TREES.flatMap((t) => [`v18_tree_${t}_ripe`, `v18_tree_${t}_bare`] as const),
      [128, 136, 130],
    ),
    ...rows(
      STOVES.map((s) => `v18_stove_${s}` as const),
      [72, 64, 62],
    ),
  },
  { version: VERSION },
)

/** The rows whose keys begin so, without that beginning; `pick` chooses what is kept of each. */
const part = <T>(prefix: RegExp, pick: (row: SpriteDef) => T): Record<string, T> =>
  Object.fromEntries(
    Object.entries(objects)
      .filter(([key]) => prefix.test(key))
      .map(([key, row]) => [key.replace(/^v18_(tree_)?/, ''), pick(row)]),
  )
/**
 * The assertion holds because `sprites` gives each record a body.
 */
const body = (row: SpriteDef): string => row.body!
/**
 * Keeps the four fields for drawing and leaves out the rest, such as the `fade` that `sprites`
 * sets.
 */
const record = ({ body, w, h, foot }: SpriteDef): SpriteDef => ({ body, w, h, foot })

/**
 * Groups made by `part` have shortened keys: 'v18_tree_peach_ripe' is `tree.peach_ripe`, but
 * 'v18_sign_wine' keeps its kind as `props.sign_wine`.
 */
const v118 = {
  create_bg: `assets/v118/ui/create_bg.webp${VERSION}`,
  ui: pictures('ui', [
    'nameplate',
    'seal',
    'seal_dn',
    'unknown',
    'aff1',
    'aff2',
    'aff3',
    'panel',
    'scroll_l',
    'scroll_r',
    'tab_on',
    'tab_off',
  ]),
  portrait: pictures('portrait', [
    'afu',
    'liuqing',
    'xusilang',
    'linermu',
    'popo',
    'shen',
    'tianshu',
    'chenshen',
    'zhoushen',
    'qintiejiang',
    'qinxiao',
    'qianzhanggui',
    'xiaoman',
    'yuelaosan',
    'weierniang',
  ]),
  /** Shop signs and signposts. */
  props: part(/^v18_(sign|post)_/, record),
  item: pictures('item', [
    'cm_fish',
    'cm_meat',
    'cm_chicken',
    'cm_dried',
    'cm_yolk',
    'cm_bone',
    'cm_stew',
    'cm_mix',
    'cm_steam',
    'cm_grill',
    'cm_cold',
    'cm_pumpkin',
    'cm_taro',
    'cm_spin',
    'dried_fish',
    'chicken_bits',
    'meat_mince',
    'fish_bone',
    'egg_yolk',
    'peach',
    'apricot',
    'persimmon',
    'jujube',
  ]),
  cook: {
    ...part(/^v18_stove_/, body),
    ...pictures('cook', ['pot_disc', 'seal_done', 'bowl_fish', 'bowl_meat']),
  },
  tree: part(/^v18_tree_/, body),
  debris: part(/^v18_(twig|stone)_/, record),
  objects,
}

/**
 * Taken from the value itself, so the manifest's type follows when a group is added or renamed.
 */
declare module '../types' {
  interface Manifest {
    /** Portraits, character creation, cooking, fruit trees and signs. */
    v118: typeof v118
  }
}

/**
 * Of the ui pictures only these four join the portraits in `later`.
 */
const faces = [...Object.values(v118.portrait), v118.ui.unknown, v118.ui.aff1, v118.ui.aff2, v118.ui.aff3]
export const keepsakes = {
  v118,
  objects,
  later: [{ loads: 'yunxi', pictures: faces }],
} satisfies Layer<Manifest>
