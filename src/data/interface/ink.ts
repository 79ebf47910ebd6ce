/*
 * Adds a table of ink paintings to the picture manifest, with keys and paths both built from one
 * list of names.
 */
import type { Layer } from '../merge'
import type { Manifest } from '../types'

declare module '../types' {
  interface Manifest {
    v110: FarmPictures
  }
  interface FarmPictures {
    /** Ink paintings for the corner of a scroll. */
    ink: Record<string, string>
  }
}

const KEYS = [
  'bamboo',
  'basket',
  'compost',
  'dot_1',
  'dot_2',
  'dot_3',
  'enso_1',
  'enso_2',
  'forge',
  'hills',
  'line',
  'market',
  'rice',
  'soybean',
  'stroke_1',
  'stroke_2',
  'stroke_3',
  'tools',
  'waterway',
]
/**
 * `bamboo` becomes the key `ink_bamboo` with the path `assets/ui/ink_bamboo.png`.
 */
const ink = Object.fromEntries(KEYS.map((key) => [`ink_${key}`, `assets/ui/ink_${key}.png`]))

export const inkPictures = { v110: { ink } } satisfies Layer<Manifest>
