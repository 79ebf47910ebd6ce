/*
 * Two small layers for fishing: a wait of 1.4 seconds between casts for the tables, and the
 * bobber's picture row for the manifest.
 */
import type { Layer } from '../merge'
import type { Manifest, Tables } from '../types'
import { sprites } from '../world/rows'

declare module '../types' {
  interface Tables {
    v112: {
      /** Seconds after a cast until the next one. */
      fishCooldown: number
    }
  }
}

export const fishing = { v112: { fishCooldown: 1.4 } } satisfies Layer<Tables>

export const fishingPictures = {
  objects: sprites('minigames', { bobber: [9, 13, 7] }),
} satisfies Layer<Manifest>
