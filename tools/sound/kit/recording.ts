import type { Dice } from './dice'
import type { Stereo, Wave } from './wave'

/** Level in LUFS (of the loudest 0.4 s, or of the whole), by how many dB its peaks may be held back for that, and
 *  quality of the file. */
export const FAMILIES = {
  effect: { level: -20, measure: 'loudest', press: 6, quality: 1 },
  step: { level: -24, measure: 'loudest', press: 9, quality: 0 },
  touch: { level: -25, measure: 'loudest', press: 6, quality: 0 },
  ambience: { level: -17, measure: 'whole', press: 8, quality: 0 },
  /** Loops that the game plays very softly. */
  scene: { level: -15, measure: 'whole', press: 8, quality: 0 },
  music: { level: -18, measure: 'whole', press: 4, quality: 0 },
} as const

export interface Recording {
  /** Its file in the game; several variants are numbered _01, _02 … */
  name: string
  family: keyof typeof FAMILIES
  variants?: number
  /** So many dB louder than its family: for its place in the mix, where the game's own volume is given. */
  lift?: number
  /** Runs in a circle: its end goes on into its beginning. */
  loop?: boolean
  /** One channel is half the size of two: keep two for beds and music. */
  sound: (dice: Dice, variant: number) => Wave | Stereo
}

export const keyOf = ({ name, variants }: Recording, variant: number) =>
  variants ? `${name}_0${variant}` : name
