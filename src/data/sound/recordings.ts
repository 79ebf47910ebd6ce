import type { SoundName } from './names'

/** Recordings with siblings, and how many: the same one never sounds twice in a row. */
export const groups = {
  // interface
  sfx_ui_tap: 4,
  sfx_ui_scroll_open: 2,
  sfx_ui_scroll_close: 2,
  sfx_ui_denied_soft: 5,
  sfx_coin: 5,
  // the cat
  sfx_meow: 3,
  step_grass: 5,
  step_wood: 5,
  step_stone: 5,
  step_indoor: 5,
  step_dirt: 3,
  step_mud: 5,
  step_snow: 5,
  step_leaves: 5,
  step_gravel: 5,
  // work
  sfx_weed_pull: 3,
  sfx_water_pour: 3,
  sfx_chop_wood: 4,
  sfx_crate_open: 2,
  sfx_pot_place: 1,
  sfx_hammer_anvil: 4,
  sfx_rope_creak: 2,
  // the mine
  sfx_pick_dirt: 3,
  sfx_pick_rock: 3,
  sfx_rock_crumble: 3,
  sfx_wood_creak: 2,
  sfx_drip: 4,
  sfx_roof_fall: 2,
  sfx_bat_flap: 3,
  sfx_snake_hiss: 2,
  sfx_fire_striker: 2,
  sfx_dull_blow: 3,
  sfx_ore: 3,
  // the sky and the yard
  sfx_thunder: 2,
  sfx_rooster: 2,
  // from afar
  afar_cuckoo: 3,
  afar_hawker: 3,
  afar_watch: 2,
} as const
export type Group = keyof typeof groups

/** Recordings that stand alone. */
export const singles = [
  'sleep',
  'eat',
  'pounce',
  'sfx_purr_loop',
  'bag',
  'pickup',
  'place',
  'door',
  'bell',
  'hoe',
  'plant',
  'harvest',
  'stone_break',
  'twig',
  'well',
  'craft',
  'splash',
  'cast',
  'bite',
  'reel',
  'catch',
  'sfx_rope_hoist_loop',
  'rope',
  'success',
  'chime',
  'duck',
] as const
/** One string of the zither at several pitches, in hertz: the notes between them are played from the nearest. */
export const noteKeys = {
  note_1: 110,
  note_2: 155.6,
  note_3: 220,
  note_4: 311.1,
  note_5: 440,
  note_6: 622.3,
  note_7: 880,
} as const
export type NoteKey = keyof typeof noteKeys
/** Played in tune, always: other sounds sway a little each time. */
export const tuned: ReadonlySet<string> = new Set(['success', 'chime', ...Object.keys(noteKeys)])
/** Short beds for the first moments, until the large ones have come. */
export const firstBeds = ['birds', 'crickets', 'river', 'rain'] as const
/** Large ones, opened only where they are heard. */
export const beds = [
  'amb_birds_morning',
  'amb_cicada',
  'amb_frogs',
  'amb_insects_autumn',
  'amb_river',
  'amb_rain_heavy',
  'amb_rain_roof',
  'amb_wind_light',
  'amb_wind_strong',
  'amb_wind_night',
  'amb_cave',
  'amb_cave_water',
  'amb_cave_old',
] as const
export const tracks = ['bgm_night_a', 'bgm_night_b', 'bgm_mine_a'] as const
/** The outskirts and the vehicles, and the torch. */
export const scenes = [
  'street',
  'street_noon',
  'street_evening',
  'river222',
  'market',
  'cart',
  'trike',
  'mech',
  'sfx_torch_loop',
] as const

export type Bed = (typeof beds)[number]
export type Track = (typeof tracks)[number]
export type Recording =
  | `${Group}_0${1 | 2 | 3 | 4 | 5}`
  | (typeof singles | typeof firstBeds | typeof scenes)[number]
  | Bed
  | Track
  | NoteKey

/** Which recording a sound has, and its volume. Without any, tones of the game's own take its place. */
export const voices: Partial<
  Record<SoundName, { group: readonly [Group, number] } | { sample: readonly [Recording, number] }>
> = {
  ui: { group: ['sfx_ui_tap', 0.6] },
  fail: { group: ['sfx_ui_denied_soft', 0.75] },
  open: { group: ['sfx_ui_scroll_open', 0.75] },
  close: { group: ['sfx_ui_scroll_close', 0.75] },
  coin: { group: ['sfx_coin', 0.8] },
  success: { sample: ['success', 1] },
  chime: { sample: ['chime', 0.8] },
  eat: { sample: ['eat', 1] },
  pounce: { sample: ['pounce', 1] },
  bag: { sample: ['bag', 1] },
  chest: { group: ['sfx_crate_open', 0.9] },
  pickup: { sample: ['pickup', 1] },
  hoe: { sample: ['hoe', 1] },
  plant: { sample: ['plant', 1] },
  water: { group: ['sfx_water_pour', 0.85] },
  harvest: { sample: ['harvest', 1] },
  clear: { group: ['sfx_weed_pull', 0.85] },
  chop: { group: ['sfx_chop_wood', 1] },
  stone: { sample: ['stone_break', 1] },
  twig: { sample: ['twig', 1] },
  well: { sample: ['well', 1] },
  cast: { sample: ['cast', 1] },
  bite: { sample: ['bite', 1] },
  reel: { sample: ['reel', 0.5] },
  catch: { sample: ['catch', 1] },
  splash: { sample: ['splash', 1] },
  craft: { sample: ['craft', 1] },
  place: { sample: ['place', 1] },
  potplace: { group: ['sfx_pot_place', 1] },
  door: { sample: ['door', 1] },
  bell: { sample: ['bell', 1] },
}
