import type { Layer } from '../merge'
import type { Manifest } from '../types'

declare module '../types' {
  interface Manifest {
    v114: {
      /** Scenes of the solar terms: a column a term within its season, a row a season. */
      terms: CellSheet
    }
    v115: RiskPictures
  }
  interface RiskPictures {
    /** The drop over the icon of damp grain. */
    badge: string
    /** What a hazard leaves on a field; one cell of 32 each, puddles two frames side by side. */
    soil: Record<string, string>
    /** A straw mat as it lies on a bed, 32 × 32. */
    mat: string
  }
}

const SOIL = [
  'soil_puddle_a',
  'soil_puddle_b',
  'soil_puddle_c',
  'soil_crack_a',
  'soil_crack_b',
  'soil_crack_c',
  'soil_frost_a',
  'soil_frost_b',
  'soil_bug_a',
  'soil_bug_b',
]

export const calendarPictures = {
  v114: { terms: { sheet: 'assets/v114/terms.webp', w: 80, h: 64, cols: 6, rows: 4 } },
  v115: {
    badge: 'assets/v115/badge_damp.webp',
    soil: Object.fromEntries(SOIL.map((key) => [key, `assets/v115/soil/${key}.webp`])),
    mat: 'assets/v220/straw_mat_flat.webp',
  },
  objects: {
    // frame 0 cold, 1 to 3 the fire
    hearth225: {
      body: 'assets/v225/hearth.webp',
      w: 48,
      h: 72,
      foot: [24, 70],
      frames: 4,
      collide: [-20, -17, 20, 0],
      fade: false,
    },
  },
} satisfies Layer<Omit<Manifest, 'v115'> & { v115: Partial<Manifest['v115']> }>
