/*
 * Wraps the mine's snd so that a listed name plays its recorded group, and other names go on to
 * the earlier snd.
 */
import { installer } from '../core/units'
import type { Group } from '../data/sound/recordings'
import { G } from '../game'

/** Sounds of the mine that have recordings: their volume and speed. */
const RECORDED: Partial<Record<string, readonly [group: Group, volume: number, rate?: number]>> = {
  dirt: ['sfx_pick_dirt', 0.9],
  rock: ['sfx_pick_rock', 0.85],
  hard: ['sfx_pick_rock', 1, 0.82],
  crumble: ['sfx_rock_crumble', 0.85],
  creak: ['sfx_wood_creak', 0.9],
  drip: ['sfx_drip', 0.55],
  rumble: ['sfx_roof_fall', 1],
  flap: ['sfx_bat_flap', 0.5],
  hiss: ['sfx_snake_hiss', 0.5],
  match: ['sfx_fire_striker', 0.5],
  thud: ['sfx_dull_blow', 0.7],
  ore: ['sfx_ore', 0.45],
}

export const installers = [
  installer('v119_audio', (u) => {
    u.extend('mine', 'snd', (prev) => (name) => {
      const voice = RECORDED[name]
      // playGroup answers false while the recording isn't open but asks for it, so the earlier
      // sound fills in until then.
      if (!voice || !G.audio.playGroup(...voice)) prev(name)
    })
  }),
]
