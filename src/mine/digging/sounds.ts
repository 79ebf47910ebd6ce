/*
 * Holds the mine's sounds as a table of functions and joins `snd` to `mine`, which plays one by
 * name. Entries with `||` try a recording first and go on to the second sound when play answers
 * falsy.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'

/**
 * Looked up at each call, so loading this module doesn't need G.audio to be there.
 */
const audio = () => G.audio
/** Where a recording is missing, something else sounds. */
const SOUNDS = {
  dirt: () => audio().sfx('hoe'),
  rock: () => audio().play('stone_break', 0.5, 1.25) || audio().sfx('clear'),
  hard: () => audio().play('stone_break', 0.75, 0.8) || audio().sfx('hoe'),
  ore: () => audio().play('bell', 0.22, 2.4) || audio().tone(1800, 0.1, 'triangle', 0.08),
  crumble: () => audio().play('stone_break', 0.9, 0.6) || audio().burst(300, 0.4, 0.4),
  rumble: () => audio().burst(90, 1.1, 0.55, 'lowpass', 0.7),
  creak: () => audio().tone(150, 0.5, 'sawtooth', 0.05, undefined, 95),
  match: () => audio().burst(2600, 0.3, 0.1, 'highpass', 0.6),
  drip: () => audio().tone(1500, 0.07, 'sine', 0.05, undefined, 900),
  flap: () => audio().burst(1800, 0.12, 0.05, 'bandpass', 1.5),
  hiss: () => audio().burst(4200, 0.35, 0.07, 'highpass', 0.7),
  thud: () => audio().burst(160, 0.25, 0.4, 'lowpass', 0.8),
} satisfies Record<string, () => unknown>
export type MineSound = keyof typeof SOUNDS

export const installers = [
  installer('v117_dig', () => {
    join('mine', {
      snd: (name) => {
        // Without an audio context the call does nothing, so digging code needn't check before it
        // asks for a sound.
        if (G.audio.ctx) SOUNDS[name]()
      },
    })
  }),
]
