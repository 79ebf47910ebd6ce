import type { SoundName } from './names'

/** Recordings with siblings, and how many: the same one never sounds twice in a row. */
export const groups = {
  // interface
  sfx_ui_tap: 4,
  sfx_ui_scroll_open: 2,
  sfx_ui_scroll_close: 2,
  sfx_coin: 5,
  // the cat
  sfx_meow: 3,
  step_grass: 5,
  step_stone: 5,
  step_wood: 5,
  // work
  sfx_chop_wood: 4,
  sfx_pick_rock: 3,
  sfx_water_pour: 3,
} as const
export type Group = keyof typeof groups

/** Recordings that stand alone. */
export const singles = ['sfx_purr_loop', 'hoe', 'harvest', 'splash', 'door', 'bell'] as const
/** Beds and music, opened only where they are heard. */
export const beds = ['amb_birds_morning', 'amb_frogs', 'amb_rain_heavy', 'amb_river'] as const
export const tracks = ['bgm_night_a'] as const
export const scenes = ['street', 'cart'] as const

export type Recording =
  `${Group}_0${1 | 2 | 3 | 4 | 5}` | (typeof singles | typeof beds | typeof tracks | typeof scenes)[number]

interface Voice {
  /** Any of these, at this volume. */
  group?: readonly [name: Group, volume: number]
  /** What sounds where the group doesn't, or until it has come. */
  sample?: readonly [name: Recording, volume: number]
}
/** Which recordings a sound has. Without any, tones of the game's own take its place. */
export const voices: Partial<Record<SoundName, Voice>> = {
  ui: { group: ['sfx_ui_tap', 0.6] },
  open: { group: ['sfx_ui_scroll_open', 0.75] },
  close: { group: ['sfx_ui_scroll_close', 0.75] },
  coin: { group: ['sfx_coin', 0.8] },
  water: { group: ['sfx_water_pour', 0.85] },
  chop: { group: ['sfx_chop_wood', 1] },
  hoe: { sample: ['hoe', 1] },
  harvest: { sample: ['harvest', 1] },
  splash: { sample: ['splash', 1] },
  door: { sample: ['door', 1] },
  bell: { sample: ['bell', 1] },
}
